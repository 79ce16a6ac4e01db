/*
 * Works out how large the rows and columns of a table are and where its cells, texts and pictures
 * stand on the sheet. The sizes in the grid are minimums: GetSizes raises each to what the
 * contents of its line need. GetLayout turns the results into fractions of the table's box, from
 * which the box functions get their places. The text of a cell has no place of its own but asks
 * its table, which finds the cell by the number of the text. Changes are made in a copy of the
 * grid that is assigned as a whole, before the followers move.
 */
#include <numeric>

#include "ZolPictureObject.h"
#include "ZolTableObject.h"

// ---- the text of a cell

ZolTableObject* ZolCellTextObject::GetTable() const { return dynamic_cast<ZolTableObject*>(GetParent()); }

HRESULT ZolCellTextObject::GetPosition(double& x, double& y)
{
  ZolDrwAnchorPoint anchor;
  GetAnchorPoint(anchor);
  GetBox().GetAnchor(anchor).Get(x, y);
  return S_OK;
}

double ZolCellTextObject::GetAngle() { return GetTable() ? GetTable()->GetAngle() : 0; }

ZolAnnotationBox ZolCellTextObject::GetBox()
{
  return GetTable() ? GetTable()->GetTextBox(*this) : ZolAnnotationBox();
}

void ZolCellTextObject::Delete()
{
  // Only the characters go. The grid names the text by its number, and GetNeededSize counts on a
  // text in each shown cell without an insert.
  SetString("");
  if (GetTable()) GetTable()->SendModify();
}

ZolMathVector2D ZolCellTextObject::GetNeededSize()
{
  // An empty cell asks for no room. This needs its own case, as GetLines gives even an empty text
  // one line as high as its font.
  return GetText().IsEmpty() && GetLook().symbol.IsEmpty() ? ZolMathVector2D() : GetContentSize();
}

unsigned char ZolCellTextObject::HasFramedContent()
{
  const auto cell = GetTable() ? GetTable()->FindCell(*this) : std::nullopt;
  return cell && GetTable()->FindInsert(cell->first, cell->second);
}

// ---- sizes

double ZolTableObject::GetNeededSize(int line, bool isColumn, bool withPictures)
{
  double needed = 0;
  for (int across = 1; across <= (isColumn ? _grid.GetRows() : _grid.GetColumns()); ++across) {
    const auto [row, column] = isColumn ? std::pair(across, line) : std::pair(line, across);
    // A cell in whose place another one is shown is passed over, so that contents count once.
    if (GetShownCell(row, column) != std::pair(row, column)) continue;
    // What stands in a block of several lines asks nothing of a single one.
    const ZolMergedBlock* const block = _grid.FindBlock(row, column);
    // A block of 2 columns and 1 row is passed over when a column is measured, but counts for its
    // row.
    if (block && (isColumn ? block->columns : block->rows) > 1) continue;
    // Stays zero for an insert that is no picture and for a stretched picture, which takes its
    // size from the cell and so cannot set it.
    ZolMathVector2D shown;
    if (!FindInsert(row, column))
      shown = FindText(row, column)->GetNeededSize();
    else if (const auto* const picture = FindPicture(row, column);
             withPictures && picture && !picture->IsStretched())
      shown = picture->GetVisibleSize();
    const double size = isColumn ? shown.GetX() : shown.GetY(),
                 margin = isColumn ? _margins.horizontal : _margins.vertical;
    // The margin counts on both sides: a text 20 wide with margins of 2 needs 24. An empty cell
    // adds nothing, not even its margins.
    if (size > 0) needed = std::max(needed, size + 2 * margin);
  }
  return needed;
}

const std::vector<double>& ZolTableObject::GetSizes(bool columns)
{
  const auto measure = [this](bool areColumns) {
    const std::vector<ZolNumber>& set = areColumns ? _grid.widths : _grid.heights;
    std::vector<double> sizes(set.begin(), set.end());
    // Lines count from 1. A row set to 10 whose text needs 12 becomes 12, one set to 15 stays 15.
    for (int line = 1; double& size : sizes) size = std::max(size, GetNeededSize(line++, areColumns));
    return sizes;
  };
  // In the order of the fields: heights, then widths. What is returned refers into the result that
  // _sizes holds.
  const Sizes& sizes = _sizes.Get([&] { return Sizes{measure(false), measure(true)}; });
  return columns ? sizes.widths : sizes.heights;
}

HRESULT ZolTableObject::AppendSizes(ZolRawColldouble& list, bool columns)
{
  for (const double size : GetSizes(columns)) list.Append(size);
  return S_OK;
}

HRESULT ZolTableObject::GetSize(int line, double& size, bool columns)
{
  ZOL_CHECK_TRUE(line >= 1 && line <= (columns ? _grid.GetColumns() : _grid.GetRows()), return E_INVALIDARG);
  size = GetSizes(columns)[line - 1];
  return S_OK;
}

HRESULT ZolTableObject::SetSizes(double size, int first, int count, bool columns)
{
  const int last = columns ? _grid.GetColumns() : _grid.GetRows();
  // Of 5 rows, a first of 4 allows a count of 2 at most. A first behind the last row leaves no
  // count of 1 or more that fits.
  ZOL_CHECK_TRUE(size > 0 && std::isfinite(size) && first >= 1 && count >= 1 && count <= last - first + 1,
                 return E_INVALIDARG);
  ZolTableGrid grid = _grid;
  auto& sizes = columns ? grid.widths : grid.heights;
  std::fill_n(sizes.begin() + first - 1, count, size);
  // Followers move only when Assign answers true.
  if (Assign(_grid, grid)) MoveFollowers();
  return S_OK;
}

HRESULT ZolTableObject::SetSizes(const ZolRawColldouble& heights, const ZolRawColldouble& widths)
{
  const auto isSize = [](double size) { return size > 0 && std::isfinite(size); };
  const auto fits = [&](const ZolRawColldouble& sizes, int count) {
    return sizes.Size() == count && std::all_of(sizes.begin(), sizes.end(), isSize);
  };
  // Both lists are checked before either is used, so a wrong one leaves the table as it was.
  ZOL_CHECK_TRUE(fits(heights, _grid.GetRows()) && fits(widths, _grid.GetColumns()), return E_INVALIDARG);
  ZolTableGrid grid = _grid;
  grid.heights.assign(heights.begin(), heights.end());
  grid.widths.assign(widths.begin(), widths.end());
  if (Assign(_grid, grid)) MoveFollowers();
  return S_OK;
}

HRESULT ZolTableObject::SetRowHeight(double height, int firstRow, int count)
{
  return SetSizes(height, firstRow, count, false);
}

HRESULT ZolTableObject::SetColumnWidth(double width, int firstColumn, int count)
{
  return SetSizes(width, firstColumn, count, true);
}

void ZolTableObject::ScaleSizes(double ratio)
{
  ZolAnnotationObject::ScaleSizes(ratio);
  ZolTableGrid grid = _grid;
  for (auto* const sizes : {&grid.heights, &grid.widths})
    for (double& size : *sizes) size *= ratio;
  // The answer of Assign is not asked here: margins and pictures still follow, and the followers
  // move once, after all of them.
  Assign(_grid, grid);
  const float scale = static_cast<float>(ratio);
  Assign(_margins, {_margins.horizontal * scale, _margins.vertical * scale});
  for (int i = 1; auto* const picture = FindChild<ZolPictureObject>(i); ++i) picture->ScaleSizes(ratio);
  MoveFollowers();
}

ZolMathVector2D ZolTableObject::GetContentSize()
{
  const std::vector<double> widths = GetSizes(true), heights = GetSizes(false);
  return {std::accumulate(widths.begin(), widths.end(), 0.0),
          std::accumulate(heights.begin(), heights.end(), 0.0)};
}

// ---- places

void ZolTableObject::PlaceBeside(ZolTableObject& other, bool isRight, bool isAbove, double distance)
{
  const ZolAnnotationBox from = GetBox(), beside = other.GetBox();
  // Unit vectors along the sides of the other table, so that the distance is kept when it is
  // rotated.
  const ZolMathVector2D along = ZolMathDirection2D(beside.width), up = ZolMathDirection2D(beside.height);
  // The tops stand level, or the bottoms where tables grow upwards.
  const double level = isAbove ? 0 : 1;
  // Heights in a box run from 0 at the bottom to 1 at the top. Above, the target is the top left
  // corner plus the distance, below, the bottom left corner minus it.
  const ZolMathPoint2D corner = isRight   ? beside.At(1, level) + along * distance
                                : isAbove ? beside.At(0, 1) + up * distance
                                          : beside.At(0, 0) - up * distance;
  // From the corner of this table that has to meet the target. Only the difference is added to the
  // position, which may belong to another anchor than this corner.
  const ZolMathVector2D move = corner - from.At(0, isRight ? level : isAbove ? 0 : 1);
  double x = 0, y = 0;
  GetPosition(x, y);
  SetPosition(x + move.GetX(), y + move.GetY());
}

ZolTableObject::Layout ZolTableObject::GetLayout()
{
  Layout layout{GetBox(), {0}, {0}, 1};
  // Heights of 10 and 30 give the edges 0, 0.25 and 1, so there is one edge more than there are
  // lines.
  const auto add = [](std::vector<double>& edges, const std::vector<double>& sizes) {
    const double sum = std::accumulate(sizes.begin(), sizes.end(), 0.0);
    for (const double size : sizes) edges.push_back(edges.back() + size / sum);
    return sum;
  };
  const double width = add(layout.columns, GetSizes(true));
  add(layout.rows, GetSizes(false));
  // Length on the sheet for one unit of the sizes: a box 200 wide whose columns add up to 100
  // gives 2.
  layout.millimetre = layout.box.width.Norm() / width;
  return layout;
}

ZolAnnotationBox ZolTableObject::GetCellBox(const Layout& layout, int row, int column) const
{
  const ZolMergedBlock* const found = _grid.FindBlock(row, column);
  // A cell outside of blocks is treated as a block of one row and one column.
  const ZolMergedBlock block = found ? *found : ZolMergedBlock{row, column, 1, 1, row, column};
  const double left = layout.columns[block.column - 1], top = layout.rows[block.row - 1];
  const double right = layout.columns[block.column - 1 + block.columns];
  const double bottom = layout.rows[block.row - 1 + block.rows];
  // Rows count from the top, a box from the bottom. With the edges 0, 0.25 and 1, the first row
  // has its corner at height 0.75.
  return {layout.box.At(left, 1 - bottom), layout.box.width * (right - left),
          layout.box.height * (bottom - top)};
}

ZolAnnotationBox ZolTableObject::GetInnerBox(const Layout& layout, int row, int column) const
{
  const ZolAnnotationBox cell = GetCellBox(layout, row, column);
  const auto getMargin = [&layout](const ZolMathVector2D& side, double wanted) {
    // In a cell 3 wide, a margin of 2 is cut to 1.5 on each side, so the inner width ends at 0 and
    // not below.
    return side * std::min(wanted * layout.millimetre / side.Norm(), 0.5);  // a small cell has no more
  };
  const ZolMathVector2D right = getMargin(cell.width, _margins.horizontal),
                        up = getMargin(cell.height, _margins.vertical);
  return {cell.corner + right + up, cell.width - right * 2, cell.height - up * 2};
}

ZolAnnotationBox ZolTableObject::PlaceInCell(const Layout& layout, int row, int column,
                                             const ZolMathVector2D& size) const
{
  const ZolAnnotationBox inner = GetInnerBox(layout, row, column);
  // The last decimal digit of the alignment is the anchor, so 15 gives 5. It is used in the inner
  // box and on the placed one, which makes the two points meet.
  const int alignment = static_cast<int>(_grid.At(row, column).alignment % 10);
  return ZolAnnotationBox::Place(inner.GetAnchor(alignment), alignment,
                                 std::atan2(layout.box.width.GetY(), layout.box.width.GetX()),
                                 size * layout.millimetre);
}

ZolAnnotationBox ZolTableObject::GetPictureBox(const Layout& layout, int row, int column) const
{
  // To be called only for a cell that has a picture.
  const ZolPictureObject* const picture = FindPicture(row, column);
  // A stretched picture fills the whole cell, margins included.
  return picture->IsStretched() ? GetCellBox(layout, row, column)
                                : PlaceInCell(layout, row, column, picture->GetVisibleSize());
}

std::optional<std::pair<int, int>> ZolTableObject::FindCell(const ZolCellTextObject& text) const
{
  for (int row = 1; row <= _grid.GetRows(); ++row)
    for (int column = 1; column <= _grid.GetColumns(); ++column)
      if (_grid.At(row, column).content == text.GetNumber()) return std::pair(row, column);
  // No cell names this text: GetTextBox then answers an empty box.
  return std::nullopt;
}

ZolAnnotationBox ZolTableObject::GetTextBox(ZolCellTextObject& text)
{
  const auto cell = FindCell(text);
  return cell ? PlaceInCell(GetLayout(), cell->first, cell->second, text.GetContentSize())
              : ZolAnnotationBox();
}
