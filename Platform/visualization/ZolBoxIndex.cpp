#include "ZolBoxIndex.h"

#include <cmath>
#include <cstdint>

namespace {

/** Spreads 16 bits over the even bits of 32. */
std::uint32_t Spread(std::uint32_t bits)
{
  bits = (bits | bits << 8) & 0x00FF00FFu;
  bits = (bits | bits << 4) & 0x0F0F0F0Fu;
  bits = (bits | bits << 2) & 0x33333333u;
  return (bits | bits << 1) & 0x55555555u;
}

std::uint32_t Cell(float min, float max, float from, float size)
{
  const float place = ((min + max) / 2 - from) / size;
  return place > 0 ? static_cast<std::uint32_t>(std::min(place, 1.0f) * 65535.0f) : 0;
}

}  // namespace

void ZolBoxIndex::Build(const std::vector<ZolBox>& boxes)
{
  _levels.clear();
  _numbers.clear();
  if (boxes.empty()) return;

  // Sorted along a curve that keeps neighbours together.
  ZolBox all = boxes.front();
  for (const ZolBox& box : boxes) all.Add(box);
  const float width = std::max(all.xmax - all.xmin, 1e-6f), height = std::max(all.ymax - all.ymin, 1e-6f);
  std::vector<std::uint64_t> order(boxes.size());
  for (std::size_t i = 0; i < boxes.size(); ++i) {
    const std::uint32_t x = Cell(boxes[i].xmin, boxes[i].xmax, all.xmin, width);
    const std::uint32_t y = Cell(boxes[i].ymin, boxes[i].ymax, all.ymin, height);
    order[i] = static_cast<std::uint64_t>(Spread(x) | Spread(y) << 1) << 32 | i;
  }
  std::sort(order.begin(), order.end());

  std::vector<ZolBox> level;
  level.reserve(boxes.size());
  _numbers.reserve(boxes.size());
  for (const std::uint64_t entry : order) {
    _numbers.push_back(static_cast<int>(entry & 0xFFFFFFFFu));
    level.push_back(boxes[_numbers.back()]);
  }
  while (level.size() > Fan) {
    std::vector<ZolBox> above;
    above.reserve(level.size() / Fan + 1);
    for (std::size_t i = 0; i < level.size(); ++i)
      i % Fan ? above.back().Add(level[i]) : above.push_back(level[i]);
    _levels.push_back(std::move(level));
    level = std::move(above);
  }
  _levels.push_back(std::move(level));
}
