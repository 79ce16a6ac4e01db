/*
 * Fits the view of a viewer to the bounds of a set of objects, and offers this as a command for
 * the highlighted set.
 */
#include "ZolReframeOn.h"

#include "Zol3DReps.h"
#include "ZolCommand.h"
#include "ZolForAnyWindow.h"
#include "ZolFrmEditor.h"
#include "ZolViewer.h"
#include "ZolVisManager.h"

void ZolReframeOn(ZolSO* set, ZolViewer* viewer)
{
  ZOL_ENSURE_PTR(set && viewer);
  // A 3D viewpoint comes first and needs just a bounding sphere; the 2D way also needs the window
  // size.
  if (Zol3DViewpoint* const space = viewer->GetMain3DViewpoint())
    return space->Reframe(Get3DBoundingSphereOn(set, space));
  Zol2DViewpoint* const viewpoint = viewer->GetMain2DViewpoint();
  if (!viewpoint) return;
  float width, height;
  viewer->GetGraphicSize(width, height);
  viewpoint->ReframeOn(Get2DBoundingBoxOn(set, viewpoint), width, height);
}

/** Shows what is highlighted as large as the window allows. */
class ZolReframeOnHighlighted : public ZolCommand {
public:
  ZolReframeOnHighlighted() : ZolCommand("ReframeOnHSO", ZolSharedCommand) {}
  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    // The command is still running here, so its destruction is requested for later.
    RequestDelayedDestruction();
    if (ZolFrmEditor* const editor = GetEditor())
      ZolReframeOn(editor->GetHSO(), ZolViewer::GetCurrentViewer());
    return ZolStatusChangeDone;
  }
};
ZOL_FACTORY(ZolReframeOnHighlighted);
ZOL_FOR_ANY_WINDOW(ZolReframeOnHighlighted);
