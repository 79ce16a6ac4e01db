#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIWkvSection);

/** Marks a section of a 2D layout. */
class ZolIWkvSection : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIWkvSection);
};
