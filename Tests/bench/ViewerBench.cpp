#include <benchmark/benchmark.h>

#include "ZolDrawingDriver.h"
#include "ZolFoundation.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrawing.h"
#include "ZolIDrwText.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolViewer.h"
#include "ZolViewerDriver.h"

namespace {

constexpr int TextCount = 100000;

/** A view full of texts, in rows and columns; false when they are not seen. */
bool FillView(benchmark::State& state)
{
  ZolFoundation::Reset();
  const ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing();
  const ZolIAnnBaseFactory_var view = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {});
  for (int i = 0; i < TextCount; ++i) view->CreateText(i % 250 * 20.0, i / 250 * 10.0, "Hello");
  if (ZolViewerDriver::Records().size() >= TextCount) return true;
  state.SkipWithError("the texts are not shown");
  return false;
}

void MouseMoveOverManyTexts(benchmark::State& state)
{
  if (!FillView(state)) return;
  int step = 0;
  for (auto _ : state) {
    ++step;
    ZolViewerDriver::MoveTo(ZolMathPoint2D(step % 100 * 0.9, step % 70 * 0.9));
  }
  ZolFoundation::Reset();
}
BENCHMARK(MouseMoveOverManyTexts)->Unit(benchmark::kMicrosecond);

void DrawOfManyTexts(benchmark::State& state)
{
  if (!FillView(state)) return;
  for (auto _ : state) ZolViewer::GetCurrentViewer()->Draw();
  ZolFoundation::Reset();
}
BENCHMARK(DrawOfManyTexts)->Unit(benchmark::kMillisecond);

}  // namespace
