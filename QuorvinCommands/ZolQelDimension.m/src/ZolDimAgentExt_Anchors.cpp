// The points at which the extension lines could begin: pointing at a handle shows them, dragging it chooses one.

#include "ZolDimAgentNotifs.h"
#include "ZolDimHandleKind.h"
#include "ZolDimensionSkeleton.h"
#include "ZolQozTolerances.h"
#include "ZolVisuHandle.h"

typedef ZolDimAgentExt A;

// Entering shows the attached anchor, dragging chooses the nearest one, and the end of the drag
// either tells the command or clears up as leaving does.
const A::Answers A::OfAnchors = {.movement = Zol2DManipulator::InPlane,
                                 .drawsPreview = true,
                                 .reactions = {.enter = &A::Action_Ambiguity_Preactivate,
                                               .leave = &A::Action_Ambiguity_EndPreactivate,
                                               .drag = &A::Action_Ambiguity_Manipulate,
                                               .end = &A::Action_Ambiguity_EndManipulate}};

// Finds the extension line by the index of the handle and marks it as last modified, which is what
// the command gets when it asks about an extension line drag. Without a handle or skeleton the
// result is null and the mark stays as it was.
ZolExtensionLineSkeleton* ZolDimAgentExt::UseExtensionLine(const ZolCommand* handle)
{
  const Handle* const found = FindHandle(handle);
  ZolExtensionLineSkeleton* const line =
      found && _skeleton ? _skeleton->GetExtensionLine(found->index) : nullptr;
  if (line) _skeleton->SetLastModifiedLdr(line);
  return line;
}

void ZolDimAgentExt::ShowAnchors(ZolCommand* handle, const ZolExtensionLineSkeleton& line,
                                 const AmbiguitySolving& at, const ZolMathVector2Df* shift)
{
  DrawWithPreview(dynamic_cast<ZolVisuHandle*>(handle), at.repPosition,
                  {line.BuildRep(shift), line.BuildAnchorPointRep(&_converter)});
}

void ZolDimAgentExt::Action_Ambiguity_Preactivate(ZolCommand* handle, ZolNotification* event, void* data)
{
  Action_Manipulator_Preactivate(handle, event, data);
  ZolExtensionLineSkeleton* const line = UseExtensionLine(handle);
  if (!line) return;
  const AmbiguitySolving* const attached = line->FindAttachedAnchor();
  ZOL_ENSURE_PTR(attached);
  ShowAnchors(handle, *line, *attached, nullptr);
}

void ZolDimAgentExt::Action_Ambiguity_EndPreactivate(ZolCommand* handle, ZolNotification* event, void* data)
{
  Action_Manipulator_EndPreactivate(handle, event, data);
  ZOL_ENSURE_PTR(_skeleton);
  // From here on a command that asks for the modified line gets null.
  _skeleton->SetLastModifiedLdr(nullptr);
  RefreshHandles();
  UpdateManipulators();
}

void ZolDimAgentExt::Action_Ambiguity_Manipulate(ZolCommand* command, ZolNotification* event, void*)
{
  auto* const handle = dynamic_cast<ZolVisuHandle*>(command);
  ZOL_ENSURE_PTR(handle);
  ZolMathPoint2D cursor;
  if (GetViewerCoordinatesOnNotification(handle, event, cursor) != S_OK) return;
  ZolExtensionLineSkeleton* const line = UseExtensionLine(handle);
  // An empty list must not reach min_element, whose result is dereferenced at once.
  if (!line || line->GetAnchorPossibility().empty()) return ActivateSafeMode();
  const AmbiguitySolving* const attached = line->FindAttachedAnchor();
  ZOL_ENSURE_PTR(attached);

  // The anchors are compared in the coordinates of the view. At equal distances the first of the
  // list wins.
  _converter.SheetToView(cursor);
  const AmbiguitySolving& nearest = *std::ranges::min_element(
      line->GetAnchorPossibility(), {},
      [&cursor](const AmbiguitySolving& each) { return each.anchor.DistanceTo(cursor); });
  line->ChooseAnchor(nearest);
  // The line is drawn as far from its present place as the two drawn positions lie apart: from (2,
  // 1) to (7, 1) it is shifted by (5, 0). A shift within the tolerance counts as none, and that of
  // an angle is not drawn.
  const ZolMathVector2D shift = nearest.repPosition - attached->repPosition;
  const ZolMathVector2Df drawnShift(shift);
  const bool isShifted =
      shift.Norm() > ZolQozTolerances().GetTolerance(ZolQozTolerances::Comparison) && _type != ZolDrwDimAngle;
  ShowAnchors(handle, *line, nearest, isShifted ? &drawnShift : nullptr);
}

void ZolDimAgentExt::Action_Ambiguity_EndManipulate(ZolCommand* handle, ZolNotification* event, void* data)
{
  ZolExtensionLineSkeleton* const line = UseExtensionLine(handle);
  if (!line) return;
  const AmbiguitySolving* const chosen = line->FindChosenAnchor();
  // Back on the attached anchor there is nothing to change, so the drag ends like a mere visit.
  // Otherwise the mark on the line must remain, because the command asks for it when it is told.
  if (!chosen || chosen->isAttached)
    Action_Ambiguity_EndPreactivate(handle, event, data);
  else
    TellCommand(new ZolDimAgentExtensionLineDragNotif);
}
