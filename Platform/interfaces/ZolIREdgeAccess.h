#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIREdgeAccess);

/** Marks an edge of a solid. */
class ZolIREdgeAccess : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIREdgeAccess);
};

template <class T>
struct TieZolIREdgeAccess : ZolTie<ZolIREdgeAccess, T> {
  using ZolTie<ZolIREdgeAccess, T>::ZolTie;
};
