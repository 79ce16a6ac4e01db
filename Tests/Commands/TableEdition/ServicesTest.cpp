/*
 * Checks the calculations behind table editing without going through the user interface: finding
 * lines and borders, naming columns, moving the selection, sorting and the limit on cells. The
 * first two tests need no document. The others share a small table with one merged cell, whose
 * selection is set through the editor and then read by the static functions of Service. Most of
 * them run through a list of cases, each with its expected answer.
 */
#include <cstdio>

#include "ViewTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolDataTableVisuPoints.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTable.h"
#include "ZolQelTableEditionService.h"
#include "ZolTableLines.h"
#include "ZolViewerEvents.h"

typedef ZolQelTableEditionService Service;
typedef ZolIQelSortableTable Sortable;

TEST(TableLinesTest, AreFoundByPlace)
{
  const ZolRawColldouble sizes{10, 20, 5};
  const struct {
    double place;
    int line, border;
  } cases[] = {{-3, 1, 0}, {4.9, 1, 0}, {5, 1, 1},  {10, 1, 1}, {10.1, 2, 1}, {20, 2, 2},
               {30, 2, 2}, {32, 3, 2},  {33, 3, 3}, {35, 3, 3}, {99, 3, 3}};
  for (const auto& [place, line, border] : cases) {
    EXPECT_EQ(ZolFindLine(sizes, place), line) << place;
    EXPECT_EQ(ZolFindBorder(sizes, place), border) << place;
  }
}

TEST(TableColumnNamesTest, CountLikeLetters)
{
  // The letters count in base 26 without a zero, so Z is followed by AA. ZZ is 26 * 26 + 26 = 702,
  // and AAA comes next. Each case is converted both ways.
  const std::pair<int, const char*> cases[] = {{1, "A"},   {26, "Z"},   {27, "AA"},  {52, "AZ"},
                                               {53, "BA"}, {702, "ZZ"}, {703, "AAA"}};
  for (const auto& [index, name] : cases) {
    ZolUnicodeString made;
    Service::TableColumnHeaderNameFromIndex(index, made);
    EXPECT_EQ(made, name);
    int read = 0;
    EXPECT_EQ(Service::TableColumnIndexFromHeaderName(name, read), S_OK);
    EXPECT_EQ(read, index);
  }
  int read = 0;
  // Reading stops at the first character that is not a letter. The result is S_FALSE, but the
  // value of the letters before it is still handed out: B is 2.
  EXPECT_EQ(Service::TableColumnIndexFromHeaderName("B7", read), S_FALSE);
  EXPECT_EQ(read, 2);
  // Sixteen letters stand for a number far beyond the range of an int.
  EXPECT_EQ(Service::TableColumnIndexFromHeaderName("ABCDEFGHIJKLMNOP", read), S_FALSE);
}

/** A table of 5 rows of 10 and 4 columns of 20 in a scaled view; rows 2 and 3 of column 2 are one cell. */
class TableServicesTest : public ViewTest {
protected:
  TableServicesTest() : ViewTest({100, 50})
  {
    // The top left corner is at (0, 150) in the view, which puts it at (100, 200) on the sheet.
    // The scale of the view does not change the size of the table there: 80 wide and 50 high.
    ZolIAnnBaseFactory_var(view)->CreateTable({0, 150}, 5, 4, 10, 20, table);
    table->MergeCells(2, 2, 2, 1);
    // Both variables reach the same table, so a selection made through editor is the one that
    // Service finds through table.
    editor = table;
  }
  /** "2-3 1-4" with the focus cell behind it. */
  std::string GetSelection()
  {
    // The editor hands out one corner and then the other, while the text puts the two rows first
    // and then the two columns.
    int row = 0, column = 0, row2 = 0, column2 = 0, focusRow = 0, focusColumn = 0;
    editor->GetSelection(row, column, row2, column2);
    editor->GetFocusCell(focusRow, focusColumn);
    char text[60];
    std::snprintf(text, sizeof text, "%d-%d %d-%d @%d,%d", row, row2, column, column2, focusRow, focusColumn);
    return text;
  }

  ZolIDrwTable_var table;
  ZolIDftTableEditor_var editor;
};

TEST_F(TableServicesTest, KeysMoveTheFocusCellOrTheOppositeCorner)
{
  typedef ZolKeybdEvent Key;
  constexpr unsigned Move = 0, Extend = 2;
  // A plain move starts at the focus cell and leaves one cell selected. Extending keeps the focus
  // and moves the opposite corner: from (5, 4) to (4, 3), Up takes that corner to row 3 and gives
  // "3-5 3-4 @5,4". The merged cell is crossed in one step, so Up from (3, 2) arrives in row 1 and
  // Down from (2, 2) in row 4.
  const struct {
    std::array<int, 4> selected;  // the first cell has the focus
    unsigned modifier, key;
    const char* after;  // null: stays
  } cases[] = {
      {{1, 1, 1, 1}, Move, Key::Up, nullptr},
      {{1, 1, 1, 1}, Move, Key::Down, "2-2 1-1 @2,1"},
      {{4, 2, 4, 2}, Move, Key::Up, "2-3 2-2 @3,2"},
      {{3, 2, 3, 2}, Move, Key::Up, "1-1 2-2 @1,2"},
      {{2, 2, 2, 2}, Move, Key::Down, "4-4 2-2 @4,2"},
      {{4, 3, 5, 4}, Move, Key::Right, "4-4 4-4 @4,4"},
      {{4, 3, 4, 3}, Move, Key::FirstColumn, "4-4 1-1 @4,1"},
      {{4, 3, 4, 3}, Move, Key::LastRow, "5-5 3-3 @5,3"},
      {{4, 3, 4, 3}, Extend, Key::Up, "3-4 3-3 @4,3"},
      {{5, 4, 4, 3}, Extend, Key::Up, "3-5 3-4 @5,4"},
      {{4, 3, 5, 4}, Extend, Key::Left, "4-5 3-3 @4,3"},
      {{5, 4, 1, 1}, Extend, Key::FirstRow, nullptr},
      {{1, 1, 2, 2}, Extend, Key::Down, "1-4 1-2 @1,1"},
      {{2, 2, 1, 2}, Extend, Key::Up, nullptr},  // from the merged cell
      {{2, 2, 1, 2}, Extend, Key::Down, "2-3 2-2 @3,2"},
  };
  for (const auto& [selected, modifier, key, after] : cases) {
    editor->SelectCells(selected[0], selected[1], selected[2], selected[3]);
    // Read back after selecting, because a merged cell can widen what was asked for. A key that
    // has no effect must leave exactly this text.
    const std::string before = GetSelection();
    SCOPED_TRACE(before + " " + std::to_string(modifier) + " " + std::to_string(key >> 20));
    EXPECT_EQ(Service::ChangeTableSelection(table, modifier, key), after ? S_OK : S_FALSE);
    EXPECT_EQ(GetSelection(), after ? after : before);
  }
}

TEST_F(TableServicesTest, PlacesAreThoseOfTheSheet)
{
  const auto path = GetPath(table);
  int cell[2], border[2];
  // The view lies at (100, 50).
  EXPECT_EQ(Service::GetCellInTableFrom2DPosition(path, {145, 175}, cell), S_OK);
  // The point is 45 from the left and 25 below the top of the table, so it is in column 3 and row
  // 3. The row comes first.
  EXPECT_EQ(std::pair(cell[0], cell[1]), std::pair(3, 3));
  EXPECT_EQ(Service::GetBorderInTableFrom2DPosition(path, {141, 171}, border), S_OK);
  // At 41 from the left and 29 below the top, the nearest borders are those at 40 and 30: border 2
  // between columns and border 3 between rows.
  EXPECT_EQ(std::pair(border[0], border[1]), std::pair(3, 2));

  ZolDataTableVisuPoints visu;
  EXPECT_EQ(Service::GiveTableVisuPointsInViewerCoord(path, visu), S_OK);
  EXPECT_POINT(100, 200, visu.points[2]);
  EXPECT_POINT(180, 150, visu.points[1]);
  EXPECT_EQ(visu.points[6], ZolMathPoint2D());  // nothing is selected

  editor->SelectCells(2, 2, 4, 3);
  EXPECT_FALSE(Service::IsOneCellSelected(table));
  EXPECT_EQ(Service::GiveTableVisuPointsInViewerCoord(path, visu), S_OK);
  // Columns 2 and 3 reach from 120 to 160, and rows 2 to 4 from 190 down to 160. Point 6 is the
  // top left corner of the selection and point 5 its bottom right.
  EXPECT_POINT(120, 190, visu.points[6]);
  EXPECT_POINT(160, 160, visu.points[5]);
  EXPECT_POINT(140, 170, visu.points[9]);  // the focus cell with its block

  editor->SelectCells(2, 2, 2, 2);
  // The merged cell counts as one although it covers two rows.
  EXPECT_TRUE(Service::IsOneCellSelected(table));
}

TEST_F(TableServicesTest, LinesAreOfferedForSorting)
{
  void* text = nullptr;
  table->GetCellObject(1, 3, ZolIDrwText::ClassId(), &text);
  ZolTake(static_cast<ZolIDrwText*>(text))->SetString("Qty");
  // Inside the cells, a line is offered when the selection spans the table in one direction only.
  // Rows 2 to 5 over the full width offer a column, named by the text above the selection ("Qty")
  // or by its letter if that cell is empty ("D"). A selection that starts in row 1 has no row
  // above it, so column 3 is called "C" again.
  const struct {
    std::array<int, 4> selected;
    ZolTablePart part;
    int row, column;
    const char* offered;  // orientation, line, name; null: nothing
  } cases[] = {
      {{1, 1, 1, 1}, ZolTableCorner, 1, 1, nullptr},    {{1, 1, 1, 1}, ZolTableColumnHeader, 0, 3, "0 3 C"},
      {{1, 1, 1, 1}, ZolTableRowHeader, 4, 0, "1 4 4"}, {{1, 1, 5, 4}, ZolTableCells, 2, 2, nullptr},
      {{2, 1, 5, 3}, ZolTableCells, 2, 2, nullptr},     {{2, 1, 5, 4}, ZolTableCells, 3, 3, "0 3 Qty"},
      {{2, 1, 5, 4}, ZolTableCells, 3, 4, "0 4 D"},     {{1, 1, 4, 4}, ZolTableCells, 3, 3, "0 3 C"},
      {{1, 2, 5, 4}, ZolTableCells, 3, 3, "1 3 3"},
  };
  for (const auto& [selected, part, row, column, offered] : cases) {
    editor->SelectCells(selected[0], selected[1], selected[2], selected[3]);
    Sortable::SortOrient orientation = Sortable::Rows;
    int line = 0;
    const int cell[] = {row, column};
    ZolUnicodeString name;
    const HRESULT result = Service::IsQuickSortAllowed(table, part, cell, orientation, line, name);
    EXPECT_EQ(result, offered ? S_OK : E_FAIL);
    if (!offered) continue;
    EXPECT_EQ(std::to_string(orientation) + " " + std::to_string(line) + " " + name.ToUtf8(), offered);
  }

  ZolRawCollint lines;
  editor->SelectCells(2, 1, 4, 1);
  // Rows 2 to 4 are selected, and the lines handed out, 1 and 5, lie outside them.
  EXPECT_EQ(Service::ComputeSortableLineOrColIndexes(editor, Sortable::Rows, lines), S_OK);
  EXPECT_EQ(lines, ZolRawCollint({1, 5}));
  EXPECT_EQ(Service::ComputeSortableLineOrColIndexes(editor, Sortable::Columns, lines), S_FALSE);
}

TEST_F(TableServicesTest, ATableGrowsUpToItsLimit)
{
  // The table has 20 cells. One more row needs 24 and one more column 25, so the smaller of the
  // two decides.
  const std::pair<int, HRESULT> cases[] = {{23, S_FALSE}, {24, S_OK}, {25, S_OK}};
  for (const auto& [most, expected] : cases) {
    ZolAnnotationDriver::SetCellsMaxNumber(most);
    EXPECT_EQ(Service::IsExtendTableAllowed(table), expected) << most;
  }
  unsigned columns = 30, rows = 5, mostColumns = 0, mostRows = 0;  // of a table that has none yet
  // The limit is still 25 from the last case, which is less than a single row of 30 columns.
  Service::IsCellNumberPossible(1, 0, 0, columns, rows, mostColumns, mostRows);
  EXPECT_EQ(mostRows, 0u);
}
