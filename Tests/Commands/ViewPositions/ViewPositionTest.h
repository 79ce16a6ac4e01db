#pragma once
#include "ViewTest.h"
#include "ZolEngine.h"
#include "ZolIDftViewPositioning.h"
#include "ZolViewerDriver.h"

/** Views on one sheet, and where they stand. */
class ViewPositionTest : public ViewTest {
protected:
  typedef ZolMathPoint2D Point;
  ViewPositionTest() : ViewTest({100, 50}, Point(300, 50)) {}

  /** "100,50", and the angle in degrees when it is turned: "100,50 @30". */
  static std::string GetPlace(const ZolIView_var& view);
  static void MoveTo(const ZolIView_var& view, const Point& place);
  static void Click(double x, double y) { ZolViewerDriver::Click(Point(x, y)); }
  static int CountSelected();
};
