/*
 * Runs the commands that alter a property of existing dimensions, such as the measuring direction,
 * angle sector, diameter or value position. Most tests select dimensions, start a command with an
 * argument or by its header, compare the property and then check with ExpectOneStep() that a
 * single undo brings the former state back. Selections often mix in objects the command does not
 * apply to, which must neither stop it nor change. Refusals are judged by the messages shown and
 * by an empty undo list.
 */
#include "DimensionEditionTest.h"
#include "ZolCommandHeader.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolI2DWFFactory.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimDimensionMdl.h"

/** Commands that change one property of the selected dimensions. */
class PropertiesTest : public DimensionEditionTest {
protected:
  /** One step takes the change back, and is there for nothing else. */
  static void ExpectOneStep(const char* title)
  {
    // The whole list of titles is compared, so it must be empty before the command starts; tests
    // whose preparation could leave steps clear it first.
    EXPECT_EQ("[" + std::string(title) + "]", GetUndoTitles());
    EXPECT_EQ("", GetState());
    // The step is really taken back here, so a caller can compare with the former values right
    // after this call.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_TRUE(ZolDlgDriver::Messages().empty());
  }
  static std::pair<int, int> GetModes(const ZolIDrwDimDimension_var& dimension)
  {
    // The interface fills four outputs at once. The reference and the angle are needed for the
    // call only.
    int measure, representation;
    ZolBaseUnknown_var reference;
    double angle;
    ZolIDrwDimDimensionMdl_var(dimension)->GetMeasuringMode(measure, representation, reference, angle);
    return {measure, representation};
  }
};

TEST_F(PropertiesTest, ALengthIsMeasuredInAnotherDirection)
{
  const auto length = Add(ZolDrwDimLength, {{0, 0}, {30, 40}}, {30, 0});
  const ZolIDrwText_var text = AddText(50, 50);
  // The initial value is read rather than assumed, as it depends on the mode a new length starts
  // with.
  const double former = GetValue(length);
  // The points are 30 apart horizontally and 40 vertically, hence sqrt(30² + 40²) = 50 along the
  // element.
  for (const auto& [mode, value] :
       {std::pair("DrwDimHorMeasure", 30), {"DrwDimVertMeasure", 40}, {"DrwDimOnEltMeasure", 50}}) {
    // The text comes first in the selection and is no dimension. It must be passed over without a
    // message.
    Select({text, length});
    ZolCommandHeader::StartCommand(mode);
    EXPECT_NEAR(value, GetValue(length), 1e-6) << mode;
    ExpectOneStep("Measure Mode");
    EXPECT_NEAR(former, GetValue(length), 1e-6);
  }
}

TEST_F(PropertiesTest, TheUserIsToldWhenNoDimensionTakesTheMode)
{
  const auto flat = Add(ZolDrwDimLength, {{0, 0}, {40, 0}}, {0, 10});
  const auto slanted = Add(ZolDrwDimLength, {{0, 0}, {30, 40}}, {30, 0});
  struct {
    const char *command, *argument;
    std::vector<ZolBaseUnknown_var> selected;
    // A command is refused when none of the selected dimensions can take the mode: a flat length
    // has no vertical extent to measure, but next to a slanted one it is simply left out. A
    // missing argument and an empty selection are refused too.
    bool isRefused;
  } const cases[] = {{"ZolDrwDimChangeMeasureModeCmd", "DrwDimVertMeasure", {flat}, true},
                     {"ZolDrwDimChangeMeasureModeCmd", "DrwDimVertMeasure", {flat, slanted}, false},
                     {"ZolDrwDimChangeMeasureModeCmd", nullptr, {slanted}, true},
                     {"ZolDrwDimChangeOrientationCmd", "DrwDimVert", {flat}, true},
                     {"ZolDrwDimChangeOrientationCmd", "DrwDimVert", {slanted}, false},
                     {"ZolDrwDimChangeOrientationCmd", "DrwDimHoriz", {}, true}};
  for (const auto& [command, argument, selected, isRefused] : cases) {
    Select(selected);
    Start(command, argument);
    // An assertion that stops the test, because the first message is read below and must exist.
    ASSERT_EQ(isRefused, ZolDlgDriver::Messages().size() == 1)
        << command << " " << (argument ? argument : "");
    EXPECT_EQ(isRefused, GetUndoTitles().empty());
    if (isRefused) {
      // The name of the message is made from that of the command, so renaming a command also
      // affects its message resources.
      EXPECT_EQ(ZolString(command) + ".Error.Message", ZolDlgDriver::Messages()[0].name);
      EXPECT_FALSE(ZolDlgDriver::Messages()[0].title.IsEmpty());
    } else {
      EXPECT_TRUE(ZolEngine::Undo());
    }
    EXPECT_NEAR(40, GetValue(flat), 1e-6);
    // Messages are counted per case, so those of the previous case must be gone.
    ZolDlgDriver::ClearMessages();
    ZolEngine::ClearUndo();
  }
}

TEST_F(PropertiesTest, AnglesKeepTheirSideOrChangeIt)
{
  const std::vector<Point> sides{{0, 0}, {10, 0}, {0, 10}};
  const auto one = Add(ZolDrwDimAngle, sides, {20, 20}), other = Add(ZolDrwDimAngle, sides, {30, 30});
  const auto getSectors = [&] {
    int first, second;
    one->GetAngleSector(first);
    other->GetAngleSector(second);
    return std::pair(first, second);
  };
  // Complementary shifts the numbers by 4, from 1 to 5 and from 6 to 2. Sector1 and Sector2 leave
  // the first angle below 4 and the second above it.
  for (const auto& [argument, sectors] :
       {std::pair("Complementary", std::pair(5, 2)), {"Sector1", {0, 5}}, {"Sector2", {3, 6}}}) {
    one->SetAngleSector(1);
    other->SetAngleSector(6);
    // Leaves only the step of the command itself in the list that ExpectOneStep() reads.
    ZolEngine::ClearUndo();
    Select({one, other});
    ZolCommandHeader::StartCommand(argument);
    EXPECT_EQ(sectors, getSectors()) << argument;
    ExpectOneStep("Angle Sector");
    EXPECT_EQ(std::pair(1, 6), getSectors());
  }
}

TEST_F(PropertiesTest, ARadiusBecomesADiameterWhileOthersKeepTheirValues)
{
  const auto radius = Add(ZolDrwDimRadiusCenter, {{0, 0}, {20, 0}}, {20, 20});
  const auto distance = Add(50, 90, 10);
  // The value is put off the middle, which is 70, so that a command resetting it would be noticed.
  // The 1 moves the value; a 2, as used elsewhere, moves the dimension line.
  distance->Move({60, 10}, 1, 0);
  Select({distance, radius});
  Start("ZolDrwDimRadDiaSwitchCmd");
  EXPECT_EQ(ZolDrwDimDiameterCenter, radius->GetDimType());
  // The element stays the same and only the type changes, so the value doubles from 20 to 40.
  EXPECT_NEAR(40, GetValue(radius), 1e-6);
  Point value;
  distance->GetValuePosition(0, value);
  EXPECT_POINT(60, 10, value);
  ExpectOneStep("Radius or Diameter");
  EXPECT_NEAR(20, GetValue(radius), 1e-6);
}

TEST_F(PropertiesTest, TheLineOfARadiusReachesTheCenterOrNot)
{
  const auto radius = Add(ZolDrwDimRadiusCenter, {{0, 0}, {20, 0}}, {20, 20});
  const auto getMode = [&] {
    ZolIDrwDimDimensionLine_var line;
    radius->GetDimLine(line);
    // Starts with a number that is none of the expected modes, so an output that is not filled
    // cannot pass for 0.
    int mode = -1;
    line->GetExtendToCenter(0, mode);
    return mode;
  };
  // An empty argument is a case of its own and sets the mode back to 0.
  for (const auto& [argument, mode] : {std::pair("TillCenter", 1), {"NotTillCenter", 2}, {"", 0}}) {
    Select({radius});
    Start("ZolDrwDimExtendToCenterCmd", argument);
    EXPECT_EQ(mode, getMode());
  }
  // The runs are not undone in between, so each leaves its own step.
  EXPECT_EQ("[Extension to Center][Extension to Center][Extension to Center]", GetUndoTitles());
}

TEST_F(PropertiesTest, TheOtherPartOfACircleIsMeasured)
{
  const ZolI2DWFFactory_var factory = view;
  const double center[] = {0, 0}, right[] = {10, 0}, top[] = {0, 10};
  const auto circle = ZolTake(factory->CreateCircle(center, 10)), from = ZolTake(factory->CreatePoint(right)),
             to = ZolTake(factory->CreatePoint(top));
  const auto length = Measure(ZolDrwDimLengthCurvilinear, {circle, from, to}, {20, 20});
  const double former = GetValue(length);
  Select({length});
  Start("ZolDrwDimInvertPartialLengthCmd");
  // The two points divide the circle of radius 10 into two parts that add up to 2π * 10 = 20π. The
  // check holds whichever part was measured first.
  EXPECT_NEAR(20 * ZolPI, former + GetValue(length), 1e-6);
  ExpectOneStep("Invert Partial Length");
  EXPECT_NEAR(former, GetValue(length), 1e-6);
}

TEST_F(PropertiesTest, ALengthIsDrawnInAnotherDirection)
{
  const auto length = Add(ZolDrwDimLength, {{0, 0}, {30, 40}}, {30, 0});
  Select({length});
  Start("ZolDrwDimChangeRepresentationModeCmd", "DrwDimHorRepMode");
  EXPECT_EQ(ZolDrwDimRepLinearHorizontal, GetModes(length).second);
  ExpectOneStep("Dimension Representation");
  Select({length});
  for (const char* const argument :
       {"DrwDimParallelRepMode", "Unknown"}) {  // a straight line has no parallel
    Start("ZolDrwDimChangeRepresentationModeCmd", argument);
    EXPECT_EQ(ZolDrwDimRepLinear, GetModes(length).second);
  }
  Start("ZolDrwDimInvertPartialLengthCmd");
  // Neither the two requests above nor the inversion changes this straight length, so no empty
  // step may be left for undo.
  EXPECT_EQ("", GetUndoTitles());
}

TEST_F(PropertiesTest, ValuesGoBackToTheirPlaces)
{
  const auto dimension = Add(0, 40, 20);
  const auto getValue = [&] {
    Point place;
    dimension->GetValuePosition(0, place);
    return place.GetX();
  };
  for (const bool isPreselected : {true, false}) {
    // The value goes to x = 30, away from the middle of 0-40. Restoring has to bring it to 20 and
    // undo back to 30.
    dimension->Move({30, 20}, 1, 0);
    ZolEngine::ClearUndo();
    // Both types are spelled out because a braced list cannot be an operand of the conditional
    // operator.
    Select(isPreselected ? std::vector<ZolBaseUnknown_var>{dimension} : std::vector<ZolBaseUnknown_var>());
    Start("ZolDrwRestoreValuePosCmd");
    if (!isPreselected) {
      EXPECT_EQ("waitForDimState", GetState());
      // A click on nothing keeps the command waiting. The next one hits the dimension line and
      // finishes it.
      Click({100, 100});
      Click({10, 20});
    }
    EXPECT_NEAR(20, getValue(), 1e-6);
    ExpectOneStep("Restore Value Position");
    EXPECT_NEAR(30, getValue(), 1e-6);
  }
}

TEST_F(PropertiesTest, DimensionsOfALockedViewStayAsTheyAre)
{
  const auto length = Add(ZolDrwDimLength, {{0, 0}, {30, 40}}, {30, 0});
  const auto angle = Add(ZolDrwDimAngle, {{0, 0}, {10, 0}, {0, 10}}, {20, 20});
  const auto radius = Add(ZolDrwDimRadiusCenter, {{0, 0}, {20, 0}}, {20, 20});
  // Moves the value from its place so that the last command of the list would have something to
  // restore.
  length->Move({0, 0}, 1, 0);
  ZolDrawingDriver::SetViewState(view, 1, 0, 0);
  for (const auto& [command, argument] : {std::pair("ZolDrwDimChangeMeasureModeCmd", "DrwDimHorMeasure"),
                                          {"ZolDrwDimChangeOrientationCmd", "DrwDimHoriz"},
                                          {"ZolDrwDimChangeRepresentationModeCmd", "DrwDimHorRepMode"},
                                          {"ZolDrwDimChangeAngleSectorCmd", "Sector2"},
                                          {"ZolDrwDimExtendToCenterCmd", "TillCenter"},
                                          {"ZolDrwDimRadDiaSwitchCmd", nullptr},
                                          {"ZolDrwRestoreValuePosCmd", nullptr}}) {
    // A length, an angle and a radius are selected together, so the commands find a kind of
    // dimension they could change and the lock is what stops them.
    Select({length, angle, radius});
    Start(command, argument);
    EXPECT_EQ("", GetUndoTitles()) << command;
  }
  // One message per command, although three dimensions are locked.
  EXPECT_EQ(7u, ZolDlgDriver::Messages().size()) << "each says so";
}

TEST_F(PropertiesTest, ValuesOfALockedViewDoNotHoldUpTheOthers)
{
  const ZolIView_var locked = ZolDrawingDriver::AddView(sheet, 1, {300, 0});
  const auto there = ZolDrawingDriver::AddDimension(locked, ZolDrwDimDistance, {{0, 0}, {40, 0}}),
             here = Add(0, 40, 20);
  for (const auto& dimension : {there, here}) dimension->Move({30, 20}, 1, 0);
  ZolDrawingDriver::SetViewState(locked, 1, 0, 0);
  Select({there, here});
  Start("ZolDrwRestoreValuePosCmd");
  Point value;
  here->GetValuePosition(0, value);
  EXPECT_POINT(20, 20, value);
  there->GetValuePosition(0, value);
  // The locked one keeps its x of 30, while the other went to the middle of its line. Of the
  // earlier move to (30, 20) only the 30 shows here, as this dimension line lies at 10.
  EXPECT_POINT(30, 10, value);
  EXPECT_EQ(1u, ZolDlgDriver::Messages().size());
}
