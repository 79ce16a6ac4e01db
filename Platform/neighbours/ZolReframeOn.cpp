#include "ZolReframeOn.h"

#include "ZolViewer.h"
#include "ZolVisManager.h"

void ZolReframeOn(ZolSO* set, ZolViewer* viewer)
{
  ZOL_ENSURE_PTR(set && viewer);
  Zol2DViewpoint* const viewpoint = viewer->GetMain2DViewpoint();
  if (!viewpoint) return;
  float width, height;
  viewer->GetGraphicSize(width, height);
  viewpoint->ReframeOn(Get2DBoundingBoxOn(set, viewpoint), width, height);
}
