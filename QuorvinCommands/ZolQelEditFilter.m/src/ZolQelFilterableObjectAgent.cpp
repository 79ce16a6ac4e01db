/*
 * Runs the selection of a filter command as a graph of states over up to three picking agents, for
 * views, features and objects. A pick passes a Filter_ method, which converts and sieves the
 * candidates, then a transition, with a detour through a warning where an object needs one. It
 * ends in Action_SelectionInWorkAreaAgent, which copies the agents' output to _values. The picking
 * agents must exist before BuildGraph, which reads them to fill the sets and choose the
 * transitions.
 */
#include "ZolQelFilterableObjectAgent.h"

#include "Zol2DBasePathElementAgent.h"
#include "ZolIDuiFilterForEdition.h"
#include "ZolMsgCatalog.h"

typedef ZolQelFilterableObjectAgent Agent;

ZOL_REGISTER(ZolQelFilterableObjectAgent, Implementation, ZolStateCommand, "ZolNull");

Agent::ZolQelFilterableObjectAgent(const ZolString& name, ZolQelEditFilterCommandMode mode,
                                   const ZolBaseUnknown_var& filter)
    : ZolStateCommand(name, 0, ZolOwnedCommand), _commandMode(mode), _filter(filter), _warning(*this)
{
  // Without a filter the constructor stops before _values is made, and FilterAgent, which tests
  // both, then lets nothing through.
  ZOL_CHECK_PTR(_filter, return );
  _values = ZolTake(new ZolSO);
}

Agent::~ZolQelFilterableObjectAgent() = default;

// ---- the graph

void Agent::BuildGraph()
{
  _actionObjectAgent = new ZolDialogAgent("ActionObjectAgent");
  _objectActionSet = new ZolAgentSet("ObjectActionAgentSet", ZolDialogAgent::EveryMember);
  _actionObjectSet = new ZolAgentSet("ActionObjectAgentSet", ZolDialogAgent::EveryMember);
  for (ZolDialogAgent* const agent : GetPickingAgents()) {
    _objectActionSet->AddAgent(agent);
    _actionObjectSet->AddAgent(agent);
  }
  AddCSOClient(_objectActionSet);

  // What was selected before the command counts at its start alone. Then the user picks.
  ZolDialogState* const objectAction = GetInitialState("ObjectActionState");
  ZolDialogState* const actionObject = AddDialogState("ActionObjectState");
  objectAction->AddDialogAgent(_objectActionSet);
  objectAction->AddDialogAgent(_actionObjectAgent);
  actionObject->AddDialogAgent(_actionObjectSet);
  actionObject->SetEnterAction(Action(&Agent::EnterAction_StayHere));

  ZolDiaAction* const take = Action(&Agent::Action_SelectionInWorkAreaAgent);
  // Null agents are skipped, so callers may name an agent that this command was built without. The
  // null target stands for the end of the command.
  const auto end = [&](ZolDialogState* from, std::initializer_list<ZolDialogAgent*> agents) {
    for (ZolDialogAgent* const agent : agents)
      if (agent) AddTransition(from, nullptr, IsOutputSetCondition(agent), take);
  };
  const bool hasAll = _viewAgent && _featureAgent && _objectAgent;
  const bool hasObjectsOnly = !_viewAgent && !_featureAgent && _objectAgent;
  if (hasAll || hasObjectsOnly) {
    ZolDialogState* const warning =
        _warning.AddState(Action(&Agent::EnterAction_ShowDlgBox), Action(&Agent::LeaveAction_HideDlgBox));
    // When a warning is needed, the plain transition on the object agent would hold as well, so
    // the warning is added first.
    for (ZolDialogState* const from : {objectAction, actionObject})
      AddTransition(from, warning,
                    AndCondition(IsOutputSetCondition(_objectAgent),
                                 Condition(&Agent::Condition_WarningDlgBox)));
    // The action reads the agents' output only after the answer, so nothing may reset the object
    // agent while the box is open.
    AddTransition(warning, nullptr, IsOutputSetCondition(_warning.GetAgent()), take);
    end(objectAction, {_objectAgent, _featureAgent});
    end(actionObject, {_objectAgent, _featureAgent, _viewAgent});
  } else {
    end(objectAction, {_featureAgent});
    end(actionObject, {_featureAgent, _viewAgent});
  }
  AddTransition(objectAction, actionObject, IsOutputSetCondition(_actionObjectAgent));
}

std::vector<Zol2DBasePathElementAgent*> Agent::GetPickingAgents() const
{
  // The order fixed here is also the order in which paths enter _values: views, features, objects.
  std::vector<Zol2DBasePathElementAgent*> agents{_viewAgent, _featureAgent, _objectAgent};
  std::erase(agents, nullptr);
  return agents;
}

ZolStatusChangeRC Agent::Activate(ZolCommand*, ZolNotification*)
{
  ZOL_CHECK_PTR(_actionObjectAgent && GetCurrentState(), return ZolStatusChangeFailed);
  // Past ObjectActionState there is nothing to accept: Accept only serves the transition to
  // ActionObjectState.
  if (GetCurrentState()->GetResourceID() != "ObjectActionState") return ZolStatusChangeDone;
  _actionObjectAgent->Accept();
  _isFirstActivation = false;
  return ZolStatusChangeDone;
}

void Agent::InitializeAcquisition()
{
  _isFirstActivation = false;
  if (_values) _values->Empty();
  for (Zol2DBasePathElementAgent* const agent : GetPickingAgents()) agent->InitializeAcquisition();
  ZolStateCommand::InitializeAcquisition();
}

/** Views are picked here alone. */
void Agent::EnterAction_StayHere() { SetInitialState(GetCurrentState()); }

// ---- what can be listed

void Agent::SetFeatureListOfValues(ZolSO* paths)
{
  ZOL_CHECK_PTR(_featureAgent, return );
  _featureAgent->SetListOfValues(paths);
}

void Agent::SetFeatureValuation()
{
  ZOL_CHECK_PTR(_featureAgent, return );
  _featureAgent->SetValuation();
  if (IsIn(GetCurrentState())) return;
  // It waits for the next event of the user, and scans nothing before.
  Action_SelectionInWorkAreaAgent();
  // The output was copied to _values above, because this resets the agent. Only the agent is
  // reset: the command's own InitializeAcquisition would empty _values again.
  _featureAgent->InitializeAcquisition();
  SetValuation();
}

unsigned char Agent::Filter_ViewSelection(ZolDialogAgent*, void*) { return FilterAgent(_viewAgent, View); }

unsigned char Agent::Filter_FeatureSelection(ZolDialogAgent*, void*)
{
  return FilterAgent(_featureAgent, Feature);
}

unsigned char Agent::Filter_PLMObjectSelection(ZolDialogAgent*, void*)
{
  return FilterAgent(_objectAgent, PLMObject);
}

unsigned char Agent::FilterAgent(Zol2DBasePathElementAgent* agent, Kind kind)
{
  ZOL_CHECK_PTR(agent && _values, return 0);
  const ZolIDuiFilterablePath_var filter = _filter;
  ZOL_CHECK_HANDLER(filter, return 0);
  const auto kept = ZolTake(new ZolSO);
  for (int i = 0; i < agent->GetNbElementInSO(); ++i) {
    ZolVar<ZolPathElement> path = agent->GetPathElementFromIndex(i), filterable;
    const HRESULT result = filter->GetFilterablePath(path, filterable);
    ZOL_CHECK_TRUE(SUCCEEDED(result));
    // A failed conversion keeps the path as picked. After a success the filterable path must exist
    // and be valid, or the candidate drops out; S_FALSE then puts it in the place of the picked
    // path, while S_OK keeps the picked one.
    if (SUCCEEDED(result) && (!filterable || !IsValidPathElement(filterable, kind))) continue;
    if (result == S_FALSE) path = filterable;
    kept->AddElement(path);
    if (kind == PLMObject) ZOL_CHECK_TRUE(SUCCEEDED(PostProcessObjectPathElementInSO(path, kept)));
  }
  // Returns before the agent is touched, so its value stays as it was when no candidate passes.
  if (!kept->GetSize()) return 0;
  // Without a list of values the agent gets only the first kept path, and the others are dropped.
  if (agent->GetListOfValues())
    agent->SetListOfValues(kept);
  else
    agent->SetValue(kept->GetPaths().front());
  // The reset comes first, so that UpdateCommandMode works from select mode on the first
  // activation. Two or more kept paths skip that update.
  if (_isFirstActivation) _commandMode = ZolQelSelectMode;
  if (kept->GetSize() == 1) UpdateCommandMode(_commandMode, kind == PLMObject);
  return 1;
}

// ---- the warning

ZolVar<ZolPathElement> Agent::FindPathToWarnOf() const
{
  // Only the first match is returned. The condition and the enter action each search anew, so the
  // agent's output must not change between them, or the box would get another path or null.
  for (int i = 0; i < _objectAgent->GetNbElementInSO(); ++i)
    if (ZolPathElement* const path = _objectAgent->GetPathElementFromIndex(i); _warning.IsNeeded(path))
      return path;
  return nullptr;
}

unsigned char Agent::Condition_WarningDlgBox()
{
  ZOL_CHECK_TRUE(_objectAgent && _objectAgent->GetNbElementInSO(), return 0);
  return FindPathToWarnOf() ? 1 : 0;
}

unsigned char Agent::EnterAction_ShowDlgBox() { return _warning.Show(FindPathToWarnOf()); }

unsigned char Agent::LeaveAction_HideDlgBox() { return _warning.Hide(); }

// ---- the result

void Agent::Action_SelectionInWorkAreaAgent()
{
  // Emptied first, since UpdateSO only appends and a second run would list the earlier picks
  // again.
  _values->Empty();
  for (Zol2DBasePathElementAgent* const agent : GetPickingAgents())
    if (agent->IsOutputSet()) UpdateSO(agent);
  UpdateStatusBar();
}

void Agent::UpdateSO(Zol2DBasePathElementAgent* agent)
{
  // Clones the paths, so that _values does not share them with an agent that goes on picking.
  for (int i = 0; i < agent->GetNbElementInSO(); ++i)
    _values->AddElement(ZolTake(agent->GetPathElementFromIndex(i)->Clone()));
}

void Agent::UpdateStatusBar()
{
  ZOL_CHECK_PTR(GetCurrentState(), return );
  const char* const key = _commandMode == ZolQelAddMode ? "ZolQelEditFilterCmd.AddModeMessage"
                                                        : "ZolQelEditFilterCmd.SelectModeMessage";
  GetCurrentState()->SetMessage(ZolMsgCatalog::BuildMessage("ZolQelEditFilterCmd", key));
}
