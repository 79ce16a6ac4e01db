/*
 * Finds the places and directions on a point or a curve that an annotation can take hold of. Both
 * kinds share one extension, so each method asks its object for the point or curve interface it
 * needs and copes with its absence. Directions are for curves alone, and IsCurve decides this for
 * the tie.
 */
#include "IDMCircle2D.h"
#include "IDMCurve2D.h"
#include "IDMPoint2D.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIDrwOrientable.h"
#include "ZolMath2D.h"

/** Lets annotations attach to the points and curves of views, drawn and generated ones. */
class ZolGeometryMarkup : public ZolBaseUnknown {
  ZOL_CLASS(ZolGeometryMarkup);

public:
  bool IsCurve() const { return IDMCurve2D_var(GetImpl()); }
  /** A point gives itself; a curve its ends, its middle and, when it has one, its centre. */
  HRESULT GetMarkupPoints(ZolListValZolMathPoint2D& points);
  HRESULT GetDirections(const ZolMathPoint2D& p, double angle, ZolListPtrZolMathPoint2D& points,
                        ZolListPtrZolMathDirection2D& directions, int mode, int& count);
};
ZOL_REGISTER(ZolGeometryMarkup, CodeExtension, ZolBaseUnknown, "ZolPointObject", "ZolCurveObject");
ZOL_TIE(ZolIDrwMarkupable, ZolGeometryMarkup);

ZOL_TIE_WHEN(ZolIDrwOrientable, ZolGeometryMarkup, ZolGeometryMarkup::IsCurve);

IDMCurve2D_var ZolIDrwMarkupable::GetMarkupCurve() { return GetImpl(); }

// Appends what can be read and gives S_OK even when that is nothing. The middle is that of the
// parameters: limits 0 and 10 are evaluated at 0, 5 and 10.
HRESULT ZolGeometryMarkup::GetMarkupPoints(ZolListValZolMathPoint2D& points)
{
  double place[2] = {}, first = 0, last = 0, radius = 0;
  if (const IDMPoint2D_var point = GetImpl(); point && SUCCEEDED(point->GetCoordinates(place)))
    points.Append(ZolMathPoint2D(place));
  const IDMCurve2D_var curve = GetImpl();
  if (!curve || FAILED(curve->GetLimits(first, last))) return S_OK;
  for (double parameter : {first, (first + last) / 2, last})
    if (SUCCEEDED(curve->Evaluate(1, parameter, place))) points.Append(ZolMathPoint2D(place));
  if (const IDMCircle2D_var circle = GetImpl(); circle && SUCCEEDED(circle->GetCircleData(place, radius)))
    points.Append(ZolMathPoint2D(place));
  return S_OK;
}

HRESULT ZolGeometryMarkup::GetDirections(const ZolMathPoint2D& p, double angle,
                                         ZolListPtrZolMathPoint2D& points,
                                         ZolListPtrZolMathDirection2D& directions, int, int& count)
{
  const IDMCurve2D_var curve = GetImpl();
  double parameter = 0, foot[2] = {}, tangent[2] = {}, norm = 0;
  // All reading comes before the first Append, so a failure leaves the lists and the count as they
  // were.
  if (!curve || FAILED(curve->ProjectPoint(1, p.Data(), parameter)) ||
      FAILED(curve->Evaluate(1, parameter, foot)) || FAILED(curve->GetTangent(1, parameter, tangent, norm)))
    return E_FAIL;
  points.Append(new ZolMathPoint2D(foot));
  // The tangent at the foot of p, turned by the angle in degrees: 0 keeps it, 90 gives the normal.
  directions.Append(new ZolMathDirection2D(
      ZolMathTransformation2D(angle * ZolDegreeToRadian, ZolMathPoint2D(), 2) * ZolMathVector2D(tangent)));
  count = 1;
  return S_OK;
}
