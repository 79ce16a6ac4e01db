#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIMfPlane);

/** Marks a plane feature of a part. */
class ZolIMfPlane : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMfPlane);
};

template <class T>
struct TieZolIMfPlane : ZolTie<ZolIMfPlane, T> {
  using ZolTie<ZolIMfPlane, T>::ZolTie;
};
