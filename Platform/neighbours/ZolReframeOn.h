#pragma once
#include "ZolForward.h"

class ZolSO;
class ZolViewer;

/** The objects of the set fill the window of a 2D viewer. */
void ZolReframeOn(ZolSO* set, ZolViewer* viewer);
