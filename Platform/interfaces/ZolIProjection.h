#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIProjection);

/** Marks the profile of a callout that shows where a projected view looks. */
class ZolIProjection : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIProjection);
};

template <class T>
struct TieZolIProjection : ZolTie<ZolIProjection, T> {
  using ZolTie<ZolIProjection, T>::ZolTie;
};
