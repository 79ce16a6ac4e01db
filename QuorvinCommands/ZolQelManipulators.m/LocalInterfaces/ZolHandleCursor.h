#pragma once
#include <vector>

#include "ZolQelCursorDefinition.h"
#include "ZolQelHandleInfos.h"

/** The cursors of a type of handles, the one of a pressed handle last; empty where the cursor never changes. */
std::vector<CursorName> ZolGetHandleCursors(ZolQelHandleInfos::HandleType type);

/** Which of them shows over a handle whose first direction has this angle on the sheet, from 0. */
int ZolChooseHandleCursor(ZolQelHandleInfos::HandleType type, double angle);
