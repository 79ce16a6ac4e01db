#pragma once
#include "ZolBaseUnknown.h"

/** Marks a curve of a part. */
class ZolCurve : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolCurve);
};

template <class T>
struct TieZolCurve : ZolTie<ZolCurve, T> {
  using ZolTie<ZolCurve, T>::ZolTie;
};
