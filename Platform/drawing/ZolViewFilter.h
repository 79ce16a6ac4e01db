#pragma once
#include <map>
#include <vector>

#include "ZolBaseUnknown.h"

struct ZolLook;

/** How a view draws some of its elements, as its visualization filter says. */
struct ZolViewFilter {
  struct Component {
    ZolBaseUnknown_WR element = {};
    bool isObjectFilter = false;         // the element is a 3D filter, which finds what it applies to
    std::map<int, int> attributes = {};  // by ZolDriFilterAttribute
    bool isUpdated = false;              // automatically
    int count = 0;                       // of what a 3D filter has found
    bool operator==(const Component&) const = default;

    ZolLook GetLook() const;
  };
  bool operator==(const ZolViewFilter&) const = default;

  /** Empty for a view without one. */
  static const ZolViewFilter& Get(const ZolBaseUnknown& view);
  static void Set(ZolBaseUnknown& view, const ZolViewFilter& filter);

  std::vector<Component> components = {};  // 3D filters first
};
