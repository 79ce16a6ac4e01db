/*
 * These tests check how points and angles are pulled to the grid of the paper, to the grid of a
 * sketch, to steps of an angle and to directions through other points. Each test sets options or
 * sketcher settings, calls the toolbox and compares both its result code and the value it wrote.
 * The options must be set before the call they are meant for. The later tests go through a helper
 * that builds the argument lists and keeps what the last call found. Rejected input must also
 * leave an entry in the log, which is checked right after it.
 */
#include <tuple>

#include "IDMCurve2D.h"
#include "PlacementTest.h"
#include "ZolDrawingDriver.h"
#include "ZolGetEnv.h"
#include "ZolI2DGeometricOperators.h"
#include "ZolNeighboursDriver.h"
#include "ZolQelSnapToolbox.h"
#include "ZolSketcherSettings.h"
#include "ZolSktSketcherSettingsToolbox.h"
#include "ZolViewer.h"

typedef ZolQelSnapToolbox Snap;

class SnapToolbox : public PlacementTest {
protected:
  const ZolPathElement path = MakePath({drawing, sheet, view});
  ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
};

TEST_F(SnapToolbox, PointsGoToTheNearestNodeOfTheGridOnPaper)
{
  // At scale 2 a step of 5 on paper is 2.5 in the view, so 7.4 goes to 7.5 and -7.5 is a node
  // already. In the unscaled view the same point gives 5 and -10.
  const ZolIView_var scaled = ZolDrawingDriver::AddView(sheet, 1, {0, 0}, 0, 2);
  const struct {
    ZolIView_var view;
    ZolMathPoint2D point, expected;
  } cases[] = {
      {view, {7.4, -7.5}, {5, -10}},  // halves go away from zero
      {view, {-2.4, 2.5}, {0, 5}},
      {scaled, {7.4, -7.5}, {7.5, -7.5}},
  };
  for (const auto& c : cases) {
    const ZolPathElement path = MakePath({drawing, sheet, c.view});
    ZolMathPoint2D point = c.point;
    EXPECT_EQ(S_OK, Snap::SnapOnGrid(Snap::DraftingContext, point, &path));
    EXPECT_POINT(c.expected.GetX(), c.expected.GetY(), point);
  }

  // A step of zero gives no grid: the call fails, logs it and leaves the point where it was.
  SetOption("PaperGridSpacingSetting", 0.0);
  ZolMathPoint2D point(7, 7);
  EXPECT_EQ(E_UNEXPECTED, Snap::SnapOnGrid(Snap::DraftingContext, point, &path));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_POINT(7, 7, point);
}

TEST_F(SnapToolbox, ASwitchOfTheProcessKeepsTheGridUnscaled)
{
  // The switch is read once, so only a process of its own can have it.
  testing::FLAGS_gtest_death_test_style = "threadsafe";
  // The threadsafe style runs the test program anew for this block, so the variable is set before
  // anything here has read the switch. The outcome can come back only as an exit code.
  const auto snapInScaledView = [&] {
    ZolOverrideEnv("Zol_SAPG_LA", "");
    const ZolPathElement path = MakePath({drawing, sheet, ZolDrawingDriver::AddView(sheet, 1, {0, 0}, 0, 2)});
    ZolMathPoint2D point(7, 7);
    Snap::SnapOnGrid(Snap::DraftingContext, point, &path);
    // With the unscaled step of 5, 7 goes to 5; with the scaled step of 2.5 it would go to 7.5 and
    // the code would be 1. _Exit skips the destructors and exit handlers of the test process.
    std::_Exit(point == ZolMathPoint2D(5, 5) ? 0 : 1);
  };
  EXPECT_EXIT(snapInScaledView(), testing::ExitedWithCode(0), "");
}

TEST_F(SnapToolbox, ShiftInvertsTheGrid)
{
  // The line is y = 1, so the held point ends on it whether or not it snaps: (6, 6) becomes (5, 1)
  // or (6, 1).
  const ZolMathLine2D line({0, 1}, ZolMathVector2D(1, 0));
  // Only the first row names its type; the other rows are converted to it. A point snaps when
  // exactly one of the option and the shift flag is 1.
  for (const auto& [isOn, shift, snaps] : {std::tuple(1, 0, 1), {1, 1, 0}, {0, 0, 0}, {0, 1, 1}}) {
    SCOPED_TRACE(testing::Message() << isOn << shift);
    SetOption("SnapToPaperGridSetting", isOn);
    ZolMathPoint2D free(6, 6), onLine(6, 6);
    EXPECT_EQ(S_OK, Snap::SnapOnGridIfNeeded(free, Snap::DraftingContext, shift, &path));
    EXPECT_EQ(S_OK, Snap::SnapOnGridAlongLineIfNeeded(onLine, line, Snap::DraftingContext, shift, &path));
    EXPECT_POINT(snaps ? 5 : 6, snaps ? 5 : 6, free);
    EXPECT_POINT(snaps ? 5 : 6, 1, onLine);
  }
  // The shift flag must be 0 or 1; with 2 the call fails.
  ZolMathPoint2D point;
  EXPECT_EQ(E_UNEXPECTED, Snap::SnapOnGridIfNeeded(point, Snap::DraftingContext, 2, &path));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

TEST_F(SnapToolbox, PointsOnALineGoToItsNearestCrossingWithTheGrid)
{
  SetOption("PaperGridSpacingSetting", 10.0);
  // The point is first taken to the line, then to the nearest place where the line crosses the
  // grid. (3, 4) falls on (3.5, 3.5), which is nearer to (0, 0) than to (10, 10). On the slope of
  // one half, (8, 4) goes to x = 10 and so to (10, 5), which is no node of the grid.
  const struct {
    ZolMathVector2D along;
    ZolMathPoint2D point, expected;
  } cases[] = {
      {{1, 1}, {3, 4}, {0, 0}},
      {{1, 1}, {-3, -4}, {0, 0}},
      {{1, 0.5}, {8, 4}, {10, 5}},
      {{1, 0}, {-13, 4}, {-10, 0}},
  };
  for (const auto& c : cases) {
    ZolMathPoint2D point = c.point;
    EXPECT_EQ(S_OK, Snap::SnapOnGridAlongLine(Snap::DraftingContext, point, {{0, 0}, c.along}, &path));
    EXPECT_POINT(c.expected.GetX(), c.expected.GetY(), point);
  }
}

TEST_F(SnapToolbox, SketchesHaveAGridOfTheirOwn)
{
  ZolSketcherSettings* const settings = ZolSktSketcherSettingsToolbox::GetSettingsFromCont(view);
  // 30 divided by 10 is a step of 3, and 40 divided by 10 is one of 4. Without distortion the
  // primary step serves both axes, so (4, 5) goes to (3, 6).
  settings->SetPrimaryGrid(1, 30, 10);
  settings->SetVerticalGrid(1, 40, 10);
  ZolMathPoint2D point(4, 5);
  EXPECT_EQ(S_OK, Snap::SnapOnGrid(Snap::SketcherGrid, point, &path));
  EXPECT_POINT(3, 6, point);
  settings->SetDistortion(1);
  // The point still holds (3, 6). The vertical step of 4 now counts, and 6 lies halfway between 4
  // and 8, so it goes up to 8.
  Snap::SnapOnGrid(Snap::SketcherGrid, point, &path);
  EXPECT_POINT(3, 8, point);

  // Each size of models has its own.
  settings->SetDistortion(0);
  // The step is now 0.5, which takes 5.6 to 5.5; the step of 3 set before would give (3, 6).
  settings->SetPrimaryGrid(5, 0.5, 1);
  ZolDrawingDriver::SetModelScale(drawing, 0.0001);
  point.Set(4.1, 5.6);
  Snap::SnapOnGrid(Snap::SketcherGrid, point, &path);
  EXPECT_POINT(4, 5.5, point);

  EXPECT_EQ(S_FALSE, Snap::MustSnapOnGrid(nullptr, nullptr));
  settings->SetSnapOnGrid(1);
  EXPECT_EQ(S_OK, Snap::MustSnapOnGrid(nullptr, nullptr));
  // With the setting on, a pressed shift key turns the answer round.
  const ZolVar<ZolMouseEvent> shift = ZolTake(new ZolMouseEvent({10, 10}, ZolMouseEvent::Shift));
  EXPECT_EQ(S_FALSE, Snap::MustSnapOnGrid(viewer, ZolTake(new ZolViewerEvent(viewer, shift, nullptr))));
  ZolNeighboursDriver::SetSketcher(false);
  EXPECT_EQ(E_UNEXPECTED, Snap::MustSnapOnGrid(nullptr, nullptr));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
}

TEST_F(SnapToolbox, AnglesSnapNearTheirSteps)
{
  // The sign of the step does not matter: 29 goes to 30 and -29 to -30.
  SetOption("RotSnapAngle", -15.0);
  // Nearness is measured at the cursor and not in degrees. At a distance of 200, 7.5 degrees are
  // about 26 along the arc, too far to snap. At a distance of 10, both 30 and 45 are within reach
  // of 36, and the nearer one wins. An angle counts as snapped when it is on a step or when
  // snapping is off.
  const struct {
    int isOn, shift;
    double angle, distance;  // of the cursor from the centre
    HRESULT result;
    double expected;
    bool counts;  // as snapped, before
  } cases[] = {
      {1, 0, 29, 50, S_OK, 30, false},         {1, 0, -29, 50, S_OK, -30, false},
      {1, 0, 37.5, 200, S_FALSE, 37.5, false}, {1, 0, 36, 10, S_OK, 30, false},  // both steps are near
      {1, 1, 29, 50, S_FALSE, 29, true},       {0, 0, 29, 50, S_FALSE, 29, true},
      {0, 1, 29, 50, S_OK, 30, false},         {1, 0, 45, 50, S_OK, 45, true},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(testing::Message() << c.angle << " " << c.isOn << c.shift);
    SetOption("RotSnapAuto", c.isOn);
    const double radians = c.angle * ZolDegreeToRadian;
    const ZolMathPoint2D centre(10, 10),
        point = centre + ZolMathVector2D(std::cos(radians), std::sin(radians)) * c.distance;
    // The call writes the angle also when it returns S_FALSE; a 0 left here would fail the
    // comparison.
    double angle = 0;
    EXPECT_EQ(c.result, Snap::SnapAngleIfNeeded(Snap::DraftingContext, viewer, &path, point, centre, {1, 0},
                                                c.shift, angle));
    EXPECT_NEAR(c.expected, angle, 1e-9);
    EXPECT_EQ(c.counts, Snap::IsAngleSnapped(Snap::DraftingContext, c.shift, c.angle));
  }
  SetOption("RotSnapAngle", 0.0);
  EXPECT_FALSE(Snap::IsAngleSnapped(Snap::DraftingContext, 0, 30));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

class SnapOnDirections : public SnapToolbox {
protected:
  // The vectors come by value because the lists hold pointers to their elements, which must stay
  // alive until the call returns. An earlier result is cleared first, so modes of a previous run
  // can't pass for new ones.
  HRESULT Run(const ZolMathPoint2D& point, std::vector<ZolMathPoint2D> through,
              std::vector<ZolMathVector2D> along, std::vector<ZolMathLine2D> lines = {},
              const ZolMathVector2D* extra = nullptr, const ZolBaseUnknown_var& curve = nullptr,
              bool fixed = false)
  {
    ZolListValZolMathPoint2D points;
    for (const ZolMathPoint2D& p : through) points.Append(p);
    ZolList<ZolMathVector2D*> directions;
    for (ZolMathVector2D& direction : along) directions.Append(&direction);
    ZolListPtrZolMathLine2D held;
    for (ZolMathLine2D& line : lines) held.Append(&line);
    found = {};
    return Snap::SnapOnOrientationIfNeeded(Snap::DraftingContext, viewer, &path, points, directions, point,
                                           held, extra, curve, view, fixed, found);
  }

  // The results of the last run. The modes and directions are read from index 1, in the order of
  // the candidates.
  Snap::SnapOnOrientationInfo found;
};

TEST_F(SnapOnDirections, TheCandidatesOwnDirectionGoesFirst)
{
  const double angle = -30 * ZolDegreeToRadian;
  const ZolMathVector2D own(std::cos(angle), std::sin(angle)), none, horizontal(1, 0);
  // Mode 0 means no snap, 2 the candidate's own direction, 3 the extra direction and 4 the one
  // square to it. (20, -11) is about 0.5 from the own direction but 11 from the horizontal, so it
  // gives 2. Where own and extra directions coincide, the own one wins.
  const struct {
    ZolMathPoint2D point;
    ZolMathVector2D own;
    const ZolMathVector2D* extra;
    int mode;
  } cases[] = {
      {{5.2, 1.79}, own, &horizontal, 1},  // the horizontal is nearer, but the vertical too far
      {{3, 1}, own, &horizontal, 3},       // all are near
      {{20, 1}, own, &horizontal, 3},     {{1, 20}, own, &horizontal, 4}, {{20, -11}, own, &horizontal, 2},
      {{20, 20}, own, &horizontal, 0},    {{20, 1}, none, nullptr, 0},    {{20, 1}, {1, 0}, &horizontal, 2},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(testing::PrintToString(c.point));
    EXPECT_EQ(c.mode ? S_OK : S_FALSE, Run(c.point, {{0, 0}}, {c.own}, {}, c.extra));
    EXPECT_EQ(c.mode, found.modes[1]);
  }
  EXPECT_EQ(S_OK, Run({-20, 1}, {{0, 0}}, {horizontal}));
  EXPECT_POINT(-20, 0, found.snappedPoint);
  EXPECT_EQ(ZolMathVector2D(-1, 0), found.directions[1]);  // towards the point
}

TEST_F(SnapOnDirections, LinesHoldThePoint)
{
  const ZolMathLine2D x({0, 0}, ZolMathVector2D(1, 0)), above({0, 3}, ZolMathVector2D(1, 0)),
      y({10, 0}, ZolMathVector2D(0, 1));
  // Where the direction meets the line; and two lines leave only their meeting.
  EXPECT_EQ(S_OK, Run({9, 2}, {{10, 20}}, {{0, 1}}, {x}));
  EXPECT_POINT(10, 0, found.snappedPoint);
  // The result tells only whether a candidate snapped. The point is moved to the meeting of the
  // two lines all the same.
  EXPECT_EQ(S_FALSE, Run({9, 2}, {{9, 20}}, {{0, 1}}, {x, y}));
  EXPECT_POINT(10, 0, found.snappedPoint);
  // Parallel ones leave it on the first, free to snap.
  EXPECT_EQ(S_OK, Run({9, 2}, {{8, 20}}, {{0, 1}}, {x, above}));
  EXPECT_POINT(8, 0, found.snappedPoint);
  // At most two lines may hold a point, even if some of them are parallel.
  EXPECT_EQ(E_UNEXPECTED, Run({9, 2}, {}, {}, {x, above, y}));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));

  // Two candidates fix the point; a third counts only where it lies already.
  EXPECT_EQ(S_OK, Run({9, 2}, {{0, 0}, {10, 20}, {11, 30}}, {{1, 0}, {0, 1}, {0, 1}}));
  EXPECT_POINT(10, 0, found.snappedPoint);
  EXPECT_EQ(2, found.modes[1]);
  EXPECT_EQ(2, found.modes[2]);
  // The third direction runs along x = 11 and misses (10, 0), so it gets no mode although it is
  // near.
  EXPECT_EQ(0, found.modes[3]);

  // Lines hold also when nothing snaps.
  SetOption("SnapOnDirectionSetting", 0);
  EXPECT_EQ(S_FALSE, Run({9, 2}, {{0, 0}}, {{1, 0}}, {y}));
  EXPECT_POINT(10, 2, found.snappedPoint);
  EXPECT_EQ(S_FALSE, Run({9, 2}, {{0, 0}}, {{1, 0}}));
  EXPECT_POINT(9, 2, found.snappedPoint);
}

TEST_F(SnapOnDirections, ThePointStaysOnItsCurve)
{
  // The line of the view ends at (50, 0).
  EXPECT_EQ(S_OK, Run({12, 3}, {{10, 30}}, {{0, 1}}, {}, nullptr, line));
  EXPECT_POINT(10, 0, found.snappedPoint);
  // x = 52 is only 3 away, but it meets the line beyond its end, so the point just drops onto the
  // line.
  EXPECT_EQ(S_FALSE, Run({49, 3}, {{52, 30}}, {{0, 1}}, {}, nullptr, line));
  EXPECT_POINT(49, 0, found.snappedPoint);
  // Past the end of the line there is no foot to drop to, and the point stays as given.
  EXPECT_EQ(S_FALSE, Run({60, 3}, {{52, 30}}, {{0, 1}}, {}, nullptr, line));
  EXPECT_POINT(60, 3, found.snappedPoint);
}
