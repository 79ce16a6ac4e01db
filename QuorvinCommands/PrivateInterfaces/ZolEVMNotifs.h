#pragma once
// What the view manipulator tells the command that shows it.

#include "ZolNotification.h"

#define ZOL_EVM_NOTIFICATION(Class)      \
  class Class : public ZolNotification { \
    ZOL_CLASS(Class);                    \
                                         \
  public:                                \
    Class() : ZolNotification(-1) {}     \
  }

ZOL_EVM_NOTIFICATION(ZolEVMLeftButtonActivateNotif);
ZOL_EVM_NOTIFICATION(ZolEVMRightButtonActivateNotif);
ZOL_EVM_NOTIFICATION(ZolEVMTopButtonActivateNotif);
ZOL_EVM_NOTIFICATION(ZolEVMBottomButtonActivateNotif);
ZOL_EVM_NOTIFICATION(ZolEVMCenterButtonActivateNotif);
ZOL_EVM_NOTIFICATION(ZolEVMLeftRotateButtonActivateNotif);
ZOL_EVM_NOTIFICATION(ZolEVMRightRotateButtonActivateNotif);
/** The pin has another angle. */
ZOL_EVM_NOTIFICATION(ZolEVMPinManipulateNotif);
/** The rotate buttons have another step. */
ZOL_EVM_NOTIFICATION(ZolEVMLeftRightRotateAngleModified);

#undef ZOL_EVM_NOTIFICATION
