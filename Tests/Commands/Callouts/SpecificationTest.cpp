/*
 * Puts a specification of its own behind a callout and checks how its answers steer the edition:
 * which buttons the bar offers, who carries out a move, and which handles appear. The
 * specification declines moves with S_FALSE, and the callout then moves its own ends. Three flags
 * and a plane are changed by the tests, before an edition or in the middle of one. The second
 * fixture adds such a callout above the one it inherits, so edits are started at (130, 150).
 */
#include "CalloutsTest.h"
#include "ZolBarView.h"
#include "ZolHostCalloutEditCmd.h"
#include "ZolI2DBoxManipulatable.h"
#include "ZolI2DLineManipulatable.h"
#include "ZolIAnnCalloutProperties.h"
#include "ZolIDrwCalloutSpec.h"
#include "ZolIQelCalloutManipulatable.h"
#include "ZolIQelCalloutResultingView.h"
#include "ZolIQelCalloutSpec.h"
#include "ZolQelBarViewGroup.h"
#include "ZolQelBarViewItem.h"
#include "ZolQelBarViewModel.h"
#include "ZolQesToolbox.h"

/** Leaves all moves to the callout. */
class TestSpecification : public ZolFeatureObject {
  ZOL_CLASS(TestSpecification);

public:
  TestSpecification() : ZolFeatureObject("TestSpecification") {}

  HRESULT GetResultingView(ZolIQelCalloutResultingView_var&) { return E_FAIL; }
  ZolCommand* CreateCalloutEditCmd(ZolPathElement* path) { return new ZolHostCalloutEditCmd(path); }
  unsigned char GetEvenSegmentFlag() { return true; }
  // S_FALSE means that there are no points from here, and the callout goes on with those it was
  // created with.
  HRESULT GetProfilePoints(ZolIView_var&, ZolListValZolMathPoint2D&) { return S_FALSE; }
  HRESULT GetExtremityDirections(ZolIView_var&, ZolMathDirection2D* first, ZolMathDirection2D* second)
  {
    *first = ZolMathVector2D(1, 0);
    *second = ZolMathVector2D(-1, 0);
    return S_OK;
  }
  HRESULT MovePoint(ZolIView_var&, const ZolMathTransformation2D&, int) { return S_FALSE; }
  HRESULT MoveSegment(ZolIView_var&, const ZolMathTransformation2D&, int) { return S_FALSE; }
  unsigned char IsManipulable() { return isManipulable; }
  unsigned char GetOddSegmentFlag(ZolIView_var&) { return true; }
  unsigned char IsFreeManipulationAllowed(ZolIView_var&) { return isFree; }
  unsigned char IsTwoPointProfileRigid() { return false; }
  unsigned char CanReplaceProfile() { return true; }
  unsigned char IsBackgroundLinked() { return true; }
  // Each call makes a new definition from the current flags, so a change of hasPlanes or plane
  // shows at the next call.
  ZolCalloutDefinition* GetDefinition()
  {
    if (!hasPlanes) return new InfinitePlaneCalloutDefinition;
    return new MultiPlaneCalloutDefinition(plane);
  }

  bool isManipulable = true, isFree = false, hasPlanes = true;
  ZolMathPlane plane;
};
ZOL_REGISTER(TestSpecification, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIQelCalloutSpec, TestSpecification);
ZOL_TIE(ZolIDrwCalloutSpec, TestSpecification);

class CalloutSpecification : public CalloutsTest {
protected:
  /** "ReplaceProfile ReverseNormal [Translate FreeManip]1", the number being the current one. */
  static std::string ReadBar()
  {
    const ZolBarView* const bar = ZolDlgDriver::FindBar("BarView");
    // A hidden bar counts as none, just like one that does not exist.
    if (!bar || !bar->IsVisible()) return "none";
    std::string names;
    const auto& components = ZolSysDynamicCast<ZolQelBarViewModel>(bar->GetModel())->GetBarViewComponents();
    for (const ZolBaseUnknown_var& component : components) {
      // A single button gives its name and a space, a group the word "modes" with the number of
      // the current one. A bar without a group therefore ends with a space.
      if (const auto* const item = ZolSysDynamicCast<ZolQelBarViewItem>(component))
        names += std::string(item->GetOptionName().Text()) + " ";
      else
        names += "modes " + std::to_string(ZolSysDynamicCast<ZolQelBarViewGroup>(component)->GetCurrent());
    }
    return names;
  }

  // Has to be declared before the callout below, whose initialiser already passes it on.
  ZolVar<TestSpecification> specification = ZolTake(new TestSpecification);
  ZolVar<ZolCalloutObject> left = Add(0, {0, 50}, {60, 50}, specification);
};

TEST_F(CalloutSpecification, SaysWhatTheBarOffers)
{
  // The first plane is spanned by the x and y axes, at a height of 5, the second by x and z.
  const ZolMathPlane parallel({0, 0, 5}, {0, 1, 0}, {1, 0, 0}), across({0, 0, 0}, {1, 0, 0}, {0, 0, 1});
  const struct {
    bool isFree, hasPlanes;
    ZolMathPlane plane;
    const char* bar;
  } cases[] = {{true, true, parallel, "ReplaceProfile ReverseNormal modes 1"},
               {false, true, parallel, "ReplaceProfile ReverseNormal "},
               {true, true, across, "modes 1"},
               {true, false, parallel, "modes 1"},
               {false, false, parallel, "none"}};
  // Two rules cover the five cases: replacing and reversing need planes and the parallel one, and
  // the modes need isFree. Where neither holds, the bar is not shown.
  for (const auto& c : cases) {
    specification->isFree = c.isFree;
    specification->hasPlanes = c.hasPlanes;
    specification->plane = c.plane;
    Edit({130, 150});
    EXPECT_EQ(c.bar, ReadBar());
    EXPECT_TRUE(IsEdited());
    ZolEngine::Escape();
  }
}

TEST_F(CalloutSpecification, LeavesMovesToTheEndsOfTheCallout)
{
  const ZolIQelCalloutManipulatable_var moved = left;
  double length = 0;
  left->GetLength(length);
  const auto getGrowth = [&] {
    double now = 0;
    left->GetLength(now);
    return now - length;
  };
  EXPECT_EQ(S_OK, moved->MoveProfilePoint(ZolMathTransformation2D(ZolMathVector2D(-5, 0)), 1));
  // The end moved by 5 along the line, and this does not count in the length.
  EXPECT_EQ(0, getGrowth());
  // The profile has two points, and segment 2 stands for its last end: (60, 50) goes to (65, 53)
  // while the first end stays. Of (5, 3) the length grows by the 3 across the line.
  EXPECT_EQ(S_OK, moved->MoveProfileSegment(ZolMathTransformation2D(ZolMathVector2D(5, 3)), 2));
  EXPECT_EQ(3, getGrowth());
  EXPECT_EQ((Points{{-5, 50}, {65, 53}}), left->GetPoints());
  // There is no third point. The call fails, leaves an entry in the check log and changes nothing.
  EXPECT_EQ(E_UNEXPECTED, moved->MoveProfilePoint(ZolMathTransformation2D(ZolMathVector2D(5, 3)), 3));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_EQ(3, getGrowth());

  const int before = ZolQesToolbox::GetBackgroundChangeCount();
  // The line now rises from (-5, 50) to (65, 53), so at 30 it is at 51.5. The click is at 151
  // instead of 150 to meet it.
  Edit({130, 151});
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutPointHandle1", {-10, 0}));
  // The count is read after the direct moves, so the one change is that of the drag.
  EXPECT_EQ(before + 1, ZolQesToolbox::GetBackgroundChangeCount());
}

TEST_F(CalloutSpecification, WithoutAProfileTheEndsAreDraggedAlone)
{
  Edit({130, 150});
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutPointHandle1", {-10, 0}));
  // The flag changes while the edition runs. The undo that follows makes it show: the handles of
  // the profile are gone and those of the ends take their place.
  specification->isManipulable = false;
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(IsEdited());
  EXPECT_TRUE(ZolViewerDriver::DragHandle("HandleMove2", {5, 7}));
  // The first end is back at 0 through the undo. The second goes by the full (5, 7), from (60, 50)
  // to (65, 57), without being held to the line.
  EXPECT_EQ((Points{{0, 50}, {65, 57}}), left->GetPoints());
}
