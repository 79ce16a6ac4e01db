#pragma once
#include "ViewTest.h"
#include "ZolI2DDitto.h"

/** A sheet with a view, and one of parts with the details "Bolt" and "Nut", a line each, 20 and 10 long. */
class DetailsTest : public ViewTest {
protected:
  DetailsTest();

  static ZolI2DDitto_var AddDitto(const ZolIView_var& view, const ZolIView_var& detail,
                                  const ZolMathPoint2D& at, double scale = 1, double degrees = 0);
  /** The dittos of a view in their order: "Bolt(30, 40)", with their scale "x2" and angle "@90" where they have one. */
  static std::string Read(const ZolIView_var& view);
  /** The lines of a view in their order: "(0, 0)-(20, 0)". */
  static std::string ReadLines(const ZolIView_var& view);
  /** In the tree, by a double-click. */
  bool GoTo(const ZolISheet_var& sheet) const;
  bool IsMultiSheetModeOn() const;
  static void Click(double x, double y);
  /** The names of what is selected, in its order. */
  static std::string GetSelection();

  ZolISheet_var parts;
  ZolIView_var bolt, nut;
};
