/*
 * Adapts the toggle to a check button by naming the notification that stands for its modification.
 */
#pragma once
#include "ZolDlgToggle.h"

class ZolDlgCheckButton : public ZolDlgToggle {
  ZOL_CLASS(ZolDlgCheckButton);

public:
  using ZolDlgToggle::ZolDlgToggle;
  ZolNotification* GetCheckModifyNotification() const;

protected:
  ZolNotification* GetModifyNotification() const override { return GetCheckModifyNotification(); }
};
