/*
 * Times a command that fills a new view with texts in one turn. The inner block ends the turn and
 * lets go of the view before the clock stops for the reset.
 */
#include <benchmark/benchmark.h>

#include "ZolEngine.h"
#include "ZolFoundation.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolViewObject.h"

namespace {

/** As a command fills a view with texts. */
void CreateTexts(benchmark::State& state)
{
  for (auto _ : state) {
    {
      const auto view = ZolTake(new ZolViewObject("View", ZolViewObject::Front));
      const ZolIAnnBaseFactory_var factory = view;
      const ZolEngine::Turn turn(ZolEngine::EndsDrag);
      // Rows of 100: text 250 lies at (50, 2).
      for (int i = 0; i < state.range(0); ++i) factory->CreateText(i % 100, i / 100, "Text");
    }
    state.PauseTiming();
    ZolFoundation::Reset();
    state.ResumeTiming();
  }
}
BENCHMARK(CreateTexts)->Arg(10'000)->Arg(100'000)->Unit(benchmark::kMillisecond);

}  // namespace
