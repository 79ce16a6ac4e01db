/*
 * Keeps a polygon's vertices and judges them by an optional checker, at one of two moments. A
 * strict checker is asked in SetPoints and keeps refused vertices out. One that isn't strict lets
 * them in and is asked in GetGraphicAttributeSet, which then gives the attributes for invalid
 * shapes.
 */
#include "ZolQelPolygon2DImpl.h"

#include "ZolIQelGraphicObject2D.h"
#include "ZolIQelPolygon2D.h"
#include "ZolQelPolygon2DCheckers.h"

ZOL_REGISTER(ZolQelPolygon2DImpl, Implementation, ZolBaseUnknown);
ZOL_TIE(ZolIQelPolygon2D, ZolQelPolygon2DImpl);
ZOL_TIE(ZolIQelGraphicObject2D, ZolQelPolygon2DImpl);

ZolQelPolygon2DImpl::ZolQelPolygon2DImpl(double tolerance)
    : ZolQelGraphicObject2DImpl(tolerance),
      _checker(ZolTake<ZolIQelPolygon2DChecker>(new ZolQelPolygon2DCheckerSimple(0, tolerance)))
{}

HRESULT ZolQelPolygon2DImpl::SetPoints(const ZolListValZolMathPoint2D& vertices)
{
  ZOL_CHECK_TRUE(vertices.Size() >= 3, return E_UNEXPECTED);
  // AreApart compares every pair, so a first vertex repeated at the end is refused.
  if (!AreApart(vertices)) return S_FALSE;
  if (_checker && _checker->IsStrict()) {
    const HRESULT valid = Check(vertices);
    if (valid != S_OK) return valid;
  }
  _vertices = vertices;
  return S_OK;
}

HRESULT ZolQelPolygon2DImpl::GetPoints(ZolListValZolMathPoint2D& vertices)
{
  vertices = _vertices;
  return S_OK;
}

HRESULT ZolQelPolygon2DImpl::SetChecker(ZolIQelPolygon2DChecker* checker)
{
  _checker = checker;
  return S_OK;
}

HRESULT ZolQelPolygon2DImpl::SetInvalidGraphicAttributeSet(const ZolGraphicAttributeSet& attributes)
{
  _invalidAttributes = attributes;
  return S_OK;
}

HRESULT ZolQelPolygon2DImpl::GetGraphicAttributeSet(ZolGraphicAttributeSet& attributes)
{
  // A strict checker has let only valid vertices in.
  const HRESULT valid = _checker && !_checker->IsStrict() ? Check(_vertices) : S_OK;
  if (valid == S_OK) return ZolQelGraphicObject2DImpl::GetGraphicAttributeSet(attributes);
  // A result such as S_FALSE still comes with attributes to draw with.
  attributes = _invalidAttributes;
  return valid;
}

HRESULT ZolQelPolygon2DImpl::Check(const ZolListValZolMathPoint2D& vertices)
{
  // Callers must have tested _checker for null.
  const HRESULT valid = _checker->Check(vertices);
  ZOL_CHECK_TRUE(SUCCEEDED(valid));
  return valid;
}
