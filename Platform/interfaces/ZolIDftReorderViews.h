#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDftReorderViews);

/** The views of a sheet in tree order. */
class ZolIDftReorderViews : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftReorderViews);

public:
  virtual HRESULT GetViews(ZolListValZolISpecObject_var& views) = 0;
};

template <class T>
struct TieZolIDftReorderViews : ZolTie<ZolIDftReorderViews, T> {
  using ZolTie<ZolIDftReorderViews, T>::ZolTie;
  HRESULT GetViews(ZolListValZolISpecObject_var& views) override { return this->Target()->GetViews(views); }
};
