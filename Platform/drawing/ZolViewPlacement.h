#pragma once
#include "ZolMath2D.h"

/** Where a view lies on its sheet: its point p stands at position + R(angle)·scale·p. */
struct ZolViewPlacement {
  ZolMathPoint2D position;
  ZolNumber angle = 0;  // in radians
  ZolNumber scale = 1;

  ZolMathVector2D ToSheet(const ZolMathVector2D& v) const
  {
    const double c = std::cos(angle), s = std::sin(angle);
    return ZolMathVector2D(c * v.GetX() - s * v.GetY(), s * v.GetX() + c * v.GetY()) * scale;
  }
  ZolMathVector2D ToView(const ZolMathVector2D& v) const
  {
    const double c = std::cos(angle), s = std::sin(angle);
    return ZolMathVector2D(c * v.GetX() + s * v.GetY(), c * v.GetY() - s * v.GetX()) / scale;
  }
  ZolMathPoint2D ToSheet(const ZolMathPoint2D& p) const { return position + ToSheet(p - ZolMathPoint2D()); }
  ZolMathPoint2D ToView(const ZolMathPoint2D& p) const { return ZolMathPoint2D() + ToView(p - position); }

  /** The map from view to sheet coordinates. */
  ZolMathTransformation2D GetTransformation() const
  {
    const ZolMathVector2D x = ToSheet(ZolMathVector2D(1, 0)), y = ToSheet(ZolMathVector2D(0, 1));
    return {x.GetX(), x.GetY(), y.GetX(), y.GetY(), position.GetX(), position.GetY()};
  }
  bool operator==(const ZolViewPlacement&) const = default;
};
