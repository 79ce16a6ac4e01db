#pragma once
#include "ZolBaseUnknown.h"

/** A surface of a part. */
class ZolSurface : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolSurface);

public:
  /** The simpler surface of the same shape, such as the plane of a flat one; null without one. May raise a
   * ZolError*. */
  virtual ZolSurface* GetEquivalentSurface() = 0;
};

template <class T>
struct TieZolSurface : ZolTie<ZolSurface, T> {
  using ZolTie<ZolSurface, T>::ZolTie;
  ZolSurface* GetEquivalentSurface() override { return this->Target()->GetEquivalentSurface(); }
};
