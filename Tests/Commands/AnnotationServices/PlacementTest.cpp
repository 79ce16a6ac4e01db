/*
 * Covers placing by hand: a text put under another, a leader's break dragged with Shift held, the
 * nearest of several points, and the reading of modifier keys from events. MakeEvent wraps a mouse
 * event with the wanted keys in a viewer event. DragPoint hands it to the service with the
 * fixture's text and leader, and the service corrects the position in place.
 */
#include "DrawingTest.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolIDrwTextProperties.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQelMouseEventArgs.h"
#include "ZolViewer.h"

class Placement : public DrawingTest {
protected:
  /** A mouse event with these keys held. */
  static ZolVar<ZolViewerEvent> MakeEvent(unsigned modifiers)
  {
    const ZolVar<ZolMouseEvent> mouse = ZolTake(new ZolMouseEvent({10, 10}, modifiers));
    return ZolTake(new ZolViewerEvent(ZolViewer::GetCurrentViewer(), mouse, nullptr));
  }
  HRESULT DragPoint(int number, ZolMathPoint2D& position, unsigned modifiers = ZolMouseEvent::Shift)
  {
    // The position is both the dragged place going in and the corrected one coming out; it stays
    // as it was when the result is S_FALSE.
    return ZolDrwAnnotationServices::ManageLeaderPointPosition(
        ZolViewer::GetCurrentViewer(), MakeEvent(modifiers), text, leader, number, position);
  }

  const ZolIDrwText_var text = AddText(10, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {-30, -20}, 8);
};

TEST_F(Placement, ATextStandsUnderAnotherAndTurnsWithIt)
{
  const struct {
    // The distance is divided by the scale of the view to give the gap: 1 / 0.5 = 2 and 3 / 2 =
    // 1.5.
    double viewScale, angle, distance, gap;
  } cases[] = {{1, 0, 1, 1}, {0.5, 0, 1, 2}, {2, 30, 3, 1.5}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.viewScale);
    const ZolIView_var scaled = ZolDrawingDriver::AddView(sheet, 3, {0, 0}, 0, c.viewScale);
    const ZolIAnnBaseFactory_var texts = scaled;
    const ZolIDrwText_var target = texts->CreateText(60, 40, "Target"),
                          placed = texts->CreateText(0, 0, "Hello");
    target->SetAngle(c.angle);
    target->SetOrientationReference(1);
    // The anchor is set explicitly, and the check below compares corners, so the result does not
    // hang on the position of the text.
    ZolIDrwTextProperties_var(placed)->SetAnchorPoint(5);
    ZolPathElement path(drawing);
    path.AddChildElement(sheet);
    path.AddChildElement(scaled);

    EXPECT_EQ(S_OK, ZolDrwAnnotationServices::PositionAnnotToAnnot(placed, target, path, c.distance));
    ZolMathPoint2D bottomLeft, bottomRight, topLeft, topRight;
    target->GetCorners(bottomLeft, bottomRight, topLeft, topRight);
    // Runs down the left edge of the target, so the gap turns with a target at 30 degrees.
    ZolMathVector2D down = bottomLeft - topLeft;
    down.Normalize();
    // Worked out before the corners are read again, since the same variables then hold those of
    // the placed text.
    const ZolMathPoint2D expected = bottomLeft + down * c.gap;
    placed->GetCorners(bottomLeft, bottomRight, topLeft, topRight);
    EXPECT_POINT(expected.GetX(), expected.GetY(), topLeft);
    EXPECT_EQ(c.angle, placed->GetAngle());
    EXPECT_EQ(1, placed->GetOrientationReference());
  }
}

TEST_F(Placement, OnlyAnnotationsOfOneViewStandTogether)
{
  const ZolIDrwText_var elsewhere = ZolIAnnBaseFactory_var(other)->CreateText(0, 0, "Target");
  ZolPathElement path(drawing);
  // The target lies in the fixture's second view; the refusal must leave the text at (10, 10).
  EXPECT_EQ(E_UNEXPECTED, ZolDrwAnnotationServices::PositionAnnotToAnnot(text, elsewhere, path, 1));
  EXPECT_TRUE(ZolCheckLog::Expect("", "Annotations are not in the same view"));
  EXPECT_EQ(E_UNEXPECTED, ZolDrwAnnotationServices::PositionAnnotToAnnot(text, nullptr, path, 1));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  EXPECT_POINT(10, 10, text->GetPosition());

  // A text without extent is put in place, but there is no way to push it.
  const ZolIDrwText_var target = AddText(60, 40, "Target");
  ZolIDrwTextProperties_var(text)->SetFontSize(0);
  EXPECT_EQ(S_OK, ZolDrwAnnotationServices::PositionAnnotToAnnot(text, target, path, 1));
  // The text lands on the bottom left of the target, 3.5 below (60, 40). With the distance of 1 it
  // would have been at 35.5.
  EXPECT_POINT(60, 36.5, text->GetPosition());
}

TEST_F(Placement, ShiftTurnsBreaksAtRightAngles)
{
  leader->AddPoint(1, 0, 0);    // 2
  leader->AddPoint(2, -5, 20);  // 3, followed by the start at (10, 8.25)
  ZolMathPoint2D position(1, 9);
  // Shift has to be held, and point 1, the end of the leader, is not a break, so neither call
  // touches the position.
  EXPECT_EQ(S_FALSE, DragPoint(3, position, ZolMouseEvent::Control));
  EXPECT_EQ(S_FALSE, DragPoint(1, position));
  EXPECT_POINT(1, 9, position);
  // Between point 2 at (0, 0) and the start at (10, 8.25), the right-angled corners are (0, 8.25)
  // and (10, 0). The dragged (1, 9) is nearer to the first, (9, 1) to the second.
  EXPECT_EQ(S_OK, DragPoint(3, position));
  EXPECT_POINT(0, 8.25, position);
  position.Set(9, 1);
  EXPECT_EQ(S_OK, DragPoint(3, position));
  EXPECT_POINT(10, 0, position);

  // The first segment stands on an element at 45 degrees, from (-30, -20) on, and turns towards (-5, 20).
  const ZolBaseUnknown_var element = AddLine(view, {-40, -30}, {0, 10});
  leader->CreateAssociativePosition(element, nullptr, ZolAssOnElement);
  // From (-30, -20) the line at 45 degrees reaches (-5, 5) below the next break and (10, 20) level
  // with it. With a position link the upright corner (-30, 20) is allowed as well; an orientation
  // link fixes the direction and leaves the two points on the line, so (-29, 19) goes to (-5, 5).
  const struct {
    bool keepsDirection;
    ZolMathPoint2D dragged, expected;
  } cases[] = {{false, {-6, 4}, {-5, 5}},
               {false, {-29, 19}, {-30, 20}},
               {true, {-29, 19}, {-5, 5}},
               {true, {11, 19}, {10, 20}}};
  for (const auto& c : cases) {
    if (c.keepsDirection) {
      // The position link is removed so that the orientation link alone governs the segment.
      leader->SetAssociativePosition(nullptr);
      leader->CreateAssociativeOrientation(element, ZolAssOnElement);
    }
    position = c.dragged;
    EXPECT_EQ(S_OK, DragPoint(2, position));
    EXPECT_POINT(c.expected.GetX(), c.expected.GetY(), position);
  }
  EXPECT_EQ(E_FAIL,
            ZolDrwAnnotationServices::ManageLeaderPointPosition(nullptr, nullptr, text, leader, 2, position));
}

TEST_F(Placement, TheNearestOfTheGivenPointsIsTaken)
{
  // The places are millions of units away so that a search starting from a smaller fixed maximum
  // would find nothing. The farther one comes first in the list, so order cannot decide either.
  ZolMathPoint2D far(3e6, 0), farther(9e6, 0), point(1, 2);
  EXPECT_EQ(E_FAIL, ZolDrwAnnotationServices::GetClosestPoint(point, {}));
  // A list of null entries counts as an empty one: the call fails and the point keeps its value.
  EXPECT_EQ(E_FAIL, ZolDrwAnnotationServices::GetClosestPoint(point, {nullptr, nullptr}));
  EXPECT_POINT(1, 2, point);
  EXPECT_EQ(S_OK, ZolDrwAnnotationServices::GetClosestPoint(point, {nullptr, &farther, &far}));
  EXPECT_POINT(3e6, 0, point);
}

TEST_F(Placement, ModifiersAreThoseOfTheEventUnderWay)
{
  ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
  ZolNUVEvent press("Press", ZolNUVEvent::FromWidget, ZolQelMouseEventArgs::MetaObject(), nullptr);
  for (const bool shift : {false, true})
    for (const bool control : {false, true}) {
      // Multiplying by a bool gives either the mask or 0, so the four rounds cover each
      // combination of the two keys.
      const ZolVar<ZolViewerEvent> event =
          MakeEvent(shift * ZolMouseEvent::Shift | control * ZolMouseEvent::Control);
      ZolQelMouseEventArgs arguments(
          &press, viewer,
          shift * ZolQelMouseEventArgs::SHIFT_MASK | control * ZolQelMouseEventArgs::CTRL_MASK, nullptr,
          {0, 0});
      for (ZolBaseUnknown* message :
           {static_cast<ZolBaseUnknown*>(event), static_cast<ZolBaseUnknown*>(&arguments)}) {
        // A key that is not held gives S_FALSE, which is also a success code, so callers must
        // compare with S_OK.
        EXPECT_EQ(shift ? S_OK : S_FALSE, ZolQelModifierToolbox::ShiftPressed(viewer, message));
        EXPECT_EQ(control ? S_OK : S_FALSE, ZolQelModifierToolbox::ControlPressed(viewer, message));
      }
    }
  ZolNotification silent;
  // A notification that carries no keys is an ordinary failure, whereas a text in place of the
  // viewer fails a logged check.
  EXPECT_EQ(E_FAIL, ZolQelModifierToolbox::ShiftPressed(viewer, &silent));
  EXPECT_EQ(E_UNEXPECTED, ZolQelModifierToolbox::ShiftPressed(text, text));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
}
