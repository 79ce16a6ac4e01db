#include "ZolDataTableVisuPoints.h"

#include "ZolQozTolerances.h"

bool ZolDataTableVisuPoints::IsEqualWithinTolerance(const ZolDataTableVisuPoints& other) const
{
  const double tolerance = ZolQozTolerances().GetTolerance(ZolQozTolerances::Length);
  return std::equal(
      points.begin(), points.end(), other.points.begin(),
      [tolerance](const ZolMathPoint2D& a, const ZolMathPoint2D& b) { return a.DistanceTo(b) <= tolerance; });
}
