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

void* ZolDlgPushItem::SendCommandSpecificObject(const char* className, ZolNotification* notification)
{
  void* const answer = ZolDialog::SendCommandSpecificObject(className, notification);
  ZolDialog* const menu = GetParentDialog();
  return answer || !menu ? answer : menu->SendCommandSpecificObject(className, notification);
}

ZolDialog::UserAct ZolDlgPushItem::GetPressAct()
{
  return [this] { Emit(GetMenuIActivateNotification()); };
}
