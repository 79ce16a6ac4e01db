#pragma once
#include "ZolQelTableDialog.h"

/** The dialog that appends rows and columns to a table, as many as it may have. */
class ZolQelTableExtendCmd : public ZolQelTableDialog {
  ZOL_CATALOG(ZolQelTableExtendCmd, ZolFrmDialog);

public:
  explicit ZolQelTableExtendCmd(const ZolIDrwTable_var& table);

private:
  struct Extension {
    unsigned int columns = 0, rows = 0, mostColumns = 0, mostRows = 0;
  };

  void Build();
  ZolDlgSpinner* AddCount(ZolDialog* frame, int row, const char* label, const char* name);
  /** What is asked for, cut to what the table may take: with priority the rows give way. */
  HRESULT ComputeExtension(unsigned char rowsGiveWay, Extension& extension) const;
  void SetSpinners(const Extension& extension);
  void Apply() override;

  void OnSpinnerModified(ZolCommand*, ZolNotification*, void* spinner);

  ZolDlgSpinner *_columns = nullptr, *_rows = nullptr;
};
