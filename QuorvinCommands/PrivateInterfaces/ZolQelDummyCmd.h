#pragma once
#include "ZolCommand.h"

/** The edit command of what cannot be edited: it ends as soon as it starts. */
class ZolQelDummyCmd : public ZolCommand {
public:
  ZolQelDummyCmd() : ZolCommand("ZolQelDummyCmd", ZolExclusiveCommand) {}
  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    RequestDelayedDestruction();
    return ZolStatusChangeDone;
  }
};
