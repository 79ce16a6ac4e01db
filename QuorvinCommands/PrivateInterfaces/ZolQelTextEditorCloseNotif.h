#pragma once
#include "ZolNotification.h"

/** Tells the father of a text command that the edition of the text has ended. */
class ZolQelTextEditorCloseNotif : public ZolNotification {
  ZOL_CLASS(ZolQelTextEditorCloseNotif);

public:
  ZolQelTextEditorCloseNotif() : ZolNotification(-1) {}
};
