#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolString.h"

/** The tree of products and their views. There is none, so that nothing is to be read anew. */
class ZolQerBrowserToolbox {
public:
  /** The named columns of an object's item; "ALL" for all. */
  static HRESULT RefreshBrowserItem(const ZolBaseUnknown_var& object, const ZolListValZolString&)
  {
    ZOL_CHECK_HANDLER(object, return E_UNEXPECTED);
    return S_OK;
  }
};
