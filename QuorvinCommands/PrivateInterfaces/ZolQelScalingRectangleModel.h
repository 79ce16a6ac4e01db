#pragma once
#include "ZolMath2D.h"
#include "ZolQelModelForISO.h"

/**
 * The rectangle that follows the cursor while a frame is scaled or its width is dragged. Its sides keep the directions that
 * they had at first, and what lies opposite to the moved corner or side stays.
 */
class ZolQelScalingRectangleModel : public ZolQelModelForISO {
public:
  ZolQelScalingRectangleModel(int visuContext, ZolPathElement* path, const ZolMathTransformation2D& placement,
                              const ZolMathPoint2D& bottomLeft, const ZolMathPoint2D& bottomRight,
                              const ZolMathPoint2D& topRight, const ZolMathPoint2D& topLeft);

  HRESULT GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight, ZolMathPoint2D& topRight,
                     ZolMathPoint2D& topLeft) const;
  void MoveBottomLeftCorner(const ZolMathPoint2D& to) { MoveCorner(0, to); }
  void MoveBottomRightCorner(const ZolMathPoint2D& to) { MoveCorner(1, to); }
  void MoveTopRightCorner(const ZolMathPoint2D& to) { MoveCorner(2, to); }
  void MoveTopLeftCorner(const ZolMathPoint2D& to) { MoveCorner(3, to); }
  /** The side then runs through the point. */
  void MoveLeftSide(const ZolMathPoint2D& through) { MoveSide(0, 3, 1, through); }
  void MoveRightSide(const ZolMathPoint2D& through) { MoveSide(1, 2, 0, through); }

  Zol2DBagRep* BuildRep() override;

private:
  void MoveCorner(int corner, const ZolMathPoint2D& to);
  void MoveSide(int bottom, int top, int fixedBottom, const ZolMathPoint2D& through);

  ZolMathPoint2D _corners[4];       // from the bottom left, counter-clockwise
  ZolMathVector2D _width, _height;  // unit directions; a side may shrink to nothing and grow again
  ZolMathTransformation2D _placement;
};
