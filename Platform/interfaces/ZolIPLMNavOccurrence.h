/*
 * Leads from an occurrence to the instance and to the product behind it, each given through a
 * reference to a raw pointer. As the root has no instance, a caller has to test that pointer
 * before using it.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIPLMNavInstance, ZolIPLMNavOccurrence, ZolIPLMNavReference);

/** A product where it stands below a root. */
class ZolIPLMNavOccurrence : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIPLMNavOccurrence);

public:
  /** Null for the root. */
  virtual HRESULT GetRelatedInstance(ZolIPLMNavInstance*& instance) = 0;
  /* Asked of the occurrence directly, so a caller need not go through the instance. */
  virtual HRESULT GetRelatedReference(ZolIPLMNavReference*& reference) = 0;
};

template <class T>
struct TieZolIPLMNavOccurrence : ZolTie<ZolIPLMNavOccurrence, T> {
  using ZolTie<ZolIPLMNavOccurrence, T>::ZolTie;
  HRESULT GetRelatedInstance(ZolIPLMNavInstance*& instance) override
  {
    return this->Target()->GetRelatedInstance(instance);
  }
  HRESULT GetRelatedReference(ZolIPLMNavReference*& reference) override
  {
    return this->Target()->GetRelatedReference(reference);
  }
};
