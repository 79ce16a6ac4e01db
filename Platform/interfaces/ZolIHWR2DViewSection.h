#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIHWR2DViewSection);

/** A section through shapes. */
class ZolIHWR2DViewSection : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIHWR2DViewSection);

public:
  /** Null when it has none. */
  virtual HRESULT GetPlaneElement(ZolBaseUnknown_var& plane) = 0;
};

template <class T>
struct TieZolIHWR2DViewSection : ZolTie<ZolIHWR2DViewSection, T> {
  using ZolTie<ZolIHWR2DViewSection, T>::ZolTie;
  HRESULT GetPlaneElement(ZolBaseUnknown_var& plane) override
  {
    return this->Target()->GetPlaneElement(plane);
  }
};
