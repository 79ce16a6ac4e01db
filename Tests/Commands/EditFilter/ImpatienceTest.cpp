#include "EditFilterTest.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolIAlias.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"

/** The user does not wait until one thing is done. */
class ImpatienceTest : public EditFilterTest {};

TEST_F(ImpatienceTest, AnUndoLeadsOutOfTheColourDialog)
{
  Start();
  Press(1);
  Press(2);
  PressBar("ColorPicker");
  EXPECT_TRUE(ZolVidDriver::FindWindow("ZolQelEditFilterColorPicker")->GetVisibleFlag());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(ZolVidDriver::FindWindow("ZolQelEditFilterColorPicker")->GetVisibleFlag());
  EXPECT_EQ("T1 hidden*", ReadRows());
  Press(3);
  EXPECT_EQ("T1 hidden, T3 hidden*", ReadRows());
  PressBar("ColorPicker");
  ZolEngine::Escape();
  EXPECT_TRUE(ZolVidDriver::GetVisibleWindows().empty());
}

TEST_F(ImpatienceTest, WhatWasDoneBeforeCanBeUndoneMeanwhile)
{
  const auto rename = [this](const char* name) {
    const ZolEngine::Turn turn;
    ZolIAlias_var(filterOwner)->SetAlias(name);
  };
  rename("Other");
  Start();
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
  ZolDrawingDriver::SetViewState(view, 1, 0, 0);
  EXPECT_TRUE(PressButton("OkButton"));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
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
    const ZolEngine::Turn turn;
    layoutWindow->RequestDelayedDestruction();
  }
  {
    const ZolEngine::Turn turn;
    ZolFrmLayout::GetCurrentLayout()->SetCurrentWindow(previewWindow);
  }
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
  Delete(texts[1]);
  EXPECT_EQ(0, ZolFrmEditor::GetCurrentEditor()->GetHSO()->GetSize());
  PressBar("ColorCtxBarOption");
  EXPECT_EQ("", ReadBar()) << "nothing is selected";
  Press(3);
  PressBar("VisibilityCtxBarOption");
  EXPECT_EQ("T1 hidden, T2 hidden, T3 hidden*", ReadRows());
  PressRowButton(2, "Cut");
  EXPECT_TRUE(ZolEngine::Undo());
  PressFreeSpace();
  PressRowButton(2, "Remove");
  EXPECT_EQ("T1 hidden, T3 hidden", ReadRows());
  Delete(texts[2]);
  EXPECT_TRUE(PressButton("OkButton"));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());

  Start();
  Press(1);
  Delete(view);
  ZolEngine::Idle();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolVidDriver::GetVisibleWindows().empty());
}
