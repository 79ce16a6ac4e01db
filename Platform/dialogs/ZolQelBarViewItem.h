#pragma once
#include "ZolIQelBarViewExecuteComponent.h"

/** One button of a bar. Its texts are in a catalog, its icons have three states. */
class ZolQelBarViewItem : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelBarViewItem);

public:
  /** State 1 marks the current item of a bar, 2 another one. */
  ZolQelBarViewItem(const ZolString& name, const ZolIQelBarViewExecuteComponent_var& component,
                    const ZolString& catalog, const ZolString& icon1, const ZolString& icon2,
                    const ZolString& icon3, int state);

  const ZolString& GetOptionName() const { return _name; }
  const ZolIQelBarViewExecuteComponent_var& GetComponent() const { return _component; }
  const ZolString& GetCatalog() const { return _catalog; }
  /** From 0. */
  ZolString GetIconName(int n = 0) const { return n >= 0 && n < 3 ? _icons[n] : ZolString(); }
  int GetState() const { return _state; }

private:
  ZolString _name;
  ZolIQelBarViewExecuteComponent_var _component;
  ZolString _catalog;
  ZolString _icons[3];
  int _state;
};
