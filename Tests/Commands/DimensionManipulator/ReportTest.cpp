#include "DimensionManipulatorTest.h"
#include "ZolDimAgentNotifs.h"
#include "ZolDrwDimAgent.h"
#include "ZolIQelContextSpecific.h"
#include "ZolManipulator.h"
#include "ZolViewerDriver.h"
#include "ZolVisuHandle.h"

namespace {

/** Hears what the manipulator tells its command. */
class Listener : public ZolCommand {
public:
  Listener() : ZolCommand(nullptr, "Listener") {}
  ZolNotifPropagationMode AnalyseNotification(ZolCommand*, ZolNotification* notification) override
  {
    if (!notification->IsAKindOf(ZolDimAgentManipulationNotif::ClassName())) return ZolNotifToFather;
    heard += std::string(" ") + notification->IsA();
    if (const auto* const entered = dynamic_cast<ZolDimAgentActivationNotif*>(notification))
      heard += entered->GetControl() == S_OK ? "(Control)" : "";
    return ZolNotifKept;
  }
  std::string TakeHeard() { return std::exchange(heard, ""); }

private:
  std::string heard;
};

}  // namespace

class DimensionReport : public DimensionManipulatorTest {
protected:
  void Build(int sketcherMode)
  {
    SetOption("DimSketch", sketcherMode);
    const std::uint64_t style = ZolDimAgentExt::Grabs | ZolDimAgentExt::MoveValue;
    agent = dynamic_cast<ZolDimAgentExt*>(ZolIQelContextSpecific_var(view)->CreateDimManipAgent(
        GetPath(dimension), dimension, style, ZolDimAgentExt::InCommand));
    agent->SetFather(command);
    agent->Build(nullptr);
  }
  ~DimensionReport() override
  {
    agent->RequestDelayedDestruction();
    command->RequestDelayedDestruction();
  }
  static ZolVisuHandle* Find(const char* name)
  {
    for (ZolVisuHandle* handle : ZolVisuHandle::GetAll())
      if (handle->GetName() == name && !handle->IsDestructionRequested()) return handle;
    return nullptr;
  }
  void* Ask(ZolNotification&& query) { return agent->SendCommandSpecificObject(nullptr, &query); }

  Listener* const command = new Listener;
  ZolDimAgentExt* agent = nullptr;
};

TEST_F(DimensionReport, TellsTheCommandWhatHappensToTheHandles)
{
  Build(0);
  const ZolMathPoint2D place = *ZolViewerDriver::ReachHandle("DimMoveValueHandle");
  ZolViewerDriver::MoveTo(place);
  EXPECT_EQ(" ZolDimAgentActivationNotif", command->TakeHeard());
  EXPECT_TRUE(ZolViewerDriver::DragHandle("DimMoveValueHandle", {5, 3}));
  EXPECT_EQ("(40, 20) (25, 20)", GetPlaces(dimension));
  EXPECT_EQ(" ZolDimAgentEndManipulationNotif", command->TakeHeard());
  ZolViewerDriver::MoveTo(ToSheet({-90, -70}));
  EXPECT_EQ(" ZolDimAgentDesactivationNotif", command->TakeHeard());
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolViewerDriver::MoveTo(*ZolViewerDriver::ReachHandle("DimMoveValueHandle"));
  EXPECT_EQ(" ZolDimAgentActivationNotif(Control)", command->TakeHeard());
  EXPECT_EQ("[Modification]", GetUndoTitles());  // no step of the manipulator

  const auto dragged =
      std::unique_ptr<ZolMathPoint2D>(static_cast<ZolMathPoint2D*>(Ask(ZolDimAgentDimLineDragInViewNotif())));
  EXPECT_POINT(25, 23, *dragged);
  EXPECT_EQ(ZolDrwDimDistance, *static_cast<int*>(Ask(ZolDimAgentModifyTypeNotif())));
  EXPECT_EQ(Find("Move")->GetManipulator(), Ask(ZolDimAgentRepManipulatorNotif()));
  EXPECT_EQ(nullptr, Ask(ZolDimAgentHalfDimNotif()));
}

TEST_F(DimensionReport, HiddenHandlesComeBackButForTheDimensionItself)
{
  Build(0);
  const std::string shown = GetHandles();
  const ZolVisuHandle *const value = Find("DimMoveValueHandle"), *const whole = Find("Move");
  agent->HideHandles();
  EXPECT_EQ("", GetHandles());
  agent->ShowHandles();
  EXPECT_EQ(shown, GetHandles());
  EXPECT_EQ(value, Find("DimMoveValueHandle"));
  EXPECT_NE(whole, Find("Move"));
}

TEST_F(DimensionReport, WhileSketchingTheNewDimensionIsNotPicked)
{
  Build(1);
  EXPECT_FALSE(Find("Move"));
  EXPECT_TRUE(ZolViewerDriver::PickedPaths(ToSheet({10, 20})).empty());
}
