/*
 * Finds the area that loose curves close around a point, combines such areas and hatches them, and
 * compares the results with sizes worked out by hand. An area is a list of loops, outlines as well
 * as holes, and a loop is a list of edges on curves. Small helpers make the curves, Area() turns
 * them into an area and Measure() gives its size. The tests are tables of named cases, and the
 * name is put into the trace because one loop checks them all.
 */
#include "ZolAreaLoops.h"
#include "ZolTest.h"

namespace {

typedef std::vector<ZolSharedCurve> Curves;

ZolSharedCurve Line(double x1, double y1, double x2, double y2)
{
  return std::make_shared<ZolPlaneLine>(ZolMathPoint2D(x1, y1), ZolMathPoint2D(x2, y2));
}
// An ellipse whose axes have the ratio 1. The angles are given in degrees and may pass 360: from
// 40 to 400 is a full circle that begins elsewhere.
ZolSharedCurve Arc(double x, double y, double radius, double start = 0, double end = 360)
{
  return std::make_shared<ZolPlaneEllipse>(ZolMathPoint2D(x, y), ZolMathVector2D(radius, 0), 1,
                                           start * ZolDegreeToRadian, end * ZolDegreeToRadian);
}
ZolSharedCurve Spline(std::vector<ZolMathPoint2D> points, ZolPlaneSpline::Kind kind = ZolPlaneSpline::Smooth)
{
  return std::make_shared<ZolPlaneSpline>(kind, std::move(points));
}
// The sides do not follow one another head to tail: the bottom ends at the lower right corner, but
// the right side starts at the upper one. Whoever joins them has to turn some around.
Curves Box(double left, double bottom, double right, double top)
{
  return {Line(left, bottom, right, bottom), Line(right, top, right, bottom), Line(right, top, left, top),
          Line(left, bottom, left, top)};
}
Curves operator+(Curves curves, const Curves& more)
{
  curves.insert(curves.end(), more.begin(), more.end());
  return curves;
}
// An empty area if nothing closes around the point.
ZolArea Area(const Curves& curves, const ZolMathPoint2D& point)
{
  const auto found = ZolFindArea(curves, point, 0.001);
  return found ? found->area : ZolArea();
}

/** With the holes taken off. */
double Measure(const ZolArea& area)
{
  double sum = 0;
  for (const ZolArea& part : ZolSeparateAreas(area)) {
    // Measuring a part gives the size within its outline, holes included. Taking each loop off
    // once and adding the part twice leaves outline less holes: for a 10 by 10 box with a round
    // hole of 12.57 that is 2 * 100 - (100 + 12.57) = 87.43. The parts are separated first because
    // this works for one outline at a time.
    for (const ZolAreaLoop& loop : part) sum -= ZolMeasureArea({loop});
    sum += 2 * ZolMeasureArea(part);
  }
  return sum;
}

}  // namespace

TEST(Areas, TheSmallestAreaAroundAPointIsFound)
{
  const Curves box = Box(0, 0, 10, 10);
  const struct {
    const char* what;
    Curves curves;
    ZolMathPoint2D point;
    // Worked out from the shapes. The lens of two circles of radius 2 whose centres are 2 apart,
    // for instance, is 8 * pi / 3 - sqrt(12) = 4.9135, and a box of 100 with a 4 by 4 island along
    // its side leaves 84.
    double size;  // 0: none
    // Loops counts the outline and each hole; an island that touches the outline becomes part of
    // it, so there is one loop then. Bounds counts the curves that really bound the area: a line
    // that ends inside, or one drawn twice, adds nothing.
    std::size_t loops, bounds;
    // The case with the gap is there twice. Its last line misses two corners by 0.01, which is too
    // far for 0.001 and near enough for 0.02.
    double tolerance = 0.001;
  } cases[] = {
      {"box", box, {5, 5}, 100, 1, 4},
      {"outside", box, {15, 5}, 0, 0, 0},
      {"on the border", box, {10, 5}, 0, 0, 0},
      {"open", {box[0], box[1], box[2]}, {5, 5}, 0, 0, 0},
      {"circle", {Arc(5, 5, 2)}, {5, 5}, 4 * ZolPI, 1, 1},
      {"lines that go on",
       {Line(-5, 0, 15, 0), Line(10, -5, 10, 15), Line(15, 10, -5, 10), Line(0, 15, 0, -5)},
       {5, 5},
       100,
       1,
       4},
      {"one half of a cut box", box + Curves{Line(-3, 5, 12, 5)}, {5, 7}, 50, 1, 4},
      {"a line that only begins in it", box + Curves{Line(5, 5, 15, 5)}, {5, 7}, 100, 1, 4},
      {"island", box + Curves{Arc(5, 5, 2)}, {1, 1}, 100 - 4 * ZolPI, 2, 5},
      {"in the island", box + Curves{Arc(5, 5, 2)}, {5, 5}, 4 * ZolPI, 1, 1},
      {"nested islands", box + Box(2, 2, 8, 8) + Curves{Arc(5, 5, 2), Arc(5, 5, 1)}, {1, 1}, 64, 2, 8},
      {"between nested islands",
       box + Box(2, 2, 8, 8) + Curves{Arc(5, 5, 2), Arc(5, 5, 1)},
       {3, 3},
       36 - 4 * ZolPI,
       2,
       5},
      {"island tied to the border",
       box + Curves{Arc(5, 5, 2), Line(0, 5, 3, 5)},
       {1, 1},
       100 - 4 * ZolPI,
       2,
       5},
      {"island that touches a side", box + Curves{Arc(5, 2, 2)}, {1, 9}, 100 - 4 * ZolPI, 1, 5},
      {"island that touches a corner",
       box + Curves{Line(0, 0, 4, 2), Line(4, 2, 2, 4), Line(2, 4, 0, 0)},
       {9, 9},
       94,
       1,
       7},
      {"island along a side", box + Box(3, 0, 7, 4), {1, 1}, 84, 1, 7},
      {"islands that touch each other",
       box + Curves{Arc(3, 5, 2), Arc(7, 5, 2)},
       {1, 1},
       100 - 8 * ZolPI,
       2,
       6},
      {"lens of two circles", {Arc(0, 0, 2), Arc(2, 0, 2)}, {1, 0}, 4.9135, 1, 2},
      {"a line across a flat arc", {Arc(0, 0, 100, 80, 100), Line(-20, 99, 20, 99)}, {0, 99.5}, 18.83, 1, 2},
      {"slot",
       {Line(0, 2, 10, 2), Arc(10, 0, 2, -90, 90), Line(10, -2, 0, -2), Arc(0, 0, 2, 90, 270)},
       {5, 0},
       40 + 4 * ZolPI,
       1,
       4},
      {"between circles and their tangents",
       {Line(0, 2, 10, 2), Arc(10, 0, 2), Line(10, -2, 0, -2), Arc(0, 0, 2)},
       {5, 0},
       40 - 4 * ZolPI,
       1,
       4},
      {"twice drawn", box + box + Curves{Line(2, 0, 7, 0)}, {5, 5}, 100, 1, 4},
      {"gap", {box[0], box[1], box[2], Line(0.01, 0, 0, 9.99)}, {5, 5}, 0, 0, 0},
      {"gap within the tolerance", {box[0], box[1], box[2], Line(0.01, 0, 0, 9.99)}, {5, 5}, 100, 1, 4, 0.02},
      {"closed polyline",
       {Spline({{0, 0}, {6, 0}, {6, 5}, {0, 0}}, ZolPlaneSpline::Polyline)},
       {5, 1},
       15,
       1,
       1},
      {"polyline across itself",
       {Spline({{0, 0}, {4, 4}, {4, 0}, {0, 4}, {0, 0}}, ZolPlaneSpline::Polyline)},
       {1, 2},
       4,
       1,
       1},
      {"spline and line", {Spline({{0, 0}, {5, 3}, {10, 0}}), Line(0, 0, 10, 0)}, {5, 1}, 17.5, 1, 2},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    const auto found = ZolFindArea(c.curves, c.point, c.tolerance);
    ASSERT_EQ(c.size > 0, !!found);
    if (!found) continue;
    // The room grows with the tolerance, since closing gaps changes the size: 0.025 for most of
    // the table, 0.5 for the case with 0.02.
    EXPECT_NEAR(c.size, Measure(found->area), c.tolerance * 25);
    EXPECT_EQ(c.loops, found->area.size());
    EXPECT_EQ(c.bounds, found->curves.size());
    EXPECT_TRUE(ZolIsInArea(found->area, c.point));
  }
}

TEST(Areas, AreCombined)
{
  const ZolArea box = Area(Box(0, 0, 10, 10), {5, 5}), beside = Area(Box(10, 0, 20, 10), {15, 5}),
                corner = Area(Box(10, 10, 15, 15), {12, 12}), inner = Area(Box(3, 3, 7, 7), {5, 5}),
                island = Area(Box(4, 4, 5, 5), {4.5, 4.5}), bar = Area(Box(4, -1, 6, 11), {5, 5}),
                disc = Area({Arc(5, 5, 2)}, {5, 5}), onSide = Area(Box(0, 0, 10, 4), {5, 2}),
                half = Area({Arc(5, 5, 2), Line(0, 5, 10, 5)}, {5, 6}),
                otherHalf = Area({Arc(5, 5, 2), Line(0, 5, 10, 5)}, {5, 4}),
                disc2 = Area({Arc(5, 5, 2, 40, 400)}, {5, 5}), touching = Area({Arc(5, 2, 2)}, {5, 2});
  // A box with a square hole, 100 - 16 = 84. It serves as an operand to show what becomes of
  // holes.
  const ZolArea ring = ZolCombineAreas(box, inner, ZolAreaOperation::Subtract);
  const struct {
    const char* what;
    const ZolArea &first, &second;
    // The three sizes hang together: added is first plus second less common, left is first less
    // common. For the bar of 2 by 12 across the box that gives 100 + 24 - 20 = 104 and 80.
    double added, common, left;
    // One number for each separate part. A ring with an island in its hole is {2, 1}; the ring cut
    // through by the bar is {3}, as the bar leaves a strip of the hole on either side.
    std::vector<std::size_t> partsOfSum, partsLeft;  // loops of each
    // Touching is enough, even at a single corner where nothing is common. An island that lies
    // free in a hole does not meet the ring.
    bool meet = true;
  } cases[] = {
      {"same", box, box, 100, 100, 0, {1}, {}},
      {"side by side", box, beside, 200, 0, 100, {1}, {1}},
      {"corner to corner", box, corner, 125, 0, 100, {1, 1}, {1}},
      {"apart", beside, island, 101, 0, 100, {1, 1}, {1}, false},
      {"one inside", box, inner, 100, 16, 84, {1}, {2}},
      {"in its hole", ring, island, 85, 0, 84, {2, 1}, {2}, false},
      {"filled hole", ring, inner, 100, 0, 84, {1}, {2}},
      {"cut through", box, bar, 104, 20, 80, {1}, {1, 1}},
      {"ring cut through", ring, bar, 100 + 4 - 16 + 8, 12, 72, {3}, {1, 1}},
      {"common side", box, onSide, 100, 40, 60, {1}, {1}},
      {"halves of a disc", half, otherHalf, 4 * ZolPI, 0, 2 * ZolPI, {1}, {1}},
      {"half of a disc", disc, half, 4 * ZolPI, 2 * ZolPI, 2 * ZolPI, {1}, {1}},
      {"discs that begin elsewhere", disc, disc2, 4 * ZolPI, 4 * ZolPI, 0, {1}, {}},
      {"hole that touches the border", box, touching, 100, 4 * ZolPI, 100 - 4 * ZolPI, {1}, {1}},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    const auto loopsOf = [](const ZolArea& area) {
      std::vector<std::size_t> loops;
      for (const ZolArea& part : ZolSeparateAreas(area)) loops.push_back(part.size());
      return loops;
    };
    const ZolArea sum = ZolCombineAreas(c.first, c.second, ZolAreaOperation::Add),
                  left = ZolCombineAreas(c.first, c.second, ZolAreaOperation::Subtract);
    EXPECT_NEAR(c.added, Measure(sum), 0.02);
    EXPECT_NEAR(c.common, Measure(ZolCombineAreas(c.first, c.second, ZolAreaOperation::Intersect)), 0.02);
    EXPECT_NEAR(c.left, Measure(left), 0.02);
    EXPECT_EQ(c.partsOfSum, loopsOf(sum));
    EXPECT_EQ(c.partsLeft, loopsOf(left));
    EXPECT_EQ(c.meet, ZolDoAreasMeet(c.first, c.second));
    // The answer must not depend on which area comes first.
    EXPECT_EQ(c.meet, ZolDoAreasMeet(c.second, c.first));
  }
}

TEST(Areas, HatchingEndsAtTheBorder)
{
  const ZolArea plate =
      Area(Box(0, 0, 40, 20) + Curves{Arc(20, 10, 6), Spline({{4, 10}, {8, 14}, {11, 10}, {4, 10}})}, {1, 1});
  // The outline, the circle and the triangle. Without both holes the checks below would say
  // little.
  ASSERT_EQ(3u, plate.size());
  const ZolMathDirection2D along(1, 1);
  std::vector<int> numbers;
  double length = 0;
  // The lines are 0.5 apart and numbered by their distance from the origin.
  for (const ZolHatchLine& line : ZolHatchArea(plate, {0, 0}, along, 0.5)) {
    for (const ZolMathPoint2D& end : {line.from, line.to}) {
      // The cross product of the unit direction with the way from the origin is the signed
      // distance of the line, and has to be its number times 0.5 at both ends.
      EXPECT_NEAR(line.number * 0.5, ZolMathVector2D(along) ^ (end - ZolMathPoint2D()), 1e-9);
      double gap = 1;
      for (const ZolAreaLoop& loop : plate)
        for (const ZolAreaEdge& edge : loop) {
          double t, first, last;
          edge.curve->Project(end, t);
          edge.curve->GetLimits(first, last);
          // A projection may fall on the curve beyond its limits, so the parameter is clamped
          // before the distance is taken. What remains is the distance to the nearest edge, which
          // must vanish.
          gap = std::min(gap, edge.curve->PointAt(std::clamp(t, first, last)).DistanceTo(end));
        }
      EXPECT_NEAR(0, gap, 1e-6) << testing::PrintToString(end);
    }
    // The middle is looked at too, as a line with both ends on the border could still run across a
    // hole.
    EXPECT_TRUE(ZolIsInArea(plate, (line.from + line.to) / 2));
    length += line.from.DistanceTo(line.to);
    numbers.push_back(line.number);
  }
  // Each line stands for a strip 0.5 wide, so their whole length times 0.5 comes near the area.
  EXPECT_NEAR(Measure(plate), length * 0.5, 2);
  // The outermost corners set the range: (40, 0) is 28.28 to one side, which holds 56 steps of
  // 0.5, and (0, 20) is 14.14 to the other, which holds 28.
  EXPECT_EQ(-56, numbers.front());
  EXPECT_EQ(28, numbers.back());
}
