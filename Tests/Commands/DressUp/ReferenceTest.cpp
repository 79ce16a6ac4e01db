/*
 * Plays the user of the center line and thread commands by clicks, and compares the lines that
 * result, the undo titles and the messages. A command with a reference waits in "State1" for a
 * circle or a place and in "State2" for the element that gives the direction; an empty state means
 * that it has ended. Circles that are selected beforehand skip "State1". What is drawn piles up
 * within a test, so rounds that compare lines undo the last result first.
 */
#include "DressUpTest.h"
#include "ZolDrawingDriver.h"
#include "ZolDressUpObject.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolPropertiesToolbar.h"
#include "ZolViewerDriver.h"

/** Center lines and threads that are turned to another element, and threads without it. */
class ReferenceTest : public DressUpTest {
protected:
  static void Start(const char* command = "Zol2DBaseCenterLineRefCmd") { ZolEngine::Start(command); }
  static constexpr const char* Threads = "Zol2DBaseThreadCmd";
  static constexpr const char* ThreadsWithReference = "Zol2DBaseThreadRefCmd";
};

// The branches reach 2 beyond the circle, so radius 10 gives 12. The angles fit the direction from
// the reference to the circle: from (0, -40) up to the origin is 90, from (40, 0) back to it is
// 180. The line gives its own slope, 45.
TEST_F(ReferenceTest, APointALineOrACircleTurnsTheLines)
{
  AddCircle({0, 0}, 10);
  AddPoint({0, -40});
  AddLine({50, 50}, {90, 90});
  AddCircle({40, 0}, 5);
  for (const auto& [at, line] :
       {std::pair(Point(0, -40), "0,0: 12 at 90"), std::pair(Point(70, 70), "0,0: 12 at 45"),
        std::pair(Point(45, 0), "0,0: 12 at 180")}) {
    Start();
    Click({10, 0});
    EXPECT_EQ("State2", GetState());
    Click(at);
    EXPECT_EQ("", GetState());
    EXPECT_EQ(line, GetLines());
    EXPECT_EQ("[Center Line with Reference Creation]", GetUndoTitles());
    // Without this the lines of the next round would be listed beside the old ones.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("", GetLines());
  }
  EXPECT_EQ("", GetWarnings());
}

TEST_F(ReferenceTest, SelectedCirclesAreTurnedTogetherAndStayWithTheirReference)
{
  const ZolBaseUnknown_var line = AddLine({50, 50}, {50, 90}), first = AddCircle({0, 0}, 5),
                           second = AddCircle({30, 0}, 5), third = AddCircle({60, 0}, 5);
  Select({*GetPath(first), *GetPath(second), *GetPath(third)});
  Start();
  EXPECT_EQ("State2", GetState());
  // A circle that is deleted while the command waits drops out of the set, and the command goes on
  // with the others.
  Delete(second);
  EXPECT_EQ("State2", GetState()) << "two are left";
  Click({50, 70});
  EXPECT_EQ("0,0: 7 at 90; 60,0: 7 at 90", GetLines());
  Delete(line);
  Move(first, {0, 20});
  EXPECT_EQ("0,20: 7 at 90; 60,0: 7 at 90", GetLines()) << "without the line they keep their direction";

  Select({});
  Start();
  // This place is on the circle by 3, 4 and 5, and off the horizontal and vertical lines that
  // already cross it.
  Click({63, 4});
  // The only chosen circle is gone, so the command asks for one again instead of ending.
  Delete(third);
  EXPECT_EQ("State1", GetState());
  ZolEngine::Escape();
}

TEST_F(ReferenceTest, ANewPointGoesWithoutItsLines)
{
  AddLine({50, 50}, {50, 90});
  Start();
  // No element is here, so the command makes a point to carry the lines: three in the view instead
  // of two. Escape takes it away and leaves no undo step.
  Click({-30, 0});
  EXPECT_EQ(3, ZolDrawingDriver::CountChildren(view, "Point"));
  ZolEngine::Escape();
  EXPECT_EQ(2, ZolDrawingDriver::CountChildren(view, "Point"));
  EXPECT_EQ("", GetUndoTitles());

  Start();
  Click({-30, 0});
  // While the command runs, an undo takes back the point only, and another place can be clicked.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("State1", GetState());
  Click({-30, 10});
  Click({50, 70});
  EXPECT_EQ("-30,10: 7 at 90", GetLines());
  EXPECT_EQ(3, ZolDrawingDriver::CountChildren(view, "Point"));
  EXPECT_EQ("PureKavrel",
            ZolSysDynamicCast<ZolFeatureObject>(view)->FindChild<ZolCenterLineObject>()->GetOwnerTag());
}

TEST_F(ReferenceTest, TheReferenceLiesInTheSameView)
{
  // The other view has its origin at (200, 0), so the click at (200, 20) below meets this line.
  ViewTest::AddLine(other, {0, 0}, {0, 50});
  AddCircle({0, 0}, 10);
  AddCircle({0, 50}, 5);
  for (const char* const command : {"Zol2DBaseCenterLineRefCmd", ThreadsWithReference}) {
    Start(command);
    Click({10, 0});
    Click({200, 20});
    EXPECT_EQ("State2", GetState());
    EXPECT_EQ("", GetLines());
    Click({0, 55});
    EXPECT_EQ("", GetState()) << "a circle after a line that was refused";
    EXPECT_TRUE(ZolEngine::Undo());
  }
  EXPECT_EQ("", GetWarnings());
}

TEST_F(ReferenceTest, AThreadTakesACircleAlsoWhereACenterLineCrossesIt)
{
  AddCircle({0, 0}, 40);
  AddCircle({20, 0}, 8.5);
  Start("Zol2DBaseCenterLineCmd");
  // The horizontal center line now runs from -42 to 42 and passes through (28.5, 0), where the
  // small circle is clicked next. The thread command has to take the circle there.
  Click({0, 40});
  Start(Threads);
  Click({28.5, 0});
  EXPECT_EQ("0,0: 42; tap 20,0: 12", GetLines());
}

TEST_F(ReferenceTest, TapsAndThreadsStandOnCircles)
{
  const ZolBaseUnknown_var first = AddCircle({0, 0}, 8.5), second = AddCircle({50, 0}, 8.5);
  // Radius of the thread's circle, read from the first center line object that the view holds.
  const auto getDepth = [this] {
    const auto* const holder = ZolSysDynamicCast<ZolFeatureObject>(view);
    return holder->FindChild<ZolCenterLineObject>()->GetThreadCircle()->radius;
  };
  Start(Threads);
  EXPECT_EQ(ZolListValZolUnicodeString{"Thread"}, ZolPropertiesToolbar::Find()->GetStyleTypes());
  Click({8.5, 0});
  EXPECT_EQ("tap 0,0: 12", GetLines());
  // For a tap the circle is the inner one: 8.5 / 0.85 = 10 is the thread's radius, and the lines
  // end 2 beyond that, at 12. For a thread the circle is the outer one: its inner radius is 8.5 *
  // 0.85, and the lines end at 10.5.
  EXPECT_NEAR(10, getDepth(), 1e-9);
  EXPECT_TRUE(ZolEngine::Undo());

  Start(Threads);
  EXPECT_TRUE(ZolEngine::PressPalette("Thread"));
  ZolEngine::Escape();
  Select({*GetPath(first), *GetPath(second)});
  // With circles selected the command needs no click, and both threads form one undo step.
  Start(Threads);
  EXPECT_EQ("thread 0,0: 10.5; thread 50,0: 10.5", GetLines()) << "the last choice";
  EXPECT_NEAR(8.5 * 0.85, getDepth(), 1e-9);
  EXPECT_EQ("[Thread Creation]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(0, ZolFrmEditor::GetCurrentEditor()->GetSDO()->GetSize());

  // Each of the two commands has its own choice.
  Select({});
  Start(ThreadsWithReference);
  Click({8.5, 0});
  Click({58.5, 0});
  EXPECT_EQ("tap 0,0: 12 at 180", GetLines());
  EXPECT_TRUE(ZolEngine::Undo());
  Start(ThreadsWithReference);
  Click({8.5, 0});
  // The kind can still be changed between the two clicks; the chosen circle is kept.
  EXPECT_TRUE(ZolEngine::PressPalette("Thread"));
  EXPECT_EQ("State2", GetState());
  Click({58.5, 0});
  EXPECT_EQ("thread 0,0: 10.5 at 180", GetLines());
}

TEST_F(ReferenceTest, TheUserIsToldOnceWhatWentWrong)
{
  const ZolBaseUnknown_var first = AddCircle({0, 0}, 5), second = AddCircle({30, 0}, 5);
  const struct {
    const char *command, *failed, *loose;
  } cases[] = {{Threads, "ZolQavThreadCreationFailed", "ZolQavThreadNonAssoc"},
               {ThreadsWithReference, "ZolQavThreadCreationFailed", "ZolQavThreadNonAssoc"},
               {"Zol2DBaseCenterLineRefCmd", "ZolQavCenterLineCreationFailed", "ZolQavCtrlNonAssoc"}};
  // Two circles are dressed up in every round, yet the whole text must equal a single key, so a
  // message for each circle would fail here.
  for (const auto& c : cases)
    for (const bool isLoose : {false, true}) {
      ZolDrawingDriver::SetDressUpResult(isLoose ? ZolDrawingDriver::DressUpIsLoose
                                                 : ZolDrawingDriver::DressUpFails);
      Select({*GetPath(first), *GetPath(second)});
      Start(c.command);
      // Only the commands with a reference wait; the plain one has ended with the selection. (33,
      // 4) is on the second circle, off its horizontal and vertical lines.
      if (GetState() == "State2") Click({33, 4});  // beside the lines that are there
      EXPECT_EQ("", GetState());
      EXPECT_EQ(isLoose ? c.loose : c.failed, GetWarnings()) << c.command;
    }
}
