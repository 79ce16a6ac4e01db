#pragma once
#include "ZolDialog.h"

/** Line between menu items. */
class ZolDlgSeparatorItem : public ZolDialog {
  ZOL_CLASS(ZolDlgSeparatorItem);

public:
  using ZolDialog::ZolDialog;
};
