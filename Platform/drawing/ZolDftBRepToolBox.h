#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrawItem);

/** The boundary of the part behind the edges of a view. */
class ZolDftBRepToolBox {
public:
  /** Appends the faces that meet in a generated edge and that the view shows so: `viewing` 0 on edge, 1 by their outline;
   * `surface` 1 flat, 2 round, 3 conical. None for an edge without a part. */
  static HRESULT ChooseFace(const ZolIDrawItem_var& item, const ZolBaseUnknown_var& view, int viewing,
                            int surface, ZolListValZolBaseUnknown_var& faces);
};
