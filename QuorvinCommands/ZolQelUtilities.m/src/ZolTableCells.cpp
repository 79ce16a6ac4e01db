#include "ZolTableCells.h"

#include "ZolIDrwTable.h"

ZolIDrwText_var ZolGetCellText(const ZolIDrwTable_var& table, int row, int column)
{
  void* found = nullptr;
  const HRESULT hasText = table->GetCellObject(row, column, ZolIDrwText::ClassId(), &found);
  const auto text = ZolTake(static_cast<ZolIDrwText*>(found));
  ZOL_CHECK_TRUE(SUCCEEDED(hasText), return nullptr);
  ZOL_CHECK_HANDLER(text);
  return text;
}

std::vector<ZolCellBlock> ZolGetCells(const ZolIDrwTable_var& table, int firstRow, int firstColumn,
                                      int lastRow, int lastColumn)
{
  std::vector<ZolCellBlock> cells;
  ZOL_CHECK_TRUE(std::min({firstRow, firstColumn, lastRow, lastColumn}) >= 1, return cells);
  for (int row = firstRow; row <= lastRow; ++row)
    for (int column = firstColumn; column <= lastColumn; ++column) {
      int blockRow = 0, blockColumn = 0, rows = 0, columns = 0;
      const HRESULT isKnown = table->GetMergeInfo(row, column, blockRow, blockColumn, rows, columns);
      ZOL_CHECK_TRUE(SUCCEEDED(isKnown), continue);
      if (row != blockRow || column != blockColumn) continue;
      if (const ZolIDrwText_var text = ZolGetCellText(table, row, column))
        cells.push_back({row, column, row + std::max(rows - 1, 0), column + std::max(columns - 1, 0), text});
    }
  return cells;
}

std::vector<ZolCellBlock> ZolGetCells(const ZolIDrwTable_var& table)
{
  int rows = 0, columns = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetNumberOfRows(rows)), return {});
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetNumberOfColumns(columns)), return {});
  return ZolGetCells(table, 1, 1, rows, columns);
}
