#pragma once
#include "ZolPartFeatures.h"

/** Marks a line feature of a part. */
ZOL_MARKER_INTERFACE(ZolIMfLine);
