#pragma once
#include "ZolQelTableDialog.h"

/** The dialog that sets the width of the selected columns or the height of the selected rows. */
class ZolQelTableResizeCmd : public ZolQelTableDialog {
  ZOL_CATALOG(ZolQelTableResizeCmd, ZolFrmDialog);

public:
  enum Mode : int { ColumnWidth = 2, RowHeight = 3 };

  ZolQelTableResizeCmd(const ZolIDrwTable_var& table, int mode);

private:
  /** That of the first selected line, in millimetres. */
  HRESULT ReadSize(double& size) const;
  void Build();
  void Apply() override;

  const int _mode;
  ZolDlgSpinner* _spinner = nullptr;
};
