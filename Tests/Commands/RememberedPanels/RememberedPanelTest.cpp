// Declarative panels start from what the user entered last.

#include "DrawingTest.h"
#include "Preferences.h"
#include "TestCommand.h"
#include "ZolAnnotationDriver.h"
#include "ZolQelMemCtl.h"
#include "ZolQelMemVIDDlg.h"
#include "ZolQelMemVidControls.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolVidGP.h"
#include "ZolVidLayGrid.h"

namespace {

/** A value and a shape in nested layouts, and an editor in a control of its own. */
class BalloonPanel : public ZolQelMemVIDDlg {
public:
  BalloonPanel() : ZolQelMemVIDDlg("Balloon", 7, "DraftingSession") {}
  int resets = 0;

private:
  void BuildWidgetContainer() override
  {
    auto* const grid = new ZolVidLayGrid(this, "WidgetContainer");
    // The member of the base has to be set here, as it tells the panel which container holds its
    // widgets.
    _widgetContainer = grid;
    auto* const inner = new ZolVidLayGrid(grid, "Inner");
    grid->InsertWidget(inner);
    // One layout deeper than the shape, to show that the panel searches nested layouts. The
    // layout's name does not enter the key, which is "ValueBalloon".
    inner->InsertWidget(new ZolQelMemVIDCtlEditor(inner, "Value", "", "Elsewhere"));
    auto* const shapes = new ZolQelMemVidCtlIconBox(grid, "Shape", "", "");
    // Lines are appended and named from zero, so "Line1" is Square.
    for (const char* const shape : {"Round", "Square", "None"}) shapes->SetLine("", shape, -1);
    grid->InsertWidget(shapes);
    auto* const group = new ZolVidCtl(grid, "Group");
    grid->InsertWidget(group);
    // Embedded in a control, not inserted in a layout, which puts the editor out of the panel's
    // reach.
    group->SetEmbededWidget(new ZolQelMemVIDCtlEditor(group, "Note", "", ""));
  }
  void ResetWidgets() override { ++resets; }
};

/** Shows the panel until its user confirms or cancels. */
class BalloonCmd : public TestCommand {
public:
  explicit BalloonCmd(int mode) : TestCommand("BalloonCmd")
  {
    // The panel already exists here, made by its member initialiser. It is built before it gets
    // its style and is displayed, because both work on widgets that Build creates.
    panel->SetFather(this);
    panel->Build();
    panel->SetCurrentStyle("ISO", "Default");
    panel->Display(mode, 0);
    panel->Show();
    onCancel = [this] { panel->RequestDelayedDestruction(); };
  }
  // Each button feeds an agent that waits in the initial state, and a transition fires once its
  // agent has output. Both transitions have no target state and so end the command; the one for OK
  // applies the panel first, the one for Cancel does nothing else.
  void BuildGraph() override
  {
    auto* const ok = Add(new ZolDialogAgent("Ok"));
    auto* const cancel = Add(new ZolDialogAgent("Cancel"));
    panel->AcceptOnOkButton(ok);
    panel->AcceptOnCancelButton(cancel);
    GetInitialState("WaitState")->AddDialogAgent(ok);
    GetInitialState()->AddDialogAgent(cancel);
    // The comma drops whatever Apply returns, so the action always reports true.
    AddTransition(GetInitialState(), nullptr, IsOutputSetCondition(ok),
                  Do([this] { return panel->Apply(), true; }));
    AddTransition(GetInitialState(), nullptr, IsOutputSetCondition(cancel));
  }
  BalloonPanel* const panel = new BalloonPanel;
};

class RememberedPanelTest : public DrawingTest {
protected:
  static ZolVidWidget* Find(const char* name)
  {
    // Looks the window up by name each time, so the helpers work for whichever command has been
    // started last.
    return ZolVidDriver::Find(ZolVidDriver::FindWindow("Balloon"), name);
  }
  static std::string GetText(const char* name)
  {
    return static_cast<ZolVidCtlEditor*>(Find(name))->GetText().ToUtf8();
  }
  static int GetShape() { return static_cast<ZolQelVIDIconBox*>(Find("Shape"))->GetSelectedIndex(); }
  static void PickShape(const char* line)
  {
    // The list has to be opened first, as lines of a closed box do not take a press.
    ZolVidDriver::Click(ZolVidDriver::Find(Find("Shape"), "Button"));
    EXPECT_TRUE(
        ZolVidDriver::Press(ZolVidDriver::Find(ZolVidDriver::Find(Find("Shape"), line), "BackgroundSquare")));
  }
};

}  // namespace

TEST_F(RememberedPanelTest, ACreationStartsFromTheLastConfirmedValues)
{
  TestCommand::Start<BalloonCmd>(0);
  EXPECT_EQ("", GetText("Value"));
  ZolVidDriver::Type(Find("Value"), "12");
  ZolVidDriver::Type(Find("Note"), "x");
  PickShape("Line1");
  EXPECT_TRUE(ZolVidDriver::Click(Find("OkButton")));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("12", GetPreference<ZolUnicodeString>("ValueBalloon"));
  EXPECT_EQ(1, GetPreference<int>("ShapeBalloon"));
  EXPECT_FALSE(GetPreference<ZolUnicodeString>("Note"));  // the panel does not look into other controls

  const struct {
    int mode, isFromStyle;
    const char* value;
    // The remembered 12 and Square appear only in mode 0 with the option off. An edit, or a
    // creation from the style, starts without them.
    int shape;
  } cases[] = {{0, 0, "12", 1}, {1, 0, "", -1}, {0, 1, "", -1}};
  for (const auto& c : cases) {
    SCOPED_TRACE(testing::Message() << c.mode << c.isFromStyle);
    SetOption("DrwStyleCreation", c.isFromStyle);
    TestCommand::Start<BalloonCmd>(c.mode);
    EXPECT_EQ(c.value, GetText("Value"));
    EXPECT_EQ(c.shape, GetShape());
    // Typed and then cancelled, so 99 must not replace the stored 12. The later cases rely on that
    // as well.
    ZolVidDriver::Type(Find("Value"), "99");
    EXPECT_TRUE(ZolVidDriver::Press(Find("CancelButton")));
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_EQ("12", GetPreference<ZolUnicodeString>("ValueBalloon"));
  }
}

TEST_F(RememberedPanelTest, NoShapeIsRememberedAsNone)
{
  // The first round confirms without a shape; the second starts from what that stored and must
  // again show no selection.
  for (int i = 0; i < 2; ++i) {
    TestCommand::Start<BalloonCmd>(0);
    EXPECT_EQ(-1, GetShape());
    EXPECT_TRUE(ZolVidDriver::Click(Find("OkButton")));
  }
}

TEST_F(RememberedPanelTest, ResetLeadsBackToTheStyleAndForgetsNothing)
{
  auto* const command = TestCommand::Start<BalloonCmd>(1);
  BalloonPanel* const panel = command->panel;
  EXPECT_EQ("Resets the values to those of the style ISO default", Find("ResetButton")->GetTooltip());
  panel->SetCurrentStyle("ISO", "Large");
  // The tooltip is checked after a new display. The style "Default" is named together with its
  // standard, while "Large" stands alone.
  panel->Display(1, 0);
  EXPECT_EQ("Resets the values to those of the style Large", Find("ResetButton")->GetTooltip());
  ZolVidDriver::Click(Find("ResetButton"));
  EXPECT_EQ(1, panel->resets);
  // A reset changes the widgets and leaves the preferences unsaved.
  EXPECT_EQ(0, ZolRepositories::CountSaves("DraftingSession"));

  ZolAnnotationDriver::SetStyleFlag(1);
  // With the style flag set, a display in mode 0 resets by itself, which takes the count from 1 to
  // 2.
  panel->Display(0, 0);
  EXPECT_EQ(2, panel->resets);
  panel->SetCurrentStyle("", "Large");
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  ZolVidDriver::Press(Find("CancelButton"));
}

TEST_F(RememberedPanelTest, AnEditorRemembersWhatItsDataTypeMakesOfTheText)
{
  const ZolVar<ZolCommand> father = ZolTake(new ZolCommand(nullptr, "Father"));
  auto* const editor = new ZolQelMemVIDCtlEditor(father, "Editor", "Key", "DraftingSession");
  const struct {
    int type;
    // Type 1 keeps the whole part of 2.75, which is 2, while types 0, 2 and 6 bring back the full
    // text.
    const char* remembered;
  } cases[] = {{0, "2.75"}, {1, "2"}, {2, "2.75"}, {6, "2.75"}, {4, ""}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.type);
    editor->SetDataType(c.type);
    editor->SetText("2.75");
    // The count runs on over the cases, so each one compares with its own start.
    const int saves = ZolRepositories::CountSaves("DraftingSession");
    editor->StoreValue();
    EXPECT_EQ(saves + 1, ZolRepositories::CountSaves("DraftingSession"));
    // Emptied so that the text checked below can come only from the restore.
    editor->SetText("");
    editor->RestoreValue(0);
    EXPECT_EQ(c.remembered, editor->GetText());
  }
  // The types share one key, and a later case has replaced the text that type 0 wrote by a number.
  EXPECT_EQ(2.75, GetPreference<double>("Key"));

  editor->SetDataType(0);  // the key holds a number
  editor->RestoreValue(0);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  // Reading a number as text was reported above; now a refused write must be reported too, without
  // ending the program.
  ZolRepositories::SetWritable("DraftingSession", false);
  editor->StoreValue();
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  ZolRepositories::SetAvailable("DraftingSession", false);
  editor->StoreValue();
  editor->RestoreValue(0);
  // Expected twice, once for the store and once for the restore, as both need the missing
  // repository.
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  editor->RequestDelayedDestruction();
}

namespace {

/** A control panel that notes when its values are asked for. */
class WeldPanel : public ZolQelMemCtl {
  ZOL_CLASS(WeldPanel);

public:
  explicit WeldPanel(int buttons) : ZolQelMemCtl(buttons, "Weld")
  {
    // One handler serves the five events and notes their names. The hooks below write to the same
    // log, so it shows the order of hook and event.
    const std::pair<const char*, ZolNUVEvent*> events[] = {{"Ok", SendOkEvent()},
                                                           {"Apply", SendApplyEvent()},
                                                           {"Cancel", SendCancelEvent()},
                                                           {"Close", SendCloseEvent()},
                                                           {"Reset", SendResetEvent()}};
    for (const auto& [name, event] : events)
      AddHandler(event, ZolNUVMethodHandler(this, &WeldPanel::OnEvent));
  }
  std::vector<std::string> log;

private:
  void ResetWidgets() override { log.push_back("reset"); }
  // The hooks only note the call and do not go on to the base class, so no values are read or
  // written in these tests.
  void RestoreValues() override { log.push_back("restore"); }
  void StoreValues() override { log.push_back("store"); }
  void OnEvent(ZolBaseUnknown*, ZolNUVEventArgs* args) { log.push_back(args->GetEvent()->GetName().Text()); }
};
ZOL_REGISTER(WeldPanel, Implementation, ZolQelMemCtl, "ZolNull");

typedef std::vector<std::string> Log;

}  // namespace

TEST_F(RememberedPanelTest, AControlPanelStoresBeforeItsCommandHearsOfOk)
{
  // With 31 the panel offers the five buttons that are clicked below.
  auto* const panel = new WeldPanel(31);
  const struct {
    const char* button;
    // The store has to come before the event, so that a command that reacts to OK finds the values
    // already remembered. Apply raises its event without storing, and a reset likewise runs before
    // its event.
    Log log;
  } cases[] = {{"OKButton", {"store", "SendOkEvent"}},
               {"ApplyButton", {"SendApplyEvent"}},
               {"CancelButton", {"SendCancelEvent"}},
               {"CloseButton", {"SendCloseEvent"}},
               {"ResetButton", {"reset", "SendResetEvent"}}};
  for (const auto& c : cases) {
    panel->log.clear();
    EXPECT_TRUE(ZolVidDriver::Click(ZolVidDriver::Find(panel, c.button)));
    EXPECT_EQ(c.log, panel->log);
  }
  EXPECT_EQ(ZolVidDriver::Find(panel, "OKButton"), panel->GetOkButton());

  const ZolBaseUnknown_var child = ZolTake(new ZolBaseUnknown);
  panel->SetChild(child);
  EXPECT_TRUE(panel->GetChild() == child);
  // The item is the widget named "Content", not the child that was set.
  EXPECT_TRUE(panel->GetItem() == ZolVidDriver::Find(panel, "Content"));
  panel->RequestDelayedDestruction();
}

TEST_F(RememberedPanelTest, AControlPanelStartsACreationByStyleAndSettings)
{
  const struct {
    int mode, styleFlag, allowsReset, isFromStyle;
    // In mode 0 the panel resets if the style flag is set and resetting is allowed, then restores
    // unless creations follow the style. For 0, 1, 1, 1 that leaves the reset alone; for 0, 1, 0,
    // 0 the restore alone. Mode 1 does neither.
    Log log;
  } cases[] = {{0, 0, 1, 0, {"restore"}},
               {0, 1, 1, 0, {"reset", "restore"}},
               {0, 1, 1, 1, {"reset"}},
               {0, 1, 0, 0, {"restore"}},
               {1, 1, 1, 0, {}}};
  for (const auto& c : cases) {
    SCOPED_TRACE(testing::Message() << c.mode << c.styleFlag << c.allowsReset << c.isFromStyle);
    ZolAnnotationDriver::SetStyleFlag(c.styleFlag);
    // The settings are in place before the panel is made, as its buttons depend on them.
    SetOption("DrwButtonReset", c.allowsReset);
    SetOption("DrwStyleCreation", c.isFromStyle);
    auto* const panel = new WeldPanel(31);
    panel->Display(c.mode);
    EXPECT_EQ(c.log, panel->log);
    EXPECT_EQ(c.allowsReset, panel->GetResetAvailability());
    // Four flags of 1: the setting for the reset takes none of the other buttons away.
    EXPECT_EQ(4, panel->GetOkAvailability() + panel->GetApplyAvailability() + panel->GetCancelAvailability() +
                     panel->GetCloseAvailability());
    panel->RequestDelayedDestruction();
  }
}
