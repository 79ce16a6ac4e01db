#pragma once
#include "ViewTest.h"
#include "ZolIDrwDimDimension.h"

/** A view at the origin of its sheet, and dimensions that the user selects and changes. */
class DimensionEditionTest : public ViewTest {
protected:
  typedef ZolMathPoint2D Point;

  /** Its line goes through the last point. */
  ZolIDrwDimDimension_var Add(ZolDrwDimType type, const std::vector<Point>& measured, const Point& line);
  /** Between two places of the x axis, with its line at a height. */
  ZolIDrwDimDimension_var Add(double from, double to, double height);
  /** Of elements of the view, picked at (0, -30). */
  ZolIDrwDimDimension_var Measure(ZolDrwDimType type, const std::vector<ZolBaseUnknown_var>& elements,
                                  const Point& line);
  /** Replaces the selection. */
  static void Click(const Point& at);
  static void Start(const char* command, const char* argument = nullptr);

  /** Measures of the x axis in their order, those of a system in brackets after its type: "0-10 at 20, 1[10-30 at 20]". */
  std::string GetLayout() const;
  static double GetValue(const ZolIDrwDimDimension_var& dimension);
  /** Whether a click takes whole systems. */
  static int GetSystemMode();
  static void SetSystemMode(int mode);
};
