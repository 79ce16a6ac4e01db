#pragma once
#include <algorithm>
#include <cstdint>
#include <map>
#include <unordered_map>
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

/**
 * Finds numbered boxes by place. Each hangs on the cell in which its lower left corner lies, in the grid whose cells are just
 * as large as the box: a window meets few cells of each grid.
 */
class ZolBoxIndex {
public:
  void Add(int number, const ZolBox& box);
  /** With the box that it was added with. */
  void Remove(int number, const ZolBox& box);
  void Clear() { _grids.clear(); }

  /** Calls `visit(number)` for each box that meets the window. */
  template <class Visit>
  void Find(const ZolBox& window, const Visit& visit) const
  {
    const auto look = [&](const Cell& cell) {
      for (const Entry& entry : cell)
        if (entry.box.Meets(window)) visit(entry.number);
    };
    for (const auto& [exponent, grid] : _grids) {
      const Place low = GetPlace(window.xmin, window.ymin, exponent);
      const Place high = GetPlace(window.xmax, window.ymax, exponent);
      if (double(high.x - low.x + 2) * double(high.y - low.y + 2) > double(grid.size())) {
        for (const auto& [place, cell] : grid) look(cell);
        continue;
      }
      for (std::int64_t x = low.x - 1; x <= high.x; ++x)
        for (std::int64_t y = low.y - 1; y <= high.y; ++y)
          if (const auto cell = grid.find(Place{x, y}.GetKey()); cell != grid.end()) look(cell->second);
    }
  }

private:
  struct Entry {
    int number;
    ZolBox box;
  };
  typedef std::vector<Entry> Cell;
  struct Place {
    std::int64_t x, y;
    std::uint64_t GetKey() const { return static_cast<std::uint64_t>(x) << 32 ^ (y & 0xFFFFFFFF); }
  };
  struct Spread {
    std::size_t operator()(std::uint64_t key) const { return (key ^ key >> 29) * 0x9E3779B97F4A7C15u >> 7; }
  };
  typedef std::unordered_map<std::uint64_t, Cell, Spread> Grid;

  static int GetExponent(const ZolBox& box);
  static Place GetPlace(float x, float y, int exponent);

  std::map<int, Grid> _grids;  // by the size of their cells, a power of two
};
