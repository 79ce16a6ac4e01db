/*
 * Works the command that creates area fills as a user would: start it, press palette or menu
 * entries, click on the sheet, then compare state, messages, undo titles and fills. In automatic
 * detection one click looks for the closed profile around it; in manual selection clicks on lines
 * collect the boundary, and a click in the area asks for the fill. Clicks are given on the sheet
 * and elements in their view, which is the same for "view" until a test moves or scales it. The
 * toolbar's pattern, the way of detection and the number of messages outlast a single run of the
 * command, so the order of steps within a test matters.
 */
#include "AreaFillTest.h"
#include "ZolAreaFillObject.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolDlgNotify.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwAreaFillCompute_R9.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolGeneratedItem.h"
#include "ZolIDrwPattern.h"
#include "ZolPropertiesToolbar.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolUndoRequest.h"
#include "ZolUserTurn.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

// An empty state means that the command has ended. The fixture's own Start and Choose keep the
// tests down to clicks and expected texts.
class AreaFillCreation : public AreaFillTest {
protected:
  // The base class has to be named, because this function hides the inherited one with the
  // argument.
  static void Start() { AreaFillTest::Start("ZolAreaFillCreationCmd"); }
  static void StartWithProfile()
  {
    // The way of detection stays chosen after the command ends, so a later plain Start() in the
    // same test selects by hand again.
    Start();
    EXPECT_TRUE(ZolEngine::PressPalette("WithProfileSelection"));
    EXPECT_EQ("ManualSelection", GetState());
  }
  static void Click(double x, double y) { ZolViewerDriver::Click(ZolMathPoint2D(x, y)); }
  static void Choose(const char* item)
  {
    // The right click is at a point away from the small profiles, so it opens the menu without
    // picking a side.
    EXPECT_TRUE(
        ZolDlgDriver::Press(ZolDlgDriver::Find(ZolViewerDriver::RightClick(ZolMathPoint2D(90, 70)), item)));
  }
};

TEST_F(AreaFillCreation, AClickInAClosedProfileFillsIt)
{
  AddBox(view, {0, 0}, 40, 20);
  AddCircle(view, {20, 10}, 5);
  Start();
  EXPECT_EQ("AutomaticDetection", GetState());
  Click(5, 5);
  EXPECT_EQ("", GetState());
  // The box has 800 and the circle takes away 25 pi, about 78.5, which leaves 721. The 2 counts
  // the outer loop and the hole.
  EXPECT_EQ("721(2) hatched", GetFills());
  EXPECT_EQ("[Area Fill Creation]", GetUndoTitles());
  EXPECT_EQ(1, CountSelected());

  // Lines at 45 degrees, 4 mm apart, nowhere outside or in the hole.
  int lines = 0;
  const auto isFilled = [](const ZolMathPoint2D& p) {
    // The bounds are a little wider than the profile, so that end points lying exactly on a side
    // or on the circle pass.
    return p.GetX() > -1e-3 && p.GetX() < 40.001 && p.GetY() > -1e-3 && p.GetY() < 20.001 &&
           p.DistanceTo({20, 10}) > 4.999;
  };
  for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(GetFill(view)))
    for (const auto& line : record.contours) {
      // Records that serve picking are no visible lines and must not be counted.
      if (record.fillMode == ZolFillPickOnly) continue;
      ASSERT_EQ(2u, line.size());
      ++lines;
      // The distance of the line from the diagonal through the origin, in steps of 4 mm. A whole
      // number means that the line belongs to the grid through the origin.
      const double place = (line[0].GetY() - line[0].GetX()) / std::sqrt(2) / 4;
      EXPECT_NEAR(std::round(place), place, 1e-4);
      // Five points along each piece show that it does not run across the hole, which its two ends
      // alone would not tell.
      for (const double part : {0.0, 0.25, 0.5, 0.75, 1.0})
        EXPECT_TRUE(isFilled(line[0] + (line[1] - line[0]) * part));
    }
  // Over the box y - x runs from -40 to 20, and the lines are 4 * sqrt(2), about 5.66, apart:
  // steps -7 to 3, which is 11 lines. The circle cuts steps -3, -2 and -1 in two, so there are 14
  // pieces.
  EXPECT_EQ(14, lines);

  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetFills());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("721(2) hatched", GetFills());

  // In the hole there is room for another one.
  Start();
  // The first fill keeps the circle as its inner boundary, so the click finds the circle alone: 25
  // pi, rounded to 79.
  Click(20, 10);
  EXPECT_EQ("721(2) hatched, 79 hatched", GetFills());
}

TEST_F(AreaFillCreation, AHatchingStaysAsFineWhenItsViewIsEnlarged)
{
  AddBox(view, {0, 0}, 40, 20);
  const ZolIDrwLeader_var leader = AddLeader(AddText(-40, 40), {-60, 20});
  Start();
  Click(5, 5);
  const auto countLines = [&] { return ZolViewerDriver::RecordsOf(GetFill(view)).front().contours.size(); };
  const auto getArrowSize = [&] { return ZolViewerDriver::RecordsOf(leader).back().size; };
  const double arrow = getArrowSize();
  EXPECT_EQ(11u, countLines());
  ZolSysDynamicCast<ZolViewObject>(view)->SetScale(2);
  // On the sheet the box is now 80 by 40, so y - x runs from -80 to 40 and steps -14 to 7 fit in:
  // 22 lines. With spacing that grew along, it would still be 11.
  EXPECT_EQ(22u, countLines());
  EXPECT_NEAR(arrow, getArrowSize(), 1e-3);
}

TEST_F(AreaFillCreation, APatternIsDrawnHoweverFarFromTheOriginOfItsView)
{
  constexpr double Far = 30000;
  // The two large numbers cancel out: the box lies at 0 to 40 on the sheet, where the click at (5,
  // 5) meets it, though its coordinates in the view are beyond 30000.
  ZolSysDynamicCast<ZolViewObject>(view)->SetPosition({-Far, 0});
  AddBox(view, {Far, 0}, 40, 20);
  for (const auto kind : {DrwPatternDescription::Hatching, DrwPatternDescription::Dotting}) {
    ZolPropertiesToolbar::Find()->Choose(DrwPatternDescription(kind));
    Start();
    Click(5, 5);
    EXPECT_GT(ZolViewerDriver::RecordsOf(GetFill(view)).front().contours.size(), 10u) << kind;
    // Takes the fill away again, so that GetFill, which asks for number 1, gets the new one in the
    // next round.
    ZolEngine::Undo();
  }
}

TEST_F(AreaFillCreation, AnOpenProfileIsRefused)
{
  const Elements box = AddBox(view, {0, 0}, 40, 20);
  // The left side now ends at 5 instead of 0, which leaves a gap of 5 at the lower left corner.
  Move(box[3], {0, 20}, {0, 5});
  Start();
  Click(5, 5);
  EXPECT_EQ("1 ClosedProfileCannotBeDetected", GetMessage());
  EXPECT_EQ("Area Fill", ZolDlgDriver::Messages().back().title);
  // A profile that is not found ends the command, and the attempt leaves no step to undo.
  EXPECT_EQ("", GetState());
  EXPECT_EQ("", GetFills());
  EXPECT_EQ("", GetUndoTitles());
}

TEST_F(AreaFillCreation, TheToolbarSaysWhichPattern)
{
  AddBox(view, {0, 0}, 40, 20);
  const struct {
    DrwPatternDescription::Kind kind;
    const char* fill;
  } cases[] = {{DrwPatternDescription::Dotting, "800 dotted"},
               {DrwPatternDescription::Coloring, "800 colored"},
               {DrwPatternDescription::Motif, "800 motif"},
               {DrwPatternDescription::Hatching, "800 hatched"}};
  for (const auto& c : cases) {
    DrwPatternDescription chosen(c.kind);
    chosen.color = 0xFF0000FF;
    // Two families of lines across each other. In a height of 20 a pitch of 5 from offset 1 gives
    // four lines, and so does a pitch of 10 in a width of 40.
    chosen.families = {{.angle = 0, .pitch = 5, .offset = 1}, {.angle = 90, .pitch = 10, .offset = 1}};
    // The pattern must be chosen before the click that creates the fill; the fill is then expected
    // to show it.
    ZolPropertiesToolbar::Find()->Choose(chosen);
    Start();
    Click(5, 5);
    EXPECT_EQ(c.fill, GetFills());
    const auto records = ZolViewerDriver::RecordsOf(GetFill(view));
    // Stops the test here, since the checks below read the first record.
    ASSERT_FALSE(records.empty());
    if (c.kind == DrwPatternDescription::Hatching) {
      ASSERT_EQ(3u, records.size());
      EXPECT_EQ(4u, records[0].contours.size());
      EXPECT_EQ(4u, records[1].contours.size());
    } else {
      EXPECT_EQ(0xFF0000FF, records[0].rgba);
    }
    ZolEngine::Undo();
  }
}

TEST_F(AreaFillCreation, AProfileCanBeSelectedFirst)
{
  // The line in the middle is seen, but not selected.
  const Elements box = AddBox(view, {0, 0}, 40, 20);
  // Automatic detection would stop at this line and fill 400. The 800 below shows that only
  // selected lines count as boundary.
  AddLine(view, {20, -5}, {20, 25});
  StartWithProfile();
  Click(30, 0);
  Click(40, 5);
  Click(30, 20);
  EXPECT_EQ(3, CountSelected());
  // Within the command each undo takes back one picked side and leaves the command running.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(1, CountSelected());
  EXPECT_EQ("ManualSelection", GetState());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(3, CountSelected());

  // The answer has to wait in the queue before the click that brings up the question. The left
  // side is still missing, so the profile is open; with "yes" the three sides stay selected.
  ZolDlgDriver::QueueAnswer(ZolDlgNotify::AnswerYes, "ContinueProfileSelection");
  Click(10, 10);
  EXPECT_EQ("1 ContinueProfileSelection", GetMessage());
  EXPECT_EQ(3, CountSelected());
  Click(0, 10);
  Click(10, 10);
  EXPECT_EQ("800 hatched", GetFills());
  EXPECT_EQ("", GetState());
  // The four sides are no longer selected; a single element is, as after a fill by automatic
  // detection.
  EXPECT_EQ(1, CountSelected());
  // After the end one undo removes the fill as a whole, not the last picked side.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetFills());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("800 hatched", GetFills());
}

TEST_F(AreaFillCreation, ASelectedProfileThatStaysOpenIsGivenUp)
{
  AddBox(view, {0, 0}, 40, 20);
  StartWithProfile();
  Click(30, 0);
  Click(40, 5);
  // The same question as for any open profile, but "no" ends the command and clears the selection.
  ZolDlgDriver::QueueAnswer(ZolDlgNotify::AnswerNo, "ContinueProfileSelection");
  Click(10, 10);
  EXPECT_EQ("", GetState());
  EXPECT_EQ("", GetFills());
  EXPECT_EQ(0, CountSelected());
  EXPECT_EQ("", GetUndoTitles());
}

/** Where the selected elements cross each other, on the sheet. */
static int CountMarks()
{
  return static_cast<int>(std::ranges::count_if(ZolViewerDriver::Records(), [](const ZolDrawRecord& record) {
    return record.kind == ZolRecordKind::Symbol && record.symbol == 7;
  }));
}

TEST_F(AreaFillCreation, WhatIsSelectedTogetherIsTakenBackTogether)
{
  const Elements box = AddBox(view, {0, 0}, 40, 20);
  const ZolBaseUnknown_var elsewhere = AddLine(other, {0, 0}, {30, 0});
  // The line of the other view comes first in the selection and is still the one that is dropped.
  for (const ZolBaseUnknown_var& line : {elsewhere, box[0], box[1], box[2]})
    ZolSktEditorToolbox::PutElemInSO(line, ZolQeuEditorToolbox::SelectedSet, ZolQeuEditorToolbox::Add);
  StartWithProfile();
  // Lower, right and upper side meet in two corners. The left side adds the other two, which makes
  // four.
  EXPECT_EQ(2, CountMarks()) << "of the lines of one view";
  EXPECT_EQ(3, CountSelected());
  Click(0, 10);
  EXPECT_EQ(4, CountMarks());
  Click(30, 0);  // a second time: it means the area, and there is none
  EXPECT_EQ("1 ContinueProfileSelection", GetMessage());
}

TEST_F(AreaFillCreation, TheWayOfDetectionCanBeChangedAtAnyTime)
{
  AddBox(view, {0, 0}, 40, 20);
  AddLine(view, {20, -5}, {20, 25});
  StartWithProfile();
  Click(30, 0);
  Click(40, 5);
  // The corner at (40, 0). The middle line crosses the lower side as well, but is not selected and
  // gets no mark.
  EXPECT_EQ(1, CountMarks());
  Choose("Automatic");
  EXPECT_EQ("AutomaticDetection", GetState());
  EXPECT_EQ(0, CountSelected());
  EXPECT_EQ(0, CountMarks());

  // The lost selection comes back, with the way of detection.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("ManualSelection", GetState());
  EXPECT_EQ(2, CountSelected());
  EXPECT_EQ(1, CountMarks());
  // An exclamation mark follows the entries that are switched on.
  EXPECT_EQ("Automatic WithProfileSelection! / IsolateAgentResource",
            ReadMenu(ZolViewerDriver::RightClick(ZolMathPoint2D(90, 70))));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("AutomaticDetection", GetState());
  Choose("IsolateAgentResource");
  Click(10, 10);
  // The middle line halves the box, and the click is in the left part: 20 * 20 = 400.
  EXPECT_EQ("400 hatched free", GetFills());

  // Both choices are remembered.
  Start();
  EXPECT_EQ("Automatic! WithProfileSelection / IsolateAgentResource!",
            ReadMenu(ZolViewerDriver::RightClick(ZolMathPoint2D(90, 70))));
  EXPECT_TRUE(ZolEngine::PressPalette("WithProfileSelection"));
  // This entry is a switch: it was on, so pressing it turns it off. The escape that follows does
  // not take the choices back.
  EXPECT_TRUE(ZolEngine::PressPalette("IsolateAgentResource"));
  ZolEngine::Escape();
  Start();
  EXPECT_EQ("ManualSelection", GetState());
  EXPECT_EQ("Automatic WithProfileSelection! / IsolateAgentResource",
            ReadMenu(ZolViewerDriver::RightClick(ZolMathPoint2D(90, 70))));
}

TEST_F(AreaFillCreation, EscapeLeavesNothingBehind)
{
  const Elements box = AddBox(view, {0, 0}, 40, 20);
  Start();
  ZolEngine::Escape();
  EXPECT_EQ("", GetState());
  StartWithProfile();
  Click(30, 0);
  Click(40, 5);
  ZolEngine::Escape();
  EXPECT_EQ("", GetState());
  EXPECT_EQ(0, CountSelected());
  EXPECT_EQ("", GetUndoTitles());

  // An element that is deleted meanwhile bounds nothing.
  Start();
  // Sides can be picked right after Start() because selection by hand is still chosen from the run
  // before.
  for (const ZolMathPoint2D& side : {ZolMathPoint2D(30, 0), {40, 5}, {30, 20}, {0, 10}})
    ZolViewerDriver::Click(side);
  // Deleting the right side takes it out of the selection, 4 to 3, and opens the profile, so the
  // next click brings the question instead of a fill.
  Delete(box[1]);
  EXPECT_EQ(3, CountSelected());
  ZolDlgDriver::QueueAnswer(ZolDlgNotify::AnswerYes, "ContinueProfileSelection");
  Click(10, 10);
  EXPECT_EQ("1 ContinueProfileSelection", GetMessage());
  EXPECT_EQ("", GetFills());
  // Undo restores the line but not its place in the selection, which is why it has to be clicked
  // again.
  EXPECT_TRUE(ZolEngine::Undo());
  Click(40, 5);
  EXPECT_EQ(4, CountSelected()) << "when it comes back it can be selected again";
  Click(10, 10);
  EXPECT_EQ("800 hatched", GetFills());
}

TEST_F(AreaFillCreation, OtherViewsAreSearchedToo)
{
  // Its centre is farther away than that of the active view, and a large open profile lies around both.
  AddBox(other, {0, 0}, 100, 60);
  AddLine(view, {-80, -60}, {95, 70});
  Start();
  // The other view lies at (-80, -60), so its box covers -80 to 20 and -60 to 0 on the sheet.
  Click(-70, 0 - 5);
  EXPECT_EQ("", GetFills());
  EXPECT_EQ("6000 hatched", GetFills(other));

  // Now the view is locked: its profile is found, but the message refuses the fill.
  ZolDrawingDriver::SetViewState(other, 1, 1, 0);
  Start();
  Click(-70, -5);
  EXPECT_EQ("1 LockPanel", GetMessage());

  // In the background only that counts.
  ZolBaseUnknown_var background;
  sheet->GetBackgroundView(background);
  AddBox(background, {-90, 40}, 20, 20);
  Start();
  Click(-80, 50);
  // The profile in the background is closed and still not found as long as another view is
  // current. The 2 includes the message about the lock.
  EXPECT_EQ("2 ClosedProfileCannotBeDetected", GetMessage());
  sheet->SetCurrentView(background);
  Start();
  Click(-80, 50);
  EXPECT_EQ("400 hatched", GetFills(background));

  // On another sheet the command finds the views of that one.
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  const ZolIView_var turned = ZolDrawingDriver::AddView(second, 1, {0, 0}, ZolPI / 2, 2);
  AddBox(turned, {0, 0}, 20, 10);
  Start();
  // Turned by 90 degrees and twice as large, the view puts its point (15, 5) at (-10, 30) on the
  // sheet.
  Click(-10, 30);
  // Sizes are those of the view itself, 20 * 10, and not the 800 covered on the sheet.
  EXPECT_EQ("200 hatched", GetFills(turned));
  const auto lines = ZolViewerDriver::RecordsOf(GetFill(turned)).front().contours;
  ASSERT_FALSE(lines.empty());
  const ZolMathVector2D along = lines[0][1] - lines[0][0];
  // 45 degrees in the view and 90 of the view make 135 on the sheet, which is a slope of -1.
  EXPECT_NEAR(-1, along.GetY() / along.GetX(), 1e-3) << "at the same angle to its sides as in a level view";
}

TEST_F(AreaFillCreation, GeneratedEdgesBoundAreasAsFarAsTheyAreSeen)
{
  const auto part = ZolTake(new ZolFeatureObject("Part"));
  ZolDrawingDriver::SetGeneration(view, part, 0);
  const auto addEdge = [&](const ZolMathPoint2D& from, const ZolMathPoint2D& to) {
    const ZolPlaneLine line(from, to);
    return ZolDrawingDriver::AddGeneratedItem(view, &line, {}, part);
  };
  const ZolBaseUnknown_var bottom = addEdge({0, 0}, {40, 0}), right = addEdge({40, 0}, {40, 20});
  AddLine(view, {40, 20}, {0, 20});
  AddLine(view, {0, 20}, {0, 0});
  const ZolBaseUnknown_var middle = addEdge({20, 0}, {20, 20}), hidden = AddLine(view, {0, 10}, {40, 10});
  // This edge and the hidden line both cross the box. If either counted as boundary, the fill
  // would be smaller than 800.
  dynamic_cast<ZolGeneratedCurve*>(middle->GetImpl())->SetItemType('s');
  ZolDftVisPropertiesToolbox::SetShowMode(hidden, ZolHidden, 1);
  Start();
  Click(5, 5);
  EXPECT_EQ("800 hatched", GetFills());
  EXPECT_TRUE(ZolEngine::Undo());

  // They cannot be followed while the view is out of date.
  ZolDrawingDriver::SetViewState(view, 0, 0, 0);
  StartWithProfile();
  for (const ZolMathPoint2D& side : {ZolMathPoint2D(30, 20), {0, 5}}) ZolViewerDriver::Click(side);
  // With drawn lines alone in the selection the switch can be pressed, and two presses leave it as
  // it was.
  EXPECT_TRUE(ZolEngine::PressPalette("IsolateAgentResource"));
  EXPECT_TRUE(ZolEngine::PressPalette("IsolateAgentResource"));
  for (const ZolMathPoint2D& side : {ZolMathPoint2D(30, 0), {40, 5}}) ZolViewerDriver::Click(side);
  // Once generated edges are selected the switch can no longer be used, and the fill comes out
  // free.
  EXPECT_FALSE(ZolEngine::PressPalette("IsolateAgentResource"));
  Click(5, 5);
  EXPECT_EQ("800 hatched free", GetFills());
}

TEST_F(AreaFillCreation, AFillFollowsItsProfile)
{
  const Elements box = AddBox(view, {0, 0}, 40, 20);
  const ZolBaseUnknown_var island = AddCircle(view, {20, 10}, 5);
  Start();
  Click(5, 5);
  const ZolBaseUnknown_var fill = GetFill(view);
  // Updates the sides that still exist, then reads the fills. A deleted side is skipped, so this
  // also works at the end, when none is left.
  const auto follow = [&] {
    for (const ZolBaseUnknown_var& side : box)
      if (!side->IsNull()) ZolISpecObject_var(side)->UpdateState();
    return GetFills();
  };
  // With the right side alone at 60 the corners no longer meet, and the fill keeps its last area.
  // When the lower and upper side reach 60 too, it becomes 60 * 20 - 78.5, about 1121.
  Move(box[1], {60, 0}, {60, 20});
  EXPECT_EQ("721(2) hatched", follow()) << "open, so it stays";
  Move(box[0], {0, 0}, {60, 0});
  Move(box[2], {60, 20}, {0, 20});
  EXPECT_EQ("1121(2) hatched", follow());
  Delete(island);
  EXPECT_EQ("1200 hatched", follow());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("1121(2) hatched", follow());
  const std::string steps = GetUndoTitles();
  {
    // The inner block ends the turn before the titles are compared. An update that changes no fill
    // must not add a step.
    const ZolUserTurn turn;
    follow();
    ZolUndoRequest::Create("Update");
  }
  EXPECT_EQ(steps, GetUndoTitles()) << "it is what it was";

  // Carried away as a whole.
  for (const ZolBaseUnknown_var& element : {box[0], box[1], box[2], box[3], island})
    ZolSysDynamicCast<ZolFeatureObject>(element)->Transform({1, 0, 0, 1, 0, 40});
  EXPECT_EQ("1121(2) hatched", follow());
  // The point (5, 5) of the old place, 40 higher; it also lies outside the moved circle.
  EXPECT_TRUE(ZolIsInArea(ZolSysDynamicCast<ZolAreaFillObject>(fill)->GetArea(), {5, 45}));

  for (const ZolBaseUnknown_var& element : box) Delete(element);
  Delete(island);
  // Without any of its elements the fill keeps its area and follows nothing from then on.
  EXPECT_EQ("1121(2) hatched free", follow());
}

TEST_F(AreaFillCreation, AFillThatCannotBeMadeLeavesNothing)
{
  AddBox(view, {0, 0}, 40, 20);
  ZolPropertiesToolbar::Find()->Choose(DrwPatternDescription());
  Start();
  // This fails one creation only. Unlike a profile that is not found, it keeps the command
  // running, so that the user can click again.
  ZolDrwAreaFillCompute_R9::FailNextCreation();
  Click(5, 5);
  EXPECT_EQ("1 AreaFillCannotBeCreate", GetMessage());
  EXPECT_EQ("", GetFills());
  EXPECT_EQ("AutomaticDetection", GetState());
  ZolEngine::Escape();
  EXPECT_EQ("", GetUndoTitles());
  Start();
  Click(5, 5);
  EXPECT_EQ("800 hatched", GetFills());
}

TEST_F(AreaFillCreation, TheFirstTryIsAsExactAsTheSettingSays)
{
  const Elements box = AddBox(view, {0, 0}, 40, 20);
  // Leaves a gap of 0.01 at the corner, small enough for the profile to be filled under both
  // settings.
  Move(box[3], {0, 20}, {0, 0.01});
  for (const int mode : {0, 1}) {
    SetOption("ZolDrwAFOptimizationMode", mode);
    // Empties the record, so that the check below sees just the tolerances asked for by this
    // click.
    ZolDrwAreaFillCompute_R9::TakeAskedTolerances();
    Start();
    Click(5, 5);
    // With the setting at 0 a try with tolerance 1 comes before the one with 0; with 1 the command
    // asks for 0 at once.
    EXPECT_EQ(mode ? std::vector({0}) : std::vector({1, 0}), ZolDrwAreaFillCompute_R9::TakeAskedTolerances());
  }
  // The first fill does not stand in the way of a second one on the same profile.
  EXPECT_EQ("800 hatched, 800 hatched", GetFills());
}
