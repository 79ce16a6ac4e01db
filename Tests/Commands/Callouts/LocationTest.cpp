/*
 * Starts the commands that go from a callout to its view or back, and the one that frees the
 * letters of several callouts. Both kinds take what is selected when they start and otherwise wait
 * for a click, so an empty active command means that the selection was enough or the pick was
 * taken. For the locating commands the tests compare the current sheet, the centre of the window
 * and the selection. Clicks are on the sheet, with the callouts' view at (100, 100).
 */
#include "CalloutsTest.h"
#include "TestWindows.h"
#include "ZolFrmEditor.h"

class LocateView : public CalloutsTest {
protected:
  static void Start(const char* mode)
  {
    ZolString argument = mode;
    ZolEngine::Start("ZolQelLocateViewCmd", &argument);
  }
  /** In the middle of the current window. */
  static ZolMathPoint2D GetCentre()
  {
    return ZolViewer::GetCurrentViewer()->GetMain2DViewpoint()->GetOrigin();
  }
  static ZolBaseUnknown_var GetSelected()
  {
    const ZolSO& selection = *ZolFrmEditor::GetCurrentEditor()->GetCSO();
    const auto* const path = ZolSysDynamicCast<ZolPathElement>(selection[0]);
    // Null unless exactly one object is selected and it is given as a path; otherwise the last
    // element of that path.
    return path && selection.GetSize() == 1 ? path->GetLeafElement() : nullptr;
  }
};

TEST_F(LocateView, FromACalloutToItsViewOnAnotherSheetAndBack)
{
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  const ZolIView_var detailed = ZolDrawingDriver::AddView(second, 1, {500, 400}, 0, 2);
  AddLine(detailed, {-10, -10}, {10, 10});
  drawing->SetCurrentSheet(sheet);
  Add(2, {30, 50}, {40, 50}, detailed);
  // Both views are locked to show that locating needs no right to change them.
  for (const ZolIView_var& locked : {view, detailed}) ZolDrawingDriver::SetViewState(locked, 1, 1, 0);

  Start("Resulting");
  // The callout is a circle around (30, 50) with radius 10. Its top is at (30, 60) in the view and
  // so at (130, 160) on the sheet.
  ZolViewerDriver::Click(ZolMathPoint2D(130, 160));
  EXPECT_EQ("", GetActive());
  EXPECT_EQ(second, drawing->GetCurrentSheet());
  // The line in the view runs from (-10, -10) to (10, 10), so its middle is the origin of the
  // view.
  EXPECT_POINT(500, 400, GetCentre());
  EXPECT_EQ(ZolBaseUnknown_var(detailed), GetSelected());

  // The selected view is taken at once.
  Start("Reference");
  EXPECT_EQ("", GetActive());
  EXPECT_EQ(sheet, drawing->GetCurrentSheet());
  EXPECT_LT(GetCentre().DistanceTo({130, 120}), 30);
  EXPECT_EQ("AnnCallout", ZolString(GetSelected()->IsA()));
  EXPECT_EQ("[Locate Callout][Locate View]", GetUndoTitles());
  // Locating is an undo step, and taking it back also returns to the sheet shown before.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(second, drawing->GetCurrentSheet());
}

TEST_F(LocateView, WaitsForACalloutThatHasAView)
{
  Add(1, {0, 50}, {60, 50});
  Start("Resulting");
  ZolViewerDriver::Click(ZolMathPoint2D(130, 150));
  EXPECT_EQ("ZolQelLocateViewCmd", GetActive());
  // From here on the first callout has no view to go to either, and the command goes on waiting
  // after a click on it.
  Delete(other);
  ZolViewerDriver::Click(ZolMathPoint2D(130, 100));
  EXPECT_EQ("ZolQelLocateViewCmd", GetActive());
  ZolEngine::Escape();
  EXPECT_EQ("", GetActive());

  Start("Reference");
  ZolViewerDriver::Click(ZolMathPoint2D(130, 100));  // the view of the callout is produced by none
  EXPECT_EQ("ZolQelLocateViewCmd", GetActive());
  ZolEngine::Escape();
  // A mode that the command does not know leaves an entry in the check log.
  Start("Elsewhere");
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  ZolEngine::Escape();
}

TEST_F(LocateView, TwoCalloutsLeadNowhere)
{
  Add(2, {30, 50}, {40, 50}, ZolDrawingDriver::AddView(sheet, 1, {500, 400}));
  const ZolMathPoint2D centre = GetCentre();
  ZolViewerDriver::Click(ZolMathPoint2D(130, 100));
  ZolViewerDriver::SetModifiers(4);
  ZolViewerDriver::Click(ZolMathPoint2D(130, 160));
  // The modifier stays set until it is cleared, and later clicks would add to the selection.
  ZolViewerDriver::SetModifiers(0);
  EXPECT_EQ(2, ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize());
  Start("Resulting");
  EXPECT_EQ("", GetActive());
  // With two callouts selected the command ends at once with a message and does not move the
  // window.
  EXPECT_EQ(centre, GetCentre());
  EXPECT_EQ(1u, ZolDlgDriver::Messages().size());
}

TEST_F(LocateView, OnlyTheCurrentWindowTurnsToIt)
{
  ZolFrmWindow* const first = GetCurrentWindow();
  // The second window shows the same document through the same editor, so the two differ in their
  // viewpoints alone.
  ShowWindow(AddWindow(first->GetEditor()));
  const ZolMathPoint2D centre = first->GetViewer()->GetMain2DViewpoint()->GetOrigin();

  ZolViewerDriver::Click(ZolMathPoint2D(130, 100));
  Start("Resulting");
  // The view lies at (300, 100) and holds a line from (0, 0) to (30, 40). Its middle, (15, 20),
  // gives (315, 120).
  EXPECT_POINT(315, 120, GetCentre());
  EXPECT_EQ(centre, first->GetViewer()->GetMain2DViewpoint()->GetOrigin());
}

// ---- the letters of several callouts

TEST_F(CalloutsTest, TheLettersOfSeveralCalloutsAreFreedAndSetBack)
{
  const auto circle = Add(2, {30, 50}, {40, 50}), line = Add(1, {0, 90}, {60, 90});
  // Selects the first callout and the circle, then starts the command. Escape comes first because
  // an earlier start may still be waiting. A pointer to 1 frees the letters, and a null pointer
  // sets them back.
  const auto choose = [](void* isFree) {
    ZolEngine::Escape();
    ZolViewerDriver::Click(ZolMathPoint2D(130, 100));
    ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
    ZolViewerDriver::Click(ZolMathPoint2D(130, 160));
    ZolViewerDriver::SetModifiers(0);
    ZolEngine::Start("ZolQelCalloutTextFreeCmd", isFree);
  };
  const auto getFree = [&] {
    std::string all;
    // One sign for each callout in this order, so "ff-" means that the line is not free yet.
    for (const auto& each : {callout, circle, line}) {
      unsigned char isFree = 0;
      each->GetTextFree(isFree);
      all += isFree ? 'f' : '-';
    }
    return all;
  };
  int free = 1;
  choose(&free);
  EXPECT_EQ("", GetActive());
  EXPECT_EQ("ff-", getFree());
  choose(&free);  // nothing to do: it waits for other ones
  EXPECT_EQ("ZolQelCalloutTextFreeCmd", GetActive());
  // The line lies at 90 in the view and so at 190 on the sheet. This pick completes the waiting
  // command and makes a second step of the same title.
  ZolViewerDriver::Click(ZolMathPoint2D(130, 190));
  EXPECT_EQ("fff", getFree());
  choose(nullptr);
  EXPECT_EQ("--f", getFree());
  EXPECT_EQ("[Automatic Callout Text][Free Callout Text][Free Callout Text]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("fff", getFree());

  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  choose(nullptr);
  // In a locked view the letters stay free although they were to be set back.
  EXPECT_EQ("fff", getFree());
  ZolEngine::Escape();
}
