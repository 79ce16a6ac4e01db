#pragma once
#include "ZolCommand.h"
#include "ZolList.h"
#include "ZolVidNotifications.h"

class ZolListView;

/** Follows what the user does in a view of rows. */
class ZolBasicViewController : public ZolCommand {
  ZOL_CLASS(ZolBasicViewController);

public:
  using ZolCommand::ZolCommand;

  /** The selected rows, in the order of the view. */
  const ZolListValZolBaseUnknown_var& GetSelection() const { return _selection; }
  /** Sent to the father when the user has changed the selection. */
  ZolNotification* GetSelectionNotification() const
  {
    return GetOwnNotification<ZolListSelectionNotification>();
  }
  /** The user has double-clicked a row. */
  virtual void OnActivate(ZolBaseUnknown_var row) {}

protected:
  void SetSelection(const ZolListValZolBaseUnknown_var& rows) { _selection = rows; }

private:
  ZolListValZolBaseUnknown_var _selection;
};

/** The controller of a list view, which holds it from its construction on. */
class ZolListViewController : public ZolBasicViewController {
  ZOL_CLASS(ZolListViewController);

public:
  explicit ZolListViewController(ZolListView* view);

  void SetSelectBehavior(int behavior) { _selectBehavior = behavior; }
  int GetSelectBehavior() const { return _selectBehavior; }

  // The user, for tests. Each act is one turn; it is refused, and answers false, while the list is hidden or insensitive.

  bool PickRows(const ZolListValZolBaseUnknown_var& rows);
  /** The first click of a double click selects. */
  bool DoubleClickRow(const ZolBaseUnknown_var& row);
  /** By a click on the column's title. */
  bool SortBy(const ZolString& column, bool descending = false);

private:
  friend class ZolListView;
  void KeepOnly(const ZolListValZolBaseUnknown_var& rows);

  ZolListView* _view;
  int _selectBehavior = 0;
};
