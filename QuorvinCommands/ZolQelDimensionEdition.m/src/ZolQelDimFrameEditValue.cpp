#include "ZolQelDimFrameEditValue.h"

#include "ZolAfrUndoServices.h"
#include "ZolAnnDrivingDimServices.h"
#include "ZolDimensionKinds.h"
#include "ZolDlgCheckButton.h"
#include "ZolDlgFrame.h"
#include "ZolDrwDimType.h"
#include "ZolError.h"
#include "ZolICst.h"
#include "ZolIDimCst.h"
#include "ZolIDrwEltInView.h"
#include "ZolIParmAsStored.h"
#include "ZolIParmEvents.h"
#include "ZolISketch.h"
#include "ZolIView.h"
#include "ZolIVrnParamFrame.h"
#include "ZolIVrnParm.h"
#include "ZolMath2D.h"
#include "ZolMsgCatalog.h"
#include "ZolParmServices.h"
#include "ZolQozTolerances.h"
#include "ZolUndoRequest.h"

ZOL_REGISTER(ZolQelDimFrameEditValue, Implementation, ZolFrmDialog, "ZolNull");

static ZolIView_var GetView(const ZolIDrwDimDimension_var& dimension)
{
  ZolIView_var view;
  if (const ZolIDrwEltInView_var element = dimension) element->GetView(view);
  return view;
}

ZolQelDimFrameEditValue::ZolQelDimFrameEditValue(const ZolIDrwDimDimension_var& dimension, ZolDialog* parent,
                                                 const ZolString& name, std::uint64_t style)
    : ZolFrmDialog(parent, name, style),
      _dimension(dimension),
      _place(ZolAfrOpenTransaction("ZolQelDimFrameEditValue"))
{
  SetTitle(GetResourceText("Title"));
  AddAnalyseNotificationCB(this, GetDiaOKNotification(), &ZolQelDimFrameEditValue::OnOk);
  for (ZolNotification* const end : {GetDiaCANCELNotification(), GetWindCloseNotification()})
    AddAnalyseNotificationCB(this, end, &ZolQelDimFrameEditValue::OnCancel);
  const ZolIView_var view = GetView(dimension);
  ZOL_ENSURE_HANDLER(view);
  _edition.emplace(view);
  BuildDialog();
}

ZolQelDimFrameEditValue::~ZolQelDimFrameEditValue() = default;

void ZolQelDimFrameEditValue::BuildDialog()
{
  _drivingCheck = new ZolDlgCheckButton(this, "_checkDriving");
  _drivingCheck->SetTitle(GetResourceText("_checkDriving.Title"));
  _valueFrame = new ZolDlgFrame(this, "ValueFrame", 0x80001);
  AttachVertical(0, 1, {_drivingCheck});
  AttachVertical(1, 4, {_drivingCheck});
  AttachVertical(2, 1, {_valueFrame});
  AttachVertical(3, 4, {_valueFrame});
  AttachHorizontal(1, 5, {_drivingCheck, _valueFrame});

  _drivingCheck->SetState(IsDriving() ? ZolDlgCheck : ZolDlgUncheck);
  if (!ZolAnnDrivingDimServices::CanDrive(_dimension)) _drivingCheck->SetSensitivity(ZolDlgDisable);
  CreateParameterEditor();
  AddAnalyseNotificationCB(_drivingCheck, _drivingCheck->GetCheckModifyNotification(),
                           &ZolQelDimFrameEditValue::OnDrivingCheckChanged);
}

bool ZolQelDimFrameEditValue::IsDriving() const
{
  const ZolICst_var constraint = _dimension;
  return constraint && constraint->GetMode() == ZolCstVal_Mode_Constrained &&
         ZolAnnDrivingDimServices::CanDrive(_dimension);
}

// ---- the value

void ZolQelDimFrameEditValue::CreateParameterEditor()
{
  const bool isDriving = IsDriving();
  if (_shown) RemoveSubscriberCallbacks(_shown->GetImpl());
  _shown = isDriving ? CreateScaledParameter() : CreateMeasuredParameter();
  const ZolIVrnParamFrame_var parameter = _shown;
  ZOL_ENSURE_HANDLER(parameter);
  const int flags = isDriving ? ZolVrnWithSpinner | ZolVrnNoRename | ZolVrnNoMeasure | ZolVrnNoLabel |
                                    ZolVrnNoJournaling | ZolVrnNoTolerance | ZolVrnNoFormula
                              : ZolVrnNoLabel | ZolVrnNoCxtMenu | ZolVrnWithSpinner;
  _valueFrame->SetSensitivity(isDriving ? ZolDlgEnable : ZolDlgDisable);
  _editor = parameter->CreateEditor(_valueFrame, ZolString("ValueFrame") + ++_editorCount, flags, nullptr);
  _editor->PlaceInGrid(0, 0, 1, 1, 102);
  if (!isDriving) return;
  const ZolIParmEvents_var events = _shown;
  AddCallback(_shown->GetImpl(), events->GetValueChanged(), &ZolQelDimFrameEditValue::OnValueChanged);
}

ZolIVrnParm_var ZolQelDimFrameEditValue::CreateScaledParameter() const
{
  ZolListValZolBaseUnknown_var parameters;
  const ZolIDimCst_var constraint = _dimension;
  ZOL_CHECK_TRUE(constraint && SUCCEEDED(constraint->GetParameters(parameters)) && parameters.Size() == 1,
                 return {});
  const ZolIVrnParm_var driving = parameters[1];
  const ZolIVrnParm_var scaled = ZolTake(ZolParmDictionary::GetVolatileFactory()->Copy(driving));
  ZOL_CHECK_HANDLER(scaled, return {});

  const double factor = ZolGetDrivingFactor(_dimension->GetDimType());
  double lower = 0, upper = 0;
  int hasLower = 0, hasUpper = 0;
  ZolRawColldouble allowed, scaledAllowed;
  driving->GetBounds(lower, hasLower, upper, hasUpper);
  driving->GetAllowedValues(allowed);
  for (const double value : allowed) scaledAllowed.Append(value / factor);
  scaled->SetBounds(0, 0, 0, 0);
  scaled->SetAllowedValues({});
  ZolIParmAsStored_var(scaled)->SetStoredValue(ZolIParmAsStored_var(driving)->GetStoredValue() / factor);
  scaled->SetBounds(lower / factor, hasLower, upper / factor, hasUpper);
  scaled->SetAllowedValues(scaledAllowed);
  return scaled;
}

ZolIVrnParm_var ZolQelDimFrameEditValue::CreateMeasuredParameter() const
{
  constexpr double Millimetre = 0.001;
  double value = 0;
  _dimension->GetMeasuredValue(value);
  ZolVrnFactory* const factory = ZolParmDictionary::GetVolatileFactory();
  return ZolTake(IsAngleDim(_dimension) ? factory->CreateAngle("Angle", value)
                                        : factory->CreateLength("Length", value * Millimetre));
}

void ZolQelDimFrameEditValue::OnDrivingCheckChanged(ZolCommand*, ZolNotification*, void*)
{
  const ZolICst_var constraint = _dimension;
  ZOL_ENSURE_HANDLER(constraint);
  if (_dimension->IsNull()) return;
  const bool drives = _drivingCheck->GetState() == ZolDlgCheck;
  if (SUCCEEDED(constraint->SetMode(drives ? ZolCstVal_Mode_Constrained : ZolCstVal_Mode_Measured)))
    _isChanged = true;
  CreateParameterEditor();
}

bool ZolQelDimFrameEditValue::CheckNullValue(double value) const
{
  const ZolDrwDimType type = _dimension->GetDimType();
  if (type == ZolDrwDimDistance || type == ZolDrwDimAngle) return false;
  if (std::abs(value) > ZolQozTolerances(_dimension).GetTolerance(ZolQozTolerances::Comparison)) return false;
  ZolDrwError::Raise("ZolDrwDimFrameEditValue.NullValue", "VelmoraCommandsErrorCatalog", 0);
  return true;
}

void ZolQelDimFrameEditValue::OnValueChanged(const char*, void*, ZolNotification*, void*, int)
{
  const ZolICst_var constraint = _dimension;
  if (!constraint || _dimension->IsNull() || !IsDriving()) return;  // an undo gives the value back as well
  const ZolIParmAsStored_var shown = _shown;
  const double factor = ZolGetDrivingFactor(_dimension->GetDimType()),
               value = shown->GetStoredValue() * factor;
  if (value == constraint->GetValue()) return;
  if (CheckNullValue(value))
    shown->SetStoredValue(constraint->GetValue() / factor);  // the last good one
  else
    ApplyToSketch(value);
}

void ZolQelDimFrameEditValue::ApplyToSketch(double value)
{
  if (_dimension->GetDimType() == ZolDrwDimAngle) {
    const double turn = std::fmod(std::fmod(value, 360) + 360, 360);
    if (std::abs(turn - value) > ZolQozTolerances(_dimension).GetTolerance(ZolQozTolerances::Angle)) {
      ZolIParmAsStored_var(_shown)->SetStoredValue(turn);  // and so once more
      return;
    }
  }
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolICst_var(_dimension)->SetValue(1, value)));
  _isChanged = true;
  if (const ZolISketch_var sketch = GetView(_dimension)) sketch->Update();
}

// ---- the end

bool ZolQelDimFrameEditValue::RecordUndo()
{
  if (!_isChanged) return false;
  ZolUndoRequest* const step = ZolUndoCommand::Create(ZolMsgCatalog::BuildMessage(ClassName(), "UndoTitle"));
  ZOL_CHECK_PTR(step, return false);
  step->AddTransaction(_place);
  return true;
}

void ZolQelDimFrameEditValue::OnOk(ZolCommand*, ZolNotification*, void*)
{
  RecordUndo();
  RequestDelayedDestruction();
}

void ZolQelDimFrameEditValue::OnCancel(ZolCommand*, ZolNotification*, void*)
{
  if (RecordUndo()) ZolAfrExecuteUndo(0, 0);
  RequestDelayedDestruction();
}
