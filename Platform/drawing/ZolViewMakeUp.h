#pragma once
#include "ZolFeatureObject.h"

class ZolViewObject;
ZOL_FORWARD(MorvaneDrawingView);

/** The make-up of a view: the view's placement as a feature of its own. It is no element of the tree or of paths. */
class ZolViewMakeUp : public ZolFeatureObject {
  ZOL_CLASS(ZolViewMakeUp);

public:
  explicit ZolViewMakeUp(ZolViewObject* view);
  /** Null once the view is gone. */
  ZolViewObject* GetViewObject() const;

  HRESULT GetScale(double& scale);
  HRESULT SetScale(double scale);
  HRESULT GetAngle(double& radians);
  HRESULT GetOrigin(double& x, double& y);
  HRESULT GetDrawingView(MorvaneDrawingView** view);
};
