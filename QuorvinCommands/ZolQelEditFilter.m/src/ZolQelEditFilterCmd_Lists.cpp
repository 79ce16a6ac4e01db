// What the user does with the rows of the panel, and what he does besides picking.

#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolIDuiFilterComponentForEdition.h"
#include "ZolIDuiFilterForEdition.h"
#include "ZolIPLMComponent.h"
#include "ZolIPLMNavOccurrence.h"
#include "ZolIPLMNavReference.h"
#include "ZolQeiSpecsTreeToolbox.h"
#include "ZolQelEditFilterCmd.h"
#include "ZolQelEditFilterDlg.h"
#include "ZolQelEditFilterImmersiveDlg.h"
#include "ZolQelEditFilterListItem.h"
#include "ZolQelEditFilterRules.h"
#include "ZolQelEditFilterVisualizationChooser.h"
#include "ZolQelKvoFilterAggregateCmd.h"
#include "ZolQeuNamingToolbox.h"

typedef ZolQelEditFilterCmd Cmd;
typedef ZolQelEditFilterListItem Item;

// ---- what is selected

bool Cmd::IsObjectFilter(const ZolBaseUnknown_var& row)
{
  const auto* const item = ZolSysDynamicCast<Item>(row);
  return item && item->IsObjectFilter();
}

Cmd::Rows& Cmd::GetList(const ZolBaseUnknown_var& row)
{
  // Returns the member list itself, so callers change it in place. Whatever is not an object
  // filter belongs to the element rows.
  return IsObjectFilter(row) ? _objectFilterRows : _elementRows;
}

void Cmd::Highlight(const ZolListValZolBaseUnknown_var& paths)
{
  ZOL_CHECK_PTR(GetEditor(), return );
  ZolHSO* const highlighted = GetEditor()->GetHSO();
  highlighted->Empty(0);
  for (const ZolBaseUnknown_var& path : paths) highlighted->AddElement(path, 0);
  // Listeners are told once, after the old content is gone and the new paths are in.
  highlighted->DispatchChange();
}

ZolListValZolBaseUnknown_var Cmd::GetHighlighted()
{
  ZolListValZolBaseUnknown_var paths;
  ZOL_CHECK_PTR(GetEditor(), return paths);
  for (const ZolVar<ZolPathElement>& path : GetEditor()->GetHSO()->GetPaths()) paths.Append(path);
  return paths;
}

void Cmd::SelectListOfElements(const ZolListValZolBaseUnknown_var& paths)
{
  Highlight(paths);
  Rows rows;
  // FindRows may give null for a path that no row stands for. Such a path stays highlighted, which
  // is why SetSelectedObjects is told below not to highlight again from the rows.
  for (const ZolBaseUnknown_var& row : FindRows({paths.begin(), paths.end()}))
    if (row) rows.Append(row);
  SetSelectedObjects(rows, false);
  ShowSelectionInPreview(rows.Size() != 0);
}

void Cmd::HighlightObjects(const Rows& rows)
{
  ZolListValZolBaseUnknown_var paths;
  for (const ZolBaseUnknown_var& row : rows) GetMdlFeaturePathsELement(row, paths);
  Highlight(paths);
}

HRESULT Cmd::SetSelectedObjects(const Rows& rows, bool highlight)
{
  ZOL_CHECK_PTR(_panel, return E_UNEXPECTED);
  if (highlight) HighlightObjects(rows);
  Rows elements, objectFilters;
  // The panel has two lists with separate selections, so a mixed selection is split and both are
  // set; an empty half clears its list's selection.
  for (const ZolBaseUnknown_var& row : rows) (IsObjectFilter(row) ? objectFilters : elements).Append(row);
  _panel->SetSelectedFilteredElements(elements);
  _panel->SetSelectedObjectFilters(objectFilters);
  return S_OK;
}

HRESULT Cmd::GetSelectedObjects(Rows& rows)
{
  ZOL_CHECK_PTR(_panel, return E_UNEXPECTED);
  // The caller's rows are replaced, but stay as they were if there is no panel.
  rows.RemoveAll();
  _panel->GetSelectedFilteredElements(rows);
  _panel->GetSelectedObjectFilters(rows);
  return S_OK;
}

void Cmd::ClearSelection() { SetSelectedObjects({}, true); }

void Cmd::Action_MultiList()
{
  CloseChooser();
  Rows selected;
  GetSelectedObjects(selected);
  // The panel leads here and the highlighting follows it, the reverse of SelectListOfElements.
  HighlightObjects(selected);
  ShowSelectionInPreview(selected.Size() != 0);
  if (selected.Size()) CenterElementInScreen();
  HideCtxBar();
  ChangeCmdMode(ZolQelSelectMode);
}

void Cmd::Action_Indication()
{
  CloseChooser();
  ShowSelectionInPreview(false);
  ClearSelection();
  ChangeCmdMode(ZolQelSelectMode);
  HideCtxBar();
}

void Cmd::CloseChooser()
{
  if (_chooser) _chooser->SetDisplayVisualizationModes(0);
}

// ---- rows come and go

/** Counted from 1, by row or component. */
static std::unordered_map<const ZolBaseUnknown*, int> GetPositions(const ZolListValZolBaseUnknown_var& list)
{
  std::unordered_map<const ZolBaseUnknown*, int> positions;
  // Keyed by the implementation object, so that two interface handles on the same object find the
  // same entry. An object listed twice keeps its last position.
  for (int i = 1; i <= list.Size(); ++i) positions[list[i]->GetImpl()] = i;
  return positions;
}

std::vector<Cmd::Step::Change> Cmd::RemoveItems(const Rows& rows)
{
  std::vector<Step::Change> removed;
  const ZolIDuiFilterForEdition_var filter = _filter;
  ZOL_CHECK_HANDLER(filter, return removed);
  ZolListValZolBaseUnknown_var components;
  filter->GetComponents(components);
  // All positions are read before anything is removed, so they describe the untouched lists.
  // Removing rows 2 and 3 records 2 and 3, not 2 twice, and RestoreItems relies on that.
  auto positions = GetPositions(_elementRows);
  positions.merge(GetPositions(_objectFilterRows));
  const auto positionsInFilter = GetPositions(components);
  for (const ZolBaseUnknown_var& row : rows) {
    const ZolBaseUnknown_var component = GetFilterComponent(row);
    ZOL_CHECK_HANDLER(component, continue);
    const auto place = positionsInFilter.find(component->GetImpl());
    // The filter goes first: if it does not know the component or refuses to remove it, the row
    // stays in its list and is not recorded as removed.
    const bool isRemoved = place != positionsInFilter.end() && SUCCEEDED(filter->RemoveComponent(component));
    ZOL_CHECK_TRUE(isRemoved, continue);
    removed.push_back({.row = row, .position = positions[row->GetImpl()], .positionInFilter = place->second});
    GetList(row).RemoveValue(row);
  }
  RefreshLists(rows);
  return removed;
}

void Cmd::RestoreItems(std::vector<Step::Change> removed)
{
  const ZolIDuiFilterForEdition_var filter = _filter;
  ZOL_CHECK_HANDLER(filter, return );
  // From the first place to the last, each is free again when its turn comes. Those without a place go to the end.
  const auto sort = [&removed](int Step::Change::*position) {
    std::ranges::stable_sort(removed, {}, [position](const Step::Change& change) {
      // Positions count from 1 and 0 means none. As unsigned, 0 - 1 wraps to the largest value, so
      // positions 3, 0, 1 are sorted as 1, 3, 0; the stable sort keeps the order among those
      // without a place.
      return static_cast<unsigned>(change.*position - 1);
    });
  };
  sort(&Step::Change::position);
  for (const Step::Change& change : removed) {
    Rows& list = GetList(change.row);
    const int end = list.Size() + 1;
    // A place beyond the end is cut to the end: with 3 rows in the list, position 6 becomes 4.
    list.Insert(change.position ? std::min(change.position, end) : end, change.row);
  }
  // The filter has its own numbering, hence a second sort. It comes after the rows are back,
  // because a change without a place in the filter is inserted according to the row's place in its
  // list.
  sort(&Step::Change::positionInFilter);
  for (const Step::Change& change : removed)
    if (change.positionInFilter)
      filter->InsertComponent(GetFilterComponent(change.row), change.positionInFilter);
    else
      InsertInFilter(change.row, GetList(change.row).Locate(change.row));
  RefreshLists(Step::GetRows(removed));
}

void Cmd::RefreshLists(const Rows& changed)
{
  // With 3 changed rows of which 1 is an object filter, 1 differs from 3, so the elements are
  // refreshed, and then the object filters as well. An empty list refreshes neither.
  const auto isFilter = std::ranges::count_if(changed, &Cmd::IsObjectFilter);
  if (isFilter != changed.Size()) RefreshListPanel(false);
  if (!isFilter) return;
  RefreshListPanel(true);
  RefreshObjectFilterAgent();
  // The row for whose sake it is shown may be gone.
  if (_panel && _panel->GetRefreshButtonVisibility()) RefreshUpdateObjectFilterVisibility();
}

void Cmd::RefreshListPanel(bool objectFilters)
{
  ZOL_CHECK_PTR(_panel, return );
  if (objectFilters)
    _panel->SetObjectFilters(_objectFilterRows);
  else
    _panel->SetFilteredElements(_elementRows);
}

void Cmd::RefreshObjectFilterAgent()
{
  if (!_objectFilterAgent) return;
  std::vector<ZolIPLMComponent_var> filters;
  for (const ZolBaseUnknown_var& row : _objectFilterRows) {
    const ZolIPLMComponent_var filter = GetObjectFilter(row);
    // A row without a filter is passed over, and the agent still gets the others in row order.
    ZOL_CHECK_HANDLER(filter, continue);
    filters.push_back(filter);
  }
  _objectFilterAgent->SetUsedFilterList(filters);
}

void Cmd::RefreshUpdateObjectFilterVisibility()
{
  ZOL_CHECK_PTR(_panel, return );
  _panel->SetRefreshButtonVisibility(std::ranges::any_of(_objectFilterRows, [](const auto& row) {
    return ZolSysDynamicCast<Item>(row)->GetRefreshFilterIcon() == "I_RefreshOn";
  }));
}

unsigned char Cmd::Action_Remove()
{
  CloseChooser();
  const StepReference step = NewStep(Step::Removal);
  {
    // The lock covers just the removal and ends with this block, before RefreshAfterChange is
    // called.
    const RefreshLock lock(this);
    step->changes = RemoveItems(TakeNotifiedRows());
  }
  // If nothing could be removed, the step is dropped and the selection is left alone.
  if (step->changes.empty()) return 0;
  KeepStep(step);
  HideCtxBar();
  ClearSelection();
  RefreshAfterChange();
  return 1;
}

// ---- rows are changed

void Cmd::FollowRowButton()
{
  // After a row's own button was used, the command leaves the context bar and highlights what is
  // selected in the panel, which need not be the rows that were changed.
  HideCtxBar();
  ChangeCmdMode(ZolQelSelectMode);
  Rows selected;
  GetSelectedObjects(selected);
  HighlightObjects(selected);
}

void Cmd::OnRowsNotified(ZolCommand*, ZolNotification* notification, void* data)
{
  const auto* const sent = dynamic_cast<const ZolQelListEditFilterNotification*>(notification);
  auto* const agent = static_cast<ZolDialogAgent*>(data);
  ZOL_CHECK_PTR(sent, return );
  // Several notifications can arrive before the agent's value is used. The first finds no output
  // and starts a new list; later ones add their rows. The test must come before Accept, which
  // gives the agent its output.
  if (!agent->IsOutputSet()) _notifiedRows.RemoveAll();
  _notifiedRows.Append(sent->GetRows());
  agent->Accept(notification);
}

bool Cmd::EditRows(const Rows& rows,
                   const std::function<Visualization(const ZolBaseUnknown_var& row)>& getWanted)
{
  ZOL_CHECK_PTR(_panel, return false);
  // Changes the rows one by one and records the look of each before and after as one step.
  // getWanted is called while the loop runs and only if there is a panel, so the callers' lambdas
  // may use _panel and local variables.
  const StepReference step = NewStep(Step::ListEdit);
  {
    const RefreshLock lock(this);
    for (const ZolBaseUnknown_var& row : rows) {
      auto* const item = ZolSysDynamicCast<Item>(row);
      ZOL_CHECK_PTR(item, continue);
      const Visualization wanted = getWanted(row);
      Step::Change change{.row = row};
      if (FAILED(item->ReadVisualization(change.before))) continue;
      if (FAILED(item->ApplyVisualization(wanted))) {
        // A change that fails may have been applied in part, so the earlier look is put back and
        // the row stays out of the step. The other rows are still handled.
        item->ApplyVisualization(change.before);
        continue;
      }
      // Read back from the item and not copied from what was wanted, so the step holds what the
      // row really took on.
      item->ReadVisualization(change.after);
      step->changes.push_back(change);
    }
  }
  if (step->changes.empty()) return false;
  FollowRowButton();
  RefreshAfterChange();
  return KeepStep(step);
}

unsigned char Cmd::Action_ModifyVisualization()
{
  CloseChooser();
  return EditRows(TakeNotifiedRows(),
                  [this](const ZolBaseUnknown_var& row) { return _panel->GetItemVisualization(row); });
}

// ---- order

unsigned char Cmd::Action_Sort()
{
  CloseChooser();
  const auto* const sort = dynamic_cast<const ZolQelSortNotification*>(_sortAgent->GetNotification());
  ZOL_CHECK_PTR(sort, return 0);
  // Sorting is for element rows and changes only their list, not the filter. The order of object
  // filters is kept in step with the filter, see ReorderObjectFiltersList.
  ZOL_CHECK_TRUE(!sort->GetObjectFiltersFlag(), return 0);
  // An unknown criterion or direction leaves the order as it is.
  if (const auto compare = ZolQelFindRowComparison(sort->GetCriterion(), sort->GetDirection()))
    _elementRows.Sort(compare);
  RefreshListPanel(false);
  return 1;
}

unsigned char Cmd::Action_DragAndDrop()
{
  CloseChooser();
  const auto* const drop =
      dynamic_cast<const ZolQelDragAndDropNotification*>(_dragAndDropAgent->GetNotification());
  ZOL_CHECK_PTR(drop, return 0);
  // A drop among the element rows is accepted without doing anything.
  if (!drop->GetObjectFiltersFlag()) return 1;
  ZOL_CHECK_TRUE(drop->GetDraggedRows().Size() == 1 && drop->GetTarget(), return 0);
  return SUCCEEDED(ReorderObjectFiltersList(drop->GetDraggedRows()[1], drop->GetTarget()));
}

HRESULT Cmd::ReorderObjectFiltersList(const ZolBaseUnknown_var& dragged, const ZolBaseUnknown_var& target)
{
  const ZolIDuiFilterForEdition_var filter = _filter;
  const int from = _objectFilterRows.Locate(dragged), onto = _objectFilterRows.Locate(target);
  ZOL_CHECK_HANDLER(filter, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(from && onto, return E_UNEXPECTED);
  if (from == onto) return S_OK;
  // The row lands just after the target in both directions. From 4 onto 2 gives 3. From 1 onto 3
  // also gives 3, because taking out row 1 moves the target up to 2.
  const int to = from > onto ? onto + 1 : onto;
  // The filter comes first, so that a refusal leaves the row list unchanged.
  ZOL_CHECK_TRUE(SUCCEEDED(filter->RemoveComponent(GetFilterComponent(dragged))), return E_FAIL);
  _objectFilterRows.RemoveAt(from);
  _objectFilterRows.Insert(to, dragged);
  InsertInFilter(dragged, to);
  RefreshListPanel(true);
  return RefreshPrevisualization();
}

// ---- the filter's name

/** The other agents of the state that got a value in the same turn. */
static std::vector<ZolDialogAgent*> GetOthersValued(const ZolDialogState& state, const ZolDialogAgent* agent)
{
  std::vector<ZolDialogAgent*> valued;
  for (int i = 0; i < state.GetAgentCount(); ++i)
    if (ZolDialogAgent* const other = state.GetAgent(i); other != agent && other->IsOutputSet())
      valued.push_back(other);
  return valued;
}

unsigned char Cmd::Action_FilterName()
{
  CloseChooser();
  const ZolIAlias_var named = _firstContext;
  // Collected before the renaming, because the steps below may change the state; they are given
  // their valuation again at the end, so that one click both ends the typing and does its own
  // work.
  ZOL_CHECK_HANDLER(named && _namePanel, return 0);
  // The press that ended the typing counts too.
  const std::vector<ZolDialogAgent*> pressed = GetOthersValued(*_mainState, _filterNameAgent);
  // Blanks around the name do not count, so typing only these is no renaming.
  ZolUnicodeString name = _namePanel->GetFilterName().Trimmed(), alias;
  named->GetAlias(alias);
  const bool isRenamed = !(name == alias);
  if (isRenamed) {
    named->SetAlias(name);
    ZolPathElement path = GetEditor()->GetUIActiveObject();
    path.AddChildElement(_firstContext);
    // The alias is set before the correction is asked for, and set again if the toolbox returns 1
    // with a changed name. An empty name is accepted as it is.
    if (!name.IsEmpty() && ZolQeuNamingToolbox::RetrieveCorrectedName(&path, name) == 1)
      named->SetAlias(name);
    ZolQeiSpecsTreeToolbox::RedrawSpecsTreeItem(_firstContext, 1);
    if (pressed.empty()) ClearSelection();  // else it may have selected a row
  }
  // Runs even without a renaming, so that the field shows the stored name again, for example
  // without the trimmed blanks.
  ShowFilterName();
  for (ZolDialogAgent* const agent : pressed) agent->SetValuation();
  return isRenamed;
}

void Cmd::ShowFilterName()
{
  ZolUnicodeString alias;
  if (const ZolIAlias_var named = _firstContext) named->GetAlias(alias);
  // Where it says so already, the user may be typing another one.
  if (_namePanel && _namePanel->GetFilterName() != alias) _namePanel->SetFilterName(alias);
}

// ---- object filters

void Cmd::Action_Preview()
{
  CloseChooser();
  RunVisuRefresh();
  _isSelectionShown = false;
  RefreshPrevisualization();
}

unsigned char Cmd::Action_ForceUpdate()
{
  CloseChooser();
  const auto* const sent =
      dynamic_cast<const ZolQelListEditFilterNotification*>(_forceUpdateAgent->GetNotification());
  ZOL_CHECK_PTR(sent, return 0);
  if (sent->GetRows().Size() != 1) return 0;
  auto* const item = ZolSysDynamicCast<Item>(sent->GetRows()[1]);
  ZOL_CHECK_PTR(item, return 0);
  const ZolIDuiFilterComponentForEditionPLMFilter_var filter = item->GetFilterComponent();
  ZOL_CHECK_HANDLER(filter, return 0);
  // Stays 0 if the value cannot be read, and the component is then set to automatic.
  int isAutomatic = 0;
  filter->GetAutoUpdate(isAutomatic);
  filter->SetAutoUpdate(!isAutomatic);
  constexpr int Active = 1, Automatic = 2, NoCount = -1;
  // isAutomatic still holds the old value, so the status shown is the opposite one: it was 1,
  // SetAutoUpdate got 0, and the row shows Active. The refresh button is then worked out again
  // from the icons of all rows.
  item->ShowStatus(isAutomatic ? Active : Automatic, NoCount);
  RefreshUpdateObjectFilterVisibility();
  return 1;
}

unsigned char Cmd::Action_AddObjectFilterMode()
{
  CloseChooser();
  const ZolPathElement active = GetEditor()->GetUIActiveObject();
  active.InitToTopElement();
  ZolIPLMComponent_var product;
  // The product is the reference of the first occurrence below the top of the active path. ZolTake
  // takes over the pointer that GetRelatedReference handed out.
  if (const ZolIPLMNavOccurrence_var root = active.NextChildElement()) {
    ZolIPLMNavReference* reference = nullptr;
    root->GetRelatedReference(reference);
    product = ZolTake(reference);
  } else {
    GetProductForObjectFilters(product);  // a drawing that lies in none
  }
  const HRESULT isShown = ZolQelKvoFilterAggregateCmd::DisplayKvoFiltersQueryResults(product, "");
  ZOL_CHECK_TRUE(SUCCEEDED(isShown));
  // The bar is hidden whether or not the results could be shown; only the return value tells the
  // difference.
  HideCtxBar();
  return SUCCEEDED(isShown);
}
