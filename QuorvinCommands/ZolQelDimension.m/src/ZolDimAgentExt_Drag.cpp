// Drags: of a part of the dimension to the cursor, and of the dimensions that are selected with it.

#include "ZolAssModes.h"
#include "ZolDimAgentExt.h"
#include "ZolDimAgentNotifs.h"
#include "ZolDimHandleKind.h"
#include "ZolDimSystemMove.h"
#include "ZolDimensionParts.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolDrwQDimMoveServices.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimDimensionMdl.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwDimSystemMdl.h"
#include "ZolIDrwOrientable.h"
#include "ZolVisuHandle.h"

typedef ZolDrwQDimMoveServices Services;
typedef ZolDrwDimDimensionGraphicServices Graphics;

// ---- while a drag lasts

std::vector<ZolDimAgentExt*> ZolDimAgentExt::GetGroup() const
{
  std::vector<ZolDimAgentExt*> group;
  // Agents of other classes in the list are passed over. Without a list the group is empty, and
  // BeginMovePerfo then prepares nothing.
  if (GetAgentList())
    for (ZolBaseUnknown* const agent : *GetAgentList())
      if (auto* const member = dynamic_cast<ZolDimAgentExt*>(agent)) group.push_back(member);
  return group;
}

/** Brackets the move of a dimension or system in the model. */
static void TellModel(const ZolBaseUnknown_var& element, HRESULT (ZolIDrwDimDimensionMdl::*ofDimension)(),
                      HRESULT (ZolIDrwDimSystemMdl::*ofSystem)())
{
  // A system is tried first; an element that is neither is left alone.
  if (const ZolIDrwDimSystemMdl_var system = element)
    (*system.*ofSystem)();
  else if (const ZolIDrwDimDimensionMdl_var dimension = element)
    (*dimension.*ofDimension)();
}

void ZolDimAgentExt::BeginMovePerfo()
{
  // Closes a move that is still open, so that each BeginMove in the model gets its EndMove.
  EndMovePerfo();
  for (ZolDimAgentExt* const agent : GetGroup()) {
    agent->HideHandles();
    agent->_isSuspended = true;
    // The element is kept because EndMove must go to the one that got BeginMove, even if the agent
    // would name another by then. A system with several selected dimensions is told once for each
    // of them, at the beginning as at the end.
    _moving.push_back({agent, agent->GetElementToManipulate()});
    TellModel(_moving.back().element, &ZolIDrwDimDimensionMdl::BeginMove, &ZolIDrwDimSystemMdl::BeginMove);
  }
}

void ZolDimAgentExt::EndMovePerfo()
{
  // The list is emptied before the loop, so a call made meanwhile finds nothing to end.
  for (const Moving& moving : std::exchange(_moving, {})) {
    TellModel(moving.element, &ZolIDrwDimDimensionMdl::EndMove, &ZolIDrwDimSystemMdl::EndMove);
    ZolDimAgentExt* const agent = moving.agent;
    // The model has been told by now, so a move is closed even where its agent is gone.
    if (!agent) continue;
    agent->_isSuspended = agent->_isHidden = false;
    agent->RefreshHandles();
  }
  UpdateManipulators();
}

// ---- one dimension

/** What ZolIDrwDimDimension::Move does. */
enum MoveCode { LineAndValue = 0, ValueAlone = 1, LineAlone = 2, ValueOnCarrier = 7, LeaderWithLine = 77 };

/** In a drag of one part. */
static MoveCode GetMoveCode(ZolDrwDimPartToMove part, bool movesAlone)
{
  // The flag is that of the drag options, not the answer of MovesPartsAlone. A held leader gives
  // ValueOnCarrier if it is set and LeaderWithLine if not. The 2D part falls to the default, but
  // MovePartAlone handles it before it looks at the code.
  switch (part) {
    case ZolDrwDimMoveValue: return ValueAlone;
    case ZolDrwDimMoveDimLine: return LineAlone;
    case ZolDrwDimMoveLeaderAtValue: return movesAlone ? LineAlone : ValueOnCarrier;
    case ZolDrwDimMoveLeader: return movesAlone ? ValueOnCarrier : LeaderWithLine;
    default: return LineAndValue;
  }
}

/** In a drag of all parts that move together. */
static MoveCode GetMoveCode(ZolDrwDimPartToMove part, const ZolDimMovedParts& together, int representation)
{
  // With a leader the held part decides, whatever moves together.
  if (representation == ZolDimLineWithLeader)
    return part == ZolDrwDimMoveValue || part == ZolDrwDimMoveLeader ? ValueOnCarrier : LineAlone;
  // Equal also means that neither moves: if the leader is the one part named, the result is
  // LineAndValue. A line without its value gives LineAlone, a value without its line ValueAlone.
  if (together.line == together.value) return LineAndValue;
  return together.line ? LineAlone : ValueAlone;
}

/** The user's choice, and that of commands that line dimensions up. */
bool ZolDimAgentExt::MovesPartsAlone(const DragOptions& options) const
{
  // Several selected dimensions move their parts alone, whatever the setting says.
  if (options.movesAlone || (GetAgentList() && GetAgentList()->Size() > 1)) return true;
  // Cumulated dimensions with a text reference do so too, except while a command makes them in
  // sketcher mode, where the setting decides.
  if (_isCumulated && _hasCumulatedTextReference && (!_sketcherMode || !HasCommand())) return true;
  int isOn = 0;
  ZolQelSettingsToolbox::ReadDimMoveSubPart(_location, isOn);
  return isOn != 0;
}

void ZolDimAgentExt::MoveElement(const ZolBaseUnknown_var& element, const ZolMathPoint2D& point, int code)
{
  const ZolIDrwDimDimension_var dimension = GetBaseDimension(element);
  if (const ZolIDrwDimSystemMdl_var system = element) {
    // A system is moved by a vector, a single dimension to a point. The vector leads from the
    // shown place of the value to the point, so the value of the reference dimension ends up under
    // it.
    ZolMathVector2D move = ZolGetSystemMove(dimension, ZolGetShownValuePlace(dimension), point);
    // While it is being made, its values stay between their symbols.
    if (HasCommand()) move.SetX(0);
    system->Move(move, 2, 1);
    return;
  }
  const bool movesSeveral = GetAgentList() && GetAgentList()->Size() > 1;
  dimension->Move(point, code, _isCumulated || _mode == ZolDrwDimModeStacked || movesSeveral);
}

void ZolDimAgentExt::MovePartAlone(const ZolBaseUnknown_var& element, ZolDrwDimPartToMove part,
                                   const ZolMathPoint2D& point, const ZolMathVector2D& way, bool movesAlone)
{
  const ZolIDrwDimDimension_var dimension = GetBaseDimension(element);
  const MoveCode code = GetMoveCode(part, movesAlone);
  // The 2D part has a call of its own, and its code is not used.
  if (part == ZolDrwDimMove2dPart) {
    dimension->Move2DPart(point);
  } else if (part == ZolDrwDimMoveLeaderAtValue && !movesAlone &&
             GetLineRepresentation() == ZolDimLineBentOnce) {
    Services::MoveValue(dimension, point);
  } else if (code == LeaderWithLine) {
    // Where its angle snaps, the leader does not point at the cursor.
    ZolMathPoint2D value;
    dimension->GetValuePosition(0, value);
    // The leader follows the steps of the cursor instead: with the value at (10, 4) and a cursor
    // that goes from (30, 8) to (31, 9), it is moved to (11, 5).
    MoveElement(element, value + way, code);
  } else {
    MoveElement(element, point, code);
  }
}

// Moves a part to a place on the sheet and returns false if nothing could be moved. The model
// works in the view, so the place is converted, snapped, and stored on the sheet again in
// _dragPoint. From there the command, the next step and DragGroup read it.
bool ZolDimAgentExt::DragLdc(ZolDrwDimPartToMove part, const ZolMathPoint2D& cursor,
                             const DragOptions& options, ZolCommand* handle, ZolNotification* event)
{
  const ZolBaseUnknown_var element = GetElementToManipulate(options.movesAlone);
  const ZolIDrwDimDimension_var dimension = GetBaseDimension(element);
  if (!dimension) return false;
  // The former point has to be read before _dragPoint is overwritten; their difference is the step
  // that MovePartAlone needs.
  ZolMathPoint2D point = cursor, former = _dragPoint;
  for (ZolMathPoint2D* const place : {&point, &former}) _converter.SheetToView(*place);
  // Snapping comes before storing, so the command and the rest of the group get the snapped place.
  if (options.snapsOnGrid) SnapDimension(dimension, point);
  _dragPoint = point;
  _converter.ViewToSheet(_dragPoint);

  ZolDimMovedParts together;
  if (FAILED(Services::GetCumulatedTextReference(element, together))) {
    ZolCheckFailed("", "Failed to DimPartToMove");
    return false;
  }
  const auto* const selections = static_cast<int*>(AskCommand(ZolDimNbSelectionNotif()));
  const bool isForSeveral = selections && *selections > 2;
  if (isForSeveral) together = {.line = true};
  // With more than two selections, as the command counts them, the parts move alone whatever the
  // options and settings say.
  const bool isAlone = isForSeveral || MovesPartsAlone(options);
  const bool movesLine = isAlone ? part == ZolDrwDimMoveDimLine : together.line;

  // The command is told, and the sector of an angle follows the cursor, before the dimension
  // moves: the move then works in the new sector.
  if (HasCommand() && movesLine) {
    if (options.tellsCommand && isForSeveral) TellCommand(new ZolDimAgentDimLineDragNotif(handle, event));
    if (_type == ZolDrwDimAngle && !_sketcherMode && _mode == ZolDrwDimModeSingle)
      Services::UpdateAngleSectorOnMove(dimension, point);
  }

  if (isAlone)
    MovePartAlone(element, part, point, point - former, options.movesAlone);
  else if (together.line || together.value || together.leader)
    MoveElement(element, point, GetMoveCode(part, together, GetLineRepresentation()));

  const bool isOnLeader = part == ZolDrwDimMoveLeader || part == ZolDrwDimMoveLeaderAtValue;
  Snaps snaps;
  // The angle is computed after the move, and from the point of the cursor. The snaps are asked
  // for anew because the options do not carry the rotation.
  if (isOnLeader && SUCCEEDED(GetSnapsStatusFromCommand(handle, event, snaps)) && snaps.rotates)
    Services::ComputeLeaderAngle(dimension, point, _rotationSnapAngle);
  // The snap is made by this condition itself, whether or not the second half holds. The second
  // half decides if a refresh is needed: the value must have moved, or the 2D part if the parts
  // move alone.
  if (options.snapsValue && SnapOnValuePosition(dimension, 1) == S_OK &&
      (isAlone ? part == ZolDrwDimMove2dPart : together.value))
    Services::RefreshDimension(dimension);
  SendModify();
  return true;
}

// ---- what the user holds

HRESULT ZolDimAgentExt::GetSnapsStatusFromCommand(ZolCommand* handle, ZolNotification* event,
                                                  Snaps& snaps) const
{
  const ZolIDrwDimDimension_var dimension = GetBaseDimension();
  const ZolIDrwDimDimensionLine_var line = GetDimensionLine();
  // The snaps are left as the caller had them; DragToCursor goes on with these.
  if (!line) return E_UNEXPECTED;
  int movesSubPart = 0;
  ZolQelSettingsToolbox::ReadDimMoveSubPart(_location, movesSubPart);
  const Handle* const held = FindHandle(handle);
  // A leader that is held and can turn reports its rotation and nothing else, so grid and symbols
  // do not pull at it.
  if (held && held->kind->id == WholeHandle && _isLeaderGrabbed &&
      (movesSubPart || line->GetRepresentation() == ZolDimLineWithLeader)) {
    snaps.rotates = Services::MustAutoSnapRotation(_snapsRotation, dimension, handle, event, 0) == S_OK;
    return S_OK;
  }
  snaps.onGrid = Services::MustSnapDimOnGrid(_snapsOnGrid, dimension, handle, event, 0) == S_OK;
  snaps.betweenSymbols =
      Services::MustSnapBetweenSymbols(_snapsBetweenSymbols, dimension, handle, event, 0) == S_OK;
  return S_OK;
}

bool ZolDimAgentExt::DragToCursor(ZolCommand* command, ZolNotification* event, bool movesAlone)
{
  auto* const handle = dynamic_cast<ZolVisuHandle*>(command);
  ZOL_CHECK_PTR(handle, return false);
  if (!_isGrabbed) return false;  // the press has done something else
  Snaps snaps;
  GetSnapsStatusFromCommand(handle, event, snaps);
  const DragOptions options = {snaps.onGrid, snaps.betweenSymbols, true, movesAlone};
  return DragLdc(_partToMove, GetManipulatorPositionAxis(handle) + _cursorOffset, options, handle, event);
}

/** The nearest place of its line, in the view. */
static ZolMathPoint2D ProjectOnLine(const ZolIDrwOrientable_var& dimension, const ZolMathPoint2D& point)
{
  // The lists own what GetDirections puts into them, and are read from 1.
  ZolOwningList<ZolMathPoint2D> places;
  ZolOwningList<ZolMathDirection2D> directions;
  int count = 0;
  if (dimension) dimension->GetDirections(point, 0, places, directions, ZolAssOnDimensionLine, count);
  // Without a place on the line the point stays as it is.
  if (!places.Size()) return point;
  // That of a circle goes on beyond its ends to the value.
  const ZolIDrwDimDimension_var measure = dimension;
  // The projection needs a direction of length 1. From the place (0, 0) along (1, 0), the point
  // (7, 3) goes to (7, 0).
  const ZolMathVector2D along = *directions[1];
  return ZolIsMeasuredAtCentre(measure->GetDimType()) ? *places[1] + along * (along * (point - *places[1]))
                                                      : *places[1];
}

ZolMathPoint2D ZolDimAgentExt::GetGripRoundCentre(const ZolIDrwDimDimension_var& dimension, bool movesAlone,
                                                  const ZolMathPoint2D& grabbed) const
{
  ZolDimMovedParts together;
  // The order of the conditions matters: the service fills the moved parts before they are read.
  const bool movesValue = !MovesPartsAlone({.movesAlone = movesAlone}) &&
                          SUCCEEDED(Services::GetCumulatedTextReference(dimension, together)) &&
                          together.line && together.value;
  // The line turns round the centre, where a grip would have no direction; a value that goes along keeps its distance.
  const ZolMathPoint2D centre = GetCentre();
  if (movesValue) {
    ZolMathPoint2D value;
    dimension->GetValuePosition(0, value);
    _converter.ViewToSheet(value);
    // The value serves as grip if it lies more than half as far from the centre as the held point.
    // At a distance of 40 it does for a point at 70, but for one at 90 the point itself is taken.
    return 2 * centre.DistanceTo(value) > centre.DistanceTo(grabbed) ? value : grabbed;
  }
  // Leads from the first end to the centre, so centre + end is the opposite end of a diameter.
  // With the centre at (0, 0) and the first end at (-10, 0), a point held at (3, 0) gives 60 < 100
  // and the grip goes to (10, 0). One at (6, 0) gives 120 and stays. On the side of the first end,
  // the grip goes to the opposite end too.
  const ZolMathVector2D end = centre - GetDimLinePoints(dimension)[0];
  const bool isDiameter = dimension->GetDimType() == ZolDrwDimDiameterCenter;
  return isDiameter && 2 * ((grabbed - centre) * end) < end * end ? centre + end : grabbed;
}

ZolMathPoint2D ZolDimAgentExt::GetGrip(ZolDrwDimPartToMove part, bool movesAlone,
                                       const ZolMathPoint2D* grabbed) const
{
  const ZolBaseUnknown_var element = GetElementToManipulate(movesAlone);
  const ZolIDrwDimDimension_var dimension = GetBaseDimension(element);
  // The early returns of this method are on the sheet already. The branches further down leave the
  // grip in the view, and the last conversion brings it to the sheet.
  if (!dimension) return {};
  const auto [first, second, third] = GetDimLinePoints(dimension);
  ZolMathPoint2D start, grip;
  if (ZolIDrwDimSystem_var(element)) {
    grip = ZolGetShownValuePlace(dimension);
    _converter.ViewToSheet(grip);
    // The last test also keeps the division below from a zero distance.
    if (!grabbed || dimension->GetDimType() != ZolDrwDimAngle || *grabbed == third) return grip;
    // An angle only grows: the way along the arc does not count.
    return third + (*grabbed - third) * (third.DistanceTo(grip) / third.DistanceTo(*grabbed));
  }

  const int representation = GetLineRepresentation();
  const bool hasSecondPart =
      representation == ZolDimLineWithSecondPart || representation == ZolDimLineBentOnce;
  // A second part goes along with its line, wherever the user holds it.
  const bool isWhole = hasSecondPart && !MovesPartsAlone({.movesAlone = movesAlone});
  if (isWhole || part == ZolDrwDimMoveDimLine) {
    // Without a held point the second point of the line serves.
    if (!grabbed) return second;
    grip = ZolIsMeasuredAtCentre(dimension->GetDimType())
               ? GetGripRoundCentre(dimension, movesAlone, *grabbed)
               : *grabbed;
    // ProjectOnLine works in the view, hence the way there before it.
    _converter.SheetToView(grip);
    grip = ProjectOnLine(dimension, grip);
  } else if (part == ZolDrwDimMove2dPart) {
    Graphics::GetMainLeaderPartExtremities(dimension, start, grip);
  } else if (part == ZolDrwDimMoveLeader && movesAlone && representation == ZolDimLineBentOnce) {
    Graphics::GetStartPointOfSecondaryPart(dimension, grip);
  } else {
    dimension->GetValuePosition(0, grip);
  }
  _converter.ViewToSheet(grip);
  return grip;
}

// ---- all that is selected

void ZolDimAgentExt::Action_DimensionLine_Manipulate(ZolCommand* handle, ZolNotification* event, void*)
{
  // Indexed by the part that is held, so it must keep the order of ZolDrwDimPartToMove. Index 0
  // allows nothing, and both kinds of leader need DragLeader. The condition below makes the drag
  // itself; the others follow if it succeeded and no command is at work.
  static constexpr std::uint64_t Allowed[] = {0, DragDimLine, DragValue, Drag2dPart, DragLeader, DragLeader};
  if (!(_style & Allowed[_partToMove]) || !DragToCursor(handle, event, false) || HasCommand()) return;
  DragGroup(handle, event);
}

enum class Family { Straight, Angle, Circle };

/** Those that can make the same move. */
static Family GetFamily(int type)
{
  if (type == ZolDrwDimAngle) return Family::Angle;
  // Straight is what remains when a type is neither an angle nor measured at a centre.
  return ZolIsMeasuredAtCentre(type) ? Family::Circle : Family::Straight;
}

void ZolDimAgentExt::DragGroup(ZolCommand* handle, ZolNotification* event)
{
  // Takes the move of the held dimension as a whole, from the start of the drag to now, and gives
  // the others of its family the same. Both values are measured about the centre of the held
  // dimension.
  const Family family = GetFamily(_type);
  const ZolMathPoint2D centre = GetCentre();
  const double turn = (_moveOrigin - centre).GetAngleTo(_dragPoint - centre);
  const double growth = centre.DistanceTo(_dragPoint) - centre.DistanceTo(_moveOrigin);
  // Several dimensions of one system move it once.
  std::vector<ZolBaseUnknown_var> moved = {GetElementToManipulate()};
  for (ZolDimAgentExt* const agent : GetGroup()) {
    const ZolBaseUnknown_var element = agent->GetElementToManipulate();
    // The list starts with the element that DragToCursor has already moved, so neither it nor
    // another of its system moves twice.
    if (GetFamily(agent->_type) != family || std::count(moved.begin(), moved.end(), element)) continue;
    moved.push_back(element);
    // Counted from where the drag began and not from the last step, so small errors do not add up.
    const ZolMathPoint2D& from = agent->_moveOrigin;
    ZolMathPoint2D to = from + (_dragPoint - _moveOrigin);
    // The line of an angle moves away from its own centre by the same amount: with a growth of 5,
    // one that began at 20 goes to 25.
    if (_partToMove == ZolDrwDimMoveDimLine && family == Family::Angle)
      to = from + ZolMathDirection2D(from - agent->GetCentre()) * growth;
    // The line of a circle turns by the same angle about its own centre and keeps its distance
    // from it.
    if (_partToMove == ZolDrwDimMoveDimLine && family == Family::Circle)
      to = ZolMathTransformation2D(turn, agent->GetCentre(), ZolMathTransformation2D::Rotation) * from;
    // The point of the held dimension was snapped before the move was derived from it, so the
    // default options do here.
    agent->DragLdc(_partToMove, to, {}, handle, event);
  }
}
