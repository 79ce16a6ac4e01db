/*
 * Tests how the print area of a sheet is switched on and off and then edited with handles in the
 * viewer. Switch selects the sheets and starts the command; while the edition runs, GetState gives
 * "VPAExit". Drags change what is shown, and a click outside the area writes it to the sheet,
 * where GetArea reads it back. The tests compare handle places, area texts and undo titles, and
 * also cover what ends or suspends the edition.
 */
#include "ViewTest.h"
#include "ZolCommandHeader.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDftSheet.h"
#include "ZolIQozPrintArea.h"
#include "ZolViewerDriver.h"

namespace {

/** The print area of the sheet is 100 by 50, its lower left corner at (20, 10). */
class PrintAreaTest : public ViewTest {
protected:
  PrintAreaTest()
  {
    // With snapping a dragged handle could land on a grid point, and the numbers expected below
    // would not hold.
    SetOption("SnapToPaperGridSetting", 0);
    // The upper right corner is thus at 20 + 100, 10 + 50. The places of "ScaleTR" in the tests
    // are counted from 120, 60.
    ZolIQozPrintArea_var(sheet)->SetPrintArea(20, 10, 100, 50);
  }
  void Switch(const char* command, std::initializer_list<ZolISheet_var> sheets)
  {
    {
      // The selection gets a turn of its own, which ends with this block, so that it is settled
      // when the command starts in the next turn.
      const ZolEngine::Turn turn;
      ZolSO& selection = *ZolFrmEditor::GetCurrentEditor()->GetCSO();
      selection.Empty();
      for (const ZolISheet_var& each : sheets) {
        ZolIDrawing_var owner;
        each->GetDrawing(owner);
        selection.AddElement(ZolTake(MakePath({owner, each}).Clone()));
      }
    }
    const ZolEngine::Turn turn;
    ZolCommandHeader::StartCommand(command);
  }
  /** "on" or "off", corner and size. */
  static std::string GetArea(const ZolISheet_var& sheet)
  {
    double numbers[4];
    ZolIQozPrintArea_var(sheet)->GetPrintArea(numbers[0], numbers[1], numbers[2], numbers[3]);
    std::string text = ZolIDftSheet_var(sheet)->GetPrintAreaState() ? "on" : "off";
    for (const double number : numbers) text += " " + std::to_string(std::lround(number));
    return text;
  }
};

TEST_F(PrintAreaTest, TheAreaOfTheCurrentSheetIsEditedAsSoonAsItIsOn)
{
  Switch("ActivatePrintArea", {sheet});
  EXPECT_EQ(GetState(), "VPAExit");
  EXPECT_EQ(ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize(), 0);
  EXPECT_EQ(GetArea(sheet), "on 20 10 100 50");
  // The corner goes from 120, 60 to 150, 80. The middle of the left side then takes just the -10
  // along x, so the area is 140 by 70 at 10, 10. The drag by the lower side moves it as a whole to
  // 15, 15, which puts the corner at 155, 85.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {30, 20}));
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleLC", {-10, 7}));
  Drag({60, 10}, {5, 5});  // by its lower side
  EXPECT_POINT(155, 85, GetHandle("ScaleTR"));
  EXPECT_EQ(GetArea(sheet), "on 20 10 100 50") << "before the end";
  EXPECT_FALSE(GetHandlePlaces().contains("Rotate"));
  ZolViewerDriver::Click(ZolMathPoint2D(200, 150));
  EXPECT_EQ(GetState(), "");
  EXPECT_EQ(GetArea(sheet), "on 15 15 140 70");
  EXPECT_TRUE(GetHandlePlaces().empty());
  // The newest step comes first. The three drags are one step, apart from the switching, so the
  // first undo brings the old size back and the second switches the area off.
  EXPECT_EQ(GetUndoTitles(), "[Edit Print Area][Activate Print Area]");

  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetArea(sheet), "on 20 10 100 50");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetArea(sheet), "off 20 10 100 50");
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(GetArea(sheet), "on 15 15 140 70");
  // A redo restores the data but does not open the edition again.
  EXPECT_EQ(GetState(), "");
}

TEST_F(PrintAreaTest, OnlyAClickElsewhereWritesTheArea)
{
  const auto begin = [this] {
    Switch("ActivatePrintArea", {sheet});
    EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {30, 20}));
  };
  begin();
  ZolEngine::Escape();
  EXPECT_EQ(GetState(), "");
  EXPECT_EQ(GetArea(sheet), "on 20 10 100 50");
  begin();
  // Another command that takes over drops the drag just as Escape does.
  ZolEngine::Start("Zol2DBaseTextCmd");
  EXPECT_EQ(GetArea(sheet), "on 20 10 100 50");
  ZolEngine::Escape();

  // Another command works in between.
  begin();
  {
    const ZolEngine::Turn turn;
    ZolCommandHeader::StartCommand("OpenProperty");
  }
  EXPECT_EQ(ZolEngine::GetActiveCommand()->GetName(), "OpenProperty");
  ZolEngine::Escape();
  EXPECT_EQ(GetState(), "VPAExit");
  // The edition was suspended, not ended, and still holds the drag that has not been written yet.
  EXPECT_POINT(150, 80, GetHandle("ScaleTR"));
  ZolViewerDriver::Click(ZolMathPoint2D(200, 150));
  EXPECT_EQ(GetArea(sheet), "on 20 10 130 70");
}

TEST_F(PrintAreaTest, AnUndoTakesBackTheLastDrag)
{
  Switch("ActivatePrintArea", {sheet});
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {30, 20}));
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {10, 0}));
  EXPECT_POINT(160, 80, GetHandle("ScaleTR"));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_POINT(150, 80, GetHandle("ScaleTR"));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_POINT(120, 60, GetHandle("ScaleTR"));
  // Both drags are taken back, but the switching is not: a further undo would be needed to end the
  // edition.
  EXPECT_EQ(GetState(), "VPAExit");
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_POINT(150, 80, GetHandle("ScaleTR"));

  // Also one that is still under way.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(150, 80));
  ZolViewerDriver::Press();
  for (const double x : {160, 170}) ZolViewerDriver::MoveTo(ZolMathPoint2D(x, 80));
  EXPECT_POINT(170, 80, GetHandle("ScaleTR"));
  // The undo comes with the button still down, after moves to 160 and 170. It drops this drag
  // alone, and the release that follows must not bring it back.
  ZolEngine::Undo();
  EXPECT_POINT(150, 80, GetHandle("ScaleTR"));
  ZolViewerDriver::Release();
  EXPECT_POINT(150, 80, GetHandle("ScaleTR"));
  ZolViewerDriver::Click(ZolMathPoint2D(200, 150));
  EXPECT_EQ(GetArea(sheet), "on 20 10 130 70");
  EXPECT_EQ(GetUndoTitles(), "[Edit Print Area][Activate Print Area]");

  // What was only shown leaves nothing to undo.
  Switch("ActivatePrintArea", {sheet});
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {30, 20}));
  ZolEngine::Escape();
  EXPECT_EQ(GetUndoTitles(), "[Edit Print Area][Activate Print Area]");
}

TEST_F(PrintAreaTest, ACornerCannotTakeTheAreaAway)
{
  Switch("ActivatePrintArea", {sheet});
  // The first way would put the corner exactly on the lower left one and leave a size of 0; the
  // second would carry it beyond. In both cases width and height have to stay positive.
  for (const ZolMathVector2D& way : {ZolMathVector2D(-100, -50), ZolMathVector2D(-130, -90)}) {
    ZolViewerDriver::DragHandle("ScaleTR", way, 5);
    ZolMathVector2D size = GetHandle("ScaleTR") - GetHandle("ScaleBL");
    EXPECT_GT(size.GetX(), 0);
    EXPECT_GT(size.GetY(), 0);
  }
  ZolViewerDriver::Click(ZolMathPoint2D(200, 150));
  double x, y, width, height;
  ZolIQozPrintArea_var(sheet)->GetPrintArea(x, y, width, height);
  EXPECT_TRUE(width > 0 && height > 0);
}

TEST_F(PrintAreaTest, SeveralSheetsAreSwitchedWithoutAnEdition)
{
  // The new sheet becomes the current one. An edition starts for the current sheet when it is
  // selected alone, so neither two sheets nor the first one by itself start it here.
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  Switch("ActivatePrintArea", {sheet, second});
  EXPECT_EQ(GetState(), "");
  EXPECT_TRUE(GetArea(sheet).starts_with("on"));
  EXPECT_TRUE(GetArea(second).starts_with("on"));
  EXPECT_EQ(GetUndoTitles(), "[Activate Print Area]");
  Switch("DeactivatePrintArea", {second});
  EXPECT_TRUE(GetArea(second).starts_with("off"));
  EXPECT_EQ(GetUndoTitles(), "[Deactivate Print Area][Activate Print Area]");
  Switch("ActivatePrintArea", {sheet});  // which is not the current one
  EXPECT_EQ(GetState(), "");

  // The new drawing is now the active one, so the sheet selected next belongs to a drawing that
  // the command does not work on.
  const ZolIDrawing_var other = ZolDrawingDriver::NewDrawing();
  Switch("ActivatePrintArea", {second});
  EXPECT_TRUE(GetArea(second).starts_with("off")) << "a sheet of another drawing";
}

TEST_F(PrintAreaTest, TheEditionEndsWithWhatItWorksOn)
{
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  Switch("ActivatePrintArea", {second});
  EXPECT_EQ(GetState(), "VPAExit");
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {-30, -20}));
  Delete(second);
  EXPECT_EQ(GetState(), "");
  EXPECT_TRUE(GetHandlePlaces().empty());
  // The first undo brings the deleted sheet back, the second switches its area off. The drag was
  // never written and is no step.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(GetArea(second).starts_with("off"));

  Switch("ActivatePrintArea", {sheet});
  EXPECT_TRUE(ZolEngine::Undo());
  // The state is joined in front of the area, so this text also proves that it is empty.
  EXPECT_EQ(GetState() + GetArea(sheet), "off 20 10 100 50");
}

TEST_F(PrintAreaTest, ASuspendedEditionIsSeenOnItsSheetOnly)
{
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  const auto count = [] { return ZolViewerDriver::Records().size(); };
  // Counted while the second sheet is the current one and no edition runs. Later the same number
  // must come out, or something of the edition is drawn there.
  const auto onSecond = count();
  drawing->SetCurrentSheet(sheet);
  Switch("ActivatePrintArea", {sheet});
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {30, 20}));
  const auto onFirst = count();
  ZolCommandHeader::StartCommand("OpenProperty");
  const auto show = [this](const ZolISheet_var& shown) {
    const ZolEngine::Turn turn;
    drawing->SetCurrentSheet(shown);
  };
  show(second);
  EXPECT_EQ(onSecond, count());
  show(sheet);
  // Ends the command on top, and the edition goes on with its drag. The Escape at the end is for
  // the edition itself.
  ZolEngine::Escape();
  EXPECT_EQ(onFirst, count());
  EXPECT_POINT(150, 80, GetHandle("ScaleTR"));
  ZolEngine::Escape();
}

TEST_F(PrintAreaTest, TheEditionEndsWhenAnUndoSwitchesTheAreaOff)
{
  Switch("ActivatePrintArea", {sheet});
  ZolEngine::Escape();
  // This adds no step, so the next undo reaches the first switching and takes away the area that
  // is being edited.
  Switch("ActivatePrintArea", {sheet});  // it is on already
  EXPECT_EQ(GetState(), "VPAExit");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetState() + GetArea(sheet), "off 20 10 100 50");
}

TEST_F(PrintAreaTest, OnALockedSheetNothingIsShown)
{
  ZolDrawingDriver::SetSheetLocked(sheet, 1);
  Switch("ActivatePrintArea", {sheet});
  EXPECT_EQ(GetState() + GetArea(sheet), "off 20 10 100 50");
  EXPECT_TRUE(GetHandlePlaces().empty());
  EXPECT_EQ(ZolDlgDriver::Messages().size(), 1u);
}

TEST_F(PrintAreaTest, AWrongStartEndsAtOnce)
{
  const int wrongMode = 2;
  // The engine takes the argument as a pointer that is not const, hence the cast.
  ZolEngine::Start("ZolQelActivatePrintAreaCmd", const_cast<int*>(&wrongMode));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  ZolEngine::Start("ZolQelVisualizePrintAreaCmd");  // nothing is selected
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_GT(ZolCheckLog::Count(), 0);
  ZolCheckLog::Clear();
}

}  // namespace
