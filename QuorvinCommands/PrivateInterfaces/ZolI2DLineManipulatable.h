#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint2D;
class ZolMathTransformation2D;
ZOL_FORWARD(ZolI2DLineManipulatable);

/** A segment that the line manipulator agent moves. All points are in view coordinates. */
class ZolI2DLineManipulatable : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolI2DLineManipulatable, 0x71DDEEBD867C46D8, 0xA9EF2A3681EBBABF);

public:
  /** Moves point 1 or 2; anything but S_OK means refused. */
  virtual HRESULT MovePoint(const ZolMathTransformation2D& move, int index) = 0;
  virtual HRESULT MoveLine(const ZolMathTransformation2D& move) = 0;
  virtual HRESULT GetPoints(ZolMathPoint2D& first, ZolMathPoint2D& second) = 0;
};

template <class T>
struct TieZolI2DLineManipulatable : ZolTie<ZolI2DLineManipulatable, T> {
  using ZolTie<ZolI2DLineManipulatable, T>::ZolTie;
  HRESULT MovePoint(const ZolMathTransformation2D& move, int index) override
  {
    return this->Target()->MovePoint(move, index);
  }
  HRESULT MoveLine(const ZolMathTransformation2D& move) override { return this->Target()->MoveLine(move); }
  HRESULT GetPoints(ZolMathPoint2D& first, ZolMathPoint2D& second) override
  {
    return this->Target()->GetPoints(first, second);
  }
};
