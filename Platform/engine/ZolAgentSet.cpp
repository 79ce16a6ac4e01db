/*
 * Hands events and selections to a list of member agents and reports whether one took them. The
 * set's _agents and each member's _sets mirror each other, so they must change together, or one
 * side keeps a pointer to an agent that is gone.
 */
#include "ZolAgentSet.h"

#include <algorithm>

ZOL_REGISTER(ZolAgentSet, Implementation, ZolDialogAgent, "ZolNull");

ZolAgentSet::~ZolAgentSet()
{
  for (ZolDialogAgent* agent : _agents) std::erase(agent->_sets, this);
}

void ZolAgentSet::AddAgent(ZolDialogAgent* agent)
{
  ZOL_ENSURE_PTR(agent);
  ZOL_ENSURE_TRUE(agent != this);
  if (std::find(_agents.begin(), _agents.end(), agent) != _agents.end()) return;
  _agents.push_back(agent);
  agent->_sets.push_back(this);
  // A member added while the set is in the current state has to catch up at once.
  agent->JoinState(IsInCurrentState());
}

void ZolAgentSet::RemoveAgent(ZolDialogAgent* agent)
{
  if (std::erase(_agents, agent)) std::erase(agent->_sets, this);
}

void ZolAgentSet::JoinState(bool current)
{
  ZolDialogAgent::JoinState(current);
  for (ZolDialogAgent* agent : std::vector<ZolDialogAgent*>(_agents)) agent->JoinState(current);
}

template <class Takes>
bool ZolAgentSet::OfferToMembers(Takes takes)
{
  bool taken = false;
  // Works on a copy, so a member may change the set while it is asked.
  const std::vector<ZolVar<ZolDialogAgent>> members(_agents.begin(), _agents.end());
  for (const ZolVar<ZolDialogAgent>& member : members) {
    // The offer is made before the result is merged, so with EveryMember later members are still
    // asked after one has taken it.
    taken |= takes(*member);
    if (taken && !(GetBehavior() & EveryMember)) break;
  }
  return taken;
}

bool ZolAgentSet::TakeEvent(ZolCommand* from, ZolNotification* event)
{
  return OfferToMembers([&](ZolDialogAgent& member) { return member.Offer(from, event); });
}

bool ZolAgentSet::TakeSelection(ZolSO* selection)
{
  return OfferToMembers([&](ZolDialogAgent& member) { return member.TakeSelection(selection); });
}
