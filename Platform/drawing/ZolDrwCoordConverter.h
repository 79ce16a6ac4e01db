#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath3D.h"
#include "ZolViewPlacement.h"

ZOL_FORWARD(ZolIView);

/**
 * Converts between the coordinates of one view, its sheet and space. It keeps the placement that the view had when it
 * was given. Without a view it is the identity.
 */
class ZolDrwCoordConverter {
public:
  ZolDrwCoordConverter() = default;
  explicit ZolDrwCoordConverter(const ZolIView_var& view) { ModifyBaseView(view); }
  void ModifyBaseView(const ZolIView_var& view);

  // In place. Vectors are not translated.
  HRESULT SheetToView(ZolMathPoint2D& point) const;
  HRESULT SheetToView(ZolMathVector2D& vector) const;
  HRESULT SheetToView(double point[2]) const;
  HRESULT ViewToSheet(ZolMathPoint2D& point) const;
  HRESULT ViewToSheet(ZolMathVector2D& vector) const;
  HRESULT ViewToSheet(double point[2]) const;
  /** Of the sheet, as a length in the view. */
  double GetMillimetre() const;

  // Through the view's plane; the depth is dropped.
  HRESULT SpaceToView(const ZolMathPoint& in, ZolMathPoint2D& out) const;
  HRESULT SpaceToView(const ZolMathVector& in, ZolMathVector2D& out) const;
  HRESULT ViewToSpace(const ZolMathPoint2D& in, ZolMathPoint& out) const;
  HRESULT ViewToSpace(const ZolMathVector2D& in, ZolMathVector& out) const;

  /** A new matrix, which the caller frees; null without view. */
  Zol3x3Matrix* GetViewToSheetMatrix() const;

private:
  ZolViewPlacement _placement;
  ZolMathPlane _plane;
  bool _hasView = false;
};
