/*
 * Tests what the user can choose while a dimension is being made in a drawing view: the measuring
 * mode and its direction, radius or diameter, half dimensions, the sector of an angle, typed
 * values and texts. A test draws lines, points and circles, starts the command, clicks on them and
 * compares GetDimensions, which gives a type number and a value for each dimension. Choices come
 * from the palette through PressPalette or from the menu through Choose. Many tests then undo,
 * lock the view, delete an element or start again, to see which choices are kept and which are
 * forgotten.
 */
#include "DimFace.h"
#include "QuickDimensionTest.h"
#include "TestCommand.h"
#include "Zol2DDimension.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolError.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimToleranceAlphaNum.h"
#include "ZolIDrwDimValue.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIDrwTextProperties.h"
#include "ZolISpecObject.h"
#include "ZolNeighboursDriver.h"
#include "ZolPlaneCurve.h"
#include "ZolSO.h"
#include "ZolSktAgentFactory.h"
#include "ZolViewerDriver.h"

/** How dimensions are measured, and what is remembered of it. */
class ChoicesTest : public QuickDimensionTest {
protected:
  /** From a field of the tool palette; nothing when it is not shown. */
  static std::optional<double> ReadNumber(const char* agent)
  {
    // Works on a copy of the set of shown objects and takes the first field whose name fits. The
    // cast gives null for other objects, so it has to be tested before the name is read.
    const ZolSO shown = *ZolFrmEditor::GetCurrentEditor()->GetSDO();
    for (int i = 0; i < shown.GetSize(); ++i)
      if (auto* const field = dynamic_cast<Zol2DDimension*>(shown[i]); field && field->GetName() == agent)
        return field->GetValue();
    return {};
  }
  /** Which item of the bar with the measuring modes is pressed, from 1. */
  static int GetPressedMode()
  {
    const ZolSO shown = *ZolFrmEditor::GetCurrentEditor()->GetSDO();
    int pressed = 0;
    // A bar with no pressed item leaves 0, and the search goes on to the next one. The result is 0
    // when no bar is shown.
    for (int i = 0; i < shown.GetSize(); ++i)
      if (const ZolVar<ZolICmdSwitchAgent> bar = shown[i]; bar && !pressed) bar->GetCurrent(pressed);
    return pressed;
  }
};

TEST_F(ChoicesTest, TheModeOfTheBarHoldsAndIsRemembered)
{
  // The line is 50 long, 40 high and 30 wide, so the value alone tells which mode measured it.
  AddLine({0, 0}, {30, 40});
  Start();
  EXPECT_TRUE(ZolEngine::PressPalette("_RefVert"));
  Click({15, 20});
  EXPECT_EQ("2: 40", GetDimensions());
  // The mouse is now above the line, yet the vertical mode chosen in the bar stays in force.
  Move({15, 80});
  EXPECT_EQ("2: 40", GetDimensions());
  EXPECT_TRUE(ZolEngine::PressPalette("_RefHoriz"));
  EXPECT_EQ("2: 30", GetDimensions());
  ZolEngine::Escape();
  EXPECT_EQ("", GetDimensions());
  EXPECT_EQ("", GetUndoTitles());

  // The horizontal mode was chosen in a command that ended with Escape, and it is still used at
  // the next start.
  Start();
  Click({15, 20});
  EXPECT_EQ("2: 30", GetDimensions());
  Start("ZolDrwAngleDimCmd");  // another command keeps what was made
  EXPECT_EQ("2: 30", GetDimensions());
  ZolEngine::Escape();
  // The bars have to go with the command; no object may remain in the set.
  EXPECT_EQ(0, ZolFrmEditor::GetCurrentEditor()->GetSDO()->GetSize());
}

TEST_F(ChoicesTest, TheBarShowsTheModeThatReplacesAnImpossibleOne)
{
  AddLine({0, 0}, {50, 0});
  AddLine({0, 30}, {50, 30});
  Start();
  EXPECT_TRUE(ZolEngine::PressPalette("_RefHoriz"));
  const int chosen = GetPressedMode();
  Click({25, 0});
  EXPECT_EQ(chosen, GetPressedMode());
  // Between two horizontal lines there is no horizontal distance, so the vertical one of 30 is
  // measured instead.
  Click({25, 30});
  EXPECT_EQ("0: 30", GetDimensions());
  const int shown = GetPressedMode();
  // Pressing the vertical mode changes nothing, which proves that the bar had already moved to it.
  // The undo of the second pick brings back the mode that the user had chosen.
  EXPECT_TRUE(ZolEngine::PressPalette("_RefVert"));
  EXPECT_EQ(GetPressedMode(), shown);
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(chosen, GetPressedMode());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, LengthsAlongADirection)
{
  const auto addPoint = [this](double x, double y) { AddPoint({x, y}); };
  addPoint(0, 0);
  addPoint(40, 30);
  AddLine({0, -20}, {50, -20});
  Start();
  EXPECT_TRUE(ZolEngine::PressPalette("_RefUser"));
  EXPECT_TRUE(ZolEngine::PressPalette("DirectionAngle"));
  EnterNumber("AngleAgent", 30);
  Click({0, 0});
  Click({40, 30});
  // The vector 40, 30 along 30 degrees: 40 * 0.86603 + 30 * 0.5 = 34.641 + 15 = 49.641.
  EXPECT_EQ("0: 49.641", GetDimensions());
  EXPECT_TRUE(ZolEngine::PressPalette("DirectionParallel"));
  Click({25, -20});
  // The picked line is horizontal, so 40 is measured along it and 30 across it.
  EXPECT_EQ("0: 40", GetDimensions());
  EXPECT_TRUE(ZolEngine::PressPalette("DirectionPerpendicular"));
  EXPECT_EQ("0: 30", GetDimensions());
  EXPECT_TRUE(ZolEngine::PressPalette("DirectionParallel"));
  EXPECT_EQ("0: 40", GetDimensions());
  Click({100, 60});
  EXPECT_EQ("", GetState());
}

TEST_F(ChoicesTest, ADirectionStillToBePickedIsAwaitedAfterARedo)
{
  AddLine({0, 0}, {30, 40});
  AddLine({0, -20}, {50, -20});
  Start();
  Click({15, 20});
  EXPECT_TRUE(ZolEngine::PressPalette("_RefUser"));
  // The mode pressed after the pick is no step of its own. One undo takes it back together with
  // the pick, and one redo restores both.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetDimensions());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("2: 50", GetDimensions());
  // The command still waits for a direction, so this line is taken as one and not as a second
  // element to measure. Along it the 50 become 30.
  Click({25, -20});
  EXPECT_EQ("2: 30", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, TheBarsAreAwayWhileAnotherCommandRunsOnTop)
{
  AddLine({0, 0}, {30, 40});
  Start();
  EXPECT_TRUE(ZolEngine::PressPalette("_RefVert"));
  // Runs on top of the dimension command, which is suspended meanwhile. Its bars must leave the
  // screen and come back afterwards with the mode that was chosen.
  TestCommand::Start("Above", nullptr, ZolSharedCommand);
  EXPECT_EQ(0, ZolFrmEditor::GetCurrentEditor()->GetSDO()->GetSize());
  ZolEngine::Escape();
  Click({15, 20});
  EXPECT_EQ("2: 40", GetDimensions());
  EXPECT_TRUE(ZolEngine::PressPalette("_RefHoriz"));
  EXPECT_EQ("2: 30", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, AnUndoTakesTheDirectionBackInTheBarsToo)
{
  AddPoint({0, 0});
  AddPoint({40, 30});
  AddLine({0, -20}, {50, -20});
  // Takes back the second point together with the choices made after it, then picks the point
  // again. The value shows which direction is in force after that.
  const auto expectAfterUndo = [this](const char* dimension) {
    EXPECT_TRUE(ZolEngine::Undo());
    Click({40, 30});
    EXPECT_EQ(dimension, GetDimensions());
  };
  Start();
  EXPECT_TRUE(ZolEngine::PressPalette("_RefUser"));
  Click({25, -20});
  Click({0, 0});
  EXPECT_TRUE(ZolEngine::Undo());
  Click({0, 0});  // the direction was a step before
  Click({40, 30});
  EXPECT_EQ("0: 40", GetDimensions());

  EXPECT_TRUE(ZolEngine::PressPalette("DirectionPerpendicular"));
  EXPECT_EQ("0: 30", GetDimensions());
  // The perpendicular choice came after the second point and is undone with it, so the width of 40
  // is measured again and not the height of 30.
  expectAfterUndo("0: 40");
  EnterNumber("AngleAgent", 90);
  Choose("ForceUserDefined");
  EXPECT_EQ(90, ReadNumber("AngleAgent"));
  EXPECT_EQ("0: 30", GetDimensions());
  expectAfterUndo("0: 40");
  // The field has to follow as well: the direction is the horizontal line again, whose angle is 0.
  EXPECT_EQ(0, ReadNumber("AngleAgent"));
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, ARememberedAngleHoldsAfterAnUndo)
{
  AddLine({0, 0}, {40, 30});
  Start();
  EXPECT_TRUE(ZolEngine::PressPalette("_RefUser"));
  EXPECT_TRUE(ZolEngine::PressPalette("DirectionAngle"));
  Click({20, 15});
  Click({100, 100});
  // The angle was left at 0, so the line from 0, 0 to 40, 30 is measured along x.
  EXPECT_EQ("2: 40", GetDimensions());
  Start();
  // The second round shows that the undo took back the pick but not the remembered angle.
  for (int i = 0; i < 2; ++i) {
    Click({20, 15});
    EXPECT_EQ("2: 40, 2: 40", GetDimensions());
    EXPECT_TRUE(ZolEngine::Undo());
  }
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, ADirectionWhoseLineIsDeletedIsAskedForAgain)
{
  AddPoint({0, 0});
  AddPoint({40, 30});
  const ZolBaseUnknown_var line = AddLine({-20, 0}, {-20, 50});
  AddLine({0, -20}, {50, -20});
  Start();
  EXPECT_TRUE(ZolEngine::PressPalette("_RefUser"));
  Click({-20, 25});
  Click({0, 0});
  // The direction is lost with its line, though the first point stays picked. The second point
  // therefore gives no dimension until another line is chosen.
  Delete(line);
  Click({40, 30});
  EXPECT_EQ("", GetDimensions());
  Click({25, -20});
  EXPECT_EQ("0: 40", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, ADirectionIsRefusedWhereNothingCanBeLinked)
{
  SetOption("DimForce2D", 0);
  AddLine({0, 0}, {30, 40});
  AddLine({0, -20}, {50, -20});
  constexpr int OutOfDate = 0;
  // In the first round an element is picked while the view is still up to date, and the direction
  // is accepted afterwards. In the second round the first click already meets the outdated view,
  // and the command ends without a dimension.
  for (const bool isMeasured : {true, false}) {  // then the view is known to be right
    ZolDrawingDriver::SetViewState(view, 0, 1, 0);
    Start();
    if (isMeasured) Click({15, 20});
    ZolDrawingDriver::SetViewState(view, 0, OutOfDate, 0);
    EXPECT_TRUE(ZolEngine::PressPalette("_RefUser"));
    Click({25, -20});
    EXPECT_EQ(isMeasured ? "2: 30" : "", GetDimensions());
    EXPECT_EQ(isMeasured ? "CreateDim" : "", GetState());
    ZolEngine::Escape();
  }
}

TEST_F(ChoicesTest, ADirectionThatALockRefusesIsNoStep)
{
  AddLine({0, 0}, {30, 40});
  AddLine({0, -20}, {50, -20});
  AddLine({-20, 0}, {-20, 50});
  Start();
  Click({15, 20});
  Click({25, -20});
  // The second line gives an angle. Its text is kept to recognise the same dimension after the
  // redo.
  const std::string angle = GetDimensions();
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::PressPalette("_RefUser"));
  ZolDrawingDriver::SetViewState(view, 1, 0, 0);
  // The view is locked, so the direction is refused and the length of 50 stays.
  Click({25, -20});
  EXPECT_EQ("2: 50", GetDimensions());
  ZolDrawingDriver::SetViewState(view, 0, 0, 0);
  // A refused pick that had been recorded as a step would have cleared what can be redone, and the
  // angle could not come back.
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(angle, GetDimensions());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("2: 50", GetDimensions());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, TrueLengthsCanBeMeasuredAgainAfterAnUndo)
{
  constexpr int Isometric = 8, Exact = 3;
  view = ZolDrawingDriver::AddView(sheet, Isometric, {0, 0});
  ZolDrawingDriver::SetGeneration(view, ZolTake(new ZolFeatureObject("Generation")), Exact);
  const ZolPlaneLine edge({0, 0}, {0, 30});
  ZolDrawingDriver::AddGeneratedItem(view, &edge, {});
  AddLine({40, 0}, {40, 30});
  // In the text of ReadMenu a minus behind an item marks it as not available, so the choice is
  // possible when "TrueDim-" is not found.
  const auto canBeTrue = [] {
    const std::string modes =
        ReadMenu(ZolViewerDriver::RightClick(Point(-100, -100)), "ChangeDimRepresentation");
    return modes.find("TrueDim-") == std::string::npos;
  };
  Start();
  Click({0, 15});
  EXPECT_TRUE(canBeTrue());
  // This line was drawn by hand and is no generated edge, so no true length can be given between
  // the two. The undo removes it and the choice has to return.
  Click({40, 15});
  EXPECT_FALSE(canBeTrue());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(canBeTrue());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, WhatIsChosenBeforeTheDirectionHoldsWithIt)
{
  AddPoint({0, 0});
  AddPoint({40, 30});
  AddLine({0, -20}, {50, -20});
  Start();
  Click({0, 0});
  Click({40, 30});
  EXPECT_TRUE(ZolEngine::PressPalette("_RefUser"));
  Choose("HalfDim");
  // The direction is still missing, so the distance of the points is shown: the root of 40 * 40 +
  // 30 * 30. A half dimension keeps the full value and differs in GetHalfDimension.
  EXPECT_EQ("0: 50", GetDimensions());
  Click({25, -20});
  EXPECT_EQ("0: 40", GetDimensions());
  EXPECT_EQ(1, GetNewest()->GetHalfDimension());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, TheMenuBeforeAnyPickChoosesTheMode)
{
  AddLine({0, 0}, {30, 40});
  Start();
  // The mark behind the first item shows that it is the one in force. The slash separates the
  // groups.
  EXPECT_EQ(
      "ProjectedDim! ForceOnElement ForceHorizontal ForceVertical ForceUserDefined TrueDim / "
      "DetectIntersectionPoint",
      ReadMenu(ZolViewerDriver::RightClick(Point(-100, -100))));
  Choose("ForceHorizontal");
  Click({15, 20});
  EXPECT_EQ("2: 30", GetDimensions());
  Move({80, 20});
  EXPECT_EQ("2: 30", GetDimensions());
  Choose("DetectIntersectionPoint");
  // The option is written as soon as it is chosen, before the dimension is placed.
  EXPECT_EQ(1, ZolReadSetting("DraftingOptions", "DrwIntersDetect", 0));
  Click({15, 80});
  EXPECT_EQ("", GetState());
}

/** Null for a dimension without. */
static DimFormat_var FindTolerance(const ZolIDrwDimDimension_var& dimension)
{
  ZolIDrwDimValue_var value;
  DimFace_var face;
  DimFormat_var tolerance;
  // The way leads from the dimension to its value, from there to face 1 and then to the tolerance.
  // Value and face are used without a test, so the dimension must have both.
  dimension->GetValue(value);
  value->GetFace(1, face);
  face->GetTolerance(tolerance);
  return tolerance;
}

TEST_F(ChoicesTest, RadiusOrDiameterIsRemembered)
{
  AddCircle({0, 0}, 20);
  Start();
  Click({20, 0});
  EXPECT_EQ("9: 40", GetDimensions());
  ZolIDrwTextProperties_var(GetNewest())->SetFontSize(7);
  const ZolISpecObject_var first = GetNewest();
  first->SetComponent("DimFakeComponent", ZolTake(new ZolFeatureObject("DimFakeComponent")));
  ZolIDrwDimToleranceAlphaNum_var(FindTolerance(GetNewest()))->SetTexts("H7", "g6");
  // The diameter of 40 is replaced by a new dimension for the radius of 20. Font size and
  // tolerance were set on the old one and have to be carried over.
  Choose("RadiusCenter");
  EXPECT_EQ("5: 20", GetDimensions());
  double size = 0;
  ZolIDrwTextProperties_var(GetNewest())->GetFontSize(size);
  EXPECT_EQ(7, size);
  const ZolIDrwDimToleranceAlphaNum_var tolerance = FindTolerance(GetNewest());
  ASSERT_TRUE(tolerance);
  ZolUnicodeString upper, lower;
  tolerance->GetTexts(upper, lower);
  EXPECT_EQ(ZolUnicodeString("H7 g6"), upper + " " + lower);
  Click({60, 60});
  Start();
  Click({0, 20});
  EXPECT_EQ("5: 20, 5: 20", GetDimensions());
  ZolEngine::Escape();
  // The command for diameters also changes what is remembered, so the quick command started after
  // it makes a diameter again. The second radius is missing in the list because it was left with
  // Escape.
  Start("ZolDrwDiameterDimCmd");
  Click({0, 20});
  Click({-60, 60});
  Start();
  Click({0, 20});
  EXPECT_EQ("5: 20, 9: 40, 9: 40", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, ADrivingValueIsLaidDownWhileTheDimensionIsMade)
{
  SetOption("DimDrivingAuto", 1);
  AddLine({0, 0}, {40, 0});
  AddLine({0, 0}, {0, 30});
  AddCircle({100, 0}, 20);
  Start();
  Click({20, 0});
  EnterNumber("_valueAgent", 45);
  EXPECT_EQ("2: 45", GetDimensions());
  Click({0, 15});
  // An angle above a full turn is reduced: 370 - 360 = 10.
  EnterNumber("_valueAgent", 370);
  EXPECT_EQ("4: 10", GetDimensions());
  ZolEngine::Escape();
  Start();
  Click({120, 0});
  EnterNumber("_valueAgent", 50);
  EXPECT_EQ("9: 50", GetDimensions());
  Click({150, 0});
  EXPECT_EQ("", GetState());
}

TEST_F(ChoicesTest, ATypedValueOutlastsTheWayToItsPlace)
{
  SetOption("DimDrivingAuto", 1);
  AddPoint({0, 0});
  AddPoint({30, 40});
  Start();
  Click({0, 0});
  Click({30, 40});
  Move({15, 100});
  EXPECT_EQ("0: 30", GetDimensions()) << "as long as nothing is typed it is what is measured";
  // From here on the typed value counts. The places that follow would otherwise choose between the
  // width of 30, the height of 40 and the distance of 50.
  EnterNumber("_valueAgent", 45);
  for (const Point place : {Point(80, 20), Point(-10, 35)}) {
    Move(place);
    EXPECT_EQ("0: 45", GetDimensions());
  }
  ZolEngine::Escape();

  AddLine({0, 0}, {40, 0});
  AddLine({0, 0}, {20, 40});
  Start("ZolDrwAngleDimCmd");
  Click({30, 0});
  Click({15, 30});
  // With both keys the angle moves into the sector beside it, and the typed value is turned into
  // its supplement: 180 - 50 = 130, while 90 stays 90. Back in the first sector the typed value
  // must return unchanged.
  for (const auto& [typed, beside] : {std::pair(50, "4: 130"), {90, "4: 90"}}) {
    EnterNumber("_valueAgent", typed);
    ZolViewerDriver::SetModifiers(ZolMouseEvent::Control | ZolMouseEvent::Shift);
    Move({-20, 40});
    EXPECT_EQ(beside, GetDimensions());
    Move({30, 20});
    EXPECT_EQ("4: " + std::to_string(typed), GetDimensions());
    ZolViewerDriver::SetModifiers(0);
  }
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, WithoutSketcherModeTheDimensionFollowsWithControlOnly)
{
  SetOption("DimSketch", 0);
  AddLine({0, 0}, {40, 0});
  Start();
  Click({20, 0});
  const auto getHeight = [this] {
    Point value;
    GetNewest()->GetValuePosition(0, value);
    return std::round(value.GetY());
  };
  EXPECT_EQ(5, getHeight());
  // Without a key the mouse does not move the dimension line, which stays at its first height of
  // 5.
  Move({20, 40});
  EXPECT_EQ(5, getHeight());
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  Move({20, 41});
  EXPECT_EQ(41, getHeight());
  ZolViewerDriver::SetModifiers(0);
  Move({20, 60});
  // The line was left at 41 when the key was released, so the drag by 10 brings it to 51. The move
  // to 60 in between had no effect.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("DimMoveDimLineHandle", {0, 10}));
  EXPECT_EQ(51, getHeight());
  EXPECT_EQ("CreateDim", GetState());
  // This click ends the command but does not place the line at 80.
  Click({20, 80});
  EXPECT_EQ("", GetState());
  EXPECT_EQ(51, getHeight());
}

TEST_F(ChoicesTest, WithoutSketcherModeAnAngleStandsWhereItsLinesAre)
{
  SetOption("DimSketch", 0);
  // The first number of a pair belongs to the line on the x axis, the second to that on the y
  // axis. In the third row the arc of 110 crosses both lines, which reach from 90 to 120 and from
  // 100 to 160. In the fourth row the lines have no distance from the origin in common, and the
  // arc of 55 meets the second one.
  const struct {
    double from[2], to[2];  // of a line on each axis
    double radius;
  } cases[] = {
      {{0, 0}, {60, 70}, 20}, {{0, 0}, {8, 80}, 5}, {{90, 100}, {120, 160}, 110}, {{0, 50}, {30, 80}, 55}};
  for (const auto& [from, to, radius] : cases) {
    SCOPED_TRACE(radius);
    const ZolBaseUnknown_var lines[] = {AddLine({from[0], 0}, {to[0], 0}), AddLine({0, from[1]}, {0, to[1]})};
    Start();
    Click({to[0] - 1, 0});
    Click({0, to[1] - 1});
    EXPECT_EQ("4: 90", GetDimensions());
    ZolIDrwDimDimensionLine_var arc;
    GetNewest()->GetDimLine(arc);
    Point first, second, apex;
    arc->GetPoints(first, second, apex);
    // The lines lie on the axes, so the apex is the origin and the distance of an end of the arc
    // from it is the radius.
    EXPECT_NEAR(radius, first.DistanceTo(apex), 1e-6);
    ZolEngine::Escape();
    // The next row draws on the same axes, and its clicks must not meet the lines of this one.
    for (const ZolBaseUnknown_var& line : lines) Delete(line);
  }
}

TEST_F(ChoicesTest, ControlAndShiftBringAnAngleIntoTheSectorOfTheMouse)
{
  AddLine({10, 0}, {50, 0});
  AddLine({10, 10}, {50, 50});
  Start();
  Click({30, 0});
  Click({30, 30});
  Move({-20, 40});
  EXPECT_EQ("4: 45", GetDimensions());
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control | ZolMouseEvent::Shift);
  // The place is moved by 1 so that the mouse is seen with the keys held down. The sector beside
  // 45 degrees has 180 - 45 = 135.
  Move({-20, 41});
  EXPECT_EQ("4: 135", GetDimensions());
  ZolViewerDriver::SetModifiers(0);
  Click({-20, 41});
  EXPECT_EQ("", GetState());
  EXPECT_EQ("4: 135", GetDimensions());
}

TEST_F(ChoicesTest, TheOtherSideOfAnAngleIsUndoneWithItsPick)
{
  AddLine({0, 0}, {40, 0});
  AddLine({0, 0}, {30, 30});
  AddLine({0, 0}, {0, 40});
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeStacked);
  for (const Point& line : {Point(20, 0), Point(20, 20), Point(0, 25)}) Click(line);
  EXPECT_EQ("[4: 45, 4: 90]", GetDimensions());
  Choose("pPushCompl");
  // Just the last angle of the stack is turned to its other side, 360 - 90 = 270. After the undo
  // the same pick has to start from 90 again.
  EXPECT_EQ("[4: 45, 4: 270]", GetDimensions());
  EXPECT_TRUE(ZolEngine::Undo());
  Click({0, 25});
  EXPECT_EQ("[4: 45, 4: 90]", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, ADistanceCanBecomeAWidthAndBack)
{
  AddLine({0, 0}, {0, 30});
  AddLine({40, 0}, {40, 30});
  Start();
  Click({0, 15});
  Click({40, 15});
  // The same two lines are measured each time. The distance of 40 is taken as the diameter of a
  // cylinder, then as twice its radius, which gives 20.
  const std::pair<const char*, const char*> types[] = {
      {"DiameterCylinder", "11: 40"}, {"RadiusCylinder", "7: 20"}, {"Distance", "0: 40"}};
  for (const auto& [type, dimension] : types) {
    Choose(type);
    EXPECT_EQ(dimension, GetDimensions());
  }
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, AnUndoneHalfIsChosenAgainByOneClick)
{
  AddLine({0, 0}, {0, 30});
  AddLine({40, 0}, {40, 30});
  AddLine({0, -20}, {50, -20});
  Start();
  Click({0, 15});
  Click({40, 15});
  Choose("HalfDim");
  EXPECT_TRUE(ZolEngine::PressPalette("_RefUser"));
  Click({25, -20});
  // Takes back the direction and also the half that was chosen since the second pick.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(0, GetNewest()->GetHalfDimension());
  // The item switches between half and whole. If the command still held the undone half, this
  // choice would turn it off and the result would be 0.
  Choose("HalfDim");
  EXPECT_EQ(1, GetNewest()->GetHalfDimension());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, AHalfIsChosenBeforeTheThirdPickOfAStack)
{
  AddLine({0, 0}, {0, 30});
  AddLine({40, 0}, {40, 30});
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeStacked);
  Click({0, 15});
  Click({40, 15});
  // Once to choose the half and once to take it back; the stack with its single dimension must
  // survive both.
  for (int again = 0; again < 2; ++again) {
    Choose("HalfDim");
    EXPECT_EQ("[0: 40]", GetDimensions());
  }
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, HalfAndWholeDimensionsAreRemembered)
{
  AddLine({0, 0}, {0, 30});
  AddLine({40, 0}, {40, 30});
  Start();
  Click({0, 15});
  Click({40, 15});
  Choose("HalfDim");
  EXPECT_EQ(1, GetNewest()->GetHalfDimension());
  Click({20, 60});
  Start();
  Click({0, 15});
  Click({40, 15});
  EXPECT_EQ(1, GetNewest()->GetHalfDimension());
  Choose("HalfDim");
  EXPECT_EQ(0, GetNewest()->GetHalfDimension());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, HalvesFromAnAxisAreRememberedApart)
{
  const ZolBaseUnknown_var first = AddLine({0, 0}, {50, 0}), second = AddLine({0, 40}, {50, 40});
  // The axis line lies midway between the edges at y = 0 and y = 40. A click at y = 20 therefore
  // measures from the axis, and one at y = 0 from the edge.
  ASSERT_TRUE(ZolTake(ZolIDrwDressUpFactory_var(view)->CreateAxisLine(first, second)));
  const auto measure = [](const Point& from) {
    Start();
    Click(from);
    Click({25, 40});
  };
  measure({25, 20});
  EXPECT_EQ("0: 20", GetDimensions());
  EXPECT_EQ(0, GetNewest()->GetHalfDimension());
  Choose("HalfDim");
  EXPECT_EQ(1, GetNewest()->GetHalfDimension());
  ZolEngine::Escape();

  // The half chosen from the axis must not carry over to two edges. The last measurement shows
  // that it was kept for the axis all the same, although the command had been left with Escape.
  measure({25, 0});
  EXPECT_EQ(0, GetNewest()->GetHalfDimension()) << "between two edges";
  ZolEngine::Escape();
  measure({25, 20});
  EXPECT_EQ(1, GetNewest()->GetHalfDimension());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, AHalfIsMeasuredFromThePointsOfACircleAsTheWhole)
{
  AddLine({0, -30}, {0, 30});
  AddCircle({100, 40}, 15);
  // The whole dimension has to come first, because a half is remembered and would still be on in
  // the round after it.
  for (const bool isHalf : {false, true}) {
    Start();
    Click({115, 40});
    Click({0, 0});
    Move({50, 100});
    if (isHalf) Choose("HalfDim");
    std::string values;
    for (const char* const anchor : {"101", "102", "103"}) {
      Choose(anchor);
      values += GetDimensions() + "; ";
    }
    // The circle has its centre at 100 and a radius of 15, so the anchors are the centre, the far
    // side at 100 + 15 and the near side at 100 - 15.
    EXPECT_EQ("0: 100; 0: 115; 0: 85; ", values) << isHalf;
    ZolEngine::Escape();
  }
}

TEST_F(ChoicesTest, WhatGivesNothingToMeasureLeavesNothing)
{
  AddPoint({0, 0});
  AddPoint({40, 0});
  AddLine({60, 0}, {60, 50});
  AddLine({0, -20}, {50, -20});
  Start();
  Click({0, 0});
  Click({40, 0});
  EXPECT_TRUE(ZolEngine::PressPalette("_RefUser"));
  const ZolUnicodeString prompt = ZolEngine::GetPrompt();
  EXPECT_EQ("Select the line that gives the direction to measure along", prompt);
  // Both points lie on y = 0, so along this vertical line their distance is 0. The direction is
  // refused with an error, and the prompt still asks for one.
  Click({60, 25});
  EXPECT_EQ(1, ZolRaisedErrors::Count());
  EXPECT_EQ(prompt, ZolEngine::GetPrompt());
  Click({25, -20});
  EXPECT_EQ("0: 40", GetDimensions());
  EXPECT_EQ(1, ZolRaisedErrors::Count());
  ZolEngine::Escape();
  ZolRaisedErrors::Clear();
}

TEST_F(ChoicesTest, ARefusedAnchorIsNotTakenForTheNextChoice)
{
  AddPoint({0, 0});
  AddCircle({40, 10}, 10);
  Start();
  Click({0, 0});
  Click({50, 10});
  Choose("ForceVertical");
  EXPECT_EQ("0: 10", GetDimensions());
  // This anchor is the lowest point of the circle, at 10 - 10 = 0. The vertical distance to the
  // point would be 0, so the choice is refused and the 10 from the centre stays.
  Choose("203");  // level with the point
  EXPECT_EQ("0: 10", GetDimensions());
  Choose("HalfDim");
  EXPECT_EQ("0: 10", GetDimensions());
  // The half was made with the former anchor. If the refused one had been kept, nothing could have
  // been measured here either.
  EXPECT_EQ(1, GetNewest()->GetHalfDimension());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, AHalfThatALockRefusesIsNotRemembered)
{
  AddLine({0, 0}, {0, 30});
  AddLine({40, 0}, {40, 30});
  for (const bool isLocked : {true, false}) {
    Start();
    Click({0, 15});
    Click({40, 15});
    EXPECT_EQ(0, GetNewest()->GetHalfDimension());
    // The second round is there to look at the start value alone: it must be a whole dimension,
    // although a half was asked for under the lock.
    if (!isLocked) break;
    ZolDrawingDriver::SetViewState(view, 1, 0, 0);
    Choose("HalfDim");
    ZolDrawingDriver::SetViewState(view, 0, 0, 0);
    ZolEngine::Escape();
  }
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, APlaceThatALockRefusesLeavesTheDimensionItsMenu)
{
  AddLine({0, 0}, {0, 30});
  AddLine({40, 0}, {40, 30});
  Start();
  Click({0, 15});
  Click({40, 15});
  ZolDrawingDriver::SetViewState(view, 1, 0, 0);
  Click({20, 60});
  // The refused place does not end the command, and the menu still works on the dimension once the
  // lock is gone.
  EXPECT_EQ("CreateDim", GetState());
  ZolDrawingDriver::SetViewState(view, 0, 0, 0);
  Choose("HalfDim");
  EXPECT_EQ(1, GetNewest()->GetHalfDimension());
  Click({20, 60});
  EXPECT_EQ("", GetState());
}

TEST_F(ChoicesTest, ATextStaysWhenTheDimensionIsMadeAnew)
{
  AddCircle({0, 0}, 20);
  SetOption("DrwStyleCreation", 1);  // a radius does not look as the diameter did
  Start();
  Click({20, 0});
  ZolIDrwDimValue_var value;
  DimFace_var face;
  // Besides returning the texts this fills value and face from the newest dimension, so a call
  // after the choice reads the new dimension and not the replaced one.
  const auto getTexts = [&] {
    GetNewest()->GetValue(value);
    value->GetFace(1, face);
    ZolUnicodeString before, after, upper, lower;
    face->GetAssociatedTexts(before, after, upper, lower);
    return before + "|" + after + "|" + upper + "|" + lower;
  };
  // The result is not needed; the call provides the face that the next line writes to.
  getTexts();
  face->SetAssociatedTexts("4x ", " H7", "bored", "deburred");
  const ZolUnicodeString typed = getTexts();
  Choose("RadiusCenter");
  EXPECT_EQ("5: 20", GetDimensions());
  EXPECT_EQ(typed, getTexts());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, AnAngleStaysInItsSectorWhenItIsMadeAnew)
{
  AddLine({0, 0}, {40, 0});
  AddLine({0, 0}, {30, 30});
  Start();
  Click({20, 0});
  Click({20, 20});
  // The neighbouring sector has 180 - 45 = 135 degrees. The half that follows makes the dimension
  // anew, and it must not fall back to 45.
  Choose("Sector12");
  EXPECT_EQ("4: 135", GetDimensions());
  Choose("HalfDim");
  EXPECT_EQ("4: 135", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, TheSideOfAnAngleIsNotThatOfTheNextOne)
{
  AddLine({5, 0}, {60, 0});
  AddLine({5, 5}, {40, 40});
  AddLine({0, 5}, {0, 60});
  Start();
  Click({40, 0});
  Click({30, 30});
  Choose("pushCompl");
  // The other side of 45 degrees is 360 - 45 = 315. For the same two lines this side is kept while
  // the type goes to a distance and back.
  EXPECT_EQ("4: 315", GetDimensions());
  Choose("Distance");
  Choose("Angle");
  EXPECT_EQ("4: 315", GetDimensions());
  Choose("Distance");
  // Takes back the second line. With the third one the angle is 90; if the side had been kept it
  // would be 360 - 90 = 270.
  EXPECT_TRUE(ZolEngine::Undo());
  Click({0, 40});
  Choose("Angle");
  EXPECT_EQ("4: 90", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, AnElementThatCannotBeAnalysedIsRefused)
{
  const ZolBaseUnknown_var lines[] = {AddLine({0, 0}, {0, 30}), AddLine({40, 0}, {40, 30}),
                                      AddLine({70, 0}, {70, 30})};
  // Entry i is what is there before line i is accepted, entry i + 1 what is there afterwards. The
  // third line adds a second distance of 70 - 40 = 30.
  const char* const measured[] = {"", "2: 30", "0: 40", "0: 40, 0: 30"};
  Start();
  for (int i = 0; i < 3; ++i) {
    const Point place(i == 2 ? 70 : 40 * i, 15);
    ZolNeighboursDriver::RaiseOnUpdate(lines[i], "GeometryAnalysisFailedInDimensionCreationContext");
    Click(place);
    EXPECT_EQ(1, ZolRaisedErrors::Count()) << i;
    EXPECT_EQ(measured[i], GetDimensions());
    // The failure is switched off and the same line is clicked again. It has to be accepted now,
    // which shows that the refused pick left nothing behind.
    ZolNeighboursDriver::RaiseOnUpdate(nullptr, "");
    ZolRaisedErrors::Clear();
    Click(place);
    EXPECT_EQ(measured[i + 1], GetDimensions());
  }
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, AChoiceOfWhichNothingCanBeMadeIsForgotten)
{
  const ZolBaseUnknown_var side = AddLine({0, 0}, {40, 0});
  AddLine({0, 0}, {30, 30});
  Start();
  Click({20, 0});
  Click({20, 20});
  for (const char* const choice : {"pushCompl", "Distance", "HalfDim"}) {
    SCOPED_TRACE(choice);
    ZolNeighboursDriver::RaiseOnUpdate(side, "GeometryAnalysisFailedInDimensionCreationContext");
    Choose(choice);
    ZolNeighboursDriver::RaiseOnUpdate(nullptr, "");
    // The dimension from before the choice must still be there, and the next choice starts from
    // it.
    EXPECT_EQ("4: 45", GetDimensions());
  }
  EXPECT_EQ(3, ZolRaisedErrors::Count());
  ZolRaisedErrors::Clear();
  // With the failure gone this makes the half alone. If "pushCompl" had been kept the value would
  // be 315, and "Distance" would have given another type.
  Choose("HalfDim");
  EXPECT_EQ("4: 45", GetDimensions());
  EXPECT_EQ(1, GetNewest()->GetHalfDimension());
  ZolEngine::Escape();
}

TEST_F(ChoicesTest, TheHandlesOfADeletedDimensionGoWithIt)
{
  SetOption("DimSketch", 0);
  for (const double x : {0, 30, 70}) AddLine({x, -50}, {x, -10});
  const auto hasHandles = [] {
    // A handle counts when it can be reached in the viewer, not merely because it is listed.
    return std::ranges::any_of(ZolViewerDriver::Handles(), [](const ZolHandleState& handle) {
      return ZolViewerDriver::ReachHandle(handle.name).has_value();
    });
  };
  for (const bool isInSystem : {false, true}) {
    SCOPED_TRACE(isInSystem);
    Start("ZolDrwQuickDimCmd", isInSystem ? ZolDrwDimModeChained : ZolDrwDimModeSingle);
    // A single dimension needs two lines, so the one at 70 is left for the chain.
    for (const double x : {0, 30, 70})
      if (isInSystem || x < 50) Click({x, -30});
    EXPECT_TRUE(hasHandles());
    isInSystem ? Delete(GetSystem()) : Delete(GetNewest());
    EXPECT_FALSE(hasHandles());
    // The undo of the deletion has to bring back the handles along with the dimension or the
    // system.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_TRUE(hasHandles());
    ZolEngine::Escape();
  }
}
