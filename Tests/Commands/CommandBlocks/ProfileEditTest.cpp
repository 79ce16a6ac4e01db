/*
 * Tests the life of a profile edit command: its handles, the bar beside the element, the commands
 * started from that bar, and undo. A double-click on a line creates a ProfileCommand, which
 * supplies a Grip as its handle and hears the drags of it as listener. Commands of the bar come
 * from GetSubCmd and end in different ways, after which handles and bar must return. Tests compare
 * what See reports and the order of the notes in TestCommand::log.
 */
#include "CommandBlocksTest.h"
#include "Zol2DReps.h"
#include "ZolAcquisitionAgent.h"
#include "ZolAfrUndoServices.h"
#include "ZolBarView.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolI2DWFFactory.h"
#include "ZolIQelHandleListener.h"
#include "ZolManipulatorAgent.h"
#include "ZolMsgCatalog.h"
#include "ZolQelBarViewItem.h"
#include "ZolQelProfileEditCmd.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolViewerDriver.h"
#include "ZolVisuHandle.h"

namespace {

/** A grip at (150, 50), whose drags a listener hears. */
class Grip : public ZolManipulatorAgent {
public:
  Grip(ZolBaseUnknown* element, const ZolIQelHandleListener_var& listener)
      : ZolManipulatorAgent(element), _listener(listener)
  {
    // Four corners as pairs of x and y, a square of 4 by 4 around the position of the handle.
    const float corners[] = {-2, -2, 2, -2, 2, 2, -2, 2};
    auto* const rep = new Zol2DPolygonRep(corners, 4, ZolFillOpaque);
    auto* const handle = new Zol2DVisuHandle(this, "Grip", 0, 0, 0, rep, Zol2DManipulator::InPlane);
    handle->SetPosition(ZolMathAxis2D({150, 50}));
    AddManipulator(handle, 1);
    AddAnalyseNotificationCB(handle, ZolManipulator::GetZolBeginManipulate(), &Grip::Begin);
    AddAnalyseNotificationCB(handle, ZolManipulator::GetZolEndManipulate(), &Grip::End);
  }
  void RequestDelayedDestruction() override
  {
    // Lets go of the listener right away, not when the delayed destruction takes place. The
    // listener is the command that created the grip. Begin and End need it, so no drag may follow.
    _listener = nullptr;
    ZolManipulatorAgent::RequestDelayedDestruction();
  }

private:
  void Begin(ZolCommand* handle, ZolNotification*, void*) { _listener->BeginManipulate(nullptr, handle); }
  void End(ZolCommand* handle, ZolNotification*, void*)
  {
    _listener->EndManipulate(nullptr, handle, nullptr);
  }

  ZolIQelHandleListener_var _listener;
};

/** A press ends it: with a new line, or by the cancel state. */
TestCommand* MakeSubCmd(bool adds)
{
  // The null target ends the command normally and runs `add` on the way; the cancel state ends it
  // without an action.
  return new TestCommand(adds ? "Add" : "Cancel", [adds](TestCommand& command) {
    auto* const point = command.Add(new ZolIndicationAgent("Point"));
    command.GetInitialState()->AddDialogAgent(point);
    const auto add = [&command] {
      const double from[] = {0, 20}, to[] = {50, 20};
      // The line goes into the active working view, from (0, 20) to (50, 20), so that the tests
      // can count it there.
      const auto factory = ZolQeuEditorToolbox::GetActiveWorkingView<ZolI2DWFFactory>(command.GetEditor());
      ZolTake(factory->CreateLine(from, to));
      return true;
    };
    command.AddTransition(command.GetInitialState(), adds ? nullptr : command.GetCancelState(),
                          command.IsOutputSetCondition(point), adds ? command.Do(add) : nullptr);
  });
}

class GivesUp : public TestCommand {
public:
  using TestCommand::TestCommand;
  // Asks for its own destruction as soon as it is activated, so it ends without any input.
  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    RequestDelayedDestruction();
    return ZolStatusChangeDone;
  }
};

class ProfileCommand : public ZolQelProfileEditCmd {
public:
  explicit ProfileCommand(ZolPathElement* path) : ZolQelProfileEditCmd("Profile")
  {
    _path = ZolTake(path->Clone());
    _element = path->GetLeafElement();
  }
  static ZolCommand* Create(ZolPathElement* path) { return new ProfileCommand(path); }

  void BuildGraph() override { FinishBuildGraph(GetInitialState("EditionState")); }
  void Execute(const ZolString& itemName) override { ExecuteSubCmd(itemName); }

  // One item for each way a command of the bar can end: by adding a line, by its cancel state, by
  // giving up on activation, by being destroyed before it is returned, and by not existing at all.
  static inline std::vector<const char*> items = {"Add", "Cancel", "GiveUp", "Refuse", "Unknown"};
  static inline HRESULT hasItems = S_OK;

protected:
  ZolManipulatorAgent* CreateManipAgent() override { return new Grip(_element, this); }
  ZolStateCommand* GetSubCmd(const ZolString& itemName) override
  {
    if (itemName == "Add" || itemName == "Cancel") return MakeSubCmd(itemName == "Add");
    if (itemName == "GiveUp") return new GivesUp("GiveUp");
    if (itemName == "Unknown") return nullptr;
    // Its destruction is requested before the caller receives it, unlike GivesUp, which is at
    // least activated.
    auto* const refused = new TestCommand("Refuse");
    refused->RequestDelayedDestruction();
    return refused;
  }
  // Used after a drag or a command of the bar. At the start the bar stands at the picked point
  // instead.
  ZolMathPoint2D GetBalloonAnchorPoint() override { return {160, 60}; }
  HRESULT GetBarViewItems(ZolIQelBarViewExecuteComponent_var& component,
                          ZolListValZolBaseUnknown_var& bar) override
  {
    for (const char* item : items) {
      ZolMsgCatalog::SetText("Profile", item, item);
      bar.Append(ZolTake(new ZolQelBarViewItem(item, component, "Profile", "", "", "", 1)));
    }
    return hasItems;
  }
  void BeforeCreateManip() override { Note("create"); }
  void AfterDeleteManip() override { Note("delete"); }
  void Exit() override { Note("exit"); }

private:
  /** With the number of lines in the view at that moment. */
  void Note(const std::string& what)
  {
    // The count shows whether a note was written before or after a line was added or undone.
    const ZolIView_var view = _path->FindElement(ZolIView::ClassId());
    const int lines = ZolDrawingDriver::CountChildren(view, "ZolSketchCurve");
    TestCommand::log.push_back(what + " " + std::to_string(lines));
  }
};

/** The handles and the bar that the user sees. */
std::string See()
{
  // Yields "1, bar at 120 50" for one handle and a visible bar, and only the number if the bar is
  // missing or hidden.
  std::string seen = std::to_string(ZolViewerDriver::Handles().size());
  const ZolBarView* const bar = ZolDlgDriver::FindBar("BarView");
  if (!bar || !bar->IsVisible()) return seen;
  float x, y, z;
  bar->GetModel()->GetBarAnchorPoint(x, y, z);
  return seen + ", bar at " + std::to_string(int(x)) + " " + std::to_string(int(y));
}

class ProfileEdit : public CommandBlocks {
protected:
  ProfileEdit()
  {
    ZolTestLineEdit::create = &ProfileCommand::Create;
    ZolViewerDriver::DoubleClick(OnLine);
    // Drops the notes made while the command started, so that tests see only what they cause.
    TestCommand::log.clear();
  }
  // Runs after each test: the static result is restored for the next one, and the ended command
  // must leave behind neither handles nor a bar nor an undo callback.
  ~ProfileEdit() override
  {
    ProfileCommand::hasItems = S_OK;
    ZolEngine::Escape();
    EXPECT_EQ("0", See());
    EXPECT_EQ(0, ZolAfrGetUIUndoRedoCallbackManager()->GetCallbackCount());
  }
  static bool PressBar(const char* item)
  {
    return ZolDlgDriver::PressBar(ZolDlgDriver::FindBar("BarView"), item);
  }
  static ZolString GetActive()
  {
    return ZolEngine::GetActiveCommand() ? ZolEngine::GetActiveCommand()->GetName() : "";
  }
};

const std::string AtPick = "1, bar at 120 50", AtAnchor = "1, bar at 160 60";

}  // namespace

TEST_F(ProfileEdit, TheBarStandsBesideTheElementAndIsAwayDuringADrag)
{
  EXPECT_EQ(AtPick, See());
  ZolViewerDriver::MoveTo(ZolMathPoint2D(150, 50));
  ZolViewerDriver::Press();
  // A press alone is not yet a drag; the bar goes only with the first move and returns at the
  // anchor on release.
  EXPECT_EQ(AtPick, See());
  ZolViewerDriver::MoveTo(ZolMathPoint2D(155, 52));
  EXPECT_EQ("1", See());
  ZolViewerDriver::Release();
  EXPECT_EQ(AtAnchor, See());

  ZolViewerDriver::Click(InFreeSpace);
  // As the first entry, it shows that the drag did not recreate the handles and that Exit comes
  // before any note of their deletion.
  EXPECT_EQ("exit 1", TestCommand::log.front());
  EXPECT_EQ("", GetActive());
}

TEST_F(ProfileEdit, HandlesAndBarAreAwayWhileACommandOfTheBarRuns)
{
  EXPECT_TRUE(PressBar("Add"));
  EXPECT_EQ("0", See());
  ZolViewerDriver::Click(InFreeSpace);
  EXPECT_EQ(AtAnchor, See());
  EXPECT_EQ("Profile", GetActive());

  TestCommand::log.clear();
  EXPECT_TRUE(ZolEngine::Undo());
  // The view had two lines before the undo. Both notes count one, so the handles are deleted and
  // made anew after the line is gone.
  EXPECT_EQ((std::vector<std::string>{"delete 1", "create 1"}), TestCommand::log);
  EXPECT_EQ(AtAnchor, See());
}

TEST_F(ProfileEdit, HowEverACommandOfTheBarEndsHandlesAndBarComeBack)
{
  for (const char* item : {"Cancel", "GiveUp", "Refuse", "Unknown"}) {
    SCOPED_TRACE(item);
    EXPECT_TRUE(PressBar(item));
    // Only "Cancel" stays active until a click; the others are over when PressBar returns.
    const bool waits = item == std::string("Cancel");
    EXPECT_EQ(waits, See() == "0");
    if (waits) ZolViewerDriver::Click(InFreeSpace);
    // Compares just the nine characters "1, bar at", leaving the position open.
    EXPECT_EQ("1, bar at", See().substr(0, 9));
    EXPECT_EQ("Profile", GetActive());
  }
  // Comes from "Unknown", for which GetSubCmd returns null.
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
}

TEST_F(ProfileEdit, ACommandOfTheBarCanReplaceAnother)
{
  PressBar("Cancel");
  TestCommand::log.clear();
  {
    const ZolEngine::Turn turn;
    // Calls Execute directly, since the bar is away while "Cancel" runs and cannot be pressed.
    static_cast<ProfileCommand*>(ZolEngine::GetActiveCommand())->Execute("Add");
  }
  // This entry is not written by Note. Being the last, it shows that the handles were not created
  // again between the two commands.
  EXPECT_EQ("Cancel 1", TestCommand::log.back());
  EXPECT_EQ("0", See());
  ZolViewerDriver::Click(InFreeSpace);
  EXPECT_EQ(AtAnchor, See());
  EXPECT_EQ(2, ZolDrawingDriver::CountChildren(view, "ZolSketchCurve"));
}

TEST_F(ProfileEdit, EndsWhenTheUserUndoesTheCreationOfTheElement)
{
  ZolEngine::Escape();
  ZolBaseUnknown_var created;
  {
    const ZolEngine::Turn turn;
    created = AddLine(view, {0, 40}, {50, 40});
  }
  // The point is no longer free: the new line at y = 40 of the view lies at y = 90 on the sheet.
  ZolViewerDriver::DoubleClick(InFreeSpace);
  EXPECT_EQ("1, bar at 120 90", See());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetActive());
  EXPECT_EQ("0", See());
  EXPECT_TRUE(ZolEngine::Redo());
  // The redo brings back the element itself, although the command that edited it has ended.
  EXPECT_FALSE(created->IsNull());
}

TEST_F(ProfileEdit, DoesWithoutABarButNotWithAnEmptyOne)
{
  const auto items = ProfileCommand::items;
  // The two results other than S_OK mean that there is no bar, and the handle appears alone. S_OK
  // with an empty list is an error that is logged, and no handle appears.
  for (const HRESULT hasItems : {E_FAIL, S_FALSE, S_OK}) {
    ZolEngine::Escape();
    ProfileCommand::hasItems = hasItems;
    ProfileCommand::items.clear();
    ZolViewerDriver::DoubleClick(OnLine);
    // The list is static and needed only while the command starts, so it is restored before any
    // check.
    ProfileCommand::items = items;
    EXPECT_EQ(hasItems == S_OK, ZolCheckLog::Expect("BOOL IS FALSE"));
    EXPECT_EQ(hasItems == S_OK ? "0" : "1", See());
    ZolViewerDriver::Click(InFreeSpace);
    EXPECT_EQ("", GetActive());
  }
}
