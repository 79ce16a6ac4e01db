/*
 * Binds the common switch command to the back clipping plane and, after an activation, starts the
 * command that places the plane.
 */
#include "ZolClippingSwitchCmd.h"
#include "ZolQelBackClippingPlaneEditionCmd.h"
#include "ZolQeuClippingToolbox.h"

/** Switches back clipping planes. The first one that is on can then be placed. */
class ZolQelBackClippingPlaneActivationCmd : public ZolClippingSwitchCmd {
public:
  explicit ZolQelBackClippingPlaneActivationCmd(const char* action)
      : ZolClippingSwitchCmd("ZolWkvBackClippingPlaneActivationCmd", action, "ActivateBackClipPlane",
                             "DeactivateBackClipPlane", &ZolQeuClippingToolbox::SetBackClippingPlane)
  {}

  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override
  {
    // The switch has to come first, because the edition command gives up on a view whose back
    // plane is not active.
    const ZolStatusChangeRC status = ZolClippingSwitchCmd::Activate(from, notification);
    if (IsActivation()) new ZolQelBackClippingPlaneEditionCmd;
    return status;
  }
};
ZOL_FACTORY(ZolQelBackClippingPlaneActivationCmd, const char*);
