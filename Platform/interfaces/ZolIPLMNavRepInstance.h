#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIPLMNavRepInstance, ZolIPLMNavRepReference);

/** A representation used in a product. */
class ZolIPLMNavRepInstance : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIPLMNavRepInstance);

public:
  virtual HRESULT GetReference(ZolIPLMNavRepReference*& reference) = 0;
  /** Appends the occurrences under the father: one as a rule. Each has a reference for the caller. */
  virtual HRESULT ListOccurrences(ZolBaseUnknown* fatherOccurrence,
                                  ZolListPtrZolIPLMComponent& occurrences) = 0;
};

template <class T>
struct TieZolIPLMNavRepInstance : ZolTie<ZolIPLMNavRepInstance, T> {
  using ZolTie<ZolIPLMNavRepInstance, T>::ZolTie;
  HRESULT GetReference(ZolIPLMNavRepReference*& reference) override
  {
    return this->Target()->GetReference(reference);
  }
  HRESULT ListOccurrences(ZolBaseUnknown* fatherOccurrence, ZolListPtrZolIPLMComponent& occurrences) override
  {
    return this->Target()->ListOccurrences(fatherOccurrence, occurrences);
  }
};
