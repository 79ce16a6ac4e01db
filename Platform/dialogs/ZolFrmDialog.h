#pragma once
#include "ZolDlgDialog.h"

/** Dialog bound to the application frame: it keeps the editor that was current when it was made. */
class ZolFrmDialog : public ZolDlgDialog {
  ZOL_CLASS(ZolFrmDialog);

public:
  using ZolDlgDialog::ZolDlgDialog;
};
