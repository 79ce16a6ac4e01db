#pragma once
#include "DrawingTest.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwText.h"

/**
 * Texts in a view that lies on its sheet at scale 1, with a grid of 5 and all handles. A text "Hello" is 10.5 wide and 3.5
 * high, and hangs from its top left corner.
 */
class AnnotationMovesTest : public ZolTest {
protected:
  AnnotationMovesTest();
  ~AnnotationMovesTest() override;

  ZolIDrwText_var AddText(double x, double y, const ZolUnicodeString& string = "Hello");
  static ZolIDrwLeader_var AddLeader(const ZolBaseUnknown_var& annotation, const ZolMathPoint2D& end,
                                     int location);
  /** What ties the end of a leader: "position" or "orientation", or nothing. */
  static std::string GetLink(const ZolIDrwLeader_var& leader);

  ZolVar<ZolPathElement> GetPath(const ZolBaseUnknown_var& element) const;

  // The user's mouse
  /** Selects these alone, with a click on the middle of each. */
  static void Select(const std::vector<ZolIDrwAnnotation_var>& annotations);
  /** By the middle of the text. */
  static void Drag(const ZolIDrwAnnotation_var& annotation, const ZolMathVector2D& by, int steps = 3);

  static ZolMathPoint2D GetMiddle(const ZolIDrwAnnotation_var& annotation);
  /** Of the newest handle with that name. */
  static ZolMathPoint2D GetHandle(const char* name);
  /** By name; without the one that is the drawn text itself. */
  static std::map<std::string, ZolMathPoint2D> GetHandlePlaces();

  ZolIDrawing_var drawing;
  ZolISheet_var sheet;
  ZolIView_var other, view;
};

#define EXPECT_POINT(X, Y, point) \
  EXPECT_LT(ZolMathPoint2D(X, Y).DistanceTo(point), 1e-4) << #point << " is " << testing::PrintToString(point)
