/*
 * Hands out the ZolIHlrView of a view through GetHlrView, which is pure virtual and so must be
 * implemented; the tie forwards it to its target.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwResult, ZolIHlrView);

/** A view with generated content. */
class ZolIDrwResult : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwResult);

public:
  virtual HRESULT GetHlrView(ZolIHlrView_var& view) = 0;
};

template <class T>
struct TieZolIDrwResult : ZolTie<ZolIDrwResult, T> {
  using ZolTie<ZolIDrwResult, T>::ZolTie;
  HRESULT GetHlrView(ZolIHlrView_var& view) override { return this->Target()->GetHlrView(view); }
};
