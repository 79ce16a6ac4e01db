/*
 * Checks the geometry of leaders on bare points and lines, without a drawing: angles, the choice
 * of a start location, meetings across a delta line and right-angled corners. The two functions
 * that look for a meeting return whether there is one and write it to their last argument; the
 * others return their result directly.
 */
#include "ZolLeaderGeometry.h"
#include "ZolTest.h"

using namespace ZolLeaderGeometry;

class LeaderGeometry : public ZolTest {};

TEST_F(LeaderGeometry, AnglesOfCollinearPointsAreNumbers)
{
  const ZolMathPoint2D apex(1, 2);
  // Many lengths are tried because rounding differs between them. A cosine pushed just past 1
  // would give a NaN, which fails the check, and an error of 1e-16 near 1 already shifts the angle
  // by about 1e-6 degrees, hence the loose tolerance.
  for (double x = 0.1; x < 20; x += 0.37) {
    const ZolMathVector2D way(x, 0.3 * x + 0.7);
    EXPECT_NEAR(0, GetAngleAt(apex, apex + way, apex + way * 1.7), 1e-5) << x;
    EXPECT_NEAR(180, GetAngleAt(apex, apex + way, apex - way * 0.3), 1e-5) << x;
  }
  // The second point lies clockwise from the first, yet the angle is positive.
  EXPECT_NEAR(45, GetAngleAt({0, 0}, {5, 0}, {3, -3}), 1e-9);
  // The first point coincides with the apex and gives no direction, so the angle is 0.
  EXPECT_EQ(0, GetAngleAt({5, 0}, {5, 0}, {3, -3}));
}

TEST_F(LeaderGeometry, LeadersStartAtTheNearestAllowedLocation)
{
  ZolMathPoint2D left(0, 0), middle(5, 0), right(10, 0);
  // Locations count from 1, and the null entry is passed over although its flag is set. With the
  // middle barred, (6, 0) lies 6 from the left and 4 from the right, which is listed twice; the
  // first entry, 4, wins.
  const ZolListPtrZolMathPoint2D points{&left, &middle, nullptr, &right, &right};
  EXPECT_EQ(2, GetNearestLocation(points, {1, 1, 1, 1, 1}, {6, 0}));
  EXPECT_EQ(4, GetNearestLocation(points, {1, 0, 1, 1, 1}, {6, 0}));
  EXPECT_EQ(1, GetNearestLocation(points, {1, 0, 1, 1, 1}, {5, 3})) << "the first of two equally near ones";
  EXPECT_EQ(2, GetNearestLocation(points, {1, 1}, {9, 0})) << "a location without a flag is not allowed";
  EXPECT_EQ(0, GetNearestLocation(points, {0, 0, 0, 0, 0}, {6, 0}));

  const struct {
    // In the rows with 4 or 9 locations, 1 and 4 become 8, and 2 and 3 become 6, while 0 and 5
    // stay.
    int location, count, requested, expected;
  } tolerances[] = {{4, 9, 0, 8}, {1, 9, 3, 8}, {2, 9, 3, 6}, {3, 4, 0, 6},
                    {5, 9, 0, 5}, {1, 3, 3, 3}, {2, 3, 3, 2}, {0, 9, 3, 0}};
  for (const auto& t : tolerances)
    EXPECT_EQ(t.expected, GetLocationOnTolerance(t.location, t.count, t.requested))
        << t.location << " of " << t.count;
}

TEST_F(LeaderGeometry, AnglesAreMeasuredOnTheSheetOrInTheView)
{
  const double turn = 30 * ZolDegreeToRadian;
  // The angle goes in as degrees, but the turn and the result are radians. References 0 and 2 take
  // off the turn, 45 - 30 = 15; an unknown reference gives 0.
  EXPECT_NEAR(15, GetAngleInView(45, 0, turn) * ZolRadianToDegree, 1e-9);
  EXPECT_NEAR(45, GetAngleInView(45, 1, turn) * ZolRadianToDegree, 1e-9);
  EXPECT_NEAR(15, GetAngleInView(45, 2, turn) * ZolRadianToDegree, 1e-9);
  EXPECT_EQ(0, GetAngleInView(45, 7, turn));
}

TEST_F(LeaderGeometry, LinesMeetAcrossTheDelta)
{
  const ZolMathLine2D delta({4, 0}, ZolMathVector2D(1, 0));
  // (9, 9) is no expected answer, so the first call has to write the point; the two failing calls
  // must then leave (4, 4) alone.
  ZolMathPoint2D meeting(9, 9);
  EXPECT_TRUE(MeetAcross({{0, 0}, ZolMathVector2D(1, 1)}, delta, delta.GetOrigin(), meeting));
  EXPECT_NEAR(0, meeting.DistanceTo({4, 4}), 1e-9);
  EXPECT_FALSE(MeetAcross({{0, 0}, ZolMathVector2D(0, 1)}, delta, delta.GetOrigin(), meeting));
  EXPECT_FALSE(MeetAcross({{4, 7}, ZolMathVector2D(0, 1)}, delta, delta.GetOrigin(), meeting))
      << "the same line";
  EXPECT_NEAR(0, meeting.DistanceTo({4, 4}), 1e-9);

  const ZolMathLine2D slope({0, 0}, ZolMathVector2D(1, 1));
  // The way across is x = 4 and meets the slope at (4, 4). The foot of (20, 2.5) on it is (4,
  // 2.5), just 0.5 from the anchor, so the second call prefers the foot.
  EXPECT_TRUE(GetNearerAcross(slope, delta, {4, 3}, {20, 9}, meeting));
  EXPECT_NEAR(0, meeting.DistanceTo({4, 4}), 1e-9) << "the meeting lies 1 from the anchor, the foot 6";
  EXPECT_TRUE(GetNearerAcross(slope, delta, {4, 3}, {20, 2.5}, meeting));
  EXPECT_NEAR(0, meeting.DistanceTo({4, 2.5}), 1e-9);
}

TEST_F(LeaderGeometry, BreaksTurnAtRightAngles)
{
  const auto near = [](const ZolMathPoint2D& expected, const ZolMathPoint2D& found) {
    return expected.DistanceTo(found) < 1e-9;
  };

  const ZolListValZolMathPoint2D straight = GetCorners({0, 0}, {10, 4}, {1, 0});
  ASSERT_EQ(2, straight.Size());
  EXPECT_TRUE(near({0, 4}, straight[1]));
  EXPECT_TRUE(near({10, 0}, straight[2]));

  // Both corners lie on the line x = y, at x = 10 and at y = 4 of the other point. A first
  // direction of (1, 0) is parallel to one of the two ways, which leaves a single corner.
  const ZolListValZolMathPoint2D along = GetCornersAlong({0, 0}, {1, 1}, {10, 4}, {1, 0});
  ASSERT_EQ(2, along.Size());
  EXPECT_TRUE(near({10, 10}, along[1]));
  EXPECT_TRUE(near({4, 4}, along[2]));
  EXPECT_EQ(1, GetCornersAlong({0, 0}, {1, 0}, {10, 4}, {1, 0}).Size());
}
