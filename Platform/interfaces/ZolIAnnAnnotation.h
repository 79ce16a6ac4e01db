#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIAnnAnnotation, ZolIView);

/** What holds an annotation. */
class ZolIAnnAnnotation : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnAnnotation);

public:
  /** The label that owns it; S_FALSE and an empty handle outside a label. */
  virtual HRESULT GetOwnerSymbol(ZolBaseUnknown_var& label) { return E_NOTIMPL; }
  virtual HRESULT GetView(ZolIView_var& view) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIAnnAnnotation : ZolTie<ZolIAnnAnnotation, T> {
  using ZolTie<ZolIAnnAnnotation, T>::ZolTie;
  HRESULT GetOwnerSymbol(ZolBaseUnknown_var& label) override { return this->Target()->GetOwnerSymbol(label); }
  HRESULT GetView(ZolIView_var& view) override { return this->Target()->GetView(view); }
};
