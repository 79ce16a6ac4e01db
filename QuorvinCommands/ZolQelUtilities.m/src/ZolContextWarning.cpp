#include "ZolContextWarning.h"

#include "Zol2DBasePathElementAgent.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElement.h"
#include "ZolQelViewEditability.h"
#include "ZolStateCommand.h"

namespace {

/** Valued when the user closes the box, unless what he had picked is deleted or locked by then: the command is again where it
 * was before the pick. */
class WarningAgent : public ZolDialogAgent {
public:
  WarningAgent() : ZolDialogAgent("WarningAgent", NoUndoStep, ZolOwnedCommand) {}

  void Ask(ZolQelVIDWarningDialogBox* box, const ZolPathElement* picked)
  {
    _picked = picked ? ZolTake(picked->Clone()) : nullptr;
    _wasLocked = IsLocked();
    Subscribe(
        box, box->GetCloseButtonNotification(), nullptr,
        [this](ZolCommand*, ZolNotification*) { OnClosed(); }, true);
  }
  bool IsAnswer() const override { return true; }

private:
  bool IsLocked() const { return _picked && ZolQelViewEditability::IsEditable(_picked) == S_FALSE; }

  void OnClosed()
  {
    const bool isDeleted = _picked && _picked->IsNull();
    const bool isLocked = !isDeleted && !_wasLocked && IsLocked();
    if (!isDeleted && !isLocked) return SetValuation();
    ZolStateCommand::WithdrawQuestion();
    if (isLocked) ZolDfuDSVToolbox::ShowLockPanel(1);
  }

  ZolVar<ZolPathElement> _picked;
  bool _wasLocked = false;
};

}  // namespace

ZolDialogAgent* ZolContextWarning::GetAgent()
{
  if (!_agent) _agent = new WarningAgent;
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
  static_cast<WarningAgent*>(GetAgent())->Ask(_box, picked);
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
