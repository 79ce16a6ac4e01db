/*
 * Drives the edit-filter command with a user's clicks, undos and redos, and with changes from
 * outside that arrive while it runs. The tests work on the fixture's view, its texts and
 * filterOwner. ReadRows gives the rows of the panel, a star marking a selected one, and
 * ReadCommitted gives what the filter holds after OK. Picks, row buttons and renamings share one
 * undo history with deletions made elsewhere, so the number of undos in a test depends on which
 * actions count as steps.
 */
#include "EditFilterTest.h"
#include "TestWindows.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolVidCtlLineEditor.h"
#include "ZolVidCtlListView.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolVidGP.h"
#include "ZolViewerDriver.h"

/** The user does not wait until one thing is done. */
class ImpatienceTest : public EditFilterTest {};

TEST_F(ImpatienceTest, AnUndoLeadsOutOfTheColourDialog)
{
  Start();
  Press(1);
  Press(2);
  PressBar("ColorPicker");
  EXPECT_TRUE(ZolVidDriver::FindWindow("ZolQelEditFilterColorPicker")->GetVisibleFlag());
  // One undo closes the dialog and takes back the pick of T2 as well. Opening the dialog is no
  // step of its own.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(ZolVidDriver::FindWindow("ZolQelEditFilterColorPicker")->GetVisibleFlag());
  EXPECT_EQ("T1 hidden*", ReadRows());
  Press(3);
  EXPECT_EQ("T1 hidden, T3 hidden*", ReadRows());
  PressBar("ColorPicker");
  // A single Escape must take down the open dialog together with the other windows of the command.
  ZolEngine::Escape();
  EXPECT_TRUE(ZolVidDriver::GetVisibleWindows().empty());
}

TEST_F(ImpatienceTest, WhatWasDoneBeforeCanBeUndoneMeanwhile)
{
  const auto rename = [this](const char* name) {
    // The turn ends with the lambda, so the renaming is finished before Start begins.
    const ZolEngine::Turn turn;
    ZolIAlias_var(filterOwner)->SetAlias(name);
  };
  rename("Other");
  Start();
  // This takes back the renaming from before the start. The command stays alive, as the pick that
  // follows shows.
  EXPECT_TRUE(ZolEngine::Undo());
  Press(1);
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("T1 hidden*", ReadRows());
  EXPECT_TRUE(PressButton("OkButton"));
  EXPECT_EQ("T1 hidden", ReadCommitted());
}

TEST_F(ImpatienceTest, AFilterThatCannotBeCommittedIsNotLost)
{
  Start();
  Press(1);
  // With the first flag at 1, OK is answered by a message and the row stays. With the flag back at
  // 0 the same press commits.
  ZolDrawingDriver::SetViewState(view, 1, 0, 0);
  EXPECT_TRUE(PressButton("OkButton"));
  // ASSERT and not EXPECT, because the next line reads the first message and there must be one.
  ASSERT_EQ(1u, ZolDlgDriver::Messages().size());
  EXPECT_EQ("LockPanel", ZolDlgDriver::Messages()[0].name) << "the user knows why";
  EXPECT_EQ("T1 hidden*", ReadRows());
  ZolDrawingDriver::SetViewState(view, 0, 0, 0);
  EXPECT_TRUE(PressButton("OkButton"));
  EXPECT_EQ("T1 hidden", ReadCommitted());
}

TEST_F(ImpatienceTest, TheLayoutIsClosedMeanwhile)
{
  Start();
  Press(1);
  {
    // The block ends the turn, and with it the request to destroy the window, before the other
    // window is shown.
    const ZolEngine::Turn turn;
    layoutWindow->RequestDelayedDestruction();
  }
  ShowWindow(previewWindow);
  // The command has to go on in the preview window: a row can still be changed, undone and
  // committed.
  EXPECT_TRUE(PressRowButton(1, "Cut"));
  EXPECT_EQ("T1 uncut*", ReadRows());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("T1 hidden*", ReadRows());
  EXPECT_TRUE(PressButton("OkButton"));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("T1 hidden", ReadCommitted());
}

TEST_F(ImpatienceTest, ElementsAreDeletedUnderTheCommand)
{
  Start();
  Press(1);
  Press(2);
  // T2 is the selected row at this point, so the editor's selection must be empty afterwards.
  Delete(texts[1]);
  EXPECT_EQ(0, ZolFrmEditor::GetCurrentEditor()->GetHSO()->GetSize());
  PressBar("ColorCtxBarOption");
  EXPECT_EQ("", ReadBar()) << "nothing is selected";
  Press(3);
  PressBar("VisibilityCtxBarOption");
  // The row of T2 stays in the list although its text is gone. It goes when its own Remove is
  // pressed below.
  EXPECT_EQ("T1 hidden, T2 hidden, T3 hidden*", ReadRows());
  PressRowButton(2, "Cut");
  EXPECT_TRUE(ZolEngine::Undo());
  // T3 was selected. Without a selection Remove takes the pressed row alone, so T3 stays, now
  // without a star.
  PressFreeSpace();
  PressRowButton(2, "Remove");
  EXPECT_EQ("T1 hidden, T3 hidden", ReadRows());
  // A listed text that vanishes just before OK must not keep the command from ending.
  Delete(texts[2]);
  EXPECT_TRUE(PressButton("OkButton"));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());

  Start();
  Press(1);
  // Without the view there is nothing left to edit: after Idle the command has ended by itself and
  // its windows are closed.
  Delete(view);
  ZolEngine::Idle();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolVidDriver::GetVisibleWindows().empty());
}

TEST_F(ImpatienceTest, WhatIsDoneTwiceIsUndoneOnce)
{
  Start();
  Press(1);
  // The row is there and selected already, so this pick adds neither a row nor a step.
  Press(1);
  PressRowButton(1, "Color");  // it has none
  // The first press took "hidden" from the row and this one changes nothing. Four presses thus
  // make two steps, and two undos lead back to the empty list.
  PressRowButton(1, "Color");
  EXPECT_EQ("T1*", ReadRows());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("T1 hidden*", ReadRows());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", ReadRows());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("T1*", ReadRows());
  ZolEngine::Escape();
}

TEST_F(ImpatienceTest, AfterAnUndoThePromptSaysWhatTheNextPickDoes)
{
  Start();
  Press(1);
  const std::string prompt = ZolEngine::GetPrompt().ToUtf8();
  PressRowButton(1, "Remove");
  PressFreeSpace();
  // Makes sure that the prompt did change. Otherwise the comparison after the undo would prove
  // nothing.
  EXPECT_NE(prompt, ZolEngine::GetPrompt().ToUtf8());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(prompt, ZolEngine::GetPrompt().ToUtf8());
  Press(2);
  EXPECT_EQ("T1 hidden, T2 hidden*", ReadRows());
  ZolEngine::Escape();
}

TEST_F(ImpatienceTest, TheClickThatEndsTheTypingOfANameCounts)
{
  // The press on the label brings the focus to the widget that takes the text. The typing is left
  // open, so that the next click has to end it.
  const auto type = [](const char* name) {
    EXPECT_TRUE(ZolVidDriver::Press(Find("LabelName")));
    EXPECT_TRUE(ZolVidDriver::Type(ZolVidWidget::GetFocus(), name));
  };
  const auto getName = [] { return ZolSysDynamicCast<ZolVidGPLabel>(Find("LabelName"))->GetText().ToUtf8(); };
  Start();
  Press(1);
  Press(2);
  type("One");
  // This click does two things: it ends the typing of "One" and selects the first row.
  EXPECT_TRUE(ZolVidDriver::PickRow(GetList(Elements), 0));
  EXPECT_EQ("T1 hidden*, T2 hidden", ReadRows());
  type("Two");
  EXPECT_TRUE(PressRowButton(2, "Cut"));
  EXPECT_EQ("T1 hidden, T2 uncut*", ReadRows());
  while (ZolEngine::Undo()) EXPECT_TRUE(ZolEngine::GetActiveCommand());
  // Undone down to the last step, both renamings are gone and the first name is back. The command
  // must survive each of these steps.
  EXPECT_EQ("Section A", getName());
  while (ZolEngine::Redo()) EXPECT_TRUE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("T1 hidden, T2 uncut*", ReadRows());
  type("Two");
  EXPECT_TRUE(PressButton("OkButton")) << "with the name that it has";
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("T1 hidden, T2 uncut", ReadCommitted());
}

TEST_F(ImpatienceTest, WithoutAFilterItDoesNotBegin)
{
  const std::pair<const char*, std::function<void()>> cases[] = {
      {"nothing is selected", [] { Select({}); }},
      {"the sheet", [this] { Select({sheet}); }},
      {"a view without one",
       [this] {
         // The view is made when the case runs, not when the table is built, so the two cases
         // before it do not see it.
         Select({ZolDrawingDriver::AddView(sheet, 1, {200, 0})});
       }},
  };
  for (const auto& [name, select] : cases) {
    // Exactly one message is expected for each case, so those of the case before must go first.
    ZolDlgDriver::ClearMessages();
    select();
    ZolEngine::Start("ZolHostEditFilterCmd");
    EXPECT_FALSE(ZolEngine::GetActiveCommand()) << name;
    ASSERT_EQ(1u, ZolDlgDriver::Messages().size()) << name;
    EXPECT_EQ("Select a view that has a visualization filter first.", ZolDlgDriver::Messages()[0].text);
  }
}

TEST_F(ImpatienceTest, SomethingInTheViewMayBeSelectedInItsPlace)
{
  ZolDftVisPropertiesToolbox::SetShowMode(view, ZolHidden, 1);
  // A text inside the view leads the command to the filter of that view.
  Select({texts[0]});
  ZolEngine::Start("ZolHostEditFilterCmd");
  Press(2);
  EXPECT_EQ("T2 hidden*", ReadRows()) << "the view is shown";
  EXPECT_TRUE(PressButton("OkButton"));
  EXPECT_EQ("T2 hidden", ReadCommitted());
}

TEST_F(ImpatienceTest, TheFilterIsDeletedMeanwhile)
{
  Start();
  Press(1);
  Delete(filterOwner);
  ZolEngine::Idle();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolVidDriver::GetVisibleWindows().empty());
  // The deletion is a step like others and brings the filter back. The pick of T1 belonged to the
  // ended command and does not return with it.
  EXPECT_TRUE(ZolEngine::Undo()) << "it is there again";
  Start();
  Press(2);
  EXPECT_EQ("T2 hidden*", ReadRows());
  ZolEngine::Escape();
}

TEST_F(ImpatienceTest, ADeletionIsUndoneAmongTheOtherSteps)
{
  Start();
  Press(1);
  Press(2);
  Delete(texts[0]);
  PressButton("SortByType");
  PressRowButton(1, "Cut");
  PressRowButton(2, "Cut");
  // Sorting is no step: these three take back the two cuts and the deletion, so T1 can be picked
  // again below.
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(ZolEngine::Undo());
  PressButton("SortByName");
  PressButton("SortByName");
  Press(1);
  EXPECT_EQ("T1 hidden*, T2 hidden", ReadRows());
  // The three steps left are the second pick of T1, which moved the selection, the pick of T2 and
  // the first pick of T1.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", ReadRows());
  ZolEngine::Escape();
}

TEST_F(ImpatienceTest, OnlyWhatTheViewDrawsIsListed)
{
  const ZolIView_var next = ZolDrawingDriver::AddView(sheet, 1, {200, 0});
  AddLine(next, {0, 0}, {50, 0});
  Start();
  // The other view stands at x = 200 and its line runs from 0 to 50, so 225 hits the middle of the
  // line. It belongs to another view and gets no row.
  ZolViewerDriver::Click(ZolMathPoint2D(225, 0));
  EXPECT_EQ("", ReadRows());
  Press(1);
  EXPECT_EQ("T1 hidden*", ReadRows());
  ZolEngine::Escape();
}

TEST_F(ImpatienceTest, TheNameIsThatOfTheFilterAlsoAfterAnUndo)
{
  {
    const ZolEngine::Turn turn;
    ZolIAlias_var(filterOwner)->SetAlias("Other");
  }
  Start();
  const auto getName = [] { return ZolSysDynamicCast<ZolVidGPLabel>(Find("LabelName"))->GetText().ToUtf8(); };
  EXPECT_EQ("Other", getName());
  // The renaming came before the start, yet the label of the running command must follow when it
  // is undone.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("Section A", getName());
  ZolEngine::Escape();
}

TEST_F(ImpatienceTest, ANameThatIsBeingTypedOutlivesAnUndoOfSomethingElse)
{
  const auto type = [](const char* name) {
    EXPECT_TRUE(ZolVidDriver::Press(Find("LabelName")));
    EXPECT_TRUE(ZolVidDriver::Type(ZolVidWidget::GetFocus(), name));
  };
  const auto getTyped = [] {
    return ZolSysDynamicCast<ZolVidCtlLineEditor>(Find("EditorFilter"))->GetText().ToUtf8();
  };
  Start();
  Press(1);
  type("One");
  // This click ends the typing of "One". The steps are now the pick, the renaming and the cut.
  EXPECT_TRUE(PressRowButton(1, "Cut"));
  type("Two");
  // Takes back the cut and leaves the unfinished "Two" in the editor.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("T1 hidden", ReadRows());
  EXPECT_EQ("Two", getTyped());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("Section A", getTyped()) << "the undone step was a renaming";
  ZolEngine::Escape();
}

TEST_F(ImpatienceTest, WhatALockRefusesLeavesRowsAndStepsAsTheyWere)
{
  Start();
  Press(1);
  Press(2, ZolMouseEvent::Control);
  Press(3, ZolMouseEvent::Control);
  // Leaves the pick of T3 to be redone. The refused change must not drop it.
  EXPECT_TRUE(ZolEngine::Undo());
  const std::string rows = ReadRows();
  EXPECT_EQ("T1 hidden*, T2 hidden*", rows);
  ZolDftVisPropertiesToolbox::SetShowMode(texts[1], ZolHidden, 1);
  ZolDrawingDriver::SetViewState(view, 1, 0, 0);
  EXPECT_TRUE(PressBar("PickCtxBarOption"));  // it would show the text again
  EXPECT_EQ(1u, ZolDlgDriver::Messages().size());
  EXPECT_EQ(rows, ReadRows());
  ZolDrawingDriver::SetViewState(view, 0, 0, 0);
  // The refusal has made no step, so the redo still finds the pick of T3, and three undos then
  // empty the list.
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("T1 hidden*, T2 hidden*, T3 hidden*", ReadRows());
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", ReadRows());
}

TEST_F(ImpatienceTest, AnUndoOfTheFormerEditionIsSeenInTheNext)
{
  Start();
  Press(1);
  EXPECT_TRUE(PressButton("OkButton"));
  Start();
  EXPECT_EQ("T1 hidden", ReadRows());
  Press(2);
  // The first undo takes back the pick of T2, the second reaches into the edition that OK has
  // ended and empties the list.
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", ReadRows());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("T1 hidden", ReadRows());
  EXPECT_FALSE(ZolEngine::Redo()) << "what was done to the rows that are gone";
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(PressButton("OkButton"));
  EXPECT_EQ("", ReadCommitted());
}
