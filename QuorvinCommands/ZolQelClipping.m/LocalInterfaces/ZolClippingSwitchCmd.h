#pragma once
#include "ZolCommand.h"
#include "ZolList.h"

class ZolPathElement;

/** Switches something of the clippings of the selected views on or off, each in a step of its own. */
class ZolClippingSwitchCmd : public ZolCommand {
public:
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;

protected:
  typedef HRESULT (*Switch)(const ZolListValZolBaseUnknown_var& clippings, int on);
  /** The action is one of the two; with another one nothing is switched. */
  ZolClippingSwitchCmd(const ZolString& name, const char* action, const char* activation,
                       const char* deactivation, Switch toggle);
  bool IsActivation() const { return _isOn; }

private:
  void Apply(const ZolPathElement& path) const;

  const bool _isOn, _isOff;
  const Switch _switch;
};
