/*
 * Gives access to the upper and lower designation of a tolerance, with a tie that forwards both
 * calls and their HRESULT to an implementation class.
 */
#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIDrwDimToleranceAlphaNum);

/** A tolerance given by designations such as "H7". */
class ZolIDrwDimToleranceAlphaNum : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwDimToleranceAlphaNum);

public:
  virtual HRESULT GetTexts(ZolUnicodeString& upper, ZolUnicodeString& lower) = 0;
  virtual HRESULT SetTexts(const ZolUnicodeString& upper, const ZolUnicodeString& lower) = 0;
};

/* T needs GetTexts and SetTexts with matching parameters, since the interface has no default
   bodies to fall back on. */
template <class T>
struct TieZolIDrwDimToleranceAlphaNum : ZolTie<ZolIDrwDimToleranceAlphaNum, T> {
  using ZolTie<ZolIDrwDimToleranceAlphaNum, T>::ZolTie;
  HRESULT GetTexts(ZolUnicodeString& upper, ZolUnicodeString& lower) override
  {
    return this->Target()->GetTexts(upper, lower);
  }
  HRESULT SetTexts(const ZolUnicodeString& upper, const ZolUnicodeString& lower) override
  {
    return this->Target()->SetTexts(upper, lower);
  }
};
