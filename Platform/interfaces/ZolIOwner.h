#pragma once
#include "ZolBaseUnknown.h"
#include "ZolString.h"

ZOL_FORWARD(ZolIOwner);

/** Tells by a tag on whose behalf an element was made. */
class ZolIOwner : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIOwner);

public:
  virtual HRESULT SetOwner(const ZolString& tag) = 0;
};

template <class T>
struct TieZolIOwner : ZolTie<ZolIOwner, T> {
  using ZolTie<ZolIOwner, T>::ZolTie;
  HRESULT SetOwner(const ZolString& tag) override { return this->Target()->SetOwner(tag); }
};
