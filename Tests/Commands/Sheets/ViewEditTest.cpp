/*
 * Checks that double-clicking a view makes it current, together with its sheet, and that a setting
 * can keep the background view from it. Views are picked in the tree by a path built from their
 * own sheet, or once in the viewer by a point on their geometry.
 */
#include "SheetsTest.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolViewerDriver.h"

/** The user double-clicks views. */
class ViewEditTest : public SheetsTest {
protected:
  void DoubleClick(const ZolIView_var& which) const
  {
    // The view is asked for its sheet, so the path is also right for views that are not on the
    // current sheet.
    ZolISheet_var its;
    which->GetSheet(its);
    ZolEngine::PickInTree(MakePath({drawing, its, which}), 2);
  }
  static ZolIView_var GetBackground(const ZolISheet_var& sheet)
  {
    ZolBaseUnknown_var background;
    sheet->GetBackgroundView(background);
    return background;
  }
};

TEST_F(ViewEditTest, ADoubleClickedViewBecomesTheCurrentOneWithItsSheet)
{
  const ZolIView_var beside = ZolDrawingDriver::AddView(sheet, 1, {100, 0});
  AddLine(beside, {0, 0}, {50, 0});
  sheet->SetCurrentView(view);
  // The view stands at x = 100 and its line is 50 long, so x = 125 hits the middle of the line.
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(125, 0));
  EXPECT_TRUE(beside->IsActiveView());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(view->IsActiveView());
  DoubleClick(view);  // it is the current one, so there is still something to redo
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(beside->IsActiveView());

  const ZolISheet_var second = AddSheet("B");
  const ZolIView_var there = ZolDrawingDriver::AddView(second, 1, {0, 0});
  drawing->SetCurrentSheet(sheet);
  DoubleClick(there);  // its sheet's current view, but not on the current sheet
  EXPECT_EQ("A [B]", Read());
  EXPECT_TRUE(there->IsActiveView());
  DoubleClick(view);
  EXPECT_EQ("[A] B", Read());
  EXPECT_TRUE(view->IsActiveView());
  // One undo takes back both the sheet and the view: on sheet A, `beside` had been active before.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("A [B]", Read());
  EXPECT_TRUE(beside->IsActiveView());
}

TEST_F(ViewEditTest, ASettingLocksTheBackgroundAlone)
{
  SetOption("DrwLockBackgroundView", 1);
  DoubleClick(GetBackground(sheet));
  EXPECT_TRUE(view->IsActiveView());
  const ZolIView_var beside = ZolDrawingDriver::AddView(sheet, 1, {100, 0});
  DoubleClick(view);
  EXPECT_TRUE(view->IsActiveView());
  SetOption("DrwLockBackgroundView", 0);
  DoubleClick(GetBackground(sheet));
  EXPECT_TRUE(GetBackground(sheet)->IsActiveView());

  // Leaves the background first, as otherwise the last check would hold without the double click
  // doing anything.
  DoubleClick(view);
  ZolRepositories::SetAvailable("DraftingOptions", false);
  DoubleClick(GetBackground(sheet));
  EXPECT_TRUE(ZolCheckLog::Expect("", "No setting repository file"));
  EXPECT_TRUE(GetBackground(sheet)->IsActiveView());
}
