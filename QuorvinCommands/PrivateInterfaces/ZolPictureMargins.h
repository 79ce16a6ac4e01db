#pragma once
#include <optional>

#include "ZolAnnotationBox.h"

/** How much of an image is cut off at each side, in millimetres of the image. */
struct ZolPictureMargins {
  double left = 0, right = 0, top = 0, bottom = 0;

  bool operator==(const ZolPictureMargins&) const = default;
  /** Of what is left of an image of this size. */
  ZolMathVector2D GetVisibleSize(const ZolMathVector2D& size) const
  {
    return {size.GetX() - left - right, size.GetY() - top - bottom};
  }
  /** The box of the whole image, which is seen in `visible`. */
  ZolAnnotationBox GetWholeBox(const ZolAnnotationBox& visible, const ZolMathVector2D& size) const;
  /** The reverse. */
  ZolAnnotationBox GetVisibleBox(const ZolAnnotationBox& whole, const ZolMathVector2D& size) const;

  /** With these margins the image is seen in `former`; with the result in `present`, as far as it reaches. Nothing when a
   * side would come to the opposite one. */
  std::optional<ZolPictureMargins> Drag(const ZolAnnotationBox& former, const ZolAnnotationBox& present,
                                        const ZolMathVector2D& size, double tolerance) const;
};
