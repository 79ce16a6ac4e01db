// How a state command runs: start, events, scans, end. The same for a started command and for one that sits as an agent
// in a state of another.

#include <algorithm>
#include <set>

#include "ZolAgentSet.h"
#include "ZolFrmEditor.h"
#include "ZolGiveUp.h"
#include "ZolIDftMultiSheetMode.h"
#include "ZolIDrawing.h"
#include "ZolISheet.h"
#include "ZolLog.h"
#include "ZolRunningCommands.h"
#include "ZolScopedValue.h"
#include "ZolStateCommand.h"
#include "ZolUndoSteps.h"

// Moves a state machine through its phases: waiting, running in one current state, ended. Events
// go to the agents of the current state and may mark them; a later scan tries the transitions of
// that state and fires at most one, so taking an event and changing state are separate steps. Each
// fired transition runs leave and enter actions and is then sealed for undo, with the remembered
// values as they were known before and after it. The last part goes the other way: it hides the
// work, puts back a kept state with its values and shows the work again, after an undo, a refused
// action or a loss. The counters per turn are shared by all commands and start afresh in EndTurn.
constexpr int MostTransitions = 1000;  // in one turn; more come from a graph without end

// Compared with _lastScan when marks are looked up; the later of the two counts.
static unsigned s_marksOfFormerTurns = 0;
static int s_transitionsOfTurn = 0;
static std::vector<std::string> s_trace;

/** "command: from -> to (valued agents)". */
static void Trace(const ZolStateCommand& command, const ZolDialogTransition& transition,
                  const std::vector<ZolVar<ZolDialogAgent>>& marked)
{
  // Without a final state the transition ends the command, and "end" stands in its place.
  const ZolDialogState* const to = transition.GetFinalState();
  // For a command L that goes from A to B with the agents p and q marked, the line becomes "L: A
  // -> B (p, q)".
  std::string line = std::string(command.GetName()) + ": " +
                     transition.GetInitialState()->GetResourceID().Text() + " -> " +
                     (to ? to->GetResourceID().Text() : "end") + " (";
  // The opening bracket at the end of the line tells that no agent has been written yet, so the
  // first one gets no comma.
  for (const auto& agent : marked) line += (line.back() == '(' ? "" : ", ") + std::string(agent->GetName());
  ZolAddToLog(s_trace, line + ")");
}

/** All agents of a state or set in order, each set before its members. */
static void Collect(const std::vector<ZolDialogAgent*>& agents, std::vector<ZolVar<ZolDialogAgent>>& all)
{
  for (ZolDialogAgent* agent : agents) {
    all.push_back(agent);
    // A state with a, a set S of b and c, and d gives a, S, b, c, d.
    if (const auto* const set = dynamic_cast<const ZolAgentSet*>(agent)) Collect(set->GetAgents(), all);
  }
}

ZolStateCommand::Agents ZolStateCommand::GetCurrentAgents() const
{
  Agents all;
  if (_current) Collect(_current->_agents, all);
  return all;
}

ZolStateCommand::Agents ZolStateCommand::GetAllAgents() const
{
  // The states are found by their type among all that the command owns. An agent that sits in two
  // of them is listed twice.
  Agents all;
  for (const ZolBaseUnknown_var& made : _made)
    if (const auto* const state = dynamic_cast<ZolDialogState*>(made.GetObject()))
      Collect(state->_agents, all);
  return all;
}

ZolCommand* ZolStateCommand::GetRunningOwner(ZolCommand* command)
{
  // A command that runs itself is its own owner. From an agent the way leads to the command that
  // called it, from any other command to its father, until a running one or null is reached.
  while (command && !ZolRunningCommands::IsRunning(command)) {
    const auto* const agent = dynamic_cast<const ZolDialogAgent*>(command);
    command = agent ? agent->GetCallingCommand() : command->GetFather();
  }
  return command;
}

namespace {

/** What a command shows comes into the current window: its own, also when the user is in another one. */
struct InOwnWindow {
  // The member former is initialised before this body runs, so it holds the window that was
  // current before the switch. The destructor puts it back on every way out of the scope.
  explicit InOwnWindow(const ZolCommand& command)
  {
    if (ZolFrmEditor* const own = command.GetEditor()) ZolFrmEditor::SetCurrentEditor(own);
  }
  ~InOwnWindow() { ZolFrmEditor::SetCurrentEditor(former); }
  const ZolVar<ZolFrmEditor> former = ZolFrmEditor::GetCurrentEditor();
};

}  // namespace

// ---- start

void ZolStateCommand::BeginRun(ZolCommand* from)
{
  const InOwnWindow own(*this);
  // The flag is set before BuildGraph runs, so the graph is built once, however often the command
  // is started.
  const bool first = !std::exchange(_graphBuilt, true);
  const int checks = ZolCheckLog::Count();
  if (first) BuildGraph();
  const bool leadsOn = _initial && !_initial->_transitions.empty();
  // A failed check while building ends the command only when the initial state is missing or has
  // no transition. A graph that still leads on is run in spite of it. In later runs nothing is
  // built, so the count has not grown.
  if (ZolCheckLog::Count() > checks && !leadsOn) ZolGiveUp(this);
  if (IsDestructionRequested()) return;
  // An agent that is in the middle of its work, or has done it, goes on from there.
  const bool enters = _phase == Waits || !IsAgent();
  // An agent that is running or has ended keeps its current state here.
  if (enters) _current = _initial;
  // Asked only on a fresh start. A started command that lacks what it needs goes away, but an
  // agent stays in its waiting phase, and Distribute tries again at the next event.
  if (enters && !BeginAnew()) {
    if (!IsAgent()) RequestDelayedDestruction();
    return;
  }
  ZolCommand::BeginRun(from);
  // Asked again because the base class has run in between and the command may have been told to
  // go.
  if (!enters || !_current || IsDestructionRequested()) return;
  EnterFirst();
  // A started command is offered the selection in each run, an agent only when its graph has just
  // been built.
  if (first || !IsAgent()) OfferSelection(_current->_agents);
}

bool ZolStateCommand::BeginAnew()
{
  // The first run finds no stored values and keeps those that BuildGraph has left; each later run
  // puts them back, so nothing remembered from the former run stays.
  if (_initialValues)
    _memory.SetValues(_initialValues);
  else
    _initialValues = _memory.GetValues();
  _isHidden = _isLost = false;
  return !_memory.HasLost();
}

void ZolStateCommand::EnterFirst()
{
  _phase = Runs;
  // Values left over from earlier are dropped before the enter action runs; an agent marked since
  // the last scan keeps its value for the coming one.
  WaitForNext(GetCurrentAgents());
  Enter(_current);
  FollowSheet();
  // Taken after the enter action, so what that action has set belongs to the first state and does
  // not count as something learned. Recover goes back to these values.
  _firstValues = _knownValues = _memory.GetValues();
}

void ZolStateCommand::ResumeRun(ZolCommand* from)
{
  // What was deleted during the suspension is noticed before anything is shown again. Recover may
  // end the command, hence the look at the phase after it.
  if (HasLost()) Recover();
  if (_phase != Runs) return;
  const InOwnWindow own(*this);
  ZolCommand::ResumeRun(from);
  Reappear();
  // Conditions alone can lead out of a state without agents; no event would ever ask them again.
  if (_current && _current->_agents.empty()) _entered = true;
}

void ZolStateCommand::Enter(ZolDialogState* state)
{
  // Must be collected before _current changes, since afterwards the list would be that of the new
  // state.
  const Agents former = GetCurrentAgents();
  _current = state;
  // Lets the next scan take place without any marks, so that a transition without condition can
  // lead on at once.
  _entered = true;
  for (const auto& agent : former) agent->UpdateShown();
  if (ZolDiaAction* const enter = state->GetEnterAction()) enter->Execute(ZolDiaAction::Run, {});
  // Runs over a copy, because the list of the state may change while its agents join.
  for (ZolDialogAgent* agent : std::vector<ZolDialogAgent*>(state->_agents)) agent->JoinState(true);
}

void ZolStateCommand::Leave()
{
  // Runs the action and nothing else: _current and _phase stay as they are, and the caller sets
  // them afterwards.
  if (!_current) return;
  if (ZolDiaAction* const leave = _current->GetLeaveAction()) leave->Execute(ZolDiaAction::Run, {});
}

void ZolStateCommand::JoinState(bool current)
{
  // Whatever its mode, its owner drives it now.
  ZolRunningCommands::RemoveStart(this);
  if (current) ZolRunningCommands::AddStart(this);
}

void ZolStateCommand::InitializeAcquisition()
{
  ZolDialogAgent::InitializeAcquisition();
  // A started command stays in its state; only one that works for another goes back to the
  // beginning.
  if (IsAgent()) GoBack();
}

void ZolStateCommand::WaitAgain()
{
  if (_phase == Runs && _current && _current->IsQuestion()) Leave();  // nobody waits for the answer any more
  ZolDialogAgent::WaitAgain();
  // After its end the agent must be able to run once more, so it returns to the waiting phase. One
  // that still runs keeps its place in the graph.
  if (_phase == Ended) GoBack();
}

void ZolStateCommand::GoBack()
{
  // No leave action runs here. The waiting phase makes Distribute put back the initial values and
  // enter the state at the next event.
  const Agents former = GetCurrentAgents();
  _phase = Waits;
  _current = _initial;
  for (const auto& agent : former) agent->UpdateShown();
}

void ZolStateCommand::OfferSelection(const std::vector<ZolDialogAgent*>& agents)
{
  ZolFrmEditor* const editor = GetEditor();
  if (!editor || !editor->GetCSO()->GetSize()) return;
  // The copy holds the agents while they take the selection, which may change the list it was made
  // from.
  for (const ZolVar<ZolDialogAgent>& agent : Agents(agents.begin(), agents.end())) {
    const bool isClient = (agent->GetBehavior() & TakesSelection) ||
                          std::any_of(_selectionClients.begin(), _selectionClients.end(),
                                      [&agent](const auto& client) { return client.Get() == agent; });
    // A set that is itself a client gets the selection as a whole; its members are asked one by
    // one only when it is not.
    if (isClient)
      agent->TakeSelection(editor->GetCSO());
    else if (const auto* const set = dynamic_cast<const ZolAgentSet*>(agent.operator->()))
      OfferSelection(set->GetAgents());
  }
}

// ---- events

bool ZolStateCommand::Distribute(ZolCommand* from, ZolNotification* event)
{
  if (!_graphBuilt || _phase == Ended || !_current) return false;
  // This is how an agent starts: the event that begins it is also offered to the agents of its
  // first state.
  if (_phase == Waits) {
    if (!BeginAnew()) return false;
    EnterFirst();
  }
  // Copied after EnterFirst, whose enter action may change the list. The search stops at the first
  // agent that takes the event.
  const Agents agents(_current->_agents.begin(), _current->_agents.end());
  return std::any_of(agents.begin(), agents.end(), [&](const auto& agent) {
    // One that came before may have taken this one out of the state.
    return agent->IsInCurrentState() && agent->Offer(from, event);
  });
}

bool ZolStateCommand::TakeEvent(ZolCommand* from, ZolNotification* event)
{
  // Its own agents come first; the command acts as a plain agent only when none of them has taken
  // the event.
  return Distribute(from, event) || ZolDialogAgent::TakeEvent(from, event);
}

// ---- transitions

bool ZolStateCommand::ScanOne()
{
  // Asked from the last to the first, and the first one that had something to do ends the round.
  // The list is a copy, since a scan may end commands.
  std::vector<ZolCommand*> commands = ZolRunningCommands::GetAll();
  return std::any_of(commands.rbegin(), commands.rend(), [](ZolCommand* command) {
    auto* const state = dynamic_cast<ZolStateCommand*>(command);
    return state && state->ScanInnermost();
  });
}

bool ZolStateCommand::ScanInnermost()
{
  if (_phase != Runs || !_current || IsDestructionRequested()) return false;
  const Agents agents = GetCurrentAgents();
  // Commands that sit as agents are scanned before this one. When one of them has scanned, this
  // command waits for the next call.
  for (const auto& agent : agents)
    if (auto* const inner = dynamic_cast<ZolStateCommand*>(agent.operator->()))
      if (inner->ScanInnermost()) return true;
  // Comes before the marks are looked at, so that no condition or action of this command works
  // with an element that is gone. Recovering uses up this scan.
  if (HasLost()) {
    // A suspended command finds out when it is resumed, but does not wait to leave the sheet.
    if (!IsAtWork()) {
      if (HasLostSheet()) Disappear();
      return false;
    }
    Recover();
    return true;
  }

  Agents marked;
  // With _lastScan at 5 and the marks of former turns ending at 8, a mark of 7 is void and a mark
  // of 9 counts.
  for (const auto& agent : agents)
    if (agent->IsMarkedSince(std::max(_lastScan, s_marksOfFormerTurns))) marked.push_back(agent);
  // A state just entered is scanned once without marks; after that it takes a marked agent.
  if (marked.empty() && !_entered) return false;
  Scan(marked);
  return true;
}

/** The marked agent that a condition waits for, else the first. */
static ZolDialogAgent* FindValued(const ZolDiaCondition* condition,
                                  const std::vector<ZolVar<ZolDialogAgent>>& marked)
{
  // With a and b marked and a condition that mentions b, the answer is b; without a condition it
  // is a.
  for (const auto& agent : marked)
    if (condition && condition->Mentions(agent)) return agent;
  return marked.empty() ? nullptr : marked.front();
}

void ZolStateCommand::Scan(const Agents& marked)
{
  // Holds the command, because an action may end it while its members are still read below.
  const ZolVar<ZolStateCommand> alive = this;
  // Only an action that has led to another state drops values in all states. Otherwise the agents
  // of other states keep theirs, and later conditions can still read them.
  const bool hasActed = FireFirst(marked);
  FollowSheet();
  if (_phase == Runs && !IsDestructionRequested())
    WaitForNext(hasActed ? GetAllAgents() : GetCurrentAgents());
}

void ZolStateCommand::WaitForNext(const Agents& agents)
{
  // An agent that was valued during the scan has a newer mark than _lastScan and keeps its value
  // for the next scan.
  for (const auto& agent : agents)
    if (agent->IsOutputSet() && !agent->IsMarkedSince(_lastScan)) agent->WaitAgain();
}

typedef std::vector<ZolVar<ZolDialogTransition>> Transitions;

static void NoteTried(const Transitions& transitions, const std::vector<ZolVar<ZolDialogAgent>>& marked)
{
  // Runs before any condition is evaluated, so an agent is noted when a condition mentions it,
  // whether that condition turns out true or false.
  for (const auto& agent : marked)
    for (const auto& transition : transitions)
      if (transition->GetCondition() && transition->GetCondition()->Mentions(agent))
        ZolUndoSteps::NoteTried(agent);
}

namespace {

/** A transition is tried: its condition, and when that is true, its action. */
struct Attempt {
  Attempt(const ZolStateCommand& command, const ZolDialogTransition& transition,
          const std::vector<ZolVar<ZolDialogAgent>>& marked)
      : condition(transition.GetCondition()), valued(FindValued(condition, marked))
  {
    // Conditions re-arm agents, which then drop it.
    const ZolKeptNotification notification = valued ? valued->GetNotification() : nullptr;
    // The agent and its notification are fixed before the condition is asked, and the action gets
    // the same pair.
    const ZolScanData data{valued, notification.Get()};
    isTrue = !condition || condition->IsTrue(data);
    if (!isTrue) return;
    action = transition.GetAction();
    // Copied only when the action has undo methods; these are what stayBefore and Go hand on as
    // the state before the action.
    if (action && action->HasUndoMethods()) steps = command.GetSteps();
    // An action that is present runs in any case, as it stands before the test of the condition.
    // Its answer false holds the command back only if the transition has a condition; without one
    // the transition leads on regardless.
    leadsOn = !action || action->Execute(ZolDiaAction::Run, data) || !condition;
  }

  // As the first member it is initialised before the condition is evaluated, so changes made by
  // the condition lie behind it as well.
  const int place = ZolUndoSteps::GetPlace();  // what it changes stands behind it in the journal
  const ZolVar<ZolDiaCondition> condition;
  ZolDialogAgent* const valued;
  bool isTrue, leadsOn = false;
  ZolVar<ZolDiaAction> action;
  ZolStateCommand::Values steps;  // before the action
};

}  // namespace

bool ZolStateCommand::FireFirst(const Agents& marked)
{
  // The state at the start of the scan. Conditions and actions may change _current, and the loop
  // must go on with the transitions of this one.
  const ZolVar<ZolDialogState> state = _current;
  // Values survive changes of state, so conditions would hold too early in a state just entered.
  const bool triesConditions = !marked.empty() || state->_agents.empty();
  _entered = false;
  // Uses up all marks made so far. Those that conditions and actions make from here on belong to
  // the next scan.
  _lastScan = GetLastMark();
  const ZolScopedValue scanned(_marked, &marked);
  NoteTried(state->_transitions, marked);
  const auto stayBefore = [&](const ZolDialogTransition& refused, const Attempt& attempt) {
    // The values known with the newest step, not the present ones, which the refused action may
    // have changed already.
    const Position position{state, _knownValues};
    PrepareFor(position);
    // The action may have shown work for the state it was to lead to. HideWork goes by the current
    // state, so the target takes that place for the length of the call.
    if (ZolDialogState* const next = refused.GetFinalState(); next && next != _cancelState && next != state) {
      Disappear();
      const ZolScopedValue shown(_current, next);  // what the action has shown for it goes too
      HideWork();
    }
    // One that has answered false has kept no step.
    ZolUndoSteps::Refuse(attempt.place,
                         {{this, position, attempt.leadsOn ? attempt.action : nullptr, attempt.steps}});
    _lastScan = GetLastMark();  // what it has accepted goes with it
  };

  // Conditions may add transitions.
  for (std::size_t i = 0; i < state->_transitions.size() && !IsDestructionRequested(); ++i) {
    // Held by its own reference, since the list may grow and move while the condition runs. The
    // loop reads the size anew each time for the same reason.
    const ZolVar<ZolDialogTransition> transition = state->_transitions[i];
    // Without a condition a transition is tried at each scan, marks or not. One that leads back to
    // its own state is left out, as it would be true every time.
    const bool isTried = transition->GetCondition() ? triesConditions : transition->GetFinalState() != state;
    if (!isTried) continue;
    const Attempt attempt(*this, *transition, marked);
    // The first transition whose condition is true ends the search, also when its action then
    // refuses to lead on.
    if (!attempt.isTrue) continue;
    if (ZolUndoSteps::IsRefused(attempt.place) && !state->_agents.empty()) {  // else it waits for nothing
      stayBefore(*transition, attempt);
      return false;
    }
    ZolUndoSteps::Refuse(attempt.place);
    if (attempt.leadsOn)
      Go(transition, attempt.valued, attempt.place, attempt.steps);
    else if (state->IsQuestion())
      Withdraw();  // it is answered, and the user goes on where it was asked
    // False at the end of the command too, because Finish leaves _current where it was.
    return attempt.action && _current != state;
  }
  return false;
}

void ZolStateCommand::Go(ZolDialogTransition* transition, ZolDialogAgent* valued, int place,
                         const Values& steps)
{
  Trace(*this, *transition, *_marked);
  ZolDialogState* const to = transition->GetFinalState();
  // A transition back to the same state runs neither leave nor enter action, and _before keeps the
  // state from which it was first reached.
  if (to && to != _cancelState && to != transition->GetInitialState()) {
    Leave();
    to->_before = transition->GetInitialState();
    Enter(to);
  }
  // Sealed after the enter action, so its changes are part of the same step, and before Finish, so
  // the last transition has its step when the command ends.
  ZolUndoSteps::SealTransition(this, transition, valued, place, steps);
  // Cancel ends with type 1, a missing target with type 0, the normal end.
  if (!to || to == _cancelState) return Finish(to ? 1 : 0);
  // With a limit of 1000 the first 999 transitions of a turn return here and the next one ends the
  // running command. Those that end a command are not counted.
  if (++s_transitionsOfTurn < MostTransitions) return;
  ZolCheckFailed("", "Endless graph");
  ZolCommandDeletion(GetRunningOwner(this));
}

// ---- end

void ZolStateCommand::Finish(int type)
{
  if (ZolRunningCommands::IsRunning(this)) return ZolRunningCommands::End(this, type);
  EndRun(GetCallingCommand(), type);
  // At a normal end the owner finds a valued agent and can lead on; after any other end the agent
  // starts from its initial state.
  if (type == 0)
    SetValuationState(Valued);
  else
    InitializeAcquisition();
}

void ZolStateCommand::EndRun(ZolCommand* from, int type)
{
  // Agents that still run end first, so their leave actions come before that of this command.
  for (const auto& agent : GetCurrentAgents())
    if (auto* const inner = dynamic_cast<ZolStateCommand*>(agent.operator->());
        inner && inner->_phase == Runs)
      inner->EndRun(from, type);
  if (_phase == Runs) Leave();
  _phase = Ended;
  for (const auto& agent : GetCurrentAgents()) agent->UpdateShown();
  ZolCommand::EndRun(from, type);
  // What it has lost would come back too.
  if (std::exchange(_undoAtEnd, false) && !_isLost)
    ZolUndoSteps::TakeBackRun(GetStartPlace(), GetRunningOwner(this));
}

// ---- undo, redo and loss

static bool IsMultiSheet(const ZolISheet_var& sheet)
{
  ZolIDrawing_var drawing;
  sheet->GetDrawing(drawing);
  const ZolIDftMultiSheetMode_var mode = drawing;
  bool isOn = false;
  // A drawing without this interface, or a failed call, counts as mode off.
  return mode && SUCCEEDED(mode->GetMultiSheetMode(isOn)) && isOn;
}

void ZolStateCommand::FollowSheet()
{
  // The sheet is kept at the running command, also when an agent has led the user to another one.
  auto* const owner = dynamic_cast<ZolStateCommand*>(GetRunningOwner(this));
  const ZolISheet_var former = owner ? owner->_sheet : nullptr;
  // In multi-sheet mode the sheet first noted stays, since the one in front may be there just to
  // be looked at.
  if (!owner || (former && !former->IsNull() && IsMultiSheet(former))) return;
  owner->_sheet = owner->GetEditor() ? owner->GetEditor()->GetShownSheet() : nullptr;
}

bool ZolStateCommand::HasLostSheet() const
{
  const ZolISheet_var sheet = _sheet;
  return sheet && (sheet->IsNull() || (!sheet->IsActiveSheet() && !IsMultiSheet(sheet)));
}

bool ZolStateCommand::IsAtWork()
{
  return _phase == Runs && GetRunningOwner(this) == ZolRunningCommands::GetActive();
}

bool ZolStateCommand::HasLearned(const ZolDialogTransition* transition) const
{
  // A step that ends, cancels or asks a question does not count. What was learned before a
  // question stays different from _knownValues and goes into a later step.
  const ZolDialogState* const state = transition ? transition->GetFinalState() : _current;
  return state && state != _cancelState && !state->IsQuestion() && !_memory.HasValues(_knownValues);
}

std::pair<ZolStateCommand::Values, ZolStateCommand::Values> ZolStateCommand::KeepValues(
    const ZolDialogTransition* transition)
{
  // With 3 known and 5 present the answer is 3 and 5, and the next step starts from 5. When
  // nothing counts as learned, both halves are the same.
  const Values before = _knownValues;
  if (HasLearned(transition)) _knownValues = _memory.GetValues();
  return {before, _knownValues};
}

void ZolStateCommand::Disappear()
{
  // The flag makes a second call harmless: HideWork does not run again until Reappear has cleared
  // it.
  if (std::exchange(_isHidden, true) || _phase != Runs) return;
  HideWork();
  UpdateShown();
}

void ZolStateCommand::UpdateShown()
{
  ZolDialogAgent::UpdateShown();
  for (const auto& agent : GetCurrentAgents()) agent->UpdateShown();
}

void ZolStateCommand::Reappear()
{
  // HasLost is asked here so that ShowWork does not run with members whose needed elements are
  // gone.
  if (!_isHidden || !IsAtWork() || HasLost()) return;
  const InOwnWindow own(*this);
  // Cleared before UpdateShown, because IsHidden of this command and of its agents goes by it.
  _isHidden = false;
  UpdateShown();
  ShowWork();
}

void ZolStateCommand::RefreshWork()
{
  if (IsHidden()) return;
  HideWork();
  ShowWork();
}

void ZolStateCommand::TellRestored()
{
  // Agents are told before the command itself, so its own OnModelRestored finds them up to date.
  for (const auto& agent : GetCurrentAgents())
    if (auto* const inner = dynamic_cast<ZolStateCommand*>(agent.operator->())) inner->TellRestored();
  if (_phase != Runs || IsDestructionRequested()) return;
  const InOwnWindow own(*this);
  OnModelRestored();
}

void ZolStateCommand::ForgetUndoneSteps() { ZolUndoSteps::ForgetUndoneOf(GetRunningOwner(this)); }

void ZolStateCommand::PrepareFor(const Position& position)
{
  // A position without a state is judged by its values alone.
  if ((position.state && *position.state != _current) || !_memory.HasValues(position.values)) Disappear();
}

void ZolStateCommand::ReturnTo(const Position& position)
{
  // The values are set after the state, since leaving a question runs its leave action, which
  // could change them.
  if (position.state) ReturnTo(*position.state);
  _memory.SetValues(position.values);
  _knownValues = position.values;
  FollowSheet();
}

/** What it works on is still there, and the user stays where he has gone. */
void ZolStateCommand::EndForOtherSheet()
{
  // Read before Finish, because the end of the command may bring another sheet to the front. In
  // that case the sheet is made current again below.
  const ZolISheet_var shown = GetEditor()->GetShownSheet();
  Finish(ZolStateCancelNotification::EndedForAnotherCommand);
  ZolIDrawing_var drawing;
  if (shown && !shown->IsNull() && !shown->IsActiveSheet()) shown->GetDrawing(drawing);
  if (drawing) drawing->SetCurrentSheet(shown);
}

void ZolStateCommand::Recover()
{
  // Only the sheet has changed and all elements are there, so the command ends without going back
  // to its first state.
  if (HasLostSheet() && !_sheet->IsNull() && !_memory.HasLost()) return EndForOtherSheet();
  // Must come before the values are replaced: HideWork needs the members with which the work was
  // shown.
  Disappear();
  _memory.SetValues(_firstValues);
  if (HasLost()) {
    // Set before Finish, as EndRun reads it to decide whether the run is taken back.
    _isLost = true;
    return Finish(ZolStateCancelNotification::EndedForAnotherCommand);
  }
  ReturnTo({_initial, _firstValues});
  Reappear();
}

bool ZolStateCommand::WithdrawQuestion()
{
  auto* const active = dynamic_cast<ZolStateCommand*>(ZolRunningCommands::GetActive());
  return active && active->Withdraw();
}

bool ZolStateCommand::Withdraw()
{
  for (const auto& agent : GetCurrentAgents())
    if (auto* const inner = dynamic_cast<ZolStateCommand*>(agent.operator->()))
      if (inner->Withdraw()) return true;
  // A question without a former state, such as an initial one, has nowhere to go back to and
  // stays.
  if (_phase != Runs || !_current || !_current->IsQuestion() || !_current->_before) return false;
  Disappear();
  // Going back to the known values drops what was changed since the newest step.
  ReturnTo({_current->_before, _knownValues});
  Reappear();
  return true;
}

// Goes back over questions and states without agents: a position in question Q, asked from A,
// leads to A. The set of passed states ends the walk when the former states form a ring.
void ZolStateCommand::ReturnTo(ZolDialogState* state)
{
  if (!state || state == _cancelState) return InitializeAcquisition();
  // From a state without agents no event of the user leads on.
  for (std::set<ZolDialogState*> passed;
       (state->IsQuestion() || state->_agents.empty()) && state->_before && passed.insert(state).second;)
    state = state->_before;
  // Called while the old state is still current, because it must run the leave action if that
  // state is a question.
  WaitAgain();
  const Agents former = GetCurrentAgents();
  _phase = Runs;
  _current = state;
  // No scan without marks may follow, or a transition without condition would at once lead away
  // again.
  _entered = false;
  for (const auto& agent : former) agent->UpdateShown();
  for (const auto& agent : GetCurrentAgents()) {
    agent->InitializeAcquisition();
    agent->UpdateShown();
  }
}

void ZolStateCommand::EndTurn()
{
  // Voids each mark made up to now, also in commands that had no scan in this turn.
  s_marksOfFormerTurns = GetLastMark();
  s_transitionsOfTurn = 0;
}

const std::vector<std::string>& ZolStateCommand::GetTrace() { return s_trace; }

void ZolStateCommand::ClearTrace() { s_trace.clear(); }
