#include "ZolToleranceNotifs.h"

ZOL_REGISTER(ZolQelToleranceAddedNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelToleranceChangedNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelToleranceValueChangedNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelReferenceValueChangedNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelUpTextIndicatorChangedNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelDownTextIndicatorChangedNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelToleranceOkNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelToleranceCancelNotif, Implementation, ZolNotification, "ZolNull");
