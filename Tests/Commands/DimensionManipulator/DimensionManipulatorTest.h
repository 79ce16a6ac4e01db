#pragma once
#include "ViewTest.h"
#include "ZolIDrwDimDimension.h"

/**
 * A view that stands at (100, 50) on its sheet, and in it a dimension of 40 whose line lies 20 above the x axis. All points
 * are in the view.
 */
class DimensionManipulatorTest : public ViewTest {
protected:
  typedef ZolMathPoint2D Point;

  DimensionManipulatorTest();
  ~DimensionManipulatorTest() override;

  /** The middle of the window from now on. */
  static void LookAt(const Point& onSheet);
  /** Its line goes through the last point. */
  ZolIDrwDimDimension_var Add(ZolDrwDimType type, const std::vector<Point>& measured, const Point& line);
  /** The second end of its line, and the value. */
  static std::string GetPlaces(const ZolIDrwDimDimension_var& dimension);

  static std::string ToText(const Point& point);

  Point ToSheet(Point inView) const;
  void Click(const Point& at) const;
  /** With a click on each place. */
  void Select(const std::vector<Point>& places) const;
  void Drag(const Point& from, const ZolMathVector2D& by) const;
  /** The places of those that can be seen, a line each, in the order of their creation. */
  std::string GetHandles() const;

  ZolIDrwDimDimension_var dimension;
};
