#include "ZolDlgPushButton.h"

#include <algorithm>

#include "ZolDlgIconBox.h"
#include "ZolDlgNotifications.h"

ZOL_REGISTER(ZolDlgPushButton, Implementation, ZolDialog, "ZolNull");

ZolNotification* ZolDlgPushButton::GetPushActivateNotification() const
{
  return GetOwnNotification<ZolDlgPushActivateNotification>();
}

ZolDialog::UserAct ZolDlgPushButton::GetPressAct()
{
  ZolDlgIconBox* const box = dynamic_cast<ZolDlgIconBox*>(GetParentDialog());
  if (!box) return [this] { Emit(GetPushActivateNotification()); };
  const std::vector<ZolDlgPushButton*> icons = box->GetIcons();
  return box->GetChoiceAct(static_cast<int>(std::ranges::find(icons, this) - icons.begin()));
}

ZolDialog* ZolDlgPushButton::GetFocusTarget()
{
  ZolDlgIconBox* const box = dynamic_cast<ZolDlgIconBox*>(GetParentDialog());
  return box ? static_cast<ZolDialog*>(box) : this;
}
