/*
 * Lets the link command take its pick from another document's window. The agent names the command
 * to run there; that command filters and collects the pick, then returns the path as the agent's
 * value. Both windows obey the same rule, because the filter goes from the command to its calling
 * agent, and from there to the link command.
 */
#include "ZolQelTextAttrLinkOtherDocAgent.h"

#include "ZolQelTextAttrLinkCmd.h"
#include "ZolQelTextAttrLinkToolbox.h"

ZOL_REGISTER(ZolQelTextAttrLinkOtherDocAgent, Implementation, ZolOtherDocumentAgent, "ZolNull");
ZOL_REGISTER(ZolQelTextAttrLinkOtherDocCmd, Implementation, ZolMultiDocumentCommand, "ZolNull");
ZOL_FACTORY(ZolQelTextAttrLinkOtherDocCmd);

ZolQelTextAttrLinkOtherDocAgent::ZolQelTextAttrLinkOtherDocAgent(const ZolString& name,
                                                                 std::uint64_t behavior)
    : ZolOtherDocumentAgent(name, ZolQelTextAttrLinkOtherDocCmd::ClassName(), "ZolQuorvinCommands", nullptr,
                            behavior)
{}

unsigned char ZolQelTextAttrLinkOtherDocAgent::IsPathValid(ZolPathElement* path)
{
  // The father is set in CreateAgents of the link command; under any other father no path is
  // valid.
  auto* const command = dynamic_cast<ZolQelTextAttrLinkCmd*>(GetFather());
  ZOL_CHECK_PTR(command, return 0);
  return command->IsPathValid(path);
}

void ZolQelTextAttrLinkOtherDocCmd::BuildGraph()
{
  _selectionAgent = new ZolPathElementAgent("Selection", nullptr, Picks | EveryMember);
  ZolQelTextAttrLinkToolbox::AcceptLinkableObjects(*_selectionAgent);
  _selectionAgent->SetFilter(Filter(&ZolQelTextAttrLinkOtherDocCmd::Filter_Selection));

  ZolDialogState* const initial = GetInitialState();
  ZOL_ENSURE_PTR(initial);
  initial->AddDialogAgent(_selectionAgent);
  // Leads back to the same state, so the graph itself does not end after a pick.
  AddTransition(initial, initial, IsOutputSetCondition(_selectionAgent),
                Action(&ZolQelTextAttrLinkOtherDocCmd::OnSelection));
}

unsigned char ZolQelTextAttrLinkOtherDocCmd::Filter_Selection(ZolDialogAgent*, void*)
{
  auto* const caller = dynamic_cast<ZolQelTextAttrLinkOtherDocAgent*>(GetCallingAgent());
  ZOL_CHECK_PTR(_selectionAgent && caller, return 0);
  return caller->IsPathValid(_selectionAgent->GetValue());
}

unsigned char ZolQelTextAttrLinkOtherDocCmd::OnSelection(void*)
{
  ZOL_CHECK_PTR(_selectionAgent, return 0);
  // Hands the path to the calling agent, whose value then triggers the link command's own
  // transition.
  ReturnValue(_selectionAgent->GetValue());
  return 1;
}
