#pragma once
#include "ViewTest.h"
#include "ZolIDrwTable.h"

/** Tables of rows 10 high and columns 20 wide, written "A1|B1/A2|B2", rows from the top. */
class TableTest : public ViewTest {
protected:
  /** Its top left corner lies there, in the active view. */
  ZolIDrwTable_var Create(const std::string& rows, const ZolMathPoint2D& at = {0, 0});
  static ZolIDrwText_var GetText(const ZolIDrwTable_var& table, int row, int column);
  /** Cells of one block have one text. */
  static std::string Read(const ZolIDrwTable_var& table);
  /** 0 for a cell that stands alone. */
  static int CountMerged(const ZolIDrwTable_var& table, int row, int column);
};
