#pragma once
#include "ZolQel2DBoxHandleRepresentation.h"

/** A letter of a callout while it is dragged: its filled box. */
class ZolQelCalloutText2DBoxHdlRep : public ZolQel2DBoxHandleRepresentation {
public:
  /** The path may be null. */
  ZolQelCalloutText2DBoxHdlRep(const ZolI2DBoxManipulatable_var& text, const ZolPathElement* path)
      : ZolQel2DBoxHandleRepresentation(text, path)
  {}

  Zol2DRep* GetAdditionalElementRep() override;
};
