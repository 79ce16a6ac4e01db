#pragma once
#include "ZolIQelCircle2DChecker.h"
#include "ZolQelGraphicObject2DImpl.h"

class ZolQelCircle2DImpl : public ZolQelGraphicObject2DImpl {
  ZOL_CLASS(ZolQelCircle2DImpl);

public:
  explicit ZolQelCircle2DImpl(double tolerance) : ZolQelGraphicObject2DImpl(tolerance) {}

  /** Whether these make a circle of some size. */
  bool CanBe(const ZolMathPoint2D& centre, const ZolMathPoint2D& onCircle) const
  {
    return centre.DistanceTo(onCircle) > _tolerance;
  }
  HRESULT SetCircle(const ZolMathPoint2D& centre, const ZolMathPoint2D& onCircle);
  HRESULT GetCircle(ZolMathPoint2D& centre, ZolMathPoint2D& onCircle);
  HRESULT SetChecker(ZolIQelCircle2DChecker* checker);

private:
  ZolMathPoint2D _centre, _onCircle{100, 0};
  ZolVar<ZolIQelCircle2DChecker> _checker;
};
