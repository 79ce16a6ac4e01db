#pragma once
#include "ZolDialog.h"

/** Menu item that starts something. */
class ZolDlgPushItem : public ZolDialog {
  ZOL_CLASS(ZolDlgPushItem);

public:
  using ZolDialog::ZolDialog;
  ZolNotification* GetMenuIActivateNotification() const;
  /** What its father does not know, such as the keys that are held, the place of its menu may. */
  void* SendCommandSpecificObject(const char* className, ZolNotification* notification) override;

protected:
  UserAct GetPressAct() override;
  ZolDialog* GetFocusTarget() override { return nullptr; }
};
