/*
 * Builds curves in a sketch and checks their nearest points, meetings, distances and shared end
 * points against known values. ProjectPoint and Intersect answer with parameters, which Evaluate
 * turns into coordinates. ProjectPoint and IntersectLine take lines and arcs as going on beyond
 * their ends, while Intersect keeps to the drawn part within a tolerance. Lines bring their end
 * points along as further children of the sketch, which is why some tests count children.
 */
#include "IDMCircle2D.h"
#include "IDMCurve2D.h"
#include "IDMEllipse2D.h"
#include "IDMLine2D.h"
#include "IDMPoint2D.h"
#include "ZolI2DCurve.h"
#include "ZolI2DGeometricOperators.h"
#include "ZolI2DLine.h"
#include "ZolI2DPoint.h"
#include "ZolI2DSplineCurve.h"
#include "ZolI2DTopologicalOperators.h"
#include "ZolI2DWFFactory.h"
#include "ZolI2DWFGeometry.h"
#include "ZolISketch.h"
#include "ZolISketchEditor.h"
#include "ZolSketchGeometry.h"
#include "ZolSketchObject.h"
#include "ZolTest.h"

namespace {

class SketchTest : public ZolTest {
protected:
  ZolVar<ZolSketchObject> _view = ZolTake(new ZolSketchObject("View"));
  ZolI2DWFFactory_var _factory = _view;

  ZolBaseUnknown_var Line(double x1, double y1, double x2, double y2)
  {
    const double start[] = {x1, y1}, end[] = {x2, y2};
    return ZolTake(_factory->CreateLine(start, end));
  }
  ZolBaseUnknown_var Circle(double x, double y, double radius, double start = 0, double end = 2 * ZolPI)
  {
    const double center[] = {x, y};
    return ZolTake(_factory->CreateCircle(center, radius, start, end));
  }
  ZolBaseUnknown_var Ellipse(double x, double y, double radius1, double radius2)
  {
    const double center[] = {x, y}, direction[] = {1, 0};
    return ZolTake(_factory->CreateEllipse(center, direction, radius1, radius2, 0, 2 * ZolPI));
  }
  ZolBaseUnknown_var Polyline(std::vector<double> coordinates, int closed = 0)
  {
    return ZolTake(_factory->CreatePolyline(coordinates.size() / 2, coordinates.data(), closed));
  }
  ZolBaseUnknown_var Spline(std::vector<double> coordinates)
  {
    ZolListValZolBaseUnknown_var points;
    for (std::size_t i = 0; i < coordinates.size(); i += 2)
      points.Append(ZolTake(_factory->CreatePoint(&coordinates[i])));
    return ZolTake(_factory->CreateSpline(points, 0));
  }
};

/** Which of the shape interfaces an element offers. */
std::string Offers(const ZolBaseUnknown_var& element)
{
  std::string offered;
  // The order of these questions fixes the order of the words in the expected strings. Only the
  // last word has no space after it.
  if (IDMPoint2D_var(element)) offered += "point ";
  if (IDMCurve2D_var(element)) offered += "curve ";
  if (IDMLine2D_var(element)) offered += "line ";
  if (IDMCircle2D_var(element)) offered += "circle ";
  if (IDMEllipse2D_var(element)) offered += "ellipse ";
  if (ZolI2DSplineCurve_var(element)) offered += "spline ";
  if (ZolI2DPoint_var(element)) offered += "drawnpoint ";
  if (ZolI2DCurve_var(element)) offered += "drawncurve ";
  if (ZolI2DLine_var(element)) offered += "drawnline ";
  if (ZolI2DWFGeometry_var(element)) offered += "drawn";
  return offered;
}

}  // namespace

TEST_F(SketchTest, NearestPointsMeetingsAndInterfacesByShape)
{
  // (3, 4) lies 5 from the origin, so it is on the circle of radius 5. (6, 8) outside and (1.5, 2)
  // inside lie on the same ray, and both have it as their nearest point.
  const double x = 3, y = 4;
  const struct {
    const char* name;
    ZolBaseUnknown_var element;
    const char* offers;
    double from[2], nearest[2];            // on the curve or its continuation
    // When the line meets the curve twice, the place nearer to origin is expected, whichever way
    // along points: from (-1, 0) the circle is met at (-5, 0), 4 away, not at (5, 0), 6 away. The
    // arc ends after a quarter turn, yet (0, -5) counts, being on its continuation.
    double origin[2], along[2], meets[2];  // an infinite line
  } cases[] = {
      {"line",
       Line(0, 0, 10, 0),
       "curve line drawncurve drawnline drawn",
       {x, y},
       {3, 0},
       {5, 5},
       {1, 1},
       {0, 0}},
      {"beyond the line",
       Line(0, 0, 10, 0),
       "curve line drawncurve drawnline drawn",
       {20, y},
       {20, 0},
       {12, 5},
       {0, -2},
       {12, 0}},
      {"circle",
       Circle(0, 0, 5),
       "curve circle drawncurve drawn",
       {2 * x, 2 * y},
       {x, y},
       {10, 3},
       {-1, 0},
       {4, 3}},
      {"from inside",
       Circle(0, 0, 5),
       "curve circle drawncurve drawn",
       {x / 2, y / 2},
       {x, y},
       {-1, 0},
       {1, 0},
       {-5, 0}},
      {"tangent",
       Circle(0, 0, 5),
       "curve circle drawncurve drawn",
       {0, -9},
       {0, -5},
       {-8, 5},
       {1, 0},
       {0, 5}},
      {"beyond the arc",
       Circle(0, 0, 5, 0, ZolPI / 2),
       "curve circle drawncurve drawn",
       {-9, 0},
       {-5, 0},
       {0, -9},
       {0, 1},
       {0, -5}},
      {"flat ellipse",
       Ellipse(1, 0, 10, 2),
       "curve ellipse drawncurve drawn",
       {1, 9},
       {1, 2},
       {1, 9},
       {0, 1},
       {1, 2}},
      {"high ellipse",
       Ellipse(0, 0, 2, 10),
       "curve ellipse drawncurve drawn",
       {0, 30},
       {0, 10},
       {9, 0},
       {1, 0},
       {2, 0}},
      {"polyline",
       Polyline({0, 0, 10, 0, 10, 10}),
       "curve drawncurve drawn",
       {12, 6},
       {10, 6},
       {20, 5},
       {1, 0},
       {10, 5}},
      {"corner",
       Polyline({0, 0, 10, 0, 10, 10}),
       "curve drawncurve drawn",
       {12, -3},
       {10, 0},
       {4, 5},
       {0, 1},
       {4, 0}},
      {"spline",
       Spline({0, 0, 10, 0, 20, 0}),
       "curve spline drawncurve drawn",
       {7, 3},
       {7, 0},
       {3, 8},
       {0, 3},
       {3, 0}},
  };
  const ZolI2DGeometricOperators_var operators = _view;
  for (const auto& c : cases) {
    SCOPED_TRACE(c.name);
    EXPECT_EQ(c.offers, Offers(c.element));
    const IDMCurve2D_var curve = c.element;
    double t = 0, found[2] = {};
    ASSERT_EQ(S_OK, curve->ProjectPoint(1, c.from, t));
    curve->Evaluate(1, t, found);
    EXPECT_NEAR(c.nearest[0], found[0], 1e-6);
    EXPECT_NEAR(c.nearest[1], found[1], 1e-6);
    ASSERT_EQ(S_OK, operators->IntersectLine(c.origin, c.along, curve, found, t));
    EXPECT_NEAR(c.meets[0], found[0], 1e-6);
    EXPECT_NEAR(c.meets[1], found[1], 1e-6);
  }
  // At y = 50 this line passes above all the curves and is parallel to the straight lines. The
  // last side of the polyline points up at x = 10 but is not continued, so it is missed too.
  const double far[] = {0, 50}, xAxis[] = {1, 0};
  double found[2] = {7, 7}, t = 7;
  for (const auto& c : cases)
    EXPECT_EQ(E_FAIL, operators->IntersectLine(far, xAxis, IDMCurve2D_var(c.element), found, t)) << c.name;
  EXPECT_EQ(7, found[0]);
}

TEST_F(SketchTest, AnEllipseIsNearestBesideItsTipForAPointOnTheAxis)
{
  // For radii 10 and 0.5 the nearest place has cos t = 10 * 9.5 / (100 - 0.25) = 0.952381, so x =
  // 9.52381 and y is about 0.1525. That is some 0.154 away, while the tip is 0.5 away.
  const double center[] = {0, 0}, point[] = {9.5, 0};
  // Turning the main axis round brings the point near the opposite tip, as the ellipse counts it.
  for (const double side : {1.0, -1.0}) {
    const double direction[] = {side, 0};
    const IDMCurve2D_var ellipse = ZolTake(_factory->CreateEllipse(center, direction, 10, 0.5, 0, 2 * ZolPI));
    double t, found[2];
    ASSERT_EQ(S_OK, ellipse->ProjectPoint(1, point, t));
    ellipse->Evaluate(1, t, found);
    EXPECT_NEAR(9.52381, found[0], 1e-5);
    // The places above and below the axis are equally near, so the sign is left open.
    EXPECT_NEAR(0.152453, std::abs(found[1]), 1e-5);
  }
}

TEST_F(SketchTest, CurvesMeetWithinTheirEnds)
{
  const struct {
    const char* name;
    ZolBaseUnknown_var first, second;
    // The places follow the first curve from its start. Curves that lie on each other give the
    // ends of their common stretches: the two arcs cover 0 to 270 and 180 to 450 degrees, share 0
    // to 90 and 180 to 270, and so give four places.
    std::vector<std::pair<double, double>> places;
  } cases[] = {
      {"crossing lines", Line(0, 0, 10, 10), Line(0, 10, 10, 0), {{5, 5}}},
      {"lines that end before", Line(0, 0, 4, 4), Line(0, 10, 10, 0), {}},
      {"an end just misses", Line(0, 0, 4.995, 4.995), Line(0, 10, 10, 0), {{5, 5}}},
      {"parallel lines", Line(0, 0, 10, 0), Line(0, 1, 10, 1), {}},
      {"lines on each other", Line(0, 0, 10, 0), Line(4, 0, 20, 0), {{4, 0}, {10, 0}}},
      {"line and circle", Line(-10, 3, 10, 3), Circle(0, 0, 5), {{-4, 3}, {4, 3}}},
      {"line and half circle", Line(3, -10, 3, 10), Circle(0, 0, 5, 0, ZolPI), {{3, 4}}},
      {"two circles", Circle(0, 0, 5), Circle(6, 0, 5), {{3, 4}, {3, -4}}},
      {"circles that touch", Circle(0, 0, 5), Circle(8, 0, 3), {{5, 0}}},
      {"arcs of one circle",
       Circle(0, 0, 5, 0, ZolPI * 1.5),
       Circle(0, 0, 5, ZolPI, ZolPI * 2.5),
       {{5, 0}, {0, 5}, {-5, 0}, {0, -5}}},
      {"polyline and circle", Polyline({-9, 0, 0, 0, 0, 9}), Circle(0, 0, 5), {{-5, 0}, {0, 5}}},
      {"spline and line", Spline({0, 0, 10, 0, 20, 0}), Line(5, -5, 5, 5), {{5, 0}}},
  };
  const ZolI2DGeometricOperators_var operators = _view;
  for (const auto& c : cases) {
    SCOPED_TRACE(c.name);
    ZolRawColldouble first, second;
    ZolRawCollint kinds;
    const IDMCurve2D_var a = c.first, b = c.second;
    // The line that ends at (4.995, 4.995) stops about 0.007 short of the other one, within the
    // 0.02 passed here, so they still meet. The line that ends at (4, 4) is too far away.
    ASSERT_EQ(S_OK, operators->Intersect(a, b, first, second, kinds, 1, 0.02, 0));
    ASSERT_EQ(static_cast<int>(c.places.size()), first.Size());
    ASSERT_EQ(first.Size(), kinds.Size());
    for (int i = 1; i <= first.Size(); ++i) {
      double onFirst[2], onSecond[2];
      a->Evaluate(1, first[i], onFirst);
      b->Evaluate(1, second[i], onSecond);
      EXPECT_NEAR(c.places[i - 1].first, onFirst[0], 0.01);
      EXPECT_NEAR(c.places[i - 1].second, onFirst[1], 0.01);
      EXPECT_LE(ZolMathPoint2D(onFirst).DistanceTo(ZolMathPoint2D(onSecond)), 0.02);
    }
  }
}

TEST_F(SketchTest, DistancesOfLines)
{
  const ZolI2DGeometricOperators_var operators = _view;
  // Lines are taken as endless. The slanted one rises 1 in 10 and meets y = 0 at x = -30, so its
  // distance is 0 although the drawn parts stay 3 apart.
  const IDMLine2D_var line = Line(0, 0, 10, 0), parallel = Line(7, 3, 2, 3), slanted = Line(0, 3, 10, 4);
  double distance = -1, start, end;
  EXPECT_EQ(S_OK, operators->GetDistance(line, parallel, distance, start, end));
  EXPECT_EQ(3, distance);
  EXPECT_EQ(S_OK, operators->GetDistance(line, slanted, distance, start, end));
  EXPECT_EQ(0.0, distance);
}

TEST_F(SketchTest, DegenerateDataGivesNothing)
{
  EXPECT_TRUE(!Line(1, 1, 1, 1));
  EXPECT_TRUE(!Circle(0, 0, 0));
  EXPECT_TRUE(!Circle(0, 0, -1));
  EXPECT_TRUE(!Ellipse(0, 0, 5, 0));
  EXPECT_TRUE(!Polyline({1, 1, 1, 1}));
  EXPECT_TRUE(!Polyline({1, 1}));
  // Refused data leaves no end points behind either.
  EXPECT_EQ(0, _view->GetChildCount());
  // All places are equally near to the centre.
  const IDMCurve2D_var circle = Circle(1, 1, 5);
  const double center[] = {1, 1};
  double t = 7;
  EXPECT_EQ(E_FAIL, circle->ProjectPoint(1, center, t));
  EXPECT_EQ(7, t);
}

TEST_F(SketchTest, ConnectedCurvesShareTheirPoint)
{
  const ZolI2DCurve_var first = Line(0, 0, 10, 0), second = Line(11, 1, 20, 0);
  const auto curvesAt = [this](const ZolBaseUnknown_var& point) {
    ZolListValZolBaseUnknown_var curves;
    ZolI2DTopologicalOperators_var(_view)->ListConnectedCurves(point, 1, curves);
    return curves;
  };
  const auto corner = ZolTake(first->GetEndPoint());
  EXPECT_EQ(1, curvesAt(corner).Size());
  // Two lines and four end points.
  EXPECT_EQ(6, _view->GetChildCount());

  // The second line gives up its own start at (11, 1) for the corner, so it now starts at (10, 0).
  EXPECT_EQ(S_OK, second->SetStartPoint(ZolI2DPoint_var(corner)));
  ASSERT_EQ(2, curvesAt(corner).Size());
  EXPECT_TRUE(curvesAt(corner)[1] == first);
  EXPECT_TRUE(curvesAt(corner)[2] == second);
  EXPECT_EQ(5, _view->GetChildCount());  // the point that nobody needs any more is gone
  double start[2], end[2];
  IDMCurve2D_var(second)->GetEndPoints(start, end);
  EXPECT_EQ(ZolMathPoint2D(10, 0), ZolMathPoint2D(start));

  ZolSysDynamicCast<ZolFeatureObject>(first)->Delete();
  // The second line, its end and the corner are left. The corner stays because the second line
  // still uses it; the start of the first line went with that line.
  EXPECT_EQ(3, _view->GetChildCount());
  EXPECT_FALSE(corner->IsNull());
}

TEST_F(SketchTest, EditionOpensOnce)
{
  const ZolISketchEditor_var editor = _view;
  const ZolISketch_var sketch = _view;
  EXPECT_EQ(0, editor->IsEditionOpen());
  EXPECT_EQ(S_OK, sketch->BeginEdition(0));
  EXPECT_EQ(1, editor->IsEditionOpen());
  // Only one edition can be open: the second opening is refused and leaves a check message, which
  // the next line expects.
  EXPECT_EQ(E_FAIL, editor->OpenEdition(0));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_EQ(S_OK, editor->CloseEdition(0, 0));
  EXPECT_EQ(1, _view->GetUpdateCount());

  Line(0, 0, 1, 1);
  Circle(0, 0, 1);
  _view->AddChild(ZolTake(new ZolFeatureObject("DrwText")));
  ZolListValZolBaseUnknown_var curves, lines;
  sketch->ListGeometry(ZolI2DCurve::ClassId(), curves);
  sketch->ListGeometry(IDMLine2D::ClassId(), lines);
  // Only children that offer the asked interface are listed, in the order they were made, so the
  // end points and the text drop out.
  EXPECT_EQ(2, curves.Size());
  ASSERT_EQ(1, lines.Size());
  EXPECT_TRUE(lines[1] == curves[1]);
}
