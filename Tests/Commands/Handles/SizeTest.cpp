/*
 * Compares the drawn width of handles at two zooms, once for each value of the setting that
 * decides whether they keep their size on the screen or on the sheet.
 */
#include "HandlesTest.h"
#include "ZolViewerDriver.h"

namespace {

double GetWidth(const ZolString& handle)
{
  // With nothing drawn the result is negative infinity, so the test for a width above 0 fails then
  // too.
  double left = HUGE_VAL, right = -HUGE_VAL;
  for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOfHandle(handle))
    for (const ZolMathPoint2D& point : record.GetPoints()) {
      left = std::min(left, point.GetX());
      right = std::max(right, point.GetX());
    }
  return right - left;
}

TEST_F(HandlesTest, HandlesKeepTheirSizeOnTheScreenOrIfTheSettingsSaySoOnTheSheet)
{
  for (const int zooms : {0, 1}) {
    SetOption("ManipZoom", zooms);
    for (int type = ZolQelHandleInfos::Scale; type <= ZolQelHandleInfos::DoubleArrow; ++type) {
      const auto handle = MakeHandle(ZolQelHandleInfos::HandleType(type), {10, 5});
      // The previous turn left the zoom at 2.
      ZolViewerDriver::SetZoom(4);
      const double width = GetWidth("H");
      ZolViewerDriver::SetZoom(2);
      EXPECT_GT(width, 0);
      // Half the zoom needs twice the width on the sheet for the same size on the screen.
      EXPECT_NEAR(GetWidth("H"), zooms ? width : 2 * width, 1e-4) << type;
    }
  }
}

}  // namespace
