/*
 * Checks how the anchor chosen for an extension line is carried over to the selections from which
 * a dimension is made. The tests create a dimension from two selections, initialize the solver
 * with both, and let it apply the choice held by the skeleton's extension line. The distance tests
 * then measure again from the same selections to see the effect, while the angle test looks at the
 * selection itself. The selections are therefore the state that links one step to the next.
 */
#include "DrawingTest.h"
#include "ZolAnnSelection.h"
#include "ZolDimAgentNotifs.h"
#include "ZolDimAmbiguity.h"
#include "ZolDimensionSkeleton.h"
#include "ZolDrwCoordConverter.h"
#include "ZolDrwDimType.h"
#include "ZolFrmLayout.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAnnFactory.h"
#include "ZolIDrwDimDimension.h"

/** A dimension whose extension lines could begin at several points of the measured elements. */
class Ambiguity : public DrawingTest {
protected:
  ZolAnnSelection Select(const ZolBaseUnknown_var& element, const ZolMathPoint2D& at) const
  {
    return ZolAnnSelection(view, element, &at, ZolAnnInfo(2), ZolAnnConfiguration::AnnBSFConfig);
  }
  ZolIDrwDimDimension_var Measure(ZolDrwDimType type) const
  {
    // The list counts from 1 and must hold exactly two entries here, because its size is passed as
    // the length of this array.
    ZolAnnSelection* both[] = {selections[1], selections[2]};
    const double at[] = {-20, 10};
    return ZolTake(
        ZolIAnnFactory_var(view)->CreateDimension(type, both, selections.Size(), at, 0, 0, nullptr, 1, 0));
  }
  /** As the manipulator asks. */
  void Ask(ZolDimensionSkeleton& skeleton) const
  {
    ZolDimAgentAmbiguityInfoRequest request;
    // The skeleton travels with the request, so a callback can work on it before Update brings it
    // in line with the current dimension.
    ZolFrmLayout::GetCurrentLayout()->GetCallbackManager()->DispatchCallbacks(&request, &skeleton);
    skeleton.Update(dimension, &converter);
  }

  const ZolDrwCoordConverter converter{view};
  const ZolVar<ZolDimAmbiguity> solver = ZolTake(new ZolDimAmbiguity);
  // Points to selections that are local to each test body, so the entries are usable only while
  // that body runs.
  ZolListPtrZolAnnSelection selections;
  ZolIDrwDimDimension_var dimension;
};

TEST_F(Ambiguity, TheDimensionBeginsWhereTheUserWants)
{
  const ZolBaseUnknown_var top = AddLine(view, {0, 30}, {50, 30});
  ZolAnnSelection first = Select(line, {5, 0}), second = Select(top, {5, 30});
  selections.Append(&first);
  selections.Append(&second);
  dimension = Measure(ZolDrwDimDistance);
  ASSERT_EQ(S_OK, solver->Initialize(selections, dimension));

  ZolDimensionSkeleton skeleton(dimension, &converter);
  Ask(skeleton);
  ZolExtensionLineSkeleton& extension = *skeleton.GetExtensionLine(1);
  // Kept as a reference because FindAttachedAnchor is compared with the addresses of these very
  // elements, also after the second Ask.
  std::vector<AmbiguitySolving>& anchors = extension.GetAnchorPossibility();
  ASSERT_EQ(2u, anchors.size());
  EXPECT_EQ(&anchors[0], extension.FindAttachedAnchor());
  // No anchor has been chosen yet, so there is no wish to apply; the failure is expected together
  // with its log message.
  EXPECT_EQ(E_FAIL, solver->ApplyAnchorChoice(selections, &extension));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE", "Failed to get user wish"));

  extension.ChooseAnchor(anchors[1]);
  EXPECT_EQ(S_OK, solver->ApplyAnchorChoice(selections, &extension));
  // Built anew from the selections, which now carry the choice. The value must stay 30, as the
  // other anchor lies on the same line at y = 30.
  dimension = Measure(ZolDrwDimDistance);
  double value = 0;
  dimension->GetMeasuredValue(value);
  EXPECT_NEAR(30, value, 1e-9);
  Ask(skeleton);
  EXPECT_EQ(&anchors[1], extension.FindAttachedAnchor());
}

TEST_F(Ambiguity, ACircleIsMeasuredAtItsCentreOrEdge)
{
  const double center[] = {100, 40};
  const ZolBaseUnknown_var circle = ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 10));
  ZolAnnSelection first = Select(line, {5, 0}), second = Select(circle, {100, 50});
  selections.Append(&first);
  selections.Append(&second);
  // The circle has its centre at y = 40 and a radius of 10, so measuring from y = 0 gives 40 to
  // the centre, 50 to the top and 30 to the bottom. The expected info code is 1 for the centre and
  // 0 for a point on the edge. The selections are kept between cases, so each case starts from the
  // choice made before it.
  const struct {
    ZolMathPoint2D anchor;
    int info;
    double value;
  } cases[] = {{{100, 40}, 1, 40}, {{100, 50}, 0, 50}, {{100, 30}, 0, 30}};
  for (const auto& c : cases) {
    dimension = Measure(ZolDrwDimDistance);
    ASSERT_EQ(S_OK, solver->Initialize(selections, dimension));
    ZolDimensionSkeleton skeleton(dimension, &converter);
    Ask(skeleton);
    ZolExtensionLineSkeleton& extension = *skeleton.GetExtensionLine(1);
    // Found by position, so the test does not depend on the order in which the anchors are
    // offered.
    const auto wanted = std::ranges::find_if(
        extension.GetAnchorPossibility(),
        [&c](const AmbiguitySolving& anchor) { return anchor.anchor.DistanceTo(c.anchor) < 1e-6; });
    ASSERT_NE(extension.GetAnchorPossibility().end(), wanted);
    extension.ChooseAnchor(*wanted);
    EXPECT_EQ(S_OK, solver->ApplyAnchorChoice(selections, &extension));
    EXPECT_EQ(c.info, second.GetInfo().GetCode());
    double value = 0;
    Measure(ZolDrwDimDistance)->GetMeasuredValue(value);
    EXPECT_NEAR(c.value, value, 1e-6);
  }
}

TEST_F(Ambiguity, TheSectorOfAnAngleTellsWhichElementAnExtensionLineBelongsTo)
{
  const ZolBaseUnknown_var steep = AddLine(view, {0, 0}, {0, 30});
  ZolAnnSelection first = Select(line, {5, 0}), second = Select(steep, {0, 5});
  selections.Append(&first);
  selections.Append(&second);
  dimension = Measure(ZolDrwDimAngle);
  ZolDimensionSkeleton skeleton(dimension, &converter);
  ZolExtensionLineSkeleton& extension = *skeleton.GetExtensionLine(0);
  // The only anchor is set by hand, without Ask, since this test is about which selection receives
  // the point and not about which points are offered.
  extension.SetAnchorPossibility({{{1, 2}}});
  extension.ChooseAnchor(extension.GetAnchorPossibility()[0]);
  for (const int sector : {0, 1}) {
    // The sector has to be set before Initialize. For the same extension line, sector 0 must leave
    // the second selection without a point and sector 1 must give it one. Sector 0 comes first,
    // while no earlier round can have left a point there.
    dimension->SetAngleSector(sector);
    EXPECT_EQ(S_OK, solver->Initialize(selections, dimension));
    EXPECT_EQ(S_OK, solver->ApplyAnchorChoice(selections, &extension));
    EXPECT_EQ(sector == 1, second.GetAmbiguityPoint().has_value());
  }
  // A third entry makes the list too long for the solver. Both calls must fail, and each leaves
  // one log message, hence the two rounds below.
  selections.Append(&second);
  EXPECT_EQ(E_FAIL, solver->Initialize(selections, dimension));
  EXPECT_EQ(E_FAIL, solver->ApplyAnchorChoice(selections, &extension));
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE", "Wrong list size"));
}
