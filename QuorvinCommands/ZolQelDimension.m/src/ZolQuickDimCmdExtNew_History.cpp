// Undo and redo of the steps. The engine takes the model back and forth; here the command follows it.

#include "ZolDimAgentExt.h"
#include "ZolDimAmbiguity.h"
#include "ZolDrwQDimUIServices.h"
#include "ZolDrwToolbarSpy.h"
#include "ZolError.h"
#include "ZolQuickDimCmdExtNew.h"
#include "ZolQuickDimSelectionEngineExt.h"

unsigned char ZolQuickDimCmdExtNew::KeepStep()
{
  _now.picked = _engine->GetSelections();
  _now.measured = _measured = ZolTake(new ZolPathElement);
  for (const ZolDimStep& step : _now.steps) _measured->AddChildElement(step.selection.GetElement());
  _sealed.push_back({_choices.empty() ? std::nullopt : std::optional(_choices.front()), _now});
  _choices = {_now};
  _undone.clear();
  return 1;
}

void ZolQuickDimCmdExtNew::HideProgress()
{
  if (_toolbarSpy && GetCurrentDimension()) _toolbarSpy->Forget(GetCurrentDimension());
  ManipAgent_Remove(AllWithoutDimensions);
  ManipAgentSystem_Remove();
  _engine->EnableIndication();  // the mouse may have been on a handle
}

void ZolQuickDimCmdExtNew::UR_BeforeUndoDecrementNbSel()
{
  ZOL_ENSURE_TRUE(!_sealed.empty());
  HideProgress();
  const std::optional<ZolDimProgress>& before = _sealed.back().before;
  _engine->BeforeUndoCleanSelection(before ? before->picked : ZolQuickDimSelectionEngineExt::Selections());
}

unsigned char ZolQuickDimCmdExtNew::UR_AfterUndoDecrementNbSel(void*)
{
  ZOL_CHECK_TRUE(!_sealed.empty(), return 0);
  const Sealed step = _sealed.back();
  _sealed.pop_back();
  // What is measured may have been lost since.
  _undone.push_back({step, _choices.empty() ? step.after : _now});
  // What was changed since a step is taken back with the next one.
  GoBackTo(step.before);
  return ShowProgress();
}

void ZolQuickDimCmdExtNew::GoBackTo(const std::optional<ZolDimProgress>& known)
{
  _choices.clear();
  if (!known) return BeginAnew();
  _choices = {*known};
  _now = *known;
}

void ZolQuickDimCmdExtNew::UR_BeforeRedoIncrementNbSel()
{
  ZOL_ENSURE_TRUE(!_undone.empty());
  HideProgress();
  _engine->BeforeRedoRestoreSelection(_undone.back().step.after.picked);
}

unsigned char ZolQuickDimCmdExtNew::UR_AfterRedoIncrementNbSel(void*)
{
  ZOL_CHECK_TRUE(!_undone.empty(), return 0);
  const Undone undone = _undone.back();
  _undone.pop_back();
  _sealed.push_back(undone.step);
  _choices = {undone.step.after, undone.latest};
  _now = undone.latest;
  return ShowProgress();
}

unsigned char ZolQuickDimCmdExtNew::UR_AfterUndoSystemSel(void* data)
{
  UR_BeforeUndoDecrementNbSel();
  return UR_AfterUndoDecrementNbSel(data);
}

unsigned char ZolQuickDimCmdExtNew::UR_AfterRedoSystemSel(void* data)
{
  UR_BeforeRedoIncrementNbSel();
  return UR_AfterRedoIncrementNbSel(data);
}

void ZolQuickDimCmdExtNew::ShowWork()
{
  if (_measured == _now.measured) return;
  _engine->LeaveCreatedObjects();
  HideProgress();
  GoBackTo(std::nullopt);
  _engine->BeforeUndoCleanSelection(_now.picked);
  ShowProgress();
}

void ZolQuickDimCmdExtNew::OnModelRestored()
{
  const auto hasDimension = [](const ZolDimProgress& progress) {
    const ZolIDrwDimDimension_var newest = progress.steps.empty() ? nullptr : progress.steps.back().dimension;
    return newest && !newest->IsNull();
  };
  // A choice is no step of its own: where others have left one since the last pick, an undo takes the choice back alone.
  const auto restored = std::ranges::find_if(_choices, hasDimension);
  if (!hasDimension(_now) && restored != _choices.end()) {
    _now = *restored;
    if (!_manipAgents.empty()) ShowProgress();  // else another command runs on top
    return;
  }
  for (const auto& agent : _manipAgents)
    if (agent) agent->RefreshHandles();
}

bool ZolQuickDimCmdExtNew::ShowProgress()
{
  // A picked one comes back when its deletion is undone too.
  if (!_now.isSystemPicked) ForgetGoneSystem();
  const std::vector<ZolIDrwDimDimension_var> dimensions = GetDimensions();
  HideProgress();
  SetCommandView(_now.view);
  if (_now.steps.empty()) {
    ZolDrwQDimUIServices::SetStyleType(GetToolbar(), ZolDrwDimNone, _mode);
  } else if (dimensions.empty()) {
    if (GetStep(1).selection.Get2DType() == ZolAnn2DGeometry::Point) ShowStylesForPoint();
  } else {
    ZolDrwQDimUIServices::SetStyleType(GetToolbar(), _now.type, _mode);
    if (_ambiguity) _ambiguity->Initialize(FillSupportList(), dimensions.back());
  }
  for (const ZolIDrwDimDimension_var& dimension : dimensions) ManipAgent_Add(dimension);
  ManipAgentSystem_Add();
  if (_toolbarSpy && !dimensions.empty()) _toolbarSpy->Follow(dimensions.back());

  if (IsOneDimension()) {
    // As in a choice of the user, a width may need the measuring mode in which it was found.
    if (!dimensions.empty() && GetTypeList() == S_OK && !_now.enabledTypes.Size()) FindMeasuringMode();
    DimensionUpdateMeasuringMode();
  }
  ManageSelectionScope();
  AskForMissing();
  UpdateValueSensitivity();
  UpdateValueMagnitude();
  RefreshSDOAgents();
  _engine->RestoreHighlightForSelectedElement();
  if (!IsOneDimension() || dimensions.empty() || NeedsDirection() || _chosenType > 0) return true;
  ZolDrwError::Raise("UndoRedoErrorInQuickDim", "VelmoraCommandsErrorCatalog", 1);
  return false;
}
