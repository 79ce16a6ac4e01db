/*
 * Registers four table header notifications, for preselection, two kinds of selection and
 * unselection, as ZolNotification classes; it holds no other code.
 */
#include "ZolQelTableHeaderNotifs.h"

ZOL_REGISTER(ZolQelTableHeaderPreselectNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelTableHeaderSelected1Notif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelTableHeaderSelected2Notif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelTableHeaderUnselectNotif, Implementation, ZolNotification, "ZolNull");
