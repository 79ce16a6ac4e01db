/*
 * Lets the user choose how a view is turned: by a type, by a reference for the types that need
 * one, and by an angle. ShowState ties these together: it sets the warning icon, the reference
 * selector and the dialog's OK button from the chosen type and the name it is given. Both the
 * setters and the user's choice of a type go through it, so the type must be selected in the combo
 * before it is called.
 */
#include "ZolQelViewOrientationFrm.h"

#include "ZolDfuFrameToolbox.h"
#include "ZolDlgCombo.h"
#include "ZolDlgLabel.h"
#include "ZolDlgSelectorList.h"
#include "ZolDlgSpinner.h"
#include "ZolQeuDialogToolbox.h"

typedef ZolDfuFrameToolbox Units;

ZOL_REGISTER(ZolQelViewOrientationFrm, Implementation, ZolDlgFrame, "ZolNull");

// ---- widgets

ZolQelViewOrientationFrm::ZolQelViewOrientationFrm(ZolDialog* parent, const ZolString& name)
    : ZolViewDefinitionFrame(parent, name)
{
  Add<ZolDlgLabel>("pLblWarningBefore", 2, 1);
  _warning = Add<ZolDlgLabel>("pLblWarning", 2, 2);
  _warning->SetIconName("I_DftEmpty");
  Add<ZolDlgLabel>("pLblType", 1, 3);
  _referenceLabel = Add<ZolDlgLabel>("pLblReference", 2, 3);
  _typeCombo = Add<ZolDlgCombo>("pCmbType", 1, 4);
  _typeCombo->SetVisibleLineCount(6);
  // The lines must stand in the order of ZolQelOrientationType, because the getter casts the line
  // number to it and the setter selects by it.
  Fill(_typeCombo, {"Implicit", "XAxis", "YAxis", "ZAxis", "Paralleltoline", "Normaltosurface"});
  AddAnalyseNotificationCB(_typeCombo, _typeCombo->GetComboSelectNotification(),
                           &ZolQelViewOrientationFrm::OnTypeSelected);
  Add<ZolDlgLabel>("pLblAngle", 3, 3);
  BuildAngle();
  _selector = AddSelector("pSelectorReference", 2, 4);
  AcceptOn(_selector, _selector->GetListSelectNotification(), _nameAgent);
  SetReferenceSensitivity(ZolDlgDisable);
}

void ZolQelViewOrientationFrm::BuildAngle()
{
  _angleSpinner = Add<ZolDlgSpinner>("pSpnAngle", 3, 4);
  Units::SetAngleUnitToDlgControl(_angleSpinner, 1, 1);
  Units::SetAngleMinMaxStep(_angleSpinner, -180, 180, 10);
  AcceptOn(_angleSpinner, _angleSpinner->GetSpinnerModifyNotification(), _angleAgent);
}

// ---- type and reference

HRESULT ZolQelViewOrientationFrm::GetOrientationType(ZolQelOrientationType& type)
{
  const int line = _typeCombo->GetSelect();
  // A negative line means that nothing is selected, which has no orientation type.
  ZOL_CHECK_TRUE(line >= 0, return E_UNEXPECTED);
  type = static_cast<ZolQelOrientationType>(line);
  return S_OK;
}

HRESULT ZolQelViewOrientationFrm::SetOrientationType(ZolQelOrientationType type)
{
  ZOL_CHECK_TRUE(type >= 0 && type < _typeCombo->GetLineCount(), return E_UNEXPECTED);
  _typeCombo->SetSelect(type);
  // The empty name makes a type set from outside start without a reference: for a line or a
  // surface, OK stays disabled until SetOrientationName brings a name.
  return ShowState({});
}

HRESULT ZolQelViewOrientationFrm::SetOrientationName(const ZolUnicodeString& name)
{
  ShowName(_selector, name);
  return ShowState(name);
}

HRESULT ZolQelViewOrientationFrm::IsNameEmptyOrDisabled()
{
  // S_FALSE is a success code too, so a caller must compare with S_OK and not use SUCCEEDED.
  return IsNoName(_selector->GetLine(0)) ? S_OK : S_FALSE;
}

bool ZolQelViewOrientationFrm::IsNoName(const ZolUnicodeString& name) const
{
  // ShowState writes the placeholder text into the line where a name would stand, so it has to
  // count as no name.
  return name.IsEmpty() || name == GetResourceText("NoSelection.Title");
}

bool ZolQelViewOrientationFrm::NeedsReference() const
{
  // Relies on the two types with a reference being the last ones of the enum.
  return _typeCombo->GetSelect() >= ZolQelParallelToLine;
}

HRESULT ZolQelViewOrientationFrm::ShowState(const ZolUnicodeString& name)
{
  // A needed but absent reference opens the selector and blocks OK. The early return keeps the
  // code below from enabling OK again.
  if (NeedsReference() && IsNoName(name)) {
    SetReferenceSensitivity(ZolDlgEnable);
    _warning->SetIconName("I_DftWarning");
    return ZolQeuDialogToolbox::SetDialogOKBtnSensitivity(this, ZolDlgDisable);
  }
  _warning->SetIconName("I_DftEmpty");
  _selector->ClearSelect();
  if (!NeedsReference()) {
    ShowName(_selector, GetResourceText("NoSelection.Title"));
    SetReferenceSensitivity(ZolDlgDisable);
  }
  return ZolQeuDialogToolbox::SetDialogOKBtnSensitivity(this, ZolDlgEnable);
}

void ZolQelViewOrientationFrm::SetReferenceSensitivity(unsigned code)
{
  _referenceLabel->SetSensitivity(code);
  _selector->SetSensitivity(code);
}

/** With a type that needs a reference, one can be picked at once. */
void ZolQelViewOrientationFrm::OnTypeSelected(ZolCommand*, ZolNotification*, void*)
{
  // The name already shown is passed on, so a change from one type with a reference to the other
  // keeps that name and leaves OK enabled.
  ZOL_ENSURE_TRUE(SUCCEEDED(ShowState(_selector->GetLine(0))));
  if (NeedsReference()) {
    SelectName(_selector, true);
    Accept(_nameAgent);
  }
  Accept(_typeAgent);
}

// ---- angle

HRESULT ZolQelViewOrientationFrm::GetAngle(double& angle)
{
  // The spinner holds its value in MKS units, that is in radians, while callers work in degrees:
  // 90 here is about 1.5708 there.
  angle = Units::ConvertMKSToUnit(Units::Degree, _angleSpinner->GetValue());
  return S_OK;
}

HRESULT ZolQelViewOrientationFrm::SetAngle(double angle)
{
  _angleSpinner->SetValue(Units::ConvertUnitToMKS(Units::Degree, angle));
  return S_OK;
}

HRESULT ZolQelViewOrientationFrm::SetAngleSensitivity(unsigned code)
{
  _angleSpinner->SetSensitivity(code);
  return S_OK;
}

// ---- focus

HRESULT ZolQelViewOrientationFrm::SetFocusOnOrientationType()
{
  return ZolQeuDialogToolbox::SetFocusOnWidget(_typeCombo);
}

HRESULT ZolQelViewOrientationFrm::SetFocusOnAngle()
{
  return ZolQeuDialogToolbox::SetFocusOnWidget(_angleSpinner);
}
