/*
 * Drags the free end of a dimension line and checks where it lands, whether it is linked there and
 * how the link is removed again. The fixture gives the dimension such an end and hands its line to
 * the extremity object, on which Move and the test then work. A straight element takes the end and
 * carries it along, while a circle refuses it.
 */
#include "AnnotationMovesTest.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimType.h"
#include "ZolEngine.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAnnDimensionLineForeshortenedEditor.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLineLinear.h"
#include "ZolIQelMoveLeaderExtremity.h"
#include "ZolSketchGeometry.h"

/** A dimension whose line ends in free space, at (60, 40). */
class ForeshortenedLineTest : public AnnotationMovesTest {
protected:
  ForeshortenedLineTest()
  {
    // The begin point comes first, so that there is a foreshortened line to fetch and to hand to
    // the extremity.
    ZolIAnnDimensionLineForeshortenedEditor_var(dimension)->SetBeginPoint({60, 40});
    ZolBaseUnknown_var line;
    ZolIDrwDimDimensionLineLinear_var(dimension)->GetForeshortenedLine(line);
    extremity = line;
    extremity->SetAnnotation(dimension);
  }
  /** Where the end is after it was dragged to the point, over the element. */
  ZolMathPoint2D Move(const ZolBaseUnknown_var& underCursor, ZolMathPoint2D to, HRESULT expected = S_OK)
  {
    const ZolVar<ZolPathElement> path = underCursor ? GetPath(underCursor) : nullptr;
    EXPECT_EQ(expected, extremity->MoveExtremity(path, to));
    // Overwrites the requested point with the actual one, so callers see a projection, a limit or
    // a refusal in the result.
    extremity->GetExtremityPoint(to);
    return to;
  }

  const ZolIDrwDimDimension_var dimension =
      ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{0, 0}, {30, 0}});
  ZolIQelMoveLeaderExtremity_var extremity;
};

TEST_F(ForeshortenedLineTest, ItsEndStaysOnStraightElementsUntilItIsIsolated)
{
  const ZolBaseUnknown_var line = AddLine(view, {0, 50}, {40, 50});
  const double centre[] = {80, 0};
  const ZolBaseUnknown_var circle = ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(centre, 10));

  EXPECT_POINT(60, 40, Move(circle, {85, 5}, S_FALSE));
  EXPECT_EQ(S_FALSE, extremity->IsExtremityLinked());
  EXPECT_EQ(S_FALSE, extremity->IsOnReference(GetPath(line)));

  // The end goes to the nearest point of the line: (10, 52) drops to (10, 50), while (70, 51)
  // would drop to x = 70 and is held at the end, x = 40.
  EXPECT_POINT(10, 50, Move(line, {10, 52}));
  EXPECT_POINT(40, 50, Move(line, {70, 51}));  // not beyond its end
  EXPECT_EQ(S_OK, extremity->IsExtremityLinked());
  EXPECT_EQ(S_OK, extremity->IsOnReference(GetPath(line)));
  EXPECT_EQ(S_FALSE, extremity->IsOnReference(GetPath(circle)));

  // The line now lies 20 higher, and after the update its end has taken the extremity along to
  // (40, 70). The transformation below brings the line back to y = 50 for the drags that follow.
  ZolSysDynamicCast<ZolCurveObject>(line)->SetCurve(
      std::make_unique<ZolPlaneLine>(ZolMathPoint2D(0, 70), ZolMathPoint2D(40, 70)));
  ZolISpecObject_var(dimension)->Update();
  ZolMathPoint2D end;
  extremity->GetExtremityPoint(end);
  EXPECT_POINT(40, 70, end);
  ZolSysDynamicCast<ZolFeatureObject>(line)->Transform(ZolMathTransformation2D(ZolMathVector2D(0, -20)));

  for (const bool withUndo : {false, true}) {
    // Links the end anew in each pass, since the isolation removes the link.
    Move(line, {20, 50});
    {
      const ZolEngine::Turn turn;
      EXPECT_EQ(S_OK, extremity->IsolateExtremity(withUndo));
    }
    EXPECT_EQ(S_FALSE, extremity->IsExtremityLinked());
    EXPECT_EQ(withUndo ? "[Extremity Isolation]" : "[Modification]", GetUndoTitles());
  }
  // Takes back the isolation of the second pass, so the end is linked again. The last drag has no
  // element under the cursor and puts the end exactly where it is dropped.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(S_OK, extremity->IsExtremityLinked());
  EXPECT_POINT(70, 30, Move(nullptr, {70, 30}));
}
