/*
 * Lets drivers and tests act as the user and brings the engine to rest after each act. The entry
 * points open a turn, pass the act on to the running commands, the event distribution or the undo
 * journal, and leave the consequences to the end of the outermost turn. There Settle works off the
 * queue, transitions, command changes and cleanup until none of them has work left. Results that
 * depend on this are read only after the turn's block has closed.
 */
#include "ZolEngine.h"

#include <deque>
#include <exception>

#include "ZolAfrUndoServices.h"
#include "ZolApplication.h"
#include "ZolEventDistribution.h"
#include "ZolFoundation.h"
#include "ZolFrmEditor.h"
#include "ZolOtherDocumentAgent.h"
#include "ZolPlainSelection.h"
#include "ZolRunningCommands.h"
#include "ZolSelector.h"
#include "ZolSktAgentFactory.h"
#include "ZolStateCommand.h"
#include "ZolTimer.h"
#include "ZolTurnWatcher.h"
#include "ZolUndoSteps.h"
#include "ZolUserTurn.h"

// ---- turns

namespace {

struct Queued {
  // Weak references: a queued notification does not keep its commands alive. hasTarget tells a
  // notification sent without a target from one whose target has died meanwhile.
  ZolBaseUnknown_WR from, to;
  bool hasTarget;
  ZolKeptNotification notification;
};

int s_depth = 0;
void (*s_watch)() = nullptr;
std::deque<Queued> s_queue;

}  // namespace

void ZolSetTurnWatcher(void (*watch)()) { s_watch = watch; }

// Remembers how many exceptions are in flight at entry, so a turn opened while one unwinds can
// still settle; only a new one prevents it.
ZolEngine::Turn::Turn(int mouse) : _exceptions(std::uncaught_exceptions())
{
  if (s_depth++ == 0) ZolUndoSteps::BeginTurn(mouse);
}

ZolEngine::Turn::~Turn() noexcept(false)
{
  // Lowers the depth after Settle, also when Settle throws. Until then the depth stays 1, so a
  // turn opened by a callback reaches 2 and does not settle a second time.
  struct Leave {
    ~Leave() { --s_depth; }
  } leave;
  // What an exception interrupts is settled by the next turn.
  if (s_depth == 1 && std::uncaught_exceptions() == _exceptions) Settle();
}

bool ZolEngine::IsInTurn() { return s_depth > 0; }

void ZolEngine::Settle()
{
  ZolUndoSteps::LeaveToCommands();
  // Stops at the first that has work, and the next call begins with the queue again. So no
  // transition is scanned while a notification is still queued, and no command changes while a
  // scan finds work.
  const auto goesOn = [] {
    return DeliverNext() || ZolStateCommand::ScanOne() || ZolRunningCommands::ChangeOne();
  };
  do {
    while (goesOn()) continue;
    // Flushed only when the steps above have run dry. What the flush sets off is handled by goesOn
    // before the rarer steps get their turn, and any of those that has work starts the whole loop
    // again.
    ZolCleaner::Flush();
  } while (goesOn() || ZolRunningCommands::DestroyRequested() || ZolFrmEditor::RemoveDeleted() ||
           ZolEventDistribution::LeaveDeleted() || ZolPlainSelection::FollowSelection() ||
           ZolOtherDocumentAgent::FollowWindows() || ZolUndoSteps::RefuseTurn() ||
           ZolUndoSteps::TellCommands());
  ZolUndoSteps::EndTurn();
  ZolStateCommand::EndTurn();
  if (s_watch) s_watch();
}

bool ZolEngine::DeliverNext()
{
  if (s_queue.empty()) return false;
  // Copied and removed before delivery, so that the receiver can queue more. An entry whose sender
  // or target is gone is dropped, but still returns true, since the queue became shorter.
  const Queued next = s_queue.front();
  s_queue.pop_front();
  const ZolVar<ZolCommand> from = next.from.Get(), to = next.to.Get();
  ZolNotification* const notification = next.notification.Get();
  if (notification && from && (to || !next.hasTarget)) from->Deliver(to, notification);
  return true;
}

void ZolEngine::Queue(ZolCommand* from, ZolCommand* to, ZolNotification* notification)
{
  ZOL_ENSURE_PTR(from && notification);
  s_queue.push_back({from, to, to != nullptr, notification});
}

// ---- the user starts commands

ZolCommand* ZolEngine::Start(const char* className, void* argument)
{
  // The weak reference outlives the block, whose end closes the turn. If the command is destroyed
  // while the turn settles, the reference yields null instead of a dangling pointer. DoubleClick
  // does the same.
  ZolBaseUnknown_WR started;
  {
    const ZolUserTurn turn;
    const ZolRunningCommands::ByUser byUser;
    started = ZolRunningCommands::CreateByName(ZOL_LIBRARY, className, argument);
  }
  return dynamic_cast<ZolCommand*>(started.Get().GetObject());
}

ZolCommand* ZolEngine::DoubleClick(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  ZolBaseUnknown_WR started;
  {
    const ZolUserTurn turn;
    started = ZolPlainSelection::Edit(path);
  }
  return dynamic_cast<ZolCommand*>(started.Get().GetObject());
}

ZolCommand* ZolEngine::Drag(ZolPathElement* path)
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZOL_CHECK_PTR(path && editor, return nullptr);
  {
    const ZolUserTurn turn;
    ZolSO selected;
    selected.AddElement(path);
    editor->GetCSO()->AddSO(&selected);
  }
  // Asked after the turn has closed, when the new selection has had its consequences.
  return ZolPlainSelection::FindMove(path);
}

// ---- the user acts

void ZolEngine::Event(ZolVueNotification* event, ZolCommand* from)
{
  ZOL_ENSURE_PTR(event);
  const bool drags =
      event->IsAKindOf(ZolBeginManipulate::ClassName()) || event->IsAKindOf(ZolManipulate::ClassName());
  const bool moves = drags || ZolEventDistribution::IsMove(event);
  // The kind of turn follows from the event: ZolManipulate gives Moves, ZolEndManipulate EndsDrag,
  // ZolEndActivate EndsClick, and a press such as ZolActivate NoMove.
  const ZolUserTurn turn(moves                                             ? Moves
                         : event->IsAKindOf(ZolEndManipulate::ClassName()) ? EndsDrag
                         : event->IsAKindOf(ZolEndActivate::ClassName())   ? EndsClick
                                                                           : NoMove);
  ZolEventDistribution::Send(event, from);
}

unsigned ZolEngine::GetCursor()
{
  const unsigned wished = ZolEventDistribution::GetCursor();
  const ZolCommand* const active = GetActiveCommand();
  return wished || !active ? wished : active->GetDefaultCursor();
}

void ZolEngine::Key(unsigned code, int modifierState, const ZolUnicodeString& typed)
{
  const ZolVar<ZolKeybdEvent> event = ZolTake(new ZolKeybdEvent(code, modifierState, typed));
  KeyEvent(event);
}

void ZolEngine::KeyEvent(ZolKeybdEvent* event, ZolCommand* from)
{
  ZOL_ENSURE_PTR(event);
  const ZolUserTurn turn;
  // Without a sender the active command stands as its own sender. With no active command the key
  // is lost.
  if (ZolCommand* const active = GetActiveCommand()) (from ? from : active)->Deliver(active, event);
}

void ZolEngine::Escape()
{
  const ZolUserTurn turn;
  if (ZolCommand* const active = GetActiveCommand()) ZolRunningCommands::End(active, 1);
}

namespace {

/** The specification tree, as far as agents ask it. */
class Tree : public ZolSelector {
public:
  Tree(const ZolPathElement& path, ZolMouseEvent* mouse) : ZolSelector(nullptr), _mouse(mouse)
  {
    if (!path.GetSize()) return;
    // The context is set on a clone, which leaves the caller's path as it was. For an empty path
    // _path stays null, and a question for the path gets null.
    _path = ZolTake(path.Clone());
    _path->SetInteractiveContext(3);
  }
  void* SendCommandSpecificObject(const char* className, ZolNotification*) override
  {
    if (ZolString(className) == ZolPathElement::ClassName()) return Answer(_path);
    if (ZolString(className) == ZolMouseEvent::ClassName()) return Answer(_mouse);
    return nullptr;
  }

private:
  template <class Object>
  static void* Answer(const ZolVar<Object>& object)
  {
    // The pointer goes out with a reference of its own. As it travels as void*, the asker must
    // cast it back to exactly the class it named.
    if (object) object->AddRef();
    return static_cast<Object*>(object);
  }

  ZolVar<ZolPathElement> _path;
  ZolVar<ZolMouseEvent> _mouse;
};

}  // namespace

bool ZolEngine::PickInTree(const ZolPathElement& path, int kind, unsigned modifiers)
{
  // An empty path is accepted only with kind 0, where it means that the cursor has left the tree.
  if (kind < 0 || kind > 2 || (kind && !path.GetSize())) return false;
  const ZolVar<ZolMouseEvent> mouse = ZolTake(new ZolMouseEvent({}, modifiers));
  const ZolVar<ZolCommand> tree = ZolTake<ZolCommand>(new Tree(path, mouse));
  // The null pointers passed in only carry the event's type to the template; they are never read.
  const auto send = [&]<class Kind>(Kind*) {
    const auto data = ZolTake(new ZolGraphViewerEvent(nullptr, mouse, nullptr));
    Event(ZolTake(new Kind(data)), tree);
  };
  if (kind == 0 && !path.GetSize()) send((ZolEndPreactivate*)nullptr);
  if (kind == 0 && path.GetSize()) send((ZolMove*)nullptr);
  // Press and release are two events, each with its own call of Event, sent in this order by the
  // comma operator.
  if (kind == 1) send((ZolActivate*)nullptr), send((ZolEndActivate*)nullptr);
  if (kind == 2) send((ZolEdit*)nullptr);
  return true;
}

bool ZolEngine::PressPalette(const ZolString& item)
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  if (!editor) return false;
  const ZolUserTurn turn;
  // A copy, since a press may change the set while the loop runs. The first agent that accepts the
  // item ends the search.
  const ZolSO shown = *editor->GetSDO();
  for (int i = 0; i < shown.GetSize(); ++i)
    if (auto* const agent = dynamic_cast<ZolPaletteAgent*>(shown[i]); agent && agent->Press(item))
      return true;
  return false;
}

bool ZolEngine::Undo()
{
  const ZolUserTurn turn;
  return ZolUndoSteps::Undo();
}

bool ZolEngine::Redo()
{
  const ZolUserTurn turn;
  return ZolUndoSteps::Redo();
}

void ZolEngine::ClearUndo() { ZolUndoSteps::Clear(); }

// ---- time

void ZolEngine::Advance(double seconds) { ZolTimer::Advance(seconds); }

void ZolEngine::Idle()
{
  const ZolUserTurn turn;
  ZolApplication::MainApplication()->Tell(ZolApplication::Idle);
}

// ---- what a test reads

ZolCommand* ZolEngine::GetActiveCommand() { return ZolRunningCommands::GetActive(); }

void ZolEngine::GetRunningCommands(ZolListPtrZolBaseUnknown& commands)
{
  for (ZolCommand* command : ZolRunningCommands::GetAll()) commands.Append(command);
}

/** A state without one leaves it to the command that works in it. */
static ZolUnicodeString GetPromptOf(const ZolCommand* command)
{
  const auto* const asked = dynamic_cast<const ZolStateCommand*>(command);
  const ZolDialogState* const state = asked ? asked->GetCurrentState() : nullptr;
  ZolUnicodeString prompt = state ? state->GetMsg() : ZolUnicodeString();
  // Searches the state's agents in order and to any depth; an agent that is no state command
  // yields an empty prompt, so the search moves on.
  for (int i = 0; state && prompt.IsEmpty() && i < state->GetAgentCount(); ++i)
    prompt = GetPromptOf(state->GetAgent(i));
  return prompt;
}

ZolUnicodeString ZolEngine::GetPrompt() { return GetPromptOf(GetActiveCommand()); }

void ZolEngine::GetUndoTitles(ZolListValZolUnicodeString& titles)
{
  ZolListValZolUnicodeString redo;
  ZolUndoSteps::GetTitles(titles, redo);
}

void ZolEngine::GetRedoTitles(ZolListValZolUnicodeString& titles)
{
  ZolListValZolUnicodeString undo;
  ZolUndoSteps::GetTitles(undo, titles);
}

const std::vector<std::string>& ZolEngine::GetTrace() { return ZolStateCommand::GetTrace(); }

void ZolEngine::SetAgentListMaker(void (*make)(const std::vector<ZolCommand*>&))
{
  ZolPlainSelection::SetAgentListMaker(make);
}

void ZolEngine::Reset()
{
  {
    // The commands end inside a turn, so that their consequences are settled when the block
    // closes. Journal, trace and timers are cleared after that, or the settling could leave new
    // entries in them.
    const ZolUserTurn turn;
    s_queue.clear();
    ZolRunningCommands::EndAll();
    ZolFrmEditor::EmptyAllSets();
  }
  ZolTimer::KillAll();
  ZolUndoSteps::Clear();
  ZolStateCommand::ClearTrace();
  ZolEventDistribution::Reset();
  ZolApplication::MainApplication()->RemoveAll();
  ZolAfrGetUIUndoRedoCallbackManager();  // made now, so that no test seems to leak it
}

static const int s_reset = ZolFoundation::AddReset(1, &ZolEngine::Reset);
