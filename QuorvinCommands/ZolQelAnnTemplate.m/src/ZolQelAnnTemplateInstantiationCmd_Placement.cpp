/*
 * Lets the user move the body of a new annotation with a leader, and shows the bars for adjusting
 * instances at the end of a run. EnterAction_TakeBody comes first, for it fills _annotation and
 * _factoryPath, on which the moving and finishing methods work. During the move the two conditions
 * feed _positionMng; Action_FinishPositionAnnotationBody then attaches the body to a picked
 * element or, in free space, settles it by what the leader points at. EnterAction_ShowBalloon
 * reads _bodyAgent for templates with leaders and _targetAgent for the others, as taking the body
 * resets the latter.
 */
#include "Zol2DPointIndication.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolDuiAssocInfos.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwTable.h"
#include "ZolIDuiElementAssociation.h"
#include "ZolQelAnchorPointManager.h"
#include "ZolQelAnnTemplateInstantiationCmd.h"
#include "ZolQelLeaderPositionInfos.h"
#include "ZolQelLeaderSnapPreview.h"
#include "ZolQelPositioningManager.h"
#include "ZolQelTablePositionAgent.h"
#include "ZolQozCoordConverter.h"

// ---- while the user moves it

/** The one instance is moved by its body. It cannot be picked meanwhile, for it is always under the cursor. */
unsigned char ZolQelAnnTemplateInstantiationCmd::EnterAction_TakeBody(void*)
{
  ZOL_CHECK_TRUE(_createdInstances.Size() == 1, return 0);
  // A clone, because its leaf is cut off below while _createdInstances must keep the full path to
  // the instance.
  const auto view = ZolTake(ZolSysDynamicCast<ZolPathElement>(_createdInstances[1])->Clone());
  _annotation = view->GetLeafElement();
  view->RemoveLeafElement();
  _factoryPath = *view;
  _targetAgent->ResetAgentValues();
  // Action_FinishPositionAnnotationBody sets the pick mode back to 1.
  return SUCCEEDED(ZolDftVisPropertiesToolbox::SetPickMode(_annotation, 0, 1));
}

ZolPathElement* ZolQelAnnTemplateInstantiationCmd::GetPathElementForPositionManager()
{
  typedef ZolQelLeaderPositionInfos Options;
  // The flags add up: a text with one leader gets all four, a table with two leaders only
  // SnapOnReference and TurnBody.
  unsigned int behavior = Options::SnapOnReference | Options::TurnBody;
  if (GetNumberOfLeaders() == 1) behavior |= Options::SlideStart;
  if (_kind == TextTemplate) behavior |= Options::ForceSnapOnReference;
  ZolPathElement* const path = GetPathElementOfCreatedAnnot(_annotation);
  ZOL_CHECK_PTR(path, return nullptr);
  // The options travel inside the path, as a brother of the annotation, so whoever receives the
  // path finds them there.
  path->AddBrotherElement(ZolTake(new ZolQelAnnotWithLeadersPositionInfos(behavior, _snapsLeader == 1)),
                          _annotation);
  return path;
}

ZolQelLeaderSnapPreview* ZolQelAnnTemplateInstantiationCmd::CreateLeaderSnapPreview(
    ZolPathElement* factoryPath)
{
  return new ZolDrwLeaderSnapPreview(factoryPath);
}

// Returns 0 on every way out: used as a condition it does its work as a side effect and does not
// let a transition through.
unsigned char ZolQelAnnTemplateInstantiationCmd::Condition_ChangeAnnAnchorPoint(void*)
{
  ZOL_CHECK_TRUE(_positionMng && _annotation, return 0);
  // Resets the manager before the new point is given, so that each move starts from the defaults.
  _positionMng->ResetToDefaultValue();
  ZolMathPoint2D point(_moveAgent->GetX(), _moveAgent->GetY());
  // Turns the cursor point from the coordinates at the top of _factoryPath into those of its leaf,
  // where the annotation lies.
  ZolQozCoordConverter(&_factoryPath).TopToLeaf(point);
  const int modifiers = _moveAgent->GetModifier();
  PositionAnnotationWithLeader(point, modifiers, 0, nullptr);
  return 0;
}

// Moves the body along an element. Exactly one acquisition with infos is needed, otherwise the
// body stays where it is. Like the condition above, it returns 0 throughout.
unsigned char ZolQelAnnTemplateInstantiationCmd::Condition_PositionAnnotationBody(void*)
{
  const std::vector<ZolTableAcquisition>& places = _bodyAgent->GetAcquisitions();
  if (places.size() == 1 && places.front().associativityInfos && _positionMng) {
    HideSnapLeaderPreview();
    // The infos must be added before Run, which works out the position from them; a redraw follows
    // only if it gives S_OK.
    _positionMng->AddAssociativeInfos(places.front().associativityInfos);
    if (_positionMng->Run() == S_OK) ZolDfsVisuEventsToolbox::DispatchModify(_annotation);
  }
  // Done even if nothing moved, so that the next move is judged by its own acquisition alone.
  _bodyAgent->ResetAgentValues();
  return 0;
}

// ---- where he leaves it

unsigned char ZolQelAnnTemplateInstantiationCmd::Action_FinishPositionAnnotationBody(void*)
{
  const auto targets = _bodyAgent->GetListOfTargetValues()->GetPaths();
  // Comes before the two cases part, so the annotation can be picked again even if one of them
  // stops early.
  ZolDftVisPropertiesToolbox::SetPickMode(_annotation, 1, 1);
  if (targets.empty())
    EndBodyInFreeSpace();
  else
    AttachBody(targets.front());
  return 1;
}

void ZolQelAnnTemplateInstantiationCmd::AttachBody(const ZolVar<ZolPathElement>& target)
{
  HideSnapLeaderPreview();
  const std::vector<ZolTableAcquisition>& places = _bodyAgent->GetAcquisitions();
  ZOL_ENSURE_TRUE(places.size() == 1);
  ZolBaseUnknown_var element, infos = places.front().associativityInfos;
  _bodyAgent->GetTargetElement(target, element);
  ZOL_ENSURE_TRUE(element);
  // The path is handed over with a reference, which ZolTake gives back after the call.
  const HRESULT isAttached = ZolDrwAnnotationServices::ManageAssociativity(
      ZolTake(GetPathElementOfCreatedAnnot(_annotation)), element, infos, 0);
  ZOL_CHECK_TRUE(SUCCEEDED(isAttached));
}

void ZolQelAnnTemplateInstantiationCmd::EndBodyInFreeSpace()
{
  const ZolIDrwAnnotation_var annotation = _annotation;
  const ZolIDrwEltWithLeader_var element = _annotation;
  const ZolIDrwLeader_var leader = element ? element->GetLeader(1) : nullptr;
  ZOL_ENSURE_HANDLER(annotation && leader);
  ZolBaseUnknown_var pointed;
  leader->GetPointedElement(pointed);
  // A null element also takes this branch, being no datum target; _targets then holds one null
  // entry.
  if (!ZolIDftDatumTarget_var(pointed)) {
    if (!pointed) _hasSnappedOnOrientation = false;  // the element was deleted meanwhile
    _targets = {pointed};
    FinishPositionAnnotationWithLeader();
    return;
  }
  // A datum target is tied to the body directly, in position and in orientation, without
  // FinishPositionAnnotationWithLeader.
  ZolBaseUnknown_var body = _annotation;
  ZolDrwAnnotationServices::CreateAssociativePosition(body, pointed, 1, ZolAssStandard, ZolAssOnElement);
  annotation->CreateAssociativeOrientation(pointed, ZolAssOnElement);
}

// ---- at the end of a run

void ZolQelAnnTemplateInstantiationCmd::EnterAction_ShowBalloon()
{
  const bool hasLeaders = GetNumberOfLeaders();
  // Several instances with leaders get no bar, for only a single body can be taken and followed by
  // _bodyAgent.
  if (!_createdInstances.Size() || (hasLeaders && _createdInstances.Size() > 1)) return;
  const ZolQelTablePositionAgent& agent = hasLeaders ? *_bodyAgent : *_targetAgent;
  const int targets = agent.GetListOfTargetValues()->GetSize();
  if (!targets) return;
  // Both bars find the target of an instance by its position in the list, so the counts must
  // agree.
  ZOL_ENSURE_TRUE(targets == _createdInstances.Size());
  const HRESULT isShown = _kind == TableTemplate ? ShowPositioningBar(agent) : S_FALSE;
  ZOL_ENSURE_TRUE(SUCCEEDED(isShown));
  // Reached by everything that is not a table, and by tables when ShowPositioningBar has found
  // none to line up.
  if (isShown == S_FALSE) ShowAnchorBar(agent);
}

/** Tables are lined up with what they were placed on, but for those that hang on a hot point. */
HRESULT ZolQelAnnTemplateInstantiationCmd::ShowPositioningBar(const ZolQelTablePositionAgent& agent) const
{
  const auto targets = agent.GetListOfTargetValues()->GetPaths();
  const auto tables = ZolTake(new ZolSO);
  std::vector<ZolTableAcquisition> acquisitions;
  for (int i = 1; i <= _createdInstances.Size(); ++i) {
    const ZolBaseUnknown_var target = targets[i - 1]->GetLeafElement();
    // A target that is itself a table is lined up even if it also offers associations.
    if (!ZolIDrwTable_var(target) && ZolIDuiElementAssociation_var(target)) continue;
    tables->AddElement(_createdInstances[i]);
    // Both lists grow together, so their entries still belong to each other after a target was
    // skipped.
    acquisitions.push_back(agent.GetAcquisitions()[i - 1]);
  }
  if (acquisitions.empty()) return S_FALSE;

  ZolQelPositioningManager& manager = *ZolQelPositioningManager::GetManager(1);
  manager.SetStyle(ZolQelPositioningManager::WithBar | ZolQelPositioningManager::WithArrows);
  manager.SetAcquisitions(acquisitions);
  const HRESULT isTaken = manager.SetListOfObject(tables);
  if (FAILED(isTaken)) return isTaken;
  manager.SetPreferenceName("ZolQelAnnTemplateInstantionCmd");  // so it stands in the preferences of users
  return manager.CreateBarViewAndRedArrowManip();
}

/** The only instance on a hot point can still be turned to another side of it. */
void ZolQelAnnTemplateInstantiationCmd::ShowAnchorBar(const ZolQelTablePositionAgent& agent) const
{
  const auto targets = agent.GetListOfTargetValues()->GetPaths();
  const auto isAssociation = [](const ZolVar<ZolPathElement>& target) {
    return ZolIDuiElementAssociation_var(target->GetLeafElement()) != nullptr;
  };
  // Other targets may be present: one association among three targets is enough for the bar, two
  // are too many.
  if (std::count_if(targets.begin(), targets.end(), isAssociation) != 1) return;
  const auto found = std::find_if(targets.begin(), targets.end(), isAssociation);
  // Acquisitions count from 0 and created instances from 1. If the third target is found, i is 2
  // and its instance stands at 3.
  const int i = static_cast<int>(found - targets.begin());
  const auto* const hotPoint =
      ZolSysDynamicCast<ZolDuiAssocInfosHotPoint>(agent.GetAcquisitions()[i].associativityInfos);
  if (!hotPoint) return;

  const auto view = ZolTake(ZolSysDynamicCast<ZolPathElement>(_createdInstances[i + 1])->Clone());
  const ZolBaseUnknown_var instance = view->GetLeafElement();
  // Without the instance the path ends in its view, so LeafToTop carries the hot point from view
  // coordinates up to those at the top.
  view->RemoveLeafElement();
  ZolMathPoint2D point = hotPoint->GetHotPointInFactoryView();
  ZolQozCoordConverter(view).LeafToTop(point);
  ZolRawCollint anchors;
  hotPoint->GetListOfAnchorPoint(anchors);
  ZolQelAnchorPointManager::GetManager(1)->CreateBarView(point, instance, anchors);
}
