/*
 * Tests the small parts that drafting commands are put together from: states, agents, filters,
 * menus, undo steps and coordinate converters. Most tests build a TestCommand around one part,
 * drive it through the viewer and read the outcome from the command, the cursor or the log. Where
 * a part must complain about wrong input, the test expects the text in ZolCheckLog. Commands are
 * created with a plain `new` inside a ZolEngine::Turn and are not deleted by the tests.
 */
#include <fstream>
#include <sstream>

#include "CommandBlocksTest.h"
#include "ZolCommandHeader.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgPushItem.h"
#include "ZolDrwContextualMenuAgent.h"
#include "ZolDrwSystemSwitch.h"
#include "ZolIQelContextSpecific.h"
#include "ZolMsgCatalog.h"
#include "ZolPartElement.h"
#include "ZolPathElementAgent.h"
#include "ZolQelChangeRepModeFilter.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQelDummyCmd.h"
#include "ZolQelIndicationAgent.h"
#include "ZolQelStateWithGhost.h"
#include "ZolQozCoordConverterBrokenView.h"
#include "ZolSettingRepository.h"
#include "ZolViewerDriver.h"

static int GetSelectionMode()
{
  // Stays -1 if the preference cannot be read, which differs from the values 0 and 1 used in the
  // test.
  int mode = -1;
  ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")
      ->ReadPreference("DrwPrefDimSystemSel", &mode);
  return mode;
}

static bool CanChangeSelectionMode()
{
  return ZolCommandHeader::GetHeaderFromList("ZolDrwDimSystemSelectModHdr")->IsAvailable();
}

TEST_F(CommandBlocks, TheUserGetsBackHowHeSelectsDimensionSystems)
{
  // Takes the system switch away while it is active and gives it back when it is cancelled.
  // Activate can run more than once before Cancel, namely when a shared command on top of it ends.
  class Annotating : public TestCommand {
  public:
    using TestCommand::TestCommand;
    ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
    {
      _systems.DeactivateSystemSwitch();
      return ZolStatusChangeDone;
    }
    ZolStatusChangeRC Cancel(ZolCommand*, ZolNotification*) override
    {
      _systems.ActivateSystemSwitch();
      return ZolStatusChangeDone;
    }

  private:
    ZolDrwSystemSwitch _systems;
  };
  const auto start = [](ZolCommandMode mode) {
    const ZolEngine::Turn turn;
    new Annotating("Annotating", nullptr, mode);
  };

  const std::string directory = testing::TempDir();
  ZolRepositories::SetDirectory(directory);
  const int one = 1;
  ZolSysPreferenceRepository* const session =
      ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession");
  session->WritePreference("DrwPrefDimSystemSel", &one);
  start(ZolExclusiveCommand);
  EXPECT_TRUE(GetSelectionMode() == 0 && !CanChangeSelectionMode());
  // The preference reads 0 at this moment, yet the file must hold the user's 1, or a session that
  // ended during the command would lose his choice.
  EXPECT_EQ(0, session->SaveRepository());
  std::stringstream saved;
  saved << std::ifstream(directory + "/DraftingSession.txt").rdbuf();
  EXPECT_NE(std::string::npos, saved.str().find("DrwPrefDimSystemSel = int 1\n"))
      << "if the session ends here";
  // The shared command covers the first one, and Escape brings the first back. Its second Activate
  // finds the mode already at 0 and must not take that for the user's choice; the check for 1
  // further down would fail.
  start(ZolSharedCommand);
  ZolEngine::Escape();  // the first command is activated once more
  EXPECT_TRUE(GetSelectionMode() == 0 && !CanChangeSelectionMode());
  start(ZolExclusiveCommand);
  ZolEngine::Escape();
  EXPECT_TRUE(GetSelectionMode() == 1 && CanChangeSelectionMode());

  std::remove((directory + "/DraftingSession.txt").c_str());

  // Without the repository there is no mode to read, so only the availability of the header is
  // checked. It has to go off and on all the same.
  ZolRepositories::SetAvailable("DraftingSession", false);
  start(ZolExclusiveCommand);
  EXPECT_FALSE(CanChangeSelectionMode());
  ZolEngine::Escape();
  EXPECT_TRUE(CanChangeSelectionMode());
}

TEST_F(CommandBlocks, GhostStatesAreStatesOfTheirCommand)
{
  const ZolIQelContextSpecific_var context = view;
  // Both kinds of state are made by helpers and not by the command itself. The test shows that
  // they still run its actions and take part in its transitions.
  const auto graph = [&context](TestCommand& command) {
    ZolDialogState* const first = context->CreateState(&command, "First");
    ZolDialogState* const second = ZolQelStateWithGhost::AddStateWithGhost(&command, "Second");
    first->SetEnterAction(command.Do("enter"));
    first->SetLeaveAction(command.Do("leave"));
    auto* const press = command.Add(new ZolIndicationAgent("Press"));
    first->AddDialogAgent(press);
    command.AddTransition(first, second, command.IsOutputSetCondition(press));
  };
  TestCommand* const command = TestCommand::Start("Ghost", graph);
  EXPECT_EQ("First", command->GetCurrentState()->GetResourceID());
  // Removes what the start has logged, so that the click must account for exactly one entry.
  TestCommand::log.clear();
  ZolViewerDriver::Click(InFreeSpace);
  EXPECT_EQ(std::vector<std::string>{"leave"}, TestCommand::log);
  EXPECT_EQ("Second", command->GetCurrentState()->GetResourceID());

  // Without a command there is no state to return, and the null pointer is reported in the log.
  EXPECT_FALSE(ZolQelStateWithGhost::AddStateWithGhost(nullptr, "Nowhere"));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
}

TEST_F(CommandBlocks, IndicationsComeFromTheWantedPlacesOnly)
{
  struct {
    unsigned int style;
    // Style 1 takes points in free space, 2 takes points on elements, 3 takes both and 4 takes
    // neither.
    bool inFreeSpace, onElement;
  } const cases[] = {{1, true, false}, {2, false, true}, {3, true, true}, {4, false, false}};
  for (const auto& [style, inFreeSpace, onElement] : cases) {
    SCOPED_TRACE(style);
    ZolQelIndicationAgent* agent = nullptr;
    TestCommand::Start("Indicate", [&agent, style](TestCommand& command) {
      agent = command.Add(new ZolQelIndicationAgent("Point", style));
      agent->SetCursorType(ZolQelIndicationAgent::OwnCursor);
      command.GetInitialState()->AddDialogAgent(agent);
    });
    // This value is refused with a log entry, and the cursor set before stays: the loop below
    // still expects "CursorOK".
    agent->SetCursorType(0x81);
    EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));

    // The first pair is spelled out because the type of the list is deduced from it; the second
    // pair then converts to that type.
    for (const auto& [point, wanted] : {std::pair(InFreeSpace, inFreeSpace), {OnLine, onElement}}) {
      EXPECT_EQ(wanted ? "CursorOK" : "", GetCursor(point));
      // The turn is still open when the output of the agent is read.
      const ZolEngine::Turn turn;
      ZolViewerDriver::Click(point);
      EXPECT_EQ(wanted, agent->IsOutputSet());
    }
    ZolEngine::Escape();
    EXPECT_EQ("", GetCursor());
  }
}

TEST_F(CommandBlocks, TheCommandFillsTheMenuOfARightClick)
{
  class WithMenu : public TestCommand {
  public:
    using TestCommand::TestCommand;
    // Answers only the request for a contextual menu and leaves any other to the base class. The
    // item is added to the menu that the notification carries, so there is no object to return.
    void* SendCommandSpecificObject(const char* className, ZolNotification* notification) override
    {
      if (className != ZolDlgContextualMenu::ClassName())
        return TestCommand::SendCommandSpecificObject(className, notification);
      new ZolDlgPushItem(static_cast<ZolContext*>(notification)->GetContextualMenu(), "Flip");
      return nullptr;
    }
  };
  {
    const ZolEngine::Turn turn;
    new WithMenu("WithMenu", [](TestCommand& command) {
      auto* const agent = command.Add(new ZolDrwContextualMenuAgent("CtxMenuAgent", 0x10, ZolOwnedCommand));
      command.GetInitialState()->AddDialogAgent(agent);
    });
  }
  for (const ZolMathPoint2D& point : {OnLine, InFreeSpace}) {
    const ZolDlgContextualMenu* const menu = ZolViewerDriver::RightClick(point);
    ASSERT_TRUE(menu && menu->GetChildCount() == 1);
    EXPECT_EQ("Flip", menu->GetChildFromChildNumber(0)->GetName());
  }
}

TEST_F(CommandBlocks, AMenuIsAskedForByItsNameWhereverThatIsWritten)
{
  // A copy in a string has an address of its own. A command that compared the pointers of the
  // names instead of their characters would not recognise the request.
  const std::string name = "ZolDlgContextualMenu";
  for (const char* const command :
       {"ZolDrwChamferDimCmd", "ZolAreaFillCreationCmd", "ZolDrwCoordDimCmd", "ZolQelClipViewClipCmd"}) {
    ZolCommand* const asked = ZolEngine::Start(command);
    ASSERT_TRUE(asked) << command;
    ZolDlgContextualMenu* const menu = ZolViewerDriver::Menu();
    ZolContext question(nullptr, nullptr, menu);
    // The commands must hand back the very menu they were given, with items added to it.
    EXPECT_EQ(menu, asked->SendCommandSpecificObject(name.c_str(), &question)) << command;
    EXPECT_LT(0, menu->GetChildCount()) << command;
    ZolViewerDriver::CloseMenu();
    ZolEngine::Escape();
  }
}

TEST_F(CommandBlocks, AClickLoadsMoreOfAProduct)
{
  const auto part = ZolTake(new ZolPartElement("Part", {"PLMIRepresentationLoadMode"}));
  const ZolPathElement path = MakePath({drawing, sheet, view, part});
  struct {
    int isAutomatic;
    unsigned int mode;
    const char* cursor;
    // With the automatic switch on, the part stays at load mode 1. With it off, the click loads
    // more: filter mode 2 leads to 3, and filter mode 1 leads to 2.
    int loaded;
  } const cases[] = {{1, 2, "", 1}, {0, 2, "CursorVisuMode.png", 3}, {0, 1, "CursorVisuMode.png", 2}};
  for (const auto& [isAutomatic, mode, cursor, loaded] : cases) {
    ZolSettingRepository::GetRepository("Assembly")->WriteAttr("autoSwitchMode", &isAutomatic);
    // Brings the part back to the mode all cases start from, as it is shared by them.
    part->ChangeLoadMode(1);
    ZolPathElementAgent* agent = nullptr;
    // `mode = mode` makes a variable of its own, since a structured binding cannot be captured by
    // name before C++20.
    TestCommand::Start("Load", [&agent, mode = mode](TestCommand& command) {
      agent = command.Add(new ZolPathElementAgent("WorkModeAgent"));
      agent->SetFilter(ZolTake(new ZolQelChangeRepModeFilter(mode)));
      command.GetInitialState()->AddDialogAgent(agent);
    });
    ZolViewerDriver::HoverOn(&path, {});
    EXPECT_EQ(cursor, GetCursor());
    ZolViewerDriver::ClickOn(&path, {});
    // The click is used up by the loading and does not count as a pick of the path.
    EXPECT_FALSE(agent->IsOutputSet());
    int now = 0;
    part->GetLoadMode(now);
    EXPECT_EQ(loaded, now);
    ZolViewerDriver::HoverOn(&path, {});
    EXPECT_EQ("", GetCursor());
  }
}

TEST_F(CommandBlocks, WhatIsDoneOutsideOfTransitionsIsAStepOfItsOwn)
{
  ZolMsgCatalog::SetText("Moves", "Move.UndoTitle", "Move");
  // A command is running, but the line is added by the test and not by one of its transitions. The
  // step therefore has to be made by the call to Create, under the title from the catalog.
  TestCommand::Start("Local");
  {
    const ZolEngine::Turn turn;
    AddLine(view, {0, 20}, {50, 20});
    EXPECT_EQ(S_OK, ZolQelCreateLocalUndo::Create("Moves", "Move.UndoTitle"));
  }
  EXPECT_EQ("[Move]", GetUndoTitles());
}

TEST_F(CommandBlocks, TheDummyCommandEndsAtOnce)
{
  {
    const ZolEngine::Turn turn;
    new ZolQelDummyCmd;
  }
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}

TEST_F(CommandBlocks, PointsInABrokenViewAreMovedByTheBreak)
{
  const ZolPathElement path = MakePath({drawing, sheet, view});
  const ZolMathTransformation2D moved(ZolMathVector2D(-30, 5));
  // The cast gives both entries of the list the same pointer type, without which `auto` could not
  // be deduced.
  for (const auto* transformation : {&moved, static_cast<const ZolMathTransformation2D*>(nullptr)}) {
    const ZolQozCoordConverterBrokenView converter(path, transformation);
    ZolMathPoint2D point(40, 10);
    converter.LeafToTop(point);
    // Without a transformation (40, 10) lands at (140, 60), so the view adds (100, 50). The break
    // adds (-30, 5) to that, which gives (110, 65). TopToLeaf must undo both.
    EXPECT_EQ(transformation ? ZolMathPoint2D(110, 65) : ZolMathPoint2D(140, 60), point);
    converter.TopToLeaf(point);
    EXPECT_EQ(ZolMathPoint2D(40, 10), point);
  }
}
