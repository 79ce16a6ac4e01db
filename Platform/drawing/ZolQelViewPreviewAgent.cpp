/*
 * Registers the agent's class, whose methods are defined in its header.
 */
#include "ZolQelViewPreviewAgent.h"

ZOL_REGISTER(ZolQelViewPreviewAgent, Implementation, ZolDialogAgent, "ZolNull");
