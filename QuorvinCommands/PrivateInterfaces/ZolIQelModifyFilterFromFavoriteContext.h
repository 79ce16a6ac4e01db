#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQelModifyFilterFromFavoriteContext);

/** For libraries that let a favorite context modify a visualization filter. */
class ZolIQelModifyFilterFromFavoriteContext : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQelModifyFilterFromFavoriteContext, 0xCCE1772ACC3F4750, 0x86096B26192F9BE1);
};
