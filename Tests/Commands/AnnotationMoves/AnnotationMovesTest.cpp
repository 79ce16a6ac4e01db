/*
 * Surrounds every annotation test with the same conditions: the constructor sets the snapping
 * options, enables the handles and zooms to 4, and the destructor deselects with a click in empty
 * space and expects that no handle and no cursor are left. In between, the tests move the mouse
 * through Select and Drag, which both aim at the point that GetMiddle returns.
 */
#include "AnnotationMovesTest.h"

#include "ZolAnnotationCorners.h"
#include "ZolEngine.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolViewerDriver.h"

AnnotationMovesTest::AnnotationMovesTest() : ViewTest({0, 0}, ZolMathPoint2D(0, -60))
{
  SetOption("PaperGridSpacingSetting", 5.0);
  SetOption("SnapToPaperGridSetting", 1);
  SetOption("SnapOnDirectionSetting", 1);
  for (const char* set : {"RotateAnnot", "MoveValueAnnot", "MoveLeaderAnchor", "TranslationLeader",
                          "MoveLeader", "MovableDatum", "ResizeAnnot", "TranslationAnnot"})
    for (const char* mode : {"Mod", "Cre"}) SetOption(ZolString("Manip") + set + mode, 1);
  ZolViewerDriver::SetZoom(4);
}

AnnotationMovesTest::~AnnotationMovesTest()
{
  ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));  // nothing is selected any more
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  EXPECT_EQ(0u, ZolViewerDriver::Cursor());
  ZolEngine::ClearUndo();
}

std::string AnnotationMovesTest::GetLink(const ZolIDrwLeader_var& leader)
{
  ZolIDrwAssociativePosition_var position;
  ZolIDrwAssociativeOrientation_var orientation;
  leader->GetAssociativePosition(position);
  leader->GetAssociativeOrientation(orientation);
  // A leader with both links gives "positionorientation", so a test that expects one word also
  // checks that the other link is absent.
  return std::string(position ? "position" : "") + (orientation ? "orientation" : "");
}

void AnnotationMovesTest::Select(const std::vector<ZolIDrwAnnotation_var>& annotations)
{
  for (const ZolIDrwAnnotation_var& annotation : annotations) {
    ZolViewerDriver::Click(GetMiddle(annotation));
    // The first click goes without Control and drops the earlier selection; from the second on,
    // Control adds to it.
    ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  }
  ZolViewerDriver::SetModifiers(0);
}

void AnnotationMovesTest::Drag(const ZolIDrwAnnotation_var& annotation, const ZolMathVector2D& by, int steps)
{
  Drag(GetMiddle(annotation), by, steps);
}

ZolMathPoint2D AnnotationMovesTest::GetMiddle(const ZolIDrwAnnotation_var& annotation)
{
  return ZolAnnotationCorners(annotation).At(0.5, 0.5);
}
