/*
 * Plays a user who picks several elements one after another in a dimension command, and checks
 * what has been made after the picks. The fixture draws four upright lines; the tests start a
 * command, click on the lines and compare short texts such as "[0: 30, 0: 40]", where the values
 * of a system stand in brackets. A click beside the geometry ends a command and keeps its result,
 * while Escape drops what it has added. Undo and redo go pick by pick while the command runs, but
 * one undo takes back the whole result after its end.
 */
#include "QuickDimensionTest.h"
#include "ZolAnnotationObject.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolError.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimSystem.h"
#include "ZolPathElement.h"
#include "ZolPlaneCurve.h"
#include "ZolSO.h"
#include "ZolSketchGeometry.h"
#include "ZolUndoRequest.h"
#include "ZolViewerDriver.h"

/** Vertical lines at 0, 30, 70 and 100, measured from one to the next. */
class SeveralPicksTest : public QuickDimensionTest {
protected:
  // The lines are 40 long, so that a single pick measures 40, and their gaps are 30, 40 and 30.
  // Many expected texts below are sums of these numbers, so a changed place here changes them too.
  SeveralPicksTest()
  {
    for (const double x : {0, 30, 70, 100}) AddLine({x, -50}, {x, -10});
  }
  static void Pick(std::initializer_list<double> lines)
  {
    // The height -30 is the middle of the lines, which go from -50 to -10. Each number is a click
    // of its own and so a step of its own for undo; the order given is the order of measuring.
    for (const double x : lines) Click({x, -30});
  }
  /** Where they are drawn. */
  static std::vector<Point> GetValues()
  {
    std::vector<Point> places;
    // Texts come in the order in which they are drawn. Tests compare the places before and after a
    // change by index and rely on that order staying the same.
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.kind == ZolRecordKind::Text) places.push_back(record.position);
    return places;
  }
  /** As the application does it. */
  void Shift(const ZolBaseUnknown_var& line, double by) const
  {
    const ZolEngine::Turn turn;
    // The undo command is created before the curve changes, so that one Undo brings the line back
    // with the dimensions that hang on it.
    ZolUndoCommand::Create("Geometry");
    // The element must be a curve object, because the result of the cast is used at once.
    auto* const curve = ZolSysDynamicCast<ZolCurveObject>(line);
    // The shift is along x only: a wall at 130 that is shifted by -30 stands at 100, and shifting
    // it by 30 puts it back.
    curve->SetCurve(curve->ShareCurve()->Transform(ZolMathTransformation2D(ZolMathVector2D(by, 0))));
    curve->UpdateState();
    // The system is updated last, when the curve already has its new place, so that its dimensions
    // are computed from that.
    ZolISpecObject_var(GetSystem())->Update();
  }
  /** Of the lines of the system, in its view. */
  std::string GetHeights() const
  {
    std::string heights;
    ZolListValZolBaseUnknown_var dimensions;
    GetSystem()->GetDimensions(dimensions);
    for (const ZolIDrwDimDimension_var dimension : dimensions) {
      Point first, second, middle;
      ZolIDrwDimDimensionLine_var line;
      dimension->GetDimLine(line);
      line->GetPoints(first, second, middle);
      // Heights are rounded to whole numbers, so that tiny differences in a turned view do not
      // show in the text.
      heights += std::to_string(std::lround(middle.GetY())) + " ";
    }
    // The last space becomes the end of the group: "20 30 " turns into "20 30; ", and several
    // groups can be strung together. The system must have at least one dimension, or there is no
    // last space to replace.
    return heights.replace(heights.size() - 1, 1, "; ");
  }
};

TEST_F(SeveralPicksTest, ThreePicksGiveADimensionSystem)
{
  // The same three picks in each mode. A chain measures from line to line, 30 - 0 and 70 - 30; the
  // other two measure from the first line, 30 - 0 and 70 - 0, and so share the same text.
  struct {
    ZolDrwDimMode mode;
    const char* system;
  } const modes[] = {{ZolDrwDimModeChained, "[0: 30, 0: 40]"},
                     {ZolDrwDimModeCumulated, "[0: 30, 0: 70]"},
                     {ZolDrwDimModeStacked, "[0: 30, 0: 70]"}};
  for (const auto& [mode, system] : modes) {
    SCOPED_TRACE(mode);
    Start("ZolDrwQuickDimCmd", mode);
    Pick({0, 30, 70});
    EXPECT_EQ(system, GetDimensions());
    // A click where no line is ends the command. The state is empty from then on, and the new
    // system is selected.
    Click({35, 40});
    EXPECT_EQ("", GetState());
    EXPECT_EQ(system, GetDimensions());
    EXPECT_EQ("DrwDimSystem", GetSelected());
    // After the end the three picks are one step. This also clears the sheet for the next mode.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("", GetDimensions());
  }
}

TEST_F(SeveralPicksTest, LinesLieAsFarApartOnTheSheetInEachScale)
{
  SetOption("DimSketch", 0);
  for (const double scale : {1.0, 0.1, 10.0}) {
    // AddLine draws into the current view, so the new view has to be set before the lines are
    // added.
    view = ZolDrawingDriver::AddView(sheet, 1, {0, 0}, 0, scale);
    // Dividing by the scale gives the same picture on the sheet each time. At scale 0.1 the line
    // for 30 stands at 300 in the view and is 400 long, but on the sheet it is at 30 and 40 long.
    // The clicks below can therefore use the same places for all scales.
    for (const double x : {0, 30, 70}) AddLine({x / scale, 0}, {x / scale, 40 / scale});
    Start("ZolDrwQuickDimCmd", ZolDrwDimModeStacked);
    for (const double x : {0, 30, 70}) Click({x, 20});
    Click({90, 90});
    // The finished command leaves its system selected, so the first selected path ends in it.
    const ZolIDrwDimSystem_var system =
        ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths().front()->GetLeafElement();
    ZolListValZolBaseUnknown_var dimensions;
    ASSERT_EQ(S_OK, system->GetDimensions(dimensions));
    // Height of the first value on the sheet; the next one is 10 further. A place is given in the
    // units of the view and is multiplied by the scale: at 0.1 the values lie at 50 and 150 in the
    // view, which makes 5 and 15.
    double expected = 5;
    for (const ZolIDrwDimDimension_var dimension : dimensions) {
      Point value;
      dimension->GetValuePosition(0, value);
      EXPECT_NEAR(expected, value.GetY() * scale, 1e-6) << scale;
      ZolIDrwDimDimensionLine_var line;
      dimension->GetDimLine(line);
      // With this representation the value moves out by another 10 on the sheet, whatever the
      // scale is: from 5 to 15 and from 15 to 25.
      line->SetRepresentation(2);
      dimension->GetValuePosition(0, value);
      EXPECT_NEAR(expected + 10, value.GetY() * scale, 1e-6) << "on its leader, " << scale;
      expected += 10;
    }
  }
}

TEST_F(SeveralPicksTest, AThirdPickGivesAFurtherDimensionOfTheSameType)
{
  AddLine({0, -80}, {100, -80});
  AddCircle({150, 0}, 10);
  AddCircle({200, 0}, 10);
  // The holes are picked on their rims, 10 to the right of the centers, but are measured from the
  // centers at 150 and 200: 50 between them, 120 and 170 from them to the edge at 30.
  const Point edge(30, -30), base(50, -80), hole(160, 0), otherHole(210, 0);
  struct {
    // The single mode goes on from the last pick, like a chain, but without a system: the holes
    // give 50, then the edge is measured from the second hole, 200 - 30 = 170. From the first
    // hole, as in the cumulated and stacked modes, it is 150 - 30 = 120. The level base cannot be
    // measured in the direction in which the holes are apart, so it is refused and the 50 stays.
    std::vector<Point> picks;
    ZolDrwDimMode mode;
    const char* dimensions;
    int refusals;
  } const cases[] = {{{edge, base, hole}, ZolDrwDimModeSingle, "4: 90", 1},
                     {{{0, -30}, edge, {70, -30}}, ZolDrwDimModeSingle, "0: 30, 0: 40", 0},
                     {{{0, -30}, edge, {70, -30}, {100, -30}}, ZolDrwDimModeSingle, "0: 30, 0: 40, 0: 30", 0},
                     // From a hole to an edge, in the direction in which the holes are apart
                     {{hole, otherHole, edge}, ZolDrwDimModeSingle, "0: 50, 0: 170", 0},
                     {{hole, otherHole, edge}, ZolDrwDimModeChained, "[0: 50, 0: 170]", 0},
                     {{hole, otherHole, edge}, ZolDrwDimModeCumulated, "[0: 50, 0: 120]", 0},
                     {{hole, otherHole, edge}, ZolDrwDimModeStacked, "[0: 50, 0: 120]", 0},
                     {{edge, hole, otherHole}, ZolDrwDimModeChained, "[0: 120, 0: 50]", 0},
                     {{hole, otherHole, base}, ZolDrwDimModeChained, "[0: 50]", 1}};
  for (const auto& [picks, mode, dimensions, refusals] : cases) {
    SCOPED_TRACE(testing::Message() << dimensions << " in mode " << mode);
    Start("ZolDrwQuickDimCmd", mode);
    for (const Point& pick : picks) Click(pick);
    EXPECT_EQ(dimensions, GetDimensions());
    EXPECT_EQ(refusals, ZolRaisedErrors::Count());
    // Errors add up until they are cleared; the next case has to count from zero.
    ZolRaisedErrors::Clear();
    Click({90, 40});
    EXPECT_EQ("", GetState());
    EXPECT_EQ(dimensions, GetDimensions());
    // Also in the single mode one undo removes all the dimensions that the command has made.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("", GetDimensions());
  }
}

TEST_F(SeveralPicksTest, ARefusedPickLeavesTheRedoAsItWas)
{
  AddPoint({30, 60});
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  Pick({0, 30, 70, 100});
  // Two undos take back 100 and 70, which leaves the distance from 0 to 30. The chain would go on
  // from the line at 30.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  // The point has the same x as that line, so the distance would be 0 and the pick is refused. It
  // must not count as a new step, since a new step would throw away the two that can be redone.
  Click({30, 60});  // right above the line
  EXPECT_EQ(1, ZolRaisedErrors::Count());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("[0: 30, 0: 40, 0: 30]", GetDimensions());
  EXPECT_TRUE(ZolEngine::Undo());
  // Picking 100 again gives the same as redoing it, because the chain ends at 70 again after the
  // undo.
  Pick({100});
  EXPECT_EQ("[0: 30, 0: 40, 0: 30]", GetDimensions());
  ZolEngine::Escape();
  EXPECT_EQ("", GetDimensions());
  ZolRaisedErrors::Clear();
}

TEST_F(SeveralPicksTest, WhenAMeasuredLineIsDeletedTheUserBeginsAnew)
{
  // The deleted line is the first that was picked, and it goes after one, two or three picks. It
  // is drawn anew in each round.
  for (const int picked : {1, 2, 3}) {
    SCOPED_TRACE(picked);
    const ZolBaseUnknown_var line = AddLine({-40, -50}, {-40, -10});
    Start("ZolDrwQuickDimCmd", picked < 3 ? ZolDrwDimModeSingle : ZolDrwDimModeChained);
    Pick({-40});
    if (picked > 1) Pick({0});
    if (picked > 2) Pick({30});
    // What the picks have made is kept as text, to be compared after the deletion has been undone.
    const std::string made = GetDimensions();
    Delete(line);
    EXPECT_EQ("CreateDim", GetState());
    Move({20, 40});
    // What is left after the deletion is not stated here. It is only read, so that the new
    // dimension can be expected behind it.
    const std::string left = GetDimensions();
    for (const double x : {30, 70}) Click({x, -48});  // clear of what is left
    EXPECT_EQ(0, ZolRaisedErrors::Count());
    // The next two picks count as the first and the second: 70 - 30 = 40. If they went on from
    // earlier picks, there would be more than this one new value.
    EXPECT_EQ((left.empty() ? "" : left + ", ") + (picked < 3 ? "0: 40" : "[0: 40]"), GetDimensions());
    // Three steps are taken back: the two new picks and then the deletion, which lies between the
    // picks in the same list of steps.
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_FALSE(line->IsNull());
    EXPECT_EQ(made, GetDimensions());
    // The steps from before the deletion still work: the last of the old picks can be undone and
    // redone.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(made, GetDimensions());
    ZolEngine::Escape();
    EXPECT_EQ("", GetDimensions());
    Delete(line);
  }
}

TEST_F(SeveralPicksTest, AnUndoAfterAMenuChoiceGivesBackWhatThePickBeforeHadMade)
{
  Start();
  Pick({0, 30});
  Choose("DiameterCylinder");
  EXPECT_EQ("11: 30", GetDimensions());
  // The second pick and the choice from the menu go back together, to the length of the first
  // line, 40. The move that follows must not bring either of them back.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("2: 40", GetDimensions());
  Move({-40, -20});
  EXPECT_EQ("2: 40", GetDimensions());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("11: 30", GetDimensions());
  Choose("RadiusCylinder");
  // Now two choices have been made since the second pick, and still one undo goes back to the
  // state before that pick.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("2: 40", GetDimensions());
  // The choice of the radius outlives the undo and applies to the new second pick: half of 70 is
  // 35.
  Pick({70});
  EXPECT_EQ("7: 35", GetDimensions()) << "remembered";
  ZolEngine::Escape();
  EXPECT_EQ("", GetDimensions());
  EXPECT_EQ(0, ZolRaisedErrors::Count());
}

TEST_F(SeveralPicksTest, ValuesOfASystemStayBetweenTheirSymbols)
{
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  Pick({0, 30, 70});
  Click({90, 40});
  ZolListValZolBaseUnknown_var dimensions;
  ZolIDrwDimSystem_var(ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths().front()->GetLeafElement())
      ->GetDimensions(dimensions);
  // The list counts from 1, and the loop reads the places 1 and 2, so the test stops here if there
  // are fewer.
  ASSERT_EQ(2, dimensions.Size());
  for (const int i : {1, 2}) {
    Point place;
    ZolIDrwDimDimension_var(dimensions[i])->GetValuePosition(0, place);
    // Each value is in the middle of its own gap: (0 + 30) / 2 = 15 and (30 + 70) / 2 = 50.
    EXPECT_EQ(i == 1 ? 15 : 50, place.GetX());
  }
}

TEST_F(SeveralPicksTest, TheStepsOfASystemAreUndoneAndRedone)
{
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  // What is there after the first, second, third and fourth pick; the index is the number of picks
  // less one.
  const std::string steps[] = {"2: 40", "[0: 30]", "[0: 30, 0: 40]", "[0: 30, 0: 40, 0: 30]"};
  Pick({0, 30, 70, 100});
  EXPECT_EQ(steps[3], GetDimensions());
  for (int i = 2; i >= 0; --i) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(steps[i], GetDimensions());
    // The mouse goes to a different place after each undo. Such moves must not make a step, or the
    // redos below would have nothing to redo.
    Move({10.0 * i, 20.0 + i});
  }
  for (int i = 1; i <= 3; ++i) {
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(steps[i], GetDimensions());
  }
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  // After two undos the chain ends at 30, so this pick measures 100 - 30 = 70. It is a new step,
  // and with it the steps that were undone are gone for good.
  Pick({100});
  EXPECT_EQ("[0: 30, 0: 70]", GetDimensions());
  EXPECT_FALSE(ZolEngine::Redo());
  ZolEngine::Escape();
  EXPECT_EQ("", GetDimensions());
}

TEST_F(SeveralPicksTest, WhatOthersHaveChangedMeanwhileIsUndoneInItsTurn)
{
  const ZolBaseUnknown_var line = AddLine({0, -80}, {100, -80});
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  Pick({0, 30, 70});
  // This line belongs to no dimension. Its deletion is still a step between the picks, so the
  // first undo brings it back and only the second one takes back the pick of 70.
  Delete(line);
  Move({35, 40});  // the system follows
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(line->IsNull());
  Move({35, 50});
  EXPECT_EQ("[0: 30, 0: 40]", GetDimensions());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[0: 30]", GetDimensions());

  Pick({70});
  const auto* const holder = dynamic_cast<ZolFeatureObject*>(view->GetImpl());
  // Children count from 1, so the count is also the index of the last one.
  Delete(holder->GetChild(holder->GetChildCount()));
  Pick({100});
  ASSERT_EQ(1, ZolRaisedErrors::Count());
  EXPECT_EQ("DimensionCanNotBeChained", ZolRaisedErrors::All()[0].key);
  // The refused pick has made no step, so this undo takes back the deletion, and the same pick is
  // accepted afterwards.
  EXPECT_TRUE(ZolEngine::Undo());
  Pick({100});
  EXPECT_EQ("[0: 30, 0: 40, 0: 30]", GetDimensions());
  ZolEngine::Escape();
  ZolRaisedErrors::Clear();
}

TEST_F(SeveralPicksTest, APickedSystemGetsFurtherDimensions)
{
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  Pick({0, 30, 70});
  Click({35, 40});
  Click({-100, 100});  // nothing is selected

  Start("ZolDrwQuickDimCmd", ZolDrwDimModeCumulated);
  // The click meets the dimension line of the chain, which was placed at height 40. In another
  // mode the chain stays as it is.
  Click({15, 40});
  EXPECT_EQ("[0: 30, 0: 40]", GetDimensions());
  ZolEngine::Escape();

  // The palette is tested by pressing one of its buttons, which succeeds only while it is shown.
  // The call is therefore a real press and not just a question.
  const auto isBarShown = [] { return ZolEngine::PressPalette("_RefElem"); };
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  EXPECT_TRUE(isBarShown());
  Click({15, 40});
  EXPECT_FALSE(isBarShown());
  // The chain goes on from its last line: 100 - 70 = 30.
  Pick({100});
  EXPECT_EQ("[0: 30, 0: 40, 0: 30]", GetDimensions());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[0: 30, 0: 40]", GetDimensions());
  EXPECT_FALSE(isBarShown());
  // The second undo takes back the pick of the system itself, so the palette for a first pick is
  // shown again.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(isBarShown());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(ZolEngine::Redo());
  Click({35, 60});
  EXPECT_EQ("", GetState());
  EXPECT_EQ("[0: 30, 0: 40, 0: 30]", GetDimensions());
}

TEST_F(SeveralPicksTest, TheValuesOfAChainGoAsideForALengthThatIsAddedOverThem)
{
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  Pick({0, 30, 70});
  Click({35, -50});  // where the lines end, so that the next dimension has its place at once
  const std::vector<Point> before = GetValues();
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  Click({15, -50});
  // From the last line at 70 back to 0 is 70, right across both older dimensions at the same
  // height. Their values have to move up by more than 1 to make room.
  Click({0, -50});
  EXPECT_EQ("[0: 30, 0: 40, 0: 70]", GetDimensions());
  for (const int i : {0, 1}) EXPECT_GT(GetValues()[i].GetY(), before[i].GetY() + 1) << i;
  ZolEngine::Escape();
}

TEST_F(SeveralPicksTest, WithoutThePickedSystemTheNextPickIsTheFirst)
{
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  Pick({0, 30, 70});
  Click({35, 40});
  // The system is fetched while it is still selected, because the next click empties the
  // selection.
  const ZolBaseUnknown_var system =
      ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths().front()->GetLeafElement();
  Click({-100, 100});  // nothing is selected

  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  Click({15, 40});
  Delete(system);
  // The command has lost the system that it was to continue, so this pick measures the line alone,
  // 40, and the next one begins a new chain with 100 - 70 = 30.
  Pick({70});
  EXPECT_EQ("2: 40", GetDimensions());
  EXPECT_TRUE(ZolEngine::PressPalette("_RefElem"));
  Pick({100});
  EXPECT_EQ("[0: 30]", GetDimensions());
  // Back go both picks and the deletion. The old system is then the picked one again, and the pick
  // of 100 adds to it.
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[0: 30, 0: 40]", GetDimensions());
  Pick({100});
  EXPECT_EQ("[0: 30, 0: 40, 0: 30]", GetDimensions());
  ZolEngine::Escape();
  EXPECT_EQ("[0: 30, 0: 40]", GetDimensions());
}

TEST_F(SeveralPicksTest, WhatCannotContinueIsRefusedWithoutATrace)
{
  AddCircle({150, 0}, 10);
  AddLine({0, -80}, {100, -80});
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  Pick({0});
  Click({50, -80});
  EXPECT_EQ("[4: 90]", GetDimensions());
  // An angle cannot be followed by a distance to a hole, so the pick is refused. The undo then
  // takes back the base line, which shows that the refusal has left no step of its own.
  Click({160, 0});
  EXPECT_EQ("[4: 90]", GetDimensions());
  ASSERT_EQ(1, ZolRaisedErrors::Count());
  EXPECT_EQ("DimensionCanNotBeChained", ZolRaisedErrors::All()[0].key);
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("2: 40", GetDimensions());
  Pick({70});
  EXPECT_EQ("[0: 70]", GetDimensions());
  ZolEngine::Escape();
  ZolRaisedErrors::Clear();
}

TEST_F(SeveralPicksTest, APointAloneShowsItsCoordinates)
{
  AddPoint({10, 20});
  Start("ZolDrwLengthDistanceDimCmd");
  Click({10, 20});
  // With the command for lengths a point gives no dimension, and the next click just ends it. The
  // command that is started next makes a coordinate dimension of the same point.
  Click({30, 40});
  EXPECT_EQ("", GetState());
  EXPECT_EQ("", GetSelected());
  Start();
  Click({10, 20});
  Click({30, 40});
  EXPECT_EQ("", GetState());
  EXPECT_EQ("DftCoordDimension", GetSelected());
}

TEST_F(SeveralPicksTest, TheFirstLineOfAStackStaysNearestToThePartOnEitherSide)
{
  // Without this the heights would not follow the mouse exactly, and they are compared as whole
  // numbers.
  SetOption("SnapToPaperGridSetting", 0);
  for (const double angle : {0.0, ZolPI / 6}) {
    SCOPED_TRACE(angle);
    // The turned view lies about 209 higher, so that its lines do not meet those of the first
    // round.
    const Point origin(0, 400 * angle);
    // From a place in the view to one on the sheet: the offset is added to the origin and turned
    // about it. In the first round both are zero and the place stays as it is.
    const auto place = [&](double x, double y) {
      return ZolMathTransformation2D(angle, origin, ZolMathTransformation2D::Rotation) *
             (origin + ZolMathVector2D(x, y));
    };
    if (angle > 0) {
      view = ZolDrawingDriver::AddView(sheet, 1, origin, angle);
      for (const double x : {0, 30, 70, 100}) AddLine({x, -50}, {x, -10});
    }
    Start("ZolDrwQuickDimCmd", ZolDrwDimModeStacked);
    for (const double x : {30, 70, 0, 100}) Click(place(x, -30));
    // The line that was made first lies at the mouse and the others follow at steps of 10 away
    // from the part: upwards above it, downwards below it.
    Move(place(50, 20));
    EXPECT_EQ("20 30 40; ", GetHeights());
    Move(place(50, -80));
    EXPECT_EQ("-80 -90 -100; ", GetHeights());
    Move(place(50, -85));
    EXPECT_EQ("-85 -95 -105; ", GetHeights());
    Click(place(50, -85));
    EXPECT_EQ("-85 -95 -105; ", GetHeights());
    // The drag goes 100 up across the part, from -85 to 15, and the order turns over: the first
    // line is again the one nearest to the part.
    Drag(place(40, -85), place(40, 15) - place(40, -85));
    EXPECT_EQ("15 25 35; ", GetHeights());
  }
}

TEST_F(SeveralPicksTest, CumulatedValuesDoNotCoverEachOther)
{
  // Only 3 beside the line at 30, so that the values for 30 and 33, both measured from 0, would
  // lie on each other.
  AddLine({33, -50}, {33, -10});
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeCumulated);
  Pick({0, 30, 70, 33});
  Click({50, 20});
  EXPECT_EQ("[0: 30, 0: 70, 0: 33]", GetDimensions());
  ZolListValZolBaseUnknown_var dimensions;
  GetSystem()->GetDimensions(dimensions);
  const auto getBox = [&](int i) { return ZolSysDynamicCast<ZolAnnotationObject>(dimensions[i])->GetBox(); };
  const auto getMiddle = [&](int i) { return getBox(i).At(0.5, 0.5); };
  EXPECT_NEAR(getMiddle(1).GetY(), getMiddle(2).GetY(), 0.001) << "there is room for both";
  // The third value has moved up by more than the height of a value, so the two boxes do not
  // touch.
  EXPECT_GT(getMiddle(3).GetY() - getMiddle(1).GetY(), getBox(1).height.Norm());
  // Once the other one is gone it comes nearer.
  Delete(dimensions[1]);
  EXPECT_NEAR(getMiddle(3).GetY(), getMiddle(2).GetY(), 0.001);
}

TEST_F(SeveralPicksTest, ASystemCanBeDraggedWhenItsLinesHaveComeTogether)
{
  const ZolBaseUnknown_var wall = AddLine({130, -50}, {130, -10});
  for (const ZolDrwDimMode mode : {ZolDrwDimModeChained, ZolDrwDimModeStacked, ZolDrwDimModeCumulated})
    for (const double first : {30, 130}) {
      Start("ZolDrwQuickDimCmd", mode);
      // The picks are 30, 100, 130 or the same backwards, so that the wall is once the last and
      // once the first of them.
      Pick({first, 100, 160 - first});
      Click({100, 20});
      // The wall comes from 130 to 100 and lies on another picked line, which leaves a length of 0
      // between them.
      Shift(wall, -30);
      const std::string before = GetHeights();
      EXPECT_TRUE(ZolViewerDriver::DragHandle("GroupHandle", {0, 10})) << mode;
      EXPECT_NE(before, GetHeights()) << mode << " from " << first;
      // The wall goes back and the system is deleted, so that the next round starts from the same
      // drawing.
      Shift(wall, 30);
      Delete(GetSystem());
    }
}

TEST_F(SeveralPicksTest, ValuesOfAChainGoAsideWhileItsLinesHaveChangedPlaces)
{
  const ZolBaseUnknown_var wall = AddLine({130, -50}, {130, -10});
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  Pick({0, 30, 70, 130});
  Click({50, 20});
  const std::vector<Point> before = GetValues();
  // The wall goes from 130 to 50, between the lines at 30 and 70. The last dimension now runs back
  // from 70 to 50, over the one before it.
  Shift(wall, -80);
  const std::vector<Point> aside = GetValues();
  for (std::size_t i = 0; i < before.size(); ++i) EXPECT_GT(aside[i].GetY(), before[i].GetY() + 1) << i;
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(before, GetValues());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(aside, GetValues());
}

TEST_F(SeveralPicksTest, HalvesAreStackedAndDraggedAsWholeDimensions)
{
  SetOption("SnapToPaperGridSetting", 0);
  // One layout for the half dimensions and one for the whole ones, which have to be equal.
  std::string layouts[2];
  for (std::string& layout : layouts) {
    Start("ZolDrwQuickDimCmd", ZolDrwDimModeStacked);
    Pick({0, 70});
    Choose("HalfDim");  // whole at the second time
    Pick({100});
    for (const Point& at : {Point(60, 20), Point(60, -90), Point(60, 30)}) {
      Move(at);
      layout += GetHeights();
    }
    Click({60, 30});
    layout += GetHeights();
    // A drag by 20 upwards moves both lines: 30 and 40 become 50 and 60.
    Drag({60, 30}, {0, 20});
    layout += GetHeights();
    Delete(GetSystem());
  }
  EXPECT_EQ("20 30; -90 -100; 30 40; 30 40; 50 60; ", layouts[0]);
  EXPECT_EQ(layouts[0], layouts[1]);
}

TEST_F(SeveralPicksTest, AllAnglesOfASystemLieOnTheChosenSide)
{
  const double degrees[] = {0, 30, 70, 100};
  for (const double angle : degrees)
    AddLine({0, 0}, {50 * std::cos(angle * ZolDegreeToRadian), 50 * std::sin(angle * ZolDegreeToRadian)});
  const auto pick = [&](int line) {
    const double angle = degrees[line] * ZolDegreeToRadian;
    Click({30 * std::cos(angle), 30 * std::sin(angle)});
  };
  // With the complement chosen after the second pick, the later angles follow it: 360 - 30 = 330,
  // 360 - 40 = 320 and 360 - 30 = 330 in a chain, and 330, 360 - 70 = 290 and 360 - 100 = 260 from
  // the first line. The closing bracket is added at the comparison.
  const std::pair<ZolDrwDimMode, const char*> modes[] = {{ZolDrwDimModeChained, "[4: 330, 4: 320, 4: 330"},
                                                         {ZolDrwDimModeStacked, "[4: 330, 4: 290, 4: 260"}};
  for (const auto& [mode, angles] : modes) {
    Start("ZolDrwQuickDimCmd", mode);
    pick(0);
    pick(1);
    Choose("pushCompl");
    pick(2);
    pick(3);
    EXPECT_EQ(angles + std::string("]"), GetDimensions());
    ZolEngine::Escape();
  }
}
