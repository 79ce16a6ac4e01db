#pragma once
#include "DrawingTest.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwText.h"

/** Texts and leaders in the active view. A text "Hello" is 10.5 wide and 3.5 high, and hangs from its top left corner. */
class AnnotatedDrawingTest : public DrawingTest {
protected:
  ZolIDrwText_var AddText(double x, double y, const ZolUnicodeString& string = "Hello")
  {
    return ZolIAnnBaseFactory_var(view)->CreateText(x, y, string);
  }
  static ZolIDrwLeader_var AddLeader(const ZolBaseUnknown_var& annotation, const ZolMathPoint2D& end,
                                     int location = 0)
  {
    ZolBaseUnknown_var leader;
    ZolIDftElementWithLeader_var(annotation)->AddLeader(location, end, leader, -1);
    return leader;
  }
  /** With options beside the element. */
  ZolVar<ZolPathElement> GetPath(const ZolBaseUnknown_var& element, ZolBaseUnknown* options = nullptr) const
  {
    const ZolVar<ZolPathElement> path = ZolTake(MakePath({drawing, sheet, view, element}).Clone());
    if (options) path->AddBrotherElement(options, element);
    return path;
  }
};

#define EXPECT_POINT(X, Y, point) \
  EXPECT_LT(ZolMathPoint2D(X, Y).DistanceTo(point), 1e-6) << #point << " is " << testing::PrintToString(point)
