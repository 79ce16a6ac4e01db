/*
 * Checks when an element picked outside the current assembly or the favorite context calls for a
 * warning, and how a command puts that warning between the pick and its own work. The first test
 * asks IsWarningDialogBoxNeeded directly under several pairs of settings and contexts. The second
 * runs a command that asks the same function after a pick, shows the box if needed and goes on
 * when the box is closed. Settings and contexts must be set before the click, because the answer
 * is worked out at the pick.
 */
#include "CommandBlocksTest.h"
#include "ZolFrmEditor.h"
#include "ZolNeighboursDriver.h"
#include "ZolPathElementAgent.h"
#include "ZolQelVIDWarningDialogBox.h"
#include "ZolVidDriver.h"
#include "ZolVidGP.h"
#include "ZolViewerDriver.h"

typedef ZolQelVIDWarningDialogBox Box;

TEST_F(CommandBlocks, WarnsOfElementsOutsideTheContext)
{
  struct {
    int ofAssembly, ofFavorites;  // settings
    bool isInAssembly, isInFavorites;
    Box::WarningType type;
  } const cases[] = {{0, 0, false, false, Box::NoWarning},
                     {1, 0, false, true, Box::OutsideCurrentAssembly},
                     {1, 1, true, false, Box::NoWarning},
                     {0, 1, false, false, Box::OutsideFavoriteContext},
                     {0, 1, false, true, Box::NoWarning}};
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZolPathElement path = MakePath({drawing, sheet, view, line});
  Box::WarningType type = Box::NoWarning;
  for (const auto& c : cases) {
    SetOption("ShowWarningSelectionOutAssembly", c.ofAssembly);
    SetOption("ShowWarningSelectionOutFavoriteContext", c.ofFavorites);
    ZolNeighboursDriver::SetInAssemblyContext(c.isInAssembly);
    ZolNeighboursDriver::SetInFavoriteContext(c.isInFavorites);
    EXPECT_EQ(S_OK, Box::IsWarningDialogBoxNeeded(editor, &path, type));
    // The pointer difference is the index of the row, so a failure tells which combination broke.
    EXPECT_EQ(c.type, type) << &c - cases;
  }

  // Starting from a warning proves that the failing call itself resets type to NoWarning.
  type = Box::OutsideCurrentAssembly;
  ZolRepositories::SetAvailable("DraftingOptions", false);
  EXPECT_EQ(E_UNEXPECTED, Box::IsWarningDialogBoxNeeded(editor, &path, type));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  EXPECT_EQ(Box::NoWarning, type);
}

/** Takes elements; the warning comes before. */
class WarningCommand : public TestCommand {
public:
  WarningCommand() : TestCommand("Warning") {}
  void BuildGraph() override
  {
    _pick = Add(new ZolPathElementAgent("SelectionAgent"));
    _closed = Add(new ZolDialogAgent("WarningAgent", 0x10));
    ZolDialogState* const wait = GetInitialState("WaitSelectState");
    ZolDialogState* const warning = AddDialogState("WarningState");
    wait->AddDialogAgent(_pick);
    warning->AddDialogAgent(_closed);
    warning->SetEnterAction(Do([this] { return Show(); }));
    warning->SetLeaveAction(Do([this] { return Hide(); }));
    // Both transitions out of the waiting state need the pick, and this one must win when there is
    // a warning; otherwise the element would be taken before the box is seen.
    AddTransition(wait, warning,
                  AndCondition(IsOutputSetCondition(_pick), When([this] { return GetType() != 0; })));
    AddTransition(wait, nullptr, IsOutputSetCondition(_pick), Do("taken"));
    AddTransition(warning, nullptr, IsOutputSetCondition(_closed), Do("taken"));
  }

private:
  // The result code is ignored: a failing call leaves NoWarning, so the element is then taken
  // without a box.
  Box::WarningType GetType()
  {
    Box::WarningType type = Box::NoWarning;
    Box::IsWarningDialogBoxNeeded(GetEditor(), _pick->GetValue(), type);
    return type;
  }
  bool Show()
  {
    _box = new Box(this, GetEditor(), GetType());
    _box->CreateDlgBox();
    // Closing the box sets the output of _closed, which the transition out of the warning state
    // waits for.
    _closed->AcceptOnNotify(_box, _box->GetCloseButtonNotification());
    _box->SetVisibleFlag(1);
    return true;
  }
  bool Hide()
  {
    _box->SetVisibleFlag(0);
    // The box is left in answer to its own notification, so its destruction is put off.
    _box->RequestDelayedDestruction();
    return true;
  }

  ZolPathElementAgent* _pick = nullptr;
  ZolDialogAgent* _closed = nullptr;
  Box* _box = nullptr;
};

TEST_F(CommandBlocks, TheUserReadsTheWarningBeforeHisElementIsTakenAndCanSwitchItOff)
{
  SetOption("ShowWarningSelectionOutAssembly", 1);
  ZolNeighboursDriver::SetInAssemblyContext(false);
  TestCommand::Start<WarningCommand>();
  TestCommand::log.clear();
  ZolViewerDriver::Click(OnLine);
  EXPECT_TRUE(TestCommand::log.empty());

  ZolVidFraWindow* const box = ZolVidDriver::FindWindow("WarningAssembly");
  ASSERT_TRUE(box && box->GetVisibleFlag());
  const auto* const text = dynamic_cast<ZolVidGPLabel*>(ZolVidDriver::Find(box, "Text"));
  EXPECT_EQ("The selected element does not belong to the current assembly.", text->GetText());
  // The check box must be ticked before Close. The second run then takes the element at once,
  // though the context is still outside the assembly.
  EXPECT_TRUE(ZolVidDriver::Click(ZolVidDriver::Find(box, "Check")));
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(box, Box::Close));
  EXPECT_EQ("taken", TestCommand::log.front());
  EXPECT_FALSE(ZolVidDriver::FindWindow("WarningAssembly"));

  TestCommand::Start<WarningCommand>();
  TestCommand::log.clear();
  ZolViewerDriver::Click(OnLine);
  EXPECT_EQ("taken", TestCommand::log.front());
}
