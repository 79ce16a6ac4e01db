#pragma once
#include "ZolIDrwText.h"

ZOL_FORWARD(ZolIDrwTable);

/** A cell of a table, or a block of merged cells, and the text that it shows. */
struct ZolCellBlock {
  int firstRow, firstColumn, lastRow, lastColumn;
  ZolIDrwText_var text;
};

/** What a cell shows, or null after a failed check when that is no text. */
ZolIDrwText_var ZolGetCellText(const ZolIDrwTable_var& table, int row, int column);
/** Those that begin within the given rows and columns, row by row. */
std::vector<ZolCellBlock> ZolGetCells(const ZolIDrwTable_var& table, int firstRow, int firstColumn,
                                      int lastRow, int lastColumn);
/** Those of the whole table. */
std::vector<ZolCellBlock> ZolGetCells(const ZolIDrwTable_var& table);
