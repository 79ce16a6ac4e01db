#pragma once
#include "ZolQelHdlVisibilityLimitsBox.h"
#include "ZolQozCoordConverter.h"

/** The frame of an annotation, in its view, as its handles stand on it. */
struct ZolAnnotationCorners {
  ZolMathPoint2D bottomLeft, bottomRight, topLeft, topRight;

  ZolMathVector2D GetWidth() const { return bottomRight - bottomLeft; }
  ZolMathVector2D GetHeight() const { return topLeft - bottomLeft; }
  /** A place by its shares of width and height. */
  ZolMathPoint2D At(double x, double y) const { return bottomLeft + GetWidth() * x + GetHeight() * y; }

  /** On the sheet; the converter may be null. */
  static double GetLength(ZolMathVector2D side, const ZolQozCoordConverter* converter)
  {
    if (converter) converter->LeafToTop(side);
    return side.Norm();
  }
  /** Up to which size handles hide nothing of the annotation. */
  ZolQelHdlVisibilityLimits GetLimits(const ZolQozCoordConverter* converter,
                                      ZolDrwHandleAnchor anchor = ZolDrwHandleCenter) const
  {
    return ZolQelHdlVisibilityLimitsBoxText(GetLength(GetWidth(), converter),
                                            GetLength(GetHeight(), converter))
        .GetHdlVisibilityLimits(anchor);
  }
};
