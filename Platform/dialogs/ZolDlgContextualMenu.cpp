#include "ZolDlgContextualMenu.h"

#include "ZolDlgNotifications.h"
#include "ZolDlgPushItem.h"
#include "ZolDlgSeparatorItem.h"
#include "ZolDlgSubMenu.h"

ZOL_REGISTER(ZolDlgContextualMenu, Implementation, ZolDialog, "ZolNull");
ZOL_REGISTER(ZolDlgSubMenu, Implementation, ZolDialog, "ZolNull");
ZOL_REGISTER(ZolDlgSeparatorItem, Implementation, ZolDialog, "ZolNull");
ZOL_REGISTER(ZolDlgPushItem, Implementation, ZolDialog, "ZolNull");

ZolNotification* ZolDlgPushItem::GetMenuIActivateNotification() const
{
  return GetOwnNotification<ZolDlgMenuIActivateNotification>();
}

ZolDialog::UserAct ZolDlgPushItem::GetPressAct()
{
  return [this] { Emit(GetMenuIActivateNotification()); };
}
