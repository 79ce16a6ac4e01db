#pragma once
// Where the handles of a box stand, and what a drag of one of them makes of the box.

#include "ZolDrwHandleAnchor.h"
#include "ZolMath2D.h"

/** An oriented rectangle in the plane of its object. */
struct ZolManipBox {
  ZolMathPoint2D corner;  // bottom left
  ZolMathVector2D width, height;

  /** From 0 to 1 along width and height. */
  ZolMathPoint2D GetPoint(double x, double y) const { return corner + width * x + height * y; }
  ZolMathPoint2D GetCenter() const { return GetPoint(0.5, 0.5); }
};

/** A handle on a corner or in the middle of a side. */
struct ZolBoxHandle {
  const char* name;
  int column, row;            // -1 left or bottom, 0 middle, 1 right or top
  ZolDrwHandleAnchor anchor;  // the same for visibility limits
  int quarters;               // by which it is turned, counter-clockwise

  ZolMathPoint2D GetPlace(const ZolManipBox& box) const
  {
    return box.GetPoint((1 + column) * 0.5, (1 + row) * 0.5);
  }
  /** On the other side of the box: it stays while the handle is dragged. */
  ZolMathPoint2D GetOpposite(const ZolManipBox& box) const
  {
    return box.GetPoint((1 - column) * 0.5, (1 - row) * 0.5);
  }
  /** Its directions point into the box. */
  ZolMathAxis2D GetAxis(const ZolManipBox& box) const;
};

// In the order in which the agent creates them.
constexpr ZolBoxHandle ZolBoxSides[] = {{"ScaleBC", 0, -1, ZolDrwHandleBottomMiddle, 1},
                                        {"ScaleRC", 1, 0, ZolDrwHandleMiddleRight, 2},
                                        {"ScaleLC", -1, 0, ZolDrwHandleMiddleLeft, 0},
                                        {"ScaleTC", 0, 1, ZolDrwHandleTopMiddle, 3}};
constexpr ZolBoxHandle ZolBoxCorners[] = {{"ScaleBL", -1, -1, ZolDrwHandleBottomLeft, 0},
                                          {"ScaleBR", 1, -1, ZolDrwHandleBottomRight, 1},
                                          {"ScaleTL", -1, 1, ZolDrwHandleTopLeft, 3},
                                          {"ScaleTR", 1, 1, ZolDrwHandleTopRight, 2}};

struct ZolBoxDragModes {
  bool onCentre;  // the centre stays, else the opposite side
  bool canFlip;   // else a box dragged beyond the opposite side is turned back
  double tolerance;
};

/**
 * The box after a step of a drag, and the map that makes it of the present one. `fixed` is what stays: the centre or the
 * opposite place, as they were when the drag began. False for a step without effect: one that changes nothing, or that
 * would leave no width or no height.
 */
bool ZolDragBox(const ZolManipBox& box, const ZolBoxHandle& handle, const ZolMathPoint2D& fixed,
                const ZolMathPoint2D& to, const ZolBoxDragModes& modes, ZolManipBox& dragged,
                ZolMathTransformation2D& map);
