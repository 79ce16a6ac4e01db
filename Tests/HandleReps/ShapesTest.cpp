/*
 * Draws each kind of handle and compares the result, line by line, with a table. A row holds a
 * function that makes the handle for a mode and a size, and the lines expected for size 2. ByType,
 * Crop and Grip return such functions, and the loop at the end draws every row in both modes and
 * at two zooms. Zoom 4 is where both modes give the same drawing; at zoom 2 they part.
 */
#include "HandleRepsTest.h"
#include "ZolDrwHandleGripRep.h"
#include "ZolDrwHandleRep.h"
#include "ZolHandleDrawing.h"
#include "ZolQelCropRep.h"

namespace {

/** A handle of a type at (10, 5), with a label and 8 by 3 where it has an extent. */
std::function<Zol2DRep*(int, float)> ByType(int type)
{
  // The type is captured by value, since the function is called long after ByType has returned.
  return [type](int mode, float size) {
    return new ZolDrwHandleRep(ZolDrwHandleType(type), mode, size, ZolMathPoint2D(10, 5), nullptr,
                               ZolDrwHandleCenter, nullptr, "Ab", 8, 3, {});
  };
}

// The anchor says which part of the crop frame stands at (10, 5). For the top right corner the
// arms run 2 to the left and 2 down from there, a quarter of the size thick: 0.5.
std::function<Zol2DRep*(int, float)> Crop(ZolDrwHandleAnchor anchor)
{
  return [anchor](int mode, float size) {
    return new ZolQelCropRep({10, 5}, size, mode != 0, anchor, ZolHandleAttributes(0, 0, 0), {});
  };
}

// A grip is given no place, so its shape lies around the origin. Its three small squares are 1
// apart, half the size: in an angle for a corner, in a column for a side.
std::function<Zol2DRep*(int, float)> Grip(unsigned char corner)
{
  return [corner](int mode, float size) {
    return new ZolDrwHandleGripRep(size, mode != 0, corner, ZolHandleAttributes(128, 128, 128));
  };
}

TEST_F(HandleRepsTest, EveryHandleHasItsShapeOnTheSheetAndItsSizeOnTheScreen)
{
  // The frame that all headers share: from (10, 5) it reaches 8 to the right and 3 up, to (18, 8).
  const Lines border{"polygon 3 000000B3 10,5 10,8 18,8 18,5", "polygon 0 002D96FF 10,5 10,8 18,8 18,5"};
  const auto header = [&border](const char* color, bool hasLabel) {
    Lines lines{std::string("gradient 6 ") + color + " 10,5 10,8 18,8 18,5", border[0], border[1]};
    // The label is centred in the frame: 11.9 and 16.1 lie around 14, which is 10 + 8 / 2, and
    // 4.75 and 8.25 around 6.5, which is 5 + 3 / 2. The blank headers are given the same label,
    // but must not draw it.
    if (hasLabel) lines.push_back("text 1 FFFFFFFF 11.9,4.75 16.1,4.75 16.1,8.25 11.9,8.25");
    return lines;
  };
  // The numbers follow from size 2 around (10, 5). The square reaches from 9 to 11 and from 4 to
  // 6, and the diamond is that square turned by 45 degrees, with its corners 1.414 from the
  // middle. Rotation and double arrow are drawn around the origin, whatever place they are given.
  struct {
    std::string name;
    std::function<Zol2DRep*(int mode, float size)> make;
    // False where the shape comes from the extent of 8 by 3 or is not drawn at all, so that the
    // size must not matter.
    bool hasSize;
    Lines expected;  // of size 2
  } const cases[] = {
      {"none", ByType(-1), false, {}},
      {"square",
       ByType(0),
       true,
       {"polygon 1 FFFFFFFF 9,4 9,6 11,6 11,4", "polygon 0 404040FF 9,4 9,6 11,6 11,4"}},
      {"rotation",
       ByType(1),
       true,
       {"line 0 4D7399FF 0,0 0,3", "circle 1 00FF00FF 0,4 r 1", "circle 0 404040FF 0,4 r 1"}},
      {"diamond",
       ByType(2),
       true,
       {"polygon 1 FFFF00FF 10,6.414 11.414,5 10,3.586 8.586,5",
        "polygon 0 404040FF 10,6.414 11.414,5 10,3.586 8.586,5"}},
      {"triangle", ByType(3), true, {"polygon 1 FF0000FF 10,4 9,6 11,6", "polygon 0 404040FF 10,4 9,6 11,6"}},
      {"move",
       ByType(4),
       true,
       {"polygon 1 FFFFFFFF 6,5 8.5,6 8.5,6 8.5,5.3 10,5.3 10,4.7 8.5,4.7 8.5,4 8.5,4 6,5",
        "polygon 1 FFFFFFFF 14,5 11.5,6 11.5,6 11.5,5.3 10,5.3 10,4.7 11.5,4.7 11.5,4 11.5,4 14,5",
        "polygon 0 404040FF 6,5 8.5,6 8.5,5.3 11.5,5.3 11.5,6 14,5 11.5,4 11.5,4.7 8.5,4.7 8.5,4 6,5"}},
      {"diagonal", ByType(5), false, {"polygon 0 FFA500FF 10,5 10,5 11,5 11,5"}},
      {"symbol", ByType(6), true, {"symbol 1 00FF00FF 9,4 11,4 11,6 9,6"}},
      {"outline", ByType(7), false, {"polygon 0 0000FFFF 10,5 18,5 18,8 10,8"}},
      {"fill",
       ByType(8),
       false,
       {"polygon 2 D2D2FFFF 10,5 18,5 18,8 10,8", "polygon 0 000000FF 10,5 18,5 18,8 10,8"}},
      {"pick area", ByType(9), false, {"polygon 3 000000FF 10,5 10,8 18,8 18,5"}},
      {"header", ByType(10), false, header("BDD1EEFF", true)},
      {"header preselected", ByType(11), false, header("EACE9CFF", true)},
      {"header selected first", ByType(12), false, header("9B6E2EFF", true)},
      {"header selected second", ByType(13), false, header("7087BBFF", true)},
      {"blank header", ByType(14), false, header("BDD1EEFF", false)},
      {"blank header selected", ByType(15), false, header("7087BBFF", false)},
      {"circle", ByType(16), true, {"circle 1 FFFFFFFF 10,5 r 1", "circle 0 404040FF 10,5 r 1"}},
      {"ring", ByType(17), true, {"circle 0 000000FF 10,5 r 1"}},
      {"double arrow",
       ByType(18),
       true,
       {"polygon 1 FFFFFFFF 1,-1.182 1,-0.672 3,-1.4 1,-2.128 1,-1.618 0,-1.618 0,-1.182 1,-1.182",
        "polygon 1 FFFFFFFF -1,-1.182 -1,-0.672 -3,-1.4 -1,-2.128 -1,-1.618 0,-1.618 0,-1.182 -1,-1.182",
        "polygon 0 404040FF 1,-1.182 1,-0.672 3,-1.4 1,-2.128 1,-1.618 -1,-1.618 -1,-2.128 -3,-1.4 -1,-0.672 "
        "-1,-1.182 1,-1.182"}},
      {"crop corner",
       Crop(ZolDrwHandleTopRight),
       true,
       {"polygon 6 000000FF 10,5 8,5 8,4.5 9.5,4.5 9.5,3 10,3",
        "line 0 FFFFFFFF 10,5 8,5 8,4.5 9.5,4.5 9.5,3 10,3"}},
      {"crop side",
       Crop(ZolDrwHandleTopMiddle),
       true,
       {"polygon 6 000000FF 9,4.5 11,4.5 11,5 9,5", "line 0 FFFFFFFF 9,4.5 11,4.5 11,5 9,5"}},
      {"grip corner",
       Grip(1),
       true,
       {"polygon 3 808080FF -2.3,-2.3 -2.3,0.3 0.3,0.3 0.3,-2.3",
        "polygon 1 808080FF -1.3,-1.3 -1.3,-0.7 -0.7,-0.7 -0.7,-1.3",
        "polygon 1 808080FF -1.3,-0.3 -1.3,0.3 -0.7,0.3 -0.7,-0.3",
        "polygon 1 808080FF -0.3,-1.3 -0.3,-0.7 0.3,-0.7 0.3,-1.3"}},
      {"grip side",
       Grip(0),
       true,
       {"polygon 3 808080FF -2.3,-1.3 -2.3,1.3 0.3,1.3 0.3,-1.3",
        "polygon 1 808080FF -1.3,-0.3 -1.3,0.3 -0.7,0.3 -0.7,-0.3",
        "polygon 1 808080FF -1.3,0.7 -1.3,1.3 -0.7,1.3 -0.7,0.7",
        "polygon 1 808080FF -1.3,-1.3 -1.3,-0.7 -0.7,-0.7 -0.7,-1.3"}}};
  for (const auto& row : cases) {
    SCOPED_TRACE(row.name);
    // Makes a new handle for each drawing, so none carries anything over from the one before.
    const auto draw = [&](int mode, float size, double zoom) { return Draw(row.make(mode, size), zoom); };
    EXPECT_EQ(draw(0, 2, 4), row.expected);
    EXPECT_EQ(draw(1, 2, 4), row.expected);
    // In mode 1 the size is a length on the sheet, and the zoom changes nothing.
    EXPECT_EQ(draw(1, 2, 2), row.expected);
    // At half the zoom one millimetre of the screen is twice as long on the sheet.
    EXPECT_EQ(draw(0, 2, 2), row.hasSize ? draw(1, 4, 2) : row.expected);
  }
}

}  // namespace
