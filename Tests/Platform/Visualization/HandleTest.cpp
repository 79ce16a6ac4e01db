/*
 * Drives handles and manipulators with a simulated mouse on a drawing with one view, and checks
 * what they send, what they answer and where they end up. An owning command hears the
 * notifications and may ask the sender back for what lies under the cursor. Positions appear in
 * three systems: the view, the sheet and the pixels of the overlay. Agents hold the handles, and
 * agents, manipulators and the owner are ended by the tests or the fixture. The last test steps
 * animations by a clock that the driver advances.
 */
#include "Plate.h"
#include "Zol2DReps.h"
#include "Zol2DViewer.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolIDrawing.h"
#include "ZolIModelEvents.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolManipulatorAgent.h"
#include "ZolModelEvents.h"
#include "ZolPathElementAgent.h"
#include "ZolSketchGeometry.h"
#include "ZolTest.h"
#include "ZolViewerDriver.h"
#include "ZolViewerMouse.h"
#include "ZolVisuAnimation.h"
#include "ZolVisuHandle.h"

namespace {

// The side is twice the argument, centred on the origin, so a handle at (50, 20) with 3 covers 47
// to 53 across.
Zol2DPolygonRep* Square(float half)
{
  const float corners[] = {-half, -half, half, -half, half, half, -half, half};
  return new Zol2DPolygonRep(corners, 4, ZolFillOpaque);
}

/** A command that hears of one manipulator. */
class Owner : public ZolCommand {
public:
  Owner() : ZolCommand(nullptr, "Owner") {}
  void Listen(ZolCommand* publisher)
  {
    AddAnalyseNotificationCB(publisher, "ZolVueNotification", &Owner::Hear);
  }
  void Hear(ZolCommand* sender, ZolNotification* notification, void*)
  {
    // Tests that do not set a callback still receive notifications, and an empty std::function
    // must not be called.
    if (hear) hear(sender, notification);
  }
  std::function<void(ZolCommand*, ZolNotification*)> hear;
};

class HandleTest : public ZolTest {
protected:
  ~HandleTest() override
  {
    owner->RequestDelayedDestruction();
    ZolEngine::RunPending();
  }

  const ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing();
  // The view stands at (50, 20) on the sheet with scale 2, so a point (x, y) of the view lies at
  // (50 + 2x, 20 + 2y).
  const ZolIView_var view = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {50, 20}, 0, 2);
  Owner* const owner = new Owner;
};

// Asks the sender of a notification for an object and takes over the reference that comes back.
// The cast is not checked, so a name given explicitly must stand for something that really is a T.
template <class T>
ZolVar<T> Ask(ZolCommand* who, ZolNotification* notification, const char* what = T::ClassName())
{
  return ZolTake(static_cast<T*>(who->SendCommandSpecificObject(what, notification)));
}

TEST_F(HandleTest, AnswersWhatLiesUnderItAndWhereTheCursorIs)
{
  const auto content = dynamic_cast<ZolFeatureObject*>(view->GetImpl());
  const ZolVar<ZolPointObject> point = ZolTake(new ZolPointObject({0, 0}));
  const ZolVar<Plate> plate = ZolTake(new Plate), hidden = ZolTake(new Plate);
  // The order counts: the last child lies on top, here the plate that can be picked.
  for (ZolFeatureObject* element : std::initializer_list<ZolFeatureObject*>{point, hidden, plate})
    content->AddChild(element);
  // Takes this plate out of picking, which is why only two of the three elements are found under
  // the handle.
  ZolI2DGeoVisu_var(hidden)->GiveRep()->SetPickMode(1);
  auto* const agent = new ZolManipulatorAgent(nullptr);
  auto* const handle = new Zol2DVisuHandle(owner, "Above", 0, 0, 0, Square(3), Zol2DManipulator::InPlane);
  handle->SetPosition(ZolMathAxis2D({50, 20}));
  agent->AddManipulator(handle, 1);
  owner->Listen(handle);

  int presses = 0;
  owner->hear = [&](ZolCommand* sender, ZolNotification* notification) {
    // One click sends several notifications; just the activation is examined and counted.
    if (!notification->IsAKindOf("ZolActivate")) return;
    ++presses;
    const ZolVar<ZolSO> all = Ask<ZolSO>(sender, notification, ZolManipulator::PickAllUnder);
    // A failed assertion leaves only this callback, not the test, but it keeps the lines below
    // from reading past the end.
    ASSERT_EQ(all->GetSize(), 2);
    const auto leaf = [&](int i) { return ZolSysDynamicCast<ZolPathElement>((*all)[i])->GetLeafElement(); };
    EXPECT_EQ(leaf(0), point.GetObject());  // though the plate lies on it
    EXPECT_EQ(leaf(1), plate.GetObject());
    // Asked for a single path, the handle names the plate, while the full list puts the point
    // first.
    EXPECT_EQ(Ask<ZolPathElement>(sender, notification)->GetLeafElement(), plate.GetObject());
    const ZolVar<Zol2DIndication> indication = Ask<Zol2DIndication>(sender, notification);
    // The sheet point (51, 20) is 1 to the right of the view's origin, which the scale of 2 turns
    // into 0.5.
    EXPECT_EQ(indication->GetPoint(), ZolMathPoint2D(0.5, 0));  // in the view
    EXPECT_EQ(indication->GetSheetPoint(), ZolMathPoint2D(51, 20));
    EXPECT_EQ(Ask<ZolMouseEvent>(sender, notification)->GetModifiers(), unsigned(ZolMouseEvent::Shift));
    // Called directly instead of through Ask, because a request for something unknown is answered
    // with null.
    EXPECT_EQ(sender->SendCommandSpecificObject("ZolString", notification), nullptr);
  };
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Shift);
  ZolViewerDriver::Click(ZolMathPoint2D(51, 20));
  // The expectations above sit in the callback and would go unnoticed if it never ran.
  EXPECT_EQ(presses, 1);
  agent->RequestDelayedDestruction();
}

TEST_F(HandleTest, AManipulatorOfTheOverlaySpeaksInPixelsFromTheBottomLeft)
{
  ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
  auto* const bag = new Zol2DBagRep;
  bag->SetMatrix({{1, 0}, {0, 1}, {700, 550}});
  bag->AddChild(Square(8));
  viewer->GetOverlayViewpoint()->AddRep(bag);
  auto* const manipulator = new Zol2DManipulator(owner, "Pin", bag, Zol2DManipulator::InPlane);
  manipulator->SetPosition(ZolMathAxis2D({700, 550}));

  // The zoom must have no influence on the overlay: the drag of 10 pixels below still moves the
  // manipulator by 10.
  ZolViewerDriver::SetZoom(0.5);
  ZolViewerDriver::MoveTo(ZolMathPoint2Df(700, 50));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2Df(690, 80));
  ZolViewerDriver::Release();
  // The mouse counts from the top and the overlay from the bottom, and 50 from the top meets 550
  // from the bottom, so the height is 600. The release at (690, 80) therefore gives 600 - 80 =
  // 520.
  EXPECT_EQ(manipulator->GetPosition().GetOrigin(), ZolMathPoint2D(690, 520));
  EXPECT_EQ(ZolViewerDriver::HandleNotifications().size(), 6u);
  manipulator->Destroy();
  ZolViewerDriver::Click(ZolMathPoint2Df(700, 50));
  // The click after Destroy adds nothing to the six, even though the square is still drawn there.
  EXPECT_EQ(ZolViewerDriver::HandleNotifications().size(), 6u);
  bag->Destroy();
}

TEST_F(HandleTest, ADoubleClickWithAnUnsteadyHandMovesNothing)
{
  auto* const agent = new ZolManipulatorAgent(nullptr);
  auto* const handle = new Zol2DVisuHandle(owner, "Handle", 0, 0, 0, Square(3), Zol2DManipulator::InPlane);
  handle->SetPosition(ZolMathAxis2D({50, 20}));
  agent->AddManipulator(handle, 1);
  ZolViewerMouse& mouse = ZolViewer::GetCurrentViewer()->GetMouse();
  ZolViewerDriver::Click(ZolMathPoint2D(50, 20));
  // The flag makes this the second press of a double click, following the click above. The move by
  // one unit before the release must count as trembling and not as a drag.
  mouse.Press(true);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(51, 20));
  ZolViewerDriver::Release();
  EXPECT_EQ(
      ZolViewerDriver::HandleNotifications(),
      (std::vector<std::string>{"ZolPreactivate", "ZolActivate", "ZolEndActivate", "ZolEdit", "ZolEndEdit"}));
  EXPECT_EQ(handle->GetPosition().GetOrigin(), ZolMathPoint2D(50, 20));
  agent->RequestDelayedDestruction();
}

TEST_F(HandleTest, AManipulatorCanBeTiedToTheElementOfAPath)
{
  const ZolVar<Plate> plate = ZolTake(new Plate);
  dynamic_cast<ZolFeatureObject*>(view->GetImpl())->AddChild(plate);
  auto* const manipulator = new Zol2DManipulator(owner, "OnPath", nullptr, Zol2DManipulator::InPlane);
  // The path is found by picking on the sheet where the plate lies, so the plate must have been
  // added to the view before.
  const ZolVar<ZolPathElement> path = ZolViewerDriver::PickedPaths({50, 20}).front();
  const ZolIModelEvents_var events = view;
  events->Dispatch(ZolAddManipulatorOnPath(path, manipulator, ZolIVisu::ClassId()));
  // The change comes between tying and moving, so the tie has to follow the element and not the
  // rep it had at first.
  events->Dispatch(ZolModify(plate));  // its new rep is manipulated too
  ZolViewerDriver::MoveTo(ZolMathPoint2D(50, 20));
  EXPECT_EQ(ZolViewerDriver::HandleNotifications(), (std::vector<std::string>{"ZolPreactivate"}));
  events->Dispatch(ZolRemoveManipulatorOnPath(path, manipulator, ZolIVisu::ClassId()));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(50, 20));
  // The move after the untying brings one more notification, from 1 to 2, and not a new round.
  EXPECT_EQ(ZolViewerDriver::HandleNotifications().size(), 2u);
  manipulator->Destroy();
}

TEST_F(HandleTest, EndHandlesStretchTheElementAlongItsAxis)
{
  const ZolVar<Plate> plate = ZolTake(new Plate({10, 0}));  // (70, 20) on the sheet
  dynamic_cast<ZolFeatureObject*>(view->GetImpl())->AddChild(plate);
  auto* const agent = new Zol2DManipulatorAgent(plate);
  const auto makeEnd = [&](const char* name) {
    return new Zol2DVisuHandle(agent, name, 0, 0, 0, Square(1), Zol2DManipulator::InPlane);
  };
  agent->Set1DAxis({ZolMathPoint2D(50, 20), ZolMathVector2D(1, 0)});
  // The plate's centre is at 70 and its ends at 50 and 90; the two handles start on these bounds.
  agent->Set1DBounds({50, 20}, {90, 20});
  Zol2DVisuHandle* const first = makeEnd("First");
  agent->Add1DScaleHandles(first, makeEnd("Second"));

  ASSERT_TRUE(ZolViewerDriver::DragHandle("Second", {20, 7}));
  // Only the part along the axis counts, so of (20, 7) the 7 is dropped. The second end goes from
  // 90 to 110 and the first stays at 50, which puts the centre at 80, and (80 - 50) / 2 = 15 in
  // the view.
  EXPECT_EQ(plate->place, ZolMathPoint2D(15, 0));
  std::vector<ZolMathPoint2D> ends;
  for (const ZolHandleState& handle : ZolViewerDriver::Handles()) ends.push_back(handle.axis.GetOrigin());
  EXPECT_EQ(ends, (std::vector<ZolMathPoint2D>{{50, 20}, {110, 20}}));
  agent->RequestDelayedDestruction();
}

TEST_F(HandleTest, AnimationsStepWithTheClockAndMayEndEachOther)
{
  struct Fade : ZolVisuAnimation {
    using ZolVisuAnimation::ZolVisuAnimation;
    void Start() override { log += "start "; }
    void Step() override
    {
      log += std::to_string(std::lround(GetProgressPrevision())) + " ";
      // Releases the other animation in the middle of a step, and clears the pointer so that it
      // happens once.
      if (kills) kills->Release(), kills = nullptr;
    }
    void End() override { log += "end"; }
    std::string log;
    Fade* kills = nullptr;
  };
  const auto fade = ZolTake(new Fade(1.0f, 0, 1, 0.8f, 1));
  // This one is held by a plain pointer, and its only reference is the one that Step gives up.
  fade->kills = new Fade(1.0f);
  // The viewer gets weak references, so an animation may vanish while it is still registered
  // there.
  for (Fade* animation : {&*fade, fade->kills})
    ZolViewer::GetCurrentViewer()->GetVizViewer()->AddAnimation(ZolTake(animation->GetWeakRef()));
  for (const double seconds : {0.5, 0.4, 0.5, 0.5}) ZolViewerDriver::Advance(seconds);
  // Four advances of the clock give only two steps, and the progress ends at 100 before End is
  // called.
  EXPECT_EQ(fade->log, "start 50 100 end");
}

}  // namespace
