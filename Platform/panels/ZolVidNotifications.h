#pragma once
#include "ZolNotification.h"

// What widgets send to their father. Each widget sends one object of a class, made when it is first asked for.

ZOL_NOTIFICATION(ZolVidEntryNotification);
ZOL_NOTIFICATION(ZolVidPressNotification);
ZOL_NOTIFICATION(ZolVidReleaseNotification);
ZOL_NOTIFICATION(ZolVidClickNotification);
ZOL_NOTIFICATION(ZolVidBackgroundPressNotification);
ZOL_NOTIFICATION(ZolVidKeybdEntryNotification);
ZOL_NOTIFICATION(ZolVidEditModifyNotification);
ZOL_NOTIFICATION(ZolVidEditConfirmNotification);
ZOL_NOTIFICATION(ZolVidCloseNotification);
ZOL_NOTIFICATION(ZolVidCloseButtonNotification);
ZOL_NOTIFICATION(ZolListSelectionNotification);
