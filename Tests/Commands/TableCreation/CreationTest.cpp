/*
 * Plays the user creating a table with mouse, keyboard, panel and tool bar. A click sets the
 * place; for a free table a first move then chooses the side, and later moves or typed counts set
 * the size, until a press, Enter or OK creates it. Beside a line or another table the new one is
 * linked and follows it, in one of three modes that are remembered. The expected frames rest on
 * cells 17.5 wide and 4.5 high, unless the table is fitted to its reference.
 */
#include <cstdio>

#include "TableCreationTest.h"

#include "TestCommand.h"
#include "TestWindows.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolVidDriver.h"
#include "ZolViewerDriver.h"

TEST_F(TableCreationTest, AFreeTableIsSizedWithTheMouse)
{
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
  // Too close to the click to choose a side yet. The move after it does so, but leaves the size at
  // 1x1.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(52, 98.5));
  EXPECT_EQ(GetState(), "TableOrientationState");
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 90));
  EXPECT_EQ(GetState(), "TableResizeState");
  EXPECT_EQ(GetPanelCounts(), "1x1");
  // Counts are rounded up from the distance to (50, 100): at (105, 93) 55 / 17.5 gives 4 columns
  // and 7 / 4.5 gives 2 rows. Going back to 2x1 in between shows that the table also shrinks.
  const std::pair<ZolMathPoint2D, const char*> moves[] = {
      {{105, 93}, "4x2"}, {{80, 96}, "2x1"}, {{105, 93}, "4x2"}};
  for (const auto& [point, size] : moves) {
    ZolViewerDriver::MoveTo(point);
    EXPECT_EQ(GetLabel(), size);
    EXPECT_EQ(GetPanelCounts(), size);
  }
  ZolViewerDriver::Press();
  ZolViewerDriver::Release();
  ExpectCreated("(50, 91) (120, 100) 4x2 anchor 1 free");
}

TEST_F(TableCreationTest, ItsSizeIsShownAlsoWhenTheWindowWhereItBeganWasClosed)
{
  ZolFrmWindow* const space = ZolDrawingDriver::Add3DWindow(drawing, {0, 0, 50}, {0, 0, -1}, {0, 1, 0});
  Start();
  {
    // The window in which the command was started is closed within this turn, before the first
    // click.
    const ZolEngine::Turn turn;
    space->RequestDelayedDestruction();
  }
  ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
  // The first move only chooses the side, so it takes the second one to size the table.
  for (const ZolMathPoint2D& point : {ZolMathPoint2D(60, 90), ZolMathPoint2D(105, 93)})
    ZolViewerDriver::MoveTo(point);
  EXPECT_EQ(GetLabel(), "4x2");
  ZolEngine::Escape();
}

TEST_F(TableCreationTest, TypedCountsAreKept)
{
  const auto begin = [this] {
    Start();
    ZolViewerDriver::Click(ZolMathPoint2D(0, 0));
    ZolViewerDriver::MoveTo(ZolMathPoint2D(10, -10));
  };
  begin();
  EXPECT_EQ(GetFocus(), "ColumnEditor");
  Type("4", ZolVidKeyEnter);
  EXPECT_EQ(GetFocus(), "RowEditor");
  Type("3", ZolVidKeyEnter);
  ExpectCreated("(0, -13.5) (70, 0) 4x3 anchor 1 free");
  ZolEngine::Undo();

  begin();
  Type("4", ZolVidKeyTab);
  Type("3", ZolVidKeyTab);
  // By the mouse alone this would be 12x23, but both counts have been typed.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(200, -100));
  EXPECT_EQ(GetPanelCounts(), "4x3");
  Type("", ZolVidKeyEnter);
  ExpectCreated("(0, -13.5) (70, 0) 4x3 anchor 1 free");
  ZolEngine::Undo();

  begin();
  Type("", ZolVidKeyEnter);
  ZolVidDriver::SetFocus(FindInPanel("RowEditor"));
  Type("3", ZolVidKeyEnter);
  EXPECT_EQ(GetPanelCounts(), "1x3");
  EXPECT_EQ(GetState(), "TableResizeState");
}

TEST_F(TableCreationTest, HangsFromALineInThreeWays)
{
  const ZolBaseUnknown_var line = AddLine(view, {0, 0}, {100, 0});
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(80, 0));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(90, -12));
  // The right edge stands at the line's end, x = 100, and not where the user clicked.
  EXPECT_EQ(GetPreview(), "(82.5, -4.5) (100, 0) 1x1");
  EXPECT_EQ(GetBar(), "AlignedOnIndication AlignedOnExtremity! ConstrainedOnReference");
  PressBar("ConstrainedOnReference");
  // 100 / 17.5 lets 5 whole columns fit, which are then widened to 20 to fill the line.
  EXPECT_EQ(GetPreview(), "(0, -4.5) (100, 0) 5x1");
  EXPECT_EQ(GetPanelCounts(), "5x1");
  PressBar("AlignedOnIndication");
  // The 5 columns are kept but get their usual width again: 87.5 to the left of the click at x =
  // 80.
  EXPECT_EQ(GetPreview(), "(-7.5, -4.5) (80, 0) 5x1");
  PressBar("ConstrainedOnReference");
  ZolVidDriver::SetFocus(FindInPanel("RowEditor"));
  Type("3", ZolVidKeyEnter);
  EXPECT_EQ(GetPanelCounts(), "5x3");
  PressOk();
  ExpectCreated("(0, -13.5) (100, 0) 5x3 anchor 7 linked");

  MoveLine(line, {10, 5});
  // The line moved by (10, 5), and the linked table moved with it.
  EXPECT_EQ(GetFrame(), "(10, -8.5) (110, 5)");
  EXPECT_EQ(GetRememberedMode(), 2);
}

TEST_F(TableCreationTest, TheRememberedModeHoldsForTheNextTable)
{
  AddLine(view, {0, 0}, {0, 50});
  RememberMode(2);
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(0, 40));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(6, 56));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(40, 30));
  // The line fixes the rows, rounded down: 50 / 4.5 gives 11. The columns still follow the mouse,
  // rounded up: 40 / 17.5 gives 3.
  EXPECT_EQ(GetLabel(), "3x11");
  ZolViewerDriver::Press();
  ZolViewerDriver::Release();
  ExpectCreated("(0, 0) (52.5, 50) 3x11 anchor 1 linked");

  // Nothing goes into this one.
  AddLine(view, {100, 0}, {110, 0});
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(108, 0));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(116, -8));
  // The line is 10 long and a column 17.5 wide, so the remembered mode 2 is not offered and the
  // table is aligned on the line's end instead.
  EXPECT_EQ(GetPreview(), "(110, -4.5) (127.5, 0) 1x1");
  EXPECT_EQ(GetBar(), "AlignedOnIndication AlignedOnExtremity!");
  EXPECT_EQ(GetArrows(), "VerHandle HorHandle");
}

TEST_F(TableCreationTest, IsCreatedAlsoWhenTheWindowOfAPartIsInFront)
{
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 90));
  ZolFrmWindow* const own = GetCurrentWindow();
  const auto part = ZolTake(new ZolFeatureObject("MechanicalPart"));
  ShowWindow(AddWindow(ZolTake(new ZolFrmEditor(ZolPathElement(part)))));
  // Pressed while the editor of the part is in front; the table must still go into the drawing
  // where it was begun.
  PressOk();
  ShowWindow(own);
  EXPECT_EQ(GetTables().size(), 1u);
}

TEST_F(TableCreationTest, TheModeIsRememberedForDrawingsAlsoWhenALayoutIsInFront)
{
  AddLine(view, {0, 0}, {0, 50});
  RememberMode(2);
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(0, 40));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(6, 56));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(40, 30));
  PressBar("AlignedOnIndication");
  ZolDrawingDriver::NewDrawing(1);
  PressOk();
  // The mode had been 2, so 0 shows that the choice reached the drawings' setting although a
  // layout was in front.
  EXPECT_EQ(GetRememberedMode(), 0);
}

TEST_F(TableCreationTest, StandsAgainstAnotherTable)
{
  const ZolIDrwTable_var other = AddTable({0, 20}, 2, 2);
  RememberMode(1);
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(35, 0));
  // No move is needed here: the other table already tells on which side the new one lies.
  EXPECT_EQ(GetState(), "TableResizeState");
  EXPECT_EQ(GetPreview(), "(22.5, -4.5) (40, 0) 1x1");
  EXPECT_EQ(GetArrows(), "VerHandle");
  PressBar("ConstrainedOnReference");
  // The other table is 40 wide, so 2 columns fit and become 20 wide each.
  EXPECT_EQ(GetPreview(), "(0, -4.5) (40, 0) 2x1");
  EXPECT_EQ(GetArrows(), "");
  PressOk();
  ExpectCreated("(0, -4.5) (40, 0) 2x1 anchor 7 linked");
  {
    const ZolEngine::Turn turn;
    other->SetPosition(10, 20);
  }
  EXPECT_EQ(GetFrame(), "(10, -4.5) (50, 0)");
}

TEST_F(TableCreationTest, TheArrowsTurnItOver)
{
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 90));
  const auto arrow = ZolViewerDriver::ReachHandle("HorHandle");
  // The point is dereferenced next, so the test has to stop here without one.
  ASSERT_TRUE(arrow);
  ZolViewerDriver::Click(*arrow);
  EXPECT_EQ(GetState(), "TableResizeState");
  // Turned over the horizontal line through the clicked point: the row from 95.5 to 100 now lies
  // from 100 to 104.5.
  EXPECT_EQ(GetPreview(), "(50, 100) (67.5, 104.5) 1x1");
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 112));
  EXPECT_EQ(GetLabel(), "1x3");
  ZolViewerDriver::Press();
  ZolViewerDriver::Release();
  ExpectCreated("(50, 100) (67.5, 113.5) 1x3 anchor 3 free");
}

TEST_F(TableCreationTest, TheArrowsPointToWhereTheyTurnIt)
{
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 90));
  const auto describe = [](const char* name) {
    const auto drawn = ZolViewerDriver::RecordsOfHandle(name);
    if (drawn.empty()) return std::string();
    const std::vector<ZolMathPoint2D>& triangle = drawn[0].GetPoints();  // its tip first
    // The middle of the side opposite the tip. From there to the tip is the direction in which the
    // arrow points.
    const ZolMathPoint2D middle = triangle[1] + (triangle[2] - triangle[1]) * 0.5;
    char text[60];
    std::snprintf(text, sizeof text, "%g,%g to %g,%g", middle.GetX(), middle.GetY(), triangle[0].GetX(),
                  triangle[0].GetY());
    return std::string(text);
  };
  // The table lies below and to the right of (50, 100).
  EXPECT_EQ(describe("HorHandle"), "52,101 to 52,103");
  // Each arrow stands outside the table and points away from it, to the side where a click would
  // put the table.
  EXPECT_EQ(describe("VerHandle"), "49,98 to 47,98");
  ZolViewerDriver::Click(*ZolViewerDriver::ReachHandle("VerHandle"));
  EXPECT_EQ(GetPreview(), "(32.5, 95.5) (50, 100) 1x1");
  EXPECT_EQ(describe("HorHandle"), "48,101 to 48,103");
  // The table now lies to the left, so this arrow has changed sides and points right. The other
  // one moved along but still points up.
  EXPECT_EQ(describe("VerHandle"), "51,98 to 53,98");
}

TEST_F(TableCreationTest, LeavesNothingWhenItIsGivenUp)
{
  const std::function<void()> ways[] = {
      [] { ZolEngine::Escape(); },
      [] { TestCommand::Start<TestCommand>("Other", [](TestCommand&) {}); },
      [this] { ZolVidDriver::Click(FindInPanel("CancelButton")); },
  };
  const std::string before = GetUndoTitles();
  for (int progress = 0; progress < 3; ++progress)
    for (int way = 0; way < (progress == 2 ? 3 : 2); ++way) {
      SCOPED_TRACE(testing::Message() << "state " << progress << ", way " << way);
      Start();
      if (progress > 0) ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
      if (progress > 1) ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 90));
      ways[way]();
      ExpectNothingLeft();
      EXPECT_EQ(GetTables().size(), 0u);
      EXPECT_EQ(GetUndoTitles(), before);
      // Ends the other command, which is still running after the second way.
      ZolEngine::Escape();
    }
}

TEST_F(TableCreationTest, LiesUprightOnTheSheetWhateverTheView)
{
  for (const double angle : {0.0, 30.0}) {
    ZolDrawingDriver::AddView(sheet, 1, {100, 50}, angle * ZolDegreeToRadian, 2);
    Start();
    ZolViewerDriver::Click(ZolMathPoint2D(120, 90));
    ZolViewerDriver::MoveTo(ZolMathPoint2D(130, 80));
    Type("2", ZolVidKeyTab);
    Type("2", ZolVidKeyEnter);
    // The same frame for both angles, in sheet coordinates: 2 x 17.5 to the right of 120 and 2 x
    // 4.5 below 90.
    ExpectCreated("(120, 81) (155, 90) 2x2 anchor 1 free");
    ZolEngine::Undo();
  }
}
