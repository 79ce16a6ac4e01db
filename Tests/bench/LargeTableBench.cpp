// What the user does with a table of many rows and two columns, as large as tables may be.

#include <benchmark/benchmark.h>

#include <fstream>

#include "TableTest.h"
#include "ZolAnnSplitOptions.h"
#include "ZolAnnotationDriver.h"
#include "ZolDftTableToolBox.h"
#include "ZolDrwCSVTableGenerator.h"
#include "ZolEngine.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIStringList.h"
#include "ZolQelTableSortProcessor.h"
#include "ZolUndoRequest.h"
#include "ZolViewerDriver.h"
#include "ZolViewerEvents.h"

namespace {

class LargeTable : public TableTest {
public:
  // The argument counts cells: 1,000 make 500 rows, of which Make gives the first to the titles.
  explicit LargeTable(const benchmark::State& state) : _rows(static_cast<int>(state.range(0)) / Columns) {}
  ~LargeTable() override { Leave(); }

  static void Leave()
  {
    while (ZolEngine::GetActiveCommand()) ZolEngine::Escape();
  }
  static void Open() { ZolViewerDriver::DoubleClick(ZolMathPoint2D(10, -2)); }
  /** In no order. */
  static std::string GetWord(int row) { return std::to_string(row * 7919 % 10007); }

  void Make(int rowsOfWord = 1)
  {
    const ZolEngine::Turn turn(ZolEngine::EndsDrag);
    const auto titles = ZolTake(new ZolIStringListImpl), cells = ZolTake(new ZolIStringListImpl);
    for (int i = 0; i < Columns; ++i) titles->Append("Title");
    // Starts after the titles. Both cells of a row get the same word; with two rows to a word,
    // rows 2 and 3 get GetWord(1), while row 1 alone gets GetWord(0).
    for (int i = Columns; i < _rows * Columns; ++i) cells->Append(GetWord(i / Columns / rowsOfWord).c_str());
    ZolIAnnBaseFactory_var(view)->CreateTable(0, 0, titles, cells, Columns, _table);
    // Puts the table to the right of and below (0, 0), where Open and HoverWhileEdited point.
    _table->SetAnchorPoint(ZolDrwAnchorTopLeft);
    _table->SetPosition(0, 0);
    // One undo step for the whole table; the benchmarks count on a single Undo taking it back.
    ZolUndoCommand::Create("Table");
  }
  /** By the first column; with another table as one. */
  void Sort(bool merges = false, const ZolIDrwTable_var& other = nullptr)
  {
    const ZolEngine::Turn turn(ZolEngine::EndsDrag);
    const auto strategy = ZolTake(new ZolQelTableSortStrategy(0));
    strategy->AddCriterion(ZolTake(new ZolQelTableSortCriterion(1, 0, merges, nullptr)));
    ZolQelTableSortProcessor processor(strategy, _table, {});
    if (other) processor.AddTable(other, {});
    processor.Sort();
    ZolUndoCommand::Create("Sort");
  }
  void Import()
  {
    const std::string path = testing::TempDir() + "LargeTableBench.csv";
    std::ofstream file(path);
    for (int i = 0; i < _rows; ++i) file << GetWord(i) << ";" << i << "\n";
    // Closed first, so that the generator finds all lines in the file. Writing it is part of the
    // timed act.
    file.close();
    const ZolEngine::Turn turn(ZolEngine::EndsDrag);
    int status = 0;
    ZolDrwCSVTableGenerator::CreateTableFromCSVFile(view, {0, 0}, 250, path.c_str(), status);
    ZolUndoCommand::Create("Import");
  }
  void Split(int rowsOfPiece)
  {
    const ZolEngine::Turn turn(ZolEngine::EndsDrag);
    ZolAnnSplitOptions options;
    options.ActivateMaxNumberOfRowsCriteria(rowsOfPiece);
    options.SetNewTableOffset(1, 5);
    ZolListValZolBaseUnknown_var pieces;
    ZolDftTableToolBox::Split(_table, options, pieces);
    ZolUndoCommand::Create("Split");
  }

  /** The last one made. */
  const ZolIDrwTable_var& GetTable() const { return _table; }

private:
  static constexpr int Columns = 2;
  void TestBody() override {}

  int _rows;
  ZolIDrwTable_var _table;
};

/** Only the act itself is timed, not what makes it possible again. */
template <class Act, class Prepare>
void Measure(benchmark::State& state, const Act& act, const Prepare& prepare)
{
  for (auto _ : state) {
    state.PauseTiming();
    // Runs before the first act too, so a benchmark has to begin in the state that its prepare
    // starts from.
    prepare();
    state.ResumeTiming();
    act();
  }
}

void Undo() { ZolEngine::Undo(); }
void Redo() { ZolEngine::Redo(); }

void MakeTable(benchmark::State& state)
{
  LargeTable table(state);
  Measure(
      state, [&] { table.Make(); }, [] {});
}

void RedoOfTable(benchmark::State& state)
{
  LargeTable table(state);
  table.Make();
  // The first Undo takes back the table just made.
  Measure(state, Redo, Undo);
}

void UndoOfTable(benchmark::State& state)
{
  LargeTable table(state);
  table.Make();
  // Lets the first Redo bring the table back, which the timed Undo then removes.
  Undo();
  Measure(state, Undo, Redo);
}

void OpenTable(benchmark::State& state)
{
  LargeTable table(state);
  table.Make();
  Measure(state, LargeTable::Open, LargeTable::Leave);
}

void CloseTable(benchmark::State& state)
{
  LargeTable table(state);
  table.Make();
  Measure(state, LargeTable::Leave, LargeTable::Open);
}

void TypeIntoACellOfMany(benchmark::State& state)
{
  LargeTable table(state);
  table.Make();
  LargeTable::Open();
  Measure(
      state,
      [] {
        // Nothing is taken back: each round fills a cell and goes on to the one below.
        ZolViewerDriver::Key(0, 0, "7");
        ZolViewerDriver::Key(ZolKeybdEvent::Down);
      },
      [] {});
}

void ChooseFontOfAllCells(benchmark::State& state)
{
  LargeTable table(state);
  table.Make();
  LargeTable::Open();
  ZolAnnotationDriver::ActivateToolbar();
  double size = 2;
  Measure(
      state,
      [&] {
        // The inner function copies size when the act runs. Prepare has raised it by then, so the
        // rounds set 3, 4 and 5 and none repeats a size.
        ZolAnnotationDriver::ChooseText([size](ZolIDrwTextProperties& text) { text.SetFontSize(size); });
      },
      [&] { ZolIDftTableEditor_var(table.GetTable())->SelectAll(), ++size; });
}

void UndoWhileEdited(benchmark::State& state)
{
  LargeTable table(state);
  table.Make();
  // The step that is undone and redone; without it Undo would take away the table that is being
  // edited.
  table.Sort();
  LargeTable::Open();
  Measure(state, Undo, Redo);
}

void HoverWhileEdited(benchmark::State& state)
{
  LargeTable table(state);
  table.Make();
  LargeTable::Open();
  int i = 0;
  // From one side of the left edge to the other: (-5, -1), (5, -2), (-5, -3).
  Measure(
      state, [&] { ZolViewerDriver::MoveTo(ZolMathPoint2D(i % 2 ? -5 : 5, -i % 40)); }, [&] { ++i; });
}

void SortTable(benchmark::State& state)
{
  LargeTable table(state);
  table.Make();
  // Prepare undoes first. Without this sort its first Undo would take back the table itself.
  table.Sort();
  Measure(
      state, [&] { table.Sort(); }, Undo);
}

/** Each word stands in two rows, whose cells are merged already. */
void SortAndMerge(benchmark::State& state)
{
  LargeTable table(state);
  table.Make(2);
  // So that all rounds do the same: with no Undo between them, each sorts a table sorted and
  // merged before.
  table.Sort(true);
  Measure(
      state, [&] { table.Sort(true); }, [] {});
}

void SortTwoTables(benchmark::State& state)
{
  LargeTable table(state);
  table.Make();
  // A copy, not a reference: GetTable refers to the member, which the second Make sets to the new
  // table.
  const ZolIDrwTable_var other = table.GetTable();
  table.Make();
  table.Sort(false, other);
  Measure(
      state, [&] { table.Sort(false, other); }, Undo);
}

void ImportTable(benchmark::State& state)
{
  LargeTable table(state);
  // Each round adds another table to the view, as nothing is undone.
  Measure(
      state, [&] { table.Import(); }, [] {});
}

void SplitTable(benchmark::State& state)
{
  LargeTable table(state);
  table.Make();
  // As in SortTable, something for the first Undo.
  table.Split(40);
  Measure(
      state, [&] { table.Split(40); }, Undo);
}

// Cells, so 500, 1,500 and 5,000 rows.
#define OF_CELLS(ACT) \
  BENCHMARK(ACT)->Arg(1'000)->Arg(3'000)->Arg(10'000)->Iterations(3)->Unit(benchmark::kMillisecond)

OF_CELLS(MakeTable);
OF_CELLS(UndoOfTable);
OF_CELLS(RedoOfTable);
OF_CELLS(OpenTable);
OF_CELLS(CloseTable);
OF_CELLS(HoverWhileEdited);
OF_CELLS(TypeIntoACellOfMany);
OF_CELLS(ChooseFontOfAllCells);
OF_CELLS(UndoWhileEdited);
OF_CELLS(SortTable);
OF_CELLS(SortAndMerge);
OF_CELLS(SortTwoTables);
OF_CELLS(ImportTable);
OF_CELLS(SplitTable);

}  // namespace
