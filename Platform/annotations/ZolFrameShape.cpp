/*
 * Holds the shapes of frames by number: their outline, the room they leave for a text and their
 * hot points. Between joins two ends into a frame with straight lines above and below, MakePolygon
 * puts corners on a circle, and MakeAll collects these and some shapes set by hand. Find builds
 * this table at its first call and then hands out references into it. GetSizeAround works from the
 * figures of the shape found.
 */
#include "ZolFrameShape.h"

#include <algorithm>
#include <map>

#include "ZolAnnotationBox.h"
#include "ZolAnnotationFrame.h"

namespace {

typedef ZolFrameShape Shape;

/** The left or right end of a frame between two straight lines: points from the bottom up, by their height and their distance from
 * the end of the box, in heights. */
typedef std::vector<std::pair<double, double>> End;

End MakeRound()
{
  End end;
  constexpr int Count = 16;
  for (int i = 0; i <= Count; ++i) {
    // Runs along a half circle from the bottom up: 0 gives height 0 and distance 0.5, 8 gives 0.5
    // and 0, 16 gives 1 and 0.5.
    const double angle = ZolPI * i / Count;
    end.emplace_back(0.5 - std::cos(angle) / 2, 0.5 - std::sin(angle) / 2);
  }
  return end;
}

Shape Between(const End& left, const End& right)
{
  Shape shape;
  const auto addToLeft = [&shape](const End::value_type& point) {
    shape.outline.push_back({0, point.first, point.second});
    shape.left = std::max(shape.left, point.second);
  };
  addToLeft(left.front());
  for (const auto& [y, inwards] : right) {
    // Inwards is to the left here, hence the minus. In a box 40 wide and 10 high, a distance of
    // 0.5 puts the corner at 40 - 5 = 35.
    shape.outline.push_back({1, y, -inwards});
    shape.right = std::max(shape.right, inwards);
  }
  // From the top down, without the lowest point, which already opens the outline; so it runs round
  // once and repeats no corner.
  std::for_each(left.rbegin(), left.rend() - 1, addToLeft);
  return shape;
}

/** With its corners on the circle in the box, the first one at the top. */
Shape MakePolygon(int corners)
{
  Shape shape;
  for (int i = 0; i < corners; ++i) {
    const double angle = ZolPI * (0.5 + 2.0 * i / corners);
    shape.outline.push_back({0.5 + std::cos(angle) / 2, 0.5 + std::sin(angle) / 2});
  }
  // The sides come nearer to the centre than the corners. For a hexagon 1 / cos 30° is 1.155, and
  // with that the circle around the text just fits between them.
  shape.growth = 1 / std::cos(ZolPI / corners);
  return shape;
}

std::map<int, Shape> MakeAll()
{
  const End flat = {{0, 0}, {1, 0}}, pointed = {{0, 0.5}, {0.5, 0}, {1, 0.5}}, round = MakeRound(),
            cut = {{0, 0.25}, {0.25, 0}, {0.75, 0}, {1, 0.25}}, notched = {{0, 0}, {0.5, 0.25}, {1, 0}};
  Shape rectangle = Between(flat, flat);
  rectangle.hasHotCorners = true;
  Shape square = rectangle;
  square.growth = std::sqrt(0.5);

  Shape circle = MakePolygon(32);
  circle.isRound = true;
  circle.growth = 1;
  Shape ellipse = circle;
  ellipse.growth = 0;
  // The largest such rectangle: its corners touch the ellipse, as 0.5 + 0.5 = 1.
  ellipse.width = ellipse.height = std::sqrt(0.5);

  Shape diamond;
  diamond.outline = {{0.5, 0}, {1, 0.5}, {0.5, 1}, {0, 0.5}};
  diamond.width = diamond.height = 0.5;
  Shape triangle = diamond;
  triangle.outline = {{0, 0}, {1, 0}, {0.5, 1}};
  // The text takes the lower half, from 0 to 0.5, where the triangle is still at least half as
  // wide as its base.
  triangle.middle = 0.25;
  triangle.hotPoints[0] = triangle.hotPoints[1] = 0;

  Shape ribbon = Between(notched, notched), slanted = Between({{0, 0}, {1, 0.4}}, {{0, 0.4}, {1, 0}});
  ribbon.hasHotPointsAbove = slanted.hasHotPointsAbove = false;
  slanted.hotPoints[0] = 0, slanted.hotPoints[1] = 1;

  return {{1, rectangle},
          {2, square},
          {ZolAnnotationBox::CircleFrame, circle},
          {4, ellipse},
          {5, diamond},
          {6, triangle},
          {7, Between(flat, pointed)},
          {8, Between(pointed, flat)},
          {9, Between(pointed, pointed)},
          {10, Between(round, round)},
          {11, Between(cut, cut)},
          {12, Between(flat, round)},
          {13, Between(round, flat)},
          {14, ribbon},
          {15, MakePolygon(5)},
          {16, MakePolygon(6)},
          {17, MakePolygon(7)},
          {18, MakePolygon(8)},
          {19, MakePolygon(9)},
          {21, slanted}};
}

}  // namespace

const Shape& ZolFrameShape::Find(int frameType)
{
  static const std::map<int, Shape> all = MakeAll();
  // 52 is looked up as 2, the square.
  const auto found = all.find(frameType > 50 ? frameType - 50 : frameType);
  return found == all.end() ? all.at(1) : found->second;
}

ZolMathVector2D ZolFrameShape::GetSizeAround(const ZolMathVector2D& text) const
{
  constexpr double Margin = ZolAnnotationFrame::Margin;
  if (growth > 0) {
    // The diagonal is that of the bare text. Were the margin 1, a text of 32 by 42 would have 30
    // by 40 without it, so 50 + 1 = 51: a circle gets 51, a square the 42 of its height.
    const double around = (text - ZolMathVector2D(2, 2) * Margin).Norm() + Margin;
    const double side = std::max({text.GetX(), text.GetY(), around * growth});
    return {side, side};
  }
  const double high = text.GetY() / height;
  // The ends grow with the height, so that comes first: 40 by 10 between two pointed ends needs 40
  // + (0.5 + 0.5) * 10 = 50.
  return {text.GetX() / width + (left + right) * high, high};
}
