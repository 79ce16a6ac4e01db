#include "ZolViewMakeUp.h"

#include "MorvaneDrawingView.h"
#include "ZolIDftViewMakeUp.h"
#include "ZolILinkableObject.h"
#include "ZolViewObject.h"

ZOL_REGISTER(ZolViewMakeUp, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIDftViewMakeUp, ZolViewMakeUp);
ZOL_TIE(ZolILinkableObject, ZolViewMakeUp);

int ZolViewMakeUp::IsNull() const { return !_view || _view->IsNull(); }

ZolISpecObject* ZolViewMakeUp::GetFather()
{
  if (_view) _view->AddRef();
  return _view;
}

ZolBaseUnknown* ZolViewMakeUp::GetContainer() { return _view ? _view->GetContainer() : nullptr; }

ZolBaseUnknown* ZolViewMakeUp::GetDocument() { return _view ? _view->GetDocument() : nullptr; }

HRESULT ZolViewMakeUp::GetScale(double& scale) { return _view ? _view->GetScale(scale) : E_FAIL; }

HRESULT ZolViewMakeUp::SetScale(double scale) { return _view ? _view->SetScale(scale) : E_FAIL; }

HRESULT ZolViewMakeUp::GetAngle(double& radians)
{
  if (!_view) return E_FAIL;
  radians = _view->GetAngle();
  return S_OK;
}

HRESULT ZolViewMakeUp::GetOrigin(double& x, double& y)
{
  if (!_view) return E_FAIL;
  _view->GetPosition().Get(x, y);
  return S_OK;
}

HRESULT ZolViewMakeUp::GetDrawingView(MorvaneDrawingView** view)
{
  ZOL_CHECK_PTR(view, return E_INVALIDARG);
  *view = MorvaneDrawingView_var::__CastTo(_view);
  return *view ? S_OK : E_FAIL;
}
