#include "ZolQelMath.h"

#include "ZolIHWRPlane.h"
#include "ZolIMf3DAxisSystem.h"
#include "ZolIMfGeom.h"
#include "ZolIMfPlane.h"
#include "ZolIQelPlane.h"
#include "ZolISketch.h"
#include "ZolPartElement.h"
#include "ZolPlane.h"

ZOL_TIE_WHEN(ZolIHWRPlane, ZolPartElement, ZolPartElement::Offers<ZolIHWRPlane>);
ZOL_TIE_WHEN(ZolIMeasurablePlane, ZolPartElement, ZolPartElement::Offers<ZolIMeasurablePlane>);
ZOL_TIE_WHEN(ZolIPrtSketch, ZolPartElement, ZolPartElement::Offers<ZolIPrtSketch>);

/** Its second direction points upwards, where there is an upwards. */
static ZolMathPlane MakePlane(const ZolMathPoint& point, const ZolMathDirection& normal)
{
  const ZolMathVector up(0, 0, 1);
  const ZolMathDirection first = normal.IsParallel(up) ? ZolMathVector(1, 0, 0) : up ^ normal;
  return {point, first, static_cast<const ZolMathVector&>(normal) ^ first};
}

HRESULT ZolQelMath::GetPlaneFromSupport(const ZolBaseUnknown_var& support, ZolMathPlane& plane)
{
  if (!support) return E_FAIL;
  if (const ZolIQelPlane_var view = support) return view->GetMathPlane(plane);

  ZolMathPoint point;
  ZolMathVector normal, second;
  ZolVar<ZolPlane> surface = support;
  if (const ZolIMfGeom_var face = support; face && !surface) surface = ZolTake(face->GetGeometry());
  if (surface && SUCCEEDED(surface->GetPointAndNormal(point, normal))) {
    plane = MakePlane(point, normal);
    return S_OK;
  }
  if (const ZolIMf3DAxisSystem_var system = support) {
    ZolMathAxis axis;
    if (FAILED(system->GetAxis(axis))) return E_FAIL;
    plane = ZolMathPlane(axis.GetOrigin(), axis.GetFirstDirection(), axis.GetSecondDirection());
    return S_OK;
  }
  if (const ZolISketch_var sketch = support; sketch && SUCCEEDED(sketch->GetPlane(point, normal, second))) {
    plane = ZolMathPlane(point, normal, second);
    return S_OK;
  }
  auto* const element = ZolSysDynamicCast<ZolPartElement>(support);
  const bool isPlane = ZolIHWRPlane_var(support) || ZolIMfPlane_var(support) ||
                       ZolIMeasurablePlane_var(support) || ZolIPrtSketch_var(support);
  if (!element || !isPlane || FAILED(element->GetPointAndNormal(point, normal))) return E_FAIL;
  plane = MakePlane(point, normal);
  return S_OK;
}
