#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQelLightTableModelObservable);

/** The table under creation, as its observers see it. */
class ZolIQelLightTableModelObservable : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQelLightTableModelObservable, 0x0FEDE88A48364472, 0x99C7E9AF2B697EFF);

public:
  /** Kept weakly. */
  virtual HRESULT AddObserver(ZolBaseUnknown* observer) = 0;
  virtual HRESULT RemoveObserver(ZolBaseUnknown* observer) = 0;
  virtual HRESULT NotifyDimensionChange() = 0;
  virtual HRESULT NotifyAnchorPointChange() = 0;
};
