/*
 * Checks how a rectangular clipping frame is switched, dragged, fitted by its menu and undone, and
 * how a box is edited by a command of its own. The fixture gives `view` a frame and clears the
 * undo history, so each test counts only its own steps. Drags are given in sheet units and
 * profiles read in view units; at scale 2 a drag by 10 changes a frame by 5. Tests either build
 * the manipulator themselves with ShowHandles or rely on the selection that Switch leaves behind.
 */
#include "ClippingTest.h"
#include "TestCommand.h"
#include "ZolBarView.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolFrmEditor.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIQelPolygon2D.h"
#include "ZolISO.h"
#include "ZolPlaneCurve.h"
#include "ZolQelClippingEditCmd.h"
#include "ZolQelClippingFrameManipulator.h"
#include "ZolQelGeometryToolbox.h"
#include "ZolSketcherSettings.h"
#include "ZolSktSketcherSettingsToolbox.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

namespace {

/** The frame of `view` is (-10, 20, -10, 10), on the sheet from (-20, -20) to (40, 20). */
class ClippingFrameTest : public ClippingTest {
protected:
  ClippingFrameTest()
  {
    const ZolIWkvClipping_var clipping = view;
    clipping->SetFrame(-10, 20, -10, 10);
    Switch("ActivateClipFrame", {view});
    // Drops the step of the activation above; otherwise it would appear in the undo titles that
    // the tests compare.
    ZolEngine::ClearUndo();
  }
  // Replaces the selection and runs the command on it, with the action as its argument. A view is
  // selected by its path from the drawing down, any other object by the path that GetPath finds.
  // The selection is not emptied afterwards.
  void Switch(const char* action, std::initializer_list<ZolBaseUnknown_var> selected)
  {
    ZolSO& selection = *ZolFrmEditor::GetCurrentEditor()->GetCSO();
    selection.Empty();
    for (const ZolBaseUnknown_var& each : selected) {
      const bool isView = ZolIView_var(each) != nullptr;
      selection.AddElement(isView ? ZolTake(MakePath({drawing, sheet, each}).Clone()) : GetPath(each));
    }
    ZolString argument(action);
    ZolEngine::Start("ZolQelClippingFrameActivationCmd", &argument);
  }
  /** As the application does it while the user works on the view. */
  void ShowHandles()
  {
    const ZolEngine::Turn turn;
    const ZolVar<ZolPathElement> path = ZolTake(MakePath({drawing, sheet, view}).Clone());
    auto* const agent = new ZolQelClippingFrameManipulator(path);
    _agent = agent;
    EXPECT_EQ(agent->Build(), S_OK);
  }

  ZolOwned<ZolQelClippingFrameManipulator> _agent;
};

TEST_F(ClippingFrameTest, FramesOfSelectedViewsAreSwitchedOnAndOff)
{
  EXPECT_EQ(GetProfile(view), "frame -10 20 -10 10");
  // The frame ends at x = 40 on the sheet, the horizontal line only at 80, so at 50 the line is
  // there but cut off.
  EXPECT_TRUE(Shows({30, 0}));
  EXPECT_FALSE(Shows({50, 0}));
  const ZolIView_var locked = ZolDrawingDriver::AddView(sheet, 1, {0, -200});
  ZolDrawingDriver::SetViewState(locked, 1, 1, 0);
  Switch("DeactivateClipFrame", {view});
  EXPECT_EQ(GetProfile(view), "all");
  // A mixed selection: `view` gets back the frame it had before, `other` gets one 10 wider than
  // its cross on each side, and the locked view stays unclipped and causes the one message.
  Switch("ActivateClipFrame", {view, locked, AddText(0, 0), other});
  EXPECT_EQ(GetProfile(view) + GetProfile(other) + GetProfile(locked),
            "frame -10 20 -10 10frame -50 50 -50 50all");
  EXPECT_EQ(ZolDlgDriver::Messages().size(), 1u) << "why one stays as it is";
  Switch("ActivateClipFrame", {view, AddLine(locked, {0, 0}, {10, 0})});
  EXPECT_EQ(ZolDlgDriver::Messages().size(), 1u) << "a line has no frame";
  // The newest step comes first. The last Switch counts as a step although `view` was already
  // framed.
  EXPECT_EQ(GetUndoTitles(), "[Activate Clipping Frame][Activate Clipping Frame][Deactivate Clipping Frame]");
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetProfile(view) + GetProfile(other), "frame -10 20 -10 10all");
}

TEST_F(ClippingFrameTest, TheFrameIsMovedAndReshaped)
{
  ShowHandles();
  // The second point is an offset: (20, 10) on the sheet is (10, 5) in the view, which turns -10
  // 20 -10 10 into 0 30 -5 15.
  Drag({10, 20}, {20, 10});  // by its upper side
  EXPECT_EQ(GetProfile(view), "frame 0 30 -5 15");
  EXPECT_FALSE(Shows({-10, 0}));
  EXPECT_POINT(0, -10, GetHandle("Scale0"));
  EXPECT_TRUE(ZolViewerDriver::DragHandle("Scale0", {10, 4}));
  EXPECT_EQ(GetProfile(view), "frame 5 30 -3 15");
  // The right side goes from 30 to 30 - 40 = -10, past the left side at 5. The two change places,
  // so that the smaller number still comes first.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("Scale1", {-80, 0})) << "beyond the opposite corner";
  EXPECT_EQ(GetProfile(view), "frame -10 5 -3 15");

  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetProfile(view), "frame 5 30 -3 15");
  // Undo has to move the handles as well as the frame: the corner (5, -3) lies at (10, -6) on the
  // sheet.
  EXPECT_POINT(10, -6, GetHandle("Scale0"));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetProfile(view), "frame -10 20 -10 10");
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_POINT(0, -10, GetHandle("Scale0"));
}

TEST_F(ClippingFrameTest, TheHandlesOfTheCornersLieInTheFrame)
{
  ShowHandles();
  for (const char* const corner : {"Scale0", "Scale1", "Scale2", "Scale3"}) {
    // Checks every drawn point of a corner handle, not just its position. The frame on the sheet
    // has its centre at (10, 0) and reaches 30 to each side and 20 up and down.
    for (const ZolDrawRecord& record : ZolViewerDriver::Records()) {
      if (record.handle != corner) continue;
      for (const ZolMathPoint2D& point : record.GetPoints())
        EXPECT_TRUE(std::abs(point.GetX() - 10) <= 30 && std::abs(point.GetY()) <= 20) << corner;
    }
  }
}

TEST_F(ClippingFrameTest, ASelectedViewHasTheHandlesOfItsFrame)
{
  // ShowHandles is not called here: the handles come from the selection of the view that the
  // fixture's Switch made.
  EXPECT_POINT(-20, -20, GetHandle("Scale0"));
  EXPECT_TRUE(ZolViewerDriver::DragHandle("Scale0", {10, 4}));
  EXPECT_EQ(GetProfile(view), "frame -5 20 -8 10");
  EXPECT_EQ(GetUndoTitles(), "[Modify Clipping]");
  Switch("DeactivateClipFrame", {view});
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(ZolViewerDriver::Handles().empty());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  Switch("ActivateClipFrame", {view});
  // The corner dragged before the deactivation is kept: (-5, -8) in the view is (-10, -16) on the
  // sheet.
  EXPECT_POINT(-10, -16, GetHandle("Scale0"));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_POINT(-10, -16, GetHandle("Scale0"));
  // While the view is locked the handle can still be dragged, but neither the frame nor the
  // handle's place changes.
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  EXPECT_TRUE(ZolViewerDriver::DragHandle("Scale0", {10, 4}));
  EXPECT_EQ(GetProfile(view), "frame -5 20 -8 10");
  EXPECT_POINT(-10, -16, GetHandle("Scale0"));
  ZolDrawingDriver::SetViewState(view, 0, 1, 0);
  ZolDrawingDriver::ShowBackground(view, 0);  // also a view without the 3D model has a frame
  EXPECT_TRUE(ZolViewerDriver::DragHandle("Scale0", {10, 4}));
  EXPECT_EQ(GetProfile(view), "frame 0 20 -6 10");
  // Selecting a line instead of its view takes the handles away, even though the frame is still
  // active.
  Click({{30, 0}});  // a line of the view
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
}

TEST_F(ClippingFrameTest, TheHandlesGoWithTheView)
{
  ShowHandles();
  const ZolIDftViewPositioning_var place = view;
  place->SetPosition({10, 10});
  // Scale2 is the corner (20, 10) of the frame: 10 + 2 * 20 = 50 and 10 + 2 * 10 = 30.
  EXPECT_POINT(50, 30, GetHandle("Scale2"));
  ZolSysDynamicCast<ZolViewObject>(view)->SetScale(1);
  EXPECT_POINT(30, 20, GetHandle("Scale2"));
  place->SetAngle(ZolPI / 2);
  // The quarter turn takes the corner (20, 10) to (-10, 20), and the position (10, 10) makes that
  // (0, 30).
  EXPECT_POINT(0, 30, GetHandle("Scale2"));
  // Turned back into the view, the offset (-5, 5) becomes (5, 5), so both the right and the upper
  // side grow by 5.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("Scale2", {-5, 5}));
  EXPECT_EQ(GetProfile(view), "frame -10 25 -10 15");
}

TEST_F(ClippingFrameTest, ShiftTurnsTheSnapOnTheGridRound)
{
  ZolSketcherSettings* const settings = ZolSktSketcherSettingsToolbox::GetSettingsFromCont(view);
  settings->SetPrimaryGrid(1, 10, 2);
  ShowHandles();
  for (const bool isOn : {true, false})
    for (const bool shift : {true, false}) {
      SCOPED_TRACE(testing::Message() << isOn << shift);
      settings->SetSnapOnGrid(isOn);
      ZolViewerDriver::SetModifiers(shift);
      Drag({10, 20}, {14, 0});
      // Equal flags mean no snap: shift suspends a snap that is on and lends one that is off. The
      // offset 14 is 7 in the view; unsnapped the frame moves by 7, snapped by 5.
      EXPECT_EQ(GetProfile(view), isOn == shift ? "frame -3 27 -10 10" : "frame -5 25 -10 10");
      EXPECT_TRUE(ZolEngine::Undo());
      // The corner goes to (13, 8.5). GetProfile rounds this to 13 and 9, while the snap gives 15
      // and 10.
      EXPECT_TRUE(ZolViewerDriver::DragHandle("Scale2", {-14, -3}));
      EXPECT_EQ(GetProfile(view), isOn == shift ? "frame -10 13 -10 9" : "frame -10 15 -10 10");
      EXPECT_TRUE(ZolEngine::Undo());
    }
  // The modifiers are set on the driver and not on a single drag, so they are put back for
  // whatever follows.
  ZolViewerDriver::SetModifiers(0);
}

TEST_F(ClippingFrameTest, TheMenuFitsTheFrameToTheContent)
{
  const ZolPlaneLine edge({0, 0}, {30, 10});
  ZolDrawingDriver::AddGeneratedItem(view, &edge, {});
  ShowHandles();
  ZolDlgContextualMenu* menu = ZolViewerDriver::RightClick(GetHandle("Scale2"));
  EXPECT_EQ(ReadMenu(menu), "ReframeOn2D ReframeOn3D");
  ZolDlgDriver::Press(ZolDlgDriver::Find(menu, "ReframeOn2D"));
  ZolViewerDriver::CloseMenu();
  // The 2D content is the cross, from -40 to 40 both ways; the generated edge lies within it and
  // has no influence.
  EXPECT_EQ(GetProfile(view), "frame -40 40 -40 40");
  EXPECT_POINT(80, 80, GetHandle("Scale2"));
  // A point on the upper side, away from the corners, offers the menu too. The 3D content is the
  // edge alone, from (0, 0) to (30, 10).
  menu = ZolViewerDriver::RightClick(ZolMathPoint2D(10, 80));
  ZolDlgDriver::Press(ZolDlgDriver::Find(menu, "ReframeOn3D"));
  ZolViewerDriver::CloseMenu();
  EXPECT_EQ(GetProfile(view), "frame 0 30 0 10");
  EXPECT_POINT(60, 20, GetHandle("Scale2"));
}

/** Edits a polygon on the sheet. */
class EditCmd : public ZolQelClippingEditCmd {
public:
  EditCmd(ZolPathElement* path, ZolI2DBoxManipulatable_var object) : ZolQelClippingEditCmd(path, object) {}
  int drags = 0, replacements = 0;

protected:
  // Counts the call and returns a command whose only transition leads from the initial state to no
  // state, without waiting for input.
  ZolStateCommand* CreateReplaceProfileCmd() override
  {
    ++replacements;
    return new TestCommand(
        "Replace", [](TestCommand& command) { command.AddTransition(command.GetInitialState(), nullptr); });
  }
  HRESULT EndManipulate() override { return ++drags, S_OK; }
};

TEST_F(ClippingFrameTest, ABoxIsEditedByHandlesAndReplacedByTheBar)
{
  ZolIQelPolygon2D* made = nullptr;
  ZolQelGeometryToolbox::CreateQelPolygon2D(&made, 0.001);
  const ZolVar<ZolIQelPolygon2D> box = ZolTake(made);
  box->SetPoints({{0, 40}, {40, 40}, {40, 60}, {0, 60}});
  // The box belongs to no view, so the test shows it itself and has to hide it again at the end.
  ZolFrmEditor::GetCurrentEditor()->GetISO()->Show(box);
  const ZolVar<ZolPathElement> path = ZolTake(MakePath({drawing, sheet, view}).Clone());
  auto* const command = TestCommand::Start<EditCmd>(path, ZolI2DBoxManipulatable_var(box));
  ASSERT_TRUE(command);
  EXPECT_EQ(GetState(), "EditionState");
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ControlPoint2", {10, 10}));
  EXPECT_EQ(command->drags, 1);
  EXPECT_EQ(GetUndoTitles(), "");  // the box lies in no drawing

  ZolBarView* const bar = ZolDlgDriver::FindBar("BarView");
  ASSERT_TRUE(bar);
  float x, y, z;
  bar->GetModel()->GetBarAnchorPoint(x, y, z);
  // The bar follows the dragged box: its anchor is at the right side, 40 + 10 = 50, and at half
  // height, which the drag raised from 50 to 55.
  EXPECT_POINT(50, 55, ZolMathPoint2D(x, y));
  EXPECT_TRUE(ZolDlgDriver::PressBar(bar, "ReplaceProfile"));
  EXPECT_EQ(command->replacements, 1);
  // The edit command outlives the replacing one, and its handles stay until Escape.
  EXPECT_FALSE(ZolViewerDriver::Handles().empty());
  ZolEngine::Escape();
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  ZolFrmEditor::GetCurrentEditor()->GetISO()->Hide(box);
}

}  // namespace
