#pragma once
#include <optional>
#include <utility>

#include "ZolJournal.h"

/** Something that was found out from the model, and holds until that changes. */
template <class T>
class ZolUntilChange {
public:
  ZolUntilChange() = default;
  /** A copy finds it out anew. */
  ZolUntilChange(const ZolUntilChange&) {}

  /** What `find` answers; it is asked once for each state of the model. */
  template <class Find>
  const T& Get(const Find& find)
  {
    if (_at != ZolJournal::GetChangeCount()) {
      _known = find();
      _at = ZolJournal::GetChangeCount();
    }
    return _known;
  }

  /** Empty at first in each state of the model, to be filled by who finds something out. */
  T& Get()
  {
    if (std::exchange(_at, ZolJournal::GetChangeCount()) != ZolJournal::GetChangeCount()) _known = T();
    return _known;
  }

private:
  T _known{};
  std::optional<unsigned> _at;
};
