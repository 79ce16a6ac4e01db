#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolITTRSGeometry);

/** Marks geometry that tolerances refer to. */
class ZolITTRSGeometry : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolITTRSGeometry);
};

template <class T>
struct TieZolITTRSGeometry : ZolTie<ZolITTRSGeometry, T> {
  using ZolTie<ZolITTRSGeometry, T>::ZolTie;
};
