/*
 * Registers the document class and ties it to ZolIDocEvents.
 */
#include "ZolDocument.h"

#include "ZolIDocEvents.h"

ZOL_REGISTER(ZolDocument, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolIDocEvents, ZolDocument);
