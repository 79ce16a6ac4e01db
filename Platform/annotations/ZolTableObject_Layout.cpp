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

ZolMathVector2D ZolCellTextObject::GetNeededSize()
{
  return GetText().IsEmpty() && GetLook().symbol.IsEmpty() ? ZolMathVector2D() : GetContentSize();
}

// ---- sizes

std::vector<double> ZolTableObject::GetNeededSizes(bool columns)
{
  std::vector<double> needed(columns ? _grid.GetColumns() : _grid.GetRows());
  VisitShownCells([&](int row, int column) {
    // What stands in a block of several lines asks nothing of a single one.
    const ZolMergedBlock* const block = _grid.FindBlock(row, column);
    if (block && (columns ? block->columns : block->rows) > 1) return;
    const ZolMathVector2D text = FindText(row, column)->GetNeededSize();
    const double size = columns ? text.GetX() : text.GetY(),
                 margin = columns ? _margins.horizontal : _margins.vertical;
    double& line = needed[(columns ? column : row) - 1];
    if (size > 0) line = std::max(line, size + 2 * margin);
  });
  return needed;
}

std::vector<double> ZolTableObject::GetSizes(bool columns)
{
  std::vector<double> sizes = columns ? _grid.widths : _grid.heights;
  const std::vector<double> needed = GetNeededSizes(columns);
  for (std::size_t i = 0; i < sizes.size(); ++i) sizes[i] = std::max(sizes[i], needed[i]);
  return sizes;
}

HRESULT ZolTableObject::SetSizes(double size, int first, int count, bool columns)
{
  const int last = columns ? _grid.GetColumns() : _grid.GetRows();
  ZOL_CHECK_TRUE(size > 0 && std::isfinite(size) && first >= 1 && count >= 1 && first + count - 1 <= last,
                 return E_INVALIDARG);
  ZolTableGrid grid = _grid;
  auto& sizes = columns ? grid.widths : grid.heights;
  std::fill_n(sizes.begin() + first - 1, count, size);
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

ZolMathVector2D ZolTableObject::GetContentSize()
{
  const std::vector<double> widths = GetWidths(), heights = GetHeights();
  return {std::accumulate(widths.begin(), widths.end(), 0.0),
          std::accumulate(heights.begin(), heights.end(), 0.0)};
}

// ---- places

ZolAnnotationBox ZolTableObject::GetCellBox(int row, int column)
{
  const ZolMergedBlock* const found = _grid.FindBlock(row, column);
  const ZolMergedBlock block = found ? *found : ZolMergedBlock{row, column, 1, 1, row, column};
  const std::vector<double> widths = GetWidths(), heights = GetHeights();
  const auto sum = [](const std::vector<double>& sizes, int lines) {
    return std::accumulate(sizes.begin(), sizes.begin() + lines, 0.0);
  };
  const double width = sum(widths, _grid.GetColumns()), height = sum(heights, _grid.GetRows());
  const double left = sum(widths, block.column - 1) / width,
               right = sum(widths, block.column - 1 + block.columns) / width;
  const double top = 1 - sum(heights, block.row - 1) / height;
  const double bottom = 1 - sum(heights, block.row - 1 + block.rows) / height;
  const ZolAnnotationBox table = GetBox();
  return {table.At(left, bottom), table.width * (right - left), table.height * (top - bottom)};
}

ZolAnnotationBox ZolTableObject::PlaceInCell(int row, int column, const ZolMathVector2D& size)
{
  const double millimetre = GetViewMeasure().millimetre;
  ZolAnnotationBox inner = GetCellBox(row, column);
  const ZolMathVector2D along = ZolMathDirection2D(inner.width), up = ZolMathDirection2D(inner.height);
  inner.corner += (along * _margins.horizontal + up * _margins.vertical) * millimetre;
  inner.width -= along * (2 * _margins.horizontal * millimetre);
  inner.height -= up * (2 * _margins.vertical * millimetre);
  const int alignment = static_cast<int>(_grid.At(row, column).alignment % 10);
  return ZolAnnotationBox::Place(inner.GetAnchor(alignment), alignment,
                                 std::atan2(along.GetY(), along.GetX()), size * millimetre);
}

ZolAnnotationBox ZolTableObject::GetTextBox(ZolCellTextObject& text)
{
  for (int row = 1; row <= _grid.GetRows(); ++row)
    for (int column = 1; column <= _grid.GetColumns(); ++column)
      if (_grid.At(row, column).content == text.GetNumber())
        return PlaceInCell(row, column, text.GetContentSize());
  return {};
}
