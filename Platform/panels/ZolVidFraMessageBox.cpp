/*
 * Registers the message box as a dialog; its behaviour is all inherited.
 */
#include "ZolVidFraMessageBox.h"

ZOL_REGISTER(ZolVidFraMessageBox, Implementation, ZolVidFraDialog, "ZolNull");
