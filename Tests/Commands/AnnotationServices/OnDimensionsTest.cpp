/*
 * Ties and places texts on a dimension according to the part that was picked. Pick builds a path
 * whose leaf carries the two numbers of the part, and both GetProjectingModeOnDimensionFromPath
 * and ZolQelAssocInfosDim derive a projecting mode from it. The latter then serves
 * ManageAssociativity as the infos of the pick.
 */
#include "DrawingTest.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwAnndDecodeLeaf.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwDimDimension.h"
#include "ZolQelAssocInfosDim.h"

/** Annotations that are placed on a dimension. */
class OnDimensions : public DrawingTest {
protected:
  /** The path of a pick on a part of the dimension. */
  ZolVar<ZolPathElement> Pick(int main, int number) const
  {
    const ZolVar<ZolPathElement> path = GetPath(dimension);
    // The leaf is what tells the part: a path to the dimension without it yields no mode.
    path->AddBrotherElement(ZolTake(new ZolDrwAnndDecodeLeaf(main, 0, number)), dimension);
    return path;
  }

  const ZolIDrwText_var text = AddText(10, 10);
  const ZolIDrwDimDimension_var dimension =
      ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{0, 0}, {30, 40}});
};

TEST_F(OnDimensions, EachPartHasItsProjectingMode)
{
  // The columns are main, number and the expected mode. Under main 2 the number decides: 1 gives
  // 6, 2 and 3 give 7, and 4 gives 3. The unknown main 9 still succeeds, with 3.
  const int modes[][3] = {{1, 0, 5}, {2, 1, 6}, {2, 2, 7}, {2, 3, 7},
                          {2, 4, 3}, {3, 2, 3}, {4, 1, 6}, {9, 1, 3}};
  for (const auto& [main, number, expected] : modes) {
    SCOPED_TRACE(testing::Message() << main << " " << number);
    ZolAssProjectingMode mode = ZolAssOnHotPoint;
    EXPECT_EQ(S_OK, ZolDrwAnnotationServices::GetProjectingModeOnDimensionFromPath(Pick(main, number), mode));
    EXPECT_EQ(expected, mode);
  }
  // The model path of a pick may know the part that the pick itself does not.
  ZolGraphicPathElement pick(*GetPath(dimension), Pick(2, 3));
  ZolAssProjectingMode mode = ZolAssOnHotPoint;
  EXPECT_EQ(S_OK, ZolDrwAnnotationServices::GetProjectingModeOnDimensionFromPath(&pick, mode));
  EXPECT_EQ(7, mode);
  // A path without a leaf fails and also sets the mode back to 0 from the 7 of the call before.
  EXPECT_EQ(E_FAIL, ZolDrwAnnotationServices::GetProjectingModeOnDimensionFromPath(GetPath(dimension), mode));
  EXPECT_EQ(0, mode);
  EXPECT_EQ(E_FAIL, ZolDrwAnnotationServices::GetProjectingModeOnDimensionFromPath(GetPath(text), mode));
  EXPECT_EQ(E_FAIL, ZolDrwAnnotationServices::GetProjectingModeOnDimensionFromPath(nullptr, mode));
}

TEST_F(OnDimensions, AnUnknownPartCountsAsTheWholeDimension)
{
  // The unknown part is logged, but the infos remain usable and keep the number 1.
  const auto infos = ZolTake(new ZolQelAssocInfosDim(Pick(9, 1), nullptr));
  EXPECT_TRUE(ZolCheckLog::Expect("", "Unknown selection type on dimension"));
  EXPECT_EQ(ZolAssOnExtensionLine, infos->GetAssProjectingMode());
  EXPECT_EQ(1, infos->GetNumer());
}

TEST_F(OnDimensions, ATextIsTiedRigidlyToThePickedPart)
{
  ZolBaseUnknown_var reference = dimension, infos = ZolTake(new ZolQelAssocInfosDim(Pick(1, 0), nullptr));
  EXPECT_EQ(S_OK, ZolDrwAnnotationServices::ManageAssociativity(GetPath(text), reference, infos, 0));
  ZolIDrwAssociativePosition_var link;
  text->GetAssociativePosition(link);
  ASSERT_TRUE(link);
  EXPECT_EQ(ZolAssOnDimensionValue, link->GetProjectingMode());
  int mode = 0;
  link->GetLinkMode(mode);
  // 2 is the rigid mode, although no option asks for it here; a text tied to a line gets 1 by
  // default.
  EXPECT_EQ(2, mode);
}

TEST_F(OnDimensions, ATextUnderADimensionRunsAlongItsLine)
{
  ZolMathPoint2D c1, c2, c3, c4;
  ZolIDrwAnnotationComponent_var(dimension)->GetCorners(c1, c2, c3, c4);
  EXPECT_EQ(S_OK, ZolDrwAnnotationServices::PositionAnnotToAnnot(text, dimension, *GetPath(text), 3));
  const ZolMathVector2D along = c2 - c1;
  // The angle must follow the lower edge of the dimension's frame, from its bottom left to its
  // bottom right corner.
  EXPECT_NEAR(std::atan2(along.GetY(), along.GetX()) * ZolRadianToDegree, text->GetAngle(), 1e-9);
  EXPECT_EQ(1, text->GetOrientationReference());
  ZolMathPoint2D t1, t2, t3, t4;
  text->GetCorners(t1, t2, t3, t4);
  // t3 is the top left of the text and c1 the bottom left of the dimension, so the gap between
  // them is the 3 passed in.
  EXPECT_NEAR(3, t3.DistanceTo(c1), 1e-6);
}
