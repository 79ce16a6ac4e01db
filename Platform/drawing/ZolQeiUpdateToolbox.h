#pragma once
#include "ZolDfuDSVToolbox.h"

/** How up to date a view is, for those outside drafting. */
class ZolQeiUpdateToolbox {
public:
  static HRESULT GetViewUpdateStatus(const ZolBaseUnknown_var& view, int& status)
  {
    return ZolDfuDSVToolbox::GetViewUpdateStatus(view, status);
  }
};
