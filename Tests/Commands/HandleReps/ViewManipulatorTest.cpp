/*
 * Drives the round view control in the corner of the viewer with mouse, menus and dialogs, and
 * checks what its owner hears and what is drawn. The fixture starts an Owner command, which writes
 * the control's notifications into the list heard, and then creates the control for that owner.
 * The tests reach buttons and pin by fixed places around the centre (720, 490), counted from the
 * bottom left, and read the result from the control's getters, the viewer's records and the list.
 * That list is not emptied within a test, so an expected list covers the test from its start.
 * Destruction of the control is completed later, so tests call RunPending before they look for
 * what is left.
 */
#include <fstream>

#include "HandleRepsTest.h"
#include "TestCommand.h"
#include "ZolDfuFrameToolbox.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDlgSpinner.h"
#include "ZolDrawingDriver.h"
#include "ZolEnhancedViewManipulator.h"
#include "ZolFiles.h"
#include "ZolIDrawing.h"
#include "ZolISheet.h"

namespace {

/** The command that shows the control, and notes what it hears of it. */
class Owner : public TestCommand {
public:
  // The list is borrowed and has to outlive the command; the fixture owns it and ends the command
  // in its destructor.
  explicit Owner(Lines* heard) : TestCommand("Owner"), _heard(heard) {}
  // Keeps notifications whose type name starts with "ZolEVM" and notes the name without these six
  // characters. Others go on to the base class, so they never show up in the list.
  ZolNotifPropagationMode AnalyseNotification(ZolCommand* from, ZolNotification* notification) override
  {
    const std::string name = notification->IsA();
    if (!name.starts_with("ZolEVM")) return TestCommand::AnalyseNotification(from, notification);
    _heard->push_back(name.substr(6));
    return ZolNotifKept;
  }

private:
  Lines* _heard;
};

class ViewManipulatorTest : public HandleRepsTest {
protected:
  // The control needs its owner and the viewer, so it is made last. The usable area is set before
  // it, as the control places itself by that area.
  ViewManipulatorTest()
  {
    ZolDrawingDriver::AddView(ZolDrawingDriver::NewDrawing()->GetCurrentSheet(), 1, {0, 0});
    viewer = ZolViewer::GetCurrentViewer();
    owner = TestCommand::Start<Owner>(&heard);
    viewer->GetVizViewer()->SetUsableArea(0, 20, 800, 580);
    control = new ZolEnhancedViewManipulator(owner, viewer, DVMWithPin);
  }
  // Skips a control that a test has already given up by setting the pointer to null. Once control
  // and command are gone, the cursor has to be back to none, whatever the test did.
  ~ViewManipulatorTest() override
  {
    if (control) control->Destroy();
    ZolEngine::Escape();
    EXPECT_EQ(ZolViewerDriver::Cursor(), 0u);
  }

  /** Of the overlay, from the bottom left. */
  static ZolMathPoint2Df At(float x, float y) { return {x, 600 - y}; }
  // Takes hold of the pin where it is now, on a circle of radius 58 around the centre. At 0
  // degrees that is (778, 490), at 90 degrees (720, 548).
  void DragPin(const ZolMathPoint2Df& to)
  {
    const auto angle = static_cast<float>(control->GetPinAngle());
    ZolViewerDriver::MoveTo(At(720 + 58 * std::cos(angle), 490 + 58 * std::sin(angle)));
    ZolViewerDriver::Press();
    ZolViewerDriver::MoveTo(to);
    ZolViewerDriver::Release();
  }
  static void Choose(const ZolMathPoint2Df& at, const char* item)
  {
    EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(ZolViewerDriver::RightClick(at), item)));
  }
  // Passes over windows whose destruction is requested, as they can still be listed, and gives
  // null if none is left. The cast relies on the name belonging to a ZolDlgDialog.
  static ZolDlgDialog* FindDialog(const char* name)
  {
    for (ZolDialog* window : ZolDlgDriver::Windows())
      if (window->GetName() == name && !window->IsDestructionRequested())
        return static_cast<ZolDlgDialog*>(window);
    return nullptr;
  }
  // The cast is unchecked, so the caller has to name the real type of the widget.
  template <class Widget>
  static Widget* Find(const char* dialog, const char* name)
  {
    return static_cast<Widget*>(ZolDlgDriver::Find(FindDialog(dialog), name));
  }
  // Takes the first text among the records, or gives an empty string if there is none.
  std::string GetLabel() const
  {
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.kind == ZolRecordKind::Text) return record.text.ToUtf8();
    return "";
  }
  static bool IsOverlayEmpty()
  {
    return std::ranges::none_of(ZolViewerDriver::Records(), &ZolDrawRecord::overlay);
  }
  double GetPinDegrees() const { return control->GetPinAngle() * ZolRadianToDegree; }

  Lines heard;
  Owner* owner;
  // Null once a test has destroyed the control for good, which keeps the destructor from doing so
  // again.
  ZolEnhancedViewManipulator* control;
};

TEST_F(ViewManipulatorTest, TellsItsOwnerOfButtonsStepsAndAnglesAndFollowsTheWindow)
{
  ZolViewerDriver::Click(At(686, 490));
  EXPECT_EQ(heard, Lines{"LeftButtonActivateNotif"});

  Choose(At(733, 490), "Angle");
  EXPECT_TRUE(ZolDlgDriver::SpinShown(Find<ZolDlgSpinner>("DVMAngleModify", "anglevaluespinner"), 45));
  EXPECT_TRUE(ZolDlgDriver::PressOK(FindDialog("DVMAngleModify")));
  EXPECT_FALSE(FindDialog("DVMAngleModify"));
  EXPECT_NEAR(control->GetLeftRightRotateAngle(), ZolPI / 4, 1e-12);

  // Straight above the centre, so 90 degrees, which is also a multiple of the initial increment of
  // 30.
  DragPin(At(720, 548));
  EXPECT_NEAR(GetPinDegrees(), 90, 1e-4);
  // Switches the snapping off. Otherwise the next drag, 41 to the right and 41 up, would end at 30
  // instead of 45 degrees.
  Choose(At(720, 548), "fr");
  DragPin(At(761, 531));
  EXPECT_NEAR(GetPinDegrees(), 45, 1e-4);
  EXPECT_NEAR(control->GetPinAngleDelta() * ZolRadianToDegree, -45, 1e-4);
  EXPECT_EQ(GetLabel(), "45");
  EXPECT_EQ(heard, (Lines{"LeftButtonActivateNotif", "LeftRightRotateAngleModified", "PinManipulateNotif",
                          "PinManipulateNotif"}));

  viewer->SetGraphicSize(1000, 700);
  viewer->GetVizViewer()->SetUsableArea(0, 20, 1000, 680);
  // The control stays 80 from the right edge and 110 from the top, so its centre moves to x = 920.
  // It reaches 48 to both sides there: 872 and 968 are still over it, 871 and 969 are not.
  for (const auto& [x, isOver] : {std::pair(968, 1), {969, 0}, {872, 1}, {871, 0}}) {
    ZolViewerDriver::MoveTo(ZolMathPoint2Df(static_cast<float>(x), 110));
    EXPECT_EQ(control->IsPointAboveDrwViewManipulator(), isOver) << x;
  }
  EXPECT_EQ(GetLabel(), "45");

  std::exchange(control, nullptr)->Destroy();
  ZolEngine::RunPending();
  EXPECT_TRUE(IsOverlayEmpty());
}

TEST_F(ViewManipulatorTest, AButtonShowsHowItIsUsed)
{
  // Records give their position from the bottom left, so At is not used here. The default is the
  // place of the left button's picture; null means that no record lies there.
  const auto getPicture = [](const ZolMathPoint2D& at = {671, 471}) {
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.position.DistanceTo(at) < 0.1) return record.image;
    return static_cast<ZolImage*>(nullptr);
  };
  const ZolImage* const off = getPicture();
  ZolViewerDriver::MoveTo(At(686, 490));
  ZolViewerDriver::MoveTo(At(687, 490));
  const ZolImage* const over = getPicture();
  ZolViewerDriver::Press();
  const ZolImage* const on = getPicture();
  // The three states need three different pictures, and none may be missing.
  EXPECT_TRUE(off && over && on && off != over && over != on && on != off);
  ZolViewerDriver::Release();
  ZolViewerDriver::MoveTo(At(686, 490));
  EXPECT_EQ(getPicture(), over);
  ZolViewerDriver::MoveTo(At(100, 100));
  EXPECT_EQ(getPicture(), off);

  const ZolMathPoint2D rotate(725, 472.5);
  const ZolImage* const atRest = getPicture(rotate);
  // Opening the menu of a rotate button changes its picture as well, and moving away has to
  // restore it although nothing was chosen.
  ZolViewerDriver::RightClick(At(733, 490));
  EXPECT_NE(getPicture(rotate), atRest);
  ZolViewerDriver::MoveTo(At(100, 100));
  EXPECT_EQ(getPicture(rotate), atRest);
}

TEST_F(ViewManipulatorTest, APinSnapsToTheIncrementThatIsThereOrTheNextOneBelow)
{
  // Snapping goes down, not to the nearest step: 44 gives 30 and 359 gives 330. Exact multiples
  // such as 90 have to stay, although the drag passes through float coordinates.
  struct {
    double degrees, snapped;
  } const cases[] = {{44, 30}, {90, 90}, {180, 180}, {179, 150}, {270, 270}, {359, 330}, {30, 30}, {0, 0}};
  for (const bool snaps : {true, false}) {
    // The menu is opened at the place of the pin for 0 degrees. That fits because the last row of
    // the first round leaves the pin there.
    if (!snaps) Choose(At(778, 490), "fr");
    for (const auto& row : cases) {
      const double angle = row.degrees * ZolDegreeToRadian;
      // The target lies 200 from the centre, far off the pin's circle, since only its direction
      // counts.
      DragPin(At(static_cast<float>(720 + 200 * std::cos(angle)),
                 static_cast<float>(490 + 200 * std::sin(angle))));
      EXPECT_NEAR(GetPinDegrees(), snaps ? row.snapped : row.degrees, 1e-3) << row.degrees << snaps;
    }
  }
}

TEST_F(ViewManipulatorTest, AnglesAreKeptWithinATurnAndShownWithoutTheirDust)
{
  // The label drops a small deviation from a whole degree, so 29.95 reads 30, but keeps the half
  // of 45.5. The angle is brought into one turn first, -90 to 270 and 400 to 40, while 359.95
  // reads 360 and not 0.
  struct {
    double degrees;
    const char* label;
  } const labels[] = {{29.95, "30"}, {45.5, "45.5"}, {0.05, "0"}, {359.95, "360"}, {-90, "270"}, {400, "40"}};
  for (const auto& row : labels) {
    control->SetPinAngle(row.degrees * ZolDegreeToRadian, 0);
    EXPECT_EQ(GetLabel(), row.label);
  }
  // From 330 degrees, 30 more make a full turn, which has to become exactly 0. The delta stays the
  // step itself, +30 and then -30, not the jump of 330 between the stored angles.
  control->SetPinAngle(11 * ZolPI / 6, 0);
  control->IncrementPinAngle(ZolPI / 6, 1);
  EXPECT_EQ(control->GetPinAngle(), 0);
  EXPECT_EQ(control->GetPinAngleDelta(), ZolPI / 6);
  control->DecrementPinAngle(ZolPI / 6, 1);
  EXPECT_NEAR(control->GetPinAngle(), 11 * ZolPI / 6, 1e-12);
  EXPECT_EQ(control->GetPinAngleDelta(), -ZolPI / 6);
  // A step of zero tells the owner nothing, so the list holds two entries. The calls of
  // SetPinAngle with 0 as second argument are silent too.
  control->DecrementPinAngle(0, 1);
  EXPECT_EQ(heard, (Lines{"PinManipulateNotif", "PinManipulateNotif"}));
}

TEST_F(ViewManipulatorTest, AnglesAreTyped)
{
  Choose(At(778, 490), "sav");
  auto* const angle = Find<ZolDlgEditor>("asd", "AngleEditor");
  EXPECT_EQ(angle->GetText(), "0");
  angle->SetText("400");
  // Closing this window applies the typed angle, brought into one turn: 400 - 360 = 40. The
  // increment dialog below discards its text when closed, and takes it only with OK.
  EXPECT_TRUE(ZolDlgDriver::CloseWindow(FindDialog("asd")));
  EXPECT_NEAR(GetPinDegrees(), 40, 1e-9);
  EXPECT_EQ(heard, Lines{"PinManipulateNotif"});

  // The pin now stands at 40 degrees, so its menu has to be opened there.
  const float pin = static_cast<float>(40 * ZolDegreeToRadian);
  const ZolMathPoint2Df onPin = At(720 + 58 * std::cos(pin), 490 + 58 * std::sin(pin));
  Choose(onPin, "si");
  auto* increment = Find<ZolDlgEditor>("ind", "ie");
  EXPECT_EQ(increment->GetText(), "30");
  increment->SetText("50");
  EXPECT_TRUE(ZolDlgDriver::CloseWindow(FindDialog("ind")));
  Choose(onPin, "si");
  increment = Find<ZolDlgEditor>("ind", "ie");
  EXPECT_EQ(increment->GetText(), "30");
  EXPECT_FALSE(ZolDlgDriver::Type(Find<ZolDlgEditor>("ind", "angleUnitEditor"), "rad"));
  // OK with an increment that is not a number or too small keeps the dialog open and puts 1 in its
  // place, so the same editor can be used again in the next round.
  for (const char* refused : {"0", "-5", "0.0001", "word"}) {
    increment->SetText(refused);
    EXPECT_TRUE(ZolDlgDriver::PressOK(FindDialog("ind")));
    EXPECT_EQ(increment->GetText(), "1");
  }
  increment->SetText("50");
  EXPECT_TRUE(ZolDlgDriver::PressOK(FindDialog("ind")));
  EXPECT_FALSE(FindDialog("ind"));
  // The target is 100 to the left and 1 above the centre, about 179.4 degrees. The next multiple
  // of 50 below is 150.
  DragPin(At(620, 491));
  EXPECT_NEAR(GetPinDegrees(), 150, 1e-4);
}

TEST_F(ViewManipulatorTest, TheStepOfTheRotateButtonsStaysWithinItsRange)
{
  // A step of 0 is outside the range of the dialog, so OK leaves it open and the owner hears
  // nothing. The pointer to the spinner stays usable for the same reason.
  control->SetLeftRightRotateAngle(0);
  Choose(At(733, 490), "Angle");
  auto* const step = Find<ZolDlgSpinner>("DVMAngleModify", "anglevaluespinner");
  EXPECT_TRUE(ZolDlgDriver::PressOK(FindDialog("DVMAngleModify")));
  EXPECT_TRUE(FindDialog("DVMAngleModify"));
  EXPECT_EQ(heard, Lines());

  // One click of the spinner is one of the current unit: 1 degree, 0.9 degrees for a grad, about
  // 57.3 for a radian. Down stops at 1 degree, so 30 less a radian gives 1, and 180.5 does not go
  // further up.
  struct {
    ZolDfuFrameToolbox::Unit unit;
    double from, up, down;  // degrees
  } const cases[] = {{ZolDfuFrameToolbox::Degree, 10, 11, 9},
                     {ZolDfuFrameToolbox::Degree, 1, 2, 1},
                     {ZolDfuFrameToolbox::Degree, 180.5, 180.5, 179.5},
                     {ZolDfuFrameToolbox::Grad, 90, 90.9, 89.1},
                     {ZolDfuFrameToolbox::Radian, 60, 60 + ZolRadianToDegree, 60 - ZolRadianToDegree},
                     {ZolDfuFrameToolbox::Radian, 30, 30 + ZolRadianToDegree, 1}};
  for (const auto& row : cases) {
    ZolDfuFrameToolbox::SetAngleUnit(row.unit);
    step->SetValue(row.from * ZolDegreeToRadian);
    ZolDlgDriver::SpinUp(step);
    EXPECT_NEAR(step->GetValue() * ZolRadianToDegree, row.up, 1e-9);
    step->SetValue(row.from * ZolDegreeToRadian);
    ZolDlgDriver::SpinDown(step);
    EXPECT_NEAR(step->GetValue() * ZolRadianToDegree, row.down, 1e-9);
  }
  // The last row left the spinner at its lower limit, so 1 degree is accepted now.
  EXPECT_TRUE(ZolDlgDriver::PressOK(FindDialog("DVMAngleModify")));
  EXPECT_NEAR(control->GetLeftRightRotateAngle(), ZolPI / 180, 1e-12);
}

TEST_F(ViewManipulatorTest, ItsEndClosesItsDialogsAndBearsARedraw)
{
  Choose(At(778, 490), "sav");
  Choose(At(778, 490), "si");
  Choose(At(733, 490), "Angle");
  {
    // The control is still used after its first Destroy, so its real end must not come before this
    // block is left. The windows and the overlay are checked only after that.
    const ZolEngine::Turn turn;
    control->Destroy();
    const Lines shown = Describe(ZolViewerDriver::Records());
    viewer->SetGraphicSize(800, 700);
    viewer->Draw();
    EXPECT_EQ(Describe(ZolViewerDriver::Records()), shown);  // nothing is built anew
    // A second Destroy before the end has to be harmless.
    std::exchange(control, nullptr)->Destroy();
  }
  EXPECT_TRUE(ZolDlgDriver::Windows().empty());
  EXPECT_TRUE(IsOverlayEmpty());
}

TEST_F(ViewManipulatorTest, WithoutPinThereIsNoMenuEither)
{
  control->Destroy();
  // Removes the old control's drawing first, as its label would otherwise be found by GetLabel.
  ZolEngine::RunPending();
  control = new ZolEnhancedViewManipulator(owner, viewer, DVMWithoutPin);
  control->SetPinAngle(1, 0);
  EXPECT_EQ(GetLabel(), "");
  EXPECT_EQ(ZolViewerDriver::RightClick(At(733, 490))->GetChildCount(), 0);
  ZolViewerDriver::Click(At(733, 490));
  EXPECT_EQ(heard, Lines{"RightRotateButtonActivateNotif"});
}

TEST_F(ViewManipulatorTest, WithADamagedPictureNothingIsShown)
{
  control->Destroy();
  ZolEngine::RunPending();
  // The temporary stream is closed at the end of this statement, so the file is complete before a
  // control looks for it.
  std::ofstream(testing::TempDir() + "/I_QelViewManipTopOver.png") << "no picture";
  ZolResources::AddDirectory(testing::TempDir());
  control = new ZolEnhancedViewManipulator(owner, viewer, DVMWithPin);
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  EXPECT_TRUE(IsOverlayEmpty());
  // Without pictures the angle still works and is reported, whereas the click on the place of the
  // left button finds nothing to press.
  control->SetPinAngle(1, 1);
  ZolViewerDriver::Click(At(686, 490));
  EXPECT_EQ(heard, Lines{"PinManipulateNotif"});
  // The directory is shared by tests, so the bad file must not stay behind.
  std::remove((testing::TempDir() + "/I_QelViewManipTopOver.png").c_str());
}

}  // namespace
