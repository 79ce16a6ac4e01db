#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIWkvBckgndVisuGet);

/** Whether a view shows its 3D background; only then it is clipped. */
class ZolIWkvBckgndVisuGet : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIWkvBckgndVisuGet);

public:
  virtual HRESULT GetBackgroundVisu(unsigned char& shown) = 0;
};
