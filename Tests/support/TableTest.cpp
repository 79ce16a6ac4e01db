/*
 * Translates between tables and the short notation of the tests. Create splits the string into
 * cells, makes a table of that size and fills it through GetText; Read goes through the cells in
 * the same order and puts the separators back.
 */
#include "TableTest.h"

#include <sstream>

ZolIDrwTable_var TableTest::Create(const std::string& rows, const ZolMathPoint2D& at)
{
  std::vector<std::vector<std::string>> cells;
  // The extra separator saves an empty last part, which getline would drop: "A|" has to give the
  // cells "A" and "". An empty string thus makes a table of one empty cell.
  std::istringstream all(rows + "/");
  for (std::string row; std::getline(all, row, '/');) {
    std::istringstream line(row + "|");
    cells.emplace_back();
    for (std::string cell; std::getline(line, cell, '|');) cells.back().push_back(cell);
  }
  ZolIDrwTable_var table;
  // The first row sets the number of columns, so no later row may be longer.
  ZolIAnnBaseFactory_var(view)->CreateTable(at, static_cast<int>(cells.size()),
                                            static_cast<int>(cells[0].size()), 10, 20, table);
  // The vectors count from 0, the table from 1.
  for (int row = 0; row < static_cast<int>(cells.size()); ++row)
    for (int column = 0; column < static_cast<int>(cells[row].size()); ++column)
      GetText(table, row + 1, column + 1)->SetString(cells[row][column].c_str());
  return table;
}

ZolIDrwText_var TableTest::GetText(const ZolIDrwTable_var& table, int row, int column)
{
  ZolBaseUnknown_var cell;
  table->GetCellObject(row, column, cell);
  return cell;
}

std::string TableTest::Read(const ZolIDrwTable_var& table)
{
  int rows = 0, columns = 0;
  table->GetNumberOfRows(rows), table->GetNumberOfColumns(columns);
  std::string cells;
  for (int row = 1; row <= rows; ++row)
    for (int column = 1; column <= columns; ++column) {
      ZolUnicodeString text;
      GetText(table, row, column)->GetString(text);
      cells += text.ToUtf8() + (column < columns ? "|" : row < rows ? "/" : "");
    }
  return cells;
}

int TableTest::CountMerged(const ZolIDrwTable_var& table, int row, int column)
{
  int firstRow = 0, firstColumn = 0, rows = 0, columns = 0;
  // A block over 2 rows and 3 columns gives 6.
  table->GetMergeInfo(row, column, firstRow, firstColumn, rows, columns);
  return rows * columns;
}
