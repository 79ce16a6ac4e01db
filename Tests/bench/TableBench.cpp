// What the user does with a table that he edits in place, in a small and in a large one.

#include <benchmark/benchmark.h>

#include "ViewTest.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolIAnnLegendTableItem.h"
#include "ZolIDrwTable.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"
#include "ZolViewerEvents.h"

namespace {

/** As many rows as columns, of 10 and 20, downwards and to the right from (0, 0). */
class EditedTable : public ViewTest {
public:
  explicit EditedTable(int lines)
  {
    ZolIAnnBaseFactory_var(view)->CreateTable({0, 0}, lines, lines, 10, 20, _table);
    // Rows and columns count from 1.
    for (int row = 1; row <= lines; ++row)
      for (int column = 1; column <= lines; ++column) {
        ZolBaseUnknown_var cell;
        _table->GetCellObject(row, column, cell);
        ZolIDrwText_var(cell)->SetString("Text");
      }
    // The middle of the first cell. The table stays in edit until the fixture goes.
    ZolViewerDriver::DoubleClick(ZolMathPoint2D(10, -5));
  }
  ~EditedTable() override
  {
    while (ZolEngine::GetActiveCommand()) ZolEngine::Escape();
  }
  using ViewTest::Drag;

private:
  void TestBody() override {}
  ZolIDrwTable_var _table;
};

// 9 cells and 10,000. Small must be at least 3, since SelectACell clicks into the third row.
constexpr int Small = 3, Large = 100;

void SelectACell(benchmark::State& state)
{
  const EditedTable table(static_cast<int>(state.range(0)));
  int i = 0;
  // Column 2, and row 2 or 3 by turns, so no click hits the cell clicked before.
  for (auto _ : state) ZolViewerDriver::Click(ZolMathPoint2D(30, ++i % 2 ? -15 : -25));
}
BENCHMARK(SelectACell)->Arg(Small)->Arg(Large)->Unit(benchmark::kMicrosecond);

void MoveByKeys(benchmark::State& state)
{
  const EditedTable table(static_cast<int>(state.range(0)));
  int i = 0;
  // Down first, then back up, so the selection stays within two rows.
  for (auto _ : state) ZolViewerDriver::Key(++i % 2 ? ZolKeybdEvent::Down : ZolKeybdEvent::Up);
}
BENCHMARK(MoveByKeys)->Arg(Small)->Arg(Large)->Unit(benchmark::kMicrosecond);

void TypeIntoACell(benchmark::State& state)
{
  const EditedTable table(static_cast<int>(state.range(0)));
  // Down and Up lead back to the same cell, so each round types into that one.
  for (auto _ : state) {
    ZolViewerDriver::Key(0, 0, "7");
    ZolViewerDriver::Key(ZolKeybdEvent::Down);
    ZolViewerDriver::Key(ZolKeybdEvent::Up);
  }
}
BENCHMARK(TypeIntoACell)->Arg(Small)->Arg(Large)->Unit(benchmark::kMicrosecond);

void ResizeAColumn(benchmark::State& state)
{
  const EditedTable table(static_cast<int>(state.range(0)));
  for (auto _ : state) {
    // Takes the border of columns 1 and 2, at x = 20, just above the table, and moves it to 25.
    EditedTable::Drag({20, 2.5}, {5, 0});
    // Starts at 25, where the border now is, and puts it back for the next round.
    EditedTable::Drag({25, 2.5}, {-5, 0});
  }
}
BENCHMARK(ResizeAColumn)->Arg(Small)->Arg(Large)->Unit(benchmark::kMicrosecond);

/** As many labels, each with a legend and a detail of its own, and the command that lists them. */
void ListLabels(benchmark::State& state)
{
  class Labels : public ViewTest {
  public:
    explicit Labels(int count)
    {
      const ZolISheet_var details = ZolDrawingDriver::AddSheet(drawing, "Details", 1);
      for (int i = 0; i < count; ++i) {
        const ZolUnicodeString name(std::to_string(i).c_str());
        const ZolIView_var detail = ZolDrawingDriver::AddDetail(details, name);
        ZolIAnnBaseFactory_var(detail)->CreateText(0, 0, name);
        ZolBaseUnknown_var label;
        // One above the other, 20 apart: label 3 lies at (0, 60).
        ZolIAnnBaseFactory_var(view)->Create2DSymbol(detail, {0, 20.0 * i}, label);
        ZolIAnnLegendTableItem_var(label)->SetLegend(name);
      }
      // The details are on a sheet of their own; this goes back so that the command starts on that
      // of the view.
      drawing->SetCurrentSheet(sheet);
    }

  private:
    void TestBody() override {}
  };
  const Labels labels(static_cast<int>(state.range(0)));
  for (auto _ : state) {
    ZolEngine::Start("ZolQelLegendTableCreationCmd");
    ZolVidDriver::PressStandardButton(ZolVidDriver::FindWindow("LegendTablePanel"), 2);
    ZolViewerDriver::Click(ZolMathPoint2D(-50, -50));
    // Takes the new table away, within the timed part, so each round finds the same drawing.
    ZolEngine::Undo();
  }
}
BENCHMARK(ListLabels)->Arg(20)->Arg(200)->Unit(benchmark::kMillisecond);

}  // namespace
