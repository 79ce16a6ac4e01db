#pragma once
#include "ZolPathElement.h"

/** For who measures: under the tip of a leader lies the element that it points to. Answers what is picked there in place of the
 * leader, any other path as it is. */
ZolVar<ZolPathElement> ZolLookThroughLeaders(ZolPathElement* path);
