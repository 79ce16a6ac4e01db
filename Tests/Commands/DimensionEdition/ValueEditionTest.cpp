/*
 * Drives the dialog that a double-click on a dimension's value opens, and checks what reaches the
 * constraint, the shown text and the undo titles. The tests lay down geometry and a dimension,
 * open the dialog, make the dimension driving with its check button and type into its spinner.
 * Lengths are typed in millimetres but read back from the spinner in metres, so 30 typed is 0.03
 * read. The dialog is looked up afresh among the open windows at every use, so a null result tells
 * that it has closed.
 */
#include "QuickDimensionTest.h"
#include "ZolDimensionObject.h"
#include "ZolDlgCheckButton.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgSpinner.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolError.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolICst.h"
#include "ZolIDimCst.h"
#include "ZolIVrnParamFrame.h"
#include "ZolParameterFrame.h"
#include "ZolParameterObject.h"
#include "ZolViewerDriver.h"

/** The value of a dimension is laid down in its dialog. */
class ValueEditionTest : public QuickDimensionTest {
protected:
  /** By a double-click on its value. */
  void Open()
  {
    Point place;
    GetNewest()->GetValuePosition(0, place);
    ZolViewerDriver::DoubleClick(place + ZolMathVector2D(0, 1));
  }
  static ZolDlgDialog* GetDialog()
  {
    // A window that has the name but another class gives null too, just as when no window has it.
    for (ZolDialog* window : ZolDlgDriver::Windows())
      if (window->GetName() == "editPanel") return dynamic_cast<ZolDlgDialog*>(window);
    return nullptr;
  }
  static ZolDialog* Find(const char* name) { return ZolDlgDriver::Find(GetDialog(), name); }
  static ZolDlgSpinner* GetSpinner() { return dynamic_cast<ZolDlgSpinner*>(Find("Value")); }
  /** Shown in millimetres or degrees. */
  static void Type(double value) { EXPECT_TRUE(ZolDlgDriver::SpinShown(GetSpinner(), value)); }
  // The constraint keeps its own measure, which need not be the shown one: a circle shown as Ø30
  // gives 15 here, its radius, while an angle gives degrees.
  double GetConstraint() const { return ZolICst_var(GetNewest())->GetValue(); }
  ZolUnicodeString GetText() const { return ZolDimensionObject::Find(GetNewest())->GetShownText(); }
};

TEST_F(ValueEditionTest, ADiameterIsDrivenAndTakenBack)
{
  AddCircle({0, 0}, 20);
  Start("ZolDrwDiameterDimCmd");
  Click({20, 0});
  Click({50, 30});
  Click({-100, -100});
  ASSERT_EQ("9: 40", GetDimensions());
  // Taken before the dialog opens, so that later comparisons tell the dialog's work from that of
  // the creation.
  const std::string before = GetUndoTitles();

  // The first round ends with OK and an undo, the second with Cancel. Both must come back to the
  // measured 40 and the same undo titles, which also lets the second round start where the first
  // did.
  for (const bool isKept : {true, false}) {
    Open();
    ASSERT_TRUE(GetDialog());
    auto* const check = dynamic_cast<ZolDlgCheckButton*>(Find("_checkDriving"));
    EXPECT_EQ(unsigned(ZolDlgUncheck), check->GetState());
    EXPECT_NEAR(0.04, GetSpinner()->GetValue(), 1e-9);
    EXPECT_TRUE(ZolDlgDriver::Press(check));
    EXPECT_TRUE(Find("ValueFrame2"));
    // Making the dimension driving must not change its size: it starts from the measured value.
    EXPECT_NEAR(0.04, GetSpinner()->GetValue(), 1e-9);
    Type(30);
    EXPECT_EQ(15, GetConstraint());
    EXPECT_EQ("Ø30", GetText());
    // Type expects the spinner itself to take both values. They are refused after that, so the
    // constraint keeps 15 and the spinner falls back to the last good value, 0.03.
    for (const double refused : {-5, 0}) Type(refused);
    EXPECT_EQ(15, GetConstraint()) << "a circle has a size";
    EXPECT_NEAR(0.03, GetSpinner()->GetValue(), 1e-9);
    EXPECT_EQ("The value of this dimension cannot be zero.", ZolRaisedErrors::All().back().message);
    isKept ? ZolDlgDriver::PressOK(GetDialog()) : ZolDlgDriver::PressCancel(GetDialog());
    EXPECT_FALSE(GetDialog());
    if (isKept) {
      EXPECT_EQ("Ø30", GetText());
      // The press on the check button and the typing make one undo step together, and its title
      // comes first.
      EXPECT_EQ("[Dimension Value Modification]" + before, GetUndoTitles());
      EXPECT_TRUE(ZolEngine::Undo());
    }
    EXPECT_EQ("Ø40", GetText());
    // Taking the value back is not enough: the dimension must also be measured again instead of
    // driving.
    EXPECT_EQ(ZolCstVal_Mode_Measured, ZolICst_var(GetNewest())->GetMode());
    EXPECT_EQ(before, GetUndoTitles());
  }

  Open();
  ZolDlgDriver::PressCancel(GetDialog());
  EXPECT_EQ(before, GetUndoTitles()) << "nothing was changed";
  EXPECT_EQ("Ø40", GetText());
}

TEST_F(ValueEditionTest, TheDialogShowsWhatTheDimensionIs)
{
  AddCircle({0, 0}, 20);
  AddCircle({100, 0}, 10);
  const auto addDiameter = [](double center, double radius) {
    Start("ZolDrwDiameterDimCmd");
    // The first click falls on the rightmost point of the circle, (20, 0) for the first one, and
    // the second places the dimension line.
    Click({center + radius, 0});
    Click({center + 30, 30});
    Click({-100, -100});
  };
  const auto isDriving = [] {
    return dynamic_cast<ZolDlgCheckButton*>(Find("_checkDriving"))->GetState() == ZolDlgCheck;
  };
  addDiameter(0, 20);
  // Kept because GetNewest gives the second dimension once that is added.
  const ZolIDrwDimDimension_var dimension = GetNewest();
  Open();
  ZolDlgDriver::Press(Find("_checkDriving"));
  Type(30);
  Type(35);
  // One undo takes back the press and both typed values, so the open dialog shows 0.04 again and
  // not 0.03. Redo brings back the last value, 35.
  ZolEngine::Undo();
  EXPECT_FALSE(isDriving());
  EXPECT_NEAR(0.04, GetSpinner()->GetValue(), 1e-9);
  ZolEngine::Redo();
  EXPECT_TRUE(isDriving());
  EXPECT_NEAR(0.035, GetSpinner()->GetValue(), 1e-9);

  // Added while the dialog of the first dimension is still open with 35 in it. Cancel must put the
  // first back to 40 and leave this one, of 20, alone.
  addDiameter(100, 10);
  ZolDlgDriver::PressCancel(GetDialog());
  EXPECT_EQ("9: 40, 9: 20", GetDimensions()) << "only its own work is taken back";

  // With the second dimension gone, Open reaches the first one again.
  Delete(GetNewest());
  ZolListValZolBaseUnknown_var parameters;
  ZolIDimCst_var(dimension)->GetParameters(parameters);
  ZolICst_var(dimension)->SetMode(ZolCstVal_Mode_Constrained);
  // A frozen parameter cannot be given a value by hand: the dialog still opens and shows 0.04, but
  // its spinner takes nothing.
  ZolSysDynamicCast<ZolParameterObject>(parameters[1])->SetFrozen(true);
  Open();
  EXPECT_NEAR(0.04, GetSpinner()->GetValue(), 1e-9);
  EXPECT_FALSE(ZolDlgDriver::SpinShown(GetSpinner(), 30)) << "something else gives the value";
  Delete(dimension);
  EXPECT_FALSE(GetDialog());
}

TEST_F(ValueEditionTest, AnglesAreTurnedIntoOneTurn)
{
  AddLine({0, 0}, {40, 0});
  AddLine({0, 0}, {0, 40});
  Start("ZolDrwAngleDimCmd");
  Click({30, 0});
  Click({0, 30});
  Click({-100, -100});
  Open();
  ASSERT_TRUE(GetDialog());
  ZolDlgDriver::Press(Find("_checkDriving"));
  // An angle below zero is brought into one turn: -30 + 360 = 330. A step up then adds one degree.
  Type(-30);
  EXPECT_NEAR(330, GetConstraint(), 1e-6);
  ZolDlgDriver::SpinUp(GetSpinner());
  EXPECT_NEAR(331, GetConstraint(), 1e-6);
  ZolDlgDriver::PressOK(GetDialog());
}

TEST_F(ValueEditionTest, ADimensionOfFreePointsOnlyShowsItsValue)
{
  // The ends are bare points with no geometry behind them, so nothing can be driven. The dialog
  // shows their distance, 30, and refuses both the check button and the spinner.
  ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{0, 0}, {30, 0}})->Move({0, 20}, 2, 0);
  Open();
  ASSERT_TRUE(GetDialog());
  EXPECT_NEAR(0.03, GetSpinner()->GetValue(), 1e-9);
  EXPECT_FALSE(ZolDlgDriver::Press(Find("_checkDriving")));
  EXPECT_FALSE(ZolDlgDriver::SpinShown(GetSpinner(), 5));
  ZolDlgDriver::PressOK(GetDialog());
  EXPECT_EQ("", GetUndoTitles());
}

TEST_F(ValueEditionTest, AChamferHasNoValueToEdit)
{
  ZolDrawingDriver::AddDimension(view, ZolDrwDimChamfer, {{0, 0}, {10, 10}})->Move({20, 20}, 2, 0);
  // The double-click is answered by a message instead of a dialog.
  Open();
  EXPECT_FALSE(GetDialog());
  ASSERT_EQ(1u, ZolDlgDriver::Messages().size());
  EXPECT_EQ("The value of a chamfer dimension cannot be edited.", ZolDlgDriver::Messages()[0].text);
  EXPECT_EQ("Information", ZolDlgDriver::Messages()[0].title);
}

TEST_F(ValueEditionTest, TheDialogGoesWithItsDrawing)
{
  AddLine({0, 0}, {40, 0});
  Start("ZolDrwLengthDistanceDimCmd");
  Click({20, 0});
  Click({20, 30});
  Click({-100, -100});
  Open();
  ASSERT_TRUE(GetDialog());
  {
    // The window is only asked to go, and the turn ends with this block, so the dialog is looked
    // for after it.
    const ZolEngine::Turn turn;
    ZolFrmLayout::GetCurrentLayout()->GetCurrentWindow()->RequestDelayedDestruction();
  }
  EXPECT_FALSE(GetDialog());
}

TEST_F(ValueEditionTest, ALengthIsDrivenByTheParameterOfItsConstraint)
{
  AddLine({0, 0}, {40, 0});
  Start("ZolDrwLengthDistanceDimCmd");
  Click({20, 0});
  Click({20, 30});
  Click({-100, -100});
  Open();
  ZolDlgDriver::Press(Find("_checkDriving"));
  // The frame must not forbid formulas, since the value belongs to a parameter that a formula may
  // drive.
  EXPECT_FALSE(dynamic_cast<ZolParameterFrame*>(Find("ValueFrame2"))->GetFlags() & ZolVrnNoFormula);
  ZolListValZolBaseUnknown_var parameters;
  ZolIDimCst_var(GetNewest())->GetParameters(parameters);
  auto* const parameter = ZolSysDynamicCast<ZolParameterObject>(parameters[1]);
  Type(30);
  EXPECT_EQ("30", GetText());
  EXPECT_EQ(30, parameter->GetStoredValue());
  Type(0);
  EXPECT_EQ(30, parameter->GetStoredValue()) << "a length has a size";
  {
    const ZolEngine::Turn turn;
    // Written past the dialog while it is open. The text must follow to 25, and Cancel must then
    // return to 40, the value at opening, and not to the 30 typed before.
    parameter->SetStoredValue(25);  // as a formula does
  }
  EXPECT_EQ("25", GetText());
  ZolDlgDriver::PressCancel(GetDialog());
  EXPECT_EQ("40", GetText());
  EXPECT_EQ(40, parameter->GetStoredValue());
}

TEST_F(ValueEditionTest, ADrivenDiameterBecomesARadius)
{
  AddCircle({0, 0}, 20);
  Start("ZolDrwDiameterDimCmd");
  Click({20, 0});
  Click({50, 30});
  Click({-100, -100});
  Open();
  ZolDlgDriver::Press(Find("_checkDriving"));
  Type(30);
  ZolDlgDriver::PressOK(GetDialog());
  Select({GetNewest()});
  ZolEngine::Start("ZolDrwDimRadDiaSwitchCmd");
  // The constraint holds the radius, 15, whichever way it is shown, so the switch changes the text
  // alone.
  EXPECT_EQ("R15", GetText());
  Click({-100, -100});

  Open();
  EXPECT_NEAR(0.015, GetSpinner()->GetValue(), 1e-9);
  // Undone while the dialog is open: its spinner must go from the radius, 0.015, to the diameter,
  // 0.03, or the 50 typed next would be taken for a radius.
  ZolEngine::Undo();
  EXPECT_EQ("Ø30", GetText());
  EXPECT_NEAR(0.03, GetSpinner()->GetValue(), 1e-9);
  EXPECT_EQ(15, GetConstraint());
  Type(50);
  EXPECT_EQ("Ø50", GetText());
  ZolDlgDriver::PressOK(GetDialog());
}

TEST_F(ValueEditionTest, ADrivingValueIsThatOfWhatIsMeasured)
{
  // The right angle of 90° becomes 360 - 90 = 270°. The line to (30, 40) measures 30 across and 40
  // up, so neither text can be mistaken for its length of 50.
  const struct {
    Point end;
    const char *create, *command, *argument, *driven, *after;
  } cases[] = {
      {{0, 40}, "ZolDrwAngleDimCmd", "ZolDrwDimChangeAngleSectorCmd", "Complementary", "90°", "270°"},
      {{30, 40},
       "ZolDrwLengthDistanceDimCmd",
       "ZolDrwDimChangeMeasureModeCmd",
       "DrwDimVertMeasure",
       "30",
       "40"},
  };
  AddLine({0, 0}, {40, 0});
  for (const auto& c : cases) {
    AddLine({0, 0}, c.end);
    Start(c.create);
    // Only the angle, whose line ends at x = 0, needs the first line to be picked as well.
    if (c.end.GetX() == 0) Click({30, 0});
    // Three quarters along the new line, at (0, 30) or (22.5, 30), away from its ends.
    Click(Point() + (c.end - Point()) * 0.75);
    Click({10, 70});
    Click({-100, -100});
    Open();
    ZolDlgDriver::Press(Find("_checkDriving"));
    ZolDlgDriver::PressOK(GetDialog());
    EXPECT_EQ(c.driven, GetText());
    Select({GetNewest()});
    // A named variable, because the command is given its address and it must live through the
    // call.
    const ZolString argument(c.argument);
    ZolEngine::Start(c.command, const_cast<ZolString*>(&argument));
    EXPECT_EQ(c.after, GetText());
    ZolEngine::Undo();
    EXPECT_EQ(c.driven, GetText());
  }
}
