/*
 * Registers the events of texts as classes derived from ZolModify, which the callback system can
 * tell apart.
 */
#include "ZolDrwTextNotifications.h"

ZOL_REGISTER(ZolDrwTextSwitchToEditMode, Implementation, ZolModify, "ZolNull");
ZOL_REGISTER(ZolDrwTextResetEditMode, Implementation, ZolModify, "ZolNull");
ZOL_REGISTER(ZolDrwTextStringModified, Implementation, ZolModify, "ZolNull");
ZOL_REGISTER(ZolDrwSubStringSelectionChange, Implementation, ZolModify, "ZolNull");
