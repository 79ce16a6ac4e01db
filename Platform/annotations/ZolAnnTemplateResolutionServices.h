#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(PLMIOmbVirtualObjectDescriptor);

class ZolAnnTemplateResolutionServices {
public:
  /** All link templates of the text show the target from now on. 0x40202 when the links cannot be associative. */
  static HRESULT LinkTextTemplate(ZolBaseUnknown* text, PLMIOmbVirtualObjectDescriptor* target);
};
