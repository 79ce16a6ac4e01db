/*
 * Finds what changed between two object lists by cutting off their equal head and tail and
 * matching only the middles through hash sets. The result stays in the public fields, and the
 * known list is rewritten only when something differs.
 */
#include "ZolListDifference.h"

#include <algorithm>
#include <iterator>
#include <unordered_set>

typedef std::vector<ZolBaseUnknown_var> Objects;

static Objects Filter(const Objects& list, const Objects& other, bool isIn)
{
  // Null entries, such as known objects that have died, are dropped on both sides, so a dead
  // object is not reported as removed.
  std::unordered_set<const ZolBaseUnknown*> others;
  for (const ZolBaseUnknown_var& object : other)
    if (object) others.insert(object->GetImpl());
  Objects found;
  std::copy_if(list.begin(), list.end(), std::back_inserter(found), [&](const ZolBaseUnknown_var& object) {
    return object && others.contains(object->GetImpl()) == isIn;
  });
  return found;
}

ZolListDifference::ZolListDifference(std::vector<ZolBaseUnknown_WR>& known, const Objects& present)
{
  Objects former;
  for (const ZolBaseUnknown_WR& object : known) former.push_back(object.Get());
  // Mostly one has come or gone: what stands before it and behind it is the same.
  const auto [first, firstNow] = std::ranges::mismatch(former, present);
  auto last = former.end();
  auto lastNow = present.end();
  while (last != first && lastNow != firstNow && last[-1] == lastNow[-1]) --last, --lastNow;
  if (last == first && lastNow == firstNow) return;
  const Objects before(first, last), now(firstNow, lastNow);
  removed = Filter(before, now, false);
  added = Filter(now, before, false);
  // From A B C D to A C B D the middles are B C and C B: nothing removed or added, but reordered.
  isReordered = Filter(before, now, true) != Filter(now, before, true);
  known.clear();
  for (const ZolBaseUnknown_var& object : present) known.emplace_back(object);
}
