/*
 * Implements the points and curves of a sketch and the interfaces through which they are read and
 * changed. A curve object owns one plane shape, and that shape decides which of the line, circle,
 * ellipse and spline interfaces it offers. Sketch curves also refer to their end points, by a
 * pointer and by a link: the pointer leads from curve to point, and the link lets a point find its
 * curves again. Connecting or deleting a curve therefore has to keep both in step, and removes end
 * points that no curve uses any longer.
 */
#include "ZolSketchGeometry.h"

#include <algorithm>

#include "IDMCircle2D.h"
#include "IDMCurve2D.h"
#include "IDMEllipse2D.h"
#include "IDMLine2D.h"
#include "IDMPoint2D.h"
#include "ZolI2DCurve.h"
#include "ZolI2DLine.h"
#include "ZolI2DPoint.h"
#include "ZolI2DProperties.h"
#include "ZolI2DSplineCurve.h"
#include "ZolI2DWFGeometry.h"
#include "ZolIDrwEltInView.h"

ZOL_REGISTER(ZolPointObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(IDMPoint2D, ZolPointObject);
ZOL_TIE(ZolIDrwEltInView, ZolPointObject);

ZOL_REGISTER(ZolCurveObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(IDMCurve2D, ZolCurveObject);
ZOL_TIE(ZolIDrwEltInView, ZolCurveObject);

ZOL_REGISTER(ZolSketchPoint, Implementation, ZolPointObject, "ZolNull");
ZOL_TIE(ZolI2DPoint, ZolSketchPoint);
ZOL_TIE(ZolI2DProperties, ZolSketchPoint);
ZOL_TIE(ZolI2DWFGeometry, ZolSketchPoint);

ZOL_REGISTER(ZolSketchCurve, Implementation, ZolCurveObject, "ZolNull");
ZOL_TIE(ZolI2DCurve, ZolSketchCurve);
ZOL_TIE(ZolI2DProperties, ZolSketchCurve);
ZOL_TIE(ZolI2DWFGeometry, ZolSketchCurve);

// What only some shapes answer.
static bool IsLine(const ZolCurveObject& curve) { return curve.GetLine(); }
static bool IsCircle(const ZolCurveObject& curve)
{
  return curve.GetEllipse() && curve.GetEllipse()->IsCircle();
}
// Excludes circles, so a curve offers either IDMCircle2D or IDMEllipse2D, not both.
static bool IsEllipse(const ZolCurveObject& curve)
{
  return curve.GetEllipse() && !curve.GetEllipse()->IsCircle();
}
static bool IsSmooth(const ZolCurveObject& curve)
{
  return curve.GetSpline() && curve.GetSpline()->GetKind() == ZolPlaneSpline::Smooth;
}

ZOL_TIE_WHEN(IDMLine2D, ZolCurveObject, IsLine);
ZOL_TIE_WHEN(IDMCircle2D, ZolCurveObject, IsCircle);
ZOL_TIE_WHEN(IDMEllipse2D, ZolCurveObject, IsEllipse);
ZOL_TIE_WHEN(ZolI2DLine, ZolSketchCurve, IsLine);
ZOL_TIE_WHEN(ZolI2DSplineCurve, ZolSketchCurve, IsSmooth);

static void Put(const ZolMathPoint2D& from, double to[2]) { from.Get(to[0], to[1]); }
static void Put(const ZolMathVector2D& from, double to[2]) { from.Get(to[0], to[1]); }

HRESULT ZolPointObject::GetCoordinates(double point[2])
{
  ZOL_CHECK_PTR(point, return E_UNEXPECTED);
  Put(_place, point);
  return S_OK;
}

// ---- curves

static ZolString GetTypeOfShape(const ZolPlaneCurve& curve)
{
  if (dynamic_cast<const ZolPlaneLine*>(&curve)) return "Line";
  if (const auto* ellipse = dynamic_cast<const ZolPlaneEllipse*>(&curve))
    return ellipse->IsCircle() ? "Circle" : "Ellipse";
  // Whatever is not a line, ellipse or polyline is called a spline, even when the cast gives null.
  const auto* spline = dynamic_cast<const ZolPlaneSpline*>(&curve);
  return spline && spline->GetKind() == ZolPlaneSpline::Polyline ? "Polyline" : "Spline";
}

// The base is initialized before the member, so the shape can still be read for its type name
// before it is moved away. An empty type name needs a curve that is not null.
ZolCurveObject::ZolCurveObject(std::unique_ptr<ZolPlaneCurve> curve, const ZolString& typeName)
    : ZolFeatureObject(typeName.IsEmpty() ? GetTypeOfShape(*curve) : typeName), _curve(std::move(curve))
{}

void ZolCurveObject::SetCurve(std::unique_ptr<ZolPlaneCurve> curve)
{
  // The other methods use the shape without a test, so null must not get in.
  ZOL_ENSURE_PTR(curve);
  Assign(_curve, std::move(curve));
}

HRESULT ZolCurveObject::GetEndPoints(double start[2], double end[2])
{
  ZOL_CHECK_PTR(start && end, return E_UNEXPECTED);
  Put(_curve->GetStart(), start);
  Put(_curve->GetEnd(), end);
  return S_OK;
}

HRESULT ZolCurveObject::ProjectPoint(int, const double point[2], double& parameter)
{
  ZOL_CHECK_PTR(point, return E_UNEXPECTED);
  // Project answers nonzero on failure. The local variable keeps the caller's parameter unchanged
  // in that case.
  double nearest;
  if (_curve->Project(ZolMathPoint2D(point), nearest)) return E_FAIL;
  parameter = nearest;
  return S_OK;
}

HRESULT ZolCurveObject::Evaluate(int, double parameter, double point[2])
{
  ZOL_CHECK_PTR(point, return E_UNEXPECTED);
  Put(_curve->PointAt(parameter), point);
  return S_OK;
}

HRESULT ZolCurveObject::GetFirstDerivative(int, double parameter, double vector[2])
{
  ZOL_CHECK_PTR(vector, return E_UNEXPECTED);
  Put(_curve->DerivativeAt(parameter), vector);
  return S_OK;
}

HRESULT ZolCurveObject::GetTangent(int, double parameter, double tangent[2], double& norm)
{
  ZOL_CHECK_PTR(tangent, return E_UNEXPECTED);
  ZolMathVector2D derivative = _curve->DerivativeAt(parameter);
  // The length has to be read before Normalize changes the vector. A derivative of (3, 4) gives
  // the tangent (0.6, 0.8) and the norm 5.
  const double length = derivative.Norm();
  if (derivative.Normalize()) return E_FAIL;
  Put(derivative, tangent);
  norm = length;
  return S_OK;
}

HRESULT ZolCurveObject::GetLimits(double& first, double& last)
{
  _curve->GetLimits(first, last);
  return S_OK;
}

HRESULT ZolCurveObject::GetLineData(double origin[2], double direction[2])
{
  ZOL_CHECK_PTR(origin && direction, return E_UNEXPECTED);
  const ZolPlaneLine* line = GetLine();
  if (!line) return E_FAIL;
  Put(line->GetOrigin(), origin);
  Put(line->GetDirection(), direction);
  return S_OK;
}

HRESULT ZolCurveObject::GetCircleData(double center[2], double& radius)
{
  ZOL_CHECK_PTR(center, return E_UNEXPECTED);
  // GetEllipse alone would let a true ellipse through, which has no single radius.
  if (!IsCircle(*this)) return E_FAIL;
  Put(GetEllipse()->GetCenter(), center);
  radius = GetEllipse()->GetMajorAxis().Norm();
  return S_OK;
}

HRESULT ZolCurveObject::GetEllipseData(double center[2], double axis[2], double& ratio)
{
  ZOL_CHECK_PTR(center && axis, return E_UNEXPECTED);
  // Circles are accepted here as well, although they do not offer IDMEllipse2D.
  const ZolPlaneEllipse* ellipse = GetEllipse();
  if (!ellipse) return E_FAIL;
  Put(ellipse->GetCenter(), center);
  Put(ellipse->GetMajorAxis(), axis);
  ratio = ellipse->GetRatio();
  return S_OK;
}

// ---- drawn geometry

std::vector<ZolSketchCurve*> ZolSketchPoint::GetCurves() const
{
  std::vector<ZolSketchCurve*> curves;
  // Links come from constraints too, so other sources are sorted out by the cast. A closed curve
  // may link twice to the same point and must be listed once, and a deleted curve no longer counts
  // as a user of the point.
  for (ZolFeatureObject* source : GetLinkSources()) {
    auto* const curve = dynamic_cast<ZolSketchCurve*>(source);
    if (curve && curve->EndsAt(this) && !curve->IsDeleted() &&
        std::find(curves.begin(), curves.end(), curve) == curves.end())
      curves.push_back(curve);
  }
  return curves;
}

void ZolSketchCurve::Bound(ZolSketchPoint* start, ZolSketchPoint* end)
{
  AddLinkTo(start);
  Assign(_start, start);
  AddLinkTo(end);
  Assign(_end, end);
}

void ZolSketchCurve::Delete()
{
  if (IsDeleted()) return;
  // Deleting may drop the last reference from outside; this one keeps the object alive while its
  // end points are still read below.
  const ZolVar<ZolSketchCurve> self(this);
  ZolFeatureObject::Delete();
  // An end point goes with its last curve. Where two lines share a corner, deleting one of them
  // leaves the corner for the other.
  for (ZolSketchPoint* end : {_start, _end})
    if (end && end->GetCurves().empty()) end->Delete();
}

void ZolSketchCurve::OnTargetDeleted(ZolFeatureObject* target)
{
  // The curve outlives its end point and keeps its shape; it just has no point there any more.
  if (_start == target) Assign(_start, nullptr);
  if (_end == target) Assign(_end, nullptr);
  ZolCurveObject::OnTargetDeleted(target);
}

void ZolSketchCurve::OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target)
{
  // Goes through the addresses of the members, so that the members themselves are changed and not
  // copies of them.
  for (ZolSketchPoint** end : {&_start, &_end})
    if (*end == former) *end = dynamic_cast<ZolSketchPoint*>(target);
  ZolCurveObject::OnTargetReplaced(former, target);
}

ZolBaseUnknown* ZolSketchCurve::GetStartPoint() { return _start ? _start->GetImpl(1) : nullptr; }
ZolBaseUnknown* ZolSketchCurve::GetEndPoint() { return _end ? _end->GetImpl(1) : nullptr; }

HRESULT ZolSketchCurve::Connect(ZolSketchPoint*& end, ZolI2DPoint* point)
{
  auto* const other = ZolSysDynamicCast<ZolSketchPoint>(point);
  ZOL_CHECK_PTR(other, return E_UNEXPECTED);
  // Curve and point must have the same parent, so a point of another sketch cannot become an end.
  ZOL_CHECK_TRUE(!other->IsDeleted() && other->GetParent() == GetParent(), return E_INVALIDARG);
  if (other == end) return S_OK;
  // A line is redrawn to reach the new point, while other shapes stay as they are. Since `end` is
  // a reference to one of the two members, comparing addresses tells which end moves: a line from
  // (0, 0) to (4, 0) whose end is connected to a point at (4, 3) then runs from (0, 0) to (4, 3).
  if (GetLine()) {
    const ZolMathPoint2D start = &end == &_start ? other->GetPlace() : GetCurve().GetStart();
    const ZolMathPoint2D last = &end == &_end ? other->GetPlace() : GetCurve().GetEnd();
    // A line without length is refused before the shape, the links or the pointers have changed.
    if (start == last) return E_FAIL;
    SetCurve(std::make_unique<ZolPlaneLine>(start, last));
  }
  // Keeps the old point alive after the member and the link have let go of it.
  const ZolVar<ZolSketchPoint> former(end);
  AddLinkTo(other);
  Assign(end, other);
  if (!former) return S_OK;
  RemoveLinkTo(former);
  // Asked after the pointer has moved on, since until then this curve would itself count as a user
  // of the old point.
  if (former->GetCurves().empty()) former->Delete();
  return S_OK;
}

HRESULT ZolSketchCurve::SetLineData(const double origin[2], const double direction[2])
{
  ZOL_CHECK_PTR(origin && direction, return E_UNEXPECTED);
  // The direction carries the length as well: origin (1, 2) with direction (3, 0) ends at (4, 2),
  // and a zero direction fails.
  const ZolMathPoint2D start(origin), end = start + ZolMathVector2D(direction);
  if (!GetLine() || start == end) return E_FAIL;
  SetCurve(std::make_unique<ZolPlaneLine>(start, end));
  // The end points are moved along, so that they stay on the ends of the new line.
  if (_start) _start->SetPlace(start);
  if (_end) _end->SetPlace(end);
  return S_OK;
}
