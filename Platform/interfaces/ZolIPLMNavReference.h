#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIPLMNavReference);

/** A product by itself. */
class ZolIPLMNavReference : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIPLMNavReference);

public:
  /** Appends the direct instances, of products and representations, each with a reference for the caller.
   * The numbers are 1 and 3. */
  virtual HRESULT ListInstances(ZolListPtrZolIPLMComponent& instances, int depth, int kind) = 0;
};

template <class T>
struct TieZolIPLMNavReference : ZolTie<ZolIPLMNavReference, T> {
  using ZolTie<ZolIPLMNavReference, T>::ZolTie;
  HRESULT ListInstances(ZolListPtrZolIPLMComponent& instances, int depth, int kind) override
  {
    return this->Target()->ListInstances(instances, depth, kind);
  }
};
