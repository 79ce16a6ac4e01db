#include "ZolVidCtlListView.h"

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolVidMdlStandardList, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolVidMdlSelectionChangedEventArgs, Implementation, ZolNUVEventArgs, "ZolNull");
ZOL_REGISTER(ZolVidCtlListView, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_EVENT(ZolVidCtlListView, SelectionChanged, "SelectionChanged", FromWidget,
              ZolVidMdlSelectionChangedEventArgs);
ZOL_NUV_EVENT(ZolVidCtlListView, DoubleClick, "DoubleClick", FromWidget, ZolNUVEventArgs);

ZOL_NUV_BUILDER(ZolVidCtlListView, "ZolVidCtl")
{
  typedef ZolVidCtlListView W;
  builder->AddProperty("SourceModel", "ZolVidMdlStandardList", ZolNUVGet<&W::GetSourceModel>,
                       ZolNUVSet<&W::SetSourceModel>);
  builder->AddEvent("SelectionChanged", &W::SelectionChanged);
  builder->AddEvent("DoubleClick", &W::DoubleClick);
}

ZolBaseUnknown_var ZolVidMdlStandardList::GetItem(const ZolVidMdlIndex& index) const
{
  return index.IsValid() && index.GetRow() < GetCount() ? _items[index.GetRow() + 1] : nullptr;
}

void ZolVidCtlListView::SetDataTemplate(const ZolString& sheet, const ZolString& name)
{
  DropWidgets();
  _sheet = sheet;
  _template = name;
}

void ZolVidCtlListView::SetSourceModel(ZolVidMdlStandardList* model)
{
  DropWidgets();
  _selection.Clear();
  _model = model;
}

ZolVidWidget* ZolVidCtlListView::GetItemWidget(const ZolVidMdlIndex& index)
{
  const ZolBaseUnknown_var item = _model ? _model->GetItem(index) : nullptr;
  if (!item) return nullptr;
  ZolVidWidget*& widget = _widgets[index];
  if (!widget && (widget = CreateFromDataTemplate(_sheet, _template, item))) Hold(widget);
  return widget;
}

void ZolVidCtlListView::DropWidgets()
{
  for (const auto& [index, widget] : std::exchange(_widgets, {}))
    if (widget) LetGo(widget, true);
}

void ZolVidCtlListView::Forget(ZolVidWidget* widget)
{
  ZolVidCtl::Forget(widget);
  std::erase_if(_widgets, [widget](const auto& row) { return row.second == widget; });
}

bool ZolVidCtlListView::OnUserPick(int row)
{
  const ZolVidMdlIndex index(row);
  if (!_model || !_model->GetItem(index)) return false;
  _selection.Select({index});
  Dispatch(ZolTake(new ZolVidMdlSelectionChangedEventArgs(SelectionChanged(), {index})));
  return true;
}
