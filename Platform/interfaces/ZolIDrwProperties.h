#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwProperties);

/** Brings an annotation or dimension up to date after a change of its properties. */
class ZolIDrwProperties : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwProperties);

public:
  /** Recomputes it and tells its representations. */
  virtual HRESULT Refresh(const int& context = 0) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDrwProperties : ZolTie<ZolIDrwProperties, T> {
  using ZolTie<ZolIDrwProperties, T>::ZolTie;
  HRESULT Refresh(const int& context) override { return this->Target()->Refresh(context); }
};
