#pragma once
#include "ZolTypes.h"

class ZolUnicodeString;

/** Scales as the user writes them. */
class ZolDfuScaleAndUnitsToolbox {
public:
  /** "1:2", "1/2" or "0.5"; E_FAIL, and no scale, for any other text and for a scale not above 0. */
  static HRESULT ConvertScaleFromStringToDouble(const ZolUnicodeString& text, double& scale);
  /** The simplest fraction that agrees with the value in so many digits; E_FAIL for a value not above 0. */
  static HRESULT DecimalToFractionConvertor(double value, int precision, double& numerator,
                                            double& denominator);
};
