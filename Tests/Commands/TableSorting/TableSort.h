#pragma once
#include <sstream>

#include "ViewTest.h"
#include "ZolIDrwTable.h"
#include "ZolQelTableSortProcessor.h"
#include "ZolQesTableSortCustomList.h"

/** Tables written "A1|B1/A2|B2", rows from the top. */
class TableSort : public ViewTest {
protected:
  typedef ZolQelTableSortCriterion Criterion;

  ZolIDrwTable_var Create(const std::string& rows)
  {
    std::vector<std::vector<std::string>> cells;
    std::istringstream all(rows + "/");
    for (std::string row; std::getline(all, row, '/');) {
      std::istringstream line(row + "|");
      cells.emplace_back();
      for (std::string cell; std::getline(line, cell, '|');) cells.back().push_back(cell);
    }
    ZolIDrwTable_var table;
    const auto factory = ZolIAnnBaseFactory_var(view);
    factory->CreateTable({0, 0}, static_cast<int>(cells.size()), static_cast<int>(cells[0].size()), 10, 20,
                         table);
    for (int row = 0; row < static_cast<int>(cells.size()); ++row)
      for (int column = 0; column < static_cast<int>(cells[row].size()); ++column)
        GetText(table, row + 1, column + 1)->SetString(cells[row][column].c_str());
    return table;
  }
  static ZolIDrwText_var GetText(const ZolIDrwTable_var& table, int row, int column)
  {
    ZolBaseUnknown_var cell;
    table->GetCellObject(row, column, cell);
    return cell;
  }
  /** Cells of one block have one text. */
  static std::string Read(const ZolIDrwTable_var& table)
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
  static int CountMerged(const ZolIDrwTable_var& table, int row, int column)
  {
    int firstRow = 0, firstColumn = 0, rows = 0, columns = 0;
    table->GetMergeInfo(row, column, firstRow, firstColumn, rows, columns);
    return rows * columns;
  }
  /** Criteria as "column, order type, merges". */
  static ZolVar<ZolQelTableSortStrategy> MakeStrategy(std::initializer_list<std::array<int, 3>> criteria,
                                                      unsigned int orient = 0,
                                                      ZolQesTableSortCustomList* list = nullptr)
  {
    const auto strategy = ZolTake(new ZolQelTableSortStrategy(orient));
    for (const auto& [line, type, merges] : criteria)
      strategy->AddCriterion(ZolTake(new Criterion(line, type, static_cast<unsigned char>(merges), list)));
    return strategy;
  }
};
