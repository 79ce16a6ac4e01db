#pragma once
#include "ZolBaseUnknown.h"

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
  explicit ZolQozTolerances(int scale) : _scale(scale) {}

  double GetTolerance(int kind) const;
  /** Of the model's size: 1 normal, 2 large, 3 small. It chooses the unit of lengths. */
  int GetScale() const { return _scale; }
  static int GetScaleFromObject(const ZolBaseUnknown_var& object);

private:
  int _scale = 1;
};
