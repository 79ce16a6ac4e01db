/*
 * Drives a 2D viewer with simulated mouse actions and checks what a handle's agent hears, where
 * the handle ends up and which drawing records are left. The fixture opens a viewer and puts one
 * agent's square at (10, 20). The driver turns each action into notifications, the agent's
 * callback writes them down, and a test can hang its own reaction on that callback to interfere in
 * the middle of an event. Cursor, zoom and current viewer are state shared through the driver, so
 * the order of calls within a test matters.
 */
#include "Sign.h"
#include "Zol2DViewer.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgPushItem.h"
#include "ZolEngine.h"
#include "ZolGraphicPrimitive.h"
#include "ZolManipulatorAgent.h"
#include "ZolViewerDriver.h"
#include "ZolVisuHandle.h"

namespace {

// Half the side is given, so Square(1) reaches from -1 to 1 around its origin. The default
// priority of 12 lies between the 11 and 13 that the picking test uses.
Zol2DPolygonRep* Square(float half, int fillMode = ZolFillOpaque, int priority = 12)
{
  const float corners[] = {-half, -half, half, -half, half, half, -half, half};
  auto* const rep = new Zol2DPolygonRep(corners, 4, fillMode);
  ZolGraphicAttributeSet attributes;
  attributes.SetPriority(priority);
  rep->SetGraphicAttributeSet(attributes);
  return rep;
}

/** Owns one square handle and writes down what it hears of it. */
class Agent : public ZolManipulatorAgent {
public:
  explicit Agent(Zol2DManipulator::ManipulationStyle style = Zol2DManipulator::InPlane,
                 const ZolString& name = "Square")
      : ZolManipulatorAgent(nullptr)
  {
    handle = new Zol2DVisuHandle(this, name, 0, 0, 0, Square(1), style);
    AddManipulator(handle, 1);
    // Registered once under the general name; Hear then tells the notifications apart by their own
    // class, such as ZolMove or ZolActivate.
    AddAnalyseNotificationCB(handle, "ZolVueNotification", &Agent::Hear);
  }

  void Hear(ZolCommand* sender, ZolNotification* notification, void*)
  {
    EXPECT_EQ(sender, handle);
    heard.push_back(notification->IsA());
    // Asked for on every notification but read only for ZolManipulate, so steps holds one entry
    // for each move of a drag.
    const auto step = ZolTake(static_cast<ZolTransformation2DNotification*>(
        sender->SendCommandSpecificObject("ZolTransformation2DNotification", notification)));
    if (notification->IsAKindOf("ZolManipulate")) steps.push_back(step->GetTransformation().GetTranslation());
    // This comes last because a reaction may delete the handle or request the end of the agent; no
    // member is touched after it.
    if (react) react(notification);
  }

  Zol2DVisuHandle* handle;
  std::vector<std::string> heard;
  std::vector<ZolMathVector2D> steps;
  std::function<void(ZolNotification*)> react;
};

class ViewerTest : public ZolTest {
protected:
  ViewerTest() { agent->handle->SetPosition(ZolMathAxis2D({10, 20})); }
  ~ViewerTest() override
  {
    // A test that has ended the agent itself leaves null here.
    if (!agent) return;
    agent->RequestDelayedDestruction();
    // The destruction is only requested above, so pending work is run before the next test begins.
    ZolEngine::RunPending();
  }

  // Members are initialised in the order of their declaration, so the viewer is open before the
  // agent makes its handle.
  Zol2DViewer* viewer = ZolViewerDriver::Open();
  Agent* agent = new Agent;
};

TEST_F(ViewerTest, EveryUserActionSendsItsNotificationsInOrder)
{
  // The rows form one continuous session and can't be reordered: each starts with the cursor and
  // handle where the row before left them. The press is at 10.5, so the move to 50 shifts the
  // handle by 39.5 to 49.5, and the move back to 10 shifts it by -40 to 9.5. The square then
  // reaches from 8.5 to 10.5, and the later clicks at 10 still hit it.
  struct {
    const char* action;
    std::function<void()> act;
    std::vector<std::string> expected;
  } const cases[] = {
      {"enter", [] { ZolViewerDriver::MoveTo(ZolMathPoint2D(10, 20)); }, {"ZolPreactivate"}},
      {"stay", [] { ZolViewerDriver::MoveTo(ZolMathPoint2D(10.5, 20)); }, {"ZolMove"}},
      {"press", [] { ZolViewerDriver::Press(); }, {"ZolActivate"}},
      {"first move",
       [] { ZolViewerDriver::MoveTo(ZolMathPoint2D(50, 20)); },
       {"ZolBeginManipulate", "ZolManipulate"}},
      {"next move", [] { ZolViewerDriver::MoveTo(ZolMathPoint2D(10, 20)); }, {"ZolManipulate"}},
      {"release", [] { ZolViewerDriver::Release(); }, {"ZolEndManipulate", "ZolEndActivate"}},
      {"click",
       [] { ZolViewerDriver::Click(ZolMathPoint2D(10, 20)); },
       {"ZolMove", "ZolActivate", "ZolEndActivate"}},
      {"double-click",
       [] { ZolViewerDriver::DoubleClick(ZolMathPoint2D(10, 20)); },
       {"ZolMove", "ZolActivate", "ZolEndActivate", "ZolEdit", "ZolEndEdit"}},
      {"right click", [] { ZolViewerDriver::RightClick(ZolMathPoint2D(10, 20)); }, {"ZolMove", "ZolContext"}},
      {"after the menu",
       [] { ZolViewerDriver::MoveTo(ZolMathPoint2D(10, 20)); },
       {"ZolEndContext", "ZolPreactivate"}},
      {"leave", [] { ZolViewerDriver::MoveTo(ZolMathPoint2D(50, 20)); }, {"ZolEndPreactivate"}},
  };
  for (const auto& [action, act, expected] : cases) {
    agent->heard.clear();
    act();
    EXPECT_EQ(agent->heard, expected) << action;
  }
}

// ---- drags

TEST_F(ViewerTest, ADragMovesTheHandleByExactlyItsWay)
{
  ASSERT_TRUE(ZolViewerDriver::DragHandle("Square", {30, 6}));
  ZolMathVector2D sum;
  for (const ZolMathVector2D& step : agent->steps) sum += step;
  // The driver cuts this way into three moves; their sum must be the whole way, and (10, 20) +
  // (30, 6) gives (40, 26).
  EXPECT_EQ(agent->steps.size(), 3u);
  EXPECT_NEAR((sum - ZolMathVector2D(30, 6)).Norm(), 0, 1e-9);
  EXPECT_NEAR(agent->handle->GetPosition().GetOrigin().DistanceTo({40, 26}), 0, 1e-9);
}

TEST_F(ViewerTest, WhatAnAgentRefusesComesAgainWithTheNextStep)
{
  // Only every tenth unit is allowed: the handle is put back to the one below.
  agent->react = [this](ZolNotification* notification) {
    if (!notification->IsAKindOf("ZolManipulate")) return;
    // The handle has already been moved when the notification arrives, so its position is the one
    // asked for and may be overruled here.
    const ZolMathPoint2D wanted = agent->handle->GetPosition().GetOrigin();
    agent->handle->SetPosition(ZolMathAxis2D({std::floor(wanted.GetX() / 10) * 10, 20}));
  };
  ZolViewerDriver::MoveTo(ZolMathPoint2D(10, 20));
  ZolViewerDriver::Press();
  std::vector<double> steps, places;
  // Each step is measured from where the handle really is, not from the last cursor place. At 16
  // the step is 6 and the handle goes back to 10; at 24 it is 14 and 20 is allowed; at 28 it is 8
  // and the handle goes back to 20; at 31 it is 11 and 30 is allowed.
  for (const double x : {16.0, 24.0, 28.0, 31.0}) {
    ZolViewerDriver::MoveTo(ZolMathPoint2D(x, 20));
    steps.push_back(agent->steps.back().GetX());
    places.push_back(agent->handle->GetPosition().GetOrigin().GetX());
  }
  ZolViewerDriver::Release();
  EXPECT_EQ(steps, (std::vector<double>{6, 14, 8, 11}));
  EXPECT_EQ(places, (std::vector<double>{10, 20, 20, 30}));
}

TEST_F(ViewerTest, TheDragStartsWhereTheReceiversOfThePressHavePutTheHandle)
{
  agent->react = [this](ZolNotification* notification) {
    // The jump happens after the press but before the first move. The drag of 5 units is then
    // added to the new place, which gives (5, 0) and not (15, 20).
    if (notification->IsAKindOf("ZolActivate")) agent->handle->SetPosition(ZolMathAxis2D({0, 0}));
  };
  ZolViewerDriver::Drag({10.5, 20}, {15.5, 20});
  EXPECT_EQ(agent->handle->GetPosition().GetOrigin(), ZolMathPoint2D(5, 0));
}

TEST_F(ViewerTest, ConstrainedHandlesMoveOnlyAsTheyMay)
{
  Agent* const slider = new Agent(Zol2DManipulator::AlongDirection, "Slider");
  slider->handle->SetPosition(ZolMathAxis2D({-50, 0}));
  slider->handle->SetTranslationDirection({1, 1});
  // The way (10, 0) is projected onto the direction (1, 1), which leaves (5, 5), so the handle
  // goes from (-50, 0) to (-45, 5).
  ZolViewerDriver::Drag({-50, 0}, {-40, 0});
  EXPECT_NEAR(slider->handle->GetPosition().GetOrigin().DistanceTo({-45, 5}), 0, 1e-9);

  Agent* const crank = new Agent(Zol2DManipulator::AboutPoint, "Crank");
  crank->handle->SetPosition(ZolMathAxis2D({-50, -50}));
  crank->handle->SetRotationPoint({-60, -50});
  // The handle keeps its distance of 10 from the rotation point (-60, -50). The cursor ends 30
  // units straight above that point, so the handle stops at (-60, -40), and its first direction
  // has turned by a quarter to (0, 1).
  ZolViewerDriver::Drag({-50, -50}, {-60, -20});
  EXPECT_NEAR(crank->handle->GetPosition().GetOrigin().DistanceTo({-60, -40}), 0, 1e-9);
  EXPECT_NEAR(crank->handle->GetPosition().GetFirstDirection().GetY(), 1, 1e-9);

  Agent* const button = new Agent(Zol2DManipulator::Fixed, "Button");
  button->handle->SetPosition(ZolMathAxis2D({60, 60}));
  ZolViewerDriver::Drag({60, 60}, {70, 60});
  // A fixed handle is pressed and released like the others, but no manipulation is announced
  // although the cursor moves by 10 units.
  EXPECT_EQ(button->heard, (std::vector<std::string>{"ZolPreactivate", "ZolActivate", "ZolEndActivate"}));
  // The fixture ends only its own agent, so these have to be ended by the test; its destructor
  // then runs the pending work.
  for (Agent* other : {slider, crank, button}) other->RequestDelayedDestruction();
}

// ---- picking

TEST_F(ViewerTest, TheTopmostHandleTakesTheEvent)
{
  // Swaps the small square of a new handle for a pick-only one that reaches 5 units to each side.
  // The handles stay at the origin, so at first they cover each other completely.
  const auto add = [](const char* name, int priority) {
    Agent* const made = new Agent(Zol2DManipulator::InPlane, name);
    made->handle->CleanRep();
    static_cast<Zol2DBagRep*>(made->handle->GetRep())->AddChild(Square(5, ZolFillPickOnly, priority));
    return made;
  };
  // Picks at a sheet point and names the first hit, or gives an empty name for none. At 4 pixels a
  // unit, with y pointing down and the origin at pixel (400, 300), the point (-3, 0) becomes pixel
  // (388, 300).
  const auto who = [](const ZolMathPoint2D& point) -> ZolString {
    const auto picked = ZolViewer::GetCurrentViewer()->Pick(
        ZolMathPoint2Df(float(400 + 4 * point.GetX()), float(300 - 4 * point.GetY())), 5, 5, 1);
    return picked.empty() ? "" : picked.front()->GetManipulator()->GetName();
  };
  Agent* const low = add("Low", 11);
  Agent* const high = add("High", 13);
  Agent* const last = add("Last", 13);
  EXPECT_EQ(who({0, 0}), "Last");  // of the same priority the later one lies on top
  // Last now covers x from -1 to 9, while High and Low still cover -5 to 5. So -3 is out of its
  // reach, -1.5 is only near it and -0.9 is inside it.
  last->handle->SetPosition(ZolMathAxis2D({4, 0}));
  EXPECT_EQ(who({-3, 0}), "High");
  EXPECT_EQ(who({-1.5, 0}),
            "High");  // the other one is near and lies higher, but this one is under the cursor
  EXPECT_EQ(who({-0.9, 0}), "Last");
  // This takes High out of picking, so the event falls through to Low, which covers the same area;
  // hiding Low then leaves nothing there.
  high->handle->GetRep()->SetPickMode(1);
  EXPECT_EQ(who({-3, 0}), "Low");
  low->handle->GetRep()->SetShowMode(1);
  EXPECT_EQ(who({-3, 0}), "");
  // The edge of Last is at 9, so this point is 1.2 units away, and the next one, at 1.4, is too
  // far.
  EXPECT_EQ(who({10.2, 0}), "Last");  // within the pick window of five pixels, that is 1.25 units
  EXPECT_EQ(who({10.4, 0}), "");
  for (Agent* other : {low, high, last}) other->RequestDelayedDestruction();
}

TEST_F(ViewerTest, EachRepLeavesItsRecordAtEveryZoom)
{
  const float points[] = {0, 0, 4, 0, 4, 3};
  const int counts[] = {3};
  const struct {
    const char* name;
    ZolRep* rep;
    ZolRecordKind kind;
    ZolMathPoint2D corner;      // the opposite one of its extent, from (100, 100)
    bool sameOnScreen = false;  // else on the sheet
  } cases[] = {
      {"line", new Zol2DLineRep(points, 3), ZolRecordKind::Line, {4, 3}},
      {"polygon", new Zol2DPolygonRep(points, 3, ZolFillOutline), ZolRecordKind::Polygon, {4, 3}},
      {"perforated", new Zol2DPerforatedPolygonRep(1, counts, points, 2), ZolRecordKind::Polygon, {4, 3}},
      {"arc", new Zol2DArcCircleRep({}, 2, 0, float(2 * ZolPI)), ZolRecordKind::Arc, {2, 2}},
      {"text", new Zol2DAnnotationTextRep({}, "ab", 3, 5), ZolRecordKind::Text, {6, 5}},
      {"point", new Zol2DPointRep({}, 5), ZolRecordKind::Symbol, {0.5, 0.5}, true},
      {"symbol", new Zol2DSymbolRep({}, 3, 20), ZolRecordKind::Symbol, {1.5, 1.5}, true},
      {"sheet symbol", new Zol2DSymbolRep({}, 3, 20, 1), ZolRecordKind::Symbol, {1.5, 1.5}},
  };
  for (const auto& [name, rep, kind, corner, sameOnScreen] : cases) {
    auto* const bag = new Zol2DBagRep;
    // The bag doubles its content and shifts it to (100, 100), so the line's corner (4, 3) is
    // expected at (108, 106).
    bag->SetMatrix({{2, 0}, {0, 2}, {100, 100}});
    bag->AddChild(rep);
    viewer->GetMainViewpoint()->AddRep(bag);
    for (const double zoom : {4.0, 8.0}) {
      ZolViewerDriver::SetZoom(zoom);
      // The square of the fixture is drawn too; the test counts on the record of this rep being
      // the first.
      const ZolDrawRecord record = ZolViewerDriver::Records().front();
      EXPECT_EQ(record.kind, kind) << name;
      EXPECT_EQ(record.rep, rep) << name;
      // The largest x and y are sought separately, so a circle of radius 2 yields (2, 2) although
      // none of its points lies there. Starting from zero works because the whole drawing lies
      // near (100, 100).
      ZolMathPoint2D far(0, 0);
      for (const ZolMathPoint2D& point : record.GetPoints())
        far = {std::max(far.GetX(), point.GetX()), std::max(far.GetY(), point.GetY())};
      // What keeps its size on the screen ignores the factor of the bag and shrinks on the sheet
      // as the zoom grows: 0.5 units at zoom 4 and 0.25 at zoom 8 are both 2 pixels.
      const double scale = sameOnScreen ? 4 / zoom : 2;
      EXPECT_NEAR(far.DistanceTo(ZolMathPoint2D(100, 100) + (corner - ZolMathPoint2D()) * scale), 0, 1e-5)
          << name << zoom;
    }
    // Destroyed with its child, so that the next case finds its own record in front.
    bag->Destroy();
  }
}

TEST_F(ViewerTest, LargeCirclesAreAsRoundAsSmallOnes)
{
  for (const float radius : {2.f, 50.f, 400.f}) {
    auto* const rep = new Zol2DArcCircleRep({}, radius, 0, float(2 * ZolPI));
    viewer->GetMainViewpoint()->AddRep(rep);
    const std::vector<ZolMathPoint2D> points = ZolViewerDriver::Records().front().GetPoints();
    // The middle of the first chord may lie at most 0.04 inside the circle. With equal chords,
    // radius 2 needs about 16 of them and radius 400 about 223, so a fixed number would not do for
    // both.
    EXPECT_NEAR(radius, ((points[0] + points[1]) / 2).DistanceTo({}), 0.04) << radius;
    rep->Destroy();
  }
}

/** A square of ten screen millimetres that grows by one each time it is told to. */
class Growing : public ZolDynamicGP {
public:
  void ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint, const ZolViewport* viewport) override
  {
    EXPECT_TRUE(viewport->IsAKindOf("Zol2DViewport"));
    EXPECT_EQ(viewpoint->GetViewer(), ZolViewer::GetCurrentViewer());
    EXPECT_EQ(render.GetCurrentAttributeSet().GetThickness(), 3);
    // The ratio takes in both the zoom and the matrices above. Under the bag's factor of 3 it is
    // 1/3 at zoom 4, so a size of 10 gives 5/3 here and 5 on the sheet.
    const float half = size / 2 * render.GetMMFromModelRatio();
    const float corners[] = {-half, -half, half, -half, half, half, -half, half};
    // An alpha of zero makes the square invisible, yet it stays pickable.
    render.SetCurrentColorRGBA(0);
    render.Draw2DPolygon(corners, 4, ZolFillAlpha);
  }
  // The full side in screen millimetres, read again at each drawing.
  float size = 10;
};

TEST_F(ViewerTest, DynamicPrimitivesAreDrawnAnewWithThePresentZoomAndState)
{
  auto* const primitive = new Growing;
  ZolGraphicAttributeSet attributes;
  attributes.SetThickness(3);
  agent->handle->CleanRep();
  auto* const bag = static_cast<Zol2DBagRep*>(agent->handle->GetRep());
  auto* const rep = new Zol2DCustomRep(primitive, attributes);
  bag->AddChild(rep);
  // This matrix also carries the place of the handle, so the square now lies around the origin and
  // no longer around (10, 20).
  bag->SetMatrix({{3, 0}, {0, 3}, {0, 0}});  // its size on the screen stays

  const auto reach = [] {
    const ZolDrawRecord record = ZolViewerDriver::Records().back();
    EXPECT_FALSE(record.visible);
    EXPECT_TRUE(record.pickable);
    return record.GetPoints()[2].GetX();
  };
  EXPECT_NEAR(reach(), 5, 1e-5);
  ZolViewerDriver::SetZoom(8);
  EXPECT_NEAR(reach(), 2.5, 1e-5);
  primitive->size = 40;
  // At zoom 8 a millimetre is half a unit, so a size of 40 reaches 10 units from the origin. Only
  // with this new size does the cursor at (9, 9) meet the square.
  rep->Changed();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(9, 9));
  EXPECT_EQ(agent->heard, (std::vector<std::string>{"ZolPreactivate"}));
}

TEST_F(ViewerTest, AttributesComeFromTheNearestFatherThatSetThem)
{
  auto* const bag = new Zol2DBagRep;
  auto* const line = new Zol2DLineRep({0, 0}, {1, 1});
  bag->AddChild(line);
  bag->SetColorRGBA(1, 2, 3, 4);
  bag->SetLineType(5);
  line->SetThickness(7);
  line->SetLineType(6);
  viewer->GetMainViewpoint()->AddRep(bag);
  const ZolDrawRecord record = ZolViewerDriver::Records().front();
  // The colour comes from the bag, with red in the highest byte and alpha in the lowest. The
  // line's own type 6 wins over the bag's 5, and the priority, set by neither, is 4.
  EXPECT_EQ(record.rgba, 0x01020304u);
  EXPECT_EQ(record.attributes.GetLineType(), 6);
  EXPECT_EQ(record.attributes.GetThickness(), 7);
  EXPECT_EQ(record.attributes.GetPriority(), 4);
  bag->Destroy();
}

// ---- menus, and ends in the middle

TEST_F(ViewerTest, TheMenuOfARightClickStartsEmptyAndIsFilledByTheReceivers)
{
  agent->react = [this](ZolNotification* notification) {
    if (auto* const context = dynamic_cast<ZolContext*>(notification))
      new ZolDlgPushItem(context->GetContextualMenu(), "Turn");
  };
  // The second round would find two items if the menu kept those of the first.
  for (int time = 0; time < 2; ++time) {
    const ZolDlgContextualMenu* const menu = ZolViewerDriver::RightClick(ZolMathPoint2D(10, 20));
    ASSERT_EQ(menu->GetChildCount(), 1);
    EXPECT_EQ(menu->GetChildFromChildNumber(0)->GetName(), "Turn");
  }
}

TEST_F(ViewerTest, AHandleThatEndsInItsOwnCallbackHearsNothingMore)
{
  agent->react = [this](ZolNotification* notification) {
    // The drag still has its move and release to go, but neither may reach the deleted handle.
    if (notification->IsAKindOf("ZolBeginManipulate")) agent->DeleteManipulator(agent->handle);
  };
  ZolViewerDriver::Drag({10, 20}, {20, 20});
  EXPECT_EQ(agent->heard.back(), "ZolBeginManipulate");
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  EXPECT_TRUE(ZolViewerDriver::Records().empty());
}

TEST_F(ViewerTest, TheAgentMayEndWithItsHandlesWhileOneIsDragged)
{
  agent->react = [this](ZolNotification* notification) {
    // The member is cleared first, so that the destructor of the fixture doesn't end the agent a
    // second time. As the end is delayed, the callback can still return into a living agent.
    if (notification->IsAKindOf("ZolManipulate")) std::exchange(agent, nullptr)->RequestDelayedDestruction();
  };
  ZolViewerDriver::Drag({10, 20}, {20, 20});
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
}

TEST_F(ViewerTest, RepsMayBeDestroyedWhileTheyAreShownAndUnderTheCursor)
{
  // A square that replaces itself at each move, and lies inside another rep besides.
  auto* const elsewhere = new Zol2DBagRep;
  viewer->GetMainViewpoint()->AddRep(elsewhere);
  agent->react = [this, elsewhere](ZolNotification*) {
    auto* const bag = static_cast<Zol2DBagRep*>(agent->handle->GetRep());
    // The old square briefly has two fathers, and destroying it must remove it from both. Children
    // count from 1, so the new square is child 1 again at the next notification.
    elsewhere->AddChild(bag->GetChild(1));
    bag->GetChild(1)->Destroy();
    bag->AddChild(Square(1));
  };
  ZolViewerDriver::Drag({10, 20}, {20, 20});
  // Only the newest square is left; the other bag has lost all the squares it was given.
  EXPECT_EQ(ZolViewerDriver::Records().size(), 1u);
  elsewhere->Destroy();
  agent->handle->CleanRep();
  EXPECT_TRUE(ZolViewerDriver::Records().empty());
}

TEST_F(ViewerTest, AViewerMayEndBeforeWhatItShows)
{
  ZolViewerDriver::MoveTo(ZolMathPoint2D(10, 20));
  // Opening another viewer replaces the first one, but the handle belongs to the agent and lives
  // on. The new viewer knows nothing of the cursor's earlier visit, so the handle is entered a
  // second time without having been left.
  viewer = ZolViewerDriver::Open(400, 400);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(10, 20));
  EXPECT_EQ(agent->heard, (std::vector<std::string>{"ZolPreactivate", "ZolPreactivate"}));
}

}  // namespace
