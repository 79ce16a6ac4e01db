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
    ZolBaseUnknown_var root = {};        // of a product, which is meant also when nobody else has it open
    std::map<int, int> attributes = {};  // by ZolDriFilterAttribute
    bool isUpdated = false;              // automatically
    int count = 0;                       // of what a 3D filter has found
    bool operator==(const Component&) const = default;

    ZolLook GetLook() const;
  };
  bool operator==(const ZolViewFilter&) const = default;

  /** Empty for a view without one: it shows everything. */
  static const ZolViewFilter& Get(const ZolBaseUnknown& view);
  static void Set(ZolBaseUnknown& view, const ZolViewFilter& filter);

  std::vector<Component> components = {};  // 3D filters first
  bool isDisplaying = false;               // what is not listed is hidden
};

/** While it lives, a view shows also what its filter does not list, so that the user can pick it. */
class ZolUnfilteredView {
public:
  explicit ZolUnfilteredView(ZolBaseUnknown* view);
  ~ZolUnfilteredView();
  ZolUnfilteredView(const ZolUnfilteredView&) = delete;
  /** Whether there is one for the view. */
  static bool IsFor(const ZolBaseUnknown& view);

private:
  void Show(int change);

  const ZolBaseUnknown_var _view;
};
