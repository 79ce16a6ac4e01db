/*
 * Works out how a new table is held by a line or by another table near the cursor. ZolHoldOnLine
 * and ZolHoldOnTable fill a ZolTableHold with the projected cursor, the fixed direction, the end
 * or corner to hold on to, the length and a pre-orientation. ZolGetAnchorOnReference and
 * ZolGetTableArrows then take such a pre-orientation and give the anchor and the manipulation
 * arrows that go with it.
 */
#include "ZolTableHold.h"

#include "ZolAnnotationCorners.h"
#include "ZolDrwAnchorPoint.h"
#include "ZolQelTableOrientationManipAgent.h"
#include "ZolQozTolerances.h"

// Both senses of the axis count: an angle near 0 and one near a half turn pass alike.
static bool IsAlong(const ZolMathVector2D& direction, const ZolMathVector2D& axis)
{
  const double angle = std::abs(direction.GetAngleTo(axis));
  const double tolerance = ZolQozTolerances().GetTolerance(ZolQozTolerances::Angle);
  return angle <= tolerance || angle >= ZolPI - tolerance;
}

ZolLineSense ZolGetLineSense(const ZolMathVector2D& direction)
{
  return {IsAlong(direction, {1, 0}), IsAlong(direction, {0, 1})};
}

// ---- on a line

ZolTableHold ZolHoldOnLine(const ZolMathLine2D& line, const std::optional<ZolLineEnds>& ends,
                           const ZolMathPoint2D& cursor)
{
  const double limit = ZolQozTolerances().GetTolerance(ZolQozTolerances::Limit);
  const ZolLineSense sense = ZolGetLineSense(line.GetDirection());
  ZolTableHold hold;
  line.Project(cursor, hold.projected);
  hold.constraint = sense.isHorizontal ? ZolTableColumnsFixed
                    : sense.isVertical ? ZolTableRowsFixed
                                       : ZolTableFree;
  // A missing pair of ends gives the limit itself as length, and a segment as long as the limit or
  // longer is treated like an endless line too.
  hold.length = ends ? ends->first.DistanceTo(ends->second) : limit;
  const bool isBounded = ends && hold.length < limit;

  // On a slanted segment the table stays free and just takes the nearer end. The pre-orientation
  // is not set here.
  if (hold.constraint == ZolTableFree && isBounded) {
    const bool isFirstNearer =
        hold.projected.DistanceTo(ends->first) < hold.projected.DistanceTo(ends->second);
    hold.extremity = isFirstNearer ? ends->first : ends->second;
    return hold;
  }
  // An endless line has no end to hold on to, so the projected cursor serves as the extremity.
  if (!isBounded) {
    hold.length = limit;
    hold.extremity = hold.projected;
    hold.preOrientation = sense.isHorizontal ? ZolTableAlongHorizontal
                          : sense.isVertical ? ZolTableAlongVertical
                                             : ZolTableAnywhere;
    return hold;
  }
  // From left to right, or from the top down.
  const ZolMathVector2D way = ends->second - ends->first;
  // The ends may come in either order. A vertical line with the ends (0,0) and (0,5) has a way of
  // +5 in Y, so they are swapped and first becomes (0,5). A cursor at (0,4) is then nearer to
  // first, which gives ZolTableBelow.
  const bool isInOrder = sense.isHorizontal ? way.GetX() > 0 : way.GetY() < 0;
  const ZolMathPoint2D& first = isInOrder ? ends->first : ends->second;
  const ZolMathPoint2D& last = isInOrder ? ends->second : ends->first;
  // At equal distance the last end wins.
  const bool isAtLast = cursor.DistanceTo(last) <= cursor.DistanceTo(first);
  hold.extremity = isAtLast ? last : first;
  if (sense.isHorizontal)
    hold.preOrientation = isAtLast ? ZolTableLeftOf : ZolTableRightOf;
  else
    hold.preOrientation = isAtLast ? ZolTableAbove : ZolTableBelow;
  return hold;
}

// ---- on a table

ZolAnnotationCorners ZolGetUprightBox(const ZolAnnotationCorners& frame)
{
  const auto [left, right] = std::minmax(
      {frame.bottomLeft.GetX(), frame.bottomRight.GetX(), frame.topLeft.GetX(), frame.topRight.GetX()});
  const auto [bottom, top] = std::minmax(
      {frame.bottomLeft.GetY(), frame.bottomRight.GetY(), frame.topLeft.GetY(), frame.topRight.GetY()});
  ZolAnnotationCorners box;
  box.bottomLeft.Set(left, bottom);
  box.bottomRight.Set(right, bottom);
  box.topLeft.Set(left, top);
  box.topRight.Set(right, top);
  return box;
}

std::optional<ZolTableHold> ZolHoldOnTable(const ZolAnnotationCorners& frame, const ZolMathPoint2D& cursor)
{
  // One of the two directions has to be horizontal, so quarter turns pass and a table at a slant
  // gives no hold.
  if (!IsAlong(frame.GetWidth(), {1, 0}) && !IsAlong(frame.GetHeight(), {1, 0})) return std::nullopt;
  const auto [bottomLeft, bottomRight, topLeft, topRight] = ZolGetUprightBox(frame);

  // The diagonals part the plane into what lies beyond each side.
  const ZolQozTolerances tolerances;
  const double angle = tolerances.GetTolerance(ZolQozTolerances::Angle);
  const double length = tolerances.GetTolerance(ZolQozTolerances::Length);
  // Signed angles from each diagonal to the cursor, in degrees. For a box from (0,0) to (4,2) and
  // a cursor at (2,-1), rising is about -53 and falling about +53, which is the side below.
  const double rising = (topRight - bottomLeft).GetAngleTo(cursor - bottomLeft) * ZolRadianToDegree;
  const double falling = (topLeft - bottomRight).GetAngleTo(cursor - bottomRight) * ZolRadianToDegree;

  /** With the corner of the new table that stands on each of its ends. */
  const struct Side {
    bool isBeyond;
    TableConstraintType constraint;
    ZolMathPoint2D first;
    TablePreOrientationMode atFirst;
    ZolMathPoint2D second;
    TablePreOrientationMode atSecond;
  } sides[] = {
      {rising <= angle && falling >= angle, ZolTableColumnsFixed, bottomLeft, ZolTableAtTopLeft, bottomRight,
       ZolTableAtTopRight},
      {rising <= length && falling <= length, ZolTableRowsFixed, topRight, ZolTableAtTopLeft, bottomRight,
       ZolTableAtBottomLeft},
      {rising >= angle && falling <= angle, ZolTableColumnsFixed, topLeft, ZolTableAtBottomLeft, topRight,
       ZolTableAtBottomRight},
      {rising >= angle && falling >= angle, ZolTableRowsFixed, topLeft, ZolTableAtTopRight, bottomLeft,
       ZolTableAtBottomRight},
  };
  // The sides are tried in the order below, right, above, left. Their tests overlap near the
  // diagonals, and there the earlier one wins.
  const Side* const side =
      std::find_if(std::begin(sides), std::end(sides), [](const Side& each) { return each.isBeyond; });
  if (side == std::end(sides)) return std::nullopt;
  // The second end has to be nearer by more than the tolerance, so a cursor midway keeps to the
  // first. In the example above that is the bottom left corner, where the new table stands with
  // its top left one.
  const bool isAtSecond = cursor.DistanceTo(side->first) > cursor.DistanceTo(side->second) + length;
  ZolTableHold hold{.preOrientation = isAtSecond ? side->atSecond : side->atFirst,
                    .constraint = side->constraint,
                    .extremity = isAtSecond ? side->second : side->first,
                    .length = side->first.DistanceTo(side->second)};
  ZolMathLine2D(side->first, side->second).Project(cursor, hold.projected);
  return hold;
}

// ---- anchors

int ZolGetAnchorOnReference(int preOrientation, int anchor)
{
  switch (preOrientation) {
    case ZolTableAtTopLeft: return ZolDrwAnchorTopLeft;
    case ZolTableAtBottomRight: return ZolDrwAnchorBottomRight;
    case ZolTableAtTopRight: return ZolDrwAnchorTopRight;
    case ZolTableAtBottomLeft: return ZolDrwAnchorBottomLeft;
  }
  // Just the last digit counts, three places to a column. Anchor 26 has place 6, which is column 1
  // and the lower row, while 8 is in column 2 and not lower. 10, 20 and 30 have no place and give
  // 0.
  const int place = anchor % 10;  // column by column
  if (anchor < 1 || anchor > 39 || !place) return 0;
  const int column = (place - 1) / 3;
  const bool isLower = place % 3 == 0;
  switch (preOrientation) {
    case ZolTableBelow: return column < 2 ? ZolDrwAnchorTopLeft : ZolDrwAnchorTopRight;
    case ZolTableAbove: return column < 2 ? ZolDrwAnchorBottomLeft : ZolDrwAnchorBottomRight;
    case ZolTableLeftOf: return isLower ? ZolDrwAnchorBottomRight : ZolDrwAnchorTopRight;
    case ZolTableRightOf: return isLower ? ZolDrwAnchorBottomLeft : ZolDrwAnchorTopLeft;
    // Relies on anchor constants that lie three apart from one column to the next, so column 2
    // adds 6.
    case ZolTableAlongHorizontal: return ZolDrwAnchorTopLeft + 3 * column;
    case ZolTableAlongVertical: return ZolDrwAnchorBottomLeft + 3 * column;
    default: return 0;
  }
}

// The range tests rely on the order of the enumerators, so a new pre-orientation must not be put
// between the ends of a range. On the reference, a side leaves one arrow along it and a corner
// leaves none. Off the reference, a corner leaves the arrow across the side, and the other cases
// get both arrows.
int ZolGetTableArrows(int preOrientation, int constraint, bool isOnReference)
{
  typedef ZolQelTableOrientationManipAgent Agent;
  const bool isUpright = constraint == ZolTableRowsFixed;
  if (preOrientation >= ZolTableBelow && preOrientation <= ZolTableRightOf && isOnReference)
    return isUpright ? Agent::VerticalArrow : Agent::HorizontalArrow;
  if (preOrientation >= ZolTableAtTopLeft && preOrientation <= ZolTableAtBottomLeft)
    return isOnReference ? Agent::NoArrows : isUpright ? Agent::HorizontalArrow : Agent::VerticalArrow;
  return Agent::BothArrows;
}
