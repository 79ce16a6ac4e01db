/*
 * Keeps the cells, line sizes and merged blocks of a table as values. Rows are shared and
 * constant, so a change copies a row, alters the copy and puts it in place of the old one.
 * Inserting, removing and ordering rows first build a list that gives the new number of each
 * former row. KeepContents has to use that list before the rows move, and MoveBlocks after it,
 * because it compares the length of the list with the new number of rows.
 */
#include "ZolTableGrid.h"

#include <algorithm>
#include <numeric>
#include <utility>

ZolTableGrid::ZolTableGrid(int rows, int columns, double rowHeight, double columnWidth)
    : heights(rows, rowHeight),
      widths(columns, columnWidth),
      _rows(rows, std::make_shared<const Row>(columns))
{}

void ZolTableGrid::Change(int row, int column, const std::function<void(ZolTableCell&)>& change)
{
  Row cells = *_rows[row - 1];
  change(cells[column - 1]);
  _rows[row - 1] = std::make_shared<const Row>(std::move(cells));
}

// Goes row by row from left to right, so a caller may hand out texts in that order. Rows without
// new cells stay shared with other copies of the grid. Inserted rows share one row at first, and
// here each gets a copy with contents of its own.
void ZolTableGrid::Fill(const std::function<int(int neighbour)>& makeContent)
{
  const auto isNew = [](const ZolTableCell& cell) { return !cell.content; };
  for (ZolShared<Row>& row : _rows) {
    if (std::none_of(row->begin(), row->end(), isNew)) continue;
    Row cells = *row;
    for (ZolTableCell& cell : cells)
      if (isNew(cell)) cell.content = makeContent(std::exchange(cell.neighbour, 0));
    row = std::make_shared<const Row>(std::move(cells));
  }
}

void ZolTableGrid::InsertRows(int position, int count)
{
  // Inserting at 4 copies the look of row 3; inserting at 1 copies the present row 1.
  const int model = std::max(position - 1, 1);
  Row cells = *_rows[model - 1];
  for (ZolTableCell& cell : cells) {
    // Content 0 marks the cell as new for Fill, while the former number tells whose look to
    // continue. Alignment and border are carried over as they are.
    cell.neighbour = std::exchange(cell.content, 0);
    cell.insert = 0;
  }
  PlaceRows(position, count, std::move(cells), heights[model - 1]);
}

void ZolTableGrid::PlaceRows(int position, int count, Row cells, double height)
{
  std::vector<int> newRows(GetRows());
  std::iota(newRows.begin(), newRows.end(), 1);
  // With position 3 and count 2, rows 1, 2, 3, 4 become 1, 2, 5, 6.
  for (int& row : newRows) row += row >= position ? count : 0;

  _rows.insert(_rows.begin() + position - 1, count, std::make_shared<const Row>(std::move(cells)));
  heights.insert(heights.begin() + position - 1, count, height);
  MoveBlocks(newRows);
}

void ZolTableGrid::RemoveRows(int first, int count)
{
  std::vector<int> newRows(GetRows());
  std::iota(newRows.begin(), newRows.end(), 1);
  // With first 2 and count 2, five rows become 1, 0, 0, 2, 3.
  for (int& row : newRows) row = row < first ? row : row < first + count ? 0 : row - count;
  KeepContents(newRows);
  _rows.erase(_rows.begin() + first - 1, _rows.begin() + first - 1 + count);
  heights.erase(heights.begin() + first - 1, heights.begin() + first - 1 + count);
  MoveBlocks(newRows);
}

void ZolTableGrid::OrderRows(const std::vector<int>& order)
{
  std::vector<int> newRows(GetRows());
  // The inverse of the order: {3, 1} for three rows gives {2, 0, 1}, so row 2 goes.
  for (std::size_t i = 0; i < order.size(); ++i) newRows[order[i] - 1] = static_cast<int>(i) + 1;
  KeepContents(newRows);
  const auto rows = _rows;
  const auto formerHeights = heights;
  _rows.resize(order.size());
  heights.resize(order.size());
  for (int i = 0; i < GetRows(); ++i) {
    _rows[i] = rows[order[i] - 1];
    heights[i] = formerHeights[order[i] - 1];
  }
  MoveBlocks(newRows);
}

void ZolTableGrid::MoveRows(int first, int count, int destination)
{
  std::vector<int> order(GetRows());
  std::iota(order.begin(), order.end(), 1);
  // The destination is where the first moved row stands in the end. Moving 2 rows from 2 to 4
  // among five gives the order 1, 4, 5, 2, 3.
  const auto begin = order.begin() + first - 1, end = begin + count;
  if (destination < first)
    std::rotate(order.begin() + destination - 1, begin, end);
  else
    std::rotate(begin, end, end + destination - first);
  OrderRows(order);
}

void ZolTableGrid::KeepContents(const std::vector<int>& newRows)
{
  const auto isGone = [&newRows](int row) { return !newRows[row - 1]; };
  for (ZolMergedBlock& block : _blocks) {
    if (!isGone(block.contentRow)) continue;
    // Of the rows that stay, the one that will stand topmost takes over the content. If none
    // stays, MoveBlocks drops the block.
    int kept = 0;
    for (int row = block.row; row < block.row + block.rows; ++row)
      if (!isGone(row) && (!kept || newRows[row - 1] < newRows[kept - 1])) kept = row;
    if (!kept) continue;
    const ZolTableCell shown = At(block.contentRow, block.contentColumn);
    Change(kept, block.contentColumn, [&shown](ZolTableCell& cell) {
      // The border belongs to the place and not to the content, so the cell keeps its own.
      const int border = cell.border;
      cell = shown;
      cell.border = border;
    });
    block.contentRow = kept;
  }
}

void ZolTableGrid::MoveBlocks(const std::vector<int>& newRows)
{
  std::vector<ZolMergedBlock> kept;
  for (ZolMergedBlock block : _blocks) {
    std::vector<int> rows;
    for (int row = block.row; row < block.row + block.rows; ++row)
      if (newRows[row - 1]) rows.push_back(newRows[row - 1]);
    if (rows.empty()) continue;
    const auto [least, most] = std::minmax_element(rows.begin(), rows.end());
    // Rows inserted inside belong to the block; rows that have come between by another order tear it.
    const int span = *most - *least + 1, inserted = GetRows() - static_cast<int>(newRows.size());
    if (span > static_cast<int>(rows.size()) + std::max(inserted, 0)) continue;
    block.row = *least;
    block.rows = span;
    block.contentRow = newRows[block.contentRow - 1];
    if (block.rows > 1 || block.columns > 1) kept.push_back(block);
  }
  _blocks = std::move(kept);
  SortBlocks();
}

void ZolTableGrid::Transpose()
{
  std::vector<Row> cells(GetColumns(), Row(GetRows()));
  for (int row = 1; row <= GetRows(); ++row)
    for (int column = 1; column <= GetColumns(); ++column) {
      ZolTableCell& cell = cells[column - 1][row - 1] = At(row, column);
      // Left and top change places, and right and bottom.
      const int border = cell.border;
      // Bits 1 and 2 change places, and 4 and 8; higher bits stay. A border of 5 becomes 10.
      cell.border =
          (border & ~15) | (border & 1) << 1 | (border & 2) >> 1 | (border & 4) << 1 | (border & 8) >> 1;
    }
  _rows.clear();
  for (Row& row : cells) _rows.push_back(std::make_shared<const Row>(std::move(row)));
  std::swap(heights, widths);
  for (ZolMergedBlock& block : _blocks) {
    std::swap(block.row, block.column);
    std::swap(block.rows, block.columns);
    std::swap(block.contentRow, block.contentColumn);
  }
  SortBlocks();
}

// FindBlock searches by halves and stops early, so it needs both the order by row and a _highest
// that is not too small.
void ZolTableGrid::SortBlocks()
{
  std::ranges::sort(_blocks, {}, &ZolMergedBlock::row);
  _highest = 0;
  for (const ZolMergedBlock& block : _blocks) _highest = std::max(_highest, block.rows);
}

const ZolMergedBlock* ZolTableGrid::FindBlock(int row, int column) const
{
  // From the last that begins at this row or above, up to where none can reach down so far.
  for (auto next = std::ranges::upper_bound(_blocks, row, {}, &ZolMergedBlock::row);
       next != _blocks.begin();) {
    const ZolMergedBlock& block = *--next;
    if (block.Has(row, column)) return &block;
    // With _highest 3, a block that begins at row 7 ends at row 9 at the latest, so for row 10 the
    // search can stop there.
    if (block.row + _highest <= row) break;
  }
  return nullptr;
}

void ZolTableGrid::Widen(int& firstRow, int& firstColumn, int& lastRow, int& lastColumn) const
{
  // A block taken in can make the range touch one that was passed over before, so the pass is
  // repeated until nothing grows.
  for (bool grows = true; grows;) {
    grows = false;
    for (const ZolMergedBlock& block : _blocks) {
      const int blockLastRow = block.row + block.rows - 1, blockLastColumn = block.column + block.columns - 1;
      if (block.row > lastRow || blockLastRow < firstRow || block.column > lastColumn ||
          blockLastColumn < firstColumn)
        continue;
      const int rows = lastRow - firstRow, columns = lastColumn - firstColumn;
      firstRow = std::min(firstRow, block.row), lastRow = std::max(lastRow, blockLastRow);
      firstColumn = std::min(firstColumn, block.column), lastColumn = std::max(lastColumn, blockLastColumn);
      grows |= lastRow - firstRow != rows || lastColumn - firstColumn != columns;
    }
  }
}

void ZolTableGrid::Merge(const ZolMergedBlock& block)
{
  // Only the top left cell of the others is tested. The range must have gone through Widen before,
  // so that no block lies partly inside it.
  std::erase_if(_blocks,
                [&block](const ZolMergedBlock& other) { return block.Has(other.row, other.column); });
  _blocks.insert(std::ranges::upper_bound(_blocks, block.row, {}, &ZolMergedBlock::row), block);
  _highest = std::max(_highest, block.rows);
}

void ZolTableGrid::Unmerge(int row, int column)
{
  // The order by row survives, and _highest may stay larger than needed, which only lengthens the
  // search in FindBlock.
  std::erase_if(_blocks, [&](const ZolMergedBlock& block) { return block.Has(row, column); });
}
