#include "ZolMath3D.h"
#include "ZolTest.h"

namespace {

class MathTest : public ZolTest {};

constexpr double Near = 1e-9;

void ExpectNear(const ZolMathPoint2D& a, const ZolMathPoint2D& b, const char* what = "")
{
  EXPECT_NEAR(a.GetX(), b.GetX(), Near) << what;
  EXPECT_NEAR(a.GetY(), b.GetY(), Near) << what;
}
void ExpectNear(const ZolMathPoint& a, const ZolMathPoint& b) { EXPECT_NEAR(a.DistanceTo(b), 0, Near); }

TEST_F(MathTest, AnglesAreSignedAndHalfATurnIsPositive)
{
  const struct {
    ZolMathVector2D from, to;
    double degrees;
  } cases[] = {{{1, 0}, {0, 2}, 90},      {{0, 2}, {1, 0}, -90},   {{1, 0}, {-3, 0}, 180},
               {{1, 0}, {-3, -0.0}, 180}, {{-1, -1}, {1, 1}, 180}, {{1, 1}, {2, 2}, 0},
               {{0, 0}, {1, 0}, 0},       {{1, 0}, {0, 0}, 0},     {{0, -1}, {-1, 0}, -90},
               {{1, 0}, {1, -1}, -45}};
  for (const auto& c : cases) {
    EXPECT_NEAR(c.from.GetAngleTo(c.to) * ZolRadianToDegree, c.degrees, Near);
    const ZolMathVector a(c.from.GetX(), c.from.GetY(), 0), b(c.to.GetX(), c.to.GetY(), 0);
    EXPECT_NEAR(a.GetAngleTo(b) * ZolRadianToDegree, std::abs(c.degrees), Near);
    EXPECT_NEAR(a.GetAngleTo(b, {0, 0, 5}) * ZolRadianToDegree, c.degrees, Near);
  }
}

TEST_F(MathTest, NestedAnglesTurnInTheSenseOfTheFirst)
{
  const struct {
    double v, w;  // directions in degrees, u being the x axis
    double toV, toW;
    int sense;
  } cases[] = {{30, 50, 30, 50, 1}, {-30, -50, 30, 50, -1}, {30, -50, 30, 310, 1}, {-30, 50, 30, 310, -1}};
  for (const auto& c : cases) {
    const auto at = [](double degrees) {
      return ZolMathVector2D(std::cos(degrees * ZolDegreeToRadian), std::sin(degrees * ZolDegreeToRadian));
    };
    double toV, toW;
    int sense;
    ZolMathVectorsToAngles({2, 0}, at(c.v), at(c.w), toV, toW, sense);
    EXPECT_NEAR(toV * ZolRadianToDegree, c.toV, Near);
    EXPECT_NEAR(toW * ZolRadianToDegree, c.toW, Near);
    EXPECT_EQ(sense, c.sense);
  }
}

TEST_F(MathTest, ALineRunsFromZeroToOneBetweenItsPoints)
{
  ZolMathLine2D line(ZolMathPoint2D(1, 1), ZolMathPoint2D(5, 4));
  EXPECT_EQ(line.GetScale(), 5);
  ExpectNear(line.PointAt(1), {5, 4});
  EXPECT_EQ(line.Set(ZolMathPoint2D(9, 9), ZolMathVector2D(0, 0)), 1);
  ExpectNear(line.GetOrigin(), {1, 1});

  double t;
  ZolMathPoint2D foot;
  line.Project(ZolMathPoint2D(3 - 3, 2.5 + 4), t, foot);
  EXPECT_NEAR(t, 0.5, Near);
  ExpectNear(foot, {3, 2.5});
  EXPECT_NEAR(Distance(ZolMathPoint2D(3 - 3, 2.5 + 4), line), 5, Near);
}

TEST_F(MathTest, LinesCrossRunSideBySideOrCoincide)
{
  const ZolMathLine2D line(ZolMathPoint2D(0, 0), ZolMathPoint2D(4, 0));
  const struct {
    ZolMathPoint2D a, b;
    int answer;
    double t1, t2;
  } cases[] = {{{1, 1}, {1, -1}, 1, 0.25, 0.5}, {{0, 2}, {1, 2}, 0, 7, 7}, {{9, 0}, {5, 0}, 2, 7, 7}};
  for (const auto& c : cases) {
    double t1 = 7, t2 = 7;
    EXPECT_EQ(Intersect(line, ZolMathLine2D(c.a, c.b), t1, t2), c.answer);
    EXPECT_NEAR(t1, c.t1, Near);
    EXPECT_NEAR(t2, c.t2, Near);
  }
}

TEST_F(MathTest, TransformationsTellWhatTheyAre)
{
  using T = ZolMathTransformation2D;
  const ZolMathPoint2D centre(3, -2);
  const T turn(0.5, centre, T::Rotation), half(ZolPI, centre, T::Rotation), grow(2, centre, T::Scaling);
  const T move(ZolMathVector2D(4, 5)), mirror(ZolMathLine2D(centre, ZolMathVector2D(1, 1)));
  T back;
  EXPECT_EQ(turn.Inverse(back), 0);
  const struct {
    const char* name;
    T map;
    bool rotation, scaling, translation;
    double value;
    ZolMathPoint2D fixed;
  } cases[] = {{"identity", T(), true, true, true, 0, {0, 0}},
               {"there and back", turn * back, true, true, true, 0, {0, 0}},
               {"rotation", turn, true, false, false, 0.5, centre},
               {"two rotations", turn * turn, true, false, false, 1, centre},
               {"half a turn", half, true, true, false, ZolPI, centre},
               {"scaling", grow, false, true, false, 2, centre},
               {"translation", move, false, false, true, 0, {}},
               {"mirror", mirror, false, false, false, 0, {}},
               {"turned and grown", turn * grow, false, false, false, 0, {}}};
  for (const auto& c : cases) {
    ZolMathPoint2D found(77, 77);
    ZolMathVector2D moved;
    double value = 77;
    EXPECT_EQ(c.map.IsTranslation(moved), c.translation) << c.name;
    EXPECT_EQ(c.map.IsRotation(found, value), c.rotation) << c.name;
    ExpectNear(found, c.rotation ? c.fixed : ZolMathPoint2D(77, 77), c.name);
    EXPECT_NEAR(value, c.rotation ? c.value : 77, Near) << c.name;
    found = {77, 77};
    EXPECT_EQ(c.map.IsScaling(found, value), c.scaling) << c.name;
    ExpectNear(found, c.scaling ? c.fixed : ZolMathPoint2D(77, 77), c.name);
  }
}

TEST_F(MathTest, TheRightFactorIsAppliedFirst)
{
  using T = ZolMathTransformation2D;
  const T turn(ZolPI / 2, {}, T::Rotation), move(ZolMathVector2D(10, 0));
  ExpectNear(turn * move * ZolMathPoint2D(1, 0), {0, 11});
  ExpectNear(move * turn * ZolMathPoint2D(1, 0), {10, 1});
  EXPECT_EQ(move * ZolMathVector2D(1, 2), ZolMathVector2D(1, 2));
  ExpectNear(T(ZolMathLine2D(ZolMathPoint2D(0, 1), ZolMathVector2D(3, 3))) * ZolMathPoint2D(5, 0), {-1, 6});
  // Placements of representations multiply the other way round.
  const ZolMathPoint2Df placed = Zol3x3Matrix(turn) * Zol3x3Matrix(move) * ZolMathPoint2Df(1, 0);
  EXPECT_NEAR(placed.GetX(), 10, 1e-6);
  EXPECT_NEAR(placed.GetY(), 1, 1e-6);

  T map;
  EXPECT_EQ(map.Set({0, 0}, {1, 1}, {2, 2}, {0, 0}, {1, 0}, {0, 1}), 1);
  EXPECT_EQ(map, T());
  const ZolMathPoint2D from[] = {{1, 1}, {4, 2}, {2, 7}}, to[] = {{0, 3}, {-5, 1}, {8, 8}};
  EXPECT_EQ(map.Set(from[0], from[1], from[2], to[0], to[1], to[2]), 0);
  for (int i = 0; i < 3; ++i) ExpectNear(map * from[i], to[i]);
  double c[6];
  map.GetCoef(c);
  ExpectNear({c[0] * 4 + c[2] * 2 + c[4], c[1] * 4 + c[3] * 2 + c[5]}, to[1]);
}

TEST_F(MathTest, PlaneParametersWorkForAnyTwoDirections)
{
  const ZolMathPlane plane({1, 2, 3}, {2, 0, 1}, {1, 3, 0});
  ZolMathVector normal;
  plane.GetNormal(normal);
  double x, y;
  EXPECT_EQ(plane.Project(plane.PointAt(-1.5, 4) + normal * 8, x, y), 0);
  EXPECT_NEAR(x, -1.5, Near);
  EXPECT_NEAR(y, 4, Near);
  EXPECT_EQ(ZolMathPlane({}, {1, 0, 0}, {2, 0, 0}).Project({1, 1, 1}, x, y), 1);

  ZolMathPoint place;
  EXPECT_EQ(ZolMathPlane().Intersect({1, 2, 3}, {1, 0, -1}, place), 1);
  ExpectNear(place, {4, 2, 0});
  EXPECT_EQ(ZolMathPlane().Intersect({1, 2, 3}, {1, 5, 0}, place), 0);
}

TEST_F(MathTest, FramesMeasureAndLayPointsInSpace)
{
  const ZolMathAxis frame({10, 0, 5}, {0, 1, 0}, {0, 0, 1}, {1, 0, 0});
  const ZolMathTransformation measure(frame, ZolMathAxis());
  ExpectNear(measure * ZolMathPoint(10, 7, 5), {7, 0, 0});
  ExpectNear(measure * ZolMathPoint(12, 0, 8), {0, 3, 2});
  ZolMathTransformation lay;
  EXPECT_EQ(measure.Inverse(lay), 0);
  ExpectNear(lay * measure * ZolMathPoint(1, 2, 3), {1, 2, 3});
  ExpectNear(lay * ZolMathPoint(7, 0, 0), {10, 7, 5});

  const Zol4x4Matrix first(ZolMathTransformation(ZolMathVector(1, 0, 0)));
  const ZolMathPointf placed = first * Zol4x4Matrix(lay) * ZolMathPointf(0, 0, 0);
  ExpectNear(ZolMathPoint(placed), lay * ZolMathPoint(1, 0, 0));

  ZolMath3x3Matrix skew({2, 0, 0}, {1, 3, 0}, {4, 4, -4});
  EXPECT_EQ(skew.MakeIsometry(), 0);
  EXPECT_EQ(skew, ZolMath3x3Matrix({1, 0, 0}, {0, 1, 0}, {0, 0, -1}));
  EXPECT_EQ(ZolMath3x3Matrix({2, 0, 0}, {1, 0, 0}, {4, 4, -4}).MakeIsometry(), 1);
}

TEST_F(MathTest, PointsLieOnOneLineWithinTheTolerance)
{
  const double x[] = {5, 5, 6, 3}, onLine[] = {1, 1, 3, -3}, beside[] = {1, 1, 3, -3.01},
               same[] = {5, 5, 5, 5};
  EXPECT_EQ(ZolMathSetOfPointsND::IsLinear({x, onLine}, 4, 0.0, ZolGetDefaultTolerance()), 1);
  EXPECT_EQ(ZolMathSetOfPointsND::IsLinear({x, beside}, 4, 0.0, ZolGetDefaultTolerance()), 0);
  EXPECT_EQ(ZolMathSetOfPointsND::IsLinear({x, onLine, onLine}, 4, 0.0, ZolGetDefaultTolerance()), 1);
  EXPECT_EQ(ZolMathSetOfPointsND::IsLinear({same, same}, 4, 0.0, ZolGetDefaultTolerance()), 1);
}

}  // namespace
