/*
 * Replaces a leader under the mouse by the first thing picked there that is not a leader, so that
 * a leader does not hide what lies below it. On request centre lines are looked through as well.
 * If nothing else is found, the given path comes back unchanged.
 */
#include "ZolLookThroughLeaders.h"

#include "ZolDfuViewerToolbox.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwLeader.h"
#include "ZolViewerMouse.h"
#include "ZolVisManager.h"

ZolVar<ZolPathElement> ZolLookThroughLeaders(ZolPathElement* path, bool alsoCenterLines)
{
  const auto isAbove = [alsoCenterLines](const ZolPathElement* picked) {
    const ZolBaseUnknown_var leaf = picked ? picked->GetLeafElement() : nullptr;
    return ZolIDrwLeader_var(leaf) || (alsoCenterLines && ZolIDrwCenterLine_var(leaf));
  };
  constexpr int InTree = 3, Selected = 4;
  // A path from the tree or the selection says nothing about the mouse position, so a new pick
  // there could return an unrelated element.
  const bool isUnderMouse =
      path && path->GetInteractiveContext() != InTree && path->GetInteractiveContext() != Selected;
  ZolViewer* const viewer = ZolDfuViewerToolbox::GetCurrentViewer();
  if (!isUnderMouse || !viewer || !isAbove(path)) return path;
  const double size = viewer->GetPickWindowSize();
  for (const auto& pick : viewer->Pick(viewer->GetMouse().GetPosition(), size, size)) {
    // Manipulators are passed over, so the answer is not one of the handles drawn on top.
    if (pick->GetManipulator()) continue;
    const auto below = ZolTake(ZolVisManager::GetVisManager()->GeneratePathElementFromPickPath(*pick));
    if (below && !isAbove(below)) return below;
  }
  return path;
}
