#pragma once
#include "ZolNotification.h"

// What panels send when the user has used one of their buttons. Commands wait for the class.

ZOL_NOTIFICATION(ZolQelOkNotification);
ZOL_NOTIFICATION(ZolQelApplyNotification);
ZOL_NOTIFICATION(ZolQelCancelNotification);
ZOL_NOTIFICATION(ZolQelCloseNotification);

// The same of the panels that derive from ZolQelVIDDialog.

ZOL_NOTIFICATION(ZolQelVidOkNotification);
ZOL_NOTIFICATION(ZolQelVidCancelNotification);
ZOL_NOTIFICATION(ZolQelVidResetNotification);
