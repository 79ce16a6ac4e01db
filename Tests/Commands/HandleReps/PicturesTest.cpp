/*
 * Checks handles that are drawn as pictures or take colours from notifications. Expected lines are
 * mostly computed from anchor, size and zoom and then compared with what HandleRepsTest describes.
 * A zoom of 4 pixels a unit is the one at which sizes in pixels and in units agree.
 */
#include <sstream>

#include "HandleRepsTest.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwHandleRep.h"
#include "ZolGetEnv.h"
#include "ZolIDrawing.h"
#include "ZolQel2DImageVectorRep.h"
#include "ZolQel2DPixelImageRep.h"
#include "ZolQelTableHeaderNotifs.h"

namespace {

TEST_F(HandleRepsTest, APictureHasItsAnchorOnItsPositionAtEveryZoom)
{
  struct {
    int anchor;
    // Anchor 5 is the middle: 10 - 2 / 2 = 9 and 5 - 5 / 2 = 2.5. Anchor 0 gives the same as 3.
    double x, y;  // of the lower left corner, for a picture of 2 by 5 at (10, 5)
  } const cases[] = {{1, 10, 0}, {2, 10, 2.5}, {3, 10, 5},  {4, 9, 0}, {5, 9, 2.5},
                     {6, 9, 5},  {7, 8, 0},    {8, 8, 2.5}, {9, 8, 5}, {0, 10, 5}};
  for (const auto& row : cases)
    for (const unsigned char isZoomable : {0, 1})
      for (const double zoom : {4.0, 2.0}) {
        // A picture that does not zoom keeps its pixels, so at zoom 2 it is twice as large in
        // units. With anchor 5 it then reaches from 8,0 to 12,10.
        const double scale = isZoomable ? 1 : 4 / zoom;
        const double x = 10 + (row.x - 10) * scale, y = 5 + (row.y - 5) * scale;
        std::ostringstream expected;
        expected << "image 1 000000FF " << x << "," << y << " " << x + 2 * scale << "," << y << " "
                 << x + 2 * scale << "," << y + 5 * scale << " " << x << "," << y + 5 * scale;
        EXPECT_EQ(Draw(new ZolQel2DImageVectorRep(10, 5, "LightBlueRotate.svg", 2, 5, row.anchor, isZoomable),
                       zoom),
                  Lines{expected.str()})
            << row.anchor;
      }
  EXPECT_EQ(Draw(new ZolQel2DImageVectorRep(0, 0, "Missing.svg", 2, 5, 1, 0)), Lines());
  // A missing picture draws nothing and is reported.
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
}

TEST_F(HandleRepsTest, HandlesArePicturesWhereTheSwitchSaysSo)
{
  // Set before the handles are made; the expected lines hold for this switch.
  ZolOverrideEnv("Zol_NHS_LA", "");
  struct {
    int type;
    // Types 0 and 16 give a picture of 2 by 2 around (10, 5). Type 1 gives a line from the origin
    // and a picture standing there instead.
    Lines expected;
  } const cases[] = {{0, {"image 1 000000FF 9,4 11,4 11,6 9,6"}},
                     {1, {"line 0 4D739932 0,0 0,4", "image 1 000000FF -1,0 1,0 1,5 -1,5"}},
                     {16, {"image 1 000000FF 9,4 11,4 11,6 9,6"}}};
  for (const auto& row : cases)
    EXPECT_EQ(
        Draw(new ZolDrwHandleRep(ZolDrwHandleType(row.type), 0, 2, ZolMathPoint2D(10, 5), nullptr,
                                 ZolDrwHandleCenter, nullptr, "", 0, 0, ZolQelHdlVisibilityLimits(0.1))),
        row.expected);
}

TEST_F(HandleRepsTest, APixelPictureIsAnEvenNumberOfPixelsWide)
{
  const ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing();
  // The new drawing has brought its own viewer, and Look must add the rep to that one.
  viewer = ZolViewer::GetCurrentViewer();
  struct {
    float asked;
    // 3.3 would be 13.2 pixels and becomes 14, which is 3.5; 3.25 would be 13 and becomes 12,
    // which is 3; 5 is 20 and stays.
    double shown;  // at 4 pixels a millimetre
  } const cases[] = {{3.3f, 3.5}, {3.25f, 3}, {5, 5}};
  for (const auto& row : cases)
    for (const double zoom : {4.0, 2.0}) {
      // The number of pixels is the same at both zooms, so half the width in units doubles at zoom
      // 2.
      const double half = row.shown / 2 * 4 / zoom;
      std::ostringstream expected;
      expected << "polygon 6 000000FF " << 10 - half << "," << 5 - half << " " << 10 + half << "," << 5 - half
               << " " << 10 + half << "," << 5 + half << " " << 10 - half << "," << 5 + half;
      EXPECT_EQ(Draw(new ZolQel2DPixelImageRep(10, 5, "I_QelHotPoint.png", row.asked, row.asked), zoom),
                Lines{expected.str()});
    }
}

TEST_F(HandleRepsTest, AHeaderTakesTheColourOfWhatHappensToItsRow)
{
  const auto make = [](const char* text) {
    return new ZolDrwHandleRep(ZolDrwHandleHeader, ZolMathPoint2D().Data(), nullptr, ZolDrwHandleCenter,
                               nullptr, text, 8, 3, {});
  };
  const ZolQelTableHeaderPreselectNotif preselect;
  const ZolQelTableHeaderSelected1Notif selected1;
  const ZolQelTableHeaderSelected2Notif selected2;
  const ZolQelTableHeaderUnselectNotif unselect;
  const ZolNotification another;
  struct {
    const ZolNotification& notification;
    // 1 when the notification changed the colour, 0 when the header had it already or does not
    // know the notification. The rows share one header, so their order matters: the second
    // preselection finds nothing to do.
    int changes;
    const char* color;
  } const cases[] = {{unselect, 0, "A4C3EEFF"},  {preselect, 1, "FBE09CFF"}, {preselect, 0, "FBE09CFF"},
                     {selected1, 1, "F1A52EFF"}, {selected2, 1, "3F69BBFF"}, {unselect, 1, "A4C3EEFF"},
                     {another, 0, "A4C3EEFF"}};
  auto* const header = make("Ab");
  for (const auto& row : cases) {
    EXPECT_EQ(header->ModifyRep(row.notification), row.changes);
    EXPECT_TRUE(Look(header).front().starts_with(std::string("gradient 6 ") + row.color));
  }
  header->Destroy();

  auto* const blank = make("");
  // A header without text takes no notification, and two messages are in the log by then.
  EXPECT_EQ(blank->ModifyRep(preselect), 0);
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  blank->Destroy();
}

}  // namespace
