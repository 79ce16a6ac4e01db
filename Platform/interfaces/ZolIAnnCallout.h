#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIAnnCallout);

/** A callout: what a view shows of another one. */
class ZolIAnnCallout : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnCallout);

public:
  /** S_OK with an object, S_FALSE without. */
  virtual HRESULT GetSpecification(ZolBaseUnknown_var& specification) = 0;
};

template <class T>
struct TieZolIAnnCallout : ZolTie<ZolIAnnCallout, T> {
  using ZolTie<ZolIAnnCallout, T>::ZolTie;
  HRESULT GetSpecification(ZolBaseUnknown_var& specification) override
  {
    return this->Target()->GetSpecification(specification);
  }
};
