#pragma once
#include "ZolOwned.h"
#include "ZolQelVIDWarningDialogBox.h"

class Zol2DBasePathElementAgent;
class ZolDiaAction;
class ZolDialogAgent;
class ZolDialogState;
class ZolStateCommand;

/**
 * How a command warns before an element outside the context in which the user works is used: it waits in a state with this
 * agent, which is valued when the user closes the box.
 */
class ZolContextWarning {
public:
  explicit ZolContextWarning(ZolStateCommand& command) : _command(command) {}
  ZolContextWarning(const ZolContextWarning&) = delete;

  ZolDialogAgent* GetAgent();
  /** The state in which the command warns: the box is shown and hidden by these actions of the command. */
  ZolDialogState* AddState(ZolDiaAction* show, ZolDiaAction* hide, const ZolString& name = "WarningState");

  bool IsNeeded(ZolPathElement* picked) const
  {
    return GetType(picked) != ZolQelVIDWarningDialogBox::NoWarning;
  }
  bool Show(ZolPathElement* picked);
  bool Hide();
  bool IsShown() const { return _box; }

  // The same for the first element that the agent holds.
  bool IsNeeded(Zol2DBasePathElementAgent* selection) const;
  bool Show(Zol2DBasePathElementAgent* selection);

private:
  ZolQelVIDWarningDialogBox::WarningType GetType(ZolPathElement* picked) const;

  ZolStateCommand& _command;
  ZolOwned<ZolDialogAgent> _agent;
  ZolOwned<ZolQelVIDWarningDialogBox> _box;  // while it is shown
};
