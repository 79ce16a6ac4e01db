/*
 * Gathers lines, curves and arcs into parts, each with a start and the pieces that follow it. The
 * drawing methods go through Add, which limits the number of pieces and opens a part where none is
 * open, so a caller may draw without MoveTo. GetCurrent tells where the next piece begins, and
 * ArcTo uses it to bridge a gap. Transform and IsSound work on the parts gathered so far.
 */
#include "ZolVectorPath.h"

#include <algorithm>

#include "ZolVectorReaders.h"

void ZolVectorPath::MoveTo(ZolMathPoint2D point)
{
  // A part without pieces is replaced, so of several moves in a row only the last remains. The
  // point comes by value because Add passes the start of the very part that may be removed here.
  if (!_parts.empty() && _parts.back().pieces.empty()) _parts.pop_back();
  _parts.push_back({point, {}});
}

void ZolVectorPath::Add(const Piece& piece)
{
  constexpr std::size_t Largest = 1'000'000;
  if (++_size > Largest) throw ZolRefusedFile();
  if (_parts.empty()) MoveTo({0, 0});
  if (_parts.back().isClosed) MoveTo(_parts.back().start);
  _parts.back().pieces.push_back(piece);
}

void ZolVectorPath::LineTo(const ZolMathPoint2D& point) { Add({Piece::Line, point}); }

void ZolVectorPath::CurveTo(const ZolMathPoint2D& control1, const ZolMathPoint2D& control2,
                            const ZolMathPoint2D& end)
{
  Add({Piece::Curve, end, {control1, control2}});
}

void ZolVectorPath::ArcTo(const ZolMathPoint2D& centre, const ZolMathVector2D& first,
                          const ZolMathVector2D& second, double from, double to)
{
  Piece arc{Piece::Arc, {}, {centre, centre + first, centre + second}, from, to};
  const ZolMathPoint2D start = arc.PointAt(from);
  arc.end = arc.PointAt(to);
  // A gap below a millionth of the radii counts as rounding and gets no line.
  const double near = 1e-6 * (first.Norm() + second.Norm());
  if (_parts.empty() || _parts.back().isClosed)
    MoveTo(start);
  else if (GetCurrent().DistanceTo(start) > near)
    LineTo(start);
  // Nobody sees that it is bent, and its centre may lie anywhere.
  constexpr double Straight = 1e-3;
  if (std::abs(to - from) < Straight)
    LineTo(arc.end);
  else
    Add(arc);
}

void ZolVectorPath::Close()
{
  if (!_parts.empty()) _parts.back().isClosed = true;
}

ZolMathPoint2D ZolVectorPath::GetCurrent() const
{
  if (_parts.empty()) return {};
  return _parts.back().isClosed ? _parts.back().start : _parts.back().GetEnd();
}

void ZolVectorPath::Transform(const ZolMathTransformation2D& map)
{
  for (Part& part : _parts) {
    part.start = map * part.start;
    for (Piece& piece : part.pieces) {
      piece.end = map * piece.end;
      // Under an affine map the moved centre and radius ends still describe the arc, so its angles
      // stay.
      for (ZolMathPoint2D& point : piece.points) point = map * point;
    }
  }
}

void ZolVectorPath::Append(const ZolVectorPath& other)
{
  _parts.insert(_parts.end(), other._parts.begin(), other._parts.end());
}

bool ZolVectorPath::IsSound() const
{
  const auto isSound = [](const ZolMathPoint2D& point) { return ZolIsOnPaper(point); };
  return std::ranges::all_of(_parts, [&](const Part& part) {
    return isSound(part.start) && std::ranges::all_of(part.pieces, [&](const Piece& piece) {
             return isSound(piece.end) && std::ranges::all_of(piece.points, isSound) &&
                    std::isfinite(piece.from) && std::isfinite(piece.to);
           });
  });
}

std::optional<ZolMathPoint2D> ZolFindCentre(const ZolMathPoint2D& first, const ZolMathPoint2D& second,
                                            const ZolMathPoint2D& third)
{
  // Reckoned from the first point: (0, 0), (2, 0) and (0, 2) give an area of 8 and the offset (8,
  // 8) / 8, so the centre is (1, 1).
  const ZolMathVector2D a = second - first, b = third - first;
  const double area = 2 * (a ^ b);
  if (area == 0) return std::nullopt;
  return first + ZolMathVector2D(b.GetY() * a.Norm2() - a.GetY() * b.Norm2(),
                                 a.GetX() * b.Norm2() - b.GetX() * a.Norm2()) /
                     area;
}
