#pragma once
#include "ZolIDrwAnnotationComponent.h"
#include "ZolMath2D.h"

/** The frame of an annotation, in its view. */
struct ZolAnnotationCorners {
  ZolMathPoint2D bottomLeft, bottomRight, topLeft, topRight;

  ZolAnnotationCorners() = default;
  /** All at the origin without an annotation. */
  explicit ZolAnnotationCorners(const ZolIDrwAnnotationComponent_var& annotation)
  {
    if (annotation) annotation->GetCorners(bottomLeft, bottomRight, topLeft, topRight);
  }

  /** An empty text has hardly any, but still lies in its direction. */
  ZolMathVector2D GetWidth() const
  {
    const ZolMathVector2D width = bottomRight - bottomLeft;
    return width.Norm2() ? width : GetHeight().Turned90() * -1e-6;
  }
  ZolMathVector2D GetHeight() const { return topLeft - bottomLeft; }
  /** A place by its shares of width and height. */
  ZolMathPoint2D At(double x, double y) const { return bottomLeft + GetWidth() * x + GetHeight() * y; }
};
