/*
 * Turns recorded changes into undo steps. Record numbers a change with the next place and adds it
 * to the open part; sealing moves that part into a new step, which takes its number from the same
 * counter, so comparing places tells the order. SealTransition does this for fired transitions and
 * also stores the command's values before and after, Collect regroups what is already sealed, and
 * ForgetEmptySteps drops steps without effect. All of it works on the shared state in
 * ZolUndoState.
 */
#include "ZolUndoSteps.h"

#include <algorithm>
#include <ranges>

#include "ZolJournal.h"
#include "ZolMsgCatalog.h"
#include "ZolUndoState.h"

using namespace ZolUndoState;

// ---- recording

bool ZolUndoSteps::IsRecording() { return ZolEngine::IsInTurn() && !s_restoring; }

void ZolUndoSteps::Record(ZolBaseUnknown* object, std::shared_ptr<ZolChange> change)
{
  // What changes while an undo or redo restores the model must stay out of the journal, or taking
  // something back would record new changes.
  if (!IsRecording()) return;
  if (object) ZolJournal::NoteLock(object);
  s_open.Add({s_nextPlace++, object, std::move(change)});
}

void ZolUndoSteps::Record(ZolCommandGlobalUndo* change)
{
  if (!change) return;
  const ZolVar<ZolCommandGlobalUndo> kept = change;
  // Both callbacks hold a reference, so the change, whose destructor frees the data, lives at
  // least as long as its journal entry.
  Record(nullptr, std::make_shared<ZolDeed>([kept] { kept->Undo(); }, [kept] { kept->Redo(); }));
}

int ZolUndoSteps::GetPlace() { return s_nextPlace; }

int ZolUndoSteps::GetOpenPlace() { return s_open.IsEmpty() ? -1 : s_open.GetFirstPlace(); }

bool ZolUndoSteps::HasChanged(const ZolBaseUnknown* object, int place)
{
  return s_open.Concerns(object, place) || std::ranges::any_of(s_steps, [&](const Step& step) {
           return step->_changes.Concerns(object, place);
         });
}

// ---- steps

bool ZolUndoSteps::ChangesNothing(const ZolUndoRequest* step)
{
  return step->_changes.IsEmpty() || (s_open.IsEmpty() && IsNewest(step) && step->_changes.IsWithoutEffect());
}

/** An undo that changed nothing would look like a fault. What only leads a command back belongs to that command. */
void ZolUndoSteps::ForgetEmptySteps()
{
  const bool isOver = s_turn.mouse != ZolEngine::Moves && s_open.IsWithoutEffect();
  const ZolChangeList forgotten =
      isOver ? std::exchange(s_open, {}) : ZolChangeList();  // objects may die at the end
  const auto findLed = [](const Step& step) -> ZolCommand* {
    for (const ZolUndoRequest::Fired& fired : step->_fired) {
      const ZolDiaAction* const action = fired.transition ? fired.transition->GetAction() : nullptr;
      if (fired.before == fired.after && !(action && action->HasUndoMethods())) continue;
      const ZolVar<ZolStateCommand> command = fired.command.Get();
      return ZolStateCommand::GetRunningOwner(command);
    }
    return nullptr;
  };
  const auto isEmpty = [&findLed](const Step& step) {
    if (step->_place < s_turn.place || step->_owner || !ChangesNothing(step)) return false;
    // An empty step that led a running command gets that command as owner and stays; when findLed
    // returns null, it goes.
    return !(step->_owner = findLed(step));
  };
  // Newest first: ChangesNothing looks for changes that cancel out only in the newest step, so
  // dropping one lets the step before it be tested.
  EraseFromNewest(s_steps, isEmpty);
}

int ZolUndoSteps::CountRedoable()
{
  const auto hides = [](const ZolUndoRequest* step, const Undone& undone) {
    // With undone.place 9, an empty step sealed at 9 hides nothing; one that holds a change at 9
    // and is sealed at 10 does.
    return step && (step->_place > undone.place || step->_changes.HasAnySince(undone.place));
  };
  const ZolUndoRequest* newest = GetNewest();
  int count = 0;
  for (const Undone& undone : std::views::reverse(s_undone)) {
    if (hides(newest, undone)) break;
    if (undone.step) newest = undone.step;
    ++count;
  }
  return count;
}

/** Puts a new step of all that is open behind the others. */
static ZolUndoRequest* Push(Step step, ZolChangeList& changes)
{
  changes.Add(std::exchange(s_open, {}));
  s_steps.push_back(step);
  return step;
}

ZolUndoRequest* ZolUndoSteps::SealNamed(const ZolUnicodeString& title)
{
  const Step step = ZolTake(new ZolUndoRequest(title, s_nextPlace++, nullptr));
  // Such a step never enters the list and takes no changes; the extra reference keeps it valid for
  // the caller once `step` is out of scope.
  if (!IsRecording()) {
    step->AddRef();
    ZolCleaner::DeleteOnTransactionEnd(step);
    return step;
  }
  s_turn.named = step;
  return Push(step, step->_changes);
}

ZolUnicodeString ZolUndoSteps::GetTitleOf(ZolCommand* command)
{
  const auto* const agent = dynamic_cast<const ZolDialogAgent*>(command);
  if (agent && !agent->GetUndoTitle().IsEmpty()) return agent->GetUndoTitle();
  const ZolString catalog = command->GetResourceFilename(0), name = command->GetName();
  return ZolMsgCatalog::BuildMessage(catalog.IsEmpty() ? name : catalog, "UndoTitle", nullptr, 0, name);
}

ZolUndoRequest* ZolUndoSteps::MakeOwn(ZolCommand* command, const ZolUnicodeString& title)
{
  const Step step =
      ZolTake(new ZolUndoRequest(title.IsEmpty() ? GetTitleOf(command) : title, s_nextPlace++, command));
  step->_turn = s_turn.place;
  return Push(step, step->_changes);
}

void ZolUndoSteps::SealOwn(ZolCommand* command, const ZolUnicodeString& title)
{
  KeepLearned(MakeOwn(command, title), command);
}

/** What the command has found out without a transition goes back with the step too. */
void ZolUndoSteps::KeepLearned(ZolUndoRequest* step, ZolCommand* command)
{
  auto* const state = dynamic_cast<ZolStateCommand*>(command);
  if (!state || !state->HasLearned()) return;
  const auto [before, after] = state->KeepValues();
  step->_fired.push_back({state, nullptr, before, after});
}

void ZolUndoSteps::SealOpen(const ZolUnicodeString& title)
{
  if (s_open.IsEmpty() || GetNamed()) return;
  const Step step = ZolTake(new ZolUndoRequest(title, s_nextPlace++, nullptr));
  Push(step, step->_changes);
}

void ZolUndoSteps::SealTransition(ZolStateCommand* command, ZolDialogTransition* transition,
                                  ZolDialogAgent* valued, int place, const ZolStateCommand::Values& steps)
{
  ZolDiaAction* const action = transition->GetAction();
  const bool changed = s_open.HasAnySince(place);
  if (action && action->IsNoUndo()) {
    if (!changed) command->KeepValues(transition);
    return;
  }
  const Step named = GetNamed();
  if (!named) {
    if (s_turn.mouse == ZolEngine::Moves || s_turn.undoes) return;
    ZolCommand* const owner = ZolStateCommand::GetRunningOwner(command);
    if (!owner) return;
    // Further transitions of the same act join its step, but only while that is still the newest
    // and has the same owner.
    if (s_act && s_act == GetNewest() && s_act->_owner == owner) {
      s_act->_changes.Add(std::exchange(s_open, {}));
    } else {
      const bool counts = changed || (action && action->HasUndoMethods());
      // What was selected when it started is where it begins.
      const bool begins = command->GetStartPlace() >= s_turn.place;
      // A transition that changes nothing and has no undo methods gets no step if the command
      // started in this turn or has learned nothing; it waits in `passed` for the next step.
      if (!counts && (begins || !command->HasLearned(transition))) {
        const auto [before, after] = command->KeepValues(transition);
        s_turn.passed.push_back({command, transition, before, after});
        return;
      }
      s_act = MakeOwn(owner, valued ? valued->GetUndoTitle() : "");
    }
  }
  const Step& step = named ? named : s_act;
  // Those passed over go in first, so that _fired keeps the order of firing.
  std::ranges::move(std::exchange(s_turn.passed, {}), std::back_inserter(step->_fired));
  const auto [before, after] = command->KeepValues(transition);
  step->_fired.push_back({command, transition, before, after, steps});
  if (step->_owner) KeepLearned(step, step->_owner);
}

void ZolUndoSteps::Collect(ZolUndoRequest* request, int place)
{
  const auto self = std::find(s_steps.begin(), s_steps.end(), request);
  if (self == s_steps.end()) return;  // already taken back
  const Step kept = *self;
  // Taken out first, so that the loop below cannot strip the request of its own changes.
  s_steps.erase(self);
  std::erase_if(s_steps, [&](const Step& step) {
    // With place 5, a step with changes 3, 4 and 6 gives up 6 and stays; one with only 6 is
    // emptied and goes.
    ZolChangeList taken = step->_changes.TakeSince(place);
    if (taken.IsEmpty()) return false;
    kept->_changes.Add(std::move(taken));
    return step->_changes.IsEmpty();
  });
  kept->_changes.Add(s_open.TakeSince(place));
  kept->_changes.SortByPlace();
  kept->_place = s_nextPlace++;  // it is the last one now
  s_steps.push_back(kept);
  s_turn.named = kept;
}

bool ZolUndoSteps::IsNewest(const ZolUndoRequest* request) { return request && GetNewest() == request; }
