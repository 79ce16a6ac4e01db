/*
 * Presents a ditto to the box manipulator as a rectangle centred on the ditto's origin, and turns
 * drags of that box into changes of its place. GetHalfSides yields the vectors from which the
 * corner, the dimensions and the diagonal are derived, so these agree with one another. A scaling
 * runs from OnBeginManipulate, which notes the starting diagonal, through Transform to
 * OnEndManipulate, which forgets it; a rotation reaches the model through TransformModel.
 */
#include "ZolDrwDitto2DBoxManipulatableProxy.h"

#include "ZolDittoPlace.h"
#include "ZolDittoToolbox.h"
#include "ZolIEditMove2D.h"
#include "ZolQelDittoServices.h"
#include "ZolQozTolerances.h"

ZOL_REGISTER(ZolDrwDitto2DBoxManipulatableProxy, Implementation, ZolQel2DBoxManipulatableProxy, "Zolnull");
ZOL_BOA(ZolI2DBoxManipulatable, ZolDrwDitto2DBoxManipulatableProxy);

double ZolDrwDitto2DBoxManipulatableProxy::GetTolerance() const
{
  return ZolQozTolerances(GetProfixiedObject()).GetTolerance(ZolQozTolerances::Length);
}

// ---- the box

HRESULT ZolDrwDitto2DBoxManipulatableProxy::GetHalfSides(ZolMathVector2D& halfWidth,
                                                         ZolMathVector2D& halfHeight) const
{
  constexpr double Least = 5, LeastPart = 0.25;
  ZolMathPoint2D p1, p2, corner, p4;
  ZOL_CHECK_TRUE(
      SUCCEEDED(ZolQelDittoServices::GetBoxCorners(GetProfixiedObject(), false, p1, p2, corner, p4)),
      return E_UNEXPECTED);
  // A side within tolerance would leave a flat box, so it is replaced by a quarter of the other
  // side, but at least 5. A corner at (40, 0) gives a half height of max(5, 10) = 10; one at (8,
  // 0) gives max(5, 2) = 5.
  const auto getSide = [&](double side, double other) {
    return side > GetTolerance() ? side : std::max(Least, other * LeastPart);
  };
  ZolMathTransformation2D place;
  if (FAILED(ZolGetDittoPlace(GetProfixiedObject(), place))) return E_UNEXPECTED;
  // The place turns and scales these vectors; GetModelBottomLeftCorner brings in the origin.
  halfWidth = place * ZolMathVector2D(getSide(corner.GetX(), corner.GetY()), 0);
  halfHeight = place * ZolMathVector2D(0, getSide(corner.GetY(), corner.GetX()));
  return S_OK;
}

HRESULT ZolDrwDitto2DBoxManipulatableProxy::GetModelBottomLeftCorner(ZolMathPoint2D& corner) const
{
  ZolMathVector2D halfWidth, halfHeight;
  ZolMathPoint2D centre;
  if (FAILED(GetHalfSides(halfWidth, halfHeight)) || FAILED(GetModelRotationCenter(centre)))
    return E_UNEXPECTED;
  corner = centre - halfWidth - halfHeight;
  return S_OK;
}

HRESULT ZolDrwDitto2DBoxManipulatableProxy::GetModelOverallDimensions(ZolMathVector2D& width,
                                                                      ZolMathVector2D& height) const
{
  ZolMathVector2D halfWidth, halfHeight;
  if (FAILED(GetHalfSides(halfWidth, halfHeight))) return E_UNEXPECTED;
  width = halfWidth * 2;
  height = halfHeight * 2;
  return S_OK;
}

HRESULT ZolDrwDitto2DBoxManipulatableProxy::GetDiagonal(ZolMathPoint2D& from, ZolMathPoint2D& to) const
{
  ZolMathVector2D width, height;
  if (FAILED(GetModelBottomLeftCorner(from)) || FAILED(GetModelOverallDimensions(width, height)))
    return E_UNEXPECTED;
  to = from + width + height;
  return S_OK;
}

HRESULT ZolDrwDitto2DBoxManipulatableProxy::GetModelRotationCenter(ZolMathPoint2D& centre) const
{
  ZolMathTransformation2D place;
  if (FAILED(ZolGetDittoPlace(GetProfixiedObject(), place))) return E_UNEXPECTED;
  centre = ZolGetOrigin(place);
  return S_OK;
}

HRESULT ZolDrwDitto2DBoxManipulatableProxy::GetModelOrientation(const ZolPathElement*, double& angle,
                                                                ZolMathVector2D& direction) const
{
  direction.Set(1, 0);
  // The scale and the mirrorings are only there to satisfy the call; the angle alone is handed on.
  double scale = 1;
  int mirroredX = 0, mirroredY = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDittoToolbox::GetTransfoPropsOfInstance(GetProfixiedObject(), angle, scale,
                                                                      mirroredX, mirroredY)),
                 return E_UNEXPECTED);
  return S_OK;
}

// ---- drags

unsigned char ZolDrwDitto2DBoxManipulatableProxy::UsePhantom(Manipulation& kind)
{
  ZOL_CHECK_TRUE(kind == ManipScale || kind == ManipRotate, return 0);
  // Only a rotation is shown by a phantom; a scaling changes the ditto itself during the drag.
  return kind == ManipRotate;
}

void ZolDrwDitto2DBoxManipulatableProxy::OnBeginManipulate(Manipulation& kind)
{
  ZOL_ENSURE_TRUE(kind == ManipScale || kind == ManipRotate);
  ZolQel2DBoxManipulatableProxy::OnBeginManipulate(kind);
  _startDiagonal = std::nullopt;
  ZolMathPoint2D from, to;
  if (kind != ManipScale || FAILED(GetDiagonal(from, to))) return;
  const double length = from.DistanceTo(to);
  // Transform divides by this length, so a box too small to measure leaves it unset and the drag
  // falls to the base class.
  if (length <= GetTolerance()) return;
  _startDiagonal = length;
  const ZolIEditMove2D_var ditto = GetProfixiedObject();
  ZOL_ENSURE_HANDLER(ditto);
  ZolMathTransformation2D nothing;
  ditto->BeginMove(nothing);
}

HRESULT ZolDrwDitto2DBoxManipulatableProxy::Transform(ZolMathTransformation2D& move)
{
  if (!_startDiagonal) return ZolQel2DBoxManipulatableProxy::Transform(move);
  ZolMathPoint2D from, to, centre;
  if (FAILED(GetDiagonal(from, to))) return E_UNEXPECTED;
  // The diagonal is that of the ditto as scaled so far, while the divisor is the one from the
  // start, so the ratio covers the whole drag. With a start of 100, a present diagonal of 150 and
  // a step of 1.2, the length is 180 and the ratio 1.8. That is what Move expects, and the caller
  // gets it back in place of its step.
  const double length = (move * from).DistanceTo(move * to);
  if (length < GetTolerance()) return S_OK;
  if (FAILED(GetModelRotationCenter(centre))) return E_UNEXPECTED;
  const ZolIEditMove2D_var ditto = GetProfixiedObject();
  ZOL_CHECK_HANDLER(ditto, return E_UNEXPECTED);
  move = {length / *_startDiagonal, centre, ZolMathTransformation2D::Scaling};
  ditto->Move(move);
  return S_OK;
}

void ZolDrwDitto2DBoxManipulatableProxy::OnEndManipulate()
{
  ZolQel2DBoxManipulatableProxy::OnEndManipulate();
  _startDiagonal = std::nullopt;
}

HRESULT ZolDrwDitto2DBoxManipulatableProxy::TransformModel(const ZolMathTransformation2D& move)
{
  ZolMathPoint2D centre;
  double angle = 0;
  if (!move.IsRotation(centre, angle)) return E_NOTIMPL;
  ZolMathTransformation2D place;
  if (FAILED(ZolGetDittoPlace(GetProfixiedObject(), place))) return E_UNEXPECTED;
  // The place is applied first and the rotation after it, so the origin turns about the given
  // centre too.
  return ZolSetDittoPlace(GetProfixiedObject(), move * place);
}
