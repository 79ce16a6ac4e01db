#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwEltInView, ZolIView);

/** Every element that lies in a view. */
class ZolIDrwEltInView : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwEltInView);

public:
  /** The view that holds it, through systems, labels and tables; E_FAIL and a null handle without one. */
  virtual HRESULT GetView(ZolIView_var& view) = 0;
};

template <class T>
struct TieZolIDrwEltInView : ZolTie<ZolIDrwEltInView, T> {
  using ZolTie<ZolIDrwEltInView, T>::ZolTie;
  HRESULT GetView(ZolIView_var& view) override { return this->Target()->GetView(view); }
};
