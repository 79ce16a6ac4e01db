/*
 * Hands out the notification of each standard button and keeps one sensitivity code per button.
 * The codes are the dialog's own data, so whoever acts for the user must ask the dialog for them.
 */
#include "ZolDlgDialog.h"

#include "ZolDlgNotifications.h"

ZOL_REGISTER(ZolDlgDialog, Implementation, ZolDlgWindow, "ZolNull");

ZolNotification* ZolDlgDialog::GetDiaOKNotification() const
{
  return GetOwnNotification<ZolDlgDiaOKNotification>();
}

ZolNotification* ZolDlgDialog::GetDiaAPPLYNotification() const
{
  return GetOwnNotification<ZolDlgDiaAPPLYNotification>();
}

ZolNotification* ZolDlgDialog::GetDiaCANCELNotification() const
{
  return GetOwnNotification<ZolDlgDiaCANCELNotification>();
}

ZolNotification* ZolDlgDialog::GetDiaCLOSENotification() const
{
  return GetOwnNotification<ZolDlgDiaCLOSENotification>();
}

ZolNotification* ZolDlgDialog::GetDiaHELPNotification() const
{
  return GetOwnNotification<ZolDlgDiaHELPNotification>();
}

void ZolDlgDialog::SetButtonSensitivity(int button, unsigned code)
{
  // ButtonCount is the size of the array, not a button: 5 is refused here and reads as 0 below.
  ZOL_ENSURE_TRUE(button >= 0 && button < ButtonCount);
  _buttons[button] = code;
}

unsigned ZolDlgDialog::GetButtonSensitivity(int button) const
{
  return button >= 0 && button < ButtonCount ? _buttons[button] : 0;
}
