#pragma once
#include "ZolNotification.h"
#include "ZolUnicodeString.h"
#include "ZolVidCtl.h"

/** The user has pressed a button of the panel. */
ZOL_NOTIFICATION(ZolQelRouteOptionSelectNotif);

/** Up to three buttons that route links to what they stand for: the representation, the product, the system. The panel only
 * remembers the last one pressed and tells its father. */
class ZolQelRouteOptions : public ZolVidCtl {
  ZOL_CLASS(ZolQelRouteOptions);
  ZOL_CATALOG(ZolQelRouteOptions, ZolVidCtl);

public:
  enum Option : int { Rep = 0, Prod = 1, System = 2, OptionCount = 3 };

  /** A bit for each button: 1, 2 and 4. */
  explicit ZolQelRouteOptions(unsigned int buttons = 1) : _buttons(buttons) {}
  /** Refuses an empty name. */
  HRESULT SetName(Option option, const ZolUnicodeString& name);
  void Build() { SetCustomStyle("ZolQelRouteOptions.ZolNUVStyle", "Default", ""); }

  ZolNotification* GetRouteOptionSelectNotif() const
  {
    return GetOwnNotification<ZolQelRouteOptionSelectNotif>();
  }
  HRESULT GetSelectedOption(int& option) const { return option = _selected, S_OK; }

  // What the template shows and calls
  template <Option option>
  int GetButtonVisibility() const
  {
    return _buttons >> option & 1;
  }
  template <Option option>
  const ZolUnicodeString& GetButtonName() const
  {
    return _names[option];
  }
  template <Option option>
  void OnButtonPress(ZolBaseUnknown*, ZolNUVEventArgs*)
  {
    _selected = option;
    SendOwnNotification<ZolQelRouteOptionSelectNotif>();
  }

private:
  unsigned int _buttons;
  ZolUnicodeString _names[OptionCount];
  int _selected = Rep;
};
