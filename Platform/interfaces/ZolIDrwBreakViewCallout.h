#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwBreakViewCallout);

/** Marks the callout of a break in its own view. */
class ZolIDrwBreakViewCallout : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwBreakViewCallout);
};

template <class T>
struct TieZolIDrwBreakViewCallout : ZolTie<ZolIDrwBreakViewCallout, T> {
  using ZolTie<ZolIDrwBreakViewCallout, T>::ZolTie;
};
