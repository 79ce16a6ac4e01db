#pragma once
// What has happened to the header of a column or row. Its drawing takes the colour that goes with it.

#include "ZolNotification.h"

ZOL_NOTIFICATION(ZolQelTableHeaderPreselectNotif);
ZOL_NOTIFICATION(ZolQelTableHeaderSelected1Notif);
ZOL_NOTIFICATION(ZolQelTableHeaderSelected2Notif);
ZOL_NOTIFICATION(ZolQelTableHeaderUnselectNotif);
