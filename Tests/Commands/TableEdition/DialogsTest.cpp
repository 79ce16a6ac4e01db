// Dialogs that the menu of a table opens, while the table stays under edition.

#include "TableEditionTest.h"
#include "ZolDlgDialog.h"
#include "ZolDlgNotify.h"
#include "ZolDlgSpinner.h"
#include "ZolFiles.h"
#include "ZolVidCtlLineEditor.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialog.h"

class TableDialogsTest : public TableEditionTest {
protected:
  std::string GetCounts()
  {
    int rows = 0, columns = 0;
    table->GetNumberOfRows(rows);
    table->GetNumberOfColumns(columns);
    return std::to_string(rows) + " x " + std::to_string(columns);
  }
};

TEST_F(TableDialogsTest, TheTableIsExtended)
{
  Edit();
  Choose({15, 202.5}, "ExtendTable");
  ZolDialog* const window = ZolDlgDriver::Windows().back();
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
  const std::string steps = GetUndoTitles();
  for (ZolDialog* const window : ZolDlgDriver::Windows())
    ZolDlgDriver::PressOK(dynamic_cast<ZolDlgDialog*>(window));
  EXPECT_EQ(GetUndoTitles(), steps);
  EXPECT_TRUE(ZolDlgDriver::Windows().empty());
}

TEST_F(TableDialogsTest, RowsAreSortedBySeveralCriteria)
{
  const auto rowHeader = [](int row) { return ZolMathPoint2D(15, 205 - 10 * row); };
  Edit();
  DragTo(rowHeader(2), rowHeader(5));
  Choose(Cell(3, 1), "MultiCriteriaSort");
  ZolVidFraWindow* const window = ZolVidDriver::FindWindow("ZolQelTableSortDialog");
  ASSERT_TRUE(window);
  const auto find = [window](const char* name) { return ZolVidDriver::Find(window, name); };
  EXPECT_EQ(dynamic_cast<ZolVidCtlLineEditor*>(find("editorNonSortable"))->GetText(), "1");
  ZolVidDriver::Click(find("buttonAdd"));
  ZolVidDriver::Pick(ZolVidDriver::Find(find("stackCriteria")->GetContent().at(0), "comboID"), 1);
  ZolVidDriver::PressStandardButton(window, ZolVidFraDialog::OK);
  EXPECT_EQ(ReadColumn(2), "Qty 2 2 4 9");
  EXPECT_EQ(GetState(), "SelPosView");
}

TEST_F(TableDialogsTest, TheTableIsSplitAboveARow)
{
  Edit();
  Choose({15, 175}, "SplitTable");
  ZolVidFraWindow* const window = ZolVidDriver::FindWindow("ZolQelTableSplitDlg");
  ASSERT_TRUE(window);
  ZolVidDriver::PressStandardButton(window, ZolVidFraDialog::OK);
  EXPECT_EQ(GetCounts(), "2 x 4");
  EXPECT_EQ(GetState(), "");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetCounts(), "5 x 4");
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
  ZolDlgDriver::QueueAnswer(ZolDlgNotify::AnswerOK, "FileValidationErrorWndow");
  insert("no picture");
  EXPECT_EQ(GetState(), "SelPosView");
  ZolBaseUnknown_var picture;
  EXPECT_EQ(editor->GetSelectedPicture(picture), S_FALSE);

  insert(ZolGetImagePathName("TopLeft.png").ToUtf8().c_str());
  EXPECT_EQ(editor->GetSelectedPicture(picture), S_OK);
  EXPECT_EQ(GetState(), "SelPosView");
  ZolViewerDriver::Key(0, 0, "7");
  EXPECT_EQ(GetState(), "SelPosView");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(editor->GetSelectedPicture(picture), S_FALSE);
}
