#pragma once
#include <optional>
#include <string>

#include "ZolAcquisitionFilter.h"
#include "ZolCommandMemory.h"
#include "ZolDialogAgent.h"
#include "ZolDialogState.h"
#include "ZolStateNotifications.h"

class ZolCommandGlobalUndo;

/**
 * A state machine built in code. It runs as a command, or as one agent in a state of another command: then it is
 * valued for its owner when it has come to its normal end.
 *
 * Undo and redo by the user reach into the running command, and what it works on may be deleted under it. The engine
 * takes care of both when the command says, in its constructor, what its members mean:
 *
 *   Need(_carrier);                 the element that it works on
 *   Remember(_target, _isPlaced);   whatever else tells how far the user has come
 *
 * and how what it shows besides the model, such as panels and handles, goes and comes again: HideWork and ShowWork.
 * Agents, panels and handles are themselves members of the kind ZolOwned. What one click does is one step for the user,
 * also when several transitions have their part in it.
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
  /** Its work is not seen for the moment, nor are its agents. */
  bool IsHidden() const
  {
    return _isHidden || (IsAgent() && (!IsInCurrentState() || GetStateCommand()->IsHidden()));
  }
  /** The started command for whom this agent or command works; null without one. */
  static ZolCommand* GetRunningOwner(ZolCommand* command);
  /** Gives an event to the agents of the current state, in order. True when one has taken an element. */
  bool Distribute(ZolCommand* from, ZolNotification* event);
  /** Fires at most one transition: of the innermost command that has marks. False when none has. */
  static bool ScanOne();

  // Undo

  typedef ZolCommandMemory::Values Values;
  /** A state, or none, and the values of the remembered members: where an undo or redo leads. */
  struct Position {
    std::optional<ZolDialogState*> state;
    Values values;
  };
  /** Whether the transition, or what happened before it, is worth a step although no model was changed. */
  bool HasLearned(const ZolDialogTransition* transition = nullptr) const;
  /** The values before and after the step that is made now. */
  std::pair<Values, Values> KeepValues(const ZolDialogTransition* transition = nullptr);
  /** Hides the work when the way leads somewhere else. */
  void PrepareFor(const Position& position);
  void ReturnTo(const Position& position);
  /** Shows the work again, unless the command has lost what it needs or is suspended. */
  void Reappear();
  /** What its undo methods keep beside the model. */
  Values GetSteps() const { return _steps.GetValues(); }
  void SetSteps(const Values& steps) { _steps.SetValues(steps); }
  /** Tells it and those that work in its present state. */
  void TellRestored();
  /** Takes back the question that the active command asks in its present state, if there is one. */
  static bool WithdrawQuestion();

  static const std::vector<std::string>& GetTrace();
  /** Marks that found no scan in a turn are void in the next. */
  static void EndTurn();
  static void ClearTrace();

protected:
  // What the command knows

  /** Names members that go back and forth with the user's undo and redo: copied and compared by `==`, so handles and plain
   * values, no agents or panels; nor what the undo methods of an action put back.
   * A transition that changes one of them or the model is a step that keeps their values, unless its action says
   * SetNoUndo. What changes while the mouse moves belongs to the next step. Each run of the command begins with the
   * values that they had after BuildGraph. */
  template <class... Members>
  void Remember(Members&... members)
  {
    (_memory.Add(members), ...);
  }
  /** The same for handles and paths without which the command cannot go on; of several handles one is enough. When such an
   * element is gone, by an undo or because somebody has deleted it, the command is in its first state again, as it was then;
   * when it had the element from the beginning, it ends. Null is no loss. */
  template <class... Members>
  void Need(Members&... members)
  {
    (_memory.AddNeeded(members), ...);
  }

  /** Names what the undo and redo methods of its actions keep beside the model, such as lists of steps. An action that is
   * refused is undone by the same methods, and these members are then again what they were before it. */
  template <class... Members>
  void KeepSteps(Members&... members)
  {
    (_steps.AddUncompared(members), ...);
  }

  /** Takes away what the command shows besides the model, if it shows anything: before an undo or redo that leads it to
   * another state or to other values, and after the loss of something needed. The members are still those with which it
   * was shown; their elements may be deleted. Called by the engine, and changes no model. At the end of the command
   * Cancel does what is to be done. */
  virtual void HideWork() {}
  /** Shows it again, by the state and the members that the command has now; neither enter nor leave action runs. */
  virtual void ShowWork() {}
  /** The model has gone back or come again, perhaps behind the start of the command: by an undo or redo, because an action was
   * refused, or because a command on top was given up. Panels are filled again here. Called once, at the end of the turn, also
   * while the command is suspended; changes no model. */
  virtual void OnModelRestored() {}
  /** For OnModelRestored, where what is shown goes by the model: shows it anew, if it is seen now. */
  void RefreshWork();
  /** None of its own steps that the user has undone can be redone: they do not fit what the command shows now. */
  void ForgetUndoneSteps();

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
  /** Neither enter nor leave action runs, and the agents wait again. */
  void ReturnTo(ZolDialogState* state);
  /** False when what the command was given is gone. */
  bool BeginAnew();
  void EnterFirst();
  /** Neither it nor the command for which it works is suspended. */
  bool IsAtWork();
  void Disappear();
  /** Its agents too. */
  void UpdateShown() override;
  bool Withdraw();
  /** The command works on the sheet on which it begins, or to which it has led the user itself. When another one comes to the
   * front, or it is deleted, the command ends; but in multi-sheet mode the user only looks at others. */
  void FollowSheet();
  bool HasLostSheet() const;
  bool HasLost() const { return _memory.HasLost() || HasLostSheet(); }
  void EndForOtherSheet();
  /** After a loss: to the first state, or to the end. */
  void Recover();
  void OfferSelection(const std::vector<ZolDialogAgent*>& agents);

  typedef std::vector<ZolVar<ZolDialogAgent>> Agents;
  /** Those of the current state in order, each set before its members. */
  Agents GetCurrentAgents() const;
  Agents GetAllAgents() const;
  bool ScanInnermost();
  /** A value counts for one scan, and when that leads on without an action, until an action has led on. */
  void Scan(const Agents& marked);
  /** True when an action has led to another state. */
  bool FireFirst(const Agents& marked);
  /** What has had its scan takes the next event; its value stays readable until then. */
  void WaitForNext(const Agents& agents);
  /** `steps`: what its undo methods kept before the action. */
  void Go(ZolDialogTransition* transition, ZolDialogAgent* valued, int place, const Values& steps);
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

  ZolCommandMemory _memory, _steps;
  ZolBaseUnknown_var _sheet;  // none for agents
  Values _initialValues;      // of each run, before Activate
  Values _firstValues;        // of this run, in its first state
  Values _knownValues;        // with the newest step
  bool _isHidden = false;
  bool _isLost = false;  // it ends because what it works on is gone
};
