/*
 * Runs the interactive creation of dimensions as a state command. BuildGraph reads the settings,
 * creates the agents and links them in a graph with one working state and one warning state; the
 * selection engine sends notifications, agents pick them up, and transitions call the matching
 * actions. Activate and Cancel frame this by setting up and restoring the toolbar and by saving
 * the last choices. Meanwhile manipulators and agents reach the command's own fields through
 * SendCommandSpecificObject.
 */
#include "ZolQuickDimCmdExtNew.h"

#include "Zol2DDimension.h"
#include "ZolAgentSet.h"
#include "ZolDimAgentExt.h"
#include "ZolDimAgentNotifs.h"
#include "ZolDimAmbiguity.h"
#include "ZolDimPartialCurveAgentExt.h"
#include "ZolDrwDimContextualMenuAgent.h"
#include "ZolDrwToolbarSpy.h"
#include "ZolFoundation.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIView.h"
#include "ZolQel3PtsAmbiguityAgent.h"
#include "ZolQelDimPathElementAgent.h"
#include "ZolQelStateWithGhost.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQuickDimSelectionEngineExt.h"
#include "ZolSettingRepository.h"
#include "ZolSktAgentFactory.h"

ZOL_REGISTER(ZolQuickDimCmdExtNew, Implementation, ZolStateCommand, "ZolNull");

// These globals outlive a single command, so that a choice can carry over to the next run; Cancel
// stores the curve length representation here.
int Default_LastSelectedSwitch, Default_LastCUMSelectedSwitch, Default_LastSTASelectedSwitch,
    Default_LastLENSelectedSwitch, Default_LastRADSelectedSwitch, Default_LastDIASelectedSwitch,
    Default_LastCurvLengthRep;

// The initializer runs for its side effect of registering the reset, and its value is never read.
// A new global of this kind must join the list as well, or it would keep its value across a reset.
[[maybe_unused]] static const int s_reset = ZolFoundation::AddReset(ZolFoundation::Last, [] {
  for (int* const last :
       {&Default_LastSelectedSwitch, &Default_LastCUMSelectedSwitch, &Default_LastSTASelectedSwitch,
        &Default_LastLENSelectedSwitch, &Default_LastRADSelectedSwitch, &Default_LastDIASelectedSwitch,
        &Default_LastCurvLengthRep})
    *last = 0;
});

// ---- construction

ZolQuickDimCmdExtNew::ZolQuickDimCmdExtNew(const ZolString& name, const ZolDrwDimMode* mode,
                                           ZolCommandMode commandMode)
    : ZolStateCommand(name, 0, commandMode), _mode(mode ? *mode : ZolDrwDimModeSingle)
{
  Need(_measured);
  KeepSteps(_sealed, _undone);
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  // The toolbar is switched on only after its old state has been saved, because Cancel puts
  // _toolbarState back.
  if (toolbar && SUCCEEDED(toolbar->GetState(_toolbarState))) toolbar->SetState(1);
}

ZolQuickDimCmdExtNew::~ZolQuickDimCmdExtNew() = default;

ZolString ZolQuickDimCmdExtNew::GetResourceFilename(int level) const
{
  // Level 0 is this class's own resource file, and higher levels are passed up with one less, so
  // level 1 here is level 0 of the base class.
  return level > 0 ? ZolStateCommand::GetResourceFilename(level - 1) : "ZolQuickDimCmdExt";
}

// Callers must test the result, which is null when the editor has no such toolbar.
ZolIDrwPropTBManager_var ZolQuickDimCmdExtNew::GetToolbar() const
{
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  ZOL_CHECK_HANDLER(toolbar, return {});
  return toolbar;
}

// ---- settings

template <class T>
static void ReadFrom(const ZolString& repository, const ZolString& key, T& value)
{
  const auto* const settings = ZolSysSettingRepository::GetRepository(repository);
  // Without a repository the value is left as the caller set it, so callers should pass a variable
  // that already holds a usable default, as isSet does with 0.
  ZOL_ENSURE_PTR(settings);
  settings->ReadAttr(key, &value);
}

void ZolQuickDimCmdExtNew::ReadSetting(const ZolString& key, int& value) const
{
  ReadFrom(GetRepositoryName(), key, value);
}

void ZolQuickDimCmdExtNew::ReadSetting(const ZolString& key, double& value) const
{
  ReadFrom(GetRepositoryName(), key, value);
}

// Preferences and settings come from two different repositories, so a key must be read with the
// function that belongs to its store. Values saved with SavePreference are found again only
// through ReadPreference.
void ZolQuickDimCmdExtNew::ReadPreference(const ZolString& key, int& value) const
{
  ReadFrom(GetPreferenceName(), key, value);
}

void ZolQuickDimCmdExtNew::ReadPreference(const ZolString& key, double& value) const
{
  ReadFrom(GetPreferenceName(), key, value);
}

void ZolQuickDimCmdExtNew::SavePreference(const ZolString& key, int value) const
{
  ZolSaveSetting(GetPreferenceName(), key, value);
}

void ZolQuickDimCmdExtNew::SavePreference(const ZolString& key, double value) const
{
  ZolSaveSetting(GetPreferenceName(), key, value);
}

// Must run before CreateAgents, which looks at _style to decide whether a direction agent is
// needed.
void ZolQuickDimCmdExtNew::InitializeCmd()
{
  typedef ZolDimAgentExt A;
  ReadSketcherMode(_sketcherMode);
  _areHandlesShown = !_sketcherMode;
  _style = A::Menus | A::ChooseAnchors | A::ChooseSector | A::SwapSector | A::RestoreValue | A::MakeHalf |
           A::ShowOneSymbol | FollowsToolbar;
  // In sketcher mode the grab style is left out here, in line with the handles being hidden.
  if (!_sketcherMode) _style |= A::Grabs;
  _style |= A::ReadCreationHandles(GetSettingsLocation());
  // Called after the flags above are collected, so that it works on the complete style.
  Virtual_ManipAgentStyle(_style);

  // Adapts the readers that fill an int to the bool fields: any value but 0 counts as set, and a
  // reader that writes nothing gives false.
  const auto isSet = [this](void (ZolQuickDimCmdExtNew::*read)(int&)) {
    int value = 0;
    (this->*read)(value);
    return value != 0;
  };
  _isLineRelative = isSet(&ZolQuickDimCmdExtNew::ReadDimLinePosAssoc);
  ReadDimLinePosDist(_lineDistance);
  Read3DAssocMode(_associationMode);
  _drives = isSet(&ZolQuickDimCmdExtNew::ReadDrivingAuto);
  // The snap options depend on the editor's settings location and are read through the toolbox,
  // not through this command's own repository.
  const ZolQelSettingsLocation location = ZolQelSettingsToolbox::GetSettingLocationFromEditor(GetEditor());
  ZolQelSettingsToolbox::ReadDimSnapOnGrid(location, _snapsOnGrid);
  ZolQelSettingsToolbox::ReadDimSnapBetSymbols(location, _snapsBetweenSymbols);
}

// ---- the graph

void ZolQuickDimCmdExtNew::BuildGraph()
{
  SetBehavior(0x10000);
  // The settings come first, then the agents, then the states and transitions, since each step
  // uses what the one before has set up.
  InitializeCmd();
  CreateAgents();

  ZolDialogState* const create = ZolQelStateWithGhost::SetInitialStateWithGhost(this, "CreateDim");
  ZOL_ENSURE_PTR(create);
  // Agents that this command didn't create are null and are skipped. The selection agents are not
  // listed here, because they come in through _agentSet.
  for (ZolDialogAgent* agent : std::initializer_list<ZolDialogAgent*>{
           _orientationBar, _alongBar, _angleAgent, _rebuildAgent, _contextualAgent, _valueAgent,
           _intersectionAgent, _agentSet, _mouseAgent})
    if (agent) create->AddDialogAgent(agent);

  // The dialog is tied to the state: entering shows it and leaving hides it, so no transition has
  // to do this itself.
  ZolDialogState* const warning = _warning.AddState(Action(&ZolQuickDimCmdExtNew::EnterAction_ShowDlgBox),
                                                    Action(&ZolQuickDimCmdExtNew::LeaveAction_HideDlgBox));
  AddTransitions(create, warning);
}

void ZolQuickDimCmdExtNew::CreateAgents()
{
  typedef ZolQuickDimCmdExtNew Self;
  unsigned engineStyle = ZolQuickDimSelectionEngineExt::TracksMouse;
  // The engine is built with the style as it stands after this call, so adjustments have to be
  // made here.
  Virtual_SelEngineStyle(engineStyle);
  _engine = CreateSelectionEngine(this, "ZolQuickDimSelectionEngine", engineStyle);
  ZOL_ENSURE_PTR(_engine.Get());
  _engine->SetBehavior(NoUndoStep);
  CreateBars();

  // Each agent made this way listens to the engine for one class of notification. This is how
  // events from the engine become conditions that the transitions can test.
  const auto hears = [this](const char* name, std::uint64_t behavior, const char* notification) {
    auto* const agent = new ZolDialogAgent(name, behavior);
    agent->AcceptOnNotify(_engine, notification);
    return agent;
  };
  _selectionAgent = hears("SelectionAgent", 0, ZolDimCmdSelectionNotif::ClassName());
  _endAgent = hears("_endAgent", NoUndoStep, ZolDimCmdEndNotif::ClassName());
  _mouseAgent = hears("MouseCurrentPoint", NoUndoStep, ZolDimCmdMouseMovedNotif::ClassName());
  _rebuildAgent = new ZolDialogAgent("ForceDimensionRebuildAgent", NoUndoStep);
  _contextualAgent = new ZolDrwDimContextualMenuAgent("_contextualAgent", NoUndoStep);

  _systemAgent = new ZolQelPathElementAgent(
      "SystemSelAgent",
      Zol2DBasePathElementAgent::OnlyInRepContext | Zol2DBasePathElementAgent::RefusesSpecTree,
      ZolIDrwDimSystem::ClassName(), PicksOne);
  _systemAgent->SetFilter(Filter(&Self::Filter_System));
  // Without this style _directionAgent isn't created here, and the transitions that need it are
  // left out as well.
  if (_style & ZolDimAgentExt::ChooseUserDirection) {
    _directionAgent = new ZolQelDimDirectionAgent;
    _directionAgent->SetFilter(Filter(&Self::Filter_Direction));
    DimensionUpdateDirectionAgent();
  }
  _partialCurveAgent = CreatePartialCurveAgent("PartialCurveAgent");
  if (_partialCurveAgent) _partialCurveAgent->SetFather(this);
  unsigned recognitionStyle = IsForced2D() ? 282 : 284;
  _recognitionAgent = CreateRecognitionAgent(recognitionStyle);

  _lineUpAgent = Create3PtsAmbiguityAgent();

  // These agents reach the working state only as members of this set. One that is created but
  // missing from the list would never take part in the dialog.
  _agentSet = new ZolAgentSet("_agentSet", Highlights);
  for (ZolDialogAgent* agent : std::initializer_list<ZolDialogAgent*>{
           _recognitionAgent, _systemAgent, _directionAgent, _partialCurveAgent, _engine, _selectionAgent,
           _lineUpAgent, _endAgent})
    if (agent) _agentSet->AddAgent(agent);
}

void ZolQuickDimCmdExtNew::AddTransitions(ZolDialogState* create, ZolDialogState* warning)
{
  typedef ZolQuickDimCmdExtNew Self;
  // For actions that only adjust the dimension in progress and shouldn't become steps of their own
  // for the user to undo.
  const auto noUndo = [this](const ZolCommandMethod& method) {
    ZolDiaAction* const action = Action(method);
    action->SetNoUndo();
    return action;
  };
  // What a step has taught goes back with it.
  const auto choice = [this](const ZolCommandMethod& method) {
    return Action(method, &Self::UR_AfterUndoSystemSel, &Self::UR_AfterRedoSystemSel);
  };
  const auto isModified = [this](ZolDialogAgent* agent) { return IsLastModifiedAgentCondition(agent); };
  const auto isSet = [this](ZolDialogAgent* agent) { return IsOutputSetCondition(agent); };
  // A selection step needs work on both sides of undo and redo, so this action has before and
  // after methods, while a choice gets only the after ones.
  ZolDiaAction* const takeStep = Action(&Self::Action_IncrementNbSel, &Self::UR_AfterUndoDecrementNbSel,
                                        &Self::UR_AfterRedoIncrementNbSel, &Self::UR_BeforeUndoDecrementNbSel,
                                        &Self::UR_BeforeRedoIncrementNbSel);

  // clang-format off
  //              from     to       when                                                   then
  if (_orientationBar)
    AddTransition(create,  create,  isModified(_orientationBar),                           noUndo(&Self::Action_DimMeasuringMode));
  // The system, selection, rebuild and mouse transitions are unconditional because CreateAgents
  // makes those agents every time; the optional agents are tested first.
  AddTransition(  create,  create,  isModified(_systemAgent),                              choice(&Self::Action_SystemToAddDim));
  if (_alongBar)
    AddTransition(create,  create,  isModified(_alongBar),                                 noUndo(&Self::Action_DimAlongDir));
  if (_angleAgent)
    AddTransition(create,  create,  isSet(_angleAgent),                                    noUndo(&Self::Action_DimAlongAng));
  if (_intersectionAgent)
    AddTransition(create,  create,  isModified(_intersectionAgent),                        noUndo(&Self::Action_IntersectionSwitch));
  if (_directionAgent) {
    // When a warning is due, the condition of the next transition holds too, so the narrower one
    // is listed first.
    AddTransition(create,  warning, AndCondition(isSet(_directionAgent),
                                                 Condition(&Self::Condition_WarningDlgBox)));
    AddTransition(create,  create,  isSet(_directionAgent),                                choice(&Self::Action_SetDirection));
    // Once the dialog has its answer, the same action runs as without a warning, and the command
    // returns to its working state.
    AddTransition(warning, create,  isSet(_warning.GetAgent()),                            choice(&Self::Action_SetDirection));
  }
  if (_partialCurveAgent)
    AddTransition(create,  create,  isSet(_partialCurveAgent),                             choice(&Self::Action_SetPartialCurvePoint));
  // A modified selection counts as a step only if the second condition agrees; otherwise this
  // transition doesn't fire.
  AddTransition(  create,  create,  AndCondition(isModified(_selectionAgent),
                                                 Condition(&Self::Condition_SystemCreation)), takeStep);
  AddTransition(  create,  create,  isSet(_rebuildAgent),                                  noUndo(&Self::Action_DimRebuild));
  AddTransition(  create,  create,  isSet(_mouseAgent),                                    noUndo(&Self::Action_ApplyMove));
  if (_valueAgent)
    AddTransition(create,  create,  isSet(_valueAgent),                                    noUndo(&Self::Action_SetDrivingValue));
  // A null target ends the command. This way out also requires that the selection agent has no
  // output, so that a pending pick isn't lost.
  if (_lineUpAgent)
    AddTransition(create,  nullptr, AndCondition(Condition(&Self::Condition_NoDirectionRequested),
                                                 NotCondition(isSet(_selectionAgent)), isSet(_lineUpAgent),
                                                 Condition(&Self::Condition_LineUp)),
                                                                                           noUndo(&Self::Action_CreateDim));
  // The normal end: the engine's end notification must be the latest event, and no direction may
  // still be awaited.
  AddTransition(  create,  nullptr, AndCondition(Condition(&Self::Condition_NoDirectionRequested),
                                                 IsLastModifiedAgentCondition(_endAgent, ZolDimCmdEndNotif::ClassName())),
                                                                                           noUndo(&Self::Action_CreateDim));
  // clang-format on
}

unsigned char ZolQuickDimCmdExtNew::Condition_NoDirectionRequested(void*)
{
  // Without an engine this is false, which blocks both transitions that end the command.
  return _engine && _engine->SelectionEngineMode() != ZolQuickDimSelectionEngineExt::Direction;
}

// ---- start and end

ZolStatusChangeRC ZolQuickDimCmdExtNew::Activate(ZolCommand*, ZolNotification*)
{
  _engine->RestoreHighlightForSelectedElement();
  // Activate runs again when the command comes back from under another one, so the spy and the
  // ambiguity helper are created only if they don't exist yet.
  if (!_toolbarSpy && (_style & FollowsToolbar)) _toolbarSpy = ZolTake(new ZolDrwToolbarSpy(GetEditor()));
  if (!_ambiguity && (_style & ZolDimAgentExt::ChooseAnchors)) _ambiguity = ZolTake(new ZolDimAmbiguity);

  ZolListValZolUnicodeString styles{"DistanceLengthDimension", "AngleDimension"};
  // Radius, diameter and coordinate styles are offered only for single dimensions; the system
  // style needs a mode that makes a true system.
  if (_mode == ZolDrwDimModeSingle)
    styles.Append({"RadiusDimension", "DiameterDimension", "CoordinateDimension"});
  if (MakesSystem() && WorkWithTrueSystem()) styles.Append("DimensionsSystem");
  const ZolIDrwPropTBManager_var toolbar = GetToolbar();
  if (!toolbar) return ZolStatusChangeFailed;
  toolbar->SetStyleTypes(styles, "", 1);
  // No sealed step means that nothing has been selected so far, so the agents are refreshed
  // instead of progress being shown.
  if (_sealed.empty())
    RefreshSDOAgents();
  else
    ShowProgress();  // after another command that ran on top
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolQuickDimCmdExtNew::Desactivate(ZolCommand* from, ZolNotification* notification)
{
  // Only the display is taken down. The steps are kept, so that Activate can show them again.
  HideProgress();
  HideBars();
  return ZolStateCommand::Desactivate(from, notification);
}

ZolStatusChangeRC ZolQuickDimCmdExtNew::Cancel(ZolCommand*, ZolNotification* notification)
{
  const auto* const cancel = dynamic_cast<ZolStateCancelNotification*>(notification);
  ZOL_CHECK_PTR(cancel, return ZolStatusChangeFailed);
  _engine->Cancel(this, notification);
  // Switching to another command keeps the dimensions made so far, unlike a cancel by the user,
  // which undoes them.
  if (cancel->GetType() == ZolStateCancelNotification::EndedForAnotherCommand) FinishDimensions();
  // What the user gives up leaves no trace, not even a step without content.
  if (cancel->GetType() == ZolStateCancelNotification::CancelledByUser) ExecuteUndoAtEnd();

  // The measuring mode is saved only if there is a dimension, and not for an angle, so that an
  // angle doesn't replace the mode remembered for lengths.
  if (GetCurrentDimension() && _now.type != ZolDrwDimAngle) Virtual_SaveMeasuringMode();
  Default_LastCurvLengthRep = _now.representation;
  SaveAlongDirMode(_now.alongChoice);
  if (_angleAgent) SaveAlongDirAng(_angleAgent->GetValue());

  // Released so that a later Activate creates a new spy.
  _toolbarSpy = nullptr;
  // After a normal end the selected objects are left as they are.
  if (cancel->GetType() != ZolStateCancelNotification::NormalEnd) ZolQeuEditorToolbox::EmptySO(GetEditor());
  ManipAgentSystem_Remove();
  ManipAgent_Remove(AllWithoutDimensions);
  if (_hasDriven) TellDocument();
  HideBars();

  // The toolbar comes last: if it is missing this returns a failure, but the cleanup above has
  // been done by then.
  const ZolIDrwPropTBManager_var toolbar = GetToolbar();
  if (!toolbar) return ZolStatusChangeFailed;
  toolbar->SetStyleTypes({}, "", 1);
  // Puts back the state saved in the constructor.
  toolbar->SetState(_toolbarState);
  return ZolStatusChangeDone;
}

// ---- what manipulators and agents ask

void* ZolQuickDimCmdExtNew::SendCommandSpecificObject(const char* className, ZolNotification* query)
{
  // Tested before the query is checked, so the view can be asked for by class name without a
  // notification. The view is handed out with a reference that the caller must release, while
  // fields are returned below as plain addresses that stay valid only as long as the command
  // lives.
  if (className && !std::strcmp(className, ZolIView::ClassName())) {
    ZolBaseUnknown* const view = _now.view ? _now.view->GetImpl() : nullptr;
    if (view) view->AddRef();
    return view;
  }
  ZOL_CHECK_PTR(query, return nullptr);
  if (const auto* const asked = dynamic_cast<ZolDimAgentMeasureModeAvailabilityNotif*>(query)) {
    const int mode = asked->GetMeasureMode();
    // The last mode is included in the range, so _unavailable needs ZolDrwDimMeasureTrue + 1
    // entries. A mode outside the range gives null.
    return mode >= 0 && mode <= ZolDrwDimMeasureTrue ? &_unavailable[mode] : nullptr;
  }
  const auto asksFor = [query](const char* kind) { return query->IsAKindOf(kind) != 0; };
  // The number is copied into a member because the caller gets its address, and a local would be
  // gone by then.
  if (asksFor(ZolDimNbSelectionNotif::ClassName())) return &(_count = GetNbSelection());

  const ZolListPtrZolAnnSelection supports = FillSupportList();
  // The list counts from 1. With a single support, support(1) gives it and support(2) gives null.
  const auto support = [&](int i) { return i <= supports.Size() ? supports[i] : nullptr; };
  if (asksFor(ZolDimFirstSupportNotif::ClassName()) || asksFor(ZolDimFirstSelectionNotif::ClassName()))
    return support(1);
  if (asksFor(ZolDimSecondSupportNotif::ClassName())) return support(2);

  // The caller gets the address of the field itself and can change the command's state through it,
  // so each field must keep the type that the askers expect. The void pointers hide a mismatch
  // from the compiler.
  const std::pair<const char*, void*> fields[] = {
      {ZolDimAgentModifyMeasureModeNotif::ClassName(), &_now.chosenMode},
      {ZolDimAgentModifyCurvilinearRepNotif::ClassName(), &_now.representation},
      {ZolDimAgentModifyModeNotif::ClassName(), &_mode},
      {ZolDimAgentModifyTypeNotif::ClassName(), &_now.type},
      {ZolDimAgentPartialCurveNotif::ClassName(), &_now.isPartial},
      {ZolDimSketcherModeNotif::ClassName(), &_sketcherMode}};
  // The first matching kind wins, and a query that matches none goes to the base class.
  for (const auto& [kind, field] : fields)
    if (asksFor(kind)) return field;
  return ZolStateCommand::SendCommandSpecificObject(className, query);
}
