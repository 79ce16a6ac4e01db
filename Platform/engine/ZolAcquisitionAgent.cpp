/*
 * Takes values from viewer events and settles whether they value the agent, prevaluate it or pass
 * by. AnalyseNotification admits only the engine's own events, GetUse sorts them, and Judge calls
 * DecodeNotification, which subclasses override to find a value and put it before the filter
 * through TryToHold. The held value and its event belong together: both are saved before a trial
 * and put back when it comes to nothing.
 */
#include "ZolAcquisitionAgent.h"

#include "ZolEventDistribution.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolAcquisitionAgent, Implementation, ZolDialogAgent, "ZolNull");
ZOL_REGISTER(ZolIndicationAgent, Implementation, ZolAcquisitionAgent, "ZolNull");

ZolBaseUnknown* ZolAcquisitionAgent::DecodeNotification(ZolCommand*, ZolNotification*) { return nullptr; }

ZolAcquisitionAgent::Use ZolAcquisitionAgent::GetUse(const ZolNotification* event) const
{
  if (ZolEventDistribution::IsMove(event)) return Judges;
  // One kind of event acquires: a double click wins when both bits are set, and a plain press
  // serves when neither is.
  const char* const acquiring = GetBehavior() & OnDoubleClick  ? ZolEdit::ClassName()
                                : GetBehavior() & OnRightClick ? ZolContext::ClassName()
                                                               : ZolActivate::ClassName();
  return event->IsAKindOf(acquiring) ? Acquires : Ignores;
}

ZolNotifPropagationMode ZolAcquisitionAgent::AnalyseNotification(ZolCommand* from, ZolNotification* event)
{
  // Handles send their events to their father too, which may be an agent: only the engine's own events value it.
  if (!ZolEventDistribution::IsUnderWay(event)) return ZolNotifToFather;
  // Stored before the use is known, so the menu is at hand even when the right click values
  // nothing.
  if (event->IsAKindOf(ZolContext::ClassName())) _menuRequest = event;
  const Use use = GetUse(event);
  return use == Ignores ? ZolNotifToFather : Judge(from, event, use);
}

ZolNotifPropagationMode ZolAcquisitionAgent::Judge(ZolCommand* from, ZolNotification* event, Use use)
{
  const ZolVar<ZolMouseEvent> mouse = ZolEventDistribution::Ask<ZolMouseEvent>(from, event);
  _modifier = mouse ? static_cast<int>(mouse->GetModifiers()) : 0;

  const Held former = _held;
  const ZolKeptNotification formerEvent = GetNotification();
  const ZolBaseUnknown_var taken = DecodeNotification(from, event);
  const ZolNotifPropagationMode kept = taken && TakesElements() ? ZolNotifKept : ZolNotifToFather;
  if (use == Judges && TakesElements())
    ZolEventDistribution::ShowCandidate(taken, taken ? _preselectionCursor : _noSelectionCursor);

  // A judged event gets in only with Prevaluates. Otherwise it has merely set the candidate and
  // cursor, and the former value returns below.
  if (taken && (use == Acquires || (GetBehavior() & Prevaluates))) {
    SetNotification(event);
    SetValuationState(use == Acquires ? Valued : Prevaluated);
    return kept;
  }
  _held = former;
  SetNotification(formerEvent.Get());
  // The cursor has left the candidate, so a prevaluation has nothing left to stand for.
  if (!taken && use == Judges) ResetPrevaluation();
  return ZolNotifToFather;
}

bool ZolAcquisitionAgent::TryToHold(const Held& candidate, ZolNotification* event)
{
  const Held former = _held;
  const ZolKeptNotification formerEvent = GetNotification();
  _held = candidate;
  SetNotification(event);
  const ZolVar<ZolAcquisitionFilter> filter = _filter;
  // The filter gets the list as void*, so it must cast it back to exactly ZolSO*; the handle
  // itself would be the wrong address.
  const bool passes = !filter || filter->Judge(this, static_cast<ZolSO*>(_held.list));
  // Some filters re-arm the agent that they judge.
  if (!_held.value && !_held.list) _held = candidate;
  SetNotification(event);
  // A candidate needs a value or a list, as the list is read when there is no value. An empty list
  // counts as refused.
  if (passes && (_held.value || _held.list->GetSize())) return true;
  _held = former;
  SetNotification(formerEvent.Get());
  return false;
}

ZolDlgContextualMenu* ZolAcquisitionAgent::GetContextualMenu() const
{
  const auto* const request = dynamic_cast<const ZolContext*>(_menuRequest.Get());
  return request ? request->GetContextualMenu() : nullptr;
}

ZolBaseUnknown* ZolIndicationAgent::DecodeNotification(ZolCommand* from, ZolNotification* notification)
{
  ZOL_CHECK_PTR(from && notification, return nullptr);
  const ZolVar<Zol2DIndication> indication = ZolEventDistribution::Ask<Zol2DIndication>(from, notification);
  if (!indication) return nullptr;
  // Set ahead of the filter, which can read it through GetValue, and kept even when the filter
  // refuses.
  _point = indication->GetPoint();
  return TryToHold({indication, nullptr}, notification) ? indication : nullptr;
}
