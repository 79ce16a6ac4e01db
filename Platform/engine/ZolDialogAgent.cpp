/*
 * Keeps an agent's valuation and its ties to states and sets, and decides whether it is shown.
 * Values come from Accept, from subscriptions set up by AcceptOnNotify, or from events that pass
 * Offer and reach TakeEvent. SetValuationState stamps the agent with a number from a counter
 * common to all agents, by which others can tell what has changed since a moment they remember.
 */
#include "ZolDialogAgent.h"

#include <algorithm>

#include "ZolAgentSet.h"
#include "ZolFrmEditor.h"
#include "ZolIVisu.h"
#include "ZolStateCommand.h"
#include "ZolUndoSteps.h"

ZOL_REGISTER(ZolDialogAgent, Implementation, ZolCommand, "ZolNull");

// Only counts up. An agent stamped 8 is marked since moment 7, but not since 8.
static unsigned s_lastMark = 0;

ZolDialogAgent::ZolDialogAgent(const ZolString& name, std::uint64_t behavior, ZolCommandMode mode)
    : ZolCommand(name, mode), _behavior(behavior)
{}

ZolDialogAgent::~ZolDialogAgent()
{
  while (!_states.empty()) _states.back()->RemoveDialogAgent(this);
  while (!_sets.empty()) _sets.back()->RemoveAgent(this);
}

ZolStateCommand* ZolDialogAgent::GetStateCommand() const
{
  // An agent that sits in a state itself never asks its sets, even if that state has no command.
  if (!_states.empty()) return _states.front()->GetStateCommand();
  for (const ZolAgentSet* set : _sets)
    if (ZolStateCommand* const command = set->GetStateCommand()) return command;
  return nullptr;
}

ZolCommand* ZolDialogAgent::GetCallingCommand() const
{
  ZolStateCommand* const command = GetStateCommand();
  return command ? command : GetFather();
}

ZolFrmEditor* ZolDialogAgent::FindEditor() const
{
  const ZolStateCommand* const command = GetStateCommand();
  return command ? command->GetEditor() : ZolCommand::FindEditor();
}

bool ZolDialogAgent::IsInCurrentState() const
{
  return std::any_of(_states.begin(), _states.end(), [](const auto* state) { return state->IsCurrent(); }) ||
         std::any_of(_sets.begin(), _sets.end(), [](const auto* set) { return set->IsInCurrentState(); });
}

// ---- value

unsigned ZolDialogAgent::GetLastMark() { return s_lastMark; }

void ZolDialogAgent::SetValuationState(Valuation valuation)
{
  _valuation = valuation;
  _mark = ++s_lastMark;
  // Loops over a copy, so a change of _sets during the calls does not disturb it. A member that
  // turns Valued stamps its set again even when the set was Valued already.
  for (ZolAgentSet* set : std::vector<ZolAgentSet*>(_sets)) {
    // A set stays valued until it is re-armed, whatever its members do.
    if (valuation == Valued || set->_valuation != Valued) set->SetValuationState(valuation);
  }
}

void ZolDialogAgent::Accept(ZolNotification* notification, int)
{
  _notification = notification;
  SetValuationState(Valued);
  if (!(_behavior & NoUndoStep)) ZolUndoSteps::NoteAccepted(this);
}

void ZolDialogAgent::AcceptOnNotify(ZolCommand* sender, const ZolNotificationKind& kind)
{
  // Whether there was a sender is fixed at subscription; with a named sender the editors are not
  // compared.
  const auto accept = [this, isFromAnybody = !sender](ZolCommand*, ZolNotification* notification) {
    // A key may have been pressed in the window of another document.
    if (isFromAnybody && GetEditor() != ZolFrmEditor::GetCurrentEditor()) return;
    _notification = notification;
    SetValuationState(Valued);
  };
  Subscribe(sender, kind, nullptr, accept, true);
}

void ZolDialogAgent::IgnoreOnNotify(ZolCommand* sender, const ZolNotificationKind& kind)
{
  Unsubscribe(sender, kind, nullptr, true);
}

void ZolDialogAgent::SetValuation() { SetValuationState(Valued); }

// Leaves a fresh mark, so the change counts as one since any earlier moment. Waiting and Valued
// agents stay untouched.
void ZolDialogAgent::ResetPrevaluation()
{
  if (_valuation != Prevaluated) return;
  DropValue();
  SetValuationState(Waiting);
}

void ZolDialogAgent::InitializeAcquisition()
{
  WaitAgain();
  _notification = nullptr;
  DropValue();
}

// ---- events

bool ZolDialogAgent::Offer(ZolCommand* from, ZolNotification* event)
{
  if (!_inForce || IsDestructionRequested()) return false;
  // An event in the window of another document is for agents that work there; those in a state command know themselves.
  const bool isAlone = !dynamic_cast<ZolStateCommand*>(this);
  if (isAlone && GetEditor() != ZolFrmEditor::GetCurrentEditor()) return false;
  // A prevaluated agent still gets events; a valued one gets none until it waits again.
  if (_valuation == Valued) return false;
  return TakeEvent(from, event);
}

bool ZolDialogAgent::TakeEvent(ZolCommand* from, ZolNotification* event)
{
  return AnalyseNotification(from, event) == ZolNotifKept;
}

// ---- settings

void ZolDialogAgent::SetBehavior(std::uint64_t behavior)
{
  // Compares the whole word, not bits: 0x1 switches the agent on and keeps _behavior, whereas 0x11
  // replaces _behavior and leaves _inForce as it was.
  if (behavior == InForce || behavior == OutOfForce)
    _inForce = behavior == InForce;
  else
    _behavior = behavior;
}

void ZolDialogAgent::SetVisibility(int visible)
{
  _visibility = visible;
  UpdateShown();
}

void ZolDialogAgent::UpdateShown()
{
  ZolFrmEditor* const editor = GetEditor();
  ZolSO* const shown = editor && ZolIVisu_var(this) ? editor->GetInteractiveSet() : nullptr;
  if (!shown) return;
  const ZolStateCommand* const command = GetStateCommand();
  const bool isHidden = _visibility != 1 || (command && command->IsHidden());
  if (!isHidden && !IsDestructionRequested() && IsInCurrentState())
    shown->AddElement(this);
  else
    shown->RemoveElement(this);
}

void ZolDialogAgent::OnModify()
{
  const ZolIVisu_var visu = this;
  if (!visu) return;
  // Taken out before the representation is dropped; UpdateShown puts the agent back only if it may
  // still be shown.
  if (ZolSO* const shown = GetEditor() ? GetEditor()->GetInteractiveSet() : nullptr)
    shown->RemoveElement(this);
  visu->UnreferenceRep();
  visu->GiveRep();
  UpdateShown();
}
