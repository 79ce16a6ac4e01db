#pragma once
#include "ZolDlgDialog.h"

/** Dialog bound to the application frame: it keeps the editor that was current when it was made, and goes with it. */
class ZolFrmDialog : public ZolDlgDialog {
  ZOL_CLASS(ZolFrmDialog);

public:
  using ZolDlgDialog::ZolDlgDialog;
  /** Its document is closed. */
  static void EndIn(const ZolFrmEditor* editor);
};
