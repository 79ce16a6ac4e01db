#pragma once
// What a user does at the application, in one call each. Points are those of the sheet.

#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"
#include "ZolUnicodeString.h"

class ZolDialog;

/** Into the text that is edited. */
void Type(const ZolUnicodeString& text);
void ClickInFreeSpace();
/** One after the other, with Control. */
void SelectAll(std::initializer_list<ZolMathPoint2D> places);
/** An object of the drawing, after those that hold it: 1 selects it, 2 is a double-click. */
void PickInTree(std::initializer_list<ZolBaseUnknown_var> path, int clicks);
/** An open window whose name begins so, or null. */
ZolDialog* FindDialog(const char* name);

/** Prints the step and what the user could take back now. The session fails at a step that has changed nothing. */
void Tell(const char* step);
