#pragma once
#include "ZolI2DDitto.h"
#include "ZolMath2D.h"

/** How a ditto lies in its view. */
HRESULT ZolGetDittoPlace(const ZolI2DDitto_var& ditto, ZolMathTransformation2D& place);
/** It is seen there at once. S_FALSE when it stays, for its view may have been locked since it was selected. */
HRESULT ZolSetDittoPlace(const ZolI2DDitto_var& ditto, const ZolMathTransformation2D& place);

inline ZolMathPoint2D ZolGetOrigin(const ZolMathTransformation2D& place) { return place * ZolMathPoint2D(); }
