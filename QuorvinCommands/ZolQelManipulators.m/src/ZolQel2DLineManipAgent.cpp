/*
 * Lets the user drag a segment by a handle on either end and by one on its middle. A drag step is
 * turned into view coordinates and goes to the observable if there is one, otherwise straight to
 * OnMovePoint or OnMoveLine. The agent also listens to that observable, so the same two methods
 * receive moves of other segments, and the style decides whether this one aligns, follows or
 * stays. After a move the handles are placed anew and the father is told. Build must come first,
 * and RequestDelayedDestruction undoes the registrations and removes the handles.
 */
#include "ZolQel2DLineManipAgent.h"

#include <bit>

#include "ZolIQel2DLineAgentListener.h"
#include "ZolIView.h"
#include "ZolQelHandleObservable.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQozTolerances.h"
#include "ZolSheetHandle.h"

ZOL_REGISTER(ZolQel2DLineManipAgent, Implementation, ZolManipulatorAgent, "ZolNull");
ZOL_TIE(ZolIQel2DLineAgentListener, ZolQel2DLineManipAgent);
ZOL_REGISTER(ZolQel2DLineManipNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQel2DLineManipEndNotif, Implementation, ZolNotification, "ZolNull");

// The names also serve to tell the handles apart in AddHandle and GetIndex, so they must stay
// different.
static const char* const FirstName = "HandleMove1";
static const char* const SecondName = "HandleMove2";
static const char* const LineName = "HandleMoveLine";

// ---- construction

ZolQel2DLineManipAgent::ZolQel2DLineManipAgent(ZolI2DLineManipulatable* line,
                                               const ZolIQel2DLineAgentObservable_var& observable,
                                               unsigned int style)
    : ZolManipulatorAgent(line, "ZolQel2DLineManipAgent"), _observable(observable), _style(style)
{
  ZOL_CHECK_PTR(line);
  // At most one of the three modes may be set. With Partner and Follower together, for example,
  // two bits are counted, and the style falls back to Symmetric alone.
  if (std::popcount(style & (Partner | Follower | Symmetric)) <= 1) return;
  ZolCheckFailed("", "Not supported configuration");
  _style = (style & ~(Partner | Follower)) | Symmetric;
}

void ZolQel2DLineManipAgent::CoordConverterToUse(ZolIView* view)
{
  ZOL_ENSURE_PTR(view);
  _converter.ModifyBaseView(view);
}

HRESULT ZolQel2DLineManipAgent::Build()
{
  // Must exist before Register, which adds a listener to it, and before AddHandles, which passes
  // it to the end handles.
  _handles = ZolTake(new ZolQelHandleObservable(GetSettingsLocation()));
  Register();
  AddHandles();
  _handles->EndPreactivate(nullptr);
  return S_OK;
}

void ZolQel2DLineManipAgent::Register()
{
  if (_observable) _observable->AddListener(this);
  _handles->AddListener(this);
}

void ZolQel2DLineManipAgent::Unregister()
{
  if (_observable) _observable->RemoveListener(this);
  // Once this is null, a drag would be handled by the agent's own methods and not be sent to
  // others.
  _observable = nullptr;
  if (_handles) _handles->RemoveListener(this);
}

// ---- handles

void ZolQel2DLineManipAgent::AddHandles()
{
  // A handle that the style does not ask for stays null, which is why the other methods test each
  // pointer.
  if (_style & MovesFirst) _firstHandle = AddHandle(FirstName);
  if (_style & MovesSecond) _secondHandle = AddHandle(SecondName);
  if (_style & HasLineHandle) _lineHandle = AddHandle(LineName);
  UpdateHandles();
}

ZolDrwHandle* ZolQel2DLineManipAgent::AddHandle(const ZolString& name)
{
  // The end handles get the shared observable and no drawing yet. The line handle gets its drawing
  // at once and no observable.
  const bool isOnEnd = name != LineName;
  ZolDrwHandle* const handle = ZolDrwHandle::CreateDrwHandle(
      this, name, isOnEnd ? ZolIQelHandleObservable_var(_handles) : nullptr, 2,
      _style & Constrained ? Zol2DManipulator::AlongDirection : Zol2DManipulator::InPlane,
      GetSettingsLocation(), isOnEnd ? nullptr : GetLineHandleRep());
  typedef ZolQel2DLineManipAgent Agent;
  React<Agent>(handle, {.cursor = &Agent::SetDoubleArrowCursor,
                        .leave = &Agent::ResetCursor,
                        .begin = &Agent::BeginManipulate,
                        .drag = &Agent::Manipulate,
                        .end = &Agent::EndManipulate,
                        .endContext = &Agent::ResetCursor});
  AddManipulator(handle, 1);
  return handle;
}

// Reads the segment in view coordinates and returns it on the sheet, where the handles stand. On
// false the points must not be used.
bool ZolQel2DLineManipAgent::GetPointsOnSheet(ZolMathPoint2D& first, ZolMathPoint2D& second)
{
  const ZolI2DLineManipulatable_var line = GetElement();
  ZOL_CHECK_HANDLER(line, return false);
  ZOL_CHECK_TRUE(SUCCEEDED(line->GetPoints(first, second)), return false);
  _converter.ViewToSheet(first);
  _converter.ViewToSheet(second);
  return true;
}

void ZolQel2DLineManipAgent::Constrain(const ZolMathVector2D& segment)
{
  ZolMathDirection2D along;
  // A segment without length has no direction, so the handles keep the one they had.
  if (!(_style & Constrained) || along.Set(segment)) return;
  if (_firstHandle) _firstHandle->SetTranslationDirection(along);
  if (_secondHandle) _secondHandle->SetTranslationDirection(along);
  // The ends slide along the segment and the line handle moves across it: for a segment along (1,
  // 0) the line handle moves along the y axis.
  if (_lineHandle) _lineHandle->SetTranslationDirection(along.Turned90());
}

HRESULT ZolQel2DLineManipAgent::UpdateHandles()
{
  ZolMathPoint2D first, second;
  if (!GetPointsOnSheet(first, second)) return E_UNEXPECTED;
  if (_firstHandle) ZolShowPointHandle(*_firstHandle, ZolDrwHandleSquare, GetSettingsLocation(), first);
  if (_secondHandle) ZolShowPointHandle(*_secondHandle, ZolDrwHandleSquare, GetSettingsLocation(), second);
  // The line handle stands in the middle: ends at (0, 0) and (10, 4) put it at (5, 2).
  if (_lineHandle) ZolPlaceManipulator(*_lineHandle, (first + second) / 2);
  Constrain(second - first);
  UpdateManipulators();
  return S_OK;
}

// ---- drags

/** 1 and 2 for the handles on the ends, 0 for the one on the segment, -1 for any other. */
static int GetIndex(const ZolCommand* handle)
{
  ZOL_CHECK_PTR(dynamic_cast<const ZolDrwHandle*>(handle), return -1);
  const ZolString& name = handle->GetName();
  const int index = name == FirstName ? 1 : name == SecondName ? 2 : name == LineName ? 0 : -1;
  ZOL_CHECK_TRUE(index >= 0);
  return index;
}

HRESULT ZolQel2DLineManipAgent::MovingPoint(int index, const ZolMathTransformation2D& move,
                                            unsigned char control)
{
  // With an observable the move is not applied here. This agent is one of its listeners, added in
  // Register.
  return _observable ? _observable->MovingPoint(GetElement(), index, move, control)
                     : OnMovePoint(GetElement(), index, move, control);
}

void ZolQel2DLineManipAgent::BeginManipulate(ZolCommand* handle, ZolNotification* notification, void*)
{
  // Clears what an interrupted drag may have left, so that this one starts unaligned.
  _endOffset.reset();
  _aligns = false;
  const int index = GetIndex(handle);
  if (index > 0) AlignPartners(index, ZolQelModifierToolbox::ControlPressed(handle, notification) == S_OK);
}

void ZolQel2DLineManipAgent::AlignPartners(int index, bool control)
{
  // Goes on only when Control changes from released to pressed. Holding it over several steps
  // sends one request, and letting go stores false, so that the next press sends another. The
  // exchange has to run on each call to keep this state right.
  if (!(_style & Partner) || std::exchange(_aligns, control) || !control) return;
  // The move sent is empty because Align replaces the one it is given by the shift that brings the
  // ends level. The real step follows separately from Manipulate and is not lost.
  ZOL_CHECK_TRUE(MovingPoint(index, ZolMathTransformation2D(), 1) == S_OK);
}

void ZolQel2DLineManipAgent::Manipulate(ZolCommand* handle, ZolNotification* notification, void*)
{
  const int index = GetIndex(handle);
  ZolMathVector2D step;
  if (index < 0 || !ZolGetDragStep(handle, notification, step)) return;
  // The step is measured on the sheet, but the segment is moved in view coordinates.
  _converter.SheetToView(step);
  const ZolMathTransformation2D move(step);
  const unsigned char control = ZolQelModifierToolbox::ControlPressed(handle, notification) == S_OK;
  if (index) {
    // Must come before the step itself, so that partners are level when they receive it.
    AlignPartners(index, control);
    MovingPoint(index, move, control);
  } else if (_observable) {
    _observable->MovingLine(GetElement(), move, control);
  } else {
    OnMoveLine(GetElement(), move, control);
  }
}

void ZolQel2DLineManipAgent::EndManipulate(ZolCommand*, ZolNotification*, void*)
{
  ZOL_CHECK_TRUE((_observable ? _observable->EndManipulate() : OnEndManipulate()) == S_OK);
}

// ---- moves of this segment and of others

HRESULT ZolQel2DLineManipAgent::OnMovePoint(ZolBaseUnknown* line, int index,
                                            const ZolMathTransformation2D& move, unsigned char control)
{
  ZOL_CHECK_PTR(line, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(index == 1 || index == 2, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(_style & (index == 1 ? MovesFirst : MovesSecond), return E_UNEXPECTED);
  const ZolI2DLineManipulatable_var own = GetElement();
  ZOL_CHECK_HANDLER(own, return E_UNEXPECTED);

  ZolMathTransformation2D ownMove = move;
  bool isSymmetric = false;
  // The line may belong to another agent. Only then do the Partner and Follower styles matter.
  const bool isOther = !own->IsEqual(line);
  if (isOther && _style & Partner) {
    const HRESULT aligned = Align(line, index, control, ownMove);
    if (FAILED(aligned)) return aligned;
  } else {
    // A follower goes along with other segments as long as Control is up, and stays where it is
    // while it is held.
    if (isOther && _style & Follower && control) return S_OK;
    // Symmetric moves need Control and the right to move both ends, since the far end is moved as
    // well.
    isSymmetric = control && _style & Symmetric && _style & MovesFirst && _style & MovesSecond;
  }

  // A segment may refuse a move, to no length for example: then it waits for the next one.
  const auto apply = [&own](const ZolMathTransformation2D& step, int end) {
    const HRESULT moved = own->MovePoint(step, end);
    ZOL_CHECK_TRUE(SUCCEEDED(moved));
    return moved == S_OK;
  };
  // With Control, the other end makes the opposite move: if end 1 goes by (2, 0), end 2 (3 - 1)
  // goes by (-2, 0). If end 2 refuses, the same opposite move is applied to end 1, which puts it
  // back, so that either both ends have moved or neither.
  if (apply(ownMove, index) && isSymmetric) {
    ZolMathTransformation2D opposite;
    ownMove.Inverse(opposite);
    if (!apply(opposite, 3 - index)) apply(opposite, index);
  }
  UpdateHandles();
  Tell(new ZolQel2DLineManipNotif);
  return S_OK;
}

HRESULT ZolQel2DLineManipAgent::Align(ZolBaseUnknown* other, int index, unsigned char control,
                                      ZolMathTransformation2D& move)
{
  // Nothing to do if the state already fits: aligned with Control held, or not aligned with it up.
  // The move then passes unchanged.
  if (_endOffset.has_value() == (control != 0)) return S_OK;

  const ZolI2DLineManipulatable_var own = GetElement(), followed = other;
  ZOL_CHECK_HANDLER(followed, return E_UNEXPECTED);
  ZolMathPoint2D ends[2], otherEnds[2];
  ZOL_CHECK_TRUE(SUCCEEDED(followed->GetPoints(otherEnds[0], otherEnds[1])), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(own->GetPoints(ends[0], ends[1])), return E_UNEXPECTED);
  const ZolMathVector2D between = ends[1] - ends[0];
  // The offset is measured along this segment, which makes sense only if the other one is parallel
  // to it.
  ZOL_CHECK_TRUE(between.IsParallel(otherEnds[1] - otherEnds[0]), return E_UNEXPECTED);

  const ZolMathDirection2D along = between;
  if (control) {
    // With both segments along (1, 0), this end at x = 3 and the other at x = 10, the offset is -7
    // and the move becomes +7, which makes them level. On release the stored -7 brings back the
    // old distance.
    _endOffset = (ends[index - 1] - otherEnds[index - 1]) * along;
    move = ZolMathTransformation2D(along * -*_endOffset);
    return S_OK;
  }
  // Taking the offset out also marks the segment as no longer aligned. A noticeable offset
  // replaces the step that came with the release, while a negligible one lets that step through.
  const double back = *std::exchange(_endOffset, std::nullopt);
  // What was level before just goes on.
  if (std::fabs(back) > ZolQozTolerances().GetTolerance(ZolQozTolerances::Length))
    move = ZolMathTransformation2D(along * back);
  return S_OK;
}

HRESULT ZolQel2DLineManipAgent::OnMoveLine(ZolBaseUnknown* line, const ZolMathTransformation2D& move,
                                           unsigned char control)
{
  const ZolI2DLineManipulatable_var own = GetElement();
  ZOL_CHECK_HANDLER(own, return E_UNEXPECTED);
  const bool canMove = _style & HasLineHandle && _style & MovesLine;
  // Another segment's move is followed only with Control held, and only if this one may be moved
  // as a whole. Otherwise it is ignored without an error, whereas a move of the own line without
  // that right fails below.
  if (!own->IsEqual(line) && !(control && canMove)) return S_OK;
  ZOL_CHECK_TRUE(canMove, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(own->MoveLine(move)));
  UpdateHandles();
  Tell(new ZolQel2DLineManipNotif);
  return S_OK;
}

HRESULT ZolQel2DLineManipAgent::OnEndManipulate()
{
  Tell(new ZolQel2DLineManipEndNotif);
  // The next drag starts unaligned, so the ends stay where this one has left them.
  _endOffset.reset();
  return S_OK;
}

void ZolQel2DLineManipAgent::Tell(ZolNotification* notification)
{
  // Callers pass a new object and forget it. It lives until the transaction ends, so receivers
  // must not keep it longer.
  ZolCleaner::DeleteOnTransactionEnd(notification);
  SendNotification(GetFather(), notification);
}

// ---- cursor

void ZolQel2DLineManipAgent::SetDoubleArrowCursor(ZolCommand* handle, ZolNotification*, void*)
{
  const auto* const dragged = dynamic_cast<ZolDrwHandle*>(handle);
  ZOL_ENSURE_PTR(dragged);
  ZolMathVector2D along = dragged->GetTranslationDirection();
  // A constrained handle shows the direction in which it can move. A free one shows the segment's
  // direction if the style asks for it.
  if (_style & CursorAlongLine && !(_style & Constrained)) {
    ZolMathPoint2D first, second;
    if (!GetPointsOnSheet(first, second)) return;
    along = second - first;
  }
  _cursor.Show(ZolGetResizeCursor(along));
}

// ---- end

void ZolQel2DLineManipAgent::RemoveHandleMove(ZolDrwHandle*& handle)
{
  // The member is set to null before the handle is deleted, so it never points to a deleted one,
  // and a second call does nothing.
  if (handle) DeleteManipulator(std::exchange(handle, nullptr));
}

void ZolQel2DLineManipAgent::RemoveHandles()
{
  // Done first, while the handles that the cursor belongs to still exist.
  _cursor.Leave();
  RemoveHandleMove(_firstHandle);
  RemoveHandleMove(_secondHandle);
  RemoveHandleMove(_lineHandle);
}

void ZolQel2DLineManipAgent::RequestDelayedDestruction()
{
  // Listening stops before the handles go, so that no move from others arrives in between. Only
  // then does the base class take over.
  Unregister();
  RemoveHandles();
  ZolManipulatorAgent::RequestDelayedDestruction();
}

// Listeners and handles are not given up here but in RequestDelayedDestruction, which has to run
// first.
ZolQel2DLineManipAgent::~ZolQel2DLineManipAgent() = default;
