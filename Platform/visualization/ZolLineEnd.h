#pragma once
#include <vector>

#include "ZolDrawList.h"

/** What a line ends in. It comes from the left and ends at the origin; an arrow is 1 long, and 1 is half its width. */
struct ZolLineEnd {
  int code;  // of ZolQeuSymbol and the styles
  bool isArrow;
  bool isClosed;
  ZolFillMode fillMode;
  std::vector<ZolMathPoint2D> points;

  /** A filled arrow for an unknown code. */
  static const ZolLineEnd& Find(int code);
};
