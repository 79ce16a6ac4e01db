#pragma once
#include "ZolBaseUnknown.h"

class ZolAnnViewContAccessTool {
public:
  static HRESULT GetDrwStandardName(ZolBaseUnknown* element, ZolUnicodeString& name);
};
