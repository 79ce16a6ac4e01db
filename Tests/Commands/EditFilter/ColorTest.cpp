// The colour that the user gives to filtered elements.

#include "EditFilterTest.h"
#include "ZolEngine.h"
#include "ZolVidCtlColorPicker.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialog.h"

namespace {

class FilterColorTest : public EditFilterTest {
protected:
  // The window can still be found after it was closed, so an invisible one counts as no dialog.
  static ZolVidWidget* GetDialog()
  {
    ZolVidFraWindow* const dialog = ZolVidDriver::FindWindow("ZolQelEditFilterColorPicker");
    return dialog && dialog->GetVisibleFlag() ? dialog : nullptr;
  }
  // Only for use while the dialog is open, since it searches in what GetDialog returns.
  static ZolVidWidget* GetPicker() { return ZolVidDriver::Find(GetDialog(), "ColorPicker"); }
  // Picks the colour, confirms it and checks that OK has closed the dialog.
  static void Choose(const ZolVidRGBA& color)
  {
    EXPECT_TRUE(ZolVidDriver::PickColor(GetPicker(), color));
    EXPECT_TRUE(ZolVidDriver::PressStandardButton(GetDialog(), ZolVidFraDialog::OK));
    EXPECT_FALSE(GetDialog());
  }
};

TEST_F(FilterColorTest, RowsAndPickedElementsAreColoured)
{
  Start();
  Press(1);
  Press(2);
  // T2 is selected at this point. The button of the first row selects that row instead, and the
  // colour goes to T1 alone, in place of hidden.
  EXPECT_TRUE(PressRowButton(1, "ColorPicker"));
  Choose({255, 0, 0, 255});
  EXPECT_EQ("T1 0xFF0000 alpha 255*, T2 hidden", ReadRows());
  // The undo also returns the selection to T2 and, as the pick of T3 shows, the look that new rows
  // get: hidden, not red.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("T1 hidden, T2 hidden*", ReadRows());
  Press(3);
  EXPECT_EQ("T1 hidden, T2 hidden, T3 hidden*", ReadRows()) << "as before the colour was chosen";

  Press(1);
  Press(2, ZolMouseEvent::Control);
  EXPECT_TRUE(PressBar("ColorPicker"));
  Choose({0, 0, 255, 128});
  EXPECT_EQ("T1 0x0000FF alpha 128*, T2 0x0000FF alpha 128*, T3 hidden", ReadRows());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("T1 hidden*, T2 hidden*, T3 hidden", ReadRows());
  // The redone colours must also be the ones that OK writes to the drawing.
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(PressButton("OkButton"));
  EXPECT_EQ("T1 0x0000FF alpha 128, T2 0x0000FF alpha 128, T3 hidden", ReadCommitted());
}

TEST_F(FilterColorTest, ADialogThatIsLeftOtherwiseChangesNothing)
{
  // In the last way the undo and the redo cancel out in the rows, but the dialog must be gone all
  // the same.
  const std::function<void()> leave[] = {
      [] { ZolVidDriver::PressStandardButton(GetDialog(), ZolVidFraDialog::Cancel); },
      [] { ZolVidDriver::CloseWindow(GetDialog()); },
      [] { ZolVidDriver::Key(GetDialog(), ZolVidKeyEscape); },
      [] {
        ZolEngine::Undo();
        ZolEngine::Redo();
      },
  };
  Start();
  Press(1);
  for (const auto& way : leave)
    for (const bool isFromBar : {false, true}) {
      // Picks T1 in the viewer again, because a press on a row button leaves no bar for the next
      // round.
      Press(1);
      EXPECT_TRUE(isFromBar ? PressBar("ColorPicker") : PressRowButton(1, "ColorPicker"));
      ZolVidDriver::PickColor(GetPicker(), {0, 255, 0, 255});
      way();
      EXPECT_FALSE(GetDialog());
      EXPECT_EQ("T1 hidden*", ReadRows());
    }
  ZolEngine::Escape();
}

TEST_F(FilterColorTest, AfterACancelledColourTheBarChangesWhatTheListShows)
{
  Start();
  Press(1);
  Press(2);
  // This button selects T1 as a row. Cancelling keeps that selection, so the bar stays away and
  // its buttons cannot be pressed.
  EXPECT_TRUE(PressRowButton(1, "ColorPicker"));
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(GetDialog(), ZolVidFraDialog::Cancel));
  EXPECT_EQ("T1 hidden*, T2 hidden", ReadRows());
  EXPECT_EQ("", ReadBar()) << "it stands beside picked elements, not beside rows";
  EXPECT_FALSE(PressBar("VisibilityCtxBarOption"));

  // Picking in the viewer brings the bar back. After the cancelled dialog its buttons still act on
  // T2, which turns from hidden to shown.
  Press(2);
  EXPECT_TRUE(PressBar("ColorPicker"));
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(GetDialog(), ZolVidFraDialog::Cancel));
  EXPECT_TRUE(PressBar("VisibilityCtxBarOption"));
  EXPECT_EQ("T1 hidden, T2*", ReadRows());
  ZolEngine::Escape();
}

/** What is not defined in the dialog stays with the element. */
TEST_F(FilterColorTest, TheUserMayChooseOnlyTheTransparency)
{
  struct Row {
    int isColorUndefined, isTransparencyUndefined;
    const char* result;
  };
  Start();
  Press(1);
  // The colour 10, 20, 30 reads 0x0A141E. All rounds use the same row, so each result also shows
  // that the value of the round before is gone; with both undefined only the usual look is left.
  for (const Row& row : {Row{1, 0, "T1 alpha 100*"}, Row{0, 1, "T1 0x0A141E*"}, Row{1, 1, "T1*"}}) {
    EXPECT_TRUE(PressRowButton(1, "ColorPicker"));
    auto* const picker = ZolSysDynamicCast<ZolVidCtlColorPicker>(GetPicker());
    picker->SetRGBAColor({10, 20, 30, 100});
    picker->SetUndefinedFlag(row.isColorUndefined);
    picker->SetUndefinedTransparencyFlag(row.isTransparencyUndefined);
    EXPECT_TRUE(ZolVidDriver::PressStandardButton(GetDialog(), ZolVidFraDialog::OK));
    EXPECT_EQ(row.result, ReadRows());
  }
  ZolEngine::Escape();
}

}  // namespace
