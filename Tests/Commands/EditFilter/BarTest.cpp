// The bar beside what is selected in the filter editor.

#include "EditFilterTest.h"
#include "ZolAdapterAfrCtxBar.h"
#include "ZolAfrStarterView.h"
#include "ZolBarView.h"
#include "ZolCommandHeader.h"
#include "ZolCommandRecorder.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolHostEditFilterCmd.h"
#include "ZolQelBarViewItem.h"
#include "ZolQelBarViewModel.h"
#include "ZolVidCtlButton.h"
#include "ZolVidCtlColorPicker.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialog.h"

/** The editor as another application would offer it. */
class BarTestEditor : public ZolHostEditFilterCmd {
  ZOL_CLASS(BarTestEditor);

public:
  // The defaults are a concealing filter without further options, which is what Start({}) runs.
  struct Variant {
    ZolQelEditFilterMode mode = ZolQelConcealingFilter;
    unsigned options = 0;
  };
  // The mode is replaced, but the options are added to those that the base class has set.
  explicit BarTestEditor(const Variant* variant)
  {
    _filterMode = variant->mode;
    _options |= variant->options;
  }
};
ZOL_REGISTER(BarTestEditor, Implementation, ZolHostEditFilterCmd, "ZolNull");
ZOL_FACTORY(BarTestEditor, const BarTestEditor::Variant*);

namespace {

class FilterBarTest : public EditFilterTest {
protected:
  // The variant travels as an untyped pointer to the factory above, so it must be exactly this
  // type. It lives only until this method returns; the constructor copies both values and keeps no
  // pointer to it.
  void Start(BarTestEditor::Variant variant) { EditFilterTest::Start("BarTestEditor", &variant); }

  /** Icon of a button, "!" behind a pressed one. */
  static std::string Look(const char* header)
  {
    // A header that is not in the list gives "", which is how a test sees that the button does not
    // exist at the moment.
    const ZolCommandHeader* const found = ZolCommandHeader::GetHeaderFromList(header);
    return found ? found->GetIconName().Text() + std::string(found->GetCmdState() ? "!" : "") : "";
  }
  static std::string LookAtVisibility() { return Look("ZolQelEditFilterVisibilityHdr"); }
  /** The items of the bar that is shown while commands are recorded. */
  static std::string ReadBarView()
  {
    const ZolBarView* const bar = ZolDlgDriver::FindBar("EditFilterBarView");
    // A bar that is missing and one that is merely invisible both read as "".
    if (!bar || !bar->IsVisible()) return "";
    std::string all;
    for (const ZolBaseUnknown_var& item :
         ZolSysDynamicCast<ZolQelBarViewModel>(bar->GetModel())->GetBarViewComponents())
      all += (all.empty() ? "" : " ") +
             std::string(ZolSysDynamicCast<ZolQelBarViewItem>(item)->GetOptionName().Text());
    return all;
  }
};

TEST_F(FilterBarTest, ShowsWhatTheSelectedRowsHaveInCommon)
{
  constexpr char Usual[] =
      "VisibilityCtxBarOption ColorCtxBarOption PickCtxBarOption CutCtxBarOption ColorPicker";
  Start({});
  EXPECT_EQ("", ReadBar());
  // A concealing filter hides what is picked, so the visibility button appears pressed. Pressing
  // it shows T1 again, but the row stays in the list.
  Press(1);
  EXPECT_EQ(Usual, ReadBar());
  EXPECT_EQ("I_Xqb_Mask!", LookAtVisibility());
  EXPECT_TRUE(PressBar("VisibilityCtxBarOption"));
  EXPECT_EQ("T1*", ReadRows());
  EXPECT_EQ("I_Xqb_Mask", LookAtVisibility());
  EXPECT_TRUE(PressBar("CutCtxBarOption"));
  EXPECT_EQ("T1 uncut*", ReadRows());

  Press(2);
  // A new row starts with the look that was chosen last, here uncut. The row's own button
  // therefore takes T2 back to the usual look instead of making it uncut.
  EXPECT_TRUE(PressRowButton(2, "Cut"));
  EXPECT_EQ("T1 uncut, T2*", ReadRows());

  PressFreeSpace();
  EXPECT_EQ("", ReadBar());
  EXPECT_FALSE(PressBar("VisibilityCtxBarOption"));
  Press(1);
  EXPECT_EQ("I_Xqb_Uncut!", Look("ZolQelEditFilterCutUncutHdr"));
  // T1 is uncut and T2 is not, so the button shows neither state but an icon of its own.
  Press(2, ZolMouseEvent::Control);
  EXPECT_EQ("I_Xqb_UncutUnknown", Look("ZolQelEditFilterCutUncutHdr"));
  EXPECT_TRUE(PressBar("CutCtxBarOption"));
  EXPECT_EQ("T1*, T2*", ReadRows()) << "different values become the usual one";
  ZolEngine::Escape();
  EXPECT_EQ("", ReadBar());
  // The headers go with the command, not just the bar.
  EXPECT_FALSE(ZolCommandHeader::GetHeaderFromList("ZolQelEditFilterVisibilityHdr"));
}

TEST_F(FilterBarTest, ADisplayingFilterSwitchesBackToTheUsualLookBeforeItHides)
{
  // In this mode a picked element is listed with the usual look, not hidden, and the pressed
  // button means that it is displayed.
  Start({.mode = ZolQelDisplayingFilter});
  Press(1);
  EXPECT_EQ("T1*", ReadRows());
  EXPECT_EQ("I_Xqb_Display!", LookAtVisibility());
  EXPECT_TRUE(PressBar("ColorCtxBarOption"));
  EXPECT_EQ("T1 pale*", ReadRows());
  EXPECT_EQ("I_Xqb_Display", LookAtVisibility());
  // From the pale look the first press only returns to the usual one; it takes the second to hide
  // T1.
  EXPECT_TRUE(PressBar("VisibilityCtxBarOption"));
  EXPECT_EQ("T1*", ReadRows());
  EXPECT_TRUE(PressBar("VisibilityCtxBarOption"));
  EXPECT_EQ("T1 hidden*", ReadRows());
  ZolEngine::Escape();
}

TEST_F(FilterBarTest, TheColourIsSwitchedByAButtonPaintedInIt)
{
  Start({});
  Press(1);
  EXPECT_TRUE(PressBar("ColorPicker"));
  // This pointer is used again for the later openings below, so the test relies on the window
  // outliving OK.
  ZolVidFraWindow* const dialog = ZolVidDriver::FindWindow("ZolQelEditFilterColorPicker");
  EXPECT_TRUE(ZolVidDriver::PickColor(ZolVidDriver::Find(dialog, "ColorPicker"), {255, 128, 0, 255}));
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(dialog, ZolVidFraDialog::OK));
  EXPECT_EQ("T1 0xFF8000 alpha 255*", ReadRows());
  // Looks the button up afresh at each call, so no pointer to it is held while the bar changes.
  const auto getButton = [] {
    ZolAfrCtxComponent* const row = ZolFindContextBarRow("ZolQelEditFilter_AfrCtxBar", "AfrContextBarRow1");
    ZolAfrStarterView* const view = row->FindView("RGBABarOption");
    return ZolSysDynamicCast<ZolVidCtlButton>(ZolVidDriver::Find(view, "RGBA_UseColor"));
  };
  // Stops the test here, because the next lines dereference the button. The message tells what the
  // bar offers instead.
  ASSERT_TRUE(getButton()) << ReadBar();
  EXPECT_EQ("I_RGBA_On.png", getButton()->GetIcon());
  EXPECT_EQ(ZolVidColor(255, 128, 0, 255), getButton()->GetIconColor());
  EXPECT_EQ(1, getButton()->GetCheckState());
  // Switching off removes colour and transparency from the row, but the button remembers them: the
  // second click brings back the same values.
  EXPECT_TRUE(ZolVidDriver::Click(getButton()));
  EXPECT_EQ("T1*", ReadRows());
  EXPECT_EQ("I_RGBA_Off.png", getButton()->GetIcon());
  EXPECT_TRUE(ZolVidDriver::Click(getButton()));
  EXPECT_EQ("T1 0xFF8000 alpha 255*", ReadRows());

  EXPECT_TRUE(PressBar("ColorPicker"));
  // With the colour undefined only the transparency reaches the row, and the button changes to the
  // icon for that.
  ZolSysDynamicCast<ZolVidCtlColorPicker>(ZolVidDriver::Find(dialog, "ColorPicker"))->SetUndefinedFlag(1);
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(dialog, ZolVidFraDialog::OK));
  EXPECT_EQ("T1 alpha 255*", ReadRows());
  EXPECT_EQ("I_ALPHA_On.png", getButton()->GetIcon());
  EXPECT_EQ(ZolVidColor(), getButton()->GetIconColor()) << "only the transparency is chosen";

  EXPECT_TRUE(PressBar("ColorPicker"));
  auto* const picker = ZolSysDynamicCast<ZolVidCtlColorPicker>(ZolVidDriver::Find(dialog, "ColorPicker"));
  // The transparency of 0 is a decoy: it is flagged as undefined two lines below, so neither the
  // row nor the icon may use it. The icon gets 255.
  picker->SetRGBAColor({255, 128, 0, 0});
  // The last round set this flag on the same picker, so it is cleared explicitly.
  picker->SetUndefinedFlag(0);
  picker->SetUndefinedTransparencyFlag(1);
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(dialog, ZolVidFraDialog::OK));
  EXPECT_EQ("T1 0xFF8000*", ReadRows());
  EXPECT_EQ(ZolVidColor(255, 128, 0, 255), getButton()->GetIconColor())
      << "without a transparency it is opaque";
  ZolEngine::Escape();
}

TEST_F(FilterBarTest, AllAnnotationsAreSelectedFromOne)
{
  // The button that selects everything is offered only with this option, and only while a single
  // element is selected.
  Start({.options = ZolQelEditFilterCmd::SelectsAllAnnotations});
  Press(1);
  EXPECT_TRUE(PressBar("SelectAllBarOption"));
  EXPECT_EQ(3, ZolFrmEditor::GetCurrentEditor()->GetHSO()->GetSize());
  EXPECT_FALSE(PressBar("SelectAllBarOption")) << "more than one is selected";
  // One press acts on all three, and unpickable takes the place of hidden.
  EXPECT_TRUE(PressBar("PickCtxBarOption"));
  EXPECT_EQ("T1 unpickable*, T2 unpickable*, T3 unpickable*", ReadRows());
  ZolEngine::Escape();
}

TEST_F(FilterBarTest, ASimplerBarTakesItsPlaceWhileCommandsAreRecorded)
{
  // Recording is on before the command starts, so the simpler bar is there from the first
  // selection.
  ZolCommandRecorder::SetState(ZolCommandRecorder::Capturing);
  Start({});
  EXPECT_EQ("", ReadBarView());
  Press(1);
  EXPECT_EQ("Invisible NormalLight Pickable Cut", ReadBarView());
  ZolBarView* const bar = ZolDlgDriver::FindBar("EditFilterBarView");
  // The items are named after the present state: once T1 is shown again, "Invisible" has become
  // "Standard" in the same place.
  EXPECT_TRUE(ZolDlgDriver::PressBar(bar, "Invisible"));
  EXPECT_EQ("T1*", ReadRows());
  EXPECT_EQ("Standard NormalLight Pickable Cut", ReadBarView());
  PressFreeSpace();
  EXPECT_EQ("", ReadBarView());
  EXPECT_FALSE(ZolCommandHeader::GetHeaderFromList("ZolQelEditFilterVisibilityHdr"));
  EXPECT_TRUE(PressButton("InvertMode")) << "the modes of the preview are always seen";
  ZolEngine::Escape();
}

}  // namespace
