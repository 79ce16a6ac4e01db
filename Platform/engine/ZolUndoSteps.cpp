#include "ZolUndoSteps.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <ranges>
#include <set>
#include <unordered_set>

#include "ZolAfrUndoServices.h"
#include "ZolEngine.h"
#include "ZolJournal.h"
#include "ZolMsgCatalog.h"
#include "ZolPlainSelection.h"
#include "ZolRunningCommands.h"
#include "ZolScopedValue.h"
#include "ZolStateCommand.h"

namespace {

typedef ZolVar<ZolUndoRequest> Step;
typedef std::vector<ZolUndoSteps::Change> Changes;

/** What one undo took back: a step, with what was open behind it, or what was open alone. */
struct Undone {
  Step step;
  Changes open;
};

std::vector<Step> s_steps;
Changes s_open;
const Changes s_nothing;
std::vector<Undone> s_undone;
int s_nextPlace = 1;
bool s_restoring = false;
void (*s_restoredHook)(ZolBaseUnknown*) = nullptr;
bool s_changesLocked = false;
bool (*s_isLocked)(ZolBaseUnknown*) = nullptr;
void (*s_tellLocked)() = nullptr;

/** Something that only its author can take back. */
class Deed : public ZolChange {
public:
  Deed(std::function<void()> undo, std::function<void()> redo)
      : _undo(std::move(undo)), _redo(std::move(redo))
  {}
  void Undo() override { _undo(); }
  void Redo() override { _redo(); }

private:
  const std::function<void()> _undo, _redo;
};

struct Turn {
  int mouse = ZolEngine::NoMove;
  int place = 0;           // where the journal was when it began
  int commandsPlace = 0;   // where it was when the commands had their say
  bool isForeign = false;  // they have it not yet
  bool undoes = false;     // an undo or redo by the user
  Step named;              // the last named step made in it takes what it still changes
  std::vector<ZolBaseUnknown_WR> accepted;
  std::vector<int> trespasses;  // the places where something locked was changed
  std::vector<Undone> undone;   // what could be redone before it
  bool isRefused = false;       // some of it, so that the user is to be told
};
Turn s_turn;
/** From where to where in the journal the application itself has changed something. */
std::vector<std::pair<int, int>> s_foreign;
/** Where the journal was at the end of the last turn that was no move. What is open behind it only follows the mouse. */
int s_acted = 0;
/** The step of the running command's transitions in this act of the user: a press, and what he does until he has
 * released the button, are one act. */
Step s_act;
/** The user drags something, and his press may have made a step. */
struct Drag {
  bool isUnderWay = false;
  bool isUndone = false;  // and he has not moved the mouse since
  Step pressed;
  bool isRefused = false;  // nobody reads a message while he drags: he is told when he lets go
};
Drag s_drag;

/** Takes the changes behind a place out of a list. */
Changes TakeSince(Changes& changes, int place)
{
  const auto first = std::find_if(changes.begin(), changes.end(),
                                  [place](const auto& change) { return change.place >= place; });
  Changes taken(std::make_move_iterator(first), std::make_move_iterator(changes.end()));
  changes.erase(first, changes.end());
  return taken;
}

void Append(Changes& to, Changes from)
{
  to.insert(to.end(), std::make_move_iterator(from.begin()), std::make_move_iterator(from.end()));
}

void SortByPlace(Changes& changes)
{
  std::sort(changes.begin(), changes.end(), [](const auto& a, const auto& b) { return a.place < b.place; });
}

/** Each object concerned hears once of it, when everything is restored. */
void TellRestored(std::initializer_list<const Changes*> restored)
{
  if (!s_restoredHook) return;
  std::unordered_set<const ZolBaseUnknown*> told;
  for (const Changes* changes : restored) {
    for (const auto& change : *changes) {
      const ZolBaseUnknown* const object = change.object ? change.object->GetImpl() : nullptr;
      if (object && told.insert(object).second) s_restoredHook(change.object);
    }
  }
}

unsigned s_changeCount = 0;

void TakeBackAll(const Changes& changes)
{
  s_changeCount += changes.size();
  for (const auto& change : std::views::reverse(changes)) change.change->Undo();
}

void BringBackAll(const Changes& changes)
{
  s_changeCount += changes.size();
  for (const auto& change : changes) change.change->Redo();
}

/** What was changed, of which object. */
typedef std::pair<const ZolBaseUnknown*, const void*> Subject;

Subject GetSubject(const ZolUndoSteps::Change& change)
{
  return {change.object ? change.object->GetImpl() : nullptr, change.change->GetSubject()};
}

/** An undo would change nothing: all is again as it was. */
bool IsWithoutEffect(const Changes& changes)
{
  std::set<Subject> known;
  std::set<const ZolBaseUnknown*> gone;
  for (const auto& change : changes) {
    const Subject subject = GetSubject(change);
    if (!subject.second) return false;
    if (!known.insert(subject).second || change.change->IsBack()) continue;
    if (subject.second == subject.first || !change.object->IsNull()) return false;
    gone.insert(subject.first);
  }
  // It does not count how something was that has come and gone again.
  return std::ranges::all_of(gone, [&known](auto* object) { return known.contains({object, object}); });
}

template <class Notification>
void Tell()
{
  Notification notification;
  ZolAfrGetUIUndoRedoCallbackManager()->DispatchCallbacks(&notification, nullptr);
}

}  // namespace

// ---- recording

bool ZolUndoSteps::IsRecording() { return ZolEngine::IsInTurn() && !s_restoring; }

void ZolUndoSteps::Record(ZolBaseUnknown* object, std::shared_ptr<ZolChange> change)
{
  if (!IsRecording()) return;
  if (object) ZolJournal::NoteLock(object);
  s_open.push_back({s_nextPlace++, object, std::move(change)});
}

void ZolUndoSteps::Record(ZolCommandGlobalUndo* change)
{
  if (!change) return;
  const ZolVar<ZolCommandGlobalUndo> kept = change;
  Record(nullptr, std::make_shared<Deed>([kept] { kept->Undo(); }, [kept] { kept->Redo(); }));
}

int ZolUndoSteps::GetPlace() { return s_nextPlace; }

int ZolUndoSteps::GetOpenPlace() { return s_open.empty() ? -1 : s_open.front().place; }

bool ZolUndoSteps::HasChanged(const ZolBaseUnknown* object, int place)
{
  const auto isIn = [&](const Changes& changes) {
    return std::ranges::any_of(changes, [&](const Change& change) {
      return change.place >= place && change.object && change.object->GetImpl() == object;
    });
  };
  return isIn(s_open) || std::ranges::any_of(s_steps, [&](const Step& step) { return isIn(step->_changes); });
}

void ZolJournal::Record(ZolBaseUnknown* object, std::shared_ptr<ZolChange> change)
{
  ++s_changeCount;
  ZOL_ENSURE_PTR(object && change);
  ZolUndoSteps::Record(object, std::move(change));
}

void ZolJournal::Record(ZolBaseUnknown* object, std::function<void()> undo, std::function<void()> redo)
{
  ZOL_ENSURE_TRUE(undo && redo);
  Record(object, std::make_shared<Deed>(std::move(undo), std::move(redo)));
}

void ZolJournal::ChangeUnrecorded(const std::function<void()>& change)
{
  const ZolScopedValue restoring(s_restoring, true);
  change();
}

void ZolJournal::NoteLock(ZolBaseUnknown* object)
{
  if (IsRecording() && s_isLocked && !s_changesLocked && s_isLocked(object))
    s_turn.trespasses.push_back(s_nextPlace);
}

void ZolJournal::ChangeEvenLocked(const std::function<void()>& change)
{
  const ZolScopedValue changesLocked(s_changesLocked, true);
  change();
}

void ZolJournal::SetLock(bool (*isLocked)(ZolBaseUnknown*), void (*tell)())
{
  s_isLocked = isLocked;
  s_tellLocked = tell;
}

void ZolJournal::SetRestoredHook(void (*hook)(ZolBaseUnknown*)) { s_restoredHook = hook; }

unsigned ZolJournal::GetChangeCount() { return s_changeCount; }

bool ZolJournal::IsRecording() { return ZolUndoSteps::IsRecording(); }

bool ZolJournal::HasOpenChanges() { return !IsWithoutEffect(s_open); }

// ---- a turn

void ZolUndoSteps::BeginTurn(int mouse)
{
  const bool isRefused = RefuseTurn();  // one that an exception has interrupted
  s_turn = {};
  s_turn.mouse = mouse;
  s_turn.place = s_turn.commandsPlace = ++s_nextPlace;
  s_turn.isForeign = true;
  s_turn.isRefused = isRefused;
  if (mouse == ZolEngine::NoMove) s_act = nullptr;
}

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

/** What was changed since is as it was. */
static void ForgetTrespasses(int place)
{
  std::erase_if(s_turn.trespasses, [place](int trespass) { return trespass >= place; });
}

bool ZolUndoSteps::Refuse(int place)
{
  if (s_turn.trespasses.empty() || s_turn.trespasses.back() < place) return false;
  TakeBack(place);
  RecallUndone();
  s_turn.isRefused = true;
  return true;
}

/** The commands too go back to where they stood before. One that ends because of what the application does takes nothing of
 * that back. */
bool ZolUndoSteps::RefuseTurn()
{
  if (s_turn.trespasses.empty()) return false;
  const bool isByCommand = s_turn.trespasses.front() >= s_turn.commandsPlace;
  const int place = isByCommand ? s_turn.commandsPlace : s_turn.place;
  std::vector<Return> returns;
  for (ZolCommand* command : ZolRunningCommands::GetAll())  // what they have learned without a transition
    if (auto* const state = dynamic_cast<ZolStateCommand*>(command); state && state->HasLearned())
      returns.push_back({state, {std::nullopt, state->KeepValues().first}});
  for (const Step& step : std::views::reverse(s_steps))
    if (step->_place >= place) std::ranges::copy(GetReturns(step, true), std::back_inserter(returns));

  for (const auto& [command, position] : returns) command->PrepareFor(position);
  Refuse(place);
  for (const auto& [command, position] : returns) command->ReturnTo(position);
  for (const auto& [command, position] : returns) command->Reappear();
  return true;
}

static void TellRefusal()
{
  if (s_turn.mouse == ZolEngine::Moves)
    s_drag.isRefused |= s_turn.isRefused;
  else if (s_turn.isRefused || (s_drag.isRefused && s_turn.mouse == ZolEngine::EndsDrag))
    s_tellLocked();
}

void ZolUndoSteps::EndTurn()
{
  TellRefusal();
  const bool changed = !s_open.empty() && s_open.back().place >= s_turn.place;
  if (s_turn.named) {
    Append(s_turn.named->_changes, std::exchange(s_open, {}));
    KeepLearned(s_turn.named, ZolRunningCommands::GetActive());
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
  if (!ZolRunningCommands::GetActive()) s_foreign.clear();
  const Turn ended = std::exchange(s_turn, {});  // objects may die here
}

void ZolUndoSteps::BeginDrag() { s_drag = {.isUnderWay = true, .pressed = s_act}; }

// ---- steps

/** An undo that changed nothing would look like a fault. What only leads a command back belongs to that command. */
void ZolUndoSteps::ForgetEmptySteps()
{
  const bool isOver = s_turn.mouse != ZolEngine::Moves && IsWithoutEffect(s_open);
  const Changes forgotten = isOver ? std::exchange(s_open, {}) : Changes();  // objects may die at the end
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
    if (step->_place < s_turn.place || step->_owner || !IsWithoutEffect(step->_changes)) return false;
    return !(step->_owner = findLed(step));
  };
  if (std::erase_if(s_steps, isEmpty)) RecallUndone();
}

/** A turn that has left no step takes nothing away that can be redone. */
void ZolUndoSteps::RecallUndone()
{
  const bool hasStep = !s_steps.empty() && s_steps.back()->_place >= s_turn.place;
  if (!hasStep && !s_turn.undone.empty()) s_undone = std::exchange(s_turn.undone, {});
}

/** Behind a new step nothing can be redone, unless its turn is refused. */
static void ForgetUndone()
{
  const auto forgotten = std::exchange(s_undone, {});  // objects may die here
  if (s_turn.undone.empty()) s_turn.undone = forgotten;
}

/** Puts a new step of all that is open behind the others. */
static ZolUndoRequest* Push(Step step, Changes& changes)
{
  Append(changes, std::exchange(s_open, {}));
  s_steps.push_back(step);
  ForgetUndone();
  return step;
}

ZolUndoRequest* ZolUndoSteps::SealNamed(const ZolUnicodeString& title)
{
  const Step step = ZolTake(new ZolUndoRequest(title, s_nextPlace++, nullptr));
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
  s_turn.named = nullptr;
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
  if (s_open.empty() || s_turn.named) return;
  const Step step = ZolTake(new ZolUndoRequest(title, s_nextPlace++, nullptr));
  Push(step, step->_changes);
}

void ZolUndoSteps::SealTransition(ZolStateCommand* command, ZolDialogTransition* transition,
                                  ZolDialogAgent* valued, int place)
{
  ZolDiaAction* const action = transition->GetAction();
  const bool changed = !s_open.empty() && s_open.back().place >= place;
  if (action && action->IsNoUndo()) {
    if (!changed) command->KeepValues(transition);
    return;
  }
  if (!s_turn.named) {
    if (s_turn.mouse == ZolEngine::Moves || s_turn.undoes) return;
    ZolCommand* const owner = ZolStateCommand::GetRunningOwner(command);
    if (!owner) return;
    if (s_act && s_act->_owner == owner && !s_steps.empty() && s_steps.back() == s_act) {
      Append(s_act->_changes, std::exchange(s_open, {}));
    } else {
      const bool counts = changed || (action && action->HasUndoMethods());
      if (!counts && !command->HasLearned(transition)) return;
      // What was selected when it started is where it begins.
      const bool begins = command->GetStartPlace() >= s_turn.place;
      if (!counts && begins) return void(command->KeepValues(transition));
      s_act = MakeOwn(owner, valued ? valued->GetUndoTitle() : "");
    }
  }
  const Step& step = s_turn.named ? s_turn.named : s_act;
  const auto [before, after] = command->KeepValues(transition);
  step->_fired.push_back({command, transition, before, after});
  if (step->_owner) KeepLearned(step, step->_owner);
}

void ZolUndoSteps::Collect(ZolUndoRequest* request, int place)
{
  const auto self = std::find(s_steps.begin(), s_steps.end(), request);
  if (self == s_steps.end()) return;  // already taken back
  const Step kept = *self;
  s_steps.erase(self);
  std::erase_if(s_steps, [&](const Step& step) {
    Changes taken = TakeSince(step->_changes, place);
    if (taken.empty()) return false;
    Append(kept->_changes, std::move(taken));
    return step->_changes.empty();
  });
  Append(kept->_changes, TakeSince(s_open, place));
  SortByPlace(kept->_changes);
  kept->_place = s_nextPlace++;  // it is the last one now
  s_steps.push_back(kept);
  s_turn.named = kept;
  ForgetUndone();
}

bool ZolUndoSteps::IsNewest(const ZolUndoRequest* request)
{
  return !s_steps.empty() && s_steps.back() == request;
}

// ---- the end of a command

/** The application itself has changed it. */
static bool IsForeign(const ZolUndoSteps::Change& change)
{
  const auto next = std::ranges::upper_bound(s_foreign, change.place, {}, &std::pair<int, int>::first);
  return next != s_foreign.begin() && change.place < std::prev(next)->second;
}

void ZolUndoSteps::KeepRun(ZolCommand* command, int place)
{
  const auto isOwn = [place](const Change& change) { return change.place >= place && !IsForeign(change); };
  if (!s_turn.named && std::ranges::any_of(s_open, isOwn)) SealOwn(command, "");

  const auto forgetStates = [command](const Step& step) {
    std::erase_if(step->_fired, [command](const auto& fired) {
      const ZolVar<ZolDialogAgent> agent = fired.command.Get();
      return !agent || ZolStateCommand::GetRunningOwner(agent) == command;
    });
  };
  // Older steps know nothing of it; the last of them may have been named in the turn in which it started.
  auto first = std::find_if(s_steps.rbegin(), s_steps.rend(), [place](const Step& step) {
                 return step->_place < place;
               }).base();
  if (first != s_steps.begin()) --first;
  const std::vector<Step> since(first, s_steps.end());
  s_steps.erase(first, s_steps.end());
  for (const Step& step : since) forgetStates(step);

  bool afterOwn = false;
  for (const Step& step : since) {
    const bool own = step->_owner == command;
    if (own && afterOwn) {
      Append(s_steps.back()->_changes, std::move(step->_changes));
    } else {
      s_steps.push_back(step);
      afterOwn = own;
    }
  }
  std::erase_if(s_steps, [command](const Step& step) {
    return step->_owner == command && IsWithoutEffect(step->_changes);
  });
  for (const Step& step : since)
    if (step->_owner == command) step->_title = GetTitleOf(command), step->_owner = nullptr;

  for (std::vector<Undone>* const list : {&s_undone, &s_turn.undone}) {
    for (const Undone& undone : *list)
      if (undone.step) forgetStates(undone.step);
    // What was undone before an own step lies behind it and cannot come back without it.
    const auto lastOwn = std::find_if(list->rbegin(), list->rend(), [command](const Undone& undone) {
      return undone.step && undone.step->_owner == command;
    });
    list->erase(list->begin(), lastOwn.base());
  }
}

std::vector<ZolUndoSteps::Change> ZolUndoSteps::Withdraw(int place)
{
  ForgetTrespasses(place);
  Changes taken = TakeSince(s_open, place), openBefore;
  std::erase_if(s_steps, [&](const Step& step) {
    Append(taken, TakeSince(step->_changes, place));
    if (step->_place < place) return false;
    if (s_turn.named == step) s_turn.named = nullptr;
    Append(openBefore, std::move(step->_changes));
    return true;
  });
  Append(openBefore, std::exchange(s_open, {}));
  SortByPlace(openBefore);
  s_open = std::move(openBefore);
  for (std::vector<Undone>* const list : {&s_undone, &s_turn.undone})
    std::erase_if(*list, [place](Undone& undone) {
      TakeSince(undone.open, place);
      return undone.step ? undone.step->_place >= place : undone.open.empty();
    });

  SortByPlace(taken);
  return taken;
}

void ZolUndoSteps::TakeBack(int place)
{
  const Changes taken = Withdraw(place);
  const ZolScopedValue restoring(s_restoring, true);
  TakeBackAll(taken);
  TellRestored({&taken});
}

static bool IsThere(const ZolUndoSteps::Change& change) { return change.object && !change.object->IsNull(); }

/** Takes all of it back, and does again what the application did. Where both have had a hand in the same thing, and nobody
 * can tell their parts, the element stays as it was before the command. Answers what was done again. */
static Changes TakeBackOwn(const Changes& changes)
{
  struct Foreign {
    const ZolUndoSteps::Change& change;
    bool wasThere, isThere;
  };
  std::vector<Foreign> foreign;
  std::set<Subject> own;
  for (const auto& change : std::views::reverse(changes)) {
    const bool isThere = IsThere(change);
    change.change->Undo();
    if (IsForeign(change))
      foreign.push_back({change, IsThere(change), isThere});
    else
      own.insert(GetSubject(change));
  }
  std::unordered_set<const ZolBaseUnknown*> entangled;
  for (const auto& [change, wasThere, isThere] : foreign)
    if (wasThere == isThere && !change.change->IsWhole() && own.contains(GetSubject(change)))
      entangled.insert(GetSubject(change).first);

  Changes kept;
  for (const auto& [change, wasThere, isThere] : std::views::reverse(foreign)) {
    if (IsThere(change) != wasThere) continue;
    if (wasThere == isThere && entangled.contains(GetSubject(change).first)) continue;
    change.change->Repeat();
    if (IsThere(change) == isThere)
      kept.push_back(change);
    else
      change.change->Undo();
  }
  return kept;
}

void ZolUndoSteps::TakeBackRun(int place)
{
  std::map<int, Step> steps;  // of the application
  for (const Step& step : s_steps)
    for (const Change& change : step->_changes)
      if (!step->_owner && IsForeign(change)) steps[change.place] = step;
  const Changes taken = Withdraw(place);
  const bool hadOpen = !s_open.empty();

  const ZolScopedValue restoring(s_restoring, true);
  ++s_changeCount;
  for (const Change& change : TakeBackOwn(taken)) {
    const Step step = hadOpen ? nullptr : steps[change.place];
    if (step && step->_place >= place && (s_steps.empty() || s_steps.back() != step)) {
      step->_changes = std::exchange(s_open, {});  // what came before it
      step->_fired.clear();
      s_steps.push_back(step);
    }
    (step ? step->_changes : s_open).push_back(change);
  }
  TellRestored({&taken});
}

// ---- the user

/** Own steps belong to their command as long as it runs: only the active one's can be undone or redone. */
static bool IsOutOfReach(const ZolCommand* owner)
{
  return owner && owner != ZolRunningCommands::GetActive();
}

/** The actions of the transitions that came with a step, in the order in which they are met. */
std::vector<const ZolDiaAction*> ZolUndoSteps::GetActions(const ZolUndoRequest* step, bool undoes)
{
  std::vector<const ZolDiaAction*> actions;
  if (!step) return actions;
  for (const ZolUndoRequest::Fired& fired : step->_fired)
    if (fired.command.Get() && fired.transition && fired.transition->GetAction())
      actions.push_back(fired.transition->GetAction());
  if (undoes) std::reverse(actions.begin(), actions.end());
  return actions;
}

/** Where the commands stood before the step, or behind it, in the order in which they go there. */
std::vector<ZolUndoSteps::Return> ZolUndoSteps::GetReturns(const ZolUndoRequest* step, bool undoes)
{
  std::vector<Return> returns;
  if (!step) return returns;
  for (const ZolUndoRequest::Fired& fired : step->_fired) {
    const ZolVar<ZolStateCommand> command = fired.command.Get();
    if (!command) continue;
    ZolStateCommand::Position position{std::nullopt, undoes ? fired.before : fired.after};
    if (const ZolDialogTransition* const transition = fired.transition)
      position.state = undoes ? transition->GetInitialState() : transition->GetFinalState();
    returns.push_back({command, position});
  }
  if (undoes) std::reverse(returns.begin(), returns.end());
  return returns;
}

static bool IsAllowed(const std::vector<const ZolDiaAction*>& actions)
{
  return std::all_of(actions.begin(), actions.end(), [](const ZolDiaAction* action) {
    return !action->GetUndoCheck() || action->GetUndoCheck()->IsTrue({});
  });
}

static void CallMethods(const std::vector<const ZolDiaAction*>& actions, ZolDiaAction::Moment moment)
{
  for (const ZolDiaAction* action : actions)
    if (!action->Execute(moment, {})) ZolSysLogError("An undo or redo method has failed");
}

void ZolUndoSteps::ForgetLostSteps()
{
  std::erase_if(s_steps, [](const Step& step) {
    return step->_changes.empty() && !step->_fired.empty() &&
           std::ranges::none_of(step->_fired,
                                [](const auto& fired) { return fired.command.Get() != nullptr; });
  });
}

bool ZolUndoSteps::Undo()
{
  if (ZolStateCommand::WithdrawQuestion()) return true;
  ForgetLostSteps();
  Step step = s_steps.empty() ? nullptr : s_steps.back();
  const bool onlyFollows = !s_open.empty() && s_open.front().place >= s_acted;
  const bool takesOpen = step && (step->_owner || onlyFollows) && !IsOutOfReach(step->_owner);
  const bool isDragged = s_drag.isUnderWay && !s_drag.isUndone && (!step || step != s_drag.pressed);
  if (isDragged || (!s_open.empty() && !takesOpen)) step = nullptr;
  // One that only shows where something would go hears of the undo, and begins again.
  const bool onlyShows = isDragged && s_open.empty();
  if (step ? IsOutOfReach(step->_owner) : s_open.empty() && !onlyShows) return false;

  s_turn.undoes = true;
  const ZolScopedValue restoring(s_restoring, true);
  Tell<ZolBeforeUndoNotif>();
  if (onlyShows) {
    s_drag.isUndone = true;
    Tell<ZolAfterUndoNotif>();
    return true;
  }
  const std::vector<const ZolDiaAction*> actions = GetActions(step, true);
  const bool allowed = IsAllowed(actions);
  if (allowed) {
    CallMethods(actions, ZolDiaAction::BeforeUndo);
    const std::vector<Return> returns = GetReturns(step, true);
    for (const auto& [command, position] : returns) command->PrepareFor(position);
    const Changes& open = s_undone.emplace_back(Undone{step, std::exchange(s_open, {})}).open;
    const Changes& sealed = step ? step->_changes : s_nothing;
    if (step) std::erase(s_steps, step);
    TakeBackAll(open);
    TakeBackAll(sealed);
    TellRestored({&sealed, &open});
    for (const auto& [command, position] : returns) command->ReturnTo(position);
    CallMethods(actions, ZolDiaAction::AfterUndo);
    for (const auto& [command, position] : returns) command->Reappear();
  }
  Tell<ZolAfterUndoNotif>();
  return allowed;
}

bool ZolUndoSteps::Redo()
{
  ZolStateCommand::WithdrawQuestion();
  if (s_undone.empty()) return false;
  const Step step = s_undone.back().step;
  if (step && IsOutOfReach(step->_owner)) return false;

  s_turn.undoes = true;
  const ZolScopedValue restoring(s_restoring, true);
  Tell<ZolBeforeRedoNotif>();
  const std::vector<const ZolDiaAction*> actions = GetActions(step, false);
  const bool allowed = IsAllowed(actions);
  if (allowed) {
    CallMethods(actions, ZolDiaAction::BeforeRedo);
    const std::vector<Return> returns = GetReturns(step, false);
    for (const auto& [command, position] : returns) command->PrepareFor(position);
    const Changes lost = std::exchange(s_open, std::move(s_undone.back().open));
    const Changes& sealed = step ? step->_changes : s_nothing;
    s_undone.pop_back();
    if (step) s_steps.push_back(step);
    TakeBackAll(lost);
    BringBackAll(sealed);
    BringBackAll(s_open);
    TellRestored({&sealed, &s_open, &lost});
    for (const auto& [command, position] : returns) command->ReturnTo(position);
    CallMethods(actions, ZolDiaAction::AfterRedo);
    for (const auto& [command, position] : returns) command->Reappear();
  }
  Tell<ZolAfterRedoNotif>();
  return allowed;
}

void ZolUndoSteps::ExecuteUndo()
{
  const Changes open = std::exchange(s_open, {});
  const Step step = s_steps.empty() ? nullptr : s_steps.back();
  const Changes& sealed = step ? step->_changes : s_nothing;
  std::erase(s_steps, step);
  if (s_turn.named == step) s_turn.named = nullptr;
  if (const Changes& first = sealed.empty() ? open : sealed; !first.empty())
    ForgetTrespasses(first.front().place);
  const ZolScopedValue restoring(s_restoring, true);
  TakeBackAll(open);
  TakeBackAll(sealed);
  TellRestored({&sealed, &open});
}

void ZolUndoSteps::Clear()
{
  // Objects may die here, and look at the journal.
  const auto open = std::exchange(s_open, {});
  const auto steps = std::exchange(s_steps, {});
  const auto undone = std::exchange(s_undone, {}), undoneBefore = std::exchange(s_turn.undone, {});
  s_turn.named = s_act = nullptr;
  s_drag = {};
  s_foreign.clear();
}

/** What the user reads; many acts outside of commands name no step. */
static ZolUnicodeString GetShownTitle(const ZolUndoRequest& step)
{
  return step.GetTitle().IsEmpty() ? ZolMsgCatalog::BuildMessage("ZolUndoRequest", "UndoTitle")
                                   : step.GetTitle();
}

void ZolUndoSteps::GetTitles(ZolListValZolUnicodeString& undo, ZolListValZolUnicodeString& redo)
{
  for (auto step = s_steps.rbegin(); step != s_steps.rend(); ++step) undo.Append(GetShownTitle(**step));
  for (auto undone = s_undone.rbegin(); undone != s_undone.rend(); ++undone)
    if (undone->step) redo.Append(GetShownTitle(*undone->step));
}
