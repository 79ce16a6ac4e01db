/*
 * Starts, suspends, resumes and ends commands, and compares the notes they leave in a shared log,
 * in order, with what is expected. Requests made while a ZolEngine::Turn is in scope are carried
 * out when the outermost turn closes, which is why many steps sit in a block of their own. In the
 * log, "Activate 0" is a start and "Activate 1" a resumption; "Cancel 0" follows a transition to
 * no state, "Cancel 1" an escape or a request, and "Cancel 2" an end forced by another command.
 */
#include "EngineTest.h"

namespace {

class CommandLifeTest : public EngineTest {
protected:
  /** Waits in its first state until "Go" is accepted. */
  static void Wait(TestCommand& command)
  {
    auto* const go = command.Add(new ZolDialogAgent("Go"));
    ZolDialogState* const state = command.GetInitialState("Waiting");
    // Go looks this agent up as number 0 of the state, so it must be the first one added.
    state->AddDialogAgent(go);
    state->SetEnterAction(command.Do("enter"));
    state->SetLeaveAction(command.Do("leave"));
    // The null target ends the command; the action runs before the state's leave action, hence
    // "go", "leave", "Cancel 0".
    command.AddTransition(state, nullptr, command.IsOutputSetCondition(go), command.Do("go"));
    command.AddTransition(state, command.GetCancelState(), command.When("stops?", false));
  }
  static void Go(TestCommand* command)
  {
    // Closes on return, so callers see the outcome at once, unless they hold a turn of their own.
    const ZolEngine::Turn turn;
    command->GetCurrentState()->GetAgent(0)->Accept();
  }
  static Lines GetRunning()
  {
    ZolListPtrZolBaseUnknown commands;
    ZolEngine::GetRunningCommands(commands);
    Lines names;
    for (ZolBaseUnknown* command : commands)
      names.push_back(static_cast<ZolCommand*>(command)->GetName().Text());
    return names;
  }
};

TEST_F(CommandLifeTest, EndsByTransitionByEscapeAndByRequest)
{
  const Lines start{"BuildGraph", "Activate 0", "enter"};

  Go(Start("Test", Wait));
  EXPECT_EQ((start + Lines{"go", "leave", "Cancel 0"}), TakeLog());

  Start("Test", Wait);
  ZolEngine::Escape();
  EXPECT_EQ((start + Lines{"leave", "Cancel 1"}), TakeLog());

  TestCommand* const command = Start("Test", Wait);
  {
    const ZolEngine::Turn turn;
    command->RequestDelayedDestruction();
    // A second request changes nothing: a single "Cancel 1" follows, and the acceptance below
    // produces no "go".
    command->RequestDelayedDestruction();
    Go(command);  // too late
    EXPECT_EQ(start, TakeLog()) << "it ends with the turn";
  }
  EXPECT_EQ((Lines{"leave", "Cancel 1"}), TakeLog());
  EXPECT_EQ(0, ZolLiveObjects::Count(ZolStateCommand::ClassName()));
}

TEST_F(CommandLifeTest, NeverRunsWhenItAsksForItsEndBeforeItsStart)
{
  {
    const ZolEngine::Turn turn;
    (new TestCommand("Test", Wait))->RequestDelayedDestruction();
    auto* const agent = new TestCommand("Test", Wait, ZolOwnedCommand);  // whatever asks to start it
    agent->RequestStatusChange(1);
    agent->RequestDelayedDestruction();
  }
  EXPECT_EQ(Lines(), TakeLog());
}

TEST_F(CommandLifeTest, NeverRunsWhenItGoesWithTheCommandThatItReplaces)
{
  TestCommand* const first = Start("first");
  TakeLog();
  {
    const ZolEngine::Turn turn;
    auto* const second = new TestCommand("second");
    // Runs while first is being ended to make room for second. The copy of the pointer is needed:
    // second is declared after turn, so the variable is gone by the time the turn closes.
    first->onCancel = [second] { second->RequestDelayedDestruction(); };
  }
  EXPECT_EQ(Lines{"Cancel 2"}, TakeLog());
  EXPECT_EQ(Lines(), GetRunning());
}

TEST_F(CommandLifeTest, StartsAnOwnedCommandOnRequestOnly)
{
  TestCommand* const command = Start("Test", Wait, ZolOwnedCommand);
  EXPECT_EQ(Lines(), TakeLog());
  command->RequestStatusChange(1);
  ZolEngine::RunPending();
  EXPECT_EQ((Lines{"BuildGraph", "Activate 0", "enter"}), TakeLog());
  EXPECT_EQ(3, command->GetStartMode());
}

TEST_F(CommandLifeTest, ExclusiveCommandsEndTheOthersSharedOnesSuspendThem)
{
  TestCommand* const first = Start("first", Wait);
  // Set after the start, so only later notes of first carry it.
  first->prefix = "1 ";
  TakeLog();
  TestCommand* const second = Start("second", Wait, ZolSharedCommand);
  EXPECT_EQ((Lines{"1 Desactivate", "BuildGraph", "Activate 0", "enter"}), TakeLog());
  EXPECT_EQ((Lines{"first", "second"}), GetRunning());

  Go(second);
  EXPECT_EQ((Lines{"go", "leave", "Cancel 0", "1 Activate 1"}), TakeLog());

  Start("third", Wait, ZolSharedCommand);
  TakeLog();
  // The running commands end from the top down, third before first, and only then does fourth
  // build its graph.
  Start("fourth", Wait);
  EXPECT_EQ((Lines{"leave", "Cancel 2", "1 leave", "1 Cancel 2", "BuildGraph", "Activate 0", "enter"}),
            TakeLog());
  EXPECT_EQ(Lines{"fourth"}, GetRunning());
}

TEST_F(CommandLifeTest, SuspendedCommandsStillHearTheirPanels)
{
  TestCommand* const first = Start("first", Wait);
  first->prefix = "1 ";
  Start("second", Wait, ZolSharedCommand);
  TakeLog();
  // Although suspended, first accepts and makes its transition; the command above it ends before
  // first leaves its state.
  Go(first);
  EXPECT_EQ((Lines{"1 go", "leave", "Cancel 2", "1 leave", "1 Cancel 0"}), TakeLog());
}

TEST_F(CommandLifeTest, RepeatsItselfAfterItsNormalEndOnly)
{
  TestCommand* const command = Start("Test", Wait);
  command->SetRepeatMode(1);
  TakeLog();
  ZolDialogAgent* const agent = command->GetCurrentState()->GetAgent(0);
  Go(command);
  // There is no second "BuildGraph": the graph is reused, so agent is still valid, and its output
  // must be cleared or the transition would be due again at once.
  EXPECT_EQ((Lines{"go", "leave", "Cancel 0", "Activate 0", "enter"}), TakeLog());
  EXPECT_FALSE(agent->IsOutputSet());
  ZolEngine::Escape();
  EXPECT_EQ((Lines{"leave", "Cancel 1"}), TakeLog());
}

/** Does its work when it is activated, and starts another command before it goes. */
class PlainCommand : public ZolCommand {
public:
  PlainCommand() : ZolCommand("Plain", ZolExclusiveCommand) {}
  // The failed return code is what puts "Invalid return code" into the check log, which the test
  // has to expect.
  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    next = new TestCommand("next", nullptr, ZolSharedCommand);
    RequestDelayedDestruction();
    return ZolStatusChangeFailed;
  }
  // Static, because the command itself is gone when the test looks at its successor.
  static inline TestCommand* next = nullptr;
};

TEST_F(CommandLifeTest, AfterACommandOnlyWhatIsSelectedStaysHighlighted)
{
  TestCommand* const below = Start("Below", &Wait);
  editor->GetHSO()->AddElement(pathA);
  Start("Above", nullptr, ZolSharedCommand);
  ZolEngine::Escape();
  EXPECT_EQ(1, editor->GetHSO()->GetSize()) << "the command below still shows it";
  // Once below ends, HSO falls back to what CSO holds: pathA goes and pathB takes its place.
  editor->GetCSO()->AddElement(pathB);
  Go(below);
  EXPECT_EQ(1, editor->GetHSO()->GetSize());
  EXPECT_EQ(0, editor->GetHSO()->Locate(pathB));
}

TEST_F(CommandLifeTest, PlainCommandsHandOverToTheOnesTheyStart)
{
  {
    const ZolEngine::Turn turn;
    new PlainCommand;
  }
  EXPECT_EQ(Lines{"next"}, GetRunning());
  EXPECT_EQ(3, PlainCommand::next->GetStartMode());
  EXPECT_TRUE(ZolCheckLog::Expect("", "Invalid return code")) << "a failed activation is noted";
}

TEST_F(CommandLifeTest, ACommandThatCannotGoOnAfterAnotherOneEnds)
{
  class Tired : public TestCommand {
  public:
    Tired() : TestCommand("Tired", Wait) {}
    // Type 0 is the first start; a later activation fails, so the escape from the command above
    // ends this one too instead of resuming it.
    ZolStatusChangeRC Activate(ZolCommand*, ZolNotification* n) override
    {
      const bool isFirst = static_cast<ZolStateActivateNotification*>(n)->GetType() == 0;
      return isFirst ? ZolStatusChangeDone : ZolStatusChangeFailed;
    }
  };
  TestCommand::Start<Tired>();
  Start("Above", Wait, ZolSharedCommand);
  EXPECT_EQ((Lines{"Tired", "Above"}), GetRunning());
  ZolEngine::Escape();
  EXPECT_EQ(Lines(), GetRunning());
  EXPECT_TRUE(ZolCheckLog::Expect("", "Invalid return code"));
}

TEST_F(CommandLifeTest, BoxesAndPanelsDieOnceHoweverOftenTheyAreAsked)
{
  class Panel : public ZolCommand {
  public:
    explicit Panel(ZolCommand* father) : ZolCommand(father, "Panel") {}
    void BeforeDeletion() override
    {
      // Asks once more while already being deleted, which must not lead to a second "gone".
      RequestDelayedDestruction();
      TestCommand::log.push_back("gone");
    }
  };
  TestCommand* const command = Start("Test", Wait);
  TakeLog();
  {
    const ZolEngine::Turn turn;
    auto* const panel = new Panel(command);
    panel->RequestDelayedDestruction();
    ZolCommandDeletion(panel);
    EXPECT_EQ(command, panel->GetFather());
    EXPECT_EQ(Lines(), TakeLog());
  }
  EXPECT_EQ(Lines{"gone"}, TakeLog());
}

}  // namespace
