#include "QuickDimensionTest.h"
#include "ZolDimensionObject.h"
#include "ZolDlgCheckButton.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgSpinner.h"
#include "ZolEngine.h"
#include "ZolError.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolICst.h"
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
    for (ZolDialog* window : ZolDlgDriver::Windows())
      if (window->GetName() == "editPanel") return dynamic_cast<ZolDlgDialog*>(window);
    return nullptr;
  }
  static ZolDialog* Find(const char* name) { return ZolDlgDriver::Find(GetDialog(), name); }
  static ZolDlgSpinner* GetSpinner() { return dynamic_cast<ZolDlgSpinner*>(Find("Value")); }
  /** Shown in millimetres or degrees. */
  static void Type(double value) { EXPECT_TRUE(ZolDlgDriver::SpinShown(GetSpinner(), value)); }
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
  const std::string before = GetUndoTitles();

  for (const bool isKept : {true, false}) {
    Open();
    ASSERT_TRUE(GetDialog());
    auto* const check = dynamic_cast<ZolDlgCheckButton*>(Find("_checkDriving"));
    EXPECT_EQ(unsigned(ZolDlgUncheck), check->GetState());
    EXPECT_NEAR(0.04, GetSpinner()->GetValue(), 1e-9);
    EXPECT_TRUE(ZolDlgDriver::Press(check));
    EXPECT_TRUE(Find("ValueFrame2"));
    EXPECT_NEAR(0.04, GetSpinner()->GetValue(), 1e-9);
    Type(30);
    EXPECT_EQ(15, GetConstraint());
    EXPECT_EQ("Ø30", GetText());
    Type(0);
    EXPECT_EQ(15, GetConstraint()) << "a circle has a size";
    EXPECT_NEAR(0.03, GetSpinner()->GetValue(), 1e-9);
    isKept ? ZolDlgDriver::PressOK(GetDialog()) : ZolDlgDriver::PressCancel(GetDialog());
    EXPECT_FALSE(GetDialog());
    if (isKept) {
      EXPECT_EQ("Ø30", GetText());
      EXPECT_EQ("[Dimension Value Edition]" + before, GetUndoTitles());
      EXPECT_TRUE(ZolEngine::Undo());
    }
    EXPECT_EQ("Ø40", GetText());
    EXPECT_EQ(ZolCstVal_Mode_Measured, ZolICst_var(GetNewest())->GetMode());
    EXPECT_EQ(before, GetUndoTitles());
  }

  Open();
  ZolDlgDriver::PressCancel(GetDialog());
  EXPECT_EQ(before, GetUndoTitles()) << "nothing was changed";
  EXPECT_EQ("Ø40", GetText());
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
  Type(-30);
  EXPECT_NEAR(330, GetConstraint(), 1e-6);
  ZolDlgDriver::PressOK(GetDialog());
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
    const ZolEngine::Turn turn;
    ZolFrmLayout::GetCurrentLayout()->GetCurrentWindow()->RequestDelayedDestruction();
  }
  EXPECT_FALSE(GetDialog());
}
