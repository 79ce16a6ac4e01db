/*
 * Measures from places that come into being through the command, such as crossings of prolonged
 * lines and ends of a part of a curve. The tests set the options a case needs, click, and check
 * the dimensions as well as the helper elements that stay in the view once the command is finished
 * or given up. They read the types of these elements straight from the children of the view. Later
 * tests cover the warning for elements outside the context, a drawing with two views, and
 * dimensions that follow a circle when it moves or grows.
 */
#include "QuickDimensionTest.h"
#include "TestWindows.h"
#include "ZolAnnotationDriver.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolGetEnv.h"
#include "ZolI2DProperties.h"
#include "ZolI2DWFFactory.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolISpecObject.h"
#include "ZolIVisProperties.h"
#include "ZolNeighboursDriver.h"
#include "ZolPlaneCurve.h"
#include "ZolQelVIDWarningDialogBox.h"
#include "ZolSketchGeometry.h"
#include "ZolVidDriver.h"
#include "ZolViewerDriver.h"

/** Places that are no elements of the drawing before they are measured. */
class PlacesTest : public QuickDimensionTest {
protected:
  /** The types of some sketch elements: "Point Line Line". */
  template <class Test>
  std::string GetElements(const Test& isWanted) const
  {
    // The implementation of the view keeps the sketch elements as children, counted from 1. The
    // text lists them in that order, so an expected "Point Line Line" fixes the order too.
    const auto* const holder = dynamic_cast<ZolFeatureObject*>(view->GetImpl());
    std::string types;
    for (int i = 1; i <= holder->GetChildCount(); ++i) {
      const ZolI2DProperties_var element = holder->GetChild(i);
      ZolString type;
      // Children without 2D properties are passed over before isWanted is called, so the tests
      // given here need no null check.
      if (!element || !isWanted(element)) continue;
      holder->GetChild(i)->GetTypeName(type);
      types += (types.empty() ? "" : " ") + std::string(type);
    }
    return types;
  }
  /** Those that are not to be printed, apart from the ends of lines. */
  std::string GetHelpers() const
  {
    return GetElements([](const ZolI2DProperties_var& element) {
      return element->GetMode() == ZolI2DProperties::NotPrinted;
    });
  }
  static bool HasHandle(const char* name) { return GetHandlePlaces().count(name) != 0; }
};

TEST_F(PlacesTest, ACrossingOfProlongedLinesIsMeasured)
{
  SetOption("DrwIntersDetect", 1);
  ZolAnnotationDriver::SetStandardParameter("Dimension.IntersectionPoint.INTPTShowLine", "Yes");
  // Prolonged with its slope of 1/2, this line meets x = 60 at y = 30, while the next one ends at
  // y = 10. The crossing (60, 30) therefore lies on neither of the drawn lines.
  AddLine({0, 0}, {40, 20});
  AddLine({60, -10}, {60, 10});
  AddLine({100, -50}, {100, 50});
  // Given up first, then finished: the first round must leave nothing that the second would count.
  for (const bool ends : {false, true}) {
    Start();
    Click({60, 30});
    // A crossing is a point and has no size of its own, so nothing is shown until the second pick.
    EXPECT_EQ("", GetDimensions());
    Click({100, 0});
    EXPECT_EQ("0: 40", GetDimensions());
    ends ? Click({80, -40}) : ZolEngine::Escape();
    EXPECT_EQ("", GetState());
    EXPECT_EQ(ends ? "0: 40" : "", GetDimensions());
    // The finished dimension keeps the crossing and, as the standard asks for lines, one helper
    // line for each of the two prolonged ones.
    EXPECT_EQ(ends ? "Point Line Line" : "", GetHelpers());
  }
  Start();
  Click({50, 25});  // on the first helper line
  // The earlier dimension is still listed. The helper line runs from (40, 20) to (60, 30), so its
  // length is sqrt(20² + 10²) = 22.361.
  EXPECT_EQ("0: 40, 2: 22.361", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(PlacesTest, CrossingsAreFoundInAnotherWindowOnceTheFirstIsClosed)
{
  SetOption("DrwIntersDetect", 1);
  AddLine({0, 0}, {40, 20});
  AddLine({60, -10}, {60, 10});
  AddLine({100, -50}, {100, 50});
  Start();
  // Lets the command look for crossings in the first window, so that it has already worked there
  // when the window goes away.
  Move({60, 30});
  ZolFrmWindow* const first = GetCurrentWindow();
  ShowWindow(AddWindow(first->GetEditor()));
  {
    const ZolEngine::Turn turn;
    // Both windows show the same editor. The destruction is delayed, so it is requested within a
    // turn and the clicks follow after that turn has ended.
    first->RequestDelayedDestruction();
  }
  Click({60, 30});
  Click({100, 0});
  EXPECT_EQ("0: 40", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(PlacesTest, ACrossingIsTakenTwentyPixelsAwayInEachScale)
{
  SetOption("DrwIntersDetect", 1);
  ZolViewerDriver::SetZoom(1);
  for (const double scale : {0.1, 1.0, 10.0}) {
    view = ZolDrawingDriver::AddView(sheet, 1, {0, 0}, 0, scale);
    // Dividing by the scale keeps the lines the same size on the sheet: at 0.1 this one runs from
    // 400 to 900 in the view, but from 40 to 90 on the sheet. Both prolongations meet at the
    // origin, 40 away from either line, so the clicks hit no line itself.
    AddLine({40 / scale, 0}, {90 / scale, 0});
    AddLine({0, 40 / scale}, {0, 90 / scale});
    // The limit holds for each direction apart: (-19, -19) is 26.9 from the crossing along the
    // diagonal and is still taken.
    for (const auto& [away, isTaken] : {std::pair(19.0, true), {21.0, false}}) {
      Start();
      Click({-away, -away});
      // A crossing alone shows no dimension, so the undo title has to tell whether the click was
      // taken.
      EXPECT_EQ(isTaken ? "[Dimension Creation]" : "", GetUndoTitles()) << scale << ", " << away;
      ZolEngine::Escape();
    }
  }
}

TEST_F(PlacesTest, AmongManyLinesADistantOneCrossesOnceTheMouseWasOnIt)
{
  SetOption("DrwIntersDetect", 1);
  // The lines stand at x = -40, -38 and so on up to 38. Those at x = 0 and x = -40 are used below.
  for (int i = 0; i < 40; ++i) AddLine({-40. + 2 * i, -50}, {-40. + 2 * i, -20});
  AddLine({-70, 0}, {-60, 0});
  for (const bool wasTouched : {false, true}) {
    Start();
    if (wasTouched) Move({-65, 0});
    Move({0, -30});
    Click({0, 0});
    Click({-40, -35});
    // From the crossing at (0, 0) to the line at x = -40 the distance is 40. Without the crossing
    // the first click takes nothing, and the second gives the length of that line, from -50 to
    // -20.
    EXPECT_EQ(wasTouched ? "0: 40" : "2: 30", GetDimensions());
    ZolEngine::Escape();
  }
}

TEST_F(PlacesTest, ACrossingStaysWhenTheCommandEndsOnAnotherDimension)
{
  SetOption("DrwIntersDetect", 1);
  ZolAnnotationDriver::SetStandardParameter("Dimension.IntersectionPoint.INTPTShowLine", "Yes");
  AddLine({0, 0}, {40, 20});
  AddLine({60, -10}, {60, 10});
  AddLine({100, -50}, {100, 50});
  const ZolIDrwDimDimension_var former =
      ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{-80, -60}, {-40, -60}});
  former->Move({0, -40}, 2, 0);
  Start();
  Click({60, 30});
  Click({100, 0});
  // This click hits the former dimension instead of a free place. The command ends with it, and
  // the crossing has to stay because the new dimension measures from it.
  Click({-70, -40});
  EXPECT_EQ("", GetState());
  EXPECT_EQ("Point Line Line", GetHelpers());
}

TEST_F(PlacesTest, ACrossingCanBePickedAfterTheOtherElementWasDeleted)
{
  SetOption("DrwIntersDetect", 1);
  AddLine({0, 0}, {40, 20});
  AddLine({60, -10}, {60, 10});
  const ZolBaseUnknown_var other = AddLine({100, -50}, {100, 50});
  Start();
  Click({60, 30});
  Click({100, 0});
  Delete(other);
  // Another command replaces the running one and is given up, and the crossing must outlast both.
  // No helper lines are asked for in this test, so a point is all that remains.
  ZolEngine::Start("ZolHostBalloonCmd");
  ZolEngine::Escape();
  EXPECT_EQ("Point", GetHelpers());
  // What is drawn has to be pickable or part of an overlay. A crossing that is neither would be
  // seen but could not be picked.
  for (const ZolDrawRecord& record : ZolViewerDriver::Records())
    EXPECT_TRUE(record.pickable || record.overlay);
}

TEST_F(PlacesTest, CrossingsAreStillSeenWhenADiameterHasBeenMeasuredBetweenThem)
{
  SetOption("DrwIntersDetect", 1);
  AddLine({0, 0}, {40, 20});
  for (const double x : {60, 100}) AddLine({x, -10}, {x, 10});
  Start("ZolDrwDiameterDimCmd");
  Click({60, 30});
  Click({100, 50});
  Click({80, -40});
  // The crossings lie at (60, 30) and (100, 50), so the value between them is sqrt(40² + 20²) =
  // 44.721.
  EXPECT_EQ("12: 44.721", GetDimensions());
  const auto* const holder = dynamic_cast<ZolFeatureObject*>(view->GetImpl());
  int seen = 0;
  for (int i = 1; i <= holder->GetChildCount(); ++i) {
    const auto* const point = dynamic_cast<ZolSketchPoint*>(holder->GetChild(i));
    // Skips children that are no points, and points that are not at one of the two crossings, such
    // as the ends of the lines.
    if (!point ||
        std::min(point->GetPlace().DistanceTo({60, 30}), point->GetPlace().DistanceTo({100, 50})) > 1e-6)
      continue;
    // The point is told of a change before its records are counted, so the count shows what is
    // drawn for it afterwards.
    ZolDfsVisuEventsToolbox::DispatchModify(holder->GetChild(i));
    seen += !ZolViewerDriver::RecordsOf(holder->GetChild(i)).empty();
  }
  EXPECT_EQ(2, seen);
}

TEST_F(PlacesTest, ACrossingLooksAsTheStandardSays)
{
  SetOption("DrwIntersDetect", 1);
  ZolAnnotationDriver::SetStandardParameter("Dimension.IntersectionPoint.INTPTShowLine", "Yes");
  // Both styles get the same green, so the colour of an element tells whether it took its look
  // from them. The check below compares the green part alone, as 128 is enough to tell.
  for (const char* type : {"ConstructionPoint", "ConstructionCurve"})
    ZolAnnotationDriver::SetStyleParameter(type, "Graphic.Color", ZolUnicodeString("0,128,0"));
  AddLine({0, 0}, {40, 20});
  AddLine({60, -10}, {60, 10});
  struct {
    const char *pointStyle, *lineStyle, *green;
  } const cases[] = {{"Default", "Default", "Point Line Line"},
                     {"", "Default", "Line Line"},
                     {"Default", "Unknown", ""}};  // then no lines are made either
  for (const auto& [pointStyle, lineStyle, green] : cases) {
    // Both styles are set before the start, so that they are in force when the click makes the
    // crossing.
    ZolAnnotationDriver::SetStandardParameter("Dimension.IntersectionPoint.INTPTPointStyle", pointStyle);
    ZolAnnotationDriver::SetStandardParameter("Dimension.IntersectionPoint.INTPTLineStyle", lineStyle);
    Start();
    Click({60, 30});
    EXPECT_EQ(green, GetElements([](const ZolBaseUnknown_var& element) {
                ZolVisPropertiesValues values;
                unsigned r = 0, g = 0, b = 0;
                ZolIVisProperties_var(element)->GetProperties(values, ZolVisLines);
                values.GetColor(r, g, b);
                return g == 128;
              }));
    ZolEngine::Escape();
  }
}

TEST_F(PlacesTest, ALineAcrossWhichAViewIsFoldedIsNotMeasured)
{
  // The geometry is that of a common line; the type given here is what sets it apart. It is
  // therefore built by hand and added to the children of the view.
  const auto folding = ZolTake(
      new ZolCurveObject(std::make_unique<ZolPlaneLine>(Point(0, 0), Point(40, 0)), "ZolDrwConstructLine"));
  dynamic_cast<ZolFeatureObject*>(view->GetImpl())->AddChild(folding);
  Start();
  Click({20, 0});
  EXPECT_EQ("", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(PlacesTest, APartOfALineEndsWhereTheUserClicks)
{
  SetOption("DimPartialCurve", 1);
  AddLine({0, 0}, {100, 0});
  for (const bool ends : {false, true}) {
    Start("ZolDrwLengthDistanceDimCmd");
    Click({50, 0});
    EXPECT_EQ("2: 100", GetDimensions());
    // Both clicks lead to (30, 0) on the line. If the second counted as the other end, the part
    // would have no length.
    for (const double y : {5, -5}) {  // twice at the same place is once
      Click({30, y});
      EXPECT_EQ("2: 100", GetDimensions());
    }
    Click({70, -4});
    // From 30 to 70 the part is 40 long; how far the clicks lie beside the line does not count.
    EXPECT_EQ("2: 40", GetDimensions());
    // The undo takes back the second end alone, so the whole line is measured again, and the redo
    // restores the part.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("2: 100", GetDimensions());
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ("2: 40", GetDimensions());
    ends ? Click({50, 40}) : ZolEngine::Escape();
    EXPECT_EQ("", GetState());
    EXPECT_EQ(ends ? "2: 40" : "", GetDimensions());
    EXPECT_EQ(ends ? "Point Point" : "", GetHelpers());
  }
}

TEST_F(PlacesTest, OnlyTheEndsOfTheMeasuredPartStay)
{
  SetOption("DimPartialCurve", 1);
  AddLine({0, 0}, {100, 0});
  struct {
    // Places along the line. One end alone changes nothing, and a third place begins a new part
    // while the former stays valid until the fourth completes it: 30 and 70 give 40, then 10 and
    // 90 give 80.
    std::vector<double> ends;
    const char *dimension, *helpers;
  } const cases[] = {{{30}, "2: 100", ""},
                     {{30, 70}, "2: 40", "Point Point"},
                     {{30, 70, 10}, "2: 40", "Point Point"},
                     {{30, 70, 10, 90}, "2: 80", "Point Point"}};
  for (const auto& [ends, dimension, helpers] : cases) {
    Start("ZolDrwLengthDistanceDimCmd");
    Click({50, 0});
    for (std::size_t i = 0; i < ends.size(); ++i) {
      // The choices fall between the picks: the first must not lose the end already taken, and the
      // second comes before a new part is begun.
      if (i == 1) Choose("ForceHorizontal");
      if (i == 2) Choose("PartialLength");
      Click({ends[i], 5});
    }
    Start("ZolDrwAngleDimCmd");  // keeps what was made
    ZolEngine::Escape();
    EXPECT_EQ(dimension, GetDimensions());
    EXPECT_EQ(helpers, GetHelpers());
    // What is printed must be the line and its own two ends, so no superfluous end of a part may
    // remain as a common point.
    EXPECT_EQ("Point Point Line", GetElements([](const ZolI2DProperties_var& element) {
                return element->GetMode() != ZolI2DProperties::NotPrinted;
              }));
    // Takes the dimension back, so that the next case starts from the bare line.
    EXPECT_TRUE(ZolEngine::Undo());
  }
}

TEST_F(PlacesTest, WhatIsDeletedMeanwhileBoundsNoPart)
{
  SetOption("DimPartialCurve", 1);
  const ZolBaseUnknown_var line = AddLine({0, 0}, {100, 0});
  const double place[2] = {30, 20};
  const ZolBaseUnknown_var point = ZolTake(ZolI2DWFFactory_var(view)->CreatePoint(place));
  Start("ZolDrwLengthDistanceDimCmd");
  Click({50, 0});
  Click({30, 20});
  Delete(point);
  // With the point at x = 30 gone, this click gives the first end and the next one the second: 70
  // - 60 = 10. If the deleted point still counted, the part would be closed here with 40.
  Click({70, 5});
  Click({60, 5});
  EXPECT_EQ("2: 10", GetDimensions());
  ZolEngine::Escape();
  EXPECT_TRUE(point->IsNull()) << "it does not come back with what is given up";

  Start("ZolDrwLengthDistanceDimCmd");
  Click({50, 0});
  Delete(line);
  Click({30, 5});
  // Without the line there is nothing to take a part of, so the click must not create an end. The
  // ends of the line are gone with it.
  EXPECT_EQ("", GetElements([](const ZolBaseUnknown_var&) { return true; }));
  ZolEngine::Escape();
}

TEST_F(PlacesTest, ADirectionIsAskedForBeforeTheEndsOfAPart)
{
  SetOption("DimPartialCurve", 1);
  AddLine({0, 0}, {100, 50});
  AddLine({-80, 0}, {-20, 0});
  Start("ZolDrwLengthDistanceDimCmd");
  Click({50, 25});
  // Kept for comparison, as the command has to return to this prompt once the direction is known.
  const ZolUnicodeString forEnds = ZolEngine::GetPrompt();
  EXPECT_TRUE(ZolEngine::PressPalette("_RefUser"));
  EXPECT_TRUE(ZolEngine::PressPalette("DirectionParallel"));
  EXPECT_EQ("Select the line that gives the direction to measure along", ZolEngine::GetPrompt());
  Click({-50, 0});
  EXPECT_EQ(forEnds, ZolEngine::GetPrompt());
  // Along the horizontal direction the line extends over 100; its own length would be 111.803.
  EXPECT_EQ("2: 100", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(PlacesTest, APartBeginsAtTheChosenEndOfTheCurve)
{
  ZolOverrideEnv("Zol_TDE_LA", "");
  SetOption("DimPartialCurve", 1);
  AddLine({0, 0}, {100, 0});
  Start("ZolDrwLengthDistanceDimCmd");
  Click({50, 0});
  EXPECT_TRUE(HasHandle("Extremity1Hdl") && HasHandle("Extremity2Hdl"));
  Click({0, 0});
  // Picking an end settles where the part begins. Both handles go, and a single further place is
  // enough to measure from 0 to 30.
  EXPECT_FALSE(HasHandle("Extremity1Hdl") || HasHandle("Extremity2Hdl"));
  Click({30, 5});
  EXPECT_EQ("2: 30", GetDimensions());
  Click({50, 40});
  EXPECT_EQ("", GetState());
}

TEST_F(PlacesTest, ArcsHaveALength)
{
  const double center[2] = {0, 0};
  ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 20, 0, ZolPI));
  Start("ZolDrwLengthDistanceDimCmd");
  Click({0, 20});
  // Half a circle with radius 20 is 20 * 3.14159 = 62.832 long.
  EXPECT_EQ("3: 62.832", GetDimensions());
  Click({0, 40});
  EXPECT_EQ("", GetState());
}

TEST_F(PlacesTest, TheLengthOfAWholeCircleIsDrawnAroundIt)
{
  AddCircle({0, 0}, 20);
  Start("ZolDrwLengthDistanceDimCmd");
  Click({0, 20});
  Click({0, 50});
  EXPECT_EQ("3: 125.664", GetDimensions());
  std::vector<Point> line;
  // Of the lines drawn for the dimension, the one with the most points is the curve around the
  // circle.
  for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(GetNewest()))
    if (record.kind == ZolRecordKind::Line && record.GetPoints().size() > line.size())
      line = record.GetPoints();
  ASSERT_LT(9u, line.size());
  // The click at (0, 50) sets the radius of the curve, so its points all lie 50 from the centre,
  // within 0.1.
  for (const Point& point : line) EXPECT_NEAR(50, point.DistanceTo({0, 0}), 0.1);
}

TEST_F(PlacesTest, TheWarningComesBeforeElementsOutsideTheContext)
{
  AddLine({0, 0}, {30, 40});
  AddLine({0, 0}, {40, 0});
  SetOption("ShowWarningSelectionOutAssembly", 1);
  ZolNeighboursDriver::SetInAssemblyContext(false);
  // Looks the box up anew at each call, since it comes and goes in the course of the test.
  const auto findBox = [] { return ZolVidDriver::FindWindow("WarningAssembly"); };
  const auto close = [&findBox] {
    return ZolVidDriver::PressStandardButton(findBox(), ZolQelVIDWarningDialogBox::Close);
  };
  Start();
  Click({15, 20});
  EXPECT_EQ("", GetDimensions());
  ASSERT_TRUE(findBox());
  EXPECT_EQ("Close the warning to measure the selected element", ZolEngine::GetPrompt());
  EXPECT_TRUE(close());
  EXPECT_FALSE(findBox());
  EXPECT_EQ("2: 50", GetDimensions());
  const ZolUnicodeString afterFirst = ZolEngine::GetPrompt();
  EXPECT_EQ("Select a second element, or click where the dimension belongs", afterFirst);

  Click({30, 0});
  EXPECT_EQ("2: 50", GetDimensions());
  ASSERT_TRUE(findBox());
  // An undo while the box is open takes back the waiting pick alone: the box closes, and the first
  // length and its prompt remain.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(findBox());
  EXPECT_EQ(afterFirst, ZolEngine::GetPrompt());
  EXPECT_EQ("2: 50", GetDimensions());
  Click({30, 0});
  ASSERT_TRUE(findBox());
  EXPECT_TRUE(close());
  // The lines meet at the origin, and the angle from the x axis to (30, 40) is atan(40 / 30) =
  // 53.13 degrees.
  EXPECT_EQ("4: 53.13", GetDimensions());
  Click({60, 20});
  EXPECT_EQ("", GetState());

  Start();
  Click({15, 20});
  ASSERT_TRUE(findBox());
  // Escape has to close the box too, or it would outlast its command. The angle made before is
  // then the only dimension left.
  ZolEngine::Escape();
  EXPECT_FALSE(findBox());
  EXPECT_EQ("4: 53.13", GetDimensions());
}

/** What is measured lies in a view that is not the active one. */
class InactiveViewTest : public QuickDimensionTest {
protected:
  InactiveViewTest() : QuickDimensionTest({-150, 0}, Point(0, 0))
  {
    // After the swap the inherited helpers draw in the inactive view, and other is the active one,
    // shifted by (-150, 0). Its places are clicked 150 further left: (-35, -30) at (-185, -30).
    std::swap(view, other);
    ViewTest::AddLine(other, {-50, -30}, {-20, -30});
  }
};

TEST_F(InactiveViewTest, CrossingsAreMeasuredInTheViewOfTheFirstPick)
{
  // Switched off for the first pick and on again while the command is running, so the change has
  // to take effect at once.
  SetOption("DrwIntersDetect", 0);
  AddLine({-50, -30}, {-10, -30});
  AddLine({-50, 0}, {-10, 0});
  AddLine({10, 20}, {10, 50});
  Start();
  Click({-30, -30});
  EXPECT_EQ("2: 40", GetDimensions());
  SetOption("DrwIntersDetect", 1);
  // Prolonged, the lines at y = 0 and x = 10 of the picked view cross here, 30 above the line
  // picked first.
  Click({10, 0});
  EXPECT_EQ("0: 30", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(InactiveViewTest, ADirectionThatIsUndoneLeavesAllViewsFree)
{
  AddLine({0, 0}, {30, 40});
  Start();
  EXPECT_TRUE(ZolEngine::PressPalette("_RefUser"));
  EXPECT_TRUE(ZolEngine::PressPalette("DirectionParallel"));
  // This direction comes from the other view. If it still tied the command to that view after the
  // undo, the line picked below could not be measured.
  Click({-185, -30});
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::PressPalette("_RefElem"));
  Click({15, 20});
  EXPECT_EQ("2: 50", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(InactiveViewTest, ASystemTakesOnlyElementsOfItsView)
{
  for (const double x : {0, 20, 40, 60}) AddLine({x, -50}, {x, -10});
  ViewTest::AddLine(other, {-60, -50}, {-60, -10});
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  for (const double x : {0, 20, 40}) Click({x, -30});
  // Places the chain at y = 40, where the second command picks it at (5, 40) to extend it.
  Click({30, 40});
  Click({-100, 100});  // nothing is selected
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  Click({5, 40});
  // This is the line at x = -60 of the other view. The system has to ignore it and still accept
  // the next pick.
  Click({-210, -30});
  EXPECT_EQ("[0: 20, 0: 20]", GetDimensions());
  Click({60, -30});
  EXPECT_EQ("[0: 20, 0: 20, 0: 20]", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(PlacesTest, AfterAPartOfACircleWasChosenTheMenuOffersWhatIsLeft)
{
  AddCircle({0, 0}, 20);
  Start();
  Click({20, 0});
  Choose("PartialCurvilinearLength");
  EXPECT_NE(std::string::npos,
            ReadMenu(ZolViewerDriver::RightClick(Point(-100, -100))).find("CurvilinearLength"));
  ZolEngine::Escape();
}

TEST_F(PlacesTest, ADimensionOnALockedSheetDoesNotHoldTheUserThere)
{
  const ZolISheet_var next = ZolDrawingDriver::AddSheet(drawing, "Next", 0);
  // Makes the first sheet current, so that the dimension is begun there and not on the new one.
  drawing->SetCurrentSheet(sheet);
  AddLine({0, 0}, {50, 0});
  Start("ZolDrwLengthDistanceDimCmd");
  Click({25, 0});
  // Locked while the dimension is still unfinished. The change of sheet has to succeed and end the
  // command all the same.
  ZolDrawingDriver::SetSheetLocked(sheet, true);
  {
    const ZolEngine::Turn turn;
    drawing->SetCurrentSheet(next);
  }
  EXPECT_TRUE(next->IsActiveSheet());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}

TEST_F(PlacesTest, TheLineThroughACircleGoesAlongWithItAndDoesNotTurn)
{
  AddCircle({0, 0}, 20);
  const Point onCircle(20 * std::cos(0.7), 20 * std::sin(0.7));
  // Fetched before a dimension exists, as the first path found at this place could then be another
  // element.
  auto* const circle =
      ZolSysDynamicCast<ZolCurveObject>(ZolViewerDriver::PickedPaths(onCircle)[0]->GetLeafElement());
  const ZolMathVector2D move(30, -10);
  for (const char* const command : {"ZolDrwDiameterDimCmd", "ZolDrwRadiusDimCmd"}) {
    SCOPED_TRACE(command);
    Start(command);
    Click(onCircle);
    Click({40, 40});
    const ZolIDrwDimDimensionLine_var line = GetNewest();
    Point former[3], now[3];
    line->GetPoints(former[0], former[1], former[2]);
    const auto moveBy = [&](const ZolMathVector2D& by) {
      // The linear part is the identity, so the circle is shifted and neither turned nor scaled.
      // The dimension is updated afterwards to follow the new curve.
      circle->SetCurve(circle->ShareCurve()->Transform({1, 0, 0, 1, by.GetX(), by.GetY()}));
      ZolISpecObject_var(GetNewest())->Update();
    };
    moveBy(move);
    line->GetPoints(now[0], now[1], now[2]);
    // Both points have to move by exactly the shift of the circle; if the line turned, their
    // shifts would differ.
    for (const int i : {0, 1}) EXPECT_LT((now[i] - former[i] - move).Norm(), 1e-6);
    // Moves the circle back, so that the next command can pick it at onCircle again.
    moveBy(-move);
  }
}

TEST_F(PlacesTest, AValueOutsideOfACircleKeepsItsDistanceWhenThatGrows)
{
  AddCircle({0, 0}, 15);
  auto* const circle =
      ZolSysDynamicCast<ZolCurveObject>(ZolViewerDriver::PickedPaths(Point(0, 15))[0]->GetLeafElement());
  const auto grow = [circle](double ratio) {
    // Scales about the origin, which is the centre of the circle, so the centre stays in place.
    circle->SetCurve(circle->ShareCurve()->Transform({ratio, 0, 0, ratio, 0, 0}));
  };
  for (const char* const command : {"ZolDrwDiameterDimCmd", "ZolDrwRadiusDimCmd"})
    for (const Point& place : {Point(20, 15), Point(-20, -15)}) {
      SCOPED_TRACE(command);
      Start(command);
      Click({0, 15});
      Click(place);
      grow(4);
      ZolISpecObject_var(GetNewest())->Update();
      Point value;
      GetNewest()->GetValuePosition(0, value);
      // The value starts 25 from the centre, 10 outside the radius of 15. At four times the size
      // the radius is 60 and the value belongs at 70, which turns (20, 15) into (56, 42).
      EXPECT_POINT(place.GetX() * 70 / 25, place.GetY() * 70 / 25, value);
      // A quarter cancels the factor of 4, so each round begins with a radius of 15.
      grow(0.25);
      Delete(GetNewest());
    }
}
