#pragma once
/** Size of a model against the normal one: 1, 100, 10000, 0.01 or 0.0001. It chooses the unit in which lengths are shown. */
class ZolVrnScale {
public:
  constexpr ZolVrnScale(double factor = 1) : _factor(factor) {}
  constexpr operator double() const { return _factor; }
  bool operator==(const ZolVrnScale&) const = default;

private:
  double _factor;
};
