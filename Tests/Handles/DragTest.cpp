#include "HandlesTest.h"
#include "ZolViewerDriver.h"

namespace {

TEST_F(HandlesTest, AHandleTellsItsOwnerThenItsGroup)
{
  const auto handle = MakeHandle(ZolQelHandleInfos::Scale, {10, 5});
  Follow(handle);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(10, 5));
  EXPECT_EQ(GetCursor(), "CursorDiagonalResize2");
  EXPECT_EQ(TakeLog(), (Lines{"- Preactivate", "- Update"}));

  ZolViewerDriver::SetModifiers(ZolMouseEvent::Shift | ZolMouseEvent::Control);
  ZolViewerDriver::Press();
  EXPECT_EQ(GetCursor(), "CursorCross");
  ZolViewerDriver::MoveTo(ZolMathPoint2D(15, 5));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(20, 5));
  ZolMathPoint2D place;
  EXPECT_EQ(handle->GetPosition(place), S_OK);
  EXPECT_EQ(place, ZolMathPoint2D(20, 5));
  ZolViewerDriver::Release();
  EXPECT_EQ(TakeLog(), (Lines{"Press (10, 5) with 3", "- Activate",                             //
                              "BeginDrag (15, 5) with 3", "- BeginManipulate", "- Update",      //
                              "Drag (15, 5) with 3", "- Manipulate", "- Update",                //
                              "Drag (20, 5) with 3", "- Manipulate", "- Update",                //
                              "EndDrag (20, 5) with 3", "- EndManipulate (20, 5)", "- Update",  //
                              "ReleaseEvt (20, 5) with 3"}));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 60));
  EXPECT_EQ(TakeLog(), (Lines{"- EndPreactivate", "- Update"}));
  EXPECT_EQ(GetCursor(), "");
}

}  // namespace
