#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIIsolate);

/** Something that follows other objects, and can be cut from them. */
class ZolIIsolate : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIIsolate);

public:
  /** It stays as it is from now on. */
  virtual HRESULT Isolate(int) = 0;
};

template <class T>
struct TieZolIIsolate : ZolTie<ZolIIsolate, T> {
  using ZolTie<ZolIIsolate, T>::ZolTie;
  HRESULT Isolate(int mode) override { return this->Target()->Isolate(mode); }
};
