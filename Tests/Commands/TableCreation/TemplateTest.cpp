/*
 * Takes the user through making a table on a detail sheet, from the first click to the edition of
 * the finished table. Begin() leaves the command in "Creation", where pointer moves size the
 * table; a press or the panel's OK then makes it and passes on to "Modification", with handles and
 * keys for the table. The tests break into that path with undo, another command, window or sheet,
 * and check that the table still lands in the right view.
 */
#include "TableCreationTest.h"
#include "TestWindows.h"
#include "TextsTest.h"
#include "ZolCommandHeader.h"
#include "ZolDrawingDriver.h"
#include "ZolVidDriver.h"
#include "ZolViewer.h"
#include "ZolViewerDriver.h"

class TableTemplateTest : public TableCreationTest {
protected:
  TableTemplateTest()
  {
    // The sheet must be current before the command starts, since that is where the table goes.
    details = ZolDrawingDriver::AddSheet(drawing, "Details", 1);
    ZolDrawingDriver::AddDetail(details, "Frame");
    drawing->SetCurrentSheet(details);
  }
  /** Up to the sizing of the table. */
  static void Begin()
  {
    ZolEngine::Start("ZolQelTableTemplateCreationCmd");
    ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
    ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 90));
    // The pointer ends 55 to the right of the clicked corner and 7 below it. Each begun cell
    // counts as a whole one, which makes 4 columns of 17.5 and 2 rows of 4.5.
    ZolViewerDriver::MoveTo(ZolMathPoint2D(105, 93));
  }
  ZolISheet_var details;
};

TEST_F(TableTemplateTest, TheNewTableIsEditedInTheSheetsOwnView)
{
  const std::string before = GetUndoTitles();
  Begin();
  EXPECT_EQ(GetState(), "Creation");
  EXPECT_EQ(GetLabel(), "4x2");
  ZolViewerDriver::Press();
  ZolViewerDriver::Release();
  EXPECT_EQ(GetState(), "Modification");
  ZolBaseUnknown_var own;
  details->GetMainView(own);
  ZolIView_var current;
  details->GetCurrentView(current);
  EXPECT_TRUE(current == own);
  ASSERT_EQ(GetTables().size(), 1u);
  EXPECT_EQ(GetFrame(), "(50, 91) (120, 100)");
  EXPECT_FALSE(ZolViewerDriver::Handles().empty());

  ZolEngine::Undo();
  // Redo has to bring back the state and the handles along with the table.
  ZolEngine::Redo();
  EXPECT_EQ(GetState(), "Modification");
  EXPECT_FALSE(ZolViewerDriver::Handles().empty());

  // The first step is taken back: another table can be made.
  ZolEngine::Undo();
  EXPECT_EQ(GetState(), "Creation");
  EXPECT_TRUE(GetTables().empty());
  ZolViewerDriver::Click(ZolMathPoint2D(10, 10));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(20, 0));
  PressOk();
  EXPECT_EQ(GetState(), "Modification");
  // A click away from the table ends the command. A single undo then leads back to the titles read
  // at the start.
  ZolViewerDriver::Click(ZolMathPoint2D(150, 50));
  EXPECT_EQ(ZolEngine::GetActiveCommand(), nullptr);
  EXPECT_EQ(GetTables().size(), 1u);
  ZolEngine::Undo();
  EXPECT_EQ(GetUndoTitles(), before);
}

TEST_F(TableTemplateTest, TheNewTableIsFilledByTheKeyboard)
{
  typedef ZolKeybdEvent Key;
  Begin();
  ZolViewerDriver::Press();
  ZolViewerDriver::Release();
  const auto read = [this](int row) {
    ZolBaseUnknown_var cell;
    GetTables().back()->GetCellObject(row, 1, cell);
    return ZolIDrwText_var(cell)->GetString();
  };
  ZolViewerDriver::Key(0, 0, "7");
  TextsTest::Type("5");
  // Down and Up each finish the typed text and move to the next cell, so the Delete below empties
  // the "75" in row 1 and leaves row 2 alone.
  ZolViewerDriver::Key(Key::Down);
  ZolViewerDriver::Key(0, 0, "8");
  ZolViewerDriver::Key(Key::Up);
  EXPECT_EQ(read(1), "75");
  EXPECT_EQ(read(2), "8");
  ZolViewerDriver::Key(Key::Delete);
  EXPECT_EQ(read(1), "");
  EXPECT_EQ(GetState(), "Modification");
  ZolEngine::Escape();
  EXPECT_EQ(read(2), "8");
}

TEST_F(TableTemplateTest, ItGoesThereAlsoWhenTheSheetHasGoneBackToAnotherView)
{
  ZolBaseUnknown_var own;
  ZolIView_var shown;
  details->GetMainView(own);
  details->GetCurrentView(shown);
  // The line gives the undo below a step to take back while the command still waits for its first
  // click.
  AddLine(shown, {50, 100}, {90, 100});
  ZolEngine::Start("ZolQelTableTemplateCreationCmd");
  ZolEngine::Undo();
  ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 90));
  PressOk();
  ZolEngine::Escape();
  // GetTables() reads the active view, so the count of 1 proves that the table went into the main
  // view.
  details->SetCurrentView(own);
  EXPECT_EQ(GetTables().size(), 1u);
}

TEST_F(TableTemplateTest, ThePanelWorksAlsoBelowAnotherCommand)
{
  Begin();
  ZolEngine::Start("ZolQelTableSortCmd");  // waits for a table
  Select({view});                          // as other commands do with what they work on
  PressOk();
  EXPECT_EQ(GetTables().size(), 1u);
  EXPECT_TRUE(ZolViewerDriver::Handles().empty()) << "they wait";
  // This ends the sort alone; the creation comes back and needs the second Escape.
  ZolEngine::Escape();
  EXPECT_EQ(GetState(), "Modification");
  EXPECT_FALSE(ZolViewerDriver::Handles().empty());
  ZolEngine::Escape();
}

TEST_F(TableTemplateTest, ThePanelWorksAlsoBesideAnotherDrawing)
{
  Begin();
  ZolFrmWindow* const own = GetCurrentWindow();
  ZolDrawingDriver::NewDrawing();
  PressOk();
  EXPECT_EQ(GetState(), "Modification");
  EXPECT_TRUE(ZolViewerDriver::RecordsOfHandle("TableHandle").empty());
  ShowWindow(own);
  EXPECT_FALSE(ZolViewerDriver::RecordsOfHandle("TableHandle").empty());
  EXPECT_FALSE(own->GetViewer()->GetDrillSelectorOn()) << "keys are for the table";
  ZolEngine::Escape();
}

TEST_F(TableTemplateTest, ItIsSizedOnAfterALookAtAnotherSheet)
{
  Begin();
  ZolCommandHeader::StartCommand("OpenProperty");
  for (const ZolISheet_var& shown : {sheet, details}) {
    const ZolEngine::Turn turn;
    drawing->SetCurrentSheet(shown);
  }
  ZolEngine::Escape();
  // The first corner still holds: 30 across and 4 down give 2 columns and 1 row, a frame of 35 by
  // 4.5.
  ZolViewerDriver::Click(ZolMathPoint2D(80, 96));
  EXPECT_EQ(GetState(), "Modification");
  EXPECT_EQ(GetFrame(), "(50, 95.5) (85, 100)");
  ZolEngine::Escape();
}

TEST_F(TableTemplateTest, GivingUpTheCreationLeavesNothing)
{
  const std::string before = GetUndoTitles();
  const std::function<void()> ways[] = {[] { ZolVidDriver::Click(FindInPanel("CancelButton")); },
                                        [] { ZolEngine::Escape(); }};
  for (const auto& giveUp : ways) {
    Begin();
    giveUp();
    EXPECT_EQ(ZolEngine::GetActiveCommand(), nullptr);
    ExpectNothingLeft();
    EXPECT_TRUE(GetTables().empty());
    EXPECT_EQ(GetUndoTitles(), before);
  }
}
