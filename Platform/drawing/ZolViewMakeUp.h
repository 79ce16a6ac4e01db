#pragma once
#include "ZolFeatureObject.h"

class ZolViewObject;

/** The make-up of a view: the view's placement as a feature of its own. It is no element of the tree or of paths. */
class ZolViewMakeUp : public ZolFeatureObject {
  ZOL_CLASS(ZolViewMakeUp);

public:
  explicit ZolViewMakeUp(ZolViewObject* view) : ZolFeatureObject("DrwViewMakeUp"), _view(view) {}
  ZolViewObject* GetViewObject() const { return _view; }
  /** The view is gone. */
  void Forget() { _view = nullptr; }

  int IsNull() const override;
  ZolISpecObject* GetFather() override;
  ZolBaseUnknown* GetContainer() override;
  ZolBaseUnknown* GetDocument();

  HRESULT GetScale(double& scale);
  HRESULT SetScale(double scale);
  HRESULT GetAngle(double& radians);
  HRESULT GetOrigin(double& x, double& y);
  HRESULT GetDrawingView(MorvaneDrawingView** view);

private:
  ZolViewObject* _view;
};
