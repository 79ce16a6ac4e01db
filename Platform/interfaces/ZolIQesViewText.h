#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQesViewText, ZolIQesViewTextAccess);

/** Leads from the name text of a view to the view. */
class ZolIQesViewText : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQesViewText);

public:
  virtual HRESULT GetView(ZolBaseUnknown_var& view) = 0;
};

/** Leads from a view to its name text. */
class ZolIQesViewTextAccess : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQesViewTextAccess);

public:
  /** E_FAIL and a null handle for a view without one. */
  virtual HRESULT GetViewText(ZolBaseUnknown_var& text) = 0;
};

template <class T>
struct TieZolIQesViewTextAccess : ZolTie<ZolIQesViewTextAccess, T> {
  using ZolTie<ZolIQesViewTextAccess, T>::ZolTie;
  HRESULT GetViewText(ZolBaseUnknown_var& text) override { return this->Target()->GetViewText(text); }
};
