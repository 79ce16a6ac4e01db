#pragma once
#include "ZolBaseUnknown.h"

class ZolQeuTextTemplateToolbox {
public:
  /** Whether a text, or a cell of a table, holds link templates. */
  static unsigned char HasLinkTemplate(ZolBaseUnknown* object);
};
