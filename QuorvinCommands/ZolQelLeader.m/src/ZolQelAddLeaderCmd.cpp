/*
 * Base of the commands that add a leader: it builds the graph, and derived classes supply the
 * agents and the creation step. After the annotation is picked, entry to the next state creates
 * the leader. Each evaluation there moves its end, through Condition_MoveLeader over elements or
 * Filter_IndicAgent in free space, until one of the two agents has an output. _annotation holds
 * the new leader, _carrier the annotation that bears it, and _assocPath the element being
 * followed.
 */
#include "ZolQelAddLeaderCmd.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDuiAssocInfos.h"
#include "ZolIBuildPath.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwProperties.h"
#include "ZolIPLMNavRepOccurrence.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolIRepeatableCommand.h"
#include "ZolQelIndicationAgent.h"
#include "ZolQelLeaderPositionInfos.h"
#include "ZolQelLoadToolbox.h"
#include "ZolQelStateWithGhost.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozCoordConverter.h"

ZOL_REGISTER(ZolQelAddLeaderCmd, Implementation, ZolQelAnnotCmd, "ZolNull");
ZOL_TIE(ZolIRepeatableCommand, ZolQelAddLeaderCmd);

// ---- life

ZolQelAddLeaderCmd::ZolQelAddLeaderCmd(const ZolString& name, ZolPathElement* path, ZolCommandMode mode)
    : ZolQelAnnotCmd(name, path, 0, mode)
{
  Need(_carrier, _branch);
  Remember(_refPath, _assocPath);
  // The command works in an active view; without one it requests its own end.
  if (ZolQeuEditorToolbox::IsThereAnActiveViewAvailable(GetEditor(), 1))
    _systemSwitch.DeactivateSystemSwitch();
  else
    RequestDelayedDestruction();
}

ZolStatusChangeRC ZolQelAddLeaderCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  const auto* const cancel = ZolSysDynamicCast<ZolStateCancelNotification>(notification);
  // Before the leader exists _annotation is null and there is nothing to undo. With a leader, a
  // cancel notification of any type but NormalEnd undoes it; a notification of another class does
  // not.
  const bool isUnfinished =
      _annotation && cancel && cancel->GetType() != ZolStateCancelNotification::NormalEnd;
  if (isUnfinished) ExecuteUndoAtEnd();
  // Runs for a normal end as well, since the preview and the carrier's pick mode must not outlive
  // the command.
  EndFollowing();
  return ZolQelAnnotCmd::Cancel(from, notification);
}

void ZolQelAddLeaderCmd::RepeatCommand() { SetRepeatMode(1); }

// ---- graph

void ZolQelAddLeaderCmd::BuildGraph()
{
  typedef ZolQelAddLeaderCmd Self;
  // If a required agent is missing, no state or transition is added.
  if (!CreateAgents()) return;
  ZolDialogState* const select = ZolQelStateWithGhost::SetInitialStateWithGhost(this, "RefElemSel");
  select->AddDialogAgent(_refAgent);
  if (_refAgent2) select->AddDialogAgent(_refAgent2);
  ZolDialogState* const point = AddDialogState("AssocElemSel");
  point->AddDialogAgent(_assocAgent);
  point->AddDialogAgent(_indicationAgent);
  // The order matters: GetPathElementForPositionManager puts _annotation into its path, so the
  // leader must be created before the position manager is prepared.
  point->SetEnterAction(AndAction(Action(&Self::EnterAction_PrepareIndication),
                                  Action(&Self::EnterAction_CreateLeader),
                                  Action(&Self::EnterAction_InitializePositionManager)));
  // The warning state exists only when there is no second reference agent, and its transitions
  // below follow the same rule.
  ZolDialogState* const warning = _refAgent2 ? nullptr
                                             : _warning.AddState(Action(&Self::EnterAction_ShowDlgBox),
                                                                 Action(&Self::LeaveAction_HideDlgBox));

  AddTransition(select, point, IsOutputSetCondition(_refAgent),
                Action(&Self::Action_RefElemSelected));
  if (_refAgent2)
    AddTransition(select, nullptr, IsOutputSetCondition(_refAgent2), Action(&Self::Action_RefElem2Selected));
  // This transition never fires, because its condition returns 0 on every path. It is there for
  // its side effect of moving the leader at each evaluation.
  AddTransition(point, point, Condition(&Self::Condition_MoveLeader));
  if (warning) {
    // Stands before the plain ending transition because both need an output of _assocAgent; the
    // warning condition has to be tried before the command may end.
    AddTransition(point, warning,
                  AndCondition(IsOutputSetCondition(_assocAgent), Condition(&Self::Condition_WarningDlgBox)));
    // Answering the warning ends the command with the same action as a target that needed none.
    AddTransition(warning, nullptr, IsOutputSetCondition(_warning.GetAgent()),
                  Action(&Self::Action_EndOnAssocElem));
  }
  AddTransition(point, nullptr, IsOutputSetCondition(_assocAgent), Action(&Self::Action_EndOnAssocElem));
  AddTransition(point, nullptr, IsOutputSetCondition(_indicationAgent), Action(&Self::Action_EndOnIndication));
}

bool ZolQelAddLeaderCmd::CreateAgents()
{
  typedef ZolQelAddLeaderCmd Self;
  AddRefElemAgents();
  // Only _refAgent, _assocAgent and the indication agent are needed; _refAgent2 may stay null, and
  // its uses are tested.
  ZOL_CHECK_PTR(_refAgent, return false);
  _refAgent->SetFilter(Filter(&Self::Filter_RefElem));
  AddCSOClient(_refAgent);
  if (_refAgent2) {
    _refAgent2->SetFilter(Filter(&Self::Filter_RefElem2));
    AddCSOClient(_refAgent2);
  }
  AddAssocElemAgent();
  ZOL_CHECK_PTR(_assocAgent, return false);
  _assocAgent->SetFilter(Filter(&Self::Filter_AssocElem));
  _indicationAgent = new ZolQelIndicationAgent("IndicAgent", 0);
  _indicationAgent->SetBehavior(Picks | NoUndoStep);
  _indicationAgent->SetFilter(Filter(&Self::Filter_IndicAgent));
  return true;
}

// ---- the leader follows the cursor

void ZolQelAddLeaderCmd::BeginFollowing() { ZolDftVisPropertiesToolbox::SetPickMode(_carrier, 0, 1); }

void ZolQelAddLeaderCmd::EndFollowing()
{
  HideSnapLeaderPreview();
  // The command can end before an annotation was picked, so the carrier is tested. BeginFollowing
  // has no such test and is called only once there is a leader.
  if (_carrier) ZolDftVisPropertiesToolbox::SetPickMode(_carrier, 1, 1);
}

void ZolQelAddLeaderCmd::HideWork()
{
  // The carrier gets its pick mode back while this command's work is hidden; ShowWork changes it
  // again.
  EndFollowing();
  ZolQelAnnotCmd::HideWork();
}

void ZolQelAddLeaderCmd::ShowWork()
{
  // Without a leader nothing follows the cursor yet, and the pick mode is left as it is.
  if (_annotation) BeginFollowing();
  ZolQelAnnotCmd::ShowWork();
}

unsigned char ZolQelAddLeaderCmd::Condition_MoveLeader(void*)
{
  ZOL_CHECK_PTR(_assocAgent, return 0);
  const ZolIDrwLeader_var leader = _annotation;
  ZOL_CHECK_HANDLER(leader, return 0);
  // No element is under evaluation, so the leader stays where it is.
  if (_assocAgent->GetValuationState() == ZolDialogAgent::Waiting) return 0;

  const ZolBaseUnknown_var infos = _assocAgent->GetAssociationInfos();
  if (const auto* const onHotPoint = ZolSysDynamicCast<ZolDuiAssocInfosHotPoint>(infos)) {
    const ZolMathPoint2D point = onHotPoint->GetHotPointInFactoryView();
    // Forgetting the followed element makes FollowElement set the association afresh when the
    // cursor goes back to it.
    _assocPath = nullptr;
    SetAssocPosOnLeader(nullptr, point, _projectingMode);
    HideSnapLeaderPreview();
    // A hot point gives exact coordinates, so the end is written directly, without the positioning
    // used for other elements.
    leader->SetPoint(1, point.GetX(), point.GetY());
    ZolDfsVisuEventsToolbox::DispatchModify(leader);
  } else {
    FollowElement(leader);
  }
  return 0;
}

// Moves the end along the element under the cursor. The association is renewed only when needed,
// while the position is renewed on every call.
void ZolQelAddLeaderCmd::FollowElement(const ZolIDrwLeader_var& leader)
{
  ZolMathPoint2D point;
  if (FAILED(GetLeaderEndPoint(point))) return;
  ZolPathElement* const path = _assocAgent->GetPathElementFromIndex(0);
  ZOL_ENSURE_PTR(path);
  ZolIDrwAssociativePosition_var position;
  leader->GetAssociativePosition(position);
  // Moving from one edge to another passes this test and renews the association. A further move
  // along the second edge, once a position exists, skips it and only places the leader again.
  if (!position || !_assocPath || !(*_assocPath == *path)) {
    _assocPath = path;
    // Nothing is loaded for a mere move.
    const bool isOnlyShown = path->FindElement(ZolIPLMNavRepOccurrence::ClassId()) &&
                             ZolQelLoadToolbox::IsLoadModeAvailable(path, 2) == S_FALSE;
    ZolBaseUnknown_var selection;
    if (!isOnlyShown) {
      _assocAgent->GetSelection(selection, 0);
      _assocAgent->GetProjectModFromSel(_projectingMode, 0);
    }
    // For an element that is only shown the selection stays null, so no association is set and the
    // leader is merely positioned.
    if (selection) SetAssocPosOnLeader(selection, point, _projectingMode);
  }
  PositionAnnotationWithLeader(point, _assocAgent->GetModifier(), 1, nullptr);
  RefreshCarrier();
}

// Used as a filter for its side effect: it places the leader at a free point. It refuses only when
// there is no indication agent.
unsigned char ZolQelAddLeaderCmd::Filter_IndicAgent(ZolDialogAgent*, void*)
{
  _assocPath = nullptr;
  ZOL_CHECK_PTR(_indicationAgent, return 0);
  ZolMathPoint2D point = _indicationAgent->GetValue();
  ZolPathElement activeView;
  ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), activeView);
  // The indicated point is in the active view, while the leader lives in the factory's view. It
  // goes up to the top from the first and then down into the second; the two steps cannot be
  // swapped.
  ZolQozCoordConverter(&activeView).LeafToTop(point);
  ZolQozCoordConverter(&_factoryPath).TopToLeaf(point);
  // A free point has no element to hang on, so both the associative position and the orientation
  // are cleared before the leader is placed.
  SetAssocPosOnLeader(nullptr, point, _projectingMode);
  SetAssocOrientOnLeader(nullptr, _projectingMode);
  PositionAnnotationWithLeader(point, _indicationAgent->GetModifier(), 1, nullptr);
  RefreshCarrier();
  return 1;
}

void ZolQelAddLeaderCmd::RefreshCarrier()
{
  // Carriers without drawing properties are passed over.
  if (const ZolIDrwProperties_var properties = _carrier) properties->Refresh();
}

// Returns a path that contains the new leader, with a reference that the caller has to release, or
// null when no path can be made.
ZolPathElement* ZolQelAddLeaderCmd::GetPathElementForPositionManager()
{
  const bool isCarrierInPath = ZolIQozBuildPathFromView_var(_carrier) || ZolIBuildPath_var(_carrier);
  // A carrier that can build its own path provides the start, and the leader is added below it.
  // Otherwise the path is made for the leader directly and needs no child.
  const ZolVar<ZolPathElement> path =
      ZolTake(GetPathElementOfCreatedAnnot(isCarrierInPath ? _carrier : ZolBaseUnknown_var(_annotation)));
  ZOL_CHECK_PTR(path, return nullptr);
  if (isCarrierInPath) path->AddChildElement(_annotation);
  typedef ZolQelLeaderPositionInfos Options;
  // The snap options travel in the path itself, as an element beside the leader.
  path->AddBrotherElement(
      ZolTake(new Options(Options::SnapOnReference | Options::ForceSnapOnReference | Options::TurnBody, 1)),
      _annotation);
  // The local variable releases its reference on return; this extra one keeps the path alive for
  // the caller.
  path->AddRef();
  return path;
}
