/*
 * Checks where elements of a drawing are seen, picked, selected, dragged, hidden and brought back
 * by undo. The fixture puts two plates into a view at (50, 20) with scale 2, so a place (x, y) is
 * seen at (50 + 2x, 20 + 2y) and a plate reaches 4 to either side of it: plate lies around (50,
 * 20) and other around (90, 20). The tests change the model directly or work the mouse through
 * ZolViewerDriver, and then compare records, picked paths or the selection. After a direct change
 * of place, a modify event has to be dispatched before the new position is expected.
 */
#include "Plate.h"
#include "Zol2DViewer.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolIDrawing.h"
#include "ZolISO.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolPathElementAgent.h"
#include "ZolStateCommand.h"
#include "ZolTest.h"
#include "ZolViewerDriver.h"

namespace {

/** Two plates in a view that lies at (50, 20), twice as large as its content. */
class SceneTest : public ZolTest {
protected:
  SceneTest() { Add(plate), Add(other); }
  void Add(Plate* element, ZolBaseUnknown* holder = nullptr)
  {
    // GetImpl leads from the interface to the object that can hold children. Adding an element
    // that already has a holder moves it, as the tests with a second view expect.
    dynamic_cast<ZolFeatureObject*>((holder ? holder : view.GetObject())->GetImpl())->AddChild(element);
  }
  static ZolMathPoint2D GetCentre(ZolBaseUnknown* element)
  {
    const std::vector<ZolDrawRecord> records = ZolViewerDriver::RecordsOf(element);
    // Without exactly one record the answer is a point that no test expects, with the number of
    // records as its y, so a failed comparison shows how many there were.
    if (records.size() != 1) return {-1000, double(records.size())};
    const auto& points = records.front().GetPoints();
    // Points 0 and 2 are opposite corners of the square.
    return (points[0] + points[2]) / 2;
  }
  static ZolCSO* GetSelection() { return ZolFrmEditor::GetCurrentEditor()->GetCSO(); }

  // The order of these members matters, since the view is made on the sheet of the drawing.
  const ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing();
  const ZolIView_var view = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {50, 20}, 0, 2);
  const ZolVar<Plate> plate = ZolTake(new Plate({0, 0})), other = ZolTake(new Plate({20, 0}));
};

TEST_F(SceneTest, ElementsAreSeenWhereTheyLieFromTheirCreationToTheirDeletion)
{
  EXPECT_EQ(GetCentre(plate), ZolMathPoint2D(50, 20));
  EXPECT_EQ(GetCentre(other), ZolMathPoint2D(90, 20));

  plate->place = {5, 5};
  ZolDfsVisuEventsToolbox::DispatchModify(plate);
  EXPECT_EQ(GetCentre(plate), ZolMathPoint2D(60, 30));

  // It moves to another view.
  const ZolIView_var second = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {0, 0});
  Add(plate, second);
  EXPECT_EQ(GetCentre(plate), ZolMathPoint2D(5, 5));
  // Building the first view again must not bring back the plate that has left it.
  ZolDfsVisuEventsToolbox::DispatchModify(view);
  EXPECT_EQ(GetCentre(plate), ZolMathPoint2D(5, 5));
  EXPECT_EQ(GetCentre(other), ZolMathPoint2D(90, 20));

  {
    // The turn ends with the block, before Undo is called, so that the deletion is a finished
    // step.
    const ZolEngine::Turn turn;
    plate->Delete();
  }
  EXPECT_TRUE(ZolViewerDriver::RecordsOf(plate).empty());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetCentre(plate), ZolMathPoint2D(5, 5));
}

TEST_F(SceneTest, UndoBringsElementsBackToTheirViewAndUnderWhatCoversThem)
{
  // Seen around (52, 20), the cover reaches from 48 to 56 and the plate from 46 to 54, so (51, 20)
  // lies on both and tells which is on top.
  const ZolVar<Plate> cover = ZolTake(new Plate({1, 0}));
  Add(cover);
  const ZolIView_var second = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {0, 0});
  const auto getTop = [] { return ZolViewerDriver::PickedPaths({51, 20}).front()->GetLeafElement(); };
  // Two ways of leaving the view, by deletion and by moving to another one. Undo must restore the
  // place among the brothers too, or the plate would come back above the cover.
  const std::function<void()> changes[] = {[&] { plate->Delete(); }, [&] { Add(plate, second); }};
  for (const auto& change : changes) {
    ASSERT_EQ(getTop(), cover.GetObject());
    {
      const ZolEngine::Turn turn;
      change();
    }
    EXPECT_NE(GetCentre(plate), ZolMathPoint2D(50, 20));
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(GetCentre(plate), ZolMathPoint2D(50, 20));
  }
  EXPECT_EQ(getTop(), cover.GetObject());
  // Redo repeats the change undone last, the move to the second view, where the place (0, 0) is
  // seen at (0, 0).
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(GetCentre(plate), ZolMathPoint2D(0, 0));
}

TEST_F(SceneTest, TheViewerIsReframedOnWhatItShowsNow)
{
  Zol2DViewpoint* const camera = ZolViewer::GetCurrentViewer()->GetMain2DViewpoint();
  // At -1000 the plate is seen at -1950. The records are taken at both places, so the far one has
  // been drawn and could still widen the frame if it were remembered.
  for (const double x : {-1000.0, 10.0}) {
    plate->place = {x, 0};
    ZolDfsVisuEventsToolbox::DispatchModify(plate);
    ZolViewerDriver::Records();
  }
  ZolViewer::GetCurrentViewer()->Reframe();
  // The plate now lies at (70, 20) and the other at (90, 20), with (80, 20) halfway between.
  EXPECT_EQ(camera->GetOrigin(), ZolMathPoint2D(80, 20));
}

TEST_F(SceneTest, AClosedWindowShowsItsDrawingNoMore)
{
  ZolRep* const rep = ZolI2DGeoVisu_var(drawing)->GiveRep();
  EXPECT_TRUE(rep->IsShown());
  {
    const ZolEngine::Turn turn;
    // The destruction is merely requested here; the result is looked at once the turn has ended.
    ZolFrmLayout::GetCurrentLayout()->GetCurrentWindow()->RequestDelayedDestruction();
  }
  EXPECT_FALSE(rep->IsShown());
}

TEST_F(SceneTest, HiddenAndUnpickableElementsStaySoWhenTheyAreBuiltAgain)
{
  EXPECT_EQ(ZolDftVisPropertiesToolbox::SetPickMode(plate, 0, 1), S_OK);
  EXPECT_TRUE(ZolViewerDriver::PickedPaths({50, 20}).empty());
  // Building the plate again makes a new rep, which has to take over the pick mode of the old one.
  ZolDfsVisuEventsToolbox::DispatchModify(plate);
  EXPECT_TRUE(ZolViewerDriver::PickedPaths({50, 20}).empty());
  EXPECT_EQ(ZolDftVisPropertiesToolbox::SetPickMode(plate, 1, 1), S_OK);
  EXPECT_EQ(ZolViewerDriver::PickedPaths({50, 20}).size(), 1u);

  EXPECT_EQ(ZolDftVisPropertiesToolbox::SetShowMode(plate, ZolHidden, 1), S_OK);
  EXPECT_TRUE(ZolViewerDriver::RecordsOf(plate).empty());
}

TEST_F(SceneTest, UndoLeavesAloneWhatCanBePicked)
{
  const auto canPick = [] { return !ZolViewerDriver::PickedPaths({50, 20}).empty(); };
  ZolDftVisPropertiesToolbox::SetPickMode(plate, 0, 1);
  {
    // Picking is off when the turn begins, and the turn itself changes nothing but the layer. An
    // undo that restored the properties as a whole would switch picking off again.
    const ZolEngine::Turn turn;
    ZolVisPropertiesValues back;
    back.SetLayer(7);
    ZolIVisProperties_var(plate)->SetPropertiesAtt(back, ZolVisLayer, ZolVisObject);
  }
  ZolDftVisPropertiesToolbox::SetPickMode(plate, 1, 1);
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(canPick());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(canPick());
}

/** Waits for a plate. */
class PickCommand : public ZolStateCommand {
public:
  PickCommand() : ZolStateCommand("PickCommand") {}
  void BuildGraph() override
  {
    agent->SetElementType("Plate");
    GetInitialState("Pick")->AddDialogAgent(agent);
  }
  void RequestDelayedDestruction() override
  {
    // The command made the agent and has to send it off along with itself.
    agent->RequestDelayedDestruction();
    ZolStateCommand::RequestDelayedDestruction();
  }
  // BuildGraph reads this member, so it can run only when the command has been constructed.
  ZolPathElementAgent* const agent = new ZolPathElementAgent("Plate", nullptr, 0x8000);
};

TEST_F(SceneTest, APickHighlightsOnHoverAndTakesTheWholePathOnAPress)
{
  auto* const command = new PickCommand;
  ZolEngine::RunPending();
  const auto highlight = [this] { return ZolViewerDriver::RecordsOf(plate).front().highlight; };

  ZolViewerDriver::MoveTo(ZolMathPoint2D(51, 20));
  EXPECT_EQ(highlight(), ZolVisManager::Preselected);
  EXPECT_EQ(ZolViewerDriver::RecordsOf(other).front().highlight, ZolVisManager::Plain);
  // Between the plates, since the first ends at 54 and the other begins at 86.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(70, 20));
  EXPECT_EQ(highlight(), ZolVisManager::Plain);

  // Beside the plate, but within the pick window.
  ZolViewerDriver::Click(ZolMathPoint2D(55, 21));
  ASSERT_TRUE(command->agent->GetValue());
  // The path runs from the root to the leaf: drawing, sheet, view, plate.
  ZolPathElement expected(drawing);
  for (ZolBaseUnknown* element : {ZolBaseUnknown_var(drawing->GetCurrentSheet()).GetObject(),
                                  view.GetObject(), static_cast<ZolBaseUnknown*>(plate)})
    expected.AddChildElement(element);
  EXPECT_TRUE(*command->agent->GetValue() == expected);
  const ZolVar<ZolGraphicElementIntersection> hit =
      command->agent->GetValue()->FindElement(ZolGraphicElementIntersection::ClassId());
  ASSERT_TRUE(hit);
  // The click at (55, 21) is 1 beyond the edge at 54, and the hit is reported at the nearest point
  // of the plate.
  EXPECT_NEAR(hit->GetPoint().DistanceTo({54, 21, 0}), 0, 1e-5);
  command->RequestDelayedDestruction();
  ZolEngine::RunPending();
}

/** A plate inside a group that is picked as a whole, or by its numbered parts. */
class Group : public Plate {
  ZOL_CLASS(Group);

public:
  // Part 0 stands for the whole and has no detail; other numbers give a path to the group itself.
  ZolBaseUnknown* GetPickDetail(int part) { return part ? new ZolPathElement(this) : nullptr; }
  // A closed group answers with a copy of the path, which makes the pick end at the group and not
  // at a member.
  ZolBaseUnknown* GetPickEnd(const ZolPathElement& path) { return closed ? path.Clone() : nullptr; }
  bool closed = false;
};
ZOL_REGISTER(Group, Implementation, Plate, "ZolNull");

// Passes the pick questions on to the group, to which it holds a plain pointer without owning it.
struct GroupDetail : ZolIPickDetail {
  explicit GroupDetail(Group* group) : group(group) {}
  ZolBaseUnknown* GetPickDetail(int part) override { return group->GetPickDetail(part); }
  ZolBaseUnknown* GetPickEnd(const ZolPathElement& path) override { return group->GetPickEnd(path); }
  Group* const group;
};
extern "C" ZolBaseUnknown* CreateTIEZolIPickDetailGroup(ZolBaseUnknown* impl)
{
  return new GroupDetail(dynamic_cast<Group*>(impl));
}
ZOL_BIND(ZolIPickDetail, Group, &CreateTIEZolIPickDetailGroup);

TEST_F(SceneTest, APickedObjectTellsItsDetailAndWhereThePickEnds)
{
  const ZolVar<Group> group = ZolTake(new Group);
  // Seen at (10, 20), clear of the two plates of the fixture.
  group->place = {-20, 0};
  Add(group);
  const auto pick = [] { return ZolViewerDriver::PickedPaths({10, 20}).front(); };
  const auto countBrothers = [](ZolPathElement* path, ZolBaseUnknown* of) {
    const std::unique_ptr<ZolListValZolBaseUnknown_var> brothers(path->BrotherList(of));
    return brothers->Size();
  };
  EXPECT_EQ(countBrothers(pick(), group), 1);  // where it was hit
  ZolI2DGeoVisu_var(group)->GiveRep()->SetSubElement(3);
  // The detail of part 3 joins the point where the group was hit.
  EXPECT_EQ(countBrothers(pick(), group), 2);

  const ZolVar<Plate> member = ZolTake(new Plate(group->place));
  Add(member, group);
  EXPECT_EQ(pick()->GetLeafElement(), member.GetObject());
  // Drawing, sheet, view, group and member.
  EXPECT_EQ(pick()->GetSize(), 5);  // the group too, though it does not hold the member's rep
  group->closed = true;
  EXPECT_EQ(pick()->GetLeafElement(), group.GetObject());
}

TEST_F(SceneTest, PressAndDragMoveAnElementThatWasNotSelected)
{
  ZolViewerDriver::Drag({50, 20}, {60, 30});
  EXPECT_EQ(GetCentre(plate), ZolMathPoint2D(60, 30));
  EXPECT_EQ(GetSelection()->GetSize(), 1);
  // The whole drag is a single step for undo.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetCentre(plate), ZolMathPoint2D(50, 20));
}

TEST_F(SceneTest, ADragEndsInTheWindowWhereItBegan)
{
  ZolFrmWindow* const window = ZolFrmLayout::GetCurrentLayout()->GetCurrentWindow();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(50, 20));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(53, 23));
  // The new drawing comes up in the middle of the drag, yet the moves and the release that follow
  // still belong to the plate.
  ZolDrawingDriver::NewDrawing();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 30));
  ZolViewerDriver::Release();
  ZolFrmLayout::GetCurrentLayout()->SetCurrentWindow(window);
  // This move comes after the release. If the drag were still alive in the first window, the plate
  // would follow to (100, 100).
  ZolViewerDriver::MoveTo(ZolMathPoint2D(100, 100));
  EXPECT_EQ(GetCentre(plate), ZolMathPoint2D(60, 30));
}

TEST_F(SceneTest, ADragEndsWithItsWindow)
{
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZolFrmWindow* const first = layout->GetCurrentWindow();
  auto* const second = new ZolFrmWindow("Second", first->GetEditor());
  second->SetViewer(new Zol2DViewer(second, "Viewer", 0, 800, 600));
  layout->SetCurrentWindow(second);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(50, 20));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(55, 25));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 30));
  {
    const ZolEngine::Turn turn;
    // The window goes while the button is still down. The handle must nevertheless be told of the
    // end, the plate stays where it was last dragged, and undo covers the drag.
    second->RequestDelayedDestruction();
  }
  EXPECT_EQ(ZolViewerDriver::HandleNotifications().back(), "ZolEndActivate");
  EXPECT_EQ(GetCentre(plate), ZolMathPoint2D(60, 30));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetCentre(plate), ZolMathPoint2D(50, 20));
}

TEST_F(SceneTest, SelectedElementsMoveTogetherAndTheirHandlesLetSelectionAndEditionThrough)
{
  ZolViewerDriver::Click(ZolMathPoint2D(50, 20));
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolViewerDriver::Click(ZolMathPoint2D(90, 20));
  ZolViewerDriver::SetModifiers(0);
  ASSERT_EQ(GetSelection()->GetSize(), 2);
  // Dragging one selected plate moves both by (0, 10), and neither drops out of the selection.
  ZolViewerDriver::Drag({90, 20}, {90, 30});
  EXPECT_EQ(GetCentre(plate), ZolMathPoint2D(50, 30));
  EXPECT_EQ(GetCentre(other), ZolMathPoint2D(90, 30));
  EXPECT_EQ(GetSelection()->GetSize(), 2);

  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  // A click with Control on a selected plate takes it out, although its handle lies there.
  ZolViewerDriver::Click(ZolMathPoint2D(50, 30));
  ZolViewerDriver::SetModifiers(0);
  EXPECT_EQ(GetSelection()->GetSize(), 1);

  ZolViewerDriver::DoubleClick(ZolMathPoint2D(90, 30));
  EXPECT_EQ(other->edits, 1);
  EXPECT_EQ(plate->edits, 0);
}

TEST_F(SceneTest, TheInteractiveSetShowsObjectsAboveTheModel)
{
  ZolISO* const set = ZolFrmEditor::GetCurrentEditor()->GetISO();
  const ZolVar<Plate> preview = ZolTake(new Plate({50, 20}));
  EXPECT_EQ(set->AddElement(preview), 1);
  // The set holds an element once; adding it again changes nothing and returns 0.
  EXPECT_EQ(set->AddElement(preview), 0);
  // The preview belongs to no view, so its place is taken as it is, without shift or scale.
  EXPECT_EQ(GetCentre(preview), ZolMathPoint2D(50, 20));
  // The last record is drawn last and therefore lies on top.
  EXPECT_EQ(ZolViewerDriver::Records().back().object, preview.GetObject());
  EXPECT_EQ(ZolViewerDriver::PickedPaths({50, 20}).front()->GetLeafElement(), preview.GetObject());

  preview->place = {10, 10};
  ZolDfsVisuEventsToolbox::DispatchModify(preview);
  EXPECT_EQ(GetCentre(preview), ZolMathPoint2D(10, 10));
  EXPECT_EQ(set->RemoveElement(preview), 1);
  EXPECT_TRUE(ZolViewerDriver::RecordsOf(preview).empty());

  // An element of the model, by its path, is shown again where it lies.
  const ZolVar<ZolPathElement> path = ZolViewerDriver::PickedPaths({50, 20}).front();
  // The path leads through the view, so the second showing gets its shift and scale and has the
  // same points as the first.
  set->AddElement(path);
  EXPECT_EQ(ZolViewerDriver::RecordsOf(plate).size(), 2u);
  EXPECT_EQ(ZolViewerDriver::Records().back().GetPoints(),
            ZolViewerDriver::RecordsOf(plate).front().GetPoints());
  set->Empty();
  EXPECT_EQ(ZolViewerDriver::RecordsOf(plate).size(), 1u);
}

}  // namespace
