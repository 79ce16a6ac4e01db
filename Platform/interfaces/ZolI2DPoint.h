#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolI2DPoint);

/** Marks a point drawn by the user. */
class ZolI2DPoint : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DPoint);
};

template <class T>
struct TieZolI2DPoint : ZolTie<ZolI2DPoint, T> {
  using ZolTie<ZolI2DPoint, T>::ZolTie;
};
