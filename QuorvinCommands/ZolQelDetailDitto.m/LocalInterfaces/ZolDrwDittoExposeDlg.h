#pragma once
#include "ZolDlgDialog.h"

class ZolDlgRadioButton;
class ZolDlgSelectorList;

/** Asks for a detail sheet: a new one, or one of those that are there. */
class ZolDrwDittoExposeDlg : public ZolDlgDialog {
  ZOL_CLASS(ZolDrwDittoExposeDlg);
  ZOL_CATALOG(ZolDrwDittoExposeDlg, ZolDlgDialog);

public:
  using ZolDlgDialog::ZolDlgDialog;

  /** The index counts from 1; a greater one stands for the last name. */
  void Build(const ZolListValZolUnicodeString& names, int index);
  /** 0 for a new sheet. */
  HRESULT GetSheetChoice(int& index, ZolUnicodeString& name) const;

private:
  void OnControlNotification(ZolCommand* sender, ZolNotification*, void*);
  void Choose(bool isNew);

  ZolDlgRadioButton *_newSheet = nullptr, *_selectedSheet = nullptr;
  ZolDlgSelectorList* _sheets = nullptr;
};
