#pragma once
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDrwDimDimension);

/** What ZolIDrwDimSystemMdl::Move is told so that a point of a system comes to another one, in view coordinates. The dimension
 * is the one that the others follow. */
ZolMathVector2D ZolGetSystemMove(const ZolIDrwDimDimension_var& dimension, const ZolMathPoint2D& from,
                                 const ZolMathPoint2D& to);

/** Where the value of a dimension is shown, in view coordinates. */
ZolMathPoint2D ZolGetShownValuePlace(const ZolIDrwDimDimension_var& dimension);
