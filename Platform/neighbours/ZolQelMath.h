#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPlane;

class ZolQelMath {
public:
  /** The plane of a view, plane, flat face, sketch or axis system, in its own part; E_FAIL when it has none. */
  static HRESULT GetPlaneFromSupport(const ZolBaseUnknown_var& support, ZolMathPlane& plane);
};
