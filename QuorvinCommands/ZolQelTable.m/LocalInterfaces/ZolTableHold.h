#pragma once
#include <optional>
#include <utility>

#include "ZolMath2D.h"
#include "ZolQelTableModes.h"

struct ZolAnnotationCorners;

/** How a new table hangs on what the user has picked for it. All on the sheet. */
struct ZolTableHold {
  TablePreOrientationMode preOrientation = ZolTableAnywhere;
  TableConstraintType constraint = ZolTableFree;
  ZolMathPoint2D projected = {};  // of the cursor, on the line or side
  ZolMathPoint2D extremity;       // the end from which the table hangs
  double length = 0;              // of the line or side
};

struct ZolLineSense {
  bool isHorizontal, isVertical;
};
ZolLineSense ZolGetLineSense(const ZolMathVector2D& direction);

typedef std::pair<ZolMathPoint2D, ZolMathPoint2D> ZolLineEnds;
ZolTableHold ZolHoldOnLine(const ZolMathLine2D& line, const std::optional<ZolLineEnds>& ends,
                           const ZolMathPoint2D& cursor);
/** The smallest one along the axes of the sheet. */
ZolAnnotationCorners ZolGetUprightBox(const ZolAnnotationCorners& frame);
/** On the side of a table beyond which the cursor lies; nothing for a turned one. */
std::optional<ZolTableHold> ZolHoldOnTable(const ZolAnnotationCorners& frame, const ZolMathPoint2D& cursor);

/** The anchor that a table gets on its reference in place of `anchor`, a ZolDrwAnchorPoint; 0: it keeps its own. */
int ZolGetAnchorOnReference(int preOrientation, int anchor);
/** The arrows that may turn a table over without taking it off its reference: ZolQelTableOrientationManipAgent::Arrows. */
int ZolGetTableArrows(int preOrientation, int constraint, bool isOnReference);
