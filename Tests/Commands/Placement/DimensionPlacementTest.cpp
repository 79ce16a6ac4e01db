/*
 * Places a text beside a part of a dimension and checks its distance, side and angle. Use sets up
 * a view with a dimension and a text; Pick describes the part under the cursor, and Place runs a
 * manager on the text with that description. Place takes the present text and Pick the present
 * dimension, so a test may replace either between calls. The expected places come partly from the
 * dimension's own graphic services and partly from fixed numbers.
 */
#include "PlacementTest.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwAnndDecodeLeaf.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolDrwDimType.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolIDrwDimExtensionLineLinear.h"
#include "ZolQelAnnotPositionMng.h"
#include "ZolQelAssocInfosDim.h"

/** A text that the user holds over a part of a dimension. */
class DimensionPlacement : public PlacementTest {
protected:
  /** Parts by code and number: (1, 0) the value, (2, 1) the dimension line, (3, 0) an extension line. */
  ZolVar<ZolQelAssocInfosDim> Pick(int part, int number, const ZolMathPoint2D* at = nullptr) const
  {
    // The leaf added behind the dimension is what says which of its parts is meant; the path alone
    // would stand for the whole dimension.
    const ZolVar<ZolPathElement> path = GetPath(dimension);
    path->AddBrotherElement(ZolTake(new ZolDrwAnndDecodeLeaf(part, 0, number)), dimension);
    return ZolTake(new ZolQelAssocInfosDim(path, at));
  }
  // The manager lives for this one call, so nothing is carried from one placement to the next. The
  // outcome is read from the text.
  HRESULT Place(ZolBaseUnknown* infos)
  {
    ZolQelAnnotPositionMng manager;
    manager.AddReferenceElement(GetPath(text));
    manager.AddAssociativeInfos(infos);
    return manager.Run();
  }

  void Use(const ZolIView_var& scaled)
  {
    // The view comes first, because the dimension is made in it.
    view = scaled;
    dimension = ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{0, 0}, {60, 0}});
    text = AddText(10, 50);
  }

  ZolIDrwDimDimension_var dimension;
  ZolIDrwText_var text;
};

TEST_F(DimensionPlacement, TheDistanceIsTheSameOnPaper)
{
  for (const double scale : {1.0, 2.0}) {
    SCOPED_TRACE(scale);
    Use(ZolDrawingDriver::AddView(sheet, 1, {0, 0}, 0, scale));
    ZolMathPoint2D c1, c2, c3, c4;
    ZolDrwDimDimensionGraphicServices::GetTextBox(dimension, c1, c2, c3, c4);
    EXPECT_EQ(S_OK, Place(Pick(1, 0)));
    // Centered 3 millimetres below the first side of the value's box. Positions are in units of
    // the view, so at scale 2 this is 1.5.
    EXPECT_POINT((c1.GetX() + c2.GetX()) / 2, c1.GetY() - 3 / scale, text->GetPosition());
    EXPECT_NEAR(0, text->GetAngle(), 1e-9);

    ZolMathPoint2D middle;
    ZolMathVector2D along;
    ZolDrwDimDimensionGraphicServices::GetDimLineMiddlePoint(dimension, middle, along);
    EXPECT_EQ(S_OK, Place(Pick(2, 1)));
    // One millimetre on paper from the middle of the line, on the right-hand side of its
    // direction; dividing by the scale makes it 0.5 in a view of scale 2.
    const ZolMathPoint2D beside = middle - ZolMathDirection2D(along).Turned90() / scale;
    EXPECT_POINT(beside.GetX(), beside.GetY(), text->GetPosition());
  }
}

TEST_F(DimensionPlacement, TextsBesideALineCanBeReadAndLeaveTheValueFree)
{
  // Each line is measured in both directions, which must not matter: a level text reads to the
  // right, an upright one upwards.
  const struct {
    std::vector<ZolMathPoint2D> ends;
    ZolMathVector2D reading;  // on the sheet
  } cases[] = {{{{0, 0}, {60, 0}}, {1, 0}},
               {{{60, 0}, {0, 0}}, {1, 0}},
               {{{0, 0}, {0, 60}}, {0, 1}},
               {{{0, 60}, {0, 0}}, {0, 1}}};
  for (const bool isTurned : {false, true}) {
    Use(ZolDrawingDriver::AddView(sheet, 1, {0, 0}, isTurned ? ZolPI : 0));
    for (const auto& c : cases) {
      SCOPED_TRACE(testing::Message() << testing::PrintToString(c.ends) << (isTurned ? " turned" : ""));
      dimension = ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, c.ends);
      text = AddText(10, 50);
      EXPECT_EQ(S_OK, Place(Pick(2, 1)));
      ZolMathPoint2D corners[4], value[4], middle;
      ZolMathVector2D along;
      text->GetCorners(corners[0], corners[1], corners[2], corners[3]);
      // The corners are in coordinates of the view. In a view turned by half a turn these run
      // against the sheet, so a text that reads correctly there gives -10.5, its width with the
      // sign reversed.
      EXPECT_NEAR(isTurned ? -10.5 : 10.5, (corners[1] - corners[0]) * c.reading, 1e-6);
      ZolDrwDimDimensionGraphicServices::GetDimLineMiddlePoint(dimension, middle, along);
      ZolDrwDimDimensionGraphicServices::GetTextBox(dimension, value[0], value[1], value[2], value[3]);
      // The cross product tells the side of the line by its sign. Multiplied by the sign of the
      // value's side, a corner on the opposite side comes out negative, and -1 keeps it at least 1
      // off the line if the direction has length 1.
      const double ofValue = std::copysign(1, along ^ (value[0] - middle));
      for (const ZolMathPoint2D& corner : corners)
        EXPECT_LE(ofValue * (along ^ (corner - middle)), -1 + 1e-6) << "on the other side of the line";
    }
  }
}

TEST_F(DimensionPlacement, ExtensionLinesTakeTheTextUpright)
{
  Use(view);
  const ZolMathPoint2D left(1, 5), right(59, 5);
  // The point picks the nearer of the two extension lines: x = 1 gives the first, x = 59 the
  // second. Without a point it is the first.
  EXPECT_EQ(1, Pick(3, 0)->GetNumer());
  EXPECT_EQ(1, Pick(3, 0, &left)->GetNumer());
  EXPECT_EQ(2, Pick(3, 0, &right)->GetNumer());
  // The value has no such number, so the question is logged as a failed check and answered with 1.
  EXPECT_EQ(1, Pick(1, 0)->GetNumer());
  EXPECT_TRUE(
      ZolCheckLog::Expect("BOOL IS FALSE", "No need of this num if assoc mode is not Ass_ExtensionLine"));

  // The line is 10 away from the measured points; gap and overrun are 2 each.
  EXPECT_EQ(S_OK, Place(Pick(3, 0, &right)));
  // The line runs from 2 to 12, past the dimension line at 10, and the text stands at its middle,
  // 7.
  EXPECT_POINT(60, 7, text->GetPosition());
  EXPECT_NEAR(90, text->GetAngle(), 1e-9);

  // A funnel sets the outer part of the line aside.
  ZolIDrwDimExtensionLine_var lines;
  dimension->GetExtLine(lines);
  const ZolIDrwDimExtensionLineLinear_var straight = lines;
  straight->SetHasFunnel(1);
  straight->SetFunnel(0, 2, 90, 5, 4);
  EXPECT_EQ(S_OK, Place(Pick(3, 0, &right)));
  // The text goes outwards with the line, by 4 on either side: from 60 to 64 and from 0 to -4. The
  // height stays.
  EXPECT_POINT(64, 7, text->GetPosition());
  EXPECT_EQ(S_OK, Place(Pick(3, 0, &left)));
  EXPECT_POINT(-4, 7, text->GetPosition());
}

TEST_F(DimensionPlacement, TextsWithLeadersStay)
{
  Use(view);
  AddLeader(text, {0, 0}, 0);
  // The run succeeds without doing anything, so the code alone would not tell that the text was
  // left at (10, 50).
  EXPECT_EQ(S_OK, Place(Pick(1, 0)));
  EXPECT_POINT(10, 50, text->GetPosition());
}
