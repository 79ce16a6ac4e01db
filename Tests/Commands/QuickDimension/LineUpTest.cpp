/*
 * Checks how dimensions are brought into line, once through a click in the running command and
 * once by calling the engine directly. Add places a dimension at a given height and GetHeight
 * reads back where its line has ended up, so the tests compare plain y values.
 */
#include "QuickDimensionTest.h"
#include "ZolDrawingDriver.h"
#include "ZolQelLineUpEngine.h"
#include "ZolViewerDriver.h"

class LineUpTest : public QuickDimensionTest {
protected:
  ZolIDrwDimDimension_var Add(const Point& from, const Point& to, double y)
  {
    const ZolIDrwDimDimension_var dimension =
        ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {from, to});
    // The shift is purely vertical: for points at y = 0, a y of 30 gives a dimension line at
    // height 30.
    dimension->Move({0, y}, 2, 0);
    return dimension;
  }
  static double GetHeight(const ZolIDrwDimDimension_var& dimension)
  {
    ZolDimLinePoints points;
    ZolQelLineUpEngine::GetDimLinePoints(dimension, points);
    return points.middle.GetY();
  }
};

TEST_F(LineUpTest, AClickOnADimensionEndsTheCommandInLineWithIt)
{
  const ZolIDrwDimDimension_var former = Add({0, 0}, {40, 0}, 30);
  AddLine({0, -50}, {0, -10});
  AddLine({60, -50}, {60, -10});
  Start("ZolDrwLengthDistanceDimCmd");
  Click({0, -30});
  Click({60, -30});
  Move({40, 24});
  const ZolIDrwDimDimension_var made = GetNewest();
  // Until the click the new dimension follows the mouse. The click then lifts it from 24 to the 30
  // of the former one, which must not move itself.
  EXPECT_NEAR(24, GetHeight(made), 1e-6);
  Click({40, 24});
  EXPECT_EQ("", GetState());
  EXPECT_NEAR(30, GetHeight(made), 1e-6);
  EXPECT_NEAR(30, GetHeight(former), 1e-6);
}

TEST_F(LineUpTest, DimensionsThatBelongTogetherGetEvenDistances)
{
  // Heights start at the 40 of the reference point and grow by 10 per level, the shortest
  // dimension lowest: lengths 30, 10 and 20 get 60, 40 and 50. Dimensions that do not overlap can
  // share a level.
  struct {
    std::vector<std::pair<double, double>> measured;
    std::vector<double> heights;
  } const cases[] = {{{{0, 10}}, {40}},
                     {{{0, 30}, {0, 10}, {0, 20}}, {60, 40, 50}},     // from one extension line
                     {{{0, 10}, {-5, 15}, {-10, 20}}, {40, 50, 60}},  // one within the other
                     {{{0, 10}, {0, 20}, {100, 120}}, {40, 50, 40}},  // the third is alone
                     {{{0, 10}, {-10, 0}, {-20, 0}}, {40, 40, 50}}};  // the first, beside a stack
  for (const auto& [measured, heights] : cases) {
    std::vector<ZolIDrwDimDimension_var> dimensions;
    // All start at 17, a height that no case expects, so each one has to be moved to pass.
    for (const auto& [from, to] : measured) dimensions.push_back(Add({from, 0}, {to, 0}, 17));
    ZolQelLineUpEngine engine;
    engine.AppendDimToAlign(dimensions);
    engine.SetReference(view, {50, 40});
    EXPECT_TRUE(engine.AlignDim());
    for (std::size_t i = 0; i < heights.size(); ++i) EXPECT_NEAR(heights[i], GetHeight(dimensions[i]), 1e-6);
  }
}
