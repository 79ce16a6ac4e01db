/*
 * Registers the message box class as an implementation of ZolDlgNotify.
 */
#include "ZolFrmNotify.h"

ZOL_REGISTER(ZolFrmNotify, Implementation, ZolDlgNotify, "ZolNull");
