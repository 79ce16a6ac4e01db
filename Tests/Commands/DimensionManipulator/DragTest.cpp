/*
 * Drags a dimension by its handles, lines, value and symbols, and compares where the line and the
 * value end up. A typical test clicks to select, presses, moves and releases through the viewer
 * driver, and reads the result back as text with GetPlaces and GetHandles. The undo list is
 * checked beside it, because a drag has to leave one entry, however many dimensions it moved.
 * Tests that loop over cases share one drawing, so they undo, delete or click on an empty place in
 * between; where they do not, the numbers build on the case before.
 */
#include "DimensionManipulatorTest.h"
#include "ZolAnnSelection.h"
#include "ZolDimensionSystemObject.h"
#include "ZolDrwDimensionNotification.h"
#include "ZolEngine.h"
#include "ZolFrmLayout.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAnnFactory.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolIDrwTextProperties.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

typedef DimensionManipulatorTest DimensionDrag;

TEST_F(DimensionDrag, MovesTheLineOrTheValueByTheirHandles)
{
  Click({10, 20});
  const std::string before = GetHandles();
  EXPECT_EQ(R"(
DimTextBeforeEditor (14.9, 22.8)
DimTextAfterEditor (25.1, 22.8)
DimMoveValueHandle (20, 24.55)
DimMoveDimLineHandle (20, 20)
MoveOverRun1 (0, 22)
MoveOverRun2 (40, 22)
MoveBlanking1 (0, 2)
MoveBlanking2 (40, 2)
DimMoveLeaderHandle (0, 20)
DimMoveLeaderHandle (40, 20))",
            before);
  // The line moves only across itself, so of (5, 12) just the 12 counts: 20 + 12 = 32. The value
  // stays at x = 20.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("DimMoveDimLineHandle", {5, 12}));
  EXPECT_EQ("(40, 32) (20, 32)", GetPlaces(dimension));
  // The value slides along its line, so here the 5 counts and the 3 is dropped: 20 + 5 = 25.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("DimMoveValueHandle", {5, 3}));
  EXPECT_EQ("(40, 32) (25, 32)", GetPlaces(dimension));
  EXPECT_EQ("[Dimension Manipulation][Dimension Manipulation]", GetUndoTitles());
  const std::string after = GetHandles();
  EXPECT_NE(before, after);

  // The two drags are two steps. The first Undo takes back the slide of the value, the second the
  // move of the line, and the handles have to come back with them, since the dimension is still
  // selected.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("(40, 32) (20, 32)", GetPlaces(dimension));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(before, GetHandles());
  EXPECT_TRUE(ZolEngine::Redo() && ZolEngine::Redo());
  EXPECT_EQ(after, GetHandles());
}

// An extension line is held away from the dimension line, and that distance has to be kept during
// the drag. In the first case the cursor holds (0, -92), 12 below the line at -80, and goes up by
// 3: the line comes to -77 and not to the cursor's -89.
TEST_F(DimensionDrag, DoesNotJumpToTheCursorFromAnExtensionLine)
{
  SetOption("SnapToPaperGridSetting", 0);
  // The last one is slanted: its points are 50 apart in the direction (0.6, 0.8), so the line
  // moves along (-0.8, 0.6). The drag (-4, 3) is 5 in that direction and takes the line from 20 to
  // 25 away: (-30, -60) + (-20, 15) = (-50, -45).
  const struct {
    std::vector<Point> measured;
    Point line, grabbed;
    ZolMathVector2D by;
    const char* places;
  } cases[] = {{{{0, -100}, {40, -100}}, {20, -80}, {0, -92}, {0, 3}, "(40, -77) (20, -77)"},
               {{{0, -100}, {40, -100}}, {20, -80}, {40, -95}, {0, 3}, "(40, -77) (20, -77)"},
               {{{-60, -100}, {-30, -60}}, {-76, -88}, {-68, -94}, {-4, 3}, "(-50, -45) (-65, -65)"}};
  for (const auto& [measured, line, grabbed, by, places] : cases) {
    const ZolIDrwDimDimension_var added = Add(ZolDrwDimDistance, measured, line);
    Click(grabbed);
    Drag(grabbed, by);
    EXPECT_EQ(places, GetPlaces(added));
    // The next case may measure the same points, and the click has to find one dimension there,
    // not two.
    Delete(added);
  }
}

// The line turns about the centre by the angle that the cursor itself makes. Held at 20 from the
// centre and moved by 0.5, it turns by about 0.5 / 20 = 0.025, which moves the value, 40 away, by
// about 1. Reckoned from a place half as far out it would be 2, beyond the limit of 1.5.
TEST_F(DimensionDrag, ADiameterTurnsWithTheCursorWhereverItIsHeld)
{
  SetOption("SnapToPaperGridSetting", 0);
  const ZolIDrwDimDimension_var added = Add(ZolDrwDimDiameterCenter, {{0, -100}, {10, -100}}, {40, -100});
  added->Move({40, -100}, 0, 0);  // the value too
  const auto getValue = [&added] {
    Point place;
    added->GetValuePosition(0, place);
    return place;
  };
  const Point before = getValue();
  Click({20, -100});
  Drag({20, -100}, {0, 0.5});
  EXPECT_LT(getValue().DistanceTo(before), 1.5);
  EXPECT_GT(getValue().GetY(), before.GetY());
  EXPECT_TRUE(ZolEngine::Undo());
  // The handle may lie nearer to the centre, where the same move turns the line further. The limit
  // of 4 leaves room down to a distance of 5: 40 * 0.5 / 5 = 4.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("DimMoveDimLineHandle", {0, 0.5}));
  EXPECT_LT(getValue().DistanceTo(before), 4);
}

// A value on a leader is free in both directions. A press at (32, 29.7), close to the value's
// place (30, 30), has to take hold of it, and it gets the whole drag: (30, 30) + (5, 7) = (35,
// 37). The dimension line stays at 20.
TEST_F(DimensionDrag, MovesAValueOnItsLeaderByTheLineUnderIt)
{
  SetOption("DimMoveSubPart", 1);
  ZolIDrwDimDimensionLine_var line;
  dimension->GetDimLine(line);
  // Slides the value to x = 27 first, so that there is an earlier shift for the change of
  // representation to drop. If it were kept, the value would not come to (30, 30).
  dimension->Move({27, 20}, 1, 0);
  line->SetRepresentation(2);
  EXPECT_EQ("(40, 20) (30, 30)", GetPlaces(dimension)) << "what it was slid along its former line is over";
  Click({10, 20});
  Drag({32, 29.7}, {5, 7});
  EXPECT_EQ("(40, 20) (35, 37)", GetPlaces(dimension));
}

// The dimension is deleted between the press and the release. The move and the release after that
// reach a drag that has lost its dimension, and no handles may be left behind.
TEST_F(DimensionDrag, EndsWithItsDimension)
{
  Click({10, 20});
  // The press acts where the cursor is, so the cursor is brought there first.
  ZolViewerDriver::MoveTo(ToSheet({10, 20}));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ToSheet({15, 30}));
  Delete(dimension);
  ZolViewerDriver::MoveTo(ToSheet({15, 40}));
  ZolViewerDriver::Release();
  EXPECT_EQ("", GetHandles());
}

// The text hangs 4 above the dimension line. It has to follow at each step of the drag and not
// just at the release, both in its own position and in what is drawn.
TEST_F(DimensionDrag, ShowsWhatHangsOnTheDimensionFollowIt)
{
  const ZolIDrwText_var text = AddText({20, 24});
  ASSERT_EQ(S_OK,
            text->CreateAssociativePosition(dimension, 0, 1, ZolAssOnAnnotation, ZolAssOnDimensionLine));
  const ZolMathPoint2D before = ZolViewerDriver::RecordsOf(text).back().position;
  Click({10, 20});
  ZolViewerDriver::MoveTo(ToSheet({10, 20}));
  ZolViewerDriver::Press();
  // At y = 25 the text is due at 25 + 4 = 29, and its drawing 25 - 20 = 5 above where it was
  // before.
  for (const double y : {25, 30, 35}) {
    ZolViewerDriver::MoveTo(ToSheet({10, y}));
    EXPECT_POINT(20, y + 4, text->GetPosition());
    EXPECT_POINT(before.GetX(), before.GetY() + y - 20, ZolViewerDriver::RecordsOf(text).back().position);
  }
  ZolViewerDriver::Release();
  // One Undo brings the text back too, although only the dimension was dragged.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_POINT(20, 24, text->GetPosition());
}

// One of two selected dimensions is dragged, and the other has to make the change in its own
// terms. What is passed on is the shift, the growth of the radius or the angle of the turn, rather
// than the place of the cursor.
TEST_F(DimensionDrag, TakesAlongWhatIsSelectedWithIt)
{
  // In the first case the drag (0, 5) runs along the second line, which is upright, so that one
  // stays at x = 95. For the angles the held place goes from (48, 14) to (72, 21) off the centre,
  // a radius of 50 to 75. The second angle gets the same 25 more; the bare vector would have
  // brought its own place (14, 48) to (38, 55), a radius of only about 67.
  const struct {
    ZolDrwDimType type;
    std::vector<Point> measured[2];
    Point grabbed[2];
    ZolMathVector2D by;
    const char* places[2];
  } cases[] = {{ZolDrwDimDistance,
                {{{0, -100}, {40, -100}}, {{85, 0}, {85, 30}}},
                {{10, -80}, {95, 5}},
                {0, 5},
                {"(40, -75) (20, -75)", "(95, 30) (95, 15)"}},
               {ZolDrwDimDistance,
                {{{0, -140}, {40, -140}}, {{85, -40}, {125, -40}}},
                {{10, -130}, {95, -20}},
                {0, 5},
                {"(40, -125) (20, -125)", "(125, -15) (105, -15)"}},
               {ZolDrwDimAngle,  // the radius grows
                {{{-90, 0}, {-50, 0}, {-90, 40}}, {{-90, 60}, {-50, 60}, {-90, 100}}},
                {{-42, 14}, {-76, 108}},
                {24, 7},
                {"(-90, 75) (-36.967, 53.033)", "(-90, 135) (-36.967, 113.033)"}},
               {ZolDrwDimRadiusCenter,  // the line turns
                {{{-60, -40}, {-20, -40}}, {{-60, -130}, {-60, -100}}},
                {{-30, -40}, {-60, -110}},
                {-30, 30},
                {"(-60, 0) (-60, -20)", "(-90, -130) (-75, -130)"}},
               {ZolDrwDimDiameterCenter,
                {{{150, 0}, {190, 0}}, {{150, 90}, {190, 90}}},
                {{170, 0}, {150, 110}},
                {-20, 20},
                {"(150, 40) (150, 0)", "(110, 90) (150, 90)"}}};
  // In the radius case the cursor goes from (30, 0) to (0, 30) off the centre, a quarter turn. The
  // other radius points up and turns by the same quarter to the left, so its end goes from (-60,
  // -100) to (-90, -130).
  for (const auto& [type, measured, grabbed, by, places] : cases) {
    const ZolIDrwDimDimension_var all[] = {Add(type, measured[0], grabbed[0]),
                                           Add(type, measured[1], grabbed[1])};
    const std::string before = GetPlaces(all[0]) + GetPlaces(all[1]);
    Select({grabbed[0], grabbed[1]});
    const std::string handles = GetHandles();
    // A click without a move on one that is already selected must neither drop the other from the
    // selection nor leave a step for Undo.
    Click(grabbed[0]);
    EXPECT_EQ(handles, GetHandles());
    EXPECT_EQ("", GetUndoTitles());

    Drag(grabbed[0], by);
    for (const int i : {0, 1}) EXPECT_EQ(places[i], GetPlaces(all[i])) << "type " << type;
    EXPECT_EQ("[Dimension Manipulation]", GetUndoTitles());
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(before, GetPlaces(all[0]) + GetPlaces(all[1]));
    EXPECT_EQ(handles, GetHandles());
  }
}

// Two chained dimensions are dragged by one of them, and both move. With both selected, the system
// must still not be moved once for each: 20 + 12 = 32, not 44.
TEST_F(DimensionDrag, MovesASystemAsAWhole)
{
  const ZolIDrwDimDimension_var next = Add(ZolDrwDimDistance, {{40, 0}, {70, 0}}, {50, 20});
  const auto system = ZolTake(new ZolDimensionSystemObject(ZolDimensionSystemObject::Chained));
  dynamic_cast<ZolViewObject*>(view->GetImpl())->AddChild(system);
  for (const auto& member : {dimension, next}) system->AddDimension(member, nullptr, 0, 0, 1);
  const int picksDimensions = 0;
  ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")
      ->WritePreference("DrwPrefDimSystemSel", &picksDimensions);
  Select({{10, 20}, {47, 20}});
  Drag({47, 20}, {0, 12});  // once, although both are selected
  EXPECT_EQ("(40, 32) (20, 32)", GetPlaces(dimension));
  EXPECT_EQ("(70, 32) (55, 32)", GetPlaces(next));
  EXPECT_EQ("[Dimension Manipulation]", GetUndoTitles());
  // A click on an empty place clears the selection, so only the first dimension is held next. Its
  // value slides alone, 20 + 5 = 25, and the line and the other value keep their places.
  Click({-190, -170});
  Click({10, 32});
  EXPECT_TRUE(ZolViewerDriver::DragHandle("DimMoveValueHandle", {5, 3}));
  EXPECT_EQ("(40, 32) (25, 32)", GetPlaces(dimension));
  EXPECT_EQ("(70, 32) (55, 32)", GetPlaces(next));
}

// Being selected together does not tie the dimension to the text. The first drag moves the
// dimension from 20 to 25. The second starts on the text, and the dimension must stay at 25
// instead of going on to 30.
TEST_F(DimensionDrag, LeavesTextsThatAreSelectedWithIt)
{
  AddText(60, 0);
  Select({{10, 20}, {65, -1}});
  Drag({10, 20}, {0, 5});
  EXPECT_EQ("(40, 25) (20, 25)", GetPlaces(dimension));
  Drag({65, -1}, {0, 5});
  EXPECT_EQ("(40, 25) (20, 25)", GetPlaces(dimension));
}

// Another command starts while the button is still down. The drag has to end at that moment, not
// at the release, and its change has to be announced once.
TEST_F(DimensionDrag, IsOverWhenItsAgentGoes)
{
  struct Listener : ZolEventSubscriber {
    void OnDimension(const char*, void*, ZolNotification*, void*, int) { ++heard; }
    int heard = 0;
  };
  const auto listener = ZolTake(new Listener);
  listener->AddCallback(ZolFrmLayout::GetCurrentLayout(), ZolDrwDimensionNotification::ClassName(),
                        &Listener::OnDimension);
  Click({10, 20});
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ToSheet({10, 30}));
  EXPECT_EQ("(40, 30) (20, 30)", GetPlaces(dimension));
  // During the drag the handles are hidden and nothing is announced yet, though the line already
  // stands at 30.
  EXPECT_EQ("", GetHandles());
  EXPECT_EQ(0, listener->heard);
  ZolEngine::Start("Zol2DBaseTextCmd");
  EXPECT_EQ(1, listener->heard);
  // This release comes after the drag has ended. The count of 2 below, one for the drag and one
  // for the Move, shows that neither it nor Escape announced anything more.
  ZolViewerDriver::Release();
  ZolEngine::Escape();
  dimension->Move({20, 40}, 2, 0);
  EXPECT_EQ(2, listener->heard);
}

TEST_F(DimensionDrag, APressOnASymbolInvertsIt)
{
  SetOption("ChangeSymbolMod", 0);  // else a handle covers it
  ZolIDrwDimDimensionLine_var line;
  dimension->GetDimLine(line);
  const struct {
    int before;
    Point symbol;
    unsigned modifiers;
    int after;
  } cases[] = {{0, {2.6, 20}, 0, 2},
               {1, {2.6, 20}, 0, 2},
               {2, {-2.6, 20}, ZolMouseEvent::Control, 3},
               {3, {2.6, 20}, ZolMouseEvent::Control, 2},
               {3, {42.6, 20}, ZolMouseEvent::Control, 1}};
  for (const auto& [before, symbol, modifiers, after] : cases) {
    line->SetSymbolState(before);
    Click({20, 20});
    ZolViewerDriver::SetModifiers(modifiers);
    Click(symbol);
    ZolViewerDriver::SetModifiers(0);
    // Starts at a value that no case expects, so a call that leaves it alone is noticed.
    int state = -1;
    line->GetSymbolState(state);
    EXPECT_EQ(after, state) << before;
    EXPECT_EQ("[Dimension Manipulation]", GetUndoTitles());
    EXPECT_TRUE(ZolEngine::Undo());
    Click({-190, -170});
  }
}

// A pull on a symbol moves neither the line nor the handles, but it must not cut the handles off
// from the dimension either. That is why the dimension is moved by a call afterwards: the handle
// of the line has to turn up at the new height of 30.
TEST_F(DimensionDrag, HandlesFollowAfterASymbolWasPulled)
{
  SetOption("ChangeSymbolMod", 0);
  Click({20, 20});
  const std::string before = GetHandles();
  Drag({2.6, 20}, {5, 5});
  EXPECT_EQ("(40, 20) (20, 20)", GetPlaces(dimension));
  EXPECT_EQ(before, GetHandles());
  dimension->Move({20, 30}, 2, 0);
  EXPECT_NE(std::string::npos, GetHandles().find("DimMoveDimLineHandle (20, 30)")) << GetHandles();
}

// The cases build on one another, as nothing is undone. The lengths start at 2, and a drag changes
// both extension lines unless Control is held. An overrun stops at 0: after 8 and 5, a drag by -6
// gives 2 and 0, not -1. A blanking may go below zero: 2 - 5 = -3.
TEST_F(DimensionDrag, ChangesOverrunsAndBlankings)
{
  ZolIDrwDimExtensionLine_var lines;
  dimension->GetExtLine(lines);
  const struct {
    const char* handle;
    double by;
    unsigned modifiers;
    double overruns[2], blankings[2];
  } cases[] = {{"MoveOverRun1", 3, 0, {5, 5}, {2, 2}},
               {"MoveOverRun1", 3, ZolMouseEvent::Control, {8, 5}, {2, 2}},
               {"MoveOverRun2", -6, 0, {2, 0}, {2, 2}},
               {"MoveBlanking2", -5, 0, {2, 0}, {-3, -3}}};
  for (const auto& [handle, by, modifiers, overruns, blankings] : cases) {
    Click({10, 20});
    ZolViewerDriver::SetModifiers(modifiers);
    // The 1 goes across the extension line and must not count.
    EXPECT_TRUE(ZolViewerDriver::DragHandle(handle, {1, by}));
    ZolViewerDriver::SetModifiers(0);
    double first = 0, second = 0;
    lines->GetOverruns(first, second);
    EXPECT_NEAR(overruns[0], first, 1e-4) << handle;
    EXPECT_NEAR(overruns[1], second, 1e-4) << handle;
    lines->GetBlankings(first, second);
    EXPECT_NEAR(blankings[0], first, 1e-4) << handle;
    EXPECT_NEAR(blankings[1], second, 1e-4) << handle;
  }
  EXPECT_EQ(
      "[Dimension Manipulation][Dimension Manipulation][Dimension Manipulation][Dimension Manipulation]",
      GetUndoTitles());
}

// The extension line carries on the circle, so its lengths run along the arc. In the first case
// the line stands straight above the centre, where the arc goes to the left, and (-3, 0) adds 3 to
// the overrun of 2. In the last case the arc goes up and to the left, about along (-2, 2), whose
// length of 2.83 turns 2 into 4.8.
TEST_F(DimensionDrag, ChangesExtensionLinesThatAreArcs)
{
  // The lower right quarter of a circle, measured above its end or below its beginning.
  const struct {
    Point centre;
    ZolMathVector2D line;
    const char* handle;
    ZolMathVector2D by;
    double overrun, blanking;
  } cases[] = {{{-140, -100}, {0, 15}, "MoveOverRun1", {-3, 0}, 5, 2},
               {{-70, -100}, {0, 15}, "MoveBlanking1", {0, 3}, 2, 5},
               {{0, -100}, {-10, -11}, "MoveOverRun1", {-2, 2}, 4.8, 2}};
  for (const auto& [centre, line, handle, by, overrun, blanking] : cases) {
    const double place[] = {centre.GetX(), centre.GetY()},
                 at[] = {centre.GetX() + line.GetX(), centre.GetY() + line.GetY()};
    const Point onArc = centre + ZolMathVector2D(20, 0);
    ZolAnnSelection arc(view, ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(place, 20, -ZolPI / 2, 0)),
                        &onArc, ZolAnnInfo(2), ZolAnnConfiguration::AnnBSFConfig);
    ZolAnnSelection* measured[] = {&arc};
    const ZolIDrwDimDimension_var radius = ZolTake(ZolIAnnFactory_var(view)->CreateDimension(
        ZolDrwDimRadiusCenter, measured, 1, at, 0, 0, nullptr, 1, 0));
    ZolIDrwDimExtensionLine_var lines;
    radius->GetExtLine(lines);
    Click(centre + line);
    EXPECT_TRUE(ZolViewerDriver::DragHandle(handle, by)) << GetHandles();
    double lengths[4];
    lines->GetOverruns(lengths[0], lengths[1]);
    lines->GetBlankings(lengths[2], lengths[3]);
    // The drag is straight and the extension line is curved, so the lengths agree only roughly.
    EXPECT_NEAR(overrun, lengths[0], 0.2) << handle;
    EXPECT_NEAR(blanking, lengths[2], 0.2) << handle;

    // A command that changes the selected dimension has to bring other handles, and Undo the
    // former ones, without a new selection.
    const std::string handles = GetHandles();
    ZolEngine::Start("ZolDrwDimRadDiaSwitchCmd");
    ZolViewerDriver::MoveTo(ToSheet(centre + line));
    EXPECT_NE(handles, GetHandles());
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(handles, GetHandles());
    Click({-190, -170});
  }
}

// The line goes through (11, 11) off the centre, so its ends lie at 45 and 225 degrees. The arc
// covers only -90 to 0 degrees, which leaves both ends in need of an extension line. With 2 both
// have handles, with 1 only the second.
TEST_F(DimensionDrag, OfADiameterWithOneSymbolOneExtensionLineHasHandles)
{
  const double centre[] = {-140, -100}, at[] = {-129, -89};
  const Point onArc(-120, -100);
  ZolAnnSelection arc(view, ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(centre, 20, -ZolPI / 2, 0)),
                      &onArc, ZolAnnInfo(2), ZolAnnConfiguration::AnnBSFConfig);
  ZolAnnSelection* measured[] = {&arc};
  const ZolIDrwDimDimension_var diameter = ZolTake(ZolIAnnFactory_var(view)->CreateDimension(
      ZolDrwDimDiameterCenter, measured, 1, at, 0, 0, nullptr, 1, 0));
  ZolIDrwDimDimensionLine_var line;
  diameter->GetDimLine(line);
  for (const int symbols : {2, 1}) {
    line->SetOneSymbol(symbols);
    Click({-129, -89});
    const std::string handles = GetHandles();
    for (const char* const handle : {"MoveOverRun", "MoveBlanking"}) {
      EXPECT_EQ(symbols == 2, handles.find(handle + std::string("1")) != std::string::npos) << handles;
      EXPECT_NE(std::string::npos, handles.find(handle + std::string("2"))) << handles;
    }
    Click({-190, -170});
  }
}

// The handles are compared by their places in the view, which stay the same only if the handles go
// along when the view is shifted or turned.
TEST_F(DimensionDrag, HandlesFollowTheView)
{
  Click({10, 20});
  const std::string before = GetHandles();
  const ZolIDftViewPositioning_var place = view;
  place->SetPosition({110, 50});
  EXPECT_EQ(before, GetHandles());
  place->SetAngle(ZolPI / 2);
  EXPECT_EQ(before, GetHandles());

  // The drag is given on the sheet. After the quarter turn the view's upward direction points to
  // the left there, so -3 adds 3 to the overrun of 2. The 1 runs along the dimension line and is
  // dropped.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("MoveOverRun1", {-3, 1}));  // upwards in the view
  ZolIDrwDimExtensionLine_var lines;
  dimension->GetExtLine(lines);
  double first = 0, second = 0;
  lines->GetOverruns(first, second);
  EXPECT_NEAR(5, first, 1e-4);
}

// The handles around the value depend on its size. They are compared with those of a new
// selection, so the test needs no fixed numbers for the larger font.
TEST_F(DimensionDrag, HandlesFollowTheSizeOfTheValue)
{
  Click({10, 20});
  {
    // The turn ends with this block, and the handles are read only after that.
    const ZolEngine::Turn turn;
    const ZolIDrwTextProperties_var value = dimension;
    value->SetFontSize(9);
    value->Refresh(0);
  }
  const std::string handles = GetHandles();
  Click({-190, -170});
  Click({10, 20});
  EXPECT_EQ(GetHandles(), handles);
}

// The drag is (5, 6) in each case, and the handle decides which part of it counts: the value's
// handle keeps the 5, the line's handle the 6. In the first case the value sits in the middle of
// the hanging part, from (40, 20) to (50, 30). The far end goes to (55, 36), so the new middle is
// (47.5, 28).
TEST_F(DimensionDrag, MovesWhatHangsOnTheLine)
{
  ZolIDrwDimDimensionLine_var line;
  dimension->GetDimLine(line);
  const struct {
    int representation;
    const char* handle;
    const char *before, *after;
  } cases[] = {{1, "DimMove2dPartHandle", "(40, 20) (45, 25)", "(40, 20) (47.5, 28)"},
               {2, "DimMoveLeaderHandle", "(40, 20) (30, 30)", "(40, 20) (35, 36)"},
               {2, "DimMoveValueHandle", "(40, 20) (30, 30)", "(40, 20) (35, 30)"},
               {2, "DimMoveDimLineHandle", "(40, 20) (30, 30)", "(40, 26) (30, 36)"},
               {3, "DimMoveLeaderHandle", "(40, 20) (45, 25)", "(40, 20) (50, 25)"}};
  SetOption("ChangeSymbolMod", 0);  // their handles have the name of the leader's
  for (const auto& [representation, handle, before, after] : cases) {
    line->SetRepresentation(representation);
    Click({10, 20});
    EXPECT_EQ(before, GetPlaces(dimension));
    EXPECT_TRUE(ZolViewerDriver::DragHandle(handle, {5, 6}));
    EXPECT_EQ(after, GetPlaces(dimension)) << representation << handle;
    EXPECT_EQ("[Dimension Manipulation]", GetUndoTitles());
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(before, GetPlaces(dimension));
    Click({-190, -170});
  }
}

// Whether the line itself or the part that hangs on it is held, both move together, and the value
// keeps its distance of (5, 5) from the second end. The 3 sideways in the second case is dropped.
// For the angle the radius grows from 50 to 75, which takes the value from 55 to 80.
TEST_F(DimensionDrag, WhatHangsOnTheLineGoesAlong)
{
  const std::vector<Point> length{{0, -100}, {40, -100}}, angle{{-90, 0}, {-50, 0}, {-90, 40}};
  const struct {
    ZolDrwDimType type;
    std::vector<Point> measured;
    Point line;
    int representation;
    Point grabbed;
    ZolMathVector2D by;
    const char *before, *after;
  } cases[] = {
      {ZolDrwDimDistance,
       length,
       {0, -80},
       1,
       {10, -80},
       {0, 5},
       "(40, -80) (45, -75)",
       "(40, -75) (45, -70)"},
      {ZolDrwDimDistance,
       length,
       {0, -80},
       3,
       {10, -80},
       {3, 5},
       "(40, -80) (45, -75)",
       "(40, -75) (45, -70)"},
      {ZolDrwDimDistance,
       length,
       {0, -80},
       1,
       {42, -78},
       {0, 5},
       "(40, -80) (45, -75)",
       "(40, -75) (45, -70)"},
      {ZolDrwDimDistance,
       length,
       {0, -80},
       3,
       {44, -74},
       {0, 5},
       "(40, -80) (45, -75)",
       "(40, -75) (45, -70)"},
      {ZolDrwDimAngle, angle, {-40, 0}, 3, {-42, 14}, {24, 7}, "(-90, 50) (-85, 55)", "(-90, 75) (-85, 80)"}};
  for (const auto& [type, measured, at, representation, grabbed, by, before, after] : cases) {
    SCOPED_TRACE(testing::Message() << "type " << type << ", representation " << representation);
    // Hides the fixture's member of the same name, which stays as it is.
    const ZolIDrwDimDimension_var dimension = Add(type, measured, at);
    ZolIDrwDimDimensionLine_var line;
    dimension->GetDimLine(line);
    line->SetRepresentation(representation);
    EXPECT_EQ(before, GetPlaces(dimension));
    Click(grabbed);
    Drag(grabbed, by);
    EXPECT_EQ(after, GetPlaces(dimension));
    Click({-190, -170});
    Delete(dimension);
  }
}

// The line is an arc about the centre of the measured one, 50 away from it. It is held at 45
// degrees and pulled straight outwards by 10, so its radius has to become 60.
TEST_F(DimensionDrag, ALineAlongACurveFollowsTheCursor)
{
  const double centre[] = {-100, 0};
  const Point onArc(-100, 40);
  ZolAnnSelection arc(view, ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(centre, 40, 0, ZolPI)), &onArc,
                      ZolAnnInfo(2), ZolAnnConfiguration::AnnBSFConfig);
  ZolAnnSelection* measured[] = {&arc};
  const double at[] = {-100, 50};
  const ZolIDrwDimDimension_var length = ZolTake(ZolIAnnFactory_var(view)->CreateDimension(
      ZolDrwDimLengthCurvilinear, measured, 1, at, 0, 0, nullptr, 1, 0));
  ZolIDrwDimDimensionLine_var line;
  length->GetDimLine(line);
  for (const int representation : {0, 1}) {
    line->SetRepresentation(representation);
    // Puts the line back to 50, since the round before left it at 60.
    length->Move({-100, 50}, 2, 0);
    const double slope = std::sqrt(0.5);
    Click({-100 + 50 * slope, 50 * slope});
    Drag({-100 + 50 * slope, 50 * slope}, {10 * slope, 10 * slope});
    Point first, second, third;
    line->GetPoints(first, second, third);
    EXPECT_NEAR(60, first.DistanceTo({-100, 0}), 0.1) << representation;
    Click({-190, -170});
  }
}

// Both angles have a radius of 50 about (-90, 0). The held place (14, 48) is 50 away too, and half
// of it more makes 75, which both have to reach. Adding the drag (7, 24) to the first value, at
// 22.5 degrees, would give only about 68.
TEST_F(DimensionDrag, ASystemOfAnglesStaysUnderTheCursor)
{
  const ZolIDrwDimDimension_var first = Add(ZolDrwDimAngle, {{-90, 0}, {-50, 0}, {-50, 40}}, {-40, 0}),
                                next = Add(ZolDrwDimAngle, {{-90, 0}, {-50, 40}, {-90, 40}}, {-40, 0});
  const auto system = ZolTake(new ZolDimensionSystemObject(ZolDimensionSystemObject::Chained));
  dynamic_cast<ZolViewObject*>(view->GetImpl())->AddChild(system);
  for (const auto& member : {first, next}) system->AddDimension(member, nullptr, 0, 0, 1);
  // Far from the first one's value, on which the system is reckoned.
  const ZolMathVector2D grabbed(14, 48);
  Click(Point(-90, 0) + grabbed);
  Drag(Point(-90, 0) + grabbed, grabbed * 0.5);
  for (const auto& member : {first, next}) {
    Point value;
    member->GetValuePosition(0, value);
    EXPECT_NEAR(75, value.DistanceTo({-90, 0}), 0.1);
  }
}

// The leader is held and not the value, so the drag has to carry the line. Whatever angle the
// leader snaps to on the way, the line must go up by the whole 12.
TEST_F(DimensionDrag, ALineStaysWithTheCursorWhileItsLeaderSnaps)
{
  SetOption("DimMoveSubPart", 1);
  SetOption("RotSnapAuto", 1);
  ZolIDrwDimDimensionLine_var line;
  dimension->GetDimLine(line);
  line->SetRepresentation(2);
  line->SetLeaderAngle(40);
  Click({10, 20});
  Point value;
  dimension->GetValuePosition(0, value);
  // At 0.4 of the way to the value the cursor is on the leader, clear of both the dimension line
  // and the value.
  const Point onLeader = Point(20, 20) + (value - Point(20, 20)) * 0.4;
  ViewTest::Drag(ToSheet(onLeader), {0, 12}, 12);
  // Only the end of the line is compared, which is the first 8 characters. The place of the value
  // depends on the snapping.
  EXPECT_EQ("(40, 32)", GetPlaces(dimension).substr(0, 8));
}

// The pull makes the line longer beyond the extension line, which itself stays at x = 40. Its
// overrun handle must not go out with the new end of the line.
TEST_F(DimensionDrag, ABentLineGetsLongerBeyondItsExtensionLines)
{
  SetOption("ChangeSymbolMod", 0);  // their handles have the name of the leader's
  ZolIDrwDimDimensionLine_var line;
  dimension->GetDimLine(line);
  line->SetRepresentation(3);
  Click({10, 20});
  EXPECT_TRUE(ZolViewerDriver::DragHandle("DimMoveLeaderHandle", {5, 0}));
  EXPECT_NE(std::string::npos, GetHandles().find("MoveOverRun2 (40, 22)")) << GetHandles();
}
