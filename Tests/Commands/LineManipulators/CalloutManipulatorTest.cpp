/*
 * Tests the agent that lets a user edit a callout's profile by dragging handles at its ends and
 * segments. TestCallout stands in for a real callout: it answers the agent's questions about the
 * profile and applies the moves the agent asks for. The fixture's Edit gives a new callout an
 * agent and ends the one before; tests then drag handles and compare the callout's points. Points
 * and the count of finished drags both change through Assign, so undo and redo cover them
 * together.
 */
#include "LineManipulatorTest.h"
#include "ZolFeatureObject.h"
#include "ZolQelCalloutManipAgent.h"

/** A profile whose points can be undone. The end directions are those of its first and last segment. */
class TestCallout : public ZolFeatureObject {
  ZOL_CLASS(TestCallout);

public:
  explicit TestCallout(const Points& points = {}) : ZolFeatureObject("TestCallout"), points(points) {}

  HRESULT GetResultingView(ZolBaseUnknown_var&) { return E_NOTIMPL; }
  HRESULT GetCalloutSpec(ZolIQelCalloutSpec_var&) { return E_NOTIMPL; }
  ZolCommand* CreateEditCommand(ZolPathElement*) { return nullptr; }
  unsigned char AreOddSegmentsPlain() { return 1; }
  unsigned char IsFreeManipulationAllowed() { return 1; }
  unsigned char AreEvenSegmentsPlain() { return 1; }
  HRESULT GetProfilePoints(ZolListValZolMathPoint2D& profile)
  {
    profile.RemoveAll();
    for (const ZolMathPoint2D& point : points) profile.Append(point);
    return S_OK;
  }
  // Both directions lead from an end to its neighbour, so {0, 0}, {10, 0}, {10, 12} gives +x for
  // the first and -y for the last. At least two points are needed.
  HRESULT GetEndDirections(ZolMathDirection2D& first, ZolMathDirection2D& last)
  {
    first = points[1] - points[0];
    last = points[points.size() - 2] - points.back();
    return S_OK;
  }
  HRESULT MoveProfilePoint(const ZolMathTransformation2D& move, int index)
  {
    // The index counts from 1, and at() throws if it is out of range. The change is made on a copy
    // and handed to Assign as a whole, which makes it undoable.
    Points moved = points;
    moved.at(index - 1) = move * moved[index - 1];
    Assign(points, moved);
    return S_OK;
  }
  HRESULT MoveProfileSegment(const ZolMathTransformation2D& move, int index)
  {
    // Segment i joins points i and i + 1, so the two have to move alike.
    MoveProfilePoint(move, index);
    return MoveProfilePoint(move, index + 1);
  }
  unsigned char HasEditableProfile() { return 1; }
  unsigned char IsTranslatableAsWhole() { return isTranslatable; }
  unsigned char IsProfileReplaceable() { return 0; }
  unsigned char AreSegmentsTranslucent() { return 0; }
  // Counted through Assign as well, so that undoing a drag also takes back its count.
  void OnEndManipulate() { Assign(updates, updates + 1); }

  Points points;
  unsigned char isTranslatable = 0;
  int updates = 0;
};
ZOL_REGISTER(TestCallout, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIQelCalloutManipulatable, TestCallout);

namespace {

class CalloutTest : public LineManipulatorTest {
protected:
  ~CalloutTest() override
  {
    const ZolEngine::Turn turn;
    End();
  }
  void End()
  {
    // The member is cleared before the request, so a second End does nothing and the agent is not
    // used after it was given up.
    if (agent) std::exchange(agent, nullptr)->RequestDelayedDestruction();
  }
  void Edit(const Points& points, unsigned int style, HRESULT built = S_OK)
  {
    callout = ZolTake(new TestCallout(points));
    ZolPathElement path = MakePath({drawing, sheet, view, callout});
    const ZolEngine::Turn turn;
    End();
    agent = new ZolQelCalloutManipAgent(&path, ZolIQelCalloutManipulatable_var(callout), style);
    EXPECT_EQ(agent->Build(), built);
  }
  static std::vector<std::string> GetHandleNames()
  {
    std::vector<std::string> names;
    for (const ZolHandleState& handle : ZolViewerDriver::Handles()) names.emplace_back(handle.name.Text());
    return names;
  }

  ZolVar<TestCallout> callout;
  ZolQelCalloutManipAgent* agent = nullptr;
};

TEST_F(CalloutTest, AProfileIsEditedInSteps)
{
  const Points start{{0, 0}, {10, 0}, {10, 12}};
  Edit(start, 0x4);
  EXPECT_EQ(GetHandleNames(), (std::vector<std::string>{"CalloutPointHandle1", "CalloutPointHandle3",
                                                        "CalloutSegmentHandle1", "CalloutSegmentHandle2"}));
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutPointHandle1", {-5, 0}));
  EXPECT_EQ(callout->points, (Points{{-5, 0}, {10, 0}, {10, 12}}));
  // The second segment is vertical, so it moves along x alone: of {4, 7} the 4 counts, and its end
  // keeps the height of 12.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutSegmentHandle2", {4, 7}));
  EXPECT_EQ(callout->points, (Points{{-5, 0}, {14, 0}, {14, 12}}));
  EXPECT_FALSE(ZolViewerDriver::DragHandle("CalloutSegmentHandle1", {0, 5}));  // only even ones are plain

  EXPECT_EQ(callout->updates, 2);
  EXPECT_EQ(GetUndoTitles(), "[Move][Move]");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(callout->points, (Points{{-5, 0}, {10, 0}, {10, 12}}));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(callout->points, start);
  EXPECT_EQ(callout->updates, 0);
  EXPECT_TRUE(ZolEngine::Redo() && ZolEngine::Redo());
  EXPECT_EQ(callout->points, (Points{{-5, 0}, {14, 0}, {14, 12}}));
  EXPECT_EQ(callout->updates, 2);
}

TEST_F(CalloutTest, EndsStopAtTheirNeighbours)
{
  constexpr double tolerance = 0.001;
  // An end stops two tolerances short of its neighbour: 30 from 0 towards 10 ends at 9.998. With
  // Control the other end mirrors the move, so two ends 10 apart stop around the middle at 4.998
  // and 5.002. With Shift the end finds the grid of 5, and 11.8 becomes 10.
  const struct {
    const char* name;
    unsigned int modifiers;
    unsigned char isTranslatable;
    Points start;
    ZolMathVector2D drag;
    Points end;
  } cases[] = {
      {"beyond the neighbour",
       0,
       0,
       {{0, 0}, {10, 0}, {10, 12}},
       {30, 0},  //
       {{10 - 2 * tolerance, 0}, {10, 0}, {10, 12}}},
      {"a whole callout", 0, 1, {{0, 0}, {10, 0}}, {30, 0}, {{30, 0}, {40, 0}}},
      {"both ends outwards",
       ZolMouseEvent::Control,
       0,
       {{0, 0}, {10, 0}, {10, 12}},
       {-5, 0},
       {{-5, 0}, {10, 0}, {10, 17}}},
      {"both ends until they would meet",
       ZolMouseEvent::Control,
       0,
       {{0, 0}, {10, 0}},
       {8, 0},
       {{5 - 2 * tolerance, 0}, {5 + 2 * tolerance, 0}}},
      {"on the grid",
       ZolMouseEvent::Shift,
       0,
       {{0, 0}, {40, 0}, {40, 12}},
       {11.8, 0},
       {{10, 0}, {40, 0}, {40, 12}}},
  };
  SetGrid(0, 5);
  for (const auto& c : cases) {
    Edit(c.start, 0);
    // Set after the agent was built, so the agent has to ask for it when the drag takes place.
    callout->isTranslatable = c.isTranslatable;
    ZolViewerDriver::SetModifiers(c.modifiers);
    EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutPointHandle1", c.drag, 1)) << c.name;
    ZolViewerDriver::SetModifiers(0);
    for (std::size_t i = 0; i < c.end.size(); ++i)
      EXPECT_LT(callout->points[i].DistanceTo(c.end[i]), 1e-6)
          << c.name << ": " << testing::PrintToString(callout->points);
  }
}

TEST_F(CalloutTest, FreeEndsMoveAnywhereAndSegmentsAlongTheirNormal)
{
  Edit({{0, 0}, {10, 0}, {10, 12}}, 0);
  EXPECT_EQ(agent->SetCalloutManipStyle(0x3), S_OK);
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutPointHandle1", {1, 6}));
  EXPECT_EQ(callout->points[0], ZolMathPoint2D(1, 6));
  EXPECT_EQ(GetCursor({1, 6}), "CursorControl");
  ExpectNoCursorAfterRightClick({1, 6});
  // The drag goes in equal thirds from {1, 6} by {3, -2}: to {4, 4}, to {7, 2} and to {10, 0},
  // where the neighbour is.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutPointHandle1", {9, -6}));
  EXPECT_EQ(callout->points[0], ZolMathPoint2D(7, 2));  // the last step, onto the next point, does nothing

  // With Shift the middle of the segment finds the grid, also when the cursor only moves along it.
  SetGrid(0, 4);
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Shift);
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutSegmentHandle2", {0, 3}));
  EXPECT_EQ(callout->points[2], ZolMathPoint2D(10, 12));
  // Without the grid the segment would come to x = 15; it lands on 16, a multiple of 4.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutSegmentHandle2", {5, 0}));
  EXPECT_EQ(callout->points[2], ZolMathPoint2D(16, 12));
}

TEST_F(CalloutTest, ASegmentThatAFreeEndHasTurnedMovesAlongItsNewNormal)
{
  Edit({{0, 0}, {10, 0}, {10, 12}}, 0x3);
  // This makes the first segment vertical, from {10, -10} to {10, 0}. Its normal is now x, so of
  // the next drag just the -4 counts.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutPointHandle1", {10, -10}));
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutSegmentHandle1", {-4, 3}));
  EXPECT_EQ(callout->points, (Points{{6, -10}, {6, 0}, {10, 12}}));
}

TEST_F(CalloutTest, AnEndSlidesAlongItsSegmentAfterThatHasTurned)
{
  Edit({{0, 0}, {10, 10}, {10, 30}}, 0);
  // The first segment now runs from {0, 0} to {0, 10}, so the end slides along y and the 3 of the
  // next drag is dropped.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutSegmentHandle2", {-10, 0}));
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutPointHandle1", {3, -5}));
  EXPECT_EQ(callout->points, (Points{{0, -5}, {0, 10}, {0, 30}}));
}

TEST_F(CalloutTest, AProfileMovesInItsView)
{
  UseScaledView();
  Edit({{0, 0}, {10, 0}, {10, 12}}, 0);
  // The view is drawn at twice its size: 10 on the sheet moves the end by 5, and 6 moves the
  // segment by 3. The second drag starts at the segment's middle, {10, 6} in the view.
  ZolViewerDriver::Drag({200, 100}, {190, 100});
  ZolViewerDriver::Drag({220, 112}, {226, 112});
  EXPECT_EQ(callout->points, (Points{{-5, 0}, {13, 0}, {13, 12}}));
}

TEST_F(CalloutTest, AProfileOfOnePointHasNoHandles)
{
  // One point makes no segment, so Build is expected to fail and to log a check.
  Edit({{0, 0}}, 0, E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_TRUE(GetHandleNames().empty());
}

}  // namespace
