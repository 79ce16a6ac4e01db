/*
 * Offers an attribute's value as text only, whatever its kind; the tie passes the call on to the
 * object it wraps.
 */
#pragma once
#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIVrnValue);

/** The value of an attribute. */
class ZolIVrnValue : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIVrnValue);

public:
  virtual ZolUnicodeString GetString() = 0;
};

template <class T>
struct TieZolIVrnValue : ZolTie<ZolIVrnValue, T> {
  using ZolTie<ZolIVrnValue, T>::ZolTie;
  ZolUnicodeString GetString() override { return this->Target()->GetString(); }
};
