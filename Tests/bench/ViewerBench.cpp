/*
 * Times mouse moves, redraws and a drag with its undo in a view of 100000 texts. Each benchmark
 * calls FillView before its timed loop, returns at once if that fails, and otherwise resets the
 * foundation at its end.
 */
#include <benchmark/benchmark.h>

#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFoundation.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrawing.h"
#include "ZolISheet.h"
#include "ZolSO.h"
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
  // The integer division picks the row, 250 texts in each: text 251 lies at (20, 10).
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

/** The user selects some of many texts, drags them and undoes it. */
void MoveOfManyTexts(benchmark::State& state)
{
  if (!FillView(state)) return;
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZolSO selected;
  // The point is 6 right of and 1.5 below the text's corner, which is inside "Hello"; text 251 is
  // picked at (26, 8.5). Something must be found there, as front() needs a path.
  for (int i = 0; i < state.range(0); ++i)
    selected.AddElement(ZolViewerDriver::PickedPaths({i % 250 * 20.0 + 6, i / 250 * 10.0 - 1.5}).front());
  for (auto _ : state) {
    {
      // The inner scope ends this turn, and with it the selecting, before the drag starts.
      const ZolEngine::Turn turn;
      editor->GetCSO()->AddSO(&selected);
    }
    // Grabs text 0 where it was picked and moves the selection by (20, 10), one column and one
    // row.
    ZolViewerDriver::Drag({6, -1.5}, {26, 8.5});
    // Brings the texts back, so that the next iteration finds them where it grabs them. The undo
    // is part of the measured time.
    if (!ZolEngine::Undo()) state.SkipWithError("the texts have not moved");
    const ZolEngine::Turn turn;
    editor->GetCSO()->Empty();
  }
  ZolFoundation::Reset();
}
BENCHMARK(MoveOfManyTexts)->Arg(1)->Arg(40)->Arg(500)->Unit(benchmark::kMillisecond);

}  // namespace
