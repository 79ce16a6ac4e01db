/*
 * Only registers the class, as an implementation with base ZolBaseUnknown.
 */
#include "ZolQelLinkTemplateCellObject.h"

ZOL_REGISTER(ZolQelLinkTemplateCellObject, Implementation, ZolBaseUnknown, "ZolNull");
