#pragma once
#include "ZolAcquisitionFilter.h"
#include "ZolDialogAgent.h"
#include "ZolMath2D.h"
#include "ZolSO.h"

class ZolDlgContextualMenu;

/** Takes its value from viewer events. */
class ZolAcquisitionAgent : public ZolDialogAgent {
  ZOL_CLASS(ZolAcquisitionAgent);

public:
  explicit ZolAcquisitionAgent(const ZolString& name = "", std::uint64_t behavior = 0)
      : ZolDialogAgent(name, behavior)
  {}

  /** The value taken, kept by the agent and not referenced; null when the event holds none. The same event gives the
   * same answer again. */
  virtual ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification);
  ZolNotifPropagationMode AnalyseNotification(ZolCommand* from, ZolNotification* notification) override;

  /** Null removes it. */
  void SetFilter(ZolAcquisitionFilter* filter) { _filter = filter; }
  ZolAcquisitionFilter* GetFilter() const { return _filter; }
  /** The keys at the last event that it judged: 1 Shift, 4 Control, 8 Alt. */
  int GetModifier() const { return _modifier; }
  /** The menu of the last right click; null without one. */
  ZolDlgContextualMenu* GetContextualMenu() const;

  /** Shown over a candidate that the agent accepts, and elsewhere; 0 restores the default. */
  void SetPreselectionCursor(unsigned cursor) { _preselectionCursor = cursor; }
  void SetNoSelectionCursor(unsigned cursor) { _noSelectionCursor = cursor; }

protected:
  enum Use { Ignores, Judges, Acquires };  // judged events can prevaluate
  /** What the agent does with a kind of event. */
  virtual Use GetUse(const ZolNotification* event) const;
  /** Points let the event go on to the agents behind, elements do not. */
  virtual bool TakesElements() const { return false; }

  /** What the agent holds: a path or an indication, and the list of agents that take several. */
  struct Held {
    ZolBaseUnknown_var value;
    ZolVar<ZolSO> list;
  };
  const Held& GetHeld() const { return _held; }
  void Hold(const Held& held) { _held = held; }
  void DropValue() override { _held = {}; }
  /** Holds the candidate and its event while the filter judges them; a refused one leaves the former in place. */
  bool TryToHold(const Held& candidate, ZolNotification* event);

private:
  ZolNotifPropagationMode Judge(ZolCommand* from, ZolNotification* event, Use use);

  Held _held;
  ZolVar<ZolAcquisitionFilter> _filter;
  int _modifier = 0;
  unsigned _preselectionCursor = 0, _noSelectionCursor = 0;
  ZolKeptNotification _menuRequest;
};

/** Valued by a press. Its point is that of the last event judged, in the coordinates of the active working view. */
class ZolIndicationAgent : public ZolAcquisitionAgent {
  ZOL_CLASS(ZolIndicationAgent);

public:
  explicit ZolIndicationAgent(const ZolString& name = "", std::uint64_t behavior = 0)
      : ZolAcquisitionAgent(name, behavior)
  {}
  ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification) override;
  ZolMathPoint2D GetValue() const { return _point; }

private:
  ZolMathPoint2D _point;
};
