/*
 * Takes away what the text command has made or works on, by undo, deletion or the closing of its
 * window, and checks that the command falls back to a proper state or ends. The tests bring the
 * command to a certain state, take something away and then make a text with MakeText. What is left
 * in the view is compared by Describe or GetStrings, and the undo stack is often run down to show
 * that no extra step or object remains. Several tests put a TestCommand on top to do the same
 * while the text command is suspended.
 */
#include "TestCommand.h"
#include "TestWindows.h"
#include "TextsTest.h"
#include "ZolDrawingDriver.h"
#include "ZolIDrawing.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolNeighboursDriver.h"
#include "ZolQelAnchorPointManager.h"
#include "ZolQelVIDWarningDialogBox.h"
#include "ZolVidDriver.h"
#include "ZolViewerDriver.h"
#include "ZolViewerEvents.h"

/** The text command, while what it has made or works on comes and goes. */
class LostTextTest : public TextsTest {
protected:
  /** The texts of the view, with their leaders. */
  std::string Describe() const
  {
    // String, position and the end of the leader on its element go into one string, so two ways of
    // making a text are compared at once.
    std::string all;
    for (const ZolIDrwText_var& text : GetTexts()) {
      all += text->GetString().ToUtf8() + testing::PrintToString(text->GetPosition());
      if (const ZolIDrwLeader_var leader = ZolIDrwEltWithLeader_var(text)->GetLeader(1))
        all += " from " + testing::PrintToString(leader->GetPoint(1));
    }
    return all;
  }
  /** From where the command waits for the first click. */
  void MakeText(bool withLeader)
  {
    // With a leader this click picks the element and the next one places the text, so something
    // has to lie at (20, 0). Without one, this click places the text.
    PressAndRelease({20, 0});
    if (withLeader) PressAndRelease({33, 47});
    Type("Alpha");
    PressInFreeSpace();
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
  }
  // Gives the argument with which the command is started: 0 for a text with leader, 1 for one
  // without.
  static int WithLeader(bool withLeader) { return withLeader ? 0 : 1; }
};

TEST_F(LostTextTest, AnUndoneTryLeavesNoTrace)
{
  other = ZolDrawingDriver::AddView(sheet, 1, {0, -100});
  AddLine(other, {0, 0}, {50, 0});
  AddLine(view, {0, 0}, {50, 0});
  AddLine(view, {-50, 0}, {-20, 30});
  sheet->SetCurrentView(view);
  SetOption("SnapOnDirectionSetting", 1);
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Shift);  // a leader stays on the line on which it has snapped
  // The first try does nothing before the text is made, so its result is the measure for the
  // others. Each of these clicks at its first point, passes over its points and is undone.
  const struct {
    const char* what;
    std::vector<ZolMathPoint2D> points;
  } tries[] = {{"none", {}},
               {"in another view", {{20, -100}, {20, -80}}},
               {"along a line", {{-40, 10}, {-10, 40}, {0, 50}}},
               {"in free space", {{-40, 50}, {-40, 70}}}};
  for (const bool withLeader : {true, false}) {
    std::string expected;
    for (const auto& [what, points] : tries) {
      SCOPED_TRACE(what);
      StartTextCommand(WithLeader(withLeader));
      if (!points.empty()) {
        PressAndRelease(points[0]);
        for (const ZolMathPoint2D& point : points) ZolViewerDriver::MoveTo(point);
        EXPECT_TRUE(ZolEngine::Undo());
      }
      MakeText(withLeader);
      // Set once for each kind of text, in the round without a try.
      if (expected.empty()) expected = Describe();
      EXPECT_EQ(expected, Describe());
      while (ZolEngine::Undo()) continue;
      EXPECT_EQ("", Describe());
    }
  }
  // The keys are held by the driver and not by the fixture, so they have to be released here.
  ZolViewerDriver::SetModifiers(0);
}

TEST_F(LostTextTest, UndoAndRedoTakeTheWarningBack)
{
  AddLine(view, {0, 0}, {50, 0});
  SetOption("ShowWarningSelectionOutAssembly", 1);
  ZolNeighboursDriver::SetInAssemblyContext(false);
  const auto findBox = [] { return ZolVidDriver::FindWindow("WarningAssembly"); };
  for (const bool withLeader : {true, false}) {
    StartTextCommand(WithLeader(withLeader));
    const std::string start = GetState();
    // Both ways lead back to the state before the click and close the box. The result of the call
    // doesn't matter, only where the command stands afterwards.
    for (bool (*const act)() : {&ZolEngine::Undo, &ZolEngine::Redo}) {
      PressAndRelease({20, 0});
      EXPECT_EQ("WarningState", GetState());
      EXPECT_TRUE(findBox());
      act();
      EXPECT_EQ(start, GetState());
      EXPECT_FALSE(findBox());
    }
    PressAndRelease({20, 0});
    // Closing the box by its button accepts the click that raised it: the command goes on to the
    // place of the text, or straight to its edition if there is no leader.
    EXPECT_TRUE(ZolVidDriver::PressStandardButton(findBox(), ZolQelVIDWarningDialogBox::Close));
    EXPECT_EQ(withLeader ? "WaitPointState" : "WaitEditState", GetState());
    ZolEngine::Escape();
  }
}

TEST_F(LostTextTest, ATextThatFollowsTheMouseIsNotEditedAfterAnotherCommand)
{
  AddLine(view, {0, 0}, {50, 0});
  StartTextCommand(WithLeader(true));
  PressAndRelease({20, 0});
  ZolViewerDriver::MoveTo(ZolMathPoint2D(40, 40));
  // The other command comes while the text still hangs on the mouse. When it ends, the text
  // command must go on waiting for the place and not open the editor or show handles.
  TestCommand::Start("Above", nullptr, ZolSharedCommand);
  ZolEngine::Escape();
  EXPECT_EQ("WaitPointState", GetState());
  EXPECT_FALSE(GetDialog());
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  ZolEngine::Escape();
  // The log is shared by all test commands, so it is emptied for whoever comes next.
  TestCommand::log.clear();
}

TEST_F(LostTextTest, AnotherTextIsMadeInPlaceOfADeletedOne)
{
  AddLine(view, {0, 0}, {50, 0});
  // The three things that can be lost: a text whose editor is open, a text that still follows the
  // mouse, and only the leader of such a text, which takes the text with it.
  enum Lost { EditedText, UnplacedText, LeaderOfUnplacedText };
  for (const Lost lost : {EditedText, UnplacedText, LeaderOfUnplacedText})
    for (const bool isSuspended : {false, true}) {
      SCOPED_TRACE(testing::Message() << lost << isSuspended);
      const bool withLeader = lost != EditedText;
      StartTextCommand(WithLeader(withLeader));
      const std::string start = GetState();
      PressAndRelease({30, 0});
      if (withLeader)
        ZolViewerDriver::MoveTo(ZolMathPoint2D(40, 40));
      else
        Type("Beta");
      if (isSuspended) TestCommand::Start("Above", nullptr, ZolSharedCommand);
      const ZolIDrwText_var text = GetTexts().back();
      Delete(lost == LeaderOfUnplacedText ? ZolBaseUnknown_var(ZolIDrwEltWithLeader_var(text)->GetLeader(1))
                                          : ZolBaseUnknown_var(text));
      if (isSuspended) ZolEngine::Escape();
      // With or without a command on top, the command is back where it waits for its first click,
      // so MakeText can begin.
      EXPECT_EQ(start, GetState());
      EXPECT_FALSE(GetDialog());
      EXPECT_TRUE(ZolViewerDriver::Handles().empty());
      MakeText(withLeader);
      EXPECT_EQ("[Alpha]", GetStrings());
      while (ZolEngine::Undo()) continue;
      EXPECT_EQ("", GetStrings());
    }
  TestCommand::log.clear();
}

TEST_F(LostTextTest, ARepeatedCommandEndsWithItsWindow)
{
  ZolFrmWindow* const rest = GetCurrentWindow();
  for (const bool isTyping : {true, false}) {
    SCOPED_TRACE(isTyping);
    {
      const ZolEngine::Turn turn;
      // Each round closes its window, so it needs a drawing of its own, and the fixture's view is
      // set to the new one for AddText.
      view = ZolDrawingDriver::AddView(ZolDrawingDriver::NewDrawing()->GetCurrentSheet(), 1, {0, 0});
      AddText({20, 0}, "Beta");
    }
    ZolFrmWindow* const closed = GetCurrentWindow();
    StartTextCommand();
    // In repeat mode the command does not end with its text, so only the closing of the window can
    // end it.
    dynamic_cast<ZolStateCommand*>(ZolEngine::GetActiveCommand())->SetRepeatMode(1);
    // The point lies in the text at (20, 0), so the new text hangs on it and its anchor points are
    // shown.
    PressAndRelease({21, -1});
    EXPECT_TRUE(ZolQelAnchorPointManager::GetManager(0));
    Type("Alpha");
    if (!isTyping) PressInFreeSpace();
    {
      const ZolEngine::Turn turn;
      closed->RequestDelayedDestruction();
    }
    EXPECT_FALSE(ZolQelAnchorPointManager::GetManager(0));
    ShowWindow(rest);
    // A click in the window that is left must not reach a command that worked in the closed one.
    PressAndRelease({30, 0});
    EXPECT_EQ("", GetState());
    EXPECT_FALSE(GetDialog());
  }
}

TEST_F(LostTextTest, TheEditionOfADeletedTextEnds)
{
  const ZolIDrwText_var text = AddText({0, 0});
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(4, -1.75));
  Type("Beta");
  Delete(text);
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_FALSE(GetDialog());
  EXPECT_EQ("", GetStrings()) << "it does not come back with what was typed";
  // Only the deletion is taken back, and what was typed before it is still in the text.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[Beta]", GetStrings());
}
