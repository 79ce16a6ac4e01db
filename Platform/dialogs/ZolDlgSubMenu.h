#pragma once
#include "ZolDialog.h"

/** Menu item that holds items. */
class ZolDlgSubMenu : public ZolDialog {
  ZOL_CLASS(ZolDlgSubMenu);

public:
  using ZolDialog::ZolDialog;
};
