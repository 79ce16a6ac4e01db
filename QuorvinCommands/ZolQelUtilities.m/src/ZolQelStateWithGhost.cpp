#include "ZolQelStateWithGhost.h"

#include "ZolStateCommand.h"

ZOL_REGISTER(ZolQelStateWithGhost, Implementation, ZolDialogState, "ZolNull");

ZolQelStateWithGhost::ZolQelStateWithGhost(ZolStateCommand* command, const ZolString& name)
    : ZolDialogState(command, name)
{
  ZOL_CHECK_PTR(command);
}

/** The state as the command holds it, without the maker's reference. */
static ZolDialogState* HandOver(ZolDialogState* state)
{
  ZOL_CHECK_TRUE(state->Release(), return nullptr);
  return state;
}

ZolDialogState* ZolQelStateWithGhost::AddStateWithGhost(ZolStateCommand* command, const ZolString& name)
{
  ZOL_CHECK_PTR(command, return nullptr);
  auto* const state = new ZolQelStateWithGhost(command, name);
  command->AddDialogState(state);
  return HandOver(state);
}

ZolDialogState* ZolQelStateWithGhost::SetInitialStateWithGhost(ZolStateCommand* command,
                                                               const ZolString& name)
{
  ZOL_CHECK_PTR(command, return nullptr);
  auto* const state = new ZolQelStateWithGhost(command, name);
  command->SetInitialState(state);
  return HandOver(state);
}

void ZolQelStateWithGhost::SetEnterAction(ZolDiaAction* action)
{
  auto* const command = ZolSysDynamicCast<ZolStateCommand>(GetCallingCommand());
  ZOL_ENSURE_PTR(command);
  ZolDialogState::SetEnterAction(command->AndAction(_ghostEnter, action));
}

void ZolQelStateWithGhost::SetLeaveAction(ZolDiaAction* action)
{
  auto* const command = ZolSysDynamicCast<ZolStateCommand>(GetCallingCommand());
  ZOL_ENSURE_PTR(command);
  ZolDialogState::SetLeaveAction(command->AndAction(action, _ghostLeave));
}
