#pragma once
#include <functional>
#include <utility>
#include <vector>

#include "ZolShared.h"

/** One cell of a table. Content and insert are numbers of children of the table; 0: none yet. */
struct ZolTableCell {
  int content = 0;
  int neighbour = 0;           // without content: the content whose look the new one continues
  int insert = 0;              // shown in place of the content
  unsigned int alignment = 2;  // as an anchor code: in the middle of the left edge
  int border = 15;
  bool operator==(const ZolTableCell&) const = default;
};

/** A rectangle of cells that shows the content of one of them. */
struct ZolMergedBlock {
  int row, column, rows, columns;
  int contentRow, contentColumn;
  bool Has(int atRow, int atColumn) const
  {
    return atRow >= row && atRow < row + rows && atColumn >= column && atColumn < column + columns;
  }
  bool operator==(const ZolMergedBlock&) const = default;
};

/**
 * The cells of a table as plain values: what is inserted, removed, put in another order or merged. Rows and columns
 * count from 1. Copies share their rows until these change, so that a table can keep one for every step of undo.
 */
class ZolTableGrid {
public:
  typedef std::vector<ZolTableCell> Row;

  ZolTableGrid(int rows, int columns, double rowHeight, double columnWidth);
  bool operator==(const ZolTableGrid&) const = default;

  int GetRows() const { return static_cast<int>(_rows.size()); }
  int GetColumns() const { return static_cast<int>(widths.size()); }
  bool Has(int row, int column) const
  {
    return row >= 1 && row <= GetRows() && column >= 1 && column <= GetColumns();
  }
  const ZolTableCell& At(int row, int column) const { return (*_rows[row - 1])[column - 1]; }
  const Row& GetRow(int row) const { return *_rows[row - 1]; }
  void Change(int row, int column, const std::function<void(ZolTableCell&)>& change);
  /** Gives a content to each cell that has none yet. */
  void Fill(const std::function<int(int neighbour)>& makeContent);

  /** New lines look like the line before them, the first ones like the line behind. */
  void InsertRows(int position, int count);
  void SetRow(int row, Row cells, double height)
  {
    _rows[row - 1] = std::make_shared<const Row>(std::move(cells));
    heights[row - 1] = height;
  }
  void RemoveRows(int first, int count);
  /** The row that stands at `order[i]` comes to stand at i + 1, and those not named go. Merged blocks whose rows stay together
   * come along. */
  void OrderRows(const std::vector<int>& order);
  /** The rows from `first` on come to stand at `destination`. */
  void MoveRows(int first, int count, int destination);
  void Transpose();
  /** Does with columns what the operation does with rows. */
  template <class... Arguments>
  void ForColumns(void (ZolTableGrid::*operation)(Arguments...), std::type_identity_t<Arguments>... arguments)
  {
    Transpose();
    (this->*operation)(arguments...);
    Transpose();
  }

  /** Null for a cell that is not merged. */
  const ZolMergedBlock* FindBlock(int row, int column) const;
  /** Widens a range of cells to whole merged blocks. */
  void Widen(int& firstRow, int& firstColumn, int& lastRow, int& lastColumn) const;
  /** Blocks that the new one covers are gone. */
  void Merge(const ZolMergedBlock& block);
  void Unmerge(int row, int column);
  bool HasBlocks() const { return !_blocks.empty(); }

  std::vector<ZolNumber> heights, widths;

private:
  void PlaceRows(int position, int count, Row cells, double height);
  // Both are told where rows stand afterwards, by their former number; 0: removed.
  /** What a merged block shows stays as long as one of its rows. */
  void KeepContents(const std::vector<int>& newRows);
  void MoveBlocks(const std::vector<int>& newRows);

  void SortBlocks();

  std::vector<ZolShared<Row>> _rows;
  std::vector<ZolMergedBlock> _blocks;  // by row
  int _highest = 0;                     // no block has more rows
};
