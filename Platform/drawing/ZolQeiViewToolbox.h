#pragma once
#include "ZolTypes.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIDftStandard);

class ZolQeiViewToolbox {
public:
  /** What the standard calls a view: its parameter "ViewsSet.ViewName." with the key, such as "Front". S_FALSE, and the
   * name stays, when it has no name for it. */
  static HRESULT GetViewNameValueFromStandard(const ZolIDftStandard_var& standard,
                                              const ZolUnicodeString& key, ZolUnicodeString& name);
};
