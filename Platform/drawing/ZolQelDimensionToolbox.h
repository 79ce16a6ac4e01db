#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIView);

/** Questions that the commands on dimensions ask before they begin. */
class ZolQelDimensionToolbox {
public:
  /** S_OK when the view can take dimensions; S_FALSE when it is locked. */
  static HRESULT CheckViewForDim(const ZolIView_var& view);
};
