#pragma once
#include <vector>

#include "ZolVidWidget.h"

class ZolViewpoint;

/** Ties a widget to a point of what a viewer shows, so that it follows pans and zooms. */
class ZolVidLay2DSyncToViewpointConstraints {
public:
  void SetViewpoint(ZolViewpoint* viewpoint);
  ZolViewpoint* GetViewpoint() const;
  void SetAnchorPoint(float x, float y, float z) { _x = x, _y = y, _z = z; }
  void GetAnchorPoint(float& x, float& y, float& z) const { x = _x, y = _y, z = _z; }

private:
  ZolBaseUnknown_WR _viewpoint;
  float _x = 0, _y = 0, _z = 0;
};

/** Shows the widget in the viewer at the anchor. A second call moves it. */
HRESULT ZolVidAddWidgetSyncWithViewpoint(ZolVidWidget* widget, ZolViewer* viewer,
                                         const ZolVidLay2DSyncToViewpointConstraints& constraints);
HRESULT ZolVidRemoveWidgetSyncWithViewpoint(ZolVidWidget* widget, ZolViewer* viewer);

/** Where the widget stands in the viewer; null when it is not there. */
const ZolVidLay2DSyncToViewpointConstraints* ZolVidGetSyncWithViewpoint(const ZolVidWidget* widget,
                                                                        ZolViewer* viewer);
/** The widgets that the viewer shows so, in the order added. */
std::vector<ZolVidWidget*> ZolVidGetWidgetsSyncWithViewpoint(ZolViewer* viewer);
