/*
 * Reads a scale such as 1:2, 1/2 or 0.5 into a number, and finds the simplest fraction that agrees
 * with a number to a given count of significant digits. Results are written only on success.
 */
#include "ZolDfuScaleAndUnitsToolbox.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "ZolUnicodeString.h"

/** Either way round: 1:2 and 2:1. */
static bool IsRatio(double value) { return value > 0 && std::isnormal(value) && std::isnormal(1 / value); }

HRESULT ZolDfuScaleAndUnitsToolbox::ConvertScaleFromStringToDouble(const ZolUnicodeString& text,
                                                                   double& scale)
{
  int sign = text.SearchSubString(":");
  if (sign < 0) sign = text.SearchSubString("/");
  double numerator = 0, denominator = 1;
  // Without a sign the whole text is the numerator, over 1.
  if (sign < 0)
    sign = text.GetLengthInChar();
  else if (!text.Part(sign + 1, text.GetLengthInChar()).Trimmed().ToNumber(denominator))
    return E_FAIL;
  if (!text.Part(0, sign).Trimmed().ToNumber(numerator)) return E_FAIL;

  const double value = numerator / denominator;
  // The numerator is tested too, since -1:-2 has a positive quotient. A zero denominator fails as
  // infinite or NaN.
  if (!(numerator > 0 && IsRatio(value))) return E_FAIL;
  scale = value;
  return S_OK;
}

struct Fraction {
  double numerator, denominator;
};

/** That with the smallest numbers between two bounds. */
static Fraction FindSimplest(double low, double high)
{
  const double whole = std::floor(low);
  if (whole == low) return {whole, 1};
  if (whole + 1 <= high) return {whole + 1, 1};
  // No whole number lies between the bounds, so the search goes on in the reciprocals of the
  // remainders, which swap their order. The remainder of low is not zero here.
  const Fraction inverse = FindSimplest(1 / (high - whole), 1 / (low - whole));
  return {whole * inverse.numerator + inverse.denominator, inverse.numerator};
}

HRESULT ZolDfuScaleAndUnitsToolbox::DecimalToFractionConvertor(double value, int precision, double& numerator,
                                                               double& denominator)
{
  if (!IsRatio(value) || precision <= 0) return E_FAIL;
  constexpr int Most =
      std::numeric_limits<double>::digits10;  // beyond it there is nothing between the bounds
  // The unit of the last digit kept: 0.333 with precision 3 gives 0.001, hence bounds of 0.3325
  // and 0.3335, and 1/3 as the result.
  const double lastDigit = std::pow(10.0, std::floor(std::log10(value)) + 1 - std::min(precision, Most));
  const Fraction found = FindSimplest(value - lastDigit / 2, value + lastDigit / 2);
  numerator = found.numerator;
  denominator = found.denominator;
  return S_OK;
}
