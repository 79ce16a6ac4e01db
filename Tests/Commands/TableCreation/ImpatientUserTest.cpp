/*
 * Plays an impatient user against the table creation command: undo and redo halfway, references
 * and views that vanish, impossible numbers, a change of window. After Start a click sets the
 * place; mouse moves, typed numbers and the bar set the counts, and OK or a further click makes
 * the table. Previews and frames are compared as strings: lower left corner, upper right corner,
 * columns x rows, in sheet coordinates. The expected numbers rest on new cells of 17.5 by 4.5
 * unless a font is chosen or a length is divided.
 */
#include "TableCreationTest.h"
#include "TestWindows.h"
#include "ZolAnnotationBox.h"
#include "ZolAnnotationDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIVisProperties.h"
#include "ZolVidDriver.h"
#include "ZolViewerDriver.h"

TEST_F(TableCreationTest, UndoLeadsBackToThePlaceAndRedoToTheTable)
{
  AddTable({0, 20}, 2, 2);
  // Taken after AddTable, so the comparison at the end shows whether the command left a step of
  // its own behind.
  const std::string before = GetUndoTitles();
  Start();
  // The table spans (0, 0) to (40, 20), so this hits its lower edge. The preview ends at the
  // corner, not at the click: 40 - 3 * 17.5 = -12.5.
  ZolViewerDriver::Click(ZolMathPoint2D(35, 0));
  // The text goes to the widget that has the focus after the click. That has to be the column
  // editor, hence 3x1 and not 1x3.
  Type("3", ZolVidKeyTab);
  EXPECT_EQ(GetPreview(), "(-12.5, -4.5) (40, 0) 3x1");
  ZolEngine::Undo();
  EXPECT_EQ(GetState(), "InitialState");
  // The three strings are joined, so the result is empty only if preview, panel and label are all
  // gone.
  EXPECT_EQ(GetPreview() + GetPanelCounts() + GetLabel(), "");
  EXPECT_EQ(ZolFrmEditor::GetCurrentEditor()->GetHSO()->GetSize(), 0);
  ZolEngine::Redo();
  EXPECT_EQ(GetState(), "TableResizeState");
  EXPECT_EQ(GetPreview(), "(-12.5, -4.5) (40, 0) 3x1");
  EXPECT_EQ(GetPanelCounts(), "3x1");

  // Also after another way to lie on the table was chosen.
  PressBar("AlignedOnIndication");
  // The way chosen on the bar has to survive undo and redo: the right end is now the clicked 35
  // instead of the corner 40, and 35 - 52.5 = -17.5.
  ZolEngine::Undo();
  ZolEngine::Redo();
  EXPECT_EQ(GetPreview(), "(-17.5, -4.5) (35, 0) 3x1");
  // 20 downwards need five rows, since four reach only 18. The mouse is 5 beside the place, yet
  // the three typed columns stay.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(30, -20));
  EXPECT_EQ(GetPanelCounts(), "3x5");

  // Another place after an undo.
  ZolEngine::Undo();
  ZolViewerDriver::Click(ZolMathPoint2D(100, 100));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(110, 90));
  // Takes back the place at (100, 100); the next table has to start from (100, 50) and keep
  // nothing of it.
  ZolEngine::Undo();
  EXPECT_EQ(GetState(), "InitialState");
  ZolViewerDriver::Click(ZolMathPoint2D(100, 50));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(110, 40));
  PressOk();
  ExpectCreated("(100, 45.5) (117.5, 50) 1x1 anchor 1 free");
  // ExpectCreated ends with a redo, so the table is still there and has to be undone before the
  // titles are compared.
  ZolEngine::Undo();
  EXPECT_EQ(GetUndoTitles(), before);
}

TEST_F(TableCreationTest, AReferenceThatIsDeletedIsAskedForAgain)
{
  const ZolBaseUnknown_var line = AddLine(view, {0, 0}, {100, 0});
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(80, 0));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(90, -12));
  // Without its reference the command goes back to asking for a place and shows no preview.
  Delete(line);
  EXPECT_EQ(GetState(), "InitialState");
  EXPECT_EQ(GetPreview(), "");
  // The same click meets no line now, so the table is free and has its upper left corner on the
  // click.
  ZolViewerDriver::Click(ZolMathPoint2D(80, 0));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(90, -12));
  PressOk();
  ExpectCreated("(80, -4.5) (97.5, 0) 1x1 anchor 1 free");
}

TEST_F(TableCreationTest, StaysBesideATableThatStandsOnItsSide)
{
  AddTable({0, 0}, 2, 2)->SetAngle(90);  // from (0, 0) to (20, 40)
  Start();
  // The pick is on the right side, 5 below the upper corner. The new table lies level beside it
  // and is aligned with that corner: its top is at 40, its bottom at 40 - 4.5 = 35.5.
  ZolViewerDriver::Click(ZolMathPoint2D(20, 35));
  PressOk();
  ExpectCreated("(20, 35.5) (37.5, 40) 1x1 anchor 1 linked");
}

TEST_F(TableCreationTest, WhatCannotBeMadeIsNotMade)
{
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 90));
  for (const char* const text : {"0", "-7", "abc"}) {
    Type(text, ZolVidKeyEnter);
    EXPECT_EQ(GetPanelCounts(), "1x1") << text;
    // Type writes to the widget with the focus, so the focus has to return here before the next
    // text.
    ZolVidDriver::SetFocus(FindInPanel("ColumnEditor"));
  }
  // Too large a number is cut to 10000, not refused. Tab leads on to the rows, where 5 would make
  // 50000 cells, so the row count stays 1.
  Type("99999999", ZolVidKeyTab);
  EXPECT_EQ(GetPanelCounts(), "10000x1");
  Type("5", ZolVidKeyTab);
  EXPECT_EQ(GetPanelCounts(), "10000x1");

  // The view no longer takes it: the preview stays, and nothing is tried again by itself.
  ZolAnnotationDriver::SetCellsMaxNumber(100);
  PressOk();
  EXPECT_EQ(GetState(), "TableResizeState");
  EXPECT_EQ(GetPanelCounts(), "10000x1");
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));  // of the factory
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  // The mouse move gives the command an occasion to try again; the number of tables must still be
  // zero.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(61, 91));
  EXPECT_EQ(GetTables().size(), 0u);
  ZolEngine::Escape();
  ExpectNothingLeft();
}

TEST_F(TableCreationTest, WhatIsTypedIsNotLost)
{
  AddLine(view, {0, 0}, {0, 50});
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(0, 40));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(6, 56));
  // Not confirmed before the mouse, a button and a click come between.
  ZolVidDriver::Type(FindInPanel("RowEditor"), "3");
  // The 3 was typed without a closing key. The mouse move has to take it over as the row count.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 80));
  EXPECT_EQ(GetPanelCounts(), "1x3");
  // The rows now share the length of the line: three of 16.67, then five of 10. The column keeps
  // its 17.5.
  PressBar("ConstrainedOnReference");
  EXPECT_EQ(GetPreview(), "(0, 0) (17.5, 50) 1x3");
  ZolVidDriver::SetFocus(FindInPanel("RowEditor"));
  Type("5", ZolVidKeyTab);
  EXPECT_EQ(GetPreview(), "(0, 0) (17.5, 50) 1x5");
  ZolVidDriver::Type(FindInPanel("ColumnEditor"), "2");
  // The 2 is still unconfirmed when the mouse button makes the table, and it has to count: 2 *
  // 17.5 = 35.
  ZolViewerDriver::Press();
  ExpectCreated("(0, 0) (35, 50) 2x5 anchor 1 linked");
}

static void ChooseFontSize(double size)
{
  ZolAnnotationDriver::ChooseText([size](ZolIDrwTextProperties& text) { text.SetFontSize(size); });
}

TEST_F(TableCreationTest, AnotherFontMayChangeTheNumbers)
{
  AddLine(view, {0, 0}, {100, 0});
  // Written before Start. In this mode the table fills the line, and 100 / 17.5 gives five whole
  // columns.
  RememberMode(2);
  ZolAnnotationDriver::ActivateToolbar();
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(80, 0));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(90, -12));
  EXPECT_EQ(GetPanelCounts(), "5x1");
  // At size 7 a column needs 35, so two go into 100. They share the whole length, and the row
  // becomes 8 high.
  ChooseFontSize(7);
  EXPECT_EQ(GetPreview(), "(0, -8) (100, 0) 2x1");
  EXPECT_EQ(GetPanelCounts(), "2x1");
}

TEST_F(TableCreationTest, AFontAndLinesChosenWhileSizingStayWithTheTable)
{
  ZolAnnotationDriver::ActivateToolbar();
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 90));
  ChooseFontSize(7);
  EXPECT_EQ(GetPreview(), "(50, 92) (85, 100) 1x1");
  ZolVisPropertiesValues width, others, chosen, kept;
  width.SetWidth(5);
  others.SetColor(255, 0, 0);
  others.SetLineType(3);
  // The second choice must not wipe out the first, so chosen gathers both for the comparison with
  // the finished table.
  for (const ZolVisPropertiesValues& values : {width, others}) {
    ZolAnnotationDriver::ChooseGraphics(values);
    chosen.Take(values, ZolVisAll, ZolVisLines);
  }
  PressOk();
  ExpectCreated("(50, 92) (85, 100) 1x1 anchor 1 free");
  double size = 0;
  ZolIDrwTextProperties_var(GetTables().back())->GetFontSize(size);
  EXPECT_EQ(size, 7);
  ZolIVisProperties_var(GetTables().back())->GetPropertiesAtt(kept, ZolVisAll, ZolVisLines);
  EXPECT_EQ(kept, chosen);
  // The command has ended, so this size must leave the frame of the finished table alone.
  ChooseFontSize(5);  // for what comes next
  EXPECT_EQ(GetFrame(), "(50, 92) (85, 100)");
}

TEST_F(TableCreationTest, AFrameChosenForTextsDoesNotStretchIt)
{
  ZolAnnotationDriver::ActivateToolbar();
  ZolAnnotationDriver::ChooseText(
      [](ZolIDrwTextProperties& text) { text.SetFrameType(ZolAnnotationBox::CircleFrame); });
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 90));
  PressOk();
  ExpectCreated("(50, 95.5) (67.5, 100) 1x1 anchor 1 free");
}

TEST_F(TableCreationTest, GoesIntoTheViewOfWhatWasPickedWhenItMay)
{
  const ZolIView_var large = ZolDrawingDriver::AddView(sheet, 1, {200, 0}, 0, 2);
  AddLine(large, {0, 0}, {50, 0});  // on the sheet from (200, 0) to (300, 0)
  ZolIAnnBaseFactory_var(large)->CreateText(0, 40, "Hello");
  // The line ends at 300 on the sheet, and a table on it ends there too: 300 - 17.5 = 282.5.
  // Beside the text, which is placed at (200, 80), the click becomes the upper right corner,
  // because the mouse goes to the left. The scale 2 of the view does not enlarge the table.
  const struct {
    ZolMathPoint2D point;
    bool mayChange;
    const char* frame;
  } cases[] = {{{280, 0}, false, "(282.5, -4.5) (300, 0)"},
               {{280, 0}, true, "(282.5, -4.5) (300, 0)"},
               {{205, 79}, true, "(187.5, 74.5) (205, 79)"}};
  for (const auto& [point, mayChange, frame] : cases) {
    // The pass before may have left the large view current.
    sheet->SetCurrentView(view);
    int argument = 1;
    Start(mayChange ? &argument : nullptr);
    ZolViewerDriver::Click(point);
    ZolViewerDriver::MoveTo(point + ZolMathVector2D(-9, -12));
    PressOk();
    // GetTables looks into the active view, which is still the first one, so a table in the large
    // view is not counted. GetFrame looks there as well, hence the change of view before it is
    // called.
    EXPECT_EQ(GetTables().size(), mayChange ? 0u : 1u);
    if (mayChange) sheet->SetCurrentView(large);
    EXPECT_EQ(GetFrame(), frame);
    ZolEngine::Undo();
  }
}

TEST_F(TableCreationTest, WaitsWhileTheUserIsInAnotherDrawing)
{
  ZolFrmWindow* const own = GetCurrentWindow();
  {
    // The inner block ends the turn before the new window is used.
    const ZolEngine::Turn turn;
    ZolDrawingDriver::AddView(ZolDrawingDriver::NewDrawing()->GetCurrentSheet(), 1, {0, 0});
  }
  ZolFrmWindow* const other = GetCurrentWindow();
  ZolViewerDriver::SetZoom(4);
  ShowWindow(own);
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 90));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(105, 93));
  ShowWindow(other);
  ZolViewerDriver::Click(ZolMathPoint2D(20, 20));
  // Counted in the other drawing, whose window is current: the click there must not put the table
  // into it.
  EXPECT_EQ(GetTables().size(), 0u);
  EXPECT_EQ(GetLabel(), "");
  ShowWindow(own);
  EXPECT_EQ(GetLabel(), "4x2");
  // 55 to the right need four columns, since three reach 52.5, and 7 downwards need two rows. That
  // makes 70 by 9.
  ZolViewerDriver::Click(ZolMathPoint2D(105, 93));
  ExpectCreated("(50, 91) (120, 100) 4x2 anchor 1 free");
}

TEST_F(TableCreationTest, NeedsAViewThatMayChange)
{
  // With 1 as the first flag the view takes no table, so the click does not leave the initial
  // state.
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
  EXPECT_EQ(GetState(), "InitialState");
  ZolDrawingDriver::SetViewState(view, 0, 1, 0);
  ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 90));
  // Somebody deletes the view under the table.
  Delete(view);
  EXPECT_EQ(GetPreview(), "");
}

TEST_F(TableCreationTest, LiesAsItsViewWhenTheCommandIsToldSo)
{
  const std::pair<double, double> views[] = {{30, 1}, {0, 2}, {0, 0.5}};
  for (const auto& [degrees, scale] : views) {
    SCOPED_TRACE(testing::Message() << degrees << " degrees, scale " << scale);
    ZolDrawingDriver::AddView(sheet, 1, {100, 50}, degrees * ZolDegreeToRadian, scale);
    int argument = 1;
    Start(&argument);
    ZolViewerDriver::Click(ZolMathPoint2D(100, 50));
    ZolViewerDriver::MoveTo(ZolMathPoint2D(110, 50));
    // One millimetre beyond the upper right corner there is room for one more column.
    const ZolMathVector2D right(std::cos(degrees * ZolDegreeToRadian), std::sin(degrees * ZolDegreeToRadian));
    // 18.5 passes the first column of 17.5 by 1, while 4 stays within one row of 4.5. These are
    // lengths on the sheet, whatever the scale of the view.
    ZolViewerDriver::MoveTo(ZolMathPoint2D(100, 50) + right * 18.5 + right.Turned90() * 4);
    EXPECT_EQ(GetPanelCounts(), "2x1");
    const std::string preview = GetPreview();
    PressOk();
    // Preview and frame are printed by the same function, so equal strings mean that the table
    // lies where its preview did.
    EXPECT_EQ(GetFrame() + " 2x1", preview);
    ZolEngine::Undo();
  }

  // On a line it lies along the line.
  AddLine(ZolDrawingDriver::AddView(sheet, 1, {100, 50}, ZolPI / 2), {0, 0}, {0, -100});
  RememberMode(2);
  int argument = 1;
  Start(&argument);
  ZolViewerDriver::Click(ZolMathPoint2D(180, 50));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(190, 30));
  EXPECT_EQ(GetPreview(), "(100, 45.5) (200, 50) 5x1");
  PressOk();
  ExpectCreated("(100, 45.5) (200, 50) 5x1 anchor 7 linked");
}

TEST_F(TableCreationTest, GoesIntoTheViewOfATextWhileTheActiveOneIsLocked)
{
  const ZolIView_var beside = ZolDrawingDriver::AddView(sheet, 1, {100, 0});
  ZolIAnnBaseFactory_var(beside)->CreateText(10, 20, "Hello");
  sheet->SetCurrentView(view);
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  int argument = 1;
  Start(&argument);
  ZolViewerDriver::Click(ZolMathPoint2D(115, 18));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(125, 8));
  PressOk();
  // Counted view by view, because GetTables would see the active view alone.
  EXPECT_EQ(ZolDrawingDriver::CountChildren(beside, "DrwTable"), 1);
  EXPECT_EQ(ZolDrawingDriver::CountChildren(view, "DrwTable"), 0);
}

TEST_F(TableCreationTest, ADragEndsWithItsTable)
{
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(50, 100));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 90));
  PressOk();
  const ZolMathPoint2D grip = ZolViewerDriver::ReachHandle("Rotate").value();
  ZolViewerDriver::MoveTo(grip);
  // The button stays down until Release, so both undos fall into a running drag.
  ZolViewerDriver::Press();
  for (const double by : {2, 4, 6}) ZolViewerDriver::MoveTo(grip + ZolMathVector2D(by, by));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  // The rest of the drag must not bring back the table that was undone; only the redo may.
  ZolViewerDriver::MoveTo(grip + ZolMathVector2D(8, 8));
  ZolViewerDriver::Release();
  EXPECT_EQ(GetTables().size(), 0u);
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(GetTables().size(), 1u);
}
