/*
 * Leads each viewer event to whoever can use it: first the active command's state, then that
 * command and its fathers, and at last plain selection. During a move the agents report what they
 * would take through ShowCandidate, and the result becomes the cursor and the preselected set. The
 * last press is remembered with its taker, so that a double-click is not mistaken for an edit of
 * something just placed. FindWanted uses the same reporting to try out several elements under the
 * cursor without sending them.
 */
#include "ZolEventDistribution.h"

#include "ZolAgentSet.h"
#include "ZolFrmEditor.h"
#include "ZolIEdit.h"
#include "ZolPathElementAgent.h"
#include "ZolPlainSelection.h"
#include "ZolRunningCommands.h"
#include "ZolScopedValue.h"
#include "ZolSelector.h"
#include "ZolStateCommand.h"
#include "ZolUndoSteps.h"

ZOL_REGISTER(ZolSelector, Implementation, ZolCommand, "ZolNull");
ZOL_REGISTER(ZolIndicator, Implementation, ZolCommand, "ZolNull");

static const ZolNotification* s_event = nullptr;
static bool s_dragged = false;          // since the last press
static ZolBaseUnknown_WR s_pressTaker;  // the command that has taken it
static int s_takerStart = -1;           // where the journal was when that began; -1 without one

struct Candidate {
  ZolBaseUnknown_var path;
  unsigned cursor = 0;
};
static Candidate s_candidate;

bool ZolEventDistribution::IsUnderWay(const ZolNotification* event) { return event && event == s_event; }

bool ZolEventDistribution::IsMove(const ZolNotification* event)
{
  return event->IsAKindOf(ZolMove::ClassName()) || event->IsAKindOf(ZolPreactivate::ClassName()) ||
         event->IsAKindOf(ZolEndPreactivate::ClassName());
}

bool ZolEventDistribution::IsRelease(const ZolNotification* event)
{
  // A button that was dragged ends with ZolEndManipulate, one that was not with ZolEndActivate;
  // s_dragged must therefore be current, which Send sees to.
  return event->IsAKindOf(s_dragged ? ZolEndManipulate::ClassName() : ZolEndActivate::ClassName());
}

void ZolEventDistribution::ShowCandidate(ZolBaseUnknown* path, unsigned cursor)
{
  if (s_candidate.path) return;
  // The first path wins and brings its cursor along, even 0. Until then the first cursor other
  // than 0 stays: after 5 and 7 without a path it is 5, and a path with cursor 0 then makes it 0.
  if (path || !s_candidate.cursor) s_candidate.cursor = cursor;
  s_candidate.path = path;
}

unsigned ZolEventDistribution::GetCursor() { return s_candidate.cursor; }

/** Treats it, or those in it, that wait for the next event. */
template <class Treat>
static void ForAllWaiting(ZolDialogAgent* agent, const Treat& treat)
{
  // Checked at every level, so a set or command that is valued or out of force also shuts off
  // everything in it.
  if (!agent->IsInForce() || agent->IsOutputSet() || agent->IsDestructionRequested()) return;
  if (const auto* const set = dynamic_cast<const ZolAgentSet*>(agent)) {
    for (ZolDialogAgent* const member : set->GetAgents()) ForAllWaiting(member, treat);
  } else if (const auto* const command = dynamic_cast<const ZolStateCommand*>(agent)) {
    const ZolDialogState* const state = command->GetCurrentState();
    for (int i = 0; state && i < state->GetAgentCount(); ++i) ForAllWaiting(state->GetAgent(i), treat);
  } else {
    treat(*agent);
  }
}

bool ZolEventDistribution::LeaveDeleted()
{
  // The reference is still there, but its object is gone. The candidate is cleared before anything
  // else, so the next call returns false and the loop that settles a turn can end.
  if (!s_candidate.path || !s_candidate.path->IsNull()) return false;
  s_candidate = {};
  if (auto* const active = dynamic_cast<ZolStateCommand*>(ZolRunningCommands::GetActive()))
    ForAllWaiting(active, [](ZolDialogAgent& agent) {
      // Must come before the re-arming, which sets the agent to Waiting; after that
      // ResetPrevaluation would find nothing to reset and leave no mark.
      agent.ResetPrevaluation();  // the command hears of it
      agent.InitializeAcquisition();
    });
  return true;
}

void ZolEventDistribution::Reset()
{
  s_candidate = {};
  s_pressTaker = {};
  s_takerStart = -1;
  s_dragged = false;
}

void ZolEventDistribution::ForgetPlaced() { s_takerStart = -1; }

/** The preselected set holds what the next press would take. */
static void Preselect(ZolBaseUnknown* path)
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  if (!editor) return;
  editor->GetPSO()->Empty(0);
  if (path) editor->GetPSO()->AddElement(path, 0);
  // Called once for both steps, and also without a path, so that emptying the set is announced
  // too.
  editor->GetPSO()->DispatchChange();
}

/** By the command that has ended with the first press. */
static bool HitsWhatWasPlaced(ZolVueNotification* event, ZolCommand* from)
{
  // Only a press taken by a command gives a start place. With one, the element counts as placed if
  // the journal shows a change to it since then.
  if (s_takerStart < 0) return false;
  const ZolVar<ZolPathElement> path = ZolEventDistribution::Ask<ZolPathElement>(from, event);
  ZolBaseUnknown* const edited = path ? path->FindElement(ZolIEdit::ClassId()) : nullptr;
  return edited && ZolUndoSteps::HasChanged(edited->GetImpl(), s_takerStart);
}

typedef std::vector<ZolVar<ZolPathElementAgent>> PickingAgents;

/** Those of the active command that choose an element by such a click. */
static PickingAgents FindPicking(ZolEventDistribution::Click click)
{
  constexpr auto Clicks = ZolEventDistribution::DoubleClick | ZolEventDistribution::RightClick;
  PickingAgents all;
  if (auto* const active = dynamic_cast<ZolStateCommand*>(ZolRunningCommands::GetActive()))
    ForAllWaiting(active, [&](ZolDialogAgent& agent) {
      auto* const picking = dynamic_cast<ZolPathElementAgent*>(&agent);
      // Both click bits must match: an agent set to double-click is not found for a plain click,
      // nor one with both bits for either alone.
      if (picking && !picking->IsTopmostOnly() && (agent.GetBehavior() & Clicks) == click &&
          agent.GetEditor() == ZolFrmEditor::GetCurrentEditor())
        all.push_back(picking);
    });
  return all;
}

static bool Wants(ZolPathElementAgent& agent, const ZolPathElement& path, ZolVueNotification* move,
                  ZolCommand* from)
{
  // Who clicks on the same element again does not mean what lies below it.
  const ZolPathElement* const last = agent.GetValue();
  if (last && last->GetLeafElement() == path.GetLeafElement()) return true;
  // A trial: for its duration the move counts as the event under way and the candidate starts
  // empty. The agent wants the element if it has reported a path by the end; the real candidate is
  // not touched.
  const ZolScopedValue underWay(s_event, static_cast<const ZolNotification*>(move));
  const ZolScopedValue candidate(s_candidate, Candidate());
  move->SetSender(from);
  agent.AnalyseNotification(from, move);
  return static_cast<bool>(s_candidate.path);
}

/** The topmost one that an agent can use, from 0; -1 for none. */
static int FindUsable(const std::vector<ZolVar<ZolVueNotification>>& moves, ZolCommand* from,
                      const PickingAgents& agents)
{
  int spare = -1;
  for (std::size_t i = 0; i < moves.size(); ++i) {
    const auto path = ZolEventDistribution::Ask<ZolPathElement>(from, moves[i]);
    if (!path) continue;
    for (const auto& agent : agents) {
      if (!Wants(*agent, *path, moves[i], from)) continue;
      // An agent that gives way only supplies a spare. If it wants element 0 and another agent
      // firmly wants element 2, the result is 2; without the second agent it is 0.
      if (!agent->GivesWay(*path)) return static_cast<int>(i);
      if (spare < 0) spare = static_cast<int>(i);
    }
  }
  return spare;
}

int ZolEventDistribution::FindWanted(const std::vector<ZolVar<ZolVueNotification>>& moves, ZolCommand* from,
                                     Click click)
{
  const PickingAgents agents = FindPicking(click);
  const int usable = FindUsable(moves, from, agents);
  if (usable >= 0) return usable;
  // A second pass, only when nothing was usable, finds what locks keep from being used. Afterwards
  // the locks count again, and prevaluations left by the trials are reset.
  for (const auto& agent : agents) agent->OverlookLocks(true);
  const int locked = FindUsable(moves, from, agents);
  for (const auto& agent : agents) {
    agent->OverlookLocks(false);
    agent->ResetPrevaluation();
  }
  return locked;
}

void ZolEventDistribution::Send(ZolVueNotification* event, ZolCommand* from)
{
  ZOL_ENSURE_PTR(event);
  // These references, and the one to the active command below, keep all three alive to the end,
  // even if the event makes the command end.
  const ZolVar<ZolVueNotification> kept = event;
  const ZolVar<ZolCommand> sender = from;
  const ZolScopedValue underWay(s_event, static_cast<const ZolNotification*>(event));
  event->SetSender(from);
  if (event->IsAKindOf(ZolActivate::ClassName())) s_dragged = false;
  if (event->IsAKindOf(ZolManipulate::ClassName())) s_dragged = true;
  const bool moves = IsMove(event);
  // Each move starts without a candidate; what the agents report while it is distributed is shown
  // at the end.
  if (moves) s_candidate = {};

  const unsigned marks = ZolDialogAgent::GetLastMark();
  const ZolVar<ZolCommand> active = ZolRunningCommands::GetActive();
  auto* const state = dynamic_cast<ZolStateCommand*>(active.GetObject());
  bool taken = state && !state->IsDestructionRequested() && state->Distribute(from, event);
  // An agent that changed its valuation has used the event, even if Distribute returned false: a
  // last mark of 41 before and 42 after counts as taken.
  taken |= ZolDialogAgent::GetLastMark() != marks;
  // Climbs until someone keeps the event. A command about to be destroyed is passed over, but its
  // father is still asked.
  for (ZolCommand* command = active; command && !taken; command = command->GetFather())
    taken = !command->IsDestructionRequested() && command->AnalyseNotification(from, event) == ZolNotifKept;
  if (event->IsAKindOf(ZolActivate::ClassName())) {
    // Recorded for every press, so one that nobody took wipes out the former taker.
    s_pressTaker = taken ? active.GetObject() : nullptr;
    s_takerStart = taken && active ? active->GetStartPlace() : -1;
  }
  // A double-click whose first press the command has taken, to place something, does not edit what lies there.
  const bool edits = event->IsAKindOf(ZolEdit::ClassName());
  // While a command is active, it must be the one that took the press. When none is left, the
  // journal decides whether the element came from the command that did.
  const bool isSecondPress =
      edits && (active ? s_pressTaker.Get() == active : HitsWhatWasPlaced(event, from));
  // While a command runs, objects of the specification tree, such as other sheets, are its own business.
  const bool isInTree =
      edits && active && dynamic_cast<const ZolGraphViewerEvent*>(event->GetDataNotification());
  if (!taken && !isSecondPress && !isInTree) ZolPlainSelection::TakeEvent(event, from, !active);
  if (moves) Preselect(s_candidate.path);
}
