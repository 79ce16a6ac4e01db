/*
 * Checks the geometry that a skeleton derives from a dimension: where its extension lines start
 * and end, how a funnel sets them aside, and which anchor they hang on. A skeleton is built from a
 * dimension and a converter, which turns view coordinates into sheet coordinates, and Update
 * computes it again. The expected points follow from the gap, the overrun and the position and
 * scale of the view. Representations built from an extension line are destroyed by the caller.
 */
#include "DrawingTest.h"
#include "Zol2DReps.h"
#include "ZolDimensionSkeleton.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwCoordConverter.h"
#include "ZolDrwDimType.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionMdl.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolIDrwDimExtensionLineLinear.h"

/** The light model of dimensions. On the sheet the view begins at (100, 50). */
class Skeletons : public DrawingTest {
protected:
  ZolIDrwDimDimension_var Measure(int type, const std::vector<ZolMathPoint2D>& points) const
  {
    return ZolDrawingDriver::AddDimension(view, type, points);
  }
  static ZolIDrwDimExtensionLine_var GetLines(const ZolIDrwDimDimension_var& dimension)
  {
    ZolIDrwDimExtensionLine_var lines;
    dimension->GetExtLine(lines);
    return lines;
  }
};

TEST_F(Skeletons, ExtensionLinesBeginAfterTheirGapAndEndBeyondTheDimensionLine)
{
  // None and Straight are numbers that GetFormType gives, while Missing stands for a null pointer,
  // a line that the dimension does not have at all.
  enum Form { None = 0, Straight = 1, Missing = -1 };
  const struct {
    int type;
    std::vector<ZolMathPoint2D> points;
    Form first, second;
    ZolMathPoint2D start, end;  // of the first line
    bool canHaveFunnel;
  } cases[] = {{ZolDrwDimDistance, {{0, 0}, {40, 0}}, Straight, Straight, {100, 52}, {100, 62}, true},
               {ZolDrwDimAngle, {{0, 0}, {4, 0}, {0, 30}}, Straight, None, {106, 50}, {112, 50}, false},
               {ZolDrwDimChamfer, {{0, 0}, {5, 0}}, Straight, Missing, {105, 52}, {105, 62}, true},
               {ZolDrwDimRadiusCenter, {{0, 0}, {5, 0}}, None, Missing, {105, 50}, {105, 50}, false},
               {ZolDrwDimNoExtensionLine, {{0, 0}, {40, 0}}, Missing, Missing, {}, {}, false}};
  const ZolDrwCoordConverter converter(view);
  for (const auto& c : cases) {
    SCOPED_TRACE(c.type);
    const ZolIDrwDimDimension_var dimension = Measure(c.type, c.points);
    ZolDimensionSkeleton skeleton(dimension, &converter);
    EXPECT_EQ(S_OK, skeleton.Update(dimension, &converter));
    const ZolExtensionLineSkeleton* const lines[] = {skeleton.GetExtensionLine(0),
                                                     skeleton.GetExtensionLine(1)};
    EXPECT_EQ(c.first, lines[0] ? lines[0]->GetFormType() : Missing);
    EXPECT_EQ(c.second, lines[1] ? lines[1]->GetFormType() : Missing);
    EXPECT_EQ(c.canHaveFunnel, skeleton.IsFunnelShapeAllowed());
    if (!lines[0]) continue;
    // In the first case the point (0, 0) is at (100, 50) on the sheet. The line starts 2 above it,
    // at 52, and ends 2 beyond the dimension line, which is 10 above: 50 + 10 + 2 = 62.
    EXPECT_POINT(c.start.GetX(), c.start.GetY(), lines[0]->GetBlankingPoint());
    EXPECT_POINT(c.end.GetX(), c.end.GetY(), lines[0]->GetOverRunPoint());
  }
  ZolDimensionSkeleton none(nullptr, &converter);
  EXPECT_EQ(E_FAIL, none.Update(nullptr, &converter));
}

TEST_F(Skeletons, GapsAndOverrunsAreMeasuredOnTheSheet)
{
  // The new view has to replace that of the fixture before Measure uses it.
  view = ZolDrawingDriver::AddView(sheet, 1, {0, 0}, 0, 4);
  const ZolIDrwDimDimension_var dimension = Measure(ZolDrwDimDistance, {{0, 0}, {40, 0}});
  const ZolDrwCoordConverter converter(view);
  const ZolExtensionLineSkeleton onSheet(1, dimension, &converter), inView(1, dimension, nullptr);
  // At scale 4 the point (40, 0) is at (160, 0) on the sheet. The gap and the overrun stay 2
  // there, so the line ends at 10 * 4 + 2 = 42. Without a converter both are divided by the scale:
  // 2 / 4 = 0.5, and 10 + 0.5 = 10.5.
  EXPECT_POINT(160, 2, onSheet.GetBlankingPoint());
  EXPECT_POINT(160, 42, onSheet.GetOverRunPoint());
  EXPECT_POINT(40, 0.5, inView.GetBlankingPoint());
  EXPECT_POINT(40, 10.5, inView.GetOverRunPoint());
}

TEST_F(Skeletons, AFunnelSetsTheOverrunAside)
{
  const struct {
    ZolMathPoint2D first, second;
    int mode, side;
    bool isCumulated;
    double aside[2];  // to the right
  } cases[] = {{{0, 0}, {40, 0}, 0, 2, false, {-5, 5}}, {{0, 0}, {40, 0}, 1, 2, false, {5, -5}},
               {{40, 0}, {0, 0}, 0, 2, false, {5, -5}}, {{0, 0}, {40, 0}, 0, 0, false, {-5, 0}},
               {{0, 0}, {40, 0}, 0, 1, false, {0, 5}},  {{0, 0}, {40, 0}, 0, 0, true, {0, 5}}};
  const ZolDrwCoordConverter converter(view);
  for (const auto& c : cases) {
    const ZolIDrwDimDimension_var dimension = Measure(ZolDrwDimDistance, {c.first, c.second});
    const ZolIDrwDimExtensionLineLinear_var funnel = GetLines(dimension);
    ZolDrawingDriver::SetCumulated(dimension, c.isCumulated);
    funnel->SetHasFunnel(1);
    funnel->SetFunnel(c.mode, c.side, 90, 3, 5);
    const ZolDimensionSkeleton skeleton(dimension, &converter);
    const ZolMathDirection2D along = c.second - c.first;
    for (const int line : {0, 1}) {
      SCOPED_TRACE(testing::Message() << &c - cases << ", line " << line);
      const ZolExtensionLineSkeleton* const extension = skeleton.GetExtensionLine(line);
      // The dimension is horizontal, so the funnel shifts an end along x, by 5. Mode 0 moves the
      // ends apart and mode 1 towards each other. Side 0 takes the first line, 1 the second and 2
      // both, except that in a cumulated dimension side 0 moves the second.
      const ZolMathPoint2D end = extension->GetOverRunPoint() + ZolMathVector2D(c.aside[line], 0);
      EXPECT_POINT(end.GetX(), end.GetY(), extension->ComputeOverRunRepPosition(along));
    }
  }
}

TEST_F(Skeletons, TheDimensionIsAttachedToOneOfItsAnchors)
{
  const ZolDrwCoordConverter converter(view);
  const ZolIDrwDimDimension_var dimension = Measure(ZolDrwDimDistance, {{0, 0}, {40, 0}});
  ZolDimensionSkeleton skeleton(dimension, &converter);
  ZolExtensionLineSkeleton& line = *skeleton.GetExtensionLine(0);
  EXPECT_EQ(E_FAIL, line.DetermineCurrentlyAttached(2, &converter));
  EXPECT_FALSE(line.BuildAnchorPointRep(&converter));

  // Two lie on the extension line: the nearer one counts.
  line.SetAnchorPossibility({{{3, 0}}, {{0, -20}}, {{0, 0}}});
  // All are marked at first, so that Update has to leave one: (0, 0) is 2 away from the start of
  // the line at y = 2, (0, -20) is 22 away.
  for (AmbiguitySolving& anchor : line.GetAnchorPossibility()) anchor.isAttached = true;
  line.ComputeAmbiguityRepPosition(&converter, 4);
  skeleton.Update(dimension, &converter);
  const std::vector<AmbiguitySolving>& anchors = line.GetAnchorPossibility();
  EXPECT_EQ(&anchors[2], line.FindAttachedAnchor());
  EXPECT_EQ(1, std::ranges::count(anchors, true, &AmbiguitySolving::isAttached));
  // The position is 4 from the anchor, on the side away from the dimension line: 50 - 4 = 46.
  EXPECT_POINT(100, 46, anchors[2].repPosition);
  line.ChooseAnchor(anchors[0]);
  line.ChooseAnchor(anchors[1]);
  EXPECT_EQ(&anchors[1], line.FindChosenAnchor());

  Zol2DBagRep* const numbers = line.BuildAnchorPointRep(&converter);
  EXPECT_EQ(6, numbers->GetChildCount());
  numbers->Destroy();
  const ZolMathVector2Df shift(5, 0);
  // The cast is needed because a bare nullptr and a pointer have different types, from which no
  // common list type can be deduced.
  for (const ZolMathVector2Df* offset : {static_cast<const ZolMathVector2Df*>(nullptr), &shift}) {
    Zol2DRep* const preview = line.BuildRep(offset);
    EXPECT_EQ(offset ? 6 : 1, preview->GetGraphicAttributeSet().GetLineType());
    preview->Destroy();
  }
}
