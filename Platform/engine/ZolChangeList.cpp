/*
 * Takes recorded changes back by walking the entries backwards, and does them again by walking
 * forwards. TakeSince and HasAnySince count on rising places, so a list joined out of order needs
 * SortByPlace first. Undo, Redo and UndoBut go through Apply, which also raises the change counter
 * in ZolUndoState.
 */
#include "ZolChangeList.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <ranges>
#include <set>

#include "ZolUndoState.h"

bool ZolChangeList::Concerns(const ZolBaseUnknown* object, int place) const
{
  return std::ranges::any_of(
      _entries, [&](const Entry& entry) { return entry.place >= place && entry.GetObject() == object; });
}

bool ZolChangeList::IsWithoutEffect() const
{
  std::set<Entry::Subject> known;
  std::set<const ZolBaseUnknown*> gone;
  for (const Entry& entry : _entries) {
    const auto subject = entry.GetSubject();
    if (!subject.second) return false;
    // Only the first entry of a subject is judged; later ones are passed over.
    if (!known.insert(subject).second || entry.change->IsBack()) continue;
    if (subject.second == subject.first || entry.IsThere()) return false;
    gone.insert(subject.first);
  }
  // It does not count how something was that has come and gone again.
  return std::ranges::all_of(gone, [&known](auto* object) { return known.contains({object, object}); });
}

void ZolChangeList::Add(ZolChangeList others)
{
  std::ranges::move(others._entries, std::back_inserter(_entries));
}

ZolChangeList ZolChangeList::TakeSince(int place)
{
  // With places 3, 5 and 8, TakeSince(5) leaves 3 and answers 5 and 8.
  const auto first =
      std::ranges::find_if(_entries, [place](const Entry& entry) { return entry.place >= place; });
  ZolChangeList taken;
  taken._entries.assign(std::make_move_iterator(first), std::make_move_iterator(_entries.end()));
  _entries.erase(first, _entries.end());
  return taken;
}

void ZolChangeList::SortByPlace() { std::ranges::sort(_entries, {}, &Entry::place); }

static void Apply(const ZolChangeList::Entry& entry, void (ZolChange::*way)())
{
  (*entry.change.*way)();
  ++ZolUndoState::s_changeCount;
}

void ZolChangeList::Undo() const
{
  for (const Entry& entry : std::views::reverse(_entries)) Apply(entry, &ZolChange::Undo);
}

void ZolChangeList::Redo() const
{
  for (const Entry& entry : _entries) Apply(entry, &ZolChange::Redo);
}

ZolChangeList ZolChangeList::UndoBut(const std::function<bool(const Entry&)>& isOfOthers) const
{
  struct Foreign {
    const Entry& entry;
    bool wasThere, isThere;
    bool IsBirthOrDeath() const { return wasThere != isThere; }
  };
  std::vector<Foreign> foreign;
  std::map<Entry::Subject, int> own;  // since when
  for (const Entry& entry : std::views::reverse(_entries)) {
    // Read before the undo, and once more after it, to learn whether the change made or removed
    // the object.
    const bool isThere = entry.IsThere();
    Apply(entry, &ZolChange::Undo);
    if (isOfOthers(entry))
      foreign.push_back({entry, entry.IsThere(), isThere});
    else
      own[entry.GetSubject()] = entry.place;
  }
  // Own change at 4 and a foreign one at 7 are mixed; own at 7 and foreign at 4 are not.
  const auto isMixed = [&own](const Entry& entry) {
    const auto since = own.find(entry.GetSubject());
    return since != own.end() && since->second < entry.place && !entry.change->IsWhole();
  };
  std::set<const ZolBaseUnknown*> entangled;
  for (const Foreign& other : foreign)
    if (!other.IsBirthOrDeath() && isMixed(other.entry)) entangled.insert(other.entry.GetObject());

  ZolChangeList kept;
  for (const Foreign& other : std::views::reverse(foreign)) {
    const auto& [entry, wasThere, isThere] = other;
    // Skips, for example, a foreign change to an object whose creation was an own change and is
    // now undone.
    if (entry.IsThere() != wasThere) continue;
    if (!other.IsBirthOrDeath() && entangled.contains(entry.GetObject())) continue;
    Apply(entry, &ZolChange::Repeat);
    // A repeat that leaves the object's existence different from before is taken back and not
    // answered.
    if (entry.IsThere() == isThere)
      kept.Add(entry);
    else
      Apply(entry, &ZolChange::Undo);
  }
  return kept;
}
