/*
 * Clips the background of a view by a frame, a circle or a polygon and finds out by picking which
 * places of a line are still seen. It also fits the frame to what a view contains, and tries which
 * polygons count as simple. The clipping and the view of the fixture are two interfaces of one
 * object, so a change through one shows in the other.
 */
#include "ViewTest.h"
#include "ZolDrawingDriver.h"
#include "ZolIWkvClipping.h"
#include "ZolPlaneCurve.h"
#include "ZolQesToolbox.h"
#include "ZolQeuClippingToolbox.h"
#include "ZolViewerDriver.h"
#include "ZolWkvClippingToolbox.h"

namespace {

/** A view of scale 2 at (20, 10), with a line. */
class Clipping : public ViewTest {
protected:
  Clipping()
  {
    view = ZolDrawingDriver::AddView(sheet, 1, {20, 10}, 0, 2);
    AddLine(view, {-40, 0}, {40, 0});
    clipping = view;
  }

  /** Where the line is seen, of places in the view 10 apart. */
  std::string GetSeen()
  {
    // Done here so that a test may change the clipping or the background and ask at once.
    ZolQesToolbox::UpdateOnBackgroundChange(clipping, 0);
    std::string seen;
    // Eight places from -35 to 35, one character each. Scale 2 and the origin (20, 10) take them
    // to the sheet, where -35 becomes -50 and 35 becomes 90.
    for (int x = -35; x < 40; x += 10)
      seen += ZolViewerDriver::PickedPaths({20 + 2.0 * x, 10}).empty() ? '.' : '-';
    return seen;
  }

  ZolIWkvClipping_var clipping;
};

TEST_F(Clipping, ShowsWhatLiesInTheProfileInUse)
{
  EXPECT_EQ("--------", GetSeen());
  ZolListValZolMathPoint2D triangle;
  for (const ZolMathPoint2D& apex : {ZolMathPoint2D(-28, -5), {2, -5}, {2, 25}}) triangle.Append(apex);
  // All three profiles are set before one is used: they are kept side by side, and the type picks
  // among them.
  clipping->SetFrame(-30, 10, -5, 5);
  clipping->SetCircularProfile({20, 0}, 12);
  clipping->SetPolygonalProfile(triangle);
  // Indexed by type. The frame from -30 to 10 shows the places -25 to 5, and the circle, from 8 to
  // 32, shows 15 and 25. The triangle is cut at height 0, where it reaches from -23 to 2, and
  // shows -15 and -5.
  const char* const seen[] = {"--------", ".----...", ".....--.", "..--...."};
  // Type 0 comes last, to show that the whole line returns once the clipping is off.
  for (const int type : {1, 2, 3, 0}) {
    clipping->SetClippingType(type);
    EXPECT_EQ(seen[type], GetSeen()) << type;
  }
  clipping->SetClippingType(2);
  ZolDrawingDriver::ShowBackground(view, 0);
  EXPECT_EQ("--------", GetSeen()) << "there is nothing to clip";
}

TEST_F(Clipping, FramesWhatWasDrawnOrWhatIsProjected)
{
  const auto getFrame = [this] {
    double x1, x2, y1, y2;
    clipping->GetFrame(x1, x2, y1, y2);
    return std::vector{x1, x2, y1, y2};
  };
  // Without a projected background there is nothing to fit to, so the frame keeps the size it had.
  EXPECT_EQ(S_FALSE, ZolQeuClippingToolbox::ReframeOnViewBackground(clipping));
  EXPECT_EQ((std::vector<double>{-50, 50, -50, 50}), getFrame());
  const ZolPlaneLine edge({5, 5}, {15, 25});
  ZolDrawingDriver::AddGeneratedItem(view, &edge, {});
  EXPECT_EQ(S_OK, ZolQeuClippingToolbox::ReframeOnViewBackground(clipping));
  EXPECT_EQ((std::vector<double>{5, 15, 5, 25}), getFrame());
  // The content is the line that was drawn, not the projected edge, and a level line gives a frame
  // without height.
  EXPECT_EQ(S_OK, ZolQeuClippingToolbox::ReframeOnViewContent(clipping));
  EXPECT_EQ((std::vector<double>{-40, 40, 0, 0}), getFrame());
}

TEST(SimplePolygon, HasAnInsideAndNoSidesThatMeet)
{
  const struct {
    const char* what;
    std::vector<ZolMathPoint2D> apexes;
    int isSimple;
  } cases[] = {
      {"square", {{0, 0}, {10, 0}, {10, 10}, {0, 10}}, 1},
      {"arrow", {{0, 0}, {10, 10}, {0, 20}, {5, 10}}, 1},
      {"apex on a straight side", {{0, 0}, {5, 0}, {10, 0}, {10, 10}}, 1},
      {"bow tie", {{0, 0}, {10, 10}, {10, 0}, {0, 10}}, 0},
      {"two points", {{0, 0}, {10, 0}}, 0},
      {"flat", {{0, 0}, {10, 0}, {5, 0}}, 0},
      {"apex on another side", {{0, 0}, {10, 0}, {10, 10}, {5, 0}, {0, 10}}, 0},
      {"apexes nearer than the tolerance", {{0, 0}, {10, 0}, {10, 0.9}, {0, 10}}, 0},
      {"side that leads back", {{0, 0}, {10, 0}, {10, 10}, {10, 5}, {0, 5}}, 0},
  };
  for (const auto& [what, apexes, isSimple] : cases) {
    ZolListValZolMathPoint2D list;
    for (const ZolMathPoint2D& apex : apexes) list.Append(apex);
    // The 1 is the tolerance: apexes 0.9 apart count as one and spoil a polygon that is otherwise
    // in order.
    EXPECT_EQ(isSimple, ZolWkvClippingToolbox::TestSimplePolygon(list, 1)) << what;
  }
}

}  // namespace
