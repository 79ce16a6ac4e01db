#pragma once
#include "ZolList.h"
#include "ZolUnicodeString.h"

// Numbers as the user writes them, such as "1-3,7". The converter gives them names, or reads these.

HRESULT FromIndexesListToTextRange(const ZolRawCollint& lines, ZolUnicodeString& text,
                                   HRESULT (*name)(int, ZolUnicodeString&) = nullptr);
/** Appends them; an empty text gives none. S_FALSE and no number when the text is written otherwise, or names a line that no
 * table can have. */
HRESULT FromTextRangeToIndexesList(const ZolUnicodeString& text, ZolRawCollint& lines,
                                   HRESULT (*index)(const ZolUnicodeString&, int&) = nullptr);
