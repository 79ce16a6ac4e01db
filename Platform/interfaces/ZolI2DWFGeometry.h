#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolI2DWFGeometry);

/** Marks the geometry that the user draws in a sketch. */
class ZolI2DWFGeometry : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DWFGeometry);
};

template <class T>
struct TieZolI2DWFGeometry : ZolTie<ZolI2DWFGeometry, T> {
  using ZolTie<ZolI2DWFGeometry, T>::ZolTie;
};
