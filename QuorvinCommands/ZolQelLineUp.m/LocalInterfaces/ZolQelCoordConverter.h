#pragma once
#include "ZolDrwCoordConverter.h"

/** Converts points from one view to another one of the sheet, or from one plane in space to another one. */
class ZolQelCoordConverter {
public:
  ZolQelCoordConverter(const ZolIView_var& source, const ZolIView_var& target);
  ZolQelCoordConverter(const ZolMathPlane& source, const ZolMathPlane& target);
  virtual ~ZolQelCoordConverter() = default;

  // What was not given cannot be converted: a failed check, and the origin.
  ZolMathPoint2D ConvertFromViewToView(const ZolMathPoint2D& point) const;
  ZolMathPoint2D ConvertFromPlaneToPlane(const ZolMathPoint2D& point) const;
  ZolMathPoint ConvertFromPlaneToSpace(const ZolMathPoint2D& point) const;
  /** From the axes of space to those of the source plane. A new matrix, which the caller frees. */
  Zol4x4Matrix* GetPlaneToSpaceMatrix() const;

private:
  ZolDrwCoordConverter _source, _target;
  ZolMathPlane _sourcePlane, _targetPlane;
  const bool _hasPlanes;
};
