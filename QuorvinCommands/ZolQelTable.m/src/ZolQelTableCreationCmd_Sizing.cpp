#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIQelLightTableModelObservable.h"
#include "ZolQelTableBarViewController.h"
#include "ZolQelTableCreationCmd.h"
#include "ZolQelTableCreationToolbox.h"
#include "ZolQelTableCreationVID.h"
#include "ZolQelTableDimensionProxy.h"
#include "ZolQelTableEditionService.h"
#include "ZolQelTableLightModel.h"
#include "ZolQelTableOrientationManipAgent.h"
#include "ZolQelTablePositionNotifs.h"
#include "ZolQelTablePrevisualizationAgent.h"
#include "ZolTableHold.h"

typedef ZolQelTableCreationToolbox Toolbox;

static bool IsFixed(int count, int byUser) { return byUser == count || byUser == ZolTableBothFixed; }

HRESULT ZolQelTableCreationCmd::OnTableDimensionChange()
{
  const ZolQelTableLightModel& model = *ZolQelTableLightModel::Find(_table);
  _panel->SetNbOfRows(model.GetRows().GetNumber());
  _panel->SetNbOfColumns(model.GetColumns().GetNumber());
  return S_OK;
}

void ZolQelTableCreationCmd::UpdateSize()
{
  const ZolQelTableLightModel& model = *ZolQelTableLightModel::Find(_table);
  // The cursor leaves alone what the user has typed and what the reference holds.
  const TableConstraintType byUser = model.GetUserConstraintMode();
  _panel->ActivateDefaultButtonToOKButton(byUser == ZolTableBothFixed);
  _previsualizationAgent->SetConstraintMode(ZolTableFree);
  _previsualizationAgent->SetConstraintMode(byUser);
  if (const auto mode = model.GetDimensionConstraintMode(); mode != ZolTableSizeFree)
    _previsualizationAgent->SetConstraintMode(mode == ZolTableHeightFixed ? ZolTableRowsFixed
                                                                          : ZolTableColumnsFixed);
  ZolIQelLightTableModelObservable_var(_table)->NotifyDimensionChange();
}

void ZolQelTableCreationCmd::UpdateOrientationManipulatorType()
{
  _manipulatorAgent->SetManipulatorType(
      ZolGetTableArrows(_reference.preOrientation, _reference.constraint,
                        _barController->GetBalloonMode() == ZolTableOnReference));
}

// ---- rows and columns

TableConstraintType ZolQelTableCreationCmd::GetCountInWork() const
{
  const ZolQelTableLightModel& model = *ZolQelTableLightModel::Find(_table);
  int rows = 0, columns = 0;
  _panel->GetNbOfRows(rows);
  _panel->GetNbOfColumns(columns);
  // A text that is no number reads as 0.
  if (rows > 0 && rows != model.GetRows().GetNumber()) return ZolTableRowsFixed;
  return columns > 0 && columns != model.GetColumns().GetNumber() ? ZolTableColumnsFixed : ZolTableFree;
}

void ZolQelTableCreationCmd::TakeCountInWork()
{
  if (const TableConstraintType typed = GetCountInWork(); typed != ZolTableFree) TakeTypedCount(typed);
}

HRESULT ZolQelTableCreationCmd::TakeTypedCount(TableConstraintType typed)
{
  int rows = 0, columns = 0;
  _table->GetNumberOfRows(rows);
  _table->GetNumberOfColumns(columns);
  typed == ZolTableRowsFixed ? _panel->GetNbOfRows(rows) : _panel->GetNbOfColumns(columns);
  ZOL_CHECK_TRUE(SUCCEEDED(Toolbox::SetNbOfRowsAndColumns(GetEditor(), _table, rows, columns)),
                 return E_UNEXPECTED);
  Toolbox::AddUserConstraintMode(_table, typed);
  UpdateSize();
  return S_OK;
}

unsigned char ZolQelTableCreationCmd::Action_ApplyTypedRowsAndColumns(void*)
{
  const bool areRows = _rowValueAgent->IsOutputSet();
  if (!areRows && !_columnValueAgent->IsOutputSet()) return true;  // confirmed as it was
  areRows ? _panel->ActivateColumnEditor() : _panel->ActivateRowEditor();
  return SUCCEEDED(TakeTypedCount(areRows ? ZolTableRowsFixed : ZolTableColumnsFixed));
}

unsigned char ZolQelTableCreationCmd::Condition_BothValuesTyped(void*)
{
  const int byUser = ZolQelTableLightModel::Find(_table)->GetUserConstraintMode();
  return byUser == ZolTableBothFixed || (_rowEnterAgent->IsOutputSet() && byUser == ZolTableColumnsFixed) ||
         (_columnEnterAgent->IsOutputSet() && byUser == ZolTableRowsFixed);
}

unsigned char ZolQelTableCreationCmd::Action_ApplyDraggedSize(void*)
{
  int rows = 0, columns = 0;
  _previsualizationAgent->GetNbOfRowOrColumnToAddOrRemove(rows, columns);
  _previsualizationAgent->InitializeAcquisition();
  if (GetCountInWork() != ZolTableFree) return false;  // the hand that types may push the mouse
  Toolbox::AddOrRemoveRowsAndColumns(GetEditor(), _table, rows, columns);
  ZolDfsVisuEventsToolbox::DispatchModify(_table);
  UpdateSize();
  return false;  // what follows the cursor is no step
}

// ---- how the table lies on its reference

unsigned char ZolQelTableCreationCmd::Action_ChangeCreationMode(void*)
{
  const auto* const change =
      ZolSysDynamicCast<ZolQelTableBalloonModeChangeNotification>(_creationModeAgent->GetNotification());
  ZOL_CHECK_PTR(change, return false);
  const int mode = change->mode, oldMode = _barController->GetBalloonMode();
  if (mode == oldMode) return true;
  TakeCountInWork();
  const bool isOnReference = mode == ZolTableOnReference;
  if (isOnReference && !FillReference()) {
    _barController->SetBalloonMode(oldMode);
    return true;
  }
  if (isOnReference)
    BindToReference();
  else
    Toolbox::SetConstraint(_table, ZolTableFree, 0);
  _referencePoint = GetReferencePoint(mode);
  ComputeCreationPath(_referencePoint);
  _table->SetPosition(_referencePoint.GetX(), _referencePoint.GetY());
  ApplyCreationModeToLightModel(mode);
  _barController->SetBalloonMode(mode);
  UpdateSize();
  UpdateOrientationManipulatorType();
  if (mode == ZolTableOnIndication || oldMode == ZolTableOnIndication) _barController->UpdateFromLightModel();
  return true;
}

bool ZolQelTableCreationCmd::FillReference()
{
  const ZolQelTableLightModel& model = *ZolQelTableLightModel::Find(_table);
  const bool inRows = _reference.constraint == ZolTableRowsFixed;
  const int present = (inRows ? model.GetRows() : model.GetColumns()).GetNumber();
  const int possible = GetNbOfCellsForLength();
  if (possible < 1) return false;
  if (IsFixed(_reference.constraint, model.GetUserConstraintMode())) return possible >= present;
  int columns = inRows ? 0 : possible - present, rows = inRows ? possible - present : 0;
  if (ZolQelTableEditionService::IsCellNumberPossible(_table, columns, rows, columns, rows) != S_OK)
    return false;
  return SUCCEEDED(inRows ? _table->SetNumberOfRows(possible) : _table->SetNumberOfColumns(possible));
}

void ZolQelTableCreationCmd::ApplyCreationModeToLightModel(int mode)
{
  ZolQelTableLightModel& model = *ZolQelTableLightModel::Find(_table);
  if (mode == ZolTableOnReference) {
    ZolRawColldouble heights, widths;
    ZOL_ENSURE_TRUE(SUCCEEDED(ZolQelTableDimensionProxy::GetProxy()->GetCellSizes(
        model.GetRows().GetNumber(), model.GetColumns().GetNumber(), heights, widths)));
    Toolbox::StretchSizesToLength(_reference.length,
                                  _reference.constraint == ZolTableRowsFixed ? heights : widths);
    UpdateAnchorPointFromPreOrientation();
    Toolbox::SetCellSizes(_table, heights, widths);
    return;
  }
  if (_barController->GetBalloonMode() == ZolTableOnReference) model.FitCellsToTexts();
  ZolDfsVisuEventsToolbox::DispatchModify(_table);
}

void ZolQelTableCreationCmd::UpdateAnchorPointFromPreOrientation()
{
  ZolDrwAnchorPoint anchor = ZolDrwAnchorTopLeft;
  _table->GetAnchorPoint(&anchor);
  const int onReference = ZolGetAnchorOnReference(_reference.preOrientation, anchor);
  if (onReference && _reference.preOrientation <= ZolTableAtBottomLeft)
    _table->SetAnchorPoint(static_cast<ZolDrwAnchorPoint>(onReference));
  ZolIQelLightTableModelObservable_var(_table)->NotifyAnchorPointChange();
}
