// The handles of the dimensions that are being made, and what their menus report.

#include "ZolDimAgentExt.h"
#include "ZolDimAgentNotifs.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolQuickDimCmdExtNew.h"
#include "ZolQuickDimSelectionEngineExt.h"

void ZolQuickDimCmdExtNew::ManipAgent_Add(std::uint64_t mask)
{
  const ZolIDrwDimDimension_var dimension = GetCurrentDimension();
  ZolDimAgentExt* const agent = dimension ? ManipAgent_Create(dimension, _style & ~mask) : nullptr;
  if (!agent) return;
  agent->SetFather(this);
  agent->Build(nullptr);
  AddAnalyseNotificationCB(agent, ZolDimAgentManipulationNotif::ClassName(),
                           &ZolQuickDimCmdExtNew::ManipAgent_Update);
  _manipAgents.emplace_back(agent);
}

void ZolQuickDimCmdExtNew::ManipAgent_Remove(bool discard, bool all)
{
  while (!_manipAgents.empty()) {
    ZolDimAgentExt* const agent = _manipAgents.back();
    const ZolIDrwDimDimension_var dimension = agent ? agent->GetElement() : nullptr;
    if (agent) RemoveAllAnalyseNotificationCB(agent);
    _manipAgents.pop_back();
    if (discard && dimension) DestroyDimension(dimension);
    if (!all) return;
  }
}

void ZolQuickDimCmdExtNew::ManipAgentSystem_Add() {}
void ZolQuickDimCmdExtNew::ManipAgentSystem_Remove() {}
void ZolQuickDimCmdExtNew::ManipAgent_InitSystemMode() {}
void ZolQuickDimCmdExtNew::ManipAgent_Update(ZolCommand*, ZolNotification*, void*) {}
