#pragma once
#include "ZolIQelPolygon2DChecker.h"
#include "ZolQelGraphicObject2DImpl.h"

/** At first a triangle that takes polygons which are not simple, and then shows in its invalid attributes. */
class ZolQelPolygon2DImpl : public ZolQelGraphicObject2DImpl {
  ZOL_CLASS(ZolQelPolygon2DImpl);

public:
  explicit ZolQelPolygon2DImpl(double tolerance);

  HRESULT SetPoints(const ZolListValZolMathPoint2D& vertices);
  HRESULT GetPoints(ZolListValZolMathPoint2D& vertices);
  HRESULT SetChecker(ZolIQelPolygon2DChecker* checker);

  HRESULT SetInvalidGraphicAttributeSet(const ZolGraphicAttributeSet& attributes) override;
  HRESULT GetGraphicAttributeSet(ZolGraphicAttributeSet& attributes) override;

private:
  HRESULT Check(const ZolListValZolMathPoint2D& vertices);

  ZolListValZolMathPoint2D _vertices{{0, 0}, {100, 0}, {0, 100}};
  ZolGraphicAttributeSet _invalidAttributes;
  ZolVar<ZolIQelPolygon2DChecker> _checker;
};
