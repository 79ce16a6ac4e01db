#include "ZolQelPanelNotifications.h"

ZOL_REGISTER(ZolQelOkNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelApplyNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelCancelNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelCloseNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelVidOkNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelVidCancelNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelVidResetNotification, Implementation, ZolNotification, "ZolNull");
