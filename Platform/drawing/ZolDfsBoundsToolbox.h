#pragma once
#include "Zol2DBoundingBox.h"
#include "ZolBaseUnknown.h"
#include "ZolDrawList.h"

class Zol2DBagRep;
ZOL_FORWARD(ZolIView);

class ZolDfsBoundsToolbox {
public:
  enum Status : int { Nothing = 0, Shown = 2 };

  /** What is seen of a view, in its own coordinates; without bounds for a view that shows nothing. */
  static HRESULT ComputeViewVisuBounds(const ZolIView_var& view, int& status, float& left, float& right,
                                       float& bottom, float& top);
  /** What is seen of the content of a bag, without its place. */
  static Zol2DBoundingBox GetContentBox(Zol2DBagRep& bag);
  /** What is seen of a record; empty when it is cut off. */
  static Zol2DBoundingBox GetSeenBox(const ZolDrawList& drawn, const ZolDrawList::Record& record);
};
