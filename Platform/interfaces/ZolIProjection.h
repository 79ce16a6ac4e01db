#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint;
class ZolMathVector;
ZOL_FORWARD(ZolIProjection);

/** The profile of a callout that shows where a projected view looks. */
class ZolIProjection : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIProjection);

public:
  /** Its ends in space, and the direction in which it looks. */
  virtual HRESULT GetEndPoints(ZolMathPoint points[2], ZolMathVector& direction) = 0;
};

template <class T>
struct TieZolIProjection : ZolTie<ZolIProjection, T> {
  using ZolTie<ZolIProjection, T>::ZolTie;
  HRESULT GetEndPoints(ZolMathPoint points[2], ZolMathVector& direction) override
  {
    return this->Target()->GetEndPoints(points, direction);
  }
};
