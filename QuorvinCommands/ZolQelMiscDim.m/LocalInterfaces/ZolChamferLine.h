#pragma once
// How the lines around a chamfer lie to it. Everything is in view coordinates.

#include <vector>

#include "ZolMath2D.h"

struct ZolSegment {
  ZolMathPoint2D start, end;
  ZolMathPoint2D GetMiddle() const { return (start + end) / 2; }
};

/** A line that may be a chamfer. It runs from its start to its end, and others leave it to the left or to the right. */
class ZolChamferLine {
public:
  /** Nearer points are equal; smaller angles, in radians, are null. */
  struct Tolerances {
    double distance, angle;
  };
  ZolChamferLine(const ZolSegment& line, const Tolerances& tolerances) : _line(line), _tolerances(tolerances)
  {}

  /** On the line or where it would go on. */
  bool Holds(const ZolMathPoint2D& point) const;
  /** The end of a neighbour that lies on this line. */
  ZolMathPoint2D GetCorner(const ZolSegment& neighbour) const;
  /** They have an end in common. */
  bool EndsWith(const ZolSegment& neighbour) const;
  /** A piece of this line between two points of it. */
  bool LiesWithin(const ZolSegment& piece, const ZolMathPoint2D& from, const ZolMathPoint2D& to) const;

  /** The indexes of those that hang together with the chamfer over common ends: edges of a part come in pieces. */
  std::vector<std::size_t> Chain(const std::vector<ZolSegment>& pieces) const;

  /** Forward ones begin at the end of the chamfer or beyond and bend on, backward ones the same at its start. */
  enum Side { Elsewhere, Collinear, ForwardLeft, BackwardLeft, BackwardRight, ForwardRight };
  Side GetSide(const ZolSegment& neighbour) const;

private:
  bool AreEqual(const ZolMathPoint2D& a, const ZolMathPoint2D& b) const
  {
    return a.DistanceTo(b) < _tolerances.distance;
  }
  /** Too small to count, also at the far end of the vector. */
  bool IsNull(double angle, const ZolMathVector2D& vector) const;

  ZolSegment _line;
  Tolerances _tolerances;
};
