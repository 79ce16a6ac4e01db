#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIAttributesDescription);

/** Types that have attributes. */
class ZolIAttributesDescription : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAttributesDescription);

public:
  /** Appends them in the order of their declaration; `inherited` 1 adds those of the types above. */
  virtual HRESULT ListAttributes(ZolListValZolAttributeInfos& attributes, unsigned char inherited) = 0;
};

template <class T>
struct TieZolIAttributesDescription : ZolTie<ZolIAttributesDescription, T> {
  using ZolTie<ZolIAttributesDescription, T>::ZolTie;
  HRESULT ListAttributes(ZolListValZolAttributeInfos& attributes, unsigned char inherited) override
  {
    return this->Target()->ListAttributes(attributes, inherited);
  }
};
