#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIProperty);

/** Properties by name, for other applications. Nothing reads them here. */
class ZolIProperty : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIProperty);
};

/** Base of implementations. */
class ZolEOmbProperty : public ZolIProperty {};
