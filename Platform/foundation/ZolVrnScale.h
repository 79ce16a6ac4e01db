#pragma once
/** Scale of model lengths: 1 normal, 2 large, 3 small. It chooses the unit in which lengths are shown. */
class ZolVrnScale {
public:
  enum Size { Normal = 1, Large = 2, Small = 3 };

  constexpr ZolVrnScale(int size = Normal) : _size(size) {}
  constexpr operator int() const { return _size; }

private:
  int _size;
};
