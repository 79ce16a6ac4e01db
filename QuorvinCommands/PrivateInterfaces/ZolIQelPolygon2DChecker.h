#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

/** Says which polygons are valid. */
class ZolIQelPolygon2DChecker : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQelPolygon2DChecker, 0x91B3DADF15A84ACF, 0x8935A272ED8BD986);

public:
  /** Not 0 keeps invalid vertices out of the polygon; with 0 it takes them, and shows that it is invalid. */
  virtual unsigned char IsStrict() = 0;
  /** S_OK for a valid polygon, S_FALSE for an invalid one. */
  virtual HRESULT Check(const ZolListValZolMathPoint2D& vertices) = 0;
};
