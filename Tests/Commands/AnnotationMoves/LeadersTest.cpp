/*
 * Tests what dragging does to leaders: their ends, their starts and the annotations that carry
 * them. Most tests build elements and a text with a leader, select it, drag a named handle or step
 * the mouse by hand, and compare points, the linked element and undo titles. Point 0 is the start
 * at the annotation and point 1 the far end. Where a test looks at something that exists only
 * during a drag, such as a snap preview or the preselection, it presses, moves and checks before
 * it releases. The grid and direction snapping are options that change the expected points, so
 * tests that need plain distances turn them off first.
 */
#include <tuple>

#include "AnnotationMovesTest.h"
#include "IDMPoint2D.h"
#include "TestWindows.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwHandle.h"
#include "ZolEngine.h"
#include "ZolFramedTextObject.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIAnnCalloutProperties.h"
#include "ZolIDftArrow.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwDimDimension.h"
#include "ZolISO.h"
#include "ZolQelLeaderHandle.h"
#include "ZolQelLeaderSnapPreview.h"
#include "ZolSketchObject.h"
#include "ZolTextObject.h"
#include "ZolViewerDriver.h"

// Gives the element that the leader's end is linked to, through an out parameter whose return code
// is not looked at.
static ZolBaseUnknown_var GetTarget(const ZolIDrwLeader_var& leader)
{
  ZolBaseUnknown_var element;
  leader->GetPointedElement(element);
  return element;
}

// Picks the snap previews out of everything the current editor shows besides its model. The
// pointers are plain ones and must not be kept beyond the previews themselves, so the tests ask
// again after each step.
static std::vector<ZolDrwLeaderSnapPreview*> GetPreviews()
{
  std::vector<ZolDrwLeaderSnapPreview*> previews;
  ZolSO* const shown = ZolFrmEditor::GetCurrentEditor()->GetISO();
  for (int i = 0; i < shown->GetSize(); ++i)
    if (auto* const preview = ZolSysDynamicCast<ZolDrwLeaderSnapPreview>((*shown)[i]))
      previews.push_back(preview);
  return previews;
}

// While a text is dragged, the start of its leader is caught at the height of the leader's end,
// and a preview shows this until the mouse is released.
TEST_F(AnnotationMovesTest, ATextComesLevelWithTheEndOfItsLeader)
{
  const ZolIDrwText_var text = AddText(20, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  Select({text});

  // The start of the leader, at the middle of the left side, would come to y = 3.
  const ZolMathPoint2D from = GetMiddle(text);
  ZolViewerDriver::MoveTo(from);
  ZolViewerDriver::Press();
  // The full way is (3, -5.25), in three steps. The start would go from (20, 8.25) to (23, 3) but
  // is caught at y = 0, while x goes to the grid at 25.
  for (int i = 1; i <= 3; ++i) ZolViewerDriver::MoveTo(from + ZolMathVector2D(3, 3 - 8.25) * (i / 3.0));
  ASSERT_EQ(1u, GetPreviews().size());
  EXPECT_TRUE(GetPreviews().front()->GetSnapFlag());
  EXPECT_FALSE(ZolViewerDriver::RecordsOf(GetPreviews().front()).empty());
  ZolViewerDriver::Release();

  EXPECT_POINT(25, 0, leader->GetPoint(0));
  EXPECT_POINT(0, 0, leader->GetPoint(1));
  // The preview stays in the editor after the release, but it is switched off and draws nothing.
  ASSERT_EQ(1u, GetPreviews().size());
  EXPECT_FALSE(GetPreviews().front()->GetSnapFlag());
  EXPECT_TRUE(ZolViewerDriver::RecordsOf(GetPreviews().front()).empty());
  EXPECT_EQ("[Move]", GetUndoTitles());
}

// The follower is linked to the text, and the snap of the text's leader has to work although the
// mouse holds the follower. Both move by the same (5, -8.25): the start to (25, 0) and the
// follower from (20, -10) to (25, -18.25).
TEST_F(AnnotationMovesTest, ATextSnapsAlsoWhenOneThatFollowsItIsDragged)
{
  const ZolIDrwText_var text = AddText(20, 10), follower = AddText(20, -10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  ASSERT_EQ(S_OK, follower->CreateAssociativePosition(text, 0, 1, ZolAssOnAnnotation, ZolAssOnElement));
  Select({text, follower});
  const ZolMathPoint2D from = GetMiddle(follower);
  ZolViewerDriver::MoveTo(from);
  ZolViewerDriver::Press();
  for (int i = 1; i <= 3; ++i) ZolViewerDriver::MoveTo(from + ZolMathVector2D(3, 3 - 8.25) * (i / 3.0));
  // Counts the previews that are switched on, as others may be present without a snap.
  const auto countSnaps = [] {
    const auto previews = GetPreviews();
    return std::count_if(previews.begin(), previews.end(),
                         [](auto* preview) { return preview->GetSnapFlag(); });
  };
  EXPECT_EQ(1, countSnaps());
  ZolViewerDriver::Release();
  EXPECT_EQ(0, countSnaps());
  EXPECT_POINT(25, 0, leader->GetPoint(0));
  EXPECT_POINT(25, -18.25, follower->GetPosition());
}

// Goes through the drags that must leave a linked end where it is, and then through one that links
// it to another element, with undo and redo.
TEST_F(AnnotationMovesTest, TheEndOfALeaderIsDraggedToAnotherElementOfItsView)
{
  const ZolBaseUnknown_var line = AddLine(view, {0, 0}, {30, 0}), above = AddLine(view, {0, 20}, {30, 20}),
                           ofOtherView = AddLine(other, {0, 40}, {30, 40});
  const ZolIDrwText_var text = AddText(60, 10);
  // The box of this text reaches from (7, -33) down to y = -36.5, so the drag by (0, -35) ends
  // inside it at (12, -35).
  AddText(7, -33);
  const ZolIDrwLeader_var leader = AddLeader(text, {12, 0}, 8);
  ASSERT_EQ(S_OK, leader->CreateAssociativePosition(line, nullptr, ZolAssOnElement));
  Select({text});

  // Neither an element of another view nor another annotation takes it, nor does it slide along its own.
  for (const ZolMathVector2D& by : {ZolMathVector2D(0, -20), {0, -35}, {9, 0}}) {
    ASSERT_TRUE(ZolViewerDriver::DragHandle("LeaderHandle", by));
    EXPECT_EQ(line, GetTarget(leader)) << testing::PrintToString(by);
    EXPECT_POINT(12, 0, leader->GetPoint(1));
  }
  // Nor has anything changed when the start is dragged into its text, or the text there and back.
  ASSERT_TRUE(ZolViewerDriver::DragHandle("LdrTailTranslator1", {1, 1}));
  const ZolMathPoint2D grip = GetHandle("DblArwTranslator");
  ZolViewerDriver::MoveTo(grip);
  ZolViewerDriver::Press();
  // The mouse goes away by 6 and comes back to where it was pressed, so the drag as a whole
  // changes nothing and must leave no undo step.
  for (const double away : {3, 6, 0}) ZolViewerDriver::MoveTo(grip + ZolMathVector2D(away, 0));
  ZolViewerDriver::Release();
  EXPECT_EQ("", GetUndoTitles());

  const ZolMathPoint2D from = GetHandle("LeaderHandle");
  ZolViewerDriver::MoveTo(from);
  ZolViewerDriver::Press();
  for (int i = 1; i <= 3; ++i) ZolViewerDriver::MoveTo(from + ZolMathVector2D(0, 20) * (i / 3.0));
  // While the button is down, the element that would take the end is preselected, and that
  // selection must be empty again after the release.
  ZolSO* const preselected = ZolFrmEditor::GetCurrentEditor()->GetPSO();
  ASSERT_EQ(1, preselected->GetSize());
  EXPECT_EQ(above, ZolSysDynamicCast<ZolPathElement>((*preselected)[0])->GetLeafElement());
  ZolViewerDriver::Release();
  EXPECT_EQ(0, preselected->GetSize());
  EXPECT_EQ(above, GetTarget(leader));
  EXPECT_POINT(12, 20, leader->GetPoint(1));
  EXPECT_EQ("[Move Leader]", GetUndoTitles());

  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(line, GetTarget(leader));
  EXPECT_POINT(12, 0, leader->GetPoint(1));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(above, GetTarget(leader));
  EXPECT_POINT(12, 20, leader->GetPoint(1));

  // Nobody meets a point exactly.
  ASSERT_TRUE(ZolViewerDriver::DragHandle("LeaderHandle", {18.3, 0.4}));
  EXPECT_TRUE(IDMPoint2D_var(GetTarget(leader)));
  EXPECT_POINT(30, 20, leader->GetPoint(1));
}

// An end linked by orientation moves freely to the new place, (12, 0) + (3, 40) = (15, 40), and
// takes the new element. The link must stay an orientation, so there is no position link
// afterwards.
TEST_F(AnnotationMovesTest, AnEndThatKeepsADirectionGoesToOtherElementsToo)
{
  const ZolBaseUnknown_var line = AddLine(view, {0, 0}, {30, 0}), above = AddLine(view, {0, 40}, {30, 40});
  const ZolIDrwText_var text = AddText(60, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {12, 0}, 8);
  ASSERT_EQ(S_OK, leader->CreateAssociativeOrientation(line, ZolAssOnElement));
  Select({text});
  ASSERT_TRUE(ZolViewerDriver::DragHandle("LeaderHandle", {3, 40}));
  EXPECT_POINT(15, 40, leader->GetPoint(1));
  EXPECT_EQ(above, GetTarget(leader));
  ZolIDrwAssociativePosition_var position;
  leader->GetAssociativePosition(position);
  EXPECT_FALSE(position);
}

// The handle must follow the end however the end comes to move: by a drag, an undo, a redo or a
// change made directly in the model.
TEST_F(AnnotationMovesTest, TheHandleOnAnEndStaysOnItWhenTheTextThatItPointsAtMoves)
{
  SetOption("SnapToPaperGridSetting", 0);
  SetOption("SnapOnDirectionSetting", 0);
  const ZolIDrwText_var text = AddText(20, 10), target = AddText(-30, 30);
  const ZolIDrwLeader_var leader = AddLeader(text, {-25, 30}, 8);
  ASSERT_EQ(S_OK, leader->CreateAssociativePosition(target, nullptr, ZolAssOnElement));
  const auto expectHandleOnEnd = [&](const char* when) {
    const ZolMathPoint2D end = leader->GetPoint(1);
    EXPECT_LT(end.DistanceTo(GetHandle("LeaderHandle")), 1e-4)
        << when << ": the end is at " << testing::PrintToString(end);
  };

  Drag(target, {0, 10});
  // The end after the drag by 10. The undone end must be more than 5 away from it, which shows
  // that the undo did move it.
  const ZolMathPoint2D moved = leader->GetPoint(1);
  for (const bool byItself : {false, true}) {
    SCOPED_TRACE(byItself ? "the leader is selected" : "its text is selected");
    if (byItself)
      ZolViewerDriver::Click(leader->GetPoint(0) + (leader->GetPoint(1) - leader->GetPoint(0)) * 0.5);
    else
      Select({text});
    expectHandleOnEnd("selected");
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_GT(moved.DistanceTo(leader->GetPoint(1)), 5);
    expectHandleOnEnd("undone");
    EXPECT_TRUE(ZolEngine::Redo());
    expectHandleOnEnd("redone");
    // The two moves cancel out, so the second pass begins with the same places as the first.
    for (const double by : {-5, 5}) {
      target->Translate(by, 0);
      // Translate is called straight on the model, so the views are told of the change here before
      // the handle is compared.
      ZolDfsVisuEventsToolbox::DispatchModify(target);
      expectHandleOnEnd("moved by the application");
    }
  }

  Select({text, target});
  Drag(target, {-7, 3});
  expectHandleOnEnd("dragged together");
}

// The same drag works for a datum feature with an orientation link: (20, -40) + (10, -20) = (30,
// -60), which lies on the lower line.
TEST_F(AnnotationMovesTest, TheLeaderOfADatumFeatureIsDraggedToAnotherElement)
{
  const ZolBaseUnknown_var line = AddLine(view, {0, -40}, {60, -40}),
                           below = AddLine(view, {0, -60}, {60, -60});
  const auto datum = ZolTake(new ZolDatumFeatureObject("A"));
  datum->SetPosition(30, -20);
  ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(datum);
  const ZolIDrwLeader_var leader = AddLeader(datum->GetImpl(), {20, -40}, 0);
  ASSERT_EQ(S_OK, leader->CreateAssociativeOrientation(line, ZolAssOnElement));
  Select({datum->GetImpl()});
  ASSERT_TRUE(ZolViewerDriver::DragHandle("LeaderHandle", {10, -20}));
  EXPECT_EQ(below, GetTarget(leader));
  EXPECT_POINT(30, -60, leader->GetPoint(1));
}

// A generated item of a view takes the end only in one of the tried view states; in the others the
// end goes back to its line.
TEST_F(AnnotationMovesTest, AnEndGoesToWhatAViewShowsOnlyWhileTheViewIsUpToDate)
{
  const ZolBaseUnknown_var line = AddLine(view, {0, 0}, {30, 0}),
                           vertex = ZolDrawingDriver::AddGeneratedItem(view, nullptr, {12, 40});
  const ZolIDrwText_var text = AddText(60, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {12, 0}, 8);
  ASSERT_EQ(S_OK, leader->CreateAssociativePosition(line, nullptr, ZolAssOnElement));
  Select({text});
  // The state 1 has to come last. After each refusal the end is at (12, 0) again, so the same drag
  // leads to (12, 40) each time, but once the vertex has taken the end the start of the drag would
  // be another.
  for (const int outdated : {0, 3, 6, 1}) {
    ZolDrawingDriver::SetViewState(view, 0, outdated, 0);
    ASSERT_TRUE(ZolViewerDriver::DragHandle("LeaderHandle", {0, 40}));
    EXPECT_EQ(outdated == 1 ? vertex : line, GetTarget(leader)) << outdated;
  }
}

// Unlike an end on a line, an end on a dimension line can slide along what it is linked to. In
// return it does not leave it: the drag onto the line at y = 40 changes nothing.
TEST_F(AnnotationMovesTest, AnEndOnADimensionSlidesAlongIt)
{
  SetOption("SnapToPaperGridSetting", 0);
  const ZolIDrwDimDimension_var dimension =
      ZolDrawingDriver::AddDimension(view, ZolDrwDimLength, {{0, 0}, {30, 0}});
  AddLine(view, {0, 40}, {30, 40});
  const ZolIDrwText_var text = AddText(60, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {12, 10}, 8);
  ASSERT_EQ(S_OK, leader->CreateAssociativePosition(dimension, nullptr, ZolAssOnDimensionLine));
  Select({text});
  ASSERT_TRUE(ZolViewerDriver::DragHandle("LeaderHandle", {0, 30}));  // onto the line
  EXPECT_POINT(12, 10, leader->GetPoint(1));
  // The place along the dimension line follows the mouse, from x = 12 to 12 + 8 = 20, and y stays
  // 10.
  ASSERT_TRUE(ZolViewerDriver::DragHandle("LeaderHandle", {8, 0}));
  EXPECT_POINT(20, 10, leader->GetPoint(1));
  EXPECT_EQ(dimension, GetTarget(leader));
}

// The leader belongs to the callout's own text. The line at y = 20 must not take its end, though
// an ordinary text's leader goes to such a line; the callout itself does.
TEST_F(AnnotationMovesTest, TheLeaderOfACalloutsTextGoesToNothingButTheCallout)
{
  ZolDrawingDriver::SetGeneration(view, ZolTake(new ZolFeatureObject("Generation")), 0);
  const ZolBaseUnknown_var line = AddLine(view, {0, 0}, {30, 0}),
                           callout = ZolDrawingDriver::AddCallout(view, 0, {0, 40}, {40, 40});
  AddLine(view, {0, 20}, {30, 20});
  // The text is looked up among the children of the callout, and it gets its words and its place
  // before the leader is added.
  const ZolIDrwText_var text = ZolSysDynamicCast<ZolFeatureObject>(callout)->FindChild<ZolTextObject>();
  text->SetString("Hello");
  text->SetPosition(60, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {12, 0}, 8);
  ASSERT_EQ(S_OK, leader->CreateAssociativePosition(line, nullptr, ZolAssOnElement));
  Select({text});
  ASSERT_TRUE(ZolViewerDriver::DragHandle("LeaderHandle", {0, 20}));
  EXPECT_EQ(line, GetTarget(leader));
  ASSERT_TRUE(ZolViewerDriver::DragHandle("LeaderHandle", {0, 40}));
  EXPECT_EQ(callout, GetTarget(leader));
  EXPECT_POINT(12, 40, leader->GetPoint(1));

  // Its place is that along the line.
  ZolIAnnCalloutProperties_var(callout)->SetEndPoint(1, {0, 90});
  EXPECT_POINT(0, 55, leader->GetPoint(1));
}

// A callout may lack its line, or the whole profile that holds it. Links to it then fail for
// leaders and texts alike and leave no half-made link, while setting its end point still succeeds.
TEST_F(AnnotationMovesTest, NothingHangsOnACalloutWithoutItsLine)
{
  const ZolIDrwText_var text = AddText(20, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {12, 0}, 8);
  for (const bool withProfile : {true, false}) {
    const ZolBaseUnknown_var callout = ZolDrawingDriver::AddCallout(view, 0, {0, 40}, {40, 40});
    auto* const profile = ZolSysDynamicCast<ZolFeatureObject>(callout)->FindChild<ZolSketchObject>();
    (withProfile ? profile->GetChild(1) : profile)->Delete();
    EXPECT_EQ(E_FAIL, leader->CreateAssociativePosition(callout, nullptr, ZolAssOnElement));
    EXPECT_EQ(E_FAIL, text->CreateAssociativePosition(callout, 0, 1, ZolAssStandard, ZolAssOnElement));
    EXPECT_EQ("", GetLink(leader));
    EXPECT_EQ(S_OK, ZolIAnnCalloutProperties_var(callout)->SetEndPoint(1, {0, 90}));
  }
}

// Three handles lie around the start and each changes something else: the distance from the text,
// the side of the anchor, or the text with the start held.
TEST_F(AnnotationMovesTest, StartsOfLeadersAreChangedByHandlesOfTheirOwn)
{
  SetOption("SnapToPaperGridSetting", 0);
  const ZolIDrwText_var text = AddText(20, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 30}, 8);
  Select({text});
  const struct {
    const char* handle;
    ZolMathVector2D by;
    ZolMathPoint2D position, start;
    const char* title;
  } cases[] = {
      {"LdrTailTranslator1", {-4, 0}, {20, 10}, {16, 8.25}, "[Move Leader]"},
      {"LdrAnchorTranslator1", {10, 0.2}, {20, 10}, {30.5, 8.25}, "[Move Leader]"},
      {"DblArwTranslator", {6, 2}, {26, 10}, {20, 8.25}, "[Move]"},
  };
  for (const auto& [handle, by, position, start, title] : cases) {
    SCOPED_TRACE(handle);
    ASSERT_TRUE(ZolViewerDriver::DragHandle(handle, by));
    EXPECT_POINT(position.GetX(), position.GetY(), text->GetPosition());
    EXPECT_POINT(start.GetX(), start.GetY(), leader->GetPoint(0));
    EXPECT_POINT(0, 30, leader->GetPoint(1));
    EXPECT_EQ(title, GetUndoTitles());
    // Each case begins from the same text and leader, so the drag is taken back and both places
    // are checked again.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_POINT(20, 10, text->GetPosition());
    EXPECT_POINT(20, 8.25, leader->GetPoint(0));
  }
}

// On the grid, 20 + 6 = 26 becomes 25. The second drag goes on from there with Shift, which turns
// the grid off: 25 + 6 = 31. The start of the leader stays at x = 20 in both.
TEST_F(AnnotationMovesTest, TheStartOfALeaderStaysWhileItsTextSlidesOnTheGrid)
{
  const ZolIDrwText_var text = AddText(20, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 30}, 8);
  Select({text});
  for (const auto& [modifier, x] : {std::pair(0, 25), {ZolMouseEvent::Shift, 31}}) {
    ZolViewerDriver::SetModifiers(modifier);
    ASSERT_TRUE(ZolViewerDriver::DragHandle("DblArwTranslator", {6, 2}));
    EXPECT_POINT(x, 10, text->GetPosition());
    EXPECT_POINT(20, 8.25, leader->GetPoint(0));
  }
  ZolViewerDriver::SetModifiers(0);
}

// Handle movements are on the sheet, while model points are in a view turned by 90 degrees with
// scale 2. The direction has to be turned back and the length halved.
TEST_F(AnnotationMovesTest, HandlesWorkInTheDirectionsOfTheText)
{
  SetOption("SnapToPaperGridSetting", 0);
  const ZolIView_var turned = ZolDrawingDriver::AddView(sheet, 1, {30, 20}, ZolPI / 2, 2);
  const ZolIDrwText_var text = ZolIAnnBaseFactory_var(turned)->CreateText(0, -10, "Hello");
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 20}, 8);
  ZolEngine::Drag(ZolTake(MakePath({drawing, sheet, turned, text}).Clone()));
  // The text lies level on the sheet, so that its direction is downwards in the view.
  ASSERT_TRUE(ZolViewerDriver::DragHandle("DblArwTranslator", {6, 2}));
  EXPECT_POINT(0, -13, text->GetPosition());
  ASSERT_TRUE(ZolViewerDriver::DragHandle("LdrTailTranslator1", {-4, 0}));
  // The start stayed at y = -10 during the first drag and now goes back by 4 / 2 = 2 to -8. Its x
  // is half of the text's height in the view, 1.75 / 2.
  EXPECT_POINT(-0.875, -8, leader->GetPoint(0));
  ASSERT_TRUE(ZolViewerDriver::DragHandle("LeaderHandle", {10, 4}));
  // The sheet movement (10, 4) becomes (2, -5) in the view, so the end goes from (0, 20) to (2,
  // 15).
  EXPECT_POINT(2, 15, leader->GetPoint(1));
}

// The start can be pulled away from the text but not into it, so x = 20 is the limit.
TEST_F(AnnotationMovesTest, TheStartOfALeaderStopsAtTheFrame)
{
  SetOption("SnapToPaperGridSetting", 0);
  const ZolIDrwText_var text = AddText(20, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 30}, 8);
  Select({text});
  // Each drag begins where the last one ended: 20 + 5 stops at 20, then 15, then 15 + 9 = 24 stops
  // at 20, then -40, and -40 + 120 = 80 stops at 20 again.
  for (const auto& [by, x] : {std::pair(5, 20), {-5, 15}, {9, 20}, {-60, -40}, {120, 20}}) {
    ASSERT_TRUE(ZolViewerDriver::DragHandle("LdrTailTranslator1", ZolMathVector2D(by, 0), 1));
    EXPECT_POINT(x, 8.25, leader->GetPoint(0));
  }
}

// The end is caught at the height of the start, y = 20. Holding Shift keeps it on that line
// however far the mouse goes, and this must be forgotten when the drag ends.
TEST_F(AnnotationMovesTest, AnEndStaysOnItsSnapLineWhileShiftIsHeldDuringTheDrag)
{
  const ZolIDrwText_var text = AddText(30, 21.75);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);  // from (30, 20)
  Select({text});
  typedef std::vector<std::tuple<unsigned, ZolMathPoint2D, ZolMathPoint2D>> Steps;
  // With Shift the mouse at (8, 35) still gives y = 20, and only x goes on to the grid at 10. In
  // the second drag, without Shift, the mouse at (12, 45) leaves the line and gives (10, 45).
  const Steps drags[] = {{{0, {1, 1}, {0, 0}},
                          {0, {3, 19}, {5, 20}},
                          {ZolMouseEvent::Shift, {3, 19}, {5, 20}},
                          {ZolMouseEvent::Shift, {8, 35}, {10, 20}}},
                         // The next drag knows nothing of that line.
                         {{0, {9, 30}, {10, 20}}, {0, {12, 45}, {10, 45}}}};
  for (const Steps& drag : drags) {
    ZolViewerDriver::MoveTo(leader->GetPoint(1));
    ZolViewerDriver::Press();
    for (const auto& [modifier, cursor, end] : drag) {
      ZolViewerDriver::SetModifiers(modifier);
      ZolViewerDriver::MoveTo(cursor);
      EXPECT_POINT(end.GetX(), end.GetY(), leader->GetPoint(1));
    }
    ZolViewerDriver::Release();
  }
}

// The number of handles has to follow the number of points, also when a bend is added by the
// program or taken away by undo while the text stays selected.
TEST_F(AnnotationMovesTest, EveryPointOfALeaderHasItsHandle)
{
  const ZolIDrwText_var text = AddText(20, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  Select({text});
  // Counts by name, because the selected text shows other handles too.
  const auto countHandles = [] {
    int count = 0;
    for (const ZolHandleState& handle : ZolViewerDriver::Handles()) count += handle.name == "LeaderHandle";
    return count;
  };
  EXPECT_EQ(1, countHandles());
  {
    const ZolEngine::Turn turn;
    leader->AddPoint(1, 10, 20);
    ZolDfsVisuEventsToolbox::DispatchModify(text);
  }
  EXPECT_EQ(2, countHandles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(1, countHandles());
}

// With only the leader selected, its end and its anchor can be dragged, and its text must stay at
// (20, 10) all the while.
TEST_F(AnnotationMovesTest, ALeaderIsSelectedAndChangedByItself)
{
  SetOption("SnapToPaperGridSetting", 0);
  SetOption("SnapOnDirectionSetting", 0);
  const ZolIDrwText_var text = AddText(20, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  // The middle of the leader from (20, 8.25) to (0, 0), which is clear of the text.
  ZolViewerDriver::Click(ZolMathPoint2D(10, 4.125));

  // The mouse may have moved once only.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 0));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(-5, 30));
  ZolViewerDriver::Release();
  EXPECT_POINT(-5, 30, leader->GetPoint(1));
  // When the leader is selected by itself, this handle has no number at the end of its name. It
  // again jumps to the other side of the text, at x = 30.5.
  ASSERT_TRUE(ZolViewerDriver::DragHandle("LdrAnchorTranslator", {10, 0.2}));
  EXPECT_POINT(30.5, 8.25, leader->GetPoint(0));
  ASSERT_TRUE(ZolViewerDriver::DragHandle("LeaderHandle", {5, 0}));
  EXPECT_POINT(0, 30, leader->GetPoint(1));
  EXPECT_POINT(20, 10, text->GetPosition());
  EXPECT_EQ("[Move Leader][Move Leader][Move Leader]", GetUndoTitles());

  // The drawing must show the last drag as well: the first drawn point of the leader is its end,
  // (0, 30).
  const auto drawn = ZolViewerDriver::RecordsOf(leader);
  ASSERT_FALSE(drawn.empty());
  EXPECT_POINT(0, 30, drawn.front().GetPoints().front());
}

// A click on the leader also gives access to the end of its branch. Dragging that end from (-10,
// 35) by (-4, 2) leads to (-14, 37) and must not pull the leader's own end along.
TEST_F(AnnotationMovesTest, TheEndOfABranchMovesAloneWhenItsLeaderIsSelected)
{
  SetOption("SnapToPaperGridSetting", 0);
  SetOption("SnapOnDirectionSetting", 0);
  const ZolIDrwLeader_var leader = AddLeader(AddText(20, 10), {0, 0}, 8),
                          branch = AddLeader(leader, {-10, 35}, 1);
  ZolViewerDriver::Click(ZolMathPoint2D(10, 4.125));
  Drag({-10, 35}, {-4, 2});
  EXPECT_POINT(-14, 37, branch->GetPoint(1));
  EXPECT_POINT(0, 0, leader->GetPoint(1));
}

// Both leaders end at x = 0, so a start that is pulled out near that x is caught there. Shift then
// holds it, even when the mouse goes back towards the text.
TEST_F(AnnotationMovesTest, TheStartOfALeaderStaysLevelWithTheEndsOfTwoWhileShiftIsHeld)
{
  const ZolIDrwText_var text = AddText(20, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  AddLeader(text, {0, 30}, 8);
  Select({text});
  const ZolMathPoint2D from = GetHandle("LdrTailTranslator1");
  ZolViewerDriver::MoveTo(from);
  ZolViewerDriver::Press();
  constexpr unsigned shift = ZolMouseEvent::Shift;
  // The start is at x = 20: by -10 it is free at 10, by -19 it would be at 1 and is caught at 0.
  // With Shift, -12 and -5 would give 8 and 15 but it stays at 0.
  for (const auto& [modifier, by, x] :
       {std::tuple(0u, -10, 10), {0u, -19, 0}, {shift, -19, 0}, {shift, -12, 0}, {shift, -5, 0}}) {
    ZolViewerDriver::SetModifiers(modifier);
    // The offsets are from the place where the mouse was pressed, not from the last step. The 3
    // upwards must have no effect, since the start moves along the text only.
    ZolViewerDriver::MoveTo(from + ZolMathVector2D(by, 3));
    EXPECT_POINT(x, from.GetY(), leader->GetPoint(0));
  }
  ZolViewerDriver::Release();
  EXPECT_POINT(0, 0, leader->GetPoint(1));
}

// Switches between two document windows with different zoom, and checks that handles, undo and the
// mouse cursor still fit the window that is current.
TEST_F(AnnotationMovesTest, HandlesWorkAfterAVisitToAnotherDocument)
{
  SetOption("SnapToPaperGridSetting", 0);
  SetOption("SnapOnDirectionSetting", 0);
  const ZolIDrwText_var text = AddText(20, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 30}, 8);
  ZolFrmWindow* const own = GetCurrentWindow();
  {
    const ZolEngine::Turn turn;
    ZolDrawingDriver::AddView(ZolDrawingDriver::NewDrawing()->GetCurrentSheet(), 1, {0, 0});
  }
  ZolFrmWindow* const other = GetCurrentWindow();
  // The other window gets its own zoom, so a handle that kept measures from there would react
  // wrongly when the first window is back.
  ZolViewerDriver::SetZoom(4);
  ShowWindow(own);
  Select({text});
  ShowWindow(other);
  ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));
  ShowWindow(own);
  ASSERT_TRUE(ZolViewerDriver::DragHandle("LeaderHandle", {3, 0}));
  EXPECT_POINT(3, 30, leader->GetPoint(1));

  // What is taken back there may be a change of the text that is edited here.
  ZolViewerDriver::DoubleClick(GetMiddle(text));
  ASSERT_TRUE(ZolViewerDriver::DragHandle("LeaderHandle", {3, 0}));
  ShowWindow(other);
  // Called while the other window is shown, this takes back the drag made during the edit: the end
  // was at x = 6, returns to 3, and the next drag by 5 brings it to 8.
  EXPECT_TRUE(ZolEngine::Undo());
  ShowWindow(own);
  EXPECT_TRUE(ZolViewerDriver::DragHandle("LeaderHandle", {5, 0}));
  EXPECT_POINT(8, 30, leader->GetPoint(1));

  // The other one becomes current while the mouse is held on the frame, or on a handle.
  const ZolMathPoint2D onFrame = text->GetPosition() + ZolMathVector2D(2.6, 0);
  for (const ZolMathPoint2D& from : {onFrame, GetHandle("LeaderHandle"), GetHandle("Rotate")}) {
    ZolViewerDriver::MoveTo(from);
    ZolViewerDriver::Press();
    ZolViewerDriver::MoveTo(from + ZolMathVector2D(5, 5));
    // A cursor other than 0 shows that the drag has begun. After the change of window and the
    // release it must be 0 in both windows, or the drag would have stayed alive.
    EXPECT_NE(ZolViewerDriver::Cursor(), 0u);
    ShowWindow(other);
    ZolViewerDriver::MoveTo(from + ZolMathVector2D(6, 6));
    ZolViewerDriver::Release();
    ZolViewerDriver::MoveTo(ZolMathPoint2D(-90, -70));
    EXPECT_EQ(ZolViewerDriver::Cursor(), 0u);
    ShowWindow(own);
    EXPECT_EQ(ZolViewerDriver::Cursor(), 0u) << testing::PrintToString(from);
  }
  ZolEngine::Escape();
}

// The end of an arrow is dragged just as that of a leader, with the same undo title. Its linked
// end moves from the lower line to the upper one at (12, 20).
TEST_F(AnnotationMovesTest, TheEndOfAnArrowIsDraggedToAnotherElement)
{
  const ZolBaseUnknown_var line = AddLine(view, {0, 0}, {30, 0}), above = AddLine(view, {0, 20}, {30, 20});
  ZolBaseUnknown_var made;
  ZolIAnnBaseFactory_var(view)->CreateArrow({60, 10}, {12, 0}, 0, 17, nullptr, line, made);
  const ZolIDftArrow_var arrow = made;
  ZolEngine::Drag(GetPath(made));
  ZolViewerDriver::Drag({12, 0}, {12, 20});
  ZolBaseUnknown_var target;
  arrow->GetEndElement(0, target);
  EXPECT_EQ(above, target);
  ZolMathPoint2D end;
  arrow->GetEndPoint(2, end);
  EXPECT_POINT(12, 20, end);
  EXPECT_EQ("[Move Leader]", GetUndoTitles());
}

// A leader handle wraps a handle of the viewer and passes the reactions on to it. The drawn kind
// supports them; the plain kind has no such interface, so the call fails and is logged.
TEST_F(AnnotationMovesTest, AHandleOfTheViewerIsUsedOnALeader)
{
  const ZolIDrwLeader_var leader = AddLeader(AddText(20, 10), {0, 0}, 8);
  const auto drawn = ZolDrwHandle::CreateDrwHandle(nullptr, "Drawn", nullptr, 2, Zol2DManipulator::InPlane,
                                                   ZolDrwHandleSquare, ZolQelSettingsDrafting);
  auto* const plain = new Zol2DVisuHandle(nullptr, "Plain", 0, 0, 0, nullptr, Zol2DManipulator::InPlane);
  const auto onDrawn = ZolTake(new ZolQelLeaderHandle(drawn, leader, 1)),
             onPlain = ZolTake(new ZolQelLeaderHandle(plain, leader, 1));
  // Starts at a value that the calls do not use, so the first comparison shows that it was
  // written. The failing call after it must leave it as it is.
  unsigned int reactions = 7;
  EXPECT_EQ(S_OK, onDrawn->SetHandleActionOnCB(ZolIQelHandle::HidesForOthers));
  EXPECT_EQ(S_OK, drawn->GetHandleActionOnCB(reactions));
  EXPECT_EQ(ZolIQelHandle::HidesForOthers, reactions);
  EXPECT_EQ(E_UNEXPECTED, onPlain->GetHandleActionOnCB(reactions));
  EXPECT_EQ(ZolIQelHandle::HidesForOthers, reactions);
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "NULL handler"));
  // The two viewer handles are commands, whose destruction is only requested here; running what is
  // pending then carries it out within the test.
  for (ZolCommand* const handle : {static_cast<ZolCommand*>(drawn), static_cast<ZolCommand*>(plain)})
    handle->RequestDelayedDestruction();
  ZolEngine::RunPending();
}
