#pragma once
#include "ViewTest.h"

/** Closed profiles in two views, and what fills them. */
class AreaFillTest : public ViewTest {
protected:
  AreaFillTest() : ViewTest({0, 0}, ZolMathPoint2D(-80, -60)) {}

  typedef std::vector<ZolBaseUnknown_var> Elements;
  /** Its sides from the lower one on, counterclockwise. */
  static Elements AddBox(const ZolIView_var& view, const ZolMathPoint2D& corner, double width, double height);
  static ZolBaseUnknown_var AddCircle(const ZolIView_var& view, const ZolMathPoint2D& center, double radius);
  static void Move(const ZolBaseUnknown_var& line, const ZolMathPoint2D& from, const ZolMathPoint2D& to);

  /** All fills of a view: size, loops when there are holes, pattern, and "free" for those that follow nothing. */
  static std::string GetFills(const ZolIView_var& view);
  std::string GetFills() const { return GetFills(view); }
  static ZolBaseUnknown_var GetFill(const ZolIView_var& view, int number = 1);

  static void Start(const char* command, int argument = 0);
  /** The last message, and how many there were. */
  static std::string GetMessage();
  static int CountSelected();
};
