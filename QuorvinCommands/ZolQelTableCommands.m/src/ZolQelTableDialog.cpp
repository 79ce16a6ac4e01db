/*
 * Base of the table dialogs: it wires the OK, Apply and Close buttons and lays out frames and
 * labelled spinners. Apply does the real work and comes from the derived dialog; OnOK goes through
 * OnApply and then closes.
 */
#include "ZolQelTableDialog.h"

#include "ZolDlgFrame.h"
#include "ZolDlgLabel.h"
#include "ZolDlgSpinner.h"

static constexpr unsigned Fill = 30;

ZolQelTableDialog::ZolQelTableDialog(const ZolString& name, const ZolIDrwTable_var& table)
    : ZolFrmDialog(GetMainWindow(), name, 0x8040201), _table(table)
{
  AddAnalyseNotificationCB(this, GetDiaOKNotification(), &ZolQelTableDialog::OnOK);
  AddAnalyseNotificationCB(this, GetDiaAPPLYNotification(), &ZolQelTableDialog::OnApply);
  AddAnalyseNotificationCB(this, GetDiaCLOSENotification(), &ZolQelTableDialog::OnClose);
  AddAnalyseNotificationCB(this, GetWindCloseNotification(), &ZolQelTableDialog::OnClose);
}

ZolDialog* ZolQelTableDialog::AddFrame(const char* name)
{
  auto* const frame = new ZolDlgFrame(this, name, 0xC0001);
  frame->PlaceInGrid(0, 0, 1, 1, Fill);
  return frame;
}

// Label and spinner share a grid row, in columns 0 and 1, so the caller has to give each pair a
// row of its own.
ZolDlgSpinner* ZolQelTableDialog::AddSpinner(ZolDialog* frame, int row, const char* label, const char* name)
{
  (new ZolDlgLabel(frame, label, 0x100000))->PlaceInGrid(row, 0, 1, 1, Fill);
  auto* const spinner = new ZolDlgSpinner(frame, name, 0x60000);
  spinner->PlaceInGrid(row, 1, 1, 1, Fill);
  return spinner;
}

void ZolQelTableDialog::OnApply(ZolCommand*, ZolNotification*, void*)
{
  // The table may have gone while the dialog was open; then there is nothing left to change and
  // the dialog closes.
  if (_table->IsNull()) return RequestDelayedDestruction();
  Apply();
}

void ZolQelTableDialog::OnOK(ZolCommand* sender, ZolNotification* notification, void*)
{
  OnApply(sender, notification, nullptr);
  RequestDelayedDestruction();
}
