#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolCntrUtilities {
public:
  /** The generated items of a drafting connector. The numbers are 0 and 241. */
  static ZolListValZolBaseUnknown_var GetGenItems(const ZolBaseUnknown_var& connector, int option, int mode);
};
