#pragma once
#include "ZolIDftElementWithStyle.h"

class ZolIVisProperties;

/** Base of implementations. */
class ZolDftElementWithStyle : public ZolIDftElementWithStyle {
  ZOL_CLASS(ZolDftElementWithStyle);

protected:
  /** Writes colour, line type and thickness, as far as the group of parameters has them. */
  static HRESULT SetGraphicProperties(ZolIDftStyle* style, const char* group, ZolIVisProperties* properties,
                                      int, int, int context, int);
};
