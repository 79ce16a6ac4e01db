#pragma once
#include <string>

#include "ZolAcquisitionFilter.h"
#include "ZolDialogAgent.h"
#include "ZolDialogState.h"
#include "ZolStateNotifications.h"

class ZolCommandGlobalUndo;

/**
 * A state machine built in code. It runs as a command, or as one agent in a state of another command: then it is
 * valued for its owner when it has come to its normal end.
 */
class ZolStateCommand : public ZolDialogAgent {
  ZOL_CLASS(ZolStateCommand);

public:
  explicit ZolStateCommand(const ZolString& name, std::uint64_t behavior = 0,
                           ZolCommandMode mode = ZolExclusiveCommand);
  ZolStateCommand(const ZolString& name, ZolCommandMode mode) : ZolStateCommand(name, 0, mode) {}
  explicit ZolStateCommand(ZolCommandMode mode = ZolExclusiveCommand) : ZolStateCommand("", 0, mode) {}
  ~ZolStateCommand() override;

  // The graph

  /** Builds states, agents and transitions; called once by the engine. */
  virtual void BuildGraph() {}
  /** Made at the first call, with this name. */
  ZolDialogState* GetInitialState(const ZolString& name = "");
  void SetInitialState(ZolDialogState* state);
  ZolDialogState* AddDialogState(const ZolString& name);
  int AddDialogState(ZolDialogState* state);
  ZolDialogState* GetCurrentState() const { return _current; }
  /** As the target of a transition: the command is cancelled. */
  ZolDialogState* GetCancelState() const { return _cancelState; }
  /** Transitions are tried in the order in which they were added. Without target the command ends. Legal while the
   * command runs. */
  ZolDialogTransition* AddTransition(ZolDialogState* from, ZolDialogState* to, ZolDiaCondition* condition = nullptr,
                                     ZolDiaAction* action = nullptr);
  /** The agent is offered the current selection when the command starts. */
  void AddCSOClient(ZolDialogAgent* agent);

  // Conditions, tried from left to right, each only when it matters. The command owns what it makes.

  ZolDiaCondition* Condition(const ZolCommandMethod& method, void* data = nullptr);
  ZolDiaCondition* IsOutputSetCondition(ZolDialogAgent* agent);
  /** The agent is marked at this scan; with a kind, only when such a notification valued it. */
  ZolDiaCondition* IsLastModifiedAgentCondition(ZolDialogAgent* agent);
  ZolDiaCondition* IsLastModifiedAgentCondition(ZolDialogAgent* agent, const ZolNotificationKind& kind);
  template <class... Conditions>
  ZolDiaCondition* AndCondition(Conditions... conditions)
  {
    return Join({static_cast<ZolDiaCondition*>(conditions)...}, true);
  }
  template <class... Conditions>
  ZolDiaCondition* OrCondition(Conditions... conditions)
  {
    return Join({static_cast<ZolDiaCondition*>(conditions)...}, false);
  }
  ZolDiaCondition* NotCondition(ZolDiaCondition* condition);

  // Actions

  ZolDiaAction* Action(const ZolCommandMethod& run, void* data = nullptr);
  ZolDiaAction* Action(const ZolCommandMethod& run, const ZolCommandMethod& afterUndo,
                       const ZolCommandMethod& afterRedo = nullptr,
                       const ZolCommandMethod& beforeUndo = nullptr,
                       const ZolCommandMethod& beforeRedo = nullptr);
  /** All run, in this order; the answer is the last one's. Null members are skipped. */
  template <class... Actions>
  ZolDiaAction* AndAction(Actions... actions)
  {
    return Join({static_cast<ZolDiaAction*>(actions)...});
  }

  /** The method is `unsigned char (Command::*)(ZolDialogAgent*, void*)`, or with the agent's list, `ZolSO*`. */
  template <class Command, class Result, class Data>
  ZolAcquisitionFilter* Filter(Result (Command::*method)(ZolDialogAgent*, Data*))
  {
    return MakeFilter([this, method](ZolDialogAgent* agent, void* data) {
      return (static_cast<Command*>(this)->*method)(agent, static_cast<Data*>(data)) != 0;
    });
  }

  /** The second is asked only when the first lets the candidate through. */
  ZolAcquisitionFilter* AndFilter(ZolAcquisitionFilter* a, ZolAcquisitionFilter* b);

  // Undo and end

  /** All that the command did is taken back after its end. */
  void ExecuteUndoAtEnd() { _undoAtEnd = true; }
  /** Seals what is open into a step of this command. */
  int AddLocalUndo(ZolCommandGlobalUndo* change, const ZolUnicodeString& title, int behavior = 0,
                   int flag = 0);
  /** After its normal end the command starts again. */
  void SetRepeatMode(int on);
  /** Ends this command in favour of plain selection. */
  void SetSelectCommandAsDefault();
  void RequestStatusChange(int value) override;

  /** As an agent: goes back to its initial state, without leave action, and enters it at the next event. */
  void InitializeAcquisition() override;

  // The engine

  /** Whether this is the current state of the command while it runs. */
  bool IsIn(const ZolDialogState* state) const { return _phase == Runs && _current == state; }
  /** Whether it sits in a state of another command. */
  bool IsAgent() const { return GetStateCommand() != nullptr; }
  /** The started command for whom this agent or command works; null without one. */
  static ZolCommand* GetRunningOwner(ZolCommand* command);
  /** Gives an event to the agents of the current state, in order. True when one has taken an element. */
  bool Distribute(ZolCommand* from, ZolNotification* event);
  /** Fires at most one transition: of the innermost command that has marks. False when none has. */
  static bool ScanOne();
  /** After an undo or redo: neither enter nor leave action runs, and the agents wait again. */
  void ReturnTo(ZolDialogState* state);
  static const std::vector<std::string>& GetTrace();
  /** Marks that found no scan in a turn are void in the next. */
  static void EndTurn();
  static void ClearTrace();

protected:
  bool TakeEvent(ZolCommand* from, ZolNotification* event) override;

private:
  friend class ZolDialogState;
  friend class ZolRunningCommands;

  ZolDiaCondition* Never();
  ZolDiaCondition* Join(std::vector<ZolDiaCondition*> conditions, bool all);
  ZolDiaAction* Join(std::vector<ZolDiaAction*> actions);
  ZolAcquisitionFilter* MakeFilter(std::function<bool(ZolDialogAgent*, void*)> judge);
  template <class Made>
  Made* Own(Made* made);

  void BeginRun(ZolCommand* from) override;
  void ResumeRun(ZolCommand* from) override;
  void EndRun(ZolCommand* from, int type) override;
  void JoinState(bool current) override;
  void WaitAgain() override;
  void Enter(ZolDialogState* state);
  void Leave();
  /** To the initial state, which is entered at the next event. */
  void GoBack();
  void OfferSelection(const std::vector<ZolDialogAgent*>& agents);

  typedef std::vector<ZolVar<ZolDialogAgent>> Agents;
  /** Those of the current state in order, each set before its members. */
  Agents GetCurrentAgents() const;
  bool ScanInnermost();
  void Scan(const Agents& marked);
  void Go(ZolDialogTransition* transition, ZolDialogAgent* valued, int place);
  /** By a transition of its own. */
  void Finish(int type);

  std::vector<ZolBaseUnknown_var> _made;  // states, conditions, actions, filters
  ZolDialogState* _initial = nullptr;
  ZolDialogState* _cancelState;
  ZolDialogState* _current = nullptr;
  std::vector<ZolBaseUnknown_WR> _selectionClients;
  bool _graphBuilt = false;
  enum { Waits, Runs, Ended } _phase = Waits;
  bool _entered = false;            // the current state was not scanned yet
  unsigned _lastScan = 0;           // marks up to this one have had their scan
  const Agents* _marked = nullptr;  // during a scan
  bool _undoAtEnd = false;
};
