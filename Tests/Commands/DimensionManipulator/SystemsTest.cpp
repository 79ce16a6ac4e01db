/*
 * Checks how two chained dimensions behave once a system holds them: selected and dragged as a
 * whole, or by element after a button in the bar is pressed. The fixture puts the system into the
 * view and both dimensions into the system, and the tests then click and drag in view coordinates
 * and compare the places of both dimensions. The chosen mode lives in a preference and not in the
 * fixture, and it is undone and redone along with the drags.
 */
#include "DimensionManipulatorTest.h"
#include "ZolBarView.h"
#include "ZolDftModelToolbox.h"
#include "ZolDimensionSystemObject.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolGetEnv.h"
#include "ZolISpecObject.h"
#include "ZolSettingRepository.h"
#include "ZolUndoRequest.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"
#include "ZolVisuHandle.h"

/** Two dimensions in a chain. */
class DimensionSystems : public DimensionManipulatorTest {
protected:
  // Both next and system are initialised before this body runs, next first, so they can be used
  // here. The system joins the view before it gets its dimensions.
  DimensionSystems()
  {
    dynamic_cast<ZolViewObject*>(view->GetImpl())->AddChild(system);
    for (const auto& member : {dimension, next}) system->AddDimension(member, nullptr, 0, 0, 1);
  }
  static int GetMode()
  {
    // The -1 stays if nothing is read, which keeps a missing preference apart from 0, the mode for
    // elements.
    int mode = -1;
    ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")
        ->ReadPreference("DrwPrefDimSystemSel", &mode);
    return mode;
  }
  static void PressBar(const char* button)
  {
    EXPECT_TRUE(ZolDlgDriver::PressBar(ZolDlgDriver::FindBar("SwitchGroupBarView"), button));
  }
  /** Of the line around them. */
  static double GetBottom()
  {
    // Without a GroupHandle on the screen the result stays 1e9, so a missing line fails the
    // comparisons with real places.
    double bottom = 1e9;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOfHandle("GroupHandle"))
      for (const Point& point : record.GetPoints()) bottom = std::min(bottom, point.GetY());
    return bottom;
  }
  std::string GetAllPlaces() const { return GetPlaces(dimension) + " / " + GetPlaces(next); }

  const ZolIDrwDimDimension_var next = Add(ZolDrwDimDistance, {{40, 0}, {70, 0}}, {50, 20});
  const ZolVar<ZolDimensionSystemObject> system =
      ZolTake(new ZolDimensionSystemObject(ZolDimensionSystemObject::Chained));
};

TEST_F(DimensionSystems, AreMovedAsAWholeOrByTheirElements)
{
  // The click hits the second dimension, which runs from 40 to 70 at height 20. The system is
  // selected in its place, so no handles of a dimension appear.
  Click({47, 20});
  EXPECT_EQ("", GetHandles());
  // Just the first dimension is grabbed, yet both go from height 20 to 32.
  Drag({10, 20}, {0, 12});
  EXPECT_EQ("(40, 32) (20, 32) / (70, 32) (55, 32)", GetAllPlaces());
  EXPECT_EQ("[Dimension Manipulation]", GetUndoTitles());

  PressBar("ElementManip");
  EXPECT_EQ(0, GetMode());
  EXPECT_EQ(std::string::npos, GetHandles().find("DimMoveDimLineHandle"));
  EXPECT_TRUE(ZolViewerDriver::DragHandle("DimMoveValueHandle", {5, 3}));
  // The value of the second dimension alone has moved, from 55 to 60; the 3 across the line has no
  // effect.
  EXPECT_EQ("(40, 32) (20, 32) / (70, 32) (60, 32)", GetAllPlaces());
  // Even by element, dragging a dimension line takes the whole chain along, as the two must stay
  // in line.
  Drag({47, 32}, {0, -12});
  EXPECT_EQ("(40, 20) (20, 20) / (70, 20) (60, 20)", GetAllPlaces());
  while (GetMode() == 0) EXPECT_TRUE(ZolEngine::Undo());
  // The loop has undone the steps up to and including the switch to the elements, so the first
  // drag is the one that remains. A single redo then brings the switch back.
  EXPECT_EQ("[Dimension Manipulation]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(0, GetMode());
}

TEST_F(DimensionSystems, KeepWhatHangsOnTheirValuesInAScaledView)
{
  const ZolIDrwText_var text = AddText({55, 28});
  ASSERT_EQ(S_OK, text->CreateAssociativePosition(next, 0, 1, ZolAssOnAnnotation, ZolAssOnDimensionValue));
  const Point before = text->GetPosition();
  dynamic_cast<ZolViewObject*>(view->GetImpl())->SetScale(0.5);
  const Point scaled = text->GetPosition();
  // The text hangs on the value at (55, 20), so it has to give way when the value grows.
  EXPECT_GT(scaled.DistanceTo(before), 1) << "the value is larger in the view";
  // A further update must not push the text again: the change of scale has already put it in its
  // place.
  ZolISpecObject_var(text)->Update();
  EXPECT_POINT(scaled.GetX(), scaled.GetY(), text->GetPosition());
}

TEST_F(DimensionSystems, AreSelectedInPlaceOfTheirDimensions)
{
  const auto getSelected = [] {
    const ZolCSO& selection = *ZolFrmEditor::GetCurrentEditor()->GetCSO();
    EXPECT_EQ(1, selection.GetSize());
    return selection.GetPaths().front()->GetLeafElement();
  };
  Click({47, 20});
  // The second round shows that the selection can go from the system to the clicked dimension and
  // back more than once.
  for (int again = 0; again < 2; ++again) {
    EXPECT_TRUE(system->IsEqual(getSelected()));
    PressBar("ElementManip");
    EXPECT_TRUE(next->IsEqual(getSelected()));
    PressBar("GroupManip");
  }
  Click({-190, -170});
  EXPECT_FALSE(ZolDlgDriver::FindBar("SwitchGroupBarView"));
  EXPECT_TRUE(ZolVisuHandle::GetAll().empty());
}

TEST_F(DimensionSystems, AreMovedByTheLineAroundThem)
{
  Click({47, 20});
  EXPECT_TRUE(ZolViewerDriver::DragHandle("GroupHandle", {3, 10}));
  // The 10 lifts both lines from 20 to 30, and the 3 shifts both values, from 20 to 23 and from 55
  // to 58.
  EXPECT_EQ("(40, 30) (23, 30) / (70, 30) (58, 30)", GetAllPlaces());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("(40, 20) (20, 20) / (70, 20) (55, 20)", GetAllPlaces());
}

TEST_F(DimensionSystems, HaveTheLineAroundThemAsNearInEachScale)
{
  for (const double scale : {0.1, 10.0}) {
    // Add and Click work in the current view, so it is replaced by the scaled one. Lengths are
    // divided by the scale to come out the same on the sheet.
    view = ZolDrawingDriver::AddView(sheet, 1, {100, 50}, 0, scale);
    const auto scaled = ZolTake(new ZolDimensionSystemObject(ZolDimensionSystemObject::Chained));
    dynamic_cast<ZolViewObject*>(view->GetImpl())->AddChild(scaled);
    const ZolIDrwDimDimension_var member =
        Add(ZolDrwDimDistance, {{0, -100 / scale}, {40 / scale, -100 / scale}}, {0, -80 / scale});
    scaled->AddDimension(member, nullptr, 0, 0, 1);
    Click({10 / scale, -80 / scale});
    // The view lies at 50 and the dimension 80 below it, at -30; the line around it keeps 6 below
    // that, at -36, in either scale.
    EXPECT_NEAR(50 - 80 - 6, GetBottom(), 1e-3) << scale;
    // Clicks into the open to drop the selection before the next view is made.
    Click({-190 / scale, -170 / scale});
  }
}

TEST_F(DimensionSystems, TakeTheLineAroundThemAlong)
{
  // Without snapping the dimensions follow the mouse by exactly 5 and 12.
  SetOption("SnapToPaperGridSetting", 0);
  Click({47, 20});
  const double bottom = GetBottom();
  ZolViewerDriver::MoveTo(ToSheet({10, 20}));
  ZolViewerDriver::Press();
  // Both distances count from where the press was, so the second step ends 12 above it and not 17.
  for (const double by : {5.0, 12.0}) {
    ZolViewerDriver::MoveTo(ToSheet({10, 20 + by}));
    EXPECT_NEAR(bottom + by, GetBottom(), 1e-3);
  }
  ZolViewerDriver::Release();
  EXPECT_NEAR(bottom + 12, GetBottom(), 1e-3);
  EXPECT_TRUE(ZolViewerDriver::DragHandle("GroupHandle", {0, 4}));
  // The two drags add up: 20 + 12 + 4 = 36.
  EXPECT_EQ("(40, 36) (20, 36) / (70, 36) (55, 36)", GetAllPlaces());
  while (ZolEngine::Undo()) {
  }
  EXPECT_NEAR(bottom, GetBottom(), 1e-3);
}

TEST_F(DimensionSystems, CanDoWithoutTheChoice)
{
  ZolOverrideEnv("Zol_WITHOUT_AGUI_LA", "");
  Click({47, 20});
  EXPECT_FALSE(ZolDlgDriver::FindBar("SwitchGroupBarView"));
  Drag({10, 20}, {0, 12});
  EXPECT_EQ("(40, 32) (20, 32) / (70, 32) (55, 32)", GetAllPlaces());
}

TEST_F(DimensionSystems, HaveADotBetweenShortLengths)
{
  const ZolIDrwDimDimension_var members[] = {Add(ZolDrwDimDistance, {{70, 0}, {74, 0}}, {70, 20}),
                                             Add(ZolDrwDimDistance, {{74, 0}, {78, 0}}, {74, 20})};
  const auto getSymbols = [&members] {
    std::string symbols;
    for (const ZolIDrwDimDimension_var& member : members)
      for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(member))
        if (record.kind == ZolRecordKind::Symbol) symbols += std::to_string(record.symbol) + " ";
    return symbols;
  };
  // Two dimensions give two symbols each. Once they are chained, the two in the middle, where the
  // lengths of 4 meet at 74, change from 17 to 20.
  const std::string apart = "17 17 17 17 ", together = "17 20 20 17 ";
  EXPECT_EQ(apart, getSymbols());
  for (const auto& member : members) system->AddDimension(member, nullptr, 0, 0, 1);
  EXPECT_EQ(together, getSymbols());
  const auto change = [&](const std::function<void()>& action, const std::string& changed) {
    {
      // The inner braces end the turn before the symbols are read.
      const ZolEngine::Turn turn;
      action();
      ZolUndoCommand::Create("Change");
    }
    EXPECT_EQ(changed, getSymbols());
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(together, getSymbols());
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(changed, getSymbols());
    // Leaves the chain as it was, so that the next change starts from the same symbols again.
    EXPECT_TRUE(ZolEngine::Undo());
  };
  change([&] { system->RemoveDimension(members[1]); }, apart);
  change([&] { system->Explode(0); }, apart);
  // The deleted dimension draws nothing, and the one left has 17 at both ends again.
  change([&] { ZolDftModelToolbox::DeleteSpec(members[1]); }, "17 17 ");
}
