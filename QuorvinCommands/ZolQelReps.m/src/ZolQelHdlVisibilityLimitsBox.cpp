/*
 * Gives, for an anchor of a box, the handle sizes that may be shown, worked out from the two
 * lengths of the box. The three variants differ in the fractions they take and the anchors they
 * accept, and build their answers through UpTo.
 */
#include "ZolQelHdlVisibilityLimitsBox.h"

static constexpr double Third = 0.3333333333333333;

static bool IsCorner(ZolDrwHandleAnchor anchor)
{
  return anchor == ZolDrwHandleTopLeft || anchor == ZolDrwHandleBottomLeft ||
         anchor == ZolDrwHandleTopRight || anchor == ZolDrwHandleBottomRight;
}

static bool IsLeftOrRight(ZolDrwHandleAnchor anchor)
{
  return anchor == ZolDrwHandleMiddleLeft || anchor == ZolDrwHandleMiddleRight;
}

static bool IsAboveOrBelow(ZolDrwHandleAnchor anchor)
{
  return anchor == ZolDrwHandleTopMiddle || anchor == ZolDrwHandleBottomMiddle;
}

// A size of 0 adds no range, and limits without a range hide nothing.
static ZolQelHdlVisibilityLimits UpTo(double size)
{
  ZolQelHdlVisibilityLimits limits;
  limits.AppendVisibilityLimits(0.0, size);
  return limits;
}

ZolQelHdlVisibilityLimits ZolQelHdlVisibilityLimitsBoxUsual::GetHdlVisibilityLimits(ZolDrwHandleAnchor anchor)
{
  ZOL_CHECK_TRUE(anchor != ZolDrwHandleCenter, return {});
  if (IsCorner(anchor)) return UpTo(std::min(_second, _first));
  // With _first 30 and _second 40, corners get 30, left and right min(20, 30) = 20, above and
  // below min(40, 15) = 15.
  if (IsLeftOrRight(anchor)) return UpTo(std::min(_second / 2, _first));
  if (IsAboveOrBelow(anchor)) return UpTo(std::min(_second, _first / 2));
  return {};
}

ZolQelHdlVisibilityLimits ZolQelHdlVisibilityLimitsBoxText::GetHdlVisibilityLimits(ZolDrwHandleAnchor anchor)
{
  ZOL_CHECK_TRUE(!IsAboveOrBelow(anchor), return {});
  const double smaller = std::min(_second, _first);
  if (IsCorner(anchor)) return UpTo(smaller);
  if (anchor == ZolDrwHandleCenter) return UpTo(1.5 * smaller);
  if (!IsLeftOrRight(anchor)) return {};
  ZolQelHdlVisibilityLimits limits = UpTo(std::min(_second / 2, smaller));
  // With _first 30 and _second 40 the ranges are 0 to 20 and 30 to 45. The larger must be added
  // second: when the first ends at smaller, a range may start there, but not the other way round.
  limits.AppendVisibilityLimits(smaller, 1.5 * smaller);
  return limits;
}

ZolQelHdlVisibilityLimits ZolQelHdlVisibilityLimitsBoxInside::GetHdlVisibilityLimits(
    ZolDrwHandleAnchor anchor)
{
  ZOL_CHECK_TRUE(anchor != ZolDrwHandleCenter, return {});
  if (IsCorner(anchor)) return UpTo(std::min(_second, _first) / 2);
  if (IsLeftOrRight(anchor)) return UpTo(std::min(_second * Third, _first / 2));
  if (IsAboveOrBelow(anchor)) return UpTo(std::min(_second / 2, _first * Third));
  return {};
}
