/*
 * Registers the check item and supplies the notification that tells of its modification.
 */
#include "ZolDlgCheckItem.h"

#include "ZolDlgNotifications.h"

ZOL_REGISTER(ZolDlgCheckItem, Implementation, ZolDialog, "ZolNull");

ZolNotification* ZolDlgCheckItem::GetCheckItemModifyNotification() const
{
  return GetOwnNotification<ZolDlgCheckItemModifyNotification>();
}
