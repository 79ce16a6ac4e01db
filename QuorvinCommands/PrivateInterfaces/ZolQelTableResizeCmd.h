#pragma once
#include "ZolFrmDialog.h"
#include "ZolIDrwTable.h"

class ZolDlgSpinner;

/** The dialog that sets the width of the selected columns or the height of the selected rows. */
class ZolQelTableResizeCmd : public ZolFrmDialog {
  ZOL_CATALOG(ZolQelTableResizeCmd, ZolFrmDialog);

public:
  enum Mode : int { ColumnWidth = 2, RowHeight = 3 };

  ZolQelTableResizeCmd(const ZolIDrwTable_var& table, int mode);

private:
  HRESULT ReadSize();
  void Build();
  void Apply(ZolCommand*, ZolNotification*, void*);
  void ApplyAndClose(ZolCommand*, ZolNotification*, void*);
  void OnClose(ZolCommand*, ZolNotification*, void*) { RequestDelayedDestruction(); }

  ZolIDrwTable_var _table;
  const int _mode;
  double _size = 0;  // in millimetres
  ZolDlgSpinner* _spinner = nullptr;
};
