/*
 * Builds the graph of a state command: its states, the transitions between them, and the
 * conditions and actions that these use. What the factory methods make is kept in _made through
 * Own, while a transition belongs to the state it leaves. Conditions and actions wrap functions,
 * and joining gives new ones that hold references to their parts. Conditions know their agents
 * only weakly. The last methods deal with local undo and with the repeat behavior that
 * ZolRunningCommands::End reads.
 */
#include "ZolStateCommand.h"

#include <algorithm>

#include "ZolEngine.h"
#include "ZolPathElementAgent.h"
#include "ZolUndoSteps.h"

ZOL_REGISTER(ZolStateCommand, Implementation, ZolDialogAgent, "ZolNull");
ZOL_REGISTER(ZolStateActivateNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolStateCancelNotification, Implementation, ZolNotification, "ZolNull");

// Own already fills _made from this initializer list, so _made must be declared before
// _cancelState.
ZolStateCommand::ZolStateCommand(const ZolString& name, std::uint64_t behavior, ZolCommandMode mode)
    : ZolDialogAgent(name, behavior, mode), _cancelState(Own(new ZolDialogState(this, "CancelState")))
{}

ZolStateCommand::~ZolStateCommand()
{
  // States may outlive their command: whoever made one may hold it.
  for (const ZolBaseUnknown_var& made : _made)
    if (auto* const state = dynamic_cast<ZolDialogState*>(made.GetObject())) state->_command = nullptr;
}

template <class Made>
Made* ZolStateCommand::Own(Made* made)
{
  // The list holds the object; callers get a borrowed pointer and need not release it.
  _made.push_back(ZolTake<ZolBaseUnknown>(made));
  return made;
}

// ---- the graph

ZolDialogState* ZolStateCommand::GetInitialState(const ZolString& name)
{
  // The name counts only for the first call. Once there is an initial state, it is returned
  // whatever name is given.
  if (!_initial) _initial = AddDialogState(name);
  return _initial;
}

void ZolStateCommand::SetInitialState(ZolDialogState* state)
{
  // A null state or one of another command is refused, and the former initial state stays.
  if (AddDialogState(state)) _initial = state;
}

ZolDialogState* ZolStateCommand::AddDialogState(const ZolString& name)
{
  return Own(new ZolDialogState(this, name));
}

int ZolStateCommand::AddDialogState(ZolDialogState* state)
{
  ZOL_CHECK_PTR(state, return 0);
  ZOL_CHECK_TRUE(state->GetCallingCommand() == this, return 0);
  // A state made by the other overload is in the list already and must not be entered twice.
  if (std::find(_made.begin(), _made.end(), state) == _made.end()) _made.push_back(state);
  return 1;
}

ZolDialogTransition* ZolStateCommand::AddTransition(ZolDialogState* from, ZolDialogState* to,
                                                    ZolDiaCondition* condition, ZolDiaAction* action)
{
  ZOL_CHECK_PTR(from, return nullptr);
  // Both ends must belong to this command, but `to` may be null.
  ZOL_CHECK_TRUE(from->_command == this && (!to || to->_command == this), return nullptr);
  from->_transitions.push_back(ZolTake(new ZolDialogTransition(from, to, condition, action)));
  return from->_transitions.back();
}

void ZolStateCommand::AddCSOClient(ZolDialogAgent* agent)
{
  ZOL_ENSURE_PTR(agent);
  _selectionClients.push_back(agent);
}

// ---- conditions

/** What a condition without agent or method becomes: without any, its transition would fire at once. */
ZolDiaCondition* ZolStateCommand::Never()
{
  return Own(new ZolDiaCondition([](const ZolScanData&) { return false; }));
}

ZolDiaCondition* ZolStateCommand::Condition(const ZolCommandMethod& method, void* data)
{
  ZOL_CHECK_PTR(method, return Never());
  // The function keeps a bare pointer to the command, so the condition must not be evaluated after
  // the command is gone.
  return Own(new ZolDiaCondition(
      [this, method, data](const ZolScanData& scan) { return method(this, data, scan); }));
}

ZolDiaCondition* ZolStateCommand::IsOutputSetCondition(ZolDialogAgent* agent)
{
  ZOL_CHECK_PTR(agent, return Never());
  // Held weakly, so that a condition does not keep its agent alive. When the agent is gone, Get
  // gives null and the condition is false.
  const ZolBaseUnknown_WR known = agent;
  return Own(new ZolDiaCondition(
      [known](const ZolScanData&) {
        const ZolVar<ZolDialogAgent> agent = known.Get();
        return agent && agent->IsOutputSet();
      },
      {known}));
}

ZolDiaCondition* ZolStateCommand::IsLastModifiedAgentCondition(ZolDialogAgent* agent)
{
  return IsLastModifiedAgentCondition(agent, ZolNotificationKind(""));
}

ZolDiaCondition* ZolStateCommand::IsLastModifiedAgentCondition(ZolDialogAgent* agent,
                                                               const ZolNotificationKind& kind)
{
  ZOL_CHECK_PTR(agent, return Never());
  const ZolBaseUnknown_WR known = agent;
  return Own(new ZolDiaCondition(
      [this, known, kind](const ZolScanData&) {
        const ZolVar<ZolDialogAgent> agent = known.Get();
        // Without a _marked list, or with an agent that is not in it, the condition is false.
        if (!agent || !_marked || std::find(_marked->begin(), _marked->end(), agent) == _marked->end())
          return false;
        // An empty kind accepts the agent even without a notification; any other kind needs one
        // that matches.
        return kind.IsEmpty() || (agent->GetNotification() && kind.Matches(agent->GetNotification()));
      },
      {known}));
}

ZolDiaCondition* ZolStateCommand::Join(std::vector<ZolDiaCondition*> conditions, bool all)
{
  std::vector<ZolVar<ZolDiaCondition>> parts;
  std::vector<ZolBaseUnknown_WR> agents;
  for (ZolDiaCondition* condition : conditions) {
    // A missing part counts as false: it makes an "all" join false and has no effect on an "any"
    // join.
    ZOL_CHECK_PTR(condition, condition = Never());
    parts.push_back(condition);
    agents.insert(agents.end(), condition->GetAgents().begin(), condition->GetAgents().end());
  }
  return Own(new ZolDiaCondition(
      [parts, all](const ZolScanData& scan) {
        // Stops at the first part that decides. For `all` true, the answers true, false, true end
        // at the second with false; for `all` false, the answers false, true give true. Parts
        // after that are not evaluated. Without parts the result is `all`.
        for (const auto& part : parts)
          if (part->IsTrue(scan) != all) return !all;
        return all;
      },
      std::move(agents)));
}

ZolDiaCondition* ZolStateCommand::NotCondition(ZolDiaCondition* condition)
{
  // A missing condition gives false here as well, not the opposite of false. A condition that is
  // false because its agent is gone does become true when negated.
  ZOL_CHECK_PTR(condition, return Never());
  const ZolVar<ZolDiaCondition> negated = condition;
  return Own(new ZolDiaCondition([negated](const ZolScanData& scan) { return !negated->IsTrue(scan); },
                                 condition->GetAgents()));
}

// ---- actions

ZolDiaAction* ZolStateCommand::Action(const ZolCommandMethod& run, void* data)
{
  ZolDiaAction* const action = Own(new ZolDiaAction);
  (*action)[ZolDiaAction::Run] = [this, run, data](const ZolScanData& scan) { return run(this, data, scan); };
  return action;
}

ZolDiaAction* ZolStateCommand::Action(const ZolCommandMethod& run, const ZolCommandMethod& afterUndo,
                                      const ZolCommandMethod& afterRedo, const ZolCommandMethod& beforeUndo,
                                      const ZolCommandMethod& beforeRedo)
{
  ZolDiaAction* const action = Action(run);
  // A moment without a method stays unset, and Join relies on that to tell which moments an action
  // has.
  const auto set = [this, action](ZolDiaAction::Moment moment, const ZolCommandMethod& method) {
    if (method)
      (*action)[moment] = [this, method](const ZolScanData& scan) { return method(this, nullptr, scan); };
  };
  set(ZolDiaAction::AfterUndo, afterUndo);
  set(ZolDiaAction::AfterRedo, afterRedo);
  set(ZolDiaAction::BeforeUndo, beforeUndo);
  set(ZolDiaAction::BeforeRedo, beforeRedo);
  return action;
}

/** The methods that run before or after an undo go backwards, as the undo does. */
ZolDiaAction* ZolStateCommand::Join(std::vector<ZolDiaAction*> actions)
{
  // Null actions are dropped, so a caller may pass an optional one as it is.
  std::erase(actions, nullptr);
  const std::vector<ZolVar<ZolDiaAction>> forwards(actions.begin(), actions.end());
  const std::vector<ZolVar<ZolDiaAction>> backwards(actions.rbegin(), actions.rend());
  ZolDiaAction* const joined = Own(new ZolDiaAction);
  for (int i = 0; i < ZolDiaAction::MomentCount; ++i) {
    const auto moment = static_cast<ZolDiaAction::Moment>(i);
    // Joined from A and B, the action runs and redoes A, then B, but undoes B, then A.
    const bool undoes = moment == ZolDiaAction::BeforeUndo || moment == ZolDiaAction::AfterUndo;
    // Run is set even without parts and then answers true. Another moment is set only when some
    // part has a method for it, so that the joined action does not seem to handle an undo that
    // none of its parts knows.
    if (moment != ZolDiaAction::Run &&
        std::none_of(forwards.begin(), forwards.end(),
                     [moment](const auto& a) { return (*a)[moment] != nullptr; }))
      continue;
    (*joined)[moment] = [moment, parts = undoes ? backwards : forwards](const ZolScanData& scan) {
      bool answer = true;
      // No part is skipped, whatever the others answer, and the last answer counts: false, then
      // true gives true.
      for (const auto& part : parts) answer = part->Execute(moment, scan);
      return answer;
    };
  }
  // Declared without undo as a whole, asked for its undo in parts.
  std::vector<ZolDiaCondition*> checks;
  for (ZolDiaAction* action : actions)
    if (action->GetUndoCheck()) checks.push_back(action->GetUndoCheck());
  // Joined with "all", so a single check that is false makes the whole check false.
  if (!checks.empty()) joined->SetUndoCheck(Join(checks, true));
  // all_of is true for an empty list, which would mark a join of nothing as having no undo.
  if (!actions.empty() &&
      std::all_of(actions.begin(), actions.end(), [](const auto* a) { return a->IsNoUndo(); }))
    joined->SetNoUndo();
  return joined;
}

ZolSO* ZolCommandMethod::GetValues(ZolDialogAgent* agent)
{
  // Null for an agent of another type, and also for a null agent.
  auto* const picker = dynamic_cast<ZolPathElementAgent*>(agent);
  return picker ? picker->GetListOfValues() : nullptr;
}

namespace {

/** A filter that is a method of the command. */
class MethodFilter : public ZolAcquisitionFilter {
public:
  explicit MethodFilter(std::function<bool(ZolDialogAgent*, void*)> judge) : _judge(std::move(judge)) {}
  unsigned char GetStatus(ZolCommand* agent, void* data) override
  {
    // The function gets a null agent when the command is not a dialog agent.
    return _judge(dynamic_cast<ZolDialogAgent*>(agent), data);
  }

private:
  std::function<bool(ZolDialogAgent*, void*)> _judge;
};

}  // namespace

ZolAcquisitionFilter* ZolStateCommand::MakeFilter(std::function<bool(ZolDialogAgent*, void*)> judge)
{
  return Own(new MethodFilter(std::move(judge)));
}

ZolAcquisitionFilter* ZolStateCommand::AndFilter(ZolAcquisitionFilter* a, ZolAcquisitionFilter* b)
{
  // With one filter missing, the other is returned itself and not wrapped; with both missing the
  // result is null.
  ZOL_CHECK_PTR(a && b, return a ? a : b);
  // The new filter holds references, so the two parts live at least as long as it does.
  const ZolVar<ZolAcquisitionFilter> first = a, second = b;
  return MakeFilter([first, second](ZolDialogAgent* agent, void* data) {
    // The second filter is not asked when the first one refuses.
    return first->Judge(agent, data) && second->Judge(agent, data);
  });
}

// ---- undo and end

int ZolStateCommand::AddLocalUndo(ZolCommandGlobalUndo* change, const ZolUnicodeString& title, int, int)
{
  ZolCommand* const owner = GetRunningOwner(this);
  // 0 tells the caller that nothing was recorded, because no running command owns this one or
  // because recording is off.
  if (!owner || !ZolUndoSteps::IsRecording()) return 0;
  // Recorded before SealOwn, so that the change is already there when the owner's step gets its
  // title.
  ZolUndoSteps::Record(change);
  ZolUndoSteps::SealOwn(owner, title);
  return 1;
}

void ZolStateCommand::SetRepeatMode(int on)
{
  // Only the Repeats bit changes. The cast makes the complement 64 bits wide; taken in a narrower
  // type it could clear the upper bits of the behavior too.
  SetBehavior(on ? GetBehavior() | Repeats : GetBehavior() & ~std::uint64_t(Repeats));
}

void ZolStateCommand::SetSelectCommandAsDefault() { RequestDelayedDestruction(); }

void ZolStateCommand::RequestStatusChange(int value)
{
  // This value replaces the whole behavior with Repeats, unlike SetRepeatMode, which keeps the
  // other bits.
  if (value == 32)
    SetBehavior(Repeats);
  else
    ZolDialogAgent::RequestStatusChange(value);
}
