/*
 * Accumulates float extents together with a state that says how the bounds are to be read. A box
 * starts Empty, so its zero bounds are replaced by the first thing added and never pull the origin
 * in. Infinite absorbs whatever is added later.
 */
#pragma once
#include <algorithm>

#include "ZolBoxIndex.h"

/** Extent of a representation. Bounds belong to the box. */
class Zol2DBoundingBox {
public:
  enum State { Empty = 0, Finite = 1, Infinite = 2 };

  Zol2DBoundingBox() = default;
  Zol2DBoundingBox(float xmin, float xmax, float ymin, float ymax)
      : _xmin(xmin), _xmax(xmax), _ymin(ymin), _ymax(ymax), _state(Finite)
  {}

  Zol2DBoundingBox(const ZolBox& box) : Zol2DBoundingBox(box.xmin, box.xmax, box.ymin, box.ymax) {}

  float GetXMin() const { return _xmin; }
  float GetXMax() const { return _xmax; }
  float GetYMin() const { return _ymin; }
  float GetYMax() const { return _ymax; }

  /* A point goes in as a Finite box without size: (2, 3) added to an empty box gives 2 to 2 and 3
     to 3. */
  void AddPoint(float x, float y) { Add({x, x, y, y}); }
  void Add(const Zol2DBoundingBox& other)
  {
    if (other.IsEmpty() || IsInfinite()) return;
    if (IsEmpty() || other.IsInfinite()) {
      *this = other;
      return;
    }
    _xmin = std::min(_xmin, other._xmin);
    _xmax = std::max(_xmax, other._xmax);
    _ymin = std::min(_ymin, other._ymin);
    _ymax = std::max(_ymax, other._ymax);
  }

  /** 2: infinite, for what changes its size with the zoom. */
  void SetState(int state) { _state = state; }
  int IsInfinite() const { return _state == Infinite; }
  int IsEmpty() const { return _state == Empty; }
  /* Compares bounds as well as state, so two infinite boxes with different bounds are unequal. */
  bool operator==(const Zol2DBoundingBox&) const = default;

private:
  float _xmin = 0, _xmax = 0, _ymin = 0, _ymax = 0;
  int _state = Empty;
};
