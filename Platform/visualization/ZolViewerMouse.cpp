/*
 * Turns the position and button of one viewer's mouse into notifications for hovering, pressing,
 * dragging, double-clicking and the menu. Each step finds a target under the cursor, compares it
 * with the remembered ones and gives it to Tell, which sends to the manipulator's father or, for
 * elements and empty places, to the engine. The targets and flags kept between calls make order
 * matter: moves drag only after Press, and Release without a press does nothing.
 */
#include "ZolViewerMouse.h"

#include "ZolDlgContextualMenu.h"
#include "ZolEngine.h"
#include "ZolFoundation.h"
#include "ZolLog.h"
#include "ZolManipulator.h"
#include "ZolUndoSteps.h"
#include "ZolViewer.h"

[[maybe_unused]] static const int s_reset =
    ZolFoundation::AddReset(8, [] { ZolViewerMouse::GetNotifications().clear(); });

// One list for all viewers, so the order across them is kept. It is never deleted and thus still
// usable while statics are destroyed.
std::vector<std::string>& ZolViewerMouse::GetNotifications()
{
  static auto* const names = new std::vector<std::string>;
  return *names;
}

ZolViewerMouse::ZolViewerMouse(ZolViewer& viewer)
    : _viewer(viewer), _selector(new ZolSelector(&viewer)), _indicator(new ZolIndicator(&viewer))
{}

ZolViewerMouse::~ZolViewerMouse()
{
  _selector->Release();
  _indicator->Release();
}

bool ZolViewerMouse::Target::operator==(const Target& other) const
{
  // Manipulators are the same by identity, elements by their objects. The pick is not compared, so
  // two lines of one element are one target, and two empty places are equal.
  if (isManipulator || other.isManipulator)
    return isManipulator == other.isManipulator && manipulator == other.manipulator;
  return objects == other.objects;
}

std::shared_ptr<ZolPickPath> ZolViewerMouse::FindTopmost() const
{
  const int size = _viewer.GetPickWindowSize();
  const auto picked = _viewer.Pick(_position, size, size, 1);
  return picked.empty() ? nullptr : picked.front();
}

// Prefers the element that the active command can use over the topmost one. A given pick, a
// manipulator on top, an empty place or the lack of a command leaves the topmost as the answer.
ZolViewerMouse::Target ZolViewerMouse::FindWanted(ZolEventDistribution::Click click) const
{
  const Target topmost = Find();
  if (_given || topmost.isManipulator || topmost.IsNothing() || !ZolEngine::GetActiveCommand())
    return topmost;
  // Who means one of the lowest of a crowd zooms in first.
  constexpr std::size_t Most = 20;
  const auto mouse = ZolTake(new ZolMouseEvent(_position, _modifiers));
  std::vector<Target> elements;
  // What is only near has its turn when the command can use nothing of what lies under the cursor itself, locked or not.
  for (const int size : {_viewer.GetAccuratePickWindowSize(), _viewer.GetPickWindowSize()}) {
    // Elements of the first round stay in the list so that the second does not ask about them
    // again, but the answer counts this round's moves alone. With 3 elements from the first round,
    // answer 1 in the second means elements[4].
    const std::size_t first = elements.size();
    std::vector<ZolVar<ZolVueNotification>> moves;
    for (const auto& pick : _viewer.Pick(_position, size, size, Most)) {
      const Target element = pick->GetManipulator() ? Target() : Find(pick);
      // An element is often drawn with many lines.
      if (element.IsNothing() || std::ranges::count(elements, element)) continue;
      elements.push_back(element);
      const auto data = ZolTake(new ZolViewerEvent(&_viewer, mouse, element.pick));
      moves.push_back(ZolTake<ZolVueNotification>(new ZolPreactivate(data, element.pick)));
    }
    const int wanted = ZolEventDistribution::FindWanted(moves, _selector, click);
    if (wanted >= 0) return elements[first + wanted];
  }
  return topmost;
}

ZolViewerMouse::Target ZolViewerMouse::Find(std::shared_ptr<ZolPickPath> pick) const
{
  Target target;
  target.pick = std::move(pick);
  if (!target.pick) return target;
  for (const ZolVar<ZolRep>& rep : target.pick->GetRepPath().GetReps()) rep->Touch();
  target.objects = target.pick->GetObjects();
  target.manipulator = target.pick->GetManipulator();
  target.isManipulator = target.manipulator;
  return target;
}

template <class Kind>
void ZolViewerMouse::Tell(const Target& target)
{
  // A drag begins where the manipulator was pressed.
  const bool isStart = std::is_same_v<Kind, ZolBeginManipulate> && target.isManipulator;
  // Pressed at x = 100 and first moved to 107, the begin notification carries 100 and the
  // manipulate that follows carries 107.
  const auto mouse =
      ZolTake(new ZolMouseEvent(isStart ? ZolMathPoint2Df(_pressPosition) : _position, _modifiers));
  const auto event =
      target.pick
          ? ZolTake(new ZolViewerEvent(&_viewer, mouse, target.pick))
          : ZolTake<ZolViewerEvent>(new ZolIndicateEvent(&_viewer, mouse, _viewer.GetMainViewpoint()));
  const auto make = [&](ZolNotification* data) {
    if constexpr (std::is_same_v<Kind, ZolContext>)
      return ZolTake(new ZolContext(data, target.pick, _viewer.GetContextualMenu()));
    else
      return ZolTake(new Kind(data, target.pick));
  };

  if (!target.isManipulator) {
    // Something picked goes to the selector; an empty place goes to the indicator, with an
    // indication event.
    ZolEngine::Event(make(event), target.pick ? static_cast<ZolCommand*>(_selector) : _indicator);
    return;
  }
  // The reference keeps the manipulator alive while its receivers run, even if they drop it.
  const ZolVar<ZolManipulator> manipulator = static_cast<ZolManipulator*>(target.manipulator);
  if (!manipulator || manipulator->IsDestructionRequested()) return;
  ZolVar<ZolNotification> data = event;
  if constexpr (std::is_same_v<Kind, ZolActivate>) manipulator->OnPress(event);
  if constexpr (std::is_same_v<Kind, ZolManipulate>) data = manipulator->OnDrag(event);
  if constexpr (std::is_same_v<Kind, ZolBeginManipulate> || std::is_same_v<Kind, ZolEndManipulate>)
    data = manipulator->MakeRest(event);
  if constexpr (std::is_same_v<Kind, ZolEndManipulate>) manipulator->OnRelease();
  // Logged before sending, so that notifications caused by the receiver come after this one.
  ZolAddToLog(GetNotifications(), Kind::ClassName());
  manipulator->SendNotification(manipulator->GetFather(), make(data));
}

void ZolViewerMouse::PassOn(ZolNotification* event)
{
  auto* const told = dynamic_cast<ZolVueNotification*>(event);
  const ZolViewerEvent* const data = ZolViewer::GetViewerEvent(event);
  ZOL_ENSURE_PTR(told && data);
  // To the selector of the viewer where the event arose, which need not be the current one.
  ZolEngine::Event(told, data->GetViewer()->GetMouse().GetSelector());
}

void ZolViewerMouse::PassOnToElement(ZolNotification* event)
{
  const ZolMouseEvent* const mouse = ZolViewer::GetMouseEvent(event);
  if (!mouse) return;
  // A plain press stays with the manipulator; with Control it also reaches the element below, as a
  // double-click or a menu does in any case.
  const bool extends =
      event->IsAKindOf(ZolActivate::ClassName()) && (mouse->GetModifiers() & ZolMouseEvent::Control);
  if (extends || event->IsAKindOf(ZolEdit::ClassName()) || event->IsAKindOf(ZolContext::ClassName()))
    PassOn(event);
}

void ZolViewerMouse::Hover(const Target& now)
{
  // Stored before anything is told, so a receiver that calls SetActiveManipulator has the last
  // word. The end for the old target goes out before the start for the new one.
  const Target before = std::exchange(_over, now);
  const bool stays = now == before;
  if (!stays && !before.IsNothing()) Tell<ZolEndPreactivate>(before);
  if (stays || now.IsNothing())
    Tell<ZolMove>(now);
  else
    Tell<ZolPreactivate>(now);
}

void ZolViewerMouse::Move(const ZolMathPoint2D& pixel)
{
  CloseMenu();
  _exactPosition = pixel;
  _position = ZolMathPoint2Df(pixel);
  _isPressed ? Drag() : Hover(FindWanted(ZolEventDistribution::Press));
  _viewer.OnMouseMoved();
}

void ZolViewerMouse::Leave()
{
  CloseMenu();
  const Target before = std::exchange(_over, {});
  if (!before.IsNothing()) Tell<ZolEndPreactivate>(before);
}

void ZolViewerMouse::Drag()
{
  if (_isEditing) return;  // the hand has moved during a double-click
  // Tried once per press, at the first move.
  if (std::exchange(_selects, false)) {
    // The press has selected an element, which then got its handles: the one that was pressed takes over.
    const ZolMathPoint2D position = std::exchange(_exactPosition, _pressPosition);
    // The cursor goes back to the press for this search, since the move may already have left a
    // small handle.
    _position = ZolMathPoint2Df(_exactPosition);
    const Target handle = Find();
    if (handle.isManipulator) Tell<ZolActivate>(_pressed = handle);
    // Restored before the drag is told, or its first step would report the place of the press.
    _exactPosition = position;
    _position = ZolMathPoint2Df(position);
  }
  const ZolManipulator* const manipulator = _pressed.manipulator;
  if (manipulator && !manipulator->CanDrag()) return;
  // A pressed manipulator keeps the drag wherever the cursor goes; otherwise the element is found
  // anew at each move.
  const Target target = _pressed.isManipulator ? _pressed : FindElement();
  // The first move sends both the begin and a first manipulate.
  if (!std::exchange(_isDragging, true)) {
    ZolUndoSteps::BeginDrag();
    Tell<ZolBeginManipulate>(target);
  }
  Tell<ZolManipulate>(target);
}

void ZolViewerMouse::Press(bool second)
{
  CloseMenu();
  if (!second) ZolEventDistribution::ForgetPlaced();
  // The second press means the element that the first one has selected, even if a handle has come up there since.
  const Target target = second && _selects ? FindElement()
                                           : FindWanted(second ? ZolEventDistribution::DoubleClick
                                                               : ZolEventDistribution::Press);
  // A handle may have come or gone under the resting cursor.
  if (target != _over && (target.isManipulator || _over.isManipulator)) Hover(target);
  // The state is complete before Tell, because receivers may call SetActiveManipulator, which
  // reads it.
  _pressed = _over = target;
  _pressPosition = _exactPosition;
  _isPressed = true;
  _isDragging = false;
  _isEditing = second;
  // Worked out before the press is told, as that may start a command.
  _selects = !second && !target.isManipulator && !target.IsNothing() && !ZolEngine::GetActiveCommand();
  if (target.isManipulator) ZolUndoSteps::BeginPress();
  second ? Tell<ZolEdit>(target) : Tell<ZolActivate>(target);
}

void ZolViewerMouse::Release()
{
  if (!std::exchange(_isPressed, false)) return;
  const Target target = _pressed.isManipulator ? _pressed : FindElement();
  // Cleared before the ends are told; the copy in target serves them.
  _pressed = {};
  if (_isEditing) {
    // A double-click ends here without an end of activation, and on an element without any
    // notification.
    if (target.isManipulator) Tell<ZolEndEdit>(target);
    return;
  }
  // After a drag two ends go out: first that of the manipulation, then that of the press.
  if (std::exchange(_isDragging, false)) Tell<ZolEndManipulate>(target);
  Tell<ZolEndActivate>(target);
}

ZolViewerMouse::Target ZolViewerMouse::FindElement() const
{
  Target target = Find();
  // Clears just the flag, so Tell takes the way through the engine even if a manipulator lies on
  // top.
  target.isManipulator = false;
  return target;
}

void ZolViewerMouse::OpenMenu()
{
  CloseMenu();
  // The loop below asks for child 0 each time, so it needs a child to leave the count as soon as
  // its destruction is requested.
  ZolDlgContextualMenu* const menu = _viewer.GetContextualMenu();
  while (menu->GetChildCount()) menu->GetChildFromChildNumber(0)->RequestDelayedDestruction();
  _isMenuOpen = true;
  _menuTarget = FindWanted(ZolEventDistribution::RightClick);
  Tell<ZolContext>(_menuTarget);
}

void ZolViewerMouse::CloseMenu()
{
  // The flag falls first, so a nested call returns at once. Only a manipulator hears of the end.
  if (!std::exchange(_isMenuOpen, false)) return;
  const Target target = std::exchange(_menuTarget, {});
  if (!target.isManipulator) return;
  Tell<ZolEndContext>(target);
  // It counts as left: the next move enters it again.
  if (_over == target) _over = {};
}

void ZolViewerMouse::SetActiveManipulator(ZolManipulator* manipulator)
{
  _over = {};
  // Without a pick, yet equal to any target with this manipulator: the next hover over it sends a
  // move and no second preactivation.
  _over.manipulator = manipulator;
  _over.isManipulator = manipulator;
  // A handle that comes up during a press on an element may take over the drag: the first move
  // then looks for it where the press was.
  if (manipulator && _isPressed && !_isDragging && !_pressed.isManipulator && !_pressed.IsNothing())
    _selects = true;
}
