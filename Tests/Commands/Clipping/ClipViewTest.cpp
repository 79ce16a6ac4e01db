/*
 * Drives the commands that clip drawing views with clicks, drags, menus, the palette and undo, and
 * checks the stored profile, the drawing and the undo titles. The clip command goes from the
 * selection of a view to a circle or polygon; once the profile is written, the same command offers
 * handles to reshape it. Clicks are in sheet coordinates and profiles in those of the view: view
 * and other have scale 2, so 20 on the sheet reads as 10 in a profile, and other has its origin at
 * (200, 0).
 */
#include <array>

#include "ClippingTest.h"
#include "ZolComDYSGenericGeomCreation.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimType.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDftViewPositioning.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

namespace {

constexpr char Clip[] = "ZolQelClipViewClipCmd", Modify[] = "ZolQelClipViewModifyCmd",
               Unclip[] = "ZolQelClipViewUnclipCmd";

TEST_F(ClippingTest, AViewIsClippedByACircleThatCanBeReshapedAtOnce)
{
  Start(Clip);
  EXPECT_EQ(GetState(), "CircleCreation");
  // The first click is the center, the second a point on the circle. A radius of 20 on the sheet
  // is 10 in the view, and the circle ends at x = 30, between the two probes below.
  Click({{10, 0}, {30, 0}});
  EXPECT_EQ(GetProfile(view), "circle 5 0 10");
  EXPECT_TRUE(Shows({20, 0}));
  EXPECT_FALSE(Shows({40, 0}));
  EXPECT_EQ(GetUndoTitles(), "[Clip View]");

  EXPECT_EQ(GetState(), "PosIndication");
  // The second argument is the displacement, not the target. The drag grips the circle at its top
  // and moves the center from (10, 0) to (30, 10), which is 15 5 in the view. Dragging
  // ControlPoint1 changes the radius instead.
  Drag({10, 20}, {20, 10});
  EXPECT_EQ(GetProfile(view), "circle 15 5 10");
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ControlPoint1", {20, 0}));
  EXPECT_EQ(GetProfile(view), "circle 15 5 20");
  // The latest step comes first, and each drag is a step of its own.
  EXPECT_EQ(GetUndoTitles(), "[Modify Clipping][Modify Clipping][Clip View]");

  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetProfile(view), "circle 5 0 10");
  EXPECT_POINT(10, 0, GetHandle("ControlPoint0"));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetProfile(view), "all");
  EXPECT_TRUE(Shows({40, 0}));
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(GetProfile(view), "circle 15 5 20");
  EXPECT_POINT(30, 10, GetHandle("ControlPoint0"));

  // A click beside the views ends the command and leaves nothing selected.
  Click({{-100, -100}});
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize(), 0);
}

TEST_F(ClippingTest, TheCircleCutsThePartButNotWhatIsWrittenAboutIt)
{
  ZolDrawingDriver::AddCallout(view, 0, {-30, 10}, {30, 10});
  ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{-5, 0}, {30, 0}});
  AddText(20, 30);
  // The points probe the part, the callout and the text. They lie outside the later circle, whose
  // radius on the sheet is 20, so what still shows there was spared from the clipping.
  const auto shows = [] { return std::array{Shows({70, 0}), Shows({50, 20}), Shows({45, 58})}; };
  EXPECT_EQ(shows(), (std::array{true, true, true}));
  ClipByCircle(view, 10);
  EXPECT_EQ(shows(), (std::array{false, true, true}));
}

TEST_F(ClippingTest, APolygonIsClosedOnItsFirstApexOrByADoubleClick)
{
  Start(Clip);
  EXPECT_TRUE(ZolEngine::PressPalette("Circular"));
  EXPECT_EQ(GetState(), "CircleCreation");
  EXPECT_TRUE(ZolEngine::PressPalette("Polygonal"));
  EXPECT_EQ(GetState(), "LineCreation");
  Click({{-20, -20}, {40, -20}});
  EXPECT_EQ(GetState(), "PolygonCreation");
  Click({{40, 40}, {-20, 40}, {-19, -19}});  // 1.4 mm beside the first one
  EXPECT_EQ(GetProfile(view), "polygon -10 -10, 20 -10, 20 20, -10 20,");
  EXPECT_EQ(GetUndoTitles(), "[Clip View]");
  ZolEngine::Escape();

  // The kind of the last profile is offered again.
  Start(Clip, {130, 0});
  EXPECT_EQ(GetState(), "LineCreation");
  Click({{180, -20}, {220, -20}});
  // The double click sets the third apex and closes the polygon at once, without a return to the
  // first.
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(220, 20));
  EXPECT_EQ(GetProfile(other), "polygon -10 -10, 10 -10, 10 10,");
}

TEST_F(ClippingTest, APolygonThatIsSmallInAnEnlargedViewIsLargeEnoughOnTheSheet)
{
  const ZolIView_var enlarged = ZolDrawingDriver::AddView(sheet, 1, {0, 200}, 0, 20);
  AddLine(enlarged, {-4, 0}, {4, 0});
  Start(Clip, {-70, 200});
  EXPECT_TRUE(ZolEngine::PressPalette("Polygonal"));
  // At scale 20 the square of 20 on the sheet is just 1 wide in the view. A smallest size must
  // therefore be judged on the sheet, or this profile would be refused.
  Click({{0, 200}, {20, 200}, {20, 220}, {0, 220}, {0, 200}});
  EXPECT_EQ(GetProfile(enlarged), "polygon 0 0, 1 0, 1 1, 0 1,");
}

TEST_F(ClippingTest, ACurveThatWasBegunGoesWithItsKind)
{
  Start(Clip);
  // This center is dropped by the change to the polygon, and the apex at (20, 20) by the change
  // back. The circle thus starts afresh at (40, 0) with radius 10, or 20 0 5 in the view.
  Click({{10, 0}});
  EXPECT_TRUE(ZolEngine::PressPalette("Polygonal"));
  Click({{20, 20}});
  EXPECT_TRUE(ZolEngine::PressPalette("Circular"));
  Click({{40, 0}, {50, 0}});
  EXPECT_EQ(GetProfile(view), "circle 20 0 5");
}

TEST_F(ClippingTest, TheRubberBandSnapsOnTheFirstApex)
{
  Start(Clip);
  ZolEngine::PressPalette("Polygonal");
  Click({{0, 20}, {40, 20}, {40, 60}});
  const auto getEndOfBand = [] {
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (dynamic_cast<ZolComDYSGenericLine*>(record.object)) return record.GetPoints().back();
    return ZolMathPoint2D();
  };
  // (5, 22) is 5.4 away from the first apex and stays free; (1, 21) is 1.4 away and is drawn to
  // (0, 20).
  ZolViewerDriver::MoveTo(ZolMathPoint2D(5, 22));
  EXPECT_POINT(5, 22, getEndOfBand());
  ZolViewerDriver::MoveTo(ZolMathPoint2D(1, 21));
  EXPECT_POINT(0, 20, getEndOfBand());
  ZolEngine::Escape();
}

TEST_F(ClippingTest, AProfileThatCrossesItselfLeavesTheViewAsItWas)
{
  Start(Clip);
  Click({{0, 0}, {20, 0}});
  ZolEngine::Escape();
  // The start point is given because the view now shows just a circle of radius 20 about its
  // origin.
  Start(Clip, {0, 0});
  EXPECT_EQ(GetProfile(view), "all");  // while a new one is drawn
  ZolEngine::PressPalette("Polygonal");
  // The two diagonals cross at (20, 20). The refusal ends the command with a message, brings the
  // circle back and adds no undo step.
  Click({{0, 0}, {40, 40}, {40, 0}, {0, 40}, {0, 0}});
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(GetProfile(view), "circle 0 0 10");
  EXPECT_EQ(GetUndoTitles(), "[Clip View]");
  ASSERT_EQ(ZolDlgDriver::Messages().size(), 1u);
  EXPECT_EQ(ZolDlgDriver::Messages().back().name, "ComplexProfile");
  EXPECT_EQ(ZolDlgDriver::Messages().back().title, "Clip View");
}

TEST_F(ClippingTest, AClickOnAnEarlierApexAddsNothing)
{
  Start(Clip);
  ZolEngine::PressPalette("Polygonal");
  // (1, 0) falls on the first apex while there are just two, too few to close, and (40, 1) falls
  // on the second. Both are ignored, and the last click closes the four that count.
  Click({{0, 0}, {40, 0}, {1, 0}, {40, 40}, {40, 1}, {0, 40}, {0, 0}});
  EXPECT_EQ(GetProfile(view), "polygon 0 0, 20 0, 20 20, 0 20,");
  EXPECT_TRUE(ZolDlgDriver::Messages().empty());
}

TEST_F(ClippingTest, UndoAndRedoGoThroughTheApexes)
{
  Start(Clip);
  ZolEngine::PressPalette("Polygonal");
  // The first undo takes back (80, 40), and (0, 40) is clicked in its place. Two more undos and
  // two redos remove and restore the last two apexes. Once the polygon is closed, a single undo
  // removes the clipping as a whole.
  Click({{0, 0}, {40, 0}, {40, 40}, {80, 40}});
  EXPECT_TRUE(ZolEngine::Undo());
  Click({{0, 40}});
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(ZolEngine::Redo());
  Click({{0, 0}});
  EXPECT_EQ(GetProfile(view), "polygon 0 0, 20 0, 20 20, 0 20,");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetProfile(view), "all");
}

TEST_F(ClippingTest, EscapeBringsTheFormerClippingBack)
{
  ClipByCircle(view, 40);
  const std::initializer_list<ZolMathPoint2D> steps[] = {
      {}, {{0, 0}}, {{0, 0}, {9, 0}}, {{0, 0}, {9, 0}, {9, 9}}};
  for (const bool isPolygon : {false, true})
    for (const auto& points : steps) {
      // A second click would complete the circle, leaving nothing for Escape to cancel.
      if (!isPolygon && points.size() > 1) continue;
      Start(Clip);
      if (isPolygon) ZolEngine::PressPalette("Polygonal");
      Click(points);
      EXPECT_EQ(GetProfile(view), "all");
      ZolEngine::Escape();
      EXPECT_EQ(GetProfile(view), "circle 0 0 40");
      EXPECT_EQ(GetUndoTitles(), "");
    }
}

TEST_F(ClippingTest, AnUndoAfterTheStartLetsTheUserGoOnWithAnyView)
{
  Start(Clip);
  Click({{0, 0}, {20, 0}});
  ZolEngine::Escape();
  Select({view});
  ZolEngine::Start(Clip);
  EXPECT_EQ(GetState(), "CircleCreation");
  // Undoing the start restores the former circle and asks for a view again, so the click at (130,
  // 0) further down can choose the other one.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetProfile(view), "circle 0 0 10");
  EXPECT_EQ(GetState(), "ViewSelection");
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(GetProfile(view), "all");
  EXPECT_TRUE(ZolEngine::Undo());
  Click({{130, 0}, {200, 0}, {220, 0}});
  EXPECT_EQ(GetProfile(view), "circle 0 0 10");
  EXPECT_EQ(GetProfile(other), "circle 0 0 10");
}

TEST_F(ClippingTest, ApexesAreAddedAndRemovedInTheMenu)
{
  Start(Clip);
  ZolEngine::PressPalette("Polygonal");
  Click({{0, 0}, {40, 0}, {40, 40}, {0, 0}});
  EXPECT_EQ(ReadMenu(ZolViewerDriver::RightClick(GetHandle("ControlPoint0"))),
            "");  // a triangle keeps its apexes
  // (20, 20) is the middle of the side that closes the triangle. The new apex therefore goes to
  // the end of the list and becomes ControlPoint3.
  ZolDlgContextualMenu* menu = ZolViewerDriver::RightClick(ZolMathPoint2D(20, 20));
  EXPECT_EQ(ReadMenu(menu), "AddControlPoint");
  ZolDlgDriver::Press(ZolDlgDriver::Find(menu, "AddControlPoint"));
  ZolViewerDriver::CloseMenu();
  EXPECT_EQ(GetProfile(view), "polygon 0 0, 20 0, 20 20, 10 10,");
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ControlPoint3", {-20, 20}));
  EXPECT_EQ(GetProfile(view), "polygon 0 0, 20 0, 20 20, 0 20,");

  // A bow tie is not written until it is mended.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ControlPoint3", {60, -20}));
  // At (60, 20) the apex makes the closing side cross the one at x = 40. The handle stays there
  // though nothing is written, so the next drag by (-60, 20) takes it back to (0, 40).
  EXPECT_EQ(GetProfile(view), "polygon 0 0, 20 0, 20 20, 0 20,");
  EXPECT_EQ(GetUndoTitles(), "[Modify Clipping][Modify Clipping][Clip View]");
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ControlPoint3", {-60, 20}));

  menu = ZolViewerDriver::RightClick(GetHandle("ControlPoint1"));
  EXPECT_EQ(ReadMenu(menu), "RemoveControlPoint");
  ZolDlgDriver::Press(ZolDlgDriver::Find(menu, "RemoveControlPoint"));
  ZolViewerDriver::CloseMenu();
  EXPECT_EQ(GetProfile(view), "polygon 0 0, 20 20, 0 20,");
}

TEST_F(ClippingTest, TheSideOfARectangleHasItsMenuToo)
{
  Start(Clip);
  ZolEngine::PressPalette("Polygonal");
  Click({{0, 0}, {40, 0}, {40, 40}, {0, 40}, {0, 0}});
  EXPECT_EQ(ReadMenu(ZolViewerDriver::RightClick(ZolMathPoint2D(10, 0))), "AddControlPoint");
  ZolDlgDriver::Press(ZolDlgDriver::Find(ZolViewerDriver::Menu(), "AddControlPoint"));
  ZolViewerDriver::CloseMenu();
  EXPECT_EQ(GetProfile(view), "polygon 0 0, 5 0, 20 0, 20 20, 0 20,");
}

TEST_F(ClippingTest, ACircleIsNotDraggedToNothing)
{
  Start(Clip);
  Click({{10, 0}, {30, 0}});
  // The handle would land on the center and leave a radius of 0. It must still be there for the
  // next drag.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ControlPoint1", {-20, 0}));
  EXPECT_NE(GetProfile(view), "circle 5 0 0");
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ControlPoint1", {20, 0}));
}

TEST_F(ClippingTest, TheProfileGoesWithTheView)
{
  Start(Clip);
  Click({{0, 0}, {20, 0}});
  const ZolIDftViewPositioning_var place = view;
  place->SetPosition({30, 10});
  ZolEngine::RunPending();
  EXPECT_POINT(30, 10, GetHandle("ControlPoint0"));
  EXPECT_POINT(50, 10, GetHandle("ControlPoint1"));
  // At scale 1 and turned by 90 degrees, the radius of 10 puts the handle 10 above the center (30,
  // 10). Dragging it 10 further up doubles the radius, while the center stays at the origin of the
  // view.
  ZolSysDynamicCast<ZolViewObject>(view)->SetScale(1);
  place->SetAngle(ZolPI / 2);
  ZolEngine::RunPending();
  EXPECT_POINT(30, 20, GetHandle("ControlPoint1"));
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ControlPoint1", {0, 10}));
  EXPECT_EQ(GetProfile(view), "circle 0 0 20");
}

TEST_F(ClippingTest, TheViewMayBeDeletedAtAnyTime)
{
  for (const char* command : {Clip, Modify}) {
    const ZolIView_var doomed = ZolDrawingDriver::AddView(sheet, 1, {0, -100});
    AddLine(doomed, {0, 0}, {40, 0});
    Start(Clip, {20, -100});
    Click({{0, -100}});
    // Both rounds start the clip command. In the first the view is deleted with just a center
    // given, in the second after the circle is complete and its handles are shown.
    if (command == Modify) Click({{20, -100}});
    Delete(doomed);
    EXPECT_EQ(GetState(), "ViewSelection");
    EXPECT_TRUE(ZolViewerDriver::Handles().empty());
    ZolEngine::Escape();
  }
}

TEST_F(ClippingTest, TheOutlineStaysOnItsSheet)
{
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  drawing->SetCurrentSheet(sheet);
  ClipByCircle(view, 10);
  Start(Modify, {0, 0});
  EXPECT_FALSE(ZolViewerDriver::Handles().empty());
  {
    // The turn ends with these braces, before the checks that the command and its handles are
    // gone.
    const ZolEngine::Turn turn;
    drawing->SetCurrentSheet(second);
  }
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
}

TEST_F(ClippingTest, OnlyViewsThatCanBeChangedAreOffered)
{
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  ZolDrawingDriver::ShowBackground(other, 0);
  Start(Clip);
  Click({{130, 0}});
  EXPECT_EQ(GetState(), "ViewSelection");
  Start(Modify);
  // The view can be changed again but has no clipping, so the modify command refuses it for that
  // reason alone.
  ZolDrawingDriver::SetViewState(view, 0, 1, 0);
  Click({{-70, 0}});
  EXPECT_EQ(GetState(), "ViewSelection") << "it is not clipped";
  ZolEngine::Escape();
}

TEST_F(ClippingTest, AViewThatIsLockedMeanwhileStaysAsItIs)
{
  Start(Clip);
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  // The lock came after the view was chosen, so the finished circle is not written and the command
  // waits for another one.
  Click({{0, 0}, {20, 0}});
  EXPECT_EQ(GetState(), "CircleCreation");
  EXPECT_EQ(GetProfile(view), "all");
  ZolDrawingDriver::SetViewState(view, 0, 1, 0);
  Click({{0, 0}, {20, 0}});
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ControlPoint1", {20, 0}));
  EXPECT_EQ(GetProfile(view), "circle 0 0 10");
}

TEST_F(ClippingTest, SelectedViewsAreUnclippedInOneStep)
{
  const ZolIView_var locked = ZolDrawingDriver::AddView(sheet, 1, {0, -200});
  ZolSO& selection = *ZolFrmEditor::GetCurrentEditor()->GetCSO();
  // The views are added to the selection while unlocked; locking the third afterwards makes the
  // command skip it and still treat the other two as one step.
  for (const ZolIView_var& each : {view, other, locked}) {
    ClipByCircle(each, 10);
    selection.AddElement(ZolTake(MakePath({drawing, sheet, each}).Clone()));
  }
  ZolDrawingDriver::SetViewState(locked, 1, 1, 0);
  EXPECT_FALSE(Shows({50, 0}));
  ZolEngine::Start(Unclip);
  EXPECT_EQ(GetProfile(view) + GetProfile(other) + GetProfile(locked), "allallcircle 0 0 10");
  EXPECT_TRUE(Shows({50, 0}));
  EXPECT_EQ(GetUndoTitles(), "[Unclip View]");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetProfile(view) + GetProfile(other), "circle 0 0 10circle 0 0 10");
  EXPECT_FALSE(Shows({50, 0}));
}

TEST_F(ClippingTest, TheProfileOfTheSelectedViewIsEditedOrReplaced)
{
  constexpr char Edit[] = "ZolHostClippingEditCmd";
  ZolEngine::Start(Edit);
  EXPECT_EQ(GetState(), "") << "nothing is selected";
  ClipByCircle(view, 10);
  ZolEngine::ClearUndo();
  ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(ZolTake(MakePath({drawing, sheet, view}).Clone()));
  ZolEngine::Start(Edit);
  EXPECT_EQ(GetState(), "EditionState");
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ControlPoint1", {20, 0}));
  EXPECT_EQ(GetProfile(view), "circle 0 0 20");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetProfile(view), "circle 0 0 10");
  EXPECT_POINT(20, 0, GetHandle("ControlPoint1"));

  // Removes the profile for the time of drawing and gives one point of a new one. After a circle
  // this point is a center, which the palette then drops; Escape brings the former profile back.
  const auto replace = [&] {
    EXPECT_TRUE(ZolDlgDriver::PressBar(ZolDlgDriver::FindBar("BarView"), "ReplaceProfile"));
    EXPECT_EQ(GetProfile(view), "all");
    Click({{30, 0}});
  };
  replace();
  ZolEngine::PressPalette("Polygonal");
  Click({{0, 0}, {40, 0}, {40, 40}, {0, 0}});
  EXPECT_EQ(GetProfile(view), "polygon 0 0, 20 0, 20 20,");
  EXPECT_POINT(40, 0, GetHandle("ControlPoint1"));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetProfile(view), "circle 0 0 10");
  // The polygon has to be in place again before it is replaced, as Escape must restore it and not
  // the circle.
  EXPECT_TRUE(ZolEngine::Redo());
  replace();
  ZolEngine::Escape();
  EXPECT_EQ(GetProfile(view), "polygon 0 0, 20 0, 20 20,");
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetProfile(view), "circle 0 0 10");

  ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(ZolTake(MakePath({drawing, sheet, view}).Clone()));
  ZolEngine::Start(Edit);
  // Deleting the view ends this command, as it works on the selected view; the clip command would
  // ask for another one.
  Delete(view);
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
}

TEST_F(ClippingTest, TheMenuOffersTheKindsOfProfile)
{
  Start(Clip);
  ZolDlgContextualMenu* const menu = ZolViewerDriver::RightClick(ZolMathPoint2D(100, 100));
  EXPECT_EQ(ReadMenu(menu), "CircularProfile! PolygonalProfile");
  // The menu entry leads to the same state as the button in the palette.
  ZolDlgDriver::Press(ZolDlgDriver::Find(menu, "PolygonalProfile"));
  ZolViewerDriver::CloseMenu();
  EXPECT_EQ(GetState(), "LineCreation");
  ZolEngine::Escape();
}

/** Layout views are drawn in their own coordinates. */
class LayoutClippingTest : public ClippingTest {
protected:
  LayoutClippingTest() : ClippingTest(1) {}
};

TEST_F(LayoutClippingTest, AViewOfALayoutIsClippedAsWell)
{
  Start(Clip, {130, 0});
  // As on a sheet, 10 beside the origin at (200, 0) reads as 5 in the profile.
  Click({{210, 0}, {230, 0}});
  EXPECT_EQ(GetProfile(other), "circle 5 0 10");
  EXPECT_POINT(210, 0, GetHandle("ControlPoint0"));
  ZolEngine::Escape();
  Start(Clip);
  ZolEngine::PressPalette("Polygonal");
  // The last click is 1.4 beside the first apex and closes the triangle.
  Click({{0, 0}, {40, 0}, {40, 40}, {1, 1}});
  EXPECT_EQ(GetProfile(view), "polygon 0 0, 20 0, 20 20,");
}

}  // namespace
