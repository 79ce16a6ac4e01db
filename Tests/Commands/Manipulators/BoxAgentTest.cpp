/*
 * Drags, turns, stretches and right-clicks a box by its handles with simulated mouse events, and
 * checks the rectangle, the undo steps, the notifications and what is drawn. BoxCommand gets its
 * agent from the view on the path and turns what the agent tells into lines of the static
 * TestCommand log, which the tests take and compare. BoxAgentTest holds the rectangle and the
 * TestBox through which the agent changes it; Start runs a command on them. After an Undo outside
 * a drag the tests call UpdateHandles before they use the handles again.
 */
#include "BoxAgentTest.h"

#include "Zol2DBoundingBox.h"
#include "ZolDrawingDriver.h"
#include "ZolFrmEditor.h"
#include "ZolIModelEvents.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIQelGraphicObject2D.h"
#include "ZolIQelPolygon2D.h"
#include "ZolISO.h"
#include "ZolQelGeometryToolbox.h"
#include "ZolQelHandle.h"
#include "ZolQelHandleObservable.h"
#include "ZolViewerDriver.h"
#include "ZolVisManager.h"

// setUp runs between creation and Build, so a factory or an observable set in it already holds for
// the first handles. The agent has this command as its father and reports to AnalyseNotification.
BoxCommand::BoxCommand(ZolPathElement* path, ZolI2DBoxManipulatable* box, unsigned style,
                       const std::function<void(ZolQel2DBoxManipAgent&)>& setUp, unsigned char onPath)
    : TestCommand("BoxCommand")
{
  const ZolIQelContextSpecific_var context = path->FindElement(ZolIQelContextSpecific::ClassId());
  agent = dynamic_cast<ZolQel2DBoxManipAgent*>(context->CreateBoxManipAgent(path, box, style, onPath));
  agent->SetFather(this);
  if (setUp) setUp(*agent);
  EXPECT_EQ(agent->Build(1), S_OK);
}

ZolNotifPropagationMode BoxCommand::AnalyseNotification(ZolCommand* from, ZolNotification* notification)
{
  // Agents made by a test itself, such as the follower below, are left to the base class.
  if (from != agent) return TestCommand::AnalyseNotification(from, notification);
  if (const auto* const drag = dynamic_cast<ZolQel2DBoxManipAgentNotification*>(notification)) {
    const char* const states[] = {"Begin ", "Manipulate ", "End "};
    // Indexed by the state, so the order of the texts has to be that of StateBegin,
    // StateManipulate and StateEnd. A stretch starts with the line Begin 1.
    Note(states[drag->state] + std::to_string(drag->kind));
  } else if (const auto* const context =
                 dynamic_cast<ZolQel2DBoxManipAgentContextNotification*>(notification)) {
    Note("Context " + std::to_string(context->contextKind) + " " + std::to_string(context->controlPoint) +
         " " + testing::PrintToString(context->point));
  } else if (!notification->IsAKindOf(ZolQel2DBoxManipUpdateNotif::ClassName())) {
    // Anything else goes in by its class name. Updates are left out, so the expected logs do not
    // depend on them.
    Note(notification->IsA());
  }
  return ZolNotifKept;
}

void BoxCommand::RequestDelayedDestruction()
{
  // The pointer may be null already, as OneDrag clears it when a drag ends. It is cleared here
  // too, so that a second call does not reach the agent again.
  if (agent) agent->RequestDelayedDestruction();
  agent = nullptr;
  TestCommand::RequestDelayedDestruction();
}

BoxAgentTest::BoxAgentTest()
    : path(ZolTake(new ZolPathElement)), rectangle(ZolTake(new TestRectangle({0, 0}, {10, 0}, {0, 5})))
{
  ZolFrmEditor::GetCurrentEditor()->GetWorkingPath(*path);
  box = ZolTake(new TestBox(rectangle, path));
  SetOption("ManipRefSize", 2.0);
  SetOption("ManipZoom", 0);
  // Snapping of places and angles is off; tests that need it set these options again before Start.
  SetOption("SnapToPaperGridSetting", 0);
  SetOption("RotSnapAuto", 0);
  ZolViewerDriver::SetZoom(4);
  TestCommand::log.clear();
}

BoxAgentTest::~BoxAgentTest()
{
  ZolEngine::Escape();
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  EXPECT_EQ(ZolViewerDriver::Cursor(), 0u);
  ZolEngine::ClearUndo();
}

void BoxAgentTest::Start(unsigned style, const std::function<void(Agent&)>& setUp)
{
  // Starting again replaces the running command: the test on styles does so four times and sees
  // just the new handles.
  command = TestCommand::Start<BoxCommand>(path, box, style, setUp);
}

void BoxAgentTest::ExpectHandle(const std::string& name, const ZolMathPoint2D& place)
{
  for (const ZolHandleState& handle : ZolViewerDriver::Handles()) {
    if (handle.name != name.c_str()) continue;
    EXPECT_NEAR(handle.axis.GetOrigin().DistanceTo(place), 0, 1e-6)
        << name << " stands at " << testing::PrintToString(handle.axis.GetOrigin());
    return;
  }
  ADD_FAILURE() << "no handle " << name;
}

void BoxAgentTest::ExpectHandlesOnBox() const
{
  const struct {
    const char* name;
    double x, y;  // of the width and the height
  } places[] = {{"MoveBoxOutline", 0, 0}, {"MoveBoxFill", 0, 0}, {"ScaleBL", 0, 0},   {"ScaleBR", 1, 0},
                {"ScaleTL", 0, 1},        {"ScaleTR", 1, 1},     {"ScaleBC", 0.5, 0}, {"ScaleRC", 1, 0.5},
                {"ScaleLC", 0, 0.5},      {"ScaleTC", 0.5, 1},   {"Rotate", 0.5, 1}};
  // Built from the box's own vectors, so it holds for a turned box too. ScaleRC with (1, 0.5)
  // stands at (10, 2.5) on the box of 10 by 5. Rotate has its origin at the middle of the upper
  // side, though the tests grab it at (5, 9).
  for (const auto& place : places)
    ExpectHandle(place.name, rectangle->corner + rectangle->width * place.x + rectangle->height * place.y);
}

void BoxAgentTest::ExpectBox(const ZolMathPoint2D& corner, double width, double height) const
{
  // Width and height are compared by length only. A turned or mirrored box passes, so tests that
  // care for the direction look at rectangle->width as well.
  EXPECT_NEAR(rectangle->corner.DistanceTo(corner), 0, 1e-3) << testing::PrintToString(rectangle->corner);
  EXPECT_NEAR(rectangle->width.Norm(), width, 1e-3);
  EXPECT_NEAR(rectangle->height.Norm(), height, 1e-3);
}

// ---- drags

TEST_F(BoxAgentTest, EveryHandleChangesTheBoxAndLeavesOneUndoStep)
{
  Start();
  struct Case {
    const char* handle;
    ZolMathPoint2D from;
    ZolMathVector2D by;
    unsigned modifiers;
    ZolMathPoint2D corner;
    double width, height;
    int kind;
    const char* title;
  };
  // With Control the centre stays: the right side dragged by 3 gives 10 + 2 * 3 = 16 and moves the
  // corner to -3. A side follows its own direction only, so of (3, 3) the upper one takes 3 in
  // height. Kinds are 0 for a move, 1 for a stretch and 2 for a scale.
  const Case cases[] = {{"MoveBoxOutline", {2.5, 0}, {3, 4}, 0, {3, 4}, 10, 5, 0, "Move"},
                        {"MoveBoxFill", {2.5, 2.5}, {3, 4}, 0, {3, 4}, 10, 5, 0, "Move"},
                        {"ScaleRC", {10, 2.5}, {3, 0}, 0, {0, 0}, 13, 5, 1, "Stretch"},
                        {"ScaleRC", {10, 2.5}, {3, 0}, ZolMouseEvent::Control, {-3, 0}, 16, 5, 1, "Stretch"},
                        {"ScaleTC", {5, 5}, {3, 3}, 0, {0, 0}, 10, 8, 1, "Stretch"},
                        {"ScaleTR", {10, 5}, {2, 1}, 0, {0, 0}, 12, 6, 2, "Scale"},
                        {"ScaleBL", {0, 0}, {-2, -1}, ZolMouseEvent::Control, {-2, -1}, 14, 7, 2, "Scale"}};
  const auto drag = [&](const Case& c) {
    SCOPED_TRACE(testing::Message() << c.handle << " with " << c.modifiers
                                    << (box->usesPhantom ? " by a phantom" : ""));
    TakeLog();
    box->transformations = 0;
    ZolViewerDriver::SetModifiers(c.modifiers);
    ZolViewerDriver::Drag(c.from, c.from + c.by);
    ZolViewerDriver::SetModifiers(0);
    ExpectBox(c.corner, c.width, c.height);
    // Drag moves in three steps, and each transforms the object. A phantom takes the steps in its
    // place and leaves one transformation for the release.
    EXPECT_EQ(box->transformations, box->usesPhantom ? 1 : 3);

    const std::string kind = std::to_string(c.kind);
    std::vector<std::string> heard{"Begin " + kind};
    // A stretch reports no steps, just its begin and end.
    if (c.kind != ZolI2DBoxManipulatable::ManipStretch) heard.insert(heard.end(), 3, "Manipulate " + kind);
    heard.insert(heard.end(), {"End " + kind, "ZolQel2DBoxManipNotif"});
    EXPECT_EQ(TakeLog(), heard);
    EXPECT_EQ(GetUndoTitles(), std::string("[") + c.title + "]");
    ExpectHandlesOnBox();

    ASSERT_TRUE(ZolEngine::Undo());
    ExpectBox({0, 0}, 10, 5);
    ASSERT_TRUE(ZolEngine::Redo());
    ExpectBox(c.corner, c.width, c.height);
    ASSERT_TRUE(ZolEngine::Undo());
    // Brings the handles back to the box after Undo; the next case grabs them at their first
    // places.
    command->agent->UpdateHandles();
    ExpectHandlesOnBox();
  };
  for (const unsigned char usesPhantom : {0, 1}) {
    box->usesPhantom = usesPhantom;
    for (const Case& c : cases) drag(c);
  }
}

TEST_F(BoxAgentTest, RotationSnapsAndShowsItsCentre)
{
  SetOption("RotSnapAuto", 1);
  SetOption("RotSnapAngle", 15.0);
  Start();
  const ZolMathVector2D half(1.75, 1.75);  // of the picture, which stands on its corner
  // Names what a rotation draws besides the handles: images by their centre, and filled shapes by
  // the low byte 80 of their colour.
  const auto preview = [half] {
    std::vector<std::string> shown;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.image)
        shown.push_back("centre " + testing::PrintToString(record.position + half));
      else if (record.fillMode != ZolFillOutline && (record.rgba & 0xFF) == 80)
        shown.push_back("box");
    return shown;
  };
  const std::vector<std::string> centre{"centre (5, 2.5)"}, snapped{"box", "centre (5, 2.5)"};

  ZolViewerDriver::MoveTo(ZolMathPoint2D(5, 9));
  ZolViewerDriver::Press();
  EXPECT_EQ(preview(), snapped);  // 0 is an angle of the step
  ZolViewerDriver::Release();
  EXPECT_EQ(preview(), std::vector<std::string>());
  EXPECT_EQ(GetUndoTitles(), "");

  TakeLog();
  ZolViewerDriver::Press();
  // Shift lets the box turn freely, so the mark for a snapped angle is gone and only the centre
  // shows.
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Shift);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(2.6, 8.5));
  EXPECT_EQ(preview(), centre);
  ZolViewerDriver::SetModifiers(0);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(1.80, 8.16));  // 29.5
  EXPECT_EQ(preview(), snapped);
  ZolViewerDriver::Release();
  EXPECT_EQ(preview(), std::vector<std::string>());
  // The mouse is 3.2 left of the centre and 5.66 above it, which is 29.5 degrees and snaps to 30.
  // About (5, 2.5) this takes the corner to 5 - 4.330 + 1.25 = 1.920 and 2.5 - 2.5 - 2.165 =
  // -2.165.
  EXPECT_NEAR(ZolMathVector2D(1, 0).GetAngleTo(rectangle->width), ZolPI / 6, 1e-9);
  ExpectBox({1.920, -2.165}, 10, 5);
  ExpectHandlesOnBox();
  EXPECT_EQ(TakeLog(), std::vector<std::string>(
                           {"Begin 3", "Manipulate 3", "Manipulate 3", "End 3", "ZolQel2DBoxManipNotif"}));
  EXPECT_EQ(GetUndoTitles(), "[Rotate]");

  ASSERT_TRUE(ZolEngine::Undo());
  ExpectBox({0, 0}, 10, 5);
  ASSERT_TRUE(ZolEngine::Redo());
  ExpectBox({1.920, -2.165}, 10, 5);
}

TEST_F(BoxAgentTest, APhantomGoesAheadOfTheObject)
{
  box->usesPhantom = 1;
  ZolISO* const iso = ZolFrmEditor::GetCurrentEditor()->GetISO();
  ZolIModelEvents_var(iso)->ConnectTo(box);
  iso->AddElement(box);
  SetOption("RotSnapAuto", 1);
  SetOption("RotSnapAngle", 15.0);
  Start();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(5, 9));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(3, 8.7));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(1.80, 8.16));
  // The object has not changed during the drag; only the phantom stands at the turned corner.
  ExpectBox({0, 0}, 10, 5);
  EXPECT_EQ(rectangle->width, ZolMathVector2D(10, 0));
  const std::vector<ZolDrawRecord> phantom = ZolViewerDriver::RecordsOf(box);
  ASSERT_EQ(phantom.size(), 2u);
  EXPECT_NEAR(phantom[0].GetPoints()[0].DistanceTo({1.920, -2.165}), 0, 1e-3);

  ZolViewerDriver::Release();
  EXPECT_EQ(box->transformations, 1);
  ExpectBox({1.920, -2.165}, 10, 5);
  EXPECT_TRUE(ZolViewerDriver::RecordsOf(box).empty());
  ASSERT_TRUE(ZolEngine::Undo());
  ExpectBox({0, 0}, 10, 5);
  EXPECT_EQ(rectangle->width, ZolMathVector2D(10, 0));
  EXPECT_FALSE(ZolEngine::Undo());
  ASSERT_TRUE(ZolEngine::Redo());
  ExpectBox({1.920, -2.165}, 10, 5);

  // New handles end a drag with all that it shows, and Escape gives it up.
  const struct {
    std::function<void()> interrupt;
    ZolMathPoint2D corner;
  } cases[] = {{[&] { command->agent->RefreshHandles(); }, {1.920, -2.165}},
               {[] { ZolEngine::Escape(); }, {0, 0}}};
  for (const auto& [interrupt, corner] : cases) {
    // Starts each round from the box as it was: it takes back the Redo above first, and then the
    // drag that RefreshHandles completed. Escape leaves the corner at (0, 0) since it drops the
    // drag.
    ASSERT_TRUE(ZolEngine::Undo());
    command->agent->UpdateHandles();
    ZolViewerDriver::MoveTo(ZolMathPoint2D(5, 9));
    ZolViewerDriver::Press();
    ZolViewerDriver::MoveTo(ZolMathPoint2D(1.80, 8.16));
    EXPECT_TRUE(box->IsPhantomUsed());
    {
      const ZolEngine::Turn turn;
      interrupt();
    }
    EXPECT_FALSE(box->IsPhantomUsed());
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      EXPECT_FALSE(record.image || record.object == box);
    ExpectBox(corner, 10, 5);
    ZolViewerDriver::Release();
  }
  iso->RemoveElement(box);
}

TEST_F(BoxAgentTest, AnUndoDuringADragTakesBackTheDragAlone)
{
  Start();
  // Leaves the box at (3, 4) with one step, Move, which has to survive the Undos below.
  ZolViewerDriver::Drag({2.5, 2.5}, {5.5, 6.5});
  for (const unsigned char usesPhantom : {0, 1}) {
    box->usesPhantom = usesPhantom;
    for (const ZolMathPoint2D& from : {ZolMathPoint2D(5.5, 6.5), {13, 9}, {13, 6.5}, {8, 13}}) {
      SCOPED_TRACE(testing::PrintToString(from) + (usesPhantom ? " by a phantom" : ""));
      // After the Undo the button is either let go at once or the mouse goes on first. Going on
      // makes a new step on top of the first Move, which the test then takes back itself.
      for (const bool goesOn : {false, true}) {
        ZolViewerDriver::MoveTo(from);
        ZolViewerDriver::Press();
        for (int i = 1; i <= 3; ++i) ZolViewerDriver::MoveTo(from + ZolMathVector2D(i, -0.5 * i));
        EXPECT_TRUE(ZolEngine::Undo());
        ExpectBox({3, 4}, 10, 5);
        ExpectHandle("ScaleBL", {3, 4});
        if (goesOn) ZolViewerDriver::MoveTo(from + ZolMathVector2D(5, 1));
        ZolViewerDriver::Release();
        if (goesOn) {
          EXPECT_NE(GetUndoTitles(), "[Move]");
          EXPECT_TRUE(ZolEngine::Undo());
          command->agent->UpdateHandles();
        }
        EXPECT_EQ(GetUndoTitles(), "[Move]");
        ExpectBox({3, 4}, 10, 5);
        ExpectHandle("ScaleBL", {3, 4});
      }
    }
  }
}

TEST_F(BoxAgentTest, InATurnedViewTheBoxKeepsToItsOwnAxes)
{
  view = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {100, 50}, ZolPI / 2, 2);
  // The path filled in the constructor led to the former view.
  ZolFrmEditor::GetCurrentEditor()->GetWorkingPath(*path);
  Start();
  // A point (x, y) of the view lies at (100 - 2y, 50 + 2x) on the paper, so the corner (10, 5) is
  // at (90, 70). Dragged to (88, 74) it is (12, 6) in the view. The move by 10 down the paper is
  // -5 along the width.
  ExpectHandle("ScaleTR", ZolMathPoint2D(90, 70));
  ZolViewerDriver::Drag({90, 70}, {88, 74});
  ExpectBox({0, 0}, 12, 6);
  ZolViewerDriver::Drag({94, 62}, {94, 52});  // the fill
  ExpectBox({-5, 0}, 12, 6);
  ExpectHandle("ScaleTR", ZolMathPoint2D(88, 64));
}

TEST_F(BoxAgentTest, ABoxThatCannotBeStretchedKeepsItsProportions)
{
  box->canStretch = S_FALSE;
  Start();
  // The result is that of projecting the move (10, 0) onto the diagonal (10, 5): 100 / 125 = 0.8
  // of it, which is (8, 4), and so 18 by 9.
  ZolViewerDriver::Drag({10, 5}, {20, 5});
  ExpectBox({0, 0}, 18, 9);
}

TEST_F(BoxAgentTest, AStyleGivenLaterHoldsForTheNewHandles)
{
  Start(Agent::StyleMoveFill);
  {
    const ZolEngine::Turn turn;
    // The new style shows once RefreshHandles has run: four handles are left, and the corner keeps
    // the ratio.
    command->agent->SetStyle(Agent::StyleScale | Agent::StyleKeepRatio);
    EXPECT_EQ(command->agent->RefreshHandles(), S_OK);
  }
  EXPECT_EQ(ZolViewerDriver::Handles().size(), 4u);
  ZolViewerDriver::Drag({10, 5}, {20, 5});
  ExpectBox({0, 0}, 18, 9);
}

TEST_F(BoxAgentTest, ADragGoesOnWhereTheBoxWouldBecomeALine)
{
  Start();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(10, 2.5));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(4, 2.5));
  // Width 0 would leave a line, so this step is passed over and the 4 of the step before stays.
  // The drag is still alive and takes 12 next.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 2.5));
  ExpectBox({0, 0}, 4, 5);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(12, 2.5));
  ExpectBox({0, 0}, 12, 5);

  // New handles end the drag; the next one starts from the box as it is.
  TakeLog();
  {
    const ZolEngine::Turn turn;
    // Completes the drag while the button is down: it reports the end and leaves a step. The later
    // release must then add nothing.
    command->agent->RefreshHandles();
  }
  EXPECT_EQ(TakeLog(), (std::vector<std::string>{"End 1", "ZolQel2DBoxManipNotif"}));
  EXPECT_EQ(GetUndoTitles(), "[Stretch]");
  ZolViewerDriver::Release();
  EXPECT_EQ(TakeLog(), std::vector<std::string>());
  ZolViewerDriver::Drag({0, 0}, {-2, -1});
  ExpectBox({-2, -1}, 14, 6);
}

TEST_F(BoxAgentTest, PlacesSnapOnTheGrid)
{
  SetOption("SnapToPaperGridSetting", 1);
  SetOption("PaperGridSpacingSetting", 4.0);
  Start();
  struct Case {
    ZolMathPoint2D from, to;
    unsigned modifiers;
    ZolMathPoint2D corner;
    double width, height;
  };
  // With a spacing of 4 the move by (3.1, 3.5) brings the corner to (4, 4). With Control the
  // centre snaps: (8.1, 6) becomes (8, 8), and the corner lies (5, 2.5) before it. The upper right
  // corner goes from (12.5, 7) to (12, 8), and of the side only x counts, 15 becoming 16.
  const Case cases[] = {{{2.5, 2.5}, {5.6, 6}, 0, {4, 4}, 10, 5},  // the corner of the box
                        {{2.5, 2.5}, {5.6, 6}, ZolMouseEvent::Control, {3, 5.5}, 10, 5},  // its centre
                        {{2.5, 2.5}, {5.6, 6}, ZolMouseEvent::Shift, {3.1, 3.5}, 10, 5},  // nothing
                        {{10, 5}, {12.5, 7}, 0, {0, 0}, 12, 8},
                        {{10, 2.5}, {15, 9}, 0, {0, 0}, 16, 5}};
  for (const Case& c : cases) {
    ZolViewerDriver::SetModifiers(c.modifiers);
    ZolViewerDriver::Drag(c.from, c.to);
    ZolViewerDriver::SetModifiers(0);
    ExpectBox(c.corner, c.width, c.height);
    ASSERT_TRUE(ZolEngine::Undo());
    command->agent->UpdateHandles();
  }
}

TEST_F(BoxAgentTest, ADragThatLedNowhereIsNoStep)
{
  SetOption("SnapToPaperGridSetting", 1);
  SetOption("PaperGridSpacingSetting", 5.0);
  Start();
  // A corner at (1, 0) and one at (11, 5.5) both snap back to where they were, so neither drag may
  // leave a step.
  ZolViewerDriver::Drag({2.5, 2.5}, {3.5, 2.5});
  ZolViewerDriver::Drag({10, 5}, {11, 5.5});
  EXPECT_EQ(GetUndoTitles(), "");
  ExpectBox({0, 0}, 10, 5);
  ZolViewerDriver::Click(ZolMathPoint2D(10, 5));
  ZolViewerDriver::Click(ZolMathPoint2D(2.5, 2.5));
  EXPECT_EQ(GetUndoTitles(), "");
}

TEST_F(BoxAgentTest, TheCommandMayEndTheAgentWhenItHearsOfTheEndOfADrag)
{
  struct OneDrag : BoxCommand {
    using BoxCommand::BoxCommand;
    ZolNotifPropagationMode AnalyseNotification(ZolCommand*, ZolNotification* notification) override
    {
      // This notification is the last of a drag. The pointer is cleared so that the command does
      // not destroy the agent a second time.
      if (agent && notification->IsAKindOf(ZolQel2DBoxManipNotif::ClassName()))
        std::exchange(agent, nullptr)->RequestDelayedDestruction();
      return ZolNotifKept;
    }
  };
  // One grip for each kind of drag: move, stretch, scale and rotation. Each needs a new command,
  // as the one before has lost its agent.
  for (const ZolMathPoint2D& grabbed : {ZolMathPoint2D(2.5, 2.5), {10, 2.5}, {10, 5}, {5, 9}}) {
    SCOPED_TRACE(testing::PrintToString(grabbed));
    TestCommand::Start<OneDrag>(path, box, Usual, nullptr);
    ZolViewerDriver::Drag(grabbed, grabbed + ZolMathVector2D(1, 1));
    EXPECT_TRUE(ZolViewerDriver::Handles().empty());
    ASSERT_TRUE(ZolEngine::Undo());
    ExpectBox({0, 0}, 10, 5);
  }
}

// ---- handles

TEST_F(BoxAgentTest, HandlesFollowTheStyleAndTheAbilitiesOfTheObject)
{
  const auto names = [] {
    std::string all;
    for (const ZolHandleState& handle : ZolViewerDriver::Handles())
      all += handle.name.Text() + std::string(" ");
    return all;
  };
  const std::string corners = "ScaleBL ScaleBR ScaleTL ScaleTR ", sides = "ScaleBC ScaleRC ScaleLC ScaleTC ";
  struct Case {
    unsigned style;
    HRESULT canScale, canStretch, canRotate;
    std::string handles;
  };
  // Only S_OK counts as an ability; S_FALSE and the failures alike take the handles away. Without
  // canScale the sides go with the corners, though stretching is allowed. The names are compared
  // in the order of the handles.
  const Case cases[] = {
      {0x703, S_OK, S_OK, S_OK, "MoveBoxOutline MoveBoxFill " + sides + corners + "Rotate "},
      {0x701, S_FALSE, S_OK, E_NOTIMPL, "MoveBoxOutline "},
      {0x700, S_OK, E_NOTIMPL, E_FAIL, corners},
      {0x9000, S_OK, S_OK, S_OK, "MoveBoxFill ControlPoint0 ControlPoint1 ControlPoint2 "}};
  for (const Case& c : cases) {
    box->canScale = c.canScale;
    box->canStretch = c.canStretch;
    box->canRotate = c.canRotate;
    Start(c.style);
    EXPECT_EQ(names(), c.handles);
  }
}

TEST_F(BoxAgentTest, AFactoryMayGiveHandlesOfItsOwn)
{
  struct Factory : ZolQel2DBoxHandleFactory {
    ZolQelHandle* GetHandleScale(ZolQelHandleInfos& infos) override
    {
      // Null leaves the handle to the agent, as ScaleTL below shows.
      if (infos._name != "ScaleTR") return nullptr;
      infos._name = "Mine";
      return ZolQelHandle::CreateQelHandle(infos);
    }
  };
  const ZolOmxSmartReference<Factory> factory = new Factory;
  factory->Release();
  Start(Usual, [&](Agent& agent) { agent.SetHandleFactory(factory); });
  ExpectHandle("Mine", {10, 5});
  ExpectHandle("ScaleTL", {0, 5});
}

TEST_F(BoxAgentTest, AMirroredBoxHasItsOutlineAroundIt)
{
  box->canFlip = S_OK;
  Start();
  ZolViewerDriver::Drag({10, 5}, {-6, 8});
  // Compared as a vector, since ExpectBox would only see a length of 6.
  EXPECT_EQ(rectangle->width, ZolMathVector2D(-6, 0));
  Zol2DBoundingBox outline;
  for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOfHandle("MoveBoxOutline"))
    for (const ZolMathPoint2D& point : record.GetPoints())
      outline.AddPoint(float(point.GetX()), float(point.GetY()));
  EXPECT_EQ(outline, Zol2DBoundingBox(-6, 0, 0, 8));
  // Its corners are still dragged away from its middle.
  EXPECT_EQ("CursorDiagonalResize1", GetCursor({0, 0}));
  EXPECT_EQ("CursorDiagonalResize2", GetCursor({-6, 0}));
  EXPECT_EQ("CursorVerticalResize", GetCursor({-3, 0}));
}

TEST_F(BoxAgentTest, HandlesMayStayWhereTheyAreDuringADrag)
{
  Start(Usual | Agent::StyleNoHandleUpdate);
  ZolViewerDriver::Drag({10, 5}, {12, 6});
  ExpectBox({0, 0}, 12, 6);
  // The handle has stayed at 5 although the box is 6 high now. The fill can still be dragged.
  ExpectHandle("ScaleTL", {0, 5});
  ZolViewerDriver::Drag({2.5, 2.5}, {4.5, 2.5});
  ExpectBox({2, 0}, 12, 6);
}

TEST_F(BoxAgentTest, AnObjectThatIsOnlyActivatedDoesNotMove)
{
  Start(Agent::StyleActivateOnly);
  // The drag is taken as an activation. The log still begins with BuildGraph, as it has not been
  // emptied since Start.
  ZolViewerDriver::Drag({5, 2}, {9, 9});
  EXPECT_EQ(box->activations, 1);
  ExpectBox({0, 0}, 10, 5);
  EXPECT_EQ(TakeLog(), std::vector<std::string>({"BuildGraph", "Activate 0"}));
}

TEST_F(BoxAgentTest, ControlPointsAreDraggedAndClicked)
{
  Start(Agent::StyleControlPoints | Agent::StyleControlPointContext | Agent::StyleLocalUndo);
  TakeLog();
  // ControlPoint1 is the lower right corner; 4 to the right makes the width 14. No steps are
  // reported, just begin and end.
  ZolViewerDriver::Drag({10, 0}, {14, 0});
  ExpectBox({0, 0}, 14, 5);
  ExpectHandle("ControlPoint1", ZolMathPoint2D(14, 0));
  EXPECT_EQ(TakeLog(), std::vector<std::string>({"Begin 4", "End 4", "ZolQel2DBoxManipNotif"}));
  EXPECT_EQ(GetUndoTitles(), "[Edit Control Point]");
  ZolViewerDriver::RightClick(ZolMathPoint2D(0, 5));
  EXPECT_EQ(TakeLog(), std::vector<std::string>{"Context 1 3 (0, 5)"});
}

TEST_F(BoxAgentTest, TheMenuOfTheObjectOpensOnItsFill)
{
  Start();
  EXPECT_TRUE(ZolViewerDriver::RightClick(ZolMathPoint2D(2.5, 2.5)));
  const ZolPathElement* const selected = ZolVisContextualManager::GetCurrent()->GetSelection();
  ASSERT_TRUE(selected);
  EXPECT_TRUE(rectangle->IsEqual(selected->GetLeafElement()));
  EXPECT_EQ(TestCommand::log.back(), "ZolContext");
  ZolViewerDriver::CloseMenu();
  // The manager is not the test's own, so the selection must not stay in it after the test.
  ZolVisContextualManager::GetCurrent()->SetSelection(nullptr);
}

// ---- with others

TEST_F(BoxAgentTest, OtherObjectsFollowADrag)
{
  const auto other = ZolTake(new TestRectangle({20, 0}, {4, 0}, {0, 2}));
  const auto otherBox = ZolTake(new TestBox(other, path));
  Start(0x3);
  Agent* const follower = dynamic_cast<Agent*>(
      ZolIQelContextSpecific_var(view)->CreateBoxManipAgent(path, otherBox, Agent::StyleMoveFill, 0));
  follower->SetFather(command);
  ASSERT_EQ(follower->Build(1), S_OK);
  typedef ZolQel2DBoxManipAgentNotification Drag;
  const auto tell = [&](Drag::ManipulateState state, ZolI2DBoxManipulatable::Manipulation kind,
                        const ZolMathTransformation2D& map = {}) {
    // Plays the part of the dragging agent: the follower gets the notification directly, without a
    // mouse.
    EXPECT_EQ(follower->ManipulateModel(command->agent, ZolTake(new Drag(state, kind, map))), S_OK);
  };
  const ZolMathTransformation2D turn(ZolPI, {0, 0}, ZolMathTransformation2D::Rotation);
  tell(Drag::StateBegin, ZolI2DBoxManipulatable::ManipMove);
  // Takes the other box from (20, 0) to (20, 5) and its centre to (22, 6).
  tell(Drag::StateManipulate, ZolI2DBoxManipulatable::ManipMove,
       ZolMathTransformation2D(ZolMathVector2D(0, 5)));
  tell(Drag::StateManipulate, ZolI2DBoxManipulatable::ManipStretch, turn);  // not followed
  EXPECT_EQ(other->corner, ZolMathPoint2D(20, 5));
  // The map turns about (0, 0), yet the follower turns about its own centre: half a turn about
  // (22, 6) takes (20, 5) to (24, 7).
  tell(Drag::StateManipulate, ZolI2DBoxManipulatable::ManipRotate, turn);
  EXPECT_NEAR(other->corner.DistanceTo({24, 7}), 0, 1e-9);  // about its own centre
  // The box now fails when it is asked, so the turn is dropped and the failed check goes to the
  // log.
  otherBox->answer = E_NOTIMPL;
  tell(Drag::StateManipulate, ZolI2DBoxManipulatable::ManipRotate, turn);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_NEAR(other->corner.DistanceTo({24, 7}), 0, 1e-9);  // it has none
  otherBox->answer = S_OK;
  tell(Drag::StateEnd, ZolI2DBoxManipulatable::ManipMove);
  EXPECT_EQ(follower->ManipulateModel(nullptr, nullptr), E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  follower->RequestDelayedDestruction();
}

TEST_F(BoxAgentTest, HandlesOfAnOuterGroupHideDuringADrag)
{
  const ZolVar<ZolQelHandleObservable> group = ZolTake(new ZolQelHandleObservable(ZolQelSettingsDrafting));
  ZolQelHandleInfos infos;
  infos._manipMode = ZolIQelHandle::TranslationPlane;
  infos._name = "Outer";
  infos._pManipTransfoPath = path;
  const ZolIQelHandleObservable_var observable = group;
  infos._pObservable = observable;
  infos._pEditor = ZolFrmEditor::GetCurrentEditor();
  ZolVar<ZolQelHandle> outer = ZolTake(ZolQelHandle::CreateQelHandle(infos));
  outer->SetPosition(ZolMathPoint2D(40, 40));
  // The agent and the outer handle now share one observable, and each side hides while the other
  // is dragged.
  Start(Usual, [&](Agent& agent) { agent.SetHandleObservable(observable); });

  // A hidden handle draws nothing, so the test looks at the records.
  const auto isShown = [](const char* name) { return !ZolViewerDriver::RecordsOfHandle(name).empty(); };
  ZolViewerDriver::MoveTo(ZolMathPoint2D(10, 5));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(12, 6));
  EXPECT_FALSE(isShown("Outer"));
  ZolViewerDriver::Release();
  EXPECT_TRUE(isShown("Outer"));

  ZolViewerDriver::MoveTo(ZolMathPoint2D(40, 40));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(41, 41));
  EXPECT_FALSE(isShown("ScaleTR"));
  ZolViewerDriver::Release();
  EXPECT_TRUE(isShown("ScaleTR"));
  outer = nullptr;
}

TEST_F(BoxAgentTest, ATransientShapeIsSeenOnlyWhileItIsDragged)
{
  ZolIQelPolygon2D* created = nullptr;
  ZolQelGeometryToolbox::CreateQelPolygon2D(&created, 0.001);
  const ZolVar<ZolIQelPolygon2D> polygon = ZolTake(created);
  ZolListValZolMathPoint2D vertices;
  const auto setPoints = [&](const std::vector<ZolMathPoint2D>& points) {
    vertices.RemoveAll();
    for (const ZolMathPoint2D& vertex : points) vertices.Append(vertex);
    polygon->SetPoints(vertices);
  };
  setPoints({{0, 0}, {10, 0}, {10, 10}, {0, 10}});
  const ZolIQelGraphicObject2D_var shape = polygon;
  const ZolGraphicAttributeSet own(0xFF041100u, 0x0000FFFFu);
  shape->SetGraphicAttributeSet(own);
  // Seen means here that the shape has its own attributes; while the agent is at rest it has
  // others.
  const auto isSeen = [&] {
    ZolGraphicAttributeSet attributes;
    shape->GetGraphicAttributeSet(attributes);
    return attributes == own;
  };
  ZolISO* const iso = ZolFrmEditor::GetCurrentEditor()->GetISO();
  iso->AddElement(polygon);
  const ZolI2DBoxManipulatable_var manipulated = polygon;
  command =
      TestCommand::Start<BoxCommand>(path, manipulated, 0x4300u | Agent::StyleObjectRepContext, nullptr);
  EXPECT_FALSE(isSeen());
  ZolViewerDriver::MoveTo(ZolMathPoint2D(10, 10));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(12, 12));
  EXPECT_TRUE(isSeen());
  ZolViewerDriver::Release();
  EXPECT_FALSE(isSeen());
  vertices.RemoveAll();
  polygon->GetPoints(vertices);
  EXPECT_EQ(vertices[3], ZolMathPoint2D(12, 12));

  TakeLog();
  ZolViewerDriver::RightClick(ZolMathPoint2D(12, 4));
  EXPECT_EQ(TakeLog(), std::vector<std::string>{"Context 0 0 (12, 4)"});
  ZolViewerDriver::CloseMenu();

  // One that crosses itself at first, in a colour that says so, is seen as its own again once it is mended.
  ZolEngine::Escape();
  shape->SetGraphicAttributeSet(own);
  shape->SetInvalidGraphicAttributeSet(ZolGraphicAttributeSet(0xFF041100u, 0xFF0000FFu));
  // The side from (10, 0) to (4, 10) crosses the one from (6, 10) to (0, 0). Moving (4, 10) to (9,
  // 12) undoes the crossing.
  setPoints({{0, 0}, {10, 0}, {4, 10}, {6, 10}});
  EXPECT_FALSE(isSeen());
  command = TestCommand::Start<BoxCommand>(path, manipulated, 0x1000u, nullptr);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(4, 10));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(9, 12));
  EXPECT_TRUE(isSeen());
  ZolViewerDriver::Release();
  EXPECT_FALSE(isSeen());
  iso->RemoveElement(polygon);
}

TEST_F(BoxAgentTest, AnElementOfTheViewIsDraggedByItself)
{
  dynamic_cast<ZolFeatureObject*>(view->GetImpl())->AddChild(rectangle);
  // The rectangle is now a child of the view and the end of the path, so its own picture serves as
  // the grip.
  path->AddChildElement(rectangle);
  command = TestCommand::Start<BoxCommand>(path, box, Agent::StyleObjectRep | Agent::StyleGlobalUndo, nullptr,
                                           static_cast<unsigned char>(1));
  ZolViewerDriver::Drag({5, 2}, {8, 6});
  ExpectBox({3, 4}, 10, 5);
  // Back by (-3, -4), from a point that lies in the box only since the first drag.
  ZolViewerDriver::Drag({5, 6}, {2, 2});  // its new representation reacts too
  ExpectBox({0, 0}, 10, 5);
  EXPECT_EQ(GetUndoTitles(), "[Move][Move]");
  ZolEngine::Escape();
  // With the command gone the picture is no longer a grip.
  ZolViewerDriver::Drag({5, 2}, {8, 6});
  ExpectBox({0, 0}, 10, 5);
}
