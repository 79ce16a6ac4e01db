#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIMeasurableCurve);

/** Marks a curve that can be measured. */
class ZolIMeasurableCurve : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMeasurableCurve);
};

template <class T>
struct TieZolIMeasurableCurve : ZolTie<ZolIMeasurableCurve, T> {
  using ZolTie<ZolIMeasurableCurve, T>::ZolTie;
};
