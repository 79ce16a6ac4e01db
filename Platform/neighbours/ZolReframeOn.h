#pragma once
#include "ZolForward.h"

/** The objects of the set fill the window of a 2D viewer. */
void ZolReframeOn(ZolSO* set, ZolViewer* viewer);
