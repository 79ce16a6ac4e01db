#pragma once
#include "ZolUnicodeString.h"

class ZolDialog;

/** Shows a problem on the main window while the user can go on; the box goes by itself. It still takes a title. Null without
 * a main window. */
ZolDialog* ZolDfuCreateProblemMsgBox(const ZolString& name, const ZolUnicodeString& message,
                                     std::uint64_t style);
