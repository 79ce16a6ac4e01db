/*
 * Lays out a dialog with a list on the left and the reset and close buttons on the right, and
 * connects the agents of the calling command to what happens in them.
 */
#include "ZolDrwNextDlg.h"

#include "ZolDialogAgent.h"
#include "ZolDlgFrame.h"
#include "ZolDlgPushButton.h"
#include "ZolDlgSelectorList.h"

ZOL_REGISTER(ZolDrwNextDlg, Implementation, ZolFrmDialog, "ZolNull");

ZolDrwNextDlg::ZolDrwNextDlg() : ZolFrmDialog(GetMainWindow(), "ZolDrwNextDlg", 0x44000)
{
  SetDefaultOrientation(0);
  auto* const left = new ZolDlgFrame(this, "pDlgFrameLeft", 0x80000);
  left->SetDefaultOrientation(0);
  auto* const right = new ZolDlgFrame(this, "pDlgFrameRight", 0x80000);
  right->SetDefaultOrientation(1);
  _list = new ZolDlgSelectorList(left, "pDlgSelectList");
  _list->SetVisibleTextWidth(8);
  _list->SetVisibleTextHeight(5);
  _reset = new ZolDlgPushButton(right, "pDlgBNReset");
  _close = new ZolDlgPushButton(right, "pDlgBNClose");
}

void ZolDrwNextDlg::AddLine(const ZolUnicodeString& text) { _list->SetLine(text, -1, 64); }

// ZolDrwDatumLocatorCmd uses this as an index into its datums, so lines must stay in the order of
// the AddLine calls.
int ZolDrwNextDlg::GetSelectedLine() const { return _list->GetSelect(); }

void ZolDrwNextDlg::AcceptOnSelection(ZolDialogAgent* agent)
{
  agent->AcceptOnNotify(_list, _list->GetListSelectNotification());
}

void ZolDrwNextDlg::AcceptOnReset(ZolDialogAgent* agent)
{
  agent->AcceptOnNotify(_reset, _reset->GetPushActivateNotification());
}

void ZolDrwNextDlg::AcceptOnClose(ZolDialogAgent* agent)
{
  // One agent takes both the button and the window's own close, so the two end the command the
  // same way.
  agent->AcceptOnNotify(_close, _close->GetPushActivateNotification());
  agent->AcceptOnNotify(this, GetWindCloseNotification());
}
