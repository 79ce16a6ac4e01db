#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIImmOccurrenceNavigate, ZolIPLMNavReference);

/** An occurrence on the way to its product. */
class ZolIImmOccurrenceNavigate : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIImmOccurrenceNavigate);

public:
  virtual HRESULT GetReference(ZolIPLMNavReference*& reference) = 0;
};

template <class T>
struct TieZolIImmOccurrenceNavigate : ZolTie<ZolIImmOccurrenceNavigate, T> {
  using ZolTie<ZolIImmOccurrenceNavigate, T>::ZolTie;
  HRESULT GetReference(ZolIPLMNavReference*& reference) override
  {
    return this->Target()->GetReference(reference);
  }
};
