#pragma once
// What a user does at the application, in one call each. Points are those of the sheet.

#include "ZolMath2D.h"
#include "ZolUnicodeString.h"

class ZolDialog;

/** Into the text that is edited. */
void Type(const ZolUnicodeString& text);
void ClickInFreeSpace();
/** An open window whose name begins so, or null. */
ZolDialog* FindDialog(const char* name);

/** Prints the step and what the user could take back now. */
void Tell(const char* step);
