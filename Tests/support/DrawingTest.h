#pragma once
#include "ZolIDrawing.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolPathElement.h"
#include "ZolTest.h"

/** A drawing with two views, and a line in each. */
class DrawingTest : public ZolTest {
public:
  static ZolBaseUnknown_var AddLine(const ZolIView_var& view, const ZolMathPoint2D& from,
                                    const ZolMathPoint2D& to);
  static ZolPathElement MakePath(std::initializer_list<ZolBaseUnknown_var> objects);
  /** Its image; empty for the usual one. */
  static std::string GetCursor();
  static std::string GetCursor(const ZolMathPoint2D& onSheet);

protected:
  DrawingTest();

  ZolIDrawing_var drawing;
  ZolISheet_var sheet;
  ZolIView_var other, view;  // the second one is active
  /** In `view` from (0, 0) to (50, 0), on the sheet from (100, 50); in `other` from (300, 50). */
  ZolBaseUnknown_var line, otherLine;
};
