#pragma once
#include "ZolList.h"

class ZolMathPoint2D;

class ZolWkvClippingToolbox {
public:
  /** 1 when the closed polygon has an inside: at least three apexes, none nearer to another than the tolerance, and no sides
   * that cross or touch but neighbours in their apex. */
  static int TestSimplePolygon(const ZolListValZolMathPoint2D& apexes, double tolerance);
};
