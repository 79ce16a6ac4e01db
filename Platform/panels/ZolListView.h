#pragma once
#include "ZolDialog.h"
#include "ZolIColumnModel2.h"
#include "ZolIListViewModel.h"
#include "ZolIViewModel.h"

class ZolListViewController;

/** The list of classic dialogs: rows of a model in columns, inside a viewer. It dies with the dialog that is its father. */
class ZolListView : public ZolCommand {
  ZOL_CLASS(ZolListView);

public:
  ZolListView(ZolCommand* father, const ZolString& name, int style = 0);
  ~ZolListView() override;

  int GetStyle() const { return _style; }
  void SetHighlightManagement(int management) { _highlightManagement = management; }
  int GetHighlightManagement() const { return _highlightManagement; }

  void AddColumn(const ZolString& name, const ZolUnicodeString& title, int width);
  ZolUnicodeString GetColumnTitle(const ZolString& name) const;
  /** 0 for an unknown column. */
  int GetColumnWidth(const ZolString& name) const;
  void SetColumnWidth(const ZolString& name, int width);
  ZolIColumnModel2_var GetColumnModel() const;

  void SetModel(ZolIViewModel* model);
  ZolIListViewModel_var GetModel() const { return _model; }
  /** The rows shown, as the model last told them. */
  const ZolListValZolBaseUnknown_var& GetRows() const { return _rows; }
  ZolListViewController* GetController() const;
  /** Whether the user can act on it in its dialog. */
  bool IsUsable() const;

  /** The list of that name in a dialog; null when there is none. */
  static ZolListView* Find(ZolDialog* root, const ZolString& name);

private:
  friend class ZolListViewController;
  struct Column;
  class Place;
  class ColumnModel;
  void Refresh();

  int _style;
  int _highlightManagement = 0;
  ZolVar<ColumnModel> _columns;
  ZolIViewModel_var _model;
  int _viewId = 0;
  ZolListValZolBaseUnknown_var _rows;
  ZolVar<ZolListViewController> _controller;
};
