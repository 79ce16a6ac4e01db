#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(IDMCircle2D);

/** A circle or an arc of one, in view coordinates. */
class IDMCircle2D : public ZolBaseUnknown {
  ZOL_INTERFACE(IDMCircle2D);

public:
  virtual HRESULT GetCircleData(double center[2], double& radius) = 0;
};

template <class T>
struct TieIDMCircle2D : ZolTie<IDMCircle2D, T> {
  using ZolTie<IDMCircle2D, T>::ZolTie;
  HRESULT GetCircleData(double center[2], double& radius) override
  {
    return this->Target()->GetCircleData(center, radius);
  }
};
