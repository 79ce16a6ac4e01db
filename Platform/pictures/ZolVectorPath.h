#pragma once
#include <optional>
#include <vector>

#include "ZolMath2D.h"

/** Lines, curves and arcs one after the other, in any number of parts: what vector files draw and fill. */
class ZolVectorPath {
public:
  struct Piece {
    enum Kind { Line, Curve, Arc } kind;
    ZolMathPoint2D end;
    /** Of a curve its two control points; of an arc its centre and the ends of two radii, and the place at an angle is
     * centre + first cos + second sin. */
    ZolMathPoint2D points[3] = {};
    double from = 0, to = 0;

    /** Of an arc. */
    ZolMathPoint2D PointAt(double angle) const
    {
      return points[0] + (points[1] - points[0]) * std::cos(angle) +
             (points[2] - points[0]) * std::sin(angle);
    }
  };
  struct Part {
    ZolMathPoint2D start;
    std::vector<Piece> pieces;
    bool isClosed = false;

    ZolMathPoint2D GetEnd() const { return pieces.empty() ? start : pieces.back().end; }
  };

  void MoveTo(ZolMathPoint2D point);
  void LineTo(const ZolMathPoint2D& point);
  void CurveTo(const ZolMathPoint2D& control1, const ZolMathPoint2D& control2, const ZolMathPoint2D& end);
  /** Begins a part, or goes on with a line to the start of the arc. */
  void ArcTo(const ZolMathPoint2D& centre, const ZolMathVector2D& first, const ZolMathVector2D& second,
             double from, double to);
  /** Of a circle; angles in radians. */
  void ArcTo(const ZolMathPoint2D& centre, double radius, double from, double to)
  {
    ArcTo(centre, {radius, 0}, {0, radius}, from, to);
  }
  void Close();

  bool IsEmpty() const { return _parts.empty(); }
  /** Where the next piece begins; (0, 0) for an empty path. */
  ZolMathPoint2D GetCurrent() const;
  const std::vector<Part>& GetParts() const { return _parts; }
  void Transform(const ZolMathTransformation2D& map);
  void Append(const ZolVectorPath& other);
  /** All numbers are finite, and no place is farther away than any paper is long. */
  bool IsSound() const;

private:
  void Add(const Piece& piece);

  std::vector<Part> _parts;
  std::size_t _size = 0;
};

/** Of the circle through three points; none when they lie in a line. */
std::optional<ZolMathPoint2D> ZolFindCentre(const ZolMathPoint2D& first, const ZolMathPoint2D& second,
                                            const ZolMathPoint2D& third);
