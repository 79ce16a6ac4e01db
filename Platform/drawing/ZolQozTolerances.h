#pragma once
#include "ZolBaseUnknown.h"
#include "ZolVrnScale.h"

/** Tolerances of the model, the same for every object. */
class ZolQozTolerances {
public:
  enum Kind : int {
    Limit = 0,       // beyond this length a line is unbounded
    Length = 1,      // nearer points are equal
    Comparison = 3,  // of sizes and numbers
    Angle = 4,       // compared with radians and with degrees
    SmallestScale = 6,
    LargestScale = 7
  };

  ZolQozTolerances() = default;
  explicit ZolQozTolerances(const ZolBaseUnknown_var& object) : _scale(GetScaleFromObject(object)) {}
  explicit ZolQozTolerances(ZolVrnScale scale) : _scale(scale) {}

  double GetTolerance(int kind) const;
  /** Of the model that the object belongs to. */
  ZolVrnScale GetScale() const { return _scale; }
  static ZolVrnScale GetScaleFromObject(const ZolBaseUnknown_var& object);

private:
  ZolVrnScale _scale;
};
