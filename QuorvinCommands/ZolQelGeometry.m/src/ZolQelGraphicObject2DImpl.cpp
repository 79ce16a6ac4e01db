/*
 * Tells whether every two points of a list lie further apart than the tolerance.
 */
#include "ZolQelGraphicObject2DImpl.h"

bool ZolQelGraphicObject2DImpl::AreApart(const ZolListValZolMathPoint2D& points) const
{
  for (int i = 1; i <= points.Size(); ++i)
    for (int j = i + 1; j <= points.Size(); ++j)
      if (points[i].DistanceTo(points[j]) <= _tolerance) return false;
  return true;
}
