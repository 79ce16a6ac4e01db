#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

/** Whether the part that the view shows lies ahead of a point of its outline, rather than behind it. A line that bounds nothing
 * has its material behind it. */
bool ZolIsMaterialAhead(const ZolBaseUnknown_var& view, const ZolMathPoint2D& point,
                        const ZolMathVector2D& ahead);
