/*
 * Holds a number with its limits and step, and turns keys and entered values into changes.
 * SetValue stores what the program passes, without clamping or events, while user input goes
 * through OnUserValue, which clamps, stores and then tells listeners. The two concrete classes
 * supply only the event to raise.
 */
#pragma once
#include <algorithm>
#include <limits>

#include "ZolVidCtl.h"

/** A number between two limits. They bind the user, not the program. */
template <class Number>
class ZolVidCtlSpinBoxOf : public ZolVidCtl {
public:
  using ZolVidCtl::ZolVidCtl;

  Number GetValue() const { return _value; }
  void SetValue(Number value) { _value = value; }
  Number GetMinimum() const { return _minimum; }
  void SetMinimum(Number minimum) { _minimum = minimum; }
  Number GetMaximum() const { return _maximum; }
  void SetMaximum(Number maximum) { _maximum = maximum; }
  Number GetStep() const { return _step; }
  void SetStep(Number step) { _step = step; }

protected:
  bool IsTabStop() const override { return true; }
  bool OnUserKey(ZolVidKey key, int modifiers) override
  {
    if (key != ZolVidKeyUp && key != ZolVidKeyDown) return false;
    // The step is a double, so the sum is one too: an int at its maximum of 2147483647 steps to
    // 2147483648 without overflow and is then clamped.
    const double step = key == ZolVidKeyUp ? _step : -_step;  // an int may have no room for the next value
    OnUserValue(_value + step);
    return true;
  }
  /** The user enters a value. */
  void OnUserValue(double value)
  {
    // std::clamp needs low <= high. With minimum 10 and maximum 5, high becomes 10 and the user
    // can only get 10.
    const double low = _minimum, high = std::max(_minimum, _maximum);
    // Clamping comes before the cast, so the result fits the type. For int the cast cuts off the
    // fraction: 2.7 becomes 2.
    const Number taken = static_cast<Number>(std::clamp(value, low, high));
    if (taken == _value) return;
    _value = taken;
    AnnounceChange("Value");
    Raise(GetChangeEvent());
  }
  virtual ZolNUVEvent* GetChangeEvent() const = 0;

private:
  friend class ZolVidDriver;

  Number _value = 0;
  Number _minimum = std::numeric_limits<Number>::lowest();
  Number _maximum = std::numeric_limits<Number>::max();
  Number _step = 1;
};

class ZolVidCtlSpinBox : public ZolVidCtlSpinBoxOf<int> {
  ZOL_CLASS(ZolVidCtlSpinBox);

public:
  using ZolVidCtlSpinBoxOf::ZolVidCtlSpinBoxOf;
  static ZolNUVEvent* ValueChanged();

protected:
  ZolNUVEvent* GetChangeEvent() const override { return ValueChanged(); }
};

class ZolVidCtlDoubleSpinBox : public ZolVidCtlSpinBoxOf<double> {
  ZOL_CLASS(ZolVidCtlDoubleSpinBox);

public:
  using ZolVidCtlSpinBoxOf::ZolVidCtlSpinBoxOf;
  static ZolNUVEvent* ValueChanged();

protected:
  ZolNUVEvent* GetChangeEvent() const override { return ValueChanged(); }
};
