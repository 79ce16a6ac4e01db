/*
 * Runs a dialog that turns a click into an area fill, as a graph of two states: one searches the
 * views around the click, the other uses the elements picked before. Either search works on the
 * shared _computer and leaves its view in _view; CreateAreaFill builds the fill from both, so it
 * may only run after a search that succeeded. The mode, the switch bar and the current state have
 * to agree, also after undo and redo. Cancel saves the mode and the isolate option, and the
 * constructor reads them back.
 */
#include "ZolAreaFillCmdExt.h"

#include "Zol2DPointIndication.h"
#include "ZolApplicationFrame.h"
#include "ZolAreaFillTolerance.h"
#include "ZolAreasViewPortSelection.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDfuCreateProblemMsgBox.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDialog.h"
#include "ZolDlgNotify.h"
#include "ZolDrwContextualMenuAgent.h"
#include "ZolDrwCoordConverter.h"
#include "ZolFrmEditor.h"
#include "ZolFrmNotify.h"
#include "ZolIDrwFactory.h"
#include "ZolIDrwPattern.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIQelContextSpecific.h"
#include "ZolISketch.h"
#include "ZolISpecObject.h"
#include "ZolMsgCatalog.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSktAgentFactory.h"

ZOL_REGISTER(ZolAreaFillCmdExt, Implementation, ZolStateCommand, "ZolNull");

static constexpr char Catalog[] = "ZolAreaFillCmdExt";
static constexpr char ModeKey[] = "AF_DetectionMode", IsolateKey[] = "AF_CreateDatum";

static ZolSysPreferenceRepository* GetPreferences()
{
  return ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession");
}

static bool ReadPreference(const char* key)
{
  int value = 0;
  // Without a repository the value stays 0, which means automatic detection and a fill that is not
  // isolated.
  if (const auto* const preferences = GetPreferences()) preferences->ReadPreference(key, &value);
  return value != 0;
}

static void SavePreference(const char* key, int value)
{
  ZOL_ENSURE_PTR(GetPreferences());
  GetPreferences()->WritePreference(key, &value);
  GetPreferences()->SaveRepository();
}

ZolAreaFillCmdExt::ZolAreaFillCmdExt(const ZolString& name)
    : ZolStateCommand(name),
      _mode(ReadPreference(ModeKey) ? WithProfileSelection : Automatic),
      _tolerance(ZolReadAreaFillTolerance()),
      _isIsolated(ReadPreference(IsolateKey))
{
  Need(_areaFill);
}

ZolAreaFillCmdExt::~ZolAreaFillCmdExt() = default;

// ---- the graph

void ZolAreaFillCmdExt::CreateAgents()
{
  _pointAgent = new Zol2DPointIndication;
  const auto context = ZolQeuEditorToolbox::GetUIActiveObject<ZolIQelContextSpecific>(GetEditor());
  ZOL_ENSURE_HANDLER(context);
  _selectionAgent =
      dynamic_cast<ZolAreaFillSelectionAgent*>(context->CreateNamedSelectionAgent("SelectionAgent"));
  // The palette agents below are not made in this case. Cancel tests _selectionAgent before it
  // uses it.
  if (!_selectionAgent) return RequestDelayedDestruction();
  _selectionAgent->SetBehavior(PicksOne);
  _selectionAgent->SetFather(this);

  _modeBar.Create("Mode", "ModeAgentResource");
  _modeBar.Add("Automatic", Automatic);
  _modeBar.Add("WithProfileSelection", WithProfileSelection);
  _isolateAgent = new ZolSktCheckAgent("IsolateAgentResource");
  _isolateAgent->SetBehavior(NoUndoStep);
  _isolateAgent->SetState(_isIsolated);
  _separatorAgent = new ZolSktCheckAgent("SeparatorResource");
  _separatorAgent->SetBehavior(NoUndoStep);
  _menuAgent = new ZolDrwContextualMenuAgent("ContextualAgentForSDO", NoUndoStep, ZolOwnedCommand);
  // Has to come last, as it asks the selection agent and puts the mode bar, the separator and the
  // isolate check into the palette.
  RefreshPalette();
}

void ZolAreaFillCmdExt::CreateStates()
{
  _automaticState = AddDialogState("AutomaticDetection");
  _manualState = AddDialogState("ManualSelection");
  for (ZolDialogState* const state : {_automaticState, _manualState}) {
    state->AddDialogAgent(_modeBar);
    state->AddDialogAgent(_separatorAgent);
    state->AddDialogAgent(_isolateAgent);
    // Picked elements count only in the manual state; both states take the click.
    if (state == _manualState) state->AddDialogAgent(_selectionAgent);
    state->AddDialogAgent(_pointAgent);
    state->AddDialogAgent(_menuAgent);
  }
}

// The order of the transitions matters: for the same agent, the one without a further condition
// comes last and catches what the others have left. Were the warning placed before the fill, it
// would take each click in the automatic state.
void ZolAreaFillCmdExt::CreateTransitions()
{
  typedef ZolAreaFillCmdExt Self;
  ZolDialogState *const automatic = _automaticState, *const manual = _manualState;
  const auto isSet = [this](ZolDialogAgent* agent) { return IsOutputSetCondition(agent); };
  const auto changesMode = [&] { return AndCondition(isSet(_modeBar), Condition(&Self::HasModeChanged)); };
  // A change of the picked elements needs its own undo and redo, since the selection agent has to
  // restore its content along with the state.
  const auto changesProfile = [&](const ZolCommandMethod& run) {
    return Action(run, {}, {}, &Self::UndoProfileSelection, &Self::RedoProfileSelection);
  };
  const auto isOpen = [&] { return NotCondition(Condition(&Self::IsAreaInSelection)); };

  // clang-format off
  //            from       to         when                                                                      then
  AddTransition(automatic, automatic, isSet(_isolateAgent),                                                     Action(&Self::TakeIsolateOption));
  AddTransition(automatic, manual,    changesMode(),                                                            Action(&Self::SwitchToManualSelection));
  AddTransition(automatic, nullptr,   AndCondition(isSet(_pointAgent), Condition(&Self::IsAreaAtPoint)),        Action(&Self::CreateAreaFill));
  AddTransition(automatic, nullptr,   isSet(_pointAgent),                                                       Action(&Self::WarnOfOpenProfile));

  AddTransition(manual,    manual,    isSet(_selectionAgent),                                                   changesProfile(&Self::TakeProfileSelection));
  AddTransition(manual,    manual,    isSet(_isolateAgent),                                                     Action(&Self::TakeIsolateOption));
  AddTransition(manual,    automatic, changesMode(),                                                            changesProfile(&Self::ResetSelection));
  // Suppose the picked elements are open at the click. IsToGoOn then asks the user: Yes stays in
  // this state with the selection kept, No falls through to the last transition, which empties the
  // selection and leaves the graph.
  AddTransition(manual,    manual,    AndCondition(isSet(_pointAgent), isOpen(), Condition(&Self::IsToGoOn)));
  AddTransition(manual,    nullptr,   AndCondition(isSet(_pointAgent), Condition(&Self::IsAreaInSelection)),    Action(&Self::CreateAreaFill));
  AddTransition(manual,    nullptr,   isSet(_pointAgent),                                                       Action(&Self::ResetSelection));
  // clang-format on
}

// ---- start and end

ZolStatusChangeRC ZolAreaFillCmdExt::Activate(ZolCommand*, ZolNotification*)
{
  ZOL_CHECK_PTR(_modeBar && GetEditor(), return ZolStatusChangeFailed);
  _hasFilled = false;
  // The bar must show _mode from the start, as HasModeChanged compares the two.
  _modeBar.SetValue(_mode);
  RefreshPalette();
  if (const ZolIDrwPropTBManager_var toolbar = GetEditor()) toolbar->SetStyleType("AreaFill", "", 1);
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolAreaFillCmdExt::Cancel(ZolCommand*, ZolNotification*)
{
  ZOL_CHECK_PTR(GetEditor(), return ZolStatusChangeFailed);
  SavePreference(ModeKey, _mode);
  SavePreference(IsolateKey, _isIsolated);
  if (const ZolIDrwPropTBManager_var toolbar = GetEditor()) toolbar->SetStyleType("", "", 1);
  // After a fill the agent holds the supporting elements that CreateAreaFill gave it, and these
  // are kept; otherwise the unused picks are dropped.
  if (!_hasFilled && _selectionAgent) _selectionAgent->Reset({}, 0);
  return ZolStatusChangeDone;
}

/** After an undo or redo, which may have led from one way of detection to the other. */
void ZolAreaFillCmdExt::ShowWork()
{
  // Undo moves the graph but not _mode, so the state decides here. With an old _mode,
  // HasModeChanged would miss the next switch or report one that did not happen.
  if (GetCurrentState() == _automaticState) _mode = Automatic;
  if (GetCurrentState() == _manualState) _mode = WithProfileSelection;
  _modeBar.SetValue(_mode);
  RefreshPalette();
}

// ---- how the area is found

unsigned char ZolAreaFillCmdExt::HasModeChanged(void*)
{
  const auto mode = static_cast<DetectionMode>(_modeBar.GetValue().value_or(_mode));
  // Stores the new mode while comparing it with the old one. With _mode 0 and the bar at 1 it
  // returns true and leaves _mode at 1, so a second call returns false. A bar without a value
  // counts as unchanged.
  return std::exchange(_mode, mode) != mode;
}

void ZolAreaFillCmdExt::SwitchToManualSelection() { _selectionAgent->RecoverCSO(); }

unsigned char ZolAreaFillCmdExt::ResetSelection(void*)
{
  // The agent is emptied before the palette is refreshed, because the sensitivity of the isolate
  // check depends on what it holds.
  _selectionAgent->Reset({}, 0);
  ZolSktEditorToolbox::EmptyEditorSO(GetEditor());
  RefreshPalette();
  return 1;
}

void ZolAreaFillCmdExt::TakeIsolateOption() { _isIsolated = _isolateAgent->GetState(); }

void ZolAreaFillCmdExt::TakeProfileSelection() { RefreshPalette(); }

void ZolAreaFillCmdExt::UndoProfileSelection()
{
  // Restores the selection first, so that the palette is refreshed for the restored elements.
  _selectionAgent->UR_BeforeUndoSetSelection();
  RefreshPalette();
}

void ZolAreaFillCmdExt::RedoProfileSelection()
{
  _selectionAgent->UR_BeforeRedoSetSelection();
  RefreshPalette();
}

// ---- the click

ZolMathPoint2D ZolAreaFillCmdExt::GetPoint() const { return {_pointAgent->GetX(), _pointAgent->GetY()}; }

unsigned char ZolAreaFillCmdExt::IsAreaAtPoint(void*)
{
  ZolApplicationFrame::SetBusyCursor();
  // Forgets the result of an earlier click. If the whole search fails, the flag tells
  // WarnOfOpenProfile whether some view did have a closed area but was locked.
  _isAreaLocked = false;
  std::vector<ZolViewArea> areas;
  FindViews(areas);
  const ZolMathPoint2D point = GetPoint();
  // The active view has precedence; the others follow by pass until none is left. _view ends up as
  // the view that succeeded.
  if (ZolAreasViewPortSelection::SelectActiveView(point, areas, _view) && IsClosedIn(_view, point)) return 1;
  for (int pass = 0; ZolAreasViewPortSelection::SelectNextView(point, areas, _view, pass); ++pass)
    if (IsClosedIn(_view, point)) return 1;
  return 0;
}

bool ZolAreaFillCmdExt::IsClosedIn(const ZolIView_var& view, const ZolMathPoint2D& onSheet)
{
  ZolListValZolBaseUnknown_var elements;
  ZolAreasViewPortSelection::GetCandidateElements(view, elements);
  if (!elements.Size()) return false;
  ZolMathPoint2D point = onSheet;
  // The click is given on the sheet, while the search takes it in the coordinates of the view.
  ZolDrwCoordConverter(view).SheetToView(point);
  // The tolerance from the settings is tried first, and the other one only if that finds no closed
  // area.
  if (FAILED(_computer.IsThereAClosedAreaFromElements(_tolerance, elements, point)) &&
      FAILED(_computer.IsThereAClosedAreaFromElements(ZolDrwAreaFillServices::GetOther(_tolerance), elements,
                                                      point)))
    return false;
  // A closed area in a locked view counts as not found, so the caller goes on to the next view.
  _isAreaLocked = ZolDfuDSVToolbox::IsLocked(view);
  return !_isAreaLocked;
}

unsigned char ZolAreaFillCmdExt::IsAreaInSelection(void*)
{
  // Also sets the view that CreateAreaFill will use; without one there is no area.
  _selectionAgent->GetWorkingView(_view);
  if (!_view) return 0;
  ZolMathPoint2D point = GetPoint();
  ZolDrwCoordConverter(_view).SheetToView(point);
  return _selectionAgent->IsThereAClosedAreaFromElements(&_computer, point);
}

static ZolUnicodeString GetMessage(const ZolString& key) { return ZolMsgCatalog::BuildMessage(Catalog, key); }

unsigned char ZolAreaFillCmdExt::IsToGoOn(void*)
{
  const ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  // With no window to ask in, the answer is no.
  ZOL_CHECK_PTR(frame && frame->GetMainWindow(), return 0);
  constexpr char Question[] = "ContinueProfileSelection";
  const ZolOwned<ZolFrmNotify> box =
      new ZolFrmNotify(frame->GetMainWindow(), Question, ZolDlgNotify::YesNo | 0x200);
  return box->DisplayBlocked(GetMessage(Question), GetMessage("AreaFill")) == ZolDlgNotify::AnswerYes;
}

void ZolAreaFillCmdExt::Warn(const ZolString& key)
{
  if (ZolDialog* const box = ZolDfuCreateProblemMsgBox(key, GetMessage(key), ZolDlgNotify::Warning))
    box->SetTitle(GetMessage("AreaFill"));
}

void ZolAreaFillCmdExt::WarnOfOpenProfile()
{
  // Here a closed area was found, so the message about an open profile would mislead.
  if (_isAreaLocked) return ZolDfuDSVToolbox::ShowLockPanel(1);
  Warn("ClosedProfileCannotBeDetected");
}

// ---- the fill

unsigned char ZolAreaFillCmdExt::CreateAreaFill(void*)
{
  ZOL_CHECK_HANDLER(_view, return 0);
  ZolApplicationFrame::SetBusyCursor();
  // A greyed isolate check means that the border cannot be followed, so the fill is isolated even
  // if the option is off.
  const unsigned char isIsolated = _isIsolated || !_isolateAgent->GetSensitivity();
  // Works on a local handle, so that _areaFill stays empty for a new fill and can still be tested
  // below.
  ZolIDrwAreaFill_var fill = _areaFill;
  if (FAILED(_computer.CreateOrRerouteAreaFill(fill, isIsolated)) || !fill) {
    Warn("AreaFillCannotBeCreate");
    return 0;
  }
  // A fill that only gets a new border keeps the pattern it has.
  if (!_areaFill) fill->SetPattern(CreatePattern());
  ZolListValZolBaseUnknown_var supports;
  ZolDrwAreaFillServices::GetListSupportGeometry(fill, supports);
  // Hands the elements that support the fill to the agent; _hasFilled then keeps Cancel from
  // removing them.
  _selectionAgent->Reset(supports, 1);
  if (const ZolISketch_var sketch = _view) sketch->Update();
  ZolDfsVisuEventsToolbox::DispatchModify(fill);
  // Emptied first, so that the fill is the only selected object afterwards.
  ZolSktEditorToolbox::EmptyEditorSO(GetEditor());
  ZolSktEditorToolbox::PutElemInEditorSO(GetEditor(), fill, ZolQeuEditorToolbox::SelectedSet,
                                         ZolQeuEditorToolbox::Add);
  _hasFilled = true;
  return 1;
}

ZolIDrwPattern_var ZolAreaFillCmdExt::CreatePattern() const
{
  // The pattern is made by the container of the view in which the area was found.
  const ZolIDrwFactory_var factory = ZolTake(ZolISpecObject_var(_view)->GetContainer());
  ZOL_CHECK_HANDLER(factory, return {});
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  ZOL_CHECK_HANDLER(toolbar, return {});
  int kind = DrwPatternDescription::Hatching;
  if (FAILED(toolbar->GetPatternType(kind))) return {};
  ZolIDrwPattern_var pattern;
  factory->CreatePattern(kind, pattern);
  // The pattern takes its settings from the toolbar before the fill receives it.
  if (pattern) toolbar->SetPattern(pattern, 0);
  return pattern;
}
