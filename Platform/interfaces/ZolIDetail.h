#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDetail);

/** The part of a view that a detail callout calls out. */
class ZolIDetail : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDetail);

public:
  virtual HRESULT GetGeometry(ZolBaseUnknown_var& geometry) = 0;
};

template <class T>
struct TieZolIDetail : ZolTie<ZolIDetail, T> {
  using ZolTie<ZolIDetail, T>::ZolTie;
  HRESULT GetGeometry(ZolBaseUnknown_var& geometry) override { return this->Target()->GetGeometry(geometry); }
};
