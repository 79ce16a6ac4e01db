#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIPLMNavInstance, ZolIPLMNavReference);

/** A product used in another one. */
class ZolIPLMNavInstance : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIPLMNavInstance);

public:
  virtual HRESULT GetReference(ZolIPLMNavReference*& reference) = 0;
  /** Appends the occurrences under the father: one as a rule. Each has a reference for the caller. */
  virtual HRESULT ListOccurrences(ZolBaseUnknown* fatherOccurrence,
                                  ZolListPtrZolIPLMComponent& occurrences) = 0;
};

template <class T>
struct TieZolIPLMNavInstance : ZolTie<ZolIPLMNavInstance, T> {
  using ZolTie<ZolIPLMNavInstance, T>::ZolTie;
  HRESULT GetReference(ZolIPLMNavReference*& reference) override
  {
    return this->Target()->GetReference(reference);
  }
  HRESULT ListOccurrences(ZolBaseUnknown* fatherOccurrence, ZolListPtrZolIPLMComponent& occurrences) override
  {
    return this->Target()->ListOccurrences(fatherOccurrence, occurrences);
  }
};
