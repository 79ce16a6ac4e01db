#pragma once
#include "ZolBaseUnknown.h"
#include "ZolString.h"

ZOL_FORWARD(ZolIAdpPLMIdentificator, ZolIPLMComponent);

/** A component of the product structure: reference, instance or occurrence of a product or of a
 * representation. */
class ZolIPLMComponent : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIPLMComponent);

public:
  /** The name of its type. */
  virtual HRESULT GetAdapterType(ZolString& type) = 0;
  /** An opaque value that is equal for the same component. */
  virtual HRESULT GetIdentificator(ZolIAdpPLMIdentificator_var& identificator) = 0;
};

template <class T>
struct TieZolIPLMComponent : ZolTie<ZolIPLMComponent, T> {
  using ZolTie<ZolIPLMComponent, T>::ZolTie;
  HRESULT GetAdapterType(ZolString& type) override { return this->Target()->GetAdapterType(type); }
  HRESULT GetIdentificator(ZolIAdpPLMIdentificator_var& identificator) override
  {
    return this->Target()->GetIdentificator(identificator);
  }
};
