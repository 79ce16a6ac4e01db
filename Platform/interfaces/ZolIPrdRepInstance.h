#pragma once
#include "ZolBaseUnknown.h"
#include "ZolString.h"

ZOL_FORWARD(ZolIPrdRepInstance);

/** A representation used in a product, by the type of what it holds. */
class ZolIPrdRepInstance : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIPrdRepInstance);

public:
  virtual HRESULT GetRepresentationType(ZolString& type) = 0;
};

template <class T>
struct TieZolIPrdRepInstance : ZolTie<ZolIPrdRepInstance, T> {
  using ZolTie<ZolIPrdRepInstance, T>::ZolTie;
  HRESULT GetRepresentationType(ZolString& type) override
  {
    return this->Target()->GetRepresentationType(type);
  }
};
