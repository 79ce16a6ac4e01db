#include "ZolDlgPushItem.h"

#include "ZolDlgNotifications.h"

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
