/*
 * Drags lines by their ends and by the middle with simulated mouse events and compares where the
 * ends come to rest. LineAgentTest::Add makes a line, an agent on it and an Owner that hears its
 * notifications; the command owns the agent and the fixture the Owner. Agents given the current
 * editor as observable hear each other's drags, which the tests on followers, partners and whole
 * segments rest on. The hexadecimal styles choose what an agent offers and how it reacts to
 * others.
 */
#include "LineManipulatorTest.h"
#include "Zol2DReps.h"
#include "ZolI2DLineManipulatable.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIQelLine2D.h"
#include "ZolQel2DLineManipAgent.h"
#include "ZolQelGeometryToolbox.h"

namespace {

/** The handle on the whole segment is drawn where the segment was first. */
class LineAgent : public ZolQel2DLineManipAgent {
public:
  LineAgent(const ZolI2DLineManipulatable_var& line, const ZolIQel2DLineAgentObservable_var& observable,
            unsigned int style)
      : ZolQel2DLineManipAgent(line, observable, style)
  {}

protected:
  Zol2DRep* GetLineHandleRep() override
  {
    ZolMathPoint2D first, second;
    ZolI2DLineManipulatable_var(GetElement())->GetPoints(first, second);
    return new Zol2DLineRep(ZolMathPoint2Df(first), ZolMathPoint2Df(second));
  }
  ZolQelSettingsLocation GetSettingsLocation() override { return ZolQelSettingsDrafting; }
};

ZolVar<ZolIQelLine2D> CreateLine(const ZolMathPoint2D& first, const ZolMathPoint2D& second)
{
  ZolIQelLine2D* line = nullptr;
  ZolQelGeometryToolbox::CreateQelLine2D(&line, 0.001);
  line->SetPoints(first, second);
  return ZolTake(line);
}

class LineAgentTest : public LineManipulatorTest {
protected:
  struct Segment {
    // Reads the line itself, so the tests see what was written to the model and not just what a
    // handle shows.
    Points GetEnds() const
    {
      ZolMathPoint2D first, second;
      line->GetPoints(first, second);
      return {first, second};
    }
    ZolVar<ZolIQelLine2D> line;
    LineAgent* agent;
    Owner* owner;
  };

  /** A line with an agent. Shared ones hear each other's drags. */
  Segment Add(const ZolMathPoint2D& first, const ZolMathPoint2D& second, unsigned int style,
              bool isShared = true)
  {
    const ZolEngine::Turn turn;
    const auto line = CreateLine(first, second);
    // The editor serves as the common observable; with nullptr the agent stays on its own.
    const ZolIQel2DLineAgentObservable_var shared = ZolFrmEditor::GetCurrentEditor();
    auto* const agent = command->Add(new LineAgent(line, isShared ? shared : nullptr, style));
    // Has the agent report to an Owner of its own, whose log shows what this one agent told.
    agent->SetFather(MakeOwner());
    agent->CoordConverterToUse(view);
    EXPECT_EQ(agent->Build(), S_OK);
    return {line, agent, owners.back()};
  }
};

TEST_F(LineAgentTest, AFollowerMovesAlongUntilControlIsHeld)
{
  const Segment leader = Add({0, 0}, {10, 0}, 0x103), follower = Add({0, 20}, {10, 20}, 0x83);
  ZolViewerDriver::Drag({0, 0}, {3, 0});
  EXPECT_EQ(leader.GetEnds(), (Points{{3, 0}, {10, 0}}));
  EXPECT_EQ(follower.GetEnds(), (Points{{3, 20}, {10, 20}}));
  // Three steps of the drag and its end; the follower reports the same as the leader.
  const Lines told{"ZolQel2DLineManipNotif", "ZolQel2DLineManipNotif", "ZolQel2DLineManipNotif",
                   "ZolQel2DLineManipEndNotif"};
  EXPECT_EQ(leader.owner->TakeLog(), told);
  EXPECT_EQ(follower.owner->TakeLog(), told);

  // With Control the leader's other end goes the opposite way, from 10 to 7, and the follower
  // stays. It still reports the end of the drag.
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolViewerDriver::Drag({3, 0}, {6, 0});
  EXPECT_EQ(leader.GetEnds(), (Points{{6, 0}, {7, 0}}));
  EXPECT_EQ(follower.GetEnds(), (Points{{3, 20}, {10, 20}}));
  EXPECT_EQ(leader.owner->TakeLog(), told);
  EXPECT_EQ(follower.owner->TakeLog(), (Lines{"ZolQel2DLineManipEndNotif"}));
}

TEST_F(LineAgentTest, PartnersAlignWhileControlIsHeld)
{
  const Segment dragged = Add({-5, 0}, {10, 0}, 0x43), partner = Add({0, 20}, {10, 20}, 0x43);
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(-5, 0));
  ZolViewerDriver::Press();
  // The partner's end jumps from 0 to -6 to stand level with the dragged one, five more than the
  // single step made.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(-6, 0));
  EXPECT_EQ(partner.GetEnds()[0], ZolMathPoint2D(-6, 20));
  ZolViewerDriver::SetModifiers(0);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(-7, 0));
  EXPECT_EQ(partner.GetEnds()[0], ZolMathPoint2D(-1, 20));  // back by the 5 of the alignment
  ZolViewerDriver::Release();
  EXPECT_EQ(dragged.GetEnds(), (Points{{-7, 0}, {10, 0}}));

  // What is level already stays so, whoever hears of a step first.
  for (const ZolMathPoint2D& from : {ZolMathPoint2D(10, 0), ZolMathPoint2D(10, 20)}) {
    ZolViewerDriver::MoveTo(from);
    ZolViewerDriver::Press();
    double x = 10;
    for (const unsigned modifiers :
         {0u, unsigned(ZolMouseEvent::Control), unsigned(ZolMouseEvent::Control), 0u}) {
      ZolViewerDriver::SetModifiers(modifiers);
      // x runs over 11, 12, 13 and 14 while Control goes down and up; as both ends begin at 10,
      // aligning has nothing to add.
      ZolViewerDriver::MoveTo(ZolMathPoint2D(++x, from.GetY()));
      EXPECT_EQ(dragged.GetEnds()[1], ZolMathPoint2D(x, 0));
      EXPECT_EQ(partner.GetEnds()[1], ZolMathPoint2D(x, 20));
    }
    // Back to 10 before the release, so the second round starts from the same ends.
    ZolViewerDriver::MoveTo(from);
    ZolViewerDriver::Release();
  }

  // A line across has no end to align with.
  const Segment across = Add({40, 0}, {40, 10}, 0x43);
  EXPECT_EQ(across.agent->OnMovePoint(dragged.line, 1, ZolMathTransformation2D(), 1), E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_EQ(across.GetEnds(), (Points{{40, 0}, {40, 10}}));
}

TEST_F(LineAgentTest, AConstrainedSegmentMovesAcrossAndItsEndsAlong)
{
  const Segment segment = Add({0, 0}, {20, 0}, 0x22B, false);
  EXPECT_EQ(GetCursor({10, 0}), "CursorVerticalResize");
  // Of the move by (4, 6) only the 6 across the segment counts; below, of (5, 3) only the 5 along
  // it.
  ZolViewerDriver::Drag({10, 0}, {14, 6});
  EXPECT_EQ(segment.GetEnds(), (Points{{0, 6}, {20, 6}}));
  EXPECT_EQ(segment.owner->TakeLog().back(), "ZolQel2DLineManipEndNotif");
  EXPECT_EQ(GetCursor({20, 6}), "CursorHorizontalResize");
  ZolViewerDriver::Drag({20, 6}, {25, 9});
  EXPECT_EQ(segment.GetEnds(), (Points{{0, 6}, {25, 6}}));
  ExpectNoCursorAfterRightClick({25, 6});

  // Set behind the agent's back, so it has to be told to bring its handles to the new ends; along
  // is vertical from now on.
  segment.line->SetPoints({0, 0}, {0, 20});
  EXPECT_EQ(segment.agent->UpdateHandles(), S_OK);
  EXPECT_EQ(GetCursor({0, 20}), "CursorVerticalResize");
  ZolViewerDriver::Drag({0, 20}, {3, 25});
  EXPECT_EQ(segment.GetEnds(), (Points{{0, 0}, {0, 25}}));
}

TEST_F(LineAgentTest, AnEndWaitsBeforeTheOtherOne)
{
  const Segment segment = Add({0, 0}, {20, 0}, 0x103);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 0));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(12, 0));
  // Here the ends would coincide, so this step is passed over and 12 stays. The next one lies
  // beyond the other end and is taken.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(20, 0));
  EXPECT_EQ(segment.GetEnds(), (Points{{12, 0}, {20, 0}}));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(25, 0));
  EXPECT_EQ(segment.GetEnds(), (Points{{25, 0}, {20, 0}}));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 0));

  // With Control both meet in the middle.
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  // Both ends would come to 10, so this step is passed over too. At 15 the other end is at 20 - 15
  // = 5.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(10, 0));
  EXPECT_EQ(segment.GetEnds(), (Points{{0, 0}, {20, 0}}));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(15, 0));
  EXPECT_EQ(segment.GetEnds(), (Points{{15, 0}, {5, 0}}));
  ZolViewerDriver::Release();
}

TEST_F(LineAgentTest, OtherSegmentsMoveAlongWithControl)
{
  const Segment first = Add({0, 0}, {20, 0}, 0x220), second = Add({0, 20}, {20, 20}, 0x220),
                ends = Add({0, 40}, {20, 40}, 0x3);  // cannot move as a whole
  ZolViewerDriver::Drag({10, 0}, {10, 5});
  EXPECT_EQ(first.GetEnds(), (Points{{0, 5}, {20, 5}}));
  EXPECT_EQ(second.GetEnds(), (Points{{0, 20}, {20, 20}}));
  // Control takes the first line along by the same 5, from 5 to 10.
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolViewerDriver::Drag({10, 20}, {10, 25});
  EXPECT_EQ(first.GetEnds(), (Points{{0, 10}, {20, 10}}));
  EXPECT_EQ(second.GetEnds(), (Points{{0, 25}, {20, 25}}));
  EXPECT_EQ(ends.GetEnds(), (Points{{0, 40}, {20, 40}}));
}

TEST_F(LineAgentTest, ASegmentMovesInItsView)
{
  UseScaledView();
  const Segment segment = Add({0, 0}, {10, 0}, 0x3);
  // (220, 100) on the paper is the end at (10, 0). At scale 2 the move by (10, 6) is (5, 3) in the
  // view.
  ZolViewerDriver::Drag({220, 100}, {230, 106});
  EXPECT_EQ(segment.GetEnds(), (Points{{0, 0}, {15, 3}}));
}

TEST_F(LineAgentTest, WrongMovesAreRefused)
{
  const Segment segment = Add({0, 0}, {10, 0}, 0x1);
  for (const int index : {0, 2, 3}) {
    EXPECT_EQ(segment.agent->OnMovePoint(segment.line, index, ZolMathTransformation2D({1, 0}), 0),
              E_UNEXPECTED);
    EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  }
  EXPECT_EQ(segment.GetEnds(), (Points{{0, 0}, {10, 0}}));
  // A style that is not supported is replaced, here 0xC1 by 0x101, and a message is logged.
  EXPECT_EQ(Add({0, 50}, {10, 50}, 0xC1).agent->GetStyle(), 0x101u);
  EXPECT_TRUE(ZolCheckLog::Expect("", "Not supported configuration"));
}

TEST_F(LineAgentTest, ALineOfTheDrawingIsDraggedByWhatIsSeenOfIt)
{
  const auto line = CreateLine({0, 0}, {20, 0});
  ZolFrmEditor::GetCurrentEditor()->GetISO()->AddElement(line);
  {
    const ZolEngine::Turn turn;
    // Empty at first; the view fills it while it makes the agent.
    ZolIQel2DLineAgentObservable_var observable;
    auto* const agent =
        dynamic_cast<ZolQel2DLineManipAgent*>(ZolIQelContextSpecific_var(view)->CreateLineManipAgent(
            ZolI2DLineManipulatable_var(line), observable, 0x223));
    ASSERT_TRUE(agent);
    EXPECT_TRUE(observable);
    command->Add(agent);
    agent->CoordConverterToUse(view);
    agent->Build();
  }
  ZolViewerDriver::Drag({10, 0}, {10, 8});
  ZolMathPoint2D first, second;
  line->GetPoints(first, second);
  EXPECT_EQ(second, ZolMathPoint2D(20, 8));
  // The line was added to the ISO of the editor and has to leave it with the test.
  ZolFrmEditor::GetCurrentEditor()->GetISO()->Empty();
}

}  // namespace
