#pragma once
#include "ZolFrmDialog.h"
#include "ZolIDrwTable.h"

class ZolDlgSpinner;

/** The dialog that appends rows and columns to a table, as many as it may have. */
class ZolQelTableExtendCmd : public ZolFrmDialog {
  ZOL_CATALOG(ZolQelTableExtendCmd, ZolFrmDialog);

public:
  explicit ZolQelTableExtendCmd(const ZolIDrwTable_var& table);

private:
  struct Extension {
    unsigned int columns = 0, rows = 0, mostColumns = 0, mostRows = 0;
  };

  ZolDlgSpinner* AddCount(ZolDialog* frame, const char* label, const char* name, int row);
  /** What is asked for, cut to what the table may take: with priority the rows give way. */
  HRESULT ComputeExtension(unsigned char rowsGiveWay, Extension& extension) const;
  void SetSpinners(const Extension& extension);
  void Extend(bool stays);

  void OnSpinnerModified(ZolCommand*, ZolNotification*, void* spinner);
  void OnApply(ZolCommand*, ZolNotification*, void*) { Extend(true); }
  void OnOK(ZolCommand*, ZolNotification*, void*);
  void OnClose(ZolCommand*, ZolNotification*, void*) { RequestDelayedDestruction(); }

  ZolIDrwTable_var _table;
  ZolDlgSpinner *_columns = nullptr, *_rows = nullptr;
};
