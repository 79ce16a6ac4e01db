#pragma once
#include "ZolFrmDialog.h"
#include "ZolIDrwTable.h"

class ZolDlgSpinner;

/** A dialog with one frame that changes a table as often as the user applies it. It goes when its table has gone. */
class ZolQelTableDialog : public ZolFrmDialog {
protected:
  ZolQelTableDialog(const ZolString& name, const ZolIDrwTable_var& table);

  ZolDialog* AddFrame(const char* name);
  ZolDlgSpinner* AddSpinner(ZolDialog* frame, int row, const char* label, const char* name);
  /** Also by OK, which then closes the dialog. */
  virtual void Apply() = 0;

  const ZolIDrwTable_var _table;

private:
  void OnApply(ZolCommand*, ZolNotification*, void*);
  void OnOK(ZolCommand*, ZolNotification*, void*);
  void OnClose(ZolCommand*, ZolNotification*, void*) { RequestDelayedDestruction(); }
};
