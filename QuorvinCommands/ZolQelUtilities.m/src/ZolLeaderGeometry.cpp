/*
 * Computes the points and angles needed to place a leader: the nearest permitted attachment, the
 * angle in a view, and the corners at which a leader can bend. The functions keep no state and
 * work on their arguments alone. Those that intersect lines go on only with a single meeting
 * point, so parallel lines yield false or one corner less.
 */
#include "ZolLeaderGeometry.h"

namespace {

void AppendMeeting(const ZolMathLine2D& first, const ZolMathLine2D& second, ZolListValZolMathPoint2D& points)
{
  double t1, t2;
  if (Intersect(first, second, t1, t2) == 1) points.Append(first.PointAt(t1));
}

}  // namespace

// In degrees from 0 to 180, whatever the order of a and b. With the apex at the origin, (1, 0) and
// (0, 1) give 90. If a or b coincides with the apex there is no angle, and 0 is returned.
double ZolLeaderGeometry::GetAngleAt(const ZolMathPoint2D& apex, const ZolMathPoint2D& a,
                                     const ZolMathPoint2D& b)
{
  const ZolMathVector2D toA = a - apex, toB = b - apex;
  const double lengths = toA.Norm() * toB.Norm();
  // Rounding lifts the quotient of collinear points above 1.
  return lengths > 0 ? std::acos(std::clamp(toA * toB / lengths, -1.0, 1.0)) * ZolRadianToDegree : 0;
}

// Counts from 1, with 0 if no point is both present and allowed. Of equally near points the first
// wins.
int ZolLeaderGeometry::GetNearestLocation(const ZolListPtrZolMathPoint2D& points,
                                          const ZolRawCollint& allowed, const ZolMathPoint2D& point)
{
  int nearest = 0;
  double best = 0;
  for (int i = 1; i <= points.Size() && i <= allowed.Size(); ++i) {
    if (!points[i] || !allowed[i]) continue;
    const double distance = points[i]->DistanceTo(point);
    // The test of nearest lets the first candidate in, as best is still 0 then and no distance
    // could be below it.
    if (nearest && distance >= best) continue;
    nearest = i;
    best = distance;
  }
  return nearest;
}

int ZolLeaderGeometry::GetLocationOnTolerance(int location, int count, int requestedLocation)
{
  if (count > 3) {
    if (location == 1 || location == 4) location = 8;
    if (location == 2 || location == 3) location = 6;
  }
  // Applies only with up to three locations, because above that 1 has already become 8: location 1
  // with request 3 gives 3 for a count of 2, but 8 for a count of 4.
  return requestedLocation == 3 && location == 1 ? 3 : location;
}

// Takes degrees but expects the view angle in radians and returns radians. For references 0 and 2,
// 90 degrees in a view turned by a sixth of pi give a third of pi; an unknown reference gives 0.
double ZolLeaderGeometry::GetAngleInView(double degrees, int reference, double viewAngle)
{
  switch (reference) {
    case 0:
    case 2: return degrees * ZolDegreeToRadian - viewAngle;
    case 1: return degrees * ZolDegreeToRadian;
    default: return 0;
  }
}

bool ZolLeaderGeometry::MeetAcross(const ZolMathLine2D& line, const ZolMathLine2D& delta,
                                   const ZolMathPoint2D& origin, ZolMathPoint2D& meeting)
{
  double t, u;
  // The second line runs through the origin at right angles to delta. If it has no single meeting
  // with the line, the caller's point stays unchanged.
  if (Intersect(line, ZolMathLine2D(origin, delta.GetDirection().Turned90()), t, u) != 1) return false;
  meeting = line.PointAt(t);
  return true;
}

bool ZolLeaderGeometry::GetNearerAcross(const ZolMathLine2D& line, const ZolMathLine2D& delta,
                                        const ZolMathPoint2D& anchor, const ZolMathPoint2D& end,
                                        ZolMathPoint2D& nearer)
{
  const ZolMathLine2D across(anchor, delta.GetDirection().Turned90());
  double t, meeting, foot;
  if (Intersect(line, across, t, meeting) != 1) return false;
  across.Project(end, foot);
  // Both values are parameters on the line across, counted from the anchor, so their sizes are
  // distances and the sign is just the side: a meeting at -8 loses to a foot at 5.
  nearer = across.PointAt(std::abs(meeting) > std::abs(foot) ? foot : meeting);
  return true;
}

ZolListValZolMathPoint2D ZolLeaderGeometry::GetCorners(const ZolMathPoint2D& previous,
                                                       const ZolMathPoint2D& next,
                                                       const ZolMathDirection2D& axis)
{
  ZolListValZolMathPoint2D corners;
  // For an axis along x, from (0, 0) to (4, 3), this gives the corner (0, 3) and the next line (4,
  // 0).
  AppendMeeting({previous, axis.Turned90()}, {next, axis}, corners);
  AppendMeeting({previous, axis}, {next, axis.Turned90()}, corners);
  return corners;
}

ZolListValZolMathPoint2D ZolLeaderGeometry::GetCornersAlong(const ZolMathPoint2D& previous,
                                                            const ZolMathDirection2D& direction,
                                                            const ZolMathPoint2D& next,
                                                            const ZolMathDirection2D& axis)
{
  // The first stretch is fixed here, so the corners lie on it: along the diagonal from (0, 0) to
  // (4, 3) with an axis along x they are (4, 4) and (3, 3). A direction parallel to the axis
  // leaves only the first kind.
  const ZolMathLine2D along(previous, direction);
  ZolListValZolMathPoint2D corners;
  AppendMeeting(along, {next, axis.Turned90()}, corners);
  AppendMeeting(along, {next, axis}, corners);
  return corners;
}
