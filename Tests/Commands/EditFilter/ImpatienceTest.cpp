#include <random>

#include "EditFilterTest.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolIAlias.h"
#include "ZolVidCtlListView.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialog.h"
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

/** In whatever order he acts: all is undone, and redone. */
TEST_F(ImpatienceTest, AnythingIsUndoneAndRedone)
{
  const auto readRows = [this] {
    std::string rows = ReadRows();
    std::erase(rows, '*');
    return rows;
  };
  for (unsigned session = 1; session <= 4; ++session) {
    std::mt19937 random(session);
    const auto below = [&random](int count) { return static_cast<int>(random() % count); };
    std::string acts;
    Start();
    for (int i = 0; i < 25 && !HasFailure(); ++i) {
      const int act = below(10), rowCount = GetList(Elements)->GetSourceModel()->GetCount();
      const unsigned keys = below(3) ? 0u : ZolMouseEvent::Control;
      static constexpr const char* Bar[] = {"VisibilityCtxBarOption", "ColorCtxBarOption", "PickCtxBarOption",
                                            "CutCtxBarOption",        "RGBABarOption",     "ColorPicker"};
      static constexpr const char* Buttons[] = {"Visibility", "LowIntensity", "Pick",
                                                "Cut",        "Color",        "Remove"};
      const int text = 1 + below(3), item = below(6), row = rowCount ? below(rowCount) : 0;
      acts += " " + std::to_string(act) + (keys ? "c" : "") + std::to_string(text) + std::to_string(item);
      if (act < 3) Press(text, keys);
      if (act == 3) PressFreeSpace();
      if (act == 4 || act == 5) PressBar(Bar[item]);
      ZolViewerDriver::SetModifiers(keys);
      if (act == 6 && rowCount) PressRowButton(row + 1, Buttons[item]);
      if (act == 7 && rowCount) ZolVidDriver::PickRow(GetList(Elements), row);
      ZolViewerDriver::SetModifiers(0);
      if (act == 8) ZolEngine::Undo();
      if (act == 9) ZolEngine::Redo();
      if (auto* const dialog = ZolVidDriver::FindWindow("ZolQelEditFilterColorPicker"); dialog && below(2)) {
        ZolVidDriver::PickColor(ZolVidDriver::Find(dialog, "ColorPicker"), {255, 0, 0, 255});
        ZolVidDriver::PressStandardButton(dialog, below(3) ? ZolVidFraDialog::OK : ZolVidFraDialog::Cancel);
      }
      EXPECT_EQ(0, ZolCheckLog::Count()) << ZolCheckLog::Text();
      readRows();
    }
    const std::string last = readRows();
    int steps = 0;
    while (ZolEngine::Undo()) ++steps;
    EXPECT_EQ("", readRows());
    while (steps--) EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(last, readRows());
    ZolEngine::Escape();
    EXPECT_EQ("", ReadCommitted());
    ASSERT_FALSE(HasFailure()) << "session " << session << acts;
  }
}
