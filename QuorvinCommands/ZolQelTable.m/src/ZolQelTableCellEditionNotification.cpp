/*
 * Registers the notification class as an implementation derived from ZolNotification.
 */
#include "ZolQelTableCellEditionNotification.h"

ZOL_REGISTER(ZolQelTableCellEditionNotification, Implementation, ZolNotification, "ZolNull");
