#pragma once
#include "ZolMath2D.h"

class Zol2DRep;

/** What lies over a text or cell, by its corners in a row on the sheet. Its colour tells whether the user has selected it,
 * and the status of its links: that of ZolQelTextTemplateToolbox::IsAllLinksResolved. */
Zol2DRep* ZolMakeLinkOverlay(const ZolMathPoint2D (&corners)[4], bool isSelected, int linkStatus);
