/*
 * Plays a user who edits a table of 5 rows and 4 columns by mouse, keyboard, menu and toolbar.
 * Edit() opens the edition, which rests in "SelPosView"; typing passes to "WaitEditState" and
 * back, and a press outside the table ends it. Selections read as rows, then columns, then the
 * active cell after "@". Many tests step back with undo to see what counts as one step, and some
 * put another command, window or sheet in the way to see what becomes of the handles.
 */
#include "TableEditionTest.h"
#include "TestWindows.h"
#include "ZolAnnotationDriver.h"
#include "ZolCommandHeader.h"
#include "ZolDrawingDriver.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwTextProperties.h"
#include "ZolOwned.h"
#include "ZolQelTableManipAgent.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewer.h"
#include "ZolViewerEvents.h"

typedef ZolKeybdEvent Key;

TEST_F(TableEditionTest, CellsAreSelectedByTheMouse)
{
  Edit();
  EXPECT_EQ(GetState(), "SelPosView");
  EXPECT_EQ(GetSelection(), "1-1 1-1 @1,1");
  EXPECT_EQ(GetHandlePlaces().size(), 21u);
  // The active cell is the one where the drag began, even at the lower left of the block. A drag
  // over headers makes the first cell of the block active instead: (1, 2) below, though it begins
  // at column 4.
  DragTo(Cell(4, 2), Cell(1, 4));
  EXPECT_EQ(GetSelection(), "1-4 2-4 @4,2");
  DragTo(ColumnHeader(4), ColumnHeader(2));
  EXPECT_EQ(GetSelection(), "1-5 2-4 @1,2");
  Press({15, 202.5});
  EXPECT_EQ(GetSelection(), "1-5 1-4 @1,1");
  Press({-30, -30});
  EXPECT_EQ(GetState(), "");
  EXPECT_TRUE(GetHandlePlaces().empty());
  EXPECT_EQ(GetUndoTitles(), "");
}

TEST_F(TableEditionTest, TheToolbarShowsAndChangesTheSelectedCells)
{
  const auto getSize = [](const ZolIDrwTextProperties_var& text) {
    double size = 0;
    EXPECT_EQ(S_OK, text->GetFontSize(size));
    return size;
  };
  const auto choose = [](double size) {
    ZolAnnotationDriver::ChooseText([size](ZolIDrwTextProperties& text) { text.SetFontSize(size); });
  };
  ZolAnnotationDriver::ActivateToolbar();
  // Chosen before the edition and met again at the end: a text outside the table gets this 5,
  // whatever sizes the cells were given meanwhile.
  choose(5);
  Edit();
  DragTo(Cell(2, 2), Cell(3, 4));
  choose(2);
  for (int row = 1; row <= 5; ++row)
    for (int column = 1; column <= 4; ++column)
      EXPECT_EQ((row == 2 || row == 3) && column > 1 ? 2 : 3.5, getSize(GetText(row, column)))
          << row << ", " << column;
  // Fetched once and read again after each change: the object follows the selected cells.
  ZolIDrwTextProperties_var shown;
  ZolIDrwPropTBManager_var(ZolFrmEditor::GetCurrentEditor())->GetTextProperties(shown);
  EXPECT_EQ(2, getSize(shown));
  Press(ColumnHeader(1));
  EXPECT_EQ(3.5, getSize(shown));
  choose(7);
  Choose(ColumnHeader(1), "ClearFormat");
  EXPECT_EQ(3.5, getSize(shown));
  // The first undo takes back the clearing, so 7 returns; the second takes back the 7 itself.
  for (const double size : {7.0, 3.5}) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(size, getSize(shown));
  }
  EXPECT_EQ(2, getSize(GetText(3, 4))) << "each choice is a step";
  // Column 1 has 3.5 already, so this choice adds no step. The title that is left belongs to the 2
  // given to the block.
  choose(3.5);
  EXPECT_EQ("[Table Modification]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(3.5, getSize(GetText(3, 4)));

  ZolFrmWindow* const window = GetCurrentWindow();
  ZolDrawingDriver::NewDrawing();
  // Column 1 of the first drawing was selected last, so its cell (1, 1) would get the 9 if the
  // choice reached that table.
  choose(9);
  EXPECT_EQ(3.5, getSize(GetText(1, 1))) << "another drawing has another toolbar";
  ShowWindow(window);

  Press({-30, -30});
  const ZolIDrwText_var other = AddText({0, 0});
  ZolIDrwPropTBManager_var(ZolFrmEditor::GetCurrentEditor())->ApplyTextProperties(other, 0, 1);
  EXPECT_EQ(5, getSize(other)) << "what was done to cells is nothing chosen for others";
}

TEST_F(TableEditionTest, AHeaderSelectsItsLineAloneWhereMergedCellsCrossIt)
{
  // The first merge spans all of row 1, the second one rows 3 and 4 of column 1.
  table->MergeCells(1, 1, 1, 4);
  table->MergeCells(3, 1, 2, 1);
  Edit();
  Press(Cell(1, 3));
  EXPECT_EQ(GetSelection(), "1-1 1-4 @1,3");
  Press({15, 175});
  EXPECT_EQ(GetSelection(), "3-3 1-4 @3,1");
  Press(ColumnHeader(2));
  EXPECT_EQ(GetSelection(), "1-5 2-2 @1,2");
  ZolViewerDriver::DoubleClick(ColumnBorder(3));
  EXPECT_EQ(GetSelection(), "1-5 2-2 @1,2") << "another column is fitted to its texts";
  // Row 1 is one cell across four columns, so merging column 2 has to take in all four.
  ZolEngine::Start("ZolQelTableMergeCmd");
  EXPECT_EQ(GetSelection(), "1-5 1-4 @1,2") << "merged with all that crosses it";
  EXPECT_TRUE(ZolEngine::Undo());
  Press(ColumnHeader(2));
  Choose(ColumnHeader(2), "InsertColLeft");
  // The new column takes place 2, and the selection moves to 3 with the old one. Deleting that one
  // leaves the blank column in its place.
  EXPECT_EQ(GetSelection(), "1-5 3-3 @1,3");
  Choose(ColumnHeader(3), "DeleteColumn");
  EXPECT_EQ(ReadRow(2), "C  x r2");
}

TEST_F(TableEditionTest, TypingFillsCells)
{
  Edit();
  Press(Cell(2, 2));
  // These keys carry a character too, but must not begin a text.
  for (const char* const control : {"\r", "\b", "\x7F"}) ZolViewerDriver::Key(0, 0, control);
  EXPECT_EQ(GetState(), "SelPosView");
  ZolViewerDriver::Key(0, 0, "7");
  ASSERT_EQ(GetState(), "WaitEditState");
  TextsTest::Type("5");
  // Down stores the text before it moves on. The typing and the later Delete are separate undo
  // steps.
  ZolViewerDriver::Key(Key::Down);
  EXPECT_EQ(GetText(2, 2)->GetString(), "75");
  EXPECT_EQ(GetState(), "SelPosView");
  EXPECT_EQ(GetSelection(), "3-3 2-2 @3,2");
  ZolViewerDriver::Key(Key::Delete);
  EXPECT_EQ(GetText(3, 2)->GetString(), "");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetText(3, 2)->GetString(), "2");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetText(2, 2)->GetString(), "4");
}

TEST_F(TableEditionTest, ACancelledTextLeavesTheTableUnderEdition)
{
  Edit();
  Press(Cell(2, 2));
  ZolViewerDriver::Key(Key::F2);
  ASSERT_EQ(GetState(), "WaitEditState");
  ZolEngine::Escape();
  EXPECT_EQ(GetState(), "SelPosView");
  const auto right = ZolTake(new Key(Key::Right, 0, {}));
  // The same event object is sent twice but counts once: the selection goes from column 2 to 3,
  // not to 4.
  for (int i = 0; i < 2; ++i) ZolEngine::KeyEvent(right);  // from the viewer, and from a text
  EXPECT_EQ(GetSelection(), "2-2 3-3 @2,3");
}

TEST_F(TableEditionTest, BordersResizeLines)
{
  Edit();
  Drag(ColumnBorder(2), {7, 0});
  EXPECT_EQ(ReadWidths(), "20 27 20 20");
  // The table begins at 20, so its third border now stands at 20 + 20 + 27 + 20 = 87.
  EXPECT_NEAR(ZolViewerDriver::ReachHandle("ColumnResizeHandle_3").value().GetX(), 87, 1);
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(ReadWidths(), "20 20 20 20");
  DragTo(ColumnHeader(2), ColumnHeader(4));
  // With several columns selected, all of them take the new width of the dragged one.
  Drag(ColumnBorder(3), {5, 0});
  EXPECT_EQ(ReadWidths(), "20 25 25 25");
  EXPECT_TRUE(ZolEngine::Undo());
  Press(ColumnBorder(2));
  EXPECT_EQ(ReadWidths(), "20 20 20 20");
  EXPECT_EQ(GetUndoTitles(), "");
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  // With Control the next column makes up for the change, 20 + 5 and 20 - 5, and the total width
  // stays.
  Drag(ColumnBorder(1), {5, 0});
  ZolViewerDriver::SetModifiers(0);
  EXPECT_EQ(ReadWidths(), "25 15 20 20");
  EXPECT_TRUE(ZolEngine::Undo());
  ZolViewerDriver::DoubleClick(ColumnBorder(2));
  EXPECT_EQ(GetSelection(), "1-5 2-4 @1,2");
}

TEST_F(TableEditionTest, AnUndoEndsTheDragOfABorder)
{
  Edit();
  Drag(ColumnBorder(2), {7, 0});
  ZolViewerDriver::MoveTo(ColumnBorder(1));
  ZolViewerDriver::Press();
  for (const int x : {42, 45}) ZolViewerDriver::MoveTo(ZolMathPoint2D(x, 202.5));
  // It comes while the button is still down: it drops this drag alone, and the release after it
  // must not resize anything.
  EXPECT_TRUE(ZolEngine::Undo());
  ZolViewerDriver::Release();
  EXPECT_EQ(ReadWidths(), "20 27 20 20") << "the former one stays";
  Drag(ColumnBorder(1), {5, 0});
  EXPECT_EQ(ReadWidths(), "25 27 20 20");
}

TEST_F(TableEditionTest, HandlesGoWithTheTableAlsoUnderAnotherCommand)
{
  Edit();
  // The edition waits below this command. With its table gone, it must not come back when the
  // command ends.
  Choose(Cell(2, 2), "Properties");
  Delete(table);
  EXPECT_TRUE(GetHandlePlaces().empty());
  ZolEngine::Escape();
  EXPECT_EQ(GetState(), "");
}

TEST_F(TableEditionTest, CellsCanBePickedAgainWhenTheirTableComesBack)
{
  ZolOwned<ZolQelTableManipAgent> agent;
  {
    const ZolEngine::Turn turn;
    agent = new ZolQelTableManipAgent(GetPath(table), table, ZolQelTableManipAgent::CellPicking);
  }
  EXPECT_EQ(GetHandlePlaces().size(), 2u);
  Delete(table);
  EXPECT_TRUE(GetHandlePlaces().empty());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetHandlePlaces().size(), 2u);
  // The agent is declared before this Turn and would by itself be destroyed after it. The
  // assignment releases it while the Turn still lasts.
  const ZolEngine::Turn turn;
  agent = nullptr;
}

TEST_F(TableEditionTest, AnEditionThatEndsInAnotherWindowGivesBackItsOwn)
{
  ZolFrmWindow* const window = GetCurrentWindow();
  Edit();
  EXPECT_FALSE(window->GetViewer()->GetDrillSelectorOn());
  ZolDrawingDriver::NewDrawing(0);
  ASSERT_NE(GetCurrentWindow(), window);
  // Another window is current by now, yet the selector has to be switched on again in the one
  // where the edition began.
  ZolEngine::Escape();
  EXPECT_TRUE(window->GetViewer()->GetDrillSelectorOn());
}

TEST_F(TableEditionTest, WholeColumnsMove)
{
  // The odd width shows that widths travel with their columns: after the move Note fills 40 to 70,
  // so Qty, 20 wide, has its centre at 80.
  table->SetColumnWidth(30, 4);
  Edit();
  DragTo(ColumnHeader(2), ColumnHeader(3));
  // Grips the selected block at its lower edge, y = 200 - 5 * 10 = 150, and drops it over column
  // 4.
  DragTo({60, 150}, {95, 165});
  EXPECT_EQ(ReadRow(1), "Part Note Qty Mat");
  EXPECT_EQ(ZolViewerDriver::ReachHandle("ColumnHeaderHandle_3"), ZolMathPoint2D(80, 202.5));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(ReadRow(1), "Part Qty Mat Note");
}

TEST_F(TableEditionTest, TheMenuInsertsAndDeletesColumns)
{
  Edit();
  const ZolDialog* const menu = ZolViewerDriver::RightClick(ColumnHeader(2));
  EXPECT_EQ(ReadMenu(menu),
            "InsertColLeft DeleteColumn ClearContent ClearFormat / ColumnWidth / From_A_to_Z_SortRow "
            "From_Z_to_A_SortRow MultiCriteriaSort / Properties");
  ZolViewerDriver::CloseMenu();
  Choose(ColumnHeader(2), "InsertColLeft");
  EXPECT_EQ(CountColumnHeaders(), 5);
  EXPECT_EQ(GetSelection(), "1-5 3-3 @1,3");
  Choose(ColumnHeader(5), "DeleteColumn");
  EXPECT_EQ(CountColumnHeaders(), 4);
  EXPECT_EQ(ReadRow(1), "Part  Qty Mat");
  for (const int i : {1, 2}) EXPECT_TRUE(ZolEngine::Undo()) << i;
  EXPECT_EQ(ReadRow(1), "Part Qty Mat Note");
  EXPECT_EQ(CountColumnHeaders(), 4);
  for (const int i : {1, 2}) EXPECT_TRUE(ZolEngine::Redo()) << i;
  EXPECT_EQ(ReadRow(1), "Part  Qty Mat");
}

TEST_F(TableEditionTest, TheMenuMergesTransposesAndInverts)
{
  const ZolMathPoint2D corner(15, 202.5);
  Edit();
  DragTo(Cell(2, 1), Cell(3, 2));
  Choose(Cell(2, 1), "Merge");
  Press(Cell(3, 2));
  EXPECT_EQ(GetSelection(), "2-3 1-2 @3,2");
  EXPECT_FALSE(ZolViewerDriver::RightClick(Cell(3, 2))->GetChildFromName("Merge"))
      << "it is one cell already";
  ZolViewerDriver::CloseMenu();
  EXPECT_EQ(ReadMenu(ZolViewerDriver::RightClick(corner)), "ExtendTable / MultiCriteriaSort / Properties");
  ZolViewerDriver::CloseMenu();
  Press(Cell(3, 2));
  // The merge hid the texts of the other cells without dropping them, so all four are back.
  Choose(Cell(2, 1), "Unmerge");
  EXPECT_EQ(ReadRow(2) + "|" + ReadRow(3), "C 4 x r2|A 2 y r3");
  Choose(corner, "TransposeTable");
  EXPECT_EQ(CountColumnHeaders(), 5);
  EXPECT_EQ(ReadColumn(1), "Part Qty Mat Note");
  double height = 0;
  ZolIDrwTableModel_var(table)->GetRowHeight(1, height);
  EXPECT_NEAR(height, 4.5, 0.1) << "one line of text";
  Choose(corner, "InvertRows");
  EXPECT_EQ(ReadColumn(1), "Note Mat Qty Part");
  for (const int i : {1, 2}) EXPECT_TRUE(ZolEngine::Undo()) << i;
  EXPECT_EQ(ReadRow(1), "Part Qty Mat Note");
}

TEST_F(TableEditionTest, TheMenuSortsByTheLineUnderTheCursor)
{
  const auto rowHeader = [](int row) { return ZolMathPoint2D(15, 205 - 10 * row); };
  Edit();
  DragTo(rowHeader(2), rowHeader(5));
  // The cell under the cursor gives the column to sort by, and only the selected rows move, so the
  // heading stays. The blank comes last in both directions.
  Choose(Cell(3, 1), "From_A_to_Z_SortRow");
  EXPECT_EQ(ReadColumn(1), "Part A B C ");
  EXPECT_EQ(ReadColumn(4), "Note r3 r5 r2 r4");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(ReadColumn(1), "Part C A  B");
  Choose(Cell(3, 1), "From_Z_to_A_SortRow");
  EXPECT_EQ(ReadColumn(1), "Part C B A ");
}

TEST_F(TableEditionTest, ACellStaysWhenItsTextIsDeletedInTheTree)
{
  const int texts = static_cast<int>(ZolViewerDriver::RecordsOf(table).size());
  for (const char* const command : {"ZolDrwCCP_DeleteCom", "ZolDrwCCP_CutCom"}) {
    ZolEngine::PickInTree(MakePath({drawing, sheet, view, table, GetText(1, 2)}), 1);
    ZolEngine::Start(command);
    EXPECT_EQ(ReadRow(1), "Part  Mat Note");
    EXPECT_LT(static_cast<int>(ZolViewerDriver::RecordsOf(table).size()), texts);
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(ReadRow(1), "Part Qty Mat Note");
  }
}

TEST_F(TableEditionTest, ACellGetsAName)
{
  const auto name = [this](const char* typed) {
    Choose(Cell(2, 2), "EditCellName");
    ZolVidFraWindow* const window = ZolVidDriver::FindWindow("CellNameEdition");
    ZolVidDriver::Type(ZolVidDriver::Find(window, "CellNameEditor"), typed);
    ZolVidDriver::PressStandardButton(window, 2);
    ZolUnicodeString alias;
    ZolIAlias_var(GetText(2, 2))->GetAlias(alias);
    return alias;
  };
  Edit();
  EXPECT_EQ(name("Total"), "Total");
  // An empty name is not taken over; the former one stays.
  EXPECT_EQ(name(""), "Total");
  EXPECT_EQ(GetState(), "SelPosView");
}

TEST_F(TableEditionTest, ATableIsNotEditedOnAnotherSheetWhileADialogIsOpen)
{
  const ZolISheet_var next = ZolDrawingDriver::AddSheet(drawing, "Next", 0);
  const auto goTo = [this](const ZolISheet_var& shown) {
    // The Turn ends with the lambda, before the checks that follow each call.
    const ZolEngine::Turn turn;
    drawing->SetCurrentSheet(shown);
  };
  goTo(sheet);
  Edit();
  EXPECT_EQ(4, CountColumnHeaders());
  ZolVidFraWindow* const linkTemplates = ZolVidDriver::FindWindow("InsertLinkTemplatePanel");
  ZolCommandHeader::StartCommand("OpenProperty");
  goTo(next);
  EXPECT_EQ(0, CountColumnHeaders());
  EXPECT_FALSE(linkTemplates->GetVisibleFlag());
  // Back on its own sheet, the edition gets its handles and its panel again once the property
  // command has ended.
  goTo(sheet);
  ZolEngine::Escape();
  EXPECT_EQ(4, CountColumnHeaders());
  EXPECT_TRUE(linkTemplates->GetVisibleFlag());
}
