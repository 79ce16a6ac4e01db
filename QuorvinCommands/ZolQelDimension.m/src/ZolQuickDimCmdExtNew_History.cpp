// Undo and redo of the steps. The engine takes the model back and forth; here the command follows it.

#include "ZolDimAgentExt.h"
#include "ZolDimAmbiguity.h"
#include "ZolDrwQDimUIServices.h"
#include "ZolDrwToolbarSpy.h"
#include "ZolError.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolQuickDimCmdExtNew.h"
#include "ZolQuickDimSelectionEngineExt.h"

unsigned char ZolQuickDimCmdExtNew::KeepStep()
{
  _sealed.push_back(_now);
  _undone.clear();
  return 1;
}

void ZolQuickDimCmdExtNew::HideProgress()
{
  if (_toolbarSpy && GetCurrentDimension()) _toolbarSpy->Forget(GetCurrentDimension());
  _manipAgents.clear();
  _systemManipAgent = nullptr;
}

void ZolQuickDimCmdExtNew::UR_BeforeUndoDecrementNbSel()
{
  HideProgress();
  _engine->BeforeUndoCleanSelection();
}

unsigned char ZolQuickDimCmdExtNew::UR_AfterUndoDecrementNbSel(void*)
{
  ZOL_CHECK_TRUE(!_sealed.empty(), return 0);
  _undone.push_back({_sealed.back(), _now});
  _sealed.pop_back();
  // What was changed since a step is taken back with the next one.
  if (_sealed.empty())
    BeginAnew();
  else
    _now = _sealed.back();
  return ShowProgress();
}

void ZolQuickDimCmdExtNew::UR_BeforeRedoIncrementNbSel()
{
  HideProgress();
  _engine->BeforeRedoRestoreSelection();
}

unsigned char ZolQuickDimCmdExtNew::UR_AfterRedoIncrementNbSel(void*)
{
  ZOL_CHECK_TRUE(!_undone.empty(), return 0);
  _sealed.push_back(_undone.back().sealed);
  _now = _undone.back().latest;
  _undone.pop_back();
  return ShowProgress();
}

unsigned char ZolQuickDimCmdExtNew::UR_AfterUndoSystemSel(void* data)
{
  HideProgress();
  return UR_AfterUndoDecrementNbSel(data);
}

unsigned char ZolQuickDimCmdExtNew::UR_AfterRedoSystemSel(void* data)
{
  HideProgress();
  return UR_AfterRedoIncrementNbSel(data);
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
    ShowStylesForPoint();
  } else {
    ZolDrwQDimUIServices::SetStyleType(GetToolbar(), _now.type, _mode);
    if (_ambiguity) _ambiguity->Initialize(FillSupportList(), dimensions.back());
  }
  for (const ZolIDrwDimDimension_var& dimension : dimensions) ManipAgent_Add(dimension);
  ManipAgentSystem_Add();
  if (_toolbarSpy && !dimensions.empty()) _toolbarSpy->Follow(dimensions.back());

  if (IsOneDimension()) {
    if (!dimensions.empty()) GetTypeList();
    DimensionUpdateMeasuringMode(false);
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
