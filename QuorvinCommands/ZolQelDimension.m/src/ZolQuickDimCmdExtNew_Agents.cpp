// The handles of the dimensions that are being made, and what their menus report.

#include "ZolDftVisPropertiesToolbox.h"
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

typedef ZolDimAgentExt Agent;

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

void ZolQuickDimCmdExtNew::ManipAgent_Remove(bool discard, bool all)
{
  while (!_manipAgents.empty()) {
    const ZolOwned<ZolDimAgentExt> agent = std::move(_manipAgents.back());
    _manipAgents.pop_back();
    const ZolIDrwDimDimension_var dimension = agent ? agent->GetElement() : nullptr;
    if (agent) RemoveAllAnalyseNotificationCB(agent);
    if (dimension && discard)
      DestroyDimension(dimension);
    else if (dimension && !dimension->IsNull() && _sketcherMode)
      ZolDftVisPropertiesToolbox::SetPickMode(dimension->GetImpl(), 1, 1);
    if (!all) return;
  }
}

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
  if (!agent || !report) return;
  const auto is = [report](const char* kind) { return report->IsAKindOf(kind) != 0; };
  const auto ask = [agent](ZolNotification&& question) {
    return agent->SendCommandSpecificObject(nullptr, &question);
  };
  const auto read = [&]<class T>(T& field, ZolNotification&& question) {
    if (const auto* const answer = static_cast<const T*>(ask(std::move(question)))) field = *answer;
  };
  const auto followType = [this] {
    DimensionUpdateMeasuringMode(false);
    RefreshSDOAgents();
  };

  const auto* const entered = dynamic_cast<ZolDimAgentActivationNotif*>(report);
  if (entered && (!_sketcherMode || entered->GetControl() == S_OK)) {
    // What is clicked now is the handle.
    _engine->DisableIndication();
    return;
  }
  if (is(ZolDimAgentModifyMeasureModeNotif::ClassName())) {
    int mode = _now.chosenMode;
    read(mode, ZolDimAgentModifyMeasureModeNotif());
    SetActiveDimMeasuringMode(mode);
  } else if (is(ZolDimAgentModifyTypeNotif::ClassName())) {
    read(_now.type, ZolDimAgentModifyTypeNotif());
    unsigned char isPartial = 0;
    read(isPartial, ZolDimAgentPartialCurveNotif());
    _now.isPartial = isPartial;
    _now.isExtremityChosen = false;
    _now.partEnds.clear();
    AskForMissing();
    ZolDrwQDimUIServices::SetStyleType(GetToolbar(), _now.type, _mode);
    followType();
    if (isPartial)
      ZolDrwQDimUIServices::SetFavoriteDimType(GetRepositoryName(), _favouriteKey, FillSupportList(),
                                               _enabledTypes, _now.type, true);
    else
      _rebuildAgent->Accept(report);
  } else if (is(ZolDimAgentModifyCurvilinearRepNotif::ClassName())) {
    read(_now.representation, ZolDimAgentModifyCurvilinearRepNotif());
    FollowRepresentation();
    followType();
    _rebuildAgent->Accept(report);
  } else if (is(ZolDimAgentHalfDimNotif::ClassName())) {
    const ZolIDrwDimDimension_var dimension = GetCurrentDimension();
    ZolDrwQDimUIServices::StoreHalfMode(GetPreferenceName(), FillSupportList(),
                                        dimension && !dimension->GetHalfDimension());
    _rebuildAgent->Accept(report);
  } else if (is(ZolDimAgentAngleSectorNotif::ClassName())) {
    read(_sector, ZolDimAgentAngleSectorNotif());
    if (is(ZolDimAgentComplementaryAngleSectorNotif::ClassName()))
      _now.isSectorComplementary = !_now.isSectorComplementary;
    _rebuildAgent->Accept(report);
  } else if (const auto* const drag = dynamic_cast<ZolDimAgentDimLineDragNotif*>(report)) {
    const std::unique_ptr<ZolMathPoint2D> point(
        static_cast<ZolMathPoint2D*>(ask(ZolDimAgentDimLineDragInSheetNotif())));
    if (point) DimensionOrSystemMove(*point, drag->GetHandle(), drag->GetEvent(), false);
  } else if (is(ZolDimAgentExtensionLineDragNotif::ClassName())) {
    auto* const line = static_cast<ZolExtensionLineSkeleton*>(ask(ZolDimAgentExtensionLineDragNotif()));
    if (_ambiguity && line) _ambiguity->ApplyAnchorChoice(FillSupportList(), line);
    _isAnchorChanged = true;
    _rebuildAgent->Accept(report);
  }
  _engine->EnableIndication();
}

void ZolQuickDimCmdExtNew::FollowRepresentation()
{
  if (ZolGetEnv("Zol_TDE_LA")) return;
  if (_now.chosenMode == ZolDrwDimMeasureProjected) _now.chosenMode = ZolDrwDimMeasureOnElement;
  _now.appliedMode = _now.chosenMode;
  if (_now.representation != ZolDrwDimRepLinear) return;
  if (_now.chosenMode == ZolDrwDimMeasureHorizontal) _now.representation = ZolDrwDimRepLinearHorizontal;
  if (_now.chosenMode == ZolDrwDimMeasureVertical) _now.representation = ZolDrwDimRepLinearVertical;
}
