#include "ZolTextEditorNotifs.h"

ZOL_REGISTER(TextEditorCloseNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(GoToEditStateNotif, Implementation, ZolNotification, "ZolNull");
