#pragma once
#include "ZolQelTableDialog.h"

/** The dialog that sets the width of the selected columns or the height of the selected rows. */
class ZolQelTableResizeCmd : public ZolQelTableDialog {
  ZOL_CATALOG(ZolQelTableResizeCmd, ZolFrmDialog);

public:
  enum Mode : int { ColumnWidth = 2, RowHeight = 3 };

  ZolQelTableResizeCmd(const ZolIDrwTable_var& table, int mode);

private:
  HRESULT ReadSize();
  void Build();
  void Apply() override;

  const int _mode;
  double _size = 0;  // in millimetres
  ZolDlgSpinner* _spinner = nullptr;
};
