#pragma once
#include "ZolEngineeringSymbols.h"

ZOL_FORWARD(ZolIDftGDT);

// The texts of a tolerance by line and index: line 0 has the one above the frame and the one below it, the others have their
// value and their references 1 to 3.

/** Empty for one that does not exist yet. */
ZolUnicodeString ZolReadToleranceText(const ZolIDftGDT_var& tolerance, int line, int index);
/** Makes a text that does not exist yet, unless it is empty, and the line behind the last. The leaders follow, and the drawing shows it. */
HRESULT ZolWriteToleranceText(const ZolIDftGDT_var& tolerance, int line, int index,
                              const ZolUnicodeString& text, const ZolEngineeringSymbols& symbols);
