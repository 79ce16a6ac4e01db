#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint2D;

/** Says which circles are allowed. */
class ZolIQelCircle2DChecker : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQelCircle2DChecker, 0x7C8997B4658441A8, 0xA105589574A4EEAC);

public:
  /** S_OK accepts; anything else refuses. */
  virtual HRESULT Check(const ZolMathPoint2D& centre, const ZolMathPoint2D& onCircle) = 0;
};
