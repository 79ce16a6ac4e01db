/*
 * Keeps a viewer's usable area and its running animations, and forwards picking and manipulator
 * activation to that viewer. The area falls back to the full graphic size until one is set.
 * Animations are held through weak references, so each use resolves them first and copes with
 * null.
 */
#include "ZolVizViewer.h"

#include "ZolViewer.h"
#include "ZolViewerMouse.h"

ZOL_REGISTER(ZolVizViewer, Implementation, ZolBaseUnknown, "ZolNull");

ZolVizViewer* ZolVizViewer::GetCurrentVizViewer()
{
  ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
  return viewer ? viewer->GetVizViewer() : nullptr;
}

void ZolVizViewer::GetUsableArea(float& x, float& y, float& width, float& height) const
{
  x = y = 0;
  _viewer->GetGraphicSize(width, height);
  if (!_usable) return;
  x = _usable->x;
  y = _usable->y;
  width = _usable->width;
  height = _usable->height;
}

void ZolVizViewer::SetUsableArea(float x, float y, float width, float height)
{
  // Stored before the dispatch, so a callback that calls GetUsableArea reads the new values. Equal
  // values are dispatched too.
  _usable = std::make_unique<Area>(x, y, width, height);
  _callbacks.DispatchCallbacks(VIEWER_USABLE_AREA_CHANGED, this);
}

int ZolVizViewer::GetViewpointCoordinatesFromPixel(const ZolMathPoint2Df& pixel, ZolViewpoint* viewpoint,
                                                   ZolMathPoint& p1, ZolMathPoint& p2) const
{
  return _viewer->GetViewpointCoordinatesFromPixel(pixel, viewpoint, p1, p2);
}

void ZolVizViewer::AddAnimation(ZolVisuAnimationWeakRef* animation)
{
  ZOL_ENSURE_PTR(animation);
  _animations.push_back(animation);
  // A reference that no longer resolves stays listed, unstarted, until the next Advance erases it.
  if (const ZolVar<ZolVisuAnimation> started = animation->Resolve()) started->Start();
}

void ZolVizViewer::Advance(double seconds)
{
  // A step may add and delete animations.
  for (const ZolVar<ZolVisuAnimationWeakRef>& animation : std::vector(_animations))
    if (const ZolVar<ZolVisuAnimation> running = animation->Resolve()) running->Advance(seconds);
  // Works on the live list, not the copy stepped above: an animation added during a step is
  // checked here but first advanced by the next call.
  std::erase_if(_animations, [](const ZolVar<ZolVisuAnimationWeakRef>& animation) {
    const ZolVar<ZolVisuAnimation> running = animation->Resolve();
    return !running || running->IsRemoveNeeded();
  });
}

void ZolVizViewer::SetActiveManipulator(ZolManipulator* manipulator)
{
  _viewer->GetMouse().SetActiveManipulator(manipulator);
}
