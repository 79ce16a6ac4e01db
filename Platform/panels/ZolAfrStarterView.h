#pragma once
#include "ZolVidCtl.h"

/** Draws a starter of a bar. The bar makes the widget once, and tells it the state and the icon of the starter's header at
 * each refresh. */
class ZolAfrStarterView : public ZolVidCtl {
  ZOL_CLASS(ZolAfrStarterView);

public:
  using ZolVidCtl::ZolVidCtl;

  virtual void CreateWidget() {}
  virtual void DeleteWidget() {}
  virtual void Enable() {}
  virtual void Disable() {}
  virtual void Check() {}
  virtual int IsChecked() { return 0; }
  virtual void Uncheck() {}
  virtual void SetIcon(const ZolUnicodeString& iconName) {}
};

/** Base of the extensions that make such views. */
class ZolEAfrStarterViewFactory : public ZolBaseUnknown {
  ZOL_CLASS(ZolEAfrStarterViewFactory);

public:
  virtual ZolAfrStarterView* CreateStarterView(ZolBaseUnknown* starter) { return nullptr; }
};
