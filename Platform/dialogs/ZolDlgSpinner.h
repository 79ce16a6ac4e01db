#pragma once
#include <limits>

#include "ZolDialog.h"

/** Number with a range and a step. The value of a spinner with a unit is in metres or radians. */
class ZolDlgSpinner : public ZolDialog {
  ZOL_CLASS(ZolDlgSpinner);

public:
  using ZolDialog::ZolDialog;
  static constexpr int NoUnit = -1;

  double GetValue() const { return _value; }
  /** Takes the value as it is: the range only binds the user. */
  void SetValue(double value, int notify = 0);
  void SetMinMaxStep(double min, double max, double step, int = 1);
  double GetMin() const { return _min; }
  double GetMax() const { return _max; }
  double GetStep() const { return _step; }

  ZolNotification* GetSpinnerModifyNotification() const;
  /** Sent by an arrow. When the value is still the same afterwards, the spinner makes the step itself. */
  ZolNotification* GetButtonUpNotification() const;
  ZolNotification* GetButtonDownNotification() const;

  void SetPrecision(int decimals) { _precision = decimals; }
  int GetPrecision() const { return _precision; }
  void SetFormat(const ZolString& format) { _format = format; }
  const ZolString& GetFormat() const { return _format; }
  void SetVisibleTextWidth(int characters) { _textWidth = characters; }
  int GetVisibleTextWidth() const { return _textWidth; }
  /** The unit in which the user reads the value, as in ZolDfuFrameToolbox. */
  void SetUnit(int unit) { _unit = unit; }
  int GetUnit() const { return _unit; }

private:
  friend class ZolDlgDriver;

  void Enter(double value);
  void PressArrow(int direction);

  double _value = 0.0;
  double _min = std::numeric_limits<double>::lowest();
  double _max = std::numeric_limits<double>::max();
  double _step = 1.0;
  int _precision = 0;
  int _textWidth = 0;
  int _unit = NoUnit;
  ZolString _format = "%g";
};
