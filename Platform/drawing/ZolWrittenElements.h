#pragma once
#include "ZolBaseUnknown.h"

/** Annotations, dimensions and callouts: what is written about a part, not the part itself. */
bool ZolIsWritten(const ZolBaseUnknown* element);
