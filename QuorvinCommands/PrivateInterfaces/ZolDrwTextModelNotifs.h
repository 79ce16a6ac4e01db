#pragma once
#include "ZolNotification.h"

// What ZolDrwTextModelListener tells of a text model. The news itself is read from the text.

ZOL_NOTIFICATION(ZolDrwTextModelAfterRefreshNotif);
ZOL_NOTIFICATION(ZolDrwTextModelAfterUndoRedoNotif);
ZOL_NOTIFICATION(ZolDrwTextModelAfterSymbolInsertionNotif);
ZOL_NOTIFICATION(ZolDrwTextModelAfterFrameModifNotif);
ZOL_NOTIFICATION(ZolDrwTextModelAfterSelectionChangeNotif);
ZOL_NOTIFICATION(ZolDrwTextModelAfterParmLinkInsertionNotif);
ZOL_NOTIFICATION(ZolDrwTextModelAfterParmLinkSelectionNotif);
/** The parameter behind a link is gone. */
ZOL_NOTIFICATION(ZolDrwTextModelAfterPointedParmDeletedNotif);
/** The parameter behind a link changed, in the text's own document or in another one. */
ZOL_NOTIFICATION(ZolDrwTextModelAfterParmIntLinkModifiedNotif);
ZOL_NOTIFICATION(ZolDrwTextModelAfterParmExtLinkModifiedNotif);

/** Sent by text editors when what is typed in them has changed. */
ZOL_NOTIFICATION(ZolDrwTextInputNotification);
