/*
 * Runs the editing of one filter, from reading it out of the model to applying or undoing the
 * changes. Initialize works in a fixed order: it reads the filter, takes the windows, fills the
 * panel with a row per component and arranges the windows. BuildGraph then makes the dialog agents
 * and ties each to an action, so what is pressed in the panel, the bar or the view arrives as a
 * transition. The actions share the edited filter, the two row lists and the undo and redo steps.
 * At the end EndShowing gives back windows, docks and callbacks, whichever way the command was
 * left.
 */
#include "ZolQelEditFilterCmd.h"
#include "ZolCommandHeader.h"
#include "ZolCommandRecorder.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgPushItem.h"
#include "ZolFreeSpaceAgent.h"
#include "ZolFrmLayout.h"
#include "ZolGetEnv.h"
#include "ZolIDuiFilterForEdition.h"
#include "ZolIIcon.h"
#include "ZolIPLMComponent.h"
#include "ZolIQelBarViewExecuteComponent.h"
#include "ZolJournal.h"
#include "ZolMsgCatalog.h"
#include "ZolQeiSpecsTreeToolbox.h"
#include "ZolQelEditFilterContextualMenuAgent.h"
#include "ZolQelEditFilterDlg.h"
#include "ZolQelEditFilterImmersiveDlg.h"
#include "ZolQelFilterableObjectAgent.h"
#include "ZolQelKvoFilterAggregateCmd.h"
#include "ZolQerBrowserManager.h"
#include "ZolQerBrowserToolbox.h"
#include "ZolQerFilterAndClippingController.h"
#include "ZolQerFraPanel.h"
#include "ZolSettingRepository.h"
#include "ZolVidFraDialog.h"

typedef ZolQelEditFilterCmd Cmd;

ZOL_REGISTER(ZolQelEditFilterCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_TIE(ZolIQelBarViewExecuteComponent, ZolQelEditFilterCmd);

// ---- construction

Cmd::ZolQelEditFilterCmd(const ZolString& name) : ZolStateCommand(name, 0x100000)
{
  PreInitialize();
  ZOL_CHECK_PTR(GetEditor(), return );
  ZolCSO* const selection = GetEditor()->GetCSO();
  // The path has to be read before the selection is emptied below. Elements count from 1 here.
  _path = selection->GetElement(1);
  ZOL_CHECK_PTR(_path);
  selection->Empty();
}

// Takes no path from the selection and just empties it. ShowEditedPath, RestoreEditedPath and
// Action_OK therefore test _path before they use it.
Cmd::ZolQelEditFilterCmd(const ZolString& name, ZolCommandMode mode) : ZolStateCommand(name, 0x100000, mode)
{
  PreInitialize();
  ZOL_CHECK_PTR(GetEditor(), return );
  GetEditor()->GetCSO()->Empty();
}

// Catches the case that Cancel has not run. After Cancel this call returns at once, because
// _isEnding is already set.
Cmd::~ZolQelEditFilterCmd() { EndShowing(); }

void Cmd::PreInitialize()
{
  Need(_path, _firstContext);
  Remember(_commandMode, _isFirstPick);
  KeepSteps(_undoSteps, _redoSteps);
  // The contextual bar needs both a recorder state other than 0 and the environment variable to be
  // unset. InitializeWindows reads the flag to decide whether to build the bar.
  _usesBarView = ZolCommandRecorder::GetState() != 0 && !ZolGetEnv("Zol_ActivateCtxBar_Rnq");
}

HRESULT Cmd::Initialize()
{
  int isTiled = 1;
  ReadIntSetting("TileWindows", isTiled);
  // Tiling needs two windows, whatever the setting says. With HasTwoWindows a setting of 1 tiles,
  // and any other number counts as not tiled.
  _isTiled = (_options & HasTwoWindows) && isTiled == 1;
  // The order matters and the first failure skips the rest. FillLists, called while the panel is
  // set up, reads the components of _filter, and InitializeWindows uses _panel without testing it.
  // The caller gets E_UNEXPECTED for each kind of failure, not the code of the step.
  const bool isDone = SUCCEEDED(CreateFilter()) && SUCCEEDED(TakeActiveWindow()) &&
                      SUCCEEDED(InitializePanel()) && SUCCEEDED(InitializeWindows());
  return isDone ? S_OK : E_UNEXPECTED;
}

ZolIDriFilter_var Cmd::ReadFilter() const
{
  // The second context is preferred; the first one steps in when the second is null or gives no
  // factory.
  ZolIDriFilterFactory_var factory = _secondContext;
  if (!factory) factory = _firstContext;
  ZOL_CHECK_HANDLER(factory, return nullptr);
  ZolIDriFilter_var filter;
  // The result code is not looked at. Callers have to test the returned handler, as CreateFilter
  // and OnModelRestored do.
  factory->CreateFilter(_path, 1, filter);
  return filter;
}

HRESULT Cmd::CreateFilter()
{
  ZOL_CHECK_PTR(_firstContext, return E_UNEXPECTED);
  void* found = nullptr;
  // The interface is asked for by an identifier held in a member, hence the untyped pointer. It
  // starts as null, so an interface that is not found is noticed by the check on the handler.
  _firstContext->QueryInterface(_restoreShowStateId, &found);
  _restoreShowState = ZolTake(static_cast<ZolIDriRestoreShowState*>(found));
  ZOL_CHECK_HANDLER(_restoreShowState, return E_UNEXPECTED);

  // The filter is read twice on purpose: _filter takes the edits, while _given stays as it was
  // read. OnModelRestored compares the model with _given to find out whether the filter was
  // changed from elsewhere.
  _filter = ReadFilter();
  _given = ReadFilter();
  const ZolIDuiFilterForEdition_var edited = _filter;
  ZOL_CHECK_HANDLER(edited, return E_UNEXPECTED);
  ReadIntSetting("PrevisualizationMode", _previsualizationMode);
  edited->SetPrevisualizationMode(_previsualizationMode);
  return S_OK;
}

// Decides what the active window is for. Without RemembersWindow nothing is kept; with one window
// it serves as the preview; with two it is the layout window, and InitializeWindows looks for the
// preview later. A current window must exist in all three cases.
HRESULT Cmd::TakeActiveWindow()
{
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZOL_CHECK_PTR(layout && layout->GetCurrentWindow(), return E_UNEXPECTED);
  ZolFrmWindow* const window = layout->GetCurrentWindow();
  if (!(_options & RemembersWindow)) return S_OK;
  if (!(_options & HasTwoWindows)) {
    TakePreviewWindow(window);
    return S_OK;
  }
  // With two windows the command has to be started from a window of this kind; otherwise
  // Initialize fails here, before a panel exists.
  ZOL_CHECK_TRUE(window->IsAKindOf("ZolWkvWindow"), return E_UNEXPECTED);
  _layoutWindow = window;
  ZolQerBrowserManager::HideSheetBrowser(window);
  return S_OK;
}

HRESULT Cmd::InitializePanel()
{
  _panel = new ZolQelEditFilterDlg(this, "EditFilterCmd", (_options & HasObjectFilters) != 0,
                                   (_options & HasTwoWindows) != 0, _attributeMask, _preferenceSuffix);
  _panel->ApplyStyle();
  // Comes after the panel is made, since filling the lists also refreshes the panel.
  FillLists();
  _panel->SetTileWindowsBoxState(_isTiled);

  constexpr int Sides = 24, FirstSide = 8;
  _panelWindow = new ZolQerFraPanel(this, "ZolQelEditFilterCmd", _panel, Sides, FirstSide);
  const ZolIIcon_var icon = _firstContext;
  ZOL_CHECK_HANDLER(icon, return E_UNEXPECTED);
  ZolUnicodeString iconName;
  icon->GetIconName(iconName);
  _panelWindow->SetIconName(iconName);
  _panelWindow->SetTitle(ZolMsgCatalog::BuildMessage(ClassName(), "PanelTitle"));
  _panelWindow->SetVisibleFlag(1);
  _panelWindow->SetCloseButtonFlag(0);
  _panelWindow->SetDefaultButton(_panel->GetOkButton());
  _panelWindow->SetKeepVisibleOnDeactivateFlag(1);
  return S_OK;
}

// Builds the rows anew from the components of _filter. It runs at the start and again from
// OnModelRestored, so both lists are emptied first, or the old rows would stay beside the new
// ones. A component for which no row can be made is left out without an error.
void Cmd::FillLists()
{
  ZolListValZolBaseUnknown_var components;
  ZolIDuiFilterForEdition_var(_filter)->GetComponents(components);
  for (Rows* const list : {&_elementRows, &_objectFilterRows}) list->RemoveAll();
  for (const ZolBaseUnknown_var& component : components)
    if (const ZolBaseUnknown_var row = CreateAndInitializeListItem(component)) GetList(row).Append(row);
  // Both lists are refreshed even if one has no rows now, so that rows shown before do not remain
  // on the panel.
  RefreshListPanel(true);
  RefreshListPanel(false);
}

HRESULT Cmd::InitializeWindows()
{
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  if (_options & HasTwoWindows) {
    if (ZolFrmWindow* const preview = FindPreviewWindow()) TakePreviewWindow(preview);
    // If no preview window was found there is nothing to tile, and the box is disabled.
    _panel->SetTileWindowsEnableFlag(_previewWindow != nullptr);
    // EndShowing takes these callbacks off the layout again. Whoever adds one on another object
    // must also see to its removal.
    AddCallback(layout, ZolFrmWindow::WINDOW_ACTIVATED, &Cmd::WindowActivated);
    AddCallback(layout, ZolFrmWindow::WINDOW_DELETED, &Cmd::WindowClosed);
  }
  if (_usesBarView) InitializeCtxToolbar();
  RefreshPrevisualization();
  _isTiled ? TileWorkAreas() : RestoreWorkAreas();
  // BuildGraph gives up without _namePanel, so it is made here unless an earlier step has already
  // done so.
  if (!_namePanel) InitializeWidgets(layout->GetCurrentWindow());
  return S_OK;
}

// Clears the window of its own filter and clipping, so that they do not mix with the preview. A
// removal that fails is reported but does not stop the work: the window is already stored and
// ReleasePreviewWindow will still handle it.
void Cmd::TakePreviewWindow(ZolFrmWindow* window)
{
  _previewWindow = window;
  const HRESULT isRemoved = ZolQerFilterAndClippingController::RemoveFilterAndClipping(window, 0);
  ZOL_CHECK_TRUE(SUCCEEDED(isRemoved));
  ZolQerBrowserManager::HideSheetBrowser(window);
}

void Cmd::ReleasePreviewWindow()
{
  // The member is cleared before the window is used, so a second call finds null and returns.
  ZolFrmWindow* const window = std::exchange(_previewWindow, nullptr);
  if (!window) return;
  const HRESULT isRemoved = ZolQerFilterAndClippingController::RemoveFilterAndClipping(window, 0);
  ZOL_CHECK_TRUE(SUCCEEDED(isRemoved));
  ZolQerBrowserManager::RestoreSheetBrowser(window);
}

// ---- the graph

void Cmd::BuildGraph()
{
  // Both are made during Initialize. If it failed part of the way, the command asks for its own
  // destruction instead of building a graph on null pointers.
  ZOL_CHECK_PTR(_panel && _namePanel, return RequestDelayedDestruction());
  ShowEditedPath();
  _selectionAgent = CreateFilterableObjectAgent();
  _mainState = GetMainState();
  ZOL_CHECK_PTR(_selectionAgent && _mainState, return RequestDelayedDestruction());
  // Agents come first: AddTransitions reads their members and skips those that are null.
  CreateAgents();
  ConnectWidgets();
  AddTransitions();
  UpdateStatusBar();
}

void Cmd::CreateAgents()
{
  typedef std::initializer_list<ZolNotification*> Notifications;
  constexpr std::uint64_t NoStep = ZolDialogAgent::NoUndoStep;
  // Makes an agent that accepts as soon as the panel sends one of the notifications in `heard`.
  // With an empty list the agent has to be triggered by other code, as Execute does with Accept.
  const auto make = [this](const char* name, std::uint64_t behavior, const Notifications& heard = {}) {
    auto* const agent = new ZolDialogAgent(name, behavior, ZolOwnedCommand);
    for (ZolNotification* const notification : heard) agent->AcceptOnNotify(_panel, notification);
    return agent;
  };
  // The panel may send these twice in a turn, once for each list.
  const auto makeForRows = [&](const char* name, std::uint64_t behavior, const Notifications& heard) {
    // The agent is made without `heard`, otherwise it would accept at the first of the two
    // notifications. OnRowsNotified receives them instead, with the agent as its data.
    ZolDialogAgent* const agent = make(name, behavior);
    for (ZolNotification* const notification : heard)
      AddAnalyseNotificationCB(_panel, notification, &Cmd::OnRowsNotified, agent);
    return agent;
  };
  const ZolQelEditFilterDlg& panel = *_panel;
  _indicationAgent = new ZolFreeSpaceAgent("IndicationAgent", NoStep);
  _okAgent = make("OK", NoStep, {panel.GetOkNotification()});
  _cancelAgent = make("Cancel", NoStep, {panel.GetCancelNotification()});
  _filterNameAgent = make("FilterName", NoStep);
  _reframeAgent = make("ReframeOn", NoStep, {panel.GetReframeOnNotification()});
  _changeVisuModeAgent = make("ChangeVisuMode", NoStep);
  _multiListAgent =
      make("MultiList", NoStep,
           {panel.GetSelectFilteredObjectNotification(), panel.GetSelectObjectFilterNotification()});
  // Behaviour 0 instead of NoStep goes with the transitions that get undo and redo methods in
  // AddTransitions. Change the two places together.
  _removeAgent = makeForRows(
      "Remove", 0, {panel.GetRemoveFilteredElementNotification(), panel.GetRemoveObjectFilterNotification()});
  _modifyVisualizationAgent =
      makeForRows("ModifyVisualization", 0,
                  {panel.GetChangeVisuNotification(), panel.GetChangeLowIntModeNotification(),
                   panel.GetChangePickNotification(), panel.GetChangeCutUncutNotification(),
                   panel.GetChangeRGBANotification()});
  _dragAndDropAgent = make("DragAndDrop", NoStep, {panel.GetDragAndDropNotification()});
  _sortAgent = make("Sort", NoStep, {panel.GetSortNotification()});
  _modifySelectionAgent = make("ModifySelection", 0);
  _colorPickerAgent = makeForRows("ColorPicker", NoStep, {panel.GetColorPickerNotification()});
  // Hears nothing from the panel. Execute accepts it when the bar asks for the colour picker, so
  // panel and bar have separate actions on the way to the same state.
  _colorPickerAgent2 = make("ColorPicker2", NoStep);
  _okColorPickerAgent = make("OKColorPicker", 8);
  _cancelColorPickerAgent = make("CancelColorPicker", NoStep);
  _contextualMenuAgent = new ZolQelEditFilterContextualMenuAgent("CtxMenu", NoStep, ZolOwnedCommand);
  if (_options & HasTwoWindows)
    _tileWindowsAgent = make("TileWindows", NoStep, {panel.GetTileWindowsNotification()});
  // The agents below serve object filters. Without that option they are not made, and
  // AddTransitions drops their rows.
  if (!(_options & HasObjectFilters)) return;
  _forceUpdateAgent = make("ForceUpdate", NoStep, {panel.GetReExecuteFiltersNotification()});
  _previewAgent = make("Preview", NoStep, {panel.GetRefreshObjectVisuNotification()});
  _addObjectFilterAgent = make("AddObjectFilterMode", NoStep, {panel.GetAddObjectFilterNotification()});
  CreateObjectFilterAgent();
}

// CreateAgents does not look at the result. Without a product the agent is not made, its
// transition is left out, and the rest of the dialog still works.
HRESULT Cmd::CreateObjectFilterAgent()
{
  ZolIPLMComponent_var product;
  GetProductForObjectFilters(product);
  ZOL_CHECK_HANDLER(product, return E_UNEXPECTED);
  _objectFilterAgent = new ZolQelKvoFilterAggregateCmd("TabEditFilterCmd", ZolDialogAgent::Repeats);
  _objectFilterAgent->SetFather(this);
  _objectFilterAgent->SetUsedProduct(product);
  RefreshObjectFilterAgent();
  return S_OK;
}

// Puts the agents into two states. The main state holds nearly the whole dialog; the picker state
// knows just its own OK and Cancel, so the filter cannot be edited through the main agents while a
// colour is being chosen.
void Cmd::AddTransitions()
{
  ZolDialogState *const main = _mainState, *const picker = AddDialogState("ColorPicker");
  // clang-format off
  const std::vector<ZolDialogAgent*> agents = {
      _selectionAgent, _indicationAgent, _reframeAgent, _multiListAgent, _okAgent, _cancelAgent, _filterNameAgent,
      _removeAgent, _dragAndDropAgent, _modifyVisualizationAgent, _sortAgent, _modifySelectionAgent,
      _colorPickerAgent, _colorPickerAgent2, _forceUpdateAgent, _previewAgent, _addObjectFilterAgent,
      _objectFilterAgent, _tileWindowsAgent, _changeVisuModeAgent, _contextualMenuAgent};
  // clang-format on
  for (ZolDialogAgent* const agent : agents)
    if (agent) main->AddDialogAgent(agent);
  picker->AddDialogAgent(_okColorPickerAgent);
  picker->AddDialogAgent(_cancelColorPickerAgent);

  const auto plain = [this](const ZolCommandMethod& run) { return Action(run)->SetNoUndo(); };
  // For actions that bring their own undo and redo methods. CheckRestoreShowState is attached as
  // the condition for the undo.
  const auto undoable = [this](const ZolCommandMethod& run, const ZolCommandMethod& undo,
                               const ZolCommandMethod& redo) {
    ZolDiaAction* const action = Action(run, undo, redo);
    action->SetUndoCheck(Condition(&Cmd::CheckRestoreShowState));
    return action;
  };
  // Edits of properties share one pair of undo and redo methods; removing rows has its own pair.
  const auto edit = [&](const ZolCommandMethod& run) {
    return undoable(run, &Cmd::Undo_PropModification, &Cmd::Redo_PropModification);
  };
  // A null agent means that the options exclude the feature, so its row in the table below is
  // skipped.
  const auto add = [this](ZolDialogState* from, ZolDialogState* to, ZolDialogAgent* agent,
                          ZolDiaAction* then) {
    if (agent) AddTransition(from, to, IsOutputSetCondition(agent), then);
  };
  // clang-format off
  //  from    to                when                       then
  add(main,   main,             _filterNameAgent,          Action(&Cmd::Action_FilterName));
  add(main,   main,             _changeVisuModeAgent,      plain(&Cmd::Action_ChangeVisuMode));
  add(main,   main,             _tileWindowsAgent,         plain(&Cmd::Action_TileWindows));
  add(main,   main,             _indicationAgent,          plain(&Cmd::Action_Indication));
  add(main,   main,             _reframeAgent,             plain(&Cmd::Action_ReframeOn));
  add(main,   main,             _multiListAgent,           plain(&Cmd::Action_MultiList));
  add(main,   picker,           _colorPickerAgent,         plain(&Cmd::Action_ColorPickerAgent1));
  add(main,   picker,           _colorPickerAgent2,        plain(&Cmd::Action_ColorPickerAgent2));
  add(picker, main,             _cancelColorPickerAgent,   plain(&Cmd::Action_CancelColorPickerAgent));
  add(picker, main,             _okColorPickerAgent,       plain(&Cmd::Action_OKColorPickerAgent));
  add(main,   main,             _selectionAgent,           edit(&Cmd::Action_SelectionInWorkArea));
  add(main,   main,             _modifySelectionAgent,     edit(&Cmd::Action_ModifySelection));
  add(main,   main,             _modifyVisualizationAgent, edit(&Cmd::Action_ModifyVisualization));
  add(main,   main,             _removeAgent,              undoable(&Cmd::Action_Remove, &Cmd::Undo_Remove, &Cmd::Redo_Remove));
  add(main,   main,             _dragAndDropAgent,         plain(&Cmd::Action_DragAndDrop));
  add(main,   main,             _sortAgent,                plain(&Cmd::Action_Sort));
  // OK has no state to go on to. Cancel needs no action in its row, because the method Cancel
  // takes the changes back.
  add(main,   nullptr,          _okAgent,                  Action(&Cmd::Action_OK));
  add(main,   GetCancelState(), _cancelAgent,              nullptr);
  add(main,   main,             _forceUpdateAgent,         plain(&Cmd::Action_ForceUpdate));
  add(main,   main,             _previewAgent,             plain(&Cmd::Action_Preview));
  add(main,   main,             _addObjectFilterAgent,     plain(&Cmd::Action_AddObjectFilterMode));
  add(main,   main,             _objectFilterAgent,        edit(&Cmd::Action_ObjectFilterChosen));
  // clang-format on
}

void Cmd::HideWork()
{
  if (_colorDialog) HideColorPicker();
}

// Called when the model has gone back or forward. It reloads the filter if that has changed it,
// but leaves everything alone if the step was the command's own or the user has steps here that
// can be undone.
void Cmd::OnModelRestored()
{
  ShowFilterName();
  if (std::exchange(_isOwnStep, false)) return;                // the filter itself is as it was
  if (_undoSteps.Size() || !_path || _path->IsNull()) return;  // what he has done here goes first
  const ZolIDriFilter_var now = ReadFilter();
  // Compared with _given, not with _filter: the question is whether the model differs from what
  // was read last.
  if (!now || now->IsEqual(_given)) return;
  Action_Indication();  // nothing is selected
  // Reads both copies again, so _given becomes the new basis for comparison. The rows still point
  // to components of the former filter, therefore FillLists has to follow.
  CreateFilter();
  FillLists();
  // Steps recorded for the former filter must not be run on the new one. Redo steps can still
  // exist here, although the test above found no undo steps.
  _undoSteps.RemoveAll();
  _redoSteps.RemoveAll();
  ForgetUndoneSteps();
  RefreshObjectFilterAgent();
  RefreshAfterChange();
}

// ---- what the bar asks for

void Cmd::Execute(const ZolString& action)
{
  // Selecting everything changes no property, so it leaves _lastAction and the command mode as
  // they are and passes no agent.
  if (action == "SelectAll") {
    SelectAllAnnotations();
    return UpdateCtxBar();
  }
  if (action == "ColorPicker") {
    ZOL_CHECK_PTR(_colorPickerAgent2, return );
    return _colorPickerAgent2->Accept();
  }
  // These actions set one property of _edited to Undefined. For example "PickUndefined" is found
  // here, changes the unpickable property alone, and then goes through _modifySelectionAgent like
  // a switch does.
  static const std::map<ZolString, void (*)(Visualization&)> undefined = {
      {"VisibilityUndefined",
       [](Visualization& v) { v.ChangeInvisibilityProperty(Visualization::Undefined); }},
      {"IntensityUndefined", [](Visualization& v) { v.ChangeLowLightProperty(Visualization::Undefined); }},
      {"PickUndefined", [](Visualization& v) { v.ChangeUnpickableProperty(Visualization::Undefined); }},
      {"CutUndefined", [](Visualization& v) { v.ChangeUncutProperty(Visualization::Undefined); }},
      {"RGBAUndefined", [](Visualization& v) { v.ChangeRGBAProperty(Visualization::Undefined); }}};
  // The switches go to ModifyVisuMode by name. A new button needs its name here or in the map
  // above, or the check below rejects it.
  static const std::set<ZolString> switches = {"RemovePaintMode", "Standard", "Invisible",  "NormalLight",
                                               "LowIntensified",  "Pickable", "Unpickable", "Cut",
                                               "Uncut",           "RGBA",     "NoRGBA"};
  const auto found = undefined.find(action);
  // An unknown name returns before anything is changed, so _lastAction keeps the last valid
  // action.
  ZOL_CHECK_TRUE(found != undefined.end() || switches.count(action), return );
  _lastAction = action;
  if (found != undefined.end())
    found->second(_edited);
  else
    ModifyVisuMode(action);
  // The mode and _isBarChange are set before Accept, because accepting starts the transition to
  // Action_ModifySelection, which must find them up to date.
  ChangeCmdMode(ZolQelAddMode);
  _isBarChange = true;
  ZOL_CHECK_PTR(_modifySelectionAgent, return );
  _modifySelectionAgent->Accept();
}

void Cmd::ChangeCmdMode(ZolQelEditFilterCommandMode mode)
{
  _commandMode = mode;
  // The mode may change before BuildGraph has made the agent; then it is just stored.
  if (_selectionAgent) _selectionAgent->UpdateCommandMode(mode, 0);
  UpdateStatusBar();
}

void Cmd::UpdateStatusBar()
{
  if (!_mainState) return;
  // HasNoBackground wins over the command mode. In add mode without that option the key becomes
  // "ZolQelEditFilterCmd.AddModeMessage".
  const char* const key = _options & HasNoBackground      ? "CommonStateNoBackgoundContext.Message"
                          : _commandMode == ZolQelAddMode ? "AddModeMessage"
                                                          : "SelectModeMessage";
  _mainState->SetMessage(ZolMsgCatalog::BuildMessage(ClassName(), ZolString("ZolQelEditFilterCmd.") + key));
}

// Copies the looks of a command header to a menu item. Pressing the item calls OnCtxAction with
// the header itself as data, so the header has to exist for as long as the item can be pressed.
void Cmd::AddItem(ZolDlgContextualMenu* menu, const ZolString& name, ZolCommandHeader* header)
{
  ZOL_CHECK_PTR(menu && header, return );
  auto* const item = new ZolDlgPushItem(menu, name);
  item->SetTitle(header->GetTitle());
  item->SetIconName(header->GetIconName());
  item->SetHelp(header->GetHelp());
  item->SetLongHelp(header->GetDialogLongHelp());
  item->SetFather(this);
  AddAnalyseNotificationCB(item, item->GetMenuIActivateNotification(), &Cmd::OnCtxAction, header);
}

// ---- the end

unsigned char Cmd::Action_OK()
{
  RunVisuRefresh();
  const ZolIDuiFilterForEdition_var filter = _filter;
  ZOL_CHECK_HANDLER(filter, return 0);
  if (_path && ZolDfuDSVToolbox::IsLocked(_path->GetLeafElement())) {
    ZolDfuDSVToolbox::ShowLockPanel(1);  // what the user has done so far is not lost
    return 0;
  }
  // Up to here a return of 0 leaves the filter unapplied. Once this succeeds the edit counts, so a
  // failure to list the objects below returns 1 and costs just the refresh of the browser.
  ZOL_CHECK_TRUE(SUCCEEDED(filter->ApplyEdition()), return 0);
  UpdateOnBackgroundChange();
  FinalizeCommand();
  ZolListValZolBaseUnknown_var objects;
  ZOL_CHECK_TRUE(SUCCEEDED(GetObjectsToRefresh(objects)), return 1);
  objects.Append(_firstContext);
  for (const ZolBaseUnknown_var& object : objects) ZolQerBrowserToolbox::RefreshBrowserItem(object, {"ALL"});
  return 1;
}

// Runs at a normal end too, not just when the user gives up; the type of the notification tells
// the two apart.
ZolStatusChangeRC Cmd::Cancel(ZolCommand*, ZolNotification* notification)
{
  const auto* const cancel = dynamic_cast<const ZolStateCancelNotification*>(notification);
  // A null notification or one of another class makes the cast give null, and that counts as
  // giving up: the steps are undone. This comes before EndShowing, while the panel and the windows
  // are still there.
  if (!cancel || cancel->GetType() != ZolStateCancelNotification::NormalEnd) ExecuteUndoAtEnd();
  EndShowing();
  RestoreEditedPath();
  ZOL_CHECK_PTR(GetEditor(), return ZolStatusChangeFailed);
  const ZolPathElement active = GetEditor()->GetUIActiveObject();
  active.InitToTopElement();
  ZolQeiSpecsTreeToolbox::RedrawSpecsTreeItem(active.NextChildElement(), 1);
  UpdateOnBackgroundChange();
  return ZolStatusChangeDone;
}

/** Not left to the destructor: it runs when the next command has begun, which may show the same things. */
void Cmd::EndShowing()
{
  // Cancel and the destructor both come here; the flag lets the first call do the work.
  if (std::exchange(_isEnding, true)) return;
  if (_panel) {
    HideCtxBar();
    ReleaseCtxBar();
  }
  RemoveSubscriberCallbacks(ZolFrmLayout::GetCurrentLayout());
  DestroyWidgets();
  if ((_options & HasTwoWindows) && _panel) {
    // Stays 0 if the repository is not found, so the windows then count as usually not tiled.
    int isTiledUsually = 0;
    if (const auto* const settings = ZolSettingRepository::GetRepository("ZolWkvToolsOptions"))
      settings->ReadAttr("TileWindow", &isTiledUsually);
    // The windows are rearranged only where the command differs from the user's usual setting.
    // Tiled here and usually 0: restored. Not tiled here and usually 1: tiled. If both agree,
    // nothing moves.
    if (_isTiled && !isTiledUsually) RestoreWorkAreas();
    if (!_isTiled && isTiledUsually == 1) TileWorkAreas();
  }
  RestoreDocks();
  if (_layoutWindow) ZolQerBrowserManager::RestoreSheetBrowser(_layoutWindow);
  _layoutWindow = nullptr;
  ReleasePreviewWindow();
  // The windows are hidden, not destroyed. Either can be null, for instance when the command ended
  // before its panel was made.
  for (ZolVidFraWindow* const window : std::initializer_list<ZolVidFraWindow*>{_panelWindow, _colorDialog})
    if (window) window->SetVisibleFlag(0);
}

void Cmd::ShowEditedPath()
{
  if (!_path) return;
  // No step of the user: an undo within the command would hide the view.
  ZolJournal::ChangeUnrecorded([this] { _savedShowState = RestoreShowState(_path, ZolShown, 1); });
}

void Cmd::RestoreEditedPath()
{
  // Cleared while it is read, so the state is put back once at most. 0 means that nothing was
  // saved.
  const int saved = std::exchange(_savedShowState, 0);
  if (!saved || !_path || _path->IsNull()) return;
  // Unpacks the saved number: bit 1 is the show attribute, and bit 2 is turned around for the last
  // argument. With 6 both bits are set, which gives attribute 1 and argument 0; with 2 it gives 1
  // and 1.
  const auto show = static_cast<ZolShowAttribut>((saved >> 1) & 1);
  // Kept out of the journal like the change in ShowEditedPath, so that the pair leaves no step for
  // the user to undo.
  ZolJournal::ChangeUnrecorded([&] { RestoreShowState(_path, show, 1 - ((saved >> 2) & 1)); });
}
