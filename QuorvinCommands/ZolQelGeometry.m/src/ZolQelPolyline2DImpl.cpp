/*
 * Keeps the vertices of a polyline, taking a new list only when it has two or more vertices, all
 * further apart than the tolerance. Two extensions registered here give it model events and,
 * through ZolQelPolyline2DVisuExt, its drawing.
 */
#include "ZolQelPolyline2DImpl.h"

#include "ZolExtIModelEvents.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIQelGraphicObject2D.h"
#include "ZolIQelPolyline2D.h"
#include "ZolQelShapeVisuExts.h"

ZOL_REGISTER(ZolQelPolyline2DImpl, Implementation, ZolBaseUnknown);
ZOL_TIE(ZolIQelPolyline2D, ZolQelPolyline2DImpl);
ZOL_TIE(ZolIQelGraphicObject2D, ZolQelPolyline2DImpl);

class ZolEZolQelPolyline2DImplModelEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolEZolQelPolyline2DImplModelEvents);
};
ZOL_REGISTER(ZolEZolQelPolyline2DImplModelEvents, DataExtension, ZolIModelEvents, "ZolQelPolyline2DImpl");
ZOL_TIE(ZolIModelEvents, ZolEZolQelPolyline2DImplModelEvents);

class ZolEZolQelPolyline2DImpl2DGeoVisu : public ZolQelPolyline2DVisuExt {
  ZOL_CLASS(ZolEZolQelPolyline2DImpl2DGeoVisu);

public:
  ZolEZolQelPolyline2DImpl2DGeoVisu() : ZolQelPolyline2DVisuExt(ZolI2DGeoVisu::ClassId()) {}
};
ZOL_REGISTER(ZolEZolQelPolyline2DImpl2DGeoVisu, DataExtension, ZolI2DGeoVisu, "ZolQelPolyline2DImpl");
ZOL_TIE(ZolI2DGeoVisu, ZolEZolQelPolyline2DImpl2DGeoVisu);

HRESULT ZolQelPolyline2DImpl::SetPoints(const ZolListValZolMathPoint2D& vertices)
{
  // As AreApart compares every pair, a polyline that returns to its first vertex is refused:
  // (0,0), (5,0), (0,0) gives E_UNEXPECTED.
  ZOL_CHECK_TRUE(vertices.Size() >= 2 && AreApart(vertices), return E_UNEXPECTED);
  _vertices = vertices;
  return S_OK;
}

HRESULT ZolQelPolyline2DImpl::GetPoints(ZolListValZolMathPoint2D& vertices)
{
  vertices = _vertices;
  return S_OK;
}
