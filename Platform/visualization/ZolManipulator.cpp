/*
 * Connects reps with the command that reacts to them, and turns cursor moves into steps. A
 * manipulator enters itself as a user of each rep it holds and takes that back when the rep is
 * removed or replaced, or when it ends itself. In the plane, a press stores the cursor and the
 * first drag step stores the position. Each later step is worked out from these two, so rounding
 * does not add up during a long drag.
 */
#include "ZolManipulator.h"

#include "ZolPickPath.h"
#include "ZolViewer.h"

ZOL_REGISTER(ZolManipulator, Implementation, ZolCommand, "ZolNull");
ZOL_REGISTER(Zol2DManipulator, Implementation, ZolManipulator, "ZolNull");
ZOL_REGISTER(Zol3DManipulator, Implementation, ZolManipulator, "ZolNull");

ZolManipulator::ZolManipulator(ZolCommand* father, const ZolString& name, ZolRep* rep)
    : ZolCommand(father, name)
{
  if (rep) AddRepToManipulate(rep);
}

ZolManipulator::~ZolManipulator()
{
  // A rep can live on through other references, and must not keep a user that is gone.
  for (const ZolVar<ZolRep>& rep : _reps) rep->RemoveUser(this);
}

void ZolManipulator::AddRepToManipulate(ZolRep* rep)
{
  ZOL_ENSURE_PTR(rep);
  // A rep is entered once however often it is added, so one RemoveUser is enough to undo it.
  for (const ZolVar<ZolRep>& known : _reps)
    if (known.GetObject() == rep) return;
  _reps.push_back(rep);
  rep->AddUser(this);
}

void ZolManipulator::RemoveRepToManipulate(ZolRep* rep)
{
  for (auto known = _reps.begin(); known != _reps.end(); ++known) {
    if (known->GetObject() != rep) continue;
    // This comes before the erase, which may drop the last reference to the rep. The erase also
    // ends the loop's iterator, hence the return.
    rep->RemoveUser(this);
    _reps.erase(known);
    return;
  }
}

void ZolManipulator::OnRepReplaced(ZolRep* old, ZolRep* by)
{
  // Removing the old rep releases the reference held here; this one keeps it alive until the
  // exchange is done.
  const ZolVar<ZolRep> hold = old;
  RemoveRepToManipulate(old);
  if (by) AddRepToManipulate(by);
}

void ZolManipulator::RequestDelayedDestruction()
{
  while (!_reps.empty()) RemoveRepToManipulate(_reps.back());
  ZolCommand::RequestDelayedDestruction();
}

void* ZolManipulator::SendCommandSpecificObject(const char* className, ZolNotification* notification)
{
  // The viewer's answer goes first; the base class is asked only when there is none.
  if (void* const answer = ZolViewer::Answer(className, notification)) return answer;
  return ZolCommand::SendCommandSpecificObject(className, notification);
}

// Without a position there is no step to tell, so the event itself is the answer; only the moving
// flag changes.
ZolVar<ZolNotification> ZolManipulator::OnDrag(ZolViewerEvent* event)
{
  Moves();
  return event;
}

ZolVar<ZolNotification> ZolManipulator::MakeRest(ZolViewerEvent* event) const { return event; }

Zol2DManipulator::Zol2DManipulator(ZolCommand* father, const ZolString& name, Zol2DRep* rep,
                                   ManipulationStyle style, int)
    : ZolManipulator(father, name, rep), _style(style)
{}

/** The cursor in the viewpoint that shows what was pressed. */
static ZolMathPoint2D GetCursor(ZolViewerEvent* event)
{
  ZolViewer* const viewer = event->GetViewer();
  const auto* const mouse = dynamic_cast<ZolMouseEvent*>(event->GetDeviceEvent());
  ZOL_CHECK_PTR(viewer && mouse, return {});
  // Without a pick path the main viewpoint serves. Press and drag points can be compared only when
  // both come from the same viewpoint.
  ZolViewpoint* const viewpoint = event->GetPickPath() ? event->GetPickPath()->GetViewpoint() : nullptr;
  ZolMathPoint from, to;
  viewer->GetViewpointCoordinatesFromPixel(mouse->GetPosition(),
                                           viewpoint ? viewpoint : viewer->GetMainViewpoint(), from, to);
  return {from.GetX(), from.GetY()};
}

void Zol2DManipulator::OnPress(ZolViewerEvent* event)
{
  // The base class clears the moving flag, by which the next OnDrag knows that it is the first.
  ZolManipulator::OnPress(event);
  _pressPoint = GetCursor(event);
}

ZolVar<ZolNotification> Zol2DManipulator::MakeRest(ZolViewerEvent* event) const
{
  return ZolTake(new ZolTransformation2DNotification(ZolMathTransformation2D(), event));
}

ZolMathTransformation2D Zol2DManipulator::GetTurn(const ZolMathPoint2D& from, const ZolMathPoint2D& to) const
{
  return {(from - _centre).GetAngleTo(to - _centre), _centre, ZolMathTransformation2D::Rotation};
}

ZolVar<ZolNotification> Zol2DManipulator::OnDrag(ZolViewerEvent* event)
{
  if (!Moves()) _pressPosition = _position;
  const ZolMathPoint2D cursor = GetCursor(event);
  ZolMathTransformation2D step;
  if (_style == AboutPoint) {
    // As far as the cursor has turned since the press, less what the position has turned already.
    const ZolMathTransformation2D turn = GetTurn(_pressPoint, cursor);
    const ZolMathVector2D wanted = turn * ZolMathVector2D(_pressPosition.GetFirstDirection());
    // The step is only what is still lacking: if the cursor has turned by 30 degrees since the
    // press and the position by 20, it is 10.
    step = {_position.GetFirstDirection().GetAngleTo(wanted), _centre, ZolMathTransformation2D::Rotation};
    _position = {turn * _pressPosition.GetOrigin(), wanted,
                 turn * ZolMathVector2D(_pressPosition.GetSecondDirection())};
  } else {
    ZolMathVector2D move = cursor - _pressPoint;
    // Keeps the part of the move along the direction: (3, 4) along (1, 0) becomes (3, 0).
    if (_style == AlongDirection) move = _direction * (move * _direction);
    const ZolMathPoint2D wanted = _pressPosition.GetOrigin() + move;
    // Measured from the present position, which a receiver may have corrected. Pressed at 10 and
    // moved by 5, it stands at 15; if it is set back to 14 and the cursor reaches 8, the step is
    // 18 - 14 = 4.
    step = ZolMathTransformation2D(wanted - _position.GetOrigin());
    _position.SetOrigin(wanted);
  }
  return ZolTake(new ZolTransformation2DNotification(step, event));
}

Zol3DManipulator::Zol3DManipulator(ZolCommand* father, const ZolString& name, ZolRep* rep,
                                   ManipulationStyle style, int)
    : ZolManipulator(father, name, rep), _style(style)
{}
