/*
 * Hands SetClippingFrame and the two action names to the common switch command, along with the
 * text of the received action, or null when there is none.
 */
#include "ZolClippingSwitchCmd.h"
#include "ZolQeuClippingToolbox.h"

/** Switches clipping frames. */
class ZolQelClippingFrameActivationCmd : public ZolClippingSwitchCmd {
public:
  explicit ZolQelClippingFrameActivationCmd(const ZolString* action)
      : ZolClippingSwitchCmd("ZolWkvClippingFrameActivationCmd", action ? action->Text() : nullptr,
                             "ActivateClipFrame", "DeactivateClipFrame",
                             &ZolQeuClippingToolbox::SetClippingFrame)
  {}
};
ZOL_FACTORY(ZolQelClippingFrameActivationCmd, ZolString*);
