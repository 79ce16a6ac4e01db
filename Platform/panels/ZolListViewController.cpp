#include "ZolListViewController.h"

#include <algorithm>

#include "ZolListView.h"
#include "ZolUserTurn.h"

ZOL_REGISTER(ZolBasicViewController, Implementation, ZolCommand, "ZolNull");
ZOL_REGISTER(ZolListViewController, Implementation, ZolBasicViewController, "ZolNull");

ZolListViewController::ZolListViewController(ZolListView* view)
    : ZolBasicViewController(view, ""), _view(view)
{
  ZOL_ENSURE_PTR(view);
  view->_controller = this;
}

void ZolListViewController::KeepOnly(const ZolListValZolBaseUnknown_var& rows)
{
  ZolListValZolBaseUnknown_var kept;
  for (const ZolBaseUnknown_var& row : rows)
    if (GetSelection().Locate(row)) kept.Append(row);
  SetSelection(kept);
}

bool ZolListViewController::PickRows(const ZolListValZolBaseUnknown_var& rows)
{
  if (!_view || !_view->IsUsable()) return false;
  const ZolUserTurn turn;
  const ZolListValZolBaseUnknown_var former = GetSelection();
  SetSelection(rows);
  KeepOnly(_view->GetRows());
  const auto& now = GetSelection();
  if (!std::equal(now.begin(), now.end(), former.begin(), former.end()))
    SendNotification(GetFather(), GetSelectionNotification());
  return true;
}

bool ZolListViewController::DoubleClickRow(const ZolBaseUnknown_var& row)
{
  const ZolBaseUnknown_var alive = this;
  // Hearing of the selection, a command may have hidden the list or filled it anew.
  if (!PickRows({row}) || !_view || !_view->IsUsable() || !GetSelection().Locate(row)) return false;
  const ZolUserTurn turn;
  OnActivate(row);
  return true;
}

bool ZolListViewController::SortBy(const ZolString& column, bool descending)
{
  const ZolIListViewModel_var model = _view && _view->IsUsable() ? _view->GetModel() : nullptr;
  if (!model) return false;
  const ZolUserTurn turn;
  model->Sort(column, descending);
  _view->Refresh();
  return true;
}
