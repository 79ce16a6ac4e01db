#pragma once
#include "ZolDialogAgent.h"
#include "ZolMath2D.h"
#include "ZolViewerEvents.h"

class Zol2DVisuHandle;

/** What stays with a handle although the agent names no answer. Moves of the mouse never do. */
enum ZolKeptEvents { ZolKeepNothing, ZolKeepPress, ZolKeepAll };

/**
 * How an agent answers what the user does with a handle; see ZolManipulatorAgent::React. Each answer gets the handle, the
 * event, and null.
 */
template <class Agent>
struct ZolHandleAnswers {
  typedef void (Agent::*Answer)(ZolCommand* handle, ZolNotification* event, void*);

  Answer enter = nullptr;   // the mouse comes onto the handle
  Answer cursor = nullptr;  // it comes, or moves on over the handle: time to wish a cursor
  Answer leave = nullptr;   // it leaves
  Answer press = nullptr;
  Answer begin = nullptr;  // the first step of a drag
  Answer drag = nullptr;   // each step, also the first
  Answer end = nullptr;    // the button goes up after a drag
  Answer release = nullptr;
  Answer edit = nullptr;        // a double-click
  Answer context = nullptr;     // a right click
  Answer endContext = nullptr;  // its menu has closed; who wished a cursor takes it back here too
  ZolKeptEvents kept = ZolKeepPress;
};

/**
 * Owns the handles on one element. It works outside state graphs: its handles react as soon as they are added.
 */
class ZolManipulatorAgent : public ZolDialogAgent {
  ZOL_CLASS(ZolManipulatorAgent);

public:
  /** The agent keeps the element by a reference. */
  explicit ZolManipulatorAgent(ZolBaseUnknown* element, const ZolString& name = "ZolManipulatorAgent");
  ~ZolManipulatorAgent() override;

  ZolBaseUnknown* GetElement() const { return _element; }

  /** A handle or a manipulator. With 1 the agent shows the handle's bag; with 0 what is manipulated is in the scene
   * already. */
  void AddManipulator(ZolCommand* handle, int ownRep);
  /** Also ends the agent's subscriptions to it, and the handle itself. A foreign one changes nothing. */
  void DeleteManipulator(ZolCommand* handle);
  void DeleteAllManipulators();
  /** The viewer shows the handles as they are now. */
  void UpdateManipulators();
  /** Those that still live. */
  std::vector<ZolCommand*> GetManipulators() const;

  /** The answer to what shall stay with the handle without any effect. */
  void DoNothingCB(ZolCommand*, ZolNotification*, void*) {}

  /** Agents that move together. The list belongs to whoever made it. */
  void SetAgentList(ZolListPtrZolBaseUnknown* agents) { _agents = agents; }
  ZolListPtrZolBaseUnknown* GetAgentList() const { return _agents; }

protected:
  /**
   * Says how the agent answers a handle. What is not named goes on to the agent's father, but a press stays, so that the
   * command does not take it for one on the element. A second call adds answers, after those of the first one. They end
   * with the handle, or by DeleteManipulator.
   *
   *   React<Agent>(handle, {.cursor = &Agent::SetDoubleArrowCursor, .leave = &Agent::ResetCursor,
   *                         .begin = &Agent::BeginManipulate, .drag = &Agent::Manipulate, .end = &Agent::EndManipulate});
   *   AddManipulator(handle, 1);
   *
   * Where kinds of handles differ only in their answers, a table holds a ZolHandleAnswers for each kind.
   */
  template <class Agent>
  void React(ZolCommand* handle, const ZolHandleAnswers<Agent>& answers);

private:
  const ZolBaseUnknown_var _element;
  std::vector<ZolWeakPointer<ZolCommand>> _manipulators;
  ZolListPtrZolBaseUnknown* _agents = nullptr;
};

template <class Agent>
void ZolManipulatorAgent::React(ZolCommand* handle, const ZolHandleAnswers<Agent>& answers)
{
  struct Row {
    const char* event;
    typename ZolHandleAnswers<Agent>::Answer answer;
    bool stays;  // without an answer
  };
  const bool keepsPress = answers.kept != ZolKeepNothing, keepsAll = answers.kept == ZolKeepAll;
  const Row rows[] = {{ZolPreactivate::ClassName(), answers.enter, false},
                      {ZolPreactivate::ClassName(), answers.cursor, false},
                      {ZolMove::ClassName(), answers.cursor, false},
                      {ZolEndPreactivate::ClassName(), answers.leave, false},
                      {ZolEndContext::ClassName(), answers.endContext, false},
                      {ZolActivate::ClassName(), answers.press, keepsPress},
                      {ZolBeginManipulate::ClassName(), answers.begin, keepsAll},
                      {ZolManipulate::ClassName(), answers.drag, keepsAll},
                      {ZolEndManipulate::ClassName(), answers.end, keepsAll},
                      {ZolEndActivate::ClassName(), answers.release, keepsAll},
                      {ZolEdit::ClassName(), answers.edit, keepsAll},
                      {ZolContext::ClassName(), answers.context, keepsAll}};
  for (const Row& row : rows)
    if (row.answer || row.stays)
      AddAnalyseNotificationCB<Agent>(handle, row.event,
                                      row.answer ? row.answer : &ZolManipulatorAgent::DoNothingCB);
}

/** Moves its element by the element's ZolIEditMove2D. */
class Zol2DManipulatorAgent : public ZolManipulatorAgent {
  ZOL_CLASS(Zol2DManipulatorAgent);

public:
  using ZolManipulatorAgent::ZolManipulatorAgent;

  /** Drags of this handle move the element. */
  void AddTranslationHandle(Zol2DVisuHandle* handle);
  void RemoveTranslationManipulator(ZolCommand* handle);
  ZolListPtrZolBaseUnknown* GetTranslationManipulatorList() { return &_translations; }

  /** The element moves along this line, by two end handles that stand on the bounds. */
  void Set1DAxis(const ZolMathLine2D& axis) { _axis = axis; }
  void Set1DBounds(const ZolMathPoint2D& first, const ZolMathPoint2D& second);
  void Add1DScaleHandles(Zol2DVisuHandle* first, Zol2DVisuHandle* second);

  virtual void TranslateBeginManipulate(ZolCommand* handle, ZolNotification* notification, void* data);
  virtual void TranslateManipulate(ZolCommand* handle, ZolNotification* notification, void* data);
  virtual void TranslateEndManipulate(ZolCommand* handle, ZolNotification* notification, void* data);

  /** The whole move since the press. The element may change it to what it has really done. */
  void SetCurrentMove(const ZolMathTransformation2D& move) { _move = move; }
  virtual void BeginManipulateModel(int);
  virtual void ManipulateModel(int);
  virtual void EndManipulateModel(int);

  // Carry the agent's handles along by the current move.
  void BeginMoveManipulators();
  void MoveManipulators();
  void EndMoveManipulators();

protected:
  /** The agents that follow a drag: those of the list, or this one alone. */
  std::vector<Zol2DManipulatorAgent*> GetMovedAgents();

private:
  void ScaleManipulate(ZolCommand* handle, ZolNotification* notification, void* data);
  void ScaleEndManipulate(ZolCommand* handle, ZolNotification* notification, void* data);
  void AddDragCallbacks(ZolCommand* handle,
                        void (Zol2DManipulatorAgent::*step)(ZolCommand*, ZolNotification*, void*),
                        void (Zol2DManipulatorAgent::*end)(ZolCommand*, ZolNotification*, void*));
  void MoveBy(const ZolMathTransformation2D& move, bool first);
  void Place1DHandles();

  struct Start {
    ZolWeakPointer<Zol2DVisuHandle> handle;
    ZolMathAxis2D position;
  };

  ZolListPtrZolBaseUnknown _translations;
  ZolMathTransformation2D _dragged;  // what the drag asks for
  ZolMathTransformation2D _move;
  bool _hasMoved = false;
  std::vector<Start> _starts;
  ZolMathLine2D _axis;
  ZolMathPoint2D _bounds[2];
  ZolWeakPointer<Zol2DVisuHandle> _ends[2];
};

/** Dispatched by an agent's callback manager after a real drag. */
ZOL_NOTIFICATION(ZolEndDirectManipulation);
