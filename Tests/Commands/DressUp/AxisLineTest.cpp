/*
 * Runs the commands for axis lines, and for axis and center lines together, through simulated
 * clicks and preselected elements. A test starts a command, reads its step from GetState, where an
 * empty text means that it has ended, and compares the text of the lines in the view with the
 * expected one. Undo titles and the number of points show what a failure or an Escape leaves
 * behind. GetWarnings clears the messages it reads, so a check covers only those since the last
 * one.
 */
#include "DressUpTest.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolPlaneCurve.h"
#include "ZolViewerDriver.h"
#include "ZolViewerEvents.h"

class AxisLineTest : public DressUpTest {
protected:
  static void Start() { ZolEngine::Start("Zol2DBaseAxisLineCmd"); }
  static void StartWithCenters() { ZolEngine::Start("Zol2DBaseAxisCenterCmd"); }

  /** The upper edge of a bolt; with an axis 10 below it. */
  ZolBaseUnknown_var AddEdge(const Point& from, const Point& to, bool hasAxis)
  {
    const ZolPlaneLine line(from, to);
    const ZolBaseUnknown_var edge = ZolDrawingDriver::AddGeneratedItem(view, &line, {});
    // An edge from (0,10) to (40,10) gets its axis from (0,0) to (40,0).
    const ZolMathVector2D down(0, -10);
    if (hasAxis) ZolDrawingDriver::SetAxis(edge, from + down, to + down);
    return edge;
  }
};

TEST_F(AxisLineTest, TwoElementsOrPointsHaveOne)
{
  AddLine({0, 0}, {40, 0});
  AddLine({0, 20}, {40, 20});
  AddCircle({0, 60}, 5);
  AddPoint({40, 60});
  // The line runs 2 beyond its ends. Between the lines at y 0 and 20 it lies at y 10, from x -2 to
  // 42. From the circle's center (0,60) to a point made at (0,90) it goes from y 58 to 92.
  const struct {
    Point first, second;
    const char* line;
  } cases[] = {
      {{20, 0}, {20, 20}, "-2,10 - 42,10"},
      {{5, 60}, {40, 60}, "-2,60 - 42,60"},
      {{-50, -50}, {-50, -20}, "-50,-52 - -50,-18"},  // both points are made
      {{5, 60}, {0, 90}, "0,58 - 0,92"},
  };
  for (const auto& c : cases) {
    Start();
    Click(c.first);
    EXPECT_EQ("State2", GetState());
    Click(c.second);
    EXPECT_EQ("", GetState());
    EXPECT_EQ(c.line, GetLines());
    EXPECT_EQ("[Axis Line Creation]", GetUndoTitles());
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("", GetLines());
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(c.line, GetLines());
    // Taking the line back must also remove the points made for it, or the count below would grow
    // in the last two cases.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(5, ZolDrawingDriver::CountChildren(view, "Point")) << "the ends of the lines, and one alone";
  }
  EXPECT_EQ("", GetWarnings());
}

TEST_F(AxisLineTest, AStepBackLeadsToTheFirstElement)
{
  AddCircle({0, 0}, 5);
  Start();
  Click({50, 50});
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("State1", GetState());
  EXPECT_EQ(0, ZolDrawingDriver::CountChildren(view, "Point"));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("State2", GetState());
  EXPECT_EQ("Point", GetSelected());
  Click({5, 0});
  // On the diagonal, 2 beyond an end is 1.414 in x and in y. The line runs from the first pick to
  // the second.
  EXPECT_EQ("51.414,51.414 - -1.414,-1.414", GetLines());
  EXPECT_EQ("", GetSelected());
}

TEST_F(AxisLineTest, NoPointIsLeftWithoutItsLine)
{
  Start();
  Click({50, 50});
  ZolEngine::Escape();
  EXPECT_EQ("", GetUndoTitles());
  EXPECT_EQ(0, ZolDrawingDriver::CountChildren(view, "Point"));

  Start();
  Click({50, 50});
  StartWithCenters();  // another command
  EXPECT_EQ(0, ZolDrawingDriver::CountChildren(view, "Point"));
  ZolEngine::Escape();

  // The failure comes after both points are made, so both have to go again.
  ZolDrawingDriver::SetDressUpResult(ZolDrawingDriver::DressUpFails);
  Start();
  Click({50, 50});
  Click({80, 50});
  EXPECT_EQ("", GetState());
  EXPECT_EQ("ZolQavAxisLineCreationFailed", GetWarnings());
  EXPECT_EQ(0, ZolDrawingDriver::CountChildren(view, "Point"));
  EXPECT_EQ("", GetUndoTitles());
}

TEST_F(AxisLineTest, WhatTheUserGivesUpBringsNothingBackThatWasDeletedMeanwhile)
{
  const ZolBaseUnknown_var circle = AddCircle({0, 0}, 5);
  Start();
  Click({50, 50});
  Delete(circle);
  // Undoing everything since the start would remove the point but also revive the circle, so only
  // the command's own point may go.
  ZolEngine::Escape();
  EXPECT_TRUE(circle->IsNull());
  EXPECT_EQ(0, ZolDrawingDriver::CountChildren(view, "Point"));
  EXPECT_EQ("[Delete]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(circle->IsNull());
  EXPECT_EQ(0, ZolDrawingDriver::CountChildren(view, "Point"));
}

TEST_F(AxisLineTest, AnElementThatIsDeletedIsAskedForAgain)
{
  const ZolBaseUnknown_var circle = AddCircle({0, 0}, 5);
  Start();
  Click({5, 0});
  EXPECT_EQ("State2", GetState());
  Delete(circle);
  EXPECT_EQ("State1", GetState());
  ZolEngine::Escape();
}

TEST_F(AxisLineTest, TheSecondElementLiesInTheSameView)
{
  AddCircle({0, 0}, 5);
  AddCircle({0, 50}, 5);
  ViewTest::AddLine(other, {0, 0}, {0, 50});
  for (const char* const command : {"Zol2DBaseAxisLineCmd", "Zol2DBaseAxisCenterCmd"}) {
    ZolEngine::Start(command);
    Click({5, 0});
    // Compares the text, as equal literals need not share an address.
    const bool takesPoints = std::string(command) == "Zol2DBaseAxisLineCmd";
    if (takesPoints) Click({200, 20});
    // A refused pick keeps the first element, so the next click can still complete the pair.
    EXPECT_EQ(takesPoints ? "ZolQavAxisLineInvalidViews" : "", GetWarnings());
    EXPECT_EQ("State2", GetState());
    Click({5, 50});
    EXPECT_EQ("", GetState());
    EXPECT_TRUE(ZolEngine::Undo());
  }
  EXPECT_EQ("", GetLines(other));
}

TEST_F(AxisLineTest, AnEdgeOfABoltHasItsOwn)
{
  const ZolBaseUnknown_var first = AddEdge({0, 10}, {40, 10}, true),
                           second = AddEdge({0, 50}, {40, 50}, true),
                           plain = AddEdge({0, 90}, {40, 90}, false);
  Start();
  Click({20, 10});
  EXPECT_EQ("", GetState());
  EXPECT_EQ("-2,0 - 42,0", GetLines());
  EXPECT_TRUE(ZolEngine::Undo());

  // With Control it is the first of two elements, as one without an axis is anyway.
  for (const Point& from : {Point(20, 10), Point(20, 90)}) {
    Start();
    // Without Control the edge at y 10 would get its own axis at once. The edge at y 50 has an
    // axis too, but is clicked without Control and still counts as the second element: halfway
    // between 10 and 50 is 30, between 90 and 50 is 70.
    if (from.GetY() < 50) ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
    Click(from);
    ZolViewerDriver::SetModifiers(0);
    EXPECT_EQ("State2", GetState());
    Click({20, 50});
    EXPECT_EQ(from.GetY() < 50 ? "-2,30 - 42,30" : "-2,70 - 42,70", GetLines());
    EXPECT_TRUE(ZolEngine::Undo());
  }

  // Preselected edges that have an axis get their lines at once, at y 0 and 40. The plain one
  // between them is passed over, and one undo step covers both lines.
  Select({*GetPath(first), *GetPath(plain), *GetPath(second)});
  Start();
  EXPECT_EQ("", GetState());
  EXPECT_EQ("-2,0 - 42,0; -2,40 - 42,40", GetLines());
  EXPECT_EQ("[Axis Line Creation]", GetUndoTitles());
  Select({*GetPath(plain)});
  Start();
  EXPECT_EQ("State1", GetState());
  EXPECT_EQ("ZolQavAxisLineInvalidEdge", GetWarnings());
  ZolEngine::Escape();
  // Hides the fixture's second view for the rest of the test. Two plain edges have a warning of
  // their own.
  const ZolBaseUnknown_var other = AddEdge({0, -90}, {40, -90}, false);
  Select({*GetPath(plain), *GetPath(other)});
  Start();
  EXPECT_EQ("ZolQavAxisLineInvalidEdges", GetWarnings());
  ZolEngine::Escape();
}

TEST_F(AxisLineTest, CirclesInARowShareOne)
{
  // The middle circle comes first, so the ends of the row have to be found by position and not by
  // the order of selection.
  const ZolBaseUnknown_var circles[] = {AddCircle({20, 20}, 5), AddCircle({0, 0}, 5), AddCircle({40, 40}, 5),
                                        AddCircle({40, 0}, 5)};
  Select({*GetPath(circles[0]), *GetPath(circles[1]), *GetPath(circles[2])});
  StartWithCenters();
  EXPECT_EQ("", GetState());
  EXPECT_EQ("-1.414,-1.414 - 41.414,41.414; 0,0: 7 at 45; 40,40: 7 at 45; 20,20: 7 at 45", GetLines());
  EXPECT_EQ("[Axis and Center Lines Creation]", GetUndoTitles());
  // The third circle goes to (40,0), which turns the axis line to angle 0. The circle at (20,20)
  // is now off that line, yet its center lines turn with it and lose their "at 45".
  Move(circles[2], {0, -40});
  EXPECT_EQ("-2,0 - 42,0; 0,0: 7; 40,0: 7; 20,20: 7", GetLines()) << "they follow the axis line";
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetLines());

  Select({*GetPath(circles[0]), *GetPath(circles[1]), *GetPath(circles[2]), *GetPath(circles[3])});
  StartWithCenters();
  EXPECT_EQ("State1", GetState()) << "one is off the line";
  Click({5, 0});
  Click({45, 0});
  EXPECT_EQ("-2,0 - 42,0; 0,0: 7; 40,0: 7", GetLines());
  EXPECT_EQ("", GetWarnings());
}

TEST_F(AxisLineTest, CirclesAroundOnePointHaveNone)
{
  AddCircle({0, 0}, 5);
  AddCircle({0, 0}, 10);
  StartWithCenters();
  Click({5, 0});
  Click({10, 0});
  // Both centers are (0,0), which gives a line no direction. The command keeps waiting for another
  // second element.
  EXPECT_EQ("State2", GetState());
  EXPECT_EQ("ZolQavAxisLineCreationFailed", GetWarnings());
  EXPECT_EQ("", GetLines());
  ZolEngine::Escape();
  EXPECT_EQ("", GetUndoTitles());
}
