#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(MorvaneDrawingView);

/** A view as scripts see it: its origin on the sheet, one coordinate at a time, and whether it is the current one. */
class MorvaneDrawingView : public ZolBaseUnknown {
  ZOL_INTERFACE(MorvaneDrawingView);

public:
  virtual HRESULT SetX(double x) = 0;
  virtual HRESULT SetY(double y) = 0;
  /** The view and its sheet become current. */
  virtual HRESULT Activate() = 0;
};

template <class T>
struct TieMorvaneDrawingView : ZolTie<MorvaneDrawingView, T> {
  using ZolTie<MorvaneDrawingView, T>::ZolTie;
  HRESULT SetX(double x) override { return this->Target()->SetX(x); }
  HRESULT SetY(double y) override { return this->Target()->SetY(y); }
  HRESULT Activate() override { return this->Target()->Activate(); }
};
