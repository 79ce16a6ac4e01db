/*
 * Drives the commands that capture, edit and remove the display area of a view, the rectangle
 * outside which its geometry is cut off. The tests act through menus, clicks and handles, and then
 * look at the stored area in view coordinates, at whether the line is cut, at the state of the
 * command and at the undo stack. An edition works on a preview: drags move the handles, and the
 * area is written when a click beside them ends the command. The view is shown whole meanwhile,
 * and undo, a change of sheet or a deletion can come in between.
 */
#include "ViewTest.h"
#include "ZolCommandHeader.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolIDftCheckableObject.h"
#include "ZolIDftMultiSheetMode.h"
#include "ZolIDftReframeAreaDefinition.h"
#include "ZolIDftViewPositioning.h"
#include "ZolUndoRequest.h"
#include "ZolViewer.h"
#include "ZolViewerDriver.h"

namespace {

/** A view at (100, 50) with a line from (0, 0) to (50, 0). */
class DisplayAreaTest : public ViewTest {
protected:
  // Snapping is off so that drags end at the exact coordinates the tests name.
  DisplayAreaTest() : ViewTest({100, 50}) { SetOption("SnapToPaperGridSetting", 0); }

  static void SetArea(const ZolIView_var& view, double x, double y, double width, double height)
  {
    ZolIDftReframeAreaDefinition_var(view)->SetArea({x, y}, width, height);
    // The preparation must not leave undo steps, since the tests undo and list those of the
    // commands.
    ZolEngine::ClearUndo();
  }
  /** Corner and size; empty without one. */
  static std::string GetArea(const ZolIView_var& view)
  {
    ZolMathPoint2D corner;
    double width = 0, height = 0;
    if (ZolIDftReframeAreaDefinition_var(view)->GetArea(corner, width, height) != S_OK) return "";
    std::string text;
    // Rounding hides the noise of the conversions between view and sheet. The space after each
    // number, the last included, lets two results be joined, as the test of removal does.
    for (const double number : {corner.GetX(), corner.GetY(), width, height})
      text += std::to_string(std::lround(number)) + " ";
    return text;
  }
  void Start(const char* command, std::initializer_list<ZolBaseUnknown_var> selected)
  {
    Select(selected);
    ZolEngine::Start(command);
  }
  /** Whether the view hides a part of the line. */
  bool IsCut() const { return !ZolViewerDriver::RecordsOf(line).front().clips.empty(); }

  ZolBaseUnknown_var line = AddLine(view, {0, 0}, {50, 0});
};

TEST_F(DisplayAreaTest, TheMenuOfASelectedViewOffersWhatTheViewAccepts)
{
  const ZolMathPoint2D onLine(110, 50);
  EXPECT_EQ("", ReadMenu(ZolViewerDriver::RightClick(onLine)));
  Select({view});
  const std::string always = "ZolQel2DAddViewNameTextCmd ZolQelCaptureDisplayAreaCmd";
  EXPECT_EQ(always, ReadMenu(ZolViewerDriver::RightClick(onLine)));

  SetArea(view, 0, 0, 20, 10);
  ZolDialog* const menu = ZolViewerDriver::RightClick(onLine);
  EXPECT_EQ(always + " ZolQelEditDisplayAreaCmd ZolQelRemoveDisplayAreaCmd", ReadMenu(menu));
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(menu, "ZolQelRemoveDisplayAreaCmd")));
  EXPECT_EQ("", GetArea(view));

  ZolDrawingDriver::SetViewState(view, 1, 0, 0);
  EXPECT_EQ("", ReadMenu(ZolViewerDriver::RightClick(onLine)));
}

TEST_F(DisplayAreaTest, AViewShowsWhatTheWindowHasShown)
{
  ZolViewer& viewer = *ZolViewer::GetCurrentViewer();
  float width = 0, height = 0;
  viewer.GetGraphicSize(width, height);
  viewer.GetMain2DViewpoint()->SetOrigin({120, 60});
  ZolViewerDriver::SetZoom(10);
  const long w = std::lround(width / 10), h = std::lround(height / 10);

  ZolEngine::Start("ZolQelCaptureDisplayAreaCmd");
  EXPECT_EQ(ZolEngine::GetPrompt(), "Select the view that is to show only what the window shows");
  ZolViewerDriver::Click(ZolMathPoint2D(110, 50));  // on the line
  EXPECT_EQ(GetState(), "");
  ZolMathPoint2D corner;
  double areaWidth = 0, areaHeight = 0;
  ZolIDftReframeAreaDefinition_var(view)->GetArea(corner, areaWidth, areaHeight);
  // The window is centred on (120, 60), which is (20, 10) in the view. At zoom 10 it shows width /
  // 10 of the sheet, so its corner is half of that, width / 20, to the left.
  EXPECT_POINT(20 - width / 20, 10 - height / 20, corner);
  EXPECT_EQ(std::lround(areaWidth), w);
  EXPECT_EQ(std::lround(areaHeight), h);
  EXPECT_TRUE(IsCut());
  EXPECT_EQ(GetUndoTitles(), "[Capture Display Area]");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetArea(view), "");
  EXPECT_FALSE(IsCut());

  // The sheet's own view has none.
  ZolBaseUnknown_var main;
  sheet->GetMainView(main);
  Start("ZolQelCaptureDisplayAreaCmd", {main});
  // The main view is refused and the command goes on waiting, so it has to be ended here.
  EXPECT_EQ(GetState(), "InitState");
  ZolEngine::Escape();
}

TEST_F(DisplayAreaTest, ALockedViewKeepsShowingAll)
{
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  Start("ZolQelCaptureDisplayAreaCmd", {view});
  EXPECT_EQ(GetState(), "");
  EXPECT_EQ(GetArea(view), "");
  EXPECT_EQ(ZolDlgDriver::Messages().size(), 1u);
}

TEST_F(DisplayAreaTest, AWindowOnThePartShowsNothingOfTheSheet)
{
  ZolDrawingDriver::Add3DWindow(drawing, {500, 0, 0}, {0, 0, -1}, {0, 1, 0});
  Start("ZolQelCaptureDisplayAreaCmd", {view});
  EXPECT_EQ(GetState(), "");
  EXPECT_EQ(GetArea(view), "");
  // An assertion, since the next line would read past the end if there were no message.
  ASSERT_EQ(ZolDlgDriver::Messages().size(), 1u);
  EXPECT_EQ(ZolDlgDriver::Messages()[0].text, "Go to a window that shows the sheet first.");
}

TEST_F(DisplayAreaTest, AnUndoTakesBackTheLastDrag)
{
  SetArea(view, 0, -10, 40, 20);
  Start("ZolQelEditDisplayAreaCmd", {view});
  // The upper right corner starts at (100 + 40, 50 + 10) = (140, 60). Each drag is an undo step of
  // its own while the command runs: to (150, 65), then to (160, 65).
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {10, 5}));
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {10, 0}));
  EXPECT_POINT(160, 65, GetHandle("ScaleTR"));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_POINT(150, 65, GetHandle("ScaleTR"));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_POINT(140, 60, GetHandle("ScaleTR"));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_POINT(150, 65, GetHandle("ScaleTR"));

  // Also one that is still under way.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(150, 65));
  ZolViewerDriver::Press();
  for (const double x : {160, 170}) ZolViewerDriver::MoveTo(ZolMathPoint2D(x, 65));
  ZolEngine::Undo();
  EXPECT_POINT(150, 65, GetHandle("ScaleTR"));
  // The undo has cancelled the drag though the button was down, so the release must not apply it.
  ZolViewerDriver::Release();
  EXPECT_POINT(150, 65, GetHandle("ScaleTR"));
  EXPECT_FALSE(IsCut());
  ZolViewerDriver::Click(ZolMathPoint2D(100, 100));
  EXPECT_EQ(GetArea(view), "0 -10 50 25 ");
  // Once the command has ended, its steps have become one.
  EXPECT_EQ(GetUndoTitles(), "[Edit Display Area]");
}

TEST_F(DisplayAreaTest, TheHandlesFollowTheView)
{
  SetArea(view, 0, -10, 40, 20);
  Start("ZolQelEditDisplayAreaCmd", {view});
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {10, 5}));
  {
    const ZolEngine::Turn turn;
    ZolIDftViewPositioning_var(view)->SetPosition({130, 70});
  }
  // The view went by (30, 20) and the corner with it, from (150, 65) to (180, 85). The preview is
  // kept, so the next drag adds to 50 by 25.
  EXPECT_POINT(180, 85, GetHandle("ScaleTR"));
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {10, 5}));
  ZolViewerDriver::Click(ZolMathPoint2D(100, 100));
  EXPECT_EQ(GetArea(view), "0 -10 60 30 ");
}

TEST_F(DisplayAreaTest, TheAreaIsEditedByHandles)
{
  SetArea(view, 0, -10, 40, 20);
  Start("ZolQelEditDisplayAreaCmd", {view});
  EXPECT_EQ(GetState(), "ExitState");
  EXPECT_FALSE(IsCut()) << "the whole view is seen meanwhile";
  EXPECT_POINT(140, 60, GetHandle("ScaleTR"));
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {10, 5}));
  // A handle in the middle of a side moves that side alone, and the 3 upwards is ignored. The area
  // goes from 0 -10 50 25 to -10 -10 60 25, and the drag by its inside then shifts the corner to
  // (-8, -9).
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleLC", {-10, 3}));
  Drag({120, 55}, {2, 1});  // by its inside
  EXPECT_EQ(GetArea(view), "0 -10 40 20 ") << "before the end";
  ZolViewerDriver::Click(ZolMathPoint2D(100, 100));
  EXPECT_EQ(GetState(), "");
  EXPECT_EQ(GetArea(view), "-8 -9 60 25 ");
  EXPECT_TRUE(IsCut());
  EXPECT_TRUE(GetHandlePlaces().empty());
  EXPECT_EQ(GetUndoTitles(), "[Edit Display Area]");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetArea(view), "0 -10 40 20 ");
  EXPECT_TRUE(IsCut());

  Start("ZolQelEditDisplayAreaCmd", {view});
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {10, 5}));
  const ZolIAlias_var name = view;
  {
    const ZolEngine::Turn turn;
    name->SetAlias("Cover");
  }
  // Escape takes back the drag but not the alias, which was changed outside the command while it
  // ran.
  ZolEngine::Escape();
  EXPECT_EQ(GetArea(view), "0 -10 40 20 ");
  EXPECT_TRUE(IsCut()) << "given up";
  ZolUnicodeString given;
  name->GetAlias(given);
  EXPECT_EQ(given, "Cover") << "meanwhile, by the application";

  Start("ZolQelEditDisplayAreaCmd", {view});
  // The corner goes from (140, 60) to (80, 10), in the view (-20, -40), past the opposite corner
  // (0, -10). The area is then spanned by these two, 20 wide and 30 high.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {-60, -50}));
  ZolViewerDriver::Click(ZolMathPoint2D(100, 100));
  EXPECT_EQ(GetArea(view), "-20 -40 20 30 ") << "dragged across the other corner";
  // An area without size is replaced by a square of 20 around the origin of the view, not around
  // (5, 5).
  SetArea(view, 5, 5, 0, 0);
  Start("ZolQelEditDisplayAreaCmd", {view});
  ZolViewerDriver::Click(ZolMathPoint2D(100, 100));
  EXPECT_EQ(GetArea(view), "-10 -10 20 20 ") << "one without size would hide all";
}

TEST_F(DisplayAreaTest, TheAreaOfATurnedViewStaysAlongItsAxes)
{
  const ZolIView_var turned = ZolDrawingDriver::AddView(sheet, 1, {50, 40}, ZolPI / 6, 2);
  SetArea(turned, 5, 0, 20, 10);
  Start("ZolQelEditDisplayAreaCmd", {turned});
  ZolViewerDriver::Click(ZolMathPoint2D(-20, -20));
  EXPECT_EQ(GetArea(turned), "5 0 20 10 ");
  Start("ZolQelEditDisplayAreaCmd", {turned});
  // This is 10 on the sheet along the x axis of the view, which is turned by 30 degrees. At scale
  // 2 that makes 5 in the view, so the width goes from 20 to 25.
  const ZolMathVector2D alongX(std::cos(ZolPI / 6) * 10, std::sin(ZolPI / 6) * 10);
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleRC", alongX));
  ZolViewerDriver::Click(ZolMathPoint2D(-20, -20));
  EXPECT_EQ(GetArea(turned), "5 0 25 10 ");

  // A square whose diagonal lies level on the sheet is still seen whole, and what was seen is captured whole.
  const ZolIView_var diagonal = ZolDrawingDriver::AddView(sheet, 1, {50, 40}, -ZolPI / 4);
  // Turned by -45 degrees, the square reaches about 141 across the sheet and not 100, so a window
  // fitted to its sides alone would leave corners out.
  SetArea(diagonal, 0, 0, 100, 100);
  ZolViewerDriver::SetZoom(20);
  Start("ZolQelEditDisplayAreaCmd", {diagonal});
  for (const char* const corner : {"ScaleTL", "ScaleTR", "ScaleBL", "ScaleBR"})
    EXPECT_TRUE(ZolViewerDriver::ReachHandle(corner)) << corner;
  ZolEngine::Escape();
  Start("ZolQelCaptureDisplayAreaCmd", {diagonal});
  ZolMathPoint2D low;
  double width = 0, height = 0;
  ZolIDftReframeAreaDefinition_var(diagonal)->GetArea(low, width, height);
  // The window is level while the area is turned, so the area has to be larger than what the
  // window shows. How much larger depends on the window, hence the bounds.
  EXPECT_TRUE(low.GetX() <= 0 && low.GetY() <= 0 && width >= 100 && height >= 100);
}

TEST_F(DisplayAreaTest, AViewOnAnotherSheetIsShownToBeEdited)
{
  SetArea(view, 0, -10, 40, 20);
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  Start("ZolQelEditDisplayAreaCmd", {view});
  EXPECT_EQ(GetState(), "ExitState");
  EXPECT_TRUE(sheet->IsActiveSheet());
  bool isOn = true;
  ZolIDftMultiSheetMode_var(drawing)->GetMultiSheetMode(isOn);
  EXPECT_FALSE(isOn);
  ZolEngine::Escape();
  EXPECT_TRUE(second->IsActiveSheet()) << "where the user was before";

  ZolEngine::Start("ZolQelEditDisplayAreaCmd");
  // The view is not on the active sheet and is picked in the tree instead. Undo takes back this
  // choice and the change of sheet with it.
  ZolEngine::PickInTree(MakePath({drawing, sheet, view}), 1);
  EXPECT_EQ(GetState(), "ExitState");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(second->IsActiveSheet());
  EXPECT_EQ(GetState(), "DisplayAreaState");
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(GetState(), "ExitState");
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {10, 5}));
  ZolViewerDriver::Click(ZolMathPoint2D(100, 100));
  EXPECT_EQ(GetArea(view), "0 -10 50 25 ");
}

TEST_F(DisplayAreaTest, ASuspendedEditionIsSeenOnItsSheetOnly)
{
  SetArea(view, 0, -10, 40, 20);
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  drawing->SetCurrentSheet(sheet);
  Start("ZolQelEditDisplayAreaCmd", {view});
  const auto places = GetHandlePlaces();
  EXPECT_FALSE(places.empty());
  ZolCommandHeader::StartCommand("OpenProperty");
  EXPECT_EQ(places, GetHandlePlaces());
  const auto show = [this](const ZolISheet_var& shown) {
    const ZolEngine::Turn turn;
    drawing->SetCurrentSheet(shown);
  };
  show(second);
  EXPECT_TRUE(GetHandlePlaces().empty());
  {
    const ZolEngine::Turn turn;
    ZolIAlias_var(second)->SetAlias("Other");
    ZolUndoCommand::Create("Rename");
  }
  // The undo of an unrelated step, while the other sheet is shown, must not bring the handles
  // back.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(GetHandlePlaces().empty());
  show(sheet);
  // The first Escape ends the command on top and gives the edition back, the second one ends the
  // edition.
  ZolEngine::Escape();
  EXPECT_EQ(places, GetHandlePlaces());
  ZolEngine::Escape();
}

TEST_F(DisplayAreaTest, TheEditionEndsWhenTheUserGoesToAnotherSheet)
{
  SetArea(view, 0, -10, 40, 20);
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  drawing->SetCurrentSheet(sheet);
  Start("ZolQelEditDisplayAreaCmd", {view});
  {
    const ZolEngine::Turn turn;
    drawing->SetCurrentSheet(second);
  }
  // Here the edition is running, not suspended by another command, so the change of sheet ends it
  // and the user stays on the new sheet.
  EXPECT_EQ(GetState(), "");
  EXPECT_TRUE(GetHandlePlaces().empty());
  EXPECT_TRUE(second->IsActiveSheet());
  {
    const ZolEngine::Turn turn;
    drawing->SetCurrentSheet(sheet);
  }
  EXPECT_TRUE(IsCut());
  while (ZolEngine::Undo()) EXPECT_TRUE(second->IsActiveSheet() || IsCut()) << GetUndoTitles();
}

TEST_F(DisplayAreaTest, TheEditionFollowsUndoAndDeletion)
{
  SetArea(view, 0, -10, 40, 20);
  ZolEngine::Start("ZolQelEditDisplayAreaCmd");
  ZolViewerDriver::Click(ZolMathPoint2D(110, 50));
  EXPECT_EQ(GetState(), "ExitState");
  // The choice of the view is a step of its own: its undo returns to the state that waits for a
  // view and cuts the line again, its redo resumes the edition.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetState(), "DisplayAreaState");
  EXPECT_TRUE(IsCut());
  EXPECT_TRUE(GetHandlePlaces().empty());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(GetState(), "ExitState");
  EXPECT_FALSE(IsCut());
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {10, 5}));
  ZolViewerDriver::Click(ZolMathPoint2D(100, 100));
  EXPECT_EQ(GetArea(view), "0 -10 50 25 ");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetArea(view), "0 -10 40 20 ");
  EXPECT_TRUE(IsCut());

  Start("ZolQelEditDisplayAreaCmd", {view});
  Delete(view);
  // The view is lost during the edition, so the handles go. Two undo steps remain, and together
  // they bring back the view and its area.
  EXPECT_TRUE(GetHandlePlaces().empty());
  ZolEngine::Escape();
  EXPECT_EQ(GetUndoTitles(), "[Delete][Edit Display Area]");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetArea(view), "0 -10 40 20 ");
  EXPECT_TRUE(IsCut());
}

TEST_F(DisplayAreaTest, AreasAndTheirHistoriesAreRemoved)
{
  const ZolIView_var other = ZolDrawingDriver::AddView(sheet, 1, {200, 50});
  SetArea(view, 0, -10, 40, 20);
  SetArea(other, 0, 0, 30, 30);
  Start("ZolQelRemoveDisplayAreaCmd", {view, other});
  EXPECT_EQ(GetState(), "");
  EXPECT_EQ(GetArea(view) + GetArea(other), "");
  EXPECT_FALSE(IsCut());
  EXPECT_EQ(GetUndoTitles(), "[Remove Display Area]");

  const auto hasHistory = [](const ZolIView_var& each) {
    return ZolIDftCheckableObject_var(each)->HasHistory();
  };
  EXPECT_TRUE(hasHistory(view) && hasHistory(other));
  // With the sheet selected, one command deletes the histories of both its views. The first undo
  // brings these back, the second one the areas.
  Start("ZolQelDeleteDisplayViewHistoryCmd", {sheet});
  EXPECT_EQ(GetState(), "");
  EXPECT_FALSE(hasHistory(view) || hasHistory(other));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(hasHistory(view) && hasHistory(other));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetArea(view) + GetArea(other), "0 -10 40 20 0 0 30 30 ");

  // Nothing to do.
  for (const char* const command : {"ZolQelDeleteDisplayViewHistoryCmd", "ZolQelEditDisplayAreaCmd"}) {
    SetArea(view, 0, -10, 40, 20);
    // This view has neither an area nor a history, so the command does not finish with it and goes
    // on running.
    const ZolIView_var plain = ZolDrawingDriver::AddView(sheet, 1, {250, 50});
    Start(command, {plain});
    EXPECT_NE(GetState(), "") << command;
    ZolEngine::Escape();
  }
}

}  // namespace
