/*
 * Registers the check button and supplies the notification of its modification.
 */
#include "ZolDlgCheckButton.h"

#include "ZolDlgNotifications.h"

ZOL_REGISTER(ZolDlgCheckButton, Implementation, ZolDialog, "ZolNull");

ZolNotification* ZolDlgCheckButton::GetCheckModifyNotification() const
{
  return GetOwnNotification<ZolDlgCheckModifyNotification>();
}
