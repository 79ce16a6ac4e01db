/*
 * Finds the side of a closed polygon that lies nearest to a point, along with the point's
 * projection on it.
 */
#include "ZolPolygonSide.h"

std::optional<ZolPolygonSide> ZolFindNearestSide(const ZolListValZolMathPoint2D& apexes,
                                                 const ZolMathPoint2D& point)
{
  std::optional<ZolPolygonSide> nearest;
  double least = 0;
  for (int i = 1; i <= apexes.Size(); ++i) {
    // The last side wraps round: of 4 apexes, side 4 runs from apex 4 to 4 % 4 + 1 = 1.
    const ZolMathLine2D side(apexes[i], apexes[i % apexes.Size() + 1]);
    double t = 0;
    Projection(point, side, t);
    // Projections on an apex or beyond the ends don't count, so there may be no result at all.
    if (t <= 0 || t >= 1) continue;
    const double distance = Distance(point, side);
    // On a tie the side with the lower number stays.
    if (nearest && distance >= least) continue;
    nearest = {i, side.PointAt(t)};
    least = distance;
  }
  return nearest;
}
