#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIAnnPickableInSymbol);

/** An annotation of a label. */
class ZolIAnnPickableInSymbol : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnPickableInSymbol);

public:
  /** Whether it can be changed in the label's instances. */
  virtual HRESULT GetPickable(unsigned char& flag) { return E_NOTIMPL; }
  virtual HRESULT SetPickable(unsigned char flag) { return E_NOTIMPL; }
  virtual HRESULT GetSymbol(ZolBaseUnknown_var& label) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIAnnPickableInSymbol : ZolTie<ZolIAnnPickableInSymbol, T> {
  using ZolTie<ZolIAnnPickableInSymbol, T>::ZolTie;
  HRESULT GetPickable(unsigned char& flag) override { return this->Target()->GetPickable(flag); }
  HRESULT SetPickable(unsigned char flag) override { return this->Target()->SetPickable(flag); }
  HRESULT GetSymbol(ZolBaseUnknown_var& label) override { return this->Target()->GetSymbol(label); }
};
