#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIHlrView);

/** The hidden-line result of a generated view. */
class ZolIHlrView : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIHlrView);

public:
  virtual HRESULT GetItems(ZolListValZolBaseUnknown_var& items) = 0;
  /** The items that show one 3D object. */
  virtual HRESULT GetItemsOf(const ZolBaseUnknown_var& linked, ZolListValZolBaseUnknown_var& items) = 0;
};

template <class T>
struct TieZolIHlrView : ZolTie<ZolIHlrView, T> {
  using ZolTie<ZolIHlrView, T>::ZolTie;
  HRESULT GetItems(ZolListValZolBaseUnknown_var& items) override { return this->Target()->GetItems(items); }
  HRESULT GetItemsOf(const ZolBaseUnknown_var& linked, ZolListValZolBaseUnknown_var& items) override
  {
    return this->Target()->GetItemsOf(linked, items);
  }
};
