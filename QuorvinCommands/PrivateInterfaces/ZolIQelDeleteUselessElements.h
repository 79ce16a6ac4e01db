#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIQelDeleteUselessElements);

/** A drawing that knows which of its elements nothing uses any more. */
class ZolIQelDeleteUselessElements : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQelDeleteUselessElements, 0x4A7C5D90E0AC4100, 0x9C0B0D7392A0B4C6);

public:
  virtual HRESULT GetUselessElements(ZolListValZolBaseUnknown_var& elements) = 0;
  /** For the user; never empty, also when there are none. */
  virtual HRESULT GetUselessElementsDescription(ZolUnicodeString& description) = 0;
  virtual HRESULT DeleteUselessElements() = 0;
};

template <class T>
struct TieZolIQelDeleteUselessElements : ZolTie<ZolIQelDeleteUselessElements, T> {
  using ZolTie<ZolIQelDeleteUselessElements, T>::ZolTie;
  HRESULT GetUselessElements(ZolListValZolBaseUnknown_var& elements) override
  {
    return this->Target()->GetUselessElements(elements);
  }
  HRESULT GetUselessElementsDescription(ZolUnicodeString& description) override
  {
    return this->Target()->GetUselessElementsDescription(description);
  }
  HRESULT DeleteUselessElements() override { return this->Target()->DeleteUselessElements(); }
};

/** For drawings that answer only a part of it. */
class ZolIQelDeleteUselessElementsAdapter : public ZolBaseUnknown {
public:
  virtual HRESULT GetUselessElements(ZolListValZolBaseUnknown_var&) { return E_NOTIMPL; }
  virtual HRESULT GetUselessElementsDescription(ZolUnicodeString&) { return E_NOTIMPL; }
  virtual HRESULT DeleteUselessElements() { return E_NOTIMPL; }
};
