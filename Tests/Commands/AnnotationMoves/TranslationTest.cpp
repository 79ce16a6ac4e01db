/*
 * Checks where annotations, their handles and their frames end up when they are dragged, undone or
 * moved by something else. A typical test places texts, selects them, drags them by the mouse or
 * by a named handle, and compares positions and often the titles of the undo steps. The numbers
 * rest on a text from AddText being 10.5 wide and 3.5 high with its position at the top left, and
 * on a grid of 5 unless SnapToPaperGridSetting is off. Several later tests undo between press and
 * release, which changes what is being dragged under the mouse.
 */
#include "AnnotationMovesTest.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwAnnotManipAgent.h"
#include "ZolEngine.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIEditMove2D.h"
#include "ZolQelAnnot2DBoxManipulatableProxy.h"
#include "ZolUndoRequest.h"
#include "ZolViewerDriver.h"

TEST_F(AnnotationMovesTest, ATextIsDraggedOnTheGridAndItsHandlesFollow)
{
  const ZolIDrwText_var text = AddText(10, 10);
  Select({text});
  const auto before = GetHandlePlaces();
  EXPECT_EQ(7u, before.size()) << "corners, sides and the one that turns";
  // Compares each handle with its first place, shifted by how far the text has come from (10, 10).
  // With the text at (15, 15), each has to be 5 further right and 5 higher, and BottomRight is at
  // (25.5, 11.5).
  const auto expectAt = [&](double x, double y) {
    EXPECT_POINT(x, y, text->GetPosition());
    EXPECT_POINT(x, y, GetHandle("TopLeft"));
    EXPECT_POINT(x + 10.5, y - 3.5, GetHandle("BottomRight"));
    for (const auto& [name, place] : GetHandlePlaces())
      EXPECT_POINT(before.at(name).GetX() + x - 10, before.at(name).GetY() + y - 10, place) << name;
  };
  expectAt(10, 10);

  // The way leads to (17, 13), which the grid turns into (15, 15).
  Drag(text, {7, 3});
  expectAt(15, 15);
  EXPECT_EQ("[Move]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  expectAt(10, 10);
  EXPECT_TRUE(ZolEngine::Redo());
  expectAt(15, 15);

  // Shift suspends the grid for this drag: 15 + 7 and 15 + 3 give (22, 18).
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Shift);
  Drag(text, {7, 3});
  ZolViewerDriver::SetModifiers(0);
  expectAt(22, 18);
  EXPECT_EQ("[Move][Move]", GetUndoTitles());

  // A press and release without a move between them must not leave an undo step.
  ZolViewerDriver::Click(GetMiddle(text));
  EXPECT_EQ("[Move][Move]", GetUndoTitles());
  // The mouse may have moved once only.
  Drag(text, {3, -8}, 1);
  expectAt(25, 10);
  EXPECT_EQ("[Move][Move][Move]", GetUndoTitles());

  ZolViewerDriver::MoveTo(GetMiddle(text) + ZolMathVector2D(1, 0));
  EXPECT_NE(0u, ZolViewerDriver::Cursor());
  // The right click comes while the cursor has the shape it takes over the text; leaving the text
  // afterwards must still set it back.
  ZolViewerDriver::RightClick(GetMiddle(text));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 60));
  EXPECT_EQ(0u, ZolViewerDriver::Cursor());
}

TEST_F(AnnotationMovesTest, TheFramesOfSelectedTextsAreDraggedWithThem)
{
  const ZolIDrwText_var first = AddText(10, 10), second = AddText(10, 40);
  Select({first, second});
  // Takes the x of the first corner of each visible frame. Rounding gives whole numbers, which can
  // be compared exactly.
  const auto getFrames = [] {
    std::vector<double> places;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.visible && dynamic_cast<ZolQelAnnot2DBoxManipulatableProxy*>(record.object))
        places.push_back(std::round(record.GetPoints().front().GetX()));
    return places;
  };
  ASSERT_EQ(getFrames(), (std::vector<double>{10, 10}));
  // This is inside the first text, which reaches from (10, 10) to (20.5, 6.5). Going on to x = 37
  // makes a way of 20.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(17, 8));
  ZolViewerDriver::Press();
  for (const double x : {20, 30, 37}) ZolViewerDriver::MoveTo(ZolMathPoint2D(x, 8));
  // Read while the button is still down: the frames have to go along during the drag, not just
  // catch up at its end.
  EXPECT_EQ(first->GetPosition().GetX(), 30);
  EXPECT_EQ(getFrames(), (std::vector<double>{30, 30}));
  ZolViewerDriver::Release();
}

TEST_F(AnnotationMovesTest, ASelectionMovesAsAWhole)
{
  const ZolIDrwText_var texts[] = {AddText(0, 0), AddText(21, 13), AddText(-30, 8)};
  // The first text starts at the origin, so x and y are the way that the whole selection has gone.
  const auto expectMoved = [&](double x, double y) {
    EXPECT_POINT(x, y, texts[0]->GetPosition());
    EXPECT_POINT(21 + x, 13 + y, texts[1]->GetPosition());
    EXPECT_POINT(-30 + x, 8 + y, texts[2]->GetPosition());
  };
  Select({texts[0], texts[1], texts[2]});

  SetOption("SnapToPaperGridSetting", 0);
  Drag(texts[1], {12, -4});
  expectMoved(12, -4);
  EXPECT_EQ("[Move]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  expectMoved(0, 0);

  // The dragged text comes onto the grid, the others keep their distance from it.
  SetOption("SnapToPaperGridSetting", 1);
  // (21, 13) plus (12, -4) is (33, 9), and the nearest grid point is (35, 10). The way thus
  // becomes (14, -3), and the other two take it as it is, although it leaves them off the grid.
  Drag(texts[1], {12, -4});
  expectMoved(14, -3);
}

TEST_F(AnnotationMovesTest, TheHandlesOfASelectionAreHiddenWhileItMoves)
{
  const ZolIDrwText_var texts[] = {AddText(10, 10), AddText(60, 10)};
  Select({texts[0], texts[1]});
  // The search goes by name and so covers both texts: one corner still drawn by either of them is
  // enough for true.
  const auto drawsHandles = [] {
    return !ZolViewerDriver::RecordsOfHandle("TopLeft").empty() ||
           !ZolViewerDriver::RecordsOfHandle("BottomRight").empty();
  };
  const ZolMathPoint2D from = GetMiddle(texts[0]);
  ZolViewerDriver::MoveTo(from);
  EXPECT_TRUE(drawsHandles());
  ZolViewerDriver::Press();
  for (const double way : {5, 10, 15}) ZolViewerDriver::MoveTo(from + ZolMathVector2D(way, 0));
  EXPECT_FALSE(drawsHandles());
  ZolViewerDriver::Release();
  EXPECT_TRUE(drawsHandles());
  // Of the two handles with this name, the one of the second text is found: 60 + 15.
  EXPECT_POINT(75, 10, GetHandle("TopLeft"));
}

TEST_F(AnnotationMovesTest, AnAnnotationThatFollowsAnotherMovesOnceOnly)
{
  const ZolIDrwText_var led = AddText(0, 0), follower = AddText(0, -10);
  // The follower is tied to the first text and selected with it, so both the link and the
  // selection could move it. The grid makes 10 of a way of 11; moved twice, the follower would be
  // at 20.
  ASSERT_EQ(S_OK, follower->CreateAssociativePosition(led, 0, 1, ZolAssOnAnnotation, ZolAssOnElement));
  Select({led, follower});
  double x = 0;
  for (const ZolIDrwText_var& dragged : {led, follower}) {
    Drag(dragged, {11, 0});
    x += 10;
    EXPECT_POINT(x, 0, led->GetPosition());
    EXPECT_POINT(x, -10, follower->GetPosition());
  }
}

TEST_F(AnnotationMovesTest, HandlesFollowWhatTheirTextIsTiedTo)
{
  const ZolIDrwText_var led = AddText(0, 0), follower = AddText(0, -10), last = AddText(0, -20);
  ASSERT_EQ(S_OK, follower->CreateAssociativePosition(led, 0, 1, ZolAssOnAnnotation, ZolAssOnElement));
  ASSERT_EQ(S_OK, last->CreateAssociativePosition(follower, 0, 1, ZolAssOnAnnotation, ZolAssOnElement));
  Select({last});
  EXPECT_POINT(0, -20, GetHandle("TopLeft"));
  // The first text of the chain is moved by code, without a drag, and the notice names it alone.
  // The handles of the last text have to follow across both links.
  led->SetPosition(15, 0);
  ZolDfsVisuEventsToolbox::DispatchModify(led);
  EXPECT_POINT(15, -20, GetHandle("TopLeft"));
}

TEST_F(AnnotationMovesTest, ATextStaysOnAPointUntilItIsDraggedAway)
{
  SetOption("SnapToPaperGridSetting", 0);
  const double place[] = {30, 10};
  ZolTake(ZolI2DWFFactory_var(view)->CreatePoint(place));
  const ZolIDrwText_var text = AddText(0, 10);
  Select({text});
  const ZolMathPoint2D from = GetMiddle(text), onPoint(30, 10);
  ZolViewerDriver::MoveTo(from);
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(from + ZolMathVector2D(5, 0));
  // The way counts from where the button went down, the middle of the text at (5.25, 8.25). With
  // the cursor on the point, the text's position jumps to (30, 10), where the way alone would give
  // x = 24.75. Once the cursor is far enough off, the full way of (40, 5) applies to the start at
  // (0, 10), as if there had been no stop.
  const struct {
    ZolMathPoint2D cursor, text;
  } steps[] = {{from + ZolMathVector2D(15, 0), {15, 10}},
               {onPoint, onPoint},
               {onPoint + ZolMathVector2D(0.1, 0), onPoint},  // still the same pick
               {onPoint + ZolMathVector2D(1.5, 1.5), onPoint},
               {from + ZolMathVector2D(40, 5), {40, 15}}};
  for (const auto& [cursor, expected] : steps) {
    ZolViewerDriver::MoveTo(cursor);
    EXPECT_POINT(expected.GetX(), expected.GetY(), text->GetPosition());
  }
  ZolViewerDriver::Release();
  EXPECT_EQ("[Move]", GetUndoTitles());
}

TEST_F(AnnotationMovesTest, ArrowsMoveWithTheSelection)
{
  SetOption("SnapToPaperGridSetting", 0);
  ZolBaseUnknown_var made;
  ZolIAnnBaseFactory_var(view)->CreateArrow({-20, 0}, {-10, 20}, 0, 17, nullptr, nullptr, made);
  const ZolIDrwLeader_var arrow = made;
  const ZolIDrwText_var text = AddText(20, 20);
  const auto expectMoved = [&](double x, double y) {
    EXPECT_POINT(-20 + x, y, arrow->GetPoint(1));
    EXPECT_POINT(-10 + x, 20 + y, arrow->GetPoint(2));
    EXPECT_POINT(20 + x, 20 + y, text->GetPosition());
  };
  Select({text});
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  // Halfway between the two ends of the arrow; Control adds it to the text that is already
  // selected.
  ZolViewerDriver::Click(ZolMathPoint2D(-15, 10));
  ZolViewerDriver::SetModifiers(0);
  Drag(text, {6, 3});
  expectMoved(6, 3);
  // After the first move the middle of the arrow is at (-9, 13). This time the arrow is what the
  // mouse holds, and its way of (5, 5) brings the total to (11, 8).
  ZolViewerDriver::Drag({-9, 13}, {-4, 18});
  expectMoved(11, 8);
  EXPECT_EQ("[Move][Move]", GetUndoTitles());
}

TEST_F(AnnotationMovesTest, WhatPointsAtAMovedTextMovesByTheSameWay)
{
  SetOption("SnapToPaperGridSetting", 0);
  SetOption("SnapOnDirectionSetting", 0);
  const ZolIDrwText_var text = AddText(20, 20), note = AddText(60, 0);
  const ZolBaseUnknown_var line = AddLine(view, {-30, 0}, {30, 0});
  ZolBaseUnknown_var made;
  ZolIAnnBaseFactory_var(view)->CreateArrow({0, 0}, {20, 20}, 0, 17, line, text, made);
  // The leader of the note ends in the middle of the right side of the text: 20 + 10.5 and 20 -
  // 3.5 / 2.
  const ZolIDrwLeader_var arrow = made, leader = AddLeader(note, {30.5, 18.25}, 8);
  ASSERT_EQ(S_OK, leader->CreateAssociativePosition(text, nullptr, ZolAssOnElement));
  leader->SetMoveType(1);  // it moves as a whole with its note
  Select({text, note});
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolViewerDriver::Click(ZolMathPoint2D(10, 10));
  ZolViewerDriver::SetModifiers(0);

  // Everything goes by (x, y) except the tail of the arrow, which slides along its horizontal
  // line: it takes x and keeps y = 0.
  const auto expectMoved = [&](double x, double y) {
    EXPECT_POINT(20 + x, 20 + y, text->GetPosition());
    EXPECT_POINT(x, 0, arrow->GetPoint(1));  // on its line
    EXPECT_POINT(20 + x, 20 + y, arrow->GetPoint(2));
    EXPECT_POINT(60 + x, y, note->GetPosition());
    EXPECT_POINT(30.5 + x, 18.25 + y, leader->GetPoint(1));
  };
  Drag(text, {8, 4});
  expectMoved(8, 4);
  Drag(note, {2, 5});
  expectMoved(10, 9);
  // Now the arrow is dragged by its own middle, from (20, 14.5) to (16, 10). Its head must still
  // be at the text afterwards.
  ZolViewerDriver::Drag(arrow->GetPoint(1) + (arrow->GetPoint(2) - arrow->GetPoint(1)) * 0.5, {16, 10});
  EXPECT_POINT(text->GetPosition().GetX(), text->GetPosition().GetY(), arrow->GetPoint(2));
  // One undo for each of the three drags.
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(ZolEngine::Undo());
  expectMoved(0, 0);
}

TEST_F(AnnotationMovesTest, TextsOfSeveralViewsMoveByTheSameWayOnTheSheet)
{
  SetOption("SnapToPaperGridSetting", 0);
  // The view is turned by 90 degrees and has a scale of 2. A way on the sheet is turned back and
  // halved to become one in the view: (8, 6) gives (6, -8) and then (3, -4).
  const ZolIView_var turned = ZolDrawingDriver::AddView(sheet, 1, {30, 20}, ZolPI / 2, 2);
  const ZolIDrwText_var text = AddText(-30, 10);
  const ZolIDrwText_var inTurned = ZolIAnnBaseFactory_var(turned)->CreateText(0, 0, "Hello");
  Select({text});
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  // The text of the turned view still stands level on the sheet and keeps its size. It starts at
  // (30, 20), so this click is inside it.
  ZolViewerDriver::Click(ZolMathPoint2D(35, 18));
  ZolViewerDriver::SetModifiers(0);
  Drag(text, {8, 6});
  EXPECT_POINT(-22, 16, text->GetPosition());
  EXPECT_POINT(3, -4, inTurned->GetPosition());
  // The other text is dragged this time; the place clicked before has moved from (35, 18) to (43,
  // 24), and the way leads back.
  ZolViewerDriver::Drag({43, 24}, {35, 18});
  EXPECT_POINT(-30, 10, text->GetPosition());
  EXPECT_POINT(0, 0, inTurned->GetPosition());
}

TEST_F(AnnotationMovesTest, ATextOnAHotPointGoesToTheOthers)
{
  // The text hangs on the bottom left corner of the other, which takes up x from 0 to 10.5 and y
  // from -3.5 to 0.
  const ZolIDrwText_var held = AddText(0, 0), text = AddText(0, -3.5);
  ASSERT_EQ(S_OK, text->CreateAssociativePosition(held, 0, 1, ZolAssOnAnnotation, ZolAssOnHotPoint));
  Select({text});
  ZolViewerDriver::MoveTo(GetMiddle(text));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(5, -7));
  // It keeps outside the text that it hangs on.
  const struct {
    // The position is now the hot point and no longer the top left corner of the text, so the
    // middle is compared as well. On the right side the hot point is (10.5, -1.75); the text
    // begins there and has its middle 5.25 further on, at 15.75.
    ZolMathPoint2D cursor, hotPoint, middle;
  } steps[] = {{{6, -5}, {5.25, -3.5}, {5.25, -5.25}},
               {{14, -2}, {10.5, -1.75}, {15.75, -1.75}},
               {{5, 9}, {5.25, 0}, {5.25, 1.75}}};
  for (const auto& [cursor, hotPoint, middle] : steps) {
    ZolViewerDriver::MoveTo(cursor);
    EXPECT_POINT(hotPoint.GetX(), hotPoint.GetY(), text->GetPosition());
    EXPECT_POINT(middle.GetX(), middle.GetY(), GetMiddle(text));
  }
  ZolViewerDriver::Release();
  EXPECT_EQ("[Move]", GetUndoTitles());

  // A rigid link lets it go anywhere.
  ZolIDrwAssociativePosition_var link;
  text->GetAssociativePosition(link);
  link->SetLinkMode(2);
  // Hot points no longer hold the text: 5.25 + 30 is 35.25, which the grid turns into 35. The text
  // it is linked to stays where it is.
  Drag(text, {30, 30});
  EXPECT_POINT(35, 30, text->GetPosition());
  EXPECT_POINT(0, 0, held->GetPosition());
}

TEST_F(AnnotationMovesTest, AnAgentCanLoseTheHandleThatMovesItsText)
{
  const ZolIDrwText_var text = AddText(0, 0);
  // The agent is asked for directly and not through a selection, so the test has to end it itself.
  auto* const agent =
      dynamic_cast<ZolDrwAnnotManipAgent*>(ZolIEditMove2D_var(text)->Translate(GetPath(text)));
  ASSERT_TRUE(ZolViewerDriver::ReachHandle("Rotate"));
  ASSERT_EQ(1, agent->GetTranslationManipulatorList()->Size());
  // The list counts from 1, and its one entry is taken out here. RunPending then lets postponed
  // work finish before the size is read again.
  agent->RemoveTranslationManipulator(
      dynamic_cast<ZolCommand*>((*agent->GetTranslationManipulatorList())[1]));
  ZolEngine::RunPending();
  EXPECT_EQ(0, agent->GetTranslationManipulatorList()->Size());
  // Turning has to work without the removed handle and must not shift the text.
  ASSERT_TRUE(ZolViewerDriver::DragHandle("Rotate", {3, 0}));
  EXPECT_POINT(0, 0, text->GetPosition());
  EXPECT_NE(0, text->GetAngle());
  agent->RequestDelayedDestruction();
  ZolEngine::RunPending();
}

TEST_F(AnnotationMovesTest, HandlesFollowWhateverIsUndone)
{
  const ZolIDrwText_var text = AddText(0, 0);
  Select({text});
  // Three undo steps are built up: this drag, the leader, and a text that is not part of the
  // selection. The undos take them back from the end, so the leader's handles are gone after the
  // second and the drag after the third.
  Drag(text, {10, 0});
  ZolEngine::Start("ZolQel2DAddLeaderCmd");
  ZolViewerDriver::Click(ZolMathPoint2D(-20, 20));
  {
    const ZolEngine::Turn turn;
    AddText(0, 30);
    ZolUndoCommand::Create("Another text");
  }
  const auto hasLeaderHandles = [] {
    const auto handles = ZolViewerDriver::Handles();
    return std::any_of(handles.begin(), handles.end(),
                       [](const ZolHandleState& handle) { return handle.name == "LeaderHandle"; });
  };
  EXPECT_TRUE(hasLeaderHandles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(hasLeaderHandles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_POINT(0, 0, GetHandle("TopLeft"));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_POINT(10, 0, GetHandle("TopLeft"));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(hasLeaderHandles());
}

// Both tests that use this list give the text a leader; without one, the handles that belong to a
// leader could not be reached.
static const char* const MovingHandles[] = {"RepTranslator", "LeaderHandle", "LdrTailTranslator1",
                                            "LdrAnchorTranslator1", "DblArwTranslator"};

/** The button stays pressed. */
static bool BeginDrag(const char* handle)
{
  // If the handle cannot be reached, no button is pressed and there is nothing to release. After
  // true, the caller has to call Release.
  const auto from = ZolViewerDriver::ReachHandle(handle);
  if (!from) return false;
  ZolViewerDriver::MoveTo(*from);
  ZolViewerDriver::Press();
  for (const double x : {10, 20, 30}) ZolViewerDriver::MoveTo(*from + ZolMathVector2D(x, -x / 2));
  return true;
}

TEST_F(AnnotationMovesTest, HandlesAreAtTheTextAfterAnUndoDuringADrag)
{
  const ZolIDrwText_var text = AddText(0, 0);
  AddLeader(text, {-10, 15}, 8);
  Select({text});
  const auto before = GetHandlePlaces();
  for (const char* const dragged : MovingHandles) {
    SCOPED_TRACE(dragged);
    ASSERT_TRUE(BeginDrag(dragged));
    // The drag is not finished yet. The undo has to take back what it has done so far, and the
    // release that follows must not move anything again.
    ZolEngine::Undo();
    ZolViewerDriver::Release();
    EXPECT_POINT(0, 0, text->GetPosition());
    for (const auto& [name, place] : GetHandlePlaces())
      EXPECT_POINT(before.at(name).GetX(), before.at(name).GetY(), place) << name;
  }
}

TEST_F(AnnotationMovesTest, TheHandlesOfALeaderGoWhenAnUndoTakesItBackDuringADrag)
{
  const ZolIDrwText_var text = AddText(0, 0);
  Select({text});
  const auto without = GetHandlePlaces();
  // Gives the leader an undo step of its own, so that undoing can take it away while one of the
  // handles is held.
  const auto addLeader = [&] {
    const ZolEngine::Turn turn;
    AddLeader(text, {-10, 15}, 8);
    ZolDfsVisuEventsToolbox::DispatchModify(text);
    ZolUndoCommand::Create("Leader");
  };
  addLeader();
  const auto with = GetHandlePlaces();
  EXPECT_LT(without.size(), with.size());
  for (const char* const dragged : MovingHandles) {
    SCOPED_TRACE(dragged);
    ASSERT_TRUE(BeginDrag(dragged));
    while (ZolIDrwEltWithLeader_var(text)->GetNumberOfLeaders()) ASSERT_TRUE(ZolEngine::Undo());
    // The mouse moves on although the held handle may belong to a leader that is gone. Afterwards
    // no handle of the leader and no cursor shape may be left over.
    ZolViewerDriver::MoveTo(ZolMathPoint2D(5, 5));
    ZolViewerDriver::Release();
    ZolViewerDriver::MoveTo(ZolMathPoint2D(-90, -70));
    EXPECT_EQ(GetHandlePlaces().size(), without.size());
    EXPECT_EQ(ZolViewerDriver::Cursor(), 0u);
    // Takes back whatever else the pass has left, so that the next handle starts with one new
    // leader.
    while (ZolEngine::Undo()) {
    }
    addLeader();
    EXPECT_EQ(GetHandlePlaces().size(), with.size());
  }
}

TEST_F(AnnotationMovesTest, HandlesGoWithTheView)
{
  const ZolIDrwText_var text = AddText(0, 0);
  AddLeader(text, {-10, 15}, 8);
  Select({text});
  const auto before = GetHandlePlaces();
  const auto expectMoved = [&](const ZolMathVector2D& way) {
    for (const auto& [name, place] : GetHandlePlaces())
      EXPECT_POINT(before.at(name).GetX() + way.GetX(), before.at(name).GetY() + way.GetY(), place) << name;
  };
  {
    const ZolEngine::Turn turn;
    // The text keeps its position within the view, yet its handles have to shift on the sheet by
    // as much as the view does.
    ZolIDftViewPositioning_var(view)->SetPosition({30, 20});
    ZolDfsVisuEventsToolbox::DispatchModify(view);
  }
  expectMoved({30, 20});
  EXPECT_TRUE(ZolEngine::Undo());
  expectMoved({0, 0});
}

TEST_F(AnnotationMovesTest, HandlesWorkInAViewThatIsTurnedAndScaled)
{
  SetOption("SnapToPaperGridSetting", 0);
  const ZolIView_var turned = ZolDrawingDriver::AddView(sheet, 1, {30, 20}, ZolPI / 2, 2);
  const ZolIDrwText_var text = ZolIAnnBaseFactory_var(turned)->CreateText(0, 0, "Hello");
  const ZolIDrwLeader_var leader = AddLeader(text, {-10, 15}, 8);
  const ZolIDrwTextProperties_var properties = text;
  // Sets a known width, from which the 24 expected after dragging BottomRight can be counted.
  properties->SetWrappingWidth(1, 20);
  ZolDfsVisuEventsToolbox::DispatchModify(text);
  ZolViewerDriver::Click(ZolMathPoint2D(35, 18));
  // To the right on the sheet is down in the view.
  const struct {
    // Ways are on the sheet, results in the view. Turned back and halved, 4 to the right is (0,
    // -2): the text goes to y = -2, or the end of the leader from 15 to 13. Likewise -4 takes the
    // start of the leader up to 2. The width grows by the full 4, because the text is level on the
    // sheet and not scaled.
    const char* handle;
    double by;
    ZolMathPoint2D position, start, end;
    double width;
  } cases[] = {{"BottomRight", 4, {0, 0}, {-0.875, 0}, {-10, 15}, 24},
               {"DblArwTranslator", 4, {0, -2}, {-0.875, 0}, {-10, 15}, 20},
               {"LdrTailTranslator1", -4, {0, 0}, {-0.875, 2}, {-10, 15}, 20},
               {"LeaderHandle", 4, {0, 0}, {-0.875, 0}, {-10, 13}, 20}};
  for (const auto& [handle, by, position, start, end, expectedWidth] : cases) {
    SCOPED_TRACE(handle);
    ASSERT_TRUE(ZolViewerDriver::DragHandle(handle, {by, 0}));
    double width = 0;
    properties->GetWrappingWidth(width);
    EXPECT_NEAR(expectedWidth, width, 1e-4);
    EXPECT_POINT(position.GetX(), position.GetY(), text->GetPosition());
    // The start is halfway down the left side of the text, 1.75 on the sheet. Halved by the scale
    // that is 0.875, and it lies along x because the view is turned.
    EXPECT_POINT(start.GetX(), start.GetY(), leader->GetPoint(0));
    EXPECT_POINT(end.GetX(), end.GetY(), leader->GetPoint(1));
    // Brings back the state from which each case counts.
    EXPECT_TRUE(ZolEngine::Undo());
  }
}

TEST_F(AnnotationMovesTest, TheFrameAroundAnAnnotationIsWhereAnUndoDuringADragHasLeftIt)
{
  const ZolIView_var detail =
      ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Bolt");
  ZolIAnnBaseFactory_var(detail)->CreateText(0, 0, "M8");
  drawing->SetCurrentSheet(sheet);
  ZolBaseUnknown_var label;
  ZolIAnnBaseFactory_var(view)->Create2DSymbol(detail, {20, 40}, label);
  const ZolBaseUnknown_var text = AddText(60, 10);
  AddLeader(text, {50, -20}, 8);
  // Returns the points of the last matching frame, or an empty list if there is none.
  const auto getFrame = [] {
    std::vector<ZolMathPoint2D> frame;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (dynamic_cast<ZolDrwAnnot2DBoxManipulatableProxy*>(record.object)) frame = record.GetPoints();
    return frame;
  };
  // One case moves its annotation and the other turns it, so the frame has to be restored in both
  // place and direction.
  const std::pair<ZolBaseUnknown_var, const char*> cases[] = {{label, "MoveBoxFill"}, {text, "Rotate"}};
  for (const auto& [annotation, handle] : cases) {
    SCOPED_TRACE(handle);
    Select({annotation});
    const std::vector<ZolMathPoint2D> before = getFrame();
    const std::optional<ZolMathPoint2D> start = ZolViewerDriver::ReachHandle(handle);
    ASSERT_TRUE(start);
    ZolViewerDriver::MoveTo(*start);
    ZolViewerDriver::Press();
    for (int i = 1; i < 4; ++i) ZolViewerDriver::MoveTo(*start + ZolMathVector2D(5, -5) * i);
    // Without a frame both lists would be empty and this would fail, so the comparison after the
    // release cannot pass for want of one.
    EXPECT_NE(before, getFrame());
    // The undo comes with the button still down, and the release must not bring back the dragged
    // frame.
    EXPECT_TRUE(ZolEngine::Undo());
    ZolViewerDriver::Release();
    EXPECT_EQ(before, getFrame());
  }
}
