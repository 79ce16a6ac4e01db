/*
 * Checks the shapes handles are made of: symbols, arrows, crop corners, rings, filled areas and
 * frames. Each test makes a rep, lets Look or Draw turn it into lines and compares points, colours
 * or just the number of calls. Draw destroys the rep, so one that is to be seen twice goes through
 * Look first. Sizes are either in model units or fixed on the screen, and the zooms 4 and 2 tell
 * the two apart.
 */
#include <sstream>

#include "HandleRepsTest.h"
#include "ZolDisplayAccuracy.h"
#include "ZolDrwDoubleArrowRep.h"
#include "ZolDrwHandleMoveRep.h"
#include "ZolDrwHandleRep.h"
#include "ZolHandleDrawing.h"
#include "ZolQel2DFilledPolygonRep.h"
#include "ZolQel2DFramedRectangleRep.h"
#include "ZolQel2DRotateHandleRep.h"
#include "ZolQel2DSymbolRep.h"
#include "ZolQelCircleGP.h"
#include "ZolQelCropRep.h"
#include "ZolQelCrossRep.h"
#include "ZolQelFlipHandleRep.h"

namespace {

// 204 is CC in hexadecimal, the last two digits of the colours expected below.
constexpr unsigned char Opaque = 255, Translucent = 204;

// The symbol is blue, so its records begin with 0000FF and end with alpha. The caller has to
// destroy it, which Draw does.
Zol2DRep* MakeSymbol(ZolQel2DSymbolRep::Type type, unsigned char alpha, float size = 2,
                     unsigned char modelUnits = 0, const ZolQelHdlVisibilityLimits& limits = {})
{
  return new ZolQel2DSymbolRep({0, 0}, size, type, ZolHandleAttributes(0, 0, 255, alpha), modelUnits, limits);
}

Zol2DRep* MakeCustom(ZolGraphicPrimitive* primitive, unsigned char alpha)
{
  return new Zol2DCustomRep(primitive, ZolHandleAttributes(0, 0, 255, alpha));
}

TEST_F(HandleRepsTest, HandlesHaveAnOutlineOrWhereNoneIsWantedAZoneToPickThemBy)
{
  // The zone reaches 2.25 where the square reaches 1: it is 1.25 larger on each side, which is 5
  // pixels at zoom 4. Its colour is fully transparent.
  const std::string outline = "polygon 0 404040CC -1,-1 -1,1 1,1 1,-1",
                    zone = "polygon 6 00000000 -2.25,-2.25 -2.25,2.25 2.25,2.25 2.25,-2.25";
  struct {
    // Flat rows must come first, because ShowInSpace is not taken back within a test.
    bool isFlat, isPaperWhite;
    Lines expected;
  } const cases[] = {
      {true, true, {outline}}, {true, false, {}}, {false, true, {outline}}, {false, false, {zone}}};
  for (const auto& row : cases) {
    if (!row.isFlat) ShowInSpace();
    // Entry 254 of the colour map decides here between white and another paper, by its red part
    // alone.
    viewer->GetZolColormap()->SetColor(254, row.isPaperWhite ? 255 : 200, 255, 255);
    Lines expected = row.expected;
    // The square itself is drawn in each case and comes before its outline or zone.
    expected.insert(expected.begin(), "polygon 6 0000FFCC -1,-1 -1,1 1,1 1,-1");
    EXPECT_EQ(Draw(MakeSymbol(ZolQel2DSymbolRep::Square, Translucent)), expected);
  }
}

TEST_F(HandleRepsTest, ThePickZoneIsTheShapeGrownOnEverySide)
{
  ShowInSpace();
  viewer->GetZolColormap()->SetColor(254, 0, 0, 0);
  const ZolGraphicAttributeSet blue = ZolHandleAttributes(0, 0, 255, Translucent);
  const auto crop = [&blue](ZolDrwHandleAnchor anchor) {
    return new ZolQelCropRep({0, 0}, 4, 0, anchor, blue, {});
  };
  struct {
    Zol2DRep* rep;
    // A crop handle in the middle of the right side covers -1 to 0 by -2 to 2, so with 1.25 on
    // each side its zone is -2.25 to 1.25 by -3.25 to 3.25.
    const char* zone;
  } const cases[] = {
      {MakeSymbol(ZolQel2DSymbolRep::Triangle, Translucent), "0,-2.25 -2.25,2.25 2.25,2.25"},
      {MakeSymbol(ZolQel2DSymbolRep::Diamond, Translucent), "0,2.25 2.25,0 0,-2.25 -2.25,0"},
      {new ZolQelFlipHandleRep({0, 0}, {0, 5}, {3, 0}, 2, blue, 0), "5.25,5 0.75,2.75 0.75,7.25"},
      {crop(ZolDrwHandleBottomLeft), "-1.25,-1.25 5.25,-1.25 5.25,2.25 2.25,2.25 2.25,5.25 -1.25,5.25"},
      {crop(ZolDrwHandleTopRight), "1.25,1.25 -5.25,1.25 -5.25,-2.25 -2.25,-2.25 -2.25,-5.25 1.25,-5.25"},
      {crop(ZolDrwHandleMiddleRight), "-2.25,-3.25 1.25,-3.25 1.25,3.25 -2.25,3.25"},
      {crop(ZolDrwHandleTopMiddle), "-3.25,-2.25 3.25,-2.25 3.25,1.25 -3.25,1.25"}};
  for (const auto& row : cases)
    EXPECT_EQ(Draw(row.rep).back(), std::string("polygon 6 00000000 ") + row.zone);
  // The same margin holds for a disc: radius 1 gives a zone of radius 2.25.
  EXPECT_EQ(Draw(MakeCustom(new ZolQel2DRotateHandleGP({0, 0}, {0, 4}, 1, 0, {}, 0), Translucent)),
            (Lines{"circle 6 0000FFCC 0,4 r 1", "circle 6 00000000 0,4 r 2.25"}));
}

TEST_F(HandleRepsTest, AHandleHidesWhereItWouldHideItsObject)
{
  // A square of 2 that is fixed on the screen measures 2 units at zoom 4 but 4 units at zoom 2.
  // That is beyond 3, so it disappears, while one in model units stays 2 and is drawn at both
  // zooms.
  const ZolQelHdlVisibilityLimits upTo3(3.0);
  for (const unsigned char modelUnits : {0, 1}) {
    // Functions instead of finished reps, since each Draw destroys the one it gets.
    for (const auto& make : std::initializer_list<std::function<Zol2DRep*()>>{
             [&] { return MakeSymbol(ZolQel2DSymbolRep::Square, Opaque, 2, modelUnits, upTo3); },
             [&] { return new ZolDrwDoubleArrowRep(1, modelUnits, 0, upTo3); },
             [&] {
               return new ZolQel2DRotateHandleRep({0, 0}, {0, 4}, 1, modelUnits, upTo3);
             },
             [&] {
               return new ZolQelCropRep({0, 0}, 2, modelUnits, ZolDrwHandleTopLeft,
                                        ZolHandleAttributes(0, 0, 0), upTo3);
             }}) {
      EXPECT_FALSE(Draw(make(), 4).empty());
      EXPECT_EQ(Draw(make(), 2).empty(), !modelUnits);
    }
  }
}

TEST_F(HandleRepsTest, LimitsReachTheShapesThatCanHide)
{
  const auto make = [](ZolDrwHandleType type) {
    return new ZolDrwHandleRep(type, 0, 2, ZolMathPoint2D(), nullptr, ZolDrwHandleCenter, nullptr, "Ab", 8, 3,
                               {});
  };
  auto* const square = make(ZolDrwHandleSquare);
  square->SetVisibilitySizeLimit(ZolQelHdlVisibilityLimits(3.0));
  // Look leaves the square alive for the second zoom.
  EXPECT_FALSE(Look(square, 4).empty());
  EXPECT_TRUE(Draw(square, 2).empty());

  auto* const header = make(ZolDrwHandleHeader);
  // The header is wider than 0.1 and is drawn nevertheless: its parts do not take the limits, and
  // each of them reports so.
  header->SetVisibilitySizeLimit(ZolQelHdlVisibilityLimits(0.1));
  EXPECT_EQ(Draw(header).size(), 4);
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));  // its gradient
  for (const char* child : {"Zol2DPolygonRep", "Zol2DPolygonRep", "Zol2DScissorBagRep"})
    EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE", child));
}

TEST_F(HandleRepsTest, RingsAndSectorsAreAsSmoothAsTheAccuracyOfDrawingWishes)
{
  // Counts drawing calls, since a translucent ring is made of many pieces.
  const auto countRing = [this](float size) {
    return Draw(MakeSymbol(ZolQel2DSymbolRep::Ring, Translucent, size, 1)).size();
  };
  const auto getSector = [this](float radius, float end) {
    const Lines lines = Draw(MakeCustom(new ZolQelCircleGP({0, 0}, radius, 0, end, 1), Opaque));
    // Each point is written with one comma, so the commas give the number of points.
    return lines.empty() ? 0 : std::ranges::count(lines[0], ',');
  };
  const auto quarter = static_cast<float>(ZolPI / 2);
  EXPECT_EQ(countRing(2), 24);
  EXPECT_EQ(countRing(0), 0);
  EXPECT_EQ(Draw(MakeSymbol(ZolQel2DSymbolRep::Ring, Opaque, 0)), Lines());
  // The centre and eight points on the arc.
  EXPECT_EQ(getSector(1, quarter), 1 + 8);
  EXPECT_EQ(getSector(0, quarter), 0);
  // With the start after the end, the sector is drawn in two pieces.
  EXPECT_EQ(Draw(MakeCustom(new ZolQelCircleGP({0, 0}, 1, quarter, 0, 1), Opaque), 4).size(), 2);

  // In this mode the number of pieces depends on the size: a ring of 0.002 vanishes, while one of
  // two million gets 402.
  ZolSet2DAccuracyMode(1);
  EXPECT_EQ(countRing(0.002f), 0);
  EXPECT_EQ(countRing(2e6f), 402);
  EXPECT_EQ(getSector(1e6f, quarter), 1 + 202);

  ShowInSpace();
  // In space the same ring takes twice as many calls.
  EXPECT_EQ(countRing(2e6f), 2 * 402);
}

TEST_F(HandleRepsTest, AMoveHandleStandsBesideItsPointByRows)
{
  // Along the y axis, of size 1: rows are 4 apart, columns 2.
  struct {
    int anchor;
    // The middle of the handle as seen from its point. Anchor 1 stands one column to the right and
    // one row up, at (2, 4); anchor 5 lies on the point itself.
    double x, y;
  } const cases[] = {{1, 2, 4}, {3, -2, 4}, {5, 0, 0}, {7, 2, -4}, {8, 0, -4}};
  for (const auto& row : cases) {
    // The vectors have lengths 3 and 2, yet the distances expected follow the size of 1: only
    // their directions count.
    const float point[] = {0, 0}, right[] = {3, 0}, up[] = {0, 2};
    auto* const rep = new ZolDrwHandleMoveRep(point, right, 1, 0, row.anchor, up);
    // Asked for before Draw, which destroys the rep.
    const Zol2DBoundingBox box = rep->GetBoundingElement();
    EXPECT_EQ((box.GetXMin() + box.GetXMax()) / 2, row.x);
    EXPECT_EQ((box.GetYMin() + box.GetYMax()) / 2, row.y);
    std::ostringstream tip;
    // The first arrow begins 2 to the left of the middle, so for anchor 1 at 0,4.
    tip << "polygon 1 FFFFFFFF " << row.x - 2 << "," << row.y << " ";
    EXPECT_TRUE(Draw(rep)[0].starts_with(tip.str())) << row.anchor;
  }
}

TEST_F(HandleRepsTest, AreasAreFilledAsTheirAttributesSay)
{
  const float corners[] = {0, 0, 4, 0, 4, 3, 0, 3};
  const auto draw = [&](unsigned char unbounded, int count, unsigned char alpha) {
    return Draw(
        new ZolQel2DFilledPolygonRep(unbounded, count, corners, ZolHandleAttributes(0, 0, 255, alpha)));
  };
  // Alpha chooses the fill mode: 255 gives 1, 50 gives 6 and 0 gives 3.
  EXPECT_EQ(draw(0, 4, 255), Lines{"polygon 1 0000FFFF 0,0 4,0 4,3 0,3"});
  EXPECT_EQ(draw(0, 4, 50), Lines{"polygon 6 0000FF32 0,0 4,0 4,3 0,3"});
  EXPECT_EQ(draw(0, 4, 0), Lines{"polygon 3 0000FF00 0,0 4,0 4,3 0,3"});
  // An unbounded area is a square reaching a million units each way, with the given polygon as a
  // second contour.
  EXPECT_EQ(draw(1, 3, 50), Lines{"polygon 6 0000FF32 -1e+06,-1e+06 1e+06,-1e+06 1e+06,1e+06 -1e+06,1e+06 | "
                                  "0,0 4,0 4,3"});
  // Two corners make no area, so nothing is drawn and the mistake is reported.
  EXPECT_EQ(draw(0, 2, 255), Lines());
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  // Refused as well: an unbounded area needs a colour that can be seen.
  EXPECT_EQ(draw(1, 4, 0), Lines());
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));

  const auto frame = [&](const float* corners, unsigned char modelUnits) {
    return new ZolQel2DFramedRectangleRep(corners, 1, modelUnits, ZolHandleAttributes(0, 0, 255), 1, 0,
                                          ZolHandleAttributes(0, 0, 0));
  };
  // Four sides, each with slanted ends that meet at the corners, lie outside the rectangle; its
  // own outline is drawn after them.
  const Lines expected{"polygon 1 0000FFFF -1,-1 5,-1 4,0 0,0", "polygon 1 0000FFFF 5,-1 5,4 4,3 4,0",
                       "polygon 1 0000FFFF 5,4 -1,4 0,3 4,3", "polygon 1 0000FFFF -1,4 -1,-1 0,0 0,3",
                       "line 0 000000FF 0,0 4,0 4,3 0,3"};
  EXPECT_EQ(Draw(frame(corners, 0), 4), expected);
  // A width of 1 that is fixed on the screen is 2 units at zoom 2, so the frame begins at -2 and
  // not at -1.
  EXPECT_EQ(Draw(frame(corners, 0), 2)[0], "polygon 1 0000FFFF -2,-2 6,-2 4,0 0,0");
  auto* const inModelUnits = frame(corners, 1);
  // In model units the box includes the frame: 0 to 4 by 0 to 3 grows by 1 on each side.
  EXPECT_EQ(inModelUnits->GetBoundingElement(), Zol2DBoundingBox(-1, 5, -1, 4));
  EXPECT_EQ(Draw(inModelUnits, 2), expected);
  // Turned and far from the origin, the corners lose accuracy as floats and are no longer exactly
  // at right angles. They must still be accepted, with four sides and an outline.
  for (const double angle : {0.1, 0.7, 1.3, 2.9, 4.4}) {
    const ZolMathTransformation2D turn(angle, {1000, 500}, ZolMathTransformation2D::Rotation);
    // Three corners are enough; the fourth follows from them.
    const std::vector<ZolMathPoint2D> turned{turn * ZolMathPoint2D(0, 0), turn * ZolMathPoint2D(4, 0),
                                             turn * ZolMathPoint2D(4, 3)};
    EXPECT_EQ(Draw(frame(ZolToFloats(turned).data(), 0)).size(), 5u) << angle;
  }
  // The sides (4, 0) and (1, 3) are not at right angles, so this is no rectangle and is refused.
  const float skewed[] = {0, 0, 4, 0, 5, 3};
  EXPECT_EQ(Draw(frame(skewed, 0)), Lines());
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

TEST_F(HandleRepsTest, WrongSizesAreReportedAndStillDrawn)
{
  const auto cross = [](double size) {
    return new ZolQelCrossRep({1, 1}, size, ZolHandleAttributes(0, 0, 0), 1);
  };
  // Four arms run from the middle to the corners of a square of size 2, so each goes 1 across and
  // 1 up or down.
  EXPECT_EQ(Draw(cross(2)), (Lines{"line 0 000000FF 1,1 0,0", "line 0 000000FF 1,1 2,0",
                                   "line 0 000000FF 1,1 2,2", "line 0 000000FF 1,1 0,2"}));
  // A size of 0 is reported, but four lines without length are still drawn.
  EXPECT_EQ(Draw(cross(0)), Lines(4, "line 0 000000FF 1,1 1,1"));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));

  // The disc comes to stand at its radius, and its arm has no length.
  EXPECT_EQ(Draw(new ZolQel2DRotateHandleRep({0, 0}, {0, 1}, 2, 1, {})),
            (Lines{"line 0 4D7399FF 0,0 0,0", "circle 1 00FF00FF 0,2 r 2", "circle 0 404040FF 0,2 r 2"}));
  // The distance of 1 is smaller than the radius of 2, which is reported even though the handle is
  // drawn.
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  // The centre is neither a corner nor a side to crop at, so here nothing is drawn and the log
  // says so.
  EXPECT_EQ(Draw(new ZolQelCropRep({0, 0}, 2, 0, ZolDrwHandleCenter, ZolHandleAttributes(0, 0, 0), {})),
            Lines());
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

}  // namespace
