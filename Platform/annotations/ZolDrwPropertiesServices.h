#pragma once
#include "ZolUnicodeString.h"

/** What the labels of tolerances and formats of dimensions mean, and what the standard says of their values. */
class ZolDrwPropertiesServices {
public:
  /** 2: the value of a cumulated dimension stands at the reference of its system. "CumulatedTextReference" of the standard,
   * else 1. */
  static HRESULT GetCUMLTextReference(int& reference);

  /** 2 for designations such as "H7", 1 for other tolerances, 0 for none. */
  static int GetToleranceTypeFromLabel(const ZolUnicodeString& label);
  /** The deviations of a designation, "Tolerance.H7.First" and "Tolerance.H7.Second" of the standard; E_FAIL without them. */
  static HRESULT GetToleranceNumFromAlpha(double value, const ZolUnicodeString& designation, double& first,
                                          double& second);
  /** 0 millimetre, 1 inch, 10 degree, 11 radian, 12 grade. */
  static int GetBaseUnitFromLabel(const ZolUnicodeString& label);
};
