/*
 * Drives the creation and the edition of a geometrical tolerance as a state machine. In creation a
 * pick leads straight to the panel if the tolerance is attached to its target, otherwise through a
 * placement state in which it follows the mouse; in edition the panel state is the first one.
 * EnterAction_OpenPanel() hands the tolerance in _annotation to _panel, and the agents made with
 * the panel carry its end back to the states. _isPlaced tells whether the panel may be shown again
 * after the command was hidden. Agents and panel have to exist before the states that use them.
 */
#include "Zol2DBaseGDTCmd.h"

#include "Zol2DPointIndication.h"
#include "ZolAgentSet.h"
#include "ZolError.h"
#include "ZolFrmEditor.h"
#include "ZolGiveUp.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDftElementWithStandard.h"
#include "ZolIDftGDT.h"
#include "ZolIDftStandard.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolMsgCatalog.h"
#include "ZolQelGeometricalTolerancePanelBox.h"
#include "ZolQelStateWithGhost.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozVisuEventsToolbox.h"
#include "ZolSettingRepository.h"
#include "ZolToleranceContent.h"

ZOL_REGISTER(Zol2DBaseGDTCmd, Implementation, ZolQelAnnotCmd, "ZolNull");
ZOL_FACTORY(Zol2DBaseGDTCmd);

typedef Zol2DBaseGDTCmd Self;

// ---- life

Zol2DBaseGDTCmd::Zol2DBaseGDTCmd(ZolPathElement* path)
    : Zol2DBaseCmd("Zol2DBaseGDTCmd", path, 0x100000, ZolExclusiveCommand), _isPlaced(path != nullptr)
{
  Remember(_elementKind, _isPlaced);
  SetUndoTitle(ZolMsgCatalog::BuildMessage(
      "Zol2DBaseGDTCmd", path ? "Zol2DBaseGDTCmd.Modif.UndoTitle" : "Zol2DBaseGDTCmd.Creation.UndoTitle"));
  // With a path the command edits, and the leaf has to be a tolerance: otherwise _annotation stays
  // null and the command asks for its own destruction. Without a path, CreateTolerance() fills
  // _annotation later.
  if (path) {
    _annotation = ZolIDftGDT_var(path->GetLeafElement());
    if (!_annotation) RequestDelayedDestruction();
    ZOL_CHECK_HANDLER(_annotation);
  }
  ZolSktEditorToolbox::EmptySO();
  _forcedSnap = ZolReadSetting("DraftingOptions", "DrwGDTSnappingOn", 0) != 0;
}

ZolStatusChangeRC Zol2DBaseGDTCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  if (_panel) _panel->SetVisibleFlag(0);
  return Zol2DBaseCmd::Cancel(from, notification);
}

// ---- graph

void Zol2DBaseGDTCmd::BuildGraph()
{
  // CreatePanel() also makes _okAgent and _cancelAgent, which go into the edit state below. If one
  // of the two steps fails, no state is made.
  if (!CreateAgents() || !CreatePanel()) return;
  ZolDialogState* edit = nullptr;
  if (_edition) {
    edit = GetInitialState("State3");
    // In edition nothing comes before this state, so entering it has to open the panel. In
    // creation the actions that lead to State3 open it themselves, and the state gets no enter
    // action.
    edit->SetEnterAction(Action(&Self::EnterAction_OpenPanel));
    edit->SetMessage(ZolMsgCatalog::BuildMessage(GetResourceFilename(0), "EditionSate"));
  } else {
    ZolDialogState* const select = ZolQelStateWithGhost::SetInitialStateWithGhost(this, "State1");
    ZOL_ENSURE_PTR(select);
    select->AddDialogAgent(_selectionSet);
    ZolDialogState* const place = AddDialogState("State2");
    place->SetEnterAction(Action(&Self::EnterAction_InitializePositionManager));
    place->AddDialogAgent(_frameIndication);
    place->AddDialogAgent(_moveIndication);
    edit = AddDialogState("State3");
    edit->AddDialogAgent(_toleranceAgent);
    AddCreationTransitions(select, place, edit);
  }
  // _frameIndication serves two states in creation: in State2 a click ends the placement, in
  // State3 it validates the tolerance and ends the command.
  for (ZolDialogAgent* agent :
       std::initializer_list<ZolDialogAgent*>{_datumFeatureAgent, _frameIndication, _okAgent, _cancelAgent})
    edit->AddDialogAgent(agent);
  AddEndTransitions(edit);
}

bool Zol2DBaseGDTCmd::CreateAgents()
{
  _frameIndication = new Zol2DPointIndication;
  _frameIndication->SetActivateMode();
  _frameIndication->SetResourceID("IndicFeat");
  _datumFeatureAgent =
      new ZolPathElementAgent("DatumFeatureAgent", ZolIDftDatumFeature::ClassName(), Picks | EveryMember);
  // The rest is for picking and placing a new tolerance. In edition these agents are not made, and
  // the transitions added then do not refer to them.
  if (_edition) return true;

  _moveIndication = new Zol2DPointIndication;
  _moveIndication->SetMoveMode();
  _leaderIndication = new Zol2DPointIndication;
  _leaderIndication->SetActivateMode();
  _leaderIndication->SetResourceID("IndicLeader");
  InitSelectionAgent(NoAttachmentPoints);
  ZOL_CHECK_PTR(_selectionAgent, return false);
  _selectionAgent->SetBehavior(PicksGeometry);
  // The indication belongs to the set together with the selection because GetIndicatedPoint()
  // reads the clicked point from it, whether or not an element was picked.
  _selectionSet = new ZolAgentSet("SelSet", EveryMember);
  _selectionSet->AddAgent(_leaderIndication);
  _selectionSet->AddAgent(_selectionAgent);
  _toleranceAgent = new ZolPathElementAgent("SelectAgentGDT", ZolIDftGDT::ClassName(), Picks | EveryMember);
  return true;
}

bool Zol2DBaseGDTCmd::CreatePanel()
{
  const auto view = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIDftElementWithStandard>(GetEditor());
  ZOL_CHECK_HANDLER(view, return false);
  ZolIDftStandard* found = nullptr;
  view->GetStandard(&found);
  const ZolIDftStandard_var standard = ZolTake(found);
  ZOL_CHECK_HANDLER(standard, return false);
  _panel = new ZolQelGeometricalTolerancePanelBox(this, standard, 1);
  _panel->Build();

  _okAgent = new ZolDialogAgent("Dialog");
  _okAgent->AcceptOnNotify(_panel->GetNotifManager(), _panel->GetOkNotification());
  _cancelAgent = new ZolDialogAgent("DialogCancel");
  // Cancel and close end the command in the same way, so they feed one agent. A notification that
  // is null is skipped.
  for (ZolNotification* const end : {_panel->GetCancelNotification(), _panel->GetCloseNotification()})
    if (end) _cancelAgent->AcceptOnNotify(_panel->GetNotifManager(), end);
  return true;
}

void Zol2DBaseGDTCmd::AddCreationTransitions(ZolDialogState* select, ZolDialogState* place,
                                             ZolDialogState* edit)
{
  ZolDialogState* const warning = CreateWarningStateAndAgents("WarningState");
  ZOL_ENSURE_PTR(warning);
  const auto given = [this] { return IsOutputSetCondition(_selectionSet); };
  // This is tested before the other rows: Condition_ProcessSelection() does not just check, it
  // reads the pick and sets _projectingMode and _elementKind, which the later actions use. When it
  // fails, the command stays in State1 with its agents reset.
  const auto refused = [&] {
    return AndCondition(given(), NotCondition(Condition(&Self::Condition_ProcessSelection)));
  };
  const auto warns = [this] {
    return AndCondition(IsOutputSetCondition(_selectionAgent), Condition(&Self::Condition_WarningDlgBox));
  };
  const auto attached = [this] { return Condition(&Self::Condition_IsAttached); };
  const auto warned = [this] { return IsOutputSetCondition(_warning.GetAgent()); };

  //            from     to       when                                       then
  AddTransition(select,  select,  refused(),                                 nullptr);
  AddTransition(select,  warning, warns(),                                   nullptr);
  // For both the warning and the selection, the row with attached() has to stand before the
  // general one. The general condition holds for an attached pick too and would send it to
  // placement.
  AddTransition(warning, edit,    AndCondition(warned(), attached()),        Action(&Self::Action_CreateAttached));
  AddTransition(warning, place,   warned(),                                  Action(&Self::Action_CreateForPlacement));
  AddTransition(select,  edit,    AndCondition(given(), attached()),         Action(&Self::Action_CreateAttached));
  AddTransition(select,  place,   given(),                                   Action(&Self::Action_CreateForPlacement));
  AddTransition(place,   place,   IsOutputSetCondition(_moveIndication),     Action(&Self::Action_MoveWithLeader));
  AddTransition(place,   edit,    IsOutputSetCondition(_frameIndication),    Action(&Self::Action_EndPlacement));
  AddTransition(edit,    edit,    IsOutputSetCondition(_toleranceAgent),     Action(&Self::Action_CopyPickedTolerance));
}

void Zol2DBaseGDTCmd::AddEndTransitions(ZolDialogState* edit)
{
  const auto valid = [this] {
    return AndCondition(IsOutputSetCondition(_frameIndication),
                        Condition(&Self::Condition_ValidateOnIndication));
  };
  // Both ways out share Action_End(), which looks at _okAgent to tell them apart.
  const auto ended = [this] {
    return OrCondition(IsOutputSetCondition(_cancelAgent), IsOutputSetCondition(_okAgent));
  };

  //            from  to       when                                        then
  AddTransition(edit, edit,    IsOutputSetCondition(_datumFeatureAgent),   Action(&Self::Action_PickDatumFeature));
  AddTransition(edit, nullptr, valid(),                                    Action(&Self::Action_End));
  AddTransition(edit, nullptr, ended(),                                    Action(&Self::Action_End));
}

// ---- edition

unsigned char Zol2DBaseGDTCmd::EnterAction_OpenPanel(void*)
{
  // Besides being the enter action in edition, this is called directly by Action_CreateAttached()
  // and Action_EndPlacement(), so it must not rely on its argument. Without a panel, a tolerance
  // or the toolbar the command gives up.
  const ZolIDftGDT_var tolerance = _annotation;
  ZOL_CHECK_PTR(_panel && tolerance, return ZolGiveUp(this, "NoPanel"), 0);
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  ZOL_CHECK_HANDLER(toolbar, return ZolGiveUp(this, "NoPanel"), 0);
  ZolUnicodeString standard, style;
  toolbar->GetCurrentStyle(standard, style);
  _panel->SetCurrentStyle(standard, style);

  const ZolVar<ZolPathElement> path = ZolTake(GetPathElementOfCreatedAnnot(_annotation));
  ZOL_CHECK_PTR(path, return 0);
  const ZolSheetDatums datums = ZolFindDatums(*path, tolerance);
  _panel->SetGDTObject(tolerance, datums.features, datums.references);
  // Only circles (ellipses count as such) and splines have a kind of their own here. Lines, texts,
  // dimensions and a click on nothing all become ZolGDTOnOther.
  _panel->SetSelectElement(_elementKind == Circle   ? ZolGDTOnCircle
                           : _elementKind == Spline ? ZolGDTOnSpline
                                                    : ZolGDTOnOther);
  _panel->UpdatePanel();
  _panel->Open(!_edition);
  _panel->Display(_edition, 1);
  AddManipAgent(_annotation);
  // From here on ShowWork() and RefillPanel() may touch the panel. In creation this stays false
  // while the tolerance is still being placed, so that the panel does not come up too early.
  _isPlaced = true;
  return 1;
}

void Zol2DBaseGDTCmd::HideWork()
{
  if (_panel) _panel->SetVisibleFlag(0);
  Zol2DBaseCmd::HideWork();
}

void Zol2DBaseGDTCmd::ShowWork()
{
  Zol2DBaseCmd::ShowWork();
  // A command that is hidden and shown again during selection or placement has no open panel to
  // bring back.
  if (!_panel || !_annotation || !_isPlaced) return;
  _panel->UpdatePanel();
  _panel->Open(1);
  AddManipAgent(_annotation);
}

void Zol2DBaseGDTCmd::RefillPanel()
{
  if (_panel && _isPlaced) _panel->UpdatePanel();
}

void Zol2DBaseGDTCmd::Action_CopyPickedTolerance()
{
  const ZolVar<ZolPathElement> path = _toleranceAgent->GetValue();
  const ZolIDftGDT_var picked = path ? path->GetLeafElement() : nullptr, tolerance = _annotation;
  ZOL_ENSURE_PTR(tolerance);
  // A pick whose leaf is no tolerance is ignored, and so is the tolerance being edited, which has
  // nothing to gain from itself.
  if (!picked || picked == tolerance) return;
  ZolCopyTolerance(picked, tolerance);
  ZolQozVisuEventsToolbox::DispatchModify(tolerance);
  // The panel still holds the former content and has to read the tolerance again after the copy.
  _panel->UpdatePanel();
}

void Zol2DBaseGDTCmd::Action_PickDatumFeature()
{
  const ZolVar<ZolPathElement> path = _datumFeatureAgent->GetValue();
  const ZolIDftDatumFeature_var picked = path ? path->GetLeafElement() : nullptr;
  ZOL_ENSURE_PTR(picked && _panel);
  ZolUnicodeString label;
  picked->GetLabel(label);
  _panel->SetDatumStringInCurrEditor(label);
}

// ---- end

unsigned char Zol2DBaseGDTCmd::Condition_ValidateOnIndication(void*)
{
  if (!_panel) return 1;
  // This condition has effects of its own. The line left empty by the user goes first, so that the
  // check below sees the tolerance as it will remain.
  _panel->RemoveCurrentLineIfNecessary();
  const ZolIDftGDT_var tolerance = _annotation;
  ZOL_CHECK_HANDLER(tolerance, return 0);
  int lines = 0;
  tolerance->GetNumberOfLines(lines);
  DftGDTSymbol code = DftGDTNone;
  // Only the first line is checked. A tolerance without lines keeps DftGDTNone, gets the same
  // message, and the command stays in State3.
  if (lines) tolerance->GetCharacteristic(1, code);
  if (!code) {
    ZolDrwError::Raise("ErrorMessageDialog.Message", "ZolDftGDTDialog", 0);
    return 0;
  }
  // Cleared here because a click does not set _okAgent: Action_End() then returns before its own
  // line that clears the flag.
  _isUndoneAtEnd = 0;
  return 1;
}

unsigned char Zol2DBaseGDTCmd::Action_End(void*)
{
  ZOL_CHECK_PTR(_okAgent && _cancelAgent, return 0);
  // After cancel, _isUndoneAtEnd keeps its value and nothing is selected. After a validating
  // click, the condition has already cleared it.
  if (!_okAgent->IsOutputSet()) return 1;
  _isUndoneAtEnd = 0;
  ZolSktEditorToolbox::PutElemInEditorSO(GetEditor(), _annotation, ZolQeuEditorToolbox::SelectedSet,
                                         ZolQeuEditorToolbox::Add);
  return 1;
}
