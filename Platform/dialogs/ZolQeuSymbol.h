#pragma once
#include "ZolString.h"

/** Shapes of leader and dimension ends. Their titles are in the catalog of the same name. */
class ZolQeuSymbol {
public:
  /** The code of "Cross", "FilledArrow" …; 0, no symbol, for an unknown name. */
  static int GetDimSymbolFromName(const ZolString& shape);
};
