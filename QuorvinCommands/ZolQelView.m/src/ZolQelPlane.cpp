/*
 * Holds one plane and gives out copies of it.
 */
#include "ZolQelPlane.h"

#include "ZolIQozPosition3D.h"

ZOL_REGISTER(ZolQelPlane, Implementation, ZolBaseUnknown, "Zolnull");
ZOL_BOA(ZolIQelPlane, ZolQelPlane);
ZOL_TIE(ZolIQozPosition3D, ZolQelPlane);

HRESULT ZolQelPlane::GetMathPlane(ZolMathPlane& plane)
{
  plane = _plane;
  return S_OK;
}

HRESULT ZolQelPlane::SetMathPlane(const ZolMathPlane& plane)
{
  _plane = plane;
  return S_OK;
}

HRESULT ZolQelPlane::GetAssociated3DPlane(ZolMathPlane*& plane)
{
  // A new object at each call, which the caller owns and must delete.
  plane = new ZolMathPlane(_plane);
  return S_OK;
}
