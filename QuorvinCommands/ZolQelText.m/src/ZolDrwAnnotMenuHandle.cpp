/*
 * Decides what the menu of a leader or arrow offers at one of its points, and carries out what is
 * chosen. The Allow methods answer whether an entry makes sense, where an arrow counts as a leader
 * with two ends. Some actions change the leader at once, make the change visible and then register
 * an undo step; others start a command of their own and hand it the path, the leader and the
 * point. They share the annotation, the leader and the point for which the menu was opened. The
 * annotation may be missing, and then the leader is updated itself.
 */
#include "ZolDrwAnnotMenuHandle.h"

#include "ZolDlgCheckItem.h"
#include "ZolDrwAddAssocPosOnLeaderCmd.h"
#include "ZolDrwAnnotServicesDSA.h"
#include "ZolIDftArrow.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolISpecObject.h"
#include "ZolInterruptionAddCmd.h"
#include "ZolMsgCatalog.h"
#include "ZolQel2DAddLeaderCmd.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQelSnapToolbox.h"

ZOL_REGISTER(ZolDrwAnnotMenuHandle, Implementation, ZolExtAnnotMenuHandle, "ZolNull");

// ---- what is offered

unsigned char ZolDrwAnnotMenuHandle::AllowRemovePoint(const ZolBaseUnknown_var&,
                                                      const ZolIDrwLeader_var& leader)
{
  const ZolIDftArrow_var arrow = leader;
  // An arrow keeps its two ends: of three points one may go, of two none. Other leaders are not
  // limited here.
  return !arrow || arrow->GetNumberOfPoints() > 2;
}

unsigned char ZolDrwAnnotMenuHandle::AllowMoveMode(const ZolBaseUnknown_var&, const ZolIDrwLeader_var& leader)
{
  return !ZolIDftArrow_var(leader);
}

/** Which ends at something: of an arrow, both do. */
static bool IsEnd(const ZolIDrwLeader_var& leader, int point)
{
  const ZolIDftArrow_var arrow = leader;
  // Of an arrow with four points, 1 and 4 are ends while 2 and 3 are not. Of any other leader only
  // point 1 is.
  return point == 1 || (arrow && point == arrow->GetNumberOfPoints());
}

unsigned char ZolDrwAnnotMenuHandle::AllowSymbolShape(const ZolBaseUnknown_var& annotation,
                                                      const ZolIDrwLeader_var& leader, int point,
                                                      ZolRawCollint& symbols)
{
  // For a point between the ends the base class is not asked, and the symbols stay as the caller
  // passed them.
  return IsEnd(leader, point) && ZolExtAnnotMenuHandle::AllowSymbolShape(annotation, leader, point, symbols);
}

void ZolDrwAnnotMenuHandle::AllowExtremityLink(const ZolBaseUnknown_var& annotation,
                                               const ZolIDrwLeader_var& leader, int point, unsigned char& add,
                                               unsigned char& replace, unsigned char& remove,
                                               unsigned char& switches, unsigned char& isOrientation)
{
  // The flags keep the values that the caller gave them, here as well as for those that are not
  // set below.
  if (!IsEnd(leader, point)) return;
  const ZolIDftArrow_var arrow = leader;
  if (!arrow)
    return ZolExtAnnotMenuHandle::AllowExtremityLink(annotation, leader, point, add, replace, remove,
                                                     switches, isOrientation);
  ZolBaseUnknown_var element;
  // Each end of an arrow is asked on its own, the first one with true. An end that has an element
  // can get another one, and a free end can get its first.
  arrow->GetEndElement(point == 1, element);
  (element ? replace : add) = 1;
}

// ---- points, ends and interruptions

void ZolDrwAnnotMenuHandle::ShowChange()
{
  if (_annotation)
    ZolDrwAnnotServicesDSA::AnnotationModifyEvent(_annotation);
  else if (const ZolISpecObject_var feature = _leader)
    feature->UpdateState();
}

// Leaders of the annotation that have an orientation link whose state is 0. Without an annotation
// the list is empty.
std::vector<ZolISpecObject_var> ZolDrwAnnotMenuHandle::FindOrientedLeaders() const
{
  std::vector<ZolISpecObject_var> oriented;
  const ZolIDrwEltWithLeader_var carrier = _annotation;
  for (int i = 1; carrier && i <= carrier->GetNumberOfLeaders(); ++i) {
    const ZolIDrwLeader_var leader = carrier->GetLeader(i);
    ZolIDrwAssociativeOrientation_var link;
    if (leader) leader->GetAssociativeOrientation(link);
    if (link && !link->GetState()) oriented.push_back(leader);
  }
  return oriented;
}

void ZolDrwAnnotMenuHandle::Action_AddPoint(ZolCommand* item, ZolNotification* notification, void*)
{
  ZOL_ENSURE_HANDLER(_leader);
  ZOL_ENSURE_PTR(_path);
  ZolMathPoint2D point = ComputeNewPoint();
  ZolQelSnapToolbox::SnapSetting setting = ZolQelSnapToolbox::DraftingContext;
  ZolQelSnapToolbox::GetAnnotSnapSettingContext(_path, setting);
  const bool isShiftHeld = ZolQelModifierToolbox::ShiftPressed(item, notification) == S_OK;
  ZolQelSnapToolbox::SnapOnGridIfNeeded(point, setting, isShiftHeld, _path);
  // After the last point of an arrow there is no segment to divide, so the number before it is
  // passed: at point 4 of 4 this is 3.
  _leader->AddPoint(IsLastPointOfArrow() ? _point - 1 : _point, point.GetX(), point.GetY());
  ShowChange();
  RegisterUndo("AddPoint");
}

void ZolDrwAnnotMenuHandle::Action_MultiLeaderEnd(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_HANDLER(_leader);
  // The new command does the rest by itself, so no undo is registered here.
  new ZolQel2DAddLeaderCmd(_path, FindAnnotation(), _leader, _point, GetCommandMode());
}

void ZolDrwAnnotMenuHandle::Action_AddInterruption(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_HANDLER(_leader);
  new ZolInterruptionAddCmd(_path, _leader, GetCommandMode());
}

void ZolDrwAnnotMenuHandle::Action_RemovePoint(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_HANDLER(_leader);
  // Gathered before the point goes, because the removal may change the state by which these
  // leaders are found.
  const std::vector<ZolISpecObject_var> oriented = FindOrientedLeaders();
  _leader->RemovePoint(_point);
  for (const ZolISpecObject_var& leader : oriented) leader->UpdateState();
  ShowChange();
  RegisterUndo("RemovePoint");
}

void ZolDrwAnnotMenuHandle::Action_RemoveLeader(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_HANDLER(_leader);
  const ZolISpecObject_var feature = _leader;
  // The leader is removed by its number, which only its holder can tell. Hence the way through the
  // father and the search below.
  const ZolIDftElementWithLeader_var holder = feature ? ZolTake(feature->GetFather()) : nullptr;
  for (int i = 1; holder && i <= holder->GetNumberOfLeaders(); ++i) {
    ZolIDrwLeader_var leader;
    holder->GetLeader(i, leader);
    if (leader != _leader) continue;
    holder->RemoveLeader(i);
    // Without an annotation ShowChange would update the leader that has just been removed.
    if (_annotation) ShowChange();
    // The numbers behind the removed leader shift, so the loop must not go on.
    break;
  }
  RegisterUndo("RemoveLeaderMultiLead");
}

void ZolDrwAnnotMenuHandle::Action_RemoveInterruption(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_HANDLER(_leader);
  // As for a point, the leaders are gathered while their links are still in the state from before
  // the change.
  const std::vector<ZolISpecObject_var> oriented = FindOrientedLeaders();
  _leader->RemoveInterruptions();
  for (const ZolISpecObject_var& leader : oriented) leader->UpdateState();
  ShowChange();
  RegisterUndo("RemoveInterruption");
}

void ZolDrwAnnotMenuHandle::Action_MoveMode(ZolCommand*, ZolNotification*, void* checkItem)
{
  const auto* const item = static_cast<ZolDlgCheckItem*>(checkItem);
  ZOL_ENSURE_PTR(item);
  const unsigned char type = item->GetState() == ZolDlgCheck;
  // With a selection to serve, the mode goes to the leaders of each selected element, and only
  // those on which it was applied are notified. Otherwise just the leader of the menu changes.
  if (IsNeeddedToDispatchOnCSO()) {
    for (const ZolIDrwEltWithLeader_var& element : GetSelected())
      if (ApplyOnSelected(ChangeMoveType(type), element))
        ZolDrwAnnotServicesDSA::AnnotationModifyEvent(element);
  } else {
    if (_leader) _leader->SetMoveType(type);
    ZolDrwAnnotServicesDSA::AnnotationModifyEvent(GetElement());
  }
  RegisterUndo("MoveMode.UndoTitle");
}

// ---- links of the end

void ZolDrwAnnotMenuHandle::StartLinkCommand(const char* title)
{
  ZOL_ENSURE_HANDLER(_leader);
  new ZolDrwAddAssocPosOnLeaderCmd(_path, GetElement(), _leader, _point, _isLocalUndo,
                                   ZolMsgCatalog::BuildMessage("ZolDrwAnnotMenuHandle", title));
}

void ZolDrwAnnotMenuHandle::Action_AddExtremityLink(ZolCommand*, ZolNotification*, void*)
{
  StartLinkCommand("AddExtremityLink.UndoTitle");
}

void ZolDrwAnnotMenuHandle::Action_ReplaceExtremityLink(ZolCommand*, ZolNotification*, void*)
{
  StartLinkCommand("ReplaceExtremityLink.UndoTitle");
}

void ZolDrwAnnotMenuHandle::EndLinkChange(const char* title)
{
  const ZolISpecObject_var feature = GetElement();
  ZOL_ENSURE_HANDLER(feature);
  // The feature is computed with its changed links before the change is shown and recorded.
  feature->Update();
  ShowChange();
  RegisterUndo(title);
}

void ZolDrwAnnotMenuHandle::Action_RemoveExtremityLink(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_HANDLER(_leader);
  // The end may be held by either kind of link, so both are cleared.
  _leader->SetAssociativePosition(nullptr);
  _leader->SetAssociativeOrientation(nullptr);
  EndLinkChange("RemoveExtremityLink.UndoTitle");
}

void ZolDrwAnnotMenuHandle::Action_SwitchAssocPosOrient(ZolCommand*, ZolNotification*, void* checkItem)
{
  ZOL_ENSURE_HANDLER(_leader);
  const auto* const item = static_cast<ZolDlgCheckItem*>(checkItem);
  ZOL_ENSURE_PTR(item);
  // The new link takes the place of the old one, which stays when the element allows none.
  ZolBaseUnknown_var element, second;
  // Counts as failed until a link has been created, so a refusal leaves neither an update nor an
  // undo step.
  HRESULT result = E_FAIL;
  if (item->GetState() == ZolDlgCheck) {
    ZolIDrwAssociativePosition_var position;
    _leader->GetAssociativePosition(position);
    ZOL_ENSURE_HANDLER(position);
    position->GetReferences(element, second);
    // The orientation link takes one element, so the first reference is carried over, together
    // with the projecting mode. The other branch goes the opposite way in the same manner.
    result = _leader->CreateAssociativeOrientation(element, position->GetProjectingMode());
  } else {
    ZolIDrwAssociativeOrientation_var orientation;
    _leader->GetAssociativeOrientation(orientation);
    ZOL_ENSURE_HANDLER(orientation);
    orientation->GetElement(element);
    result = _leader->CreateAssociativePosition(element, nullptr, orientation->GetProjectingMode());
  }
  if (SUCCEEDED(result)) EndLinkChange("SwitchAssocPosOrient.UndoTitle");
}
