#pragma once
#include "ZolString.h"

class ZolDlgDefCur;

/** A cursor from a named image; freed with ZolDialog::FreeCursor. */
unsigned ZolDlgDefCur(int hotX, int hotY, const ZolString& image);
