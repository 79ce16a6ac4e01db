/*
 * Measures what a mouse move and a typed character cost during the text command, depending on how
 * many texts the view already holds. Each benchmark builds its Drafting before the timed loop; the
 * constructor fills the view and leaves the command running after a first click.
 */
#include <benchmark/benchmark.h>

#include "DrawingTest.h"
#include "TextsTest.h"
#include "ZolEngine.h"
#include "ZolViewerDriver.h"

namespace {

/** The user in a view with many texts and one line. */
class Drafting : public TextsTest {
public:
  explicit Drafting(int texts)
  {
    // Columns are 15 apart and rows 5, with 300 texts to a row: text 301 lies at (115, 105).
    for (int i = 0; i < texts; ++i) AddText({100.0 + i % 300 * 15, 100.0 + i / 300 * 5}, "Text");
    AddLine(view, {0, 0}, {50, 0});
    SetOption("SnapToPaperGridSetting", 1);
    SetOption("SnapOnDirectionSetting", 1);
    StartTextCommand(0);
    ZolViewerDriver::Click(ZolMathPoint2D(20, 0));
  }
  ~Drafting() override { ZolEngine::Escape(); }
  using TextsTest::PressAndRelease;
  using TextsTest::Type;

private:
  // GoogleTest declares this pure virtual, so without it a fixture could not be created outside a
  // test.
  void TestBody() override {}
};

void MoveATextWithLeader(benchmark::State& state)
{
  Drafting drafting(static_cast<int>(state.range(0)));
  int step = 0;
  for (auto _ : state) {
    ++step;
    ZolViewerDriver::MoveTo(ZolMathPoint2D(30 + step % 40, 20 + step % 30));
  }
}
BENCHMARK(MoveATextWithLeader)->Arg(100)->Arg(10'000)->Arg(100'000)->Unit(benchmark::kMicrosecond);

void TypeACharacter(benchmark::State& state)
{
  Drafting drafting(static_cast<int>(state.range(0)));
  Drafting::PressAndRelease({40, 30});
  for (auto _ : state) Drafting::Type("a");
}
// Nothing clears the field between iterations, so the fixed count gives both sizes the same 500
// characters.
BENCHMARK(TypeACharacter)->Arg(100)->Arg(100'000)->Iterations(500)->Unit(benchmark::kMicrosecond);

}  // namespace
