#include "ZolQelDimFrameEditValue.h"

#include "ZolAfrUndoServices.h"
#include "ZolAnnDrivingDimServices.h"
#include "ZolApplicationFrame.h"
#include "ZolDimensionKinds.h"
#include "ZolDimensionParts.h"
#include "ZolDlgCheckButton.h"
#include "ZolDlgFrame.h"
#include "ZolDrwDimType.h"
#include "ZolError.h"
#include "ZolICst.h"
#include "ZolIDimCst.h"
#include "ZolIModelEvents.h"
#include "ZolIParmAsStored.h"
#include "ZolIParmEvents.h"
#include "ZolISketch.h"
#include "ZolIView.h"
#include "ZolIVrnParamFrame.h"
#include "ZolIVrnParm.h"
#include "ZolJournal.h"
#include "ZolParmServices.h"
#include "ZolQozTolerances.h"
#include "ZolUndoRequest.h"

ZOL_REGISTER(ZolQelDimFrameEditValue, Implementation, ZolFrmDialog, "ZolNull");

ZolQelDimFrameEditValue::ZolQelDimFrameEditValue(const ZolIDrwDimDimension_var& dimension, ZolDialog* parent,
                                                 const ZolString& name, std::uint64_t style)
    : ZolFrmDialog(parent, name, style),
      _dimension(dimension),
      _constraint(dimension),
      _firstMode(_constraint->GetMode()),
      _firstValue(_constraint->GetValue())
{
  AddAnalyseNotificationCB(this, GetDiaOKNotification(), &ZolQelDimFrameEditValue::OnOk);
  for (ZolNotification* const end : {GetDiaCANCELNotification(), GetWindCloseNotification()})
    AddAnalyseNotificationCB(this, end, &ZolQelDimFrameEditValue::OnCancel);
  const ZolIView_var view = ZolGetView(dimension);
  ZOL_ENSURE_HANDLER(view);
  _edition.emplace(view);
  BuildDialog();
}

ZolQelDimFrameEditValue::~ZolQelDimFrameEditValue() = default;

void ZolQelDimFrameEditValue::BuildDialog()
{
  _drivingCheck = new ZolDlgCheckButton(this, "_checkDriving");
  _valueFrame = new ZolDlgFrame(this, "ValueFrame", 0x80001);
  AttachVertical(0, 1, {_drivingCheck});
  AttachVertical(1, 4, {_drivingCheck});
  AttachVertical(2, 1, {_valueFrame});
  AttachVertical(3, 4, {_valueFrame});
  AttachHorizontal(1, 5, {_drivingCheck, _valueFrame});
  ShowDimension();

  AddAnalyseNotificationCB(_drivingCheck, _drivingCheck->GetCheckModifyNotification(),
                           &ZolQelDimFrameEditValue::OnDrivingCheckChanged);
  const ZolIModelEvents_var events = _dimension;
  AddCallback(events->GetOwnDispatcher(), ZolNotificationDispatcher::GetConnexion(),
              &ZolQelDimFrameEditValue::OnDimensionEvent);
}

// ---- what it shows

void ZolQelDimFrameEditValue::OnDimensionEvent(const char*, void*, ZolNotification*, void*, int)
{
  if (_dimension->IsNull())
    RequestDelayedDestruction();
  else
    ShowDimension();
}

void ZolQelDimFrameEditValue::ShowDimension()
{
  const bool isDriving = IsDriving();
  _drivingCheck->SetSensitivity(ZolAnnDrivingDimServices::CanDrive(_dimension) ? ZolDlgEnable
                                                                               : ZolDlgDisable);
  _drivingCheck->SetState(isDriving ? ZolDlgCheck : ZolDlgUncheck);
  _valueFrame->SetSensitivity(isDriving ? ZolDlgEnable : ZolDlgDisable);
  const double factor = ZolGetDrivingFactor(_dimension->GetDimType());
  if (!_editor || isDriving != _isDriving || factor != _factor) {
    _isDriving = isDriving;
    _factor = factor;
    CreateParameterEditor();
  }
  ShowValue();
}

bool ZolQelDimFrameEditValue::IsDriving() const
{
  return _constraint->GetMode() == ZolCstVal_Mode_Constrained &&
         ZolAnnDrivingDimServices::CanDrive(_dimension);
}

void ZolQelDimFrameEditValue::CreateParameterEditor()
{
  if (_shown) RemoveSubscriberCallbacks(_shown->GetImpl());
  ZolVrnFactory* const factory = ZolParmDictionary::GetVolatileFactory();
  const bool isOwn = IsDrivingParameterShown();
  _shown = isOwn                    ? GetDrivingParameter()
           : IsAngleDim(_dimension) ? ZolIVrnParm_var(ZolTake(factory->CreateAngle("Angle", 0)))
                                    : ZolIVrnParm_var(ZolTake(factory->CreateLength("Length", 0)));
  const int ofDriving = ZolVrnWithSpinner | ZolVrnNoRename | ZolVrnNoMeasure | ZolVrnNoLabel |
                        ZolVrnNoJournaling | ZolVrnNoTolerance | (isOwn ? 0 : ZolVrnNoFormula);
  const int ofMeasured = ZolVrnNoLabel | ZolVrnNoCxtMenu | ZolVrnWithSpinner;
  ZolISpecObject_var publisher;
  if (isOwn) publisher = ZolGetView(_dimension);
  _editor = ZolIVrnParamFrame_var(_shown)->CreateEditor(_valueFrame, ZolString("ValueFrame") + ++_editorCount,
                                                        _isDriving ? ofDriving : ofMeasured, publisher);
  _editor->PlaceInGrid(0, 0, 1, 1, 102);
  if (!_isDriving) return;
  const ZolIVrnParm_var driving = GetDrivingParameter();
  if (!driving || driving->IsFrozen()) _editor->SetSensitivity(ZolDlgDisable);
  AddCallback(_shown->GetImpl(), ZolIParmEvents_var(_shown)->GetValueChanged(),
              &ZolQelDimFrameEditValue::OnValueChanged);
}

bool ZolQelDimFrameEditValue::IsDrivingParameterShown() const { return _isDriving && _factor == 1; }

void ZolQelDimFrameEditValue::ShowValue()
{
  if (IsDrivingParameterShown()) {
    ZolIParmAsStored_var(_shown)->SetStoredValue(_constraint->GetValue());
    return;
  }
  _shown->SetBounds(0, 0, 0, 0);
  _shown->SetAllowedValues({});
  ZolIParmAsStored_var(_shown)->SetStoredValue(_constraint->GetValue() / _factor);

  const ZolIVrnParm_var driving = _isDriving ? GetDrivingParameter() : nullptr;
  if (!driving) return;
  double lower = 0, upper = 0;
  int hasLower = 0, hasUpper = 0;
  ZolRawColldouble allowed, shownAllowed;
  driving->GetBounds(lower, hasLower, upper, hasUpper);
  driving->GetAllowedValues(allowed);
  for (const double value : allowed) shownAllowed.Append(value / _factor);
  _shown->SetBounds(lower / _factor, hasLower, upper / _factor, hasUpper);
  _shown->SetAllowedValues(shownAllowed);
}

ZolIVrnParm_var ZolQelDimFrameEditValue::GetDrivingParameter() const
{
  ZolListValZolBaseUnknown_var parameters;
  const ZolIDimCst_var constraint = _dimension;
  ZOL_CHECK_TRUE(constraint && SUCCEEDED(constraint->GetParameters(parameters)) && parameters.Size() == 1,
                 return {});
  return parameters[1];
}

// ---- what the user does

void ZolQelDimFrameEditValue::OnDrivingCheckChanged(ZolCommand*, ZolNotification*, void*)
{
  const bool drives = _drivingCheck->GetState() == ZolDlgCheck;
  _constraint->SetMode(drives ? ZolCstVal_Mode_Constrained : ZolCstVal_Mode_Measured);
  ApplyToSketch();
  ShowDimension();
}

void ZolQelDimFrameEditValue::OnValueChanged(const char*, void*, ZolNotification*, void*, int)
{
  const double typed = ZolIParmAsStored_var(_shown)->GetStoredValue() * _factor;
  if (typed == _constraint->GetValue()) return;
  if (IsDriving() && !CheckNullValue(typed) && SUCCEEDED(_constraint->SetValue(1, NormalizeAngle(typed))))
    ApplyToSketch();
  ShowDimension();  // what was refused is not shown either
}

bool ZolQelDimFrameEditValue::CheckNullValue(double value) const
{
  const ZolDrwDimType type = _dimension->GetDimType();
  if (type == ZolDrwDimDistance || type == ZolDrwDimAngle) return false;
  if (std::abs(value) > ZolQozTolerances(_dimension).GetTolerance(ZolQozTolerances::Comparison)) return false;
  ZolDrwError::Raise("ZolDrwDimFrameEditValue.NullValue", "VelmoraCommandsErrorCatalog", 0);
  return true;
}

double ZolQelDimFrameEditValue::NormalizeAngle(double value) const
{
  if (_dimension->GetDimType() != ZolDrwDimAngle) return value;
  const double turn = std::fmod(std::fmod(value, 360) + 360, 360);
  return std::abs(turn - value) > ZolQozTolerances(_dimension).GetTolerance(ZolQozTolerances::Angle) ? turn
                                                                                                     : value;
}

void ZolQelDimFrameEditValue::ApplyToSketch()
{
  ZolApplicationFrame::SetBusyCursor();
  if (const ZolISketch_var sketch = ZolGetView(_dimension)) sketch->Update();
  if (!ZolJournal::HasOpenChanges()) return;
  if (_step && _step->IsNewest())
    _step->AddTransaction(ZolAfrGetCurrentTransaction());
  else
    _step = ZolUndoCommand::Create(GetResourceText("UndoTitle"));
}

void ZolQelDimFrameEditValue::OnOk(ZolCommand*, ZolNotification*, void*) { RequestDelayedDestruction(); }

void ZolQelDimFrameEditValue::OnCancel(ZolCommand*, ZolNotification*, void*)
{
  RequestDelayedDestruction();
  if (!_step) return;
  if (_step->IsNewest() && !ZolJournal::HasOpenChanges()) return ZolAfrExecuteUndo(0, 0);
  // Other work stands behind it, and stays.
  _constraint->SetMode(_firstMode);
  if (_firstMode == ZolCstVal_Mode_Constrained) _constraint->SetValue(1, _firstValue);
  ApplyToSketch();
}
