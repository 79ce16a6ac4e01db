// A picture comes from a file into a view.

#include "PicturesTest.h"
#include "ZolDlgDialog.h"
#include "ZolDlgNotify.h"
#include "ZolFrmEditor.h"
#include "ZolImageDialogs.h"

// Gives each test a vector picture of 100 x 50 mm in a temporary file, and helpers to choose it
// and to read the box that follows the cursor. The process number in the name keeps test runs in
// parallel from sharing a file.
class PictureInsertionTest : public PicturesTest {
protected:
  PictureInsertionTest() { std::ofstream(_plan) << "<svg width='100mm' height='50mm'/>"; }
  ~PictureInsertionTest() override { std::remove(_plan.c_str()); }

  // Needs an open window, since back() on an empty list is undefined; the command must have been
  // started before.
  static ZolDialog* GetChooser() { return ZolDlgDriver::Windows().back(); }
  // A failed ASSERT leaves only this helper, and the test that called it goes on.
  void ChoosePlan() { ASSERT_TRUE(ZolDlgDriver::ChooseFile(GetChooser(), _plan.c_str())); }
  /** The box under the cursor. */
  static std::string GetBox(const ZolMathPoint2D& cursor)
  {
    ZolViewerDriver::MoveTo(cursor);
    std::string seen;
    // Points 0 and 2 are opposite corners of the frame. Without a matching record the result stays
    // empty, and several boxes would be written one after the other.
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.rgba == 0x4D7399FF && record.handle == "")
        seen += "[" + Write({record.GetPoints()[0], record.GetPoints()[2]}) + "]";
    return seen;
  }

private:
  const std::string _plan = testing::TempDir() + "plan" + std::to_string(getpid()) + ".svg";
};

TEST_F(PictureInsertionTest, APictureComesWhereItsBoxWasSeen)
{
  SetOption("SnapToPaperGridSetting", 1);
  // Without keys the place snaps to the grid, from (31.3, 22.4) to (31, 22). Shift suspends the
  // snapping, so the box starts at the cursor itself.
  for (const unsigned keys : {0u, unsigned(ZolMouseEvent::Shift)}) {
    ZolEngine::Start("ZolQelInsertPictureCmd");
    ChoosePlan();
    ZolViewerDriver::SetModifiers(keys);
    const ZolMathPoint2D place(31.3, 22.4);
    const std::string box = GetBox(place);
    // The picture of 100 x 50 covers 50 x 25 of the sheet in this view.
    EXPECT_EQ(box, keys ? "[31.3,22.4 81.3,47.4]" : "[31,22 81,47]");
    ZolViewerDriver::Click(place);
    ZolViewerDriver::SetModifiers(0);
    EXPECT_EQ(GetSeen(), box);
    // Once the picture is placed, moving the cursor shows no further box.
    EXPECT_EQ(GetBox(place), "");
    EXPECT_EQ(GetState(), "");
    EXPECT_EQ(GetUndoTitles(), "[Picture Insertion]");
    EXPECT_EQ(ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize(), 1);
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(GetSeen(), "");
  }
}

TEST_F(PictureInsertionTest, WhatIsNoPictureEndsTheCommand)
{
  ZolEngine::Start("ZolQelInsertPictureCmd");
  // The answer must be waiting before the file is chosen, as the choice itself brings up the
  // message.
  ZolDlgDriver::QueueAnswer(ZolDlgNotify::AnswerOK, "FileValidationErrorWndow");
  ZolDlgDriver::ChooseFile(GetChooser(), "no picture");
  EXPECT_EQ(GetState(), "");
  EXPECT_EQ(ZolDlgDriver::Messages().size(), 1u);

  // OK without a file
  ZolEngine::Start("ZolQelInsertPictureCmd");
  ZolDlgDriver::PressOK(dynamic_cast<ZolDlgDialog*>(GetChooser()));
  EXPECT_EQ(GetState(), "");
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));

  for (const bool cancels : {true, false}) {
    ZolEngine::Start("ZolQelInsertPictureCmd");
    auto* const chooser = dynamic_cast<ZolDlgDialog*>(GetChooser());
    cancels ? ZolDlgDriver::PressCancel(chooser) : ZolDlgDriver::CloseWindow(chooser);
    EXPECT_EQ(GetState(), "");
    EXPECT_TRUE(ZolDlgDriver::Windows().empty());
  }
}

TEST_F(PictureInsertionTest, ALockedViewTakesNoPicture)
{
  ZolEngine::Start("ZolQelInsertPictureCmd");
  ChoosePlan();
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  ZolViewerDriver::Click(ZolMathPoint2D(30, 20));
  EXPECT_EQ(ZolDlgDriver::Messages().size(), 1u);
  // The refused click leaves the command waiting with its file, so a click after unlocking still
  // inserts the picture.
  EXPECT_EQ(GetState(), "waitForIndicState");
  ZolDrawingDriver::SetViewState(view, 0, 1, 0);
  ZolViewerDriver::Click(ZolMathPoint2D(40, 20));
  EXPECT_EQ(GetSeen(), "[40,20 90,45]");
}

TEST_F(PictureInsertionTest, APictureGoesIntoTheViewOfWhatIsClicked)
{
  // The text gives the cursor something of the other view to hit.
  ZolIAnnBaseFactory_var(other)->CreateText(100, 100, "Hello");
  SetOption("SnapToPaperGridSetting", 1);
  ZolDrawingDriver::AddView(sheet, 1, {0.5, 0.5}, 0, 0.5);
  unsigned mode = 1;
  ZolEngine::Start("ZolQelInsertPictureCmd", &mode);
  ChoosePlan();
  // Away from the text the box keeps to the added view, whose origin (0.5, 0.5) shifts the grid:
  // 50.4 is 49.9 from the origin, snaps to 50 and lands at 50.5.
  EXPECT_EQ(GetBox({50.4, 50.4}), "[50.5,50.5 100.5,75.5]");
  // Over the text the box takes the grid and scale of the other view, where the picture covers its
  // full 100 x 50.
  EXPECT_EQ(GetBox({101.2, 98.1}), "[101,98 201,148]");
  // Leaving the text brings the box back, so the view found under the cursor is not kept.
  EXPECT_EQ(GetBox({50.4, 50.4}), "[50.5,50.5 100.5,75.5]");
  ZolViewerDriver::Click(ZolMathPoint2D(101.2, 98.1));
  EXPECT_EQ(GetSeen(), "[101,98 201,148]");
  EXPECT_EQ(GetState(), "");
}

TEST_F(PictureInsertionTest, AViewThatIsDeletedUnderTheCursorTakesNoPicture)
{
  ZolIAnnBaseFactory_var(other)->CreateText(100, 100, "Hello");
  unsigned mode = 1;
  ZolEngine::Start("ZolQelInsertPictureCmd", &mode);
  ChoosePlan();
  EXPECT_EQ(GetBox({101, 98}), "[101,98 201,148]");
  Delete(other);
  // The cursor is not moved after the deletion, so the last move still saw the deleted view. The
  // picture goes into the remaining one at the same place, 50 x 25 instead of 100 x 50.
  ZolViewerDriver::Press();
  ZolViewerDriver::Release();
  EXPECT_EQ(GetSeen(), "[101,98 151,123]");
}

TEST_F(PictureInsertionTest, ItsBoxFollowsTheActiveView)
{
  ZolEngine::Start("ZolQelInsertPictureCmd");
  ChoosePlan();
  EXPECT_EQ(GetBox({50, 50}), "[50,50 100,75]");
  Delete(view);
  // With its view gone the box passes to the other one while the command runs, and doubles from 50
  // x 25 to 100 x 50.
  EXPECT_EQ(GetBox({60, 50}), "[60,50 160,100]");
  ZolViewerDriver::Click(ZolMathPoint2D(60, 50));
  EXPECT_EQ(GetSeen(), "[60,50 160,100]");
}

TEST_F(PictureInsertionTest, ARepeatedInsertionAsksForTheNextFile)
{
  ZolEngine::Start("ZolQelInsertPictureCmd")->RequestStatusChange(32);
  ChoosePlan();
  ZolViewerDriver::Click(ZolMathPoint2D(30, 20));
  // After this status change a click does not end the command but leads back to the choice of a
  // file. Cancelling there ends it and is the way out.
  EXPECT_EQ(GetState(), "waitForPictureState");
  ChoosePlan();
  ZolViewerDriver::Click(ZolMathPoint2D(40, 20));
  EXPECT_EQ(GetSeen(), "[30,20 80,45][40,20 90,45]");
  ZolDlgDriver::PressCancel(dynamic_cast<ZolDlgDialog*>(GetChooser()));
  EXPECT_EQ(GetState(), "");
}

TEST_F(PictureInsertionTest, APanelShowsAVectorPicture)
{
  ZolEngine::Start("ZolQelInsertPictureCmd");
  ChoosePlan();
  ZolViewerDriver::Click(ZolMathPoint2D(30, 20));
  // The right side moves by 50, so the width on the sheet grows from 50 to 100 while the height
  // stays 25.
  ZolViewerDriver::DragHandle("ScaleRC", {50, 0});
  // The second round shows that OK in an unchanged panel has left the size as it was.
  for (int i = 0; i < 2; ++i) {
    ZolViewerDriver::DoubleClick(ZolMathPoint2D(40, 30));
    auto* const panel = dynamic_cast<ZolVectorImageDlgInfo*>(ZolDlgDriver::Windows().back());
    ASSERT_TRUE(panel);
    float width = 0, height = 0;
    panel->GetImage()->GetSize(width, height);
    // The panel tells the size before the view's scale: 200 for the 100 seen on the sheet.
    EXPECT_FLOAT_EQ(width, 200);
    ZolDlgDriver::PressOK(panel);
    EXPECT_EQ(GetState(), "");
    EXPECT_EQ(GetSeen(), "[30,20 130,45]");
  }
}
