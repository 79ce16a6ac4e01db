#pragma once
#include "ZolDialog.h"

/** Root of a menu; its children are the items. They stay until the next filler empties the menu. */
class ZolDlgContextualMenu : public ZolDialog {
  ZOL_CLASS(ZolDlgContextualMenu);

public:
  using ZolDialog::ZolDialog;
};
