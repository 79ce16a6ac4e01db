#include "ZolDlgRadioItem.h"

#include "ZolDlgNotifications.h"

ZOL_REGISTER(ZolDlgRadioItem, Implementation, ZolDialog, "ZolNull");

ZolNotification* ZolDlgRadioItem::GetRadioItemModifyNotification() const
{
  return GetOwnNotification<ZolDlgRadioItemModifyNotification>();
}
