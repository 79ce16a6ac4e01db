/*
 * Runs the table commands on small tables and compares the outcome as text: cell contents,
 * selected block, border words or column widths. The tests start a command either by constructing
 * it within a turn, which gives them its dialog, or by name on the current selection. Cells are
 * marked through the table's editor, while the table itself is put into the selection. Most
 * expectations also cover the undo steps or that no command stays active.
 */
#include <cstdio>

#include "TableTest.h"
#include "ZolDlgDriver.h"
#include "ZolDlgSpinner.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTableModel.h"
#include "ZolQelTableExtendCmd.h"
#include "ZolQelTableOneShotCmds.h"
#include "ZolQelTableResizeCmd.h"
#include "ZolTableObject.h"
#include "ZolViewerDriver.h"

class TableCommands : public TableTest {
protected:
  template <class Command, class... Arguments>
  static Command* Start(const Arguments&... arguments)
  {
    // Locals are destroyed after the return expression has been evaluated, so the command is
    // constructed within the turn and the turn is over when the caller gets the pointer.
    ZolEngine::Turn turn;
    return new Command(arguments...);
  }
  static std::string ReadSelection(const ZolIDftTableEditor_var& editor)
  {
    // First row, first column, last row, last column, written without separators: rows 2 to 3 in
    // columns 4 to 5 give "2435". This is readable only while the numbers have one digit. "0000"
    // is what remains after the selected lines were deleted.
    int block[4] = {};
    editor->GetSelection(block[0], block[1], block[2], block[3]);
    return std::to_string(block[0]) + std::to_string(block[1]) + std::to_string(block[2]) +
           std::to_string(block[3]);
  }
  /** The border words of the cells, row by row. */
  static std::string ReadBorders(const ZolIDrwTable_var& table)
  {
    std::string borders;
    int rows = 0, columns = 0;
    table->GetNumberOfRows(rows), table->GetNumberOfColumns(columns);
    for (int row = 1; row <= rows; ++row)
      for (int column = 1; column <= columns; ++column) {
        int lines = 0;
        table->GetCellBorder(row, column, lines);
        // A blank between columns, a slash between rows and nothing after the last cell: a 2x2
        // table gives "15 15/15 15", a single cell "15".
        borders += std::to_string(lines) + (column < columns ? " " : row < rows ? "/" : "");
      }
    return borders;
  }
};

TEST_F(TableCommands, ChangeTheSelectedCellsInOneStep)
{
  // The block e, f, h, i is selected. Insertions add as many lines as the block has, so two
  // columns before b turn "a|b|c" into "a|||b|c" and move the block from columns 2 to 3 to columns
  // 4 to 5. Inversions turn the whole table, column 1 included. After a merge each covered cell
  // reads as the first one, e. Clearing the format leaves the text as it was, so there the undo
  // title shows that the command ran.
  const struct {
    std::function<void(const ZolIDrwTable_var&)> start;
    const char *result, *selection, *undo;
  } cases[] = {
      {[](auto& t) { Start<ZolQelTableClearContentCmd>(t); }, "a|b|c/d||/g||", "2233", "[Clear Content]"},
      {[](auto& t) { Start<ZolQelTableClearFormatCmd>(t); }, "a|b|c/d|e|f/g|h|i", "2233", "[Clear Format]"},
      {[](auto& t) { Start<ZolQelTableDeleteColumnCmd>(t); }, "a/d/g", "0000", "[Column Deletion]"},
      {[](auto& t) { Start<ZolQelTableDeleteRowCmd>(t); }, "a|b|c", "0000", "[Row Deletion]"},
      {[](auto& t) { Start<ZolQelTableInsertColumnBeforeCmd>(t); }, "a|||b|c/d|||e|f/g|||h|i", "2435",
       "[Column Insertion]"},
      {[](auto& t) { Start<ZolQelTableInsertRowAboveCmd>(t); }, "a|b|c/||/||/d|e|f/g|h|i", "4253",
       "[Row Insertion]"},
      {[](auto& t) { Start<ZolQelTableInvertColumnCmd>(t); }, "c|b|a/f|e|d/i|h|g", "2233",
       "[Column Inversion]"},
      {[](auto& t) { Start<ZolQelTableInvertRowCmd>(t); }, "g|h|i/d|e|f/a|b|c", "2233", "[Row Inversion]"},
      {[](auto&) { ZolEngine::Start("ZolQelTableMergeCmd"); }, "a|b|c/d|e|e/g|e|e", "2233", "[Cell Merge]"},
  };
  for (const auto& [start, result, selection, undo] : cases) {
    SCOPED_TRACE(undo);
    ZolEngine::ClearUndo();
    const ZolIDrwTable_var table = Create("a|b|c/d|e|f/g|h|i");
    ZolEngine::RunPending();
    // Creating the table may leave steps of its own, also from pending work, so that work is run
    // first and the steps are dropped. Only the command's title can then appear.
    ZolEngine::ClearUndo();
    const ZolIDftTableEditor_var editor = table;
    editor->SelectCells(2, 2, 3, 3);
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
    Select({table});
    start(table);
    EXPECT_EQ(Read(table), result);
    EXPECT_EQ(ReadSelection(editor), selection);
    EXPECT_EQ(GetUndoTitles(), undo);
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    // A single undo must bring the whole table back.
    ZolEngine::Undo();
    EXPECT_EQ(Read(table), "a|b|c/d|e|f/g|h|i");
  }
  ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
  ZolEngine::Start("ZolQelTableUnMergeCmd");  // nothing selected: it ends
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}

TEST_F(TableCommands, ExtensionsAreCutToWhatATableMayHave)
{
  // With 10 rows and 10 columns the table starts at 100 of 150 cells.
  ZolTableObject::SetCellsMaxNumber(150);
  const ZolIDrwTable_var table = Create("|||||||||/////////");
  ZolDialog* const dialog = Start<ZolQelTableExtendCmd>(table);
  auto* const columns = dynamic_cast<ZolDlgSpinner*>(ZolDlgDriver::Find(dialog, "SpnNbOfColumns"));
  auto* const rows = dynamic_cast<ZolDlgSpinner*>(ZolDlgDriver::Find(dialog, "SpnNbOfRows"));
  const auto describe = [&] {
    char text[60];
    std::snprintf(text, sizeof text, "%g of %g, %g of %g", columns->GetValue(), columns->GetMax(),
                  rows->GetValue(), rows->GetMax());
    return std::string(text);
  };
  // One more row is asked for by default, and 150 / 11 leaves 13 columns, so 10 is cut to 3. With
  // 13 columns, 150 / 13 leaves 11 rows, so one more row is possible.
  ZolDlgDriver::Spin(columns, 10);
  EXPECT_EQ(describe(), "3 of 3, 1 of 1");
  // Without the extra row 150 / 10 allows 15 columns. The maximum rises to 5, but the value stays
  // at 3.
  ZolDlgDriver::Spin(rows, 0);
  EXPECT_EQ(describe(), "3 of 5, 0 of 1");
  // The dialog stays open and counts from the new size: from 13 columns only 2 more fit, and with
  // 15 columns no further row does.
  ZolDlgDriver::PressApply(dynamic_cast<ZolDlgDialog*>(dialog));
  int count = 0;
  table->GetNumberOfColumns(count);
  EXPECT_EQ(count, 13);
  EXPECT_EQ(describe(), "2 of 2, 0 of 0");
  ZolDlgDriver::PressOK(dynamic_cast<ZolDlgDialog*>(dialog));
  table->GetNumberOfColumns(count);
  EXPECT_EQ(count, 15);
  // Each title has 17 characters, so 34 cover the two steps, one for Apply and one for OK.
  // Anything after them is not compared.
  EXPECT_EQ(GetUndoTitles().substr(0, 34), "[Table Extension][Table Extension]");

  // Untouched, it still asks for one row and one column more than there may be.
  Start<ZolQelTableExtendCmd>(table);
  ZolDlgDriver::PressOK(dynamic_cast<ZolDlgDialog*>(ZolDlgDriver::Windows().back()));
  table->GetNumberOfRows(count);
  EXPECT_EQ(count, 10);
  // The limit belongs to the class, not to one table, and would otherwise hold for the tests that
  // follow.
  ZolTableObject::SetCellsMaxNumber(ZolTableObject::UsualCellsMaxNumber);
}

TEST_F(TableCommands, SizesAreSetForAllSelectedLines)
{
  const ZolIDrwTable_var table = Create("||/||");
  ZolIDftTableEditor_var(table)->SelectColumns(2, 3);
  auto* const dialog =
      Start<ZolQelTableResizeCmd>(table, static_cast<int>(ZolQelTableResizeCmd::ColumnWidth));
  auto* const spinner = dynamic_cast<ZolDlgSpinner*>(ZolDlgDriver::Find(dialog, "SpnSize"));
  ZolDlgDriver::SpinShown(spinner, 25);
  const auto getWidths = [&table] {
    ZolRawColldouble widths;
    ZolIDrwTableModel_var(table)->GetColumnWidths(widths);
    return widths;
  };
  ZolDlgDriver::PressApply(dialog);
  // The dialog stays open during the undo and can apply its value once more.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(getWidths(), (ZolRawColldouble{20, 20, 20}));
  ZolDlgDriver::PressApply(dialog);
  EXPECT_EQ(getWidths(), (ZolRawColldouble{20, 25, 25}));
  ZolDlgDriver::SpinShown(spinner, 0);
  ZolDlgDriver::PressApply(dialog);
  EXPECT_EQ(getWidths(), (ZolRawColldouble{20, 3.5, 3.5})) << "empty columns stay visible";
  EXPECT_TRUE(ZolEngine::Undo());
  ZolDlgDriver::SpinShown(spinner, 25);
  ZolDlgDriver::PressOK(dialog);
  EXPECT_EQ(getWidths(), (ZolRawColldouble{20, 25, 25}));
  // The search begins behind the start of the first title, so it would only find a second resizing
  // step. The last Apply of 25 and the OK with the same 25 thus count as one.
  EXPECT_EQ(GetUndoTitles().find("[Column Resizing]", 3), std::string::npos);  // one step
}

TEST_F(TableCommands, BordersOfTheSelectedCellsOrOfTheTable)
{
  // In the border words 1 is left, 2 top, 4 right and 8 bottom: Outer gives 3, 6, 9 and 12 to the
  // four corners, and the 16 already in the first cell stays, making 19. Inner keeps the opposite
  // sides and removes the outer ones. Top is a switch: "2 2" loses the line, while "2 0" is
  // completed to "2 2". In both Bottom cases the lower cell starts with 8, and the upper cell
  // decides: with 8 above it is removed, with 0 it stays.
  constexpr int Bottom = 1, Top = 2, None = 5, Outer = 7, Inner = 8, Further = 11;
  const struct {
    int choice;
    bool ofCells;
    const char *before, *after;
  } cases[] = {
      {None, false, "15 15/15 15", "0 0/0 0"},   {Outer, false, "16 0/0 0", "19 6/9 12"},
      {Inner, false, "15 15/15 15", "12 9/6 3"}, {Top, false, "2 2/0 0", "0 0/0 0"},
      {Top, false, "2 0/0 0", "2 2/0 0"},        {Bottom, true, "0 8/0 8", "0 8/0 0"},
      {Bottom, true, "0 0/0 8", "0 0/0 8"},      {Further, false, "16 0/0 0", "16 16/16 16"},
  };
  for (const auto& [choice, ofCells, before, after] : cases) {
    SCOPED_TRACE(std::to_string(choice) + " on " + before);
    const ZolIDrwTable_var table = Create("|/|");
    int borders[4] = {};
    std::sscanf(before, "%d %d/%d %d", &borders[0], &borders[1], &borders[2], &borders[3]);
    // Row and column count from 1: i = 1 is row 1, column 2, and i = 2 is row 2, column 1.
    for (int i = 0; i < 4; ++i) table->SetCellBorder(i / 2 + 1, i % 2 + 1, borders[i]);
    // Selects the right column only. Otherwise no cells are selected and the choice applies to the
    // whole table.
    if (ofCells) ZolIDftTableEditor_var(table)->SelectCells(1, 2, 2, 2);
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
    Select({table});
    // The structured binding is const, so the command gets the address of a copy.
    int argument = choice;
    ZolEngine::Start("ZolQelTableBorderCmd", &argument);
    EXPECT_EQ(ReadBorders(table), after);
  }
}

TEST_F(TableCommands, EachChoiceOfBordersIsSeen)
{
  constexpr int None = 5, Choices = 12;
  const ZolIDrwTable_var table = Create("a|b/c|d");
  const auto draw = [&table] {
    std::string lines;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(table))
      if (record.fillMode != ZolFillPickOnly) lines += testing::PrintToString(record.GetPoints());
    return lines;
  };
  for (int choice = 1; choice <= Choices; ++choice) {
    {
      // The turn ends with this block, before the table is drawn for comparison.
      const ZolEngine::Turn turn;
      for (int cell = 0; cell < 4; ++cell)
        table->SetCellBorder(cell / 2 + 1, cell % 2 + 1, choice == None ? 15 : 0);
    }
    Select({table});
    const std::string before = draw();
    ZolEngine::Start("ZolQelTableBorderCmd", &choice);
    EXPECT_NE(draw(), before) << choice;
  }
}

TEST_F(TableCommands, TheUserHearsThatALockedTableKeepsItsBorders)
{
  const ZolIDrwTable_var locked = Create("a");
  ZolIDrwTable_var table;
  const ZolIView_var free = ZolDrawingDriver::AddView(sheet, 1, {100, 0});
  ZolIAnnBaseFactory_var(free)->CreateTable({}, 1, 1, 10, 20, table);
  const ZolBaseUnknown_var line = AddLine(free, {0, 50}, {9, 50});
  // Set only now, when everything that the views need has been created.
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  const struct {
    std::vector<ZolBaseUnknown_var> selected;
    // The borders of the tables are not reset between the cases. The case that changes the free
    // table to 0 therefore has to be the last.
    const char* borders;
  } cases[] = {{{locked}, "15 15"}, {{locked, line}, "15 15"}, {{locked, table}, "15 0"}};
  for (const auto& [selected, borders] : cases) {
    ZolDlgDriver::ClearMessages();
    Select(selected);
    int none = 5;
    ZolEngine::Start("ZolQelTableBorderCmd", &none);
    EXPECT_EQ(ReadBorders(locked) + " " + ReadBorders(table), borders);
    // One message per start, also when a line or a free table is selected along with the locked
    // one.
    EXPECT_EQ(ZolDlgDriver::Messages().size(), 1u);
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
  }
}
