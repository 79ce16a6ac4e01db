/*
 * Lets callers read and write the four texts around a dimension value without knowing the class
 * behind them. A call through the interface lands in the tie, which hands the same references to
 * its target and returns the target's HRESULT unchanged.
 */
#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIDrwDimText);

/** The texts that stand around a value of a dimension. */
class ZolIDrwDimText : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwDimText);

public:
  virtual HRESULT GetAssociatedTexts(ZolUnicodeString& before, ZolUnicodeString& after,
                                     ZolUnicodeString& upper, ZolUnicodeString& lower) = 0;
  /* The four texts are passed together, so to change one, read all with GetAssociatedTexts and
     pass the other three back. They share one type: a swapped pair still compiles. */
  virtual HRESULT SetAssociatedTexts(const ZolUnicodeString& before, const ZolUnicodeString& after,
                                     const ZolUnicodeString& upper, const ZolUnicodeString& lower) = 0;
};

template <class T>
struct TieZolIDrwDimText : ZolTie<ZolIDrwDimText, T> {
  using ZolTie<ZolIDrwDimText, T>::ZolTie;
  HRESULT GetAssociatedTexts(ZolUnicodeString& before, ZolUnicodeString& after, ZolUnicodeString& upper,
                             ZolUnicodeString& lower) override
  {
    return this->Target()->GetAssociatedTexts(before, after, upper, lower);
  }
  HRESULT SetAssociatedTexts(const ZolUnicodeString& before, const ZolUnicodeString& after,
                             const ZolUnicodeString& upper, const ZolUnicodeString& lower) override
  {
    return this->Target()->SetAssociatedTexts(before, after, upper, lower);
  }
};
