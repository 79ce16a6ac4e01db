#pragma once
#include <optional>

#include "ZolMath2D.h"
#include "ZolTypes.h"

ZOL_FORWARD(IDMCurve2D, ZolI2DGeometricOperators);

/**
 * A point that is being snapped, and what still holds it: a curve, or the line on which it has come to lie. It does not
 * leave either, and a second line fixes it.
 */
class ZolSnappedPoint {
public:
  /** Curve and operators, which may be null, outlive it. */
  ZolSnappedPoint(const ZolMathPoint2D& point, const IDMCurve2D_var& curve,
                  const ZolI2DGeometricOperators_var& operators, bool fixed)
      : _point(point), _curve(curve), _operators(operators), _isFixed(fixed)
  {}

  const ZolMathPoint2D& Get() const { return _point; }
  bool IsFixed() const { return _isFixed; }

  /** S_FALSE when the point lies beyond an end of the curve. */
  HRESULT PutOnCurve();
  HRESULT PutOnLine(const ZolMathLine2D& line);
  /** Moves onto a line through a candidate, as far as the point is free. False when it cannot get there. The direction
   * then points from the candidate to the point. */
  bool SnapOn(const ZolMathPoint2D& candidate, ZolMathVector2D& direction);

private:
  /** False when the curve does not tell its ends. */
  bool IsInside(double parameter, bool& isInside) const;
  /** Moves to where the line meets the curve; false when it does not. */
  bool MeetCurve(const ZolMathLine2D& line, double& t);

  ZolMathPoint2D _point;
  const IDMCurve2D_var& _curve;
  const ZolI2DGeometricOperators_var& _operators;
  std::optional<ZolMathLine2D> _held;  // the point only moves along it
  bool _isFixed, _hasSnapped = false;
};
