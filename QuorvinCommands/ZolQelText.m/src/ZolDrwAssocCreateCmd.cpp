/*
 * Two commands for the links between annotations and the elements they follow: one ties the chosen
 * annotations to an element, by position or by angle alone, and the other removes such links. The
 * first asks for annotations, then for an element, warns if needed, and then creates the links.
 * The same test decides which elements can be picked and, later, which annotations are really
 * tied, so a mixed selection may be tied in part. The second has no dialog and does its work on
 * the current selection as soon as it is activated.
 */
#include "ZolDrwAssocCreateCmd.h"

#include "Zol2DBasePathElementAgent.h"
#include "ZolChangeablePaths.h"
#include "ZolDftAnnotationToolBox.h"
#include "ZolDftEditorToolbox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolFrmEditor.h"
#include "ZolI2DWFGeometry.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwEltInView.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIDrwOrientable.h"
#include "ZolIDrwTable.h"
#include "ZolIFVertexAccess.h"
#include "ZolIMeasurableCurve.h"
#include "ZolIMeasurablePoint.h"
#include "ZolIQelAnnotationEditor.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIREdgeAccess.h"
#include "ZolISpecObject.h"
#include "ZolMsgCatalog.h"
#include "ZolQelAnnotPositionMng.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQelStateWithGhost.h"
#include "ZolQeuServices.h"

ZOL_REGISTER(ZolDrwAssocCreateCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_REGISTER(ZolDrwAssocDeleteCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolDrwAssocCreateCmd, const ZolString*);
ZOL_FACTORY(ZolDrwAssocDeleteCmd, const ZolString*);

// ---- ZolDrwAssocCreateCmd

ZolDrwAssocCreateCmd::ZolDrwAssocCreateCmd(const ZolString* variant)
    : ZolStateCommand(ClassName(), NoUndoStep), _onlyAngle(variant && *variant == "CreateOri")
{
  Remember(_annotations);
  // Only the variant CreateOri gives links by angle; a missing or different one means links by
  // position.
  SetUndoTitle(ZolMsgCatalog::BuildMessage(
      ClassName(), _onlyAngle ? "ZolDrwAssocOriCreateCmd.UndoTitle" : "ZolDrwAssocPosCreateCmd.UndoTitle"));
}

ZolStatusChangeRC ZolDrwAssocCreateCmd::Activate(ZolCommand*, ZolNotification*)
{
  // Cancel switches it on again, so the two must stay a pair.
  _systemSwitch.DeactivateSystemSwitch();
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolDrwAssocCreateCmd::Cancel(ZolCommand*, ZolNotification*)
{
  _systemSwitch.ActivateSystemSwitch();
  return ZolStatusChangeDone;
}

void ZolDrwAssocCreateCmd::BuildGraph()
{
  typedef ZolDrwAssocCreateCmd Self;
  // Without both agents no state is built, since the states and conditions below use them
  // unchecked.
  if (!CreateAgents()) return;

  ZolDialogState* const annotations = GetInitialState("WaitAnnotationState");
  annotations->AddDialogAgent(_annotationAgent);
  ZolDialogState* const element =
      ZolQelStateWithGhost::AddStateWithGhost(this, _onlyAngle ? "WaitElementStateOri" : "WaitElementState");
  ZOL_ENSURE_PTR(element);
  element->AddDialogAgent(_elementAgent);
  ZolDialogState* const warning =
      _warning.AddState(Action(&Self::EnterAction_ShowDlgBox), Action(&Self::LeaveAction_HideDlgBox));

  AddTransition(annotations, element, IsOutputSetCondition(_annotationAgent),
                Action(&Self::Action_CollectAnnotations));
  // Both ways out of this state wait for the same choice. This narrower one, which also needs a
  // reason to warn, stands ahead of the plain one at the end, which fits the same choice.
  AddTransition(element, warning,
                AndCondition(IsOutputSetCondition(_elementAgent), Condition(&Self::Condition_WarningNeeded)));
  // No state follows, so the links are the last thing the command does.
  AddTransition(warning, nullptr, IsOutputSetCondition(_warning.GetAgent()), Action(&Self::Action_CreateLinks));
  AddTransition(element, nullptr, IsOutputSetCondition(_elementAgent), Action(&Self::Action_CreateLinks));
}

bool ZolDrwAssocCreateCmd::CreateAgents()
{
  const auto context = ZolDftEditorToolbox::GetActiveWorkingForm<ZolIQelContextSpecific>(GetEditor());
  ZOL_CHECK_PTR(context, return false);

  _annotationAgent = dynamic_cast<Zol2DBasePathElementAgent*>(context->CreatePathElementAgent(
      "AnnotSelection", 0, ZolIDrwAnnotation::ClassName(), PicksOne | TakesSeveral));
  ZOL_CHECK_PTR(_annotationAgent, return false);
  AddCSOClient(_annotationAgent);

  _elementAgent = dynamic_cast<Zol2DBasePathElementAgent*>(
      context->CreateSelectionAgent("EdgeAgent", 0, 0, PicksOne | PicksGeometry));
  ZOL_CHECK_PTR(_elementAgent, return false);
  // The first type depends on the kind of link: for an angle something that can be oriented, for a
  // position something that can be marked up. The geometry after it is the same for both.
  for (const char* const type :
       {_onlyAngle ? ZolIDrwOrientable::ClassName() : ZolIDrwMarkupable::ClassName(),
        ZolI2DWFGeometry::ClassName(), ZolIFVertexAccess::ClassName(), ZolIREdgeAccess::ClassName(),
        ZolIMeasurableCurve::ClassName(), ZolIMeasurablePoint::ClassName()})
    _elementAgent->AddOrderedElementType(type);
  _elementAgent->SetFilter(Filter(&ZolDrwAssocCreateCmd::Filter_Element));
  return true;
}

void ZolDrwAssocCreateCmd::Action_CollectAnnotations()
{
  for (int i = 0; i < _annotationAgent->GetNbElementInSO(); ++i) {
    const ZolVar<ZolPathElement> path = _annotationAgent->GetPathElementFromIndex(i);
    ZOL_CHECK_PTR(path, continue);
    _annotations.push_back(path);
  }
  // The agent may still take hot points for a choice that was undone.
  _elementAgent->SetQelEngBehavior(_elementAgent->GetQelEngBehavior() &
                                   ~Zol2DBasePathElementAgent::TakesHotPoints);
  // Hot points are offered for a position link of a single annotation, and only if it hangs on
  // nothing but attachment points. A link by angle has no use for them.
  if (!_onlyAngle && _annotations.size() == 1 &&
      ZolDrwAnnotationServices::HangsOnAttachmentPointsOnly(_annotations.front()->GetLeafElement()))
    _elementAgent->TakeHotPoints(ZolDuiAssocRefType(2));
}

// ---- the element

ZolDrwAssocCreateCmd::Picked ZolDrwAssocCreateCmd::GetPicked() const
{
  // Read anew from the agent at each call, so the filter sees what is under the cursor and
  // Action_CreateLinks what was finally chosen.
  Picked picked;
  _elementAgent->GetSelection(picked.element, 0);
  _elementAgent->GetSelectionView(picked.view, 0);
  picked.isInRepContext = ZolQelPathElementToolbox::IsElementInRepContext(
                              GetEditor(), _elementAgent->GetPathElementFromIndex(0)) == S_OK;
  return picked;
}

unsigned char ZolDrwAssocCreateCmd::Filter_Element(ZolDialogAgent*, void*)
{
  const Picked picked = GetPicked();
  ZOL_CHECK_PTR(picked.element && picked.view, return 0);
  // One annotation that can be tied is enough. With a note and a dimension selected the element
  // can be picked for the sake of the note, and Action_CreateLinks passes over the dimension.
  return std::any_of(_annotations.begin(), _annotations.end(), [&](const ZolVar<ZolPathElement>& path) {
    return IsLinkable(path->GetLeafElement(), picked);
  });
}

// Whether the annotation may be tied to the picked element. Asked by the filter and again for each
// annotation before its link is made, so a rule added here holds in both places.
bool ZolDrwAssocCreateCmd::IsLinkable(const ZolBaseUnknown_var& object, const Picked& picked)
{
  const ZolIDrwAnnotation_var annotation = object;
  ZOL_CHECK_HANDLER(annotation, return false);
  // Dimensions are annotations too and would pass the conversion above.
  if (ZolIDrwDimDimension_var(annotation)) return false;

  const ZolISpecObject_var feature = annotation;
  if (feature && ZolIDrwTable_var(ZolTake(feature->GetFather()))) return false;  // the table places it

  const ZolIDrwEltInView_var inView = annotation;
  ZolIView_var view;
  if (inView) inView->GetView(view);
  ZOL_CHECK_PTR(view, return false);
  // The annotation and the element must lie in the same view.
  if (picked.view != view) return false;

  ZolBaseUnknown_var represented;
  const HRESULT isRepresentation = annotation->GetRepresentationLink(represented);
  ZOL_CHECK_TRUE(SUCCEEDED(isRepresentation), return false);
  // A call that succeeds may still return something other than S_OK, which here means that the
  // annotation represents nothing; so the two are tested apart.
  if (isRepresentation == S_OK && picked.isInRepContext) return false;
  ZolBaseUnknown_var linked = annotation;
  if (!picked.isInRepContext && ZolDrwAnnotationServices::HasAssocLink(linked)) return false;

  // If the element itself hangs on the annotation, a link back would close a circle in which each
  // waits for the place of the other.
  return !ZolQeuServices::IsAViewText(annotation) &&
         ZolDftAnnotationToolBox::IsCycleFree(picked.element, annotation);
}

// ---- the links

unsigned char ZolDrwAssocCreateCmd::Action_CreateLinks(void*)
{
  const Picked picked = GetPicked();
  ZOL_CHECK_PTR(picked.element && picked.view, return 1);
  // Stands if the agent sets no other mode.
  ZolAssProjectingMode mode = ZolAssOnElement;
  _elementAgent->GetProjectModFromSel(mode, 0);
  // Must come before the loop, which asks the paths for their leaf elements.
  std::erase_if(_annotations, [](const auto& path) { return path->IsNull(); });  // undone meanwhile
  for (const ZolVar<ZolPathElement>& path : _annotations) {
    const ZolIDrwAnnotation_var annotation = path->GetLeafElement();
    ZOL_CHECK_PTR(annotation, continue);
    // The filter was content with one annotation that fits, so the others are sorted out here.
    if (!IsLinkable(annotation, picked)) continue;
    if (_onlyAngle) {
      // An element without direction changes nothing.
      if (FAILED(annotation->CreateAssociativeOrientation(picked.element, mode))) continue;
    } else if (!CreatePositionLink(path, picked.element, mode)) {
      // A refused position link ends the whole action, and the annotations tied before keep their
      // links. A refused orientation above only skips its annotation.
      return 1;
    }
    const ZolISpecObject_var feature = annotation;
    ZOL_CHECK_PTR(feature, continue);
    feature->UpdateState();
  }
  return 1;
}

// Ties one annotation by position and keeps its link mode. False means that the link was refused
// or its mode could not be set.
bool ZolDrwAssocCreateCmd::CreatePositionLink(ZolPathElement* path, const ZolBaseUnknown_var& element,
                                              ZolAssProjectingMode mode)
{
  const ZolIDrwAnnotation_var annotation = path->GetLeafElement();
  // The mode is 1 unless the editor of the annotation names another. The mode of an existing link
  // goes before both, except when hot points are tied.
  int linkMode = 1;
  if (const ZolIQelAnnotationEditor_var editor = annotation)
    ZOL_CHECK_TRUE(SUCCEEDED(editor->GetDefaultPositionLinkMode(&linkMode)));
  // Empty unless a hot point was picked, and thereby decides whether the annotation is placed anew
  // below.
  const ZolBaseUnknown_var infos = mode == ZolAssOnHotPoint ? _elementAgent->GetAssociationInfos() : nullptr;
  ZolIDrwAssociativePosition_var position;
  annotation->GetAssociativePosition(position);
  if (position && !infos) ZOL_CHECK_TRUE(SUCCEEDED(position->GetLinkMode(linkMode)));

  // A dimension counts as an annotation as well, but is linked in the standard way like geometry.
  const bool isOnAnnotation = ZolIDrwAnnotation_var(element) && !ZolIDrwDimDimension_var(element);
  const auto tie = [&] {
    return annotation->CreateAssociativePosition(element, 0, 1,
                                                 isOnAnnotation ? ZolAssOnAnnotation : ZolAssStandard, mode);
  };
  // A refused link leaves the one that the annotation had.
  ZOL_CHECK_TRUE(SUCCEEDED(tie()), return false);
  if (infos) {
    // The first link has shown that the element is accepted. It is taken away so that it does not
    // hold the annotation while the manager places it, and is made again at the new place.
    annotation->RemoveAssociativePosition();
    ZolQelAnnotPositionMng manager;
    manager.AddReferenceElement(path);
    manager.AddAssociativeInfos(infos);
    manager.Run();
    ZOL_CHECK_TRUE(SUCCEEDED(tie()), return false);
  }
  // The handle may still hold the link from before, so the new one is fetched to receive the mode.
  annotation->GetAssociativePosition(position);
  ZOL_CHECK_HANDLER(position, return false);
  ZOL_CHECK_TRUE(SUCCEEDED(position->SetLinkMode(linkMode)), return false);
  return true;
}

// ---- ZolDrwAssocDeleteCmd

ZolDrwAssocDeleteCmd::ZolDrwAssocDeleteCmd(const ZolString* variant)
    : ZolStateCommand(ClassName(), NoUndoStep), _onlyAngle(variant && *variant == "DeleteOri")
{
  // As in the command that creates links: anything but DeleteOri, a missing variant included,
  // means the position links.
  SetUndoTitle(ZolMsgCatalog::BuildMessage(
      ClassName(), _onlyAngle ? "ZolDrwAssocOriDeleteCmd.UndoTitle" : "ZolDrwAssocPosDeleteCmd.UndoTitle"));
}

ZolStatusChangeRC ZolDrwAssocDeleteCmd::Activate(ZolCommand*, ZolNotification*)
{
  ZOL_CHECK_PTR(GetEditor(), return ZolStatusChangeFailed);
  const auto hasLink = [this](const ZolPathElement& path) {
    const ZolIDrwAnnotation_var annotation = path.FindElement(ZolIDrwAnnotation::ClassId());
    // Dimensions are left out, as they are when links are created.
    if (!annotation || ZolIDrwDimDimension_var(annotation)) return false;
    ZolIDrwAssociativePosition_var position;
    ZolIDrwAssociativeOrientation_var orientation;
    // Only the kind of link to be removed is asked for. The other handle stays null, so the test
    // below serves both variants.
    _onlyAngle ? annotation->GetAssociativeOrientation(orientation)
               : annotation->GetAssociativePosition(position);
    return position || orientation;
  };
  for (const ZolVar<ZolPathElement>& path : ZolGetChangeablePaths(*GetEditor()->GetCSO(), hasLink)) {
    // The selected leaf may be a part of the annotation, so the annotation is looked up along the
    // path, as in the test above.
    const ZolIDrwAnnotation_var annotation = path->FindElement(ZolIDrwAnnotation::ClassId());
    ZOL_CHECK_TRUE(SUCCEEDED(_onlyAngle ? annotation->RemoveAssociativeOrientation()
                                        : annotation->RemoveAssociativePosition()));
  }
  // The command is still inside its own method here, so its end is only requested and comes later.
  RequestDelayedDestruction();
  return ZolStatusChangeDone;
}
