/*
 * Works out the box that results from dragging one of its handles, and the affine map from the old
 * box to the new one. ZolDragBox stretches the sides towards the cursor, places the corner so that
 * the fixed point keeps its place, and turns reversed sides round when flipping is not allowed.
 * Results that are too small or hardly changed are refused.
 */
#include "ZolBoxDrag.h"

#include <algorithm>

// Each quarter turns (first, second) into (second, -first): width (4,0) and height (0,2) become
// (0,2) and (-4,0) after one.
ZolMathAxis2D ZolBoxHandle::GetAxis(const ZolManipBox& box) const
{
  ZolMathVector2D first = box.width, second = box.height;
  for (int i = 0; i < quarters; ++i) {
    const ZolMathVector2D turned = -first;
    first = second;
    second = turned;
  }
  return {GetPlace(box), first, second};
}

/** The side vector that reaches from what stays to the cursor; one that the handle doesn't move stays as it is. */
static ZolMathVector2D StretchSide(const ZolMathVector2D& side, int end, const ZolMathVector2D& fromFixed)
{
  if (!end) return side;
  ZolMathVector2D direction = side;
  direction.Normalize();
  // Projects the cursor onto the side; end gives the sign. Side (4,0), end -1 and fromFixed (-6,1)
  // give (6,0).
  return direction * (fromFixed * direction * end);
}

/** A side that points backwards begins at its other end. */
static void TurnBack(const ZolMathVector2D& former, ZolMathVector2D& side, ZolMathPoint2D& corner)
{
  // Corner (0,0) with side (-3,0) becomes corner (-3,0) with side (3,0), which covers the same
  // stretch.
  if (side * former >= 0) return;
  corner += side;
  side = -side;
}

bool ZolDragBox(const ZolManipBox& box, const ZolBoxHandle& handle, const ZolMathPoint2D& fixed,
                const ZolMathPoint2D& to, const ZolBoxDragModes& modes, ZolManipBox& dragged,
                ZolMathTransformation2D& map)
{
  // On centre the cursor is only half a side away from the fixed point, hence the doubling.
  const ZolMathVector2D fromFixed = (to - fixed) * (modes.onCentre ? 2 : 1);
  dragged.width = StretchSide(box.width, handle.column, fromFixed);
  dragged.height = StretchSide(box.height, handle.row, fromFixed);
  const double column = modes.onCentre ? 0 : handle.column, row = modes.onCentre ? 0 : handle.row;
  // Along the width, the corner lies at fixed for column 1, a full width before it for -1 and half
  // a width for 0; rows work alike.
  dragged.corner = fixed - dragged.width * ((1 - column) * 0.5) - dragged.height * ((1 - row) * 0.5);
  if (!modes.canFlip) {
    TurnBack(box.width, dragged.width, dragged.corner);
    TurnBack(box.height, dragged.height, dragged.corner);
  }

  // On false, map is left as it was, but dragged already holds the refused box.
  if (dragged.width.Norm() <= modes.tolerance || dragged.height.Norm() <= modes.tolerance) return false;
  const double change = std::max({(dragged.width - box.width).Norm(), (dragged.height - box.height).Norm(),
                                  dragged.corner.DistanceTo(box.corner)});
  if (change < modes.tolerance) return false;
  return map.Set(box.GetPoint(0, 0), box.GetPoint(1, 0), box.GetPoint(0, 1), dragged.GetPoint(0, 0),
                 dragged.GetPoint(1, 0), dragged.GetPoint(0, 1)) == 0;
}
