/*
 * Ties agents to a state of a command and finds the state's prompt. Each tie is held on both
 * sides, in the state's _agents and the agent's _states, so adding and removing must change both
 * lists together.
 */
#include "ZolDialogState.h"

#include <algorithm>

#include "ZolMsgCatalog.h"
#include "ZolStateCommand.h"

ZOL_REGISTER(ZolDialogState, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolDialogTransition, Implementation, ZolBaseUnknown, "ZolNull");

ZolDialogState::ZolDialogState(ZolStateCommand* command, const ZolString& resourceID)
    : _command(command), _resourceId(resourceID)
{}

ZolDialogState::~ZolDialogState()
{
  while (!_agents.empty()) RemoveDialogAgent(_agents.back());
}

ZolCommand* ZolDialogState::GetCallingCommand() const { return _command; }

bool ZolDialogState::IsCurrent() const { return _command && _command->IsIn(this); }

bool ZolDialogState::IsQuestion() const
{
  // Without the first test an empty state would count as a question, since all_of is true for an
  // empty range.
  return !_agents.empty() && std::ranges::all_of(_agents, &ZolDialogAgent::IsAnswer);
}

void ZolDialogState::AddDialogAgent(ZolDialogAgent* agent)
{
  ZOL_ENSURE_PTR(agent);
  ZOL_ENSURE_TRUE(agent != _command);
  if (std::find(_agents.begin(), _agents.end(), agent) != _agents.end()) return;
  _agents.push_back(agent);
  agent->_states.push_back(this);
  // Comes after both lists are filled, because UpdateShown finds the state through the agent's
  // _states.
  agent->JoinState(IsCurrent());
}

void ZolDialogState::RemoveDialogAgent(ZolDialogAgent* agent)
{
  if (!std::erase(_agents, agent)) return;
  std::erase(agent->_states, this);
  agent->UpdateShown();
}

const ZolUnicodeString& ZolDialogState::GetMsg() const
{
  if (!_message.IsEmpty() || !_command) return _message;
  constexpr int deepest = 20;  // a chain that never ends is a mistake of its class
  _catalogMessage = "";
  // Takes the first level that yields a text. For class "Line" and resource "Pick" the key is
  // "Line.Pick.Message".
  for (int level = 0; level < deepest && _catalogMessage.IsEmpty(); ++level) {
    const ZolString catalog = _command->GetResourceFilename(level);
    if (catalog.IsEmpty()) break;
    const ZolString key = _command->GetResourceClass(level) + "." + _resourceId + ".Message";
    _catalogMessage = ZolMsgCatalog::BuildMessage(catalog, key);
  }
  return _catalogMessage;
}
