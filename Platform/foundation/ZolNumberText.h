#pragma once
#include "ZolUnicodeString.h"

// Numbers in fields whose content is a text: int, float and double.

/** The shortest text that reads back as the same number. */
template <class Number>
ZolUnicodeString ZolWriteNumber(Number value);

/** 0 for a text that is no number; blanks around one do not matter. An int takes what stands before the point. */
template <class Number>
Number ZolReadNumber(const ZolUnicodeString& text);
