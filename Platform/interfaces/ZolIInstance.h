#pragma once
#include "ZolBaseUnknown.h"

class ZolString;
class ZolUnicodeString;
ZOL_FORWARD(ZolIInstance);

/** An object of the database that was created or opened. */
class ZolIInstance : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIInstance);

public:
  /** E_FAIL for an attribute that it does not have. */
  virtual HRESULT GetValue(const ZolString& attribute, ZolUnicodeString& value) = 0;
};

template <class T>
struct TieZolIInstance : ZolTie<ZolIInstance, T> {
  using ZolTie<ZolIInstance, T>::ZolTie;
  HRESULT GetValue(const ZolString& attribute, ZolUnicodeString& value) override
  {
    return this->Target()->GetValue(attribute, value);
  }
};
