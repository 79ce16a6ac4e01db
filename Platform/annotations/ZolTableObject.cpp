/*
 * Implements a table whose layout is a ZolTableGrid and whose texts and inserts are child objects,
 * tied to the cells by number. Operations that change the layout edit a copy of the grid and hand
 * it over to Write. There Take makes a text for each new cell and assigns the grid, and then the
 * children that no cell names any longer leave. Columns use the same code as rows, on a grid
 * transposed for the time of the operation. What a merged cell shows is found through
 * GetShownCell.
 */
#include "ZolTableObject.h"

#include <numeric>
#include <ranges>
#include <set>
#include <unordered_set>

#include "ZolIDrwTable.h"
#include "ZolLeaderObject.h"
#include "ZolPictureObject.h"
#include "ZolStandardObject.h"

ZOL_REGISTER(ZolCellTextObject, Implementation, ZolTextObject, "ZolNull");

ZOL_COMPONENT("DrwTable", "DrwAnnotationComponent");
ZOL_REGISTER(ZolTableObject, Implementation, ZolAnnotationObject, "ZolNull");
ZOL_TIE(ZolIDrwTable, ZolTableObject);
ZOL_TIE(ZolIDrwTableModel, ZolTableObject);
ZOL_TIE(ZolIDftTableEditor, ZolTableObject);

int ZolTableObject::s_cellsMaxNumber = ZolTableObject::UsualCellsMaxNumber;

bool ZolTableObject::IsPossible(int rows, int columns)
{
  // The limit is divided rather than the counts multiplied, so huge counts cannot overflow. With a
  // limit of 10 and 3 columns, 3 rows are possible. Columns are tested first, so there is no
  // division by zero.
  return rows >= 1 && columns >= 1 && rows <= s_cellsMaxNumber / columns;
}

ZolTableObject::ZolTableObject(int rows, int columns, double rowHeight, double columnWidth,
                               const ZolListValZolUnicodeString* texts)
    : ZolAnnotationObject("DrwTable"), _grid(rows, columns, rowHeight, columnWidth)
{
  // The fresh grid has content 0 everywhere, so this makes a text for each cell and fills in the
  // given texts row by row.
  Write(_grid, texts);
}

// The tables of known texts and inserts are not taken over, since they point to children of the
// other table. FindText and FindInsert collect them anew from the copy's own children.
ZolTableObject::ZolTableObject(const ZolTableObject& other)
    : ZolAnnotationObject(other),
      _grid(other._grid),
      _margins(other._margins),
      _source(other._source),
      _lastNumber(other._lastNumber)
{}

void ZolTableObject::TakeStyle(ZolStyleObject& style)
{
  // The order matters: first the table takes the look of the style, then the texts take that of
  // the table, and then the bands go over it.
  ZolAnnotationObject::TakeStyle(style);
  for (int i = 1; i <= GetChildCount(); ++i)
    if (auto* const text = dynamic_cast<ZolCellTextObject*>(GetChild(i))) text->TakeLook(*this);

  // A small table has its first lines before the last ones; where bands cross, the rows go over the columns.
  const int rows = _grid.GetRows(), columns = _grid.GetColumns();
  // With 3 rows and 2 lines in both bands, row 2 would fit either and gets the top one; only row 3
  // gets the bottom one.
  const ZolTableBand top = style.GetBand("TopRows"), bottom = style.GetBand("BottomRows");
  const ZolTableBand left = style.GetBand("LeftColumns"), right = style.GetBand("RightColumns");
  for (int row = 1; row <= rows; ++row)
    for (int column = 1; column <= columns; ++column)
      if (const ZolTableBand* const band = row <= top.lines                 ? &top
                                           : row > rows - bottom.lines      ? &bottom
                                           : column <= left.lines           ? &left
                                           : column > columns - right.lines ? &right
                                                                            : nullptr)
        FindText(row, column)->ChangeCharacterLooks([band](ZolCharacterLook& look) {
          look = band->characters;
        });

  // The present margins are the starting values, because the results of the two calls below are
  // not looked at.
  double horizontal = _margins.horizontal, vertical = _margins.vertical;
  style.GetParameter("HorizontalMargin", 1, horizontal);
  style.GetParameter("VerticalMargin", 1, vertical);
  Assign(_margins, {static_cast<float>(horizontal), static_cast<float>(vertical)});
}

// ---- what the cells hold

ZolCellTextObject* ZolTableObject::FindText(int number)
{
  // This reference is read again after the loop has added entries, so _texts must be a container
  // whose references survive insertion. A number without a text gives null and is sought again at
  // the next call.
  ZolCellTextObject*& known = _texts[number];
  // After the table was copied it knows none: all are found at once.
  for (int i = 1, count = known ? 0 : GetChildCount(); i <= count; ++i)
    if (auto* const text = dynamic_cast<ZolCellTextObject*>(GetChild(i))) _texts[text->GetNumber()] = text;
  return known;
}

ZolCellInsertObject* ZolTableObject::FindInsert(int row, int column) const
{
  // Most of the work is spared for a cell without an insert: the children are searched only when a
  // number has to be resolved. A number without a child gives null.
  const int number = _grid.At(row, column).insert;
  if (!number) return nullptr;
  const auto& inserts = _inserts.Get([this] {
    std::unordered_map<int, ZolCellInsertObject*> byNumber;
    for (int i = 1; i <= GetChildCount(); ++i)
      if (auto* const insert = dynamic_cast<ZolCellInsertObject*>(GetChild(i)))
        byNumber[insert->GetNumber()] = insert;
    return byNumber;
  });
  const auto found = inserts.find(number);
  return found == inserts.end() ? nullptr : found->second;
}

ZolPictureObject* ZolTableObject::FindPicture(int row, int column) const
{
  // Null also when the insert of the cell is something other than a picture.
  return dynamic_cast<ZolPictureObject*>(FindInsert(row, column));
}

std::pair<int, int> ZolTableObject::GetShownCell(int row, int column) const
{
  const ZolMergedBlock* const block = _grid.FindBlock(row, column);
  return block ? std::pair(block->contentRow, block->contentColumn) : std::pair(row, column);
}

// A merged block is visited once, at the cell that holds its content. A table of 2 by 2 whose top
// row is merged gives three visits.
void ZolTableObject::VisitShownCells(const std::function<void(int, int)>& visit) const
{
  for (int row = 1; row <= _grid.GetRows(); ++row)
    for (int column = 1; column <= _grid.GetColumns(); ++column)
      if (GetShownCell(row, column) == std::pair(row, column)) visit(row, column);
}

// Makes a text for each cell without content and then assigns the grid. The given texts go to the
// new cells only, in the order in which Fill reaches them; new cells beyond the end of the list
// stay without one.
void ZolTableObject::Take(ZolTableGrid grid, const ZolListValZolUnicodeString* texts)
{
  int next = 0;
  grid.Fill([&](int neighbour) {
    const auto text = ZolTake(new ZolCellTextObject(++_lastNumber));
    // A cell of an inserted line continues the look of its neighbour's text; any other new cell
    // takes the look of the table.
    text->TakeLook(neighbour ? *FindText(neighbour) : static_cast<ZolAnnotationObject&>(*this));
    if (texts && ++next <= texts->Size()) text->SetString((*texts)[next]);
    AddChild(text);
    _texts[_lastNumber] = text;
    return _lastNumber;
  });
  // Assigned last, when there is a child for each new number in the grid.
  Assign(_grid, grid);
}

void ZolTableObject::Write(const ZolTableGrid& grid, const ZolListValZolUnicodeString* texts)
{
  Take(grid, texts);
  // Cells hidden by a merged block count as well, so their texts stay and can be seen again after
  // unmerging.
  std::unordered_set<int> used;
  for (int row = 1; row <= _grid.GetRows(); ++row)
    for (int column = 1; column <= _grid.GetColumns(); ++column) {
      used.insert(_grid.At(row, column).content);
      used.insert(_grid.At(row, column).insert);
    }
  // Gathered before any of them leaves, so that the loop by index does not depend on what Leave
  // does to the children. Only texts and inserts get in, which the static_cast below relies on.
  std::vector<ZolFeatureObject*> gone;
  for (int i = 1; i <= GetChildCount(); ++i) {
    const auto* const text = dynamic_cast<ZolCellTextObject*>(GetChild(i));
    const auto* const insert = dynamic_cast<ZolCellInsertObject*>(GetChild(i));
    if ((text && !used.count(text->GetNumber())) || (insert && !used.count(insert->GetNumber())))
      gone.push_back(GetChild(i));
  }
  // From the last on: none has to be sought among its brothers.
  for (ZolFeatureObject* child : std::views::reverse(gone))
    if (auto* const text = dynamic_cast<ZolCellTextObject*>(child))
      text->Leave();
    else
      static_cast<ZolCellInsertObject*>(child)->Leave();
  // These come last, when the grid and the children agree again.
  CutSelection();
  MoveFollowers();
}

HRESULT ZolTableObject::GetCellObject(int row, int column, ZolBaseUnknown_var& object)
{
  ZOL_CHECK_TRUE(_grid.Has(row, column), return E_INVALIDARG);
  const auto [shownRow, shownColumn] = GetShownCell(row, column);
  // An insert goes before the text of the same cell.
  object = FindInsert(shownRow, shownColumn);
  if (!object) object = FindText(shownRow, shownColumn);
  return S_OK;
}

HRESULT ZolTableObject::GetCellObject(int row, int column, const ZolClassId& iid, void** object)
{
  ZOL_CHECK_PTR(object, return E_UNEXPECTED);
  *object = nullptr;
  ZOL_CHECK_TRUE(_grid.Has(row, column), return E_INVALIDARG);
  const auto [shownRow, shownColumn] = GetShownCell(row, column);
  // An insert that lacks the wanted interface does not end the search: the text behind it is asked
  // next.
  if (ZolCellInsertObject* const insert = FindInsert(shownRow, shownColumn);
      insert && SUCCEEDED(insert->QueryInterface(iid, object)))
    return S_OK;
  return FindText(shownRow, shownColumn)->QueryInterface(iid, object);
}

// ---- merged blocks

HRESULT ZolTableObject::GetMergeInfo(int row, int column, int& firstRow, int& firstColumn, int& rows,
                                     int& columns, int* contentRow, int* contentColumn)
{
  ZOL_CHECK_TRUE(_grid.Has(row, column), return E_INVALIDARG);
  const ZolMergedBlock* const found = _grid.FindBlock(row, column);
  // A cell that is not merged is reported at its own place with 0 rows and 0 columns, which tells
  // it from a block.
  const ZolMergedBlock block = found ? *found : ZolMergedBlock{row, column, 0, 0, row, column};
  firstRow = block.row, firstColumn = block.column;
  rows = block.rows, columns = block.columns;
  if (contentRow) *contentRow = block.contentRow;
  if (contentColumn) *contentColumn = block.contentColumn;
  return S_OK;
}

/** A block that cannot be is left out, and the answer is a failure. */
HRESULT ZolTableObject::MergeBlocks(const std::vector<ZolTableBlock>& blocks)
{
  // The blocks are merged one after another in this copy, so a later one sees those before it. The
  // table changes once, in Write.
  ZolTableGrid grid = _grid;
  HRESULT result = S_OK;
  for (auto [row, column, rows, columns] : blocks) {
    // The room left is worked out by subtraction, so a large count cannot overflow. In a table of
    // 5 rows, a block that begins at row 4 may have at most 2.
    ZOL_CHECK_TRUE(grid.Has(row, column) && rows >= 1 && rows <= grid.GetRows() - row + 1 && columns >= 1 &&
                       columns <= grid.GetColumns() - column + 1,
                   result = E_INVALIDARG;
                   continue);
    int lastRow = row + rows - 1, lastColumn = column + columns - 1;
    // Takes in whole the merged blocks that the range touches, as Merge requires. The bounds are
    // copies, so the caller's list stays as it is.
    grid.Widen(row, column, lastRow, lastColumn);
    // One cell alone makes no block. The failure is remembered and the remaining blocks are still
    // merged.
    if (row == lastRow && column == lastColumn) {
      result = E_FAIL;
      continue;
    }
    ZolMergedBlock block{row, column, lastRow - row + 1, lastColumn - column + 1, 0, 0};
    // Row by row, the first cell with an insert or a text that is not empty gives the block its
    // content. A contentRow of 0 means that none is found yet; if all are empty, the top left cell
    // is taken. Looking into the present table is enough, since merging does not change the
    // contents of cells.
    for (int r = row; r <= lastRow && !block.contentRow; ++r)
      for (int c = column; c <= lastColumn && !block.contentRow; ++c)
        if (FindInsert(r, c) || !FindText(r, c)->GetText().IsEmpty())
          block.contentRow = r, block.contentColumn = c;
    if (!block.contentRow) block.contentRow = row, block.contentColumn = column;
    grid.Merge(block);
  }
  Write(grid);
  return result;
}

HRESULT ZolTableObject::UnmergeBlocks(const std::vector<ZolTableBlock>& blocks)
{
  ZolTableGrid grid = _grid;
  for (const ZolTableBlock& block : blocks) {
    // Unlike in MergeBlocks, one wrong cell ends it all before anything is written. A cell that is
    // not merged makes no difference.
    ZOL_CHECK_TRUE(grid.Has(block.row, block.column), return E_INVALIDARG);
    grid.Unmerge(block.row, block.column);
  }
  Write(grid);
  return S_OK;
}

// ---- rows and columns

HRESULT ZolTableObject::AddLines(int position, int count, bool columns,
                                 const ZolListValZolUnicodeString* texts)
{
  const int last = columns ? _grid.GetColumns() : _grid.GetRows();
  // Both 0 and last + 1 stand for the place behind the last line.
  ZOL_CHECK_TRUE(position >= 0 && position <= last + 1 && count >= 1, return E_INVALIDARG);
  if (!IsPossible(_grid.GetRows() + (columns ? 0 : count), _grid.GetColumns() + (columns ? count : 0)))
    return E_FAIL;
  if (!position) position = last + 1;
  ZolTableGrid grid = _grid;
  if (columns)
    grid.ForColumns(&ZolTableGrid::InsertRows, position, count);
  else
    grid.InsertRows(position, count);
  Take(grid, texts);  // nothing has gone
  MoveFollowers();
  return S_OK;
}

HRESULT ZolTableObject::RemoveLines(int first, int count, bool columns)
{
  const int last = columns ? _grid.GetColumns() : _grid.GetRows();
  // This also refuses a first line behind the last: with 5 lines and first 6, the room is 0 but
  // count is at least 1.
  ZOL_CHECK_TRUE(first >= 1 && count >= 1 && count <= last - first + 1, return E_INVALIDARG);
  // A table keeps at least one row and one column.
  if (count == last) return E_FAIL;
  ZolTableGrid grid = _grid;
  if (columns)
    grid.ForColumns(&ZolTableGrid::RemoveRows, first, count);
  else
    grid.RemoveRows(first, count);
  Write(grid);
  return S_OK;
}

HRESULT ZolTableObject::SetNumberOfLines(int n, bool columns)
{
  const int present = columns ? _grid.GetColumns() : _grid.GetRows();
  ZOL_CHECK_TRUE(n >= 1, return E_INVALIDARG);
  if (n > present) return AddLines(0, n - present, columns);
  return n < present ? RemoveLines(n + 1, present - n, columns) : S_OK;
}

HRESULT ZolTableObject::AddRow(int position, const ZolListValZolUnicodeString* texts)
{
  return AddLines(position, 1, false, texts);
}

HRESULT ZolTableObject::AddColumn(int position, const ZolListValZolUnicodeString* texts)
{
  return AddLines(position, 1, true, texts);
}

HRESULT ZolTableObject::RemoveRow(int position)
{
  // Position 0 stands for the last row, as it does for the last column in RemoveColumn.
  return RemoveLines(position ? position : _grid.GetRows(), 1, false);
}

HRESULT ZolTableObject::RemoveColumn(int position)
{
  return RemoveLines(position ? position : _grid.GetColumns(), 1, true);
}

HRESULT ZolTableObject::OrderLines(const ZolRawCollint& order, bool columns)
{
  const std::vector<int> lines(order.begin(), order.end());
  std::vector<int> sorted = lines, all(columns ? _grid.GetColumns() : _grid.GetRows());
  std::sort(sorted.begin(), sorted.end());
  std::iota(all.begin(), all.end(), 1);
  // The order must name each line exactly once. OrderRows would take a shorter list as well and
  // drop the lines that are not named.
  ZOL_CHECK_TRUE(sorted == all, return E_INVALIDARG);
  ZolTableGrid grid = _grid;
  if (columns)
    grid.ForColumns(&ZolTableGrid::OrderRows, lines);
  else
    grid.OrderRows(lines);
  Write(grid);
  return S_OK;
}

// Hands the texts and inserts of a row over to another table and returns its cells with their new
// numbers. New ones are needed because a number counts only within its own table and may be in use
// in the other. The grid of this table still names the former numbers, so the caller has to put
// another row in that place.
ZolTableGrid::Row ZolTableObject::GiveRow(int row, ZolTableObject& to)
{
  ZolTableGrid::Row cells = _grid.GetRow(row);
  const auto move = [&to](auto* content, int& number) {
    if (!content) return;
    to.AddChild(content);
    content->SetNumber(number = ++to._lastNumber);
  };
  for (int column = 1; ZolTableCell & cell : cells) {
    move(FindInsert(row, column), cell.insert);
    ZolCellTextObject* const text = FindText(row, column++);
    move(text, cell.content);
    to._texts[cell.content] = text;
  }
  return cells;
}

/** Each is a row of the table, and none comes twice. */
static bool AreRows(const ZolTableGrid& grid, const ZolRawCollint& rows)
{
  // The set drops repeated numbers, so an equal size proves that none comes twice.
  const std::set<int> distinct(rows.begin(), rows.end());
  return std::ranges::all_of(distinct, [&](int row) { return grid.Has(row, 1); }) &&
         static_cast<int>(distinct.size()) == rows.Size();
}

HRESULT ZolTableObject::ExchangeRows(const ZolRawCollint& rows, ZolIDrwTableModel* model,
                                     const ZolRawCollint& otherRows)
{
  auto* const other = ZolSysDynamicCast<ZolTableObject>(model);
  ZOL_CHECK_PTR(other && other != this, return E_UNEXPECTED);
  // Both lists are tested before either table changes.
  ZOL_CHECK_TRUE(rows.Size() == otherRows.Size() && AreRows(_grid, rows) && AreRows(other->_grid, otherRows),
                 return E_INVALIDARG);
  // A row must have as many cells as its new table has columns, so the narrower table is widened
  // first. With 3 and 5 columns, the first gets two more at the end. Write also makes their texts,
  // so that GiveRow finds one in each cell.
  const int columns = std::max(_grid.GetColumns(), other->_grid.GetColumns());
  for (ZolTableObject* const table : {this, other})
    if (const int missing = columns - table->_grid.GetColumns()) {
      ZolTableGrid wide = table->_grid;
      wide.ForColumns(&ZolTableGrid::InsertRows, wide.GetColumns() + 1, missing);
      table->Write(wide);
    }
  // The new rows go into copies, while both _grid members keep the former cells and heights. The
  // second GiveRow and the height in the same step still need them, after the first has moved its
  // children.
  ZolTableGrid grid = _grid, otherGrid = other->_grid;
  for (int i = 1; i <= rows.Size(); ++i) {
    const int row = rows[i], otherRow = otherRows[i];
    grid.SetRow(row, other->GiveRow(otherRow, *this), other->_grid.heights[otherRow - 1]);
    otherGrid.SetRow(otherRow, GiveRow(row, *other), _grid.heights[row - 1]);
  }
  Write(grid);
  other->Write(otherGrid);
  return S_OK;
}

void ZolTableObject::KeepColumnWidths()
{
  ZolTableGrid grid = _grid;
  const std::vector<double>& widths = GetSizes(true);
  grid.widths.assign(widths.begin(), widths.end());
  // No cell comes or goes, so there are no texts to make or dismiss and Write is not needed.
  Assign(_grid, grid);
}

// Rows that are not named go, together with their texts and inserts. The list is not checked here:
// its numbers must be rows of the table.
void ZolTableObject::KeepRows(const std::vector<int>& rows)
{
  ZolTableGrid grid = _grid;
  grid.OrderRows(rows);
  Write(grid);
}

// Makes a table for each list of rows, with copies of the children that its cells name. This table
// has the same grid afterwards as before.
std::vector<ZolVar<ZolTableObject>> ZolTableObject::CloneRows(const std::vector<std::vector<int>>& pieces)
{
  std::unordered_map<int, ZolFeatureObject*> contents;  // of cells, by number
  // Children that belong to no cell, other than leaders, are copied into each of the pieces.
  std::vector<ZolFeatureObject*> others;
  for (int i = 1; i <= GetChildCount(); ++i) {
    ZolFeatureObject* const child = GetChild(i);
    if (const auto* const text = dynamic_cast<ZolCellTextObject*>(child))
      contents[text->GetNumber()] = child;
    else if (const auto* const insert = dynamic_cast<ZolCellInsertObject*>(child))
      contents[insert->GetNumber()] = child;
    else if (!dynamic_cast<ZolLeaderObject*>(child))  // this table alone goes on pointing
      others.push_back(child);
  }
  std::vector<ZolVar<ZolTableObject>> tables;
  const ZolTableGrid whole = _grid;
  for (const std::vector<int>& rows : pieces) {
    // Each piece starts from the whole grid, as its numbers count the rows of the full table. The
    // member itself is changed because the copy takes its cells from there; it is set without
    // Assign and put back at the end.
    _grid = whole;
    _grid.OrderRows(rows);
    std::vector<ZolFeatureObject*> children = others;
    for (int row = 1; row <= _grid.GetRows(); ++row)
      for (const ZolTableCell& cell : _grid.GetRow(row))
        for (const int number : {cell.content, cell.insert})
          if (const auto known = contents.find(number); known != contents.end())
            children.push_back(known->second);
    tables.push_back(ZolTake(static_cast<ZolTableObject*>(Clone({this}, &children).front())));
  }
  _grid = whole;
  return tables;
}

HRESULT ZolTableObject::Transpose(int mode)
{
  // No other mode is carried out.
  ZOL_CHECK_TRUE(mode == 3, return E_INVALIDARG);
  ZolTableGrid grid = _grid;
  grid.Transpose();
  Write(grid);
  return S_OK;
}

// ---- single cells

HRESULT ZolTableObject::GetCellAlignment(int row, int column, unsigned int& code)
{
  ZOL_CHECK_TRUE(_grid.Has(row, column), return E_INVALIDARG);
  // This is the value of the named cell itself, even if a merged block shows another cell in its
  // place.
  code = _grid.At(row, column).alignment;
  return S_OK;
}

HRESULT ZolTableObject::SetCellAlignment(int row, int column, unsigned int code)
{
  ZOL_CHECK_TRUE(_grid.Has(row, column), return E_INVALIDARG);
  ZolTableGrid grid = _grid;
  grid.Change(row, column, [code](ZolTableCell& cell) { cell.alignment = code; });
  // The contents stay the same, so the grid is assigned without going through Write.
  Assign(_grid, grid);
  return S_OK;
}

HRESULT ZolTableObject::GetCellBorder(int row, int column, int& flags)
{
  ZOL_CHECK_TRUE(_grid.Has(row, column), return E_INVALIDARG);
  flags = _grid.At(row, column).border;
  return S_OK;
}

HRESULT ZolTableObject::SetCellBorder(int row, int column, int flags)
{
  ZOL_CHECK_TRUE(_grid.Has(row, column), return E_INVALIDARG);
  ZolTableGrid grid = _grid;
  grid.Change(row, column, [flags](ZolTableCell& cell) { cell.border = flags; });
  Assign(_grid, grid);
  return S_OK;
}

// ---- look

HRESULT ZolTableObject::GetMargins(float* horizontal, float* vertical)
{
  ZOL_CHECK_PTR(horizontal && vertical, return E_UNEXPECTED);
  *horizontal = _margins.horizontal;
  *vertical = _margins.vertical;
  return S_OK;
}

HRESULT ZolTableObject::SetMargins(float* horizontal, float* vertical)
{
  ZOL_CHECK_PTR(horizontal && vertical, return E_UNEXPECTED);
  // Zero is a valid margin. Both values are tested before either is taken.
  ZOL_CHECK_TRUE(*horizontal >= 0 && *vertical >= 0, return E_INVALIDARG);
  // Followers are moved only if Assign reports a change.
  if (Assign(_margins, {*horizontal, *vertical})) MoveFollowers();
  return S_OK;
}

HRESULT ZolTableObject::GetAnchorPoint(ZolDrwAnchorPoint* anchor)
{
  ZOL_CHECK_PTR(anchor, return E_UNEXPECTED);
  return ZolAnnotationObject::GetAnchorPoint(*anchor);
}

void ZolTableObject::VisitCharacterLooks(const std::function<void(const ZolCharacterLook&)>& visit)
{
  // Texts hidden by merged blocks or behind inserts are visited too.
  for (int row = 1; row <= _grid.GetRows(); ++row)
    for (int column = 1; column <= _grid.GetColumns(); ++column)
      FindText(row, column)->VisitCharacterLooks(visit);
}

void ZolTableObject::ChangeCharacterLooks(const std::function<void(ZolCharacterLook&)>& change)
{
  // The table's own look changes as well, since new cells without a neighbour take theirs from it.
  // Hidden texts follow along, so they match the others when a block is unmerged.
  ZolAnnotationObject::ChangeCharacterLooks(change);
  for (int row = 1; row <= _grid.GetRows(); ++row)
    for (int column = 1; column <= _grid.GetColumns(); ++column)
      FindText(row, column)->ChangeCharacterLooks(change);
}
