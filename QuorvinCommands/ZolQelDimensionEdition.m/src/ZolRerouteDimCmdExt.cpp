#include "ZolRerouteDimCmdExt.h"

#include <algorithm>

#include "ZolAgentSet.h"
#include "ZolDftEditorToolbox.h"
#include "ZolDrwRecognitionAgent.h"
#include "ZolError.h"
#include "ZolIDftElementInSystem.h"
#include "ZolIDrawItem.h"
#include "ZolIDrwDimDimensionMdl.h"
#include "ZolIDrwDimLineUp.h"
#include "ZolIDrwStackedDimSystem.h"
#include "ZolIQelContextSpecific.h"
#include "ZolQelDimPathElementAgent.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQelStateWithGhost.h"

ZOL_REGISTER(ZolRerouteDimCmdExt, Implementation, ZolStateCommand, "ZolNull");

ZolRerouteDimCmdExt::ZolRerouteDimCmdExt(const ZolString& name) : ZolStateCommand(name)
{
  Need(_dimension);
  Remember(_view, _parents);
}

// ---- graph

void ZolRerouteDimCmdExt::BuildGraph()
{
  typedef ZolRerouteDimCmdExt Self;
  if (!CreateAgents()) return;
  ZolDialogState* const dimension = GetInitialState("waitForDimState");
  dimension->AddDialogAgent(_dimensionSet);
  ZolDialogState* parents[4] = {};  // the third is the last
  for (const int i : {0, 1, 2}) {
    static constexpr const char* Names[] = {"waitForFirstEdgeState", "waitForSecondEdgeState",
                                            "waitForThirdEdgeState"};
    parents[i] = ZolQelStateWithGhost::AddStateWithGhost(this, Names[i]);
    ZOL_ENSURE_PTR(parents[i]);
    parents[i]->AddDialogAgent(_parentSet);
  }

  AddTransition(dimension, parents[0], IsOutputSetCondition(_dimensionAgent),
                Action(&Self::Action_SelectDimension));
  ZolDiaCondition* const isPicked = IsOutputSetCondition(_parentAgent);
  for (const int i : {0, 1, 2}) {
    AddTransition(parents[i], nullptr, AndCondition(isPicked, Condition(&Self::Condition_Reroute)),
                  AndAction(Action(&Self::Action_SelectParent), Action(&Self::Action_Reroute)));
    if (parents[i + 1])
      AddTransition(parents[i], parents[i + 1], isPicked, Action(&Self::Action_SelectParent));
  }
}

bool ZolRerouteDimCmdExt::CreateAgents()
{
  typedef ZolRerouteDimCmdExt Self;
  const auto context = ZolDftEditorToolbox::GetActiveWorkingForm<ZolIQelContextSpecific>(GetEditor());
  ZOL_CHECK_HANDLER(context, return false);
  _dimensionAgent =
      new ZolQelDimPathElementAgent("_dimSelAgent", 0, ZolIDrwDimDimension::ClassName(), PicksOne);
  _dimensionAgent->SetFilter(Filter(&Self::Filter_DimensionSelection));
  AddCSOClient(_dimensionAgent);
  _parentAgent = CreateParentSelectionAgent();
  ZOL_CHECK_PTR(_parentAgent, return false);
  _parentAgent->SetFilter(Filter(&Self::Filter_ParentSelection));

  typedef ZolDrwRecognitionAgent Recognition;
  const auto createRecognition = [&](const char* name, unsigned style) {
    return dynamic_cast<Recognition*>(context->CreateRecognitionAgent(name, style, 0));
  };
  _dimensionRecognition = createRecognition("RecognitionAgentForDim", Recognition::DimensionKind);
  _parentRecognition =
      createRecognition("RecognitionAgent", Recognition::MeasuredShape | Recognition::Origin |
                                                Recognition::Product | Recognition::NewParents);
  ZOL_CHECK_PTR(_dimensionRecognition && _parentRecognition, return false);
  _dimensionSet = new ZolAgentSet("_agentDimSelSet", EveryMember);
  _dimensionSet->AddAgent(_dimensionRecognition);
  _dimensionSet->AddAgent(_dimensionAgent);
  _parentSet = new ZolAgentSet("AgentEdgeSelSet", EveryMember);
  _parentSet->AddAgent(_parentRecognition);
  _parentSet->AddAgent(_parentAgent);
  return true;
}

// ---- the dimension

int ZolRerouteDimCmdExt::GetParentCount(const ZolPathElement* first) const
{
  constexpr int OneOrTwo = 4;
  const ZolIDrwDimDimensionMdl_var model = _dimension;
  if (!model) return 0;
  switch (_dimension->GetDimType()) {
    case ZolDrwDimDistance:
    case ZolDrwDimDistanceOffset:
    case ZolDrwDimAngle:
    case ZolDrwDimMinimumDistance: return 2;
    case ZolDrwDimLength:
    case ZolDrwDimLengthCurvilinear:
    case ZolDrwDimLengthCircular: {
      ZolListValZolBaseUnknown_var limits;
      model->GetElements(limits);
      return 1 + std::min(limits.Size(), 2);
    }
    case ZolDrwDimRadiusCenter:
    case ZolDrwDimRadiusTangent:
    case ZolDrwDimRadiusEdge:
    case ZolDrwDimDiameterCenter:
    case ZolDrwDimDiameterTangent:
    case ZolDrwDimDiameterEdge:
    case ZolDrwDimFillet: return 1;
    case ZolDrwDimRadiusCylinder:
    case ZolDrwDimDiameterCylinder:
      return !first ? OneOrTwo : ZolIDrawItem_var(first->GetLeafElement()) ? 1 : 2;
    case ZolDrwDimChamfer: return 3;
    default: return 0;
  }
}

unsigned char ZolRerouteDimCmdExt::Action_SelectDimension(void*)
{
  const ZolPathElement* const path = _dimensionAgent->GetPathElementFromIndex(0);
  _dimension = path ? path->FindElement(ZolIDrwDimDimension::ClassId()) : nullptr;
  _view = _dimensionAgent->GetPickedView();
  _parents.clear();
  if (!_view || !GetParentCount(nullptr)) {
    _dimension = nullptr;
    return 0;
  }
  ExpectParent();
  return 1;
}

// ---- its new elements

void ZolRerouteDimCmdExt::ExpectParent()
{
  const ZolVar<ZolPathElement> first = _parents.empty() ? nullptr : _parents.front().path;
  unsigned scope = 0;
  if (first)
    scope = ZolQelPathElementToolbox::IsElementInRepContext(GetEditor(), first) == S_OK
                ? Zol2DBasePathElementAgent::OnlyInRepContext
                : Zol2DBasePathElementAgent::OnlyOutsideRepContext;
  _parentAgent->SetSelectionScope(scope);
  _parentRecognition->SetRerouteData(static_cast<int>(_parents.size()) + 1, GetParentCount(first));
}

unsigned char ZolRerouteDimCmdExt::Filter_ParentSelection(ZolDialogAgent*, void*)
{
  const ZolPathElement* const path = _parentAgent->GetPathElementFromIndex(0);
  const auto isPicked = [path](const Parent& parent) { return *parent.path == *path; };
  return path && _parentAgent->GetPickedView() == _view && !std::ranges::any_of(_parents, isPicked);
}

unsigned char ZolRerouteDimCmdExt::Condition_Reroute(void*)
{
  const ZolPathElement* const first =
      _parents.empty() ? _parentAgent->GetPathElementFromIndex(0) : _parents.front().path.operator->();
  return GetParentCount(first) == static_cast<int>(_parents.size()) + 1;
}

unsigned char ZolRerouteDimCmdExt::Action_SelectParent(void*)
{
  const ZolVar<ZolPathElement> path = _parentAgent->GetPathElementFromIndex(0);
  ZolAnn3D2DSelection* made = nullptr;
  _parentAgent->GetAnn3D2DSelection(&made, 0);
  const std::unique_ptr<ZolAnn3D2DSelection> selection(made);
  if (!path || !selection) return 0;
  _parents.push_back({ZolTake(path->Clone()), *selection});
  ExpectParent();
  return 1;
}

/** A stacked system that lines itself up does so when one of its dimensions has changed. */
static void LineUpSystem(const ZolIDrwDimDimension_var& dimension)
{
  const ZolIDftElementInSystem_var member = dimension;
  ZolBaseUnknown_var system;
  if (member) member->GetSystem(system);
  const ZolIDrwStackedDimSystem_var stack = system;
  int linesUp = 1;
  if (stack) stack->GetStackMode(linesUp);
  const ZolIDrwDimLineUp_var lineUp = stack && linesUp == 1 ? system : nullptr;
  if (!lineUp) return;
  ZOL_CHECK_TRUE(SUCCEEDED(lineUp->LineUp(nullptr)));
  ZOL_CHECK_TRUE(SUCCEEDED(lineUp->Restore()));
}

unsigned char ZolRerouteDimCmdExt::Action_Reroute(void*)
{
  if (GetParentCount(_parents.front().path) != static_cast<int>(_parents.size())) return 0;
  ZolListPtrZolAnnSelection parents;
  for (Parent& parent : _parents) parents.Append(&parent.selection);
  const ZolIDrwDimDimensionMdl_var model = _dimension;
  if (SUCCEEDED(model->Reroute(parents, 0)))
    LineUpSystem(_dimension);
  else
    ZolDrwError::Raise("ZolQavRerootDimInvalidParent", "VelmoraCommandsErrorCatalog", 0);
  return 1;
}
