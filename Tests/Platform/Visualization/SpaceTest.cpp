/*
 * Checks how objects are shown in a viewpoint in space, and how their points are projected to the
 * screen and back. RingVisu builds the rep of a ring and SetVisu that of the interactive set, by
 * gathering the reps of its elements. Both are registered for ZolITestSpaceVisu, whose class id
 * selects them when a viewpoint is added or a rep is asked for. The counts in the tests rest on a
 * ring giving two records, one for its circle and one for its line.
 */
#include "Zol2DReps.h"
#include "Zol2DViewer.h"
#include "Zol3DPrimitives.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolExtIVisu.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolISO.h"
#include "ZolModelEvents.h"
#include "ZolTest.h"
#include "ZolViewerDriver.h"

/** A visualization interface of its own, by which a set can be shown in one viewpoint only. */
class ZolITestSpaceVisu : public ZolIVisu {
  ZOL_INTERFACE(ZolITestSpaceVisu, ZolIVisu);
};
template <class T>
struct TieZolITestSpaceVisu : TieOfZolIVisu<ZolITestSpaceVisu, T> {
  using TieOfZolIVisu<ZolITestSpaceVisu, T>::TieOfZolIVisu;
};

class RingVisu : public ZolExtIVisu {
  ZOL_CLASS(RingVisu);

public:
  ZolRep* BuildRep() override
  {
    Zol3DBagRep* const bag = Zol3DBagRep::CreateRep();
    Zol3DCustomRep* const ring = Zol3DCustomRep::CreateRep();
    // A circle of radius 2 around the z axis, at a height of 5.
    ring->AddGP(new Zol3DArcCircleGP({0, 0, 5}, {0, 0, 1}, 2, {1, 0, 0}, 0, float(2 * ZolPI)), {});
    bag->AddChild(ring);
    // The plane of the line has y and z as its axes, so the end (1, 1) comes to lie at (0, 1, 1)
    // in space.
    bag->AddChild(
        Zol2DTo3DRep::CreateRep(new Zol2DLineRep({0, 0}, {1, 1}), {0, 0, 0}, {0, 1, 0}, {0, 0, 1}, 0));
    return bag;
  }
};
ZOL_REGISTER(RingVisu, DataExtension, ZolITestSpaceVisu, "Ring");
ZOL_TIE(ZolITestSpaceVisu, RingVisu);

/** Adds nothing later by itself, and takes out what leaves the set. */
class SetVisu : public ZolExtIVisu {
  ZOL_CLASS(SetVisu);

public:
  ZolRep* BuildRep() override
  {
    auto* const set = dynamic_cast<ZolISO*>(GetImpl());
    Zol3DBagRep* const bag = Zol3DBagRep::CreateRep();
    // Sets the walk back to the start; GetNextElement then ends it with null. Elements without a
    // rep are left out of the bag.
    set->InitElementList();
    while (ZolBaseUnknown* const element = set->GetNextElement())
      if (ZolRep* const rep = ZolVisManager::GetVisManager()->BuildRep(ZolModelIdentificator(element)))
        bag->AddChild(rep);
    return bag;
  }
  int ModifyRep(const ZolNotification& notification) override
  {
    // The manager is asked for the rep of the leaving element by the same interface. This relies
    // on getting the rep that is in the bag, for RemoveChild would not find a fresh one.
    if (notification.IsAKindOf("ZolModifyRemoveRep"))
      static_cast<Zol3DBagRep*>(GiveRep())->RemoveChild(ZolVisManager::GetVisManager()->BuildRep(
          static_cast<const ZolModifyRemoveRep&>(notification).GetObject(), ZolITestSpaceVisu::ClassId()));
    return 1;
  }
};
ZOL_REGISTER(SetVisu, DataExtension, ZolITestSpaceVisu, "ZolISO");
ZOL_TIE(ZolITestSpaceVisu, SetVisu);

class SpaceTest : public ZolTest {
protected:
  SpaceTest()
  {
    ZolFrmEditor::SetCurrentEditor(editor);
    ZolViewer::SetCurrentViewer(viewer);
  }
  // Runs before the members are released, so the current editor does not point to one that is
  // gone.
  ~SpaceTest() override { ZolFrmEditor::SetCurrentEditor(nullptr); }

  const ZolVar<ZolFrmEditor> editor = ZolTake(new ZolFrmEditor);
  const ZolVar<Zol3DViewer> viewer = ZolTake(new Zol3DViewer(nullptr, "Space", 0, 400, 400));
  const ZolVar<ZolFeatureObject> ring = ZolTake(new ZolFeatureObject("Ring")),
                                 later = ZolTake(new ZolFeatureObject("Ring"));
};

TEST_F(SpaceTest, TheInteractiveSetIsShownInAFurtherViewpointByItsOwnVisualization)
{
  ZolISO* const set = editor->GetISO();
  set->AddElement(ring);
  EXPECT_EQ(set->AddViewpoint(viewer->GetMainViewpoint(), {ZolITestSpaceVisu::ClassId()}), S_OK);
  EXPECT_EQ(ZolViewerDriver::Records().size(), 2u);
  set->AddElement(later);
  EXPECT_EQ(ZolViewerDriver::Records().size(), 4u);
  ZolDfsVisuEventsToolbox::DispatchModify(ring);
  // The changed ring replaces its two records and does not add to them.
  EXPECT_EQ(ZolViewerDriver::Records().size(), 4u);
  set->RemoveElement(ring, 0);
  EXPECT_EQ(ZolViewerDriver::RecordsOf(ring).size(), 0u);
  EXPECT_EQ(ZolViewerDriver::RecordsOf(later).size(), 2u);
  EXPECT_EQ(set->RemoveViewpoint(viewer->GetMainViewpoint(), {ZolITestSpaceVisu::ClassId()}), S_OK);
  EXPECT_TRUE(ZolViewerDriver::Records().empty());
}

TEST_F(SpaceTest, RepsAreRecordedAsTheCameraSeesThemAndNeverPicked)
{
  ZolRep* const rep = ZolVisManager::GetVisManager()->BuildRep(ring, ZolITestSpaceVisu::ClassId());
  viewer->GetMainViewpoint()->AddRep(rep);
  // Takes the largest x and the largest y, which may come from different points, as the upper
  // right corner of what was drawn.
  const auto far = [](const ZolDrawRecord& record) {
    ZolMathPoint2D corner;
    for (const ZolMathPoint2D& point : record.GetPoints())
      corner = {std::max(corner.GetX(), point.GetX()), std::max(corner.GetY(), point.GetY())};
    return corner;
  };
  // From above the ring is a circle, and the line in the upright plane one along y.
  EXPECT_NEAR(far(ZolViewerDriver::Records()[0]).DistanceTo({2, 2}), 0, 1e-6);
  EXPECT_NEAR(far(ZolViewerDriver::Records()[1]).DistanceTo({0, 1}), 0, 1e-6);
  // From the side: x to the right, z up.
  *viewer->GetMain3DViewpoint() *= Zol4x4Matrix({1, 0, 0}, {0, 0, 1}, {0, -1, 0}, {0, 0, 0});
  // Seen from the side, the ring is a flat line at its height of 5 that reaches to x = 2.
  EXPECT_NEAR(far(ZolViewerDriver::Records()[0]).DistanceTo({2, 5}), 0, 1e-6);
  // The 1 is now the height of the line's end, where from above it was its y.
  EXPECT_NEAR(far(ZolViewerDriver::Records()[1]).DistanceTo({0, 1}), 0, 1e-6);
  EXPECT_TRUE(viewer->Pick({200, 200}, 50, 50).empty());
  viewer->GetMainViewpoint()->RemoveRep(rep);

  float px = 0, py = 0;
  ZolMathPointf back;
  // A pixel does not tell the depth, which is y in this view, so the point has y = 0 to come back
  // unchanged.
  viewer->GetMain3DViewpoint()->ComputePixelFromModel({3, 0, 7}, px, py, 400, 400);
  viewer->GetMain3DViewpoint()->ComputeModelFromPixel(px, py, back, 400, 400);
  EXPECT_NEAR(ZolMathPoint(back).DistanceTo({3, 0, 7}), 0, 1e-5);
}
