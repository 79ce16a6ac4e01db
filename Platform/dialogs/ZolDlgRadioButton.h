#pragma once
#include "ZolDlgToggle.h"

/** Checking one unchecks the others of the same parent; unchecking one checks none. */
class ZolDlgRadioButton : public ZolDlgToggle {
  ZOL_CLASS(ZolDlgRadioButton);

public:
  using ZolDlgToggle::ZolDlgToggle;
  ZolNotification* GetRadioModifyNotification() const;

protected:
  ZolNotification* GetModifyNotification() const override { return GetRadioModifyNotification(); }
  bool IsExclusive() const override { return true; }
};
