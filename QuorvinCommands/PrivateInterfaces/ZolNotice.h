#pragma once
#include "ZolTypes.h"
#include "ZolUnicodeString.h"

/** Shows the user a box on the main window until he answers it. E_UNEXPECTED without a main window. */
HRESULT ZolShowNotice(const ZolString& boxName, const ZolUnicodeString& message,
                      const ZolUnicodeString& title, std::uint64_t style = 0x4000);
