#pragma once
#include "ZolBaseUnknown.h"

/** How a test sets up the neighbourhood of a drawing. The commands never use it. */
class ZolNeighboursDriver {
public:
  static void Reset();
};
