#pragma once
// What the view manipulator tells the command that shows it.

#include "ZolNotification.h"

ZOL_NOTIFICATION(ZolEVMLeftButtonActivateNotif, -1);
ZOL_NOTIFICATION(ZolEVMRightButtonActivateNotif, -1);
ZOL_NOTIFICATION(ZolEVMTopButtonActivateNotif, -1);
ZOL_NOTIFICATION(ZolEVMBottomButtonActivateNotif, -1);
ZOL_NOTIFICATION(ZolEVMCenterButtonActivateNotif, -1);
ZOL_NOTIFICATION(ZolEVMLeftRotateButtonActivateNotif, -1);
ZOL_NOTIFICATION(ZolEVMRightRotateButtonActivateNotif, -1);
/** The pin has another angle. */
ZOL_NOTIFICATION(ZolEVMPinManipulateNotif, -1);
/** The rotate buttons have another step. */
ZOL_NOTIFICATION(ZolEVMLeftRightRotateAngleModified, -1);
