#pragma once
#include "ZolUnicodeString.h"

/** Values of parameters and attributes as texts show them. */
class ZolAnnVrnDisplay {
public:
  /** Of a parameter, or of an attribute's value; with its unit. */
  static ZolUnicodeString GetDisplay(const ZolBaseUnknown_var& value, ZolIType* type,
                                     const ZolAttributeInfos* attribute, int flag = 1);
};
