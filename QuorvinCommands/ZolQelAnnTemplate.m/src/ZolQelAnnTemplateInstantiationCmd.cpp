/*
 * Places instances of a table, label or text template on selected elements or at a point, through
 * a graph of dialog states. The agents are built first, then the states that hold them, then the
 * transitions that read them. A run fixes the template, gathers the targets, warns about those
 * outside the context, creates the instances and, where one needs a pointed position, lets the
 * user move it. The final state selects what was created and starts the routing of links if some
 * are still open. _template, _targetSheet and _createdInstances carry the run from state to state.
 */
#include "ZolQelAnnTemplateInstantiationCmd.h"

#include "Zol2DBasePathElementAgent.h"
#include "Zol2DPointIndication.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolFrmEditor.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolIQelAnnotationEditor.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIRepeatableCommand.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolLinkRouting.h"
#include "ZolMsgCatalog.h"
#include "ZolQelAnchorPointManager.h"
#include "ZolQelPositioningManager.h"
#include "ZolQelRouteLinkCmd.h"
#include "ZolQelStateWithGhost.h"
#include "ZolQelTablePositionAgent.h"
#include "ZolQelTablePositionNotifs.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSettingRepository.h"

ZOL_REGISTER(ZolQelAnnTemplateInstantiationCmd, Implementation, ZolQelAnnotCmd, "ZolNull");
ZOL_TIE(ZolIRepeatableCommand, ZolQelAnnTemplateInstantiationCmd);

typedef ZolQelTablePositionAgent PositionAgent;
// The agent for targets may take several elements; the one for the body also reports an element
// before it is clicked, which the point state needs.
constexpr unsigned int Targets = PositionAgent::TakesSeveralElements | PositionAgent::TakesOthers,
                       Body = PositionAgent::TakesOthers | PositionAgent::PrevaluatesOthers;

/** What differs by the kind of the template. */
static constexpr struct {
  const char* interface;
  const char* instantiation;
  const char* selection;
  const char* waitForTemplate;
  const char* waitForElement;
  const char* waitForPoint;
  unsigned int targets, body;  // styles of the position agents
} Kinds[] = {{"ZolIDrwTable", "UndoTableInstMsg", "UndoTableSelectionMsg", "WaitTableOrEltSelMsg",
              "WaitEltSelOrTableAnchrIndicMsg", "WaitTableAnchorIndication",
              Targets | PositionAgent::TakesTables | PositionAgent::TakesSelectedButTables,
              Body | PositionAgent::TakesTables},
             {"ZolIAnn2DSymbol", "UndoLabelInstMsg", "UndoLabelSelectionMsg", "WaitLabelOrEltSelMsg",
              "WaitEltSelOrLabelAnchrIndicMsg", "WaitLabelAnchorIndication",
              Targets | PositionAgent::TakesSelected, Body},
             {"ZolIDrwTextTemplate", "UndoTextInstMsg", "UndoTextSelectionMsg", "WaitTextOrEltSelMsg",
              "WaitEltSelOrTextAnchrIndicMsg", "WaitTextAnchorIndication",
              Targets | PositionAgent::TakesSelected, Body}};

static ZolUnicodeString GetMessage(const char* key)
{
  return ZolMsgCatalog::BuildMessage(ZolQelAnnTemplateInstantiationCmd::ClassName(), key);
}

// ---- life

ZolQelAnnTemplateInstantiationCmd::Kind ZolQelAnnTemplateInstantiationCmd::GetKind(
    const ZolBaseUnknown_var& annTemplate)
{
  // The first interface that fits decides, so a table is never rated as a text. What fits none
  // gives NoTemplate, which Initialize refuses.
  if (ZolIDrwTable_var(annTemplate)) return TableTemplate;
  if (ZolIAnn2DSymbol_var(annTemplate)) return Label;
  // Without an editor it cannot follow an element: it belongs to something, as the text of a callout does.
  return ZolIDrwTextTemplate_var(annTemplate) && ZolIQelAnnotationEditor_var(annTemplate) ? TextTemplate
                                                                                          : NoTemplate;
}

// The kind follows from the template. As _template is set from the start, GetChosenTemplate never
// looks at the picks, and the template agent is accepted without a click.
ZolQelAnnTemplateInstantiationCmd::ZolQelAnnTemplateInstantiationCmd(const ZolBaseUnknown_var& annTemplate,
                                                                     unsigned char takesContainers)
    : ZolQelAnnotCmd("ZolQelAnnTemplateInstantiationCmd", nullptr, 0, ZolExclusiveCommand),
      _kind(GetKind(annTemplate)),
      _isTemplateGiven(true),
      _takesContainers(takesContainers),
      _template(annTemplate)
{
  Initialize();
}

// Here the kind is fixed but _template stays empty until the user has picked one and
// Action_SetAnnTemplateFromAgent has stored it.
ZolQelAnnTemplateInstantiationCmd::ZolQelAnnTemplateInstantiationCmd(Kind kind, unsigned char takesContainers)
    : ZolQelAnnotCmd("ZolQelAnnTemplateInstantiationCmd", nullptr, 0, ZolExclusiveCommand),
      _kind(kind),
      _isTemplateGiven(false),
      _takesContainers(takesContainers)
{
  Initialize();
}

void ZolQelAnnTemplateInstantiationCmd::Initialize()
{
  // The kind is an index into Kinds, which has no row for NoTemplate.
  ZOL_CHECK_TRUE(_kind != NoTemplate, return RequestDelayedDestruction());
  Need(_template);
  Remember(_targetSheet, _createdInstances);
  if (!ZolQeuEditorToolbox::IsThereAnActiveViewAvailable(GetEditor(), 1)) RequestDelayedDestruction();
  // The snapping settings are read for texts alone.
  if (_kind != TextTemplate) return;
  _snapsText = ZolReadSetting("DraftingOptions", "DrwTextSnappingOn", 0);
  _snapsLeader = ZolReadSetting("DraftingOptions", "DrwTextLeadSnappingOn", 0);
}

ZolQelAnnTemplateInstantiationCmd::~ZolQelAnnTemplateInstantiationCmd() = default;

// The flag is read at the end of a run: Cancel then leaves the anchor points alone and Action_End
// empties the selection.
void ZolQelAnnTemplateInstantiationCmd::RepeatCommand()
{
  _isRepeated = true;
  SetRepeatMode(1);
}

ZolStatusChangeRC ZolQelAnnTemplateInstantiationCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  if (_targetAgent) _targetAgent->ResetAgentValues();
  if (_bodyAgent) _bodyAgent->ResetAgentValues();
  if (_annotation) ZolDftVisPropertiesToolbox::SetPickMode(_annotation, 1, 1);
  // A missing notification, or one of another class, is treated as a normal end. On a normal end a
  // single run hands over to handles, while a repeated one does neither.
  const auto* const end = ZolSysDynamicCast<ZolStateCancelNotification>(notification);
  if (end && end->GetType() != ZolStateCancelNotification::NormalEnd)
    EndBars();  // else they stay for what is still selected
  else if (!_isRepeated)
    ZolQelAnchorPointManager::LeaveToHandles(GetEditor());
  return ZolQelAnnotCmd::Cancel(from, notification);
}

// Must stay static, since BuildGraph hands its plain address to the sheet choice.
void ZolQelAnnTemplateInstantiationCmd::EndBars()
{
  ZolQelPositioningManager::End();
  ZolQelAnchorPointManager::DeleteManager();
}

void ZolQelAnnTemplateInstantiationCmd::HideWork()
{
  // Without its template the instance stays where the user has moved it.
  if (_template && _template->IsNull() && _annotation && !_annotation->IsNull())
    ZolDftVisPropertiesToolbox::SetPickMode(_annotation, 1, 1);
  if (_targetAgent) _targetAgent->ResetAgentValues();
  if (_bodyAgent) _bodyAgent->ResetAgentValues();
  // Hidden but not dropped, so that ShowWork can bring the same routing command back.
  if (_routeLinkCmd) _routeLinkCmd->HideWork();
  ZolQelAnchorPointManager::DeleteManager();
  ZolQelAnnotCmd::HideWork();
}

void ZolQelAnnTemplateInstantiationCmd::ShowWork()
{
  ZolQelAnnotCmd::ShowWork();
  // The selection may have changed while another command was at work, so it is made again from the
  // created instances.
  if (GetCurrentState() == _finalState) {
    SelectInstances();
    if (_routeLinkCmd) _routeLinkCmd->ShowWork();
  }
  // Keeps the rule of EnterAction_AnnTemplate: no point may be indicated before the template is
  // known.
  if (_targetAgent) _targetAgent->SetIndicationAllowedFlag(_template != nullptr);
  if (_templateAgent && _isTemplateGiven) _templateAgent->Accept();  // also after the loss of an instance
}

// ---- graph

void ZolQelAnnTemplateInstantiationCmd::BuildGraph()
{
  SetUndoTitle(GetMessage(Kinds[_kind].instantiation));
  // Must come before the states and transitions, which use the agents without testing them, except
  // for the sheet agent. Without a suitable working view there are no position agents and the
  // command ends here.
  ZOL_CHECK_TRUE(BuildAgents(), return RequestDelayedDestruction());
  AddTransitions(AddStates());
  _sheetChoice.Begin(GetEditor(), &EndBars);  // else those of the last run stay without their instances
}

ZolQelAnnTemplateInstantiationCmd::States ZolQelAnnTemplateInstantiationCmd::AddStates()
{
  typedef ZolQelAnnTemplateInstantiationCmd Self;
  const auto& texts = Kinds[_kind];
  const auto addNamed = [this](const char* name, const char* message) {
    ZolDialogState* const state = AddDialogState(name);
    state->SetMessage(GetMessage(message));
    return state;
  };
  // Two states share one dialog box and one agent, because an acknowledgement leads to different
  // places: from the first back to the start, from the second on to the creation.
  const auto addWarning = [this](const char* name) {
    ZolDialogState* const state = _warning.AddState(Action(&Self::EnterAction_ShowWarningDlgBox),
                                                    Action(&Self::LeaveAction_HideWarningDlgBox), name);
    state->SetMessage(GetMessage("WarningStateMessage"));
    return state;
  };

  ZolDialogState* const start =
      ZolQelStateWithGhost::SetInitialStateWithGhost(this, "WaitAnnTemplateOrElementSelection");
  start->SetMessage(GetMessage(texts.waitForTemplate));
  // The sheet agent can be missing, here and wherever it is used.
  if (_sheetAgent) start->AddDialogAgent(_sheetAgent);
  start->AddDialogAgent(_templateAgent);
  start->AddDialogAgent(_targetAgent);
  // For a given template the first action accepts the agent and the second returns at once;
  // otherwise the second looks for a template in the selection.
  start->SetEnterAction(
      AndAction(Action(&Self::EnterAction_AnnTemplate), Action(&Self::EnterAction_AnnTemplatePreSelection)));

  ZolDialogState* const element = addNamed("WaitElementSelectionOrPointIndication", texts.waitForElement);
  element->AddDialogAgent(_targetAgent);
  if (_sheetAgent) element->AddDialogAgent(_sheetAgent);
  element->SetEnterAction(Action(&Self::EnterAction_TargetElement));

  ZolDialogState* const point = addNamed("WaitPointIndication", texts.waitForPoint);
  point->AddDialogAgent(_preselectionAgent);
  point->AddDialogAgent(_bodyAgent);
  point->AddDialogAgent(_moveAgent);
  point->SetEnterAction(
      AndAction(Action(&Self::EnterAction_TakeBody), Action(&Self::EnterAction_InitializePositionManager)));

  _finalState = AddDialogState("FinalState");
  _finalState->SetEnterAction(
      AndAction(Action(&Self::EnterAction_ShowBalloon), Action(&Self::EnterAction_LaunchRoutingCmd)));
  return {start, element, point, addWarning("WarningState"), addWarning("WarningState2")};
}

void ZolQelAnnTemplateInstantiationCmd::AddTransitions(const States& states)
{
  typedef ZolQelAnnTemplateInstantiationCmd Self;
  const auto [start, element, point, warning, warning2] = states;
  ZolDiaAction* const setTemplate = Action(&Self::Action_SetAnnTemplateFromAgent);
  ZolDiaAction* const create = Action(&Self::Action_CreateAnn);
  ZolDiaAction* const addTarget = Action(&Self::Action_UpdateTargetSheet);
  // Condition_OneAnnTemplate is more than a test: when it fails it clears the selection and the
  // agent, so the user can pick again.
  ZolDiaCondition* const isTemplateSet =
      AndCondition(IsOutputSetCondition(_templateAgent), Condition(&Self::Condition_OneAnnTemplate));
  ZolDiaCondition* const isTargetSet = IsOutputSetCondition(_targetAgent);
  ZolDiaCondition* const isAcknowledged = IsOutputSetCondition(_warning.GetAgent());
  ZolDiaCondition* const isOutside = AndCondition(isTargetSet, Condition(&Self::Condition_WarningDlgBox));
  // No point is asked for when there are several elements or the template has no leader. One
  // element and a template with a leader lead to the point state.
  ZolDiaCondition* const isDone =
      OrCondition(Condition(&Self::Condition_SeveralElements), Condition(&Self::Condition_AnnWithoutLeader));

  //            from      to           when                                                                   then
  AddTransition(start,    _finalState, AndCondition(IsOutputSetCondition(_templateAgent),
                                                    Condition(&Self::Condition_SeveralElements), isTemplateSet), AndAction(setTemplate, create));
  // Reached with at most one useful target, as several have gone straight to the final state
  // above. A single one is then accepted by EnterAction_TargetElement without another click.
  AddTransition(start,    element,     isTemplateSet,                                                         setTemplate);
  // Must stay before the next line: isTargetSet holds whenever isOutside does and would take the
  // elements without a warning.
  AddTransition(start,    warning,     isOutside);
  AddTransition(start,    start,       isTargetSet,                                                           addTarget);
  AddTransition(warning,  start,       isAcknowledged,                                                        addTarget);
  // Stands first because a click on the template itself also sets the target agent. The values are
  // dropped and the state waits on.
  AddTransition(element,  element,     AndCondition(isTargetSet, Condition(&Self::Condition_OnlyTemplate)),    Action(&Self::Action_ResetTargets));
  AddTransition(element,  warning2,    isOutside);
  AddTransition(element,  _finalState, AndCondition(isTargetSet, isDone),                                create);
  AddTransition(element,  point,       isTargetSet,                                                           create);
  // The same two ways out as from the element state, but after the warning. The first is the
  // narrower one and has to stay above.
  AddTransition(warning2, _finalState, AndCondition(isAcknowledged, isDone),                             create);
  AddTransition(warning2, point,       isAcknowledged,                                                        create);
  // This line and the next exclude each other through the preselection agent: a move over an
  // element positions the body on it, a free move may change the anchor point.
  AddTransition(point,    point,       AndCondition(NotCondition(IsOutputSetCondition(_preselectionAgent)),
                                                    IsOutputSetCondition(_moveAgent),
                                                    Condition(&Self::Condition_ChangeAnnAnchorPoint)));
  AddTransition(point,    point,       AndCondition(IsOutputSetCondition(_preselectionAgent),
                                                    Condition(&Self::Condition_PositionAnnotationBody)));
  AddTransition(point,    _finalState, IsOutputSetCondition(_bodyAgent),                                      Action(&Self::Action_FinishPositionAnnotationBody));
  // Kept in _end because EnterAction_LaunchRoutingCmd sets its condition anew in each run. The
  // null target state ends the graph.
  _end = AddTransition(_finalState, nullptr, nullptr, Action(&Self::Action_End));
  if (_sheetAgent)
    for (ZolDialogState* const state : {start, element})
      AddTransition(state, state, IsOutputSetCondition(_sheetAgent), Action(&Self::Action_ChangeSheet));
}

ZolQelTablePositionAgent* ZolQelAnnTemplateInstantiationCmd::CreatePositionAgent(const char* name,
                                                                                 unsigned int style)
{
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  // Null when there is no fitting view or the view makes another class of agent; BuildAgents then
  // fails as a whole.
  auto* const agent =
      context ? dynamic_cast<ZolQelTablePositionAgent*>(context->CreateTablePositionAgent(name, style))
              : nullptr;
  if (agent) agent->SetFilter(Filter(&ZolQelAnnTemplateInstantiationCmd::Filter_BodySelection));
  return agent;
}

bool ZolQelAnnTemplateInstantiationCmd::BuildAgents()
{
  typedef ZolQelAnnTemplateInstantiationCmd Self;
  const auto& kind = Kinds[_kind];
  unsigned int targets = kind.targets;
  if (_takesContainers) targets |= ZolQelTablePositionAgent::TakesContainers;
  _targetAgent = CreatePositionAgent("TableConstraintPreOrientationAgent", targets);
  _bodyAgent = CreatePositionAgent("TableConstraintPreOrientationAgentForBody", kind.body);
  if (!_targetAgent || !_bodyAgent) return false;
  _bodyAgent->SetIndicationAllowedFlag(1);
  _bodyAgent->SetAssocRefType(ZolDuiAssocRefType(1));
  _bodyAgent->SetFather(this);

  _preselectionAgent = new ZolDialogAgent("PreSelectionForBodyAgent", NoUndoStep, ZolOwnedCommand);
  // Gets its value from the body agent's notification, not from a click. Its output is how the
  // transitions tell a move over an element from a free one.
  _preselectionAgent->AcceptOnNotify(_bodyAgent, ZolQelTablePositionAgentPrevaluateNotif::ClassName());

  // Takes several elements at once too, so Condition_OneAnnTemplate has to make sure that just one
  // was meant.
  _templateAgent = new ZolPathElementAgent("AnnTemplateAgent", kind.interface, PicksOne | TakesSeveral);
  _templateAgent->SetUndoTitle(GetMessage(kind.selection));
  _templateAgent->SetFilter(Filter(&Self::Filter_Template));

  _sheetAgent = CreateSheetSelectionAgent();
  if (_sheetAgent) {
    _sheetAgent->SetBehavior(OnDoubleClick);
    _sheetAgent->SetElementType(ZolISheet::ClassName());
    _sheetAgent->SetFilter(Filter(&Self::Filter_SelectionOfTargetSheet));
  }

  _moveAgent = new Zol2DPointIndication;
  // Set to answer to moves, without an undo step for them.
  _moveAgent->SetMoveMode();
  _moveAgent->SetBehavior(NoUndoStep);
  return true;
}

// ---- the template

void ZolQelAnnTemplateInstantiationCmd::EnterAction_AnnTemplate()
{
  _targetAgent->SetIndicationAllowedFlag(0);  // a point is for a known template
  if (_isTemplateGiven) _templateAgent->Accept();
}

void ZolQelAnnTemplateInstantiationCmd::EnterAction_AnnTemplatePreSelection()
{
  // A given template must not be replaced by what happens to be selected.
  if (_isTemplateGiven || !GetEditor()) return;
  ZolListValZolBaseUnknown_var templates;
  for (const ZolVar<ZolPathElement>& path : GetEditor()->GetCSO()->GetPaths())
    if (ZolVar<ZolPathElement> found = ZolTake(path->GetSubPath(Kinds[_kind].interface)))
      templates.Append(found);
  // With two tables selected neither is preferred, and the user has to pick. This list counts from
  // 1, so templates[1] is the single entry.
  if (templates.Size() != 1) return;
  if (_templateAgent->TryValue(ZolSysDynamicCast<ZolPathElement>(templates[1])))
    _templateAgent->SetValuation();
}

// Gives the same answer before and after the template is stored: the stored one if there is one,
// else a single pick. No pick, or two of them, gives null.
ZolBaseUnknown_var ZolQelAnnTemplateInstantiationCmd::GetChosenTemplate() const
{
  if (_template) return _template;
  ZolSO* const picked = _templateAgent->GetListOfValues();
  const auto* const path =
      picked && picked->GetSize() == 1 ? dynamic_cast<ZolPathElement*>((*picked)[0]) : nullptr;
  return path ? path->GetLeafElement() : nullptr;
}

unsigned char ZolQelAnnTemplateInstantiationCmd::Filter_Template(ZolDialogAgent*, void*)
{
  const ZolPathElement* const picked = _templateAgent->GetValue();
  // The interface alone is not enough: a text without an annotation editor has it, but its kind is
  // NoTemplate and it is refused.
  return picked && GetKind(picked->GetLeafElement()) == _kind;
}

unsigned char ZolQelAnnTemplateInstantiationCmd::Condition_OneAnnTemplate(void*)
{
  if (GetChosenTemplate()) return 1;
  ZolQeuEditorToolbox::EmptySO(GetEditor());
  _templateAgent->InitializeAcquisition();
  return 0;
}

// An element that cannot have leaders counts as one with 0, so it never leads to the point state.
int ZolQelAnnTemplateInstantiationCmd::GetNumberOfLeaders() const
{
  const ZolIDrwEltWithLeader_var element = _template;
  ZOL_CHECK_HANDLER(element, return 0);
  return element->GetNumberOfLeaders();
}

void ZolQelAnnTemplateInstantiationCmd::Action_SetAnnTemplateFromAgent()
{
  // Stored first, since GetNumberOfLeaders reads _template and not the agent.
  _template = GetChosenTemplate();
  if (!_isTemplateGiven) {
    ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), _templateAgent->GetValue(),
                                           ZolQeuEditorToolbox::HighlightedSet, ZolQeuEditorToolbox::Add);
  }
  const bool hangsOnPoints = ZolDrwAnnotationServices::HangsOnAttachmentPointsOnly(_template);
  // With leaders the type is 0, whatever the template hangs on. Without leaders it is 1 when it
  // hangs on attachment points only, else 2.
  _targetAgent->SetAssocRefType(ZolDuiAssocRefType(GetNumberOfLeaders() ? 0 : hangsOnPoints ? 1 : 2));
  // Lifts the ban set by EnterAction_AnnTemplate, now that a point has a template to go with.
  _targetAgent->SetIndicationAllowedFlag(1);
}

// ---- the targets

/** An instance is not put on its own template, also when both were selected, nor on what was deleted since. */
bool ZolQelAnnTemplateInstantiationCmd::IsUseful(const ZolPathElement& target) const
{
  const ZolBaseUnknown_var element = target.GetLeafElement();
  return element && !element->IsNull() && !(GetChosenTemplate() == element);
}

// Counts the useful targets, not the size of the list: the template selected along with two
// elements makes three paths but a count of 2.
int ZolQelAnnTemplateInstantiationCmd::CountTargets() const
{
  const auto targets = _targetAgent->GetListOfTargetValues()->GetPaths();
  return std::count_if(targets.begin(), targets.end(),
                       [this](const ZolVar<ZolPathElement>& target) { return IsUseful(*target); });
}

unsigned char ZolQelAnnTemplateInstantiationCmd::Condition_SeveralElements(void*)
{
  return CountTargets() > 1;
}

unsigned char ZolQelAnnTemplateInstantiationCmd::Condition_OnlyTemplate(void*)
{
  // An empty list does not count; something must have been selected that is of no use.
  return _targetAgent->GetListOfTargetValues()->GetSize() && !CountTargets();
}

void ZolQelAnnTemplateInstantiationCmd::Action_ResetTargets() { _targetAgent->ResetAgentValues(); }

// Cleans the list before the state asks for more. The old sheet is cleared before it is looked for
// again, because Action_UpdateTargetSheet keeps one that is already set.
void ZolQelAnnTemplateInstantiationCmd::DropUselessTargets()
{
  const auto targets = _targetAgent->GetListOfTargetValues()->GetPaths();
  // Runs backwards, since a removal would shift the indices of those behind it.
  for (int i = static_cast<int>(targets.size()) - 1; i >= 0; --i)
    if (!IsUseful(*targets[i])) _targetAgent->RemoveTargetElement(i);
  // It may be that of former elements, which have got no instance.
  if (std::exchange(_targetSheet, nullptr)) Action_UpdateTargetSheet();
}

void ZolQelAnnTemplateInstantiationCmd::EnterAction_TargetElement()
{
  DropUselessTargets();
  // One element selected beforehand is enough, and the transitions go on as if it had just been
  // clicked.
  if (CountTargets() == 1) _targetAgent->Accept();
}

unsigned char ZolQelAnnTemplateInstantiationCmd::Condition_AnnWithoutLeader(void*)
{
  return !GetNumberOfLeaders();
}

void ZolQelAnnTemplateInstantiationCmd::Action_UpdateTargetSheet()
{
  auto* const first = dynamic_cast<ZolPathElement*>((*_targetAgent->GetListOfTargetValues())[0]);
  // The first target decides on the sheet, and further ones do not change it.
  if (!first || _targetSheet) return;
  ZolPathElement factory;
  _targetAgent->GetFactoryPathOfTarget(first, factory);
  const ZolIView_var view = factory.FindElement(ZolIAnnBaseFactory::ClassId());
  // Without a view the sheet stays empty, and ReturnToTargetSheet then has nothing to do.
  if (view) view->GetSheet(_targetSheet);
}

unsigned char ZolQelAnnTemplateInstantiationCmd::Filter_BodySelection(ZolDialogAgent* agent, void*)
{
  // Both position agents use this filter. With no instance yet, or with several, it lets
  // everything through; with exactly one, just the elements that share its factory path.
  if (_createdInstances.Size() != 1) return 1;
  auto* const picking = dynamic_cast<Zol2DBasePathElementAgent*>(agent);
  ZOL_CHECK_PTR(picking, return 0);
  ZolPathElement factory;
  picking->GetAssociatedFactoryPath(ZolIAnnBaseFactory::ClassId(), factory, 0);
  return factory == _factoryPath;
}

// ---- elements outside the context

ZolPathElement* ZolQelAnnTemplateInstantiationCmd::FindTargetOutsideContext() const
{
  // The condition and the dialog box both use this search, so the box is about the first element
  // that made the condition hold.
  for (const ZolVar<ZolPathElement>& target : _targetAgent->GetListOfTargetValues()->GetPaths())
    if (_warning.IsNeeded(target)) return target;
  return nullptr;
}

unsigned char ZolQelAnnTemplateInstantiationCmd::Condition_WarningDlgBox(void*)
{
  return FindTargetOutsideContext() != nullptr;
}

unsigned char ZolQelAnnTemplateInstantiationCmd::EnterAction_ShowWarningDlgBox(void*)
{
  return _warning.Show(FindTargetOutsideContext());
}

// ---- the sheet

unsigned char ZolQelAnnTemplateInstantiationCmd::Filter_SelectionOfTargetSheet(ZolDialogAgent*, void*)
{
  const ZolPathElement* const picked = _sheetAgent->GetValue();
  const ZolISheet_var sheet = picked ? picked->GetLeafElement() : nullptr;
  // The sheet that is shown lies under everything: it would light up in place of what a click takes.
  return sheet && !sheet->IsActiveSheet() && !(sheet == _targetSheet);
}

unsigned char ZolQelAnnTemplateInstantiationCmd::Action_ChangeSheet(void*)
{
  return ZolSheetChoice::MakePickedCurrent(_sheetAgent);
}

HRESULT ZolQelAnnTemplateInstantiationCmd::ReturnToTargetSheet()
{
  // No target sheet, or one already shown, is a success without any change.
  return !_targetSheet || _targetSheet->IsActiveSheet() ? S_OK : ZolSheetChoice::MakeCurrent(_targetSheet);
}

// ---- the end of a run

void ZolQelAnnTemplateInstantiationCmd::SelectInstances()
{
  // Emptied first, so that template and targets do not stay selected beside the instances.
  ZolQeuEditorToolbox::EmptySO(GetEditor());
  for (const ZolBaseUnknown_var& instance : _createdInstances)
    ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), ZolSysDynamicCast<ZolPathElement>(instance),
                                           ZolQeuEditorToolbox::SelectedSet, ZolQeuEditorToolbox::Add);
}

void ZolQelAnnTemplateInstantiationCmd::EnterAction_LaunchRoutingCmd()
{
  SelectInstances();
  // The command of an earlier run has to leave the state before another takes its place.
  if (_routeLinkCmd) _finalState->RemoveDialogAgent(_routeLinkCmd);
  _routeLinkCmd = nullptr;
  // Only status 0 calls for routing. Instances with 2 and 1 start nothing; with 2 and 0 the
  // command is created for the run.
  const bool hasLinksToMake = std::ranges::any_of(_createdInstances, [](const ZolBaseUnknown_var& instance) {
    return !ZolGetLinkStatus(ZolSysDynamicCast<ZolPathElement>(instance)->GetLeafElement());
  });
  if (hasLinksToMake) {
    _routeLinkCmd = CreateRouteLinkCommand();
    ZOL_CHECK_PTR(_routeLinkCmd);
  }
  if (_routeLinkCmd) _finalState->AddDialogAgent(_routeLinkCmd);
  // Without a routing command the transition has no condition and the run can end at once;
  // otherwise it waits for that command's output.
  _end->SetCondition(_routeLinkCmd ? IsOutputSetCondition(_routeLinkCmd) : nullptr);
}

unsigned char ZolQelAnnTemplateInstantiationCmd::Action_End(void*)
{
  // Removed here so that the state is free for the next run and ShowWork no longer finds the
  // command.
  if (_routeLinkCmd) _finalState->RemoveDialogAgent(_routeLinkCmd);
  _routeLinkCmd = nullptr;
  // A single run leaves its instances selected.
  if (!_isRepeated) return 1;
  // Else the next run would take the instances as its targets. A bar stays until then.
  ZolQeuEditorToolbox::EmptySO(GetEditor());
  return 1;
}
