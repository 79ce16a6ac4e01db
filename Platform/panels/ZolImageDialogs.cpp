/*
 * Registers the dialogs for pixel and vector images under ZolDlgDialog.
 */
#include "ZolImageDialogs.h"

ZOL_REGISTER(ZolMMediaImageDlgEdit, Implementation, ZolDlgDialog, "ZolNull");
ZOL_REGISTER(ZolVectorImageDlgInfo, Implementation, ZolDlgDialog, "ZolNull");
