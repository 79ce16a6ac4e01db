#pragma once
#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIAlias);

/** The name that the user sees. */
class ZolIAlias : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAlias);

public:
  virtual HRESULT GetAlias(ZolUnicodeString& alias) = 0;
  /** Equal names are not refused. */
  virtual HRESULT SetAlias(const ZolUnicodeString& alias) = 0;
};

template <class T>
struct TieZolIAlias : ZolTie<ZolIAlias, T> {
  using ZolTie<ZolIAlias, T>::ZolTie;
  HRESULT GetAlias(ZolUnicodeString& alias) override { return this->Target()->GetAlias(alias); }
  HRESULT SetAlias(const ZolUnicodeString& alias) override { return this->Target()->SetAlias(alias); }
};
