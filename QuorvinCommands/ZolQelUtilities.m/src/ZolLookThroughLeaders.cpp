#include "ZolLookThroughLeaders.h"

#include "ZolDfuViewerToolbox.h"
#include "ZolIDrwLeader.h"
#include "ZolViewerMouse.h"
#include "ZolVisManager.h"

static bool IsLeader(const ZolPathElement* path) { return path && ZolIDrwLeader_var(path->GetLeafElement()); }

ZolVar<ZolPathElement> ZolLookThroughLeaders(ZolPathElement* path)
{
  constexpr int InTree = 3, Selected = 4;
  const bool isUnderMouse =
      path && path->GetInteractiveContext() != InTree && path->GetInteractiveContext() != Selected;
  ZolViewer* const viewer = ZolDfuViewerToolbox::GetCurrentViewer();
  if (!isUnderMouse || !viewer || !IsLeader(path)) return path;
  const double size = viewer->GetPickWindowSize();
  for (const auto& pick : viewer->Pick(viewer->GetMouse().GetPosition(), size, size)) {
    if (pick->GetManipulator()) continue;
    const auto below = ZolTake(ZolVisManager::GetVisManager()->GeneratePathElementFromPickPath(*pick));
    if (below && !IsLeader(below)) return below;
  }
  return path;
}
