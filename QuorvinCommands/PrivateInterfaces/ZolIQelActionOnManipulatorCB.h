#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQelActionOnManipulatorCB);

/** An action that an annotation performs itself when its manipulator is dragged. */
class ZolIQelActionOnManipulatorCB : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelActionOnManipulatorCB);

public:
  virtual HRESULT DoAction(ZolBaseUnknown* handle) = 0;
};
