#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIPrdObject);

/** Anything that leads to a product. */
class ZolIPrdObject : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIPrdObject);

public:
  /* The iid names the interface wanted. Because of the void** the compiler cannot check that the
     caller's pointer has the matching type. */
  virtual HRESULT GetReferenceProduct(const ZolClassId& iid, void** product) = 0;
};

template <class T>
struct TieZolIPrdObject : ZolTie<ZolIPrdObject, T> {
  using ZolTie<ZolIPrdObject, T>::ZolTie;
  HRESULT GetReferenceProduct(const ZolClassId& iid, void** product) override
  {
    return this->Target()->GetReferenceProduct(iid, product);
  }
};
