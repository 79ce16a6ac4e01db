#pragma once
#include <array>

#include "ZolMath2D.h"

/** Where a table, its selected block and its focus cell stand on the screen while it is edited: four corners of each. */
struct ZolDataTableVisuPoints {
  std::array<ZolMathPoint2D, 12> points;

  bool IsEqualWithinTolerance(const ZolDataTableVisuPoints& other) const;
  /** Whatever is selected. */
  bool IsTableEqualWithinTolerance(const ZolDataTableVisuPoints& other) const;
};
