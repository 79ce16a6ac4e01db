/*
 * Moves single points of a leader, or of an arrow, by the cursor and checks where they come to
 * lie. Begin makes a manager for the leader with a given behavior, and Move then runs it for one
 * point and keeps the result. Point 0 of a leader is its start at the text, 1 its free end, and
 * from 2 on come the breaks. What decides is the grid, a snap to level, upright or across an
 * element, and the ties that the leader already has. Shift and Control change which of these
 * apply.
 */
#include "PlacementTest.h"
#include "ZolDrawingDriver.h"
#include "ZolIDftArrow.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolQelAnnotPositionMng.h"
#include "ZolQelAnnotPositionResult.h"
#include "ZolQelAssocInfosLeader.h"
#include "ZolQelLeaderPositionInfos.h"
#include "ZolQozCoordConverter.h"

/** One leader of a text, whose points follow the cursor. */
class LeaderPlacement : public PlacementTest {
protected:
  // The members are made before this body runs, so the leader exists here already.
  LeaderPlacement() { leader->SetAnchorLocation(8); }

  void Begin(unsigned int behavior)
  {
    manager = std::make_unique<ZolQelAnnotPositionMng>();
    // The last argument is 1 for the leaders of a text here; the test with an arrow passes 2.
    manager->AddReferenceElement(GetPath(leader, ZolTake(new ZolQelLeaderPositionInfos(behavior, 1))));
  }
  HRESULT Move(int number, const ZolMathPoint2D& cursor, int modifier = 0,
               const ZolBaseUnknown_var& object = nullptr, const ZolMathLine2D* line = nullptr)
  {
    manager->AddAssociativeInfos(ZolTake(
        new ZolQelAssocInfosLeader(cursor, modifier, number, object, ZolAssOnElement, line, nullptr)));
    const HRESULT code = manager->Run();
    // After a run that yields no result this is empty, so a test has to expect one before it asks
    // for modes or snaps.
    result = ZolSysDynamicCast<ZolQelAnnotPositionLeaderResult>(ZolTake(manager->GetResult()));
    return code;
  }
  /** The modes of all snaps. */
  std::string GetModes() const
  {
    // One digit for each snap, in the order of the list: "43" means upright first, then level.
    std::string modes;
    const auto infos = result->GetSnapInfos();
    for (const ZolQelAnnotPositionLeaderInfos* snap : infos) modes += std::to_string(snap->GetMode());
    return modes;
  }

  // The leader starts at the left middle of the text, (40, 20).
  const ZolIDrwText_var text = AddText(40, 21.75);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 30}, 8);
  std::unique_ptr<ZolQelAnnotPositionMng> manager;
  ZolVar<ZolQelAnnotPositionLeaderResult> result;
};

// Level means level with the start. The text at 23.75 has it at 22, between the grid lines, so a y
// of 22 can come from the snap alone, while x is still taken from the grid.
TEST_F(LeaderPlacement, AFreeEndLiesOnTheGridOrLevelWithTheText)
{
  Begin(0);
  EXPECT_EQ(S_OK, Move(1, {11, 22}));
  EXPECT_POINT(10, 20, leader->GetPoint(1));
  EXPECT_EQ("", GetModes());
  // Shift takes the end off the grid, so that it lies right under the cursor.
  EXPECT_EQ(S_OK, Move(1, {11, 22}, 1));  // Shift
  EXPECT_POINT(11, 22, leader->GetPoint(1));

  Begin(1);
  text->SetPosition(40, 23.75);  // between two lines of the grid
  EXPECT_EQ(S_OK, Move(1, {11, 24}));
  EXPECT_EQ("3", GetModes());
  EXPECT_POINT(10, 22, leader->GetPoint(1));
  EXPECT_EQ(S_OK, Move(1, {11, 39}));
  EXPECT_POINT(10, 40, leader->GetPoint(1));

  // This leader has no breaks, so there is no point 2. The run fails, logs it and gives no result.
  EXPECT_EQ(E_UNEXPECTED, Move(2, {11, 24}));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_FALSE(result);
}

TEST_F(LeaderPlacement, TheTextTellsWhatIsLevel)
{
  view = ZolDrawingDriver::AddView(sheet, 1, {0, 0}, 0.3, 2);
  const ZolIDrwText_var turned = AddText(40, 20);
  const ZolIDrwLeader_var free = AddLeader(turned, {0, 0}, 8);
  const ZolVar<ZolPathElement> path = GetPath(free, ZolTake(new ZolQelLeaderPositionInfos(1, 1)));
  ZolQelAnnotPositionMng manager;
  manager.AddReferenceElement(path);
  // Without the grid, the snap alone can bring the end into line.
  SetOption("SnapToPaperGridSetting", 0);
  for (const int reference : {0, 1}) {
    turned->SetOrientationReference(reference);
    ZolMathPoint2D start = free->GetPoint(0);
    ZolMathVector2D back(-20, 0);
    // With reference 0 the text keeps to the sheet, so its level has to be brought into the turned
    // view. With 1 it turns with the view, and (-20, 0) is level as it stands.
    if (reference == 0) ZolQozCoordConverter(path).TopToLeaf(back);
    manager.AddAssociativeInfos(ZolTake(new ZolQelAssocInfosLeader(
        start + back + ZolMathVector2D(0, 1), 0, 1, nullptr, ZolAssOnElement, nullptr, nullptr)));
    EXPECT_EQ(S_OK, manager.Run());
    // The cross product is zero when the leader runs parallel to the level direction, although the
    // cursor was 1 away from it.
    EXPECT_NEAR(0, (free->GetPoint(1) - free->GetPoint(0)) ^ back, 1e-6);
  }
}

TEST_F(LeaderPlacement, ASnapHoldsWhileShiftIsHeld)
{
  Begin(1);
  Move(1, {11, 22});
  EXPECT_FALSE(result->IsSnapForced());
  Move(1, {11, 22}, 1);
  ASSERT_TRUE(result->IsSnapForced());
  const ZolMathLine2D kept = result->GetSnapInfos()[0]->GetSnapLine();
  Move(1, {11, 39}, 1, nullptr, &kept);
  EXPECT_TRUE(result->IsSnapForced());
  EXPECT_POINT(10, 20, leader->GetPoint(1));
  // The line by itself does not hold the snap: it is passed again, but without Shift.
  Move(1, {11, 39}, 0, nullptr, &kept);
  EXPECT_FALSE(result->IsSnapForced());
}

TEST_F(LeaderPlacement, AnEndOnALineStandsAcrossIt)
{
  const ZolBaseUnknown_var edge = AddLine(view, {0, 0}, {80, 0});
  Begin(3);
  // Straight below the start at (40, 20) the leader is across the edge, and 42 is near enough to
  // be drawn there. From 62 it is not, and the end lies on the edge where the cursor is.
  EXPECT_EQ(S_OK, Move(1, {42, 1}, 0, edge));
  EXPECT_EQ("2", GetModes());
  EXPECT_POINT(40, 0, leader->GetPoint(1));
  EXPECT_EQ(S_OK, Move(1, {62, 1}, 0, edge));
  EXPECT_POINT(62, 0, leader->GetPoint(1));

  // A tied end stays on its element.
  leader->CreateAssociativePosition(edge, nullptr, ZolAssOnElement);
  EXPECT_EQ(S_OK, Move(1, {52, 4}));
  EXPECT_POINT(52, 0, leader->GetPoint(1));
  // With Control it stays where it is, and the start slides above it.
  leader->SetAnchorLocation(4);
  leader->SetPoint(1, 43, 0);
  // The corner is at x = 40, so the start has to slide by 3 to stand above the end at 43.
  EXPECT_EQ(S_OK, Move(1, {60, 4}, 4));
  EXPECT_POINT(43, 0, leader->GetPoint(1));
  EXPECT_NEAR(43, leader->GetPoint(0).GetX(), 1e-9);

  // One that has a direction does not move at all.
  leader->CreateAssociativeOrientation(edge, ZolAssOnElement);
  // This too is a success. The empty result is what shows that nothing was placed.
  EXPECT_EQ(S_OK, Move(1, {70, 0}));
  EXPECT_POINT(43, 0, leader->GetPoint(1));
  EXPECT_FALSE(result);
}

TEST_F(LeaderPlacement, AnEndStandsAcrossTheVeryEndOfALine)
{
  const ZolMathPoint2D start = leader->GetPoint(0);
  // The edge begins exactly where the perpendicular from the start meets it. At some slopes
  // rounding may put that foot just outside the edge, hence the many angles; it still has to count
  // as on it.
  for (int degrees = 5; degrees < 90; degrees += 5) {
    const double angle = degrees * ZolDegreeToRadian;
    const ZolMathDirection2D along(std::cos(angle), std::sin(angle));
    const ZolMathPoint2D end = start - along.Turned90() * 23.3;
    const ZolBaseUnknown_var edge = AddLine(view, end, end + along * 40);
    Begin(1);
    EXPECT_EQ(S_OK, Move(1, end + along, 0, edge));
    EXPECT_POINT(end.GetX(), end.GetY(), leader->GetPoint(1)) << degrees;
  }
}

TEST_F(LeaderPlacement, BreaksMakeRightAngles)
{
  leader->AddPoint(1, 20, 24);
  Begin(3);
  // The neighbours are (0, 30) and (40, 20).
  EXPECT_EQ(S_OK, Move(2, {39, 28}));
  EXPECT_EQ("43", GetModes());
  EXPECT_POINT(40, 30, leader->GetPoint(2));
  // Near neither neighbour, so the grid decides.
  EXPECT_EQ(S_OK, Move(2, {22, 41}));
  EXPECT_POINT(20, 40, leader->GetPoint(2));
  // With Control from anywhere.
  EXPECT_EQ(S_OK, Move(2, {12, 15}, 4));
  EXPECT_POINT(0, 20, leader->GetPoint(2));
}

TEST_F(LeaderPlacement, StartsSlideAlongTheFrame)
{
  leader->SetAnchorLocation(4);  // slides along the lower side, y = 18.25
  leader->SetPoint(1, 46, 0);
  Begin(1);
  // The cursor's height does not count, as the start keeps to the lower side. From 44 it is drawn
  // to 46, where the leader is upright above its end.
  EXPECT_EQ(S_OK, Move(0, {44, 10}));
  EXPECT_POINT(46, 18.25, leader->GetPoint(0));
}

TEST_F(LeaderPlacement, EndsOfArrowsMoveWithTheirTies)
{
  const ZolBaseUnknown_var edge = AddLine(view, {0, 0}, {80, 0});
  ZolBaseUnknown_var made;
  // The start is free and the end is tied to the edge. The points of an arrow are numbered from 1
  // here.
  ZolIAnnBaseFactory_var(view)->CreateArrow({10, 40}, {30, 0}, 0, 0, nullptr, edge, made);
  const ZolIDftArrow_var arrow = made;
  ZolQelAnnotPositionMng manager;
  manager.AddReferenceElement(GetPath(arrow, ZolTake(new ZolQelLeaderPositionInfos(1, 2))));
  const auto move = [&](int number, const ZolMathPoint2D& cursor) {
    manager.AddAssociativeInfos(
        ZolTake(new ZolQelAssocInfosLeader(cursor, 0, number, nullptr, ZolAssOnElement, nullptr, nullptr)));
    return manager.Run();
  };
  ZolMathPoint2D first, last;
  EXPECT_EQ(S_OK, move(2, {52, 3}));
  arrow->GetEndPoint(2, last);
  EXPECT_POINT(52, 0, last);
  // The grid would give 50; it is the end at 52 that draws the start above it.
  EXPECT_EQ(S_OK, move(1, {51, 42}));
  arrow->GetEndPoint(1, first);
  EXPECT_NEAR(52, first.GetX(), 1e-9);  // across the edge
}
