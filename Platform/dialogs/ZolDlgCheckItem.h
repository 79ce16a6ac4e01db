/*
 * Adapts the toggle to a menu item, with its own notification of a modification.
 */
#pragma once
#include "ZolDlgToggle.h"

/** Menu item with a check state. */
class ZolDlgCheckItem : public ZolDlgToggle {
  ZOL_CLASS(ZolDlgCheckItem);

public:
  using ZolDlgToggle::ZolDlgToggle;
  ZolNotification* GetCheckItemModifyNotification() const;

protected:
  ZolNotification* GetModifyNotification() const override { return GetCheckItemModifyNotification(); }
  /* Null leaves the focus where it was before the user's act. */
  ZolDialog* GetFocusTarget() override { return nullptr; }
};
