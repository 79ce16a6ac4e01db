#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIWkvViewInSection);

/** Marks a view that lies in a section of a 2D layout. */
class ZolIWkvViewInSection : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIWkvViewInSection);
};
