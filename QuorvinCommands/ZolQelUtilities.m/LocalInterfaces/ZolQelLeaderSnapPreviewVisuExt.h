#pragma once
#include "ZolExtIVisu.h"

/** Draws a preview of snapped leaders: each line with a short tick across it and a sector between the two. */
class ZolQelLeaderSnapPreviewVisuExt : public ZolExtIVisu {
  ZOL_CLASS(ZolQelLeaderSnapPreviewVisuExt);

protected:
  ZolRep* Build2DRep();

  double _refSize = 2;  // of handles, in screen millimetres
};
