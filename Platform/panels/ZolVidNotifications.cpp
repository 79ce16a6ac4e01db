/*
 * Registers the notification classes that the header declares, so that each has its own entry in
 * the class system. Each names ZolNotification as its direct base and none derives from another,
 * so a class added to the header needs a line of its own here.
 */
#include "ZolVidNotifications.h"

ZOL_REGISTER(ZolVidEntryNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolVidPressNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolVidReleaseNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolVidClickNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolVidBackgroundPressNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolVidKeybdEntryNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolVidEditModifyNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolVidEditConfirmNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolVidCloseNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolVidCloseButtonNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolListSelectionNotification, Implementation, ZolNotification, "ZolNull");
