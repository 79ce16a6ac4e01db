#pragma once

/** Where a handle stands on a box. Callers of other libraries pass the numbers. */
enum ZolDrwHandleAnchor : int {
  ZolDrwHandleTopLeft = 1,
  ZolDrwHandleMiddleLeft = 2,
  ZolDrwHandleBottomLeft = 3,
  ZolDrwHandleTopMiddle = 4,
  ZolDrwHandleCenter = 5,
  ZolDrwHandleBottomMiddle = 6,
  ZolDrwHandleTopRight = 7,
  ZolDrwHandleMiddleRight = 8,
  ZolDrwHandleBottomRight = 9
};
