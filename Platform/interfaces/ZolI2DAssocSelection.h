#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolI2DAssocSelection);

/** Marks an element of a view that stands for something in space, and follows it. */
class ZolI2DAssocSelection : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DAssocSelection);
};

template <class T>
struct TieZolI2DAssocSelection : ZolTie<ZolI2DAssocSelection, T> {
  using ZolTie<ZolI2DAssocSelection, T>::ZolTie;
};
