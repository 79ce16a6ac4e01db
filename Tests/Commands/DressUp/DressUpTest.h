#pragma once
#include "QuickDimensionTest.h"

/** Axis lines, center lines and threads in two views: one at the origin, the other at (200, 0). */
class DressUpTest : public QuickDimensionTest {
protected:
  DressUpTest() : QuickDimensionTest({0, 0}, ZolMathPoint2D(200, 0)) {}

  ZolBaseUnknown_var AddCircle(const Point& center, double radius);
  ZolBaseUnknown_var AddEllipse(const Point& center, const ZolMathVector2D& major, double minor);
  /** As the application moves geometry. */
  static void Move(const ZolBaseUnknown_var& element, const ZolMathVector2D& by);
  static void Select(std::initializer_list<ZolPathElement> paths);

  /** What is dressed up in the view, in its order. Of center lines the centre, the lengths of the branches, if only one is
   * given, of all, and the angle of the first one, if it is turned: "tap 10,0: 7 at 30". Of axis lines the ends. */
  std::string GetLines() const { return GetLines(view); }
  static std::string GetLines(const ZolIView_var& view);
  /** Keys of the messages since the last call. */
  static std::string GetWarnings();
};
