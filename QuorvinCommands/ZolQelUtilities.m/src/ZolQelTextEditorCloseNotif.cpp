#include "ZolQelTextEditorCloseNotif.h"

ZOL_REGISTER(ZolQelTextEditorCloseNotif, Implementation, ZolNotification, "ZolNull");
