#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwCumulatedDimSystem);

/** Marks a system whose dimensions all start at one origin. */
class ZolIDrwCumulatedDimSystem : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwCumulatedDimSystem);
};

template <class T>
struct TieZolIDrwCumulatedDimSystem : ZolTie<ZolIDrwCumulatedDimSystem, T> {
  using ZolTie<ZolIDrwCumulatedDimSystem, T>::ZolTie;
};
