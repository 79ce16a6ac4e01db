// The graph, the views on which the command works, and its end.

#include "ZolWkvViewChangeViewSupportCmd.h"

#include "ZolDfuCreateProblemMsgBox.h"
#include "ZolFreeSpaceAgent.h"
#include "ZolFrmEditor.h"
#include "ZolGiveUp.h"
#include "ZolHjqViewpointAgent.h"
#include "ZolIModelEvents.h"
#include "ZolIWkvChangeViewSupport.h"
#include "ZolJournal.h"
#include "ZolModelEvents.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElementAgent.h"
#include "ZolQelViewCreationDlg.h"
#include "ZolQeuEditorToolbox.h"

ZOL_REGISTER(ZolWkvViewChangeViewSupportCmd, Implementation, ZolStateCommand, "ZolNull");

typedef ZolWkvViewChangeViewSupportCmd Self;
typedef ZolQelViewCreationDlg Dlg;

// Counted up by each new command and used in the name of its dialog, so that two commands don't
// share a dialog name.
int ZolWkvViewChangeViewSupportCmd::_iCmdInstanceNumber = 0;

static int ReadType(void* dialogType)
{
  // The flags travel in the pointer value itself; it points to nothing and must not be
  // dereferenced.
  return static_cast<int>(reinterpret_cast<std::intptr_t>(dialogType));
}

ZolWkvViewChangeViewSupportCmd::ZolWkvViewChangeViewSupportCmd(void* dialogType,
                                                               const ZolUnicodeString& referenceName)
    : ZolStateCommand(ClassName(), 0x40,
                      ReadType(dialogType) & Dlg::NewView ? ZolOwnedCommand : ZolExclusiveCommand),
      _dialogType(ReadType(dialogType)),
      _referenceName(referenceName)
{
  // The mode chosen above, owned for a new view and exclusive otherwise, is kept as start mode,
  // which Cancel looks at later.
  SetStartMode(GetMode());
  ++_iCmdInstanceNumber;
  Need(_views);
  Remember(_changes, _wanted, _referenceName, _support, _supportPlacement, _inheritsScale, _isNameEdited);

  const ZolFrmEditor* const editor = GetEditor();
  ZOL_ENSURE_PTR(editor);
  _contextPath = editor->GetUIActiveObject();
  ZolSktEditorToolbox::RemoveDocumentFromPath(&_contextPath);
}

// ---- the graph

void ZolWkvViewChangeViewSupportCmd::BuildGraph()
{
  // The order is fixed. Sorting may add ByViewpoint, and the dialog may add WithInheritedScale;
  // both flags decide which agents CreateStates makes, and that step also needs the built dialog.
  // If one step fails, no transition is added and the command asks for its own destruction.
  if (!SortObjectsInCSO() || !CreateDialog() || !CreateAgents() || !CreateStates())
    return RequestDelayedDestruction();

  ZolDialogState* const edit = _editionState;
  // A stop on the way from the edition state back to itself, used after a change of viewpoint.
  ZolDialogState* const between = AddDialogState("DummyState");
  between->AddDialogAgent(_viewpointDummyAgent);
  AddTransition(_selectViewState, edit, IsOutputSetCondition(_selectViewAgent),
                Action(&Self::Action_SelectViewAgent)->SetNoUndo());
  if (Has(Dlg::NewView)) AddNewViewTransitions();
  // A view is defined either by a viewpoint or by a support, so just one set of transitions is
  // added and the agents of the other set are not needed.
  if (Has(Dlg::ByViewpoint))
    AddViewpointTransitions(between);
  else
    AddSupportTransitions();
  if (Has(Dlg::WithStyles))
    AddTransition(edit, edit, IsOutputSetCondition(_styleAgent), Action(&Self::Action_ChangeGVS)->SetNoUndo());
  // The null target ends the command. An indication in free space counts as OK and runs the same
  // action.
  AddTransition(edit, nullptr, OrCondition(IsOutputSetCondition(_okAgent), IsOutputSetCondition(_indicationAgent)),
                Action(&Self::Action_OKAgent));
  AddTransition(edit, GetCancelState(), IsOutputSetCondition(_cancelAgent), Action(&Self::Action_CancelAgent));
}

// Covers what can be edited while a view is being created. The agents exist under the same flags
// in CreateStates, so a condition changed here must be changed there too, or a transition would
// wait for an agent that was never made.
void ZolWkvViewChangeViewSupportCmd::AddNewViewTransitions()
{
  ZolDialogState* const edit = _editionState;
  // clang-format off
  //            from  to    when                                    then
  AddTransition(edit, edit, IsOutputSetCondition(_nameAgent),       Change(&Self::Action_ChangeName));
  AddTransition(edit, edit, IsOutputSetCondition(_viewTypeAgent),   Change(&Self::Action_ChangeViewType));
  AddTransition(edit, edit, IsOutputSetCondition(_scaleAgent),      Change(&Self::Action_ChangeScale));
  if (Has(Dlg::WithInheritedScale))
    AddTransition(edit, edit, IsOutputSetCondition(_scaleInheritAgent), Change(&Self::Action_ChangeScaleInheritance));
  // clang-format on
}

// Choosing the reference or the point in the dialog just activates the matching part of the
// viewpoint agent and goes without undo. The viewpoint itself changes through _viewpointAgent,
// after which the dummy agent leads back from the state in between.
void ZolWkvViewChangeViewSupportCmd::AddViewpointTransitions(ZolDialogState* between)
{
  ZolDialogState* const edit = _editionState;
  // clang-format off
  //            from     to       when                                        then
  AddTransition(edit,    edit,    IsOutputSetCondition(_viewpointRefAgent),   Action(&Self::Action_ActivateViewpointRefAgent)->SetNoUndo());
  AddTransition(edit,    edit,    IsOutputSetCondition(_viewpointPointAgent), Action(&Self::Action_ActivateViewpointPointAgent)->SetNoUndo());
  AddTransition(edit,    between, IsOutputSetCondition(_viewpointAgent),      Change(&Self::Action_ChangeViewpoint));
  AddTransition(between, edit,    IsOutputSetCondition(_viewpointDummyAgent));
  // clang-format on
}

// A selector agent hears a click in the dialog's list and prepares a pick; a reference agent
// brings the picked element and changes the views. This is why the former use SetNoUndo and the
// latter go through Change.
void ZolWkvViewChangeViewSupportCmd::AddSupportTransitions()
{
  ZolDialogState* const edit = _editionState;
  // clang-format off
  //            from  to    when                                              then
  AddTransition(edit, edit, IsOutputSetCondition(_supportTypeAgent),          Change(&Self::Action_ChangeSupportType));
  AddTransition(edit, edit, IsOutputSetCondition(_assocModeAgent),            Change(&Self::Action_ChangeAssocMode));
  AddTransition(edit, edit, IsOutputSetCondition(_supportSelectorAgent),      Action(&Self::Action_ActivateSelectSupportAgent)->SetNoUndo());
  AddTransition(edit, edit, IsOutputSetCondition(_supportReferenceAgent),     Change(&Self::Action_ChangeSupport));
  AddTransition(edit, edit, IsOutputSetCondition(_invertAgent),               Change(&Self::Action_InvertAgent));
  // A click on the preview also inverts the view, with the same action as the check box; just that
  // half is counted by Change.
  AddTransition(edit, edit, IsOutputSetCondition(_previewAgent),
                AndAction(Action(&Self::Action_PreviewAgent), Change(&Self::Action_InvertAgent)));
  AddTransition(edit, edit, IsOutputSetCondition(_orientationModeAgent),      Change(&Self::Action_ChangeOrientationMode));
  AddTransition(edit, edit, IsOutputSetCondition(_orientationSelectorAgent),  Action(&Self::Action_ActivateSelectOrientationAgent)->SetNoUndo());
  AddTransition(edit, edit, IsOutputSetCondition(_orientationReferenceAgent), Change(&Self::Action_ChangeOrientationReference));
  AddTransition(edit, edit, IsOutputSetCondition(_angleAgent),                Change(&Self::Action_ChangeOrientation));
  // clang-format on
}

/** The number of changes tells the engine that the dialog shows something else after one, and so must be filled anew when it
 * is taken back. */
ZolDiaAction* ZolWkvViewChangeViewSupportCmd::Change(const ZolCommandMethod& method)
{
  // Replaces the action's run step with one that compares the journal before and after. If the
  // count goes from 41 to 44, _changes rises by one, not three; if it stays at 41, _changes stays
  // too. The method is captured by value because the action outlives this call.
  ZolDiaAction* const action = Action(method);
  (*action)[ZolDiaAction::Run] = [this, method](const ZolScanData& scan) {
    const unsigned before = ZolJournal::GetChangeCount();
    const bool isDone = method(this, nullptr, scan);
    if (ZolJournal::GetChangeCount() != before) ++_changes;
    return isDone;
  };
  return action;
}

/** Views that are defined by a viewpoint are edited alone. */
bool ZolWkvViewChangeViewSupportCmd::SortObjectsInCSO()
{
  // With one projection and two axonometric views, the projection wins and the command works on
  // supports; ByViewpoint is set when there are axonometric views and no others. Neither kind, as
  // in an empty selection, also means supports.
  ZolFrmEditor* const editor = GetEditor();
  ZOL_CHECK_PTR(editor, return false);
  ZolCSO* const selection = editor->GetCSO();
  const auto axonometric = ZolTake(new ZolSO), others = ZolTake(new ZolSO);
  for (int i = 0; i < selection->GetSize(); ++i) {
    auto* const path = dynamic_cast<ZolPathElement*>((*selection)[i]);
    if (!path) break;
    const View view = path->GetLeafElement();
    // Selected elements that aren't views are passed over and don't influence the choice.
    if (!view) continue;
    ZolQelViewType type = ZolQelProjectionView;
    ZOL_CHECK_TRUE(SUCCEEDED(view->GetViewType(type)), return false);
    (type == ZolQelAxonometricView ? axonometric : others)->AddElement(path);
  }
  const bool isByViewpoint = !others->GetSize() && axonometric->GetSize();
  if (isByViewpoint) _dialogType |= Dlg::ByViewpoint;
  // Runs before CreateAgents makes the view agent a client of this same selection.
  selection->AddSO(isByViewpoint ? axonometric : others);
  return true;
}

bool ZolWkvViewChangeViewSupportCmd::CreateDialog()
{
  ZolDialog* const window = ZolDialog::GetMainWindow();
  ZOL_CHECK_PTR(window, return false);
  // Must be known before SetDialogType, as the dialog is built from these flags and the scale
  // agent depends on them.
  if (Has(Dlg::NewView) && IsScaleInheritanceAvailable()) _dialogType |= Dlg::WithInheritedScale;
  _dialog = new Dlg(window, ("ViewCreationDlg" + std::to_string(_iCmdInstanceNumber)).c_str());
  _dialog->SetFather(this);
  _dialog->SetDialogType(_dialogType);
  _dialog->Build();
  // Built hidden; ShowWork brings it up once the edition state is reached.
  _dialog->SetVisibility(ZolDlgHide);
  return true;
}

bool ZolWkvViewChangeViewSupportCmd::CreateAgents()
{
  // This agent collects the views. The agents for references and viewpoint come from Create
  // methods that may fail, so each is checked before it is given its behavior and filter.
  _selectViewAgent = new ZolPathElementAgent("SelectViewAgent", ZolIWkvChangeViewSupport::ClassName(),
                                             PicksOne | TakesSeveral | NoUndoStep);
  AddCSOClient(_selectViewAgent);
  _supportReferenceAgent = CreateSupportReferenceAgent();
  ZOL_CHECK_PTR(_supportReferenceAgent, return false);
  // Behavior and filter are set here and not by the Create method, so they hold whatever kind of
  // agent it returns.
  _supportReferenceAgent->SetBehavior(PicksOne | NoUndoStep);
  _supportReferenceAgent->SetFilter(Filter(&Self::Filter_SupportRefAgent));
  _orientationReferenceAgent = CreateOrientationReferenceAgent();
  ZOL_CHECK_PTR(_orientationReferenceAgent, return false);
  _orientationReferenceAgent->SetBehavior(PicksOne | NoUndoStep);
  _orientationReferenceAgent->SetFilter(Filter(&Self::Filter_OrientationRefAgent));
  _viewpointAgent = CreateViewpointAgent();
  ZOL_CHECK_PTR(_viewpointAgent, return false);
  _viewpointAgent->SetFather(this);

  _viewpointDummyAgent = new ZolDialogAgent("ViewpointDummyAgent", NoUndoStep);
  _previewAgent = CreatePreviewAgent("ViewPreviewAgent");
  ZOL_CHECK_PTR(_previewAgent, return false);
  _indicationAgent = new ZolFreeSpaceAgent("IndicationAgent", NoUndoStep);
  return true;
}

// Makes both states and the agents of the dialog's controls. The states are checked before use
// because BuildGraph and SetStatusBarMessage work on them later.
bool ZolWkvViewChangeViewSupportCmd::CreateStates()
{
  _selectViewState = CreateSelectViewState("SelectViewState");
  ZOL_CHECK_PTR(_selectViewState, return false);
  _selectViewState->AddDialogAgent(_selectViewAgent);
  _editionState = CreateEditionState("EditionState");
  ZOL_CHECK_PTR(_editionState, return false);

  const bool isNew = Has(Dlg::NewView), isByViewpoint = Has(Dlg::ByViewpoint), isOnSupport = !isByViewpoint;
  // One row for each control: the slot for its agent, the agent's name, the dialog method that
  // connects it, and whether the control is there at all. A new control needs a row here and a
  // transition in BuildGraph or one of its helpers.
  const struct {
    ZolOwned<ZolDialogAgent>& agent;
    const char* name;
    HRESULT (Dlg::*accept)(ZolDialogAgent*);
    bool isShown;
  } controls[] = {
      {_nameAgent, "Name", &Dlg::AcceptOnViewNameEdition, isNew},
      {_viewTypeAgent, "ViewType", &Dlg::AcceptOnViewTypeChange, isNew},
      {_scaleAgent, "Scale", &Dlg::AcceptOnViewScaleEdition, isNew},
      {_scaleInheritAgent, "ScaleInherit", &Dlg::AcceptOnViewScaleInherit,
       isNew && Has(Dlg::WithInheritedScale)},
      {_assocModeAgent, "AssocMode", &Dlg::AcceptOnAssociativityModeChange, isOnSupport},
      {_supportTypeAgent, "SupportType", &Dlg::AcceptOnSupportTypeChange, isOnSupport},
      {_supportSelectorAgent, "SupportRefAgent", &Dlg::AcceptOnSupportNameSelect, isOnSupport},
      {_invertAgent, "Invert", &Dlg::AcceptOnInvertNormalChange, isOnSupport},
      {_orientationModeAgent, "OrientationMode", &Dlg::AcceptOnOrientationTypeChange, isOnSupport},
      {_orientationSelectorAgent, "OrientationReference", &Dlg::AcceptOnOrientationNameSelect, isOnSupport},
      {_angleAgent, "Angle", &Dlg::AcceptOnOrientationAngleEdition, isOnSupport},
      {_okAgent, "OK", &Dlg::AcceptOnPushOKButton, true},
      {_cancelAgent, "Cancel", &Dlg::AcceptOnPushCancelButton, true},
      {_viewpointRefAgent, "ViewpointRef", &Dlg::AcceptOnViewpointRefSelect, isByViewpoint},
      {_viewpointPointAgent, "ViewpointPoint", &Dlg::AcceptOnViewpointPointSelect, isByViewpoint},
      {_styleAgent, "GVS", &Dlg::AcceptOnGVSChange, Has(Dlg::WithStyles)},
  };
  for (const auto& control : controls) {
    // The slot stays empty for a control that isn't shown, so code that uses it must test the same
    // flag.
    if (!control.isShown) continue;
    control.agent = new ZolDialogAgent(control.name, NoUndoStep);
    // The dialog must know the agent before the state waits for it; a refusal here makes
    // BuildGraph give up the command.
    ZOL_CHECK_TRUE(SUCCEEDED((_dialog->*control.accept)(control.agent)), return false);
    _editionState->AddDialogAgent(control.agent);
  }
  // These two are made in CreateAgents and serve clicks outside the dialog, so they have no row
  // above.
  _editionState->AddDialogAgent(_previewAgent);
  _editionState->AddDialogAgent(_indicationAgent);
  return true;
}

// ---- the views

unsigned char ZolWkvViewChangeViewSupportCmd::Action_SelectViewAgent()
{
  // Returning 0 refuses the selection. The list is emptied first, so that no views remain from a
  // choice that was only half taken.
  if (!TakeSelectedViews() || FAILED(GetListsOfCommonIID())) {
    _views.RemoveAll();
    return 0;
  }
  if (!Initialize()) ZolGiveUp(this);  // there is nothing with which the user could go on
  if (Has(Dlg::NewView))
    AddLocalUndo(nullptr, GetUndoTitle());  // what he changes is undone before the view goes
  return 1;
}

bool ZolWkvViewChangeViewSupportCmd::TakeSelectedViews()
{
  // Elements that aren't valid views are skipped and the rest decides: with three selected and one
  // invalid, two are edited. A command for a new view insists on exactly one. The list is cleared
  // first because a selection may be made again.
  _views.RemoveAll();
  const ZolSO* const selected = _selectViewAgent->GetListOfValues();
  ZOL_CHECK_PTR(selected && selected->GetSize(), return false);
  for (int i = 0; i < selected->GetSize(); ++i) {
    const auto* const path = dynamic_cast<const ZolPathElement*>((*selected)[i]);
    ZOL_CHECK_PTR(path, continue);
    const ZolBaseUnknown_var element = path->GetLeafElement();
    const View view = element;
    ZOL_CHECK_HANDLER(view, continue);
    unsigned char isValid = 0;
    ZOL_CHECK_TRUE(SUCCEEDED(view->IsValid(isValid)), continue);
    if (!isValid) continue;
    _views.Append(element);
    // Lets the dialog follow when one of the views is deleted while it is open.
    ListenTo(element);
  }
  ZOL_CHECK_TRUE(Has(Dlg::NewView) ? _views.Size() == 1 : _views.Size() > 0, return false);
  return true;
}

// Gives the views that are still there. One may have been deleted since it was taken, so the
// result can be shorter than _views or even empty, and callers can't match the two by position.
ZolWkvViewChangeViewSupportCmd::Views ZolWkvViewChangeViewSupportCmd::GetViews() const
{
  Views views;
  for (const ZolBaseUnknown_var& element : _views) {
    if (element->IsNull()) continue;
    const View view = element;
    ZOL_CHECK_HANDLER(view, continue);
    views.push_back(view);
  }
  return views;
}

ZolWkvViewChangeViewSupportCmd::View ZolWkvViewChangeViewSupportCmd::GetNewView() const
{
  ZOL_CHECK_TRUE(Has(Dlg::NewView) && _views.Size() == 1, return nullptr);
  const Views views = GetViews();
  // Null if the new view has been deleted meanwhile or the command isn't for a new view, so each
  // caller has to check.
  return views.empty() ? nullptr : views.front();
}

void ZolWkvViewChangeViewSupportCmd::TellViewsModified()
{
  // Both steps get the whole list, and the second starts after the first has dealt with all views.
  OnViewsModified(_views);
  AfterViewsModified(_views);
}

HRESULT ZolWkvViewChangeViewSupportCmd::GetResultView(ZolBaseUnknown_var& view)
{
  // This list counts from 1, unlike the selections above, which are read from 0. With several
  // views there is no single result and the call fails.
  ZOL_CHECK_TRUE(_views.Size() == 1 && _views[1], return E_UNEXPECTED);
  view = _views[1];
  return S_OK;
}

// ---- an undo while the dialog is open, and what else changes the views behind it

void ZolWkvViewChangeViewSupportCmd::HideWork()
{
  // The pointers are tested because the command can be deactivated before BuildGraph has made the
  // agent and the dialog.
  RemoveHighlights();
  if (_viewpointAgent) _viewpointAgent->DestroyVisu();
  if (_dialog) _dialog->SetVisibility(ZolDlgHide);
}

void ZolWkvViewChangeViewSupportCmd::ShowWork()
{
  // Before the edition state there are no views to show. Inside it _dialog is sure to exist, since
  // BuildGraph adds no transitions without one.
  if (!IsIn(_editionState)) return;
  _dialog->SetVisibility(ZolDlgShow);
  ShowViews();
}

/** Called also when a command that ran on top of this one has ended. */
ZolStatusChangeRC ZolWkvViewChangeViewSupportCmd::Activate(ZolCommand* from, ZolNotification* notification)
{
  ShowWork();
  return ZolStateCommand::Activate(from, notification);
}

ZolStatusChangeRC ZolWkvViewChangeViewSupportCmd::Desactivate(ZolCommand* from, ZolNotification* notification)
{
  // The counterpart of Activate: highlights, viewpoint and dialog go before the base class hands
  // over to the other command.
  HideWork();
  return ZolStateCommand::Desactivate(from, notification);
}

// A restored model may hold other values than the dialog shows, so it is filled anew.
void ZolWkvViewChangeViewSupportCmd::OnModelRestored() { ShowViews(); }

void ZolWkvViewChangeViewSupportCmd::ListenTo(const ZolBaseUnknown_var& element)
{
  const ZolIModelEvents_var events = element;
  if (!events) return;
  // Earlier callbacks are dropped first, so an element that is listened to twice doesn't report
  // each event twice.
  RemoveSubscriberCallbacks(events->GetOwnDispatcher());
  AddCallback(events->GetOwnDispatcher(), ZolNotificationDispatcher::GetConnexion(), &Self::OnShownEvent);
}

/** One of several views is deleted, so that what differed may be the same now; or an element on which they lie or along which
 * they are turned. */
void ZolWkvViewChangeViewSupportCmd::OnShownEvent(const char*, void*, ZolNotification* event, void*, int)
{
  // Other events are ignored; IsAKindOf also lets through events derived from ZolDelete.
  if (event->IsAKindOf(ZolDelete::ClassName())) ShowViews();
}

// ---- the end

unsigned char ZolWkvViewChangeViewSupportCmd::Action_OKAgent()
{
  // Without styles the command ends at once. With them, 0 keeps it in the edition state if the
  // style can't be applied.
  _dialog->SetVisibility(ZolDlgHide);
  if (!Has(Dlg::WithStyles) || SUCCEEDED(ApplyViewStyle())) return 1;
  _dialog->SetVisibility(ZolDlgShow);  // the user may choose another one
  return 0;
}

// Works on the new view, so WithStyles presupposes NewView: without that flag GetNewView returns
// null and OK is refused. The style becomes the current one after the view has taken it, so a
// style that fails is not offered on as current.
HRESULT ZolWkvViewChangeViewSupportCmd::ApplyViewStyle()
{
  ZolUnicodeString style;
  ZOL_CHECK_TRUE(SUCCEEDED(_dialog->GetGVS(style)), return E_UNEXPECTED);
  ZolBaseUnknown_var view = GetNewView();
  ZOL_CHECK_HANDLER(view, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(ApplyGVS(view, style)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(SetCurrentGVS(style)), return E_UNEXPECTED);
  return S_OK;
}

/** The views keep what the user has given them. */
void ZolWkvViewChangeViewSupportCmd::Action_CancelAgent() { _dialog->SetVisibility(ZolDlgHide); }

// Highlights go in every case. The editor's selection is emptied only for an owned command, the
// mode the constructor chooses for a new view; in edition the user keeps his selection.
ZolStatusChangeRC ZolWkvViewChangeViewSupportCmd::Cancel(ZolCommand*, ZolNotification*)
{
  RemoveHighlights();
  if (GetStartMode() != ZolOwnedCommand) return ZolStatusChangeDone;
  ZolFrmEditor* const editor = GetEditor();
  ZOL_CHECK_PTR(editor, return ZolStatusChangeFailed);
  ZolSktEditorToolbox::EmptyEditorSO(editor);
  return ZolStatusChangeDone;
}

// ---- messages

/** A derived command with a catalog of its own can give any of them another text. */
ZolUnicodeString ZolWkvViewChangeViewSupportCmd::BuildMessage(const ZolString& key) const
{
  const ZolUnicodeString text = ZolMsgCatalog::BuildMessage(GetResourceFilename(0), key);
  // An empty text is taken as a missing key, and then the second resource file is asked.
  return text.IsEmpty() ? ZolMsgCatalog::BuildMessage(GetResourceFilename(1), key) : text;
}

HRESULT ZolWkvViewChangeViewSupportCmd::SetStatusBarMessage(const ZolString& key)
{
  // The message belongs to the edition state, so nothing can be set until CreateStates has run.
  ZOL_CHECK_PTR(_editionState, return E_UNEXPECTED);
  _editionState->SetMessage(BuildMessage(key));
  return S_OK;
}

HRESULT ZolWkvViewChangeViewSupportCmd::DisplayErrorDialogBoxForOrientationSelection()
{
  constexpr std::uint64_t Style = 0x8000000;
  ZolDialog* const box =
      ZolDfuCreateProblemMsgBox("OrientationError", BuildMessage("OrientationError"), Style);
  ZOL_CHECK_PTR(box, return E_UNEXPECTED);
  box->SetTitle(BuildMessage("Error"));
  return S_OK;
}
