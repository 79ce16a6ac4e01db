/*
 * Answers what a command asks about a viewer's event: the picked path, the mouse event, the
 * indicated point, a 2D transformation step, or all paths under the cursor. A request enters at
 * SendCommandSpecificObject; Answer unwraps the notification to find the event and its viewer,
 * then chooses by the class name asked for. What stays unanswered goes on to ZolDialog. Answers
 * leave as untyped pointers with a reference that belongs to the caller.
 */
#include <string_view>

#include "ZolDlgNotifications.h"
#include "ZolFrmEditor.h"
#include "ZolIWorkingContext.h"
#include "ZolManipulator.h"
#include "ZolViewer.h"
#include "ZolViewerMouse.h"
#include "ZolVisManager.h"

ZolViewerEvent* ZolViewer::GetViewerEvent(ZolNotification* notification)
{
  // Wrappers come off from the outside in: first the Vue notification, then a 2D or 3D step inside
  // it. A bare viewer event passes unchanged, and any other kind ends as null.
  if (auto* const event = dynamic_cast<ZolVueNotification*>(notification))
    notification = event->GetDataNotification();
  if (auto* const step = dynamic_cast<ZolTransformation2DNotification*>(notification))
    notification = step->GetBasicNotification();
  else if (auto* const step3D = dynamic_cast<ZolTransformationNotification*>(notification))
    notification = step3D->GetBasicNotification();
  return dynamic_cast<ZolViewerEvent*>(notification);
}

ZolMouseEvent* ZolViewer::GetMouseEvent(ZolNotification* notification)
{
  const ZolViewerEvent* const event = GetViewerEvent(notification);
  return event ? dynamic_cast<ZolMouseEvent*>(event->GetDeviceEvent()) : nullptr;
}

/** Hands out a reference. */
template <class T>
static void* Give(const ZolVar<T>& object)
{
  // The ZolVar drops its own reference when it goes, so the caller needs one more.
  if (object) object->AddRef();
  return object.GetObject();
}

void* ZolViewer::Answer(const char* className, ZolNotification* notification)
{
  const ZolViewerEvent* const event = GetViewerEvent(notification);
  // The viewer that the event came from does the picking below, which need not be this one.
  ZolViewer* const viewer = event ? event->GetViewer() : nullptr;
  if (!viewer || !className) return nullptr;
  const std::string_view asked = className;

  if (asked == ZolTransformation2DNotification::ClassName()) {
    // Here the step itself is wanted, so only the outer wrapper comes off; GetViewerEvent would go
    // right through it.
    if (auto* const outer = dynamic_cast<ZolVueNotification*>(notification))
      notification = outer->GetDataNotification();
    return Give(ZolVar<ZolNotification>(dynamic_cast<ZolTransformation2DNotification*>(notification)));
  }
  // This stands before the mouse test because a picked path can be had without a mouse event.
  if (asked == ZolPathElement::ClassName()) return Give(viewer->FindPath(*event));
  const ZolVar<ZolMouseEvent> mouse = GetMouseEvent(notification);
  if (!mouse) return nullptr;
  if (asked == ZolMouseEvent::ClassName()) return Give(mouse);
  if (asked == Zol2DIndication::ClassName()) return Give(viewer->Indicate(mouse->GetPosition()));
  if (asked == ZolManipulator::PickAllUnder) return Give(viewer->FindAllPaths(mouse->GetPosition()));
  return nullptr;
}

void* ZolViewer::SendCommandSpecificObject(const char* className, ZolNotification* notification)
{
  if (void* const answer = Answer(className, notification)) return answer;
  // An item of the viewer's menu is chosen with the mouse too.
  if (className == std::string_view(ZolMouseEvent::ClassName()) &&
      dynamic_cast<ZolDlgMenuIActivateNotification*>(notification))
    return new ZolMouseEvent(_mouse->GetPosition(), _mouse->GetModifiers());
  return ZolDialog::SendCommandSpecificObject(className, notification);
}

// Gives the point twice: in the coordinates of the view being worked in, and on the sheet. Both
// are equal when the leaf of the editor's working path is no working context. Without a 2D
// viewpoint there is no answer.
ZolVar<Zol2DIndication> ZolViewer::Indicate(const ZolMathPoint2Df& pixel)
{
  const Zol2DViewpoint* const flat = GetMain2DViewpoint();
  if (!flat) return nullptr;
  const ZolMathPoint2D onSheet = GetModelPoint(pixel, *flat);
  ZolMathPoint2D inView = onSheet;
  ZolPathElement working;
  if (const ZolFrmEditor* const editor = GetEditor()) editor->GetWorkingPath(working);
  if (const ZolIWorkingContext_var view = working.GetLeafElement()) view->SheetToLocal(inView);
  return ZolTake(new Zol2DIndication(inView, onSheet));
}

/** The picked element; under a handle, the topmost one that it covers. */
ZolVar<ZolPathElement> ZolViewer::FindPath(const ZolViewerEvent& event)
{
  if (!event.GetPickPath()) return nullptr;
  const auto path =
      ZolTake(ZolVisManager::GetVisManager()->GeneratePathElementFromPickPath(*event.GetPickPath()));
  const auto* const mouse = dynamic_cast<ZolMouseEvent*>(event.GetDeviceEvent());
  if (path || !mouse) return path;
  const std::vector<ZolVar<ZolPathElement>> covered = FindPaths(mouse->GetPosition());
  return covered.empty() ? nullptr : covered.front();
}

std::vector<ZolVar<ZolPathElement>> ZolViewer::FindPaths(const ZolMathPoint2Df& pixel)
{
  std::vector<ZolVar<ZolPathElement>> paths;
  // Picks that lead to no element are dropped; the others keep the order of Pick.
  for (const auto& picked : Pick(pixel, _pickSize, _pickSize))
    if (const auto path = ZolTake(ZolVisManager::GetVisManager()->GeneratePathElementFromPickPath(*picked)))
      paths.push_back(path);
  return paths;
}

// Points come first, and both groups keep their pick order: line, point A, circle, point B becomes
// A, B, line, circle. With nothing under the cursor the result is an empty set, not null, so the
// request counts as answered.
ZolVar<ZolSO> ZolViewer::FindAllPaths(const ZolMathPoint2Df& pixel)
{
  std::vector<ZolVar<ZolPathElement>> paths = FindPaths(pixel);
  std::stable_partition(paths.begin(), paths.end(), [](const ZolVar<ZolPathElement>& path) {
    return ZolPathElement::Answers(path->GetLeafElement(), "IDMPoint2D");
  });
  const auto all = ZolTake(new ZolSO);
  for (const ZolVar<ZolPathElement>& path : paths) all->AddElement(path);
  return all;
}
