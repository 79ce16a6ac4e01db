#include "ZolDlgToggle.h"

#include "ZolDlgCheckButton.h"
#include "ZolDlgCheckItem.h"
#include "ZolDlgNotifications.h"
#include "ZolDlgRadioButton.h"
#include "ZolDlgRadioItem.h"

ZOL_REGISTER(ZolDlgCheckButton, Implementation, ZolDialog, "ZolNull");
ZOL_REGISTER(ZolDlgRadioButton, Implementation, ZolDialog, "ZolNull");
ZOL_REGISTER(ZolDlgCheckItem, Implementation, ZolDialog, "ZolNull");
ZOL_REGISTER(ZolDlgRadioItem, Implementation, ZolDialog, "ZolNull");

void ZolDlgToggle::SetState(unsigned code, int notify)
{
  if (code != ZolDlgCheck && code != ZolDlgUncheck) return;
  _state = code;
  const ZolDialog* const parent = GetParentDialog();
  for (int i = 0; IsExclusive() && code == ZolDlgCheck && parent && i < parent->GetChildCount(); ++i) {
    ZolDlgToggle* const other = dynamic_cast<ZolDlgToggle*>(parent->GetChildFromChildNumber(i));
    if (other && other != this && other->IsExclusive()) other->_state = ZolDlgUncheck;
  }
  EmitIf(notify, GetModifyNotification());
}

ZolDialog::UserAct ZolDlgToggle::GetPressAct()
{
  return [this] { SetState(_state == ZolDlgCheck && !IsExclusive() ? ZolDlgUncheck : ZolDlgCheck, 1); };
}

ZolNotification* ZolDlgCheckButton::GetCheckModifyNotification() const
{
  return GetOwnNotification<ZolDlgCheckModifyNotification>();
}

ZolNotification* ZolDlgRadioButton::GetRadioModifyNotification() const
{
  return GetOwnNotification<ZolDlgRadioModifyNotification>();
}

ZolNotification* ZolDlgCheckItem::GetCheckItemModifyNotification() const
{
  return GetOwnNotification<ZolDlgCheckItemModifyNotification>();
}

ZolNotification* ZolDlgRadioItem::GetRadioItemModifyNotification() const
{
  return GetOwnNotification<ZolDlgRadioItemModifyNotification>();
}
