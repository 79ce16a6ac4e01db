/*
 * Panel with two lists, object filters and explicitly filtered elements, which turns what the user
 * does into notifications and leaves the filtering to their receiver. The models exist from
 * construction on, the views only after TemplateDataUpdated, so selection calls fail before that.
 * A row's event reaches a handler connected by ConnectItemEvents, the selection is extended or
 * replaced, and the rows concerned go out through Tell. Notifications are reused, so the rows in
 * them are removed before new ones are appended. Drag and drop gathers its source and target over
 * several events and tells them at the drop.
 */
#include "ZolQelEditFilterDlg.h"

#include <unordered_set>

#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolImage.h"
#include "ZolMsgCatalog.h"
#include "ZolNUVDataBlockFactory.h"
#include "ZolNUVMembers.h"
#include "ZolQelEditFilterListHeader.h"
#include "ZolQelEditFilterListItem.h"
#include "ZolQelEditFilterListTooltipProvider.h"
#include "ZolSettingRepository.h"
#include "ZolVidCtlButton.h"
#include "ZolVidCtlExpander.h"
#include "ZolVidCtlListView.h"
#include "ZolVidDnDData.h"
#include "ZolVizViewer.h"

typedef ZolQelEditFilterDlg Panel;

ZOL_REGISTER(ZolQelEditFilterDlg, Implementation, ZolVidCtl, "ZolNull");

// SendSort uses its argument as an index here, so the order must agree with the numbers given to
// the Sort handlers below: SortByLowInt is bound to number 3, and entry 3 is "LowInt".
static constexpr const char* Criteria[] = {"Type", "Name", "Visu", "LowInt", "Pick", "Cut", "RGBA"};

ZOL_NUV_BUILDER(ZolQelEditFilterDlg, "ZolVidCtl")
{
  ZOL_NUV_READ_ONLY(Panel, RetrieveFiltersColor, "ZolVidColor");
  ZOL_NUV_READ_ONLY(Panel, RetrieveFiltersBorderColor, "ZolVidColor");
  ZOL_NUV_READ_ONLY(Panel, AreObjectFiltersAllowed, "int");
  ZOL_NUV_READ_ONLY(Panel, AreTiledWindowsAllowed, "int");
  ZOL_NUV_READ_ONLY(Panel, LowIntAttributeAllowed, "int");
  ZOL_NUV_READ_ONLY(Panel, PickNoPickAttributeAllowed, "int");
  ZOL_NUV_READ_ONLY(Panel, CutUncutAttributeAllowed, "int");
  ZOL_NUV_READ_ONLY(Panel, RGBAAttributeAllowed, "int");
  ZOL_NUV_PROPERTY(Panel, TileWindowsBoxState, "int");
  ZOL_NUV_PROPERTY(Panel, TileWindowsEnableFlag, "int");
  ZOL_NUV_READ_ONLY(Panel, RefreshButtonVisibility, "int");
  ZOL_NUV_READ_ONLY(Panel, NbElementSelected, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(Panel, RetrieveFiltersIcon, "ZolUnicodeString");
  ZOL_NUV_HANDLER(Panel, OkPressed);
  ZOL_NUV_HANDLER(Panel, CancelPressed);
  ZOL_NUV_HANDLER(Panel, OnAddObjectFilter);
  ZOL_NUV_HANDLER(Panel, OnRefreshObjectVisu);
  ZOL_NUV_HANDLER(Panel, TileWindows);
  ZOL_NUV_HANDLER(Panel, FilteredObjectSelected);
  ZOL_NUV_HANDLER(Panel, ObjectFiltersSelected);
  ZOL_NUV_HANDLER(Panel, RemoveSelection);
  ZOL_NUV_HANDLER(Panel, ExpandObjectFilters);
  ZOL_NUV_HANDLER(Panel, CollapseObjectFilters);
  ZOL_NUV_HANDLER(Panel, ExpandExplicitElements);
  ZOL_NUV_HANDLER(Panel, CollapseExplicitElements);
  ZOL_NUV_HANDLER(Panel, RetrieveFiltersMouseEnter);
  ZOL_NUV_HANDLER(Panel, RetrieveFiltersMouseLeave);
  builder->AddEventHandler("SortByType", "ZolNUVEventArgs", ZolNUVHandler<&Panel::Sort<0>>);
  builder->AddEventHandler("SortByName", "ZolNUVEventArgs", ZolNUVHandler<&Panel::Sort<1>>);
  builder->AddEventHandler("SortByVisu", "ZolNUVEventArgs", ZolNUVHandler<&Panel::Sort<2>>);
  builder->AddEventHandler("SortByLowInt", "ZolNUVEventArgs", ZolNUVHandler<&Panel::Sort<3>>);
  builder->AddEventHandler("SortByPick", "ZolNUVEventArgs", ZolNUVHandler<&Panel::Sort<4>>);
  builder->AddEventHandler("SortByCut", "ZolNUVEventArgs", ZolNUVHandler<&Panel::Sort<5>>);
  builder->AddEventHandler("SortByRGBA", "ZolNUVEventArgs", ZolNUVHandler<&Panel::Sort<6>>);
}

// ---- which lists are open stays from one panel to the next

static ZolSysPreferenceRepository* GetPreferences()
{
  return ZolSysPreferenceRepository::GetPreferenceRepository("VisualFilterManagement");
}

// Tells whether a list starts open. The value is preset to 1, so a read that leaves it alone
// yields an open list, while a missing repository yields a closed one. Both 1 and -1 count as
// open.
static unsigned char ReadExpanded(const ZolString& key)
{
  const ZolSysPreferenceRepository* const preferences = GetPreferences();
  ZOL_CHECK_PTR(preferences, return 0);
  int isExpanded = 1;
  preferences->ReadPreference(key, &isExpanded);
  return isExpanded == 1 || isExpanded == -1;
}

static void WriteExpanded(const ZolString& key, int isExpanded)
{
  ZolSysPreferenceRepository* const preferences = GetPreferences();
  ZOL_ENSURE_PTR(preferences);
  preferences->WritePreference(key, &isExpanded);
  preferences->SaveRepository();
}

// The models are made here, before the widgets are looked up, so rows can be set or added while
// the views are still null. The suffix is part of the preference keys, so panels with different
// suffixes remember their open lists separately.
Panel::ZolQelEditFilterDlg(ZolCommand* father, const ZolString& name, unsigned char areObjectFiltersAllowed,
                           unsigned char areTiledWindowsAllowed, unsigned attributeMask,
                           const ZolString& preferenceSuffix)
    : ZolVidCtl(father, name),
      _areObjectFiltersAllowed(areObjectFiltersAllowed),
      _areTiledWindowsAllowed(areTiledWindowsAllowed),
      _attributeMask(attributeMask),
      _preferenceSuffix(preferenceSuffix),
      _modeHandler(ZolNUVMethodHandler(this, &Panel::OnItemModeModified)),
      _colorPickerHandler(ZolNUVMethodHandler(this, &Panel::OnItemColorPicker)),
      _reExecuteHandler(ZolNUVMethodHandler(this, &Panel::OnItemReExecute)),
      _removeHandler(ZolNUVMethodHandler(this, &Panel::RemoveSelection))
{
  _objectFilters.model = ZolTake(new ZolVidMdlStandardList);
  _elements.model = ZolTake(new ZolVidMdlStandardList);
  _objectFilters.isExpanded = ReadExpanded("ObjectFiltersList" + _preferenceSuffix);
  _elements.isExpanded = ReadExpanded("FilteredElementsList" + _preferenceSuffix);
}

Panel::~ZolQelEditFilterDlg()
{
  if (!_elements.model) return;
  WriteExpanded("ObjectFiltersList" + _preferenceSuffix, _objectFilters.isExpanded);
  WriteExpanded("FilteredElementsList" + _preferenceSuffix, _elements.isExpanded);
}

// ---- the widgets

HRESULT Panel::ApplyStyle() { return SetCustomStyle("ZolQelEditFilterDlg.nuvstyle", "Default", ""); }

// Finds the widget and ties it to the list's model. If the lookup fails, list.view becomes null,
// which is what the selection methods test before they work.
ZolVidCtlListView* Panel::ShowList(List& list, const char* viewName, const char* templateName)
{
  list.view = ZolSysDynamicCast<ZolVidCtlListView>(RetrieveNuvNamedObject(viewName));
  ZOL_CHECK_PTR(list.view, return nullptr);
  list.view->SetDataTemplate("ZolQelEditFilterListItem.nuvstyle", templateName);
  list.view->SetSourceModel(list.model);
  list.view->SetTooltipType(1);
  list.view->SetTooltipProvider(ZolTake(new ZolQelEditFilterListTooltipProvider));
  return list.view;
}

// Looks up the style's widgets by name and sets them up. A missing one ends the method, so the
// order matters: without the FilteredObjects view, the object filter list gets neither its model
// nor its drag handlers.
void Panel::TemplateDataUpdated()
{
  _okButton = ZolSysDynamicCast<ZolVidCtlButton>(RetrieveNuvNamedObject("OkButton"));
  ZOL_ENSURE_PTR(_okButton);
  auto* const header =
      ZolSysDynamicCast<ZolQelEditFilterListHeader>(RetrieveNuvNamedObject("ObjectFiltersHeader"));
  ZOL_ENSURE_PTR(header);
  header->SetCustomStyle("ZolQelEditFilterListHeader.nuvstyle", "ObjectFilters", "");
  for (const auto& [name, list] : {std::pair("ObjectFiltersExpander", &_objectFilters),
                                   std::pair("ExplicitFilteredExpander", &_elements)}) {
    auto* const expander = ZolSysDynamicCast<ZolVidCtlExpander>(RetrieveNuvNamedObject(name));
    ZOL_ENSURE_PTR(expander);
    expander->SetExpandedFlag(list->isExpanded);
  }

  ZolVidCtlListView* const elements = ShowList(_elements, "FilteredObjects", "ZolQelEditFilterFilteredItem");
  if (!elements) return;
  const ZolUnicodeString reframeOn = ZolMsgCatalog::BuildMessage("ZolQelEditFilterCmdHdr", "ReframeOn_Title");
  elements->GetContextualMenu()->Append(
      {reframeOn, reframeOn.ToString8(), [this] { Tell(GetReframeOnNotification()); }});

  ZolVidCtlListView* const filters =
      ShowList(_objectFilters, "ObjectFilters", "ZolQelEditFilterObjectFilter");
  if (!filters) return;
  filters->SetDropLocations(4);
  filters->SetPossibleEffects(2);
  filters->SetDragMode(3);
  filters->SetDropMode(3);
  // The handlers work as a chain: OnDragged records the row, OnCanImportData records the target,
  // and OnDropped tells both. OnImportData only consumes its event.
  filters->AddHandler(Dragged(), ZolNUVMethodHandler(this, &Panel::OnDragged));
  filters->AddHandler(CanImportData(), ZolNUVMethodHandler(this, &Panel::OnCanImportData));
  filters->AddHandler(ImportData(), ZolNUVMethodHandler(this, &Panel::OnImportData));
  filters->AddHandler(Dropped(), ZolNUVMethodHandler(this, &Panel::OnDropped));
}

// Only 1 counts as on; another number, such as 2 or -1, turns the flag off. The two setters below
// do the same.
void Panel::SetRefreshButtonVisibility(int visible)
{
  _isRefreshVisible = visible == 1;
  AnnounceChange("RefreshButtonVisibility");
}

void Panel::SetTileWindowsBoxState(int checked)
{
  _isTileBoxChecked = checked == 1;
  AnnounceChange("TileWindowsBoxState");
}

void Panel::SetTileWindowsEnableFlag(int enabled)
{
  _isTileBoxEnabled = enabled == 1;
  AnnounceChange("TileWindowsEnableFlag");
}

// Colour, border and icon are all worked out from this one flag, so all three have to be announced
// for the style to read them again.
void Panel::SetRetrieveFiltersHovered(bool isHovered)
{
  _isRetrieveFiltersHovered = isHovered;
  AnnounceChange("RetrieveFiltersColor");
  AnnounceChange("RetrieveFiltersBorderColor");
  AnnounceChange("RetrieveFiltersIcon");
}

ZolVidColor Panel::GetRetrieveFiltersColor() const
{
  if (_isRetrieveFiltersHovered) return {106, 158, 190, 100};
  return {0.0, 150, ZolVidPalette::First, ZolVidPalette::Second};
}

ZolVidColor Panel::GetRetrieveFiltersBorderColor() const
{
  if (_isRetrieveFiltersHovered) return {33, 110, 159, 120};
  return {0.2, 150, ZolVidPalette::First, ZolVidPalette::Second};
}

ZolUnicodeString Panel::GetRetrieveFiltersIcon() const
{
  return _isRetrieveFiltersHovered ? "I_RetrieveFiltersOn.png" : "I_RetrieveFiltersOff.png";
}

// ---- rows

Panel::List& Panel::ListOf(const Row& row) { return row.IsObjectFilter() ? _objectFilters : _elements; }

// One entry for each mode of a row, so that connecting, reading, copying and telling are written
// once for all five. To add a mode, raise Count together with the table: too many entries don't
// compile, and too few leave null pointers that ConnectItemEvents would call.
struct Panel::ModeKind {
  ZolNUVEvent* (*event)();
  int (Row::*get)() const;
  void (Row::*set)(int);
  ZolNotification* (Panel::*getNotification)() const;

  static constexpr int Count = 5;
  static const ModeKind All[Count];
};
const Panel::ModeKind Panel::ModeKind::All[] = {
    {&Row::SendVisuModeEvent, &Row::GetItemVisuMode, &Row::SetItemVisuMode,
     &Panel::GetChangeVisuNotification},
    {&Row::SendLowIntModeEvent, &Row::GetItemLowIntMode, &Row::SetItemLowIntMode,
     &Panel::GetChangeLowIntModeNotification},
    {&Row::SendPickModeEvent, &Row::GetItemPickMode, &Row::SetItemPickMode,
     &Panel::GetChangePickNotification},
    {&Row::SendCutUncutModeEvent, &Row::GetItemCutUncutMode, &Row::SetItemCutUncutMode,
     &Panel::GetChangeCutUncutNotification},
    {&Row::SendRGBAModeEvent, &Row::GetItemRGBAMode, &Row::SetItemRGBAMode,
     &Panel::GetChangeRGBANotification},
};

HRESULT Panel::ConnectItemEvents(const ZolBaseUnknown_var& item)
{
  ZOL_CHECK_HANDLER(item, return E_UNEXPECTED);
  Row* const row = ZolSysDynamicCast<Row>(item);
  ZOL_CHECK_PTR(row, return E_UNEXPECTED);
  const auto connect = [row](ZolNUVEvent* event, const ZolVar<ZolNUVEventHandler>& handler) {
    // Removing first keeps a single subscription when the same row comes in again, as when SetRows
    // gets known rows in another order. Otherwise one click would be handled twice.
    row->RemoveHandler(event, handler);
    row->AddHandler(event, handler);
  };
  for (const ModeKind& kind : ModeKind::All) connect(kind.event(), _modeHandler);
  connect(Row::SendColorPickerEvent(), _colorPickerHandler);
  if (row->IsObjectFilter()) {
    connect(Row::SendReExecuteObjectFilterEvent(), _reExecuteHandler);
    connect(Row::SendRemoveObjectFilterEvent(), _removeHandler);
  } else {
    connect(Row::SendRemoveEvent(), _removeHandler);
  }
  return S_OK;
}

HRESULT Panel::AddListItem(const ZolBaseUnknown_var& item)
{
  Row* const row = ZolSysDynamicCast<Row>(item);
  ZOL_CHECK_PTR(row, return E_UNEXPECTED);
  const List& list = ListOf(*row);
  ZOL_CHECK_PTR(list.model, return E_UNEXPECTED);
  ConnectItemEvents(item);
  // The count before Append is the new row's index. With 3 rows present it gets index 3, which is
  // odd, so the stripe agrees with what UpdateRowStripes would give.
  row->SetStripeKind(list.model->GetCount() % 2 == 0);
  list.model->Append(item);
  return S_OK;
}

HRESULT Panel::SetObjectFilters(const ZolListValZolBaseUnknown_var& rows)
{
  return SetRows(_objectFilters, rows);
}

HRESULT Panel::SetFilteredElements(const ZolListValZolBaseUnknown_var& rows)
{
  return SetRows(_elements, rows);
}

// Replaces the content of a list and keeps the selection, from which rows that are no longer in
// the list drop out. An empty list gives 1, which still passes SUCCEEDED but can be told from
// S_OK.
HRESULT Panel::SetRows(List& list, const ZolListValZolBaseUnknown_var& rows)
{
  ZOL_CHECK_PTR(list.model, return E_UNEXPECTED);
  ZolListValZolBaseUnknown_var selected;
  // Has to be read before Reset, because the view holds its selection as indexes into the model.
  if (list.view) GetSelected(list, selected);
  list.model->Reset();
  for (const ZolBaseUnknown_var& row : rows) ZOL_CHECK_TRUE(SUCCEEDED(ConnectItemEvents(row)), );
  list.model->Append(rows);
  UpdateRowStripes(list);
  // In another order they are selected as before.
  if (list.view) SetSelected(list, selected);
  return rows.Size() ? S_OK : 1;
}

// Stripes depend on the index alone, so they must be set anew after rows are replaced or removed:
// true for rows 0, 2 and 4, false for 1 and 3.
void Panel::UpdateRowStripes(const List& list)
{
  for (int i = 0; i < list.model->GetCount(); ++i) {
    Row* const row = ZolSysDynamicCast<Row>(list.model->GetItem(ZolVidMdlIndex(i)));
    ZOL_CHECK_PTR(row, continue);
    row->SetStripeKind(i % 2 == 0);
  }
}

ZolQelEditFilterVisualization Panel::GetItemVisualization(const ZolBaseUnknown_var& item) const
{
  const Row* const row = ZolSysDynamicCast<Row>(item);
  ZOL_CHECK_PTR(row, return {});
  return {row->GetItemVisuMode(),     row->GetItemLowIntMode(), row->GetItemPickMode(),
          row->GetItemCutUncutMode(), row->GetItemRGBAMode(),   row->GetColor()};
}

// ---- selection

bool Panel::IsSelectionExtended()
{
  const ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZOL_CHECK_PTR(layout, return false);
  const ZolFrmWindow* const window = layout->GetCurrentWindow();
  ZOL_CHECK_PTR(window && window->GetViewer(), return false);
  const ZolKeybdEvent* const keyboard = window->GetViewer()->GetVizViewer()->GetKeybdEvent();
  // The modifiers must equal exactly one of the two, so Shift and Control held together don't
  // extend the selection.
  return keyboard && (keyboard->GetModifiers() == ZolVidShift || keyboard->GetModifiers() == ZolVidControl);
}

// The first list is the one the user selected in. A plain click clears the other list, while Shift
// or Control lets both keep their selection. The notification carries the rows of the first list
// only, possibly none.
void Panel::OnSelected(List& list, List& other)
{
  if (!IsSelectionExtended()) SetSelected(other, {});
  ZolNotification* const own =
      list.holdsObjectFilters ? GetSelectObjectFilterNotification() : GetSelectFilteredObjectNotification();
  auto* const notification = static_cast<ZolQelListEditFilterNotification*>(own);
  ZolListValZolBaseUnknown_var rows;
  GetSelected(list, rows);
  notification->RemoveRows();
  notification->AppendRows(rows);
  notification->SetObjectFiltersFlag(list.holdsObjectFilters);
  Tell(notification);
}

HRESULT Panel::GetSelectedObjectFilters(ZolListValZolBaseUnknown_var& rows)
{
  return GetSelected(_objectFilters, rows);
}

HRESULT Panel::GetSelectedFilteredElements(ZolListValZolBaseUnknown_var& rows)
{
  return GetSelected(_elements, rows);
}

// Appends to rows without emptying it, so callers pass a fresh list. Fails while there is no view.
HRESULT Panel::GetSelected(const List& list, ZolListValZolBaseUnknown_var& rows)
{
  ZOL_CHECK_PTR(list.view, return E_UNEXPECTED);
  for (const ZolVidMdlIndex& index : list.view->GetSelectionModel()->GetSelectedIndexes())
    rows.Append(list.model->GetItem(index));
  AnnounceChange("NbElementSelected");
  return S_OK;
}

HRESULT Panel::SetSelectedObjectFilters(const ZolListValZolBaseUnknown_var& rows)
{
  return SetSelected(_objectFilters, rows);
}

HRESULT Panel::SetSelectedFilteredElements(const ZolListValZolBaseUnknown_var& rows)
{
  return SetSelected(_elements, rows);
}

// Selects exactly the given rows. Null rows and rows that aren't in the model are ignored, and an
// empty list clears the selection. Rows are matched by implementation pointer, not by name or
// position. With A, B, C and D in the model, asking for D and B selects indexes 1 and 3.
HRESULT Panel::SetSelected(List& list, const ZolListValZolBaseUnknown_var& rows)
{
  ZOL_CHECK_PTR(list.view, return E_UNEXPECTED);
  std::unordered_set<const ZolBaseUnknown*> wanted;
  for (const ZolBaseUnknown_var& row : rows)
    if (row) wanted.insert(row->GetImpl());
  std::vector<ZolVidMdlIndex> indexes;
  for (int i = 0; i < list.model->GetCount() && !wanted.empty(); ++i)
    if (wanted.erase(list.model->GetItem(ZolVidMdlIndex(i))->GetImpl())) indexes.emplace_back(i);
  list.view->GetSelectionModel()->Select(indexes);
  AnnounceChange("NbElementSelected");
  return S_OK;
}

// Adds a row to its list's selection and leaves the rest selected. Returns 1 if it was selected
// already and S_OK if it was added; SendSelection relies on the difference.
HRESULT Panel::SelectItem(Row& row)
{
  List& list = ListOf(row);
  ZolListValZolBaseUnknown_var selected;
  if (FAILED(GetSelected(list, selected))) return E_UNEXPECTED;
  if (selected.Locate(&row)) return 1;
  selected.Append(&row);
  return SetSelected(list, selected);
}

void Panel::ClearSelection()
{
  SetSelected(_objectFilters, {});
  SetSelected(_elements, {});
}

// With rows selected in both lists the two texts are joined by " / "; a list without selected rows
// adds nothing. The selection models are read directly, since GetSelected would announce this same
// property while it is being read.
ZolUnicodeString Panel::GetNbElementSelected()
{
  ZOL_CHECK_PTR(_objectFilters.view && _elements.view, return "");
  const auto describe = [](const List& list, const char* key) {
    const auto count = list.view->GetSelectionModel()->GetSelectedIndexes().size();
    ZolUnicodeString text, number;
    if (!count) return text;
    number.BuildFromNum(static_cast<int>(count));
    return ZolMsgCatalog::BuildMessage(ClassName(), key) + number;
  };
  const ZolUnicodeString filters = describe(_objectFilters, "ObjectFiltersSelected");
  const ZolUnicodeString elements = describe(_elements, "ElementsSelected");
  if (!filters.IsEmpty() && !elements.IsEmpty()) return filters + " / " + elements;
  if (!filters.IsEmpty() || !elements.IsEmpty()) return filters + elements;
  return ZolMsgCatalog::BuildMessage(ClassName(), "NoElementsSelected");
}

// ---- what the user does to rows

void Panel::SendSelection(Row& row, ZolNotification* own, const std::function<void(Row&)>& change)
{
  auto* const notification = static_cast<ZolQelListEditFilterNotification*>(own);
  // A row that was selected already stands for the whole selection. Another row, without Shift or
  // Control, becomes the only one selected: with A and B selected, a click on C changes just C.
  // With Control held, A, B and C all change.
  if (SelectItem(row) != 1 && !IsSelectionExtended()) {
    ClearSelection();
    SelectItem(row);
  }
  // Both lists may have selected rows and share one notification, which is refilled and told once
  // for each. The receiver has to take the rows during Tell, because the second round replaces
  // them.
  for (const List* const list : {&_objectFilters, &_elements}) {
    ZolListValZolBaseUnknown_var rows;
    GetSelected(*list, rows);
    if (!rows.Size()) continue;
    for (const ZolBaseUnknown_var& selected : rows) change(*ZolSysDynamicCast<Row>(selected));
    notification->RemoveRows();
    notification->AppendRows(rows);
    notification->SetObjectFiltersFlag(list->holdsObjectFilters);
    Tell(notification);
  }
}

// One handler serves all five modes and finds the right one by comparing events. The origin row
// has its new mode already, and that value is copied to the other selected rows.
void Panel::OnItemModeModified(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  Row* const row = ZolSysDynamicCast<Row>(args->GetOrigin());
  ZOL_ENSURE_PTR(row);
  const auto* const kind = std::ranges::find_if(
      ModeKind::All, [args](const ModeKind& other) { return other.event() == args->GetEvent(); });
  ZOL_ENSURE_TRUE(kind != std::end(ModeKind::All));
  const int mode = (row->*kind->get)();
  SendSelection(*row, (this->*kind->getNotification)(), [kind, mode](Row& selected) {
    if ((selected.*kind->get)() != mode) (selected.*kind->set)(mode);
  });
}

// The rows aren't changed here; SendSelection is used for its rules on which rows are meant.
void Panel::OnItemColorPicker(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  Row* const row = ZolSysDynamicCast<Row>(args->GetOrigin());
  ZOL_ENSURE_PTR(row);
  SendSelection(*row, GetColorPickerNotification(), [](Row&) {});
}

// Concerns only the row that sent the event, so the selection is neither used nor changed.
void Panel::OnItemReExecute(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  Row* const row = ZolSysDynamicCast<Row>(args->GetOrigin());
  ZOL_ENSURE_PTR(row);
  ZOL_ENSURE_TRUE(row->IsObjectFilter());
  auto* const notification =
      static_cast<ZolQelReExecuteFiltersNotification*>(GetReExecuteFiltersNotification());
  notification->RemoveRows();
  notification->AppendRow(row);
  notification->SetObjectFiltersFlag(1);
  Tell(notification);
}

// If the origin is a row, it joins the selection first. With another origin, just the rows already
// selected go. Both lists are treated, each with its own notification.
void Panel::RemoveSelection(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  ZOL_ENSURE_PTR(args && args->GetOrigin());
  if (Row* const row = ZolSysDynamicCast<Row>(args->GetOrigin())) SelectItem(*row);
  args->Consume();
  RemoveSelected(_objectFilters, GetRemoveObjectFilterNotification());
  RemoveSelected(_elements, GetRemoveFilteredElementNotification());
  // GetSelected announced the count while the rows were still in the model, so it has to be
  // announced again.
  AnnounceChange("NbElementSelected");
}

void Panel::RemoveSelected(List& list, ZolNotification* own)
{
  auto* const notification = static_cast<ZolQelListEditFilterNotification*>(own);
  ZolListValZolBaseUnknown_var rows;
  if (FAILED(GetSelected(list, rows)) || !rows.Size()) return;
  // The rows were collected above because their indexes no longer lead to them after this.
  list.model->Remove(std::vector(list.view->GetSelectionModel()->GetSelectedIndexes()));
  UpdateRowStripes(list);
  notification->RemoveRows();
  notification->AppendRows(rows);
  notification->SetObjectFiltersFlag(list.holdsObjectFilters);
  Tell(notification);
}

// ---- object filters are dragged to another place

static constexpr char NameProperty[] = "Name";

// Gives the object filter row under the pointer, both for the start of a drag and for a possible
// target, or null if there is none. The view must exist, as it does for handlers added to it.
Panel::Row* Panel::FindDragged(const ZolVidDragEventArgs& args) const
{
  const ZolVidMdlIndex index = _objectFilters.view->GetIndexAt(args.GetCurrentPoint());
  Row* const row = ZolSysDynamicCast<Row>(_objectFilters.model->GetItem(index));
  return row && row->IsObjectFilter() ? row : nullptr;
}

void Panel::OnDragged(ZolBaseUnknown*, ZolVidDragEventArgs* args)
{
  auto* const notification = static_cast<ZolQelDragAndDropNotification*>(GetDragAndDropNotification());
  // Emptied before the row is looked up, so a drag that starts beside the rows doesn't leave the
  // previous row in the notification.
  notification->RemoveDraggedRows();
  args->Consume();
  Row* const row = FindDragged(*args);
  if (!row) return;
  ZolNUVDataBlockFactory factory;
  factory.DeclareProperty(NameProperty, "ZolUnicodeString", 0, "",
                          ZolNUVBox<ZolUnicodeString>::Box("Default"), 1, 0, "");
  const ZolINUVIntrospectable_var block = ZolTake(factory.CreateDataBlock());
  // The name travels with the drag so that OnCanImportData can compare it with the target's. The
  // row itself goes into the notification.
  block->SetProperty(NameProperty, ZolNUVBox<ZolUnicodeString>::Box(row->GetItemName()));
  const auto data = ZolTake(new ZolVidDnDData(block));
  data->SetCursorImage(ZolTake(_objectFilters.view->CreateItemImage()));
  data->SetCursorOffset({20, 20});
  args->SetSourceData(data);
  const auto dragged = ZolTake(new ZolVidItemsDraggedEventArgs(
      ZolVidCtlListView::ItemsDragged(), args->GetCurrentPoint(), args->GetPressPoint(), {row}));
  dragged->SetSourceData(data);
  ZOL_NUV_CHECK_TRUE(Dispatch(dragged), "Dispatch(pDraggedArgs)", );
  notification->AppendDraggedRow(row);
}

void Panel::OnCanImportData(ZolBaseUnknown*, ZolVidDragEventArgs* args)
{
  // Refuses the drop until all tests have passed; the early returns below rely on this.
  args->SetFeedback(0);
  args->Consume();
  Row* const target = FindDragged(*args);
  if (!target) return;
  const ZolINUVIntrospectable_var block =
      args->GetSourceData() ? args->GetSourceData()->GetDataBlock() : nullptr;
  ZOL_ENSURE_PTR(block);
  ZolUnicodeString name;
  ZolNUVBox<ZolUnicodeString>::Unbox(block->GetProperty(NameProperty), name);
  // Equal names count as a drop of the row on itself. With "A" dragged, "A" refuses and "B"
  // becomes the target.
  if (name == target->GetItemName()) return;
  // Set again for each accepted row the pointer passes over, so the last one is what OnDropped
  // tells.
  static_cast<ZolQelDragAndDropNotification*>(GetDragAndDropNotification())->SetTarget(target);
  args->SetFeedback(1);
}

void Panel::OnImportData(ZolBaseUnknown*, ZolVidDragEventArgs* args) { args->Consume(); }

void Panel::OnDropped(ZolBaseUnknown*, ZolVidDragEventArgs* args)
{
  args->Consume();
  // The effect 2 is the one set as possible in TemplateDataUpdated, so the two must change
  // together. The model isn't reordered here; the receiver is only told.
  if (!args->IsDropSucceeded() || args->GetAppliedEffect() != 2) return;
  auto* const notification = static_cast<ZolQelDragAndDropNotification*>(GetDragAndDropNotification());
  notification->SetObjectFiltersFlag(1);
  Tell(notification);
}

void Panel::SendSort(int criterion)
{
  auto* const notification = static_cast<ZolQelSortNotification*>(GetSortNotification());
  // Each column keeps its own direction, turned before it is sent, so two sorts by the same column
  // go opposite ways, even with another column sorted in between.
  _sortDirections[criterion] = !_sortDirections[criterion];
  notification->SetCriterion(Criteria[criterion]);
  notification->SetDirection(_sortDirections[criterion]);
  Tell(notification);
}
