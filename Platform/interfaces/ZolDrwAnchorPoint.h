#pragma once

/**
 * The place of an annotation's box that stands on its position. 11 to 19, 21 to 29 and 31 to 39 are the same nine
 * places; their tens tell the line or frame that the anchor refers to.
 */
enum ZolDrwAnchorPoint : int {
  ZolDrwAnchorTopLeft = 1,
  ZolDrwAnchorMiddleLeft = 2,
  ZolDrwAnchorBottomLeft = 3,
  ZolDrwAnchorTopCenter = 4,
  ZolDrwAnchorMiddleCenter = 5,
  ZolDrwAnchorBottomCenter = 6,
  ZolDrwAnchorTopRight = 7,
  ZolDrwAnchorMiddleRight = 8,
  ZolDrwAnchorBottomRight = 9
};
