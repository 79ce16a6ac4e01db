#include "ZolDlgRadioButton.h"

#include "ZolDlgNotifications.h"

ZOL_REGISTER(ZolDlgRadioButton, Implementation, ZolDialog, "ZolNull");

ZolNotification* ZolDlgRadioButton::GetRadioModifyNotification() const
{
  return GetOwnNotification<ZolDlgRadioModifyNotification>();
}
