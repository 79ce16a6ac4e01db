/*
 * Checks how a table is attached to the thing it is placed on, first as plain arithmetic and then
 * through the agent that picks it in a command. The arithmetic turns a cursor and a line or table
 * frame into a ZolTableHold. The agent hands out the same values in parallel lists, from which
 * Read rebuilds holds. Both halves therefore compare the same short text made by Print:
 * orientation, constraint, length, projected point and end. In the second half Start must come
 * before Click, as it creates the agent and the transitions that fill taken.
 */
#include <cstdio>

#include "ZolQelTablePositionAgent.h"

#include "TestCommand.h"
#include "ViewTest.h"
#include "ZolAnnotationCorners.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwTable.h"
#include "ZolIQelContextSpecific.h"
#include "ZolQelTablePositionNotifs.h"
#include "ZolTableHold.h"
#include "ZolViewerDriver.h"

// ---- arithmetic

static std::string Print(const ZolMathPoint2D& point)
{
  // Rounding to three decimals removes the noise of turned views. It can turn -1e-9 into a
  // negative zero, which adding 0 makes a plain one.
  char text[60];
  // Without the sign of a zero.
  std::snprintf(text, sizeof text, "%g,%g", std::round(point.GetX() * 1e3) / 1e3 + 0,
                std::round(point.GetY() * 1e3) / 1e3 + 0);
  return text;
}

static std::string Print(const std::optional<ZolTableHold>& hold)
{
  // An empty hold is a valid answer, given where a table cannot be attached.
  if (!hold) return "none";
  char text[60];
  std::snprintf(text, sizeof text, "%d %d %g ", hold->preOrientation, hold->constraint, hold->length);
  return text + Print(hold->projected) + " " + Print(hold->extremity);
}

TEST(TableHoldTest, HangsFromTheNearerEndOfALine)
{
  // The cursor is projected onto the line, and the nearer end holds the table: (80, 10) gives (80,
  // 0) and the end (100, 0). The order in which the ends are given does not matter, and halfway
  // the right one wins. An oblique line has neither orientation nor constraint, but still a
  // length, 50 for (30, 40). A line without ends, or one of 2e6, counts as endless: its length is
  // 1e6 and the projected point serves as its end.
  const struct {
    ZolMathPoint2D first, second;
    bool hasEnds;
    ZolMathPoint2D cursor;
    const char* hold;  // where the table may lie, which count is fixed, length, projection, end
  } cases[] = {
      {{0, 0}, {100, 0}, true, {80, 10}, "3 2 100 80,0 100,0"},
      {{100, 0}, {0, 0}, true, {80, 10}, "3 2 100 80,0 100,0"},
      {{0, 0}, {100, 0}, true, {20, 10}, "4 2 100 20,0 0,0"},
      {{0, 0}, {100, 0}, true, {50, 10}, "3 2 100 50,0 100,0"},
      {{0, 0}, {0, 50}, true, {5, 40}, "1 1 50 0,40 0,50"},
      {{0, 50}, {0, 0}, true, {5, 10}, "2 1 50 0,10 0,0"},
      {{0, 0}, {0.004, 1000}, true, {5, 900}, "1 1 1000 0.004,900 0.004,1000"},  // not quite upright
      {{0, 0}, {30, 40}, true, {3, 4}, "0 0 50 3,4 0,0"},
      {{0, 0}, {100, 0}, false, {80, 10}, "9 2 1e+06 80,0 80,0"},
      {{0, 0}, {0, -1}, false, {80, 10}, "10 1 1e+06 0,10 0,10"},
      {{0, 0}, {2e6, 0}, true, {80, 10}, "9 2 1e+06 80,0 80,0"},
  };
  for (const auto& [first, second, hasEnds, cursor, hold] : cases) {
    SCOPED_TRACE(Print(first) + " " + Print(second) + " " + Print(cursor));
    // Without ends, the two points only tell where the line runs.
    const auto ends = hasEnds ? std::optional<ZolLineEnds>({first, second}) : std::nullopt;
    EXPECT_EQ(Print(ZolHoldOnLine({first, second}, ends, cursor)), hold);
  }
}

TEST(TableHoldTest, LiesBeyondTheNearestSideOfATable)
{
  // An upright frame, 40 wide and 20 high. The side next to the cursor gives the length, and its
  // nearer corner the end: (45, 18) lies to the right, so the length is 20 and the end (40, 20).
  ZolAnnotationCorners frame;
  frame.bottomRight = {40, 0};
  frame.topLeft = {0, 20};
  frame.topRight = {40, 20};
  const std::pair<ZolMathPoint2D, const char*> cases[] = {
      {{35, -5}, "7 2 40 35,0 40,0"}, {{5, -5}, "5 2 40 5,0 0,0"},      {{45, 18}, "5 1 20 40,18 40,20"},
      {{45, 2}, "8 1 20 40,2 40,0"},  {{-5, 2}, "6 1 20 0,2 0,0"},      {{-5, 18}, "7 1 20 0,18 0,20"},
      {{3, 25}, "8 2 40 3,20 0,20"},  {{35, 25}, "6 2 40 35,20 40,20"},
  };
  for (const auto& [cursor, hold] : cases) EXPECT_EQ(Print(ZolHoldOnTable(frame, cursor)), hold);

  // The same call with a frame turned by 45 degrees, which offers no side to hang from.
  frame.bottomRight = {30, 30};
  frame.topLeft = {-10, 10};
  frame.topRight = {20, 40};
  EXPECT_EQ(Print(ZolHoldOnTable(frame, {35, -5})), "none");
}

TEST(TableHoldTest, AnchorsAreChosenByTheReference)
{
  // For each way in which a table may lie: the anchors in place of 1 to 9.
  const std::pair<int, const char*> cases[] = {
      {0, "000000000"}, {1, "111111777"}, {2, "333333999"},  {3, "779779779"},
      {4, "113113113"}, {5, "111111111"}, {6, "999999999"},  {7, "777777777"},
      {8, "333333333"}, {9, "111444777"}, {10, "333666999"},
  };
  // Character n of the text is the anchor that replaces anchor n. In case 3, "779779779", anchors
  // 1 and 2 become 7 and anchor 3 becomes 9.
  for (const auto& [preOrientation, expected] : cases) {
    std::string anchors;
    for (int anchor = 1; anchor <= 9; ++anchor)
      anchors += std::to_string(ZolGetAnchorOnReference(preOrientation, anchor));
    EXPECT_EQ(anchors, expected) << preOrientation;
  }
  EXPECT_EQ(ZolGetAnchorOnReference(ZolTableBelow, 27), 7);
  // Numbers that are not anchors give 0 where the result depends on the anchor. In the last check
  // it does not, so even 0 gets one.
  for (const int none : {0, 10, 41}) EXPECT_EQ(ZolGetAnchorOnReference(ZolTableBelow, none), 0);
  EXPECT_EQ(ZolGetAnchorOnReference(ZolTableAtTopRight, 0), 7);
}

// ---- the agent in a command

class TablePositionAgentTest : public ViewTest {
protected:
  // The first view has its origin at that of the sheet, the other one at (200, 0).
  TablePositionAgentTest() : ViewTest({0, 0}, ZolMathPoint2D(200, 0)) {}

  static ZolIDrwTable_var AddTable(const ZolIView_var& view, const ZolMathPoint2D& topLeft)
  {
    ZolIDrwTable_var table;
    ZolIAnnBaseFactory_var(view)->CreateTable(topLeft, 2, 2, 10, 20, table);
    return table;
  }

  /** A command that notes what the agent has acquired, and waits for the next. */
  void Start(unsigned style, ZolPathElement* intoView = nullptr)
  {
    // Both transitions lead back to the same state, so one command can take any number of clicks.
    // The lambda keeps the pointer to the path, not a copy, so the path has to stay alive in the
    // test.
    TestCommand::Start<TestCommand>("Places", [=, this](TestCommand& command) {
      const ZolIQelContextSpecific_var context = view;
      agent = command.Add(
          dynamic_cast<ZolQelTablePositionAgent*>(context->CreateTablePositionAgent("Place", style)));
      // Lets a click on an empty place count as a point.
      agent->SetIndicationAllowedFlag(1);
      if (intoView) agent->SetPathOfView(intoView);
      // Listens to what the agent reports while the cursor only moves. Its transition reads the
      // values but does not reset the agent, as nothing has been acquired yet.
      auto* const hovered = command.Add(new ZolDialogAgent("Hovered"));
      hovered->AcceptOnNotify(agent, ZolQelTablePositionAgentPrevaluateNotif::ClassName());
      ZolDialogState* const state = command.GetInitialState("Wait");
      state->AddDialogAgent(agent);
      state->AddDialogAgent(hovered);
      command.AddTransition(state, state, command.IsOutputSetCondition(hovered), command.Do([this] {
        taken += "under the cursor: ";
        Read();
        return true;
      }));
      command.AddTransition(state, state, command.IsOutputSetCondition(agent), command.Do([this] {
        // The values have to be read before the reset clears them. InitializeAcquisition then
        // makes the agent ready for the next click.
        Read();
        agent->ResetAgentValues();
        agent->InitializeAcquisition();
        return true;
      }));
    });
  }

  void Read()
  {
    ZolRawCollint types, modes;
    ZolRawColldouble lengths;
    ZolListValZolMathPoint2D positions, extremities;
    agent->GetListOfConstraintType(types);
    agent->GetListOfPreOrientationMode(modes);
    agent->GetListOfConstraintLength(lengths);
    agent->GetListOfPositionPoint(positions);
    agent->GetListOfExtremityPoint(extremities);
    // The lists run in parallel and count from 1.
    for (int i = 1; i <= types.Size(); ++i) {
      taken += Print(ZolTableHold{TablePreOrientationMode(modes[i]), TableConstraintType(types[i]),
                                  positions[i], extremities[i], std::round(lengths[i] * 1e3) / 1e3});
      // A point that was merely indicated has no target value, and is marked as free.
      taken += agent->GetListOfTargetValues()->GetSize() >= i ? "" : " free";
      taken += ";";
    }
  }

  std::string Click(const ZolMathPoint2D& point)
  {
    // Cleared first, so the returned text holds only what this click has brought.
    taken.clear();
    ZolViewerDriver::Click(point);
    return taken;
  }

  // Belongs to the command and is replaced by each Start.
  ZolQelTablePositionAgent* agent = nullptr;
  std::string taken;
};

TEST_F(TablePositionAgentTest, TakesPointsLinesAndTables)
{
  AddLine(view, {0, 0}, {100, 0});
  AddLine(view, {0, 20}, {0, 70});
  AddLine(view, {20, 20}, {50, 60});
  AddLine(other, {0, 0}, {50, 0});  // on the sheet from (200, 0)
  AddTable(view, {100, 60});        // 40 wide and 20 high
  AddTable(view, {100, 120})->SetAngle(30);
  // The places are those of the view that was hit: (210, 0) on the sheet is (10, 0) in the other
  // view. The bottom of the upright table runs from (100, 40) to (140, 40), so (135, 40) hangs
  // from its right corner. The oblique line and the turned table cannot hold a table, and a click
  // on them counts as a free point.
  const std::pair<ZolMathPoint2D, const char*> clicks[] = {
      {{50, 100}, "0 0 0 50,100 50,100 free;"},
      {{80, 0}, "3 2 100 80,0 100,0;"},
      {{50, 101}, "0 0 0 50,101 50,101 free;"},
      {{0, 60}, "1 1 50 0,60 0,70;"},
      {{35, 40}, "0 0 0 35,40 35,40 free;"},  // the line is oblique
      {{135, 40}, "7 2 40 135,40 140,40;"},
      {{100, 120}, "0 0 0 100,120 100,120 free;"},  // the table is turned
      {{210, 0}, "4 2 50 10,0 0,0;"},
  };
  Start(ZolQelTablePositionAgent::TakesTables | ZolQelTablePositionAgent::TakesLines);
  for (const auto& [point, expected] : clicks) EXPECT_EQ(Click(point), expected) << Print(point);

  // Free points are now ignored, while lines can still be picked.
  agent->SetIndicationAllowedFlag(0);
  EXPECT_EQ(Click({50, 100}), "");
  EXPECT_EQ(Click({80, 0}), "3 2 100 80,0 100,0;");
  EXPECT_TRUE(ZolFrmEditor::GetCurrentEditor()->GetHSO()->GetSize());
}

TEST_F(TablePositionAgentTest, PointsAreThoseOfTheViewThatGetsTheTable)
{
  // A point (x, y) of this view lies at (100 - 2y, 50 + 2x) on the sheet. The click at (120, 90)
  // is therefore (20, -10) in the view.
  const ZolIView_var turned = ZolDrawingDriver::AddView(sheet, 1, {100, 50}, ZolPI / 2, 2);
  AddLine(turned, {0, 0}, {0, -50});  // on the sheet from (100, 50) to (200, 50)
  AddLine(other, {0, 50}, {20, 50});
  Start(ZolQelTablePositionAgent::TakesTables | ZolQelTablePositionAgent::TakesLines);
  EXPECT_EQ(Click({120, 90}), "0 0 0 20,-10 20,-10 free;");
  // The points are those of the view, but the length is that on the sheet: 50 in the view at scale
  // 2 gives 100.
  EXPECT_EQ(Click({180, 50}), "3 2 100 0,-40 0,-50;");
  EXPECT_EQ(Click({215, 50}), "3 2 20 15,50 20,50;");

  // Whatever is picked, the tables go into the given view.
  ZolPathElement into = MakePath({drawing, sheet, turned});
  Start(ZolQelTablePositionAgent::TakesTables | ZolQelTablePositionAgent::TakesLines, &into);
  // The line belongs to the other view, yet its points are given in the turned one: x = 210 on the
  // sheet becomes y = (100 - 210) / 2 = -55.
  EXPECT_EQ(Click({210, 50}), "3 2 20 0,-55 0,-60;");
  ZolDrawingDriver::SetViewState(turned, 1, 1, 0);
  EXPECT_EQ(Click({210, 50}), "");
  // The refused pick in a locked view is also told to the user, in one message.
  EXPECT_EQ(ZolDlgDriver::Messages().size(), 1u);
  EXPECT_EQ(Click({120, 90}), "");
  ZolDrawingDriver::SetViewState(turned, 0, 1, 0);
  EXPECT_EQ(Click({120, 90}), "0 0 0 20,-10 20,-10 free;");
}

TEST_F(TablePositionAgentTest, TakesTheViewOfAnAnnotationAndWhatWasSelectedBefore)
{
  ZolIAnnBaseFactory_var(other)->CreateText(10, 20, "Hello");
  AddText(10, 20);
  Start(ZolQelTablePositionAgent::TakesTables | ZolQelTablePositionAgent::TakesLines |
        ZolQelTablePositionAgent::TakesContainers);
  // The text makes its view the target, so the point is in that view's coordinates and is not
  // marked as free. The text in the first view, clicked next, gives just a free point.
  EXPECT_EQ(Click({211, 18}), "0 0 0 11,18 11,18;");
  EXPECT_EQ(Click({11, 18}), "0 0 0 11,18 11,18 free;");

  // The table goes into the view of the text: only that one must not be locked.
  ZolPathElement into = MakePath({drawing, sheet, view});
  Start(ZolQelTablePositionAgent::TakesTables | ZolQelTablePositionAgent::TakesLines |
            ZolQelTablePositionAgent::TakesContainers,
        &into);
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  // Although a path was given, the point is still that of the text's view: (11, 18), not (211,
  // 18).
  EXPECT_EQ(Click({211, 18}), "0 0 0 11,18 11,18;");
  ZolDrawingDriver::SetViewState(other, 1, 1, 0);
  EXPECT_EQ(Click({211, 18}), "");
  for (const ZolIView_var& each : {view, other}) ZolDrawingDriver::SetViewState(each, 0, 1, 0);

  const ZolIDrwTable_var table = AddTable(view, {100, 60});
  // The table must be selected before the agent starts, and the old command has to end before
  // that.
  ZolEngine::Escape();
  ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(GetPath(table));
  taken.clear();
  Start(ZolQelTablePositionAgent::TakesTables | ZolQelTablePositionAgent::TakesOthers |
        ZolQelTablePositionAgent::TakesSelected);
  // The selected table is taken without a click. As there is no cursor to project, its bottom left
  // corner is both the position and the end.
  EXPECT_EQ(taken, "8 2 40 100,40 100,40;");
}

TEST_F(TablePositionAgentTest, TellsWhatLiesUnderTheCursor)
{
  AddText(10, 20);
  Start(ZolQelTablePositionAgent::TakesOthers | ZolQelTablePositionAgent::PrevaluatesOthers);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(11, 18));
  EXPECT_EQ(taken, "under the cursor: 0 0 0 11,18 11,18;");
  ZolViewerDriver::MoveTo(ZolMathPoint2D(12, 18));
  // Removes what the second move has reported, so that the next check sees only the press.
  taken.clear();
  ZolViewerDriver::Press();
  // The agent takes the point when the button goes down, before it is released.
  EXPECT_EQ(taken, "0 0 0 12,18 12,18;");
  ZolViewerDriver::Release();
  EXPECT_EQ(Click({50, 100}), "0 0 0 50,100 50,100 free;");
}
