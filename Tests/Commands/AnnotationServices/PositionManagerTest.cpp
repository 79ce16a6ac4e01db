/*
 * Tests a manager that moves a drawing text, or one point of its leader, to a hot point and adapts
 * the anchor and angle to the object there. A test registers one reference element, then PlaceOn
 * adds a single hot point and runs the manager at once, and GetAnchor reads the outcome from the
 * text itself.
 */
#include "DrawingTest.h"
#include "ZolDuiAssocInfos.h"
#include "ZolFramedTextObject.h"
#include "ZolIDrwTextProperties.h"
#include "ZolQelAnnotPositionMng.h"
#include "ZolQelLeaderPositionInfos.h"

class PositionManager : public DrawingTest {
protected:
  HRESULT PlaceOn(const ZolMathPoint2D& place, int anchor, const ZolBaseUnknown_var& object)
  {
    const auto code = ZolDuiAssocInfosHotPoint::ZolDuiAnchorPoint(anchor);
    manager.AddAssociativeInfos(ZolTake(new ZolDuiAssocInfosHotPoint(place, place, {}, code, object)));
    return manager.Run();
  }
  int GetAnchor() const
  {
    ZolDrwAnchorPoint anchor{};
    ZolIDrwTextProperties_var(text)->GetAnchorPoint(anchor);
    return anchor;
  }

  ZolQelAnnotPositionMng manager;
  const ZolIDrwText_var text = AddText(10, 10);
  const ZolIDrwText_var other = AddText(60, 40, "Other");
};

TEST_F(PositionManager, ATextLooksAsBeforeWhenItLeavesTheHotPoints)
{
  // A run needs a reference element first; without one it returns an error and logs the null
  // pointer.
  EXPECT_EQ(E_UNEXPECTED, manager.Run());
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  EXPECT_EQ(S_OK, manager.AddReferenceElement(GetPath(text)));
  // A second reference element is refused and the first stays in force: the loop below still moves
  // text.
  EXPECT_EQ(E_UNEXPECTED, manager.AddReferenceElement(GetPath(other)));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_EQ(S_FALSE, manager.ResetToDefaultValue());

  const int anchor = GetAnchor();
  text->SetAngle(15);
  other->SetAngle(30);
  other->SetOrientationReference(1);
  // The anchor of the hot point decides that of the text, for example 2 gives 24, while angle and
  // orientation reference are copied from the other text.
  for (const auto& [hotPointAnchor, expected] : {std::pair(2, 24), std::pair(7, 23), std::pair(6, 28)}) {
    EXPECT_EQ(S_OK, PlaceOn({60, 40}, hotPointAnchor, other));
    EXPECT_POINT(60, 40, text->GetPosition());
    EXPECT_EQ(expected, GetAnchor());
    EXPECT_EQ(30, text->GetAngle());
    EXPECT_EQ(1, text->GetOrientationReference());
  }
  // One reset goes back behind all three runs, to the values before the first; a second one has
  // nothing left and returns S_FALSE.
  EXPECT_EQ(S_OK, manager.ResetToDefaultValue());
  EXPECT_EQ(anchor, GetAnchor());
  EXPECT_EQ(15, text->GetAngle());
  EXPECT_EQ(0, text->GetOrientationReference());
  EXPECT_EQ(S_FALSE, manager.ResetToDefaultValue());
}

TEST_F(PositionManager, TheWantedPointOfALeaderIsPlaced)
{
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0});
  leader->AddPoint(1, 5, 5);
  const ZolVar<ZolPathElement> path = ZolTake(new ZolPathElement(leader));
  // The infos 1 and 2 select the second point: point 1 stays at (0, 0) while point 2 moves.
  path->AddBrotherElement(ZolTake(new ZolQelLeaderPositionInfos(1, 2)), leader);
  manager.AddReferenceElement(path);
  EXPECT_EQ(S_OK, PlaceOn({-7, 3}, 0, other));
  EXPECT_POINT(0, 0, leader->GetPoint(1));
  EXPECT_POINT(-7, 3, leader->GetPoint(2));

  // A text that points at a datum target turns with it.
  const ZolVar<ZolDatumTargetObject> target = ZolTake(new ZolDatumTargetObject);
  ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(target);
  target->SetAngle(30);
  EXPECT_EQ(S_OK, PlaceOn({-7, 3}, 1, target));
  int symbol = 0;
  leader->GetSymbol(symbol);
  EXPECT_EQ(20, symbol);
  EXPECT_EQ(30, text->GetAngle());
}
