#include "Zol2DPointIndication.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolDuiAssocInfos.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDuiElementAssociation.h"
#include "ZolISheet.h"
#include "ZolQelAnchorPointManager.h"
#include "ZolQelAnnTemplateInstantiationCmd.h"
#include "ZolQelLeaderPositionInfos.h"
#include "ZolQelLeaderSnapPreview.h"
#include "ZolQelTablePositionAgent.h"
#include "ZolQozCoordConverter.h"

// ---- while the user moves it

/** The one instance is moved by its body. It cannot be picked meanwhile, for it is always under the cursor. */
unsigned char ZolQelAnnTemplateInstantiationCmd::EnterAction_TakeBody(void*)
{
  ZOL_CHECK_TRUE(_createdInstances.Size() == 1, return 0);
  const auto view = ZolTake(ZolSysDynamicCast<ZolPathElement>(_createdInstances[1])->Clone());
  _annotation = view->GetLeafElement();
  view->RemoveLeafElement();
  _factoryPath = *view;
  _targetAgent->ResetAgentValues();
  return SUCCEEDED(ZolDftVisPropertiesToolbox::SetPickMode(_annotation, 0, 1));
}

ZolPathElement* ZolQelAnnTemplateInstantiationCmd::GetPathElementForPositionManager()
{
  typedef ZolQelLeaderPositionInfos Options;
  unsigned int behavior = Options::SnapOnReference | Options::TurnBody | Options::SlideStart;
  if (_kind == TextTemplate) behavior |= Options::ForceSnapOnReference;
  ZolPathElement* const path = GetPathElementOfCreatedAnnot(_annotation);
  ZOL_CHECK_PTR(path, return nullptr);
  path->AddBrotherElement(ZolTake(new ZolQelAnnotWithLeadersPositionInfos(behavior, _snapsLeader == 1)),
                          _annotation);
  return path;
}

ZolQelLeaderSnapPreview* ZolQelAnnTemplateInstantiationCmd::CreateLeaderSnapPreview(
    ZolPathElement* factoryPath)
{
  return new ZolDrwLeaderSnapPreview(factoryPath);
}

unsigned char ZolQelAnnTemplateInstantiationCmd::Condition_ChangeAnnAnchorPoint(void*)
{
  ZOL_CHECK_TRUE(_positionMng && _annotation, return 0);
  _positionMng->ResetToDefaultValue();
  ZolMathPoint2D point(_moveAgent->GetX(), _moveAgent->GetY());
  ZolQozCoordConverter(&_factoryPath).TopToLeaf(point);
  const int modifiers = _moveAgent->GetModifier();
  _moveAgent->InitializeAcquisition();
  PositionAnnotationWithLeader(point, modifiers, 0, nullptr);
  return 0;
}

unsigned char ZolQelAnnTemplateInstantiationCmd::Condition_PositionAnnotationBody(void*)
{
  _preselectionAgent->InitializeAcquisition();
  ZolListValZolBaseUnknown_var infos;
  _bodyAgent->GetListOfAssociativityInfos(infos);
  if (infos.Size() == 1 && infos[1] && _positionMng) {
    HideSnapLeaderPreview();
    _positionMng->AddAssociativeInfos(infos[1]);
    if (_positionMng->Run() == S_OK) ZolDfsVisuEventsToolbox::DispatchModify(_annotation);
  }
  _bodyAgent->ResetAgentValues();
  return 0;
}

// ---- where he leaves it

unsigned char ZolQelAnnTemplateInstantiationCmd::Action_FinishPositionAnnotationBody(void*)
{
  const auto targets = _bodyAgent->GetListOfTargetValues()->GetPaths();
  ZolDftVisPropertiesToolbox::SetPickMode(_annotation, 1, 1);
  if (targets.empty())
    EndBodyInFreeSpace();
  else
    AttachBody(targets.front());
  _bodyAgent->InitializeAcquisition();
  return 1;
}

void ZolQelAnnTemplateInstantiationCmd::AttachBody(const ZolVar<ZolPathElement>& target)
{
  HideSnapLeaderPreview();
  ZolBaseUnknown_var element;
  ZolListValZolBaseUnknown_var infos;
  _bodyAgent->GetTargetElement(target, element);
  _bodyAgent->GetListOfAssociativityInfos(infos);
  ZOL_ENSURE_TRUE(element && infos.Size() == 1);
  const HRESULT isAttached = ZolDrwAnnotationServices::ManageAssociativity(
      ZolTake(GetPathElementOfCreatedAnnot(_annotation)), element, infos[1], 0);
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
  if (!ZolIDftDatumTarget_var(pointed)) {
    _targets = {pointed};
    FinishPositionAnnotationWithLeader();
    return;
  }
  ZolBaseUnknown_var body = _annotation;
  ZolDrwAnnotationServices::CreateAssociativePosition(body, pointed, 1, ZolAssStandard, ZolAssOnElement);
}

// ---- at the end of a run

/** What was placed on a hot point can still be turned to another side of it. */
unsigned char ZolQelAnnTemplateInstantiationCmd::EnterAction_ShowBalloon(void*)
{
  if (_createdInstances.Size() != 1) return 1;
  const ZolQelTablePositionAgent& agent = GetNumberOfLeaders() ? *_bodyAgent : *_targetAgent;
  const auto targets = agent.GetListOfTargetValues()->GetPaths();
  ZolListValZolBaseUnknown_var infos;
  agent.GetListOfAssociativityInfos(infos);
  if (targets.size() != 1 || infos.Size() != 1) return 1;
  const auto* const hotPoint = ZolSysDynamicCast<ZolDuiAssocInfosHotPoint>(infos[1]);
  if (!hotPoint || !ZolIDuiElementAssociation_var(targets[0]->GetLeafElement())) return 1;

  const auto view = ZolTake(ZolSysDynamicCast<ZolPathElement>(_createdInstances[1])->Clone());
  const ZolBaseUnknown_var instance = view->GetLeafElement();
  view->RemoveLeafElement();
  ZolMathPoint2D point = hotPoint->GetHotPointInFactoryView();
  ZolQozCoordConverter(view).LeafToTop(point);
  ZolRawCollint anchors;
  hotPoint->GetListOfAnchorPoint(anchors);
  ZolQelAnchorPointManager::GetManager(1)->CreateBarView(point, instance, anchors);
  return 1;
}
