/*
 * Sets up the command that creates or edits a drafting text, from its constructors and activation
 * to its state graph. A creation starts in a picking state, places the text and then moves on to
 * the edit state; an edition starts in the edit state itself. BuildGraph first makes the agents,
 * then the edit state, then the transitions, since each step uses what the one before has made.
 * The actions named in the transitions pass the text on through _annotation. The execution
 * context, fixed at construction, decides which agents, states and modes are used.
 */
#include "Zol2DBaseTextCmd.h"

#include "Zol2DPointIndication.h"
#include "ZolDrwContextualMenuAgent.h"
#include "ZolDrwTextNotifications.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwText.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElementAgent.h"
#include "ZolQelStateWithGhost.h"
#include "ZolQelTextEditPanel.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozVisuEventsToolbox.h"
#include "ZolSettingRepository.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(Zol2DBaseTextCmd, Implementation, ZolQelAnnotCmd, "ZolNull");
ZOL_FACTORY(Zol2DBaseTextCmd, const int*);
ZOL_TIE(ZolIDrwSelectionObserver, Zol2DBaseTextCmd);

static constexpr char CommandName[] = "Zol2DBaseTextCmd";

// ---- life

Zol2DBaseTextCmd::Zol2DBaseTextCmd(const int* context)
    : Zol2DBaseCmd(CommandName, nullptr, 0x100000, ZolExclusiveCommand),
      _context(context ? static_cast<eTextCmdExecutionContext>(*context) : CreateFreeText),
      _quickEdit(GetDefaultQuickEditMode(_context))
{
  Need(_leader);
  Remember(_isCreatedBySelection, _isRubberBand, _isPressed);
  SetUndoTitleFrom(_context == CreateTextWithLeader ? ".TextWithLead.Creation.UndoTitle"
                                                    : ".Text.Creation.UndoTitle");
  // This constructor serves creations; an edition context is reported as unexpected and no snap
  // setting is read for it. A null context has already become CreateFreeText. CreateTextInSheet
  // shares the title and the snap setting of the free text.
  if (IsCreation())
    _forcedSnap =
        ZolReadSetting("DraftingOptions",
                       _context == CreateTextWithLeader ? "DrwTextLeadSnappingOn" : "DrwTextSnappingOn",
                       0) != 0;
  else
    ZolCheckFailed("", "unexpected enum");
  ZolQeuEditorToolbox::EmptySO(GetEditor());
}

// Edits the text at the end of the path. Nothing is set up for picking a place, because the text
// already has one.
Zol2DBaseTextCmd::Zol2DBaseTextCmd(ZolPathElement* text, eTextCmdExecutionContext context)
    : Zol2DBaseCmd(CommandName, text, 0, GetCommandMode(context)),
      _context(context),
      _quickEdit(GetDefaultQuickEditMode(context))
{
  // The end is requested before the check below gives up, so a command started without a text does
  // not stay open with nothing to edit.
  if (!text) RequestDelayedDestruction();
  ZOL_ENSURE_PTR(text);
  _annotation = text->GetLeafElement();
  SetUndoTitleFrom(".Modif.UndoTitle");
  ZOL_ENSURE_HANDLER(_annotation);
  // The father tells whether the text is a table cell. If it can edit a table, the command
  // observes its selection, so that choosing another cell ends this edition through
  // OnSelectionChange. The reference is kept because both Cancel and the destructor need it to
  // unsubscribe.
  const ZolISpecObject_var father = ZolTake(_annotation->GetFather());
  ZOL_ENSURE_PTR(father);
  if (const ZolIDftTableEditor_var tableEditor = father) {
    tableEditor->AddSelectionObserver(this);
    _tableEditor = ZolBaseUnknown_WR(tableEditor);
  }
}

Zol2DBaseTextCmd::Zol2DBaseTextCmd(ZolPathElement* text, const ZolUnicodeString& initialString,
                                   eTextCmdExecutionContext context)
    : Zol2DBaseTextCmd(text, context)
{
  // The string is just stored here. Activate writes it into the text, so building the command does
  // not yet change the model.
  _initialString = initialString;
}

void Zol2DBaseTextCmd::SetUndoTitleFrom(const char* keyEnd)
{
  SetUndoTitle(ZolMsgCatalog::BuildMessage(CommandName, ZolString(CommandName) + keyEnd));
}

// Makes the main view of the active sheet current, so that a text created in the sheet does not
// land in whichever view was current before. If the path does not lead to a sheet, the current
// view stays as it is.
void Zol2DBaseTextCmd::ActivateViewOfSheet()
{
  ZolPathElement path;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetActiveWorkingSheetPath(GetEditor(), path)));
  const ZolISheet_var sheet = path.GetLeafElement();
  if (!sheet) return;
  ZOL_ENSURE_TRUE(sheet->IsActiveSheet());
  ZolBaseUnknown_var mainView;
  sheet->GetMainView(mainView);
  const ZolIView_var view = mainView;
  ZOL_ENSURE_HANDLER(view);
  sheet->SetCurrentView(view);
}

Zol2DBaseTextCmd::~Zol2DBaseTextCmd()
{
  // A command that ended in its constructor was never cancelled.
  if (const ZolIDftTableEditor_var tableEditor = _tableEditor.Get())
    tableEditor->RemoveSelectionObserver(this);
}

// Runs while the base class is still being built, so it may use its argument but no member.
// Creations and EditText run exclusively; cells and labels are edited in shared mode. A value
// outside the enum is reported and treated as exclusive.
ZolCommandMode Zol2DBaseTextCmd::GetCommandMode(eTextCmdExecutionContext context)
{
  switch (context) {
    case CreateTextWithLeader:
    case CreateFreeText:
    case EditText:
    case CreateTextInSheet: return ZolExclusiveCommand;
    case EditCellFromString:
    case EditCell:
    case EditLabelText: return ZolSharedCommand;
  }
  ZolCheckFailed("", "Unexpected enum");
  return ZolExclusiveCommand;
}

// Gives the mode the edition starts in. A cell opened by typing starts with quick edit on, a cell
// opened otherwise with it off, and F2 switches between the two. QuickEditNone makes
// Action_Accelerator ignore F2 altogether. Like GetCommandMode, it must depend on the argument
// alone.
eQuickEditState Zol2DBaseTextCmd::GetDefaultQuickEditMode(eTextCmdExecutionContext context)
{
  switch (context) {
    case EditCellFromString: return QuickEditOn;
    case EditCell: return QuickEditOff;
    case CreateTextWithLeader:
    case CreateFreeText:
    case EditText:
    case CreateTextInSheet:
    case EditLabelText: return QuickEditNone;
  }
  ZolCheckFailed("", "Unexpected enum");
  return QuickEditNone;
}

bool Zol2DBaseTextCmd::IsCreation() const
{
  return _context == CreateTextWithLeader || _context == CreateFreeText || _context == CreateTextInSheet;
}

// S_OK means that the table is not updated while the user types in a cell. That needs a cell
// context and the setting at 0; its default of 1 gives S_FALSE. Compare the result with S_OK,
// because SUCCEEDED would also accept S_FALSE.
HRESULT Zol2DBaseTextCmd::IsOptimizedModeForTableText()
{
  if (_context != EditCellFromString && _context != EditCell) return S_FALSE;
  const auto* const settings = ZolSysSettingRepository::GetRepository("DraftingOptions");
  ZOL_CHECK_PTR(settings, return E_UNEXPECTED);
  return ZolReadSetting("DraftingOptions", "ZolDrwResizeTableEdition", 1) ? S_FALSE : S_OK;
}

ZolStatusChangeRC Zol2DBaseTextCmd::Activate(ZolCommand* from, ZolNotification* notification)
{
  _isOptimizedForTable = IsOptimizedModeForTableText() == S_OK;
  // Taken out of the member, so the string is written once even if the command is activated again
  // later; a second write would replace what the user has typed since.
  const auto string = std::exchange(_initialString, std::nullopt);
  if (string) {
    const ZolIDrwText_var text = _annotation;
    const bool isSet = text && SUCCEEDED(text->SetString(*string, 0, 1));
    ZOL_CHECK_TRUE(isSet);
    if (isSet) ZolQozVisuEventsToolbox::DispatchNotification(text, ZolDrwTextStringModified(text));
  }
  // Comes after the string is set, so that the panel opens on the new content. In a creation the
  // state is not yet the edit state at first, and the editor is opened by the placing actions
  // instead.
  if (_annotation && GetCurrentState() == _editState) CreateTextEditor(_annotation);
  if (string && _editPanel) _editPanel->GoToEnd();
  return Zol2DBaseCmd::Activate(from, notification);
}

void Zol2DBaseTextCmd::GetStyleTypeList(ZolListValZolUnicodeString& types) { types.Append("Text"); }

// ---- graph

void Zol2DBaseTextCmd::BuildGraph()
{
  // Not in the constructor: a command that this one replaces takes its changes back before this one starts.
  if (_context == CreateTextInSheet) ActivateViewOfSheet();
  // An edition needs no agents for picking a place. In a creation the graph stays unbuilt if the
  // selection agent is missing, since the creation transitions rely on it.
  if (!_edition && !CreateSelectionAgents()) return;
  CreateAgents();

  // For a creation the edit state is a later one, because AddCreationStates sets the initial
  // state. For an edition it is the initial state.
  _editState = IsCreation() ? AddDialogState("WaitEditState") : GetInitialState("WaitEditState");
  for (ZolDialogAgent* const agent :
       std::initializer_list<ZolDialogAgent*>{_keyboardAgent, _acceleratorAgent, _selectAgent2,
                                              _leaderIndication, _endAgent, _undoAgent, _menuAgent})
    _editState->AddDialogAgent(agent);
  AddEditionTransitions();
  // OnEnterEditState runs in both cases, but by different ways: creations chain it to the
  // transitions that lead into the edit state, while an edition has no such transition and needs
  // the enter action.
  if (IsCreation())
    AddCreationStates();
  else
    _editState->SetEnterAction(Action(&Zol2DBaseTextCmd::OnEnterEditState));
}

bool Zol2DBaseTextCmd::CreateSelectionAgents()
{
  InitSelectionAgent(_context == CreateTextWithLeader ? AttachmentPointsOfType0 : AttachmentPointsOfType1);
  ZOL_CHECK_PTR(_selectionAgent, return false);
  // The flag is added to the present behaviour, so the flags set by InitSelectionAgent remain. It
  // matches ActivateViewOfSheet, which has made the sheet's main view the current one.
  if (_context == CreateTextInSheet)
    _selectionAgent->SetQelEngBehavior(_selectionAgent->GetQelEngBehavior() |
                                       Zol2DBasePathElementAgent::OnlyInCurrentView);
  _selectionAgent->SetBehavior(PicksGeometry);
  InitBodySelectionAgent();
  return true;
}

void Zol2DBaseTextCmd::CreateAgents()
{
  _selectAgent2 = new ZolPathElementAgent("SelectAgent2", ZolISpecObject::ClassName(), PicksOne);
  _menuAgent = new ZolDrwContextualMenuAgent("ElementCtx", NoUndoStep, ZolOwnedCommand);
  _positionIndication = new Zol2DPointIndication;
  // ActMultiEvent tells these four events apart: press, move, drag and release all arrive through
  // this one agent.
  _positionIndication->SetMode(Zol2DPointIndication::Press | Zol2DPointIndication::MouseMove |
                               Zol2DPointIndication::Drag | Zol2DPointIndication::Release);
  _positionIndication->SetBehavior(NoUndoStep);
  _leaderIndication = new Zol2DPointIndication;
  _leaderIndication->SetActivateMode();
  _leaderIndication->SetResourceID("IndicLeader");
  // This agent and some of those below are accepted by code: _editStateAgent by GoToEditState,
  // _endAgent by OnTextEditorClose and OnSelectionChange, and _acceleratorAgent by
  // Action_KeyboardEvent.
  _editStateAgent = new ZolDialogAgent("EditState");
  _endAgent = new ZolDialogAgent;
  _undoAgent = new ZolDialogAgent("UndoAgent");
  _keyboardAgent = new ZolDialogAgent("pKeyboardAgent", NoUndoStep, ZolOwnedCommand);
  _keyboardAgent->AcceptOnNotify(nullptr, ZolKeybdEvent::ClassName());
  _acceleratorAgent = new ZolDialogAgent("pAcceleratorAgent", NoUndoStep, ZolOwnedCommand);
}

// With a leader there are two states, one for the leader's end and one for the body. Without a
// leader the point state is itself the initial one, so element picks and plain points are both
// taken there.
void Zol2DBaseTextCmd::AddCreationStates()
{
  const bool withLeader = _context == CreateTextWithLeader;
  ZolDialogState* const initial =
      ZolQelStateWithGhost::SetInitialStateWithGhost(this, withLeader ? "WaitLeaderState" : "WaitPointState");
  ZolDialogState* const point = withLeader ? AddDialogState("WaitPointState") : initial;
  initial->AddDialogAgent(_selectionAgent);
  if (withLeader) {
    initial->AddDialogAgent(_leaderIndication);
    initial->AddDialogAgent(_undoAgent);
    point->SetEnterAction(Action(&Zol2DBaseTextCmd::EnterAction_InitializePositionManager));
    // A text without leader hangs on an element from the beginning: nothing more is to be dropped on another one.
    if (_bodySelectionAgent) point->AddDialogAgent(_bodySelectionAgent);
  }
  for (ZolDialogAgent* const agent :
       std::initializer_list<ZolDialogAgent*>{_positionIndication, _editStateAgent, _undoAgent})
    point->AddDialogAgent(agent);
  AddCreationTransitions(withLeader ? initial : nullptr, point);
}

// A null leader state stands for a text without leader and selects the other set of rows.
void Zol2DBaseTextCmd::AddCreationTransitions(ZolDialogState* leader, ZolDialogState* point)
{
  ZolDialogState* const edit = _editState;
  ZolDialogState* const warning = CreateWarningStateAndAgents("WarningState");
  // The output is tested first, then CondValidLinkObject, which does more than test: it processes
  // the pick and arms the agents again when the pick is refused.
  const auto valid = [this](ZolDialogAgent* agent) {
    return AndCondition(IsOutputSetCondition(agent), Condition(&Zol2DBaseTextCmd::CondValidLinkObject));
  };
  // Whatever satisfies warns() also satisfies valid() for the same agent, so the warning row is
  // added ahead of the plain one. Keep that order when adding rows.
  const auto warns = [&] {
    return AndCondition(valid(_selectionAgent), Condition(&Zol2DBaseTextCmd::Condition_WarningDlgBox));
  };
  const auto warned = [this] { return IsOutputSetCondition(_warning.GetAgent()); };
  const auto edits = [this] { return Action(&Zol2DBaseTextCmd::OnEnterEditState); };

  if (leader) {
    //            from     to       when                                 then
    AddTransition(leader,  warning, warns(),                             nullptr);
    AddTransition(warning, point,   warned(),                            Action(&Zol2DBaseTextCmd::ActValuateLeaderPt));
    AddTransition(leader,  point,   valid(_selectionAgent),              Action(&Zol2DBaseTextCmd::ActValuateLeaderPt));
    AddTransition(leader,  point,   valid(_leaderIndication),            Action(&Zol2DBaseTextCmd::ActValuateLeaderPt));
  } else {
    AddTransition(point,   warning, warns(),                             nullptr);
    AddTransition(warning, point,   warned(),                            AndAction(Action(&Zol2DBaseTextCmd::ActSelectElem),
                                                                                   Action(&Zol2DBaseTextCmd::GoToEditState)));
    // The plain pick stays in the point state, because a drag and a release may still follow;
    // OnRelease then asks for the edit state. After the warning box that request is chained to the
    // pick directly.
    AddTransition(point,   point,   valid(_selectionAgent),              Action(&Zol2DBaseTextCmd::ActSelectElem));
  }
  AddTransition(point, point, valid(_positionIndication), AndAction(Action(&Zol2DBaseTextCmd::Action_ResetDefaultAnnotationProperties),
                                                                    Action(&Zol2DBaseTextCmd::ActMultiEvent)));
  if (leader)
    AddTransition(point, edit, Condition(&Zol2DBaseTextCmd::Condition_PositionAnnotationBody),
                  AndAction(Action(&Zol2DBaseTextCmd::CreateTextEditorForRedo), Action(&Zol2DBaseTextCmd::Action_FinishPositionAnnotationBody), edits()));
  // Serves texts with and without leader: GoToEditState accepts the agent, and this row carries
  // out the change of state.
  AddTransition(point, edit, IsOutputSetCondition(_editStateAgent),
                AndAction(Action(&Zol2DBaseTextCmd::Action_FinishPositionAnnotationBodyForIndication), edits()));
}

// Keys and the accelerator loop back to the edit state. The three rows to nullptr end the edition,
// and they share ActCleanup so that a pending update is settled whichever way the user leaves.
void Zol2DBaseTextCmd::AddEditionTransitions()
{
  ZolDialogState* const edit = _editState;
  //            from  to       when                                                                                        then
  AddTransition(edit, edit,    IsOutputSetCondition(_keyboardAgent),                                                       Action(&Zol2DBaseTextCmd::Action_KeyboardEvent));
  AddTransition(edit, edit,    IsOutputSetCondition(_acceleratorAgent),                                                    Action(&Zol2DBaseTextCmd::Action_Accelerator));
  // A pick inside the table that holds the edited cell fails the condition, so clicking in one's
  // own table does not end the command by this row.
  AddTransition(edit, nullptr, AndCondition(IsOutputSetCondition(_selectAgent2), Condition(&Zol2DBaseTextCmd::CheckTableSelection)), Action(&Zol2DBaseTextCmd::ActCleanup));
  AddTransition(edit, nullptr, IsOutputSetCondition(_leaderIndication),                                                    Action(&Zol2DBaseTextCmd::ActCleanup));
  AddTransition(edit, nullptr, IsOutputSetCondition(_endAgent),                                                            Action(&Zol2DBaseTextCmd::ActCleanup));
}
