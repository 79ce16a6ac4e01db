/*
 * Gives callers one front for two text edit panels: a ZolQelTextEditPanelVID in a window when
 * Zol_VTP_LA is set, and a ZolDrwTextEditDlg otherwise. The constructor fills either _window or
 * _dialog, and the other methods test these pointers and so reach the one that exists. Quick edit
 * mode and the F2 key concern the dialog only.
 */
#include "ZolQelTextEditPanel.h"

#include "ZolApplicationFrame.h"
#include "ZolDrwTextEditDlg.h"
#include "ZolGetEnv.h"
#include "ZolQelTextEditPanelVID.h"
#include "ZolVidFraWindow.h"

ZOL_REGISTER(ZolQelTextEditPanel, Implementation, ZolBaseUnknown, "ZolNull");

ZolQelTextEditPanel::ZolQelTextEditPanel(const ZolIDrwText_var& text, eTextCmdExecutionContext context)
{
  if (ZolGetEnv("Zol_VTP_LA")) {
    _window = ZolQelTextEditPanelVID::CreatePanel(nullptr, text, context);
    return;
  }
  ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  ZolDialog* const mainWindow = frame ? frame->GetMainWindow() : nullptr;
  // The dialog needs the main window as its father. Without one neither pointer is set, and the
  // other methods have nothing to act on.
  ZOL_ENSURE_PTR(mainWindow);
  _dialog = new ZolDrwTextEditDlg(mainWindow, text, context);
  _dialog->Build();
}

ZolCallbackManager* ZolQelTextEditPanel::GetCallbackManager()
{
  if (_dialog) return _dialog->GetCallbackManager();
  ZolQelTextEditPanelVID* const panel = GetPanel();
  return panel ? panel->GetCallbackManager() : nullptr;
}

// Null without a failed check when the dialog is in use. A window whose widget is of another class
// fails the check.
ZolQelTextEditPanelVID* ZolQelTextEditPanel::GetPanel() const
{
  if (!_window) return nullptr;
  auto* const panel = ZolSysDynamicCast<ZolQelTextEditPanelVID>(_window->GetApplicativeWidget());
  ZOL_CHECK_PTR(panel);
  return panel;
}

void ZolQelTextEditPanel::SetVisibleFlag(unsigned char visible)
{
  if (_dialog) _dialog->SetVisibility(visible ? ZolDlgShow : ZolDlgHide);
  if (_window) _window->SetVisibleFlag(visible);
}

void ZolQelTextEditPanel::SetQuickEditMode(unsigned char on)
{
  if (_dialog) _dialog->SetQuickEditMode(on);
}

void ZolQelTextEditPanel::GoToEnd()
{
  if (_dialog) _dialog->GoToEnd();
  if (ZolQelTextEditPanelVID* const panel = GetPanel()) panel->GoToEnd();
}

// S_FALSE, given when there is no dialog, still passes SUCCEEDED, so a caller that needs the
// difference has to compare the value.
HRESULT ZolQelTextEditPanel::AcceptOnF2Pressed(ZolDialogAgent* agent) const
{
  return _dialog ? _dialog->AcceptOnF2Pressed(agent) : S_FALSE;
}
