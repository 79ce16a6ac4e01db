#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolI3DCompassPilot);

/** The 3D compass of a window. */
class ZolI3DCompassPilot : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI3DCompassPilot);

public:
  /** It leaves the object on which it lies. */
  virtual HRESULT Reset() = 0;
};

template <class T>
struct TieZolI3DCompassPilot : ZolTie<ZolI3DCompassPilot, T> {
  using ZolTie<ZolI3DCompassPilot, T>::ZolTie;
  HRESULT Reset() override { return this->Target()->Reset(); }
};
