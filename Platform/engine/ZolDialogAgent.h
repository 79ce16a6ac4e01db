#pragma once
#include "ZolCommand.h"
#include "ZolKeptNotification.h"
#include "ZolUnicodeString.h"

class ZolAgentSet;
class ZolDialogState;
class ZolSO;

/**
 * Something that a state waits for. As it stands it is valued by Accept and by notifications; derived agents take
 * their value from the user's events.
 */
class ZolDialogAgent : public ZolCommand {
  ZOL_CLASS(ZolDialogAgent);

public:
  enum Valuation : int { Waiting = 0, Prevaluated = 2, Valued = 3 };

  /** The bits of the behaviour word. Those without effect are stored and answered back. */
  enum Behavior : std::uint64_t {
    InForce = 0x1,     // this word exactly: switches the agent on, the rest of the word stays
    OutOfForce = 0x2,  // likewise off
    NoUndoStep = 0x10,
    Repeats = 0x20,  // a command starts again after its end; without effect on other agents
    EveryMember = 0x1000,
    Prevaluates = 0x8000,
    TakesSeveral = 0x40000,
    TakesSelection = 0x200000,
    OnDoubleClick = 0x2000000,
    OnRightClick = 0x4000000,
    // Without effect here, and given to nearly every agent that picks:
    Highlights = 0x800,
    Picks = 0x800000,
    PicksForAxis = 0x80000000,
    PicksGeometry = 0x200000000,  // of elements, where an annotation can be tied to it
    PicksOne = Picks | Highlights
  };

  explicit ZolDialogAgent(const ZolString& name = "", std::uint64_t behavior = 0,
                          ZolCommandMode mode = ZolOwnedCommand);
  ~ZolDialogAgent() override;

  /** The state command in whose state it sits; before that, the father. */
  ZolCommand* GetCallingCommand() const;

  // Value

  /** Valued now, also when it was before. Legal anywhere. */
  void Accept(ZolNotification* notification = nullptr, int flag = 0);
  /** Valued whenever `sender` (null: anybody who reaches the command) sends such a notification. Calls add up. */
  void AcceptOnNotify(ZolCommand* sender, const ZolNotificationKind& kind);
  void IgnoreOnNotify(ZolCommand* sender, const ZolNotificationKind& kind);

  int GetValuationState() const { return _valuation; }
  unsigned char IsOutputSet() const { return _valuation == Valued; }
  /** Valued with the present value. */
  void SetValuation();
  void ResetPrevaluation();
  /** Re-arms: value and notification are dropped, and the agent waits. */
  virtual void InitializeAcquisition();
  /** What valued the agent; during a filter the event being judged. */
  ZolNotification* GetNotification() const { return _notification.Get(); }

  // Settings

  std::uint64_t GetBehavior() const { return _behavior; }
  virtual void SetBehavior(std::uint64_t behavior);
  bool IsInForce() const { return _inForce; }
  void SetUndoTitle(const ZolUnicodeString& title) { _undoTitle = title; }
  const ZolUnicodeString& GetUndoTitle() const { return _undoTitle; }
  void SetResourceID(const ZolString& id) { _resourceId = id; }
  const ZolString& GetResourceID() const { return _resourceId; }
  /** Whether its representation is shown while it sits in a current state. */
  void SetVisibility(int visible);
  int GetVisibility() const { return _visibility; }
  /** The representation is built anew within the call. */
  void OnModify();

  /** Whether it sits in a state that its running command has now, itself or in a set. */
  bool IsInCurrentState() const;
  /** Marked by what happened after that moment; see GetLastMark. */
  bool IsMarkedSince(unsigned moment) const { return _mark > moment; }
  static unsigned GetLastMark();
  /** Valued by the answer to a question that the command asks before it changes anything. */
  virtual bool IsAnswer() const { return false; }

protected:
  /** The command's. */
  ZolFrmEditor* FindEditor() const override;
  /** The command in whose state it sits, itself or in a set. */
  ZolStateCommand* GetStateCommand() const;
  /** Gives the agent an event of the active command's current state. True when it took an element: the event then
   * goes no further. */
  bool Offer(ZolCommand* from, ZolNotification* event);
  virtual bool TakeEvent(ZolCommand* from, ZolNotification* event);
  /** Offers the current selection, once, when the command starts. True when something was taken. */
  virtual bool TakeSelection(ZolSO* selection) { return false; }

  /** Drops the value of derived agents. */
  virtual void DropValue() {}
  /** Waits again, with its value still readable: when its value has had its scan, and when it is re-armed. */
  virtual void WaitAgain() { _valuation = Waiting; }
  void SetNotification(ZolNotification* notification) { _notification = notification; }
  /** Changes the state and marks the agent for the next scan; its sets follow. */
  void SetValuationState(Valuation valuation);

private:
  friend class ZolAgentSet;
  friend class ZolDialogState;
  friend class ZolRunningCommands;
  friend class ZolStateCommand;

  /** It was put into a state, which is current or has just become so. */
  virtual void JoinState(bool current) { UpdateShown(); }
  /** The interactive set shows what has a representation. */
  virtual void UpdateShown();

  std::uint64_t _behavior;
  bool _inForce = true;
  Valuation _valuation = Waiting;
  unsigned _mark = 0;
  ZolKeptNotification _notification;
  std::vector<ZolDialogState*> _states;  // in which it sits
  std::vector<ZolAgentSet*> _sets;
  ZolUnicodeString _undoTitle;
  ZolString _resourceId;
  int _visibility = 1;
};
