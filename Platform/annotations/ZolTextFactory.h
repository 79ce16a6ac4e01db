#pragma once
#include "ZolIDrwSimpleText.h"

class ZolTextFactory {
public:
  /** A new empty line, to be inserted in a simple text of this container. */
  static ZolIDrwSubText_var CreateSubText(ZolBaseUnknown* container);
};
