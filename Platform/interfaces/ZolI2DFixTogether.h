#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolI2DFixTogether);

/** Marks geometry that moves as one. */
class ZolI2DFixTogether : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DFixTogether);
};
