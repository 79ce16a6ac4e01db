#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint2D;

class ZolAnnFactoryServices {
public:
  /** S_OK when the curve belongs to a 3D weld at this point of its view, else S_FALSE. Only the driver of annotations makes
   * such curves. */
  static HRESULT IsRelatedTo3DWeld(ZolBaseUnknown* element, const ZolMathPoint2D& point);
  static void SetRelatedTo3DWeld(ZolBaseUnknown* element);
  static void Reset();
};
