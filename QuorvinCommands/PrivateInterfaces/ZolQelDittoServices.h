#pragma once
#include "ZolI2DDitto.h"
#include "ZolMath2D.h"

class ZolQelDittoServices {
public:
  /** The box by which a ditto is manipulated: around what it shows, symmetric about its origin. From the bottom left
   * counter-clockwise, in the ditto's own coordinates or, placed, in those of its view. */
  static HRESULT GetBoxCorners(const ZolI2DDitto_var& ditto, bool placed, ZolMathPoint2D& p1,
                               ZolMathPoint2D& p2, ZolMathPoint2D& p3, ZolMathPoint2D& p4);
};
