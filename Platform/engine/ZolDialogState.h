#pragma once
#include "ZolDiaAction.h"
#include "ZolString.h"
#include "ZolUnicodeString.h"

class ZolCommand;
class ZolDialogState;

/** The way from one state to another, or to the end of the command. */
class ZolDialogTransition : public ZolBaseUnknown {
  ZOL_CLASS(ZolDialogTransition);

public:
  ZolDialogTransition(ZolDialogState* from, ZolDialogState* to, ZolDiaCondition* condition,
                      ZolDiaAction* action)
      : _from(from), _to(to), _condition(condition), _action(action)
  {}

  ZolDialogState* GetInitialState() const { return _from; }
  /** Null: the command ends. */
  ZolDialogState* GetFinalState() const { return _to; }
  ZolDiaCondition* GetCondition() const { return _condition; }
  void SetCondition(ZolDiaCondition* condition) { _condition = condition; }
  ZolDiaAction* GetAction() const { return _action; }
  void SetAction(ZolDiaAction* action) { _action = action; }

private:
  ZolDialogState* _from;
  ZolDialogState* _to;
  ZolVar<ZolDiaCondition> _condition;
  ZolVar<ZolDiaAction> _action;
};

/** What a state command waits for: agents, in the order in which they get events, and the ways out. */
class ZolDialogState : public ZolBaseUnknown {
  ZOL_CLASS(ZolDialogState);

public:
  ZolDialogState(ZolStateCommand* command, const ZolString& resourceID);
  ~ZolDialogState() override;

  const ZolString& GetResourceID() const { return _resourceId; }
  ZolCommand* GetCallingCommand() const;

  /** Each replaces the former action. */
  virtual void SetEnterAction(ZolDiaAction* action) { _enter = action; }
  virtual void SetLeaveAction(ZolDiaAction* action) { _leave = action; }
  ZolDiaAction* GetEnterAction() const { return _enter; }
  ZolDiaAction* GetLeaveAction() const { return _leave; }

  /** An agent is in a state once. Legal while the state is current. */
  void AddDialogAgent(ZolDialogAgent* agent);
  void RemoveDialogAgent(ZolDialogAgent* agent);
  int GetAgentCount() const { return static_cast<int>(_agents.size()); }
  /** From 0; null outside. */
  ZolDialogAgent* GetAgent(int i) const { return i >= 0 && i < GetAgentCount() ? _agents[i] : nullptr; }

  /** The prompt. Without one: the message "<class>.<resourceID>.Message" of the command's catalogs. */
  void SetMessage(const ZolUnicodeString& message) { _message = message; }
  const ZolUnicodeString& GetMsg() const;

  ZolStateCommand* GetStateCommand() const { return _command; }
  /** Whether its command runs and is in this state. */
  bool IsCurrent() const;
  /** Here the command waits for nothing but an answer. An undo while the question stands takes it back, by the leave action or
   * HideWork, and no undo or redo leads here but to the state before. */
  bool IsQuestion() const;

private:
  friend class ZolStateCommand;

  ZolStateCommand* _command;
  ZolString _resourceId;
  std::vector<ZolDialogAgent*> _agents;
  std::vector<ZolVar<ZolDialogTransition>> _transitions;
  ZolVar<ZolDiaAction> _enter, _leave;
  ZolDialogState* _before = nullptr;  // from where it was entered last
  ZolUnicodeString _message;
  mutable ZolUnicodeString _catalogMessage;
};
