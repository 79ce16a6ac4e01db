#pragma once
#include "ViewTest.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrwEltWithLeader.h"

/** Texts in a view that lies on its sheet at scale 1, with a grid of 5 and all handles. */
class AnnotationMovesTest : public ViewTest {
protected:
  AnnotationMovesTest();
  ~AnnotationMovesTest() override;

  /** What ties the end of a leader: "position" or "orientation", or nothing. */
  static std::string GetLink(const ZolIDrwLeader_var& leader);

  // The user's mouse
  /** Selects these alone, with a click on the middle of each. */
  static void Select(const std::vector<ZolIDrwAnnotation_var>& annotations);
  using ViewTest::Drag;
  /** By the middle of the text. */
  static void Drag(const ZolIDrwAnnotation_var& annotation, const ZolMathVector2D& by, int steps = 3);

  static ZolMathPoint2D GetMiddle(const ZolIDrwAnnotation_var& annotation);
};
