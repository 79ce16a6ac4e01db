#pragma once
#include "ViewTest.h"
#include "ZolIWkvClipping.h"

/** Two views of scale 2, at (0, 0) and at (200, 0), with a cross of lines 80 wide in each. */
class ClippingTest : public ViewTest {
protected:
  explicit ClippingTest(int layout = 0);

  /** Starts the command and picks a view by its cross. */
  static void Start(const char* command, const ZolMathPoint2D& pick = {-70, 0});
  static void Click(std::initializer_list<ZolMathPoint2D> points);
  /** About its origin, before the user comes. */
  static void ClipByCircle(const ZolIView_var& view, double radius);
  /** "all", or the kind of the profile in use and its numbers, in view coordinates. */
  static std::string GetProfile(const ZolIView_var& view);
  /** Whether something of the view can be seen there. */
  static bool Shows(const ZolMathPoint2D& onSheet);
};
