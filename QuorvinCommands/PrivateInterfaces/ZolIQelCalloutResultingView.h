#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQelCalloutResultingView);

/** A view that a callout produces. */
class ZolIQelCalloutResultingView : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQelCalloutResultingView, 0x18AA1D1F6A984A45, 0x8EEB5AA6C2DBADAB);

public:
  /** It lies in the view from which this one is taken. */
  virtual HRESULT GetCallout(ZolBaseUnknown_var& callout) = 0;
};

template <class T>
struct TieZolIQelCalloutResultingView : ZolTie<ZolIQelCalloutResultingView, T> {
  using ZolTie<ZolIQelCalloutResultingView, T>::ZolTie;
  HRESULT GetCallout(ZolBaseUnknown_var& callout) override { return this->Target()->GetCallout(callout); }
};
