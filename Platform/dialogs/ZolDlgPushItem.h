#pragma once
#include "ZolDialog.h"

/** Menu item that starts something. */
class ZolDlgPushItem : public ZolDialog {
  ZOL_CLASS(ZolDlgPushItem);

public:
  using ZolDialog::ZolDialog;
  ZolNotification* GetMenuIActivateNotification() const;

protected:
  UserAct GetPressAct() override;
  ZolDialog* GetFocusTarget() override { return nullptr; }
};
