/*
 * Switches check states and keeps exclusive toggles of a group down to one checked. A press ends
 * in SetState, which asks GetGroup for the toggles to uncheck.
 */
#include "ZolDlgToggle.h"

#include "ZolDlgSeparatorItem.h"

void ZolDlgToggle::SetState(unsigned code, int notify)
{
  if (code != ZolDlgCheck && code != ZolDlgUncheck) return;
  // The group includes this toggle, so its own state must be written after the loop. The others
  // are unchecked without a notification.
  if (code == ZolDlgCheck && IsExclusive())
    for (ZolDlgToggle* const other : GetGroup()) other->_state = ZolDlgUncheck;
  _state = code;
  EmitIf(notify, GetModifyNotification());
}

std::vector<ZolDlgToggle*> ZolDlgToggle::GetGroup() const
{
  std::vector<ZolDlgToggle*> group;
  const ZolDialog* const parent = GetParentDialog();
  bool isMine = false;
  // Children A, line, B, this, C, line, D give B, this, C if all are exclusive: a line before this
  // one empties the group, the first line after it ends the search.
  for (int i = 0; parent && i < parent->GetChildCount(); ++i) {
    ZolDialog* const child = parent->GetChildFromChildNumber(i);
    if (dynamic_cast<ZolDlgSeparatorItem*>(child)) {
      if (isMine) break;
      group.clear();
    }
    isMine |= child == this;
    auto* const other = dynamic_cast<ZolDlgToggle*>(child);
    if (other && other->IsExclusive()) group.push_back(other);
  }
  return group;
}

ZolDialog::UserAct ZolDlgToggle::GetPressAct()
{
  // Pressing a checked exclusive toggle checks it again and still notifies.
  return [this] { SetState(_state == ZolDlgCheck && !IsExclusive() ? ZolDlgUncheck : ZolDlgCheck, 1); };
}
