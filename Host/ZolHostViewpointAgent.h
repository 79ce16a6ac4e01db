#pragma once
#include "ZolHjqViewpointAgent.h"

/** Asks for the viewpoint of a layout view, in one state. */
class ZolHostViewpointAgent : public ZolHjqViewpointAgent {
protected:
  ZolDialogState* CreateViewpointState(const ZolString& name) override { return GetInitialState(name); }
};
