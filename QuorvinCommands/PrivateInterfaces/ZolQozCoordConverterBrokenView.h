#pragma once
#include "ZolQozCoordConverter.h"

/** Converts coordinates of an element in a broken view, which the break has moved. */
class ZolQozCoordConverterBrokenView : public ZolQozCoordConverter {
public:
  explicit ZolQozCoordConverterBrokenView(const ZolPathElement& path,
                                          const ZolMathTransformation2D* breakTransformation = nullptr);
  /** Starts anew on this path, with the break's transformation beneath its leaf. */
  void ApplyBreak(const ZolPathElement& path, const ZolMathTransformation2D* breakTransformation);
};
