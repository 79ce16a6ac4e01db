/*
 * Lets an agent pick in the window of another document by running a helper command there. All
 * living agents are listed, and `FollowWindows` compares each one's state and editor with the
 * current window, then starts, keeps or ends its helper. The helper gives its pick back through
 * `ReturnValue`, which values the calling agent. Both sides refer to each other weakly, so either
 * may go first.
 */
#include "ZolOtherDocumentAgent.h"

#include "ZolFrmEditor.h"

ZOL_REGISTER(ZolOtherDocumentAgent, Implementation, ZolPathElementAgent, "ZolNull");
ZOL_REGISTER(ZolMultiDocumentCommand, Implementation, ZolStateCommand, "ZolNull");

static std::vector<ZolOtherDocumentAgent*> s_agents;

ZolOtherDocumentAgent::ZolOtherDocumentAgent(const ZolString& name, const ZolString& commandClass,
                                             const ZolString&, void* argument, std::uint64_t behavior)
    : ZolPathElementAgent(name, nullptr, behavior), _commandClass(commandClass), _argument(argument)
{
  s_agents.push_back(this);
}

ZolOtherDocumentAgent::ZolOtherDocumentAgent(const ZolString& name, const ZolString& commandClass,
                                             const ZolString& library, const char* elementType,
                                             std::uint64_t behavior)
    : ZolOtherDocumentAgent(name, commandClass, library, static_cast<void*>(nullptr), behavior)
{
  if (elementType) SetElementType(elementType);
}

ZolOtherDocumentAgent::~ZolOtherDocumentAgent()
{
  std::erase(s_agents, this);
  // The helper serves this agent alone and would have nobody to return its pick to.
  if (const ZolVar<ZolCommand> command = _command.Get()) command->RequestDelayedDestruction();
}

bool ZolOtherDocumentAgent::FollowWindows()
{
  bool changed = false;
  // Referenced copies, since starting or ending a command may change the list of agents during the
  // walk.
  for (const ZolVar<ZolOtherDocumentAgent>& agent :
       std::vector<ZolVar<ZolOtherDocumentAgent>>(s_agents.begin(), s_agents.end()))
    changed |= agent->FollowWindow();
  return changed;
}

bool ZolOtherDocumentAgent::FollowWindow()
{
  const bool isCurrent = IsInCurrentState();
  ZolFrmEditor* const window = ZolFrmEditor::GetCurrentEditor();
  // Null when the state is not current, when the agent's own window is active, and when there is
  // no window.
  ZolFrmEditor* const other = isCurrent && window != GetEditor() ? window : nullptr;
  if (const ZolVar<ZolMultiDocumentCommand> present = _command.Get()) {
    // Going back to the own window keeps the helper, and so does staying in its window. It ends
    // when the state is left or a third document's window becomes current.
    if (isCurrent && (!other || other == present->GetEditor())) {
      if (present->IsOutputSet())
        present->InitializeAcquisition();  // it has come to its end: for the next pick
      return false;
    }
    _command = nullptr;
    present->RequestDelayedDestruction();
    // The helper for a third window is not started here but by the next call, which finds
    // `_command` empty; the true result reports that something was done.
    return true;
  }
  if (!other || _commandClass.IsEmpty()) return false;

  auto* const command =
      ZolSysDynamicCast<ZolMultiDocumentCommand>(ZolCreateExternalObject("", _commandClass, _argument));
  // Emptying the class name keeps a class that cannot be created from being tried again at each
  // turn.
  ZOL_CHECK_PTR(command, _commandClass = ""; return false);
  // Set before the command joins the state, so that it can already find its caller from then on.
  command->_callingAgent = this;
  _command = command;
  GetStateCommand()->GetCurrentState()->AddDialogAgent(command);
  return true;
}

ZolOtherDocumentAgent* ZolMultiDocumentCommand::GetCallingAgent() const
{
  return dynamic_cast<ZolOtherDocumentAgent*>(_callingAgent.Get().GetObject());
}

void ZolMultiDocumentCommand::ReturnValue(ZolPathElement* path)
{
  ZolOtherDocumentAgent* const agent = GetCallingAgent();
  ZOL_ENSURE_PTR(agent && path);
  // The value has to be there before the valuation, which makes the agent count as answered.
  agent->SetValue(path);
  agent->SetValuation();
}
