#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIMfPoint);

/** Marks a point feature of a part. */
class ZolIMfPoint : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMfPoint);
};

template <class T>
struct TieZolIMfPoint : ZolTie<ZolIMfPoint, T> {
  using ZolTie<ZolIMfPoint, T>::ZolTie;
};
