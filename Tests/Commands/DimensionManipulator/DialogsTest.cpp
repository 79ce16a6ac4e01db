/*
 * Works two dialogs that open from the handles of a dimension: one inserts a text before or after
 * its value, the other tunes overruns and blankings. A click on the dimension shows the handles,
 * and a click or double-click on one of them opens its dialog. The tests then read the texts or
 * lengths from the dimension itself and compare the undo titles, to see what OK, Cancel, undo and
 * a click elsewhere leave behind.
 */
#include "DimFace.h"
#include "DimensionManipulatorTest.h"
#include "ZolDlgCombo.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgSpinner.h"
#include "ZolEngine.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolIDrwDimValue.h"
#include "ZolSettingRepository.h"
#include "ZolViewerDriver.h"

class DimensionDialogs : public DimensionManipulatorTest {
protected:
  /** Those of this name. */
  static std::vector<ZolDlgDialog*> Find(const char* name)
  {
    // Gives back every match and not just the first, so that a test can tell one dialog from two
    // or none.
    std::vector<ZolDlgDialog*> found;
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      if (window->GetName() == name) found.push_back(dynamic_cast<ZolDlgDialog*>(window));
    return found;
  }
};

TEST_F(DimensionDialogs, TextsAreInsertedBeforeAndAfterTheValue)
{
  const auto getTexts = [this] {
    ZolIDrwDimValue_var value;
    DimFace_var face;
    dimension->GetValue(value);
    value->GetFace(1, face);
    // The four texts are joined with bars, so their places can be told apart: "2x|||" has only the
    // first, which stands before the value.
    ZolUnicodeString texts[4];
    face->GetAssociatedTexts(texts[0], texts[1], texts[2], texts[3]);
    return (texts[0] + "|" + texts[1] + "|" + texts[2] + "|" + texts[3]).ToUtf8();
  };
  const auto open = [](const char* handle) {
    ZolViewerDriver::Click(*ZolViewerDriver::ReachHandle(handle));
    const auto dialogs = Find("TxtEditorDialog");
    EXPECT_EQ(1u, dialogs.size());
    return dialogs.front();
  };
  const auto getField = [](ZolDialog* dialog) {
    return dynamic_cast<ZolDlgCombo*>(ZolDlgDriver::Find(dialog, "DimTextField"));
  };
  Click({10, 20});
  ZolDlgDialog* dialog = open("DimTextBeforeEditor");
  EXPECT_EQ(5, getField(dialog)->GetLineCount());
  EXPECT_TRUE(ZolDlgDriver::TypeField(getField(dialog), "2x"));
  EXPECT_TRUE(ZolDlgDriver::PressOK(dialog));
  EXPECT_EQ("2x|||", getTexts());
  EXPECT_EQ("[Text Insertion]", GetUndoTitles());
  EXPECT_TRUE(Find("TxtEditorDialog").empty());

  dialog = open("DimTextBeforeEditor");
  EXPECT_EQ("2x", getField(dialog)->GetField());
  // The text inserted last now heads the list that the field offers.
  EXPECT_EQ("2x", getField(dialog)->GetLine(0));
  EXPECT_TRUE(ZolDlgDriver::CloseWindow(dialog));
  dialog = open("DimTextAfterEditor");
  // The text after the value has its own list, which does not offer what was typed before it.
  EXPECT_NE("2x", getField(dialog)->GetLine(0));
  EXPECT_TRUE(ZolDlgDriver::TypeField(getField(dialog), "mm"));
  EXPECT_TRUE(ZolDlgDriver::PressCancel(dialog));
  EXPECT_EQ("2x|||", getTexts());
  // Neither closing the window nor Cancel has added an undo step, so the one undo below takes back
  // the first insertion.
  EXPECT_EQ("[Text Insertion]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("|||", getTexts());
  // Undo takes back the text in the dimension but not the remembered one.
  EXPECT_EQ("2x", ZolReadSetting<ZolUnicodeString>("DraftingOptions", "DrwDimTextBefore1", ""));
}

TEST_F(DimensionDialogs, ATextIsInsertedWithoutSettingsThatRememberIt)
{
  Click({10, 20});
  ZolViewerDriver::Click(*ZolViewerDriver::ReachHandle("DimTextBeforeEditor"));
  ZolDlgDialog* const dialog = Find("TxtEditorDialog").front();
  EXPECT_TRUE(
      ZolDlgDriver::TypeField(dynamic_cast<ZolDlgCombo*>(ZolDlgDriver::Find(dialog, "DimTextField")), "2x"));
  // The settings go away while the dialog is open, between typing and OK. The text must still be
  // inserted, though it cannot be remembered.
  ZolRepositories::SetAvailable("DraftingOptions", false);
  EXPECT_TRUE(ZolDlgDriver::PressOK(dialog));
  EXPECT_EQ("[Text Insertion]", GetUndoTitles());
}

TEST_F(DimensionDialogs, OverrunsAndBlankingsAreTuned)
{
  ZolIDrwDimExtensionLine_var lines;
  dimension->GetExtLine(lines);
  // Two different overruns, so that a change to one side can be told from a change to both. The
  // blankings stay at 2.
  lines->SetOverruns(8, 5);
  const auto getLengths = [&] {
    double lengths[4];
    lines->GetOverruns(lengths[0], lengths[1]);
    lines->GetBlankings(lengths[2], lengths[3]);
    return ToText({lengths[0], lengths[1]}) + ToText({lengths[2], lengths[3]});
  };
  const auto open = [](const char* handle) {
    // Double-clicking the handle a second time must not open a second dialog.
    for (int again = 0; again < 2; ++again)
      ZolViewerDriver::DoubleClick(*ZolViewerDriver::ReachHandle(handle));
    const auto dialogs = Find("OverRunAndBlankingTuner");
    EXPECT_EQ(1u, dialogs.size());
    return dialogs.front();
  };
  const auto spin = [](ZolDialog* dialog, double length) {
    auto* const spinner = dynamic_cast<ZolDlgSpinner*>(ZolDlgDriver::Find(dialog, "ValueSpinner"));
    EXPECT_TRUE(ZolDlgDriver::SpinShown(spinner, length));
  };
  const auto getShown = [](ZolDialog* dialog) {
    // The spinner gives metres, so 0.005 becomes 5.
    return dynamic_cast<ZolDlgSpinner*>(ZolDlgDriver::Find(dialog, "ValueSpinner"))->GetValue() * 1000;
  };
  Click({10, 20});
  ZolDlgDialog* dialog = open("MoveOverRun2");
  EXPECT_NEAR(5, getShown(dialog), 1e-6);
  // Both sides are set at first, although the dialog was opened from the second: (8, 5) becomes
  // (4, 4).
  spin(dialog, 4);
  EXPECT_EQ("(4, 4)(2, 2)", getLengths());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("(8, 5)(2, 2)", getLengths());
  EXPECT_NEAR(5, getShown(dialog), 1e-6);
  spin(dialog, 4);
  // Switches off the change to both sides, so the 6 typed next reaches the second alone and gives
  // (4, 6).
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(dialog, "ApplyToBothSide")));
  spin(dialog, 6);
  EXPECT_EQ("(4, 6)(2, 2)", getLengths());
  // An overrun stops at zero. A blanking does not: further down, -5 is kept as it is.
  spin(dialog, -1);
  EXPECT_EQ("(4, 0)(2, 2)", getLengths());
  EXPECT_TRUE(ZolDlgDriver::PressCancel(dialog));
  EXPECT_EQ("(8, 5)(2, 2)", getLengths());
  EXPECT_EQ("", GetUndoTitles());

  dialog = open("MoveBlanking1");
  spin(dialog, -5);
  EXPECT_TRUE(ZolDlgDriver::PressOK(dialog));
  EXPECT_EQ("(8, 5)(-5, -5)", getLengths());
  EXPECT_EQ("[Dimension Manipulation]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("(8, 5)(2, 2)", getLengths());
  dialog = open("MoveOverRun1");
  // The drag adds its 3 to each side, 8 + 3 = 11 and 5 + 3 = 8, and keeps their difference,
  // whereas the spinner gives both sides one value.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("MoveOverRun1", {0, 3}));
  EXPECT_EQ("(11, 8)(2, 2)", getLengths());
  EXPECT_TRUE(ZolDlgDriver::PressCancel(dialog));
  EXPECT_EQ("(8, 5)(2, 2)", getLengths());
  // Cancel after a drag brings the lengths back but leaves two steps on the undo stack, so both
  // are undone before the next part.
  EXPECT_EQ("[Dimension Manipulation][Dimension Manipulation]", GetUndoTitles());
  for (int again = 0; again < 2; ++again) EXPECT_TRUE(ZolEngine::Undo());
  spin(open("MoveBlanking1"), 6);
  // A click elsewhere closes the dialog and keeps the value, as OK does, with one undo step.
  Click({-190, -170});
  EXPECT_TRUE(Find("OverRunAndBlankingTuner").empty());
  EXPECT_EQ("(8, 5)(6, 6)", getLengths());
  EXPECT_EQ("[Dimension Manipulation]", GetUndoTitles());
}
