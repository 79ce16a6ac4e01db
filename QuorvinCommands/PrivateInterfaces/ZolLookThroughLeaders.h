#pragma once
#include "ZolPathElement.h"

/** Under the tip of a leader lies the element that it points to, and center lines cross the edges of their circle. Answers what is
 * picked there in place of a leader, or also of a center line, any other path as it is. */
ZolVar<ZolPathElement> ZolLookThroughLeaders(ZolPathElement* path, bool alsoCenterLines = false);
