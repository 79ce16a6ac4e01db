/*
 * Keeps a list model, its views and their selections in step. A model knows its views by plain
 * pointers, which SetModel enters and removes. Row widgets are built on demand by GetItemWidget
 * and cached by row number, so removing rows or changing the template or model drops them. A click
 * enters through OnUserPick, which combines the modifier keys with the old selection and
 * dispatches SelectionChanged.
 */
#include "ZolVidCtlListView.h"

#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolINUVIntrospectableProvider.h"
#include "ZolImage.h"
#include "ZolNUVMetaClassBuilder.h"
#include "ZolVidDnDData.h"
#include "ZolVizViewer.h"

ZOL_REGISTER(ZolVidMdlStandardList, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolVidMdlSelectionChangedEventArgs, Implementation, ZolNUVEventArgs, "ZolNull");
ZOL_REGISTER(ZolVidCtlListView, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_EVENT(ZolVidCtlListView, SelectionChanged, "SelectionChanged", FromWidget,
              ZolVidMdlSelectionChangedEventArgs);
ZOL_NUV_EVENT(ZolVidCtlListView, DoubleClick, "DoubleClick", FromWidget, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolVidCtlListView, ItemsDragged, "ItemsDragged", FromWidget, ZolVidItemsDraggedEventArgs);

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
  // Rows count from 0 but the item list from 1: row 0 is _items[1].
  return index.IsValid() && index.GetRow() < GetCount() ? _items[index.GetRow() + 1] : nullptr;
}

void ZolVidMdlStandardList::Remove(const std::vector<ZolVidMdlIndex>& indexes)
{
  std::vector<ZolVidMdlIndex> removed = indexes;
  std::ranges::sort(removed);
  // A row given twice would otherwise be removed twice, taking the object that moved into its
  // place.
  removed.erase(std::unique(removed.begin(), removed.end()), removed.end());
  // From the last row up, so that the rows still to be removed keep their numbers: of 1 and 3, row
  // 3 goes first and row 1 still means the same object.
  for (auto index = removed.rbegin(); index != removed.rend(); ++index) {
    if (!GetItem(*index)) continue;
    _items.RemoveAt(index->GetRow() + 1);
    for (ZolVidCtlListView* const view : _views) {
      std::vector<ZolVidMdlIndex> kept;
      // Selected rows below the removed one move up by one, as the comparison counts as 1 or 0:
      // with 2 and 5 selected, removing 2 leaves 4. No event tells of this.
      for (const ZolVidMdlIndex& selected : view->_selection.GetSelectedIndexes())
        if (selected != *index) kept.emplace_back(selected.GetRow() - (selected > *index));
      view->_selection.Select(kept);
    }
  }
  // The cache goes by row number, and the rows have moved.
  for (ZolVidCtlListView* const view : _views) view->DropWidgets();
}

void ZolVidMdlStandardList::Reset()
{
  _items.RemoveAll();
  for (ZolVidCtlListView* const view : _views) {
    view->DropWidgets();
    view->_selection.Clear();
  }
}

// Keeps the indexes sorted and free of duplicates, which the binary search in IsSelected relies
// on.
void ZolVidMdlSelection::Select(const std::vector<ZolVidMdlIndex>& indexes)
{
  _indexes = indexes;
  std::ranges::sort(_indexes);
  _indexes.erase(std::unique(_indexes.begin(), _indexes.end()), _indexes.end());
}

bool ZolVidMdlSelection::IsSelected(const ZolVidMdlIndex& index) const
{
  return std::ranges::binary_search(_indexes, index);
}

// Takes the view off the model's list, since the model may live on and would keep a pointer to a
// dead view.
ZolVidCtlListView::~ZolVidCtlListView() { SetModel(nullptr); }

void ZolVidCtlListView::SetDataTemplate(const ZolString& sheet, const ZolString& name)
{
  DropWidgets();
  _sheet = sheet;
  _template = name;
}

void ZolVidCtlListView::SetSourceModel(ZolVidMdlStandardList* model)
{
  // Widgets and selection go by row number, which would mean other objects in the new model.
  DropWidgets();
  _selection.Clear();
  SetModel(model);
}

void ZolVidCtlListView::SetModel(ZolVidMdlStandardList* model)
{
  // Before the assignment, while _model still holds the old model.
  if (_model) std::erase(_model->_views, this);
  _model = model;
  if (_model) _model->_views.push_back(this);
}

ZolVidWidget* ZolVidCtlListView::GetItemWidget(const ZolVidMdlIndex& index)
{
  const ZolBaseUnknown_var item = _model ? _model->GetItem(index) : nullptr;
  if (!item) return nullptr;
  // A reference into the map, so that a new widget is stored at once. If the template yields none,
  // the entry stays null and the next call tries again.
  ZolVidWidget*& widget = _widgets[index];
  if (!widget && (widget = CreateFromDataTemplate(_sheet, _template, item))) Hold(widget);
  return widget;
}

void ZolVidCtlListView::DropWidgets()
{
  // The map is emptied before the loop, so that a Forget during LetGo cannot disturb the
  // iteration.
  for (const auto& [index, widget] : std::exchange(_widgets, {}))
    if (widget) LetGo(widget, true);
}

void ZolVidCtlListView::Forget(ZolVidWidget* widget)
{
  ZolVidCtl::Forget(widget);
  // Without this the next GetItemWidget would return a widget that is gone.
  std::erase_if(_widgets, [widget](const auto& row) { return row.second == widget; });
}

// ---- the mouse

static unsigned GetModifiers()
{
  // Any link of this chain may be null; the click then counts as one without modifiers.
  const ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZolFrmWindow* const window = layout ? layout->GetCurrentWindow() : nullptr;
  ZolViewer* const viewer = window ? window->GetViewer() : nullptr;
  const ZolKeybdEvent* const keyboard = viewer ? viewer->GetVizViewer()->GetKeybdEvent() : nullptr;
  return keyboard ? keyboard->GetModifiers() : 0;
}

bool ZolVidCtlListView::OnUserPick(int row)
{
  const ZolVidMdlIndex index(row);
  if (!_model || !_model->GetItem(index)) return false;
  std::vector<ZolVidMdlIndex> selected;
  const unsigned modifiers = GetModifiers();
  // Looked up anew at each click, as the object may have moved. It is negative when the object is
  // no longer in the list, and Shift then selects the clicked row alone.
  const int lastPicked = _model->_items.Locate(_lastPicked.Get()) - 1;
  // The start of the range stays: after a click on 2, Shift at 5 selects 2 to 5, and Shift at 0
  // then selects 0 to 2.
  if (modifiers == ZolVidShift && lastPicked >= 0) {
    const auto [first, last] = std::minmax(row, lastPicked);
    for (int i = first; i <= last; ++i) selected.emplace_back(i);
  } else {
    if (modifiers == ZolVidControl) selected = _selection.GetSelectedIndexes();
    // With Control, a selected row is taken out and another one added. Without it the list is
    // empty here, so the clicked row ends up alone.
    if (!std::erase(selected, index)) selected.push_back(index);
    _lastPicked = ZolBaseUnknown_WR(_model->GetItem(index));
  }
  _selection.Select(selected);
  Dispatch(
      ZolTake(new ZolVidMdlSelectionChangedEventArgs(SelectionChanged(), _selection.GetSelectedIndexes())));
  return true;
}

static constexpr int RowHeight = 20;

ZolVidMdlIndex ZolVidCtlListView::GetIndexAt(const ZolMathPoint2Df& point) const
{
  // The sign is tested first because the cast cuts towards zero: -5 / 20 would become row 0. A
  // height of 45 gives row 2.
  const int row = point.GetY() < 0 ? -1 : static_cast<int>(point.GetY() / RowHeight);
  return ZolVidMdlIndex(_model && row < _model->GetCount() ? row : -1);
}

ZolMathPoint2Df ZolVidCtlListView::GetItemPoint(const ZolVidMdlIndex& index) const
{
  // The middle of the row's height, which GetIndexAt maps back to the same row: row 2 gives (10,
  // 50).
  return {RowHeight / 2.0f, (index.GetRow() + 0.5f) * RowHeight};
}

ZolPixelImage* ZolVidCtlListView::CreateItemImage() const
{
  constexpr int Width = 10 * RowHeight;
  const std::vector<unsigned char> white(3 * Width * RowHeight, 255);
  return ZolPixelImage::CreateFromPixels(white.data(), Width, RowHeight);
}

ZolUnicodeString ZolVidCtlListView::GetTooltipText(const ZolVidMdlIndex& index) const
{
  // One object has to offer both interfaces, to be told the row and to give its data; lacking
  // either, the tooltip is empty.
  const ZolINUVIntrospectableSetter_var setter = _tooltipProvider;
  const ZolINUVIntrospectableProvider_var provider = _tooltipProvider;
  const ZolBaseUnknown_var item = _model ? _model->GetItem(index) : nullptr;
  ZolUnicodeString text;
  if (_tooltipType != 1 || !setter || !provider || !item) return text;
  setter->SetIntrospectable(item);
  if (const ZolINUVIntrospectable_var shown = provider->GetIntrospectable())
    ZolNUVBox<ZolUnicodeString>::Unbox(shown->GetProperty("ShortHelp"), text);
  return text;
}
