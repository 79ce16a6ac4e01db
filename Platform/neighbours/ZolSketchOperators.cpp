/*
 * Answers questions about the geometry of a sketch: where curves meet, how far lines lie apart and
 * which curves end at a point. Both classes are extensions of ZolSketchObject without state of
 * their own. Intersections reach through the interface to the ZolCurveObject and let its plane
 * curve do the mathematics, while the distance of lines uses interfaces alone. Results go to the
 * caller's arguments, and lists are added to without being emptied first.
 */
#include <cstdlib>

#include "IDMCurve2D.h"
#include "IDMLine2D.h"
#include "ZolI2DGeometricOperators.h"
#include "ZolI2DTopologicalOperators.h"
#include "ZolSketchGeometry.h"
#include "ZolSketchObject.h"

/** Plain mathematics that views offer on their geometry. */
class ZolSketchGeometricOperators : public ZolI2DGeometricOperators {
  ZOL_CLASS(ZolSketchGeometricOperators);

public:
  HRESULT IntersectLine(const double origin[2], const double direction[2], IDMCurve2D* curve, double point[2],
                        double& parameter) override;
  HRESULT GetDistance(IDMLine2D* first, IDMLine2D* second, double& distance, double& start,
                      double& end) override;
  HRESULT Intersect(IDMCurve2D* first, IDMCurve2D* second, ZolRawColldouble& firstParameters,
                    ZolRawColldouble& secondParameters, ZolRawCollint& kinds, int mode, double tolerance,
                    int option) override;
};
ZOL_REGISTER(ZolSketchGeometricOperators, CodeExtension, ZolI2DGeometricOperators, "ZolSketchObject");
ZOL_BOA(ZolI2DGeometricOperators, ZolSketchGeometricOperators);

/** How the drawn geometry of a view hangs together. */
class ZolSketchTopologicalOperators : public ZolI2DTopologicalOperators {
  ZOL_CLASS(ZolSketchTopologicalOperators);

public:
  HRESULT ListConnectedCurves(ZolBaseUnknown* point, int option,
                              ZolListValZolBaseUnknown_var& curves) override;
};
ZOL_REGISTER(ZolSketchTopologicalOperators, CodeExtension, ZolI2DTopologicalOperators, "ZolSketchObject");
ZOL_BOA(ZolI2DTopologicalOperators, ZolSketchTopologicalOperators);

HRESULT ZolSketchGeometricOperators::IntersectLine(const double origin[2], const double direction[2],
                                                   IDMCurve2D* curve, double point[2], double& parameter)
{
  ZOL_CHECK_PTR(origin && direction && point, return E_UNEXPECTED);
  // Another implementation of IDMCurve2D is turned down, since the plane curve is needed and not
  // just the interface.
  const auto* const object = ZolSysDynamicCast<ZolCurveObject>(curve);
  ZOL_CHECK_PTR(object, return E_UNEXPECTED);
  ZolMathLine2D line;
  const ZolMathPoint2D from(origin);
  // Set reports a direction from which no line can be made.
  if (line.Set(from, ZolMathVector2D(direction))) return E_INVALIDARG;

  const std::vector<double> meetings = object->GetCurve().Intersect(line);
  if (meetings.empty()) return E_FAIL;
  const auto distance = [&](double t) { return object->GetCurve().PointAt(t).DistanceTo(from); };
  // Of several meetings the one nearest to the origin wins, on whichever side of it along the
  // line. The parameter is that of the curve, not of the line.
  parameter = *std::min_element(meetings.begin(), meetings.end(),
                                [&](double a, double b) { return distance(a) < distance(b); });
  object->GetCurve().PointAt(parameter).Get(point[0], point[1]);
  return S_OK;
}

HRESULT ZolSketchGeometricOperators::GetDistance(IDMLine2D* first, IDMLine2D* second, double& distance,
                                                 double& start, double& end)
{
  ZOL_CHECK_PTR(first && second, return E_UNEXPECTED);
  double origin[2], direction[2], otherOrigin[2], otherDirection[2];
  HRESULT result = first->GetLineData(origin, direction);
  if (SUCCEEDED(result)) result = second->GetLineData(otherOrigin, otherDirection);
  if (FAILED(result)) return result;

  const ZolMathVector2D along(direction), otherAlong(otherDirection);
  const ZolMathVector2D away = ZolMathPoint2D(otherOrigin) - ZolMathPoint2D(origin);
  // The cross product is the distance as long as the direction has length 1. Lines that are not
  // parallel meet somewhere, so they get 0. With the first line from (0, 0) along (1, 0) and the
  // second from (2, 3) to (7, 3), the distance is 3, start is 2 and end is 7.
  distance = along.IsParallel(otherAlong) ? std::abs(along ^ away) : 0;
  // Start and end are places along the first line, counted from its origin: the second line's
  // origin and its end point, each projected onto it.
  start = away * along;
  const IDMCurve2D_var curve = second;
  double otherStart[2], otherEnd[2];
  // A second line that cannot tell its end points counts as a single place, with end equal to
  // start.
  end = curve && SUCCEEDED(curve->GetEndPoints(otherStart, otherEnd))
            ? (ZolMathPoint2D(otherEnd) - ZolMathPoint2D(origin)) * along
            : start;
  return S_OK;
}

HRESULT ZolSketchGeometricOperators::Intersect(IDMCurve2D* first, IDMCurve2D* second,
                                               ZolRawColldouble& firstParameters,
                                               ZolRawColldouble& secondParameters, ZolRawCollint& kinds, int,
                                               double tolerance, int)
{
  const auto* const a = ZolSysDynamicCast<ZolCurveObject>(first);
  const auto* const b = ZolSysDynamicCast<ZolCurveObject>(second);
  ZOL_CHECK_PTR(a && b, return E_UNEXPECTED);
  // Measured by distance in the plane and not by parameter, so the tolerance means the same on
  // each shape.
  const auto isEnd = [tolerance](const ZolPlaneCurve& curve, double t) {
    const ZolMathPoint2D place = curve.PointAt(t);
    return place.DistanceTo(curve.GetStart()) <= tolerance || place.DistanceTo(curve.GetEnd()) <= tolerance;
  };
  // The three lists grow together, one entry in each for a meeting, so equal positions belong
  // together. The kind is 2 where the meeting lies at an end of either curve, and 1 otherwise. A
  // line from (0, 0) to (4, 0) meets one from (4, -1) to (4, 3) with kind 2, but one from (2, -1)
  // to (2, 3) with kind 1.
  for (const ZolCurveMeeting& meeting : ZolIntersectCurves(a->GetCurve(), b->GetCurve(), tolerance)) {
    firstParameters.Append(meeting.first);
    secondParameters.Append(meeting.second);
    kinds.Append(isEnd(a->GetCurve(), meeting.first) || isEnd(b->GetCurve(), meeting.second) ? 2 : 1);
  }
  return S_OK;
}

HRESULT ZolSketchTopologicalOperators::ListConnectedCurves(ZolBaseUnknown* point, int,
                                                           ZolListValZolBaseUnknown_var& curves)
{
  // Only sketch points know their curves; a point of another class gives E_UNEXPECTED.
  const auto* const sketchPoint = ZolSysDynamicCast<ZolSketchPoint>(point);
  ZOL_CHECK_PTR(sketchPoint, return E_UNEXPECTED);
  for (ZolSketchCurve* curve : sketchPoint->GetCurves()) curves.Append(curve);
  return S_OK;
}
