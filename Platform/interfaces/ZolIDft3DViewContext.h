/*
 * Lets a caller ask a view for its scale, which comes back directly, without a result code beside
 * it.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDft3DViewContext);

/** Views that lie in space. */
class ZolIDft3DViewContext : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDft3DViewContext);

public:
  virtual double GetScale() = 0;
};

template <class T>
struct TieZolIDft3DViewContext : ZolTie<ZolIDft3DViewContext, T> {
  using ZolTie<ZolIDft3DViewContext, T>::ZolTie;
  double GetScale() override { return this->Target()->GetScale(); }
};
