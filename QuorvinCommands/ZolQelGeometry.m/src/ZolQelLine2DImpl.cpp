/*
 * Keeps a line as two end points and refuses new ones closer than the tolerance. MovePoint and
 * MoveLine only compute the new ends and leave it to SetPoints to accept them, so a refused move
 * changes nothing. An extension registered here gives the line its model events.
 */
#include "ZolQelLine2DImpl.h"

#include "ZolExtIModelEvents.h"
#include "ZolI2DLineManipulatable.h"
#include "ZolIQelGraphicObject2D.h"
#include "ZolIQelLine2D.h"

ZOL_REGISTER(ZolQelLine2DImpl, Implementation, ZolBaseUnknown);
ZOL_TIE(ZolIQelLine2D, ZolQelLine2DImpl);
ZOL_TIE(ZolIQelGraphicObject2D, ZolQelLine2DImpl);
ZOL_TIE(ZolI2DLineManipulatable, ZolQelLine2DImpl);

class ZolEZolQelLine2DImplModelEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolEZolQelLine2DImplModelEvents);
};
ZOL_REGISTER(ZolEZolQelLine2DImplModelEvents, DataExtension, ZolIModelEvents, "ZolQelLine2DImpl");
ZOL_TIE(ZolIModelEvents, ZolEZolQelLine2DImplModelEvents);

HRESULT ZolQelLine2DImpl::SetPoints(const ZolMathPoint2D& first, const ZolMathPoint2D& second)
{
  // A distance equal to the tolerance passes. With 0.1, ends 0.05 apart give S_FALSE, which
  // SUCCEEDED takes for success.
  if (first.DistanceTo(second) < _tolerance) return S_FALSE;
  _first = first;
  _second = second;
  return S_OK;
}

HRESULT ZolQelLine2DImpl::MovePoint(const ZolMathTransformation2D& move, int index)
{
  ZOL_CHECK_TRUE(index == 1 || index == 2, return E_UNEXPECTED);
  return index == 1 ? SetPoints(move * _first, _second) : SetPoints(_first, move * _second);
}

HRESULT ZolQelLine2DImpl::MoveLine(const ZolMathTransformation2D& move)
{
  return SetPoints(move * _first, move * _second);
}

HRESULT ZolQelLine2DImpl::GetPoints(ZolMathPoint2D& first, ZolMathPoint2D& second)
{
  first = _first;
  second = _second;
  return S_OK;
}
