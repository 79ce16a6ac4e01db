/*
 * Drags the handles of a group of rectangles with simulated mouse events, then checks the model,
 * the undo steps, the drawn extents and what listeners hear. TestGroup and TestItem hold the data;
 * TestGroupMoves and TestItemOutline extend them and answer when elements, origin and outlines are
 * asked for or the whole is to move. GroupTest builds the agent on a path down to the group and
 * leaves it to the running command. The agent takes its path when Edit makes it, so a test sets
 * view and origin before that call.
 */
#include "LineManipulatorTest.h"
#include "Zol2DReps.h"
#include "ZolBarView.h"
#include "ZolDlgDriver.h"
#include "ZolFeatureObject.h"
#include "ZolIDuiGroupItemManipulatable.h"
#include "ZolIDuiGroupManipulatable.h"
#include "ZolIQelHandleListener.h"
#include "ZolQelAnchorPointManager.h"
#include "ZolQelGroupManager.h"
#include "ZolQelGroupManipAgent.h"
#include "ZolQelHandleObservable.h"
#include "ZolSettingRepository.h"

/** A rectangle of a group. */
class TestItem : public ZolFeatureObject {
  ZOL_CLASS(TestItem);

public:
  explicit TestItem(const ZolMathPoint2D& corner = {}) : ZolFeatureObject("TestItem"), corner(corner) {}
  void Move(const ZolMathTransformation2D& move) { Assign(corner, move * corner); }

  ZolMathPoint2D corner;
};
ZOL_REGISTER(TestItem, Implementation, ZolFeatureObject, "ZolNull");

/** Handles of one item, which do nothing with what happens to others. */
class TestItemAgent : public ZolManipulatorAgent {
  ZOL_CLASS(TestItemAgent);

public:
  explicit TestItemAgent(const ZolIQelHandleObservable_var& observable)
      : ZolManipulatorAgent(nullptr, "TestItemAgent"), _observable(observable)
  {}
  // The one thing this agent tells the observable. The last test destroys its agents and expects
  // the handles of the group and the bar to go with them.
  void BeforeDeletion() override { _observable->HandleRemove(this); }

  // The event methods down to SetTransparencyValue carry no override: ZOL_TIE below joins them to
  // ZolIQelHandleListener, so their signatures have to fit that interface.
  HRESULT Preactivate(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT EndPreactivate(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT Activate(ZolBaseUnknown*, ZolBaseUnknown*, ZolPathElement*) { return S_OK; }
  HRESULT BeginManipulate(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT Manipulate(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT EndManipulate(ZolBaseUnknown*, ZolBaseUnknown*, ZolMathPoint2D*) { return S_OK; }
  HRESULT HandleRemove(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT Update(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT SetTransparencyValue(unsigned int) { return S_OK; }

private:
  ZolIQelHandleObservable_var _observable;
};
ZOL_REGISTER(TestItemAgent, Implementation, ZolManipulatorAgent, "ZolNull");
ZOL_TIE(ZolIQelHandleListener, TestItemAgent);

class TestItemOutline : public ZolDuiGroupItemManipulatableAdapter {
  ZOL_CLASS(TestItemOutline);

public:
  HRESULT GetItemOutline(ZolPathElement*, ZolListValZolMathPoint2D& corners) override
  {
    const ZolMathPoint2D corner = ZolSysDynamicCast<TestItem>(this)->corner;
    // A corner at (20, 0) yields (20, 0), (30, 0), (30, 5), (20, 5). The two items of GroupTest
    // thus cover 0 to 30 by 0 to 5, from which the expected extents follow.
    for (const ZolMathVector2D& to : {ZolMathVector2D(), {10, 0}, {10, 5}, {0, 5}})
      corners.Append(corner + to);
    return S_OK;
  }
  // The name records the mode asked for, and the last test reads it back. The agent listens to the
  // same observable that it reports its removal to.
  ZolManipulatorAgent* CreateItemManipulator(ZolPathElement*, const ZolIQelHandleObservable_var& observable,
                                             unsigned char elementMode) override
  {
    auto* const agent = new TestItemAgent(observable);
    agent->SetName(elementMode ? "Element" : "Member");
    observable->AddListener(agent);
    return agent;
  }
  ZolRep* GetItemRep(unsigned char& ownRep) override
  {
    ownRep = 1;
    ZolListValZolMathPoint2D corners;
    GetItemOutline(nullptr, corners);
    const std::vector<float> points = ZolToFloats({corners.begin(), corners.end()});
    // The 4 counts the corners that GetItemOutline appends, so the two have to change together.
    return new Zol2DPolygonRep(points.data(), 4, ZolFillOpaque);
  }
};
ZOL_REGISTER(TestItemOutline, CodeExtension, ZolIDuiGroupItemManipulatable, "TestItem");
ZOL_BOA(ZolIDuiGroupItemManipulatable, TestItemOutline);

class TestGroup : public ZolFeatureObject {
  ZOL_CLASS(TestGroup);

public:
  TestGroup() : ZolFeatureObject("TestGroup") {}

  ZolMathPoint2D origin;
  bool showsOrigin = true;
  std::vector<ZolVar<TestItem>> items;
  using ZolFeatureObject::Assign;
};
ZOL_REGISTER(TestGroup, Implementation, ZolFeatureObject, "ZolNull");

class TestGroupMoves : public ZolDuiGroupManipulatableAdapter {
  ZOL_CLASS(TestGroupMoves);

public:
  HRESULT GetGroupElements(ZolListValZolBaseUnknown_var& elements) override
  {
    for (const ZolVar<TestItem>& item : Group().items) elements.Append(item);
    return S_OK;
  }
  HRESULT GetGroupOrigin(ZolMathPoint2D& origin) override
  {
    origin = Group().origin;
    return Group().showsOrigin ? S_OK : S_FALSE;
  }
  // Origin and items go through the same map, so the group keeps its shape: a move by (5, 0) takes
  // the origin from 0 to 5 and the second item from 20 to 25.
  HRESULT MoveGroup(const ZolMathTransformation2D& move) override
  {
    Group().Assign(Group().origin, move * Group().origin);
    for (const ZolVar<TestItem>& item : Group().items) item->Move(move);
    return S_OK;
  }

private:
  TestGroup& Group() { return *ZolSysDynamicCast<TestGroup>(this); }
};
ZOL_REGISTER(TestGroupMoves, CodeExtension, ZolIDuiGroupManipulatable, "TestGroup");
ZOL_BOA(ZolIDuiGroupManipulatable, TestGroupMoves);

/** Notes what a group of handles tells about one of them. */
class ManagerListener : public ZolBaseUnknown {
  ZOL_CLASS(ManagerListener);

public:
  // Checks that the handle reported is the group agent itself and not one of the handles it is
  // made of. Repeats in a row count once, so a drag of many steps leaves a single Manipulate.
  HRESULT Note(const char* what, ZolBaseUnknown* handle)
  {
    EXPECT_TRUE(dynamic_cast<ZolQelGroupManipAgent*>(handle->GetImpl()));
    if (log.empty() || log.back() != what) log.emplace_back(what);
    return S_OK;
  }
  HRESULT Preactivate(ZolBaseUnknown*, ZolBaseUnknown* handle) { return Note("Preactivate", handle); }
  HRESULT EndPreactivate(ZolBaseUnknown*, ZolBaseUnknown* handle) { return Note("EndPreactivate", handle); }
  HRESULT Activate(ZolBaseUnknown*, ZolBaseUnknown* handle, ZolPathElement*)
  {
    return Note("Activate", handle);
  }
  HRESULT BeginManipulate(ZolBaseUnknown*, ZolBaseUnknown* handle) { return Note("BeginManipulate", handle); }
  HRESULT Manipulate(ZolBaseUnknown*, ZolBaseUnknown* handle) { return Note("Manipulate", handle); }
  HRESULT EndManipulate(ZolBaseUnknown*, ZolBaseUnknown* handle, ZolMathPoint2D*)
  {
    return Note("EndManipulate", handle);
  }
  HRESULT HandleRemove(ZolBaseUnknown*, ZolBaseUnknown* handle) { return Note("HandleRemove", handle); }
  HRESULT Update(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT SetTransparencyValue(unsigned int) { return S_OK; }

  Lines log;
};
ZOL_REGISTER(ManagerListener, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolIQelHandleListener, ManagerListener);

namespace {

/** Two items, five units from a hull, on a grid of five. */
class GroupTest : public LineManipulatorTest {
protected:
  GroupTest()
  {
    SetGrid(1, 5);
    group->items = {ZolTake(new TestItem({0, 0})), ZolTake(new TestItem({20, 0}))};
  }
  // The agent comes back without an owner: the caller hands it to the command or destroys it. Its
  // path runs through the view that is current now.
  ZolQelGroupManipAgent* MakeAgent()
  {
    ZolPathElement path = MakePath({drawing, sheet, view, group});
    auto* const made = new ZolQelGroupManipAgent(&path, ZolIDuiGroupManipulatable_var(group));
    made->BuildHandles(manager);
    return made;
  }
  void Edit()
  {
    const ZolEngine::Turn turn;
    agent = command->Add(MakeAgent());
  }
  /** Its extent on the sheet: low x, low y, high x, high y. */
  static std::vector<double> GetExtent(const char* handle)
  {
    // Starts inside out so that the first point sets all four sides. A handle that draws nothing
    // keeps these values and fails the comparison.
    std::vector<double> box{1e9, 1e9, -1e9, -1e9};
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOfHandle(handle))
      for (const ZolMathPoint2D& point : record.GetPoints())
        box = {std::min(box[0], point.GetX()), std::min(box[1], point.GetY()), std::max(box[2], point.GetX()),
               std::max(box[3], point.GetY())};
    for (double& side : box) side = std::round(side * 100) / 100;
    return box;
  }

  ZolVar<TestGroup> group = ZolTake(new TestGroup);
  ZolIQelHandleObservable_var manager = ZolTake(new ZolQelHandleObservable(ZolQelSettingsDrafting));
  ZolQelGroupManipAgent* agent = nullptr;
};

TEST_F(GroupTest, AGroupIsDraggedOnTheGrid)
{
  Edit();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(20, 10));
  EXPECT_EQ(ZolViewerDriver::Cursor(), 6u);
  ExpectNoCursorAfterRightClick({20, 10});
  // The hull also keeps away from the cross.
  EXPECT_EQ(GetExtent("GroupHandle"), (std::vector<double>{-5.25, -5.25, 35, 10}));
  // 7.25 lies nearer to 5 than to 10 on the grid, so the group moves by 5.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("GroupHandle", {7.25, 0}));
  EXPECT_EQ(group->origin, ZolMathPoint2D(5, 0));
  EXPECT_EQ(group->items[1]->corner, ZolMathPoint2D(25, 0));
  EXPECT_EQ(GetExtent("GroupHandle"), (std::vector<double>{-0.25, -5.25, 40, 10}));
  const std::vector<double> cross = GetExtent("GroupOriginHandle");
  EXPECT_EQ((cross[0] + cross[2]) / 2, 5);

  // A click without a move must add no second step.
  ZolViewerDriver::Click(ZolMathPoint2D(20, 10));  // on the hull
  EXPECT_EQ(GetUndoTitles(), "[Move]");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(group->origin, ZolMathPoint2D(0, 0));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(group->items[1]->corner, ZolMathPoint2D(25, 0));
  EXPECT_TRUE(ZolEngine::Undo());

  // Shift turns the grid off, so 7.25 stays as it is. The cross is grabbed at 0, where the last
  // Undo has put it.
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Shift);
  EXPECT_TRUE(ZolViewerDriver::DragHandle("GroupOriginHandle", {7.25, 0}));
  EXPECT_EQ(group->origin, ZolMathPoint2D(7.25, 0));
}

TEST_F(GroupTest, AGroupIsDraggedByAnItem)
{
  Edit();
  agent->AddRepTranslator(ZolIDuiGroupItemManipulatable_var(group->items[1]));
  // Starts inside the second item and goes up by 9, which the grid turns into 10; the first item
  // moves as well.
  ZolViewerDriver::Drag({25, 2}, {25, 11});
  EXPECT_EQ(group->items[0]->corner, ZolMathPoint2D(0, 10));
}

TEST_F(GroupTest, AGroupMovesInItsView)
{
  UseScaledView();
  Edit();
  // Paper coordinates are 200 + 2x and 100 + 2y, so the items end at 260 and 110. The margin of 5
  // and the 0.25 of the cross are not scaled, which gives 265 and 115, 194.75 and 94.75.
  EXPECT_EQ(GetExtent("GroupHandle"), (std::vector<double>{194.75, 94.75, 265, 115}));
  // From 200 by 11 to 211, which snaps to 210 and so to 5 in the view.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("GroupHandle", {11, 0}));
  EXPECT_EQ(group->origin, ZolMathPoint2D(5, 0));  // the grid has 5 on the paper, 2.5 in the view
}

TEST_F(GroupTest, AGroupWithoutOriginHasNoCross)
{
  group->showsOrigin = false;
  // Far to the left, so the extent would show it if the hidden origin still counted.
  group->origin = {-50, 0};
  Edit();
  EXPECT_EQ(ZolViewerDriver::Handles().size(), 1u);
  EXPECT_EQ(GetExtent("GroupHandle"), (std::vector<double>{-5, -5, 35, 10}));
}

TEST_F(GroupTest, TheManagerHearsOfTheHandlesAsOne)
{
  const auto listener = ZolTake(new ManagerListener);
  manager->AddListener(listener);
  Edit();
  {
    // One that goes leaves the others as they are.
    const ZolEngine::Turn turn;
    // Made and destroyed without the command. Its HandleRemove opens the log, and the drag below
    // proves that the handles of the first agent still work.
    MakeAgent()->RequestDelayedDestruction();
  }
  EXPECT_TRUE(ZolViewerDriver::DragHandle("GroupHandle", {5, 0}));
  EXPECT_EQ(listener->log,
            (Lines{"HandleRemove", "Activate", "BeginManipulate", "Manipulate", "EndManipulate"}));
  // Destroys the agent, which the listener hears. The destructor of the fixture calls it again,
  // without effect.
  EndCommand();
  EXPECT_EQ(listener->log.back(), "HandleRemove");
}

class TestManager : public ZolQelGroupManager {
public:
  explicit TestManager(ZolPathElement* group) : ZolQelGroupManager(group)
  {
    _preferenceRepository = "DraftingSession";
    _preferenceKey = "TestGroupMode";
  }
  Lines log;

protected:
  // One mode for the whole manager, whatever the path: 1 for the group, 0 for its elements.
  int GetManipulationMode(ZolPathElement*) override { return _mode; }
  void SetManipulationMode(unsigned char asGroup) override { _mode = asGroup; }
  // Notes the title and rebuilds no handles, so the test has to create a manipulator again to see
  // the new mode.
  void ApplyManipulationMode(unsigned char, const ZolUnicodeString& title) override
  {
    log.push_back(title.ToUtf8());
  }

private:
  int _mode = 1;
};

TEST_F(GroupTest, TheUserChoosesBetweenTheGroupAndItsElements)
{
  ZolPathElement path = MakePath({drawing, sheet, view, group}),
                 itemPath = MakePath({drawing, sheet, view, group, group->items[1]});
  const auto groups = ZolTake(new TestManager(&path));
  const auto create = [&](ZolPathElement& of) {
    const ZolEngine::Turn turn;
    return groups->CreateManipulators(&of);
  };
  // Looked up anew each time, as the bar comes and goes. getBarX uses the result unchecked and may
  // only be called while there is a bar.
  const auto findBar = [] { return ZolDlgDriver::FindBar("SwitchGroupBarView"); };
  const auto getBarX = [&] {
    float x = 0, y = 0, z = 0;
    findBar()->GetModel()->GetBarAnchorPoint(x, y, z);
    return x;
  };

  // One bar at a time.
  ZolQelAnchorPointManager::GetManager(1);
  create(path);
  EXPECT_FALSE(findBar());
  // As long as this manager exists, the group shows no bar; it has to go before the next create.
  ZolQelAnchorPointManager::DeleteManager();

  // The whole group, by an item too. The bar is away during a drag and comes back where it has ended.
  create(path);
  ZolCommand* const member = create(itemPath);
  EXPECT_STREQ("Member", member->GetName().Text());
  ASSERT_TRUE(findBar() && findBar()->IsVisible());
  EXPECT_EQ(0, getBarX());
  ZolViewerDriver::MoveTo(ZolMathPoint2D(25, 2));
  ZolViewerDriver::Press();
  for (const double y : {5, 8, 11}) ZolViewerDriver::MoveTo(ZolMathPoint2D(25, y));
  EXPECT_FALSE(findBar()->IsVisible());
  ZolViewerDriver::Release();
  EXPECT_TRUE(findBar()->IsVisible());
  EXPECT_EQ(25, getBarX());
  EXPECT_EQ(group->items[0]->corner, ZolMathPoint2D(0, 10));

  // The choice is remembered; a button that changes nothing does nothing.
  ZolDlgDriver::PressBar(findBar(), "ElementManip");
  ZolDlgDriver::PressBar(findBar(), "ElementManip");
  EXPECT_EQ((Lines{"Manipulation of the Elements"}), groups->log);
  // Starts at the other value, so a read that fails cannot pass for a remembered 0.
  int remembered = 1;
  ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")
      ->ReadPreference("TestGroupMode", &remembered);
  EXPECT_EQ(0, remembered);
  ZolCommand* const element = create(itemPath);
  EXPECT_STREQ("Element", element->GetName().Text());

  // With the last item go the handles of the group and the bar.
  for (ZolCommand* const agent : {member, element}) {
    const ZolEngine::Turn turn;
    agent->RequestDelayedDestruction();
  }
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  EXPECT_FALSE(findBar());
}

}  // namespace
