/*
 * Classifies a picked element by the geometry interfaces it offers, reads its coordinates, and
 * works out where the extension line of a distance dimension can begin. GetListOfAnchorPoint
 * gathers centre and ends first, then adds the places where the curve runs parallel to a given
 * direction, found by sampling the derivative and halving the steps in which it passes that
 * direction.
 */
#include "ZolAnnSelection.h"

#include <algorithm>

#include "IDMCircle2D.h"
#include "IDMCurve2D.h"
#include "IDMLine2D.h"
#include "IDMPoint2D.h"
#include "ZolDrwDimType.h"
#include "ZolIDrwCenterLine.h"

int ZolAnn2DGeometry::GetGeometryType() const
{
  // The first match wins, so the general curve test must stay last. A centre line counts as a
  // point, and GetPoint reads it as one.
  if (IDMPoint2D_var(_element) || ZolIDrwCenterLine_var(_element)) return Point;
  if (IDMLine2D_var(_element)) return Line;
  if (IDMCircle2D_var(_element)) return Circle;
  return IDMCurve2D_var(_element) ? OtherCurve : None;
}

HRESULT ZolAnn2DGeometry::GetPoint(ZolMathPoint2D& point) const
{
  if (const ZolIDrwCenterLine_var cross = _element) {
    ZolMathPoint2D* points = nullptr;
    int count = 0;
    if (FAILED(cross->GetPoints(points, count))) return E_FAIL;
    // The array now belongs to this method and is freed on return; only its first point is used.
    const std::unique_ptr<ZolMathPoint2D[]> owner(points);
    point = points[0];
    return S_OK;
  }
  const IDMPoint2D_var shape = _element;
  double place[2];
  if (!shape || FAILED(shape->GetCoordinates(place))) return E_FAIL;
  point.Set(place[0], place[1]);
  return S_OK;
}

HRESULT ZolAnn2DGeometry::GetLine(ZolMathPoint2D& start, ZolMathPoint2D& end) const
{
  const IDMCurve2D_var curve = _element;
  double first[2], last[2];
  if (!IDMLine2D_var(_element) || !curve || FAILED(curve->GetEndPoints(first, last))) return E_FAIL;
  start.Set(first[0], first[1]);
  end.Set(last[0], last[1]);
  return S_OK;
}

HRESULT ZolAnn2DGeometry::GetCircle(ZolMathPoint2D& center, double& radius) const
{
  const IDMCircle2D_var shape = _element;
  double place[2];
  if (!shape || FAILED(shape->GetCircleData(place, radius))) return E_FAIL;
  center.Set(place[0], place[1]);
  return S_OK;
}

static bool IsDistance(int dimensionType)
{
  return dimensionType == ZolDrwDimDistance || dimensionType == ZolDrwDimDistanceOffset ||
         dimensionType == ZolDrwDimMinimumDistance;
}

/** Where the curve runs in a direction: a line of that direction touches it there. */
static std::vector<ZolMathPoint2D> FindTouchingPoints(const IDMCurve2D_var& curve,
                                                      const ZolMathDirection2D& direction)
{
  double first = 0, last = 0;
  if (FAILED(curve->GetLimits(first, last))) return {};
  // The cross product of tangent and direction: zero where they are parallel, with opposite signs
  // on either side of a crossing.
  const auto aside = [&](double t) {
    double along[2] = {};
    curve->GetFirstDerivative(1, t, along);
    return ZolMathDirection2D(along[0], along[1]) ^ direction;
  };
  std::vector<ZolMathPoint2D> points;
  const auto add = [&](double t) {
    double point[2] = {};
    curve->Evaluate(1, t, point);
    points.emplace_back(point);
  };
  constexpr int Steps = 64, Halvings = 24;
  constexpr double Level = 1e-9;
  for (int i = 0; i <= Steps; ++i) {
    double from = first + (last - first) * i / Steps, to = first + (last - first) * (i + 1) / Steps;
    // The extra pass at i == Steps tests only the last limit; reusing start as end keeps the
    // derivative from being asked beyond the curve.
    const double start = aside(from), end = i < Steps ? aside(to) : start;
    if (std::abs(start) < Level) add(from);
    // A zero at the far end is left to the next pass, which meets it as start, so it is added
    // once.
    if (std::abs(start) < Level || std::abs(end) < Level || start * end > 0) continue;
    // The lower end keeps the sign of start, so the crossing stays enclosed; 24 halvings shrink
    // the step about 16.8 million times.
    for (int halving = 0; halving < Halvings; ++halving) {
      const double middle = (from + to) / 2;
      (aside(middle) * start > 0 ? from : to) = middle;
    }
    add(from);
  }
  return points;
}

std::vector<ZolMathPoint2D> ZolAnnSelection::GetListOfAnchorPoint(int dimensionType, int selections,
                                                                  const ZolMathVector2D* direction) const
{
  const IDMCurve2D_var curve = _element;
  double start[2], end[2], radius = 0;
  if (!IsDistance(dimensionType) || selections != 2 || !curve || FAILED(curve->GetEndPoints(start, end)))
    return {};
  std::vector<ZolMathPoint2D> points;
  const auto areSame = [](const ZolMathPoint2D& one, const ZolMathPoint2D& other) {
    return one.DistanceTo(other) < ZolGetDefaultTolerance();
  };
  const auto add = [&](const ZolMathPoint2D& point) {
    if (std::ranges::none_of(points, [&](const auto& other) { return areSame(other, point); }))
      points.push_back(point);
  };
  ZolMathPoint2D center;
  const bool isCircle = SUCCEEDED(_geometry.GetCircle(center, radius));
  const bool isClosed = areSame(ZolMathPoint2D(start), ZolMathPoint2D(end));
  if (isCircle) add(center);
  // An arc yields its centre and both ends, a full circle its centre alone, and another closed
  // curve one point, because add drops the duplicate.
  if (!isCircle || !isClosed) add(ZolMathPoint2D(start)), add(ZolMathPoint2D(end));
  // A line has one direction throughout, so it would be touched at each sample or nowhere.
  if (direction && direction->Norm() > 0 && _geometry.GetGeometryType() != ZolAnn2DGeometry::Line)
    std::ranges::for_each(FindTouchingPoints(curve, *direction), add);
  return points;
}
