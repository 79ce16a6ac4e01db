#include "ZolListDifference.h"

#include <algorithm>
#include <iterator>

typedef std::vector<ZolBaseUnknown_var> Objects;

static Objects Filter(const Objects& list, const Objects& other, bool isIn)
{
  Objects found;
  std::copy_if(list.begin(), list.end(), std::back_inserter(found), [&](const ZolBaseUnknown_var& object) {
    return object && (std::find(other.begin(), other.end(), object) != other.end()) == isIn;
  });
  return found;
}

ZolListDifference::ZolListDifference(std::vector<ZolBaseUnknown_WR>& known, const Objects& present)
{
  Objects former;
  for (const ZolBaseUnknown_WR& object : known) former.push_back(object.Get());
  removed = Filter(former, present, false);
  added = Filter(present, former, false);
  isReordered = Filter(former, present, true) != Filter(present, former, true);
  known.clear();
  for (const ZolBaseUnknown_var& object : present) known.emplace_back(object);
}
