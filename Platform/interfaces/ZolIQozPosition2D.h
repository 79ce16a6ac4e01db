#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQozPosition2D);

/** The scale of a view, searched along a path. */
class ZolIQozPosition2D : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQozPosition2D);

public:
  virtual HRESULT GetScale(double& scale) = 0;
};

template <class T>
struct TieZolIQozPosition2D : ZolTie<ZolIQozPosition2D, T> {
  using ZolTie<ZolIQozPosition2D, T>::ZolTie;
  HRESULT GetScale(double& scale) override { return this->Target()->GetScale(scale); }
};
