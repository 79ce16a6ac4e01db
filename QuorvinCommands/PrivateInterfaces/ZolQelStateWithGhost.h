#pragma once
#include "ZolDialogState.h"

/** A named state of a creation command. Derived states can show a ghost of what is being created: its actions run around
 * those that the command gives. This one shows none. */
class ZolQelStateWithGhost : public ZolDialogState {
  ZOL_CLASS(ZolQelStateWithGhost);

public:
  ZolQelStateWithGhost(ZolStateCommand* command, const ZolString& name);

  // The command owns what it gets; null when it does not keep the state.
  static ZolDialogState* AddStateWithGhost(ZolStateCommand* command, const ZolString& name);
  static ZolDialogState* SetInitialStateWithGhost(ZolStateCommand* command, const ZolString& name);

  void SetEnterAction(ZolDiaAction* action) override;
  void SetLeaveAction(ZolDiaAction* action) override;

protected:
  // Owned by the command.
  ZolDiaAction* _ghostEnter = nullptr;
  ZolDiaAction* _ghostLeave = nullptr;
  ZolBaseUnknown_var _ghost;
};
