/*
 * Registers the contextual menu together with the submenu and separator classes used in menus.
 */
#include "ZolDlgContextualMenu.h"

#include "ZolDlgSeparatorItem.h"
#include "ZolDlgSubMenu.h"

ZOL_REGISTER(ZolDlgContextualMenu, Implementation, ZolDialog, "ZolNull");
ZOL_REGISTER(ZolDlgSubMenu, Implementation, ZolDialog, "ZolNull");
ZOL_REGISTER(ZolDlgSeparatorItem, Implementation, ZolDialog, "ZolNull");
