/*
 * Places children in cell ranges and computes the size that the grid needs. Each axis is reduced
 * to a list of extents, which SumCells turns into one length; the weights play no part in it.
 * Spans below 1 count as 1 when rows are counted and sizes computed.
 */
#include "ZolVidLayGrid.h"

#include <algorithm>

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolVidLayGrid, Implementation, ZolVidLayCollection, "ZolNull");

ZOL_NUV_BUILDER(ZolVidLayGrid, "ZolVidLayCollection")
{
  typedef ZolVidLayGrid W;
  builder->AddProperty("RowWeights", "ZolVidLayGridWeight", ZolNUVGet<&W::GetRowWeights>,
                       ZolNUVSet<&W::SetRowWeights>);
}

// The child must be in this grid, or there are no constraints to refer to. The cast relies on
// IsPlace, which admits only grid constraints.
const ZolVidLayGridConstraints& ZolVidLayGrid::GetCell(const ZolVidWidget* child) const
{
  return static_cast<const ZolVidLayGridConstraints&>(*GetConstraints(child));
}

// A child in row 2 with a span of 3 covers rows 2 to 4 and gives 5.
int ZolVidLayGrid::GetNbRows() const
{
  int rows = 0;
  for (const ZolVidWidget* const child : GetContent())
    rows = std::max(rows, GetCell(child).row + std::max(1, GetCell(child).rowSpan));
  return rows;
}

ZolVidLayCollection::Constraints_ptr ZolVidLayGrid::GetNextPlace() const
{
  return std::make_shared<const ZolVidLayGridConstraints>(0, GetNbRows(), 1, 1, 1, 1, 1, 1);
}

bool ZolVidLayGrid::IsPlace(const ZolVidLayConstraints& constraints) const
{
  return dynamic_cast<const ZolVidLayGridConstraints*>(&constraints);
}

// Only the first column of a child counts: one that spans columns 0 and 1 is not listed for 1.
// Children in the same row stay in the order added.
ZolVidLayIterator* ZolVidLayGrid::CreateGridColumnIterator(int column) const
{
  std::vector<ZolVidWidget*> children;
  for (ZolVidWidget* const child : GetContent())
    if (GetCell(child).column == column) children.push_back(child);
  std::stable_sort(children.begin(), children.end(), [this](const ZolVidWidget* a, const ZolVidWidget* b) {
    return GetCell(a).row < GetCell(b).row;
  });
  return new ZolVidLayIterator(children);
}

namespace {

/** The room that a child needs along one axis of the grid, from a first cell over a number of cells. */
struct Extent {
  int first, span;
  float size;
};

// Narrow extents come first, so that a wide one adds only what its cells still lack, and adds it
// to its last cell. With spacing 4, cells of 30 and 20 offer 54; a child of 60 over both raises
// the second to 26, and the sum is 60. Cells that no extent covers take neither room nor spacing.
float SumCells(std::vector<Extent> extents, float spacing)
{
  std::stable_sort(extents.begin(), extents.end(),
                   [](const Extent& a, const Extent& b) { return a.span < b.span; });
  std::map<int, float> cells;
  for (const Extent& extent : extents) {
    float room = spacing * (extent.span - 1);
    for (int i = 0; i < extent.span; ++i) room += cells[extent.first + i];
    cells[extent.first + extent.span - 1] += std::max(0.f, extent.size - room);
  }
  float sum = cells.empty() ? 0 : spacing * (cells.size() - 1);
  for (const auto& [cell, size] : cells) sum += size;
  return sum;
}

}  // namespace

ZolMathPoint2Df ZolVidLayGrid::ComputeDimension() const
{
  std::vector<Extent> widths, heights;
  for (const ZolVidWidget* const child : GetContent()) {
    const ZolVidLayGridConstraints& cell = GetCell(child);
    const ZolMathPoint2Df size = child->GetDimension();
    widths.push_back({cell.column, std::max(1, cell.columnSpan), size.GetX()});
    heights.push_back({cell.row, std::max(1, cell.rowSpan), size.GetY()});
  }
  return {SumCells(widths, _cellSpacing), SumCells(heights, _cellSpacing)};
}
