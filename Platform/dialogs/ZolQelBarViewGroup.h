#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

/** Items of which one is current at most. */
class ZolQelBarViewGroup : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelBarViewGroup);

public:
  ZolQelBarViewGroup(const ZolListValZolBaseUnknown_var& items, int current)
      : _items(items), _current(current)
  {}

  const ZolListValZolBaseUnknown_var& GetItems() const { return _items; }
  /** From 1; 0 for none. */
  int GetCurrent() const { return _current; }
  void SetCurrent(int current) { _current = current; }

private:
  ZolListValZolBaseUnknown_var _items;
  int _current;
};
