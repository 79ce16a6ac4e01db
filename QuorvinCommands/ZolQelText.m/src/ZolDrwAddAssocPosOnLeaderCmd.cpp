/*
 * Ties a point of a leader, or an end of an arrow, to an element that the user picks. BuildGraph
 * sets up a single state whose agent offers elements to Filter_RefElement, and an accepted pick
 * runs Action_AddAssocPos. The action makes the link, updates the annotation and, where the agent
 * supplies association infos, lets a positioning manager place the point. If the link cannot be
 * made, the command is undone.
 */
#include "ZolDrwAddAssocPosOnLeaderCmd.h"

#include "Zol2DBasePathElementAgent.h"
#include "ZolAssociativeLink.h"
#include "ZolDftEditorToolbox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolI2DWFGeometry.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftArrow.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIFVertexAccess.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIREdgeAccess.h"
#include "ZolISpecObject.h"
#include "ZolQelAnnotPositionMng.h"
#include "ZolQelLeaderPositionInfos.h"
#include "ZolQozCoordConverter.h"
#include "ZolQozVisuEventsToolbox.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolDrwAddAssocPosOnLeaderCmd, Implementation, ZolStateCommand, "ZolNull");

ZolDrwAddAssocPosOnLeaderCmd::ZolDrwAddAssocPosOnLeaderCmd(ZolPathElement* path,
                                                           const ZolBaseUnknown_var& annotation,
                                                           const ZolBaseUnknown_var& leader, int pointNumber,
                                                           unsigned char withLocalUndo,
                                                           const ZolUnicodeString& undoTitle)
    : ZolStateCommand(ClassName(), withLocalUndo ? ZolSharedCommand : ZolExclusiveCommand),
      _annotation(annotation),
      _leader(leader),
      _pointNumber(pointNumber)
{
  Need(_path, _annotation, _leader);
  ZOL_ENSURE_PTR(_annotation && _leader && path);
  // The command keeps a clone, so it does not depend on what the caller later does with its path.
  _path = ZolTake(path->Clone());
  SetUndoTitle(undoTitle);
}

void ZolDrwAddAssocPosOnLeaderCmd::BuildGraph()
{
  const auto context = ZolDftEditorToolbox::GetActiveWorkingForm<ZolIQelContextSpecific>(GetEditor());
  ZOL_ENSURE_PTR(context);
  // The cast is needed because the filter and the action ask this agent for the mouse point, the
  // modifier keys and the association infos.
  _refAgent = dynamic_cast<Zol2DBasePathElementAgent*>(context->CreatePathElementAgent(
      "RefAgent", Zol2DBasePathElementAgent::TakesHotPoints, nullptr, PicksOne | PicksGeometry));
  ZOL_ENSURE_PTR(_refAgent);
  for (const char* const type : {ZolIDrwMarkupable::ClassName(), ZolI2DWFGeometry::ClassName(),
                                 ZolIFVertexAccess::ClassName(), ZolIREdgeAccess::ClassName()})
    _refAgent->AddOrderedElementType(type);
  _refAgent->SetFilter(Filter(&ZolDrwAddAssocPosOnLeaderCmd::Filter_RefElement));

  ZolDialogState* const select = GetInitialState("RefElemSel");
  select->AddDialogAgent(_refAgent);
  AddTransition(select, nullptr, IsOutputSetCondition(_refAgent),
                Action(&ZolDrwAddAssocPosOnLeaderCmd::Action_AddAssocPos));
}

unsigned char ZolDrwAddAssocPosOnLeaderCmd::Filter_RefElement(ZolDialogAgent*, void*)
{
  ZOL_CHECK_PTR(_path, return 0);
  const ZolVar<ZolPathElement> view = ZolTake(_path->GetSubPath(ZolIAnnBaseFactory::ClassName()));
  ZOL_CHECK_PTR(view, return 0);
  ZolPathElement factory;
  _refAgent->GetAssociatedFactoryPath(ZolIAnnBaseFactory::ClassId(), factory, 0);
  // The picked element must lie under the same factory path as the annotation, so an element of
  // another view is refused.
  if (!(factory == *view)) return 0;
  ZolBaseUnknown_var element;
  _refAgent->GetSelection(element, 0);
  ZOL_CHECK_PTR(element, return 0);
  // What hangs on the annotation would pull its leader, which pulls the annotation again.
  const ZolBaseUnknown_var annotation = ZolDrwAnnotationServices::GetCarrier(_annotation);
  // Only a positive answer refuses the element; zero and negative results let it through.
  return element != annotation && IsLinkedWithAssocElt(annotation, element) <= 0;
}

unsigned char ZolDrwAddAssocPosOnLeaderCmd::Action_AddAssocPos(void*)
{
  ZolBaseUnknown_var element;
  _refAgent->GetSelection(element, 0);
  ZOL_CHECK_PTR(element && _leader, return 0);
  ZolPathElement factory;
  _refAgent->GetAssociatedFactoryPath(ZolIAnnBaseFactory::ClassId(), factory, 0);
  ZolMathPoint2D point = _refAgent->GetMousePoint();
  // The mouse point is brought down into the coordinates of the picked element's view, which the
  // filter has matched with the annotation's. AttachEnd and SetPoint are given this converted
  // point.
  ZolQozCoordConverter(&factory).TopToLeaf(point);
  const ZolISpecObject_var feature = _annotation;
  ZOL_CHECK_PTR(feature, return 0);

  const ZolIDftArrow_var arrow = _leader;
  // Control asks for a link of the direction alone. It has no effect on an arrow, whose end is
  // attached either way.
  const bool onlyDirection = !arrow && (_refAgent->GetModifier() & ZolMouseEvent::Control);
  const bool isTied = arrow ? SUCCEEDED(arrow->AttachEnd(element, point, _pointNumber == 1))
                            : Tie(element, point, onlyDirection);
  // Tie drops the former links before it tries the new one, so a failure has to be undone and not
  // just ignored.
  if (!isTied) {
    ExecuteUndoAtEnd();  // the end stays as it was, with its link
    return 1;
  }
  arrow ? feature->UpdateState() : feature->Update();
  const ZolBaseUnknown_var infos = _refAgent->GetAssociationInfos();
  // This comes after the update, and is skipped for a mere direction, which leaves the point where
  // it was.
  if (infos && !onlyDirection) PlaceOnHotPoint(infos);
  ZolQozVisuEventsToolbox::DispatchModify(_annotation);
  return 1;
}

// Both former links go first, so the leader ends up with an orientation or a position, not with a
// leftover of the other kind. With onlyDirection the point is not moved. The projecting mode is
// ZolAssOnElement unless the agent's selection gives another.
bool ZolDrwAddAssocPosOnLeaderCmd::Tie(const ZolBaseUnknown_var& element, const ZolMathPoint2D& point,
                                       bool onlyDirection)
{
  _leader->SetAssociativePosition(nullptr);
  _leader->SetAssociativeOrientation(nullptr);
  if (onlyDirection) return SUCCEEDED(_leader->CreateAssociativeOrientation(element, ZolAssOnElement));
  _leader->SetPoint(1, point.GetX(), point.GetY());
  ZolAssProjectingMode mode = ZolAssOnElement;
  _refAgent->GetProjectModFromSel(mode, 0);
  return SUCCEEDED(_leader->CreateAssociativePosition(element, nullptr, mode));
}

void ZolDrwAddAssocPosOnLeaderCmd::PlaceOnHotPoint(const ZolBaseUnknown_var& infos)
{
  // The manager is given the address of this path, so the path is declared first and thereby
  // destroyed last.
  ZolPathElement path;
  path.AddChildElement(_leader);
  path.AddBrotherElement(ZolTake(new ZolQelLeaderPositionInfos(0, _pointNumber)), _leader);
  ZolQelAnnotPositionMng manager;
  manager.AddReferenceElement(&path);
  manager.AddAssociativeInfos(infos);
  manager.Run();
  // That of a datum target turns and anchors the text too.
  ZolQozVisuEventsToolbox::DispatchModify(ZolDrwAnnotationServices::GetCarrier(_leader));
}
