#pragma once
#include "ZolDlgToggle.h"

/** Menu item that unchecks the other ones between the same two lines of its menu. */
class ZolDlgRadioItem : public ZolDlgToggle {
  ZOL_CLASS(ZolDlgRadioItem);

public:
  using ZolDlgToggle::ZolDlgToggle;
  ZolNotification* GetRadioItemModifyNotification() const;

protected:
  ZolNotification* GetModifyNotification() const override { return GetRadioItemModifyNotification(); }
  bool IsExclusive() const override { return true; }
  ZolDialog* GetFocusTarget() override { return nullptr; }
};
