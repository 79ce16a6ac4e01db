#pragma once
#include "ZolBaseUnknown.h"

/** Questions about drafting objects. */
class ZolQeuServices {
public:
  /** Whether it is the name text that a view owns. */
  static unsigned char IsAViewText(const ZolBaseUnknown_var& object);
  /** The version of the drafting standard that the object follows. */
  static int GetStandardVersion(const ZolBaseUnknown_var& object);
  static unsigned char IsStandardVersionCompatibleForViewText(const ZolBaseUnknown_var& view);
};
