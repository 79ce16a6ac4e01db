#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolITrelvin);

/** Marks the document of a 2D layout. */
class ZolITrelvin : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolITrelvin);
};

template <class T>
struct TieZolITrelvin : ZolTie<ZolITrelvin, T> {
  using ZolTie<ZolITrelvin, T>::ZolTie;
};
