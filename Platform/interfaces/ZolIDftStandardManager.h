#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftStandard, ZolIDftStandardManager);

/** A drawing, which has chosen its standard. */
class ZolIDftStandardManager : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftStandardManager);

public:
  /** With a reference for the caller. */
  virtual HRESULT GetStandard(ZolIDftStandard** standard) = 0;
};
