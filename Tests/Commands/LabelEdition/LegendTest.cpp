/*
 * Runs the command that edits the legend of several labels at once in a dialog, and checks what
 * reaches the labels and the undo list. A test gives both labels a legend, selects them and starts
 * the command, or starts it bare and clicks a label; then it types into the editor and ends the
 * command by a button, a key or Escape. The dialog and its editor are looked up anew at each step,
 * since they come and go with the command.
 */
#include "LabelMembersTest.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolUndoRequest.h"
#include "ZolVidCtlTextEditor.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialog.h"
#include "ZolViewerDriver.h"

// The labels hang at (0, 0) and (0, 20) and are 3.5 high, so a click at (5, -2) hits the first and
// one at (5, 18) the second.
class LegendTest : public LabelMembersTest {
protected:
  LegendTest()
  {
    for (int i = 0; i < 2; ++i) labels.push_back(AddLabel(view, {0, i * 20.0}));
  }
  void GiveLegends(const char* first, const char* second)
  {
    SetLegend(labels[0], first);
    SetLegend(labels[1], second);
  }
  std::string GetLegends() const { return GetLegend(labels[0]) + "|" + GetLegend(labels[1]); }

  /** With both labels selected. */
  void Start() const
  {
    for (const ZolBaseUnknown_var& label : labels)
      ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(GetPath(label));
    ZolEngine::Start("ZolQelLegendModificationCmd");
  }
  // Null once the command has ended. While a label is still to be picked the dialog exists but is
  // hidden.
  static ZolVidFraWindow* GetDialog() { return ZolVidDriver::FindWindow("LegendDialog"); }
  static ZolVidCtlTextEditor* GetEditor()
  {
    return dynamic_cast<ZolVidCtlTextEditor*>(ZolVidDriver::Find(GetDialog(), "LegendEditor"));
  }
  static bool Press(int button) { return ZolVidDriver::PressStandardButton(GetDialog(), button); }

  std::vector<ZolBaseUnknown_var> labels;
};

TEST_F(LegendTest, ThePanelShowsWhatTheLabelsHaveInCommon)
{
  struct Case {
    const char *first, *second, *text, *hint;
  };
  // The hint stands in for an empty editor and tells two cases apart: legends that differ, and
  // legends that are all empty.
  for (const Case& c : {Case{"A", "A", "A", ""}, Case{"A", "B", "", "The labels have different legends"},
                        Case{"", "", "", "No legend yet"}}) {
    GiveLegends(c.first, c.second);
    Start();
    EXPECT_EQ("LabelModificationState", GetState());
    EXPECT_EQ(c.text, GetEditor()->GetText());
    EXPECT_EQ(c.hint, GetEditor()->GetPlaceHolderText());
    // A look at it changes nothing.
    EXPECT_TRUE(ZolVidDriver::SetFocus(GetEditor()));
    EXPECT_TRUE(Press(ZolVidFraDialog::OK));
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_EQ(std::string(c.first) + "|" + c.second, GetLegends());
    EXPECT_EQ("", GetUndoTitles());
  }
}

TEST_F(LegendTest, WhatIsTypedBecomesTheLegendOfAll)
{
  GiveLegends("A", "A");
  Start();
  ZolVidDriver::Type(GetEditor(), "Gate\nvalve");  // in place of the former one
  Press(ZolVidFraDialog::OK);
  EXPECT_EQ("Gate\nvalve|Gate\nvalve", GetLegends());
  EXPECT_EQ("[Legend Modification]", GetUndoTitles());
  ZolEngine::Undo();
  EXPECT_EQ("A|A", GetLegends());
  ZolEngine::Redo();

  // The redo left the typed legend on both, so this makes them differ; "C" must still reach both.
  SetLegend(labels[1], "B");
  Start();
  ZolVidDriver::Type(GetEditor(), "C");
  Press(ZolVidFraDialog::OK);
  EXPECT_EQ("C|C", GetLegends());

  Start();
  // One Delete clears the whole "C", and an empty editor then means empty legends, not untouched
  // ones.
  ZolVidDriver::Key(GetEditor(), ZolVidKeyDelete);
  Press(ZolVidFraDialog::OK);
  EXPECT_EQ("|", GetLegends());
}

TEST_F(LegendTest, CancelAndEscapeChangeNothing)
{
  GiveLegends("A", "B");
  const std::function<void()> ends[] = {
      [] { Press(ZolVidFraDialog::Cancel); }, [] { ZolVidDriver::Key(GetEditor(), ZolVidKeyEscape); },
      [] { ZolVidDriver::CloseWindow(GetDialog()); }, [] { ZolEngine::Escape(); }};
  for (const auto& end : ends) {
    Start();
    ZolVidDriver::Type(GetEditor(), "C");
    end();
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_FALSE(GetDialog());
    EXPECT_EQ("A|B", GetLegends());
  }
}

TEST_F(LegendTest, ALabelIsPickedInTheDrawing)
{
  GiveLegends("", "B");
  ZolEngine::Start("ZolQelLegendModificationCmd");
  EXPECT_FALSE(GetDialog()->GetVisibleFlag());
  ZolViewerDriver::Click(ZolMathPoint2D(5, 18));
  EXPECT_EQ("B", GetEditor()->GetText());
  ZolVidDriver::Type(GetEditor(), "C");
  ZolVidDriver::SetFocus(GetDialog());

  ZolEngine::Undo();  // another label after all
  EXPECT_EQ("LabelSelectionState", GetState());
  EXPECT_FALSE(GetDialog()->GetVisibleFlag());
  ZolViewerDriver::Click(ZolMathPoint2D(5, -2));
  EXPECT_EQ("", GetEditor()->GetText());
  // The undo dropped the typed "C" along with the pick, so OK has nothing to write.
  Press(ZolVidFraDialog::OK);
  EXPECT_EQ("|B", GetLegends());
}

TEST_F(LegendTest, ThePanelFollowsAnUndoOfWhatWasDoneBefore)
{
  GiveLegends("Old", "Old");
  {
    // The inner block ends the turn before the command starts, so both changes already form one
    // undo step.
    const ZolEngine::Turn turn;
    GiveLegends("New", "New");
    ZolUndoCommand::Create("Legends");
  }
  Start();
  EXPECT_EQ("New", GetEditor()->GetText());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("Old", GetEditor()->GetText());
  ZolVidDriver::Type(GetEditor(), "Typed");
  EXPECT_TRUE(ZolEngine::Redo());
  // The redo changes the labels again, but it must not overwrite what the user has typed.
  EXPECT_EQ("Typed", GetEditor()->GetText());
  Press(ZolVidFraDialog::Cancel);
}

TEST_F(LegendTest, ALabelOfALockedViewKeepsItsOwn)
{
  const ZolIView_var locked = ZolDrawingDriver::AddView(sheet, 1, {100, 0});
  labels.push_back(AddLabel(locked, {0, 0}));
  sheet->SetCurrentView(view);
  ZolDrawingDriver::SetViewState(locked, 1, 1, 0);
  Select(labels);
  ZolEngine::Start("ZolQelLegendModificationCmd");
  EXPECT_EQ(1u, ZolDlgDriver::Messages().size());
  ZolVidDriver::Type(GetEditor(), "C");
  Press(ZolVidFraDialog::OK);
  EXPECT_EQ("C|C", GetLegends());
  // GetLegends reads the first two labels only, so the locked one is checked by itself.
  EXPECT_EQ("", GetLegend(labels[2]));
  ZolDlgDriver::ClearMessages();
}

TEST_F(LegendTest, ALabelCanGoMeanwhile)
{
  Start();
  Delete(labels[0]);
  ZolVidDriver::Type(GetEditor(), "C");
  Press(ZolVidFraDialog::OK);
  // The deleted label reads as an empty legend, hence nothing before the bar.
  EXPECT_EQ("|C", GetLegends());
}
