/*
 * Holds the number of a spinner and reports its changes. Typed input and arrow presses both pass
 * through Enter, which clamps to the range and then calls SetValue with notification; a direct
 * SetValue skips the clamp.
 */
#include "ZolDlgSpinner.h"

#include <algorithm>

#include "ZolDlgNotifications.h"

ZOL_REGISTER(ZolDlgSpinner, Implementation, ZolDialog, "ZolNull");

void ZolDlgSpinner::SetValue(double value, int notify)
{
  _value = value;
  EmitIf(notify, GetSpinnerModifyNotification());
}

void ZolDlgSpinner::SetMinMaxStep(double min, double max, double step, int)
{
  _min = min;
  _max = max;
  _step = step;
}

// The lower bound is applied last, so it wins if the range is ever reversed.
void ZolDlgSpinner::Enter(double value) { SetValue(std::max(_min, std::min(value, _max)), 1); }

void ZolDlgSpinner::PressArrow(int direction)
{
  const double before = _value;
  Emit(direction > 0 ? GetButtonUpNotification() : GetButtonDownNotification());
  // A value changed while the notification was sent is kept; otherwise the step is made here.
  // Value 9, step 2 and maximum 10 give 11, clamped to 10.
  if (_value == before) Enter(_value + direction * _step);
}

ZolNotification* ZolDlgSpinner::GetSpinnerModifyNotification() const
{
  return GetOwnNotification<ZolDlgSpinnerModifyNotification>();
}

ZolNotification* ZolDlgSpinner::GetButtonUpNotification() const
{
  return GetOwnNotification<ZolDlgButtonUpNotification>();
}

ZolNotification* ZolDlgSpinner::GetButtonDownNotification() const
{
  return GetOwnNotification<ZolDlgButtonDownNotification>();
}
