#pragma once
#include "ZolBaseUnknown.h"

class ZolAfrStarterView;
ZOL_FORWARD(ZolIAfrStarterViewFactory);

/** Draws the starters of one representation type, which is the late type that it extends. */
class ZolIAfrStarterViewFactory : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAfrStarterViewFactory);

public:
  /** A new view, for the caller to end. */
  virtual ZolAfrStarterView* CreateStarterView(ZolBaseUnknown* starter) = 0;
};

template <class T>
struct TieZolIAfrStarterViewFactory : ZolTie<ZolIAfrStarterViewFactory, T> {
  using ZolTie<ZolIAfrStarterViewFactory, T>::ZolTie;
  ZolAfrStarterView* CreateStarterView(ZolBaseUnknown* starter) override
  {
    return this->Target()->CreateStarterView(starter);
  }
};
