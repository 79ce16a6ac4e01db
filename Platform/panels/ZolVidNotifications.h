#pragma once
#include "ZolNotification.h"

// What widgets send to their father. Each widget sends one object of a class, made when it is first asked for.

#define ZOL_VID_NOTIFICATION(Class)      \
  class Class : public ZolNotification { \
    ZOL_CLASS(Class);                    \
  }

ZOL_VID_NOTIFICATION(ZolVidEntryNotification);
ZOL_VID_NOTIFICATION(ZolVidPressNotification);
ZOL_VID_NOTIFICATION(ZolVidReleaseNotification);
ZOL_VID_NOTIFICATION(ZolVidClickNotification);
ZOL_VID_NOTIFICATION(ZolVidBackgroundPressNotification);
ZOL_VID_NOTIFICATION(ZolVidKeybdEntryNotification);
ZOL_VID_NOTIFICATION(ZolVidEditModifyNotification);
ZOL_VID_NOTIFICATION(ZolVidEditConfirmNotification);
ZOL_VID_NOTIFICATION(ZolVidCloseNotification);
ZOL_VID_NOTIFICATION(ZolVidCloseButtonNotification);
ZOL_VID_NOTIFICATION(ZolListSelectionNotification);
