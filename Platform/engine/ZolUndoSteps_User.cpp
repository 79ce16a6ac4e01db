#include <algorithm>
#include <ranges>

#include "ZolAfrUndoServices.h"
#include "ZolMsgCatalog.h"
#include "ZolRunningCommands.h"
#include "ZolUndoState.h"

using namespace ZolUndoState;

static const ZolChangeList s_nothing;

template <class Notification>
static void Tell()
{
  Notification notification;
  ZolAfrGetUIUndoRedoCallbackManager()->DispatchCallbacks(&notification, nullptr);
}

/** Own steps belong to their command as long as it runs: only the active one's can be undone or redone. */
static bool IsOutOfReach(const ZolCommand* owner)
{
  return owner && owner != ZolRunningCommands::GetActive();
}

/** Where the commands stood before the step, or behind it, in the order in which they go there. */
std::vector<ZolUndoSteps::Return> ZolUndoSteps::GetReturns(const ZolUndoRequest* step, bool undoes)
{
  std::vector<Return> returns;
  if (!step) return returns;
  for (const ZolUndoRequest::Fired& fired : step->_fired) {
    const ZolVar<ZolStateCommand> command = fired.command.Get();
    if (!command) continue;
    Return way{command, {std::nullopt, undoes ? fired.before : fired.after}};
    if (const ZolDialogTransition* const transition = fired.transition) {
      way.position.state = undoes ? transition->GetInitialState() : transition->GetFinalState();
      way.action = transition->GetAction();
      way.steps = fired.steps;
    }
    returns.push_back(way);
  }
  if (undoes) std::reverse(returns.begin(), returns.end());
  return returns;
}

namespace {

typedef std::vector<ZolUndoSteps::Return> Returns;

/** What an undo and a redo call around the change of the model. */
struct Direction {
  void (*tellBefore)();
  ZolDiaAction::Moment before, after;
  void (*tellAfter)();
};
constexpr Direction Back{&Tell<ZolBeforeUndoNotif>, ZolDiaAction::BeforeUndo, ZolDiaAction::AfterUndo,
                         &Tell<ZolAfterUndoNotif>},
    Forth{&Tell<ZolBeforeRedoNotif>, ZolDiaAction::BeforeRedo, ZolDiaAction::AfterRedo,
          &Tell<ZolAfterRedoNotif>};

bool IsAllowed(const Returns& returns)
{
  return std::ranges::all_of(returns, [](const ZolUndoSteps::Return& way) {
    return !way.action || !way.action->GetUndoCheck() || way.action->GetUndoCheck()->IsTrue({});
  });
}

void CallMethods(const Returns& returns, ZolDiaAction::Moment moment)
{
  for (const ZolUndoSteps::Return& way : returns)
    if (way.action && !way.action->Execute(moment, {})) ZolSysLogError("An undo or redo method has failed");
}

/** `change` takes the model there, and the commands go with it. False when one of them does not allow it. */
template <class Change>
bool Go(const Direction& direction, const Returns& returns, Change change)
{
  s_turn.undoes = true;
  const Restoring restoring;
  direction.tellBefore();
  const bool allowed = IsAllowed(returns);
  if (allowed) {
    CallMethods(returns, direction.before);
    for (const ZolUndoSteps::Return& way : returns) way.command->PrepareFor(way.position);
    change();
    for (const ZolUndoSteps::Return& way : returns) way.command->ReturnTo(way.position);
    CallMethods(returns, direction.after);
    for (const ZolUndoSteps::Return& way : returns) way.command->Reappear();
  }
  direction.tellAfter();
  return allowed;
}

}  // namespace

void ZolUndoSteps::ForgetLostSteps()
{
  std::erase_if(s_steps, [](const Step& step) {
    return step->_changes.IsEmpty() && !step->_fired.empty() &&
           std::ranges::none_of(step->_fired,
                                [](const auto& fired) { return fired.command.Get() != nullptr; });
  });
}

bool ZolUndoSteps::IsOpenAlone()
{
  if (s_open.IsEmpty()) return false;
  const Step step = GetNewest();
  const bool onlyFollows = s_open.GetFirstPlace() >= s_acted;
  return !step || !(step->_owner || onlyFollows) || IsOutOfReach(step->_owner);
}

bool ZolUndoSteps::Undo()
{
  if (ZolStateCommand::WithdrawQuestion()) return true;
  ForgetLostSteps();
  Step step = GetNewest();
  const bool isDragged = s_drag.isUnderWay && !s_drag.isUndone && (!step || step != s_drag.pressed);
  if (isDragged || IsOpenAlone()) step = nullptr;
  // One that only shows where something would go hears of the undo, and begins again.
  const bool onlyShows = isDragged && s_open.IsEmpty();
  if (step ? IsOutOfReach(step->_owner) : s_open.IsEmpty() && !onlyShows) return false;

  return Go(Back, GetReturns(step, true), [&] {
    s_drag.isUndone |= isDragged;
    if (onlyShows) return void(s_turn.isRestored = true);
    const ZolChangeList& open =
        s_undone.emplace_back(Undone{step, std::exchange(s_open, {}), s_nextPlace++}).open;
    const ZolChangeList& sealed = step ? step->_changes : s_nothing;
    if (step) std::erase(s_steps, step);
    open.Undo();
    sealed.Undo();
    TellRestored({&sealed, &open});
  });
}

bool ZolUndoSteps::Redo()
{
  ZolStateCommand::WithdrawQuestion();
  if (!CountRedoable()) return false;
  const Step step = s_undone.back().step;
  if (step && IsOutOfReach(step->_owner)) return false;

  return Go(Forth, GetReturns(step, false), [&] {
    s_drag.isUndone = false;
    const ZolChangeList lost = std::exchange(s_open, std::move(s_undone.back().open));
    const ZolChangeList& sealed = step ? step->_changes : s_nothing;
    s_undone.pop_back();
    if (step) s_steps.push_back(step);
    lost.Undo();
    sealed.Redo();
    s_open.Redo();
    TellRestored({&sealed, &s_open, &lost});
  });
}

void ZolUndoSteps::ExecuteUndo()
{
  const Step step = GetNewest();
  const ZolChangeList& first = step && !step->_changes.IsEmpty() ? step->_changes : s_open;
  if (!first.IsEmpty()) TakeBackRun(first.GetFirstPlace());
  if (!step || !step->_changes.IsEmpty()) return;  // the application's part of it stays
  std::erase(s_steps, step);
}

void ZolUndoSteps::Clear()
{
  // Objects may die here, and look at the journal.
  const auto open = std::exchange(s_open, {});
  const auto steps = std::exchange(s_steps, {});
  const auto undone = std::exchange(s_undone, {});
  s_turn.named = s_act = nullptr;
  s_drag = {};
  s_foreign.clear();
}

/** What the user reads; many acts outside of commands name no step. */
static ZolUnicodeString GetShownTitle(const ZolUndoRequest* step)
{
  return !step || step->GetTitle().IsEmpty() ? ZolMsgCatalog::BuildMessage("ZolUndoRequest", "UndoTitle")
                                             : step->GetTitle();
}

void ZolUndoSteps::GetTitles(ZolListValZolUnicodeString& undo, ZolListValZolUnicodeString& redo)
{
  // What the application has changed since is no step yet, but goes first.
  if (!ZolRunningCommands::GetActive() && IsOpenAlone()) undo.Append(GetShownTitle(nullptr));
  for (const Step& step : std::views::reverse(s_steps)) undo.Append(GetShownTitle(step));
  for (const Undone& undone : std::views::reverse(s_undone) | std::views::take(CountRedoable()))
    if (undone.step || !ZolRunningCommands::GetActive()) redo.Append(GetShownTitle(undone.step));
}
