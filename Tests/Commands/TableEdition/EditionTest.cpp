#include "TextsTest.h"
#include "ZolAnnotationCorners.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolIAlias.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTableModel.h"
#include "ZolQelTableEditCmd.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"
#include "ZolViewerEvents.h"

typedef ZolKeybdEvent Key;

/** A table of 5 rows of 10 and 4 columns of 20, its top left corner at (20, 200). */
class TableEditionTest : public ViewTest {
protected:
  TableEditionTest()
  {
    SetOption("SnapToPaperGridSetting", 0);
    ZolIAnnBaseFactory_var(view)->CreateTable({20, 200}, 5, 4, 10, 20, table);
    editor = table;
    int place = 0;
    for (const char* const text : {"Part", "Qty", "Mat", "Note", "C", "4",  "x", "r2", "A", "2",
                                   "y",    "r3",  "",    "9",    "z", "r4", "B", "2",  "w", "r5"}) {
      GetText(place / 4 + 1, place % 4 + 1)->SetString(text);
      ++place;
    }
  }
  ~TableEditionTest() override { ZolEngine::Escape(); }

  static ZolMathPoint2D Cell(int row, int column) { return {10.0 + 20 * column, 205.0 - 10 * row}; }
  static ZolMathPoint2D ColumnHeader(int column) { return {10.0 + 20 * column, 202.5}; }
  static ZolMathPoint2D ColumnBorder(int column) { return {20.0 + 20 * column, 202.5}; }
  /** Right there; the menu closes afterwards. */
  static void Choose(const ZolMathPoint2D& place, const char* entry)
  {
    ZolDialog* const menu = ZolViewerDriver::RightClick(place);
    ZolDialog* const item = menu->GetChildFromName(entry);
    ASSERT_TRUE(item) << entry << " is not in " << ReadMenu(menu);
    ZolDlgDriver::Press(item);
    ZolViewerDriver::CloseMenu();
  }
  std::string ReadColumn(int column)
  {
    int rows = 0;
    table->GetNumberOfRows(rows);
    std::string texts;
    for (int row = 1; row <= rows; ++row)
      texts += (row > 1 ? " " : "") + GetText(row, column)->GetString().ToUtf8();
    return texts;
  }
  static int CountColumnHeaders()
  {
    int count = 0;
    for (const auto& [name, place] : GetHandlePlaces()) count += name.starts_with("ColumnHeader");
    return count;
  }
  static void Press(const ZolMathPoint2D& point) { ZolViewerDriver::Click(point); }
  static void DragTo(const ZolMathPoint2D& from, const ZolMathPoint2D& to) { Drag(from, to - from); }
  void Edit() { ZolViewerDriver::DoubleClick(Cell(3, 2)); }

  ZolIDrwText_var GetText(int row, int column)
  {
    void* text = nullptr;
    table->GetCellObject(row, column, ZolIDrwText::ClassId(), &text);
    return ZolTake(static_cast<ZolIDrwText*>(text));
  }
  std::string ReadRow(int row)
  {
    int columns = 0;
    table->GetNumberOfColumns(columns);
    std::string texts;
    for (int column = 1; column <= columns; ++column)
      texts += (column > 1 ? " " : "") + GetText(row, column)->GetString().ToUtf8();
    return texts;
  }
  std::string ReadWidths()
  {
    ZolRawColldouble widths;
    ZolIDrwTableModel_var(table)->GetColumnWidths(widths);
    std::string text;
    for (const double width : widths) text += (text.empty() ? "" : " ") + std::to_string(std::lround(width));
    return text;
  }
  /** "1-4 2-4 @4,2": rows, columns, focus cell. */
  std::string GetSelection()
  {
    int row1 = 0, column1 = 0, row2 = 0, column2 = 0, row = 0, column = 0;
    editor->GetSelection(row1, column1, row2, column2);
    editor->GetFocusCell(row, column);
    char text[60];
    std::snprintf(text, sizeof text, "%d-%d %d-%d @%d,%d", row1, row2, column1, column2, row, column);
    return text;
  }

  ZolIDrwTable_var table;
  ZolIDftTableEditor_var editor;
};

TEST_F(TableEditionTest, CellsAreSelectedByTheMouse)
{
  Edit();
  EXPECT_EQ(GetState(), "SelPosView");
  EXPECT_EQ(GetSelection(), "1-1 1-1 @1,1");
  EXPECT_EQ(GetHandlePlaces().size(), 21u);
  DragTo(Cell(4, 2), Cell(1, 4));
  EXPECT_EQ(GetSelection(), "1-4 2-4 @4,2");
  DragTo(ColumnHeader(4), ColumnHeader(2));
  EXPECT_EQ(GetSelection(), "1-5 2-4 @1,2");
  Press({15, 202.5});
  EXPECT_EQ(GetSelection(), "1-5 1-4 @1,1");
  Press({-30, -30});
  EXPECT_EQ(GetState(), "");
  EXPECT_TRUE(GetHandlePlaces().empty());
  EXPECT_EQ(GetUndoTitles(), "");
}

TEST_F(TableEditionTest, TypingFillsCells)
{
  Edit();
  Press(Cell(2, 2));
  ZolViewerDriver::Key(0, 0, "7");
  ASSERT_EQ(GetState(), "WaitEditState");
  TextsTest::Type("5");
  ZolViewerDriver::Key(Key::Down);
  EXPECT_EQ(GetText(2, 2)->GetString(), "75");
  EXPECT_EQ(GetState(), "SelPosView");
  EXPECT_EQ(GetSelection(), "3-3 2-2 @3,2");
  ZolViewerDriver::Key(Key::Delete);
  EXPECT_EQ(GetText(3, 2)->GetString(), "");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetText(3, 2)->GetString(), "2");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetText(2, 2)->GetString(), "4");
}

TEST_F(TableEditionTest, ACancelledTextLeavesTheTableUnderEdition)
{
  Edit();
  Press(Cell(2, 2));
  ZolViewerDriver::Key(Key::F2);
  ASSERT_EQ(GetState(), "WaitEditState");
  ZolEngine::Escape();
  EXPECT_EQ(GetState(), "SelPosView");
  ZolViewerDriver::Key(Key::Right);
  EXPECT_EQ(GetSelection(), "2-2 3-3 @2,3");
}

TEST_F(TableEditionTest, BordersResizeLines)
{
  Edit();
  Drag(ColumnBorder(2), {7, 0});
  EXPECT_EQ(ReadWidths(), "20 27 20 20");
  EXPECT_NEAR(ZolViewerDriver::ReachHandle("ColumnResizeHandle_3").value().GetX(), 87, 1);
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(ReadWidths(), "20 20 20 20");
  DragTo(ColumnHeader(2), ColumnHeader(4));
  Drag(ColumnBorder(3), {5, 0});
  EXPECT_EQ(ReadWidths(), "20 25 25 25");
  EXPECT_TRUE(ZolEngine::Undo());
  Press(ColumnBorder(2));
  EXPECT_EQ(ReadWidths(), "20 20 20 20");
  EXPECT_EQ(GetUndoTitles(), "");
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  Drag(ColumnBorder(1), {5, 0});
  ZolViewerDriver::SetModifiers(0);
  EXPECT_EQ(ReadWidths(), "25 15 20 20");
  EXPECT_TRUE(ZolEngine::Undo());
  ZolViewerDriver::DoubleClick(ColumnBorder(2));
  EXPECT_EQ(GetSelection(), "1-5 2-4 @1,2");
}

TEST_F(TableEditionTest, WholeColumnsMove)
{
  Edit();
  DragTo(ColumnHeader(2), ColumnHeader(3));
  DragTo({60, 150}, {95, 165});
  EXPECT_EQ(ReadRow(1), "Part Note Qty Mat");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(ReadRow(1), "Part Qty Mat Note");
}

TEST_F(TableEditionTest, TheMenuInsertsAndDeletesColumns)
{
  Edit();
  const ZolDialog* const menu = ZolViewerDriver::RightClick(ColumnHeader(2));
  EXPECT_EQ(ReadMenu(menu),
            "InsertColLeft DeleteColumn ClearContent ClearFormat / ColumnWidth / From_A_to_Z_SortRow "
            "From_Z_to_A_SortRow MultiCriteriaSort / Properties");
  ZolViewerDriver::CloseMenu();
  Choose(ColumnHeader(2), "InsertColLeft");
  EXPECT_EQ(CountColumnHeaders(), 5);
  EXPECT_EQ(GetSelection(), "1-5 3-3 @1,3");
  Choose(ColumnHeader(5), "DeleteColumn");
  EXPECT_EQ(CountColumnHeaders(), 4);
  EXPECT_EQ(ReadRow(1), "Part  Qty Mat");
  for (const int i : {1, 2}) EXPECT_TRUE(ZolEngine::Undo()) << i;
  EXPECT_EQ(ReadRow(1), "Part Qty Mat Note");
  EXPECT_EQ(CountColumnHeaders(), 4);
  for (const int i : {1, 2}) EXPECT_TRUE(ZolEngine::Redo()) << i;
  EXPECT_EQ(ReadRow(1), "Part  Qty Mat");
}

TEST_F(TableEditionTest, TheMenuMergesTransposesAndInverts)
{
  const ZolMathPoint2D corner(15, 202.5);
  Edit();
  DragTo(Cell(2, 1), Cell(3, 2));
  Choose(Cell(2, 1), "Merge");
  Press(Cell(3, 2));
  EXPECT_EQ(GetSelection(), "2-3 1-2 @3,2");
  EXPECT_EQ(ReadMenu(ZolViewerDriver::RightClick(corner)), "ExtendTable / MultiCriteriaSort / Properties");
  ZolViewerDriver::CloseMenu();
  Press(Cell(3, 2));
  Choose(Cell(2, 1), "Unmerge");
  EXPECT_EQ(ReadRow(2) + "|" + ReadRow(3), "C 4 x r2|A 2 y r3");
  Choose(corner, "TransposeTable");
  EXPECT_EQ(CountColumnHeaders(), 5);
  EXPECT_EQ(ReadColumn(1), "Part Qty Mat Note");
  Choose(corner, "InvertRows");
  EXPECT_EQ(ReadColumn(1), "Note Mat Qty Part");
  for (const int i : {1, 2}) EXPECT_TRUE(ZolEngine::Undo()) << i;
  EXPECT_EQ(ReadRow(1), "Part Qty Mat Note");
}

TEST_F(TableEditionTest, TheMenuSortsByTheLineUnderTheCursor)
{
  const auto rowHeader = [](int row) { return ZolMathPoint2D(15, 205 - 10 * row); };
  Edit();
  DragTo(rowHeader(2), rowHeader(5));
  Choose(Cell(3, 1), "From_A_to_Z_SortRow");
  EXPECT_EQ(ReadColumn(1), "Part A B C ");
  EXPECT_EQ(ReadColumn(4), "Note r3 r5 r2 r4");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(ReadColumn(1), "Part C A  B");
  Choose(Cell(3, 1), "From_Z_to_A_SortRow");
  EXPECT_EQ(ReadColumn(1), "Part C B A ");
}

TEST_F(TableEditionTest, ACellGetsAName)
{
  const auto name = [this](const char* typed) {
    Choose(Cell(2, 2), "EditCellName");
    ZolVidFraWindow* const window = ZolVidDriver::FindWindow("CellNameEdition");
    ZolVidDriver::Type(ZolVidDriver::Find(window, "CellNameEditor"), typed);
    ZolVidDriver::PressStandardButton(window, 2);
    ZolUnicodeString alias;
    ZolIAlias_var(GetText(2, 2))->GetAlias(alias);
    return alias;
  };
  Edit();
  EXPECT_EQ(name("Total"), "Total");
  EXPECT_EQ(name(""), "Total");
  EXPECT_EQ(GetState(), "SelPosView");
}
