#pragma once
#include <functional>

#include "ZolBaseUnknown.h"

class ZolDialogAgent;
class ZolNotification;
class ZolSO;
class ZolStateCommand;

/** What a scan gives to conditions and actions: who was valued, and the data for methods that got none of their own. */
struct ZolScanData {
  ZolDialogAgent* agent = nullptr;          // the marked agent that the transition waits for
  ZolNotification* notification = nullptr;  // of that agent
};

/**
 * A method of a state command, with or without argument. `void*` is the data given with the method, else the
 * notification of the valued agent; `ZolSO*` is that agent's list of values.
 */
class ZolCommandMethod {
public:
  ZolCommandMethod(std::nullptr_t = nullptr) {}
  template <class Command, class Result>
  ZolCommandMethod(Result (Command::*method)())
      : _call([method](ZolStateCommand* command, void*, const ZolScanData&) {
          return Call([&] { return (static_cast<Command*>(command)->*method)(); });
        })
  {}
  template <class Command, class Result>
  ZolCommandMethod(Result (Command::*method)(void*))
      : _call([method](ZolStateCommand* command, void* data, const ZolScanData& scan) {
          return Call(
              [&] { return (static_cast<Command*>(command)->*method)(data ? data : scan.notification); });
        })
  {}
  template <class Command, class Result>
  ZolCommandMethod(Result (Command::*method)(ZolSO*))
      : _call([method](ZolStateCommand* command, void*, const ZolScanData& scan) {
          return Call([&] { return (static_cast<Command*>(command)->*method)(GetValues(scan.agent)); });
        })
  {}

  explicit operator bool() const { return static_cast<bool>(_call); }
  bool operator()(ZolStateCommand* command, void* data, const ZolScanData& scan) const
  {
    return !_call || _call(command, data, scan);
  }

private:
  template <class Method>
  static bool Call(Method method)
  {
    if constexpr (std::is_void_v<decltype(method())>)
      return method(), true;
    else
      return method() != 0;
  }
  static ZolSO* GetValues(ZolDialogAgent* agent);

  std::function<bool(ZolStateCommand*, void* data, const ZolScanData&)> _call;
};

/** When a transition may fire. Conditions have side effects: each is run as often as the order of transitions says. */
class ZolDiaCondition : public ZolBaseUnknown {
  ZOL_CLASS(ZolDiaCondition);

public:
  typedef std::function<bool(const ZolScanData&)> Test;
  explicit ZolDiaCondition(Test test, std::vector<ZolBaseUnknown_WR> agents = {})
      : _test(std::move(test)), _agents(std::move(agents))
  {}

  bool IsTrue(const ZolScanData& scan) const { return _test(scan); }
  /** Whether it asks for this agent's valuation. */
  bool Mentions(ZolDialogAgent* agent) const;
  const std::vector<ZolBaseUnknown_WR>& GetAgents() const { return _agents; }

private:
  Test _test;
  std::vector<ZolBaseUnknown_WR> _agents;
};

/** What a transition does, with the methods that an undo or redo of it calls. One may serve several transitions. */
class ZolDiaAction : public ZolBaseUnknown {
  ZOL_CLASS(ZolDiaAction);

public:
  enum Moment { Run, AfterUndo, AfterRedo, BeforeUndo, BeforeRedo, MomentCount };
  typedef std::function<bool(const ZolScanData&)> Method;

  Method& operator[](Moment moment) { return _methods[moment]; }
  /** True also without such a method. */
  bool Execute(Moment moment, const ZolScanData& scan) const
  {
    return !_methods[moment] || _methods[moment](scan);
  }
  bool HasUndoMethods() const;

  /** The transition makes no undo step. What it changes in the model belongs to the next one. */
  ZolDiaAction* SetNoUndo()
  {
    _noUndo = true;
    return this;
  }
  bool IsNoUndo() const { return _noUndo; }
  /** Asked before an undo or redo of the step; false refuses it. */
  void SetUndoCheck(ZolDiaCondition* check) { _undoCheck = check; }
  ZolDiaCondition* GetUndoCheck() const { return _undoCheck; }

private:
  Method _methods[MomentCount];
  bool _noUndo = false;
  ZolVar<ZolDiaCondition> _undoCheck;
};
