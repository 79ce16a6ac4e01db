/*
 * Checks the two commands that lead a sheet to its background and back to its working views,
 * started plainly or from the context menu. Read names the view in which a sheet is, and the tests
 * follow this name through commands, undo and redo. On the way back the sheet returns to the view
 * it was in before, or to its main view when none is remembered or that one is gone.
 */
#include "SheetsTest.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"

/** Switches between the background of a sheet and its working views. */
class SheetBackgroundTest : public SheetsTest {
protected:
  static void EditBackground(bool fromMenu = false) { Start("ZolDrwEditFrame", fromMenu); }
  static void EditViews(bool fromMenu = false) { Start("ZolDrwEditSheet", fromMenu); }

  /** "background", "main" or "view" of the test; with the edition mode where that does not fit. */
  std::string Read(const ZolISheet_var& of) const
  {
    ZolIView_var current;
    of->GetCurrentView(current);
    ZolBaseUnknown_var background, main;
    of->GetBackgroundView(background);
    of->GetMainView(main);
    const bool isBackground = current->IsEqual(background);
    const std::string name = isBackground ? "background" : current->IsEqual(main) ? "main" : "view";
    // The edition mode should be true in views and false in the background. A mismatch changes the
    // name, so the comparisons in the tests check the mode as well.
    return of->GetEditionMode() == !isBackground ? name : name + " in the other mode";
  }
  using SheetsTest::Read;

private:
  static void Start(const char* command, bool fromMenu)
  {
    // The engine takes a pointer to data that is not const, to which a string literal does not
    // convert.
    char argument[] = "FromContextualMenu";
    ZolEngine::Start(command, fromMenu ? argument : nullptr);
  }
};

TEST_F(SheetBackgroundTest, TheWayBackLeadsToTheViewFromWhichTheUserCame)
{
  Select(sheet);
  EditBackground();
  EXPECT_EQ("background", Read(sheet));
  EXPECT_EQ(0, ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize());
  EditBackground();  // once more
  EXPECT_EQ("background", Read(sheet));
  EditViews();
  EXPECT_EQ("view", Read(sheet));
  // The newest step comes first. The second Edit Background has left none, as the sheet was in its
  // background already.
  EXPECT_EQ("[Edit Working Views][Edit Background]", GetUndoTitles());
  EditViews();
  EXPECT_EQ("main", Read(sheet));  // nothing is remembered any more

  // These undo the second Edit Working Views, then the first, then Edit Background.
  for (const char* const former : {"view", "background", "view"}) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(former, Read(sheet));
  }
  EXPECT_FALSE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Redo());
  EditViews();
  // The redo has restored the remembered view too, otherwise this would lead to the main view.
  EXPECT_EQ("view", Read(sheet));
}

TEST_F(SheetBackgroundTest, TheMainViewTakesThePlaceOfADeletedOne)
{
  EditBackground();
  Delete(view);
  EditViews();
  EXPECT_EQ("main", Read(sheet));
  EXPECT_TRUE(ZolEngine::Undo());
  // The second undo brings back the deleted view, while the sheet is still in its background.
  EXPECT_TRUE(ZolEngine::Undo());
  EditViews();
  EXPECT_EQ("view", Read(sheet));
}

TEST_F(SheetBackgroundTest, FromItsMenuASheetBecomesCurrentToo)
{
  const ZolISheet_var other = AddSheet("B");
  Select(other);
  EditBackground(true);
  EXPECT_EQ("A [B]", Read());
  EXPECT_EQ("background", Read(other));
  EXPECT_EQ("view", Read(sheet));
  EXPECT_TRUE(ZolEngine::Undo());
  // One undo takes back both the background and the change of the current sheet.
  EXPECT_EQ("[A] B", Read());
  EXPECT_EQ("main", Read(other));
  EXPECT_TRUE(ZolEngine::Redo());

  // A is made current again without a command, so the next one has to make B current itself.
  drawing->SetCurrentSheet(sheet);
  Select(other);
  EditViews(true);
  EXPECT_EQ("A [B]", Read());
  EXPECT_EQ("main", Read(other));
  EXPECT_EQ("[Edit Working Views of Sheet][Edit Background of Sheet]", GetUndoTitles());
}

TEST_F(SheetBackgroundTest, NothingHappensWithoutASelectedSheet)
{
  Select({});
  for (const bool isBackground : {true, false}) {
    isBackground ? EditBackground(true) : EditViews(true);
    EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
    EXPECT_TRUE(ZolCheckLog::Expect("", "Invalid return code"));
  }
  EXPECT_EQ("view", Read(sheet));
  EXPECT_EQ("", GetUndoTitles());
}
