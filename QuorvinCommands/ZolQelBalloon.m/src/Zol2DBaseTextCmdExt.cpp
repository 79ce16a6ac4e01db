/*
 * Runs the dialogue that places an annotation with a leader and then edits its text; derived
 * commands supply panel, label and symbol. In creation the states go from the leader's end,
 * through an optional warning, to the symbol's place and then its text, while an edition has the
 * text state alone. The symbol is created as soon as the leader's end is known, so _annotation is
 * what the later states move, fill and finish. While the command repeats, a click for the next
 * leader ends the present text, and its data wait in _next and _leaderEnd for the following round.
 * Cancel closes each round and decides, from _isCancelled and _isUndoneAtEnd, what is kept.
 */
#include "Zol2DBaseTextCmdExt.h"

#include "Zol2DPointIndication.h"
#include "Zol2DTextVIDDlg.h"
#include "ZolAfrUndoServices.h"
#include "ZolAgentSet.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolDrwTextModelNotifs.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwSubString.h"
#include "ZolIRepeatableCommand.h"
#include "ZolMsgCatalog.h"
#include "ZolQelCursorDefinition.h"
#include "ZolQelStateWithGhost.h"
#include "ZolQeuEditorToolbox.h"

ZOL_REGISTER(Zol2DBaseTextCmdExt, Implementation, ZolQelAnnotCmd, "ZolNull");
ZOL_TIE(ZolIRepeatableCommand, Zol2DBaseTextCmdExt);

// ---- life

Zol2DBaseTextCmdExt::Zol2DBaseTextCmdExt(const ZolString& name, ZolPathElement* path)
    : Zol2DBaseCmd(name, path, 0x100000, ZolExclusiveCommand)
{
  Remember(_panelPlace);
  // No path means creation. A path means edition of its leaf, and if that leaf is missing the
  // command asks for its own destruction, as it has nothing to edit.
  if (!path) return;
  _annotation = path->GetLeafElement();
  if (!_annotation) RequestDelayedDestruction();
}

Zol2DBaseTextCmdExt::~Zol2DBaseTextCmdExt() = default;

void Zol2DBaseTextCmdExt::RepeatCommand() { SetRepeatMode(1); }

ZolStatusChangeRC Zol2DBaseTextCmdExt::Activate(ZolCommand* from, ZolNotification* notification)
{
  const auto* const activate = ZolSysDynamicCast<ZolStateActivateNotification>(notification);
  const bool isResumed = activate && activate->GetType() == 1;
  // A resumed command keeps its selection and flags, since it goes on in the middle of its work. A
  // fresh start assumes the work will be undone until CondExitCmd says otherwise.
  if (!isResumed) {
    ZolQeuEditorToolbox::EmptySO(GetEditor());
    _hasTextStep = _isCancelled = false;
    _isUndoneAtEnd = 1;
  }
  SetTBEditMode(ZolDrwTbEdition);
  return Zol2DBaseCmd::Activate(from, notification);
}

// ---- graph

void Zol2DBaseTextCmdExt::BuildGraph()
{
  const ZolString catalog = GetResourceFilename(0);
  SetUndoTitle(ZolMsgCatalog::BuildMessage(
      catalog, catalog + (_annotation ? ".Modif.UndoTitle" : ".Creation.UndoTitle")));
  // If the panel or the agents can't be made, the graph is left without states.
  if (!CreatePanel()) return;
  if (!_edition && !CreateSelectionAgents()) return;

  ZolDialogState* warning = nullptr;
  if (_edition) {
    _textState = GetInitialState("WaitTextState");
    // In edition no transition leads into this state, so the panel has to be shown by its enter
    // action; in creation the transitions show it.
    _textState->SetEnterAction(Action(&Zol2DBaseTextCmdExt::ShowDialogWindow));
  } else {
    _leaderState = ZolQelStateWithGhost::SetInitialStateWithGhost(this, "WaitLeaderState");
    ZOL_ENSURE_PTR(_leaderState);
    _pointState = AddDialogState("WaitPointState");
    _textState = AddDialogState("WaitTextState");
    AddStates();
    _leaderState->SetEnterAction(Action(&Zol2DBaseTextCmdExt::RepeatMode));
    _leaderState->AddDialogAgent(_restartAgent);
    _leaderState->AddDialogAgent(_leaderAgents);
    _pointState->SetEnterAction(Action(&Zol2DBaseTextCmdExt::EnterAction_InitializePositionManager));
    if (_bodySelectionAgent) _pointState->AddDialogAgent(_bodySelectionAgent);
    _pointState->AddDialogAgent(_bodyIndication);
    _pointState->AddDialogAgent(_moveIndication);
    warning = CreateWarningStateAndAgents("WarningState");
  }
  _textState->AddDialogAgent(_okAgent);
  _textState->AddDialogAgent(_cancelAgent);
  // With these agents in the text state, one click can both finish this symbol and give the
  // leader's end of the next one.
  if (IsRepeating() && _leaderAgents) _textState->AddDialogAgent(_leaderAgents);
  _textState->AddDialogAgent(_endIndication);

  if (!_edition) {
    AddTransitions();
    AddCreationTransitions(warning);
  }
  AddTransition(_textState, nullptr, Condition(&Zol2DBaseTextCmdExt::CondExitCmd),
                Action(&Zol2DBaseTextCmdExt::HideDialogWindow));
}

bool Zol2DBaseTextCmdExt::CreatePanel()
{
  typedef Zol2DBaseTextCmdExt Self;
  _okAgent = new ZolDialogAgent;
  _cancelAgent = new ZolDialogAgent;
  // The result alone is not enough: a derived class could succeed without setting _panel, which
  // the callbacks below need.
  if (FAILED(InitDialogWindow()) || !_panel) return false;
  AddCallback(_panel, ZolDrwTextInputNotification::ClassName(), &Self::OnTextEditChange);
  AddCallback(_panel, ZolQelTextUndoRedo::ClassName(), &Self::OnUndoRedo);
  if (FAILED(_panel->AcceptOnOkButton(_okAgent)) || FAILED(_panel->AcceptOnCancelButton(_cancelAgent)))
    return false;
  _endIndication = new Zol2DPointIndication;
  return true;
}

HRESULT Zol2DBaseTextCmdExt::BuildPanel(Zol2DTextVIDDlg* panel)
{
  // _panel is set here for the derived classes, which test that it is still null before they
  // allocate one.
  _panel = panel;
  panel->SetFather(this);
  panel->Build();
  return S_OK;
}

bool Zol2DBaseTextCmdExt::CreateSelectionAgents()
{
  _bodyIndication = new Zol2DPointIndication;
  _bodyIndication->SetActivateMode();
  _bodyIndication->SetResourceID("IndicFeat");
  _moveIndication = new Zol2DPointIndication;
  _moveIndication->SetMoveMode();
  // The symbol follows each cursor move, and none of these moves should become a step of its own
  // in the undo list.
  _moveIndication->SetBehavior(NoUndoStep);
  if (FAILED(InitSelectionAgent(IsHotPointAllowed() ? AttachmentPointsOfType0 : NoAttachmentPoints)))
    return false;
  if (FAILED(InitBodySelectionAgent())) return false;
  AddAgents();

  _leaderAgents = new ZolAgentSet("SelSet", EveryMember);
  _selectionAgent->SetBehavior(PicksGeometry);
  _leaderAgents->AddAgent(_selectionAgent);
  if (_extraSelectionAgent) _leaderAgents->AddAgent(_extraSelectionAgent);
  _leaderIndication = new Zol2DPointIndication;
  _leaderIndication->SetActivateMode();
  _leaderIndication->SetResourceID("IndicLead");
  _leaderAgents->AddAgent(_leaderIndication);
  // Not tied to a click: RepeatMode accepts it from code to leave the first state with data saved
  // earlier.
  _restartAgent = new ZolDialogAgent;
  return true;
}

void Zol2DBaseTextCmdExt::AddCreationTransitions(ZolDialogState* warning)
{
  typedef Zol2DBaseTextCmdExt Self;
  const auto isValid = [this] { return Condition(&Self::ValidSelectionCondition); };
  const auto resets = [this] { return Action(&Self::Action_ResetDefaultAnnotationProperties); };
  const auto shows = [this] { return Action(&Self::ShowDialogWindow); };

  // A pick that needs a warning also satisfies the plain transition below, so this narrower one is
  // added first.
  AddTransition(_leaderState, warning,
                AndCondition(IsOutputSetCondition(_selectionAgent), isValid(),
                             Condition(&Self::Condition_WarningDlgBox)));
  AddTransition(warning, _pointState, IsOutputSetCondition(_warning.GetAgent()), Action(&Self::OnSelection));
  // Either a new click or the restart agent leads on. Both run OnSelection, which tells them apart
  // by the restart agent's output.
  AddTransition(_leaderState, _pointState, OrCondition(isValid(), IsOutputSetCondition(_restartAgent)),
                Action(&Self::OnSelection));
  if (_bodySelectionAgent)
    AddTransition(_pointState, _textState,
                  AndCondition(IsLastModifiedAgentCondition(_bodySelectionAgent),
                               Condition(&Self::Condition_PositionAnnotationBody)),
                  AndAction(Action(&Self::Action_FinishPositionAnnotationBody), shows()));
  // The state returns to itself on each move, so the symbol keeps following the cursor until a
  // click or a pick ends the placing.
  AddTransition(_pointState, _pointState, IsOutputSetCondition(_moveIndication),
                AndAction(resets(), Action(&Self::ChangeLocation)));
  AddTransition(_pointState, _textState, Condition(&Self::ValidPointIndication),
                AndAction(resets(), Action(&Self::Action_PointIndication), shows()));
}

// ---- the end of the leader

unsigned char Zol2DBaseTextCmdExt::RepeatMode(void*)
{
  // The exchange empties _next, so saved data serve one round and the round after waits for a
  // click again.
  const auto next = std::exchange(_next, std::nullopt);
  if (!next) return 1;
  ZOL_CHECK_PTR(_restartAgent, return 0);
  _targets = next->targets;
  _factoryPath = next->factoryPath;
  _projectingMode = next->projectingMode;
  // Accepted after targets, factory path and mode are restored, because the transition it sets off
  // reads them in OnSelection.
  _restartAgent->Accept();
  return 1;
}

unsigned char Zol2DBaseTextCmdExt::ValidSelectionCondition(void*)
{
  ZOL_CHECK_PTR(_selectionAgent && _leaderIndication, return 0);
  // This condition has a side effect: a click whose selection can't be processed is dropped and
  // the agents are made ready again, so the user can simply click anew. With no click yet, nothing
  // is touched.
  if (!_leaderIndication->IsOutputSet()) return 0;
  if (SUCCEEDED(ProcessFirstSelection())) return 1;
  AwaitLeaderEnd();
  return 0;
}

void Zol2DBaseTextCmdExt::AwaitLeaderEnd()
{
  // The members are reset as well as their set; otherwise an old click would still count as output
  // at the next test.
  for (ZolDialogAgent* agent :
       std::initializer_list<ZolDialogAgent*>{_selectionAgent, _leaderIndication, _leaderAgents})
    agent->InitializeAcquisition();
}

Zol2DBaseTextCmdExt::LeaderEnd Zol2DBaseTextCmdExt::ReadLeaderEnd() const
{
  // The infos are null when the click met no element, and PositionLeader then skips its
  // positioning manager.
  return {{_leaderIndication->GetX(), _leaderIndication->GetY()},
          _leaderIndication->GetModifier(),
          _selectionAgent->IsOutputSet() ? _selectionAgent->GetAssociationInfos() : nullptr};
}

unsigned char Zol2DBaseTextCmdExt::OnSelection(void*)
{
  ZOL_CHECK_PTR(_leaderIndication && _restartAgent, return 0);
  ZOL_CHECK_TRUE(SUCCEEDED(RetrieveReportableObject()), return 0);
  // After a restart the agents have already been reset, so _leaderEnd, saved by TakeNextLeaderEnd,
  // is used as it is. Reading the agents here would replace it with stale values.
  if (!_restartAgent->IsOutputSet()) {
    ZOL_CHECK_TRUE(_leaderIndication->IsOutputSet(), return 0);
    _leaderEnd = ReadLeaderEnd();
  }

  ZolMathPoint2D point = ToView(_leaderEnd.onSheet);
  // An end on an element must stay there, so only a free end goes to the grid. The flag is the
  // lowest bit of the modifier: 3 gives 1, 2 gives 0.
  if (!GetTarget()) SnapAnnotOnGridIfNeeded(point, _leaderEnd.modifier & 1);
  CreateFeature(point);
  AwaitLeaderEnd();
  return 1;
}

HRESULT Zol2DBaseTextCmdExt::CreateFeature(const ZolMathPoint2D& point)
{
  // The label is worked out before the symbol exists, so the search through the drawing can't
  // count the new symbol itself. The derived call reports through _annotation, which is why that
  // is tested next.
  CreateFeature(point, GetLabel());
  ZOL_CHECK_HANDLER(_annotation, return E_UNEXPECTED);
  SetTBProp();
  SetTBEditMode(ZolDrwTbEdition);
  PositionLeader();
  _annotation->Update();
  ZolDfsVisuEventsToolbox::DispatchModify(_annotation);
  PutElemInCSO(_annotation);
  ZolDftVisPropertiesToolbox::SetPickMode(_annotation, 0, 1);  // until the end, else it lies in its own way
  return S_OK;
}

HRESULT Zol2DBaseTextCmdExt::PositionLeader()
{
  ZolBaseUnknown_var target = GetTarget();
  // A leader in free space has nothing to be tied to, and this counts as success.
  if (!target) return S_OK;
  const ZolIDrwEltWithLeader_var carrier = _annotation;
  ZOL_CHECK_HANDLER(carrier, return E_UNEXPECTED);
  ZolIDrwLeader_var leader = carrier->GetLeader(1);
  ZOL_CHECK_HANDLER(leader, return E_UNEXPECTED);
  if (_leaderEnd.infos) {
    ZolPathElement path(leader);
    ZolQelAnnotPositionMng manager;
    manager.AddReferenceElement(&path);
    manager.AddAssociativeInfos(_leaderEnd.infos);
    manager.Run();
  }
  // Comes after the manager has placed the leader, so an override that reads the leader's end
  // works on its new position.
  ManageLeaderAssociativity(target, leader);
  return S_OK;
}

HRESULT Zol2DBaseTextCmdExt::ManageLeaderAssociativity(ZolBaseUnknown_var& element, ZolIDrwLeader_var& leader)
{
  ZOL_CHECK_HANDLER(leader, return E_UNEXPECTED);
  leader->CreateAssociativePosition(element, nullptr, _projectingMode);
  return S_OK;
}

// ---- the symbol follows the cursor to its place

unsigned char Zol2DBaseTextCmdExt::ChangeLocation(void*)
{
  ZOL_CHECK_PTR(_annotation && _moveIndication, return 0);
  if (!_moveIndication->IsOutputSet()) {
    ZolCheckFailed("", "Indication not available");
    return 0;
  }
  // The indication gives sheet coordinates, while the symbol is placed in those of its view.
  PositionAnnotationWithLeader(ToView({_moveIndication->GetX(), _moveIndication->GetY()}),
                               _moveIndication->GetModifier(), 0, nullptr);
  return 1;
}

unsigned char Zol2DBaseTextCmdExt::ValidPointIndication(void*)
{
  ZOL_CHECK_PTR(_bodyIndication, return 0);
  return _bodyIndication->IsOutputSet();
}

unsigned char Zol2DBaseTextCmdExt::Action_PointIndication(void*)
{
  ZOL_CHECK_PTR(_bodyIndication && _annotation, return 0);
  FinishPositionAnnotationWithLeader();
  // The symbol's own place is tied to the target, in addition to the leader. A symbol without a
  // target keeps the free position just finished.
  if (ZolBaseUnknown_var target = GetTarget(); target && !target->IsNull()) {
    ZolBaseUnknown_var annotation = _annotation;
    ZolDrwAnnotationServices::CreateAssociativePosition(
        annotation, target, 1, ZolAssStandard,
        _projectingMode == ZolAssOnHotPoint ? ZolAssOnElement : _projectingMode);
    _annotation->Update();
    ZolDfsVisuEventsToolbox::DispatchModify(_annotation);
  }
  return 1;
}

// ---- its text

unsigned char Zol2DBaseTextCmdExt::ShowDialogWindow(void*)
{
  ZOL_CHECK_PTR(_panel && _annotation, return 0);
  // The value -1 means that no place has been marked. A panel shown again after ShowWork keeps the
  // first mark, so TakeBackEdition goes back to the text as it was when the panel first came.
  if (_panelPlace == -1) _panelPlace = ZolAfrOpenTransaction("ShowDialogTransaction");
  _panel->SetText(_annotation);
  _panel->Show();
  _panel->SetFocusOnEditor();
  if (!IsRepeating()) ZolQelCursorDefinition::SetDefaultCursor(this, CursorOK);
  // Paired with RemoveManipAgent in HideDialogWindow, so the handles are there just while the
  // panel is.
  AddManipAgent(_annotation);
  return 1;
}

unsigned char Zol2DBaseTextCmdExt::HideDialogWindow(void*)
{
  ZOL_CHECK_PTR(_panel, return 0);
  _panel->ResetText();
  _panel->Hide();
  if (!IsRepeating()) SetDefaultCursor(0);
  RemoveManipAgent();
  return 1;
}

void Zol2DBaseTextCmdExt::HideWork()
{
  // The panel goes before the base class hides its work and comes back after the base has shown
  // it, in mirrored order. Outside the text state there is no panel to handle.
  if (IsIn(_textState)) HideDialogWindow(nullptr);
  Zol2DBaseCmd::HideWork();
}

void Zol2DBaseTextCmdExt::ShowWork()
{
  Zol2DBaseCmd::ShowWork();
  if (IsIn(_textState)) ShowDialogWindow(nullptr);
}

void Zol2DBaseTextCmdExt::OnTextEditChange(const char*, void*, ZolNotification*, void*, int)
{
  ZOL_ENSURE_HANDLER(_annotation);
  _annotation->UpdateState();
  // The first change of a new symbol's text adds an undo step and later ones join it: three
  // changes in a row give one step. An edition adds none here.
  if (_edition || std::exchange(_hasTextStep, true)) return;
  AddLocalUndo(nullptr, ZolMsgCatalog::BuildMessage(GetResourceFilename(1), "TextEdition"), 8, 0);
}

void Zol2DBaseTextCmdExt::OnUndoRedo(const char*, void*, ZolNotification*, void*, int)
{
  // Undo takes the text step away, so the next change must add one again; redo brings it back. One
  // flip serves both: true, false after undo, true after redo.
  _hasTextStep = !_hasTextStep;
}

void Zol2DBaseTextCmdExt::RefillPanel()
{
  if (IsIn(_textState)) _panel->SetText(_annotation);
}

// ---- end

unsigned char Zol2DBaseTextCmdExt::CondExitCmd(void*)
{
  ZOL_CHECK_PTR(_okAgent && _cancelAgent && _endIndication, return 0);
  // Cancel is tested before the other ways out. In creation it gives _isCancelled true and
  // _isUndoneAtEnd false, so the text is taken back but the symbol stays. In edition the values
  // are reversed and the whole command is undone.
  if (_cancelAgent->IsOutputSet()) {
    _isCancelled = !_edition;
    _isUndoneAtEnd = _edition;
    return true;
  }
  // In edition this agent was never created, hence the null test. A next end that can't be used
  // keeps the command in the text state.
  if (_leaderIndication && _leaderIndication->IsOutputSet()) {
    if (!TakeNextLeaderEnd()) return false;
  } else if (_endIndication->IsOutputSet()) {
    ZOL_CHECK_PTR(_panel, return false);
    // A click in the drawing ends the text like OK, but it doesn't pass through the panel's
    // button, so the input is applied here.
    _panel->Apply();
  } else if (!_okAgent->IsOutputSet()) {
    return false;
  }
  _isUndoneAtEnd = 0;
  return true;
}

bool Zol2DBaseTextCmdExt::TakeNextLeaderEnd()
{
  ZOL_CHECK_PTR(_selectionAgent, return false);
  const bool isTaken = SUCCEEDED(ProcessFirstSelection());
  if (isTaken) {
    // Click and selection are saved before AwaitLeaderEnd clears the agents they come from.
    _leaderEnd = ReadLeaderEnd();
    _next = {_targets, _factoryPath, _projectingMode};
  }
  AwaitLeaderEnd();
  return isTaken;
}

/** The symbol stays as it was when the panel came. */
void Zol2DBaseTextCmdExt::TakeBackEdition()
{
  // The command itself must not be undone as well, since the work done before the panel is kept.
  _isUndoneAtEnd = 0;
  RemoveManipAgent();
  ZolAfrTakeBack(_panelPlace);
}

ZolStatusChangeRC Zol2DBaseTextCmdExt::Cancel(ZolCommand* from, ZolNotification* notification)
{
  SetTBEditMode(ZolDrwTbCreation);
  const auto* const cancel = ZolSysDynamicCast<ZolStateCancelNotification>(notification);
  // Escape in the text state acts like the cancel button in creation and takes back the text
  // alone. In an earlier state _isUndoneAtEnd remains set, so the symbol is not finished below.
  const bool isEscaped = cancel && cancel->GetType() == ZolStateCancelNotification::CancelledByUser &&
                         _textState && GetCurrentState() == _textState;
  if (isEscaped || _isCancelled) TakeBackEdition();
  // Going back may have left the handler on an object that no longer exists, so both the handler
  // and its object are tested.
  if (_annotation && !_annotation->IsNull()) {
    if (const ZolIDrwSubString_var subString = _annotation) subString->Reset();
    if (!_isUndoneAtEnd) {
      _annotation->Update();
      ZolDfsVisuEventsToolbox::DispatchModify(_annotation);
      // Picking was switched off when the symbol was created and is restored here; an edited
      // symbol never had it switched off.
      if (!_edition) ZolDftVisPropertiesToolbox::SetPickMode(_annotation, 1, 1);
    }
  }
  _annotation = nullptr;
  return Zol2DBaseCmd::Cancel(from, notification);
}
