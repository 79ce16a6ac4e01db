#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolI2DSplineCurve);

/** Marks a smooth curve through points. */
class ZolI2DSplineCurve : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DSplineCurve);
};

template <class T>
struct TieZolI2DSplineCurve : ZolTie<ZolI2DSplineCurve, T> {
  using ZolTie<ZolI2DSplineCurve, T>::ZolTie;
};
