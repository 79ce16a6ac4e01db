/*
 * Files the changes of each turn, which BeginTurn opens and EndTurn closes. Places drawn from the
 * running count s_nextPlace order everything: a turn, its changes and its steps are compared by
 * them. LeaveToCommands marks where the application's own changes end and those of commands begin.
 * EndTurn adds what is open to a named step, seals it for a command or leaves it open. A turn with
 * trespasses is refused, and model and commands go back together.
 */
#include <algorithm>
#include <iterator>
#include <ranges>

#include "ZolPlainSelection.h"
#include "ZolRunningCommands.h"
#include "ZolUndoState.h"

using namespace ZolUndoState;

void ZolUndoSteps::BeginTurn(int mouse)
{
  // RefuseTurn reads the trespasses of the interrupted turn, so it has to run before s_turn is
  // emptied; its answer is carried over for TellRefusal.
  const bool isRefused = RefuseTurn();  // one that an exception has interrupted
  s_turn = {};
  s_turn.mouse = mouse;
  s_turn.place = s_turn.commandsPlace = ++s_nextPlace;
  s_turn.isForeign = true;
  s_turn.isRefused = isRefused;
  if (mouse == ZolEngine::NoMove) s_act = nullptr;
}

// Only the first call in a turn counts. With the turn at place 8 and s_nextPlace at 11 by now, (8,
// 11) is noted as foreign and the commands' part begins at 11.
void ZolUndoSteps::LeaveToCommands()
{
  if (!std::exchange(s_turn.isForeign, false)) return;
  s_turn.commandsPlace = s_nextPlace;
  if (s_nextPlace > s_turn.place) s_foreign.emplace_back(s_turn.place, s_nextPlace);
}

void ZolUndoSteps::NoteAccepted(ZolDialogAgent* agent) { s_turn.accepted.push_back(agent); }

void ZolUndoSteps::NoteTried(ZolDialogAgent* agent)
{
  std::erase_if(s_turn.accepted, [agent](const auto& accepted) { return accepted.Get() == agent; });
}

bool ZolUndoSteps::IsRefused(int place)
{
  return !s_turn.trespasses.empty() && s_turn.trespasses.back() >= place;
}

bool ZolUndoSteps::Refuse(int place, const std::vector<Return>& returns)
{
  if (!IsRefused(place)) return false;
  // Without steps beside the model a command has nothing to take back, and what it shows may wait for another try.
  const auto call = [](const Return& way, ZolDiaAction::Moment moment) {
    if (way.action && way.steps) way.action->Execute(moment, {});
  };
  // The loops stay apart: each command is prepared before the model changes, and each has returned
  // before the first one reappears.
  for (const Return& way : returns) call(way, ZolDiaAction::BeforeUndo);
  for (const Return& way : returns) way.command->PrepareFor(way.position);
  TakeBack(place);
  s_turn.isRefused = true;

  const Restoring restoring;
  for (const Return& way : returns) {
    way.command->ReturnTo(way.position);
    call(way, ZolDiaAction::AfterUndo);
    way.command->SetSteps(way.steps);  // nobody can do it again
  }
  for (const Return& way : returns) way.command->Reappear();
  return true;
}

/** The commands too go back to where they stood before. One that ends because of what the application does takes nothing of
 * that back. */
bool ZolUndoSteps::RefuseTurn()
{
  if (s_turn.trespasses.empty()) return false;
  // The first trespass decides how far to go back. With the turn at 8 and its commands at 11, one
  // at 12 takes back from 11 on, while one at 9 takes back everything from 8.
  const bool isByCommand = s_turn.trespasses.front() >= s_turn.commandsPlace;
  const int place = isByCommand ? s_turn.commandsPlace : s_turn.place;
  std::vector<Return> returns;
  for (ZolCommand* command : ZolRunningCommands::GetAll())  // what they have learned without a transition
    if (auto* const state = dynamic_cast<ZolStateCommand*>(command); state && state->HasLearned())
      returns.push_back({state, {std::nullopt, state->KeepValues().first}});
  for (const Step& step : std::views::reverse(s_steps))
    if (step->_place >= place) std::ranges::copy(GetReturns(step, true), std::back_inserter(returns));
  return Refuse(place, returns);
}

bool ZolUndoSteps::TellCommands()
{
  if (!std::exchange(s_turn.isRestored, false)) return false;
  const Restoring restoring;
  for (const ZolVar<ZolCommand> command : ZolRunningCommands::GetAll())
    if (auto* const state = dynamic_cast<ZolStateCommand*>(command.operator->())) state->TellRestored();
  return true;
}

// Refused moves are only remembered in s_drag and reported once, when the drag ends; EndTurn must
// therefore call it before it empties s_drag.
static void TellRefusal()
{
  if (s_turn.mouse == ZolEngine::Moves)
    s_drag.isRefused |= s_turn.isRefused;
  else if (s_turn.isRefused || (s_drag.isRefused && s_turn.mouse == ZolEngine::EndsDrag))
    TellLocked();
}

void ZolUndoSteps::EndTurn()
{
  TellRefusal();
  const bool changed = s_open.HasAnySince(s_turn.place);
  if (const Step named = GetNamed()) {
    named->_changes.Add(std::exchange(s_open, {}));
    KeepLearned(named, ZolRunningCommands::GetActive());
  } else if (changed && s_turn.mouse != ZolEngine::Moves && !s_turn.undoes) {
    for (const ZolBaseUnknown_WR& accepted : s_turn.accepted) {
      const ZolVar<ZolDialogAgent> agent = accepted.Get();
      ZolCommand* const command = agent ? ZolStateCommand::GetRunningOwner(agent) : nullptr;
      if (!command) continue;
      SealOwn(command, agent->GetUndoTitle());
      break;
    }
  }
  ForgetEmptySteps();
  if (s_turn.mouse == ZolEngine::EndsDrag && !ZolRunningCommands::GetActive())
    SealOpen(ZolPlainSelection::GetMoveTitle());
  if (s_turn.mouse == ZolEngine::EndsDrag || s_turn.mouse == ZolEngine::EndsClick)
    s_act = nullptr, s_drag = {};
  if (s_turn.mouse == ZolEngine::Moves)
    s_drag.isUndone = false;
  else
    s_acted = s_nextPlace;
  std::vector<Undone> hidden;  // objects may die at the end
  if (!ZolRunningCommands::GetActive()) {
    s_foreign.clear();
    // What a newer step hides cannot come back any more: only a command takes its steps back.
    const auto redoable = s_undone.end() - CountRedoable();
    // The redoable ones stand at the back: of five with two redoable, the first three go.
    hidden.assign(std::make_move_iterator(s_undone.begin()), std::make_move_iterator(redoable));
    s_undone.erase(s_undone.begin(), redoable);
  }
  // Emptied before `ended` and `hidden` die, so destructors that look at s_turn find no turn.
  const Turn ended = std::exchange(s_turn, {});
}

void ZolUndoSteps::BeginPress()
{
  ZolCommand* const command = ZolRunningCommands::GetActive();
  // With s_acted at 20, open changes that start at 15 are sealed for the active command, while
  // those that start at 22 stay open.
  const bool hasActed = !s_open.IsEmpty() && s_open.GetFirstPlace() < s_acted;
  if (command && hasActed) SealOwn(command, "");
}

void ZolUndoSteps::BeginDrag() { s_drag = {.isUnderWay = true, .pressed = s_act}; }
