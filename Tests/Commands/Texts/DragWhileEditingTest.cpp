/*
 * Drags an open text by its frame and checks that the move is an undo step of its own, whose undo
 * leaves the editor open.
 */
#include "TextsTest.h"
#include "ZolEngine.h"
#include "ZolViewerDriver.h"

TEST_F(TextsTest, ATextIsDraggedWhileItIsEdited)
{
  // The drag goes from (4, -3.5) to (14, 1.5), that is by (10, 5), and the result is compared to
  // 1e-4. Snapping to the grid would spoil that.
  SetOption("SnapToPaperGridSetting", 0);
  const ZolIDrwText_var text = AddText({0, 0}, "Alpha");
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(4, -1.75));
  ZolViewerDriver::Drag({4, -3.5}, {14, 1.5});  // by its frame
  EXPECT_LT(text->GetPosition().DistanceTo({10, 5}), 1e-4);
  EXPECT_EQ("[Move]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_LT(text->GetPosition().DistanceTo({0, 0}), 1e-4);
  EXPECT_TRUE(GetDialog());
  ZolEngine::Escape();
}
