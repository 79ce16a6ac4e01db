/*
 * Plays the command that adds a leader to a tolerance through simulated clicks and checks the kind
 * of link the leader ends up with. One test runs through four endings: a click on a line with and
 * without snapping, a click in free space, and Escape. Each round builds its own tolerance and
 * line and deletes them at the end, so that the rounds can share the same coordinates.
 */
#include "AnnotationMovesTest.h"
#include "ZolDftModelToolbox.h"
#include "ZolEngine.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolStateCommand.h"
#include "ZolViewerDriver.h"

class AddLeaderTest : public AnnotationMovesTest {
protected:
  /** Without leader. */
  ZolBaseUnknown_var AddTolerance(const ZolMathPoint2D& at)
  {
    ZolIDrwLeader_var leader;
    ZolBaseUnknown_var tolerance;
    ZolIDftAnnotationFactory_var(view)->CreateGDT(-2, 0, 0, at.GetX(), at.GetY(), leader, tolerance);
    return tolerance;
  }
  // Returns an empty text when no state command is active, which the test reads as the command
  // having ended.
  static std::string GetState()
  {
    const auto* const command = dynamic_cast<ZolStateCommand*>(ZolEngine::GetActiveCommand());
    const ZolDialogState* const state = command ? command->GetCurrentState() : nullptr;
    return state ? state->GetResourceID().Text() : "";
  }
  static int CountLeaders(const ZolBaseUnknown_var& annotation)
  {
    return ZolIDrwEltWithLeader_var(annotation)->GetNumberOfLeaders();
  }
};

TEST_F(AddLeaderTest, AToleranceGetsALeaderWhereTheUserClicks)
{
  enum End { OnLine, OnLineWithoutSnap, InFreeSpace, Escaped };
  for (const End end : {OnLine, OnLineWithoutSnap, InFreeSpace, Escaped}) {
    SCOPED_TRACE(end);
    const ZolBaseUnknown_var tolerance = AddTolerance({20, 20});
    // Set in every round, because the value of the round before would otherwise stay in force.
    Set("SnapOnDirectionSetting", end == OnLineWithoutSnap ? 0 : 1);
    ZolMathPoint2D top;
    // The line is laid 30 above anchor location 5 and reaches 20 to either side, so a leader going
    // straight up from there meets it at x.
    ZolIDrwEltWithLeader_var(tolerance)->GetAnchorLocationPoint(top, 5);
    const double x = top.GetX(), y = top.GetY() + 30;
    const ZolBaseUnknown_var line = DrawingTest::AddLine(view, {x - 20, y}, {x + 20, y});

    ZolEngine::Start("ZolQel2DAddLeaderCmd");
    EXPECT_EQ("RefElemSel", GetState());
    ZolViewerDriver::Click(GetMiddle(tolerance));
    EXPECT_EQ("AssocElemSel", GetState());
    // The leader already exists after the first click, before its end has been chosen, so Escape
    // has something to remove.
    ASSERT_EQ(1, CountLeaders(tolerance));
    const ZolIDrwLeader_var leader = ZolIDrwEltWithLeader_var(tolerance)->GetLeader(1);
    ZolViewerDriver::MoveTo(ZolMathPoint2D(x + 7, y - 12));
    // The pointer stops 2 beside the vertical through the anchor, so a snapped end can be told
    // from an unsnapped one.
    ZolViewerDriver::MoveTo(ZolMathPoint2D(x + 2, y));
    if (end == Escaped)
      ZolEngine::Escape();
    else
      ZolViewerDriver::Click(end == InFreeSpace ? ZolMathPoint2D(x + 25, y + 15) : ZolMathPoint2D(x + 2, y));

    EXPECT_EQ("", GetState());
    EXPECT_FALSE(ZolViewerDriver::PickedPaths(GetMiddle(tolerance)).empty());
    if (end == Escaped) {
      EXPECT_EQ(0, CountLeaders(tolerance));
    } else {
      ZolIDrwAssociativePosition_var position;
      ZolIDrwAssociativeOrientation_var orientation;
      leader->GetAssociativePosition(position);
      leader->GetAssociativeOrientation(orientation);
      int used = 0, chosen = 0;
      leader->GetAnchorLocation(used, chosen);
      EXPECT_EQ(5, chosen);
      // Snapping gives an orientation, a click on the line without it gives a position, and free
      // space gives neither.
      EXPECT_EQ(end == OnLine, orientation != nullptr);
      EXPECT_EQ(end == OnLineWithoutSnap, position != nullptr);
      if (end != InFreeSpace) {
        // With snapping the end moves from x + 2 to x, which makes the leader vertical; without it
        // the end stays where the user clicked.
        EXPECT_POINT(end == OnLine ? x : x + 2, y, leader->GetPoint(1));
      }
      // A single undo removes the leader but leaves the tolerance, which is deleted below.
      EXPECT_TRUE(ZolEngine::Undo());
      EXPECT_EQ(0, CountLeaders(tolerance));
    }
    ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));  // nothing is selected
    // Leftovers would lie under the clicks of the next round.
    ZolDftModelToolbox::DeleteSpec(tolerance);
    ZolDftModelToolbox::DeleteSpec(line);
  }
}
