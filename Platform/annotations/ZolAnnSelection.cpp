#include "ZolAnnSelection.h"

#include "IDMCircle2D.h"
#include "IDMCurve2D.h"
#include "IDMLine2D.h"
#include "IDMPoint2D.h"

int ZolAnn2DGeometry::GetGeometryType() const
{
  if (IDMPoint2D_var(_element)) return Point;
  if (IDMLine2D_var(_element)) return Line;
  if (IDMCircle2D_var(_element)) return Circle;
  return IDMCurve2D_var(_element) ? OtherCurve : None;
}

HRESULT ZolAnn2DGeometry::GetPoint(ZolMathPoint2D& point) const
{
  const IDMPoint2D_var shape = _element;
  double place[2];
  if (!shape || FAILED(shape->GetCoordinates(place))) return E_FAIL;
  point.Set(place[0], place[1]);
  return S_OK;
}

HRESULT ZolAnn2DGeometry::GetLine(ZolMathPoint2D& start, ZolMathPoint2D& end) const
{
  const IDMCurve2D_var curve = _element;
  double first[2], last[2];
  if (!IDMLine2D_var(_element) || !curve || FAILED(curve->GetEndPoints(first, last))) return E_FAIL;
  start.Set(first[0], first[1]);
  end.Set(last[0], last[1]);
  return S_OK;
}

HRESULT ZolAnn2DGeometry::GetCircle(ZolMathPoint2D& center, double& radius) const
{
  const IDMCircle2D_var shape = _element;
  double place[2];
  if (!shape || FAILED(shape->GetCircleData(place, radius))) return E_FAIL;
  center.Set(place[0], place[1]);
  return S_OK;
}
