/*
 * Holds a list's columns and the rows it last read from its model. SetModel subscribes Refresh to
 * the model, and each refresh reads the rows anew and passes them to the controller. A list whose
 * father is a dialog also gets a Place in that dialog, by which Find reaches it and through which
 * the end of the dialog leads to the end of the list.
 */
#include "ZolListView.h"

#include <algorithm>
#include <vector>

#include "ZolListViewController.h"

ZOL_REGISTER(ZolListView, Implementation, ZolCommand, "ZolNull");

struct ZolListView::Column {
  ZolString name;
  ZolUnicodeString title;
  int width;
  bool hidden = false;
};

class ZolListView::ColumnModel : public ZolIColumnModel2 {
public:
  HRESULT SetColumnHidden(const ZolString& name, int hidden) override
  {
    Column* const column = Find(name);
    if (!column) return E_FAIL;
    column->hidden = hidden;
    return S_OK;
  }
  void GetHiddenColumns(ZolListValZolString& names) override
  {
    for (const Column& column : _columns)
      if (column.hidden) names.Append(column.name);
  }
  // The pointer is good until AddColumn grows the vector; of columns with one name the first is
  // found.
  Column* Find(const ZolString& name)
  {
    for (Column& column : _columns)
      if (column.name == name) return &column;
    return nullptr;
  }

  std::vector<Column> _columns;
};

/** Where the list stands in its dialog, which destroys it. */
class ZolListView::Place : public ZolDialog {
public:
  Place(ZolDialog* dialog, ZolListView* list) : ZolDialog(dialog, list->GetName()), _list(list) {}
  ~Place() override
  {
    // The list may be gone already, hence the weak reference; if not, it is asked to end later
    // rather than deleted here.
    if (ZolListView* const list = GetList()) list->RequestDelayedDestruction();
  }
  ZolListView* GetList() const { return ZolSysDynamicCast<ZolListView>(_list.Get()); }

private:
  ZolBaseUnknown_WR _list;
};

ZolListView::ZolListView(ZolCommand* father, const ZolString& name, int style)
    : ZolCommand(father, name), _style(style), _columns(ZolTake(new ColumnModel))
{
  if (auto* const dialog = dynamic_cast<ZolDialog*>(father)) new Place(dialog, this);
}

ZolListView* ZolListView::Find(ZolDialog* root, const ZolString& name)
{
  // The search goes depth first, the root itself included; a Place whose list has gone does not
  // match.
  auto* const place = dynamic_cast<Place*>(root);
  if (place && place->GetName() == name && place->GetList()) return place->GetList();
  for (int i = 0; root && i < root->GetChildCount(); ++i)
    if (ZolListView* const found = Find(root->GetChildFromChildNumber(i), name)) return found;
  return nullptr;
}

ZolListView::~ZolListView()
{
  // The model's callback holds this pointer, so it has to be withdrawn before the list is gone.
  if (_model) _model->RemoveView(_viewId);
  if (_controller) _controller->_view = nullptr;
}

void ZolListView::AddColumn(const ZolString& name, const ZolUnicodeString& title, int width)
{
  _columns->_columns.push_back({name, title, width});
}

ZolUnicodeString ZolListView::GetColumnTitle(const ZolString& name) const
{
  const Column* const column = _columns->Find(name);
  return column ? column->title : ZolUnicodeString();
}

int ZolListView::GetColumnWidth(const ZolString& name) const
{
  const Column* const column = _columns->Find(name);
  return column ? column->width : 0;
}

void ZolListView::SetColumnWidth(const ZolString& name, int width)
{
  if (Column* const column = _columns->Find(name)) column->width = width;
}

ZolIColumnModel2_var ZolListView::GetColumnModel() const { return _columns; }

void ZolListView::SetModel(ZolIViewModel* model)
{
  // The id belongs to the old model, so it is handed back there before _model changes.
  if (_model) _model->RemoveView(_viewId);
  _model = model;
  if (_model) _viewId = _model->AddView([this] { Refresh(); });
  Refresh();
}

void ZolListView::Refresh()
{
  // Emptied first, so a list without a model, or with one that is no ZolIListViewModel, ends up
  // without rows.
  _rows.RemoveAll();
  if (const ZolIListViewModel_var model = _model)
    model->GetRows(nullptr, 0, model->GetRowCount(nullptr), &_rows);
  if (_controller) _controller->KeepOnly(_rows);
}

ZolListViewController* ZolListView::GetController() const { return _controller; }

bool ZolListView::IsUsable() const
{
  // The cast gives null for a missing father or one that is no dialog, and such a list is not
  // usable.
  const auto* const dialog = dynamic_cast<const ZolDialog*>(GetFather());
  return dialog && dialog->IsUsable();
}
