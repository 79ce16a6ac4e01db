#pragma once
#include <algorithm>
#include <cmath>
#include <concepts>

/** Whether two numbers are equal, or differ by a rounding error alone. */
inline bool ZolIsSameNumber(double a, double b)
{
  constexpr double Precision = 1e-9;
  return a == b || std::abs(a - b) < Precision * std::max({1., std::abs(a), std::abs(b)});
}

/** A length, an angle or the like as an object of the model keeps it: two of them are equal when they differ by a rounding error
 * alone. The default comparison of a structure of such numbers and of points then finds what has really changed. */
class ZolNumber {
public:
  ZolNumber(double value = 0) : _value(value) {}
  operator const double&() const { return _value; }
  operator double&() { return _value; }
  /** A template, so that a comparison with a plain number is that of plain numbers. */
  template <std::same_as<ZolNumber> T>
  friend bool operator==(const T& a, const T& b)
  {
    return ZolIsSameNumber(a._value, b._value);
  }

private:
  double _value;
};
