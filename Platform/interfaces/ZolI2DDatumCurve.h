#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolI2DDatumCurve);

/** Marks a curve of a view that remembers nothing of how it was made. */
class ZolI2DDatumCurve : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DDatumCurve);
};

template <class T>
struct TieZolI2DDatumCurve : ZolTie<ZolI2DDatumCurve, T> {
  using ZolTie<ZolI2DDatumCurve, T>::ZolTie;
};
