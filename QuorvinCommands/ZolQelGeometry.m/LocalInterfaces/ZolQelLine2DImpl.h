#pragma once
#include "ZolQelGraphicObject2DImpl.h"

class ZolQelLine2DImpl : public ZolQelGraphicObject2DImpl {
  ZOL_CLASS(ZolQelLine2DImpl);

public:
  explicit ZolQelLine2DImpl(double tolerance) : ZolQelGraphicObject2DImpl(tolerance) {}

  /** These answer S_FALSE, and change nothing, when the line would be too short. */
  HRESULT SetPoints(const ZolMathPoint2D& first, const ZolMathPoint2D& second);
  HRESULT MovePoint(const ZolMathTransformation2D& move, int index);
  HRESULT MoveLine(const ZolMathTransformation2D& move);
  HRESULT GetPoints(ZolMathPoint2D& first, ZolMathPoint2D& second);

private:
  ZolMathPoint2D _first, _second{100, 0};
};
