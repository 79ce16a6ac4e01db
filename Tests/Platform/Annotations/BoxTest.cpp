/*
 * Checks where the box of an annotation lies, first as plain geometry and then on real texts. The
 * first tests place a box from position, anchor, angle and size, and ask for its corners and for
 * the points where leaders start. The later ones change a text step by step in a scaled and turned
 * view, so each expected box builds on the settings made before it.
 */
#include "AnnotationTest.h"
#include "ZolAnnotationBox.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIDrwTextProperties.h"

namespace {

constexpr double Quarter = ZolPI / 2;

// Allows for the rounding that a turn by a quarter brings, since its cosine is not exactly 0.
void ExpectNear(const ZolMathPoint2D& wanted, const ZolMathPoint2D& found, const std::string& what)
{
  EXPECT_LT(wanted.DistanceTo(found), 1e-9)
      << what << ": " << testing::PrintToString(found) << " instead of " << testing::PrintToString(wanted);
}

}  // namespace

TEST(AnnotationBox, StandsWithItsAnchorOnThePosition)
{
  // A box of 4 by 2 at (10, 20): bottom left and top right corner.
  const struct {
    // Anchors 1 to 3 lie on the left side from top to bottom, 4 to 6 in the middle, 7 to 9 on the
    // right; 23 acts as 3. Turned by a quarter, the width of 4 runs up and the height of 2 to the
    // left: anchor 9 at (10, 20) puts the bottom left corner at (10, 16).
    int anchor;
    double angle;
    ZolMathPoint2D bottomLeft, topRight;
  } cases[] = {
      {1, 0, {10, 18}, {14, 20}},  {2, 0, {10, 19}, {14, 21}},      {3, 0, {10, 20}, {14, 22}},
      {4, 0, {8, 18}, {12, 20}},   {5, 0, {8, 19}, {12, 21}},       {6, 0, {8, 20}, {12, 22}},
      {7, 0, {6, 18}, {10, 20}},   {8, 0, {6, 19}, {10, 21}},       {9, 0, {6, 20}, {10, 22}},
      {23, 0, {10, 20}, {14, 22}}, {3, Quarter, {10, 20}, {8, 24}}, {9, Quarter, {10, 16}, {8, 20}},
  };
  for (const auto& c : cases) {
    const auto box = ZolAnnotationBox::Place({10, 20}, c.anchor, c.angle, {4, 2});
    const std::string what = "anchor " + std::to_string(c.anchor);
    ExpectNear(c.bottomLeft, box.At(0, 0), what);
    ExpectNear(c.topRight, box.At(1, 1), what);
    ExpectNear({10, 20}, box.GetAnchor(c.anchor), what);
  }
}

TEST(AnnotationBox, GivesLeadersTheirNearestStart)
{
  const auto box = ZolAnnotationBox::Place({0, 0}, 3, 0, {4, 2});
  const struct {
    ZolMathPoint2D next;
    // The side whose middle is nearest: 8 left, 6 right, 5 top, 7 bottom. From (9, -7) the squared
    // distance is 89 to the right middle (4, 1) and 98 to the bottom middle (2, 0), hence 6,
    // though the point lies farther below the box than beside it.
    int location;
    ZolMathPoint2D onRectangle, onCircle;
  } cases[] = {
      {{-9, 1}, 8, {0, 1}, {0, 1}}, {{9, 1}, 6, {4, 1}, {4, 1}},  {{2, 9}, 5, {2, 2}, {2, 2}},
      {{2, -9}, 7, {2, 0}, {2, 0}}, {{-5, 7}, 8, {0, 2}, {}},     {{9, -7}, 6, {4, 0}, {}},
      {{1, 1.9}, 5, {1, 2}, {}},    {{0.5, -9}, 7, {0.5, 0}, {}}, {{-0.5, 30}, 5, {0, 2}, {}},
  };
  for (const auto& c : cases) {
    const std::string what = testing::PrintToString(c.next);
    EXPECT_EQ(c.location, box.GetNearestLeaderLocation(c.next)) << what;
    ExpectNear(c.onRectangle, box.GetNearestFramePoint(c.next, 1), what);
    // An onCircle left at (0, 0) means that the case makes no statement about frame 3.
    if (!(c.onCircle == ZolMathPoint2D())) ExpectNear(c.onCircle, box.GetNearestFramePoint(c.next, 3), what);
  }
  // Without a width, the bottom middle (0, 0) would be nearer to (-9, -9) than the left one (0,
  // 1), yet the left side is wanted.
  const auto empty = ZolAnnotationBox::Place({0, 0}, 3, 0, {0, 2});
  EXPECT_EQ(8, empty.GetNearestLeaderLocation({-9, -9})) << "it will be written beside its leader";
}

/** In a view of scale 2, turned by a quarter. */
class BoxInView : public AnnotationTest {
protected:
  BoxInView() : AnnotationTest(2, Quarter) {}

  void ExpectCorners(const ZolIDrwText_var& text, const ZolMathPoint2D& bottomLeft,
                     const ZolMathPoint2D& topRight)
  {
    ZolMathPoint2D corners[4];
    text->GetCorners(corners[0], corners[1], corners[2], corners[3]);
    ExpectNear(bottomLeft, corners[0], "bottom left");
    ExpectNear(topRight, corners[3], "top right");
  }
};

TEST_F(BoxInView, HasItsSizeOnTheSheet)
{
  // Five characters of 3.5 mm: 10.5 by 3.5 on the sheet, half of that in the view, where the sheet lies on its side.
  const ZolIDrwText_var text = AddText("Hello", 10, 10);
  // Rightwards on the sheet is down in the view, so the width of 5.25 is taken from y and the
  // height of 1.75 from x.
  ExpectCorners(text, {8.25, 10}, {10, 4.75});

  text->SetOrientationReference(1);
  ExpectCorners(text, {10, 8.25}, {15.25, 10});
  const ZolIDrwTextProperties_var properties = text;
  properties->SetScaleMode(1);
  // In this mode the size counts in the view and is no longer halved: 10.5 by 3.5.
  ExpectCorners(text, {10, 6.5}, {20.5, 10});
  properties->SetAnchorPoint(9);
  ExpectCorners(text, {-0.5, 10}, {10, 13.5});
  text->SetString("Hello\nyou");
  ExpectCorners(text, {-0.5, 10}, {10, 17});
  properties->SetWrappingWidth(1, 6.3);  // three characters a line
  // The lines are now "Hel", "lo" and "you": 3 * 2.1 = 6.3 wide and 3 * 3.5 = 10.5 high, growing
  // up and left from anchor 9.
  ExpectCorners(text, {3.7, 10}, {10, 20.5});
}

TEST_F(BoxInView, GivesHotPointsInTheOrderOfItsFrame)
{
  const ZolIDrwText_var text = AddText("Hello");
  const struct {
    // Codes above 50 give as many points as those 50 lower: 52 as 2, 63 as 13, 70 as 20 and 71 as
    // 21.
    int frame, points;
  } cases[] = {{0, 8},  {2, 8},  {20, 8}, {52, 8}, {70, 8}, {3, 4},
               {13, 4}, {63, 4}, {14, 2}, {21, 2}, {71, 2}};
  for (const auto& c : cases) {
    ZolIDrwTextProperties_var(text)->SetFrameType(c.frame);
    ZolListValZolMathPoint2D points;
    ZolIDrwMarkupable_var(text)->GetMarkupPoints(points);
    EXPECT_EQ(c.points, points.Size()) << "frame " << c.frame;
  }
}
