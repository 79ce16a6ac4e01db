/*
 * Hands the engine null, foreign and self-referring arguments, releases objects that others still
 * point to and throws from an action, then checks that the engine remains usable. The first test
 * runs a table of calls, in which a refusal shows both in the call's result and as one entry in
 * ZolCheckLog. The other two start a command, disturb it inside a ZolEngine::Turn and look at the
 * active command after the turn's scope has closed, because marked agents and queued notifications
 * are handled by then.
 */
#include "EngineTest.h"
#include "ZolUndoRequest.h"

namespace {

class RobustnessTest : public EngineTest {};

TEST_F(RobustnessTest, BadArgumentsAreOneFailedCheckAndChangeNothing)
{
  TestCommand* const command = Start("Test", [](TestCommand& command) {
    command.GetInitialState()->AddDialogAgent(command.Add(new ZolDialogAgent("Never")));
  });
  // Exists to supply a state that belongs to another command than the one under test. It has to be
  // destroyed by hand at the end of the test.
  TestCommand* const foreign = Start("Foreign", nullptr, ZolOwnedCommand);
  ZolDialogState* const state = command->GetInitialState();
  // The lambdas of the table capture these locals by reference, so they must be declared outside
  // the loop that runs the calls.
  ZolDialogAgent agent;
  ZolPathElementAgent pick;
  ZolAgentSet set;
  ZolNotification notification;
  ZolPathElement path(a);
  ZolSO objects;
  void* out = nullptr;
  const auto nothing = [] {};

  // A row's function returns true when the object is unchanged after the refused call. Where no
  // effect can be read back, the comma operator makes it return true, and the row then rests on
  // the log count alone.
  const std::vector<std::pair<const char*, std::function<bool()>>> calls{
      {"a transition from nowhere", [&] { return !command->AddTransition(nullptr, state); }},
      {"one to a foreign state", [&] { return !command->AddTransition(state, foreign->GetInitialState()); }},
      {"a foreign state", [&] { return !command->AddDialogState(foreign->GetInitialState()); }},
      {"no agent", [&] { return state->AddDialogAgent(nullptr), state->GetAgentCount() == 1; }},
      {"the command as its own agent",
       [&] { return state->AddDialogAgent(command), state->GetAgentCount() == 1; }},
      {"a condition on no agent", [&] { return !command->IsOutputSetCondition(nullptr)->IsTrue({}); }},
      {"a missing part of a condition",
       [&] { return !command->AndCondition(nullptr, command->IsOutputSetCondition(&agent))->IsTrue({}); }},
      {"a condition without method", [&] { return !command->Condition(nullptr)->IsTrue({}); }},
      {"no client", [&] { return command->AddCSOClient(nullptr), true; }},
      {"no member", [&] { return set.AddAgent(nullptr), set.GetAgents().empty(); }},
      {"a set in itself", [&] { return set.AddAgent(&set), set.GetAgents().empty(); }},
      {"no type", [&] { return pick.AddElementType(nullptr), !pick.GetElementTypeSize(); }},
      {"no event to decode", [&] { return !pick.DecodeNotification(command, nullptr); }},
      {"no notification", [&] { return agent.SendNotification(command, nullptr), true; }},
      {"a subscription to nothing", [&] { return agent.AcceptOnNotify(command, ""), true; }},
      {"a command as its own father", [&] { return agent.SetFather(&agent), !agent.GetFather(); }},
      {"nothing queued", [&] { return ZolEngine::Queue(nullptr, command, &notification), true; }},
      {"no event", [&] { return ZolEngine::Event(nullptr), true; }},
      {"an edition of nothing", [&] { return !ZolEngine::DoubleClick(nullptr); }},
      {"a change of nothing", [&] { return ZolJournal::Record(nullptr, nothing, nothing), true; }},
      {"no child", [&] { return path.AddChildElement(nullptr), path.GetSize() == 1; }},
      {"a brother of a foreign object", [&] { return path.AddBrotherElement(a, b), path.GetSize() == 1; }},
      {"no place for the answer",
       [&] { return path.Search(ZolBaseUnknown::ClassId(), nullptr) == E_UNEXPECTED; }},
      {"no element", [&] { return !objects.AddElement(nullptr); }},
      {"no set", [&] { return editor->GetCSO()->AddSO(nullptr), true; }},
  };
  for (const auto& [what, call] : calls) {
    // The turn is still open when the count is read, so the count belongs to the call and not to
    // work done when the turn closes.
    const ZolEngine::Turn turn;
    EXPECT_TRUE(call()) << what;
    EXPECT_EQ(1, ZolCheckLog::Count()) << what;
    // Without this the counts would add up: the second row would find 2 entries instead of 1.
    ZolCheckLog::Clear();
  }
  // Here a place for the answer is given, but the path is asked for a class it does not have, so
  // S_OK would be a wrong answer.
  EXPECT_FALSE(path.Search(ZolAgentSet::ClassId(), &out) == S_OK);
  agent.SendNotification(nullptr, &notification);  // no target is no mistake
  foreign->RequestDelayedDestruction();
}

TEST_F(RobustnessTest, DeadPartnersAreForgotten)
{
  // Made outside command.Add because the test itself releases this agent below, while the state
  // and a condition still refer to it.
  auto* const agent = new ZolDialogAgent("Agent");
  TestCommand* const command = Start("Test", [&](TestCommand& command) {
    auto* const stays = command.Add(new ZolDialogAgent("Stays"));
    command.GetInitialState()->AddDialogAgent(agent);
    command.GetInitialState()->AddDialogAgent(stays);
    command.AddTransition(command.GetInitialState(), nullptr, command.IsOutputSetCondition(agent));
  });
  // This handle keeps the state alive after Escape has ended the command, which the last two
  // checks need.
  ZolVar<ZolDialogState> kept = command->GetCurrentState();
  auto* const panel = new ZolCommand(command, "Panel");
  agent->AcceptOnNotify(panel, "ZolNotification");
  {
    // The agent is marked and a notification of the panel is queued before both are released, so
    // the end of this turn meets entries whose objects have gone.
    const ZolEngine::Turn turn;
    agent->SetValuation();
    ZolEngine::Queue(panel, command, ZolTake(new ZolNotification));
    agent->Release();
    ZolNotification closed;
    panel->SendNotification(command, &closed);
    panel->Release();
    command->RemoveAllAnalyseNotificationCB(panel);
  }
  // The state began with two agents; the released one has dropped out and "Stays" remains.
  EXPECT_EQ(1, kept->GetAgentCount());
  // The transition whose condition names the dead agent must not fire, or the command would have
  // ended.
  EXPECT_EQ(command, ZolEngine::GetActiveCommand());
  ZolEngine::Escape();
  EXPECT_FALSE(kept->GetCallingCommand()) << "a state may outlive its command";
  EXPECT_TRUE(kept->GetMsg().IsEmpty());
}

TEST_F(RobustnessTest, AnExceptionLeavesTheEngineUsable)
{
  ZolDialogAgent* agent = nullptr;
  TestCommand* const command = Start("Test",
                                     [&](TestCommand& command) {
                                       agent = command.Add(new ZolDialogAgent("Agent"));
                                       command.GetInitialState()->AddDialogAgent(agent);
                                       // The action calls a method through a null handle, which
                                       // raises ZolNullHandleError in the middle of a transition.
                                       command.AddTransition(command.GetInitialState(), command.AddDialogState("Other"), command.IsOutputSetCondition(agent),
                          command.Do([] { return ZolBaseUnknown_var()->IsNull() != 0; }));
                                     });
  // The turn is opened inside the lambda so that EXPECT_THROW covers its closing as well as the
  // Accept call.
  const auto accept = [&] {
    const ZolEngine::Turn turn;
    agent->Accept();
  };
  EXPECT_THROW(accept(), ZolNullHandleError);
  // Unwinding must close the turn. A turn left open would hold up later work, and the Escape below
  // could not end the command.
  EXPECT_FALSE(ZolEngine::IsInTurn());
  EXPECT_EQ(command, ZolEngine::GetActiveCommand());
  ZolEngine::Escape();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}

}  // namespace
