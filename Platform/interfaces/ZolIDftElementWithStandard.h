#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftElementWithStandard, ZolIDftStandard);

/** Views and annotations answer the standard of their drawing. */
class ZolIDftElementWithStandard : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftElementWithStandard);

public:
  /** With a reference for the caller. */
  virtual HRESULT GetStandard(ZolIDftStandard** standard) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDftElementWithStandard : ZolTie<ZolIDftElementWithStandard, T> {
  using ZolTie<ZolIDftElementWithStandard, T>::ZolTie;
  HRESULT GetStandard(ZolIDftStandard** standard) override { return this->Target()->GetStandard(standard); }
};
