#pragma once
// Where leaders start, bend and meet their annotation. All points lie in one view.

#include "ZolList.h"
#include "ZolMath2D.h"

namespace ZolLeaderGeometry {

/** The angle at `apex` between the ways to `a` and `b`, in degrees from 0 to 180; 0 when one of them is the apex. */
double GetAngleAt(const ZolMathPoint2D& apex, const ZolMathPoint2D& a, const ZolMathPoint2D& b);

/** The allowed anchor location nearest to the point, the first of equally near ones; 0 when there is none. */
int GetNearestLocation(const ZolListPtrZolMathPoint2D& points, const ZolRawCollint& allowed,
                       const ZolMathPoint2D& point);
/** On a tolerance frame of `count` locations, leaders start at the middle of a side instead of at a corner. */
int GetLocationOnTolerance(int location, int count, int requestedLocation);

/** The angle, in radians, that an annotation has in its view. Its own is in degrees and measured on the sheet, or in
 * the view for the reference 1. */
double GetAngleInView(double degrees, int reference, double viewAngle);

/** Where `line` meets the perpendicular to `delta` through `origin`; false without a single meeting point. */
bool MeetAcross(const ZolMathLine2D& line, const ZolMathLine2D& delta, const ZolMathPoint2D& origin,
                ZolMathPoint2D& meeting);
/** On the perpendicular to `delta` through `anchor`: the foot of `end` or the meeting with `line`, whichever lies nearer
 * to the anchor; the meeting on a tie. False when `line` does not meet the perpendicular. */
bool GetNearerAcross(const ZolMathLine2D& line, const ZolMathLine2D& delta, const ZolMathPoint2D& anchor,
                     const ZolMathPoint2D& end, ZolMathPoint2D& nearer);

/** The two corners by which a right-angled way along `axis` leads from one point to the other. */
ZolListValZolMathPoint2D GetCorners(const ZolMathPoint2D& previous, const ZolMathPoint2D& next,
                                    const ZolMathDirection2D& axis);
/** Where a leader that leaves `previous` in a given direction can turn towards `next` across or along `axis`. */
ZolListValZolMathPoint2D GetCornersAlong(const ZolMathPoint2D& previous, const ZolMathDirection2D& direction,
                                         const ZolMathPoint2D& next, const ZolMathDirection2D& axis);

}  // namespace ZolLeaderGeometry
