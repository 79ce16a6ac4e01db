/*
 * Compares other segments with the line of a chamfer, within the given tolerances: whether they
 * touch it, which of them hang together with it, and at which end and to which side they leave it.
 * GetSide builds on GetCorner, which takes for granted that the neighbour has an end on the line.
 */
#include "ZolChamferLine.h"

#include <algorithm>
#include <numeric>

bool ZolChamferLine::Holds(const ZolMathPoint2D& point) const
{
  ZolMathVector2D along = _line.end - _line.start;
  along.Normalize();
  // Because the direction has length 1, the cross product is the distance from the endless line. A
  // point beyond the ends holds too: (15, 0) lies on the line from (0, 0) to (10, 0).
  return std::abs(along ^ (point - _line.start)) < _tolerances.distance;
}

ZolMathPoint2D ZolChamferLine::GetCorner(const ZolSegment& neighbour) const
{
  // If the start is not on the line, the end is returned unchecked.
  return Holds(neighbour.start) ? neighbour.start : neighbour.end;
}

bool ZolChamferLine::EndsWith(const ZolSegment& neighbour) const
{
  return std::ranges::any_of(std::initializer_list{neighbour.start, neighbour.end}, [this](const auto& end) {
    return AreEqual(end, _line.start) || AreEqual(end, _line.end);
  });
}

// Compares with the box around the two points, in whichever order they come, and not with the line
// between them. It therefore suits pieces already known to be collinear.
bool ZolChamferLine::LiesWithin(const ZolSegment& piece, const ZolMathPoint2D& from,
                                const ZolMathPoint2D& to) const
{
  const auto isBetween = [this](double x, double a, double b) {
    return x > std::min(a, b) - _tolerances.distance && x < std::max(a, b) + _tolerances.distance;
  };
  return std::ranges::all_of(std::initializer_list{piece.start, piece.end}, [&](const ZolMathPoint2D& end) {
    return isBetween(end.GetX(), from.GetX(), to.GetX()) && isBetween(end.GetY(), from.GetY(), to.GetY());
  });
}

std::vector<std::size_t> ZolChamferLine::Chain(const std::vector<ZolSegment>& pieces) const
{
  std::vector<ZolMathPoint2D> ends{_line.start, _line.end};
  const auto isReached = [&](const ZolMathPoint2D& point) {
    return std::ranges::any_of(ends, [&](const auto& end) { return AreEqual(end, point); });
  };
  std::vector<std::size_t> chained, left(pieces.size());
  // Filled from the back, so the last piece is tried first.
  std::iota(left.rbegin(), left.rend(), 0);
  const auto join = [&](std::size_t i) {
    const bool fromStart = isReached(pieces[i].start);
    if (!fromStart && !isReached(pieces[i].end)) return false;
    ends.push_back(fromStart ? pieces[i].end : pieces[i].start);
    chained.push_back(i);
    return true;
  };
  // Each joined piece offers its far end to the others, so passes go on until one joins nothing.
  // If piece 1 touches only piece 0, and piece 0 the chamfer, the first pass joins 0 and the
  // second 1.
  while (std::erase_if(left, join)) {
  }
  return chained;
}

bool ZolChamferLine::IsNull(double angle, const ZolMathVector2D& vector) const
{
  // The angle must be small, and so must the sideways drift it causes over the vector's length: a
  // long line is judged more strictly.
  return std::abs(angle) < _tolerances.angle && std::abs(angle) * vector.Norm() < _tolerances.distance;
}

ZolChamferLine::Side ZolChamferLine::GetSide(const ZolSegment& neighbour) const
{
  const ZolMathVector2D chamfer = _line.end - _line.start;
  const ZolMathPoint2D corner = GetCorner(neighbour);
  const ZolMathVector2D away = (corner == neighbour.start ? neighbour.end : neighbour.start) - corner;
  const double bend = chamfer.GetAngleTo(away);
  if (IsNull(bend, away) || IsNull(std::abs(bend) - ZolPI, away)) return Collinear;

  const ZolMathVector2D beyond = corner - _line.end;
  // In the corner itself the vector would be null and have no angle, hence the 0.
  const double place = AreEqual(corner, _line.end) ? 0 : chamfer.GetAngleTo(beyond);
  // For a chamfer from (0, 0) to (10, 0), a neighbour from (10, 0) to (15, 5) bends by 45 degrees
  // and is ForwardLeft; one from (0, 0) to (-5, 5) bends by 135 degrees and is BackwardLeft.
  if (std::abs(bend) < ZolPI / 2 && IsNull(place, beyond)) return bend > 0 ? ForwardLeft : ForwardRight;
  if (std::abs(bend) > ZolPI / 2 && IsNull(std::abs(place) - ZolPI, beyond))
    return bend > 0 ? BackwardLeft : BackwardRight;
  return Elsewhere;
}
