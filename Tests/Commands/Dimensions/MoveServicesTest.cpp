/*
 * Checks the static services behind the dragging of dimensions: whether a move snaps, how a
 * distance is measured, and how a leader, an angle sector and a value follow the cursor. The
 * fixture supplies a distance dimension, and the tests add the other kinds they need to the same
 * view. A service answers by its HRESULT, and where it changes something the tests read the new
 * state back from the dimension, its line or an output argument. S_FALSE is a valid answer, either
 * no or nothing changed, while E_FAIL rejects the input.
 */
#include "ViewTest.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwQDimMoveServices.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"

typedef ZolDrwQDimMoveServices Services;

class DimensionMoves : public ViewTest {
protected:
  ZolIDrwDimDimension_var Add(ZolDrwDimType type, const std::vector<ZolMathPoint2D>& points)
  {
    return ZolDrawingDriver::AddDimension(view, type, points);
  }
  const ZolIDrwDimDimension_var distance = Add(ZolDrwDimDistance, {{0, 0}, {40, 20}});
};

TEST_F(DimensionMoves, SnapAsTheSettingSaysUnlessShiftIsHeld)
{
  const auto angle = Add(ZolDrwDimAngle, {{0, 0}, {40, 0}, {0, 40}});
  // The setting comes first and Shift last, and Shift inverts the setting: 1 with 0 and 0 with 1
  // give S_OK, equal values give S_FALSE.
  for (const auto mustSnap :
       {&Services::MustSnapDimOnGrid, &Services::MustAutoSnapRotation, &Services::MustSnapBetweenSymbols}) {
    EXPECT_EQ(S_OK, mustSnap(1, distance, nullptr, nullptr, 0));
    EXPECT_EQ(S_FALSE, mustSnap(1, distance, nullptr, nullptr, 1));
    EXPECT_EQ(S_FALSE, mustSnap(0, angle, nullptr, nullptr, 0));
    EXPECT_EQ(S_OK, mustSnap(0, angle, nullptr, nullptr, 1));
    EXPECT_EQ(E_FAIL, mustSnap(1, nullptr, nullptr, nullptr, 0));
  }
  const auto nearest = Add(ZolDrwDimMinimumDistance, {{0, 0}, {40, 0}});
  EXPECT_EQ(E_FAIL, Services::MustSnapDimOnGrid(1, nearest, nullptr, nullptr));
  EXPECT_EQ(S_OK, Services::MustSnapBetweenSymbols(1, nearest, nullptr, nullptr));
}

TEST_F(DimensionMoves, ChooseHowTheDistanceIsMeasured)
{
  const auto tangent = Add(ZolDrwDimDiameterTangent, {{0, 0}, {0, 40}});
  const auto radius = Add(ZolDrwDimRadiusTangent, {{0, 0}, {0, 40}});
  const auto angle = Add(ZolDrwDimAngle, {{0, 0}, {40, 0}, {0, 40}});
  const struct {
    ZolIDrwDimDimension_var dimension;
    ZolMathPoint2D cursor;
    int before, after;
  } cases[] = {{distance, {10, 10}, 1, 1},  {distance, {10, 60}, 2, 1}, {distance, {80, 10}, 1, 2},
               {distance, {-20, 60}, 1, 3}, {distance, {10, 60}, 3, 3}, {distance, {-90, -90}, 2, 2},
               {tangent, {-30, 90}, 2, 1},  {radius, {10, 90}, 2, 1},   {angle, {10, 90}, 2, 2}};
  // The mode goes in as the current one and comes out as the new one, and the HRESULT has to agree
  // with whether it changed. The result depends on both inputs: the cursor (10, 60) turns 2 into 1
  // but leaves 3 alone.
  for (const auto& [dimension, cursor, before, after] : cases) {
    int mode = before;
    EXPECT_EQ(before == after ? S_FALSE : S_OK, Services::ComputeAutoMeasuringMode(dimension, cursor, mode));
    EXPECT_EQ(after, mode) << testing::PrintToString(cursor);
  }
}

TEST_F(DimensionMoves, TurnLeadersByWholeSteps)
{
  for (const ZolMathVector2D& along : {ZolMathVector2D(40, 0), {50, 10}, {50, -20}, {-30, 40}}) {
    const auto dimension = Add(ZolDrwDimDistance, {{300, 200}, ZolMathPoint2D(300, 200) + along});
    ZolIDrwDimDimensionLine_var line;
    dimension->GetDimLine(line);
    line->SetRepresentation(2);
    ZolMathPoint2D first, second, middle;
    line->GetPoints(first, second, middle);
    const ZolMathVector2D across = along.Turned90();
    // The cursor angle is counted from the dimension line, as across is along turned by 90
    // degrees. It is rounded to the nearest multiple of 15: 52 / 15 = 3.47 gives 45, 53 / 15 =
    // 3.53 gives 60.
    for (const auto& [cursor, turned] :
         {std::pair(52, 45), {53, 60}, {-52, -45}, {0, 0}, {179, 180}, {121, 120}}) {
      const double angle = cursor * ZolDegreeToRadian;
      double result = -1;
      EXPECT_EQ(S_OK, Services::ComputeLeaderAngle(
                          dimension, middle + along * std::cos(angle) + across * std::sin(angle), 15));
      line->GetLeaderAngle(result);
      EXPECT_NEAR(turned, result, 1e-9) << testing::PrintToString(along) << cursor;
    }
  }
}

TEST_F(DimensionMoves, GoFromSectorToSector)
{
  const auto angle = Add(ZolDrwDimAngle, {{0, 0}, {40, 0}, {0, 40}});
  // The service runs while the arguments are evaluated, so the sector read here is the one it left
  // behind.
  const auto sectorAfter = [&](HRESULT expected, HRESULT result) {
    EXPECT_EQ(expected, result);
    int sector = -1;
    angle->GetAngleSector(sector);
    return sector;
  };
  EXPECT_EQ(0, sectorAfter(S_FALSE, Services::UpdateAngleSectorOnMove(angle, {10, 10})));
  for (const auto& [cursor, sector] : {std::pair(ZolMathPoint2D(-10, 10), 1),
                                       {{-10, -10}, 2},
                                       {{10, -10}, 3},
                                       {{-10, 10}, 1},
                                       {{10, 10}, 0}})
    EXPECT_EQ(sector, sectorAfter(S_OK, Services::UpdateAngleSectorOnMove(angle, cursor)));
  EXPECT_EQ(3, sectorAfter(S_OK, Services::UpdateAngleSectorOnMove(angle, {10, -10})));
  // The complement of 3 is 7, and the next sector after 7 is 4 rather than 0.
  EXPECT_EQ(7, sectorAfter(S_OK, Services::SwitchToComplementarySector(angle)));
  EXPECT_EQ(7, sectorAfter(S_FALSE, Services::UpdateAngleSectorOnMove(angle, {-10, 10})));  // it is too wide
  EXPECT_EQ(4, sectorAfter(S_OK, Services::SwitchToNextSector(angle)));
  EXPECT_EQ(4, sectorAfter(E_FAIL, Services::UpdateAngleSectorOnMove(distance, {10, -10})));
  // 8 is past the last sector, and the output keeps its value on failure.
  int none = 8;
  EXPECT_EQ(E_FAIL, Services::GetComplementarySector(8, none));
  EXPECT_EQ(8, none);
}

TEST_F(DimensionMoves, SlideTheValueOnTheFirstPartOfABentLine)
{
  const auto dimension = Add(ZolDrwDimDistance, {{0, 0}, {40, 0}});
  ZolIDrwDimDimensionLine_var line;
  dimension->GetDimLine(line);
  line->SetRepresentation(3);
  // The value is centred at the given point: (55, 15) is halfway between the bend (50, 10) and the
  // end (60, 20).
  EXPECT_EQ(S_OK, Services::MoveValue(dimension, {55, 15}));
  ZolMathPoint2D first, bend, end;
  line->GetPoints(first, bend, end);
  EXPECT_POINT(50, 10, bend);
  EXPECT_POINT(60, 20, end);
}
