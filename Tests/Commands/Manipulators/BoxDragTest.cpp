/*
 * Checks the arithmetic of ZolDragBox, which takes a box, a handle, a fixed point and the handle's
 * new place, and gives the new box and the map that leads to it. A table of drags on an upright
 * box comes first, then a turned box dragged past its fixed corner. No view or command takes part,
 * so the numbers are plain coordinates.
 */
#include "ZolBoxDrag.h"
#include "ZolTest.h"

// From a box 10 x 5 at (0, 0), without mirroring.
TEST(BoxDragTest, TheNewBoxFollowsTheHandle)
{
  const ZolManipBox box{{0, 0}, {10, 0}, {0, 5}};
  struct Case {
    const ZolBoxHandle& handle;
    ZolMathPoint2D to;
    bool onCentre;
    ZolMathPoint2D corner;
    double width, height;  // 0: a step without effect
  };
  const ZolBoxHandle &BC = ZolBoxSides[0], &RC = ZolBoxSides[1], &LC = ZolBoxSides[2], &TC = ZolBoxSides[3];
  const ZolBoxHandle &BL = ZolBoxCorners[0], &BR = ZolBoxCorners[1], &TL = ZolBoxCorners[2],
                     &TR = ZolBoxCorners[3];
  // With the opposite corner fixed, BL at (-2, -1) gives 10 + 2 = 12 by 5 + 1 = 6. On centre, (5,
  // 2.5) stays and the half sizes 7 and 3.5 give 14 x 7. A side handle heeds one coordinate, so
  // the 9 of LC changes nothing.
  const Case cases[] = {
      {BL, {-2, -1}, false, {-2, -1}, 12, 6}, {BL, {-2, -1}, true, {-2, -1}, 14, 7},
      {BR, {12, -1}, false, {0, -1}, 12, 6},  {BR, {12, -1}, true, {-2, -1}, 14, 7},
      {TL, {-2, 6}, false, {-2, 0}, 12, 6},   {TL, {-2, 6}, true, {-2, -1}, 14, 7},
      {TR, {12, 6}, false, {0, 0}, 12, 6},    {TR, {12, 6}, true, {-2, -1}, 14, 7},
      {RC, {13, 2.5}, false, {0, 0}, 13, 5},  {RC, {13, 2.5}, true, {-3, 0}, 16, 5},
      {LC, {-3, 9}, false, {-3, 0}, 13, 5},   {LC, {-3, 9}, true, {-3, 0}, 16, 5},
      {TC, {7, 8}, false, {0, 0}, 10, 8},     {TC, {7, 8}, true, {0, -3}, 10, 11},
      {BC, {5, -3}, false, {0, -3}, 10, 8},   {BC, {5, -3}, true, {0, -3}, 10, 11},
      {TR, {-4, 6}, false, {-4, 0}, 4, 6},  // beyond the opposite side: turned back
      {TR, {-4, -2}, false, {-4, -2}, 4, 2},  {TR, {0, 6}, false, {}, 0, 0},  // exactly onto it
      {RC, {0, 0}, false, {}, 0, 0},          {TR, {10, 5}, false, {}, 0, 0}};
  for (const Case& c : cases) {
    SCOPED_TRACE(testing::Message() << c.handle.name << " to " << testing::PrintToString(c.to)
                                    << (c.onCentre ? " on centre" : ""));
    const ZolMathPoint2D fixed = c.onCentre ? box.GetCenter() : c.handle.GetOpposite(box);
    ZolManipBox dragged;
    ZolMathTransformation2D map;
    // False means no effect: the box would lose its width, or the handle has not moved.
    ASSERT_EQ(ZolDragBox(box, c.handle, fixed, c.to, {c.onCentre, false, 0.001}, dragged, map), c.width != 0);
    if (!c.width) continue;
    EXPECT_EQ(dragged.corner, c.corner);
    EXPECT_EQ(dragged.width, ZolMathVector2D(c.width, 0));
    EXPECT_EQ(dragged.height, ZolMathVector2D(0, c.height));
    // For TR at (-4, 6) the map takes (0, 0) to (-4, 0) and the diagonal (10, 5) to (4, 6): moved
    // and scaled, not mirrored.
    EXPECT_NEAR((map * box.corner).DistanceTo(c.corner), 0, 1e-9);
    EXPECT_NEAR((map * (box.width + box.height) - dragged.width - dragged.height).Norm(), 0, 1e-9);
  }
}

TEST(BoxDragTest, ATurnedBoxIsDraggedAlongItsOwnSidesAndMirroredWhereThatIsAllowed)
{
  const ZolManipBox box{{0, 0}, {0, 10}, {-5, 0}};
  ZolManipBox dragged;
  ZolMathTransformation2D map;
  const ZolBoxHandle& corner = ZolBoxCorners[3];  // at (-5, 10)
  // The drag measures -12 along the width and 6 along the height. With mirroring allowed the width
  // turns round and the corner stays.
  ASSERT_TRUE(ZolDragBox(box, corner, {0, 0}, {-6, -12}, {false, true, 0.001}, dragged, map));
  EXPECT_EQ(dragged.corner, ZolMathPoint2D(0, 0));
  EXPECT_EQ(dragged.width, ZolMathVector2D(0, -12));
  EXPECT_EQ(dragged.height, ZolMathVector2D(-6, 0));
  // The cross product of the sides was 50 and is now -72; the change of sign shows the mirroring.
  EXPECT_LT((map * box.width) ^ (map * box.height), 0);

  const ZolMathAxis2D axis = corner.GetAxis({{0, 0}, {10, 0}, {0, 5}});
  EXPECT_EQ(axis.GetOrigin(), ZolMathPoint2D(10, 5));
  EXPECT_EQ(ZolMathVector2D(axis.GetFirstDirection()), ZolMathVector2D(-1, 0));
  EXPECT_EQ(ZolMathVector2D(axis.GetSecondDirection()), ZolMathVector2D(0, -1));
}
