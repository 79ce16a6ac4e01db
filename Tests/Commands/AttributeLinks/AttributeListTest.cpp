/*
 * Starts the link command directly on a text or a table, with no editor beneath it, and checks
 * what gets inserted, what the settings let through and what the dialog remembers. The fixture
 * gives the part a second parameter, so a click on the edge lists two rows. Apply and OK write the
 * selected row to the current place of the receiver, which the test must set before the command
 * starts. OK also ends the command, so the next case can start a new one on the same text.
 */
#include "AttributeLinksTest.h"
#include "Zol2DViewer.h"
#include "ZolAnnotationDriver.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwParmLinks.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTable.h"
#include "ZolListView.h"
#include "ZolListViewController.h"
#include "ZolNeighboursDriver.h"
#include "ZolQelTextAttrLinkCmd.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"

/** The link command alone, on a text whose end is its current place. */
class AttributeListTest : public AttributeLinksTest {
protected:
  AttributeListTest() : text(AddText({0, 0}, "L="))
  {
    width->SetAlias("Width");
    part->AddChild(width);
    // Characters 2 to 2 are the empty place behind "L=", where the command will insert.
    ZolIDrwSubString_var(text)->SetCurrentSubstring(2, 2, 1);
  }

  static void Start(const ZolBaseUnknown_var& receiver)
  {
    const ZolEngine::Turn turn;
    // No pointer is kept: the tests reach the command through its dialog and the engine's active
    // command.
    new ZolQelTextAttrLinkCmd(receiver);
  }
  static void PickEdge() { PressAndRelease({20, -30}); }
  static void PressApply() { EXPECT_TRUE(ZolDlgDriver::PressApply(GetLinkDialog())); }
  static void PressOK() { EXPECT_TRUE(ZolDlgDriver::PressOK(GetLinkDialog())); }

  const ZolVar<ZolParameterObject> width = ZolTake(new ZolParameterObject(ZolParameterObject::Length, 7));
  const ZolIDrwText_var text;
};

TEST_F(AttributeListTest, WhatIsSelectedIsInsertedOnce)
{
  // The rule behind the cases: closing with OK inserts the selected row unless it has just been
  // applied and not undone. Each case gives the gestures and the string they must leave.
  const struct {
    const char* what;
    std::function<void()> act;
    const char* string;
  } cases[] = {
      {"nothing is selected", [] { PressApply(), PressOK(); }, "L="},
      {"OK", [] { SelectRow("Length.1"), PressOK(); }, "L=12mm"},
      {"Apply, OK", [] { SelectRow("Length.1"), PressApply(), PressOK(); }, "L=12mm"},
      {"Apply, undo, OK", [] { SelectRow("Length.1"), PressApply(), ZolEngine::Undo(), PressOK(); },
       "L=12mm"},
      {"two rows, undo, OK",
       [] {
         SelectRow("Length.1"), PressApply(), SelectRow("Width"), PressApply();
         // Both rows applied give "L=12mm7mm", the undo takes back "7mm", and OK inserts it again
         // because "Width" is still selected.
         ZolEngine::Undo(), PressOK();
       },
       "L=12mm7mm"},
      {"Apply, another row, OK", [] { SelectRow("Length.1"), PressApply(), SelectRow("Width"), PressOK(); },
       "L=12mm7mm"},
      {"Apply, double-click on another row",
       [] {
         SelectRow("Length.1"), PressApply();
         // A double-click works like selecting the row and pressing OK: it inserts and ends the
         // command.
         GetList()->GetController()->DoubleClickRow(FindRow("Width"));
       },
       "L=12mm7mm"},
      {"Apply, double-click on the same row",
       [] {
         SelectRow("Length.1"), PressApply();
         // The row is already applied, so the double-click only closes; otherwise the text would
         // read "L=12mm12mm".
         GetList()->GetController()->DoubleClickRow(FindRow("Length.1"));
       },
       "L=12mm"},
      {"close box", [] { SelectRow("Length.1"), ZolDlgDriver::CloseWindow(GetLinkDialog()); }, "L="},
  };
  for (const auto& [what, act, string] : cases) {
    SCOPED_TRACE(what);
    Start(text);
    PickEdge();
    EXPECT_EQ("[Length.1|12mm|Part1][Width|7mm|Part1]", GetRows());
    act();
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_EQ(string, text->GetString().ToUtf8());
    // All cases share one text, so its string and its current place are put back for the next.
    text->SetString("L=");
    ZolIDrwSubString_var(text)->SetCurrentSubstring(2, 2, 1);
  }
}

TEST_F(AttributeListTest, TheSettingsSayWhatCanBePicked)
{
  // With both contexts off, the option alone decides: 0 and 1 keep the list empty, 2 admits the
  // attributes, here after a warning.
  ZolNeighboursDriver::SetInAssemblyContext(false);
  ZolNeighboursDriver::SetInFavoriteContext(false);
  for (const int refuses : {0, 1}) {
    SetOption("SelectionOnCurrentAssembly", refuses);
    Start(text);
    PickEdge();
    EXPECT_EQ("", GetRows()) << refuses;
    ZolEngine::Escape();
  }
  SetOption("SelectionOnCurrentAssembly", 2);
  SetOption("ShowWarningSelectionOutAssembly", 1);
  Start(text);
  PickEdge();
  ZolVidFraWindow* const box = ZolVidDriver::FindWindow("WarningAssembly");
  // An assertion, because the box is used below and the test cannot go on without it.
  ASSERT_TRUE(box && box->GetVisibleFlag());
  // While the warning waits for an answer, the list is hidden and still empty.
  EXPECT_EQ(ZolDlgHide, GetLinkDialog()->GetVisibility());
  EXPECT_EQ("", GetRows());
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(box, 0x20));
  EXPECT_FALSE(ZolVidDriver::FindWindow("WarningAssembly"));
  EXPECT_EQ(ZolDlgShow, GetLinkDialog()->GetVisibility());
  // The click was kept during the warning: its rows appear without a second one.
  EXPECT_EQ("[Length.1|12mm|Part1][Width|7mm|Part1]", GetRows());
  PressOK();
}

TEST_F(AttributeListTest, TheCurrentCellOfATableIsReplaced)
{
  ZolIDrwTable_var table;
  // Two rows and one column; the cells are addressed from 1, as (1, 1) and (2, 1).
  ZolIAnnBaseFactory_var(view)->CreateTable({0, 80}, 2, 1, 10, 40, table);
  const auto getCell = [&](int row) {
    ZolBaseUnknown_var cell;
    table->GetCellObject(row, 1, cell);
    return ZolIDrwText_var(cell);
  };
  getCell(1)->SetString("one");
  getCell(2)->SetString("two");

  Start(table);
  // With no cell selected there is no place to write to. Both the start and the later Apply are
  // expected to leave an entry in the check log.
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE")) << "no cell is selected";
  PickEdge();
  SelectRow("Length.1");
  PressApply();
  EXPECT_TRUE(ZolCheckLog::Expect("", "To be checked"));
  ZolEngine::Escape();

  // From row 2, column 1 to the same cell, so just the lower one is selected.
  ZolIDftTableEditor_var(table)->SelectCells(2, 1, 2, 1);
  Start(table);
  PickEdge();
  SelectRow("Length.1");
  PressApply();
  // The link takes the place of "two" and is not added behind it.
  EXPECT_EQ("12mm", getCell(2)->GetString().ToUtf8());
  SelectRow("Width");
  // In a text, a second row would follow the first. Here it replaces the cell's content again, so
  // "12mm" becomes "7mm".
  PressOK();
  EXPECT_EQ("one", getCell(1)->GetString().ToUtf8());
  EXPECT_EQ("7mm", getCell(2)->GetString().ToUtf8()) << "the whole cell again";
}

TEST_F(AttributeListTest, TheUserIsToldWhenTheTextWillNotFollow)
{
  // The link is inserted with its value all the same; the difference is the message shown to the
  // user.
  ZolAnnotationDriver::SetNotAssociative(length);
  Start(text);
  PickEdge();
  SelectRow("Length.1");
  PressOK();
  EXPECT_EQ("L=12mm", text->GetString().ToUtf8());
  // An assertion, since the next line reads the first message.
  ASSERT_EQ(1u, ZolDlgDriver::Messages().size());
  EXPECT_EQ("AssociativityNotif", ZolDlgDriver::Messages()[0].name);
}

TEST_F(AttributeListTest, TheListLooksAsTheUserLeftIt)
{
  // Searched anew at each call, because the second start opens another dialog.
  const auto getViewer = [] {
    return dynamic_cast<Zol2DViewer*>(ZolDlgDriver::Find(GetLinkDialog(), "Viewer"));
  };
  const auto getHidden = [] {
    ZolListValZolString hidden;
    GetList()->GetColumnModel()->GetHiddenColumns(hidden);
    // The list counts from 1. The result is empty if no column is hidden, and also if there are
    // several.
    return hidden.Size() == 1 ? hidden[1] : ZolString();
  };
  float width = 0, height = 0;
  Start(text);
  getViewer()->GetGraphicSize(width, height);
  // Sizes of a dialog for which nothing has been remembered yet, so the test needs fresh settings.
  EXPECT_EQ(std::pair(555.F, 300.F), std::pair(width, height));
  EXPECT_EQ(125, GetList()->GetColumnWidth("Value"));
  EXPECT_EQ("", getHidden());
  // The size is kept in whole numbers: 400.5 comes back as 400 below.
  getViewer()->SetGraphicSize(400.5, 200);
  GetList()->SetColumnWidth("Value", 80);
  GetList()->GetColumnModel()->SetColumnHidden("Origin", 1);
  PressOK();

  Start(text);
  getViewer()->GetGraphicSize(width, height);
  EXPECT_EQ(std::pair(400.F, 200.F), std::pair(width, height));
  EXPECT_EQ(80, GetList()->GetColumnWidth("Value"));
  EXPECT_EQ("Origin", getHidden());
  PressOK();
}
