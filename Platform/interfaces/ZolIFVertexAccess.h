#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIFVertexAccess);

/** Marks a vertex of a solid. */
class ZolIFVertexAccess : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIFVertexAccess);
};

template <class T>
struct TieZolIFVertexAccess : ZolTie<ZolIFVertexAccess, T> {
  using ZolTie<ZolIFVertexAccess, T>::ZolTie;
};
