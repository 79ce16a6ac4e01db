#pragma once
#include "ZolNotification.h"

/** Tells the father of a text command that the edition of the text has ended. */
ZOL_NOTIFICATION(ZolQelTextEditorCloseNotif, -1);
