#include "ZolDocument.h"

ZOL_REGISTER(ZolDocument, Implementation, ZolBaseUnknown, "ZolNull");
