/*
 * Saves, restores and compares the named members through their stored functions, matching values
 * to members by position, so the order of naming must stay the same.
 */
#include "ZolCommandMemory.h"

#include <algorithm>

ZolCommandMemory::Values ZolCommandMemory::GetValues() const
{
  if (_members.empty()) return nullptr;
  std::vector<std::any> values;
  for (const Member& member : _members) values.push_back(member.get());
  return std::make_shared<const std::vector<std::any>>(std::move(values));
}

void ZolCommandMemory::SetValues(const Values& values) const
{
  // Null values restore nothing. A list saved before more members were named sets only the first
  // ones.
  for (std::size_t i = 0; values && i < values->size(); ++i) _members[i].set((*values)[i]);
}

bool ZolCommandMemory::HasValues(const Values& values) const
{
  if (!values) return true;
  return std::equal(values->begin(), values->end(), _members.begin(),
                    [](const std::any& value, const Member& member) { return member.is(value); });
}

bool ZolCommandMemory::HasLost() const
{
  return std::any_of(_needed.begin(), _needed.end(), [](const auto& get) {
    const ZolBaseUnknown* const object = get();
    // A handle that is null was never there, so it does not count as lost.
    return object && object->IsNull();
  });
}
