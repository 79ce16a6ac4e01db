/*
 * Converts points and vectors between sheet, view and space for one base view. The placement of
 * the view links sheet and view, its plane links view and space, and going from sheet to space
 * takes both steps. ModifyBaseView sets the two together.
 */
#include "ZolDrwCoordConverter.h"

#include "ZolIView.h"
#include "ZolViewObject.h"

void ZolDrwCoordConverter::ModifyBaseView(const ZolIView_var& view)
{
  ZolViewObject* const base = ZolViewObject::Find(view);
  *this = ZolDrwCoordConverter();
  // The converter has already been reset, so without a view nothing of the former one remains.
  if (!base) return;
  _placement = base->GetPlacement();
  _plane = base->GetViewPlane();
  _hasView = true;
}

HRESULT ZolDrwCoordConverter::SheetToView(ZolMathPoint2D& point) const
{
  point = _placement.ToView(point);
  return S_OK;
}

HRESULT ZolDrwCoordConverter::SheetToView(ZolMathVector2D& vector) const
{
  vector = _placement.ToView(vector);
  return S_OK;
}

// The length in the view of one unit on the sheet: 2 where the placement halves lengths on their
// way to the sheet.
double ZolDrwCoordConverter::GetMillimetre() const { return _placement.ToView(ZolMathVector2D(1, 0)).Norm(); }

HRESULT ZolDrwCoordConverter::SheetToView(double point[2]) const
{
  ZOL_CHECK_PTR(point, return E_INVALIDARG);
  _placement.ToView(ZolMathPoint2D(point)).Get(point[0], point[1]);
  return S_OK;
}

HRESULT ZolDrwCoordConverter::ViewToSheet(ZolMathPoint2D& point) const
{
  point = _placement.ToSheet(point);
  return S_OK;
}

HRESULT ZolDrwCoordConverter::ViewToSheet(ZolMathVector2D& vector) const
{
  vector = _placement.ToSheet(vector);
  return S_OK;
}

HRESULT ZolDrwCoordConverter::ViewToSheet(double point[2]) const
{
  ZOL_CHECK_PTR(point, return E_INVALIDARG);
  _placement.ToSheet(ZolMathPoint2D(point)).Get(point[0], point[1]);
  return S_OK;
}

HRESULT ZolDrwCoordConverter::SpaceToView(const ZolMathPoint& in, ZolMathPoint2D& out) const
{
  double x, y;
  // A nonzero result means that the projection failed; the output is then left untouched.
  if (_plane.Project(in, x, y)) return E_FAIL;
  out.Set(x, y);
  return S_OK;
}

HRESULT ZolDrwCoordConverter::SpaceToView(const ZolMathVector& in, ZolMathVector2D& out) const
{
  ZolMathPoint origin;
  _plane.GetOrigin(origin);
  double x, y;
  // The plane projects points only, so the vector is attached to the plane's origin and its tip is
  // projected.
  if (_plane.Project(origin + in, x, y)) return E_FAIL;
  out.Set(x, y);
  return S_OK;
}

HRESULT ZolDrwCoordConverter::ViewToSpace(const ZolMathPoint2D& in, ZolMathPoint& out) const
{
  out = _plane.PointAt(in.GetX(), in.GetY());
  return S_OK;
}

HRESULT ZolDrwCoordConverter::ViewToSpace(const ZolMathVector2D& in, ZolMathVector& out) const
{
  // Subtracting the image of (0, 0) removes the origin of the plane: with the origin at (5, 0, 0)
  // and the first axis along x, (1, 0) gives (6, 0, 0) - (5, 0, 0) = (1, 0, 0).
  out = _plane.PointAt(in.GetX(), in.GetY()) - _plane.PointAt(0, 0);
  return S_OK;
}

Zol3x3Matrix* ZolDrwCoordConverter::GetViewToSheetMatrix() const
{
  // A new matrix at each call, which the caller has to delete; null while there is no base view.
  return _hasView ? new Zol3x3Matrix(_placement.GetTransformation()) : nullptr;
}
