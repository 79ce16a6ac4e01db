#pragma once
#include <vector>

#include "ZolBaseUnknown.h"

/** How a list differs from the state that its observers know. */
struct ZolListDifference {
  /** `known` then holds the present objects. */
  template <class T>
  ZolListDifference(std::vector<ZolBaseUnknown_WR>& known, const std::vector<T*>& present)
      : ZolListDifference(known, std::vector<ZolBaseUnknown_var>(present.begin(), present.end()))
  {}
  ZolListDifference(std::vector<ZolBaseUnknown_WR>& known, const std::vector<ZolBaseUnknown_var>& present);

  std::vector<ZolBaseUnknown_var> removed, added;
  bool isReordered = false;
};
