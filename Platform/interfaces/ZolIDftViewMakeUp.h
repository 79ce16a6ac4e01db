#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(MorvaneDrawingView, ZolIDftViewMakeUp);

/** The make-up of a view: its place on the sheet as a feature of its own. Main and background views have none. */
class ZolIDftViewMakeUp : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftViewMakeUp);

public:
  virtual HRESULT GetScale(double& scale) = 0;
  virtual HRESULT SetScale(double scale) = 0;
  /** In radians. */
  virtual HRESULT GetAngle(double& radians) = 0;
  virtual HRESULT GetOrigin(double& x, double& y) = 0;
  /** The automation object that sets x and y. */
  virtual HRESULT GetDrawingView(MorvaneDrawingView** view) = 0;
};

template <class T>
struct TieZolIDftViewMakeUp : ZolTie<ZolIDftViewMakeUp, T> {
  using ZolTie<ZolIDftViewMakeUp, T>::ZolTie;
  HRESULT GetScale(double& scale) override { return this->Target()->GetScale(scale); }
  HRESULT SetScale(double scale) override { return this->Target()->SetScale(scale); }
  HRESULT GetAngle(double& radians) override { return this->Target()->GetAngle(radians); }
  HRESULT GetOrigin(double& x, double& y) override { return this->Target()->GetOrigin(x, y); }
  HRESULT GetDrawingView(MorvaneDrawingView** view) override { return this->Target()->GetDrawingView(view); }
};
