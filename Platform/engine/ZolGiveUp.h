#pragma once
#include "ZolString.h"

class ZolCommand;
class ZolUnicodeString;

/** Ends a command that cannot begin or go on, and tells the user why: by this message of the command's catalog, else in
 * general words. The engine does it for a command that fails when it is activated, or whose graph could not be built. */
void ZolGiveUp(ZolCommand* command, const ZolString& reason = "CannotBegin");

/** How it is told. */
void ZolSetGiveUpTeller(void (*tell)(const ZolUnicodeString& title, const ZolUnicodeString& why));
