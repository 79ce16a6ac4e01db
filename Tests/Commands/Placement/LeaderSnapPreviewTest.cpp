/*
 * Checks the lines that show a snap: first their geometry, as given by the snap infos, then what a
 * preview draws of them in the editor. The infos name a leader, one of its points and a mode, and
 * work out their line from the leader's points. The preview gets a list of such infos and draws
 * them while its flag is set. It has to be put into the editor's set and connected to its events
 * before a change of the flag shows.
 */
#include "PlacementTest.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIModelEvents.h"
#include "ZolISO.h"
#include "ZolQelLeaderSnapPreview.h"
#include "ZolViewerDriver.h"

typedef ZolQelAnnotPositionLeaderInfos Infos;

class LeaderSnapPreview : public PlacementTest {
protected:
  // Number 0 describes the leader through itself, any other through the text and the leader's
  // number in it, counted from 1. Both ways have to give the same line.
  ZolVar<Infos> MakeInfos(int number, Infos::SnapOnOrientationMode mode, int point) const
  {
    return ZolTake(
        new Infos(number ? ZolBaseUnknown_var(text) : ZolBaseUnknown_var(leader), number, mode, point));
  }

  const ZolIDrwText_var text = AddText(30, 21.75);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 20}, 8);
};

TEST_F(LeaderSnapPreview, SnapLinesRunTowardsTheAnnotation)
{
  leader->AddPoint(1, 10, 20);
  leader->AddPoint(2, 10, 10);
  // By number: start, end, then the breaks. The leader runs 1, 2, 3, 0, so each point looks to the
  // next one towards the text, and the start, which has none, looks back to 3.
  const ZolMathPoint2D points[] = {{30, 20}, {0, 20}, {10, 20}, {10, 10}};
  for (const auto& [from, to] : {std::pair(0, 3), {1, 2}, {2, 3}, {3, 0}})
    for (const int number : {0, 1}) {
      const ZolMathLine2D line = MakeInfos(number, Infos::Horizontal, from)->GetSnapLine();
      EXPECT_POINT(points[from].GetX(), points[from].GetY(), line.PointAt(0));
      EXPECT_POINT(points[to].GetX(), points[to].GetY(), line.PointAt(1));
    }
  // Leader 1 has no point 4 and the text has no leader 2. Both give a line along the x axis and an
  // entry in the check log.
  for (const auto& [number, point] : {std::pair(1, 4), {2, 1}}) {
    EXPECT_POINT(1, 0, MakeInfos(number, Infos::Horizontal, point)->GetSnapLine().PointAt(1));
    EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  }
}

TEST_F(LeaderSnapPreview, WhatHasSnappedIsDrawnAboveTheDrawing)
{
  ZolISO* const set = ZolFrmEditor::GetCurrentEditor()->GetISO();
  const ZolVar<ZolDrwLeaderSnapPreview> preview = ZolTake(new ZolDrwLeaderSnapPreview(GetPath(text)));
  ZolIModelEvents_var(set)->ConnectTo(preview);
  set->AddElement(preview);
  ZolOmxList<Infos> infos;
  for (const auto mode : {Infos::NoSnap, Infos::Horizontal, Infos::AcrossReference})
    infos.Append(&*MakeInfos(1, mode, 1));
  // Having the infos is not enough: nothing is drawn before the flag is set.
  preview->SetSnapInfos(infos);
  EXPECT_EQ(0u, ZolViewerDriver::RecordsOf(preview).size());

  preview->SetSnapFlag(1);
  ZolDfsVisuEventsToolbox::DispatchModify(preview);
  std::vector<std::vector<ZolMathPoint2D>> lines;
  for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(preview)) {
    // The lowest byte is the opacity, so all that the preview draws is translucent.
    EXPECT_EQ(80u, record.rgba & 0xFF);
    if (record.GetPoints().size() == 2) lines.push_back(record.GetPoints());
  }
  // The view lies at (100, 50). Ticks are 6 millimetres long: upwards, or back along the leader.
  const std::vector<std::vector<ZolMathPoint2D>> expected{
      {{100, 70}, {130, 70}}, {{100, 70}, {100, 76}}, {{100, 70}, {130, 70}}, {{100, 70}, {94, 70}}};
  EXPECT_EQ(expected, lines);

  preview->SetSnapFlag(0);
  ZolDfsVisuEventsToolbox::DispatchModify(preview);
  EXPECT_EQ(0u, ZolViewerDriver::RecordsOf(preview).size());
  // The set belongs to the editor, so the preview is taken out again at the end.
  set->Empty();
}
