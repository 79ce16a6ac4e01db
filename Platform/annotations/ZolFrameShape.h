#pragma once
#include <vector>

#include "ZolMath2D.h"

/**
 * The shape of a frame. Commands know it by its number alone, which tells them how an annotation stands on each of its hot points.
 * Numbers above 50 are the same shapes with a size of their own.
 */
struct ZolFrameShape {
  /** A rectangle for a number without a shape. */
  static const ZolFrameShape& Find(int frameType);

  /** By parts of the frame's box, then to the right by parts of its height. */
  struct Corner {
    double x, y, shift = 0;
  };
  std::vector<Corner> outline;
  bool isRound = false;  // the outline stands for a circle in the box

  // The room of a text in it
  double growth = 0;             // of one that is as wide as high, against the circle around the text; else 0
  double width = 1, height = 1;  // of the text, in parts of the others
  double left = 0, right = 0;    // beside the text, in heights of the frame
  double middle = 0.5;           // of the text, from the bottom
  /** Around a text that is this large with its margins. */
  ZolMathVector2D GetSizeAround(const ZolMathVector2D& text) const;

  // Where others attach
  double hotPoints[2] = {0.5, 0.5};  // how high on the left and right side
  bool hasHotPointsAbove = true;     // and below
  bool hasHotCorners = false;
};
