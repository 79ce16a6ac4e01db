#include "ZolDrwTextModelNotifs.h"

ZOL_REGISTER(ZolDrwTextModelAfterRefreshNotif, Implementation, ZolNotification, "Zolnull");
ZOL_REGISTER(ZolDrwTextModelAfterUndoRedoNotif, Implementation, ZolNotification, "Zolnull");
ZOL_REGISTER(ZolDrwTextModelAfterSymbolInsertionNotif, Implementation, ZolNotification, "Zolnull");
ZOL_REGISTER(ZolDrwTextModelAfterFrameModifNotif, Implementation, ZolNotification, "Zolnull");
ZOL_REGISTER(ZolDrwTextModelAfterSelectionChangeNotif, Implementation, ZolNotification, "Zolnull");
ZOL_REGISTER(ZolDrwTextModelAfterParmLinkInsertionNotif, Implementation, ZolNotification, "Zolnull");
ZOL_REGISTER(ZolDrwTextModelAfterParmLinkSelectionNotif, Implementation, ZolNotification, "Zolnull");
ZOL_REGISTER(ZolDrwTextModelAfterPointedParmDeletedNotif, Implementation, ZolNotification, "Zolnull");
ZOL_REGISTER(ZolDrwTextModelAfterParmIntLinkModifiedNotif, Implementation, ZolNotification, "Zolnull");
ZOL_REGISTER(ZolDrwTextModelAfterParmExtLinkModifiedNotif, Implementation, ZolNotification, "Zolnull");
ZOL_REGISTER(ZolDrwTextInputNotification, Implementation, ZolNotification, "ZolNull");
