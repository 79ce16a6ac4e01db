/*
 * Registers ZolQelCCPCmdCheckNotif as an implementation on ZolBaseUnknown, without further
 * behaviour.
 */
#include "ZolQelCCPCmdCheckNotif.h"

ZOL_REGISTER(ZolQelCCPCmdCheckNotif, Implementation, ZolBaseUnknown, "ZolNull");
