#include "ZolDlgIconBox.h"

#include <algorithm>

#include "ZolDlgNotifications.h"
#include "ZolDlgPushButton.h"

ZOL_REGISTER(ZolDlgIconBox, Implementation, ZolDialog, "ZolNull");

std::vector<ZolDlgPushButton*> ZolDlgIconBox::GetIcons() const
{
  std::vector<ZolDlgPushButton*> icons;
  for (int i = 0; i < GetChildCount(); ++i) {
    if (auto* const icon = dynamic_cast<ZolDlgPushButton*>(GetChildFromChildNumber(i))) icons.push_back(icon);
  }
  return icons;
}

void ZolDlgIconBox::SetSelect(int index, int notify)
{
  if (index < static_cast<int>(GetIcons().size())) _select = std::max(index, -1);
  EmitIf(notify, GetIBoxSelectNotification());
}

ZolNotification* ZolDlgIconBox::GetIBoxSelectNotification() const
{
  return GetOwnNotification<ZolDlgIBoxSelectNotification>();
}

ZolDialog::UserAct ZolDlgIconBox::GetChoiceAct(int index)
{
  const std::vector<ZolDlgPushButton*> icons = GetIcons();
  if (index < 0 || index >= static_cast<int>(icons.size()) || !icons[index]->IsUsable()) return {};
  return [this, index] { SetSelect(index, 1); };
}
