#pragma once
#include "ZolString.h"

/** A cursor from a named image; freed with ZolDialog::FreeCursor. */
unsigned ZolDlgDefCur(int hotX, int hotY, const ZolString& image);
