#pragma once
#include "ViewTest.h"

/** Two views with a line in each. */
class DrawingTest : public ViewTest {
protected:
  DrawingTest() : ViewTest({100, 50}, ZolMathPoint2D(300, 50)) {}

  /** In `view` from (0, 0) to (50, 0), on the sheet from (100, 50); in `other` from (300, 50). */
  ZolBaseUnknown_var line = AddLine(view, {0, 0}, {50, 0}), otherLine = AddLine(other, {0, 0}, {50, 0});
};
