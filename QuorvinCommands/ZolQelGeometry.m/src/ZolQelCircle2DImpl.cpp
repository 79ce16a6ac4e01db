/*
 * Keeps a circle as its centre and a point on it, letting a new pair in only after CanBe and the
 * optional checker agree.
 */
#include "ZolQelCircle2DImpl.h"

#include "ZolIQelCircle2D.h"
#include "ZolIQelGraphicObject2D.h"

ZOL_REGISTER(ZolQelCircle2DImpl, Implementation, ZolBaseUnknown);
ZOL_TIE(ZolIQelCircle2D, ZolQelCircle2DImpl);
ZOL_TIE(ZolIQelGraphicObject2D, ZolQelCircle2DImpl);

HRESULT ZolQelCircle2DImpl::SetCircle(const ZolMathPoint2D& centre, const ZolMathPoint2D& onCircle)
{
  ZOL_CHECK_TRUE(CanBe(centre, onCircle), return E_UNEXPECTED);
  if (_checker) {
    const HRESULT allowed = _checker->Check(centre, onCircle);
    ZOL_CHECK_TRUE(SUCCEEDED(allowed));
    // S_FALSE counts as success to SUCCEEDED, yet it too refuses the circle, so the old points
    // stay.
    if (allowed != S_OK) return allowed;
  }
  _centre = centre;
  _onCircle = onCircle;
  return S_OK;
}

HRESULT ZolQelCircle2DImpl::GetCircle(ZolMathPoint2D& centre, ZolMathPoint2D& onCircle)
{
  centre = _centre;
  onCircle = _onCircle;
  return S_OK;
}

HRESULT ZolQelCircle2DImpl::SetChecker(ZolIQelCircle2DChecker* checker)
{
  _checker = checker;
  return S_OK;
}
