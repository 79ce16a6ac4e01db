/*
 * Files each box in one cell of one grid, picked by its size and its lower left corner. Add() and
 * Remove() work out the cell afresh, so both need the very same box. Boxes are smaller than their
 * cells, which is why Find() looks just one cell further to the left and below.
 */
#include "ZolBoxIndex.h"

#include <cmath>
#include <limits>

int ZolBoxIndex::GetExponent(const ZolBox& box)
{
  const float size = std::max(box.xmax - box.xmin, box.ymax - box.ymin);
  int exponent = 0;
  // The size lies below 2 to the exponent: 5 is 0.625 * 2^3, so its cells are 8 wide. Size 0 gives
  // exponent 0, and tiny boxes share cells of 1/16. Infinity is cut first, as frexp leaves its
  // exponent unspecified.
  std::frexp(std::min(size, std::numeric_limits<float>::max()), &exponent);
  return std::max(exponent, -4);
}

ZolBoxIndex::Place ZolBoxIndex::GetPlace(float x, float y, int exponent)
{
  // What lies very far away shares the last cell.
  const auto step = [exponent](float at) {
    // This limit also keeps each step within the 32 bits that GetKey() has for it. A NaN fails the
    // comparison and lands at -Last.
    constexpr double Last = 1 << 30;
    const double cell = std::floor(std::ldexp(double(at), -exponent));
    return static_cast<std::int64_t>(cell > -Last ? std::min(cell, Last) : -Last);
  };
  return {step(x), step(y)};
}

void ZolBoxIndex::Add(int number, const ZolBox& box)
{
  if (!(box.xmin <= box.xmax)) return;  // nothing
  const int exponent = GetExponent(box);
  _grids[exponent][GetPlace(box.xmin, box.ymin, exponent).GetKey()].push_back({number, box});
}

void ZolBoxIndex::Remove(int number, const ZolBox& box)
{
  const int exponent = GetExponent(box);
  const auto grid = _grids.find(exponent);
  if (grid == _grids.end()) return;
  const auto cell = grid->second.find(GetPlace(box.xmin, box.ymin, exponent).GetKey());
  if (cell == grid->second.end()) return;
  std::erase_if(cell->second, [number](const Entry& entry) { return entry.number == number; });
  // Find() weighs the number of cells in the grid against those under the window, so empty ones
  // are dropped.
  if (cell->second.empty()) grid->second.erase(cell);
}
