/*
 * Sends simulated mouse actions to a viewer and checks the order in which a single handle reports
 * them. The fixture makes an agent without an element, whose square lies at (10, 20), and the
 * agent's callback writes down the class of each notification. The test then goes through one
 * unbroken series of moves, presses and clicks, and compares after each action what was heard
 * since the one before.
 */
#include "Sign.h"
#include "Zol2DViewer.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgPushItem.h"
#include "ZolEngine.h"
#include "ZolManipulatorAgent.h"
#include "ZolViewerDriver.h"
#include "ZolVisuHandle.h"

namespace {

/** Owns one square handle and writes down what it hears of it. */
class Agent : public ZolManipulatorAgent {
public:
  explicit Agent(ZolBaseUnknown* element,
                 Zol2DManipulator::ManipulationStyle style = Zol2DManipulator::InPlane)
      : ZolManipulatorAgent(element)
  {
    const float corners[] = {-1, -1, 1, -1, 1, 1, -1, 1};
    handle =
        new Zol2DVisuHandle(this, "Square", 0, 0, 0, new Zol2DPolygonRep(corners, 4, ZolFillOpaque), style);
    AddManipulator(handle, 1);
    // One registration under the general name brings all the notifications that the test lists by
    // their own classes.
    AddAnalyseNotificationCB(handle, "ZolVueNotification", &Agent::Hear);
  }

  void Hear(ZolCommand* sender, ZolNotification* notification, void*)
  {
    EXPECT_EQ(sender, handle);
    heard.push_back(notification->IsA());
    const auto step = ZolTake(static_cast<ZolTransformation2DNotification*>(
        sender->SendCommandSpecificObject("ZolTransformation2DNotification", notification)));
    // Not every notification has a transformation to give, so a step is kept only when there is
    // one.
    if (step) steps.push_back(step->GetTransformation().GetTranslation());
    if (react) react(notification);
  }

  Zol2DVisuHandle* handle;
  std::vector<std::string> heard;
  std::vector<ZolMathVector2D> steps;
  std::function<void(ZolNotification*)> react;
};

class ViewerTest : public ZolTest {
protected:
  ViewerTest()
  {
    // The agent is made by its member initialiser, before this body runs, so the handle exists
    // before its viewer is opened.
    ZolViewerDriver::Open();
    agent->handle->SetPosition(ZolMathAxis2D({10, 20}));
  }
  ~ViewerTest() override
  {
    agent->RequestDelayedDestruction();
    // Carries out the requested destruction, so that no handle lives on into a later test.
    ZolEngine::RunPending();
  }

  Agent* agent = new Agent(nullptr);
};

TEST_F(ViewerTest, EveryUserActionSendsItsNotificationsInOrder)
{
  // The order of the rows matters, since cursor and handle carry over. The drag from 10.5 to 50
  // and back to 10 leaves the handle at 9.5, where the clicks at 10 still fall within its reach of
  // one unit.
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
    // Cleared before each action, so that a row lists only its own notifications.
    agent->heard.clear();
    act();
    EXPECT_EQ(agent->heard, expected) << action;
  }
}

}  // namespace
