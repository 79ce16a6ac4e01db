#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQesMasterViewObject);

/** Leads from a view, or a text attached to it, to the view. */
class ZolIQesMasterViewObject : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQesMasterViewObject);

public:
  virtual HRESULT GetView(ZolBaseUnknown_var& view) = 0;
};

template <class T>
struct TieZolIQesMasterViewObject : ZolTie<ZolIQesMasterViewObject, T> {
  using ZolTie<ZolIQesMasterViewObject, T>::ZolTie;
  HRESULT GetView(ZolBaseUnknown_var& view) override { return this->Target()->GetView(view); }
};
