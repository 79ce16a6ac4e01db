/*
 * Builds the drawn geometry of a view as children of the sketch and brackets its edition. The
 * creators check and normalise their input; those for curves hand a plane curve to Add, which
 * wraps it, gives an open one two end points and makes them all children. Input from which no
 * curve can be made gives null. Constraints are solved when an edition closes, not when geometry
 * is created.
 */
#include "ZolSketchObject.h"

#include "IDMPoint2D.h"
#include "ZolI2DWFFactory.h"
#include "ZolI2DWFGeometry.h"
#include "ZolISketch.h"
#include "ZolISketchEditor.h"
#include "ZolSketchGeometry.h"

ZOL_REGISTER(ZolSketchObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolI2DWFFactory, ZolSketchObject);
ZOL_TIE(ZolISketch, ZolSketchObject);
ZOL_TIE(ZolISketchEditor, ZolSketchObject);

HRESULT ZolSketchObject::OpenEdition(int)
{
  ZOL_CHECK_TRUE(!_isOpen, return E_FAIL);
  _isOpen = true;
  return S_OK;
}

HRESULT ZolSketchObject::CloseEdition(int, int)
{
  ZOL_CHECK_TRUE(_isOpen, return E_FAIL);
  _isOpen = false;
  // The flag has fallen before this, so a failing update still leaves the edition closed and a new
  // one can be opened.
  Solve();
  return ZolFeatureObject::Update();
}

HRESULT ZolSketchObject::GetPlane(ZolMathPoint& origin, ZolMathVector& first, ZolMathVector& second)
{
  _plane.GetOrigin(origin);
  _plane.GetDirections(first, second);
  return S_OK;
}

HRESULT ZolSketchObject::ListGeometry(const ZolClassId& iid, ZolListValZolBaseUnknown_var& elements)
{
  for (int i = 1; i <= GetChildCount(); ++i) {
    void* face = nullptr;
    if (FAILED(GetChild(i)->QueryInterface(iid, &face))) continue;
    // QueryInterface has handed out a reference, which the handle takes over and releases after
    // each round.
    const auto element = ZolTake(static_cast<ZolBaseUnknown*>(face));
    if (ZolI2DWFGeometry_var(element)) elements.Append(element);
  }
  return S_OK;
}

// ---- creation

ZolBaseUnknown* ZolSketchObject::CreatePoint(const double point[2])
{
  ZOL_CHECK_PTR(point, return nullptr);
  auto* const made = new ZolSketchPoint(ZolMathPoint2D(point));
  AddChild(made);
  return made;
}

ZolBaseUnknown* ZolSketchObject::Add(std::unique_ptr<ZolPlaneCurve> curve)
{
  // Read the ends first: the curve is moved away on the next line.
  const ZolMathPoint2D start = curve->GetStart(), end = curve->GetEnd();
  auto* const made = new ZolSketchCurve(std::move(curve));
  constexpr double Closed = 1e-9;
  // Rounding may leave the ends of a full circle a hair apart, hence a tolerance and not equality.
  // A closed curve gets no end points.
  if (start.DistanceTo(end) <= Closed) {
    AddChild(made);
    return made;
  }
  const auto first = ZolTake(new ZolSketchPoint(start, true)), last = ZolTake(new ZolSketchPoint(end, true));
  AddChild(first);
  AddChild(last);
  AddChild(made);
  made->Bound(first, last);
  return made;
}

ZolBaseUnknown* ZolSketchObject::CreateLine(const double start[2], const double end[2])
{
  ZOL_CHECK_PTR(start && end, return nullptr);
  const ZolMathPoint2D first(start), last(end);
  // The comparison also turns down coordinates that are not numbers.
  return first.DistanceTo(last) > 0 ? Add(std::make_unique<ZolPlaneLine>(first, last)) : nullptr;
}

ZolBaseUnknown* ZolSketchObject::CreateCircle(const double center[2], double radius, double start, double end)
{
  const double xAxis[] = {1, 0};
  return CreateEllipse(center, xAxis, radius, radius, start, end);
}

ZolBaseUnknown* ZolSketchObject::CreateEllipse(const double center[2], const double direction[2],
                                               double radius1, double radius2, double start, double end)
{
  ZOL_CHECK_PTR(center && direction, return nullptr);
  ZolMathVector2D major(direction);
  // Written as "not greater than 0" so that radii that are not numbers fail too. Equal angles
  // would leave an empty arc, and Normalize reports a direction without length.
  if (!(radius1 > 0) || !(radius2 > 0) || start == end || major.Normalize()) return nullptr;
  // The ellipse wants its longer axis first. Radii 2 and 5 along (1, 0) become 5 and 2 along (0,
  // 1), with ratio 0.4; the angles go back a quarter turn, so that angle 0 still means the point 2
  // to the right of the center.
  if (radius1 < radius2) {
    major = major.Turned90();
    std::swap(radius1, radius2);
    start -= ZolPI / 2;
    end -= ZolPI / 2;
  }
  return Add(std::make_unique<ZolPlaneEllipse>(ZolMathPoint2D(center), major * radius1, radius2 / radius1,
                                               start, end));
}

/** Without points that repeat the one before. */
static std::vector<ZolMathPoint2D> WithoutRepeats(std::vector<ZolMathPoint2D> points)
{
  // Only neighbours are compared, so a closed polyline keeps its last point although it equals the
  // first.
  points.erase(std::unique(points.begin(), points.end()), points.end());
  return points;
}

ZolBaseUnknown* ZolSketchObject::CreatePolyline(int count, const double* coordinates, unsigned char closed)
{
  ZOL_CHECK_PTR(coordinates, return nullptr);
  std::vector<ZolMathPoint2D> points;
  for (int i = 0; i < count; ++i) points.emplace_back(coordinates + 2 * i);
  // A closing point that the caller gave as well does no harm: A B C A becomes A B C A A, and then
  // A B C A again.
  if (closed && count) points.push_back(points.front());
  points = WithoutRepeats(points);
  if (points.size() < 2) return nullptr;
  return Add(std::make_unique<ZolPlaneSpline>(ZolPlaneSpline::Polyline, points));
}

ZolBaseUnknown* ZolSketchObject::CreateSpline(const ZolListValZolBaseUnknown_var& points, int)
{
  std::vector<ZolMathPoint2D> places;
  for (const ZolBaseUnknown_var& element : points) {
    const IDMPoint2D_var point = element;
    ZOL_CHECK_HANDLER(point, return nullptr);
    double place[2];
    if (FAILED(point->GetCoordinates(place))) return nullptr;
    // The spline gets copies of the places and does not follow the points later.
    places.emplace_back(place);
  }
  places = WithoutRepeats(places);
  if (places.size() < 2) return nullptr;
  return Add(std::make_unique<ZolPlaneSpline>(ZolPlaneSpline::Smooth, places));
}
