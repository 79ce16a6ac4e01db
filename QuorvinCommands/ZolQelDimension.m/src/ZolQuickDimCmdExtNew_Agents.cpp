// The handles of the dimensions that are being made, and what their menus report.

#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDimAgentExt.h"
#include "ZolDimAgentNotifs.h"
#include "ZolDimAmbiguity.h"
#include "ZolDrwQDimMoveServices.h"
#include "ZolDrwQDimUIServices.h"
#include "ZolExtensionLineSkeleton.h"
#include "ZolGetEnv.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolQuickDimCmdExtNew.h"
#include "ZolQuickDimSelectionEngineExt.h"

// Puts handles on the dimensions being made and on their system, and turns what those handles
// report into changes of _now. Listen connects an agent to ManipAgent_Update, which looks up the
// follower for a report in a table. The follower asks the agent for its answer and, where a new
// dimension is needed, passes the state from before to Rebuild. _manipAgents keeps the newest
// agent at the back, and removal depends on that order.
typedef ZolDimAgentExt Agent;

// Works only by clearing bits of _style, so nothing appears that _style did not allow. The masks
// add up: with several dimensions in a system, DragDimLine and DragValue pass the first mask and
// are then cleared by the last one, while MoveValue stays.
std::uint64_t ZolQuickDimCmdExtNew::GetManipulatorStyle() const
{
  std::uint64_t style = _style;
  if (!IsOneDimension())
    style &= Agent::DragDimLine | Agent::DragValue | Agent::MoveValue | Agent::InvertSymbols |
             Agent::InsertTextBefore | Agent::InsertTextAfter | Agent::ChangeOverRuns |
             Agent::ChangeBlankings | Agent::RestoreValue;
  if (_now.type == ZolDrwDimDistanceOffset) style &= ~Agent::ChooseAnchors;
  // The line moves with the system.
  if (_now.system) style &= ~(Agent::DragDimLine | Agent::DragValue | Agent::Drag2dPart | Agent::MoveDimLine);
  return style;
}

void ZolQuickDimCmdExtNew::Listen(ZolDimAgentExt* agent)
{
  agent->SetFather(this);
  agent->Build(nullptr);
  // ShowHandles reaches only agents that are already kept, so a new one has to take over the
  // present state here.
  if (!_areHandlesShown) agent->HideHandles();
  AddAnalyseNotificationCB(agent, ZolDimAgentManipulationNotif::ClassName(),
                           &ZolQuickDimCmdExtNew::ManipAgent_Update);
}

void ZolQuickDimCmdExtNew::ManipAgent_Add(const ZolIDrwDimDimension_var& dimension)
{
  ZolDimAgentExt* const agent = ManipAgent_Create(dimension, GetManipulatorStyle());
  if (!agent) return;
  agent->SetName("ManipulatorAgent");
  Listen(agent);
  _manipAgents.emplace_back(agent);
}

// Works from the back, newest first. NewestWithDimension ends after one pass and destroys the
// dimension of that agent; otherwise the loop runs until the list is empty and the dimensions
// stay.
void ZolQuickDimCmdExtNew::ManipAgent_Remove(Removal removal)
{
  while (!_manipAgents.empty()) {
    const ZolOwned<ZolDimAgentExt> agent = std::move(_manipAgents.back());
    _manipAgents.pop_back();
    const ZolIDrwDimDimension_var dimension = agent ? agent->GetElement() : nullptr;
    if (agent) RemoveAllAnalyseNotificationCB(agent);
    // Also when it goes: an undo may bring it back after the command.
    if (dimension && !dimension->IsNull() && _sketcherMode)
      ZolDftVisPropertiesToolbox::SetPickMode(dimension->GetImpl(), 1, 1);
    if (removal != NewestWithDimension) continue;
    if (dimension) DestroyDimension(dimension);
    return;
  }
}

// Does nothing while a system agent exists, even if _now.system has changed. A caller that changes
// the system must therefore call ManipAgentSystem_Remove first, as DimensionCreation does.
void ZolQuickDimCmdExtNew::ManipAgentSystem_Add()
{
  if (!_now.system || _now.system->IsNull() || _systemManipAgent) return;
  ZolDimAgentExt* const agent = ManipAgentSystem_Create(_now.system);
  if (!agent) return;
  Listen(agent);
  _systemManipAgent = agent;
}

void ZolQuickDimCmdExtNew::ManipAgentSystem_Remove()
{
  if (!_systemManipAgent) return;
  RemoveAllAnalyseNotificationCB(_systemManipAgent);
  // Asked of the agent and not of _now.system, which may already hold another system or none; it
  // has to happen before the agent is let go.
  const ZolBaseUnknown_var system = _systemManipAgent->GetElement();
  _systemManipAgent = nullptr;
  if (system && !system->IsNull() && _sketcherMode)
    ZolDftVisPropertiesToolbox::SetPickMode(system->GetImpl(), 1, 1);
}

void ZolQuickDimCmdExtNew::ManipAgent_InitSystemMode()
{
  if (_manipAgents.empty() || !_manipAgents.front()) return;
  ZolDimAgentExt* const first = _manipAgents.front();
  first->SetStyle(GetManipulatorStyle());
  // It does not follow the mouse any more.
  if (_sketcherMode) ZolDrwQDimMoveServices::RefreshDimension(first->GetElement());
}

void ZolQuickDimCmdExtNew::ShowHandles(bool areShown)
{
  if (std::exchange(_areHandlesShown, areShown) == areShown) return;
  for (const auto& agent : _manipAgents)
    if (agent) areShown ? agent->ShowHandles() : agent->HideHandles();
  if (_systemManipAgent) areShown ? _systemManipAgent->ShowHandles() : _systemManipAgent->HideHandles();
}

// ---- reports

void ZolQuickDimCmdExtNew::ManipAgent_Update(ZolCommand* agent, ZolNotification* report, void*)
{
  // The first match wins, so a kind derived from another one in the table would have to stand
  // before it. A follower may cast the report to the kind in its row, as FollowDrag does.
  static constexpr struct {
    const char* (*getKind)();
    void (ZolQuickDimCmdExtNew::*follow)(ZolCommand& agent, ZolNotification* report);
  } Reports[] = {{ZolDimAgentModifyMeasureModeNotif::ClassName, &ZolQuickDimCmdExtNew::TakeMeasureMode},
                 {ZolDimAgentModifyTypeNotif::ClassName, &ZolQuickDimCmdExtNew::TakeType},
                 {ZolDimAgentModifyCurvilinearRepNotif::ClassName, &ZolQuickDimCmdExtNew::TakeRepresentation},
                 {ZolDimAgentHalfDimNotif::ClassName, &ZolQuickDimCmdExtNew::SwitchHalf},
                 {ZolDimAgentAngleSectorNotif::ClassName, &ZolQuickDimCmdExtNew::TakeSector},
                 {ZolDimAgentDimLineDragNotif::ClassName, &ZolQuickDimCmdExtNew::FollowDrag},
                 {ZolDimAgentExtensionLineDragNotif::ClassName, &ZolQuickDimCmdExtNew::TakeAnchor}};

  if (!agent || !report) return;
  const auto* const entered = dynamic_cast<ZolDimAgentActivationNotif*>(report);
  if (entered && (!_sketcherMode || entered->GetControl() == S_OK)) {
    // What is clicked now is the handle.
    _engine->DisableIndication();
    return;
  }
  const auto known =
      std::ranges::find_if(Reports, [&](const auto& one) { return report->IsAKindOf(one.getKind()) != 0; });
  if (known != std::end(Reports)) (this->*known->follow)(*agent, report);
  // Also reached by reports without a row and by activations that the condition above turned down,
  // so that indication does not stay off after a handle was used.
  _engine->EnableIndication();
}

/** Reads what the manipulator answers; without an answer the value stays. */
template <class Question, class T>
static void Ask(ZolCommand& agent, T& value)
{
  // An empty notification serves as the question. The answer is read as a T without a check, so T
  // has to match what the agent returns for that class.
  Question question;
  const void* const answer = agent.SendCommandSpecificObject(nullptr, &question);
  if (answer) value = *static_cast<const T*>(answer);
}

void ZolQuickDimCmdExtNew::TakeMeasureMode(ZolCommand& agent, ZolNotification*)
{
  int mode = _now.chosenMode;
  Ask<ZolDimAgentModifyMeasureModeNotif>(agent, mode);
  SetActiveDimMeasuringMode(mode);
}

// The earlier state is stored before the report is accepted, because Action_DimRebuild takes it
// out of _beforeChoice and returns to it when the dimension cannot be made anew.
void ZolQuickDimCmdExtNew::Rebuild(ZolNotification* report, const ZolDimProgress& before)
{
  _beforeChoice = before;
  _rebuildAgent->Accept(report);
}

void ZolQuickDimCmdExtNew::TakeType(ZolCommand& agent, ZolNotification* report)
{
  const ZolDimProgress before = _now;
  Ask<ZolDimAgentModifyTypeNotif>(agent, _now.type);
  unsigned char isPartial = 0;
  Ask<ZolDimAgentPartialCurveNotif>(agent, isPartial);
  _now.isPartial = isPartial;
  _now.isExtremityChosen = false;
  _now.partEnds.clear();
  AskForMissing();
  ZolDrwQDimUIServices::SetStyleType(GetToolbar(), _now.type, _mode);
  DimensionUpdateMeasuringMode();
  RefreshSDOAgents();
  if (isPartial)
    ZolDrwQDimUIServices::SetFavoriteDimType(GetRepositoryName(), _favouriteKey, FillSupportList(),
                                             _now.enabledTypes, _now.type, true);
  else
    Rebuild(report, before);
}

void ZolQuickDimCmdExtNew::TakeRepresentation(ZolCommand& agent, ZolNotification* report)
{
  const ZolDimProgress before = _now;
  Ask<ZolDimAgentModifyCurvilinearRepNotif>(agent, _now.representation);
  FollowRepresentation();
  DimensionUpdateMeasuringMode();
  RefreshSDOAgents();
  Rebuild(report, before);
}

void ZolQuickDimCmdExtNew::SwitchHalf(ZolCommand&, ZolNotification* report)
{
  const ZolIDrwDimDimension_var dimension = GetCurrentDimension();
  const ZolDimProgress before = _now;
  // What a lock refuses is not remembered.
  if (dimension && !ZolDfuDSVToolbox::IsLocked(_now.view)) _now.isHalf = !dimension->GetHalfDimension();
  Rebuild(report, before);
}

// A sector of 4 or more counts as complementary and a negative one flips the flag: 5 gives true
// and 2 gives false whatever was set before, while -1 turns true into false.
void ZolQuickDimCmdExtNew::TakeSector(ZolCommand& agent, ZolNotification* report)
{
  const ZolDimProgress before = _now;
  Ask<ZolDimAgentAngleSectorNotif>(agent, _now.sector);
  // In a system the user chooses between the two sides alone.
  _now.isSectorComplementary = _now.sector < 0 ? !_now.isSectorComplementary : _now.sector >= 4;
  Rebuild(report, before);
}

void ZolQuickDimCmdExtNew::FollowDrag(ZolCommand& agent, ZolNotification* report)
{
  const auto* const drag = static_cast<ZolDimAgentDimLineDragNotif*>(report);
  ZolDimAgentDimLineDragInSheetNotif question;
  // Unlike the answers that Ask reads, this one is owned here and deleted on leaving.
  const std::unique_ptr<ZolMathPoint2D> point(
      static_cast<ZolMathPoint2D*>(agent.SendCommandSpecificObject(nullptr, &question)));
  if (point) DimensionOrSystemMove(*point, drag->GetHandle(), drag->GetEvent(), false);
}

void ZolQuickDimCmdExtNew::TakeAnchor(ZolCommand& agent, ZolNotification* report)
{
  ZolDimAgentExtensionLineDragNotif question;
  auto* const line =
      static_cast<ZolExtensionLineSkeleton*>(agent.SendCommandSpecificObject(nullptr, &question));
  const ZolDimProgress before = _now;
  if (_ambiguity && line) _ambiguity->ApplyAnchorChoice(FillSupportList(), line);
  // MakeAnew reads and clears this; while it is set, the attempt fails unless a type is chosen and
  // the present one was enabled.
  _isAnchorChanged = true;
  Rebuild(report, before);
}

// A projected mode becomes the one on the element before it is copied to appliedMode. Only a plain
// linear representation is then narrowed: linear with a horizontal mode becomes
// ZolDrwDimRepLinearHorizontal. With Zol_TDE_LA set, nothing changes.
void ZolQuickDimCmdExtNew::FollowRepresentation()
{
  if (ZolGetEnv("Zol_TDE_LA")) return;
  if (_now.chosenMode == ZolDrwDimMeasureProjected) _now.chosenMode = ZolDrwDimMeasureOnElement;
  _now.appliedMode = _now.chosenMode;
  if (_now.representation != ZolDrwDimRepLinear) return;
  if (_now.chosenMode == ZolDrwDimMeasureHorizontal) _now.representation = ZolDrwDimRepLinearHorizontal;
  if (_now.chosenMode == ZolDrwDimMeasureVertical) _now.representation = ZolDrwDimRepLinearVertical;
}
