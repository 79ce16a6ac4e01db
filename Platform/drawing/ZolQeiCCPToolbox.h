#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolPathElement;
ZOL_FORWARD(ZolISpecObject);

/** Copies without the clipboard. */
class ZolQeiCCPToolbox {
public:
  /** Puts copies of the objects below the leaf of the target. A sheet has one main and one background view: a copy of such a
   * view takes the place of the sheet's own. */
  static HRESULT DirectPaste(const ZolListValZolISpecObject_var& objects, ZolPathElement* target,
                             ZolListValZolISpecObject_var& pasted, const char* format = nullptr);
};
