#include "ZolAnnotationBox.h"

namespace {

struct PlaceInBox {
  double u, v;
};

PlaceInBox GetAnchorPlace(int anchorCode)
{
  const int digit = std::abs(anchorCode % 10);
  const int place = digit ? digit - 1 : 0;
  return {place / 3 * 0.5, 1 - place % 3 * 0.5};
}

constexpr PlaceInBox s_leaderPlaces[ZolAnnotationBox::LeaderLocations] = {
    {0, 1}, {1, 1}, {1, 0}, {0, 0}, {0.5, 1}, {1, 0.5}, {0.5, 0}, {0, 0.5}, {0.5, 0.5}};

// The same shapes exist fitted to the text and, 50 higher, with a size of their own.
int GetFrameShape(int frameType) { return frameType > 50 ? frameType - 50 : frameType; }

}  // namespace

double ZolGetReadingAngle(double angle)
{
  constexpr double tolerance = 1e-3;  // what looks upright is read as upright
  const double x = std::cos(angle), y = std::sin(angle);
  return x < -tolerance || (x < tolerance && y < 0) ? std::remainder(angle + ZolPI, 2 * ZolPI) : angle;
}

ZolAnnotationBox ZolAnnotationBox::Place(const ZolMathPoint2D& position, int anchorCode, double angle,
                                         const ZolMathVector2D& size)
{
  const ZolMathVector2D direction(std::cos(angle), std::sin(angle));
  ZolAnnotationBox box{position, direction * size.GetX(), direction.Turned90() * size.GetY()};
  box.corner = position - (box.GetAnchor(anchorCode) - box.corner);
  return box;
}

ZolMathPoint2D ZolAnnotationBox::Measure(const ZolMathPoint2D& point) const
{
  const auto along = [&](const ZolMathVector2D& edge) {
    return edge.Norm2() > 0 ? (point - corner) * edge / edge.Norm2() : 0;
  };
  return {along(width), along(height)};
}

bool ZolAnnotationBox::Covers(const ZolMathPoint2D& point) const
{
  const ZolMathPoint2D place = Measure(point);
  return At(std::clamp(place.GetX(), 0.0, 1.0), std::clamp(place.GetY(), 0.0, 1.0)).DistanceTo(point) < 1e-6;
}

ZolMathPoint2D ZolAnnotationBox::GetAnchor(int anchorCode) const
{
  const PlaceInBox place = GetAnchorPlace(anchorCode);
  return At(place.u, place.v);
}

ZolMathPoint2D ZolAnnotationBox::GetLeaderLocation(int location) const
{
  const PlaceInBox& place = s_leaderPlaces[std::clamp(location, 1, LeaderLocations) - 1];
  return At(place.u, place.v);
}

int ZolAnnotationBox::GetNearestLeaderLocation(const ZolMathPoint2D& point) const
{
  constexpr int Top = 5, Right = 6, Bottom = 7, Left = 8;
  constexpr double Steepest = 0.15;  // a line that hardly leaves the side would run along the characters
  const ZolMathVector2D toLeft = height.Turned90();  // an empty text has no width
  for (const auto& [location, out] : {std::pair(Left, toLeft), {Right, toLeft * -1}}) {
    const ZolMathVector2D way = point - GetLeaderLocation(location);
    if (way * out > Steepest * way.Norm() * out.Norm()) return location;
  }
  return GetLeaderLocation(Top).DistanceTo(point) < GetLeaderLocation(Bottom).DistanceTo(point) ? Top
                                                                                                : Bottom;
}

std::vector<ZolMathPoint2D> ZolAnnotationBox::GetFrame(int frameType) const
{
  if (GetFrameShape(frameType) != CircleFrame) return {At(0, 0), At(1, 0), At(1, 1), At(0, 1)};
  constexpr int Count = 32;
  std::vector<ZolMathPoint2D> points;
  for (int i = 0; i < Count; ++i) {
    const double angle = 2 * ZolPI * i / Count;
    points.push_back(At(0.5 + std::cos(angle) / 2, 0.5 + std::sin(angle) / 2));
  }
  return points;
}

ZolMathPoint2D ZolAnnotationBox::GetNearestFramePoint(const ZolMathPoint2D& point, int frameType) const
{
  ZolMathPoint2D place = Measure(point);
  if (GetFrameShape(frameType) == CircleFrame) {
    const ZolMathVector2D fromCentre = place - ZolMathPoint2D(0.5, 0.5);
    return fromCentre.Norm() > 0 ? At(0.5 + fromCentre.GetX() / fromCentre.Norm() / 2,
                                      0.5 + fromCentre.GetY() / fromCentre.Norm() / 2)
                                 : At(0, 0.5);
  }
  double u = std::clamp(place.GetX(), 0.0, 1.0), v = std::clamp(place.GetY(), 0.0, 1.0);
  const bool isInside = u > 0 && u < 1 && v > 0 && v < 1;
  if (isInside) {
    const double toSide = std::min(u, 1 - u) * width.Norm(), toTop = std::min(v, 1 - v) * height.Norm();
    (toSide <= toTop ? u : v) = std::round(toSide <= toTop ? u : v);
  }
  return At(u, v);
}

ZolMathPoint2D ZolAnnotationBox::GetFramePointTowards(const ZolMathPoint2D& point, int frameType) const
{
  if (GetFrameShape(frameType) == CircleFrame) return GetNearestFramePoint(point, frameType);
  const ZolMathVector2D way = Measure(point) - ZolMathPoint2D(0.5, 0.5);
  const double length = 2 * std::max(std::abs(way.GetX()), std::abs(way.GetY()));
  if (length <= 1) return point;
  return At(0.5 + way.GetX() / length, 0.5 + way.GetY() / length);
}

void ZolAnnotationBox::GetHotPoints(int frameType, ZolListValZolMathPoint2D& points) const
{
  const int shape = GetFrameShape(frameType);
  const bool isPointed = shape == 14 || shape == 21;  // at its left and right end
  const bool isRectangle = shape <= 2 || shape == 20;
  points.Append(At(0, 0.5));
  if (!isPointed) points.Append(At(0.5, 1));
  points.Append(At(1, 0.5));
  if (!isPointed) points.Append(At(0.5, 0));
  if (!isRectangle) return;
  for (const ZolMathPoint2D& corner : {At(0, 0), At(0, 1), At(1, 1), At(1, 0)}) points.Append(corner);
}
