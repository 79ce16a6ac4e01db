/*
 * Gives the name of an element's drafting standard without an instance.
 */
#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;

class ZolAnnViewContAccessTool {
public:
  static HRESULT GetDrwStandardName(ZolBaseUnknown* element, ZolUnicodeString& name);
};
