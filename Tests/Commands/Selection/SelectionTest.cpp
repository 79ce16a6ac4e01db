/*
 * Runs a small picking command for the tests. Start creates it, BuildGraph asks the active view
 * for an agent and waits in a single state, and Take counts what is accepted. Do compares this
 * count before and after an action, because the agent may still hold an element from an earlier
 * pick.
 */
#include "SelectionTest.h"

#include "ZolEngine.h"
#include "ZolIQelContextSpecific.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolViewerDriver.h"

ZOL_REGISTER(ZolTestPickCmd, Implementation, ZolStateCommand, "ZolNull");

void ZolTestPickCmd::BuildGraph()
{
  const auto factory = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  ZOL_ENSURE_HANDLER(factory);
  agent = dynamic_cast<Zol2DBasePathElementAgent*>(
      factory->CreatePathElementAgent("SelectionAgent", _qelBehavior, _elementType, _behavior));
  ZolDialogState* const wait = GetInitialState("WaitSelectState");
  if (agent) wait->AddDialogAgent(agent);
  AddTransition(wait, wait, IsOutputSetCondition(agent), Action(&ZolTestPickCmd::Take));
}

void ZolTestPickCmd::RequestDelayedDestruction()
{
  // The agent goes before its command, and the null pointer keeps Start and Do from using it
  // afterwards.
  if (agent) agent->RequestDelayedDestruction();
  agent = nullptr;
  ZolStateCommand::RequestDelayedDestruction();
}

unsigned char ZolTestPickCmd::Take(void*) { return ++taken; }

Zol2DBasePathElementAgent* SelectionTest::Start(const char* elementType, unsigned qelBehavior,
                                                std::uint64_t behavior)
{
  {
    const ZolEngine::Turn turn;
    command = new ZolTestPickCmd(elementType, qelBehavior, behavior);
  }
  // The agent is read only now, after the block above has ended the turn in which the command was
  // created.
  const auto* const started = ZolSysDynamicCast<ZolTestPickCmd>(command.Get());
  return started ? started->agent : nullptr;
}

ZolBaseUnknown_var SelectionTest::Do(const std::function<void()>& act) const
{
  // The handle keeps the command alive, so its count can be read even if the action ends it.
  const ZolVar<ZolTestPickCmd> running = ZolSysDynamicCast<ZolTestPickCmd>(command.Get());
  if (!running || !running->agent) return nullptr;
  const int before = running->taken;
  act();
  ZolBaseUnknown_var picked;
  if (running->taken > before) running->agent->GetSelection(picked, 0);
  return picked;
}

ZolBaseUnknown_var SelectionTest::Pick(const ZolMathPoint2D& onSheet) const
{
  return Do([&onSheet] { ZolViewerDriver::Click(onSheet); });
}
