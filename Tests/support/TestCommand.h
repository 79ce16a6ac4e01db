/*
 * Lets a test define a state command by passing a function instead of writing a class. Start
 * creates the command within a turn, and BuildGraph calls the function, which assembles the graph
 * with Add, Do and When. The handlers and the noted actions and conditions write to one shared
 * log, in which a test can check what happened and in which order.
 */
#pragma once
#include "ZolEngine.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

/** A state command whose graph a test writes, and which notes what happens to it. */
class TestCommand : public ZolStateCommand {
public:
  typedef std::function<void(TestCommand&)> Graph;
  explicit TestCommand(const char* name, Graph graph = nullptr, ZolCommandMode mode = ZolExclusiveCommand,
                       std::uint64_t behavior = 0)
      : ZolStateCommand(name, behavior, mode), _graph(std::move(graph))
  {}

  /** In a turn of its own; null when it has not lived to the end of it. */
  template <class Command = TestCommand, class... Arguments>
  static Command* Start(Arguments&&... arguments)
  {
    // The command may be gone when the turn ends. The weak reference then yields null, where a
    // plain pointer would dangle.
    ZolBaseUnknown_WR started;
    {
      const ZolEngine::Turn turn;
      started = new Command(std::forward<Arguments>(arguments)...);
    }
    return dynamic_cast<Command*>(started.Get().GetObject());
  }

  void BuildGraph() override
  {
    // Noted before the graph is built, so notes from the graph function come after this one.
    Note("BuildGraph");
    if (_graph) _graph(*this);
  }
  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification* n) override
  {
    Note("Activate " + std::to_string(static_cast<ZolStateActivateNotification*>(n)->GetType()));
    return ZolStatusChangeDone;
  }
  ZolStatusChangeRC Desactivate(ZolCommand*, ZolNotification*) override
  {
    Note("Desactivate");
    return ZolStatusChangeDone;
  }
  ZolStatusChangeRC Cancel(ZolCommand*, ZolNotification* n) override
  {
    Note("Cancel " + std::to_string(static_cast<ZolStateCancelNotification*>(n)->GetType()));
    // Runs after the note, so what it logs follows the "Cancel" entry.
    if (onCancel) onCancel();
    return ZolStatusChangeDone;
  }

  // What graphs are written with

  /** The command owns it. */
  template <class Agent>
  Agent* Add(Agent* agent)
  {
    // The returned pointer is for use in the graph; it must not be deleted, nor used after the
    // command is gone.
    _agents.push_back(agent);
    return agent;
  }
  // The action carries just an untyped pointer to the function, so Keep has to hold the function
  // as long as the command lives.
  ZolDiaAction* Do(std::function<bool()> act) { return Action(&TestCommand::Call, Keep(std::move(act))); }
  ZolDiaAction* Do(const char* note, bool answer = true)
  {
    // Copies the note into a string, because the action may run long after the caller's text is
    // gone. The comma operator logs first and then returns the answer.
    return Do([this, note = std::string(note), answer] { return Note(note), answer; });
  }
  ZolDiaCondition* When(std::function<bool()> test)
  {
    return Condition(&TestCommand::Call, Keep(std::move(test)));
  }
  ZolDiaCondition* When(const char* note, bool answer = true)
  {
    return When([this, note = std::string(note), answer] { return Note(note), answer; });
  }

  void Note(const std::string& what) { log.push_back(prefix + what); }

  // Shared by all commands and not emptied with them, so entries stay until a test clears it. The
  // prefix tells apart commands that run together.
  static inline std::vector<std::string> log;
  std::string prefix;
  std::function<void()> onCancel;

private:
  typedef std::function<bool()> Function;
  // The pointer must come from Keep, as the cast cannot check it.
  unsigned char Call(void* function) { return (*static_cast<Function*>(function))(); }
  Function* Keep(Function function)
  {
    // Each function gets its own place on the heap, so its address stays valid when the vector
    // grows.
    _functions.push_back(std::make_unique<Function>(std::move(function)));
    return _functions.back().get();
  }

  Graph _graph;
  std::vector<ZolOwned<ZolDialogAgent>> _agents;
  std::vector<std::unique_ptr<Function>> _functions;
};
