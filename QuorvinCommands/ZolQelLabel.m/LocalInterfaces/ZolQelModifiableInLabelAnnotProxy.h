#pragma once
#include "ZolLabelMark.h"

/** Marks an annotation that can be changed in the instances of its label, while the label is edited. */
class ZolQelModifiableInLabelAnnotProxy : public ZolLabelMark {
  ZOL_CLASS(ZolQelModifiableInLabelAnnotProxy);

public:
  ZolQelModifiableInLabelAnnotProxy(ZolPathElement* labelPath, const ZolBaseUnknown_var& annotation)
      : ZolLabelMark(labelPath, annotation)
  {}
  /** With a reference, or null. */
  ZolPathElement* GetLabelPath() const { return GetHolderPath(); }
};
