/*
 * Finds the view of an element through one pure method, which hands the view back by reference and
 * reports success separately as an HRESULT.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftElementInView, ZolIView);

/** Leads from a ditto to its view. */
class ZolIDftElementInView : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftElementInView);

public:
  virtual HRESULT GetView(ZolIView_var& view) = 0;
};

template <class T>
struct TieZolIDftElementInView : ZolTie<ZolIDftElementInView, T> {
  using ZolTie<ZolIDftElementInView, T>::ZolTie;
  HRESULT GetView(ZolIView_var& view) override { return this->Target()->GetView(view); }
};
