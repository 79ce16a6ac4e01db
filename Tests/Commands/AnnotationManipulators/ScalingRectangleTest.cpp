/*
 * Drags corners and sides of a 10 by 10 rectangle and checks that the corner or side opposite to
 * the dragged one stays while the neighbours follow.
 */
#include <array>

#include "DrawingTest.h"
#include "ZolQelScalingRectangleModel.h"

typedef ZolTest ScalingRectangleTest;

TEST_F(ScalingRectangleTest, WhatIsOppositeStays)
{
  typedef ZolQelScalingRectangleModel Rectangle;
  typedef void (Rectangle::*Move)(const ZolMathPoint2D&);
  typedef std::array<ZolMathPoint2D, 4> Corners;  // from the bottom left, counter-clockwise
  // The moves of a case run in order on a new rectangle, and the corners are compared after the
  // last one. A side takes just the coordinate across it: the right side moved to (14, 3) lies at
  // x = 14, and the 3 has no effect. The cases with two moves first make the rectangle flat, such
  // as 5 by 0, and then open it again to 5 by 6.
  const struct {
    const char* what;
    std::vector<std::pair<Move, ZolMathPoint2D>> moves;
    Corners expected;
  } cases[] = {
      {"top right", {{&Rectangle::MoveTopRightCorner, {15, 20}}}, {{{0, 0}, {15, 0}, {15, 20}, {0, 20}}}},
      {"top left", {{&Rectangle::MoveTopLeftCorner, {-5, 20}}}, {{{-5, 0}, {10, 0}, {10, 20}, {-5, 20}}}},
      {"bottom left",
       {{&Rectangle::MoveBottomLeftCorner, {-5, -2}}},
       {{{-5, -2}, {10, -2}, {10, 10}, {-5, 10}}}},
      {"bottom right",
       {{&Rectangle::MoveBottomRightCorner, {7, -2}}},
       {{{0, -2}, {7, -2}, {7, 10}, {0, 10}}}},
      {"right", {{&Rectangle::MoveRightSide, {14, 3}}}, {{{0, 0}, {14, 0}, {14, 10}, {0, 10}}}},
      {"left", {{&Rectangle::MoveLeftSide, {-2, 7}}}, {{{-2, 0}, {10, 0}, {10, 10}, {-2, 10}}}},
      {"flat, and back",
       {{&Rectangle::MoveTopRightCorner, {5, 0}}, {&Rectangle::MoveTopRightCorner, {5, 6}}},
       {{{0, 0}, {5, 0}, {5, 6}, {0, 6}}}},
      {"onto the opposite side, and back",
       {{&Rectangle::MoveRightSide, {0, 3}}, {&Rectangle::MoveRightSide, {8, 3}}},
       {{{0, 0}, {8, 0}, {8, 10}, {0, 10}}}},
  };
  for (const auto& c : cases) {
    const auto rectangle =
        ZolTake(new Rectangle(1, nullptr, ZolMathTransformation2D(), {0, 0}, {10, 0}, {10, 10}, {0, 10}));
    for (const auto& [move, to] : c.moves) (rectangle->*move)(to);
    Corners corners;
    rectangle->GetCorners(corners[0], corners[1], corners[2], corners[3]);
    // The index after the name tells which corner is off.
    for (int i = 0; i < 4; ++i) EXPECT_NEAR(0, corners[i].DistanceTo(c.expected[i]), 1e-9) << c.what << i;
  }
}
