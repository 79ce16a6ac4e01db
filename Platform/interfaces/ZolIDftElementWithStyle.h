#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftElementWithStyle, ZolIDftStyle);

/** What can take over a style of the drafting standard. */
class ZolIDftElementWithStyle : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftElementWithStyle);

public:
  /** Context 0: an element under creation, 1: one of the drawing. */
  virtual HRESULT ApplyStyle(ZolIDftStyle* style, int unused, int context) { return E_NOTIMPL; }
};
