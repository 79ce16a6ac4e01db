// Dialogs that the menu of a table opens, while the table stays under edition.

#include <gmock/gmock.h>

#include "TableEditionTest.h"
#include "ZolDlgDialog.h"
#include "ZolDlgNotify.h"
#include "ZolDlgSpinner.h"
#include "ZolFiles.h"
#include "ZolFrmEditor.h"
#include "ZolSO.h"
#include "ZolVidCtlLineEditor.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialog.h"

class TableDialogsTest : public TableEditionTest {
protected:
  // Rows come first here, so the untouched table reads "5 x 4".
  std::string GetCounts()
  {
    int rows = 0, columns = 0;
    table->GetNumberOfRows(rows);
    table->GetNumberOfColumns(columns);
    return std::to_string(rows) + " x " + std::to_string(columns);
  }
  // Reads what is drawn, not what is stored. Empty texts are left out, so a row with a blank first
  // cell begins with its second one.
  static std::string GetShownTexts(const ZolBaseUnknown_var& of)
  {
    std::string texts;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(of))
      if (!record.text.IsEmpty()) texts += record.text.ToUtf8() + " ";
    return texts;
  }
};

TEST_F(TableDialogsTest, TheTableIsExtended)
{
  Edit();
  Choose({15, 202.5}, "ExtendTable");
  ZolDialog* const window = ZolDlgDriver::Windows().back();
  // The numbers are lines to add: 5 + 3 rows and 4 + 2 columns make "8 x 6".
  ZolDlgDriver::Spin(dynamic_cast<ZolDlgSpinner*>(ZolDlgDriver::Find(window, "SpnNbOfColumns")), 2);
  ZolDlgDriver::Spin(dynamic_cast<ZolDlgSpinner*>(ZolDlgDriver::Find(window, "SpnNbOfRows")), 3);
  ZolDlgDriver::PressApply(dynamic_cast<ZolDlgDialog*>(window));
  EXPECT_EQ(GetCounts(), "8 x 6");
  EXPECT_EQ(CountColumnHeaders(), 6);
  ZolDlgDriver::PressClose(dynamic_cast<ZolDlgDialog*>(window));
  EXPECT_EQ(GetState(), "SelPosView");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetCounts(), "5 x 4");
  EXPECT_EQ(CountColumnHeaders(), 4);
}

TEST_F(TableDialogsTest, ADeletedTableIsLeftAsItIs)
{
  Edit();
  Choose(ColumnHeader(2), "ColumnWidth");
  Choose({15, 202.5}, "ExtendTable");
  Delete(table);
  // Read after the deletion, with both dialogs still open, so that only a step made by one of them
  // could change the titles.
  const std::string steps = GetUndoTitles();
  for (ZolDialog* const window : ZolDlgDriver::Windows())
    ZolDlgDriver::PressOK(dynamic_cast<ZolDlgDialog*>(window));
  EXPECT_EQ(GetUndoTitles(), steps);
  EXPECT_TRUE(ZolDlgDriver::Windows().empty());
}

TEST_F(TableDialogsTest, RowsAreSortedBySeveralCriteria)
{
  const auto rowHeader = [](int row) { return ZolMathPoint2D(15, 205 - 10 * row); };
  const auto open = [&] {
    // Row 1 stays out of the selection; it is the one row that the dialog counts as not sortable.
    DragTo(rowHeader(2), rowHeader(5));
    Choose(Cell(3, 1), "MultiCriteriaSort");
    return ZolVidDriver::FindWindow("ZolQelTableSortDialog");
  };
  Edit();
  ZolVidFraWindow* window = open();
  ASSERT_TRUE(window);
  // It holds the window by reference, so it searches the second dialog too once the variable is
  // assigned anew.
  const auto find = [&window](const char* name) { return ZolVidDriver::Find(window, name); };
  const auto findInRow = [&find](int row, const char* name) {
    return ZolVidDriver::Find(find("stackCriteria")->GetContent().at(row - 1), name);
  };
  EXPECT_EQ(dynamic_cast<ZolVidCtlLineEditor*>(find("editorNonSortable"))->GetText(), "1");
  for (int i = 0; i < 2; ++i) ZolVidDriver::Click(find("buttonAdd"));
  // The first criterion is the quantity, rising. Rows r3 and r5 tie at 2, and the second
  // criterion, falling, puts r5 first; r2 with 4 and r4 with 9 follow.
  ZolVidDriver::Pick(findInRow(1, "comboID"), 1);
  ZolVidDriver::Pick(findInRow(2, "comboOrder"), 1);
  ZolVidDriver::PressStandardButton(window, ZolVidFraDialog::OK);
  EXPECT_EQ(ReadColumn(4), "Note r5 r3 r2 r4");
  EXPECT_EQ(GetState(), "SelPosView");

  DragTo(Cell(2, 3), Cell(3, 3));
  Choose(Cell(2, 3), "Merge");
  window = open();
  EXPECT_EQ(find("stackCriteria")->GetContent().size(), 2u);  // as remembered
  ZolVidDriver::Pick(findInRow(2, "comboOrder"), 0);
  // With merged cells among the rows, OK brings up a question first. Cancel leads back to the
  // dialog, where OK can be pressed again; the second answer lets the sort run.
  for (const int answer : {ZolVidFraDialog::Cancel, ZolVidFraDialog::OK}) {
    EXPECT_TRUE(ZolVidDriver::PressStandardButton(window, ZolVidFraDialog::OK));
    EXPECT_TRUE(ZolVidDriver::PressStandardButton(ZolVidDriver::FindWindow("ZolQelTableSortMsg"), answer));
  }
  EXPECT_EQ(ReadColumn(4), "Note r3 r5 r2 r4");
  // Both rows of the merged block read "w" now, although r3 had "y" before the merge.
  EXPECT_EQ(ReadColumn(3), "Mat w w x z");
  EXPECT_EQ(GetState(), "SelPosView");
}

TEST_F(TableDialogsTest, TheTableIsSplitAboveARow)
{
  Edit();
  // This is the header of row 3, at 205 - 10 * 3 = 175. The two rows above it stay, and the three
  // from there on go into a new table.
  Choose({15, 175}, "SplitTable");
  ZolVidFraWindow* const window = ZolVidDriver::FindWindow("ZolQelTableSplitDlg");
  ASSERT_TRUE(window);
  ZolVidDriver::PressStandardButton(window, ZolVidFraDialog::OK);
  EXPECT_EQ(GetCounts(), "2 x 4");
  // The split ends the edition and selects both tables, the old one first.
  EXPECT_EQ(GetState(), "");
  const auto selected = ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths();
  ASSERT_EQ(selected.size(), 2u);
  EXPECT_EQ(selected[0]->GetLeafElement(), table);
  EXPECT_EQ(GetShownTexts(table), "Part Qty Mat Note C 4 x r2 ");
  EXPECT_EQ(GetShownTexts(selected[1]->GetLeafElement()), "A 2 y r3 9 z r4 B 2 w r5 ");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetCounts(), "5 x 4");
  EXPECT_EQ(GetUndoTitles(), "");
}

TEST_F(TableDialogsTest, TheSelectedBlockGetsBordersAndSizes)
{
  const auto readBorders = [this] {
    std::string borders;
    for (int row = 1; row <= 5; ++row)
      for (int column = 1; column <= 4; ++column) {
        int lines = 0;
        table->GetCellBorder(row, column, lines);
        borders += std::to_string(lines) + (column < 4 ? " " : "/");
      }
    return borders;
  };
  Edit();
  DragTo(Cell(2, 2), Cell(4, 4));
  int outer = 7;
  ZolEngine::Start("ZolQelTableBorderCmd", &outer);
  // Each number is a sum of sides: 1 left, 2 top, 4 right, 8 bottom. The top left cell of the
  // block has 1 + 2 = 3, its middle cell 0 and its bottom right cell 4 + 8 = 12. Cells outside the
  // block keep all four, 15.
  EXPECT_EQ(readBorders(), "15 15 15 15/15 3 2 6/15 1 0 4/15 9 8 12/15 15 15 15/");
  EXPECT_EQ(GetState(), "SelPosView");

  Choose(ColumnHeader(2), "ColumnWidth");
  auto* const dialog = dynamic_cast<ZolDlgDialog*>(ZolDlgDriver::Windows().back());
  ZolDlgDriver::SpinShown(dynamic_cast<ZolDlgSpinner*>(ZolDlgDriver::Find(dialog, "SpnSize")), 25);
  // The second Apply finds the width at 25 already and adds no step.
  for (int i = 0; i < 2; ++i) ZolDlgDriver::PressApply(dialog);
  EXPECT_EQ(ReadWidths(), "20 25 20 20");
  EXPECT_EQ(GetUndoTitles(), "[Column Resizing][Table Borders]");
  ZolDlgDriver::PressClose(dialog);
}

TEST_F(TableDialogsTest, ACellShowsAPicture)
{
  const auto insert = [](const char* file) {
    ZolDialog* const menu = ZolViewerDriver::RightClick(Cell(2, 2));
    ZolDlgDriver::Press(menu->GetChildFromName("Insert")->GetChildFromName("InsertPicture"));
    ZolViewerDriver::CloseMenu();
    ZolDlgDriver::ChooseFile(ZolDlgDriver::Windows().back(), file);
  };
  Edit();
  Press(Cell(2, 2));
  // The answer has to be queued before the insertion, which brings up the message while it runs.
  ZolDlgDriver::QueueAnswer(ZolDlgNotify::AnswerOK, "FileValidationErrorWndow");
  insert("no picture");
  EXPECT_EQ(GetState(), "SelPosView");
  ZolBaseUnknown_var picture;
  // S_FALSE is a success code as well, so the exact value is compared.
  EXPECT_EQ(editor->GetSelectedPicture(picture), S_FALSE);

  insert(ZolGetImagePathName("TopLeft.png").ToUtf8().c_str());
  EXPECT_EQ(editor->GetSelectedPicture(picture), S_OK);
  EXPECT_EQ(GetState(), "SelPosView");
  ZolViewerDriver::Key(0, 0, "7");
  EXPECT_EQ(GetState(), "SelPosView");

  const auto isStretched = [] {
    const std::string menu = ReadMenu(ZolViewerDriver::RightClick(Cell(2, 2)));
    ZolViewerDriver::CloseMenu();
    // Without this check a missing entry would pass for a picture that is not stretched.
    EXPECT_THAT(menu, testing::HasSubstr("StretchPicture"));
    return menu.find("StretchPicture!") != std::string::npos;
  };
  EXPECT_FALSE(isStretched());
  Choose(Cell(2, 2), "StretchPicture");
  EXPECT_TRUE(isStretched());
  EXPECT_EQ(GetUndoTitles(), "[Stretch Picture][Picture Insertion]");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(isStretched());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(editor->GetSelectedPicture(picture), S_FALSE);
}
