/*
 * Checks the lines along which a dragged leader point snaps, and how a preview draws them. The
 * fixture makes one text with one leader, and MakeInfos wraps either of them with a mode and a
 * point number. The first test reads lines from such infos, the second hands a list of them to a
 * preview and counts what it draws.
 */
#include "PlacementTest.h"
#include "ZolFrmEditor.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIModelEvents.h"
#include "ZolISO.h"
#include "ZolModelEvents.h"
#include "ZolQelLeaderSnapPreview.h"
#include "ZolRep.h"

typedef ZolQelAnnotPositionLeaderInfos Infos;

class LeaderSnapPreview : public PlacementTest {
protected:
  // Number 0 passes the leader itself, another number the text, which then has to find its leader
  // by that number.
  ZolVar<Infos> MakeInfos(int number, Infos::SnapOnOrientationMode mode, int point) const
  {
    return ZolTake(
        new Infos(number ? ZolBaseUnknown_var(text) : ZolBaseUnknown_var(leader), number, mode, point));
  }

  // Has to stand before the leader, whose initializer uses it.
  const ZolIDrwText_var text = AddText(30, 21.75);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 20}, 8);
};

TEST_F(LeaderSnapPreview, SnapLinesRunTowardsTheAnnotation)
{
  leader->AddPoint(1, 10, 20);
  leader->AddPoint(2, 10, 10);
  // Indexed by point number: 0 is the end at the text, 1 the far end, 2 and 3 are the bends. Going
  // to the text, the order is 1, 2, 3, 0, and point 0 looks back to 3.
  const ZolMathPoint2D points[] = {{30, 20}, {0, 20}, {10, 20}, {10, 10}};
  for (const auto& [from, to] : {std::pair(0, 3), {1, 2}, {2, 3}, {3, 0}})
    for (const int number : {0, 1}) {
      const ZolMathLine2D line = MakeInfos(number, Infos::Horizontal, from)->GetSnapLine();
      EXPECT_POINT(points[from].GetX(), points[from].GetY(), line.PointAt(0));
      EXPECT_POINT(points[to].GetX(), points[to].GetY(), line.PointAt(1));
    }
  // There is neither a point 4 nor a second leader. Each answer is then a line whose parameter 1
  // lies at (1, 0), with one failed check to consume.
  for (const auto& [number, point] : {std::pair(1, 4), {2, 1}}) {
    EXPECT_POINT(1, 0, MakeInfos(number, Infos::Horizontal, point)->GetSnapLine().PointAt(1));
    EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  }
}

TEST_F(LeaderSnapPreview, SnapsAreDrawnWhileTheFlagIsSet)
{
  const ZolVar<ZolDrwLeaderSnapPreview> preview = ZolTake(new ZolDrwLeaderSnapPreview(GetPath(text)));
  ZolOmxList<Infos> infos;
  for (const auto mode : {Infos::NoSnap, Infos::Horizontal, Infos::AcrossReference})
    infos.Append(&*MakeInfos(1, mode, 1));
  preview->SetSnapInfos(infos);
  const ZolI2DGeoVisu_var visu = preview;
  ASSERT_TRUE(visu);
  EXPECT_EQ(0, visu->GiveRep()->GetChildCount());

  preview->SetSnapFlag(1);
  // Drops what was built without the flag, so that GiveRep builds anew.
  visu->UnreferenceRep();
  ZolRep* const bag = visu->GiveRep();
  // Three infos went in, but NoSnap draws nothing.
  ASSERT_EQ(2, bag->GetChildCount());
  for (int i : {1, 2}) EXPECT_EQ(3, dynamic_cast<Zol2DCustomRep*>(bag->GetChild(i))->GetGPCount());
  EXPECT_TRUE(ZolIModelEvents_var(preview));
}
