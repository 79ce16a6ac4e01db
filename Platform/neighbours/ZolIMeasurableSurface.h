#pragma once
#include "ZolBaseUnknown.h"

/** Marks a surface that can be measured. */
class ZolIMeasurableSurface : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMeasurableSurface);
};

template <class T>
struct TieZolIMeasurableSurface : ZolTie<ZolIMeasurableSurface, T> {
  using ZolTie<ZolIMeasurableSurface, T>::ZolTie;
};
