#pragma once
#include "ZolDialog.h"

/** Inside an icon box it is one of the box's icons: a press selects it there and sends nothing of its own. */
class ZolDlgPushButton : public ZolDialog {
  ZOL_CLASS(ZolDlgPushButton);

public:
  using ZolDialog::ZolDialog;
  ZolNotification* GetPushActivateNotification() const;

protected:
  UserAct GetPressAct() override;
  ZolDialog* GetFocusTarget() override;
};
