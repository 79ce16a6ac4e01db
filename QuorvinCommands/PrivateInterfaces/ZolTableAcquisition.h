#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"
#include "ZolQelTableModes.h"

/** Where the user has indicated a place for a table: at a free point, or on something that holds the table. Points are in the
 * container that gets it. */
struct ZolTableAcquisition {
  ZolMathPoint2D position, extremity;
  int constraint = ZolTableFree;          // a TableConstraintType
  int preOrientation = ZolTableAnywhere;  // a TablePreOrientationMode
  double length = 0;                      // of the constraint
  ZolBaseUnknown_var associativityInfos = {};
  bool operator==(const ZolTableAcquisition&) const = default;
};
