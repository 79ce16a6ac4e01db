#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQozViewComponent, ZolIView);

/** An annotation of a view. */
class ZolIQozViewComponent : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQozViewComponent);

public:
  virtual HRESULT GetView(ZolIView_var& view) = 0;
};

template <class T>
struct TieZolIQozViewComponent : ZolTie<ZolIQozViewComponent, T> {
  using ZolTie<ZolIQozViewComponent, T>::ZolTie;
  HRESULT GetView(ZolIView_var& view) override { return this->Target()->GetView(view); }
};
