/*
 * Runs the link command on top of a text's open editor, and the isolating command on a selection,
 * by the same clicks and buttons a user would use. To insert a link, a test opens the editor of
 * "L=", starts the command from the contextual menu, clicks the edge at (20, -30) to fill the
 * list, selects a row and confirms. The outcome is then read from the editor's field, from the
 * strings in the view, or from undo and redo.
 */
#include "AttributeLinksTest.h"
#include "ZolCommandHeader.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolEngine.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwParmLinks.h"
#include "ZolISheet.h"
#include "ZolISpecObject.h"
#include "ZolListView.h"

// TEST_F takes the suite's name from its first argument, so the alias gives these tests a suite of
// their own while the fixture class stays the shared one.
typedef AttributeLinksTest AttributeLinkTest;

TEST_F(AttributeLinkTest, ALinkIsInsertedWhileTheTextIsEdited)
{
  const ZolIDrwText_var text = AddText({0, 0}, "L=");
  Edit(text);
  // Kept to compare by identity: closing the list must hand control back to this very command, not
  // to a new one.
  const ZolCommand* const edition = ZolEngine::GetActiveCommand();
  StartLinkCommandByMenu();
  EXPECT_EQ("ZolQelTextAttrLinkCmd", ZolEngine::GetActiveCommand()->GetName());
  ASSERT_TRUE(GetLinkDialog());

  PressAndRelease({20, -30});
  EXPECT_EQ("[Length.1|12mm|Part1]", GetRows());
  SelectRow("Length.1");
  EXPECT_TRUE(ZolDlgDriver::PressApply(GetLinkDialog()));
  // The row is still selected but already applied, so OK just closes; a second insertion would
  // give "L=12mm12mm".
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetLinkDialog()));
  EXPECT_FALSE(GetLinkDialog());
  EXPECT_EQ(edition, ZolEngine::GetActiveCommand());
  EXPECT_EQ("L=12mm", GetField()->GetText());
  EXPECT_EQ("[L=12mm]", GetStrings());
  EXPECT_EQ(1, ZolIDrwParmLinks_var(text)->GetNumberOfLinks());

  // Ends the editing. Text and link then form a single undo step, named after the link command.
  PressInFreeSpace();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("[Attribute Link]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[L=]", GetStrings());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("[L=12mm]", GetStrings());
  // Redo must restore the link and not just its characters, which shows only when the parameter
  // changes and the text follows.
  length->SetStoredValue(15);
  ZolISpecObject_var(text)->Update();
  EXPECT_EQ("[L=15mm]", GetStrings());
}

TEST_F(AttributeLinkTest, AnAppliedLinkThatWasUndoneIsInsertedByOK)
{
  const ZolIDrwText_var text = AddText({0, 0}, "L=");
  Edit(text);
  StartLinkCommandByMenu();
  PressAndRelease({20, -30});
  SelectRow("Length.1");
  EXPECT_TRUE(ZolDlgDriver::PressApply(GetLinkDialog()));
  // The list stays open during the undo and its row stays selected, so OK has something to insert
  // again.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[L=]", GetStrings());
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetLinkDialog()));
  EXPECT_EQ("[L=12mm]", GetStrings());
  ZolEngine::Escape();
}

TEST_F(AttributeLinkTest, TheColumnsOfTheListAreAsTheyWereLeft)
{
  const ZolIDrwText_var text = AddText({0, 0}, "L=");
  const std::function<void()> ends[] = {
      [] { EXPECT_TRUE(ZolDlgDriver::PressOK(GetLinkDialog())); },
      [] { EXPECT_TRUE(ZolDlgDriver::CloseWindow(GetLinkDialog())); },
      [] { EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog())); },  // the text's editor, and the list with it
      [] { EXPECT_TRUE(ZolDlgDriver::CloseWindow(GetDialog())); },
      [] { ZolEngine::Escape(); },
      [] { StartTextCommand(); },
  };
  for (const auto& end : ends) {
    Edit(text);
    StartLinkCommandByMenu();
    // Each round adds 20 to the width it finds, so a value remembered from an earlier round cannot
    // satisfy the check below.
    const int width = GetList()->GetColumnWidth("Value") + 20;
    GetList()->SetColumnWidth("Value", width);
    end();
    EXPECT_FALSE(GetLinkDialog());
    // Some of these ways close the list alone and leave a command active; it has to end before the
    // text is edited again.
    ZolEngine::Escape();
    Edit(text);
    StartLinkCommandByMenu();
    // The loop variable refers into the array, so the difference of addresses is the index of the
    // way that failed, 0 to 5.
    EXPECT_EQ(width, GetList()->GetColumnWidth("Value")) << &end - ends;
    ZolEngine::Escape();
    ZolEngine::Escape();
  }
}

TEST_F(AttributeLinkTest, ATextOfTheSheetItselfTakesLinks)
{
  ZolBaseUnknown_var ofSheet;
  // The text is created through the sheet's main view and not through the fixture's `view`, which
  // holds the edge to be clicked.
  sheet->GetMainView(ofSheet);
  const ZolIDrwText_var text = ZolIAnnBaseFactory_var(ofSheet)->CreateText(0, 0, "L=");
  Edit(text);
  StartLinkCommandByMenu();
  PressAndRelease({20, -30});
  EXPECT_EQ("[Length.1|12mm|Part1]", GetRows());
  SelectRow("Length.1");
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetLinkDialog()));
  EXPECT_EQ("L=12mm", text->GetString());
  ZolEngine::Escape();
}

TEST_F(AttributeLinkTest, IsolatedTextsKeepWhatTheyShow)
{
  const ZolIDrwText_var linked = AddText({0, 0}, "L="), plain = AddText({0, 20}, "Note");
  Link(linked, length);
  // A linked text, a text without links and an object that is no text: the command must serve the
  // first and leave the others alone.
  Select({linked, plain, part});
  EXPECT_FALSE(ZolCommandHeader::StartCommand("DrwTextIsolAttrLink"));
  EXPECT_EQ("[L=12mm][Note]", GetStrings());
  EXPECT_FALSE(ZolIDrwParmLinks_var(linked)->HasParmLinks());
  length->SetStoredValue(15);
  ZolISpecObject_var(linked)->Update();
  EXPECT_EQ("[L=12mm][Note]", GetStrings());
  EXPECT_EQ("[Isolate Attribute Links]", GetUndoTitles());

  // Undo restores the link but not the parameter, which keeps the 15 set meanwhile; the next
  // update brings it into the text.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolIDrwParmLinks_var(linked)->HasParmLinks());
  ZolISpecObject_var(linked)->Update();
  EXPECT_EQ("[L=15mm][Note]", GetStrings());
}
