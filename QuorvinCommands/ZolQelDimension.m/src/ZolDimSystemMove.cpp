/*
 * Turns a drag in the view into a move in the dimension's own axes, and finds where the value of a
 * dimension is displayed.
 */
#include "ZolDimSystemMove.h"

#include "ZolDimensionKinds.h"
#include "ZolDrwBrokenViewServices.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolDrwQDimUIServices.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolIView.h"

ZolMathVector2D ZolGetSystemMove(const ZolIDrwDimDimension_var& dimension, const ZolMathPoint2D& from,
                                 const ZolMathPoint2D& to)
{
  ZolIDrwDimExtensionLine_var extension;
  dimension->GetExtLine(extension);
  ZOL_CHECK_HANDLER(extension, return {});
  ZolMathPoint2D d1, d2, d3, e1, e2, e3;
  int shape = 0;
  ZolDrwDimDimensionGraphicServices::GetDimLinePoints(dimension, d1, d2, d3, shape);
  extension->GetPoints(e1, e2, e3);

  // An angle's line moves only towards or away from d3. Dragging from a distance of 10 to one of
  // 14 gives {0, 4}.
  if (IsAngleDim(dimension)) return {0, d3.DistanceTo(to) - d3.DistanceTo(from)};
  if (IsRadiusDim(dimension)) {
    ZolCheckFailed("", "Case not yet supported");
    return {};
  }
  const ZolMathDirection2D along(d2 - d1);
  const ZolMathVector2D across = along.Turned90(), move = to - from;
  // The line lies on the negative side of the point it is measured from. Both components then
  // change sign: with along (1, 0) and across (0, 1), a move of (3, -2) becomes (-3, 2).
  const bool isBelow = (d1 - e1) * across < -ZolGetDefaultTolerance();
  return ZolMathVector2D(move * along, move * across) * (isBelow ? -1 : 1);
}

ZolMathPoint2D ZolGetShownValuePlace(const ZolIDrwDimDimension_var& dimension)
{
  ZolMathPoint2D place;
  dimension->GetValuePosition(0, place);
  const ZolIView_var view = ZolDrwQDimUIServices::GetViewFromDim(dimension);
  // Without a view the stored position is returned as it is.
  if (view)
    ZOL_CHECK_TRUE(SUCCEEDED(ZolDrwBrokenViewServices::AdjustDimPosInBrokenView(view, dimension, place)));
  return place;
}
