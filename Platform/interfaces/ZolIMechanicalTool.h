#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIMechanicalTool);

/** Marks a body of a part. */
class ZolIMechanicalTool : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMechanicalTool);
};

template <class T>
struct TieZolIMechanicalTool : ZolTie<ZolIMechanicalTool, T> {
  using ZolTie<ZolIMechanicalTool, T>::ZolTie;
};
