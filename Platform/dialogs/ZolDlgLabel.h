#pragma once
#include "ZolDialog.h"

/** Text or icon that the user only reads: its title, or its icon when it has one. */
class ZolDlgLabel : public ZolDialog {
  ZOL_CLASS(ZolDlgLabel);

public:
  using ZolDialog::ZolDialog;
  /** 0: the icon alone. */
  void SetIconType(int type) { _iconType = type; }
  int GetIconType() const { return _iconType; }

private:
  int _iconType = 1;
};
