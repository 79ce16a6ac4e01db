#pragma once
#include "ZolLabelMark.h"

/** Frames a label while it is edited. */
class ZolQelLabelInEditionProxy : public ZolLabelMark {
  ZOL_CLASS(ZolQelLabelInEditionProxy);

public:
  ZolQelLabelInEditionProxy(ZolPathElement* parentPath, const ZolBaseUnknown_var& label)
      : ZolLabelMark(parentPath, label)
  {}
  /** With a reference, or null. */
  ZolPathElement* GetParentPath() const { return GetHolderPath(); }
};
