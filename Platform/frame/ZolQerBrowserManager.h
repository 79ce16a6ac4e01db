#pragma once
#include "ZolFrmWindow.h"

/** The browser of a window's sheets gives way to panels. */
class ZolQerBrowserManager {
public:
  /** It comes back when everybody who has hidden it has restored it. */
  static HRESULT HideSheetBrowser(ZolFrmWindow* window) { return Change(window, 1); }
  static HRESULT RestoreSheetBrowser(ZolFrmWindow* window) { return Change(window, -1); }

private:
  static HRESULT Change(ZolFrmWindow* window, int by)
  {
    ZOL_CHECK_PTR(window, return E_UNEXPECTED);
    window->_sheetBrowserHidden += by;
    return S_OK;
  }
};
