/*
 * Checks when a state command changes state, in which order its conditions and actions run and how
 * long an agent's value lasts. Builders passed to Start make the graph, with conditions and
 * actions that write their name to a log; a test then accepts an agent in a turn and compares the
 * log with the order it expects. Because a starting command logs too, tests call TakeLog before
 * the part they examine. The last group nests one command as an agent in another, to check how the
 * end of the inner one reaches its owner.
 */
#include "EngineTest.h"

namespace {

class TransitionTest : public EngineTest {
protected:
  static Lines GetTrace() { return ZolEngine::GetTrace(); }
  // Needs an active command that is a TestCommand; after a transition that ends the command it
  // cannot be used.
  static std::string GetState()
  {
    return static_cast<TestCommand*>(ZolEngine::GetActiveCommand())
        ->GetCurrentState()
        ->GetResourceID()
        .Text();
  }
  // The turn closes before this returns, so the transitions caused by the agent have been made
  // when the caller looks at the state.
  static void Accept(ZolDialogAgent* agent)
  {
    const ZolEngine::Turn turn;
    agent->Accept();
  }

  ZolDialogAgent* agent = nullptr;
  ZolDialogAgent* other = nullptr;
};

TEST_F(TransitionTest, AreTriedInOrderAndEachConditionRunsEachTime)
{
  Start("Test", [this](TestCommand& command) {
    ZolDialogState* const one = command.GetInitialState("One");
    ZolDialogState* const two = command.AddDialogState("Two");
    one->AddDialogAgent(agent = command.Add(new ZolDialogAgent("Agent")));
    two->AddDialogAgent(agent);
    // The same condition object stands in two transitions, and "shared" is logged twice because
    // its answer is not kept from one to the next.
    ZolDiaCondition* const refuses = command.When("shared", false);
    one->SetLeaveAction(command.Do("leave"));
    two->SetEnterAction(command.Do("enter"));
    // The first part is false, so the second is not evaluated and "never asked" stays out of the
    // log.
    command.AddTransition(one, two, command.AndCondition(refuses, command.When("never asked")));
    // The null part is skipped, and although "first" answers false, "then" still runs and the
    // transition is made.
    command.AddTransition(one, two, command.OrCondition(refuses, command.IsOutputSetCondition(agent)),
                          command.AndAction(nullptr, command.Do("first", false), command.Do("then")));
    command.AddTransition(one, nullptr, command.When("too late"));
  });
  TakeLog();
  Accept(agent);
  // The order is conditions, the transition's actions, leaving the old state, entering the new
  // one. "too late" is absent because the scan stops at the transition that fires.
  EXPECT_EQ((Lines{"shared", "shared", "first", "then", "leave", "enter"}), TakeLog());
  EXPECT_EQ("Two", GetState()) << "a value survives, but fires nothing in the state just entered";
  EXPECT_EQ(Lines{"Test: One -> Two (Agent)"}, GetTrace());
}

TEST_F(TransitionTest, ARefusedActionLeavesEverythingAsItIs)
{
  Start("Test", [this](TestCommand& command) {
    ZolDialogState* const state = command.GetInitialState("One");
    state->AddDialogAgent(agent = command.Add(new ZolDialogAgent("Agent")));
    state->SetLeaveAction(command.Do("leave"));
    // When this action refuses, the state is not left and no leave action runs. The scan also
    // stops here, so the next transition is not tried although its condition would hold.
    command.AddTransition(state, nullptr, command.IsOutputSetCondition(agent), command.Do("refuses", false));
    command.AddTransition(state, nullptr, command.When("too late"));
  });
  TakeLog();
  Accept(agent);
  EXPECT_EQ(Lines{"refuses"}, TakeLog());
  // The value is withdrawn with the refusal. If it stayed set, a new answer could not be told from
  // the old one.
  EXPECT_FALSE(agent->IsOutputSet()) << "the user tries again";
  EXPECT_EQ(Lines(), GetTrace());
  ZolEngine::RunPending();
  EXPECT_EQ(Lines(), TakeLog()) << "a mark has one scan";
}

TEST_F(TransitionTest, WithoutConditionFiresAtOnceWhateverItsActionAnswers)
{
  TestCommand* const command = Start("Test", [this](TestCommand& command) {
    ZolDialogState* const one = command.GetInitialState("One");
    ZolDialogState* const two = command.AddDialogState("Two");
    one->AddDialogAgent(agent = command.Add(new ZolDialogAgent("Agent")));
    two->AddDialogAgent(agent);
    command.AddTransition(one, one);  // waits for a condition
    // Having no condition, this fires during the start, before any agent is valued. The false from
    // its action does not hold it back, unlike in a transition with a condition.
    command.AddTransition(one, two, nullptr, command.Do("nothing to do", false));
  });
  EXPECT_EQ((Lines{"BuildGraph", "Activate 0", "nothing to do"}), TakeLog());
  EXPECT_EQ("Two", GetState());
  EXPECT_EQ(command, ZolEngine::GetActiveCommand());
}

TEST_F(TransitionTest, ConditionsAloneLeadOutOfAStateWithoutAgents)
{
  bool ready = false;
  TestCommand* const command = Start("Test", [&](TestCommand& command) {
    command.AddTransition(command.GetInitialState(), nullptr, command.When([&] { return ready; }));
  });
  // The condition reads this variable by reference, but changing it marks no agent, so RunPending
  // finds no reason to evaluate the condition again.
  ready = true;
  ZolEngine::RunPending();
  EXPECT_EQ(command, ZolEngine::GetActiveCommand()) << "nothing has asked again";
  // Laid over the first command and then cancelled, it makes that one resume, and resuming asks
  // the conditions anew.
  Start("Above", nullptr, ZolSharedCommand);
  ZolEngine::Escape();
  EXPECT_FALSE(ZolEngine::GetActiveCommand()) << "asked when it is resumed";
}

TEST_F(TransitionTest, ActionsAcceptAgentsOfTheNextState)
{
  Start("Test", [this](TestCommand& command) {
    ZolDialogState* const one = command.GetInitialState("One");
    ZolDialogState* const two = command.AddDialogState("Two");
    ZolDialogState* const three = command.AddDialogState("Three");
    one->AddDialogAgent(agent = command.Add(new ZolDialogAgent("Agent")));
    two->AddDialogAgent(other = command.Add(new ZolDialogAgent("Other")));
    three->AddDialogAgent(agent);
    const auto acceptOther = [this] { return other->Accept(), true; };
    // Accepts "Other" while "One" is still current. The mark lasts into "Two", so the next
    // transition fires in the same turn and the state becomes "Three".
    command.AddTransition(one, two, command.IsOutputSetCondition(agent), command.Do(acceptOther));
    command.AddTransition(two, three, command.IsLastModifiedAgentCondition(other));
    // The value of agent was used by the first action, so it does not fire here although "Three"
    // lists the agent. Otherwise the command would have ended.
    command.AddTransition(three, nullptr, command.IsOutputSetCondition(agent));
  });
  Accept(agent);
  EXPECT_EQ("Three", GetState());
  // The agent is marked, yet "Three" does not list it, so no transition is tried on its account.
  Accept(other);
  EXPECT_EQ("Three", GetState()) << "marked, but not in the current state";
}

/** The element is picked in the first state, and used by the action that follows the question. */
TEST_F(TransitionTest, AValueCountsUntilAnActionHasRun)
{
  ZolPathElementAgent* pick = nullptr;
  bool asks = false;
  Start("Test", [&](TestCommand& command) {
    ZolDialogState* const one = command.GetInitialState("One");
    ZolDialogState* const question = command.AddDialogState("Question");
    ZolDialogState* const two = command.AddDialogState("Two");
    one->AddDialogAgent(pick = command.Add(new ZolPathElementAgent("Pick")));
    question->AddDialogAgent(agent = command.Add(new ZolDialogAgent("Answer")));
    two->AddDialogAgent(other = command.Add(new ZolDialogAgent("Other")));
    // Has no action, so a pick passes through it still set. While asks is false the condition
    // fails, and the pick is lost when its turn ends.
    command.AddTransition(one, question, command.AndCondition(command.IsOutputSetCondition(pick),
                                                              command.When([&] { return asks; })));
    // Reads an agent of the first state two states later. Once this action has led on to "Two",
    // the pick counts as used and is reset.
    command.AddTransition(question, two, command.IsOutputSetCondition(agent),
                          command.Do([&] { return pick->IsOutputSet() && pick->GetValue(); }));
  });
  viewer.Click(pathA);
  EXPECT_FALSE(pick->IsOutputSet()) << "no transition has taken it";
  asks = true;
  viewer.Click(pathB);
  EXPECT_EQ("Question", GetState());
  Accept(agent);
  EXPECT_EQ("Two", GetState());
  EXPECT_FALSE(pick->IsOutputSet());
}

/** Neither an option nor a refused answer makes the user pick again. */
TEST_F(TransitionTest, AValueCountsUntilAnActionHasLedOn)
{
  ZolDialogAgent *pick = nullptr, *option = nullptr;
  bool refuses = true;
  Start("Test", [&](TestCommand& command) {
    ZolDialogState* const one = command.GetInitialState("One");
    ZolDialogState* const question = command.AddDialogState("Question");
    ZolDialogState* const two = command.AddDialogState("Two");
    one->AddDialogAgent(pick = command.Add(new ZolDialogAgent("Pick")));
    question->AddDialogAgent(agent = command.Add(new ZolDialogAgent("Answer")));
    question->AddDialogAgent(option = command.Add(new ZolDialogAgent("Option")));
    two->AddDialogAgent(other = command.Add(new ZolDialogAgent("Other")));
    command.AddTransition(one, question, command.IsOutputSetCondition(pick));
    // This action runs but leads back to the same state, so it uses up its own option and leaves
    // the pick alone.
    command.AddTransition(question, question, command.IsOutputSetCondition(option), command.Do("option"));
    // Needs both values at once. The first answer is refused and must be given again, while the
    // pick survives; that is why accepting just the answer a second time is enough.
    command.AddTransition(
        question, two, command.AndCondition(command.IsOutputSetCondition(pick), command.IsOutputSetCondition(agent)),
        command.Do([&] { return !refuses; }));
  });
  Accept(pick);
  Accept(option);
  Accept(agent);
  EXPECT_EQ("Question", GetState());
  refuses = false;
  Accept(agent);
  EXPECT_EQ("Two", GetState());
  EXPECT_FALSE(pick->IsOutputSet());
}

TEST_F(TransitionTest, MethodsGetTheirDataOrTheNotificationOfTheValuedAgent)
{
  class Command : public ZolStateCommand {
  public:
    Command() : ZolStateCommand("Test") {}
    void BuildGraph() override
    {
      agent = new ZolDialogAgent("Agent");
      GetInitialState()->AddDialogAgent(agent);
      // Tried first, and its condition holds just for a ZolKeybdEvent. The action has no data of
      // its own, so Take receives the notification.
      AddTransition(GetInitialState(), GetInitialState(), IsLastModifiedAgentCondition(agent, "ZolKeybdEvent"),
                    Action(&Command::Take));
      // Reached when the agent is accepted without that event. Take gets the address of own, and
      // TakeNothing then refuses the whole action.
      AddTransition(GetInitialState(), GetInitialState(), IsOutputSetCondition(agent),
                    AndAction(Action(&Command::Take, &own), Action(&Command::TakeNothing)));
    }
    // The agent was made with a plain new rather than handed to a helper, so the command asks for
    // its destruction itself.
    ~Command() override { agent->RequestDelayedDestruction(); }
    unsigned char Take(void* data) { return taken = data, true; }
    unsigned char TakeNothing() { return false; }
    ZolDialogAgent* agent = nullptr;
    int own = 0;
    void* taken = nullptr;
  };
  auto* const command = new Command;
  // The command was constructed outside a turn, so its graph is built here. Before this call the
  // agent pointer is still null.
  ZolEngine::RunPending();
  const auto key = ZolTake(new ZolKeybdEvent(7, 0));
  {
    const ZolEngine::Turn turn;
    command->agent->Accept(key);
  }
  // The handle is turned into a plain pointer first, because taken holds the bare address of the
  // event.
  EXPECT_EQ(static_cast<ZolKeybdEvent*>(key), command->taken);
  EXPECT_FALSE(command->agent->IsOutputSet()) << "it repeats";
  EXPECT_TRUE(command->agent->GetNotification()) << "readable until the next value";
  Accept(command->agent);
  EXPECT_EQ(&command->own, command->taken);
  EXPECT_FALSE(command->agent->IsOutputSet()) << "also when its action has refused";
}

TEST_F(TransitionTest, AnEndlessGraphIsStoppedWithAnError)
{
  // Both transitions lack a condition and lead to each other, so starting would switch states
  // without end. The engine gives up, and Start returns null.
  EXPECT_FALSE(Start("Test", [](TestCommand& command) {
    ZolDialogState* const other = command.AddDialogState("Other");
    command.AddTransition(command.GetInitialState(), other);
    command.AddTransition(other, command.GetInitialState());
  }));
  // Looks for the logged error, which is the expected result here.
  EXPECT_TRUE(ZolCheckLog::Expect("", "Endless graph"));
}

// ---- a state command as an agent

class InnerCommandTest : public TransitionTest {
protected:
  InnerCommandTest()
  {
    Start("outer", [this](TestCommand& command) {
      outer = &command;
      // Marks the lines of the outer command, since both write to the same log and their order is
      // what the tests compare.
      command.prefix = "outer ";
      inner = command.Add(new TestCommand("inner", [this](TestCommand& command) {
        ZolDialogState* const one = command.GetInitialState("One");
        ZolDialogState* const two = command.AddDialogState("Two");
        for (ZolDialogState* state : {one, two}) {
          state->SetEnterAction(command.Do("enter"));
          state->SetLeaveAction(command.Do("leave"));
        }
        one->AddDialogAgent(pick = command.Add(new ZolPathElementAgent("Pick")));
        two->AddDialogAgent(agent = command.Add(new ZolDialogAgent("Done")));
        command.AddTransition(one, two, command.IsOutputSetCondition(pick));
        command.AddTransition(two, nullptr, command.IsOutputSetCondition(agent), command.Do("done"));
        // Tried after the transition to the end, so it is reached in a scan of "Two" when "Done"
        // has no value. Going to the cancel state ends the command without valuing it.
        command.AddTransition(two, command.GetCancelState(), command.When("cancelled"));
      }));
      ZolDialogState* const state = command.GetInitialState("Outer");
      state->AddDialogAgent(inner);
      state->AddDialogAgent(other = command.Add(new ZolDialogAgent("Other")));
      // Returns to the same state, so the inner command can be used again after it has ended.
      command.AddTransition(state, state, command.IsOutputSetCondition(inner), command.Do("inner has ended"));
      command.AddTransition(state, nullptr, command.IsOutputSetCondition(other));
    });
  }
  TestCommand *outer = nullptr, *inner = nullptr;
  ZolPathElementAgent* pick = nullptr;
};

TEST_F(InnerCommandTest, FiresItsOwnTransitionsAndIsValuedForItsOwner)
{
  // The owner is activated before the graph of the inner command is built, and the inner one
  // enters its first state last.
  EXPECT_EQ((Lines{"BuildGraph", "outer Activate 0", "BuildGraph", "Activate 0", "enter"}), TakeLog());
  EXPECT_EQ(outer, inner->GetCallingCommand());
  viewer.Click(pathA);
  EXPECT_EQ((Lines{"leave", "enter"}), TakeLog());
  Accept(agent);
  // The inner command finishes completely, its Cancel included, before the action of its owner
  // runs.
  EXPECT_EQ((Lines{"done", "leave", "Cancel 0", "outer inner has ended"}), TakeLog());
  EXPECT_EQ("One", std::string(inner->GetCurrentState()->GetResourceID()));
  // After its end the inner command stands at "One" without having run the enter action. This
  // click does that first and then counts as the pick, which gives enter, leave, enter.
  viewer.Click(pathB);
  EXPECT_EQ((Lines{"enter", "leave", "enter"}), TakeLog()) << "entered again with the event";
}

TEST_F(InnerCommandTest, CancelledByItselfItIsNotValuedAndWaitsAgain)
{
  viewer.Click(pathA);
  TakeLog();
  // Marking the agent and then clearing its value causes a scan in which its value condition
  // fails, which lets the cancelling transition have its turn.
  agent->SetValuation();
  agent->InitializeAcquisition();  // marked without a value
  ZolEngine::RunPending();
  // Cancel gets 1 here, against 0 for a normal end, and the action "inner has ended" of the owner
  // does not appear.
  EXPECT_EQ((Lines{"cancelled", "leave", "Cancel 1"}), TakeLog());
  EXPECT_EQ(ZolDialogAgent::Waiting, inner->GetValuationState());
  EXPECT_EQ("One", std::string(inner->GetCurrentState()->GetResourceID()));
}

TEST_F(InnerCommandTest, EndsWithItsOwner)
{
  TakeLog();
  Accept(other);
  // The inner command leaves its state and is cancelled first, while its owner still exists.
  EXPECT_EQ((Lines{"leave", "Cancel 0", "outer Cancel 0"}), TakeLog());
}

}  // namespace
