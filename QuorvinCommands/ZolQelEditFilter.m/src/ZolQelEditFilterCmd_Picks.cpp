// The rows of the filter editor, and what the user does with elements of the work area.

#include "ZolFrmEditor.h"
#include "ZolIBuildPath.h"
#include "ZolIDriFilterComponent.h"
#include "ZolIDuiFilterForEdition.h"
#include "ZolIPLMComponent.h"
#include "ZolIPLMNavOccurrence.h"
#include "ZolIPLMNavReference.h"
#include "ZolITPSView.h"
#include "ZolQelEditFilterCmd.h"
#include "ZolQelEditFilterDlg.h"
#include "ZolQelEditFilterListItem.h"
#include "ZolQelEditFilterRules.h"
#include "ZolQelFilterableObjectAgent.h"
#include "ZolQelKvoFilterAggregateCmd.h"
#include "ZolVizViewer.h"

// Turns what the user picks in the work area, or chooses as an object filter, into rows of the
// panel and components of the filter, and gives those rows the edited look. An action opens a
// step, updates the highlight and hands the highlighted paths to ManageListOfSelectedElements.
// That finds the row of each path, adds missing ones in add mode and notes every row it touches in
// the step, which the action then keeps for undo. The command mode, the filter mode and the edited
// visualization are read along the way, so they must be set before that call.
typedef ZolQelEditFilterCmd Cmd;
typedef ZolQelEditFilterListItem Item;
typedef std::vector<ZolVar<ZolPathElement>> Paths;

// ---- rows

ZolBaseUnknown_var Cmd::CreateAndInitializeListItem(const ZolBaseUnknown_var& component)
{
  ZOL_CHECK_HANDLER(component, return nullptr);
  ZOL_CHECK_PTR(_panel, return nullptr);
  // The number is counted up for each row and not taken from the size of a list, so removing a row
  // does not free its name for the next one.
  const ZolString name = (std::to_string(++_rowCount) + "_FilteredObject").c_str();
  const ZolVar<Item> row = ZolTake(new Item(component, _panel, name, _attributeMask, _filterMode));
  row->Initialize();
  return row;
}

// Returns null when the filter makes no component for the path; the caller then skips that
// element. The row joins its list before it goes into the filter, because the list size, which
// already counts it, is its position there.
ZolBaseUnknown_var Cmd::AddObjectToPanel(ZolPathElement* path)
{
  const ZolIDuiFilterForEdition_var filter = _filter;
  ZOL_CHECK_HANDLER(filter, return nullptr);
  ZolBaseUnknown_var component;
  filter->AddPath(path, component);
  if (!component) return nullptr;
  const ZolBaseUnknown_var row = CreateAndInitializeListItem(component);
  ZOL_CHECK_PTR(row, return nullptr);
  Rows& list = GetList(row);
  list.Append(row);
  InsertInFilter(row, list.Size());
  ZolSysDynamicCast<Item>(row)->ApplyVisualization(GetVisualizationOfNew());
  _panel->AddListItem(row);
  return row;
}

HRESULT Cmd::InsertInFilter(const ZolBaseUnknown_var& row, int position)
{
  const ZolIDuiFilterForEdition_var filter = _filter;
  ZOL_CHECK_HANDLER(filter, return E_UNEXPECTED);
  // Object filters keep the position of their own list, and elements come behind all of them. With
  // 2 object filters, the third element row goes to 3 + 2 = 5. Without the option HasObjectFilters
  // an element row is inserted at 0.
  if (!IsObjectFilter(row)) position = _options & HasObjectFilters ? position + _objectFilterRows.Size() : 0;
  return filter->InsertComponent(GetFilterComponent(row), position);
}

Cmd::Visualization Cmd::GetVisualizationOfNew() const
{
  Visualization visualization;
  // Only a displaying filter leaves new rows as constructed. GetVisualizationOfOthers does so only
  // for a concealing filter, so in these two modes one of the two results is invisible and the
  // other is not.
  if (_filterMode != ZolQelDisplayingFilter) visualization.SetInvisible();
  return visualization;
}

Cmd::Visualization Cmd::GetVisualizationOfOthers() const
{
  Visualization visualization;
  if (_filterMode != ZolQelConcealingFilter) visualization.SetInvisible();
  return visualization;
}

/** What all occurrences of an element share, also those of a product that was opened again. */
static const ZolBaseUnknown* GetShared(ZolBaseUnknown* leaf)
{
  ZolIPLMNavReference* product = nullptr;
  if (const ZolIPLMNavOccurrence_var occurrence = leaf) occurrence->GetRelatedReference(product);
  // The pointer serves as an identity to compare, and the reference to the product is given back
  // here. Do not call anything through it.
  if (product) return ZolTake(product)->GetImpl();
  return leaf ? leaf->GetImpl() : nullptr;
}

// The result has one entry for each path, in the same order, and null where no row exists.
// ManageListOfSelectedElements depends on this when it uses one index for both lists.
std::vector<ZolBaseUnknown_var> Cmd::FindRows(const Paths& paths)
{
  std::unordered_map<const ZolBaseUnknown*, std::vector<ZolBaseUnknown_var>> rowsByObject;
  for (const Rows* const list : {&_elementRows, &_objectFilterRows})
    for (const ZolBaseUnknown_var& row : *list) {
      ZolListValZolBaseUnknown_var listed;
      ZolBaseUnknown_var object = GetObjectFilter(row);
      // An element row can be found only if its component lists exactly one path. This list type
      // counts from 1.
      if (!object && SUCCEEDED(GetMdlFeaturePathsELement(row, listed)) && listed.Size() == 1)
        object = ZolVar<ZolPathElement>(listed[1])->GetLeafElement();
      if (object) rowsByObject[GetShared(object)].push_back(row);
    }
  std::vector<ZolBaseUnknown_var> rows;
  for (const ZolVar<ZolPathElement>& path : paths) {
    // The shared object only narrows the search. Two occurrences of one product get the same
    // candidates, and RepresentsPath then tells their rows apart, while an object filter matches
    // by its object alone. An unknown object gets an empty list here and so ends as null.
    const auto& candidates = rowsByObject[GetShared(path->GetLeafElement())];
    const auto found = std::ranges::find_if(candidates, [&path](const ZolBaseUnknown_var& row) {
      return IsObjectFilter(row) || ZolSysDynamicCast<Item>(row)->RepresentsPath(path);
    });
    rows.push_back(found == candidates.end() ? nullptr : *found);
  }
  return rows;
}

ZolBaseUnknown_var Cmd::GetFilterComponent(const ZolBaseUnknown_var& row)
{
  const auto* const item = ZolSysDynamicCast<Item>(row);
  return item ? item->GetFilterComponent() : nullptr;
}

ZolBaseUnknown_var Cmd::GetObjectFilter(const ZolBaseUnknown_var& row)
{
  const auto* const item = ZolSysDynamicCast<Item>(row);
  ZOL_CHECK_PTR(item, return nullptr);
  return item->IsObjectFilter() ? item->GetFilteredObject() : nullptr;
}

HRESULT Cmd::GetMdlFeaturePathsELement(const ZolBaseUnknown_var& row, ZolListValZolBaseUnknown_var& paths)
{
  const ZolIDriFilterComponent_var component = GetFilterComponent(row);
  ZOL_CHECK_HANDLER(component, return E_UNEXPECTED);
  return component->GetPaths(paths);
}

// ---- the edited visualization

void Cmd::EditForNew()
{
  // Only the plain opposite of what the mode needs is replaced, so an edited colour survives. For
  // a displaying filter, invisible becomes standard.
  if (_filterMode == ZolQelDisplayingFilter && _edited.IsInvisibleVisualization()) _edited.SetStandard();
  if (_filterMode == ZolQelConcealingFilter && _edited.IsStandardVisualization()) _edited.SetInvisible();
}

/** What the filter can list of them, once: several paths may lead into one element. */
static Paths GetFilterable(const ZolIDuiFilterablePath_var& filter, const Paths& paths)
{
  ZolSO filterable;
  for (const ZolVar<ZolPathElement>& path : paths) {
    ZolVar<ZolPathElement> found;
    filter->GetFilterablePath(path, found);
    // Paths for which the filter finds nothing are dropped, so indices of the result do not match
    // those of the input.
    if (found) filterable.AddElement(found);
  }
  return filterable.GetPaths();
}

HRESULT Cmd::ManageListOfSelectedElements(const Paths& paths, Step& step)
{
  const ZolIDuiFilterablePath_var filter = _filter;
  ZOL_CHECK_PTR(_panel, return E_UNEXPECTED);
  ZOL_CHECK_HANDLER(filter, return E_UNEXPECTED);
  const Paths elements = GetFilterable(filter, paths);
  std::vector<ZolBaseUnknown_var> rows = FindRows(elements);
  const bool isAllNew = std::none_of(rows.begin(), rows.end(), [](const auto& row) { return row; });
  // The exchange comes first in the condition, so the flag is used up even if a row was found. A
  // first pick with no listed element, or with nothing filterable at all, switches to add mode.
  if (std::exchange(_isFirstPick, false) && isAllNew) {
    ChangeCmdMode(ZolQelAddMode);
    EditForNew();
  }

  // Read only now, since the first pick may just have changed the mode. In select mode unlisted
  // elements are skipped and rows are merely selected.
  const bool adds = _commandMode == ZolQelAddMode;
  step.kind = adds ? Step::Pick : Step::Selection;
  {
    const RefreshLock lock(adds ? this : nullptr);
    for (std::size_t i = 0; i < elements.size(); ++i) {
      const bool isAdded = adds && !rows[i];
      if (isAdded) rows[i] = AddObjectToPanel(elements[i]);
      if (!rows[i]) continue;
      if (adds) ShowElements(rows[i], elements[i]);
      // Undo removes the rows marked as added and gives the others their former look.
      step.changes.push_back({.row = rows[i], .isAdded = isAdded});
    }
    if (adds) UpdateVisualizationMode(step);
  }
  SetSelectedObjects(Step::GetRows(step.changes), false);
  if (adds) RefreshAfterChange();
  UpdateCtxBar();
  return S_OK;
}

/** The filter alone says whether they are shown. */
void Cmd::ShowElements(const ZolBaseUnknown_var& row, ZolPathElement* picked)
{
  ZolListValZolBaseUnknown_var paths{picked};
  if (IsObjectFilter(row)) {
    // A picked object filter stands for everything it finds, so its own path gives way to the
    // paths of its component.
    paths.RemoveAll();
    GetMdlFeaturePathsELement(row, paths);
  }
  for (const ZolVar<ZolPathElement> path : paths) RestoreShowState(path, ZolShown, 1);
}

void Cmd::UpdateVisualizationMode(Step& step)
{
  for (Step::Change& change : step.changes) {
    auto* const item = ZolSysDynamicCast<Item>(change.row);
    item->ReadVisualization(change.before);
    // The bar changes how a new element was seen before it was listed.
    const Visualization own = change.isAdded && _isBarChange ? GetVisualizationOfOthers() : change.before;
    item->ApplyVisualization(
        ZolQelGetEditedVisualization(_edited, own, _lastAction, _isBarChange, _filterMode));
    // Read back from the row, so that a redo applies what the row really took over.
    item->ReadVisualization(change.after);
  }
}

HRESULT Cmd::GetCommonVisualizationMode(const Rows& rows, Visualization& result)
{
  ZOL_CHECK_PTR(GetEditor() && _panel, return E_UNEXPECTED);
  std::vector<Visualization> shown;
  for (const ZolBaseUnknown_var& row : rows) shown.push_back(_panel->GetItemVisualization(row));
  ZolQelGetCommonVisualization(shown, GetEditor()->GetHSO()->GetSize(), _filterMode, result);
  return S_OK;
}

// ---- actions

unsigned char Cmd::Action_SelectionInWorkArea()
{
  ZolSO* const picked = _selectionAgent->GetListOfValues();
  if (!picked || !picked->GetSize()) {
    UpdateStatusBar();
    return 0;
  }
  ShowSelectionInPreview(false);
  // Must come before the selection is cleared, because the step records the present highlight for
  // undo.
  const StepReference step = NewStep(Step::Pick);
  if (!IsControlKeyPressed()) ClearSelection();
  ZolHSO* const highlighted = GetEditor()->GetHSO();
  for (const ZolVar<ZolPathElement>& path : picked->GetPaths()) highlighted->AddElement(path, 0);
  highlighted->DispatchChange();
  // All highlighted paths are passed, not just the new picks. With Control held, 2 highlighted
  // elements and 1 new pick give 3 paths.
  if (FAILED(ManageListOfSelectedElements(highlighted->GetPaths(), *step))) return 0;
  ShowCtxBar();
  UpdateStatusBar();
  return KeepStep(step);
}

unsigned char Cmd::Action_ModifySelection()
{
  if (_pickedColor) return ApplyPickedColor();
  if (!GetEditor()->GetHSO()->GetSize()) {  // it was deleted
    _isBarChange = false;
    ChangeCmdMode(ZolQelSelectMode);
    HideCtxBar();
    return 0;
  }
  const StepReference step = NewStep(Step::Pick);
  ManageListOfSelectedElements(GetEditor()->GetHSO()->GetPaths(), *step);
  // Reset only after the call above, which reads it to choose the look that new rows start from.
  _isBarChange = false;
  UpdateStatusBar();
  return KeepStep(step);
}

unsigned char Cmd::Action_ObjectFilterChosen()
{
  ZolIPLMComponent_var filter, product;
  _objectFilterAgent->GetFilterAndProduct(filter, product);
  ZOL_CHECK_HANDLER(filter, return 0);
  const StepReference step = NewStep(Step::Pick);
  const auto path = ZolTake(new ZolPathElement(filter));
  ClearSelection();
  Highlight({path});
  // The mode is set by hand here. If the flag stayed set, a later pick of unlisted elements would
  // switch to add mode again.
  _isFirstPick = false;
  ChangeCmdMode(ZolQelAddMode);
  EditForNew();
  ManageListOfSelectedElements({path}, *step);
  ChangeCmdMode(ZolQelSelectMode);
  if (step->changes.empty()) return 0;
  // An undo takes it from the product on which it was stored, too.
  KeepStep(step);
  RefreshObjectFilterAgent();
  return 1;
}

HRESULT Cmd::SelectAllAnnotations()
{
  ZOL_CHECK_TRUE(_options & SelectsAllAnnotations, return E_UNEXPECTED);
  const ZolITPSView_var view = _annotationView;
  // The path is cleared at the end of a successful run, so it must be set again before another
  // one.
  ZOL_CHECK_HANDLER(view && _annotationsPath && _selectionAgent, return E_UNEXPECTED);
  const auto check = [](bool condition, const char* text) {
    if (!condition) ZolCheckFailed("BOOL IS FALSE", text, __FILE__, __LINE__);
    return condition;
  };
  ZolListValZolBaseUnknown_var sets;
  if (!check(SUCCEEDED(view->GetTPSs(sets)), "Failed GetTPSs")) return E_FAIL;
  const auto paths = ZolTake(new ZolSO);
  for (const ZolBaseUnknown_var& set : sets) {
    // A set that fails one of these checks is reported and left out; the rest are still selected.
    if (!check(set, "Failed Item")) continue;
    const ZolIBuildPath_var place = set;
    if (!check(place, "Failed ZolIBuildPath")) continue;
    ZolPathElement* path = nullptr;
    place->ExtractPathElement(_annotationsPath, &path);
    if (check(path, "Failed ExtractPathElement")) paths->AddElement(ZolTake(path));
  }
  _selectionAgent->SetFeatureListOfValues(paths);
  _selectionAgent->SetFeatureValuation();
  _annotationsPath = nullptr;
  return S_OK;
}

bool Cmd::IsControlKeyPressed()
{
  const ZolVizViewer* const viewer = ZolVizViewer::GetCurrentVizViewer();
  ZOL_CHECK_PTR(viewer, return false);
  const ZolKeybdEvent* const keys = viewer->GetKeybdEvent();
  // An equality and not a test of one bit, so Control counts only when it is the whole modifier
  // value.
  return keys && keys->GetModifiers() == ZolMouseEvent::Control;
}
