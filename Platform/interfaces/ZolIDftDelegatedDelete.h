#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftDelegatedDelete);

/** Offered by what has to be deleted by itself, not as an element among others. */
class ZolIDftDelegatedDelete : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftDelegatedDelete);

public:
  virtual HRESULT Delete() = 0;
};

template <class T>
struct TieZolIDftDelegatedDelete : ZolTie<ZolIDftDelegatedDelete, T> {
  using ZolTie<ZolIDftDelegatedDelete, T>::ZolTie;
  HRESULT Delete() override { return this->Target()->Delete(); }
};
