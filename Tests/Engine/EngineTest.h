/*
 * Gives the engine tests a small world of their own: elements to pick, a viewer that sends mouse
 * events, and commands that write down what happens to them. A test passes a graph to Start, sends
 * events through the viewer and compares TakeLog with the lines it expects. All commands write
 * into one static log, so the order of calls between several commands can be checked too, and
 * TakeLog has to empty it between steps.
 */
#pragma once
#include "ZolAgentSet.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolJournal.h"
#include "ZolPathElementAgent.h"
#include "ZolSelector.h"
#include "ZolStateCommand.h"
#include "ZolTest.h"
#include "ZolViewerEvents.h"

/** Something in a model: it can be picked, and its value can be changed and taken back. */
class TestElement : public ZolBaseUnknown {
  ZOL_CLASS(TestElement);

public:
  explicit TestElement(int value = 0) : value(value) {}
  void Set(int newValue)
  {
    // For Set(5) on a value of 0 the journal gets one function that restores 0 and one that sets
    // 5. Both write the value directly: calling Set would record a further change during undo.
    const int old = std::exchange(value, newValue);
    ZolJournal::Record(
        this, [this, old] { value = old; }, [this, newValue] { value = newValue; });
  }
  // Lets a test have the element count as deleted while the object itself still exists.
  int IsNull() const override { return deleted; }

  int value;
  int deleted = 0;
};

/** Stands for the viewer: answers where the mouse is and what lies under it. */
class TestViewer : public ZolCommand {
public:
  TestViewer() : ZolCommand(nullptr, "Viewer"), _selector(this), _indicator(this) {}
  void* SendCommandSpecificObject(const char* className, ZolNotification* notification) override;

  template <class Event>
  void Send()
  {
    const ZolVar<Event> event = ZolTake(new Event);
    // The event comes from the selector when there is something under the mouse, otherwise from
    // the indicator. The cast gives both branches one type.
    ZolEngine::Event(event, under ? static_cast<ZolCommand*>(&_selector) : &_indicator);
  }
  void Move(ZolPathElement* path = nullptr)
  {
    // Has to be set before sending, since it decides which agent the event comes from. It stays
    // until the next call sets it.
    under = path;
    Send<ZolMove>();
  }
  void Press(ZolPathElement* path = nullptr)
  {
    under = path;
    Send<ZolActivate>();
  }
  void Click(ZolPathElement* path = nullptr)
  {
    Press(path);
    // Goes to the same agent as the press, which has left its path in place.
    Send<ZolEndActivate>();
  }

  // Null over an empty spot.
  ZolVar<ZolPathElement> under;
  ZolMathPoint2D point;
  unsigned modifiers = 0;

private:
  ZolSelector _selector;
  ZolIndicator _indicator;
};

/** A state command whose graph a test writes, and which notes what happens to it. */
class TestCommand : public ZolStateCommand {
public:
  typedef std::function<void(TestCommand&)> Graph;
  explicit TestCommand(const char* name, Graph graph = nullptr, ZolCommandMode mode = ZolExclusiveCommand,
                       std::uint64_t behavior = 0)
      : ZolStateCommand(name, behavior, mode), _graph(std::move(graph))
  {}

  void BuildGraph() override
  {
    Note("BuildGraph");
    // Without a graph the command has nothing but what its base class gives it.
    if (_graph) _graph(*this);
  }
  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification* n) override
  {
    // The cast is unchecked: the engine has to pass the notification that belongs to this call.
    // The same holds for Cancel.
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
    // Comes after the note, so whatever the function causes is logged behind it.
    if (onCancel) onCancel();
    return ZolStatusChangeDone;
  }
  void RequestDelayedDestruction() override
  {
    // The list is emptied before the first agent is told, so a second call finds nothing and no
    // agent is told twice.
    for (ZolDialogAgent* agent : std::exchange(_agents, {})) agent->RequestDelayedDestruction();
    ZolStateCommand::RequestDelayedDestruction();
  }

  // What graphs are written with

  /** The command owns it. */
  template <class Agent>
  Agent* Add(Agent* agent)
  {
    // Kept as a plain pointer and given up in RequestDelayedDestruction. Add an agent once only.
    _agents.push_back(agent);
    return agent;
  }
  // An action takes a method and an untyped pointer, so the function is stored and Call gets its
  // address.
  ZolDiaAction* Do(std::function<bool()> act) { return Action(&TestCommand::Call, Keep(std::move(act))); }
  ZolDiaAction* Do(const char* note, bool answer = true)
  {
    // Takes the note first and then returns the answer. The text is copied, because the action may
    // run long after the caller's string is gone.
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

  static inline std::vector<std::string> log;
  std::string prefix;
  std::function<void()> onCancel;

private:
  typedef std::function<bool()> Function;
  // Takes only pointers that come from Keep, as it cannot check the type.
  unsigned char Call(void* function) { return (*static_cast<Function*>(function))(); }
  Function* Keep(Function function)
  {
    // Each function has its own allocation, so the addresses already handed out stay valid when
    // the vector grows.
    _functions.push_back(std::make_unique<Function>(std::move(function)));
    return _functions.back().get();
  }

  Graph _graph;
  std::vector<ZolDialogAgent*> _agents;
  std::vector<std::unique_ptr<Function>> _functions;
};

typedef std::vector<std::string> Lines;
inline Lines operator+(Lines a, const Lines& b)
{
  a.insert(a.end(), b.begin(), b.end());
  return a;
}

class EngineTest : public ZolTest {
protected:
  EngineTest();
  ~EngineTest() override;

  /** Starts it in a turn of its own; null when it has not lived to the end of it. */
  template <class... Arguments>
  static TestCommand* Start(Arguments&&... arguments)
  {
    // A weak reference, because the command may end within its own first turn. It is read only
    // after the turn is over.
    ZolBaseUnknown_WR started;
    {
      const ZolEngine::Turn turn;
      started = new TestCommand(std::forward<Arguments>(arguments)...);
    }
    return dynamic_cast<TestCommand*>(started.Get().GetObject());
  }
  /** What commands have noted since the last call. */
  static Lines TakeLog() { return std::exchange(TestCommand::log, {}); }
  static Lines GetTitles(void (*get)(ZolListValZolUnicodeString&));
  static Lines GetUndoTitles() { return GetTitles(&ZolEngine::GetUndoTitles); }
  static Lines GetRedoTitles() { return GetTitles(&ZolEngine::GetRedoTitles); }

  // The elements must be declared before the paths, which are built from them.
  ZolVar<TestElement> a = ZolTake(new TestElement), b = ZolTake(new TestElement);
  ZolVar<ZolPathElement> pathA = ZolTake(new ZolPathElement(a)), pathB = ZolTake(new ZolPathElement(b));
  ZolVar<ZolFrmEditor> editor = ZolTake(new ZolFrmEditor);
  TestViewer viewer;
};
