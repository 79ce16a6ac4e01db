/*
 * Registers the four notification classes through which the box agent reports drags, context
 * clicks and updated handles.
 */
#include "ZolQel2DBoxManipNotifs.h"

ZOL_REGISTER(ZolQel2DBoxManipAgentNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQel2DBoxManipAgentContextNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQel2DBoxManipNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQel2DBoxManipUpdateNotif, Implementation, ZolNotification, "ZolNull");
