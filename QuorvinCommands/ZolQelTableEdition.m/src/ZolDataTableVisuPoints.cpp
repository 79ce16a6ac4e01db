/*
 * Compares two sets of points pair by pair in their order, with the length tolerance as the
 * largest distance allowed within a pair; one method looks at the first 12 points, the other at
 * the first 4.
 */
#include "ZolDataTableVisuPoints.h"

#include <algorithm>

#include "ZolQozTolerances.h"

static bool AreEqual(const ZolDataTableVisuPoints& one, const ZolDataTableVisuPoints& other, int count)
{
  const double tolerance = ZolQozTolerances().GetTolerance(ZolQozTolerances::Length);
  return std::equal(
      one.points.begin(), one.points.begin() + count, other.points.begin(),
      [tolerance](const ZolMathPoint2D& a, const ZolMathPoint2D& b) { return a.DistanceTo(b) <= tolerance; });
}

bool ZolDataTableVisuPoints::IsEqualWithinTolerance(const ZolDataTableVisuPoints& other) const
{
  return AreEqual(*this, other, 12);
}

bool ZolDataTableVisuPoints::IsTableEqualWithinTolerance(const ZolDataTableVisuPoints& other) const
{
  return AreEqual(*this, other, 4);
}
