/*
 * Keeps the stack of started commands, the list of those waiting to start and the queue of those
 * to be destroyed. ChangeOne makes one move per call, an end, a start or a resume, and
 * DestroyRequested empties the destruction queue; both tell whether they did something, so that a
 * caller can repeat them until nothing is left. The last element of s_running is the active
 * command. Agents of state commands wait in the same start list but begin without entering the
 * stack. The state is file-level and has no lock.
 */
#include "ZolRunningCommands.h"

#include <algorithm>
#include <deque>
#include <unordered_map>
#include <unordered_set>

#include "ZolForAnyWindow.h"
#include "ZolFrmEditor.h"
#include "ZolGiveUp.h"
#include "ZolIDrawing.h"
#include "ZolMsgCatalog.h"
#include "ZolPlainSelection.h"
#include "ZolStateCommand.h"
#include "ZolUndoSteps.h"

namespace {

struct Running {
  ZolCommand* command;
  enum { Active, Suspended, Repeats } status;  // one that repeats itself has ended and waits for its next run
};

std::vector<ZolCommand*> s_toStart;
// Bare pointers, oldest first. Forget must take out a command that is destroyed, or the next
// search would lead to a dead object.
std::vector<Running> s_running;
std::deque<ZolCommand*> s_toDestroy;
// Spares Forget a search through the deque for a command that never asked for destruction.
std::unordered_set<const ZolCommand*> s_waiting;  // in that queue
/** Those that the user has started by the name of their class, until they begin. */
std::unordered_map<const ZolCommand*, ZolString> s_named;

auto Find(const ZolCommand* command)
{
  return std::find_if(s_running.begin(), s_running.end(),
                      [command](const Running& running) { return running.command == command; });
}

std::vector<ZolString>& GetClassesForAnyWindow()
{
  static std::vector<ZolString> classes;
  return classes;
}

/** An agent waits as long as the command for which it works. */
bool CanStart(ZolCommand* command)
{
  const auto* const agent = dynamic_cast<const ZolStateCommand*>(command);
  // An agent whose owner is not on the stack also gets end() here and is not held back; only an
  // owner marked Suspended makes it wait.
  const auto owner =
      agent && agent->IsAgent() ? Find(ZolStateCommand::GetRunningOwner(command)) : s_running.end();
  return owner == s_running.end() || owner->status != Running::Suspended;
}

/** What the user is offered has a catalog, and works on what the window shows. */
bool FindsNothing(ZolCommand* command)
{
  // Extracted, so the name counts for one start only. An empty node means that the command was not
  // created by name, and the answer is then false.
  const auto named = s_named.extract(command);
  const ZolFrmEditor* const window = command->GetEditor();
  const ZolString catalog = command->GetResourceFilename(0);
  const bool isOffered =
      named && ZolMsgCatalog().LoadMsgCatalog(catalog.IsEmpty() ? command->GetName() : catalog);
  if (!isOffered || !window) return false;
  const ZolPathElement root = window->GetRootPath(), active = window->GetUIActiveObject();
  // A class registered for any window fails only on an empty root path. Others fail when neither
  // the root path nor the active object's path holds a ZolIDrawing.
  if (std::ranges::count(GetClassesForAnyWindow(), named.mapped())) return !root.GetSize();
  return !root.FindElement(ZolIDrawing::ClassId()) && !active.FindElement(ZolIDrawing::ClassId());
}

}  // namespace

bool ZolAddCommandForAnyWindow(const char* commandClass)
{
  GetClassesForAnyWindow().push_back(commandClass);
  return true;
}

ZolCommand* ZolRunningCommands::CreateByName(const ZolString& library, const ZolString& commandClass,
                                             void* argument)
{
  auto* const command =
      ZolSysDynamicCast<ZolCommand>(ZolCreateExternalObject(library, commandClass, argument));
  // Kept by address until FindsNothing takes it or Forget drops it. A stale entry would make a
  // later command at the same address pass for one that the user started.
  if (command) s_named[command] = commandClass;
  return command;
}

void ZolRunningCommands::AddStart(ZolCommand* command)
{
  // A repeated request keeps its first place in the line.
  if (std::find(s_toStart.begin(), s_toStart.end(), command) == s_toStart.end()) s_toStart.push_back(command);
}

void ZolRunningCommands::RemoveStart(ZolCommand* command) { std::erase(s_toStart, command); }

void ZolRunningCommands::AddDestruction(ZolCommand* command)
{
  s_toDestroy.push_back(command);
  s_waiting.insert(command);
}

void ZolRunningCommands::Forget(ZolCommand* command)
{
  RemoveStart(command);
  s_named.erase(command);
  if (s_waiting.erase(command)) std::erase(s_toDestroy, command);
  if (!IsRunning(command)) return;
  // Taken off directly and not through End, which would call EndRun on an object that is being
  // destroyed.
  ZolUndoSteps::KeepRun(command, command->_startPlace);
  s_running.erase(Find(command));
}

int ZolRunningCommands::GetStartModeOfNewCommand() { return s_running.empty() || ByUser::s_depth ? 0 : 3; }

void ZolRunningCommands::Note(ZolStatusChangeRC status)
{
  if (status != ZolStatusChangeDone) ZolCheckFailed("", "Invalid return code");
}

ZolCommand* ZolRunningCommands::GetActive() { return s_running.empty() ? nullptr : s_running.back().command; }

bool ZolRunningCommands::IsRunning(const ZolCommand* command) { return Find(command) != s_running.end(); }

std::vector<ZolCommand*> ZolRunningCommands::GetAll()
{
  std::vector<ZolCommand*> commands;
  for (const Running& running : s_running) commands.push_back(running.command);
  return commands;
}

// Ends go before starts, and starts before resumes. With A suspended below B, and B asking for
// destruction, the first call ends B. The next one starts a waiting C if there is one; only when
// nothing can start is A resumed.
bool ZolRunningCommands::ChangeOne()
{
  const auto leaving = std::find_if(s_running.rbegin(), s_running.rend(), [](const Running& running) {
    return running.command->IsDestructionRequested();
  });
  if (leaving != s_running.rend()) {
    End(leaving->command, 1);
    return true;
  }
  if (const auto next = std::ranges::find_if(s_toStart, CanStart); next != s_toStart.end()) {
    ZolCommand* const command = *next;
    // Erased before Start, which may run code that adds to the list and so invalidates `next`.
    s_toStart.erase(next);
    Start(command);
    return true;
  }
  if (s_running.empty() || s_running.back().status == Running::Active) return false;

  const ZolVar<ZolCommand> top = s_running.back().command;
  // Set to Active before the call, so that the command already counts as active while it runs. The
  // former status decides: Suspended continues the old run, Repeats begins a new one.
  if (std::exchange(s_running.back().status, Running::Active) == Running::Suspended)
    top->ResumeRun(nullptr);
  else
    Begin(top, nullptr);
  return true;
}

void ZolRunningCommands::Begin(ZolCommand* command, ZolCommand* from)
{
  // Read before BeginRun, so that it marks the place before anything this run records; End and
  // Forget hand it to KeepRun.
  command->_startPlace = ZolUndoSteps::GetPlace();
  command->BeginRun(from);
  ZolUndoSteps::Refuse(command->_startPlace);  // what ended for it has done its work
}

void ZolRunningCommands::Start(ZolCommand* command)
{
  const ZolVar<ZolCommand> alive = command;
  const auto* const agent = dynamic_cast<const ZolStateCommand*>(command);
  if (agent && agent->IsAgent()) {
    if (!agent->IsInCurrentState() || command->IsDestructionRequested()) return;
    if (!command->GetEditor()) return;  // its window was closed before it could begin
    Begin(command, agent->GetCallingCommand());
    // An agent can ask for its destruction inside BeginRun. It is not on the stack, where End
    // would look for it, so its run is ended here.
    const bool gaveUp = command->IsDestructionRequested() && !agent->IsIn(agent->GetCurrentState());
    if (gaveUp) command->EndRun(agent->GetCallingCommand(), 1);
    return;
  }

  if (IsRunning(command)) return;
  // All that it works on stands in a window.
  if (agent && !command->GetEditor()) return command->RequestDelayedDestruction();
  if (FindsNothing(command)) {
    if (!command->IsDestructionRequested()) ZolCheckFailed("", "Nothing to work on");
    return ZolGiveUp(command, "NoDrawing");
  }
  if (command->IsDestructionRequested()) return;
  const ZolVar<ZolCommand> former = GetActive();
  if (command->GetMode() == ZolExclusiveCommand) {
    while (!s_running.empty()) End(s_running.back().command, 2, command);
    // It may start with what is selected, and not with what the others took back.
    ZolFrmEditor::RemoveDeleted();
  } else if (former && s_running.back().status == Running::Active) {
    // Marked before Desactivate, so that code called from there sees the new status. A former
    // command in Repeats is left alone: its run is over, and ChangeOne begins the next one when it
    // is on top again.
    s_running.back().status = Running::Suspended;
    ZolNotification suspended;
    Note(former->Desactivate(command, &suspended));
  }
  if (command->IsDestructionRequested()) return;  // it went with one that has ended for it
  if (s_running.empty()) {
    ZolPlainSelection::Leave();
    ZolUndoSteps::SealOpen();
  }
  // Pushed before Begin, so that IsRunning and GetActive already answer for it during BeginRun.
  s_running.push_back({command, Running::Active});
  Begin(command, former);
}

// With A, B and C from bottom to top, End(A, 0) first ends C and then B with type 2, and then A
// with type 0. Only type 0 lets a command with the Repeats behavior stay on the stack for another
// run.
void ZolRunningCommands::End(ZolCommand* command, int type, ZolCommand* from)
{
  while (IsRunning(command) && GetActive() != command) End(GetActive(), 2, from);
  if (!IsRunning(command)) return;

  const ZolVar<ZolCommand> alive = command;
  // One that waits in Repeats has had its EndRun already and is only taken off.
  if (s_running.back().status != Running::Repeats) {
    command->EndRun(from, type);
    ZolUndoSteps::KeepRun(command, command->_startPlace);
    ClearPalette(command);
    // The command is still on the stack here, so a size of 1 means that nothing else runs.
    if (s_running.size() == 1) ZolFrmEditor::ForgetHighlighted();
  }
  const auto* const state = dynamic_cast<const ZolStateCommand*>(command);
  const bool repeats = state && (state->GetBehavior() & ZolDialogAgent::Repeats) && type == 0;
  if (repeats && !command->IsDestructionRequested()) {
    s_running.back().status = Running::Repeats;
    return;
  }
  // Erased by value and not as the last element: if a call above has already taken it off, this
  // does nothing.
  std::erase_if(s_running, [command](const Running& running) { return running.command == command; });
  command->RequestDelayedDestruction();
}

void ZolRunningCommands::EndIn(const ZolFrmEditor* editor)
{
  // GetAll gives a copy, because End changes the stack. A command may have gone together with one
  // below it; IsRunning compares addresses only, so it can be asked about a deleted one.
  for (ZolCommand* command : GetAll())
    if (IsRunning(command) && command->GetEditor() == editor) End(command, 1);
}

void ZolRunningCommands::EndAll()
{
  while (!s_running.empty()) End(s_running.back().command, 1);
  // Moved out first, so that whatever changes the start list meanwhile cannot disturb the loop.
  for (ZolCommand* command : std::exchange(s_toStart, {})) {
    const auto* const agent = dynamic_cast<const ZolStateCommand*>(command);
    if (!agent || !agent->IsAgent()) command->RequestDelayedDestruction();  // agents go with their owner
  }
}

/** The tool palette keeps what commands below have put there. */
void ZolRunningCommands::ClearPalette(ZolCommand* command)
{
  ZolFrmEditor* const editor = command->GetEditor();
  if (!editor) return;
  ZolSDO* const palette = editor->GetSDO();
  // Backwards, because a removal shifts only the elements behind it.
  for (int i = palette->GetSize() - 1; i >= 0; --i) {
    ZolCommand* const owner = ZolStateCommand::GetRunningOwner(dynamic_cast<ZolCommand*>((*palette)[i]));
    // What has no running owner goes too. With 0 the removals are collected, and DispatchChange
    // tells them all at once.
    if (!owner || owner == command) palette->RemoveElement((*palette)[i], 0);
  }
  palette->DispatchChange();
}

bool ZolRunningCommands::DestroyRequested()
{
  if (s_toDestroy.empty()) return false;
  while (!s_toDestroy.empty()) {
    ZolCommand* const command = s_toDestroy.front();
    // Out of the queue and the set before Release, so that Forget, called by the destructor, finds
    // nothing left to remove. The outer loop also takes requests that come in meanwhile.
    s_toDestroy.pop_front();
    s_waiting.erase(command);
    // An agent that is still at work in a state.
    auto* const state = dynamic_cast<ZolStateCommand*>(command);
    if (state && state->IsIn(state->GetCurrentState())) command->EndRun(nullptr, 1);
    if (auto* const agent = dynamic_cast<ZolDialogAgent*>(command)) agent->UpdateShown();
    command->BeforeDeletion();
    command->Release();
  }
  return true;
}
