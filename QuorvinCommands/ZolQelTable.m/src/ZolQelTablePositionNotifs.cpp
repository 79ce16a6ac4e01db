/*
 * Registers three notification classes; the position agent sends the last one while an element is
 * only prevaluated.
 */
#include "ZolQelTablePositionNotifs.h"

ZOL_REGISTER(ZolQelTableBalloonModeChangeNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelTableOrientationManipChangeNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelTablePositionAgentPrevaluateNotif, Implementation, ZolNotification, "ZolNull");
