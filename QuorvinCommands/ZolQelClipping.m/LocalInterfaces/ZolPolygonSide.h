#pragma once
#include <optional>

#include "ZolList.h"
#include "ZolMath2D.h"

struct ZolPolygonSide {
  int number;  // of the apex where it begins, from 1
  ZolMathPoint2D foot;
};

/** The side of a closed polygon on which the perpendicular from a point falls, the nearest one, and where; nothing when it
 * falls beside all of them. */
std::optional<ZolPolygonSide> ZolFindNearestSide(const ZolListValZolMathPoint2D& apexes,
                                                 const ZolMathPoint2D& point);
