#pragma once
#include "ZolList.h"
#include "ZolString.h"

/** The tree of products and their views. There is none: it is only counted how often an item is read anew. */
class ZolQerBrowserToolbox {
public:
  /** The named columns of an object's item; "ALL" for all. */
  static HRESULT RefreshBrowserItem(const ZolBaseUnknown_var& object, const ZolListValZolString& columns)
  {
    ZOL_CHECK_HANDLER(object, return E_UNEXPECTED);
    ++s_refreshCount;
    return S_OK;
  }
  static int GetRefreshCount() { return s_refreshCount; }

private:
  static inline int s_refreshCount = 0;
};
