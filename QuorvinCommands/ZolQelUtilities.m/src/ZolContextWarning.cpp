#include "ZolContextWarning.h"

#include "Zol2DBasePathElementAgent.h"
#include "ZolMsgCatalog.h"
#include "ZolStateCommand.h"

ZolDialogAgent* ZolContextWarning::GetAgent()
{
  if (!_agent) _agent = new ZolDialogAgent("WarningAgent", ZolDialogAgent::NoUndoStep, ZolOwnedCommand);
  return _agent;
}

/** Derived commands may have a catalog of their own, which leaves it to that of their base. */
static ZolUnicodeString GetPrompt(const ZolCommand& command)
{
  ZolUnicodeString prompt;
  for (int level = 0; prompt.IsEmpty() && !command.GetResourceFilename(level).IsEmpty(); ++level)
    prompt = ZolMsgCatalog::BuildMessage(command.GetResourceFilename(level), "WarningState");
  return prompt;
}

ZolDialogState* ZolContextWarning::AddState(ZolDiaAction* show, ZolDiaAction* hide, const ZolString& name)
{
  ZolDialogState* const state = _command.AddDialogState(name);
  state->SetMessage(GetPrompt(_command));
  state->SetEnterAction(show);
  state->SetLeaveAction(hide);
  state->AddDialogAgent(GetAgent());
  state->SetNoReturn();
  return state;
}

ZolQelVIDWarningDialogBox::WarningType ZolContextWarning::GetType(ZolPathElement* picked) const
{
  ZolQelVIDWarningDialogBox::WarningType type = ZolQelVIDWarningDialogBox::NoWarning;
  ZolQelVIDWarningDialogBox::IsWarningDialogBoxNeeded(_command.GetEditor(), picked, type);
  return type;
}

bool ZolContextWarning::IsNeeded(Zol2DBasePathElementAgent* selection) const
{
  ZOL_CHECK_PTR(selection, return false);
  return IsNeeded(selection->GetPathElementFromIndex(0));
}

bool ZolContextWarning::Show(Zol2DBasePathElementAgent* selection)
{
  ZOL_CHECK_PTR(selection, return false);
  return Show(selection->GetPathElementFromIndex(0));
}

bool ZolContextWarning::Show(ZolPathElement* picked)
{
  ZOL_CHECK_TRUE(!_box, return false);
  _box = new ZolQelVIDWarningDialogBox(&_command, _command.GetEditor(), GetType(picked));
  _box->CreateDlgBox();
  GetAgent()->AcceptOnNotify(_box, _box->GetCloseButtonNotification());
  _box->SetVisibleFlag(1);
  return true;
}

bool ZolContextWarning::Hide()
{
  ZOL_CHECK_PTR(_box, return false);
  _box->SetVisibleFlag(0);
  _box = nullptr;
  return true;
}
