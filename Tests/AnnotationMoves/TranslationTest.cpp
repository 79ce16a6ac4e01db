/*
 * Drags texts with the mouse and checks where they land, with and without the grid, alone and as a
 * selection. A drag is given as a vector, its result is read back from the positions and, for a
 * single text, from the handles as well. A real move adds one undo step, a mere click none.
 */
#include "AnnotationMovesTest.h"
#include "ZolEngine.h"
#include "ZolViewerDriver.h"

TEST_F(AnnotationMovesTest, ATextIsDraggedOnTheGridAndItsHandlesFollow)
{
  const ZolIDrwText_var text = AddText(10, 10);
  Select({text});
  const auto expectAt = [&](double x, double y) {
    EXPECT_POINT(x, y, GetPosition(text));
    EXPECT_POINT(x, y, GetHandle("TopLeft"));
    EXPECT_POINT(x + 10.5, y - 3.5, GetHandle("BottomRight"));
    EXPECT_POINT(x, y - 1.75, GetHandle("MiddleLeft"));
  };
  expectAt(10, 10);

  // The free end would be (17, 13); both numbers go to the nearest multiple of 5, which gives (15,
  // 15).
  Drag(text, {7, 3});
  expectAt(15, 15);
  EXPECT_EQ("[Move]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  expectAt(10, 10);
  EXPECT_TRUE(ZolEngine::Redo());
  expectAt(15, 15);

  ZolViewerDriver::SetModifiers(ZolMouseEvent::Shift);
  // With Shift held the grid is left out: 15 + 7 and 15 + 3 stay 22 and 18.
  Drag(text, {7, 3});
  ZolViewerDriver::SetModifiers(0);
  expectAt(22, 18);
  EXPECT_EQ("[Move][Move]", GetUndoTitles());

  ZolViewerDriver::Click(GetMiddle(text));
  EXPECT_EQ("[Move][Move]", GetUndoTitles());
  // The mouse may have moved once only.
  Drag(text, {3, -8}, 1);
  expectAt(25, 10);
  EXPECT_EQ("[Move][Move][Move]", GetUndoTitles());
}

TEST_F(AnnotationMovesTest, ASelectionMovesAsAWhole)
{
  const ZolIDrwText_var texts[] = {AddText(0, 0), AddText(21, 13), AddText(-30, 8)};
  const auto expectMoved = [&](double x, double y) {
    EXPECT_POINT(x, y, GetPosition(texts[0]));
    EXPECT_POINT(21 + x, 13 + y, GetPosition(texts[1]));
    EXPECT_POINT(-30 + x, 8 + y, GetPosition(texts[2]));
  };
  Select({texts[0], texts[1], texts[2]});

  Set("SnapToPaperGridSetting", 0);
  Drag(texts[1], {12, -4});
  expectMoved(12, -4);
  EXPECT_EQ("[Move]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  expectMoved(0, 0);

  // The dragged text comes onto the grid, the others keep their distance from it.
  Set("SnapToPaperGridSetting", 1);
  // The dragged text would reach (33, 9) and goes to (35, 10), so all three move by (14, -3).
  Drag(texts[1], {12, -4});
  expectMoved(14, -3);
}
