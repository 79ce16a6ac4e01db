#pragma once
#include <array>

#include "ZolMath2D.h"

/** Where the parts of a table stand on the screen while it is edited. */
struct ZolDataTableVisuPoints {
  std::array<ZolMathPoint2D, 12> points;

  bool IsEqualWithinTolerance(const ZolDataTableVisuPoints& other) const;
};
