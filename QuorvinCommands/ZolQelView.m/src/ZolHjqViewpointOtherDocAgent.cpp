/*
 * Carries picks from the windows of other documents back to the viewpoint agent. The command
 * running in such a window copies its settings from the agent that called it, registers with it,
 * and returns each picked path to it. When an image appears in one window, the command there has
 * the agent remove those of the other commands and of its father, which must be a
 * ZolHjqViewpointAgent.
 */
#include "ZolHjqViewpointOtherDocAgent.h"

#include "ZolHjqViewpointAgent.h"
#include "ZolHjqViewpointVisu.h"

typedef ZolHjqViewpointOtherDocAgent Agent;
typedef ZolHjqViewpointOtherDocCmd Command;

ZOL_REGISTER(ZolHjqViewpointOtherDocAgent, Implementation, ZolOtherDocumentAgent, "ZolNull");
ZOL_REGISTER(ZolHjqViewpointOtherDocCmd, Implementation, ZolMultiDocumentCommand, "ZolNull");
ZOL_FACTORY(ZolHjqViewpointOtherDocCmd);

// ---- the agent

ZolHjqViewpointOtherDocAgent::ZolHjqViewpointOtherDocAgent()
    : ZolOtherDocumentAgent("OtherDocAgent", Command::ClassName(), "ZolDraftingWkvCommands", nullptr, 0)
{}

HRESULT Agent::RegisterOtherDocCommand(const ZolBaseUnknown_var& command)
{
  ZOL_CHECK_HANDLER(command, return E_UNEXPECTED);
  _commands.Append(command.GetObject());
  return S_OK;
}

void Agent::DestroyOwnerVisu()
{
  auto* const owner = dynamic_cast<ZolHjqViewpointAgent*>(GetFather());
  ZOL_ENSURE_PTR(owner);
  owner->DestroyVisu();
}

void Agent::ResetOtherDocVisus(const ZolBaseUnknown_var& exception)
{
  for (const ZolBaseUnknown_WR& registered : _commands) {
    const ZolBaseUnknown_var living = registered.Get();
    // A command that is gone gives null and is passed over; its entry stays in the list. With the
    // default exception, which is null, no living command is spared.
    if (!living || living == exception) continue;
    auto* const command = ZolSysDynamicCast<Command>(living);
    ZOL_CHECK_PTR(command, continue);
    command->ResetVisu();
  }
}

// ---- in the other window

void Command::BuildGraph()
{
  auto* const caller = dynamic_cast<Agent*>(GetCallingAgent());
  // Without its agent the command does not know what to pick, so it asks for its own end, delayed
  // because BuildGraph is still running.
  ZOL_CHECK_PTR(caller, return RequestDelayedDestruction());
  _selectionAgent = new ZolPathElementAgent("SelectionAgent", nullptr, caller->GetBehavior());
  // The types count from 1, and their order is kept.
  for (int i = 1; i <= caller->GetElementTypeSize(); ++i)
    _selectionAgent->AddOrderedElementType(caller->GetElementType(i));
  _visu = new ZolHjqViewpointVisu("Visu", ZolHjqViewpointVisu::InOtherDocument);

  // The visu keeps the events of this window, so the elements are picked before.
  ZolDialogState* const state = GetInitialState();
  state->AddDialogAgent(_selectionAgent);
  state->AddDialogAgent(_visu);
  AddTransition(state, state, IsOutputSetCondition(_selectionAgent), Action(&Command::Action_ReturnSelection));
  AddTransition(
      state, nullptr,
      AndCondition(IsOutputSetCondition(_visu), Condition(&Command::Condition_ManageOtherDocVisu)));
  // Comes last, because once registered the command can be told to reset its visu, which has to
  // exist by then.
  caller->RegisterOtherDocCommand(this);
}

void Command::ResetVisu()
{
  ZOL_ENSURE_PTR(_visu);
  _visu->ResetVisu();
}

/** Leaves the image to this window alone. Never true, so that the command stays. */
unsigned char Command::Condition_ManageOtherDocVisu(void*)
{
  _visu->InitializeAcquisition();
  auto* const caller = dynamic_cast<Agent*>(GetCallingAgent());
  ZOL_CHECK_PTR(caller, return 0);
  // Passes itself as the exception, so that the image just shown here stays.
  caller->ResetOtherDocVisus(this);
  caller->DestroyOwnerVisu();
  return 0;
}

unsigned char Command::Action_ReturnSelection(void*)
{
  ReturnValue(_selectionAgent->GetValue());
  return 1;
}
