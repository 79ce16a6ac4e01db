/*
 * Offers a view's placement through a separate feature that stores no values of its own. Calls are
 * passed to the view found as its parent, and fail with E_FAIL once there is none.
 */
#include "ZolViewMakeUp.h"

#include "MorvaneDrawingView.h"
#include "ZolIDftViewMakeUp.h"
#include "ZolViewObject.h"

ZOL_REGISTER(ZolViewMakeUp, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIDftViewMakeUp, ZolViewMakeUp);

ZolViewMakeUp::ZolViewMakeUp(ZolViewObject* view) : ZolFeatureObject("DrwViewMakeUp") { Accompany(view); }

ZolViewObject* ZolViewMakeUp::GetViewObject() const { return dynamic_cast<ZolViewObject*>(GetParent()); }

HRESULT ZolViewMakeUp::GetScale(double& scale)
{
  return GetViewObject() ? GetViewObject()->GetScale(scale) : E_FAIL;
}

// The view's own rules apply: a locked view or a scale outside its limits is refused, and that
// result is returned.
HRESULT ZolViewMakeUp::SetScale(double scale)
{
  return GetViewObject() ? GetViewObject()->SetScale(scale) : E_FAIL;
}

HRESULT ZolViewMakeUp::GetAngle(double& radians)
{
  if (!GetViewObject()) return E_FAIL;
  radians = GetViewObject()->GetAngle();
  return S_OK;
}

HRESULT ZolViewMakeUp::GetOrigin(double& x, double& y)
{
  if (!GetViewObject()) return E_FAIL;
  GetViewObject()->GetPosition().Get(x, y);
  return S_OK;
}

HRESULT ZolViewMakeUp::GetDrawingView(MorvaneDrawingView** view)
{
  ZOL_CHECK_PTR(view, return E_INVALIDARG);
  *view = MorvaneDrawingView_var::__CastTo(GetViewObject());
  return *view ? S_OK : E_FAIL;
}
