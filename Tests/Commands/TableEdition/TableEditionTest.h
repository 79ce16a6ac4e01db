/*
 * Sets up a filled table for the tests that edit one through the viewer, with helpers to point at
 * it, act on it and read it back. The places are worked out from the original sizes, so they no
 * longer fit once a column or row before them has been resized. A test normally calls Edit first,
 * then Press, DragTo or Choose, and compares the strings of the Read functions and GetSelection.
 * These ask the table each time and thus show its present state.
 */
#pragma once
#include <cstdio>

#include "TextsTest.h"
#include "ZolAnnotationCorners.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTableModel.h"
#include "ZolViewerDriver.h"

/** A table of 5 rows of 10 and 4 columns of 20, its top left corner at (20, 200). */
class TableEditionTest : public ViewTest {
protected:
  TableEditionTest()
  {
    /* Places such as y = 202.5 have to arrive unchanged, which snapping to a grid could prevent. */
    SetOption("SnapToPaperGridSetting", 0);
    ZolIAnnBaseFactory_var(view)->CreateTable({20, 200}, 5, 4, 10, 20, table);
    editor = table;
    int place = 0;
    /* Filled row by row: the text at place 13, "9", goes to row 4 and column 2. The last column
       names the row in which a text began, so a moved row can still be recognized. */
    for (const char* const text : {"Part", "Qty", "Mat", "Note", "C", "4",  "x", "r2", "A", "2",
                                   "y",    "r3",  "",    "9",    "z", "r4", "B", "2",  "w", "r5"}) {
      GetText(place / 4 + 1, place % 4 + 1)->SetString(text);
      ++place;
    }
  }
  /* Ends a command that is still running while table and editor exist, since members are released
     only after this body. */
  ~TableEditionTest() override { ZolEngine::Escape(); }

  /* The middle of a cell, counted from 1: Cell(4, 1) is (30, 165). */
  static ZolMathPoint2D Cell(int row, int column) { return {10.0 + 20 * column, 205.0 - 10 * row}; }
  static ZolMathPoint2D ColumnHeader(int column) { return {10.0 + 20 * column, 202.5}; }
  /* The border to the right of a column, 2.5 above the table. Column 0 gives its left edge. */
  static ZolMathPoint2D ColumnBorder(int column) { return {20.0 + 20 * column, 202.5}; }
  /** Right there; the menu closes afterwards. */
  static void Choose(const ZolMathPoint2D& place, const char* entry)
  {
    ZolDialog* const menu = ZolViewerDriver::RightClick(place);
    ZolDialog* const item = menu->GetChildFromName(entry);
    /* A failed assertion leaves only this function, so the calling test goes on. The message lists
       the entries that the menu did have. */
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
    /* Texts are joined by one space, so an empty cell shows as two: column 1 reads "Part C A  B". */
    return texts;
  }
  static int CountColumnHeaders()
  {
    int count = 0;
    for (const auto& [name, place] : GetHandlePlaces()) count += name.starts_with("ColumnHeader");
    return count;
  }
  static void Press(const ZolMathPoint2D& point) { ZolViewerDriver::Click(point); }
  /* Drag expects an offset, not an end point. */
  static void DragTo(const ZolMathPoint2D& from, const ZolMathPoint2D& to) { Drag(from, to - from); }
  void Edit() { ZolViewerDriver::DoubleClick(Cell(3, 2)); }

  ZolIDrwText_var GetText(int row, int column)
  {
    void* text = nullptr;
    /* The cell hands out an untyped pointer to the interface that was asked for, which is why the
       cast below must name the same one. */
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
    /* Rounded to whole units, so tiny differences in width do not show. A new table gives "20 20
       20 20". */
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
