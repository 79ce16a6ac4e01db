/*
 * Moves a text by the cursor through a position manager and checks where the text and its leaders
 * end up. Begin makes a new manager for a given behavior; Move then hands it the cursor, the
 * modifier keys and what the cursor is over, runs it, and keeps the code and the result. Begin has
 * to come before Move, and the result is replaced by each Move. The tests read the text and the
 * leader themselves, as the run changes them directly. With the grid in play, a cursor at (43, 14)
 * puts the text at (45, 15).
 */
#include "PlacementTest.h"
#include "ZolQelAnnotPositionMng.h"
#include "ZolQelAnnotPositionResult.h"
#include "ZolQelAssocInfosLeader.h"
#include "ZolQelLeaderPositionInfos.h"

/** A text that moves with the cursor while its leaders hold on to what they point at. */
class AnnotationPlacement : public PlacementTest {
protected:
  // Starts afresh: the former manager goes, and with it what it knew of the text. The behavior
  // selects what the manager may do, 0 leaving the grid alone at work.
  void Begin(unsigned int behavior, bool isForcing = false)
  {
    manager = std::make_unique<ZolQelAnnotPositionMng>();
    manager->AddReferenceElement(
        GetPath(text, ZolTake(new ZolQelAnnotWithLeadersPositionInfos(behavior, isForcing))));
  }
  HRESULT Move(const ZolMathPoint2D& cursor, int modifier = 0, const ZolBaseUnknown_var& object = nullptr,
               const ZolMathLine2D* line = nullptr)
  {
    manager->AddAssociativeInfos(ZolTake(new ZolQelAssocInfosAnnotWithLeaders(
        cursor, modifier, object, ZolAssOnElement, line, nullptr, 1, 0)));
    const HRESULT code = manager->Run();
    // Holds the result of this run. A test that needs a snap line for a later Move has to copy it
    // first.
    result = ZolSysDynamicCast<ZolQelAnnotPositionLeaderResult>(ZolTake(manager->GetResult()));
    return code;
  }
  // Needs a result with a snap at this index. In these tests 3 goes with a level leader, 4 with an
  // upright one and 0 with no snap.
  int GetMode(int i = 0) const { return result->GetSnapInfos()[i]->GetMode(); }

  // Has to stand before the leader, which is made from it: members are initialized in the order of
  // their declaration.
  const ZolIDrwText_var text = AddText(30, 21.75);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);  // from the left middle
  std::unique_ptr<ZolQelAnnotPositionMng> manager;
  ZolVar<ZolQelAnnotPositionLeaderResult> result;
};

TEST_F(AnnotationPlacement, TheLeaderComesToLieLevel)
{
  Begin(1);
  // The grid would put the text at (45, 5) and the leader's start at (45, 3.25), nearly level with
  // the end at (0, 0). The snap lowers the text to 1.75, because the start lies 1.75 below its
  // position.
  EXPECT_EQ(S_OK, Move({43, 4.75}));
  EXPECT_EQ(3, GetMode());
  EXPECT_POINT(45, 0, leader->GetPoint(0));
  EXPECT_POINT(0, 0, leader->GetPoint(1));
  // On the grid the start would be at 13.25, too far from level, so the snap is reported with mode
  // 0 and the grid decides.
  EXPECT_EQ(S_OK, Move({43, 14}));
  EXPECT_EQ(0, GetMode());
  EXPECT_POINT(45, 15, text->GetPosition());

  Begin(0);
  EXPECT_EQ(S_OK, Move({43, 4.75}));
  EXPECT_POINT(45, 5, text->GetPosition());
  EXPECT_EQ(0, result->GetSnapInfos().Size());
}

TEST_F(AnnotationPlacement, ASnapHoldsWhileShiftIsHeld)
{
  Begin(1);
  Move({43, 4.75}, 1);
  ASSERT_TRUE(result->IsSnapForced());
  const ZolMathLine2D kept = result->GetSnapInfos()[0]->GetSnapLine();
  // The caller hands the line back. With it and Shift the leader stays level although the cursor
  // has gone up to 34.
  Move({43, 34}, 1, nullptr, &kept);
  EXPECT_TRUE(result->IsSnapForced());
  EXPECT_POINT(45, 0, leader->GetPoint(0));
  Move({43, 34}, 0);
  EXPECT_FALSE(result->IsSnapForced());
  EXPECT_POINT(45, 35, text->GetPosition());
}

TEST_F(AnnotationPlacement, TwoLeadersLeaveOnePlace)
{
  // The second one starts at the lower left corner, (0, -3.5) from the position.
  const ZolIDrwLeader_var other = AddLeader(text, {42, -40}, 4);
  Begin(1);
  // One snap is taken for each leader: the first wants the height, 0 + 1.75, the second wants to
  // be upright above x = 42. Together they fix the text at (42, 1.75).
  EXPECT_EQ(S_OK, Move({43, 4.75}));
  EXPECT_EQ(3, GetMode(0));
  EXPECT_EQ(4, GetMode(1));
  EXPECT_POINT(42, 1.75, text->GetPosition());
  // An element under the cursor, and below the behavior 8 by itself, make the run fail and leave
  // an entry in the check log.
  EXPECT_EQ(E_UNEXPECTED, Move({43, 4.75}, 0, line));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  Begin(8);
  EXPECT_EQ(E_UNEXPECTED, Move({43, 4.75}));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

TEST_F(AnnotationPlacement, TheBodyTurnsWithAlt)
{
  Begin(4);
  text->SetAngle(10);
  // Alt adds 90 to the angle that the text had, not to the present one: a second move with Alt
  // stays at 100, and without it the 10 comes back.
  for (const auto& [modifier, angle] : {std::pair(0, 10.0), {8, 100.0}, {8, 100.0}, {0, 10.0}}) {
    EXPECT_EQ(S_OK, Move({40, 40}, modifier));
    EXPECT_NEAR(angle, text->GetAngle(), 1e-9);
  }
}

TEST_F(AnnotationPlacement, TheLeaderStandsAcrossItsElementAndSlides)
{
  leader->CreateAssociativePosition(AddLine(view, {-80, 0}, {80, 0}), nullptr, ZolAssOnElement);
  leader->SetPoint(1, 20, 0);
  Begin(15, true);
  // The cursor is put 1 beside each place, and the grid takes that away again. At (0, 50) the text
  // reaches from 0 to 10.5, so the leader has to start on its other side to stand above 20.
  for (const ZolMathPoint2D& place : {ZolMathPoint2D(40, 40), {45, 60}, {0, 50}, {30, 30}}) {
    SCOPED_TRACE(testing::PrintToString(place));
    EXPECT_EQ(S_OK, Move(place + ZolMathVector2D(1, 1)));
    EXPECT_FALSE(result->IsSnapForced());
    EXPECT_POINT(place.GetX(), place.GetY(), text->GetPosition());
    EXPECT_POINT(20, 0, leader->GetPoint(1));
    EXPECT_POINT(20, place.GetY() - 1.75, leader->GetPoint(0));
  }

  // Control lets go, and the leader starts where it did at first.
  EXPECT_EQ(S_OK, Move({61, 41}, 4));
  EXPECT_POINT(60, 40, text->GetPosition());
  EXPECT_POINT(60, 38.25, leader->GetPoint(0));
}

TEST_F(AnnotationPlacement, WhereTheLeaderCannotSlideTheAnnotationMoves)
{
  // The cursor wants the text at (40, 40).
  const double slope = std::tan(25 * ZolDegreeToRadian);
  // The text is 10.5 wide. In the first case its upper middle, at 45.25, has to come to 45. In the
  // second the leader would meet x = 45.25 at about y = 35, below the upper side, so the text goes
  // to about 37.1 and the leader starts at its upper right corner. In the third, sliding at y =
  // 38.25 would lead to about x = 18.6, past the end at 20, so the text rises by 0.5 and the
  // leader is level.
  const struct {
    const char* what;
    int location;  // 5: the middle of the upper side, from where the leader slides upwards
    ZolMathPoint2D end;
    double angle;  // of the leader when it stands across its element
    ZolMathPoint2D position, start;
  } cases[] = {
      {"the leader runs along its slide", 5, {45, 80}, 90, {39.75, 40}, {45, 40}},
      {"it would start inside the text",
       5,
       {66.25, 80},
       65,
       {55.75 - 40 * slope, 40},
       {66.25 - 40 * slope, 40}},
      {"it would start beyond its own end", 8, {20, 38.75}, 20, {40, 40.5}, {40, 38.75}},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    leader->SetAnchorLocation(c.location);
    // The tie to the element of the previous case goes first, since the end is about to be put
    // elsewhere.
    leader->SetAssociativePosition(nullptr);
    leader->SetPoint(1, c.end.GetX(), c.end.GetY());
    const double angle = c.angle * ZolDegreeToRadian;
    // Half of the element, at right angles to the leader: for 90 degrees it is (-10, 0), a level
    // element under an upright leader.
    const ZolMathVector2D along(-10 * std::sin(angle), 10 * std::cos(angle));
    leader->CreateAssociativePosition(AddLine(view, c.end - along, c.end + along), nullptr, ZolAssOnElement);
    Begin(15, true);
    EXPECT_EQ(S_OK, Move({41, 41}));
    EXPECT_POINT(c.position.GetX(), c.position.GetY(), text->GetPosition());
    EXPECT_POINT(c.start.GetX(), c.start.GetY(), leader->GetPoint(0));
    EXPECT_POINT(c.end.GetX(), c.end.GetY(), leader->GetPoint(1));
  }
}

TEST_F(AnnotationPlacement, OnTheGridALeaderMayMeetItsAnchorOrItsEnd)
{
  leader->SetAnchorLocation(4);  // the lower left corner
  leader->SetPoint(1, 20, 0);
  leader->CreateAssociativePosition(AddLine(view, {-80, 0}, {80, 0}), nullptr, ZolAssOnElement);
  Begin(15, true);
  // At 25 the start slides by 5 from its corner to stand above the end; at 20 the corner is there
  // already.
  for (const double x : {25, 20}) {  // it slides, and then need not any more
    EXPECT_EQ(S_OK, Move({x, 40}));
    EXPECT_POINT(x, 40, text->GetPosition());
    EXPECT_POINT(20, 36.5, leader->GetPoint(0));
  }

  // Level with the end no way leads across, whatever the slope of the element.
  leader->SetAnchorLocation(1);
  // Both elements pass through the end at (20, 0). The start stays at the corner, and the text is
  // not moved to help.
  for (const double slope : {0.0, 0.5}) {
    leader->CreateAssociativePosition(AddLine(view, {-60, -80 * slope}, {100, 80 * slope}), nullptr,
                                      ZolAssOnElement);
    EXPECT_EQ(S_OK, Move({50, 0}));
    EXPECT_POINT(50, 0, text->GetPosition());
    EXPECT_POINT(50, 0, leader->GetPoint(0));
  }
}
