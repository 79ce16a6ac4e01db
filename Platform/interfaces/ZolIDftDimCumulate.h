#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftDimCumulate);

/** Tells whether a dimension is cumulated. */
class ZolIDftDimCumulate : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftDimCumulate);

public:
  /** S_OK when it is, E_FAIL when not: callers test for 0 or for success. */
  virtual HRESULT IsCumulated() = 0;
};

template <class T>
struct TieZolIDftDimCumulate : ZolTie<ZolIDftDimCumulate, T> {
  using ZolTie<ZolIDftDimCumulate, T>::ZolTie;
  HRESULT IsCumulated() override { return this->Target()->IsCumulated(); }
};
