/*
 * Joins one parameter to one spinner and keeps the two equal in both directions. A user's change
 * goes through SetStoredValue, which may refuse it; a change of the parameter from elsewhere comes
 * back by callback. Both paths convert with GetSpinnerUnit, multiplying towards the spinner and
 * dividing towards the parameter.
 */
#include "ZolParameterFrame.h"

#include "ZolDfuFrameToolbox.h"
#include "ZolDlgSpinner.h"
#include "ZolIVrnParamFrame.h"
#include "ZolMath2D.h"

ZOL_REGISTER(ZolParameterFrame, Implementation, ZolDlgFrame, "ZolNull");
ZOL_TIE(ZolIVrnParamFrame, ZolParameterObject);

ZolDlgFrame* ZolParameterObject::CreateEditor(ZolDialog* father, const ZolString& name, int flags,
                                              ZolISpecObject*)
{
  ZOL_CHECK_PTR(father, return nullptr);
  return new ZolParameterFrame(father, name, flags, this);
}

ZolParameterFrame::ZolParameterFrame(ZolDialog* father, const ZolString& name, int flags,
                                     ZolParameterObject* parameter)
    : ZolDlgFrame(father, name),
      _parameter(parameter),
      _spinner(new ZolDlgSpinner(this, "Value")),
      _flags(flags)
{
  if (parameter->GetKind() == ZolParameterObject::Length) _spinner->SetUnit(ZolDfuFrameToolbox::Millimetre);
  if (parameter->GetKind() == ZolParameterObject::Angle)
    _spinner->SetUnit(ZolDfuFrameToolbox::GetAngleUnit());
  if (parameter->IsFrozen() || parameter->GetKind() == ZolParameterObject::Text) _spinner->SetSensitivity(0);
  // One step is one millimetre, one degree or 1, since the unit factor serves as the step.
  _spinner->SetMinMaxStep(_spinner->GetMin(), _spinner->GetMax(), GetSpinnerUnit());
  // The value goes in before the callbacks are added, so filling the spinner does not write to the
  // parameter.
  _spinner->SetValue(parameter->GetStoredValue() * GetSpinnerUnit());
  AddAnalyseNotificationCB(_spinner, _spinner->GetSpinnerModifyNotification(),
                           &ZolParameterFrame::OnSpinnerChanged);
  AddCallback(parameter, parameter->GetValueChanged(), &ZolParameterFrame::OnParameterChanged);
}

// A stored 25 mm is shown as 25 * 0.001 = 0.025 m.
double ZolParameterFrame::GetSpinnerUnit() const
{
  switch (_parameter->GetKind()) {
    case ZolParameterObject::Length: return 0.001;
    case ZolParameterObject::Angle: return ZolDegreeToRadian;
    default: return 1;
  }
}

// A refused value is replaced by the stored one, so the spinner does not keep a number that the
// parameter lacks.
void ZolParameterFrame::OnSpinnerChanged(ZolCommand*, ZolNotification*, void*)
{
  // What the parameter refuses is not shown either.
  if (FAILED(_parameter->SetStoredValue(_spinner->GetValue() / GetSpinnerUnit())))
    _spinner->SetValue(_parameter->GetStoredValue() * GetSpinnerUnit());
}

void ZolParameterFrame::OnParameterChanged(const char*, void*, ZolNotification*, void*, int)
{
  _spinner->SetValue(_parameter->GetStoredValue() * GetSpinnerUnit());
}
