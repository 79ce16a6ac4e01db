#pragma once
#include "ZolBaseUnknown.h"

/** Marks generated elements that carry links to 3D. */
class ZolIDrwConnector : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwConnector);
};

template <class T>
struct TieZolIDrwConnector : ZolTie<ZolIDrwConnector, T> {
  using ZolTie<ZolIDrwConnector, T>::ZolTie;
};
