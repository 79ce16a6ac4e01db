/*
 * Asks whether a 2D component that served as content shall be deleted, and deletes it. AddState
 * has to come first, as it makes the box and the two agents that the other methods use. Ask and
 * Hide are meant for entering and leaving that state, and the answer arrives through one of the
 * agents.
 */
#include "ZolContentDeletion.h"

#include "ZolDfsDittoServices.h"
#include "ZolDftModelToolbox.h"
#include "ZolI2DDetail.h"
#include "ZolIDftViewMakeUp.h"
#include "ZolQelLabelContentSelectionCmd.h"
#include "ZolVidDialogAgent.h"
#include "ZolVidFraMessageBox.h"

ZolDialogState* ZolContentDeletion::AddState(ZolDiaAction* ask, ZolDiaAction* hide)
{
  _box = ZolQelLabelContentSelectionCmd::CreateContentDeletionMsgBox(&_command);
  _confirmAgent = new ZolVidDialogAgent("ConfirmContentDelete");
  _confirmAgent->AcceptOnEvent(_box, ZolVidFraMessageBox::AcceptButtonClicked());
  _cancelAgent = new ZolVidDialogAgent("CancelContentDelete");
  _cancelAgent->AcceptOnEvent(_box, ZolVidFraMessageBox::RejectButtonClicked());

  ZolDialogState* const state = _command.AddDialogState("ContentDeleteState");
  state->AddDialogAgent(_confirmAgent);
  state->AddDialogAgent(_cancelAgent);
  state->SetEnterAction(ask);
  state->SetLeaveAction(hide);
  return state;
}

ZolDialogAgent* ZolContentDeletion::GetConfirmAgent() const { return _confirmAgent; }

ZolDialogAgent* ZolContentDeletion::GetCancelAgent() const { return _cancelAgent; }

unsigned char ZolContentDeletion::Ask(const ZolBaseUnknown_var& content)
{
  ZOL_CHECK_PTR(_box, return 0);
  const ZolI2DDetail_var component = content;
  ZolListValZolBaseUnknown_var dittos;
  if (component) ZolGetDittosFromDetail(component, dittos);
  // The question appears only for a component that no ditto uses. With a label as content, or a
  // component that still has a ditto, the cancel agent is accepted at once, as if the user had
  // declined.
  if (component && !dittos.Size())
    _box->SetVisibleFlag(1);
  else
    _cancelAgent->Accept();
  return 1;
}

unsigned char ZolContentDeletion::Hide()
{
  ZOL_CHECK_PTR(_box, return 0);
  _box->SetVisibleFlag(0);
  return 1;
}

unsigned char ZolContentDeletion::Delete(const ZolBaseUnknown_var& content)
{
  const ZolI2DDetail_var component = content;
  ZOL_CHECK_HANDLER(component, return 0);
  ZolIDftViewMakeUp_var makeUp;
  // The make-up is looked up first because it is found through the component, which the next step
  // deletes.
  ZolDftModelToolbox::FindMakeup(component, makeUp);
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDftModelToolbox::DeleteSpec(component)), return 0);
  if (makeUp) ZolDftModelToolbox::DeleteSpec(makeUp);
  return 1;
}
