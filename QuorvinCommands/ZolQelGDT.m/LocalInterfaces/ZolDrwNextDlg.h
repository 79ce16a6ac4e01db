#pragma once
#include "ZolFrmDialog.h"

class ZolDialogAgent;
class ZolDlgPushButton;
class ZolDlgSelectorList;

/** A list of what was found, to be looked at one after the other. */
class ZolDrwNextDlg : public ZolFrmDialog {
  ZOL_CLASS(ZolDrwNextDlg);
  ZOL_CATALOG(ZolDrwNextDlg, ZolFrmDialog);

public:
  ZolDrwNextDlg();
  void AddLine(const ZolUnicodeString& text);
  /** From 0; -1 for none. */
  int GetSelectedLine() const;

  void AcceptOnSelection(ZolDialogAgent* agent);
  void AcceptOnReset(ZolDialogAgent* agent);
  /** By its button or by the window's close box. */
  void AcceptOnClose(ZolDialogAgent* agent);

private:
  ZolDlgSelectorList* _list;
  ZolDlgPushButton *_reset, *_close;
};
