// The bar beside what is selected. While the application records or replays commands, a simpler one takes its place.

#include "ZolAdapterAfrCtxBar.h"
#include "ZolBarView.h"
#include "ZolDlcBarViewToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolITPSView.h"
#include "ZolQelBarViewItem.h"
#include "ZolQelBarViewModel.h"
#include "ZolQelEditFilterCmdHdr.h"
#include "ZolQelEditFilterRules.h"

static constexpr char CtxBar[] = "ZolQelEditFilter_AfrCtxBar", AllContexts[] = "All_CtxId";

// ---- the bar of the application

void ZolQelEditFilterCmd::InitCtxBar()
{
  // Safe to call repeatedly: the bar is registered and the headers are built once, until
  // ReleaseCtxBar resets the manager.
  if (_barManager) return;
  _barManager = ZolTake(GetAfrCtxBarManager());
  ZOL_ENSURE_PTR(_barManager);
  _barManager->RegisterCtxBar(CtxBar, AllContexts);
  for (const ZolEditFilterButton& button : ZolEditFilterButton::GetAll()) {
    // A button with an attribute appears if the mask contains it, so both colour buttons come and
    // go together. SelectAll has attribute 0 and depends on the option instead.
    if (!(button.attribute ? _attributeMask & button.attribute : _options & SelectsAllAnnotations)) continue;
    _headers.push_back(ZolTake(ZolString(button.header) == ZolEditFilterButton::RGBA
                                   ? new ZolQelEditFilterCmdRGBAHdr(button, this)
                                   : new ZolQelEditFilterCmdHdr(button, this)));
    _headers.back()->BecomeUnavailable();
  }
}

void ZolQelEditFilterCmd::ReleaseCtxBar()
{
  // Must use the same two names as the registration, and must come before the manager is let go.
  if (_barManager) _barManager->UnregisterCtxBar(CtxBar, AllContexts);
  _barManager = nullptr;
  _headers.clear();
  if (_barView) _barView->SetVisibility(0);
  _barView = nullptr;
}

void ZolQelEditFilterCmd::ShowCtxBar()
{
  if (_usesBarView) {
    ZOL_ENSURE_PTR(_barView);
    _barView->SetVisibility(1);
    _barView->GetModel()->SetBarAnchorPoint(0, 0, 0);
    return UpdateCtxBar();
  }
  InitCtxBar();
  // Besides answering, this call stores the view and path that it finds. SelectAll is offered only
  // when there is such a view.
  const bool canSelectAll = FindAnnotationView();
  for (const ZolQelEditFilterCmdHdr_var& header : _headers)
    if (canSelectAll || header->GetID() != ZolEditFilterButton::SelectAll)
      header->BecomeAvailable();
    else
      header->BecomeUnavailable();
  UpdateCtxBar();
}

void ZolQelEditFilterCmd::HideCtxBar()
{
  if (_usesBarView) {
    // The simpler bar also takes the command back to select mode here; with the other bar, callers
    // change the mode themselves.
    ChangeCmdMode(ZolQelSelectMode);
    ZOL_ENSURE_PTR(_barView);
    return _barView->SetVisibility(0);
  }
  InitCtxBar();
  for (const ZolQelEditFilterCmdHdr_var& header : _headers) header->BecomeUnavailable();
  if (_barManager) _barManager->Refresh("", 0, 0);
}

void ZolQelEditFilterCmd::UpdateCtxBar()
{
  Rows rows;
  GetSelectedObjects(rows);
  // _edited is recomputed from the selected rows first, because the items of the simpler bar are
  // built from it below.
  GetCommonVisualizationMode(rows, _edited);
  if (_usesBarView) {
    ZOL_ENSURE_PTR(_barView);
    auto* const model = ZolSysDynamicCast<ZolQelBarViewModel>(_barView->GetModel());
    ZOL_ENSURE_PTR(model);
    ZolListValZolBaseUnknown_var items;
    InitializeCtxToolbarCommands(items);
    model->SetBarViewComponents(items);
    model->Update();
    return;
  }
  InitCtxBar();
  ZOL_ENSURE_PTR(_barManager);
  for (const ZolQelEditFilterCmdHdr_var& header : _headers) header->UpdateState();
  // The flag that a change came from the bar, set for instance when a colour is accepted, is
  // passed on once and reset by the same expression.
  _barManager->Refresh("", std::exchange(_isBarChange, false), 0);
}

bool ZolQelEditFilterCmd::FindAnnotationView()
{
  if (!(_options & SelectsAllAnnotations)) return false;
  ZOL_CHECK_PTR(GetEditor(), return false);
  const ZolSO& highlighted = *GetEditor()->GetHSO();
  if (highlighted.GetSize() != 1) return false;
  auto* const path = ZolSysDynamicCast<ZolPathElement>(highlighted[0]);
  ZOL_CHECK_PTR(path, return false);
  path->InitToLeafElement();
  // The result of the first step up from the leaf is dropped; the second one must be a view. A
  // selection of several elements, or of none, has been turned down above.
  path->NextFatherElement();
  const ZolITPSView_var view = path->NextFatherElement();
  if (!view) return false;
  // Both members are set together and only on success, so after a failed search they still hold
  // the previous view and path.
  _annotationView = view;
  _annotationsPath = path;
  return true;
}

// ---- the simpler bar

void ZolQelEditFilterCmd::InitializeCtxToolbar()
{
  ZolListValZolBaseUnknown_var items;
  InitializeCtxToolbarCommands(items);
  _barView = ZolTake(ZolDlcBarViewToolbox::CreateBarView("EditFilterBarView", items, 0, 0, 0));
  ZOL_ENSURE_PTR(_barView);
  _barView->SetVisibility(0);
}

void ZolQelEditFilterCmd::InitializeCtxToolbarCommands(ZolListValZolBaseUnknown_var& items)
{
  const ZolIQelBarViewExecuteComponent_var execution = this;
  ZOL_ENSURE_HANDLER(execution);
  const auto add = [&](const char* option, const ZolString& icon) {
    const ZolString image = icon + ".png";
    items.Append(ZolTake(new ZolQelBarViewItem(option, execution, ClassName(), image, image, image, 1)));
  };
  for (const ZolEditFilterButton& button : ZolEditFilterButton::GetAll()) {
    // Colour is left out of this bar. SelectAll drops out too, since attribute 0 matches no mask,
    // so getMode is set for the buttons that remain.
    if (button.attribute == Color || !(_attributeMask & button.attribute)) continue;
    const int mode = button.getMode(_edited);
    const ZolString icon = button.GetIcon(_filterMode);
    // The shown state has the plain icon.
    const bool isPlain = button.IsVisibility() && _filterMode != ZolQelConcealingFilter
                             ? mode != Visualization::On && mode != Visualization::Differs
                             : mode == Visualization::On;
    // Undefined is not used as an index. It is replaced by Off for visibility and by Differs for
    // the others, which gives an option from the table.
    const int undefined = button.IsVisibility() ? Visualization::Off : Visualization::Differs;
    add(button.options[mode == Visualization::Undefined ? undefined : mode],
        isPlain ? icon : icon + "Unknown");
  }
  if (FindAnnotationView()) add("SelectAll", "I_SelectAllAnnotations");
}

// ---- what a button does

void ZolQelEditFilterCmd::ModifyVisuMode(const ZolString& option)
{
  // In a displaying filter, "Standard" on elements that are not standard resets the whole
  // visualization. In all other cases the option switches its own property.
  if (option == "Standard" && _filterMode == ZolQelDisplayingFilter && !_edited.IsStandardVisualization())
    return _edited.SetStandard();
  ZolQelSwitchProperty(_edited, option);
}
