#pragma once
#include "ZolQelGraphicObject2DImpl.h"

class ZolQelPolyline2DImpl : public ZolQelGraphicObject2DImpl {
  ZOL_CLASS(ZolQelPolyline2DImpl);

public:
  explicit ZolQelPolyline2DImpl(double tolerance) : ZolQelGraphicObject2DImpl(tolerance) {}

  HRESULT SetPoints(const ZolListValZolMathPoint2D& vertices);
  HRESULT GetPoints(ZolListValZolMathPoint2D& vertices);

private:
  ZolListValZolMathPoint2D _vertices{{0, 0}, {100, 0}};
};
