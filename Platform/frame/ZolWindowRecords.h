#pragma once
#include <algorithm>
#include <vector>

#include "ZolBaseUnknown.h"

/** What the frame remembers of its windows or viewers: one value each, gone with its owner. */
template <class T>
class ZolWindowRecords {
public:
  /** Null for an owner without one. */
  T* Find(ZolBaseUnknown* owner)
  {
    std::erase_if(_records, [](const Record& record) { return !record.owner.Get(); });
    const auto found = std::ranges::find(_records, ZolBaseUnknown_WR(owner), &Record::owner);
    return owner && found != _records.end() ? &found->value : nullptr;
  }
  void Set(ZolBaseUnknown* owner, T value)
  {
    if (T* const known = Find(owner))
      *known = std::move(value);
    else
      _records.push_back({owner, std::move(value)});
  }
  void Remove(ZolBaseUnknown* owner)
  {
    std::erase_if(_records,
                  [owner](const Record& record) { return record.owner == ZolBaseUnknown_WR(owner); });
  }
  void Clear() { _records.clear(); }

private:
  struct Record {
    ZolBaseUnknown_WR owner;
    T value;
  };
  std::vector<Record> _records;
};
