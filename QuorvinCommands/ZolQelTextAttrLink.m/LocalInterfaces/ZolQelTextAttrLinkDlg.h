#pragma once
#include "ZolDlgDialog.h"
#include "ZolListViewController.h"

class Zol2DViewer;
class ZolDialogAgent;
ZOL_FORWARD(ZolQelAttrRowBase);

/** The user has double-clicked a row of the list. */
ZOL_NOTIFICATION(ZolQelListViewRowActivate, -1);

/** Values agents with what the user does in the list of attributes. */
class ZolQelViewController : public ZolListViewController {
public:
  using ZolListViewController::ZolListViewController;
  HRESULT SetActivateAgent(ZolDialogAgent* agent);
  HRESULT SetSelectionAgent(ZolDialogAgent* agent);
  void OnActivate(ZolBaseUnknown_var row) override;
};

/** Offers parameters and attributes in a list, whose layout is remembered. */
class ZolQelTextAttrLinkDlg : public ZolDlgDialog {
  ZOL_CATALOG(ZolQelTextAttrLinkDlg, ZolDlgDialog);

public:
  ZolQelTextAttrLinkDlg();
  ~ZolQelTextAttrLinkDlg() override;
  void Build(const ZolBaseUnknown_var& model);

  HRESULT SetOKAgent(ZolDialogAgent* agent);
  HRESULT SetApplyAgent(ZolDialogAgent* agent);
  /** Valued by the button and by the close box. */
  HRESULT SetCloseAgent(ZolDialogAgent* agent);
  HRESULT SetRowActivateAgent(ZolDialogAgent* agent);
  HRESULT SetRowSelectionAgent(ZolDialogAgent* agent);

  /** Null unless exactly one row is selected. */
  void GetSelectedRow(ZolQelAttrRowBase_var& row) const;

  // ---- what is remembered

  static int GetViewerWidth();
  static int GetViewerHeight();
  static int GetColumnSize(const char* column);
  static bool IsColumnShown(const char* column);
  static void SetViewerWidth(int width);
  static void SetViewerHeight(int height);
  static void SetColumnSize(const char* column, int width);
  static void SetColumnShown(const char* column, bool shown);

private:
  ZolQelViewController* GetController() const;
  void SaveLayout() const;

  ZolListView* _list = nullptr;
  Zol2DViewer* _viewer = nullptr;
};
