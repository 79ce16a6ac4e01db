#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIMeasurableSurface);

/** Marks a surface that can be measured. */
class ZolIMeasurableSurface : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMeasurableSurface);
};

template <class T>
struct TieZolIMeasurableSurface : ZolTie<ZolIMeasurableSurface, T> {
  using ZolTie<ZolIMeasurableSurface, T>::ZolTie;
};
