/*
 * Runs the command ZolQel2DAddViewNameTextCmd on views that have a name but no name text, and
 * checks what it leaves behind. The constructor prepares both views, then a test selects
 * something, calls Start and reads the result: GetNames asks the views for their texts,
 * GetSelectedNames asks the selection of the editor. GetState is empty where the command has run
 * through and names a state where it waits for the user. Undo is checked along with the texts,
 * since the texts of one run form one step.
 */
#include "ViewPositionTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIQesViewText.h"
#include "ZolUserTurn.h"
#include "ZolViewer.h"

/** Two views that have names, but do not show them. */
class ViewName : public ViewPositionTest {
protected:
  ViewName()
  {
    Rename(view, "Front");
    Rename(other, "Left");
    for (const ZolIView_var& v : {view, other}) AddLine(v, {0, 0}, {50, 0});
  }
  static void Rename(const ZolIView_var& view, const char* name) { ZolIAlias_var(view)->SetAlias(name); }
  static void Start() { ZolEngine::Start("ZolQel2DAddViewNameTextCmd"); }

  static ZolBaseUnknown_var GetText(const ZolIView_var& view)
  {
    // Stays null when the view has no name text, and GetNames relies on that.
    ZolBaseUnknown_var text;
    ZolIQesViewTextAccess_var(view)->GetViewText(text);
    return text;
  }
  /** What the texts of both views say; "-" without one. */
  std::string GetNames() const
  {
    std::string names;
    for (const ZolIView_var& v : {view, other}) {
      ZolUnicodeString name = "-";
      // A view without a text keeps "-", so "[-]" can be told from "[]", a text that is there but
      // empty.
      if (const ZolIDrwSubString_var text = GetText(v)) text->GetString(name);
      names += "[" + name.ToUtf8() + "]";
    }
    return names;
  }
  // Goes by the last element of each selected path. An element that is not a text gives "[?]", so
  // a view that is still selected would show up here.
  std::string GetSelectedNames() const
  {
    std::string names;
    for (const ZolVar<ZolPathElement>& path : ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths()) {
      ZolUnicodeString name = "?";
      if (const ZolIDrwSubString_var text = path->GetLeafElement()) text->GetString(name);
      names += "[" + name.ToUtf8() + "]";
    }
    return names;
  }
};

TEST_F(ViewName, SelectedViewsShowTheirNames)
{
  Select({view, other});
  Start();
  EXPECT_EQ("", GetState());
  EXPECT_EQ("[Front][Left]", GetNames());
  // The new texts are selected now, in place of the views the command was started with.
  EXPECT_EQ("[Front][Left]", GetSelectedNames());
  EXPECT_TRUE(ZolDlgDriver::Messages().empty());
  EXPECT_EQ("[View Name Text]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[-][-]", GetNames());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("[Front][Left]", GetNames());
}

TEST_F(ViewName, ARenamedViewShowsItsNewName)
{
  Select({view, other});
  Start();
  // Written by hand, the text no longer equals the name "Left", and renaming the view must not
  // overwrite it.
  ZolIDrwText_var(GetText(other))->SetString("Left, without cover");
  {
    // Both names change in one turn, which ends with the block. The texts are read only after
    // that.
    const ZolUserTurn turn;
    Rename(view, "Section A-A");
    Rename(other, "Right");
  }
  EXPECT_EQ("[Section A-A][Left, without cover]", GetNames()) << "what the user has written stays";
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[Front][Left, without cover]", GetNames());
}

TEST_F(ViewName, TheUserPicksAView)
{
  Select({sheet});
  Start();
  EXPECT_EQ("ViewSelectionState", GetState()) << "a sheet has no name text";
  EXPECT_EQ("Select the views that are to show their names", ZolEngine::GetPrompt());
  // Neither view is here: they stand at (100, 50) and (300, 50). A click beside them leaves the
  // command waiting.
  Click(-50, -50);
  EXPECT_EQ("ViewSelectionState", GetState());
  ZolEngine::Escape();
  EXPECT_EQ("[-][-]", GetNames());

  Select({});
  Start();
  // On the line of the second view, which runs from (300, 50) to (350, 50) on the sheet.
  Click(320, 50);
  EXPECT_EQ("", GetState());
  EXPECT_EQ("[-][Left]", GetNames());

  Select({sheet, view});
  Start();
  EXPECT_EQ("", GetState()) << "the view is enough";
  EXPECT_EQ("[Front][Left]", GetNames());
  // The second view has had its text since the run before, so only the one added now is selected.
  EXPECT_EQ("[Front]", GetSelectedNames());
}

TEST_F(ViewName, ASingleEmptyNameIsOpened)
{
  Rename(other, "");
  Select({view, other});
  Start();
  // A view whose name is empty gets a text to be replaced, not an empty one that nobody could see.
  EXPECT_EQ("[Front][Edit view text]", GetNames());
  // Only the text that needs editing is selected, although the run has added two.
  EXPECT_EQ("[Edit view text]", GetSelectedNames());
  EXPECT_TRUE(ZolDlgDriver::Messages().empty());
  EXPECT_EQ("WaitEditState", GetState());
  const Zol2DViewpoint* const shown = ZolViewer::GetCurrentViewer()->GetMain2DViewpoint();
  // The line of the view runs from 300 to 350, and 325 is its middle.
  EXPECT_NEAR(325, shown->GetOrigin().GetX(), 1) << "the window shows the view";
  ZolEngine::Escape();
  EXPECT_EQ("[Front][Edit view text]", GetNames());
  // One step takes back both texts; ending the edit has added none of its own.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[-][-]", GetNames());
}

// GetNames reads two views only, so what became of the third one shows in the size of the
// selection. When both complaints apply they come in one message, empty names first.
TEST_F(ViewName, EmptyNamesAndLockedViewsAreReported)
{
  const ZolIView_var third = ZolDrawingDriver::AddView(sheet, 1, {100, 200});
  const struct {
    const char *first, *second;
    bool isLocked;
    const char *names, *warning;
  } cases[] = {
      {"Front", "Left", true, "[Front][Left]", "Locked views cannot be given a name text."},
      {"", "", false, "[Edit view text][Edit view text]",
       "The names of several views are empty. Edit their texts."},
      {"", "", true, "[Edit view text][Edit view text]",
       "The names of several views are empty. Edit their texts. Locked views cannot be given a name text."},
  };
  for (const auto& [first, second, isLocked, names, warning] : cases) {
    SCOPED_TRACE(warning);
    Rename(view, first);
    Rename(other, second);
    ZolDrawingDriver::SetViewState(third, isLocked, 1, 0);
    Rename(third, "Top");
    Select({view, third, other});
    Start();
    // The check must be logged in the rounds with a locked view and in no other.
    EXPECT_EQ(isLocked, ZolCheckLog::Expect("BOOL IS FALSE"));
    EXPECT_EQ("", GetState());
    EXPECT_EQ(names, GetNames());
    // The lines below read the first message, so the test has to stop here without one.
    ASSERT_EQ(1u, ZolDlgDriver::Messages().size());
    EXPECT_EQ("Information", ZolDlgDriver::Messages()[0].title);
    EXPECT_EQ(warning, ZolDlgDriver::Messages()[0].text);
    ZolDlgDriver::ClearMessages();
    // Each view that got a text adds one to the selection: three, or two when the third is locked.
    EXPECT_EQ(isLocked ? 2u : 3u, ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize());
    // Takes the texts away again, so that the next round starts with views that have none.
    EXPECT_TRUE(ZolEngine::Undo());
  }
}

TEST_F(ViewName, WithAnOlderStandardTheToolbarStylesTheNames)
{
  ZolAnnotationDriver::SetStandardParameter("Version", "20");
  ZolAnnotationDriver::ActivateToolbar();
  ZolAnnotationDriver::ChooseText([](ZolIDrwTextProperties& text) { text.SetFontSize(7); });
  Select({view});
  Start();
  EXPECT_EQ("[Front][-]", GetNames());
  // Starts at a value other than 7, so the size has to come from the text.
  double size = 0;
  ZolIDrwTextProperties_var(GetText(view))->GetFontSize(size);
  EXPECT_EQ(7, size);
}
