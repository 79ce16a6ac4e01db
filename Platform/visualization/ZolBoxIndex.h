#pragma once
#include <algorithm>
#include <vector>

/** An upright rectangle; the borders belong to it. */
struct ZolBox {
  float xmin, ymin, xmax, ymax;

  bool Meets(const ZolBox& other) const
  {
    return xmin <= other.xmax && other.xmin <= xmax && ymin <= other.ymax && other.ymin <= ymax;
  }
  void Add(const ZolBox& other)
  {
    xmin = std::min(xmin, other.xmin);
    ymin = std::min(ymin, other.ymin);
    xmax = std::max(xmax, other.xmax);
    ymax = std::max(ymax, other.ymax);
  }
};

/** Finds boxes by place. A static tree: neighbours are packed together, level by level, up to one root. */
class ZolBoxIndex {
public:
  void Build(const std::vector<ZolBox>& boxes);
  void Clear() { _levels.clear(); }

  /** Calls `visit(number)` for each box that meets the window. */
  template <class Visit>
  void Find(const ZolBox& window, const Visit& visit) const
  {
    if (!_levels.empty()) Find(window, visit, _levels.size() - 1, 0, _levels.back().size());
  }

private:
  static constexpr std::size_t Fan = 16;

  template <class Visit>
  void Find(const ZolBox& window, const Visit& visit, std::size_t level, std::size_t first,
            std::size_t end) const
  {
    const std::vector<ZolBox>& boxes = _levels[level];
    for (std::size_t i = first; i < end; ++i) {
      if (!boxes[i].Meets(window)) continue;
      if (level)
        Find(window, visit, level - 1, i * Fan, std::min((i + 1) * Fan, _levels[level - 1].size()));
      else
        visit(_numbers[i]);
    }
  }

  std::vector<std::vector<ZolBox>> _levels;  // the given boxes first, in the order of _numbers
  std::vector<int> _numbers;
};
