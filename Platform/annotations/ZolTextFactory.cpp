/*
 * Makes new text lines that stand in no text until inserted.
 */
#include "ZolTextFactory.h"

#include "ZolTextLine.h"

ZolIDrwSubText_var ZolTextFactory::CreateSubText(ZolBaseUnknown*) { return ZolTake(new ZolTextLine); }
