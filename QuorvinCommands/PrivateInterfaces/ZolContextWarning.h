#pragma once
#include "ZolOwned.h"
#include "ZolQelVIDWarningDialogBox.h"

class Zol2DBasePathElementAgent;
class ZolDialogAgent;
class ZolDialogState;

/**
 * How a command warns before an element outside the context in which the user works is used: it waits in a state with this
 * agent, which is valued when the user closes the box.
 */
class ZolContextWarning {
public:
  explicit ZolContextWarning(ZolCommand& command) : _command(command) {}
  ZolContextWarning(const ZolContextWarning&) = delete;

  ZolDialogAgent* GetAgent();
  /** In this state the command warns. */
  void WaitIn(ZolDialogState* state);

  bool IsNeeded(ZolPathElement* picked) const
  {
    return GetType(picked) != ZolQelVIDWarningDialogBox::NoWarning;
  }
  bool Show(ZolPathElement* picked);
  bool Hide();

  // The same for the first element that the agent holds.
  bool IsNeeded(Zol2DBasePathElementAgent* selection) const;
  bool Show(Zol2DBasePathElementAgent* selection);

private:
  ZolQelVIDWarningDialogBox::WarningType GetType(ZolPathElement* picked) const;

  ZolCommand& _command;
  ZolOwned<ZolDialogAgent> _agent;
  ZolOwned<ZolQelVIDWarningDialogBox> _box;  // while it is shown
};
