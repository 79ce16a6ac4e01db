#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftStandard);

class ZolDftStandardToolbox {
public:
  /** The caller releases the standard. A kind of 3 or more is that of recent standards. */
  static HRESULT GetCurrentStandard(ZolBaseUnknown* element, ZolIDftStandard** standard, int& kind);
};
