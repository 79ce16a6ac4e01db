/*
 * Does the geometry of an annotation's box, which may be turned, and of the frame around it.
 * Places are fractions of the two edges: At turns them into points and Measure turns points back.
 * Anchors and leader places come from fixed fractions, frames from the outlines in ZolFrameShape,
 * and the hot points on the sides from sending box places through GetFramePointTowards.
 */
#include "ZolAnnotationBox.h"

#include <utility>

#include "ZolFrameShape.h"

namespace {

struct PlaceInBox {
  double u, v;
};

// The sign is dropped and 0 counts as 1. Codes run down each column, then to the right: 6 gives
// place 5, so u = 0.5 and v = 0, the bottom middle.
PlaceInBox GetAnchorPlace(int anchorCode)
{
  const int digit = std::abs(anchorCode % 10);
  const int place = digit ? digit - 1 : 0;
  return {place / 3 * 0.5, 1 - place % 3 * 0.5};
}

constexpr PlaceInBox s_leaderPlaces[ZolAnnotationBox::LeaderLocations] = {
    {0, 1}, {1, 1}, {1, 0}, {0, 0}, {0.5, 1}, {1, 0.5}, {0.5, 0}, {0, 0.5}, {0.5, 0.5}};

}  // namespace

bool ZolIsMirror(const ZolMathTransformation2D& similarity)
{
  // Mirroring reverses the turn from one axis to the other, which makes the cross product of their
  // images negative.
  return (similarity * ZolMathVector2D(1, 0) ^ similarity * ZolMathVector2D(0, 1)) < 0;
}

ZolAnnotationBox ZolAnnotationBox::Place(const ZolMathPoint2D& position, int anchorCode, double angle,
                                         const ZolMathVector2D& size)
{
  const ZolMathVector2D direction(std::cos(angle), std::sin(angle));
  ZolAnnotationBox box{position, direction * size.GetX(), direction.Turned90() * size.GetY()};
  // The box first stands with its corner at the position, then moves back by the way to its
  // anchor: 10 by 4, unturned, code 5 at (20, 10) gives the corner (15, 8).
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
  // Clamping gives the nearest place in the box, so a point within 1e-6 of it counts as covered,
  // even when the box has no width.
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
    // Compares the sine of the angle between the way and the side with 0.15, so the way has to
    // leave the side by about 8.6 degrees.
    if (way * out > Steepest * way.Norm() * out.Norm()) return location;
  }
  return GetLeaderLocation(Top).DistanceTo(point) < GetLeaderLocation(Bottom).DistanceTo(point) ? Top
                                                                                                : Bottom;
}

std::vector<ZolMathPoint2D> ZolAnnotationBox::GetFrame(int frameType) const
{
  const ZolMathVector2D toRight = -height.Turned90();  // an empty text has no width
  std::vector<ZolMathPoint2D> points;
  // toRight is as long as the height, so shift counts in box heights whatever the width.
  for (const auto& [x, y, shift] : ZolFrameShape::Find(frameType).outline)
    points.push_back(At(x, y) + toRight * shift);
  return points;
}

ZolMathPoint2D ZolAnnotationBox::GetNearestFramePoint(const ZolMathPoint2D& point, int frameType) const
{
  if (ZolFrameShape::Find(frameType).isRound) {
    // Measured in fractions, the round frame is a circle of radius 0.5. The centre itself has no
    // direction and gets the left middle.
    const ZolMathVector2D fromCentre = Measure(point) - ZolMathPoint2D(0.5, 0.5);
    return fromCentre.Norm() > 0 ? At(0.5 + fromCentre.GetX() / fromCentre.Norm() / 2,
                                      0.5 + fromCentre.GetY() / fromCentre.Norm() / 2)
                                 : At(0, 0.5);
  }
  const std::vector<ZolMathPoint2D> corners = GetFrame(frameType);
  // Starting from the last corner makes the first side the one that closes the outline.
  ZolMathPoint2D nearest = corners.back(), from = corners.back();
  for (const ZolMathPoint2D& to : corners) {
    const ZolMathVector2D side = to - from;
    const double along = side.Norm2() > 0 ? std::clamp((point - from) * side / side.Norm2(), 0.0, 1.0) : 0;
    const ZolMathPoint2D found = from + side * along;
    if (found.DistanceTo(point) < nearest.DistanceTo(point)) nearest = found;
    from = to;
  }
  return nearest;
}

ZolMathPoint2D ZolAnnotationBox::GetFramePointTowards(const ZolMathPoint2D& point, int frameType) const
{
  // On a round frame that method already goes outwards from the centre.
  if (ZolFrameShape::Find(frameType).isRound) return GetNearestFramePoint(point, frameType);
  const ZolMathPoint2D centre = At(0.5, 0.5);
  const ZolMathVector2D way = point - centre;
  const std::vector<ZolMathPoint2D> corners = GetFrame(frameType);
  ZolMathPoint2D from = corners.back();
  for (const ZolMathPoint2D& to : corners) {
    const ZolMathVector2D side = to - from, toSide = from - centre;
    from = to;
    const double slope = way ^ side;
    if (slope == 0) continue;
    // Where the two lines cross: onSide from 0 to 1 keeps to this side, and onWay below 1 means
    // that the point lies beyond it. A point inside the frame finds no such side and is returned
    // as it is.
    const double onSide = (toSide ^ way) / slope, onWay = (toSide ^ side) / slope;
    if (onSide >= 0 && onSide <= 1 && onWay > 0 && onWay < 1) return centre + way * onWay;
  }
  return point;
}

void ZolAnnotationBox::GetHotPoints(int frameType, ZolListValZolMathPoint2D& points) const
{
  const ZolFrameShape& shape = ZolFrameShape::Find(frameType);
  const auto add = [&](double u, double v) { points.Append(GetFramePointTowards(At(u, v), frameType)); };
  add(0, shape.hotPoints[0]);
  if (shape.hasHotPointsAbove) add(0.5, 1);
  add(1, shape.hotPoints[1]);
  if (shape.hasHotPointsAbove) add(0.5, 0);
  if (!shape.hasHotCorners) return;
  for (const ZolMathPoint2D& corner : {At(0, 0), At(0, 1), At(1, 1), At(1, 0)}) points.Append(corner);
}
