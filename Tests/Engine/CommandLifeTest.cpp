/*
 * Follows a command from its start to its end by Escape, through the notes it takes.
 */
#include "EngineTest.h"

namespace {

class CommandLifeTest : public EngineTest {};

void WaitForever(TestCommand& command)
{
  // The agent is in no transition, so the command stays in its first state until it is cancelled.
  command.GetInitialState("First")->AddDialogAgent(command.Add(new ZolDialogAgent("Never")));
  command.GetInitialState()->SetEnterAction(command.Do("enter"));
  command.GetInitialState()->SetLeaveAction(command.Do("leave"));
}

TEST_F(CommandLifeTest, StartsAndEndsByEscape)
{
  ASSERT_TRUE(Start("Test", WaitForever));
  EXPECT_EQ((Lines{"BuildGraph", "Activate 0", "enter"}), TakeLog());
  ZolEngine::Escape();
  // The state is left before the command hears that it is cancelled.
  EXPECT_EQ((Lines{"leave", "Cancel 1"}), TakeLog());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}

}  // namespace
