/*
 * Gives existing dimensions other elements to measure. The reroute command takes a dimension, by
 * selection or by click, and then as many elements as its type needs, one state for each; with the
 * last one it measures anew and ends. Undo during the picks goes back one pick, whereas afterwards
 * the whole reroute is a single step. A misfit raises an error and leaves the dimension alone.
 */
#include "DimensionEditionTest.h"
#include "ZolDimensionObject.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolError.h"
#include "ZolI2DWFFactory.h"
#include "ZolIDrwDimDimensionMdl.h"
#include "ZolIDrwStackedDimSystem.h"
#include "ZolPlaneCurve.h"

/** Vertical lines at 0, 30 and 70, and dimensions that get other elements. */
class RerouteTest : public DimensionEditionTest {
protected:
  RerouteTest()
  {
    for (const double x : {0, 30, 70}) lines.push_back(AddLine(view, {x, -50}, {x, -10}));
  }
  // Tests refer to them by index: 0 and 1 are 30 apart, 1 and 2 are 40 apart, 0 and 2 are 70
  // apart.
  std::vector<ZolBaseUnknown_var> lines;
};

TEST_F(RerouteTest, ADistanceGetsTwoOtherLines)
{
  const auto distance = Measure(ZolDrwDimDistance, {lines[0], lines[1]}, {0, 20});
  EXPECT_NEAR(30, GetValue(distance), 1e-6);
  Start("ZolRerouteDimCmd");
  Click({10, 20});
  Click({30, -30});
  EXPECT_EQ("waitForSecondEdgeState", GetState());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("waitForFirstEdgeState", GetState());
  EXPECT_TRUE(ZolEngine::Redo());
  // This is the line already taken as the first element. It does not count as the second, so the
  // command keeps waiting.
  Click({30, -20});
  EXPECT_EQ("waitForSecondEdgeState", GetState());
  Click({70, -30});
  EXPECT_EQ("", GetState());
  EXPECT_NEAR(40, GetValue(distance), 1e-6);
  EXPECT_EQ("[Reroute Dimension]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_NEAR(30, GetValue(distance), 1e-6);
}

TEST_F(RerouteTest, AStackedSystemIsLaidOutAgain)
{
  const auto first = Measure(ZolDrwDimDistance, {lines[0], lines[1]}, {0, 20}),
             second = Measure(ZolDrwDimDistance, {lines[0], lines[2]}, {0, 20});
  for (const int linesUp : {1, 0}) {
    Select({first, second});
    ZolEngine::Start("ZolQelManageDimInSystemCmd", reinterpret_cast<void*>(1));
    ZolBaseUnknown_var system = ZolDimensionObject::Find(first)->GetParent();
    // With 1 the system arranges its dimensions itself, with 0 they keep the heights they were
    // given.
    ZolIDrwStackedDimSystem_var(system)->SetStackMode(linesUp);
    second->Move({0, 50}, 2, 0);
    // In mode 0 a click takes the single dimension; otherwise it would take the system.
    SetSystemMode(0);
    Select({});
    Start("ZolRerouteDimCmd");
    Click({10, 50});
    Click({0, -45});
    Click({30, -45});
    EXPECT_NEAR(30, GetValue(second), 1e-6);
    // The rerouted dimension now measures 30 instead of 70. Only in the arranging mode is it
    // brought from 50 to one step of 10 above the first.
    EXPECT_EQ(linesUp ? "2[0-30 at 20, 0-30 at 30]" : "2[0-30 at 20, 0-30 at 50]", GetLayout());
    // Takes back the grouping as well, so that the next pass can group the two again.
    while (ZolEngine::Undo()) {
    }
    second->Move({0, 20}, 2, 0);
  }
}

TEST_F(RerouteTest, ElementsThatDoNotFitAreToldAndChangeNothing)
{
  const double center[] = {-40, -30};
  ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 10));
  const auto radius = Add(ZolDrwDimRadiusCenter, {{100, 0}, {105, 0}}, {110, 10});
  Start("ZolRerouteDimCmd");
  Select({});
  Click({110, 10});
  ASSERT_EQ("waitForFirstEdgeState", GetState());
  // A radius cannot measure a straight line. The command ends with one error, adds no step and the
  // radius remains 5.
  Click({70, -30});
  EXPECT_EQ("", GetState());
  ASSERT_EQ(1, ZolRaisedErrors::Count());
  EXPECT_EQ("The dimension cannot measure the selected elements.", ZolRaisedErrors::All()[0].message);
  EXPECT_EQ("", GetUndoTitles());
  EXPECT_NEAR(5, GetValue(radius), 1e-6);

  Start("ZolRerouteDimCmd");
  Click({110, 10});
  Click({-50, -30});
  EXPECT_EQ("", GetState());
  EXPECT_NEAR(10, GetValue(radius), 1e-6);
}

TEST_F(RerouteTest, ALengthTakesOneElement)
{
  const auto length = Measure(ZolDrwDimLength, {lines[0]}, {-10, 0});
  AddLine(view, {100, 0}, {100, 25});
  Select({length});
  Start("ZolRerouteDimCmd");
  // The selected length is taken at once, so the first click already chooses the element.
  EXPECT_EQ("waitForFirstEdgeState", GetState());
  Click({100, 10});
  EXPECT_EQ("", GetState());
  EXPECT_NEAR(25, GetValue(length), 1e-6);
}

TEST_F(RerouteTest, EachTypeTakesItsNumberOfElements)
{
  const auto cylinder = Measure(ZolDrwDimDiameterCylinder, {lines[0], lines[1]}, {0, 20});
  Start("ZolRerouteDimCmd");
  Click({10, 20});
  Click({0, -30});
  EXPECT_EQ("waitForSecondEdgeState", GetState());
  EXPECT_TRUE(ZolEngine::Undo());
  Click({30, -30});
  Click({70, -30});
  EXPECT_EQ("", GetState());
  EXPECT_NEAR(40, GetValue(cylinder), 1e-6);

  // One element that comes from a part is enough, also after another was taken back.
  const ZolPlaneEllipse circle({-50, 0}, {10, 0}, 1, 0, 2 * ZolPI);
  ZolDrawingDriver::AddGeneratedItem(view, &circle, {});
  Start("ZolRerouteDimCmd");
  Click({50, 20});
  Click({30, -30});
  EXPECT_TRUE(ZolEngine::Undo());
  // The circle has radius 10 and gives the diameter of 20 on its own, without a second edge. The
  // line picked before must be forgotten after undo.
  Click({-40, 0});
  EXPECT_EQ("", GetState());
  EXPECT_NEAR(20, GetValue(cylinder), 1e-6);

  AddLine(view, {-80, -60}, {-40, -60});
  AddLine(view, {-40, -60}, {-30, -70});
  AddLine(view, {-30, -70}, {-30, -100});
  const auto chamfer = Add(ZolDrwDimChamfer, {{0, 50}, {20, 70}}, {40, 80});
  Select({chamfer});
  Start("ZolRerouteDimCmd");
  // The slanted line comes first, then its two neighbours. The state is checked before each click,
  // so the command may end only at the third. The slanted line spans 10 in both directions, hence
  // the new value of 10.
  for (const Point& at : {Point(-35, -65), {-60, -60}, {-30, -90}}) {
    EXPECT_NE("", GetState());
    Click(at);
  }
  EXPECT_EQ("", GetState());
  EXPECT_NEAR(10, GetValue(chamfer), 1e-6);
}
