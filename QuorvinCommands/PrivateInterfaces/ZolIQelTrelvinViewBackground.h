#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQelTrelvinViewBackground);

/** The background of a layout view. What lies on it answers for the picks inside the view. */
class ZolIQelTrelvinViewBackground : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelTrelvinViewBackground);
};
