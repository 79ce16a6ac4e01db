#pragma once
#include "ZolBaseUnknown.h"

class ZolPathElement;

/** Whether the view of a path can be changed. */
class ZolQelViewEditability {
public:
  /** S_FALSE in a locked view or sheet; negative for a path without view, sheet and drawing. */
  static HRESULT IsEditable(const ZolPathElement* path);
};
