#include <algorithm>
#include <iterator>
#include <map>
#include <ranges>

#include "ZolUndoState.h"

using namespace ZolUndoState;

/** The application itself has changed it. */
static bool IsForeign(const ZolChangeList::Entry& change)
{
  const auto next = std::ranges::upper_bound(s_foreign, change.place, {}, &std::pair<int, int>::first);
  return next != s_foreign.begin() && change.place < std::prev(next)->second;
}

/** Whether a command that started at `place` has changed something there. */
static bool HasOwn(const ZolChangeList& changes, int place)
{
  return std::ranges::any_of(changes, [place](const ZolChangeList::Entry& change) {
    return change.place >= place && !IsForeign(change);
  });
}

void ZolUndoSteps::KeepRun(ZolCommand* command, int place)
{
  if (!GetNamed() && HasOwn(s_open, place)) SealOwn(command, "");

  const auto forgetStates = [command](const Step& step) {
    std::erase_if(step->_fired, [command](const auto& fired) {
      const ZolVar<ZolDialogAgent> agent = fired.command.Get();
      return !agent || ZolStateCommand::GetRunningOwner(agent) == command;
    });
  };
  // Older steps know nothing of it; the last of them may have been named in the turn in which it started.
  auto first = std::find_if(s_steps.rbegin(), s_steps.rend(), [place](const Step& step) {
                 return step->_place < place;
               }).base();
  if (first != s_steps.begin()) --first;
  const std::vector<Step> since(first, s_steps.end());
  s_steps.erase(first, s_steps.end());
  for (const Step& step : since) forgetStates(step);

  bool afterOwn = false;
  for (const Step& step : since) {
    const bool own = step->_owner == command;
    if (own && afterOwn) {
      s_steps.back()->_changes.Add(std::move(step->_changes));
    } else {
      s_steps.push_back(step);
      afterOwn = own;
    }
  }
  EraseFromNewest(s_steps, [command](const Step& step) {
    if (step->_owner != command || !ChangesNothing(step)) return false;
    // What was undone in the middle of it does not fit what lies there now.
    std::erase_if(s_undone, [&step](const Undone& undone) {
      return undone.place > step->_place && step->_changes.HasAnySince(undone.place);
    });
    return true;
  });
  for (const Step& step : since)
    if (step->_owner == command) step->_title = GetTitleOf(command), step->_owner = nullptr;

  for (const Undone& undone : s_undone)
    if (undone.step) forgetStates(undone.step);
  ForgetUndoneOf(command);
}

void ZolUndoSteps::ForgetUndoneOf(const ZolCommand* command)
{
  const int start = command->GetStartPlace();
  int made = s_nextPlace;  // where the first of its own was
  EraseFromNewest(s_undone, [&](const Undone& undone) {
    if (undone.step ? undone.step->_owner == command : HasOwn(undone.open, start))
      made = std::min(made, undone.step ? undone.step->_place : undone.open.GetFirstPlace());
    // What was undone since then lay on it and cannot come back without it.
    return undone.place > made;
  });
}

ZolChangeList ZolUndoSteps::Withdraw(int place)
{
  ForgetTrespasses(place);
  ZolChangeList taken = s_open.TakeSince(place);
  std::erase_if(s_steps, [&](const Step& step) {
    taken.Add(step->_changes.TakeSince(place));
    if (step->_place < place) return false;
    s_open.Add(std::move(step->_changes));  // what came before it
    return true;
  });
  s_open.SortByPlace();
  std::erase_if(s_undone, [place](Undone& undone) {
    undone.open.TakeSince(place);
    return undone.step ? undone.step->_place >= place : undone.open.IsEmpty();
  });

  taken.SortByPlace();
  return taken;
}

void ZolUndoSteps::TakeBack(int place)
{
  const ZolChangeList taken = Withdraw(place);
  const Restoring restoring;
  taken.Undo();
  TellRestored({&taken});
}

void ZolUndoSteps::TakeBackRun(int place, const ZolCommand* command)
{
  std::map<int, Step> steps;  // those that stay, by the places of their changes
  const auto isOfOther = [command](const Step& step, const ZolChangeList::Entry& change) {
    // Its step has also taken what this one had left open.
    return command && step->_owner != command && change.place >= step->_turn;
  };
  for (const Step& step : s_steps)
    for (const ZolChangeList::Entry& change : step->_changes)
      if (step->_owner ? isOfOther(step, change) : IsForeign(change)) steps[change.place] = step;
  const ZolChangeList taken = Withdraw(place);
  if (!s_open.IsEmpty())  // to which the application's changes belong then
    std::erase_if(steps, [](const auto& known) { return !known.second->_owner; });

  const Restoring restoring;
  const auto stays = [&steps](const ZolChangeList::Entry& change) {
    return IsForeign(change) || steps.contains(change.place);
  };
  for (const ZolChangeList::Entry& change : taken.UndoBut(stays)) {
    const Step step = steps[change.place];
    if (step && step->_place >= place && (s_steps.empty() || s_steps.back() != step)) {
      step->_changes = std::exchange(s_open, {});  // what came before it
      if (!step->_owner) step->_fired.clear();
      s_steps.push_back(step);
    }
    (step ? step->_changes : s_open).Add(change);
  }
  TellRestored({&taken});
}
