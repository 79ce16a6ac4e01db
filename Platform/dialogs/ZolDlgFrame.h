#pragma once
#include "ZolDialog.h"

/** Container of widgets. */
class ZolDlgFrame : public ZolDialog {
  ZOL_CLASS(ZolDlgFrame);

public:
  using ZolDialog::ZolDialog;
};
