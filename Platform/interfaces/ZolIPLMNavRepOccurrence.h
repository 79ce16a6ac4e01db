#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIPLMNavRepInstance, ZolIPLMNavRepOccurrence, ZolIPLMNavRepReference);

/** A representation where it stands below a root: on a path it says that the pick was made in an assembly. */
class ZolIPLMNavRepOccurrence : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIPLMNavRepOccurrence);

public:
  virtual HRESULT GetRelatedInstance(ZolIPLMNavRepInstance*& instance) = 0;
  virtual HRESULT GetRelatedReference(ZolIPLMNavRepReference*& reference) = 0;
};

template <class T>
struct TieZolIPLMNavRepOccurrence : ZolTie<ZolIPLMNavRepOccurrence, T> {
  using ZolTie<ZolIPLMNavRepOccurrence, T>::ZolTie;
  HRESULT GetRelatedInstance(ZolIPLMNavRepInstance*& instance) override
  {
    return this->Target()->GetRelatedInstance(instance);
  }
  HRESULT GetRelatedReference(ZolIPLMNavRepReference*& reference) override
  {
    return this->Target()->GetRelatedReference(reference);
  }
};
