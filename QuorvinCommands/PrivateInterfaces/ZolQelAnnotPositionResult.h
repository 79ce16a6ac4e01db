#pragma once
#include "ZolBaseUnknown.h"

/** What a run of the position manager found, told apart by its class. */
class ZolQelAnnotPositionResult : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelAnnotPositionResult);
};
