// Files with separated values become tables.

#include "FileImportTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolDlgNotify.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwPLMChooserDialog.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDrwTable.h"
#include "ZolPropertiesToolbar.h"
#include "ZolViewerDriver.h"

// Tables land in the current view, at a point that the user clicks, unlike vector files, which go
// to the main view at once. The tests therefore import, click and compare the text of GetTables().
class TableFilesTest : public FileImportTest {
protected:
  /** Of each table its place and its cells. */
  std::string GetTables() const
  {
    std::string tables;
    ZolListValZolBaseUnknown_var all;
    ZolIAnnAnnotationSet_var(view)->GetAnnotations(all);
    // Annotations that are no tables give a null handle and are skipped. Cells are parted by "|"
    // and rows by a blank, and a cell without a text counts as empty. Places are cut to whole
    // numbers, so they compare well only where the clicks are round.
    for (const ZolIDrwTable_var table : all) {
      if (!table) continue;
      const ZolMathPoint2D place = table->GetPosition();
      int rows = 0, columns = 0;
      table->GetNumberOfRows(rows);
      table->GetNumberOfColumns(columns);
      tables += "(" + std::to_string(int(place.GetX())) + "," + std::to_string(int(place.GetY())) + ")";
      for (int i = 1; i <= rows; ++i) {
        for (int j = 1; j <= columns; ++j) {
          ZolBaseUnknown_var cell;
          table->GetCellObject(i, j, cell);
          const ZolIDrwText_var text = cell;
          tables += (j > 1 ? "|" : " ") + (text ? text->GetString().ToUtf8() : "");
        }
      }
    }
    return tables;
  }
};

TEST_F(TableFilesTest, ATableHangsFromTheClickedPoint)
{
  // The view lies at 10,20 with scale 0.5, so a click at 60,120 on the sheet is (60 - 10) / 0.5 =
  // 100 and (120 - 20) / 0.5 = 200 in the view.
  view = ZolDrawingDriver::AddView(sheet, 1, {10, 20}, 0, 0.5);
  // The first file has a byte order mark, doubled quotation marks and a last row that is too short
  // and gets an empty cell. The second is parted by commas although a semicolon occurs, and its
  // formula stays text. In the last one a lone carriage return ends a row, a quotation mark inside
  // a cell is an ordinary character, and a line break within quotes belongs to the cell.
  const std::pair<std::string, const char*> files[] = {
      {"\xEF\xBB\xBFPart;Size\r\nBolt;\"M6; \"\"long\"\"\"\r\nNut\r\n", "Part|Size Bolt|M6; \"long\" Nut|"},
      {"a,b;c,d\n1,,=1+1", "a|b;c|d 1||=1+1"},
      {"one\ttwo", "one|two"},
      {"Pipe 5\",Length\rPipe 6\",\"a\rb\"", "Pipe 5\"|Length Pipe 6\"|a\nb"},
  };
  for (const auto& [content, cells] : files) {
    Import(WriteFile("parts.csv", content));
    EXPECT_EQ(ZolEngine::GetPrompt(), "Click the upper left corner of the table");
    EXPECT_EQ(ZolPropertiesToolbar::Find()->GetStyleTypes().Size(), 1);
    ZolViewerDriver::Click(ZolMathPoint2D(60, 120));
    EXPECT_EQ(GetState(), "");
    EXPECT_EQ(GetTables(), "(100,200) " + std::string(cells));
    EXPECT_EQ(GetUndoTitles(), "[Import from File]");
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(GetTables(), "");
    // After the redo a second undo empties the view again for the next file.
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_TRUE(ZolEngine::Undo());
  }
}

TEST_F(TableFilesTest, ATableThatIsHigherThanItsPlaceGoesOnBesideItself)
{
  const std::string path = WriteFile("long.csv", "1\n2\n3\n4\n5\n6");
  SetOption("ZolDrwPreventTableAutoSplit", 0);
  Import(path);
  // Too low: asks again.
  ZolViewerDriver::Click(ZolMathPoint2D(50, 8.12));
  // The command still waits for a point, so the next click works without starting anew.
  EXPECT_EQ(GetState(), "TableCSVIndic");
  EXPECT_EQ(GetMessages(),
            "[InvalidIndicationCSV: There is no room for the table below this point. Click a higher one.]");
  ZolViewerDriver::Click(ZolMathPoint2D(50, 20));
  // Four rows fit below 20, and the other two go into a second table to the right. One undo takes
  // back both.
  EXPECT_EQ(GetTables(), "(50,20) 1 2 3 4(72,20) 5 6");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetTables(), "");

  SetOption("ZolDrwPreventTableAutoSplit", 1);
  Import(path);
  // Without splitting, even a point as low as 2 is taken and the table stays whole.
  ZolViewerDriver::Click(ZolMathPoint2D(50, 2));
  EXPECT_EQ(GetTables(), "(50,2) 1 2 3 4 5 6");
}

TEST_F(TableFilesTest, ATableIsWrittenAsTheToolbarSays)
{
  SetOption("ZolDrwPreventTableAutoSplit", 0);
  ZolAnnotationDriver::ActivateToolbar();
  // At the usual size four rows fit into 20, so all six would fit into 60. With texts of size 10
  // the sixth no longer does.
  ZolAnnotationDriver::ChooseText([](ZolIDrwTextProperties& text) { text.SetFontSize(10); });
  Import(WriteFile("long.csv", "1\n2\n3\n4\n5\n6"));
  ZolViewerDriver::Click(ZolMathPoint2D(50, 60));
  EXPECT_EQ(GetTables(), "(50,60) 1 2 3 4 5(72,60) 6") << "its rows are as high as the texts";
}

TEST_F(TableFilesTest, WhatIsNoTableIsTold)
{
  // The row of 20000 semicolons would have 20001 cells. The last content has zero bytes in it, so
  // its length is given; a plain literal would end at the first one.
  const std::pair<std::string, const char*> files[] = {
      {"", "[ImportFromCSVFail: The file is empty.]"},
      {"\n\n", "[ImportFromCSVFail: The file is empty.]"},
      {std::string(20000, ';'), "[ImportFromCSVFail: The file is too large for a table.]"},
      {"a;\"b", "[ImportFailed: The file cannot be imported: a quotation mark in it is never closed.]"},
      {std::string("\xFF\xFEG\0;\0", 6),
       "[ImportFailed: The file cannot be imported: it is no text in UTF-8.]"}};
  for (const auto& [content, message] : files) {
    Import(WriteFile("wrong.csv", content));
    // The command has ended by now, and this click must not place anything.
    ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
    EXPECT_EQ(GetState(), "");
    EXPECT_EQ(GetMessages(), message);
    EXPECT_EQ(GetTables(), "");
    EXPECT_EQ(GetUndoTitles(), "");
  }
}

TEST_F(TableFilesTest, TheUserGivesUpAnywhere)
{
  // Cancels by the button of the chooser, then by Escape while the chooser is open, and last by
  // Escape while the table waits for its point.
  ZolEngine::Start("ZolQelImportFromFileCmd")->RequestStatusChange(32);
  ZolDlgDriver::PressCancel(dynamic_cast<ZolDlgDialog*>(GetChooser()));
  EXPECT_EQ(GetState(), "");
  ZolEngine::Start("ZolQelImportFromFileCmd");
  ZolEngine::Escape();
  EXPECT_EQ(GetState(), "");
  EXPECT_TRUE(ZolDlgDriver::Windows().empty());
  Import(WriteFile("parts.csv", "a;b"));
  ZolEngine::Escape();
  EXPECT_EQ(GetState(), "");
  EXPECT_EQ(GetTables(), "");
  EXPECT_EQ(ZolPropertiesToolbar::Find()->GetStyleTypes().Size(), 0);
}

TEST_F(TableFilesTest, AFileIsGivenAtTheStart)
{
  ZolUnicodeString path(WriteFile("parts.csv", "a;b").c_str());
  ZolEngine::Start("ZolDrwImportSpecificFileCmd", &path);
  // The path replaces the chooser, so the command goes straight on to the point.
  EXPECT_EQ(GetState(), "TableCSVIndic");
  ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
  EXPECT_EQ(GetTables(), "(50,100) a|b");
  path = WriteFile("line.svg", "<svg><path stroke='red' d='M0 0H96'/></svg>").c_str();
  ZolEngine::Start("ZolDrwImportSpecificFileCmd", &path);
  // At 96 pixels to the inch, 96 are 25.4 mm. The stroke is one pixel, 0.26 mm, which rounds to 3
  // tenths.
  EXPECT_EQ(GetContent(), "line 0,100 25.4,100 width 3 #ff0000\n");
  path = "missing.svg";
  ZolEngine::Start("ZolDrwImportSpecificFileCmd", &path);
  ZolViewerDriver::Click(ZolMathPoint2D(50, 80));
  // The missing file adds nothing, and the table from before is still there.
  EXPECT_EQ(GetTables(), "(50,100) a|b");
  ZolEngine::Escape();
  EXPECT_EQ(GetState(), "");
  EXPECT_GT(ZolCheckLog::Count(), 0);
  ZolCheckLog::Clear();
}

TEST_F(TableFilesTest, ALockedViewTakesNothing)
{
  const std::string line = WriteFile("line.svg", "<svg><path stroke='red' d='M0 0H96'/></svg>");
  // Locks the main view first, where the line would go, and later the current view, where only the
  // table would.
  ZolDrawingDriver::SetViewState(GetMainView(), 1, 1, 0);
  Import(line);
  EXPECT_EQ(GetState(), "") << "there is nothing to indicate";
  EXPECT_EQ(GetContent(), "");
  // Reading the messages also clears them, so the check after the next import starts from none.
  EXPECT_NE(GetMessages(), "");
  ZolDrawingDriver::SetViewState(GetMainView(), 0, 1, 0);
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  Import(line);
  EXPECT_NE(GetContent(), "") << "it does not go there";
  EXPECT_EQ(GetMessages(), "");
  Import(WriteFile("parts.csv", "a;b"));
  ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
  EXPECT_EQ(GetState(), "");
  EXPECT_EQ(GetTables(), "");
  EXPECT_NE(GetMessages(), "");
}

TEST_F(TableFilesTest, TheChooserOffersWhatTheDrawingTakes)
{
  ZolEngine::Start("ZolQelImportFromFileCmd");
  std::string filters;
  for (const ZolUnicodeString& filter : dynamic_cast<ZolFileChooserWindow*>(GetChooser())->filters)
    filters += filter.ToUtf8() + " ";
  EXPECT_EQ(filters, "*.cad2d *.cgm *.ps *.gl2 *.svg *.csv ");
  ZolDlgDriver::PressOK(dynamic_cast<ZolDlgDialog*>(GetChooser()));  // without a file
  // OK without a file keeps the chooser waiting instead of ending the command.
  EXPECT_EQ(GetState(), "FileSelection");
  // This file is never written: its kind alone is enough to refuse it.
  ZolDlgDriver::ChooseFile(GetChooser(), "plan.hpgl");
  EXPECT_EQ(GetMessages(), "[ImportFailed: This kind of file cannot be imported: plan.hpgl]");
  EXPECT_EQ(GetState(), "");
}
