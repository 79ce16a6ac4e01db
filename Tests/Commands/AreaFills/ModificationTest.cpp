/*
 * Covers two commands that work on existing fills: one gives a fill another profile, the other
 * combines two fills into new ones. The first asks for a fill and then detects the profile as
 * creation does; the second asks for two fills in turn. In both, the state tells which question is
 * open, and an empty state means that the command has ended. Many tests check what must stay
 * unchanged when an answer does not fit.
 */
#include "AreaFillTest.h"
#include "ZolDlgDriver.h"
#include "ZolDlgNotify.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolIDrwAreaFill.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIDrwPattern.h"
#include "ZolISpecObject.h"
#include "ZolPropertiesToolbar.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolViewerDriver.h"

/** Two profiles beside each other, the left one filled. */
class AreaFillModification : public AreaFillTest {
protected:
  // The order matters. The fill is made while the toolbar says dotted, and the toolbar is reset
  // afterwards, so "dotted" in a result shows that the fill kept its own pattern. The selection is
  // emptied because a selected fill would be taken by the command at once, and the undo list is
  // cleared so that it holds just the steps of the test.
  AreaFillModification()
  {
    AddBox(view, {0, 0}, 40, 20);
    AddBox(view, {50, 0}, 30, 20);
    ZolPropertiesToolbar::Find()->Choose(DrwPatternDescription(DrwPatternDescription::Dotting));
    // The base class is named because the Start of this class runs the modification command.
    AreaFillTest::Start("ZolAreaFillCreationCmd");
    Click(5, 5);
    ZolPropertiesToolbar::Find()->Choose(DrwPatternDescription());
    ZolSktEditorToolbox::EmptySO();
    ZolEngine::ClearUndo();
  }
  static void Start() { AreaFillTest::Start("ZolAreaFillModificationCmd"); }
  static void Click(double x, double y) { ZolViewerDriver::Click(ZolMathPoint2D(x, y)); }
};

TEST_F(AreaFillModification, AFillGoesToAnotherProfile)
{
  Start();
  EXPECT_EQ("AreaFillSelection", GetState());
  Click(60, 5);
  // The right profile is closed but holds no fill, so the command goes on asking.
  EXPECT_EQ("AreaFillSelection", GetState()) << "there is no fill";
  Click(10, 10);
  EXPECT_EQ("AutomaticDetection", GetState());
  Click(60, 5);
  // 30 * 20, and still one fill: it has moved, and no second one was made.
  EXPECT_EQ("600 dotted", GetFills());
  EXPECT_EQ("", GetState());
  EXPECT_EQ("[Area Fill Modification]", GetUndoTitles().substr(0, 26));
  // Goes back as far as possible, so the fill must be on its first profile again, however many
  // steps the command left.
  while (ZolEngine::Undo()) {
  }
  EXPECT_EQ("800 dotted", GetFills());
  while (ZolEngine::Redo()) {
  }
  EXPECT_EQ("600 dotted", GetFills());

  // The selected fill is taken at once; its profile can be selected too.
  ZolSktEditorToolbox::PutElemInSO(GetFill(view), ZolQeuEditorToolbox::SelectedSet, ZolQeuEditorToolbox::Add);
  Start();
  EXPECT_EQ("AutomaticDetection", GetState());
  EXPECT_TRUE(ZolEngine::PressPalette("IsolateAgentResource"));
  EXPECT_TRUE(ZolEngine::PressPalette("WithProfileSelection"));
  for (const ZolMathPoint2D& side : {ZolMathPoint2D(30, 0), {40, 5}, {30, 20}, {0, 10}})
    ZolViewerDriver::Click(side);
  // The four sides of the left box are selected, so this click asks for the area within them.
  Click(20, 10);
  EXPECT_EQ("800 dotted free", GetFills());
}

TEST_F(AreaFillModification, NothingChangesWithoutAProfile)
{
  AddBox(other, {0, 0}, 20, 20);
  const struct {
    const char* what;
    std::function<void()> act;
    // The state expected after the action. Undo and the loss of the fill lead back to the question
    // for a fill; the other actions end the command.
    const char* state;
  } cases[] = {
      {"outside", [] { Click(90, 60); }, ""},
      {"in another view", [] { Click(-70, -50); }, ""},
      {"escape", [] { ZolEngine::Escape(); }, ""},
      {"undo", [] { ZolEngine::Undo(); }, "AreaFillSelection"},
      {"deleted", [this] { Delete(GetFill(view)); }, "AreaFillSelection"},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    Start();
    Click(10, 10);
    c.act();
    EXPECT_EQ(c.state, GetState());
    // Ends the command in the cases where it still waits for a fill; otherwise the next start
    // would come while it is running.
    ZolEngine::Escape();
    EXPECT_EQ(c.what == std::string("deleted") ? "" : "800 dotted", GetFills());
  }
}

// ---- two fills

class AreaFillCombination : public AreaFillTest {
protected:
  // The numbers are handed to the command as its argument and choose the operation.
  enum Operation { Add = 1, Subtract = 2, Intersect = 3 };

  ZolBaseUnknown_var Fill(double left, double bottom, double right, double top, const ZolIView_var& in) const
  {
    // Made from bare corners and without a pattern, so it reads as "plain free" in GetFills.
    return ZolTake(ZolIDrwDressUpFactory_var(in)->CreateAreaFill(
        {{left, bottom}, {right, bottom}, {right, top}, {left, top}}, nullptr));
  }
  static void Combine(Operation operation, const ZolMathPoint2D& first, const ZolMathPoint2D& second)
  {
    // The first click gives the fill that is kept or cut, the second the one that is added or
    // taken away.
    AreaFillTest::Start("ZolDrwAreaFillBooleanOpCmd", operation);
    ZolViewerDriver::Click(first);
    ZolViewerDriver::Click(second);
  }
};

TEST_F(AreaFillCombination, TwoFillsBecomeNewOnes)
{
  const struct {
    Operation operation;
    const char *fills, *undoTitle;
    // How many elements are selected afterwards: as many as there are new fills.
    int selected;
  } cases[] = {{Add, "1400 plain free", "[Add Area Fills]", 1},
               {Subtract, "200 plain free, 200 plain free", "[Subtract Area Fills]", 2},
               {Intersect, "400 plain free", "[Intersect Area Fills]", 1}};
  for (const auto& c : cases) {
    // 40 * 20 = 800 and 20 * 50 = 1000, with 20 * 20 = 400 in common. Added that makes 1400.
    // Subtracting cuts through the first one and leaves two pieces of 10 * 20.
    const ZolBaseUnknown_var first = Fill(0, 0, 40, 20, view), second = Fill(10, -5, 30, 45, view);
    ZolEngine::ClearUndo();
    // Each point lies in one of the two fills only, so it is clear which one is meant.
    Combine(c.operation, {5, 10}, {20, 40});
    EXPECT_EQ(c.fills, GetFills());
    EXPECT_EQ(c.undoTitle, GetUndoTitles().substr(0, std::string(c.undoTitle).size()));
    EXPECT_EQ(c.selected, CountSelected());
    EXPECT_EQ("", GetState());
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("800 plain free, 1000 plain free", GetFills());
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(c.fills, GetFills());
    while (const ZolBaseUnknown_var fill = GetFill(view)) Delete(fill);
  }
}

TEST_F(AreaFillCombination, WithoutAnOperationTheyAreAdded)
{
  Fill(0, 0, 40, 20, view);
  Fill(10, -5, 30, 45, view);
  // 0 is none of the operations; the command adds and leaves an entry in the log. With 4 it does
  // not start at all.
  Combine(Operation(0), {5, 10}, {20, 40});
  EXPECT_EQ("1400 plain free", GetFills());
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  AreaFillTest::Start("ZolDrwAreaFillBooleanOpCmd", 4);
  EXPECT_EQ("", GetState());
  EXPECT_TRUE(ZolCheckLog::Expect("", "Not supported"));
}

TEST_F(AreaFillCombination, WhatCannotBeCombinedStays)
{
  Fill(0, 0, 20, 20, view);
  Fill(20, 0, 40, 20, view);  // beside it
  Fill(60, 0, 80, 20, view);  // apart
  Fill(-10, 0, 10, 20, other);
  const std::string before = GetFills();
  // These two are apart, so the second is not accepted. The command goes on asking without a
  // message, as it does for the first fill itself and for one in another view.
  Combine(Intersect, {10, 10}, {70, 10});
  EXPECT_EQ("AreaFillOp2State", GetState());
  ZolViewerDriver::Click(ZolMathPoint2D(10, 10));  // itself
  ZolViewerDriver::Click(ZolMathPoint2D(-85, -50));
  EXPECT_EQ("AreaFillOp2State", GetState());
  EXPECT_EQ("", GetMessage());
  // This one shares the side at x = 20 with the first and is accepted, but the common area is
  // empty. Now there is a message, and the command ends with both fills untouched.
  ZolViewerDriver::Click(ZolMathPoint2D(30, 10));
  EXPECT_EQ("1 AreaFillBooleanOp", GetMessage());
  EXPECT_EQ("Intersect Area Fills", ZolDlgDriver::Messages().back().title);
  EXPECT_EQ("The area fills have no area in common.", ZolDlgDriver::Messages().back().text);
  EXPECT_EQ("", GetState());
  EXPECT_EQ(before, GetFills());
  EXPECT_EQ(0, CountSelected());

  // A first one that is deleted is asked for again.
  Combine(Add, {10, 10}, {90, 60});
  Delete(GetFill(view));
  EXPECT_EQ("AreaFillOp1State", GetState());
  ZolEngine::Escape();

  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  AreaFillTest::Start("ZolDrwAreaFillBooleanOpCmd", Add);
  EXPECT_EQ("", GetState());
  // The message about the empty intersection was the first; the lock adds the second.
  EXPECT_EQ(2u, ZolDlgDriver::Messages().size()) << "the view is locked";
}

TEST_F(AreaFillModification, TheWayOfDetectionIsChosenBeforeTheFill)
{
  for (const char* mode : {"WithProfileSelection", "Automatic"}) {
    SCOPED_TRACE(mode);
    Start();
    EXPECT_TRUE(ZolEngine::PressPalette(mode));
    // Two presses switch it on and off again, and neither may disturb the question for the fill.
    EXPECT_TRUE(ZolEngine::PressPalette("IsolateAgentResource"));
    EXPECT_TRUE(ZolEngine::PressPalette("IsolateAgentResource"));
    EXPECT_EQ("AreaFillSelection", GetState());
    Click(10, 10);
    EXPECT_EQ(mode == std::string("Automatic") ? "AutomaticDetection" : "ManualSelection", GetState());
    ZolEngine::Escape();
  }
}

TEST_F(AreaFillModification, AFillStaysInItsView)
{
  AddBox(other, {0, 0}, 20, 20);
  Start();
  EXPECT_TRUE(ZolEngine::PressPalette("WithProfileSelection"));
  Click(10, 10);
  EXPECT_EQ("ManualSelection", GetState());
  // The four sides of the box in the other view, which lies at (-80, -60). Although they form a
  // closed profile, the click inside brings the question, and "no" ends the command with the fill
  // where it was.
  for (const ZolMathPoint2D& side : {ZolMathPoint2D(-70, -60), {-60, -50}, {-70, -40}, {-80, -50}})
    ZolViewerDriver::Click(side);
  ZolDlgDriver::QueueAnswer(ZolDlgNotify::AnswerNo);
  Click(-70, -50);
  EXPECT_EQ("", GetState());
  EXPECT_EQ("800 dotted", GetFills());
  EXPECT_EQ("", GetFills(other));
}
