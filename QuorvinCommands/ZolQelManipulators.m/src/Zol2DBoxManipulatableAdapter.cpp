/*
 * Gives every operation of a 2D box that can be manipulated a default, so that a derived class
 * overrides just what it supports. The operations refuse with E_NOTIMPL and leave their output
 * arguments untouched; the exception is the snapping point, which is taken from the bottom left
 * corner.
 */
#include "Zol2DBoxManipulatableAdapter.h"

#include "ZolMath2D.h"

HRESULT Zol2DBoxManipulatableAdapter::Transform(ZolMathTransformation2D&) { return E_NOTIMPL; }
HRESULT Zol2DBoxManipulatableAdapter::MoveControlPoint(const ZolMathTransformation2D&, int)
{
  return E_NOTIMPL;
}
HRESULT Zol2DBoxManipulatableAdapter::ActivateControlPoint(int, int) { return E_NOTIMPL; }
HRESULT Zol2DBoxManipulatableAdapter::ActivateObjectRep(int, ZolMathPoint2D&) { return E_NOTIMPL; }
HRESULT Zol2DBoxManipulatableAdapter::GetBottomLeftCorner(ZolMathPoint2D&) const { return E_NOTIMPL; }
HRESULT Zol2DBoxManipulatableAdapter::GetOverallDimensions(ZolMathVector2D&, ZolMathVector2D&) const
{
  return E_NOTIMPL;
}
HRESULT Zol2DBoxManipulatableAdapter::GetControlPoints(ZolListValZolMathPoint2D&) const { return E_NOTIMPL; }
HRESULT Zol2DBoxManipulatableAdapter::GetRotationCenter(ZolMathPoint2D&) const { return E_NOTIMPL; }
HRESULT Zol2DBoxManipulatableAdapter::GetOrientation(const ZolPathElement*, double&, ZolMathVector2D&) const
{
  return E_NOTIMPL;
}
// An override of GetBottomLeftCorner serves here too; without one, its E_NOTIMPL comes back.
HRESULT Zol2DBoxManipulatableAdapter::GetMoveSnappingPoint(ZolMathPoint2D& point) const
{
  return GetBottomLeftCorner(point);
}
// These answer with an HRESULT, and E_NOTIMPL is not zero: test it with SUCCEEDED, since as a
// plain truth value it would read as yes.
HRESULT Zol2DBoxManipulatableAdapter::CanScale() const { return E_NOTIMPL; }
HRESULT Zol2DBoxManipulatableAdapter::CanRotate() const { return E_NOTIMPL; }
HRESULT Zol2DBoxManipulatableAdapter::CanFlip() const { return E_NOTIMPL; }
HRESULT Zol2DBoxManipulatableAdapter::CanStretch() const { return E_NOTIMPL; }
HRESULT Zol2DBoxManipulatableAdapter::AlwaysScaleOnCenter() const { return E_NOTIMPL; }
HRESULT Zol2DBoxManipulatableAdapter::SetData(const ZolBaseUnknown_var&) { return E_NOTIMPL; }
