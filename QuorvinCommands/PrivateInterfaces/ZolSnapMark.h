#pragma once
#include <vector>

#include "ZolI2DGeoVisu.h"
#include "ZolIView.h"
#include "ZolMath2D.h"
#include "ZolRep.h"

/** Marks the place in a view that a click would take, with lines to what it follows from. Nothing of it can be picked. */
ZolRep* ZolBuildSnapMark(const ZolIView_var& view, ZolMathPoint2D place,
                         const std::vector<ZolMathPoint2D>& sources, bool hasSymbol = true);
