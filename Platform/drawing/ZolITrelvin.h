#pragma once
#include "ZolBaseUnknown.h"

/** Marks the document of a 2D layout. */
class ZolITrelvin : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolITrelvin);
};

template <class T>
struct TieZolITrelvin : ZolTie<ZolITrelvin, T> {
  using ZolTie<ZolITrelvin, T>::ZolTie;
};
