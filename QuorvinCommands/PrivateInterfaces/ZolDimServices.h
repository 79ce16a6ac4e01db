#pragma once
#include "ZolBaseUnknown.h"

/** Services around the manipulator of a dimension. */
class ZolDimServices {
public:
  /** Whether the sector of an angle takes the two measured elements in reverse order. S_FALSE for other dimensions. */
  static HRESULT IsAngleSectorReversed(const ZolBaseUnknown_var& dimension, bool& isReversed);
};
