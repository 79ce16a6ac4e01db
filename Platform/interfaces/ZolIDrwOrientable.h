#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDrwOrientable);

/** An element that has a direction. */
class ZolIDrwOrientable : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwOrientable);

public:
  /** Where it is nearest to p, and its direction there, turned by the angle in degrees; the caller deletes points and
   * directions. */
  virtual HRESULT GetDirections(const ZolMathPoint2D& p, double angle, ZolListPtrZolMathPoint2D& points,
                                ZolListPtrZolMathDirection2D& directions, int mode, int& count)
  {
    return E_NOTIMPL;
  }
};

template <class T>
struct TieZolIDrwOrientable : ZolTie<ZolIDrwOrientable, T> {
  using ZolTie<ZolIDrwOrientable, T>::ZolTie;
  HRESULT GetDirections(const ZolMathPoint2D& p, double angle, ZolListPtrZolMathPoint2D& points,
                        ZolListPtrZolMathDirection2D& directions, int mode, int& count) override
  {
    return this->Target()->GetDirections(p, angle, points, directions, mode, count);
  }
};
