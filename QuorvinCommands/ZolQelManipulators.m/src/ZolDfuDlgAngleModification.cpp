/*
 * Shows a small dialog with a spinner for an angle, which the code handles in radians. The
 * constructor builds the frames and the spinner and routes its arrow buttons to SpinnerUsed, which
 * steps the value by one unit of the current angle setting; GetCurrentAngle reads the result.
 */
#include "ZolDfuDlgAngleModification.h"

#include "ZolDfuFrameToolbox.h"
#include "ZolDlgFrame.h"
#include "ZolDlgLabel.h"
#include "ZolDlgSpinner.h"
#include "ZolMath2D.h"

// From 1 to 180.5 degrees; the extra half degree leaves 180 itself clear of the limit.
static constexpr double SmallestAngle = ZolPI / 180, LargestAngle = ZolPI + ZolPI / 360;

ZolDfuDlgAngleModification::ZolDfuDlgAngleModification(ZolDialog* father, const ZolString& name, double angle)
    : ZolFrmDialog(father, name, 0x40E00)
{
  auto* const outer = new ZolDlgFrame(this, "UpFrm", 0xC0000);
  AttachToSides(outer);
  auto* const inner = new ZolDlgFrame(outer, "AngleFrm", 0xC0000);
  auto* const label = new ZolDlgLabel(inner, "AngleLabel", 0);
  label->PlaceInGrid(0, 0, 1, 1, 0);

  _spinner = new ZolDlgSpinner(inner, "anglevaluespinner", 0xE0000);
  _spinner->PlaceInGrid(0, 1, 1, 1, 0);
  ZolDfuFrameToolbox::SetAngleUnitToDlgControl(_spinner, 0, 0);
  _spinner->SetMinMaxStep(SmallestAngle, LargestAngle, 1.0, 1);
  _spinner->SetValue(angle, 1);
  _spinner->SetVisibleTextWidth(10);
  for (ZolNotification* arrow : {_spinner->GetButtonUpNotification(), _spinner->GetButtonDownNotification()})
    AddAnalyseNotificationCB(_spinner, arrow, &ZolDfuDlgAngleModification::SpinnerUsed);
  SetVisibility(ZolDlgShow);
}

HRESULT ZolDfuDlgAngleModification::GetCurrentAngle(double& angle) const
{
  const double shown = _spinner->GetValue();
  // A value that is not positive gives angle 0 and E_FAIL, so check the result before using the
  // angle.
  angle = shown > 0 ? shown : 0;
  return shown > 0 ? S_OK : E_FAIL;
}

void ZolDfuDlgAngleModification::SpinnerUsed(ZolCommand* from, ZolNotification* notification, void*)
{
  if (from != _spinner) return;
  double step = 0;
  switch (ZolDfuFrameToolbox::GetAngleUnit()) {
    case ZolDfuFrameToolbox::Degree: step = ZolPI / 180; break;
    case ZolDfuFrameToolbox::Grad: step = ZolPI / 200; break;
    case ZolDfuFrameToolbox::Radian: step = 1; break;
    // The step stays 0 here, so the value is merely clamped again.
    default: ZolCheckFailed("BOOL IS FALSE", "impossible unit");
  }
  if (notification == _spinner->GetButtonDownNotification()) step = -step;
  // In radians, 3 plus a step of 1 would be 4 and ends at the upper limit, about 3.15.
  _spinner->SetValue(std::clamp(_spinner->GetValue() + step, SmallestAngle, LargestAngle), 1);
}
