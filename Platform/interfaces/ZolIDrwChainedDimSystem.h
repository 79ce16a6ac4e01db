#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwChainedDimSystem);

/** Marks a system whose dimensions begin where the one before ends. */
class ZolIDrwChainedDimSystem : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwChainedDimSystem);
};

template <class T>
struct TieZolIDrwChainedDimSystem : ZolTie<ZolIDrwChainedDimSystem, T> {
  using ZolTie<ZolIDrwChainedDimSystem, T>::ZolTie;
};
