// The position manager places leaders, and annotations with leaders, and shows on which lines they have snapped.

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolExtAnnotManipAgent.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolISpecObject.h"
#include "ZolQelAnnotPositionMng.h"
#include "ZolQelAnnotPositionResult.h"
#include "ZolQelAssocInfosLeader.h"
#include "ZolQelLeaderPositionInfos.h"
#include "ZolQelLeaderSnapPreview.h"
#include "ZolQelMouseEventArgs.h"

// Resets what an earlier drag left, so that MoveWithLeader builds a new manager on its first call.
// An annotation component without leaders returns after that reset and gets no preview.
void ZolExtAnnotManipAgent::BeginMoveWithLeader(const ZolBaseUnknown_var& element)
{
  _positionManager = nullptr;
  _snapLines.clear();
  const ZolIDrwEltWithLeader_var owner = element;
  if (ZolIDrwAnnotationComponent_var(element) && (!owner || !owner->GetNumberOfLeaders())) return;
  // The preview is created once and kept. EndMoveWithLeader only hides it, so a later drag reuses
  // the one already shown.
  if (_snapPreview) return;
  const ZolVar<ZolPathElement> path = ZolTake(GetMoveWithLeaderPath());
  ZOL_ENSURE_PTR(path);
  _snapPreview = ZolTake(CreateLeaderSnapPreview(ZolTake(path->GetPathAbove(GetElement()))));
  Show(_snapPreview);
}

void ZolExtAnnotManipAgent::EndMoveWithLeader()
{
  _positionManager = nullptr;
  _snapLines.clear();
  ShowSnaps(false);
}

void ZolExtAnnotManipAgent::ShowSnaps(bool areShown)
{
  if (!_snapPreview) return;
  _snapPreview->SetSnapFlag(areShown);
  ZolDfsVisuEventsToolbox::DispatchModify(_snapPreview);
}

// Describes the moved element to the manager as a path, with the snap options attached as a
// brother of the element. Returns null without a path, which MoveWithLeader turns into S_FALSE.
std::unique_ptr<ZolQelAnnotPositionMng> ZolExtAnnotManipAgent::CreatePositionManager(
    const ZolBaseUnknown_var& element, int index)
{
  const ZolVar<ZolPathElement> path = ZolTake(GetMoveWithLeaderPath());
  ZOL_CHECK_PTR(path, return nullptr);
  typedef ZolQelLeaderPositionInfos Infos;
  ZolBaseUnknown_var options;
  if (ZolIDrwLeader_var(element)) {
    if (element != GetElement())
      path->AddChildElement(element);  // of the annotation, or of a leader that carries it
    // A leader has its snap forced on the reference and names the moved point by index. An
    // annotation moved with its leaders only asks for the snap, and the index is not used.
    options = ZolTake(new Infos(Infos::SnapOnReference | Infos::ForceSnapOnReference, index));
  } else {
    options = ZolTake(new ZolQelAnnotWithLeadersPositionInfos(Infos::SnapOnReference, 0));
  }
  path->AddBrotherElement(options, element);
  auto manager = std::make_unique<ZolQelAnnotPositionMng>();
  manager->AddReferenceElement(path);
  return manager;
}

/** The keys held, as the viewer codes them; -1, with a failed check, for an event without. */
static int GetModifiers(ZolBaseUnknown* sender, ZolBaseUnknown* event)
{
  // Two kinds of event arrive here. With a command and a notification, the mouse event has to be
  // asked from the command; otherwise the event must carry the modifiers itself.
  auto* const command = dynamic_cast<ZolCommand*>(sender);
  auto* const notification = dynamic_cast<ZolNotification*>(event);
  if (command && notification) {
    const auto mouse = ZolTake(static_cast<ZolMouseEvent*>(
        command->SendCommandSpecificObject(ZolMouseEvent::ClassName(), notification)));
    // A notification without a mouse event counts as no key held, so the move goes on instead of
    // failing with -1.
    return mouse ? static_cast<int>(mouse->GetModifiers()) : 0;
  }
  const auto* const args = dynamic_cast<ZolQelMouseEventArgs*>(event);
  ZOL_CHECK_PTR(args, return -1);
  return args->GetDeviceEventModifiers();
}

HRESULT ZolExtAnnotManipAgent::MoveWithLeader(ZolBaseUnknown* sender, ZolBaseUnknown* event,
                                              const ZolMathPoint2D& point, const ZolBaseUnknown_var& element,
                                              int index)
{
  const ZolIDrwLeader_var leader = element;
  const ZolIDrwEltWithLeader_var owner = element;
  ZolBaseUnknown_var pointed;
  if (leader && index == 1) leader->GetPointedElement(pointed);
  // S_FALSE means that nothing was positioned: point 1 of a leader that points to an element is
  // left alone, and so is an element that is no leader and has none.
  if (pointed || (!leader && (!owner || !owner->GetNumberOfLeaders()))) return S_FALSE;
  // Built on the first move and reused until the drag begins or ends, so element and index of that
  // first call stay in force for the manager.
  if (!_positionManager) _positionManager = CreatePositionManager(element, index);
  if (!_positionManager) return S_FALSE;
  ZOL_CHECK_PTR(sender && event, return E_UNEXPECTED);
  const int modifiers = GetModifiers(sender, event);
  if (modifiers < 0) return E_UNEXPECTED;

  // Gives a pointer into _snapLines, or null where no line is held. With one kept pair (L, 3),
  // line(0) is L, line(1) is null, number(0) is 3 and number(1) is 1.
  const auto line = [this](std::size_t i) { return i < _snapLines.size() ? &_snapLines[i].first : nullptr; };
  const auto number = [this](std::size_t i) { return i < _snapLines.size() ? _snapLines[i].second : 1; };
  ZolBaseUnknown_var infos;
  if (leader)
    infos = ZolTake(
        new ZolQelAssocInfosLeader(point, modifiers, index, nullptr, ZolAssOnElement, line(0), line(1)));
  else
    infos = ZolTake(new ZolQelAssocInfosAnnotWithLeaders(point, modifiers, nullptr, ZolAssOnElement, line(0),
                                                         line(1), number(0), number(1)));
  _positionManager->AddAssociativeInfos(infos);
  const HRESULT result = _positionManager->Run();
  // TakeSnaps runs only after a successful Run. On another result the kept lines stay as they are
  // and the preview is hidden.
  ShowSnaps(result == S_OK && TakeSnaps());

  const ZolISpecObject_var changed =
      _currentAnnComponent ? ZolBaseUnknown_var(_currentAnnComponent) : ZolBaseUnknown_var(_leader);
  ZOL_CHECK_HANDLER(changed, return E_UNEXPECTED);
  changed->Update();
  return result;
}

/** Keeps the lines to which the leaders are locked from now on. Answers whether any leader has snapped. */
bool ZolExtAnnotManipAgent::TakeSnaps()
{
  const auto found = ZolTake(_positionManager->GetResult());
  const auto* const result = dynamic_cast<ZolQelAnnotPositionLeaderResult*>(found.GetObject());
  if (!result) return false;
  // Decided before the loop, because the first line added makes _snapLines non-empty and would
  // shut out the second. Lines are taken when a forced snap finds none held; later forced moves
  // keep them.
  const bool keepsLines = result->IsSnapForced() && _snapLines.empty();
  if (!result->IsSnapForced()) _snapLines.clear();
  bool hasSnapped = false;
  const auto snaps = result->GetSnapInfos();
  for (int i = 0; i < snaps.Size(); ++i) {
    const ZolQelAnnotPositionLeaderInfos* const snap = snaps[i];
    if (!snap || !snap->GetMode()) continue;
    hasSnapped = true;
    // Two at most, as MoveWithLeader passes on only two. Snaps with modes 0, 1, 1 keep the second
    // and third.
    if (keepsLines && _snapLines.size() < 2)
      _snapLines.emplace_back(snap->GetSnapLine(), snap->GetNumLeader());
  }
  if (_snapPreview) _snapPreview->SetSnapInfos(snaps);
  return hasSnapped;
}
