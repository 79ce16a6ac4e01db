// What happens when the user points at a handle, presses it, drags it and lets it go.

#include "ZolDimAgentNotifs.h"
#include "ZolDimHandleKind.h"
#include "ZolDimensionKinds.h"
#include "ZolMsgCatalog.h"
#include "ZolPickPath.h"
#include "ZolQelModifierToolbox.h"
#include "ZolUndoRequest.h"
#include "ZolViewer.h"
#include "ZolVisuHandle.h"

// Turns the mouse events of a handle into a move of the dimension. A press decodes what was hit,
// lets ChangeByPress deal with it if a mere press is enough, and otherwise chooses the part to
// move and stores the grip and the cursor offset. The drag then runs through DragToCursor, and the
// end event closes the move, informs the command and records an undo step. _isGrabbed marks a
// press that began a move, while _isManipulating marks that it became a real drag.
typedef ZolDimAgentExt A;

const A::Answers A::OfWhole = {.movement = Zol2DManipulator::InPlane,
                               .reactions = {.press = &A::Action_Manipulator_Activate,
                                             .begin = &A::Action_Manipulator_BeginManipulate,
                                             .drag = &A::Action_DimensionLine_Manipulate,
                                             .end = &A::Action_Manipulator_EndManipulate,
                                             .release = &A::Action_Manipulator_EndManipulate,
                                             .context = &A::Action_Manipulator_Context}};

const A::Answers A::OfParts = {.movement = Zol2DManipulator::InPlane,
                               .reactions = {.press = &A::Action_Manipulator_Activate,
                                             .begin = &A::Action_Manipulator_BeginManipulate,
                                             .drag = &A::Action_Manipulator_Manipulate,
                                             .end = &A::Action_Manipulator_EndManipulate,
                                             .release = &A::Action_Manipulator_EndManipulate}};

void ZolDimAgentExt::Action_Manipulator_Preactivate(ZolCommand* handle, ZolNotification* event, void*)
{
  _entered = handle;
  ReadTolerance();
  TellCommand(new ZolDimAgentActivationNotif(handle, event));
}

void ZolDimAgentExt::Action_Manipulator_EndPreactivate(ZolCommand*, ZolNotification*, void*)
{
  _entered = nullptr;
  TellCommand(new ZolDimAgentDesactivationNotif);
}

// ---- what is pressed

int ZolDimAgentExt::DecodeSelection(ZolCommand* command, ZolNotification* event) const
{
  const Handle* const handle = FindHandle(command);
  // An unknown command is treated like the whole dimension. The handles listed here stand for one
  // part, so their kind is enough; for the others the picked element decides.
  switch (handle ? handle->kind->id : WholeHandle) {
    case ValueHandle: return ZolDimensionValue;
    case DimLineHandle: return ZolDimensionMainLine;
    case LeaderHandle: return ZolDimensionLeaderStart;
    case Part2dHandle: return ZolDimensionSecondaryPart;
    default: break;
  }
  const ZolViewerEvent* const click = ZolViewer::GetViewerEvent(event);
  const ZolPickPath* const picked = click ? click->GetPickPath() : nullptr;
  const int part = DecodeAnndSelection(picked ? picked->GetSubElement() : 0);
  switch (part) {
    case 0: return ZolDimensionValue;
    case ZolDimensionFirstExtension:
    case ZolDimensionSecondExtension: return AnyExtension;
    case ZolDimensionFirstSymbol:
    case ZolDimensionSecondSymbol:
      // A symbol stands for both of them unless Ctrl is held, which singles out the one that was
      // hit.
      return ZolQelModifierToolbox::ControlPressed(command, event) == S_OK ? part : BothSymbols;
    case ZolDimensionSecondaryPart: return GetLineRepresentation() >= 2 ? ZolDimensionLeaderStart : part;
    default: return part;
  }
}

ZolDrwDimPartToMove ZolDimAgentExt::FindPartToMove(const ZolCommand* handle, int picked) const
{
  int movesSubParts = 0;
  ZolQelSettingsToolbox::ReadDimMoveSubPart(_location, movesSubParts);
  switch (picked) {
    case ZolDimensionMainLine:
    case AnyExtension: return ZolDrwDimMoveDimLine;
    case ZolDimensionValue: return ZolDrwDimMoveValue;
    case ZolDimensionSecondaryPart: return ZolDrwDimMove2dPart;
    case ZolDimensionLeaderStart:
      // A leader moves by itself if the setting allows it, if its own handle was taken, or if the
      // line representation is 2. Otherwise the grip moves the dimension line.
      return movesSubParts || handle == GetHandle(LeaderHandle) || GetLineRepresentation() == 2
                 ? ZolDrwDimMoveLeader
                 : ZolDrwDimMoveDimLine;
    case ZolDimensionLeaderAtValue: return movesSubParts ? ZolDrwDimMoveLeaderAtValue : ZolDrwDimMoveDimLine;
    // Symbols end up here too: a press on them that ChangeByPress has not used moves nothing.
    default: return ZolDrwDimMoveNothing;
  }
}

void ZolDimAgentExt::Action_Manipulator_Activate(ZolCommand* command, ZolNotification* event, void*)
{
  _isManipulating = false;
  auto* const handle = dynamic_cast<ZolVisuHandle*>(command);
  ZOL_ENSURE_PTR(handle && event);
  ZolMathPoint2D grabbed;
  // Leaves before anything is grabbed, so this press starts no move that would need an end.
  if (GetViewerCoordinatesOnNotification(handle, event, grabbed) != S_OK) return;
  const int picked = DecodeSelection(handle, event);
  // A press that has already made its change must not start a move as well, so this comes before
  // _isGrabbed is set and BeginMovePerfo is called.
  if (ChangeByPress(handle, event, picked, grabbed)) return;
  _partToMove = FindPartToMove(handle, picked);
  _isLeaderGrabbed = picked == ZolDimensionLeaderStart;
  _isGrabbed = true;
  BeginMovePerfo();

  SetManipulatorPositionAxis(handle, grabbed);
  _moveOrigin = _dragPoint = GetGrip(_partToMove, handle != GetHandle(WholeHandle), &grabbed);
  // The vector from the cursor to the grip: with the grip at (50, 20) and a press at (48, 21) it
  // is (2, -1).
  _cursorOffset = _moveOrigin - grabbed;
  if (HasCommand()) return;
  // Without a command the other agents of the group move along. They get the same part to move,
  // but a grip of their own that does not depend on the cursor.
  for (ZolDimAgentExt* const agent : GetGroup())
    if (agent != this) agent->_moveOrigin = agent->_dragPoint = agent->GetGrip(_partToMove, false, nullptr);
}

// ---- the drag

void ZolDimAgentExt::Action_Manipulator_BeginManipulate(ZolCommand*, ZolNotification*, void*)
{
  _isManipulating = true;
}

void ZolDimAgentExt::Action_Manipulator_Manipulate(ZolCommand* handle, ZolNotification* event, void*)
{
  DragToCursor(handle, event, true);
}

void ZolDimAgentExt::Action_Manipulator_EndManipulate(ZolCommand*, ZolNotification*, void*)
{
  // Both flags are read and cleared in one go. After a drag, the first event finds both set,
  // closes the move and records it; the second finds _isGrabbed cleared and returns, so
  // EndMovePerfo runs once. A plain click closes the move too, but leaves no undo step.
  const bool wasDragged = std::exchange(_isManipulating, false);
  if (!std::exchange(_isGrabbed, false)) return;  // a drag ends with two events, a click with one
  EndMovePerfo();
  _partToMove = ZolDrwDimMoveNothing;
  _cursorOffset = {};
  TellCommand(new ZolDimAgentEndManipulationNotif);
  if (wasDragged) RecordManipulation();
  RefreshHandles();
}

void ZolDimAgentExt::RecordManipulation(const char* catalog, const char* title)
{
  // While a command is running no undo step is made here.
  if (!HasCommand()) ZolUndoRequest::Create(ZolMsgCatalog::BuildMessage(catalog, title));
}
