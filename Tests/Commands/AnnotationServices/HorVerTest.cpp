/*
 * Places annotations so that their leaders stand at right angles to a picked element. Manage
 * passes the fixture's text and leader with a pick to ManageAssociativityHorVer, and the tests
 * compare the outcome with places worked out by hand. Point 0 of a leader is its start at the
 * annotation and point 1 its end at the element. Other tests take the leader away, switch the
 * behaviour off, or use balloons and tolerances. The last one checks the line that
 * GetLineFromCurrentDelta returns.
 */
#include "DrawingTest.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwTextProperties.h"

/** The leader starts at the left middle of the text, (10, 8.25), along which it slides to the right. */
class HorVer : public DrawingTest {
protected:
  // The fixed 3.0 is the value that the text must report for its leader afterwards, and 8 is the
  // location at which the fixture attaches the leader. Modifiers of 4 switch the behaviour off,
  // and the call then returns E_FAIL.
  HRESULT Manage(const ZolBaseUnknown_var& reference, const ZolMathPoint2D& picked, int placementMode,
                 int modifiers = 0)
  {
    return ZolDrwAnnotationServices::ManageAssociativityHorVer(
        text, leader, modifiers, reference, 1, picked.GetX(), picked.GetY(), placementMode, 3.0, 8);
  }
  int GetLocation()
  {
    int used = 0, chosen = 0;
    leader->GetAnchorLocation(used, chosen);
    return used;
  }

  ZolIDrwText_var text = AddText(10, 10);
  ZolIDrwLeader_var leader = AddLeader(text, {-20, -20}, 8);
};

TEST_F(HorVer, LeadersStandAcrossTheirElement)
{
  // The cases at 20 degrees pick (-20, 8.25 - 34t) on an element along (-9t, 9), so the way across
  // climbs by t per unit to the right. After 34 units, at x = 14, it meets the slide at y = 8.25;
  // after 30, at x = 10, it has only reached 8.25 - 4t.
  const double t = std::tan(20 * ZolDegreeToRadian);
  // In the first case the way across is the level y = 20, which is parallel to the slide and never
  // meets it. The start has to rise from 8.25 to 20, and the text rises by the same 11.75 from 10
  // to 21.75.
  const struct {
    const char* what;
    ZolMathPoint2D start, end, picked;  // of the element
    // For the pick (14, -20) the way across is x = 14. Mode 1 slides the start to (14, 8.25) and
    // leaves the text at (10, 10); mode 2 moves the text to (14, 10) and the start goes with it.
    int placementMode;
    ZolMathPoint2D position, leaderStart;
  } cases[] = {
      {"the slide lies along the leader: the text moves level with the pick",
       {0, -50},
       {0, 50},
       {0, 20},
       1,
       {10, 21.75},
       {10, 20}},
      {"the start slides over the pick", {0, -20}, {50, -20}, {14, -20}, 1, {10, 10}, {14, 8.25}},
      {"the text moves over the pick", {0, -20}, {50, -20}, {14, -20}, 2, {14, 10}, {14, 8.25}},
      {"at 20 degrees to the slide, the text moves aside",
       {-20, 8.25 - 34 * t},
       {-20 - 9 * t, 17.25 - 34 * t},
       {-20, 8.25 - 34 * t},
       1,
       {10, 11.75 - 4 * t},
       {10, 8.25 - 4 * t}},
      {"the same by moving along",
       {-20, 8.25 - 34 * t},
       {-20 - 9 * t, 17.25 - 34 * t},
       {-20, 8.25 - 34 * t},
       2,
       {14, 10},
       {14, 8.25}},
      {"the text is level with the picked edge: no way leads across",
       {30, 8.25},
       {60, 8.25},
       {40, 8.25},
       1,
       {10, 10},
       {10, 8.25}},
      {"the same where the edge slopes", {20, -1.75}, {60, 18.25}, {40, 8.25}, 1, {10, 10}, {10, 8.25}},
  };
  // In the last two cases the way across meets the slide at the pick (40, 8.25) itself. The leader
  // would have no length there, so text and start must stay where they are.
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    // A placement moves both text and leader, so each case needs new ones. The two points added
    // below are breaks that the placement has to remove.
    text = AddText(10, 10);
    leader = AddLeader(text, {-20, -20}, 8);
    leader->AddPoint(1, 3, 3);
    leader->AddPoint(2, 5, 5);
    const ZolBaseUnknown_var element = AddLine(view, c.start, c.end);
    EXPECT_EQ(S_OK, Manage(element, c.picked, c.placementMode));

    // The start is not counted, so 1 means that the end alone is left.
    EXPECT_EQ(1, leader->GetNumberOfPoints()) << "breaks are gone";
    EXPECT_POINT(c.picked.GetX(), c.picked.GetY(), leader->GetPoint(1));
    EXPECT_POINT(c.leaderStart.GetX(), c.leaderStart.GetY(), leader->GetPoint(0));
    EXPECT_POINT(c.position.GetX(), c.position.GetY(), text->GetPosition());
    ZolIDrwAssociativeOrientation_var orientation;
    leader->GetAssociativeOrientation(orientation);
    EXPECT_TRUE(orientation);
  }
}

TEST_F(HorVer, ALeaderKeepsALengthWhereItCannotStandAcross)
{
  // The way across runs at 20 degrees to the slide, and would meet it beyond the leader's end.
  const double t = std::tan(20 * ZolDegreeToRadian);
  // From the end, the way across would come down to the slide at x = -20 - 0.5 / t, about -21.4,
  // on the side away from the text. The start is put level with the end instead, at 8.75, and the
  // text rises by the same 0.5.
  leader->SetPoint(1, -20, 8.75);
  EXPECT_EQ(S_OK, Manage(AddLine(view, {-20, 8.75}, {-20 - 9 * t, 17.75}), {-20, 8.75}, 1));
  EXPECT_POINT(-20, 8.75, leader->GetPoint(1));
  EXPECT_POINT(10, 8.75, leader->GetPoint(0));
  EXPECT_POINT(10, 10.5, text->GetPosition());
}

TEST_F(HorVer, WithoutTheBehaviourTheEndSticksToTheElement)
{
  const ZolBaseUnknown_var element = AddLine(view, {0, -20}, {50, -20});
  // Made beforehand so that the test can see the call remove it.
  leader->CreateAssociativeOrientation(element, ZolAssOnElement);
  leader->AddPoint(1, 3, 3);
  // E_FAIL does not mean that nothing was done: the break goes, the end moves to the pick and gets
  // a position link, and the value 3 is stored.
  EXPECT_EQ(E_FAIL, Manage(element, {14, -20}, 0, 4));
  EXPECT_EQ(1, leader->GetNumberOfPoints());
  EXPECT_POINT(14, -20, leader->GetPoint(1));
  EXPECT_EQ(8, GetLocation());
  ZolIDrwAssociativePosition_var position;
  leader->GetAssociativePosition(position);
  EXPECT_TRUE(position);
  ZolIDrwAssociativeOrientation_var orientation;
  leader->GetAssociativeOrientation(orientation);
  EXPECT_FALSE(orientation);
  double value = 0;
  ZolIDftElementWithLeader_var(text)->GetLeaderValue(leader->GetNumber(), value);
  EXPECT_EQ(3, value);
}

TEST_F(HorVer, WithoutLeaderTheAnnotationTurnsWithTheElement)
{
  const ZolBaseUnknown_var element = AddLine(view, {0, -20}, {50, -20});
  // Manage passes this member, so clearing it makes the calls below run without a leader.
  leader = nullptr;
  EXPECT_EQ(S_OK, Manage(element, {14, -20}, 2));
  ZolIDrwAssociativeOrientation_var orientation;
  text->GetAssociativeOrientation(orientation);
  EXPECT_TRUE(orientation);
  EXPECT_EQ(E_FAIL, Manage(nullptr, {14, -20}, 2));
  EXPECT_EQ(E_FAIL, Manage(element, {14, -20}, 2, 4));
}

TEST_F(HorVer, BalloonsBendTheirLeaders)
{
  ZolBaseUnknown_var balloon;
  ZolIAnnBaseFactory_var(view)->CreateBalloon({-20, 50}, {0, 50}, "1", balloon);
  const ZolIDrwLeader_var ofBalloon = ZolIDrwEltWithLeader_var(balloon)->GetLeader(1);
  // The break must lie straight above the pick and level with the start, at (-30, height), so the
  // height is read before the call.
  const double height = ofBalloon->GetPoint(0).GetY();
  EXPECT_EQ(S_OK, ZolDrwAnnotationServices::ManageAssociativityHorVer(
                      balloon, ofBalloon, 0, AddLine(view, {-50, 0}, {50, 0}), 1, -30, 0, 1, 0, 1));
  ASSERT_EQ(2, ofBalloon->GetNumberOfPoints());
  EXPECT_POINT(-30, 0, ofBalloon->GetPoint(1));
  EXPECT_POINT(-30, height, ofBalloon->GetPoint(2));
}

TEST_F(HorVer, TolerancesKeepTheirLeaderAtTheSides)
{
  ZolIDrwLeader_var ofTolerance;
  ZolBaseUnknown_var tolerance;
  ZolIDftAnnotationFactory_var(view)->CreateGDT(-1, 0, 0, 30, 30, ofTolerance, tolerance);
  ZolMathPoint2D corners[4];
  ZolIDrwAnnotationComponent_var(tolerance)->GetCorners(corners[0], corners[1], corners[2], corners[3]);
  // The corners come as bottom left, bottom right, top left and top right: those on the left give
  // 8, those on the right 6.
  const int expected[] = {8, 6, 8, 6};
  for (int i = 0; i < 4; ++i)
    EXPECT_EQ(expected[i],
              ZolDrwAnnotationServices::GetNearestLdrAnchorLoc(tolerance, ofTolerance, corners[i], 3))
        << i;

  // Over the right end of the frame: the leader starts there, and the frame's text is anchored on that side.
  const double right = corners[1].GetX() + 5;
  EXPECT_EQ(S_OK, ZolDrwAnnotationServices::ManageAssociativityHorVer(
                      tolerance, ofTolerance, 0, AddLine(view, {-90, 0}, {90, 0}), 1, right, 0, 0, 0, 1));
  int used = 0, chosen = 0;
  ofTolerance->GetAnchorLocation(used, chosen);
  // The call asked for location 1, but the side of the frame that was picked decides.
  EXPECT_EQ(6, chosen);
  EXPECT_NEAR(right, ofTolerance->GetPoint(0).GetX(), 1e-6);
}

TEST_F(HorVer, TheLineOfADeltaLeadsThroughTheStartOfTheLeader)
{
  const struct {
    double viewAngle, scale, textAngle;
    // In a view turned by 30 degrees, a text at 45 runs at 15 in the view with reference 0 and at
    // 45 with reference 1, so the last two rows need different directions.
    int reference;
  } cases[] = {{0, 1, 0, 0}, {30, 2, 0, 0}, {30, 0.5, 45, 0}, {30, 2, 45, 1}};
  for (const auto& c : cases) {
    SCOPED_TRACE(testing::Message() << c.viewAngle << " " << c.textAngle);
    const ZolIView_var turned =
        ZolDrawingDriver::AddView(sheet, 3, {0, 0}, c.viewAngle * ZolDegreeToRadian, c.scale);
    text = ZolIAnnBaseFactory_var(turned)->CreateText(10, 10, "Hello");
    text->SetAngle(c.textAngle);
    text->SetOrientationReference(c.reference);
    leader = AddLeader(text, {-20, -20}, 8);
    ZolIDftElementWithLeader_var(text)->SetLeaderValue(8, 7);

    const ZolMathLine2D line = ZolDrwAnnotationServices::GetLineFromCurrentDelta(leader, text, text, 0);
    const ZolMathPoint2D start = leader->GetPoint(0);
    EXPECT_POINT(start.GetX(), start.GetY(), line.GetOrigin());
    ZolMathPoint2D bottomLeft, bottomRight, topLeft, topRight;
    // The lower edge of the text gives the expected direction without repeating the conversion of
    // angles in the test.
    text->GetCorners(bottomLeft, bottomRight, topLeft, topRight);
    EXPECT_NEAR(0, line.GetDirection().GetAngleTo(bottomRight - bottomLeft), 1e-9);
  }
  // Without a leader, the line starts at the position of the text.
  const ZolMathLine2D free = ZolDrwAnnotationServices::GetLineFromCurrentDelta(nullptr, text, text, 0);
  EXPECT_POINT(10, 10, free.GetOrigin());
}
