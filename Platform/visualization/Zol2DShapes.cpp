/*
 * Computes the extents of the shared shapes and copies their coordinates into flat float rows, x
 * before y. Reps and primitives both take their boxes from here, so a change to one GetBox affects
 * both.
 */
#include "Zol2DShapes.h"

#include <cmath>

namespace {

Zol2DBoundingBox BoxOf(const std::vector<float>& points)
{
  Zol2DBoundingBox box;
  // No points leave the box Empty; an unpaired last number is skipped.
  for (std::size_t i = 0; i + 1 < points.size(); i += 2) box.AddPoint(points[i], points[i + 1]);
  return box;
}

}  // namespace

std::vector<float> ZolToFloats(const std::vector<ZolMathPoint2D>& points)
{
  std::vector<float> numbers;
  numbers.reserve(2 * points.size());
  for (const ZolMathPoint2D& point : points) {
    numbers.push_back(static_cast<float>(point.GetX()));
    numbers.push_back(static_cast<float>(point.GetY()));
  }
  return numbers;
}

Zol2DBoundingBox ZolLineShape::GetBox() const { return BoxOf(points); }

ZolPolygonShape::ZolPolygonShape(int contours, const int* counts, const float* points, int fillMode)
    : fillMode(fillMode)
{
  // A null array leaves a polygon without contours or points, whose box is Empty.
  if (!counts || !points) return;
  int total = 0;
  for (int i = 0; i < contours; ++i) {
    // A negative count becomes 0 but keeps its place: 4, -1, 3 is stored as 4, 0, 3 and reads 14
    // floats.
    this->counts.push_back(std::max(counts[i], 0));
    total += this->counts.back();
  }
  this->points.assign(points, points + 2 * total);
}

Zol2DBoundingBox ZolPolygonShape::GetBox() const { return BoxOf(points); }

Zol2DBoundingBox ZolArcShape::GetBox() const
{
  // A negative radius would otherwise swap the minimum and maximum.
  const float r = std::abs(radius);
  return {centre.GetX() - r, centre.GetX() + r, centre.GetY() - r, centre.GetY() + r};
}

Zol2DBoundingBox ZolTextShape::GetBox() const
{
  const ZolTextBox room(at, text, height, alignment, angle);
  Zol2DBoundingBox box;
  // All four corners are needed, because in a turned text any of them can be the outermost.
  for (const ZolMathPoint2D& corner :
       {room.corner, room.corner + room.along, room.corner + room.up, room.corner + room.along + room.up})
    box.AddPoint(static_cast<float>(corner.GetX()), static_cast<float>(corner.GetY()));
  return box;
}
