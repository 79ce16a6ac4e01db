/*
 * Checks which sheet of a drawing is the current one and what changing it does to undo, to a
 * running command and to the selection. The fixture's helpers are written so that a test can
 * compare whole states: sheets are added without a switch, the selection is replaced as a whole,
 * and the sheets are read back as one string. The tests then change the sheet in three ways, by
 * command, by a double click in the tree or directly on the drawing, and read the state again,
 * often also after undo and redo.
 */
#include "SheetsTest.h"

#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolGetEnv.h"
#include "ZolIAlias.h"
#include "ZolQesToolbox.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"

SheetsTest::SheetsTest()
{
  ZolIAlias_var(sheet)->SetAlias("A");
  ZolOverrideEnv("Zol_ORD_LA", nullptr);
}

// A derived destructor runs before that of its base, so a window which a test left open is still
// there to be found.
SheetsTest::~SheetsTest() { EXPECT_TRUE(ZolVidDriver::GetVisibleWindows().empty()); }

ZolISheet_var SheetsTest::AddSheet(const char* name, bool isDetail)
{
  // Remembered before the sheet is added and set again afterwards, so the result is the same
  // whether or not the driver switches to the new sheet.
  const ZolISheet_var current = drawing->GetCurrentSheet();
  const ZolISheet_var added = ZolDrawingDriver::AddSheet(drawing, name, isDetail);
  drawing->SetCurrentSheet(current);
  return added;
}

std::string SheetsTest::Read() const { return Read(drawing); }

std::string SheetsTest::Read(const ZolIDrawing_var& drawing) const
{
  ZolListValZolISpecObject_var sheets;
  drawing->GetSheets(sheets);
  std::string names;
  for (const ZolISheet_var sheet : sheets) {
    ZolUnicodeString name;
    ZolIAlias_var(sheet)->GetAlias(name);
    if (!names.empty()) names += " ";
    names += sheet->IsActiveSheet() ? "[" + name.ToUtf8() + "]" : name.ToUtf8();
  }
  return names;
}

void SheetsTest::Select(std::initializer_list<ZolPathElement> paths)
{
  // Lives to the end of the function, so emptying and refilling the selection belong to one turn.
  const ZolEngine::Turn turn;
  ZolCSO* const selected = ZolFrmEditor::GetCurrentEditor()->GetCSO();
  selected->Empty();
  // The elements of an initializer list live no longer than the call, so the selection is given
  // clones.
  for (const ZolPathElement& path : paths) selected->AddElement(ZolTake(path.Clone()));
}

ZolVidWidget* SheetsTest::GetField()
{
  ZolVidFraWindow* const window = ZolVidDriver::FindWindow("ChangeSheetNameDlg");
  // A dialog that exists but is hidden counts as absent too.
  return window && window->GetVisibleFlag() ? ZolVidDriver::Find(window, "Editor") : nullptr;
}

// ---- the current sheet

TEST_F(SheetsTest, TheSelectedSheetBecomesTheCurrentOne)
{
  const ZolISheet_var other = AddSheet("B");
  // The counter may already have run, so the test compares it with its earlier value: exactly one
  // change for one switch.
  const int shown = ZolQesToolbox::GetBackgroundChangeCount();
  Select(other);
  ZolEngine::Start("ZolQelActivateSheetCmd");
  EXPECT_EQ("A [B]", Read());
  EXPECT_EQ(shown + 1, ZolQesToolbox::GetBackgroundChangeCount());
  EXPECT_EQ("[Activate Sheet]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[A] B", Read());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("A [B]", Read());
}

TEST_F(SheetsTest, OnlyOneSelectedSheetCanBecomeCurrent)
{
  const ZolISheet_var other = AddSheet("B");
  Select({});
  ZolEngine::Start("ZolQelActivateSheetCmd");
  EXPECT_TRUE(ZolCheckLog::Expect("", "Invalid content of the CSO"));
  Select({MakePath({drawing, sheet}), MakePath({drawing, other})});
  ZolEngine::Start("ZolQelActivateSheetCmd");
  EXPECT_TRUE(ZolCheckLog::Expect("", "Invalid content of the CSO"));
  // This path starts like that of a sheet but goes on to a view, so the command must not take it
  // for a selected sheet.
  Select({MakePath({drawing, sheet, view})});
  ZolEngine::Start("ZolQelActivateSheetCmd");
  EXPECT_EQ("[A] B", Read());
  EXPECT_EQ("", GetUndoTitles());
}

TEST_F(SheetsTest, ADoubleClickedSheetBecomesCurrent)
{
  const ZolISheet_var other = AddSheet("B");
  const auto doubleClick = [this](const ZolISheet_var& sheet) {
    ZolEngine::PickInTree(MakePath({drawing, sheet}), 2);
  };
  doubleClick(other);
  EXPECT_EQ("A [B]", Read());
  EXPECT_TRUE(ZolEngine::Undo());
  doubleClick(sheet);  // it is the current one, so there is still something to redo
  EXPECT_EQ("", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("A [B]", Read());

  // Commands say themselves whether the user may leave the sheet.
  ZolEngine::Start("ZolQelReorderObjectCmd");
  // While a command runs, the double click must change neither the sheet nor the command's state.
  // After Escape the same double click works.
  const std::string state = GetState();
  doubleClick(sheet);
  EXPECT_EQ("A [B]", Read());
  EXPECT_EQ(state, GetState());
  ZolEngine::Escape();
  doubleClick(sheet);
  EXPECT_EQ("[A] B", Read());
}

TEST_F(SheetsTest, EachDrawingHasItsOwnCurrentSheet)
{
  AddSheet("B");
  const ZolIDrawing_var layout = ZolDrawingDriver::NewDrawing(1);
  const ZolISheet_var first = layout->GetCurrentSheet();
  // The fixture's AddSheet works on its own drawing only, hence the driver. Whichever sheet of the
  // layout is current now, the pick that follows decides.
  ZolDrawingDriver::AddSheet(layout, "L", 0);
  ZolEngine::PickInTree(MakePath({layout, first}), 2);
  EXPECT_TRUE(first->IsActiveSheet());
  EXPECT_EQ("[A] B", Read());
}

TEST_F(SheetsTest, WhatIsNoLongerShownIsNoLongerSelected)
{
  const ZolISheet_var next = AddSheet("B");
  const ZolIDrwText_var text = AddText(10, 10);
  const ZolPathElement ofSheet = MakePath({drawing, sheet}), ofText = MakePath({drawing, sheet, view, text});
  const ZolCSO& selected = *ZolFrmEditor::GetCurrentEditor()->GetCSO();
  const auto goTo = [this](const ZolISheet_var& shown) {
    const ZolEngine::Turn turn;
    drawing->SetCurrentSheet(shown);
  };
  for (const char* const command : {"", "ZolDrwQuickDimCmd"}) {
    Select({ofSheet, ofText});
    if (*command) ZolEngine::Start(command);
    goTo(next);
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    // Of the two selected paths at most one may remain, because the text lies on the sheet that
    // was just left.
    EXPECT_GE(1, selected.GetSize()) << command;
    // The text is still not shown, yet it can be selected: paths are dropped on leaving a sheet,
    // not refused afterwards.
    Select({ofText});
    EXPECT_EQ(1, selected.GetSize()) << "he has picked it in the tree";
    // The next pass must again begin on the sheet that holds the text.
    goTo(sheet);
  }
}

TEST_F(SheetsTest, ASheetIsLeftAlsoAfterTheLastWindow)
{
  const ZolISheet_var next = AddSheet("B");
  Select({MakePath({drawing, sheet})});
  {
    // The sheet changes and its window is closed within the same turn, so the change is still to
    // be dealt with when the window goes.
    const ZolEngine::Turn turn;
    drawing->SetCurrentSheet(next);
    ZolFrmLayout::GetCurrentLayout()->GetCurrentWindow()->RequestDelayedDestruction();
  }
  EXPECT_FALSE(ZolFrmEditor::GetCurrentEditor());
  // Now the sheet is changed with no editor left at all.
  const ZolEngine::Turn turn;
  drawing->SetCurrentSheet(sheet);
  EXPECT_TRUE(sheet->IsActiveSheet());
}
