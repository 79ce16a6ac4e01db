/*
 * Converts points between two views by way of their sheet, or between two planes by way of space.
 * The constructor decides which, and _hasPlanes keeps that choice for the checks in the converting
 * methods.
 */
#include "ZolQelCoordConverter.h"

#include "ZolIView.h"

ZolQelCoordConverter::ZolQelCoordConverter(const ZolIView_var& source, const ZolIView_var& target)
    : _hasPlanes(false)
{
  ZOL_ENSURE_HANDLER(source && target);
  _source.ModifyBaseView(source);
  _target.ModifyBaseView(target);
}

ZolQelCoordConverter::ZolQelCoordConverter(const ZolMathPlane& source, const ZolMathPlane& target)
    : _sourcePlane(source), _targetPlane(target), _hasPlanes(true)
{}

ZolMathPoint2D ZolQelCoordConverter::ConvertFromViewToView(const ZolMathPoint2D& point) const
{
  ZOL_CHECK_TRUE(!_hasPlanes, return {});
  ZolMathPoint2D converted = point;
  _source.ViewToSheet(converted);
  _target.SheetToView(converted);
  return converted;
}

ZolMathPoint2D ZolQelCoordConverter::ConvertFromPlaneToPlane(const ZolMathPoint2D& point) const
{
  ZOL_CHECK_TRUE(_hasPlanes, return {});
  double x = 0, y = 0;
  // The projection drops the distance from the target plane: if that plane is the source plane
  // shifted by 5 along its normal, (2, 3) stays (2, 3).
  _targetPlane.Project(_sourcePlane.PointAt(point.GetX(), point.GetY()), x, y);
  return {x, y};
}

ZolMathPoint ZolQelCoordConverter::ConvertFromPlaneToSpace(const ZolMathPoint2D& point) const
{
  ZOL_CHECK_TRUE(_hasPlanes, return {});
  return _sourcePlane.PointAt(point.GetX(), point.GetY());
}

Zol4x4Matrix* ZolQelCoordConverter::GetPlaneToSpaceMatrix() const
{
  ZolMathPoint origin;
  ZolMathVector u, v, normal;
  _sourcePlane.GetOrigin(origin);
  _sourcePlane.GetDirections(u, v);
  _sourcePlane.GetNormal(normal);
  // The matrix takes its translation as a vector, hence the difference from a default point.
  return new Zol4x4Matrix(ZolMathTransformation(ZolMath3x3Matrix(u, v, normal), origin - ZolMathPoint()));
}
